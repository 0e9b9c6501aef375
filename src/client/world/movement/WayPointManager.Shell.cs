/*
 * Knows no way points: FindPath gives an empty list rather than null, while FindNearestNode does
 * give null.
 */
using System.Numerics;

public partial class WayPointManager
{
    public bool UseWayPointScene => false;

    public List<WayPointNode> FindPath(Vector3 startPos, Vector3 targetPos) => [];

    public WayPointNode? FindNearestNode(Vector3 pos) => null;

    public bool HasAvailableWayPointPath(WayPointNode? startNode, WayPointNode? targetNode) => false;

    public void CheckAndDisableAirRoutes(int sceneID) { }

    public void Initialize() { }
}
