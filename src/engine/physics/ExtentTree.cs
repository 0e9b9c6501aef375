using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Finds by place among thousands: a balanced tree of boxes within boxes. Leaves keep a margin, so that small moves
/// change nothing. It must not change while a search of it is walked.
/// </summary>
internal sealed class ExtentTree<T>(float margin)
{
    private const int None = -1;

    private Node[] nodes = new Node[16];
    private int used;
    private int firstFree = None;
    private int root = None;

    // What the tree was filled with, in the order of its branches.
    private T[] filled = [];
    private Extent[] filledExtents = [];
    private int[] order = [];
    private float[] places = [];

    /// <summary>Adds an item and returns its leaf, by which it is moved and removed.</summary>
    public int Add(T item, in Extent extent)
    {
        var leaf = Take();
        nodes[leaf].Item = item;
        nodes[leaf].Extent = extent.Grown(margin);
        Insert(leaf);
        return leaf;
    }

    /// <summary>
    /// Fills an empty tree with items that stay as they are. Its branches are made when a search comes by: of a large map
    /// most are never looked at.
    /// </summary>
    public void Fill(T[] items, Extent[] extents)
    {
        if (items.Length == 0)
            return;

        (filled, filledExtents) = (items, extents);
        order = [.. Enumerable.Range(0, items.Length)];
        places = new float[items.Length];
        root = TakeFor(0, items.Length);
    }

    public void Move(int leaf, in Extent extent)
    {
        if (nodes[leaf].Extent.Holds(extent))
            return;

        Detach(leaf);
        nodes[leaf].Extent = extent.Grown(margin);
        Insert(leaf);
    }

    public void Remove(int leaf)
    {
        Detach(leaf);
        Free(leaf);
    }

    /// <summary>The items whose boxes are touched by a box that moves along <paramref name="way"/>; a superset of what is really met.</summary>
    public Walk Along(scoped in Extent box, Vector3 way) => new(this, box, way);

    public Walk Touching(scoped in Extent box) => new(this, box, Vector3.Zero);

    /// <summary>A leaf, or a branch that is not split yet.</summary>
    private int TakeFor(int first, int count)
    {
        var node = Take();
        nodes[node].Extent = Around(order.AsSpan(first, count)).Grown(margin);
        if (count == 1)
            nodes[node].Item = filled[order[first]];
        else
            (nodes[node].Right, nodes[node].Unsplit) = (first, count);
        return node;
    }

    /// <summary>Splits the items of a branch in the middle of their longest way.</summary>
    private ReadOnlySpan<Node> Split(int node)
    {
        var (first, count) = (nodes[node].Right, nodes[node].Unsplit);
        // A search within a search may have been here.
        if (count == 0)
            return nodes;

        var below = order.AsSpan(first, count);
        var size = Around(below).Half;
        var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        for (var i = 0; i < count; i++)
            places[first + i] = filledExtents[below[i]].Center[axis];
        places.AsSpan(first, count).Sort(below);

        var half = count / 2;
        var (left, right) = (TakeFor(first, half), TakeFor(first + half, count - half));
        (nodes[node].Left, nodes[node].Right, nodes[node].Unsplit) = (left, right, 0);
        return nodes;
    }

    private Extent Around(ReadOnlySpan<int> items)
    {
        var all = filledExtents[items[0]];
        foreach (var item in items[1..])
            all = all.With(filledExtents[item]);
        return all;
    }

    private int Take()
    {
        if (firstFree == None)
        {
            if (used == nodes.Length)
                Array.Resize(ref nodes, used * 2);
            firstFree = used++;
            nodes[firstFree].Parent = None;
        }

        var node = firstFree;
        firstFree = nodes[node].Parent;
        nodes[node] = new Node { Parent = None, Left = None, Right = None };
        return node;
    }

    private void Free(int node)
    {
        nodes[node] = new Node { Parent = firstFree };
        firstFree = node;
    }

    private void Insert(int leaf)
    {
        if (root == None)
        {
            root = leaf;
            return;
        }

        var sibling = BestSibling(nodes[leaf].Extent);
        var above = nodes[sibling].Parent;
        var pair = Take();
        nodes[pair].Left = sibling;
        nodes[pair].Right = leaf;
        nodes[sibling].Parent = nodes[leaf].Parent = pair;
        Replace(above, sibling, pair);
        Refit(pair);
    }

    /// <summary>Goes down as long as joining a child costs less than joining here.</summary>
    private int BestSibling(in Extent extent)
    {
        var node = root;
        while (nodes[node].Left != None)
        {
            ref var current = ref nodes[node];
            var joined = current.Extent.With(extent).Cost;
            var passedOn = 2 * (joined - current.Extent.Cost);
            var left = CostBelow(current.Left, extent) + passedOn;
            var right = CostBelow(current.Right, extent) + passedOn;
            if (2 * joined < left && 2 * joined < right)
                break;
            node = left < right ? current.Left : current.Right;
        }
        return node;
    }

