using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A place on the mesh: a point, and the cell that it lies in.</summary>
internal readonly record struct Spot(int Cell, Vector3 Point);

/// <summary>A triangle of the mesh, counter-clockwise as seen on a map with x to the right and z upwards.</summary>
internal struct Cell
{
    public Vector3 A, B, C;
    public byte Area;
    public int FirstPassage;

    /// <summary>The mesh doubles back here for some centimetres: its neighbours lie above one another, and who is on one may step onto the next.</summary>
    public bool IsFolded;

    /// <summary>A hole touches it, and smaller cells stand for what is left of it.</summary>
    public bool IsCut;

    /// <summary>Adds a triangle in either direction of turn. False for one that is upright or has no surface: nobody stands there.</summary>
    public static bool Add(List<Cell> cells, Vector3 a, Vector3 b, Vector3 c, byte area)
    {
        var turn = Walkway.Turn(a, b, c);
        if (MathF.Abs(turn) <= 1e-6f)
            return false;

        cells.Add(new Cell { A = a, B = turn > 0 ? b : c, C = turn > 0 ? c : b, Area = area, FirstPassage = Walkway.None });
        return true;
    }

    public readonly Vector3 Min => Vector3.Min(A, Vector3.Min(B, C));
    public readonly Vector3 Max => Vector3.Max(A, Vector3.Max(B, C));

    public readonly (Vector3 Start, Vector3 End) Edge(int index) => index == 0 ? (A, B) : index == 1 ? (B, C) : (C, A);
}

/// <summary>
/// A way out of a cell, through the part of its edge between two points. Cells may have any number of them, and they
/// need not cover whole edges.
/// </summary>
internal struct Passage
{
    public int To;
    public int Next;

    /// <summary>As seen by who walks through.</summary>
    public Vector3 Left, Right;
}

/// <summary>
/// The loaded mesh, made ready for questions: cells joined by passages, found by place through a grid. Whoever stops or
/// walks on among others changes its holes, so the cells of the mesh stay joined meanwhile, and the arrays are kept.
/// </summary>
internal sealed partial class Walkway
{
    public const int None = -1;

    /// <summary>How far off the mesh a point may be and still count as on it, when someone stands or wants to go there.</summary>
    public const float Reach = 2f;

    private const float Tolerance = 0.001f;

    /// <summary>Metres that a fold of the mesh is wide at the most.</summary>
    private const float FoldReach = 0.4f;

    /// <summary>Square metres that ground needs to count where nothing leads to the rest.</summary>
    private const float LeastIsland = 20;

    /// <summary>The cells of the mesh without holes. They keep their numbers; pieces and bridges follow them.</summary>
    private readonly Cell[] ground;
    private readonly int groundPassages;
    private readonly List<Passage> passages = [];
    private readonly CellGrid grid;
    private readonly Dictionary<int, int[]> islands = [];
    private readonly List<int> nearby = [];
    private Cell[] cells;
    private int[] seen;
    private CellGrid gridOfAdded;

    /// <summary>The cells from here on are those of links.</summary>
    private int firstBridge;
    private int searches;

    /// <param name="mesh">Its cells, as <see cref="CellsOf"/> makes them.</param>
    public Walkway(List<Cell> mesh)
    {
        cells = [.. mesh];
        seen = new int[cells.Length];
        Count = firstBridge = cells.Length;
        grid = new CellGrid(cells, 0, Count);
        gridOfAdded = new CellGrid(cells, Count, Count);
        Join();
        ground = [.. cells];
        groundPassages = passages.Count;
    }

    public int Count { get; private set; }

    public ref readonly Cell this[int cell] => ref cells[cell];

    public Passage PassageAt(int index) => passages[index];

    /// <summary>Twice the area of a triangle on the map; positive when c lies to the left of the way from a to b.</summary>
    public static float Turn(Vector3 a, Vector3 b, Vector3 c) => (b.X - a.X) * (c.Z - a.Z) - (c.X - a.X) * (b.Z - a.Z);

    public bool Allows(int areas, int cell) => !cells[cell].IsCut && (areas & 1 << cells[cell].Area) != 0;

