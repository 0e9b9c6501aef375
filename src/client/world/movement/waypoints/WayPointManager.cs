/*
 * Loads the nodes and edges of a map into a graph and searches it for the cheapest way. For a
 * search, two temporary nodes are placed at the given positions, linked to their nearest
 * neighbours, and taken out again afterwards. FindPath trims the nodes found and keeps them in
 * m_pathList, which the path queries read. After a scene load the graph comes first, then the
 * temporary nodes, then the check of the air routes; the start of the next load clears it all.
 */
using System.Numerics;
using Engine;

/// <summary>The map's graph of roads and air routes, and the cheapest way over it between two positions.</summary>
public sealed partial class WayPointManager : Singleton<WayPointManager>
{
    private const int ADD_EDGE_COUNT_FOR_PATHFIND = 3;

    /// <summary>A metre off the roads costs this much.</summary>
    private const float m_costInNotRoad = 1.5f;
    /// <summary>
    /// A walking distance of exactly this value is taken as no way.
    /// </summary>
    private const float Unreachable = 9999;

    /// <summary>The cosine of 45 degrees: an end of a route that needs a sharper turn is a detour.</summary>
    private const float SharpTurn = 0.70710677f;

    /// <summary>
    /// Holds the closed routes as well, so that they can be opened again; the graph holds only the
    /// open ones.
    /// </summary>
    private readonly List<WayPointEdge> m_airRouteEdges = [];
    private readonly List<WayPointNode> m_pathList = [];

    /// <summary>They stand for the two positions during a search.</summary>
    private WayPointNode? m_startNode, m_TargetNode;

    public BGraph<WayPointNode> WayPointGraph { get; } = new();

    public bool UseWayPointScene { get; private set; }

    public static string CreateRealmGroupString(E_REALM realm) => $"{SystemDefine.WAYPOINT_REALM_PREFIX}{(int)realm}";

    public void Initialize()
    {
        SceneManager.instance.OnSceneLoadStart.Add(OnSceneLoadStart);
        QuestManager.instance.OnEventQuestComplete.Add(OnQuestCompleted);
        // This event outlives the return to the title, as the manager does.
        PacketFlow_Item.OnItemWingLevelup.Remove(OnWingLevelUp);
        PacketFlow_Item.OnItemWingLevelup.Add(OnWingLevelUp);
        CharacterManager.instance.CharacterObjectDataList.AddListenerDelegate(OnChangedEquip, getValue: false);
    }

    public void OnLevelWasLoaded_FromSceneManager(SceneData loadedScene)
    {
        // The routes must be loaded before they are checked, since the check works on
        // m_airRouteEdges.
        LoadWayPoints();
        LoadTempNodesForFindPath();
        CheckAndDisableAirRoutes(loadedScene.SceneID);
    }

    public void LoadWayPoints()
    {
        ClearNodes();
        foreach (var node in InGroup<WayPointNode>(SystemDefine.WAYPOINT_NODE_GROUP))
        {
            // Nodes are moved onto the mesh before any edge is loaded, because the cost of an edge
            // is measured between their positions.
            node.SamplePosition();
            WayPointGraph.AddNode(node);
        }
        foreach (var edge in InGroup<WayPointEdge>(SystemDefine.WAYPOINT_EDGE_GROUP))
            LoadEdge(edge);
        UseWayPointScene = WayPointGraph.Nodes.Count > 0;
    }

    public void ClearNodes()
    {
        WayPointGraph.Clear();
        m_airRouteEdges.Clear();
        m_pathList.Clear();
        UseWayPointScene = false;
    }

    public void LoadTempNodesForFindPath()
    {
        // Clears away an earlier pair, so a repeated call leaves no stray objects behind.
        RemoveTempNodesForFindPath();
        (m_startNode, m_TargetNode) = (new SceneObject("WayPointStart").Add<WayPointNode>(), new SceneObject("WayPointTarget").Add<WayPointNode>());
    }

    public void RemoveTempNodesForFindPath()
    {
        foreach (var node in (ReadOnlySpan<WayPointNode?>)[m_startNode, m_TargetNode])
        {
            if (node.Exists())
                node.Owner.DestroyNow();
        }
        m_startNode = m_TargetNode = null;
    }

    /// <summary>At least two nodes to visit, or none when walking straight is better. The next search fills the same list.</summary>
    public List<WayPointNode> FindPath(Vector3 startPos, Vector3 targetPos)
    {
        var pathCost = Search(startPos, targetPos, m_pathList);
        // A first node that lies behind the start is skipped: from 0 over -5 to 10 on one axis the
        // directions are opposite, their dot product is -1, and the node goes. The last node is
        // tested likewise below, on what is left.
        if (m_pathList is [var first, var second, ..] && IsDetour(startPos, first, second.Owner.Position))
            m_pathList.RemoveAt(0);
        if (m_pathList is [.., var beforeLast, var last] && IsDetour(beforeLast.Owner.Position, last, targetPos))
            m_pathList.RemoveAt(m_pathList.Count - 1);
        // A straight walk of 100 metres costs 150, so a route of cost 160 is dropped and one of
        // 150 or less stays. The route's cost is the one found before its ends were trimmed.
        if (m_pathList.Count < 2 || (int)(WalkingDistance(startPos, targetPos) * m_costInNotRoad) < pathCost)
            m_pathList.Clear();
        return m_pathList;
    }

    /// <summary>0 when the graph does not join the two. The route of the last <see cref="FindPath"/> stays.</summary>
    public int CalculatePathCost(Vector3 startPos, Vector3 targetPos) => Search(startPos, targetPos, null);

