using System.Diagnostics.CodeAnalysis;

public class BGraphNode<T>(T value, List<BGraphEdge<T>>? edgeList = null)
{
    private T m_data = value;
    private List<BGraphEdge<T>>? m_edgeList = edgeList;

    /// <summary>The search keeps its state in the nodes, so a graph serves one search at a time.</summary>
    public int m_DistanceForFindPath = BGraph<T>.Unreached;
    public bool m_UsedForFindPath;

    public BGraphNode() : this(default!)
    {
    }

    public T Value { get => m_data; set => m_data = value; }

    public List<BGraphEdge<T>> EdgeList => m_edgeList ??= [];

    internal bool HasEdgeTo(BGraphNode<T> node) => EdgeList.Exists(edge => edge.Neighbor == node);

    internal void RemoveEdgeTo(BGraphNode<T> node)
    {
        var index = EdgeList.FindIndex(edge => edge.Neighbor == node);
        if (index >= 0)
            EdgeList.RemoveAt(index);
    }
}

public class BGraphEdge<T>(BGraphNode<T> neighbor, int cost = 0)
{
    private readonly BGraphNode<T> m_neighbor = neighbor;
    private readonly int m_cost = cost;

    public virtual int Cost => m_cost;

    public virtual BGraphNode<T> Neighbor => m_neighbor;
}

/// <summary>Nodes with values, joined by edges whose costs are not negative, and the cheapest path between two of them.</summary>
public class BGraph<T>(List<BGraphNode<T>>? nodeList = null)
{
    internal const int Unreached = int.MaxValue;

    private readonly List<BGraphNode<T>> m_nodeList = nodeList ?? [];
    private readonly Dictionary<BGraphNode<T>, BGraphNode<T>?> m_routeHT = [];
    private readonly List<T> m_pathList = [];
    private readonly Stack<BGraphNode<T>> m_traceBackSteps = new();

    public List<BGraphNode<T>> Nodes => m_nodeList;

    public void AddNode(BGraphNode<T> node) => m_nodeList.Add(node);

    public BGraphNode<T> AddNode(T value)
    {
        var node = new BGraphNode<T>(value);
        m_nodeList.Add(node);
        return node;
    }

    public void AddDirectedEdge(T fromNode, T toNode, int cost)
    {
        if (TryFindBoth(fromNode, toNode, out var from, out var to))
            AddDirectedEdge(from, to, cost);
    }

    /// <summary>An edge that is there already keeps its cost.</summary>
    public void AddDirectedEdge(BGraphNode<T> from, BGraphNode<T> to, int cost)
    {
        if (!from.HasEdgeTo(to))
            from.EdgeList.Add(new BGraphEdge<T>(to, cost));
    }

    public void AddUndirectedEdge(T fromNode, T toNode, int cost)
    {
        if (TryFindBoth(fromNode, toNode, out var from, out var to))
            AddUndirectedEdge(from, to, cost);
    }

    /// <summary>Adds nothing when the two are joined already, in either direction.</summary>
    public void AddUndirectedEdge(BGraphNode<T> from, BGraphNode<T> to, int cost)
    {
        if (from.HasEdgeTo(to) || to.HasEdgeTo(from))
            return;
        from.EdgeList.Add(new BGraphEdge<T>(to, cost));
        to.EdgeList.Add(new BGraphEdge<T>(from, cost));
    }

    public bool Contains(T value) => IndexOfValue(value) >= 0;

    public int IndexOfValue(T value)
    {
        for (var i = 0; i < m_nodeList.Count; i++)
        {
            if (EqualityComparer<T>.Default.Equals(m_nodeList[i].Value, value))
                return i;
        }
        return -1;
    }

    public BGraphNode<T>? FindByValue(T value) => GetGraphNode(IndexOfValue(value));

    public BGraphNode<T>? GetGraphNode(int nodeNumber) =>
        nodeNumber >= 0 && nodeNumber < m_nodeList.Count ? m_nodeList[nodeNumber] : null;

    public bool Remove(T value) => Remove(FindByValue(value));

    /// <summary>Removes the node with the edges from and to it.</summary>
    public bool Remove(BGraphNode<T>? node)
    {
        if (node is null)
            return false;

        m_nodeList.Remove(node);
        node.EdgeList.Clear();
        foreach (var other in m_nodeList)
            other.RemoveEdgeTo(node);
        return true;
    }

    /// <summary>Removes the one direction only.</summary>
    public void RemoveEdge(T fromNode, T toNode)
    {
        if (TryFindBoth(fromNode, toNode, out var from, out var to))
            from.RemoveEdgeTo(to);
    }

    public void Clear() => m_nodeList.Clear();

    /// <summary>
    /// Finds the cheapest path. There is one exactly when <paramref name="list"/> is not empty, whatever the result;
    /// the next search fills the same list anew.
    /// </summary>
    public bool FindPathNodeList(BGraphNode<T>? startNode, BGraphNode<T>? targetNode, out int cost, out List<T> list)
    {
        cost = 0;
        list = m_pathList;
        m_pathList.Clear();
        if (startNode is null || targetNode is null || startNode == targetNode)
            return false;

        m_routeHT.Clear();
        foreach (var node in m_nodeList)
        {
            node.m_UsedForFindPath = false;
            node.m_DistanceForFindPath = Unreached;
        }
        startNode.m_DistanceForFindPath = 0;

        while (TakeNearest() is { } nearest)
            Relax(nearest);

        var sound = TracePath(startNode, targetNode);
        if (m_pathList.Count > 0)
            cost = targetNode.m_DistanceForFindPath;
        return sound;
    }

    /// <summary>Among equally near nodes the one latest in the list is settled first: that decides between equal paths.</summary>
    private BGraphNode<T>? TakeNearest()
    {
        BGraphNode<T>? nearest = null;
        foreach (var node in m_nodeList)
        {
            if (!node.m_UsedForFindPath && node.m_DistanceForFindPath != Unreached
                && (nearest is null || node.m_DistanceForFindPath <= nearest.m_DistanceForFindPath))
                nearest = node;
        }
        nearest?.m_UsedForFindPath = true;
        return nearest;
    }

    private void Relax(BGraphNode<T> node)
    {
        foreach (var edge in node.EdgeList)
        {
            var distance = (long)node.m_DistanceForFindPath + edge.Cost;
            if (distance >= edge.Neighbor.m_DistanceForFindPath)
                continue;
            edge.Neighbor.m_DistanceForFindPath = (int)distance;
            m_routeHT[edge.Neighbor] = node;
        }
    }

    /// <summary>False when the way back runs in a circle, which only negative costs can bring about.</summary>
    private bool TracePath(BGraphNode<T> start, BGraphNode<T> target)
    {
        m_traceBackSteps.Clear();
        for (var node = target; node != start; m_routeHT.TryGetValue(node, out node))
        {
            if (node is null)
                return true;
            if (m_traceBackSteps.Count > m_nodeList.Count)
                return false;
            m_traceBackSteps.Push(node);
        }

        m_pathList.Add(start.Value);
        while (m_traceBackSteps.TryPop(out var step))
            m_pathList.Add(step.Value);
        return true;
    }

    private bool TryFindBoth(T fromValue, T toValue, [NotNullWhen(true)] out BGraphNode<T>? from, [NotNullWhen(true)] out BGraphNode<T>? to)
    {
        from = FindByValue(fromValue);
        to = FindByValue(toValue);
        return from is not null && to is not null;
    }
}
