using System.Numerics;

namespace Engine;

// Holes that obstacles cut into the mesh, and bridges that links lay over it.
internal sealed partial class Walkway
{
    private const float BridgeHalfWidth = 0.05f;

    /// <summary>Replaces all holes and bridges. Whoever stands on the ground must look for his cell anew.</summary>
    public void Change(IEnumerable<Hole> holes, IEnumerable<Bridge> bridges)
    {
        ground.CopyTo(cells, 0);
        Count = ground.Length;
        passages.RemoveRange(groundPassages, passages.Count - groundPassages);
        islands.Clear();

        Add(Carve(holes));
        JoinPieces();
        firstBridge = Count;
        Lay(bridges);
    }

    private void Add(List<Cell> more)
    {
        var count = Count + more.Count;
        if (count > cells.Length)
        {
            Array.Resize(ref cells, count + count / 8);
            Array.Resize(ref seen, cells.Length);
        }
        more.CopyTo(cells, Count);
        Count = count;
        gridOfAdded = new CellGrid(cells, ground.Length, Count);
    }

    /// <summary>Closes the cells that holes touch, and returns what is left of them.</summary>
    private List<Cell> Carve(IEnumerable<Hole> holes)
    {
        List<Cell> pieces = [], cut = [];
        foreach (var hole in holes)
        {
            cut.Clear();
            pieces.RemoveAll(cell => hole.Cut(cell, cut));
            nearby.Clear();
            grid.Find(hole.Center, hole.Reach, nearby);
            foreach (var cell in nearby)
            {
                if (!cells[cell].IsCut)
                    cells[cell].IsCut = hole.Cut(cells[cell], cut);
            }
            pieces.AddRange(cut);
        }
        return pieces;
    }

    /// <summary>A bridge is one thin cell. The ends of a link need only lie near the mesh.</summary>
    private void Lay(IEnumerable<Bridge> bridges)
    {
        List<Bridge> laid = [];
        List<Cell> made = [];
        foreach (var link in bridges)
        {
            var bridge = link with { Start = Snap(link.Start), End = Snap(link.End) };
            var side = Vector3.Cross(Vector3.UnitY, (bridge.End - bridge.Start).Heading()) * BridgeHalfWidth;
            if (Cell.Add(made, bridge.Start - side, bridge.Start + side, bridge.End, bridge.Area))
                laid.Add(bridge);
        }

        Add(made);
        for (var i = 0; i < laid.Count; i++)
        {
            Anchor(firstBridge + i, laid[i].Start);
            Anchor(firstBridge + i, laid[i].End);
        }
    }

    private Vector3 Snap(Vector3 point) => Locate(point, Reach, -1, out var spot) ? spot.Point : point;

    /// <summary>The passages are points, so that paths lead through the very ends of the bridge.</summary>
    private void Anchor(int bridge, Vector3 end)
    {
        if (!Locate(end, BridgeHalfWidth, -1, out var ground, except: bridge))
            return;

        AddPassage(ground.Cell, bridge, end, end);
        AddPassage(bridge, ground.Cell, end, end);
    }

    /// <summary>A bridge begins over the ground: who walks along it there must get onto it where the ground ends.</summary>
    private void AddBridgesAt(Spot spot, int areas)
    {
        for (var bridge = firstBridge; bridge < Count; bridge++)
        {
            if (bridge != spot.Cell && Allows(areas, bridge) && IsOnBridge(bridge, spot.Point))
                nearby.Add(bridge);
        }
    }

    /// <summary>Whether a cell is that of a bridge, and a point lies on it.</summary>
    public bool IsOnBridge(int cell, Vector3 point) =>
        cell >= firstBridge && Holds(cells[cell], point) && MathF.Abs(OnGround(cells[cell], point).Y - point.Y) < Reach;

    /// <summary>Pieces of cut cells share only parts of their edges with their neighbours.</summary>
    private void JoinPieces()
    {
        for (var piece = ground.Length; piece < Count; piece++)
        {
            ref var cell = ref cells[piece];
            var (min, max) = (cell.Min - new Vector3(Tolerance), cell.Max + new Vector3(Tolerance));
            searches++;
            Find((min + max) / 2, MathF.Max(max.X - min.X, max.Z - min.Z) / 2);
            foreach (var other in nearby)
            {
                if (other >= piece || seen[other] == searches || cells[other].IsCut)
                    continue;

                seen[other] = searches;
                if (Vector3.GreaterThanAny(cells[other].Min, max) || Vector3.LessThanAny(cells[other].Max, min))
                    continue;

                for (var edges = 0; edges < 9; edges++)
                    JoinOverlap(piece, cell.Edge(edges / 3), other, cells[other].Edge(edges % 3));
            }
        }
    }

    private void JoinOverlap(int cell, (Vector3 Start, Vector3 End) edge, int neighbour, (Vector3 Start, Vector3 End) other)
    {
        // The neighbour runs along the shared part the other way.
        var along = Vector3.Normalize(edge.End - edge.Start);
        var from = MathF.Max(0, Vector3.Dot(other.End - edge.Start, along));
        var to = MathF.Min(Vector3.Distance(edge.Start, edge.End), Vector3.Dot(other.Start - edge.Start, along));
        var (start, end) = (edge.Start + along * from, edge.Start + along * to);
        if (to - from < Tolerance * 2 || !IsOnOther(start) || !IsOnOther(end))
            return;

        AddPassage(cell, neighbour, left: end, right: start);
        AddPassage(neighbour, cell, left: start, right: end);

        bool IsOnOther(Vector3 point) => Vector3.Distance(Nearest.OnLine(other.Start, other.End, point), point) < Tolerance;
    }
}
