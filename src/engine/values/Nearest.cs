/*
 * Finds where a line between two end points comes closest to another line, a box or a triangle.
 * OfLines solves for both positions directly, and OfBox searches for the place where the distance
 * stops falling. OfTriangle looks for a crossing first and otherwise compares the ends of the line
 * and the three sides, using OnTriangle and OfLines. Nothing is kept between calls.
 */
using System.Numerics;

namespace Engine;

/// <summary>The nearest pairs of points between a line and simple bodies; the first point of a pair is on the body.</summary>
internal static class Nearest
{
    public static (Vector3, Vector3) OfLines(Vector3 a, Vector3 b, Vector3 from, Vector3 to)
    {
        var (own, other, between) = (b - a, to - from, a - from);
        var (ownSquare, otherSquare) = (own.LengthSquared(), other.LengthSquared());
        // A line without length is treated as a point, since both squares are divisors below.
        if (otherSquare <= float.Epsilon)
            return (OnLine(a, b, from), from);
        if (ownSquare <= float.Epsilon)
            return (a, OnLine(from, to, a));

        var (across, ownPart, otherPart) = (Vector3.Dot(own, other), Vector3.Dot(own, between), Vector3.Dot(other, between));
        var area = ownSquare * otherSquare - across * across;
        // The area shrinks to 0 as the lines become parallel. The limit is relative to both
        // lengths, so scale does not matter; below it any s may serve, and 0 is taken.
        var s = area > 1e-6f * ownSquare * otherSquare ? Math.Clamp((across * otherPart - ownPart * otherSquare) / area, 0, 1) : 0;
        var t = (across * s + otherPart) / otherSquare;
        if (t is < 0 or > 1)
        {
            // The best t lies beyond an end, so it is held there and s is solved again for that
            // end.
            t = Math.Clamp(t, 0, 1);
            s = Math.Clamp((across * t - ownPart) / ownSquare, 0, 1);
        }
        return (a + own * s, from + other * t);
    }

    /// <summary>For a box around the origin; all in its own directions.</summary>
    public static (Vector3, Vector3) OfBox(Vector3 half, Vector3 from, Vector3 to)
    {
        // Along the line the squared distance falls, then rises; its slope is straight between the planes of the sides.
        var way = to - from;
        var (start, end) = (0f, 1f);
        // From here on startSlope is below 0 and endSlope is not, once both early returns are
        // passed; the loop keeps it so, and the last division needs it.
        var (startSlope, endSlope) = (Slope(half, from, way, 0), Slope(half, from, way, 1));
        if (startSlope >= 0)
            return (Vector3.Clamp(from, -half, half), from);
        if (endSlope <= 0)
            return (Vector3.Clamp(to, -half, half), to);

        for (var plane = 0; plane < 6; plane++)
        {
            var axis = plane % 3;
            var at = ((plane < 3 ? half[axis] : -half[axis]) - from[axis]) / way[axis];
            // Written as a negation so that NaN is skipped too: a line parallel to a plane divides
            // by 0 and gives NaN or an infinity.
            if (!(at > start && at < end))
                continue;

            var slope = Slope(half, from, way, at);
            if (slope < 0)
                (start, startSlope) = (at, slope);
            else
                (end, endSlope) = (at, slope);
        }

        // No plane is left between start and end, so the slope is straight there and its zero
        // follows by proportion. With half (1, 1, 1), from (-3, 2, 0) to (3, 2, 0), the slopes are
        // -12 at 0 and 0 at a third, which gives the point (-1, 2, 0) and (-1, 1, 0) on the box.
        var point = from + way * (start + (end - start) * -startSlope / (endSlope - startSlope));
        return (Vector3.Clamp(point, -half, half), point);
    }

    public static (Vector3, Vector3) OfTriangle(Vector3 a, Vector3 b, Vector3 c, Vector3 from, Vector3 to)
    {
        var best = (OnTriangle(a, b, c, from), from);
        if (from == to)
            return best;

        if (Crosses(a, b, c, from, to, out var crossing))
            return (crossing, crossing);

        // Without a crossing, the nearest pair has an end of the line or a side of the triangle in
        // it, so these candidates are enough.
        best = Nearer(best, (OnTriangle(a, b, c, to), to));
        best = Nearer(best, OfLines(a, b, from, to));
        best = Nearer(best, OfLines(b, c, from, to));
        return Nearer(best, OfLines(c, a, from, to));
    }

    public static Vector3 OnLine(Vector3 a, Vector3 b, Vector3 point)
    {
        var way = b - a;
        var square = way.LengthSquared();
        return square <= float.Epsilon ? a : a + way * Math.Clamp(Vector3.Dot(point - a, way) / square, 0, 1);
    }

    public static Vector3 OnTriangle(Vector3 a, Vector3 b, Vector3 c, Vector3 point)
    {
        var normal = Vector3.Cross(b - a, c - a);
        var isWithin = Vector3.Dot(Vector3.Cross(b - a, point - a), normal) >= 0
            && Vector3.Dot(Vector3.Cross(c - b, point - b), normal) >= 0
            && Vector3.Dot(Vector3.Cross(a - c, point - c), normal) >= 0;
        // A triangle without area has a zero normal and passes all three tests; it must go on to
        // its sides instead of dividing by 0.
        if (isWithin && normal != Vector3.Zero)
            return point - normal * (Vector3.Dot(point - a, normal) / normal.LengthSquared());

        var (ab, bc, ca) = (OnLine(a, b, point), OnLine(b, c, point), OnLine(c, a, point));
        var (toAb, toBc, toCa) = ((ab - point).LengthSquared(), (bc - point).LengthSquared(), (ca - point).LengthSquared());
        return toAb <= toBc && toAb <= toCa ? ab : toBc <= toCa ? bc : ca;
    }

    private static float Slope(Vector3 half, Vector3 from, Vector3 way, float at)
    {
        var point = from + way * at;
        // Half the slope of the squared distance along the line; 0 while the point is inside the
        // box.
        return Vector3.Dot(point - Vector3.Clamp(point, -half, half), way);
    }

    private static bool Crosses(Vector3 a, Vector3 b, Vector3 c, Vector3 from, Vector3 to, out Vector3 crossing)
    {
        crossing = default;
        var normal = Vector3.Cross(b - a, c - a);
        var (start, end) = (Vector3.Dot(from - a, normal), Vector3.Dot(to - a, normal));
        // Both ends on one side cannot cross. Equal distances mean a line parallel to the plane or
        // in it, which would divide by 0 below.
        if (start * end > 0 || start == end)
            return false;

        // Distances of 2 and -6 put the crossing at 2 / 8, a quarter of the way.
        crossing = from + (to - from) * (start / (start - end));
        return Vector3.Dot(Vector3.Cross(b - a, crossing - a), normal) >= 0
            && Vector3.Dot(Vector3.Cross(c - b, crossing - b), normal) >= 0
            && Vector3.Dot(Vector3.Cross(a - c, crossing - c), normal) >= 0;
    }

    /// <summary>
    /// On a tie the first one stays, so the order of the candidates decides.
    /// </summary>
    private static (Vector3, Vector3) Nearer((Vector3, Vector3) one, (Vector3, Vector3) other) =>
        Vector3.DistanceSquared(other.Item1, other.Item2) < Vector3.DistanceSquared(one.Item1, one.Item2) ? other : one;
}
