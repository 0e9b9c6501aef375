using System.Numerics;
using Engine;

/// <summary>A map object that blocks the way without being part of the navigation mesh.</summary>
public class NavObstacleWallObject : EventObject
{
    /// <summary>That of its own object, unless the template names another.</summary>
    [Optional] public NavigationObstacle? m_NavMeshObstacle;

    protected override void WhenStarted()
    {
        base.WhenStarted();
        if (!m_NavMeshObstacle.Exists())
            m_NavMeshObstacle = Owner.Get<NavigationObstacle>();
    }
}

/// <summary>
/// A wall that is open to one side. While it blocks the player, links take the other side's actors across; the player's own side walks
/// through, and those whom his client moves for the other side do not.
/// </summary>
public abstract class OneSideWalkableWallObject : NavObstacleWallObject
{
    [Optional] public NavigationLink[] m_OffMeshLinks = [];

    /// <summary>Only agents that may walk in this area use the links, or walk through.</summary>
    [Optional] public NavigationAreas m_OffMeshLinkNavigationArea;

    /// <summary>The player's side may walk through now.</summary>
    public abstract bool CanWalkable { get; }

    /// <summary>To be called at the start, and whenever <see cref="CanWalkable"/> may have changed.</summary>
    public void SetNavMeshObstacle()
    {
        var blocks = !CanWalkable;
        if (!m_NavMeshObstacle.Exists() || m_NavMeshObstacle.OpenTo is null == blocks)
            return;

        m_NavMeshObstacle.OpenTo = blocks ? null : (int)m_OffMeshLinkNavigationArea;
        foreach (var link in m_OffMeshLinks)
            link.Enabled = blocks;
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        foreach (var link in m_OffMeshLinks)
        {
            link.Enabled = false;
            (link.From, link.To, link.Area) = (OnGround(link.Owner, link.From), OnGround(link.Owner, link.To), (int)m_OffMeshLinkNavigationArea);
            link.Enabled = true;
        }
    }

    /// <summary>An end without ground below it stays where it is.</summary>
    private static Vector3 OnGround(SceneObject link, Vector3 end) =>
        FieldManager.instance.CanNavigationByIntersectPosition(link.PointToWorld(end), out var ground) ? link.PointFromWorld(ground) : end;
}
