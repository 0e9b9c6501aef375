using System.Numerics;
using Engine;

/// <summary>A road between two nodes, or an air route from the first to the second.</summary>
public sealed class WayPointEdge : Component
{
    public WayPointNode m_node1;
    public WayPointNode m_node2;
    [Optional] public bool m_undirected = true;
    [Optional] public bool m_usableEdge = true;

    public WayPointNode Node1 => m_node1;
    public WayPointNode Node2 => m_node2;
    public int Cost { get; private set; }
    public bool m_isAirRouteEdge => !m_undirected;

    /// <summary>A road cannot be switched off.</summary>
    public bool UsableEdge
    {
        get => m_usableEdge;
        set => m_usableEdge = m_isAirRouteEdge ? value : m_usableEdge;
    }

    /// <summary>Where an air route is entered; missing for a road.</summary>
    public AirRouteStartVolume? StartVolume => m_isAirRouteEdge && m_node1.Exists() ? m_node1.m_portalVolume : null;

    /// <summary>-1 without a start volume.</summary>
    public int VolumeIndex => StartVolume.Exists() ? StartVolume.m_volumeIndex : -1;

    /// <summary>Whole metres; -1 when there is no way.</summary>
    public int CalculateCost()
    {
        if (!m_node1.Exists() || !m_node2.Exists())
            return -1;

        var (from, to) = (m_node1.Owner.Position, m_node2.Owner.Position);
        return Cost = (int)(m_undirected ? UtilCode.Object3D.CalculatePathDistance(from, to, useWayPointSystem: false) : Vector3.Distance(from, to));
    }
}