    private float CostBelow(int node, in Extent extent)
    {
        ref var child = ref nodes[node];
        var joined = child.Extent.With(extent).Cost;
        return child.Left == None ? joined : joined - child.Extent.Cost;
    }

    private void Detach(int leaf)
    {
        var pair = nodes[leaf].Parent;
        if (pair == None)
        {
            root = None;
            return;
        }

        var above = nodes[pair].Parent;
        var sibling = nodes[pair].Left == leaf ? nodes[pair].Right : nodes[pair].Left;
        Replace(above, pair, sibling);
        nodes[leaf].Parent = None;
        Free(pair);
        Refit(above);
    }

    private void Replace(int above, int old, int replacement)
    {
        nodes[replacement].Parent = above;
        if (above == None)
            root = replacement;
        else if (nodes[above].Left == old)
            nodes[above].Left = replacement;
        else
            nodes[above].Right = replacement;
    }

    private void Refit(int node)
    {
        for (; node != None; node = nodes[node].Parent)
        {
            node = Balanced(node);
            Measure(node);
        }
    }

    private void Measure(int node)
    {
        ref var left = ref nodes[nodes[node].Left];
        ref var right = ref nodes[nodes[node].Right];
        nodes[node].Extent = left.Extent.With(right.Extent);
        nodes[node].Height = 1 + Math.Max(left.Height, right.Height);
    }

    /// <summary>Lifts the higher child when one side is two levels higher; returns what stands here then.</summary>
    private int Balanced(int node)
    {
        var (left, right) = (nodes[node].Left, nodes[node].Right);
        var lean = nodes[right].Height - nodes[left].Height;
        if (lean is >= -1 and <= 1)
            return node;

        var lifted = lean > 0 ? right : left;
        var (high, low) = (nodes[lifted].Left, nodes[lifted].Right);
        if (nodes[high].Height < nodes[low].Height)
            (high, low) = (low, high);

        Replace(nodes[node].Parent, node, lifted);
        nodes[lifted].Left = node;
        nodes[lifted].Right = high;
        nodes[node].Parent = lifted;
        if (lean > 0)
            nodes[node].Right = low;
        else
            nodes[node].Left = low;
        nodes[low].Parent = node;
        Measure(node);
        return lifted;
    }

    internal struct Node
    {
        public Extent Extent;
        public int Parent, Left, Right, Height;

        /// <summary>So many items are below, from the place <see cref="Right"/> on; 0 for all others.</summary>
        public int Unsplit;
        public T Item;
    }

    /// <summary>The walk over the items that a search finds.</summary>
    public ref struct Walk
    {
        private const float Endless = 1e30f;

        private readonly ExtentTree<T> tree;
        private readonly Vector3 center, half, perWay;
        private ReadOnlySpan<Node> nodes;
        private Stack stack;
        private int left;

        internal Walk(ExtentTree<T> tree, scoped in Extent box, Vector3 way)
        {
            this.tree = tree;
            nodes = tree.nodes;
            center = box.Center;
            half = box.Half;
            perWay = new(Inverse(way.X), Inverse(way.Y), Inverse(way.Z));
            if (tree.root != None)
                stack[left++] = tree.root;
        }

        public T Current { get; private set; } = default!;

        public readonly Walk GetEnumerator() => this;

        public bool MoveNext()
        {
            while (left > 0)
            {
                var place = stack[--left];
                if (!IsMet(nodes[place].Extent))
                    continue;

                if (nodes[place].Unsplit > 0)
                    nodes = tree.Split(place);
                ref readonly var node = ref nodes[place];
                if (node.Left == None)
                {
                    Current = node.Item;
                    return true;
                }
                stack[left++] = node.Right;
                stack[left++] = node.Left;
            }
            return false;
        }

        private readonly bool IsMet(in Extent extent)
        {
            var a = (extent.Min - half - center) * perWay;
            var b = (extent.Max + half - center) * perWay;
            var enter = Vector3.Min(a, b);
            var leave = Vector3.Max(a, b);
            return MathF.Max(MathF.Max(enter.X, enter.Y), MathF.Max(enter.Z, 0)) <= MathF.Min(MathF.Min(leave.X, leave.Y), MathF.Min(leave.Z, 1));
        }

        // Finite, so that a box that begins just here gives 0 and not "no number".
        private static float Inverse(float way) => MathF.Abs(way) < 1 / Endless ? Endless : 1 / way;

        // A balanced tree with as many leaves as memory holds is not deeper.
        [InlineArray(64)]
        private struct Stack
        {
            private int first;
        }
    }
}
