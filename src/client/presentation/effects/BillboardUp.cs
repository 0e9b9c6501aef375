using System.Numerics;
using Engine;

/// <summary>Rolls its object about its forward axis until its top faces the camera.</summary>
[Addition]
public sealed class BillboardUp : Component
{
    protected override void EachFrame()
    {
        var camera = Camera.Main;
        if (!camera.Exists())
            return;

        var toCamera = Vector3.Transform(camera.Owner.Position - Owner.Position, Quaternion.Inverse(Owner.Rotation));
        var roll = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(-toCamera.X, toCamera.Y));
        Owner.Rotation = Quaternion.Normalize(Owner.Rotation * roll);
    }
}
