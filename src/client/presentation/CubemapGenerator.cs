using System.Numerics;
using Engine;

/// <summary>
/// Replaces the distance by a blurred picture of it, which hangs around the main camera and is taken anew a few times a
/// second. Cut-scenes use it where a lens for the whole picture would cost too much.
/// </summary>
[FrameOrder(900)]
public sealed class CubemapGenerator : Component
{
    private const int PictureSize = 768;

    /// <summary>The backdrop hangs just before the end of the main camera's view.</summary>
    private const float Within = 0.98f;

    /// <summary>The cosine of the angle by which the picture is wider than the view, on each side: turned farther, the main camera would see past it.</summary>
    private const float Margin = 0.99f;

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
    private SkyboxMesh? backdrop;
    private SceneObject? followTarget;
    private (Vector3 Position, Quaternion Rotation) captured;
    private int pictures;
    private float untilNext;
    private Camera? cutCamera;
    private float origCameraFarClipPlane;

    private static Camera? MainCamera => CameraController.instance is var controller && controller.Exists() ? controller.CameraComponent : null;

    public void UpdateParam()
    {
        if (backdrop.Exists())
        {
            (backdrop.radius, backdrop.shape, backdrop.nearClipFactor) = (radius, shape, nearClipFactor);
            backdrop.UpdateMesh();
        }
        if (cutCamera.Exists())
            cutCamera.Far = radius;
        foreach (var lens in depthOfField)
            (lens.focalLength, lens.focalSize, lens.aperture) = (forcalDistance, forcalSize, aperture);
    }

    /// <summary>The backdrop has one face, which the first camera fills.</summary>
    protected override void WhenCreated()
    {
        Owner.LocalScale = new(Within);
        foreach (var camera in cameras)
            camera.Target ??= new(PictureSize, PictureSize);
        depthOfField = Owner.GetAllBelow<DepthOfFieldLumox>(inactiveToo: true);
        backdrop = Owner.Get<SkyboxMesh>();
        if (cameras.Length > 0 && backdrop.Exists())
            backdrop.skybox = cameras[0].Target;
    }

    protected override void WhenEnabled()
    {
        cutCamera = MainCamera;
        if (cutCamera.Exists())
            (followTarget, origCameraFarClipPlane) = (cutCamera.Owner, cutCamera.Far);
        UpdateParam();
        (pictures, untilNext) = (0, 0);
    }

    protected override void EachLateFrame()
    {
        // The first one is taken before all is in its place.
        untilNext -= Clock.Delta;
        if (untilNext <= 0 || HasTurned())
        {
            TakePicture();
            untilNext = ++pictures < 3 ? 0 : captureDelay;
        }
        if (!followTarget.Exists())
            return;

        Owner.Position = captured.Position + (followTarget.Position - captured.Position) * followFactor + followOffset;
        Owner.Rotation = captured.Rotation;
    }

    protected override void WhenDisabled()
    {
        if (cutCamera.Exists())
            cutCamera.Far = origCameraFarClipPlane;
        cutCamera = null;
    }

    private void TakePicture()
    {
        if (followTarget.Exists())
            (Owner.Position, Owner.Rotation) = captured = (followTarget.Position, followTarget.Rotation);
        ShowBackdrop(false);
        foreach (var camera in cameras)
            camera.DrawNow();
        ShowBackdrop(true);
    }

    private bool HasTurned() =>
        followTarget.Exists()
        && Vector3.Dot(Vector3.Transform(Vector3.UnitZ, followTarget.Rotation), Vector3.Transform(Vector3.UnitZ, captured.Rotation)) < Margin;

    /// <summary>It must not be in the picture of itself.</summary>
    private void ShowBackdrop(bool on)
    {
        if (backdrop.Exists())
            backdrop.meshes.ForEach(face => face.Active = on);
    }
}
