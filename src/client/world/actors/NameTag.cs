using System.Numerics;
using Engine;

namespace Brask.UI;

/// <summary>A name that stands in the world. A part of the play screen hides it.</summary>
public abstract class NameTag : Component
{
    /// <summary>From so many metres on a name gets smaller with the distance. Closer by it stays as large as there.</summary>
    private const float NearSide = 14;

    public Label m_name;

    protected override void EachLateFrame()
    {
        if (Camera.Main is var camera && camera.Exists())
            Owner.LocalScale = new(MathF.Min(1, Vector3.Distance(camera.Owner.Position, Owner.Position) / NearSide));
        m_name.Enabled = !HidesNames.IsAt(m_name);
    }
}
