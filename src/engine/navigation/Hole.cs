using System.Numerics;

namespace Engine;

/// <summary>What an obstacle cuts out of the mesh: a convex outline, counter-clockwise as cells are.</summary>
/// <param name="area">What the ground in it becomes; null where nobody walks.</param>
internal sealed class Hole(Vector3[] outline, Vector3 center, float height, int? area)
{
    /// <summary>Ground this far below an obstacle is still cut: nobody fits in between.</summary>
    private const float Headroom = 1;

    public Vector3 Center => center;

    /// <summary>How far its corners are from there.</summary>
    public float Reach { get; } = outline.Max(corner => Vector3.Distance(corner, center));

    /// <summary>Adds what is left of a cell. False, and nothing is added, when the hole misses it.</summary>
    public bool Cut(in Cell cell, List<Cell> pieces)
    {
        var gap = Vector3.Max(cell.Min - center, center - cell.Max);
        if (gap.X > Reach || gap.Z > Reach || gap.Y > height / 2 + Headroom)
            return false;

        // Each side of the outline splits off what lies outside of it; what remains in the end is the hole.
        var first = pieces.Count;
        List<Vector3> inside = [cell.A, cell.B, cell.C];
        for (var i = 0; i < outline.Length && inside.Count > 2; i++)
        {
            var (from, to) = (outline[i], outline[(i + 1) % outline.Length]);
            Add(pieces, LeftOf(inside, to, from), cell.Area);
            inside = LeftOf(inside, from, to);
        }

        if (inside.Count <= 2)
            pieces.RemoveRange(first, pieces.Count - first);
        else if (area is { } changed)
            Add(pieces, inside, (byte)changed);
        return inside.Count > 2;
    }

    private static void Add(List<Cell> pieces, List<Vector3> polygon, byte area)
    {
        for (var corner = 2; corner < polygon.Count; corner++)
            Cell.Add(pieces, polygon[0], polygon[corner - 1], polygon[corner], area);
    }

    private static List<Vector3> LeftOf(List<Vector3> polygon, Vector3 from, Vector3 to)
    {
        var left = new List<Vector3>(polygon.Count + 1);
        for (var i = 0; i < polygon.Count; i++)
        {
            var (corner, next) = (polygon[i], polygon[(i + 1) % polygon.Count]);
            var (side, nextSide) = (Walkway.Turn(from, to, corner), Walkway.Turn(from, to, next));
            if (side >= 0)
                left.Add(corner);
            if (side * nextSide < 0)
                left.Add(Vector3.Lerp(corner, next, side / (side - nextSide)));
        }
        return left;
    }
}
