using System.Numerics;
using Engine;

/// <summary>Moves a camera around the actor that it follows. Each step takes a share of the angle that is left.</summary>
public readonly struct CameraInterpolator(CameraController camera)
{
    private const float OnTargetAngle = 1;
    private const float FloorClearance = 1.5f;
    private const float LiftRate = 5;

    private SceneObject Rig => camera.Owner;
    private SceneObject Actor => camera.Player!.Owner;

    public Vector3 GetCameraXZDirFromPlayer() => GetTargetXZDirFromPlayer(Rig);

    public Vector3 GetTargetXZDirFromPlayer(SceneObject target) => (target.Position - Actor.Position).Heading();

    public bool HasToRotateToTarget(SceneObject target) => MathF.Abs(YawToFace(target)) >= OnTargetAngle;

    /// <summary>A step towards the side of the actor that lies opposite the target.</summary>
    public void RotateToTarget(SceneObject target, float velocity)
    {
        if (HasToRotateToTarget(target))
            camera.API_RotateAroundY(YawToFace(target) * ShareOfFrame(velocity));
    }

    /// <param name="angle">What was left before this step.</param>
    public void RotateToBackward(float velocity, out float angle)
    {
        var yaw = Rig.Forward.YawTo(Actor.Forward);
        camera.API_RotateAroundY(yaw * ShareOfFrame(velocity));
        angle = MathF.Abs(yaw);
    }

    public void SetToBackward() => camera.API_RotateAroundY(Rig.Forward.YawTo(Actor.Forward));

    /// <summary>Lifts a camera that has come too near the ground, and keeps its distance from what it looks at.</summary>
    public void InterpolateWithMapHeight(bool isFieldBoss)
    {
        if (!CameraController.FindGround(Rig.Position, out var ground) || Rig.Position.Y >= ground + FloorClearance)
            return;

        var boss = FieldManager.instance.FieldBoss;
        var (lookAt, distance) = (camera.GetLookAt(), camera.Distance);
        if (isFieldBoss && boss.Exists())
        {
            lookAt = CameraController.GetBossLookAt(boss);
            distance = Vector3.Distance(Rig.Position, lookAt);
        }

        var lifted = Rig.Position with { Y = ground + FloorClearance };
        Rig.Position = Vector3.Lerp(lifted, lookAt + (lifted - lookAt).Normalized() * distance, ShareOfFrame(LiftRate));
        Rig.LookAt(lookAt);
    }

    private static float ShareOfFrame(float rate) => Math.Clamp(rate * Clock.Delta, 0, 1);

    private float YawToFace(SceneObject target) =>
        GetTargetXZDirFromPlayer(target) is var toTarget && toTarget != Vector3.Zero ? GetCameraXZDirFromPlayer().YawTo(-toTarget) : 0;
}
