using Engine;

namespace Brask;

/// <summary>Turns its object to the camera about the vertical axis only.</summary>
[Addition]
public sealed class BillboardVertical : Component
{
    /// <summary>Shows its back.</summary>
    public bool m_dirReverse;

    protected override void EachFrame()
    {
        var camera = Camera.Main;
        if (!camera.Exists())
            return;

        var direction = (camera.Owner.Position - Owner.Position) * (m_dirReverse ? -1 : 1);
        Owner.WorldAngles = Owner.WorldAngles with { Y = MathF.Atan2(direction.X, direction.Z) * Angles.ToDegrees };
    }
}