    public bool HasAvailableWayPointPath(WayPointNode? startNode, WayPointNode? targetNode)
    {
        if (!startNode.Exists() || !targetNode.Exists())
            return false;

        // The graph holds only usable edges, so a closed air route does not count as a way. Cost 0
        // is read as no way.
        WayPointGraph.FindPathNodeList(WayPointGraph.FindByValue(startNode), WayPointGraph.FindByValue(targetNode), out var cost, out _);
        return cost != 0;
    }

    public WayPointNode? FindNearestNode(Vector3 pos) => SortNodesByCost(pos).FirstOrDefault()?.Value;

    public bool IsNodeInPathList(WayPointNode node) => m_pathList.Contains(node);

    /// <summary>The last route that was found flies from the one to the other.</summary>
    public bool IsFlyStartNodeInPathList(WayPointNode? currentNode, WayPointNode? destinationNode) =>
        m_pathList.Zip(m_pathList.Skip(1)).Any(leg => leg.First == currentNode && leg.Second == destinationNode);

    /// <summary>
    /// A map without the waypoint objects gives an empty array, and so an empty graph, rather than
    /// an error.
    /// </summary>
    private static T[] InGroup<T>(string groupName) where T : Component =>
        Loaded.Object(SystemDefine.WAYPOINT_GROUP) is var root && root.Exists() && root.FindPath(groupName) is var group && group.Exists()
            ? group.GetAllBelow<T>()
            : [];

    /// <summary>
    /// Asked for without the waypoint system, since this distance is itself what the graph's links
    /// and the straight walk are priced by.
    /// </summary>
    private static float WalkingDistance(Vector3 from, Vector3 to) => UtilCode.Object3D.CalculatePathDistance(from, to, useWayPointSystem: false);

    private void OnSceneLoadStart(SceneData sceneToLoad)
    {
        RemoveTempNodesForFindPath();
        ClearNodes();
    }

    private void LoadEdge(WayPointEdge edge)
    {
        // CalculateCost also stores the Cost that is used below and whenever a route is opened
        // later.
        if (edge.CalculateCost() < 0)
        {
            Debug.LogWarning($"There is no way along the waypoint edge {edge.Owner.Name}.");
            return;
        }

        if (edge.m_isAirRouteEdge)
        {
            m_airRouteEdges.Add(edge);
            if (edge.UsableEdge)
                WayPointGraph.AddDirectedEdge(edge.Node1, edge.Node2, edge.Cost);
        }
        else if (edge.UsableEdge)
        {
            WayPointGraph.AddUndirectedEdge(edge.Node1, edge.Node2, edge.Cost);
        }
    }

    /// <returns>The cost; 0 without a way.</returns>
    private int Search(Vector3 startPos, Vector3 targetPos, List<WayPointNode>? route)
    {
        route?.Clear();
        if (!m_startNode.Exists() || !m_TargetNode.Exists())
            return 0;

        // The start is already in the graph when the target is added, so it can be among the
        // target's nearest nodes and be linked to it directly. The route between them is then
        // empty.
        var (start, target) = (AddNodeForFindPath(m_startNode, startPos), AddNodeForFindPath(m_TargetNode, targetPos));
        WayPointGraph.FindPathNodeList(start, target, out var cost, out var found);
        // The two ends are the temporary nodes, which are no places to visit.
        route?.AddRange(found.Skip(1).SkipLast(1));
        // Left in the graph, the temporary nodes would serve as stops in later searches and could
        // turn up as the nearest node.
        WayPointGraph.Remove(start);
        WayPointGraph.Remove(target);
        return cost;
    }

    private BGraphNode<WayPointNode> AddNodeForFindPath(WayPointNode node, Vector3 position)
    {
        node.Owner.Position = position;
        node.SamplePosition();
        // ToList fixes the neighbours before the node itself is added; evaluated later, the node
        // would find itself at distance 0.
        var nearest = SortNodesByCost(node.Owner.Position).Take(ADD_EDGE_COUNT_FOR_PATHFIND).ToList();
        var added = WayPointGraph.AddNode(node);
        foreach (var neighbor in nearest)
        {
            // A link of 10.5 metres costs 15, the whole part of 15.75, while a road of that length
            // costs 10; so the search prefers roads.
            if (WalkingDistance(node.Owner.Position, neighbor.Value.Owner.Position) is >= 0 and not Unreachable and var length)
                WayPointGraph.AddUndirectedEdge(added, neighbor, (int)(length * m_costInNotRoad));
        }
        return added;
    }

    /// <summary>
    /// Squared distances sort the same as real ones. This is the straight line; the walking
    /// distance is measured only for the few nodes taken.
    /// </summary>
    private IEnumerable<BGraphNode<WayPointNode>> SortNodesByCost(Vector3 position) =>
        WayPointGraph.Nodes.OrderBy(node => Vector3.DistanceSquared(node.Value.Owner.Position, position));

    /// <summary>
    /// The dot product of two unit vectors is the cosine of the turn: a turn of 30 degrees gives
    /// 0.87 and stays, a right angle gives 0 and is a detour. Nodes of air routes are exempt, since
    /// dropping one would cut the flight out of the route.
    /// </summary>
    private bool IsDetour(Vector3 from, WayPointNode over, Vector3 to) =>
        Vector3.Dot((over.Owner.Position - from).Normalized(), (to - over.Owner.Position).Normalized()) < SharpTurn && !IsNodeOfAirRouteEdge(over);
}
