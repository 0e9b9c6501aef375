using Engine;

/// <summary>A point of a map's road graph.</summary>
public sealed class WayPointNode : Component
{
    private const float MeshReach = 10;

    /// <summary>Only a node where an air route begins has one.</summary>
    [Optional] public AirRouteStartVolume? m_portalVolume;

    /// <summary>Moves it onto the navigation mesh, if that is near.</summary>
    public void SamplePosition()
    {
        if (UtilCode.Object3D.SamplePosition(Owner.Position, out var onMesh, MeshReach))
            Owner.Position = onMesh;
    }
}
