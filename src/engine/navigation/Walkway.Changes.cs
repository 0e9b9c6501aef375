using System.Numerics;

namespace Engine;

// Holes that obstacles cut into the mesh, and bridges that links lay over it.
internal sealed partial class Walkway
{
    private const float BridgeHalfWidth = 0.05f;

    /// <summary>Replaces the cells that holes touch by what is left of them, at the end of the list; returns where those begin.</summary>
    private static int Carve(List<Cell> cells, IEnumerable<Hole> holes)
    {
        List<Cell> pieces = [], cut = [];
        foreach (var hole in holes)
        {
            cut.Clear();
            pieces.RemoveAll(cell => hole.Cut(cell, cut));
            cells.RemoveAll(cell => hole.Cut(cell, cut));
            pieces.AddRange(cut);
        }

        cells.AddRange(pieces);
        return cells.Count - pieces.Count;
    }

    /// <summary>A bridge is one thin cell. Returns those that have one, in the order of their cells.</summary>
    private static List<Bridge> Lay(List<Cell> cells, IEnumerable<Bridge> bridges)
    {
        List<Bridge> laid = [];
        var groundCount = cells.Count;
        foreach (var link in bridges)
        {
            var bridge = link with { Start = Snap(cells, groundCount, link.Start), End = Snap(cells, groundCount, link.End) };
            var side = Vector3.Cross(Vector3.UnitY, (bridge.End - bridge.Start).Heading()) * BridgeHalfWidth;
            if (Cell.Add(cells, bridge.Start - side, bridge.Start + side, bridge.End, bridge.Area))
                laid.Add(bridge);
        }
        return laid;
    }

    /// <summary>The ends of a link need only lie near the mesh.</summary>
    private static Vector3 Snap(List<Cell> cells, int count, Vector3 point)
    {
        var (nearest, least) = (point, Reach);
        foreach (var cell in cells.Take(count))
        {
            var candidate = Nearest.OnTriangle(cell.A, cell.B, cell.C, point);
            if (Vector3.Distance(candidate, point) is var distance && distance < least)
                (nearest, least) = (candidate, distance);
        }
        return nearest;
    }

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
        for (var bridge = firstBridge; bridge < cells.Length; bridge++)
        {
            if (bridge != spot.Cell && Allows(areas, bridge) && IsOnBridge(bridge, spot.Point))
                nearby.Add(bridge);
        }
    }

    /// <summary>Whether a cell is that of a bridge, and a point lies on it.</summary>
    public bool IsOnBridge(int cell, Vector3 point) =>
        cell >= firstBridge && Holds(cells[cell], point) && MathF.Abs(OnGround(cells[cell], point).Y - point.Y) < Reach;

    /// <summary>Pieces of cut cells share only parts of their edges with their neighbours.</summary>
    private void JoinPieces(int firstPiece, int end)
    {
        for (var piece = firstPiece; piece < end; piece++)
        {
            ref var cell = ref cells[piece];
            var middle = (cell.A + cell.B + cell.C) / 3;
            var reach = MathF.Max(Vector3.Distance(middle, cell.A), MathF.Max(Vector3.Distance(middle, cell.B), Vector3.Distance(middle, cell.C)));
            searches++;
            nearby.Clear();
            grid.Find(middle, reach + Tolerance, nearby);
            foreach (var other in nearby)
            {
                if (other >= piece || seen[other] == searches)
                    continue;

                seen[other] = searches;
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
