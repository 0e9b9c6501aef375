using System.Collections;
using System.Numerics;
using Engine;

/// <summary>
/// Replaces the distance by a blurred picture of it, which hangs around the main camera and is taken anew a few times a
/// second. Cut-scenes use it where a lens for the whole picture would cost too much.
/// </summary>
[FrameOrder(900)]
public sealed class CubemapGenerator : Component
{
    private const int PictureSize = 1024;

    /// <summary>They take the picture, each through its lens. Off by themselves.</summary>
    public Camera[] cameras = [];

    /// <summary>Seconds between two pictures.</summary>
    public float captureDelay = 0.3f;

    /// <summary>How far the picture goes with the camera in between; 1 for all the way.</summary>
    public float followFactor = 1;
    public Vector3 followOffset;

    /// <summary>What lies farther away is replaced.</summary>
    public float radius = 30;
    public float forcalDistance = 10, forcalSize = 0.05f, aperture = 11.5f;
    public SkyboxMesh.Shape shape;

    /// <summary>The picture shows what lies beyond this part of the radius.</summary>
    public float nearClipFactor = 1;

    private DepthOfFieldLumox[] depthOfField = [];
    private SceneObject? followTarget;
    private (Vector3 Position, Quaternion Rotation) captured;
    private Routine? generateCoroutine;
    private Camera? cutCamera;
    private float origCameraFarClipPlane;

    private static Camera? MainCamera => CameraController.instance is var controller && controller.Exists() ? controller.CameraComponent : null;

    public void UpdateParam()
    {
        if (Owner.Get<SkyboxMesh>() is var mesh && mesh.Exists())
        {
            (mesh.radius, mesh.shape, mesh.nearClipFactor) = (radius, shape, nearClipFactor);
            mesh.UpdateMesh();
        }
        if (cutCamera.Exists())
            cutCamera.Far = radius;
        foreach (var lens in depthOfField)
            (lens.focalLength, lens.focalSize, lens.aperture) = (forcalDistance, forcalSize, aperture);
    }

    /// <summary>The backdrop has one face, which the first camera fills.</summary>
    protected override void WhenCreated()
    {
        foreach (var camera in cameras)
            camera.Target ??= new(PictureSize, PictureSize);
        depthOfField = Owner.GetAllBelow<DepthOfFieldLumox>(inactiveToo: true);
        if (cameras.Length > 0 && Owner.Get<SkyboxMesh>() is var mesh && mesh.Exists())
            mesh.skybox = cameras[0].Target;
    }

    protected override void WhenEnabled()
    {
        cutCamera = MainCamera;
        if (cutCamera.Exists())
            (followTarget, origCameraFarClipPlane) = (cutCamera.Owner, cutCamera.Far);
        UpdateParam();
        generateCoroutine = StartRoutine(Capture());
    }

    protected override void EachLateFrame()
    {
        if (!followTarget.Exists())
            return;

        Owner.Position = captured.Position + (followTarget.Position - captured.Position) * followFactor + followOffset;
        Owner.Rotation = captured.Rotation;
    }

    protected override void WhenDisabled()
    {
        generateCoroutine?.Stop();
        if (cutCamera.Exists())
            cutCamera.Far = origCameraFarClipPlane;
        cutCamera = null;
    }

    private IEnumerator Capture()
    {
        while (true)
        {
            if (followTarget.Exists())
            {
                captured = (followTarget.Position, followTarget.Rotation);
                (Owner.Position, Owner.Rotation) = captured;
            }
            yield return Wait.EndOfFrame;
            foreach (var camera in cameras)
                camera.DrawNow();
            yield return Wait.Seconds(captureDelay);
        }
    }
}
