using System.Numerics;

namespace Engine;

/// <summary>
/// While it is on, agents whose mask has its area may walk straight from one end to the other, both ways, where the mesh has
/// no way. Its ends count as they are when it is switched on.
/// </summary>
public sealed class NavigationLink : Component
{
    /// <summary>In the object's own space.</summary>
    [Optional] public Vector3 From, To;
    [Optional] public int Area;

    private NavigationSystem? system;

    internal Bridge Bridge => new(Owner.PointToWorld(From), Owner.PointToWorld(To), (byte)Math.Clamp(Area, 0, NavigationMesh.AreaCount - 1));

    protected internal override void WhenEnabled()
    {
        system = NavigationSystem.Running;
        system?.Add(this);
    }

    protected internal override void WhenDisabled() => system?.Remove(this);
}

internal readonly record struct Bridge(Vector3 Start, Vector3 End, byte Area);
