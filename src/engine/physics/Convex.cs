using System.Numerics;

namespace Engine;

/// <summary>A convex body in the world: a line, a box or a triangle, and all that is within a radius of it.</summary>
internal readonly struct Convex
{
    /// <summary>How near counts as touching: finer than what floats tell apart at the far end of a map.</summary>
    private const float Touch = 0.0005f;

    private readonly Core core;
    private readonly float radius;

    // The ends of a line, the corners of a triangle, or the centre and the half sizes of a box.
    private readonly Vector3 a, b, c;

    // The directions of a box.
    private readonly Vector3 x, y, z;

    private Convex(Core core, Vector3 a, Vector3 b, Vector3 c, float radius)
    {
        this.core = core;
        this.a = a;
        this.b = b;
        this.c = c;
        this.radius = radius;
    }

    private Convex(in Matrix4x4 toWorld, Vector3 center, Vector3 half) : this(Core.Box, Vector3.Transform(center, toWorld), half, default, 0)
    {
        x = Direction(new(toWorld.M11, toWorld.M12, toWorld.M13), Vector3.UnitX, ref b.X);
        y = Direction(new(toWorld.M21, toWorld.M22, toWorld.M23), Vector3.UnitY, ref b.Y);
        z = Direction(new(toWorld.M31, toWorld.M32, toWorld.M33), Vector3.UnitZ, ref b.Z);
    }

    private enum Core : byte
    {
        Line,
        Box,
        Triangle,
    }

    public Extent Extent
    {
        get
        {
            var reach = core == Core.Box ? Vector3.Abs(x) * b.X + Vector3.Abs(y) * b.Y + Vector3.Abs(z) * b.Z : Vector3.Zero;
            var extent = core switch
            {
                Core.Box => new Extent(a - reach, a + reach),
                Core.Line => Extent.Around(a, b),
                _ => Extent.Around(a, b).With(c),
            };
            return extent.Grown(radius);
        }
    }

    public static Convex Line(Vector3 from, Vector3 to, float radius) => new(Core.Line, from, to, default, radius);

    public static Convex Triangle(Vector3 a, Vector3 b, Vector3 c) => new(Core.Triangle, a, b, c, 0);

    public static Convex Box(in Matrix4x4 toWorld, Vector3 center, Vector3 half) => new(toWorld, center, half);

    public bool Meets(in Convex other)
    {
        if (other.core == Core.Line)
            return Gap(other, Vector3.Zero, out _, out _) <= 0;
        return core == Core.Line ? other.Gap(this, Vector3.Zero, out _, out _) <= 0 : !IsApart(this, other) && !IsApart(other, this);
    }

    /// <summary>
    /// Moves a line with its radius along a direction of length 1 until it touches this body. False when it does not
    /// within the distance; the distance is 0 when they touch from the start.
    /// </summary>
    public bool Stops(in Convex line, Vector3 direction, float distance, out Contact contact)
    {
        contact = default;
        var way = 0f;
        // The gap of two convex bodies in straight motion never bends downwards, so each step ends before the first touch.
        for (var step = 0; step < 48; step++)
        {
            var gap = Gap(line, direction * way, out var nearest, out var away);
            if (gap <= (way == 0 ? 0 : Touch))
            {
                contact = way == 0 ? new(line.a, -direction, 0) : new(nearest, away, way);
                return true;
            }

            var closing = -Vector3.Dot(direction, away);
            if (closing <= 1e-6f)
                return false;

            way += gap / closing;
            if (way > distance)
                return false;
        }
        return false;
    }

    /// <summary>Where a ray enters; it never enters a body that it starts in.</summary>
    public bool IsEntered(Vector3 origin, Vector3 direction, float distance, out Contact contact)
    {
        var found = core switch
        {
            Core.Line => Stops(Line(origin, origin, 0), direction, distance, out contact) && contact.Distance > 0,
            Core.Box => EntersBox(origin, direction, out contact),
            _ => EntersTriangle(origin, direction, out contact),
        };
        return found && contact.Distance <= distance;
    }

    /// <summary>
    /// The distance to a line that was moved by an offset, negative when they overlap, with the nearest point on this
    /// body's surface and the direction from there to the line.
    /// </summary>
    private float Gap(in Convex line, Vector3 offset, out Vector3 nearest, out Vector3 away)
    {
        var from = line.a + offset;
        var to = line.b + offset;
        var (own, other) = core switch
        {
            Core.Line => Nearest.OfLines(a, b, from, to),
            Core.Box => NearestOfBox(from, to),
            _ => Nearest.OfTriangle(a, b, c, from, to),
        };
        away = other - own;
        var distance = away.Length();
        away = distance > 0 ? away / distance : Vector3.Zero;
        nearest = own + away * radius;
        return distance - radius - line.radius;
    }

    private (Vector3 Own, Vector3 Other) NearestOfBox(Vector3 from, Vector3 to)
    {
        var (own, other) = Nearest.OfBox(b, ToBox(from - a), ToBox(to - a));
        return (FromBox(own), FromBox(other));
    }

    private Vector3 ToBox(Vector3 offset) => new(Vector3.Dot(offset, x), Vector3.Dot(offset, y), Vector3.Dot(offset, z));

    private Vector3 FromBox(Vector3 local) => a + x * local.X + y * local.Y + z * local.Z;

    private bool EntersBox(Vector3 origin, Vector3 direction, out Contact contact)
    {
        contact = default;
        var start = ToBox(origin - a);
        var way = ToBox(direction);
        var (enter, leave, side) = (float.NegativeInfinity, float.PositiveInfinity, 0);
        for (var axis = 0; axis < 3; axis++)
        {
            if (MathF.Abs(way[axis]) < 1e-9f)
            {
                if (MathF.Abs(start[axis]) > b[axis])
                    return false;
                continue;
            }

            var near = (-MathF.CopySign(b[axis], way[axis]) - start[axis]) / way[axis];
            var far = (MathF.CopySign(b[axis], way[axis]) - start[axis]) / way[axis];
            if (near > enter)
                (enter, side) = (near, axis);
            leave = MathF.Min(leave, far);
        }

        if (enter > leave || enter < 0)
            return false;

        var normal = side switch { 0 => x, 1 => y, _ => z } * -MathF.Sign(way[side]);
        contact = new(origin + direction * enter, normal, enter);
        return true;
    }

    private bool EntersTriangle(Vector3 origin, Vector3 direction, out Contact contact)
    {
        contact = default;
        var (ab, ac) = (b - a, c - a);
        var side = Vector3.Cross(direction, ac);
        var volume = Vector3.Dot(ab, side);
        if (volume == 0)
            return false;

        // A little more than the triangle, so that no ray slips through between two.
        const float Slack = 1e-5f;
        var start = origin - a;
        var u = Vector3.Dot(start, side) / volume;
        var turned = Vector3.Cross(start, ab);
        var v = Vector3.Dot(direction, turned) / volume;
        var distance = Vector3.Dot(ac, turned) / volume;
        if (!(u >= -Slack && v >= -Slack && u + v <= 1 + Slack && distance >= 0))
            return false;

        var normal = Vector3.Normalize(Vector3.Cross(ab, ac));
        contact = new(origin + direction * distance, Vector3.Dot(normal, direction) > 0 ? -normal : normal, distance);
        return true;
    }

    /// <summary>Whether a plane along a side of the first body, or along an edge of each, parts them.</summary>
    private static bool IsApart(in Convex one, in Convex other)
    {
        Span<Vector3> ownEdges = [default, default, default];
        Span<Vector3> otherEdges = [default, default, default];
        one.Edges(ownEdges);
        other.Edges(otherEdges);
        for (var i = 0; i < 3; i++)
        {
            if (Parts(Vector3.Cross(ownEdges[i], ownEdges[(i + 1) % 3]), one, other))
                return true;

            foreach (var edge in otherEdges)
            {
                if (Parts(Vector3.Cross(ownEdges[i], edge), one, other))
                    return true;
            }
        }
        return false;
    }

    private static bool Parts(Vector3 axis, in Convex one, in Convex other)
    {
        if (axis.LengthSquared() < 1e-10f)
            return false;

        var (low, high) = one.Shadow(axis);
        var (otherLow, otherHigh) = other.Shadow(axis);
        return low > otherHigh || otherLow > high;
    }

    private (float Low, float High) Shadow(Vector3 axis)
    {
        var first = Vector3.Dot(a, axis);
        if (core == Core.Box)
        {
            var reach = MathF.Abs(Vector3.Dot(x, axis)) * b.X + MathF.Abs(Vector3.Dot(y, axis)) * b.Y + MathF.Abs(Vector3.Dot(z, axis)) * b.Z;
            return (first - reach, first + reach);
        }

        var (second, third) = (Vector3.Dot(b, axis), Vector3.Dot(c, axis));
        return (MathF.Min(first, MathF.Min(second, third)), MathF.Max(first, MathF.Max(second, third)));
    }

    private void Edges(Span<Vector3> edges)
    {
        (edges[0], edges[1], edges[2]) = core == Core.Box ? (x, y, z) : (b - a, c - b, a - c);
    }

    private static Vector3 Direction(Vector3 row, Vector3 instead, ref float half)
    {
        var scale = row.Length();
        half = MathF.Abs(half) * scale;
        return scale > 0 ? row / scale : instead;
    }
}

/// <summary>Where a moving body met another one.</summary>
internal readonly record struct Contact(Vector3 Point, Vector3 Normal, float Distance);