    /// <summary>The nearest point of the mesh, on one island only when one is given.</summary>
    public bool Locate(Vector3 point, float radius, int areas, out Spot nearest, int island = None, int except = None)
    {
        var labels = island == None ? null : Islands(areas);
        var best = (radius + Tolerance) * (radius + Tolerance);
        nearest = new(None, default);
        searches++;
        var reach = MathF.Min(radius, grid.Size) + Tolerance;
        while (true)
        {
            var isMoreLeft = Find(point, reach);
            foreach (var cell in nearby)
            {
                if (seen[cell] == searches || cell == except || !Allows(areas, cell) || labels is not null && labels[cell] != island)
                    continue;

                seen[cell] = searches;
                ref var triangle = ref cells[cell];
                var candidate = Nearest.OnTriangle(triangle.A, triangle.B, triangle.C, point);
                var distance = Vector3.DistanceSquared(candidate, point);
                if (distance < best)
                    (best, nearest) = (distance, new(cell, candidate));
            }

            if (!isMoreLeft || best <= reach * reach)
                break;
            reach *= 2;
        }
        return nearest.Cell != None;
    }

    /// <summary>A number for each cell; cells with the same number can be reached from one another through allowed areas.</summary>
    public int[] Islands(int areas)
    {
        if (islands.TryGetValue(areas, out var labels))
            return labels;

        labels = new int[Count];
        Array.Fill(labels, None);
        var open = new Stack<int>();
        for (var first = 0; first < Count; first++)
        {
            if (labels[first] != None || !Allows(areas, first))
                continue;

            labels[first] = first;
            open.Push(first);
            while (open.TryPop(out var cell))
            {
                for (var passage = cells[cell].FirstPassage; passage != None; passage = passages[passage].Next)
                {
                    var to = passages[passage].To;
                    if (labels[to] != None || !Allows(areas, to))
                        continue;
                    labels[to] = first;
                    open.Push(to);
                }
            }
        }
        islands.Add(areas, labels);
        return labels;
    }

    /// <summary>Moves along the ground towards a target; where the mesh ends, it slides along the edge.</summary>
    public Spot Slide(Spot from, Vector3 target, int areas)
    {
        // The target can only be reached through what lies around the way there.
        var middle = Flat((from.Point + target) / 2);
        var reach = Vector3.Distance(Flat(from.Point), Flat(target)) / 2 + Tolerance;
        var best = new Spot(from.Cell, from.Point);
        var nearest = float.PositiveInfinity;
        searches++;
        seen[from.Cell] = searches;
        nearby.Clear();
        nearby.Add(from.Cell);
        AddBridgesAt(from, areas);
        for (var i = 0; i < nearby.Count; i++)
        {
            ref var cell = ref cells[nearby[i]];
            var point = Nearest.OnTriangle(Flat(cell.A), Flat(cell.B), Flat(cell.C), Flat(target));
            var distance = Vector3.DistanceSquared(point, Flat(target));
            if (distance < nearest)
                (nearest, best) = (distance, new(nearby[i], OnGround(cell, point)));
            if (distance == 0)
                break;

            for (var index = cell.FirstPassage; index != None; index = passages[index].Next)
            {
                var passage = passages[index];
                if (seen[passage.To] == searches || !Allows(areas, passage.To))
                    continue;
                if (Vector3.Distance(Nearest.OnLine(Flat(passage.Left), Flat(passage.Right), middle), middle) > reach)
                    continue;
                if (cells[passage.To].IsFolded)
                    reach = MathF.Max(reach, FoldReach);

                seen[passage.To] = searches;
                nearby.Add(passage.To);
            }
        }
        return best;
    }

    /// <summary>Whether one can walk straight from a place to a point.</summary>
    public bool IsFree(Spot from, Vector3 to, int areas)
    {
        var length = Vector3.Distance(Flat(from.Point), Flat(to));
        var slack = length * Tolerance;
        var (cell, previous) = (from.Cell, None);
        for (var steps = 0; steps < Count; steps++)
        {
            if (Holds(cells[cell], to))
                return MathF.Abs(OnGround(cells[cell], to).Y - to.Y) < Reach;

            // The line leaves through the passage whose ends lie on either side of it; the widest is the surest.
            var (next, widest) = (None, float.NegativeInfinity);
            for (var index = cells[cell].FirstPassage; index != None; index = passages[index].Next)
            {
                var passage = passages[index];
                var (left, right) = (Turn(from.Point, to, passage.Left), Turn(from.Point, to, passage.Right));
                if (passage.To == previous || left < -slack || right > slack || left - right <= widest || !Allows(areas, passage.To))
                    continue;
                (next, widest) = (passage.To, left - right);
            }

            if (next == None)
                return false;
            (previous, cell) = (cell, next);
        }
        return false;
    }

    private static Vector3 Flat(Vector3 point) => point with { Y = 0 };

    private static bool Holds(in Cell cell, Vector3 point) =>
        Turn(cell.A, cell.B, point) >= -Tolerance * Vector3.Distance(cell.A, cell.B)
        && Turn(cell.B, cell.C, point) >= -Tolerance * Vector3.Distance(cell.B, cell.C)
        && Turn(cell.C, cell.A, point) >= -Tolerance * Vector3.Distance(cell.C, cell.A);

    private static Vector3 OnGround(in Cell cell, Vector3 point)
    {
        var whole = Turn(cell.A, cell.B, cell.C);
        var (b, c) = (Turn(cell.C, cell.A, point) / whole, Turn(cell.A, cell.B, point) / whole);
        return point with { Y = cell.A.Y + (cell.B.Y - cell.A.Y) * b + (cell.C.Y - cell.A.Y) * c };
    }

    /// <summary>
    /// All triangles of a mesh that somebody may stand on. Pockets are left out: small patches with no way out, as between a tent and a fence. They touch
    /// the rest at single points, and who is led into such a corner would be taken for standing in the pocket.
    /// </summary>
    public static List<Cell> CellsOf(NavigationMesh mesh)
    {
        var made = new List<Cell>(mesh.Areas.Length);
        var whole = 0f;
        for (var i = 0; i < mesh.Areas.Length; i++)
            whole += TurnOf(i);
        for (var i = 0; i < mesh.Areas.Length; i++)
        {
            var (a, b, c) = CornersOf(i);
            if (Cell.Add(made, a, b, c, mesh.Areas[i]))
                CollectionsMarshal.AsSpan(made)[^1].IsFolded = TurnOf(i) * whole < 0;
        }

        var islands = new Walkway(made).Islands(-1);
        var sizes = new float[made.Count];
        for (var i = 0; i < sizes.Length; i++)
            sizes[islands[i]] += Turn(made[i].A, made[i].B, made[i].C) / 2;
        var least = MathF.Min(LeastIsland, sizes.DefaultIfEmpty().Max());
        return [.. made.Where((_, i) => sizes[islands[i]] >= least)];

        (Vector3, Vector3, Vector3) CornersOf(int cell) =>
            (mesh.Points[mesh.Corners[cell * 3]], mesh.Points[mesh.Corners[cell * 3 + 1]], mesh.Points[mesh.Corners[cell * 3 + 2]]);

        float TurnOf(int cell)
        {
            var (a, b, c) = CornersOf(cell);
            return Turn(a, b, c);
        }
    }

    /// <summary>Collects the cells around a point, large ones more than once. False when there are no others left.</summary>
    private bool Find(Vector3 point, float reach)
    {
        nearby.Clear();
        return grid.Find(point, reach, nearby) | gridOfAdded.Find(point, reach, nearby);
    }

    private void Join()
    {
        // Points at one place are one, however often the mesh lists them.
        var places = new Dictionary<Vector3, int>(cells.Length);
        var edges = new Dictionary<(int, int), int>(cells.Length * 2);
        for (var i = 0; i < cells.Length; i++)
        {
            var cell = cells[i];
            if (cell.IsFolded)
                (cell.B, cell.C) = (cell.C, cell.B);
            var (a, b, c) = (PlaceOf(cell.A), PlaceOf(cell.B), PlaceOf(cell.C));
            Join(i, a, b, cell.A, cell.B);
            Join(i, b, c, cell.B, cell.C);
            Join(i, c, a, cell.C, cell.A);
        }

        int PlaceOf(Vector3 point)
        {
            var rounded = Vector3.Round(point * 1000);
            if (!places.TryGetValue(rounded, out var place))
                places.Add(rounded, place = places.Count);
            return place;
        }

        void Join(int cell, int from, int to, Vector3 start, Vector3 end)
        {
            // The neighbour runs along the shared edge the other way.
            if (!edges.Remove((to, from), out var neighbour))
            {
                edges.TryAdd((from, to), cell);
                return;
            }

            AddPassage(cell, neighbour, left: end, right: start);
            AddPassage(neighbour, cell, left: start, right: end);
        }
    }

    private void AddPassage(int from, int to, Vector3 left, Vector3 right)
    {
        passages.Add(new Passage { To = to, Left = left, Right = right, Next = cells[from].FirstPassage });
        cells[from].FirstPassage = passages.Count - 1;
    }
}
