using System.Numerics;

namespace Engine;

/// <param name="Point">On the collider's surface; where the cast began when the two overlapped from the start.</param>
/// <param name="Normal">Away from the surface, towards what was cast.</param>
public readonly record struct CastHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance);

/// <summary>
/// Asks what is where. Hits come into the caller's buffer, one for each collider, and the count is returned; a full
/// buffer keeps the first ones. A layer mask has a bit for each layer, −1 means all. No query allocates.
/// </summary>
public static class Physics
{
    /// <summary>Longer ways are cut: nothing is that far away.</summary>
    private const float Farthest = 1e7f;

    private enum Cast
    {
        Ray,
        Line,
    }

    /// <summary>All colliders on a ray, the nearest first. A collider around the origin is not among them.</summary>
    public static int CastRay(Vector3 origin, Vector3 direction, float distance, int layers, Span<CastHit> hits) =>
        Find(Cast.Ray, Convex.Line(origin, origin, 0), origin, direction, distance, layers, hits);

    /// <summary>The nearest collider on a ray.</summary>
    public static bool CastRay(Vector3 origin, Vector3 direction, float distance, int layers, out CastHit nearest)
    {
        nearest = default;
        return CastRay(origin, direction, distance, layers, new Span<CastHit>(ref nearest)) > 0;
    }

    /// <summary>All colliders that a ball touches on its way, the nearest first, those that it touches from the start at distance 0.</summary>
    public static int CastSphere(Vector3 origin, float radius, Vector3 direction, float distance, int layers, Span<CastHit> hits) =>
        CastCapsule(origin, origin, radius, direction, distance, layers, hits);

    /// <summary>As <see cref="CastSphere"/>, for a capsule given by the middles of its round ends.</summary>
    public static int CastCapsule(Vector3 end, Vector3 otherEnd, float radius, Vector3 direction, float distance, int layers, Span<CastHit> hits) =>
        Find(Cast.Line, Convex.Line(end, otherEnd, radius), end, direction, distance, layers, hits);

    /// <summary>All colliders that a ball touches, the oldest first.</summary>
    public static int OverlapSphere(Vector3 center, float radius, int layers, Span<Collider> found)
    {
        if (PhysicsSystem.Running is not { } system)
            return 0;

        system.Refresh();
        var ball = Convex.Line(center, center, radius);
        var count = 0;
        foreach (var collider in system.Tree.Touching(ball.Extent))
        {
            if (IsAsked(system, collider, layers) && collider.Meets(ball) && !collider.Owner.IsGoing)
                Insert(found, ref count, collider, static (one, other) => one.Id < other.Id);
        }
        return count;
    }

    private static int Find(Cast cast, in Convex line, Vector3 origin, Vector3 direction, float distance, int layers, Span<CastHit> hits)
    {
        if (PhysicsSystem.Running is not { } system)
            return 0;

        system.Refresh();
        // Without a direction there is no way: only what overlaps from the start is met.
        var length = direction.Length();
        direction = length > 1e-6f ? direction / length : Vector3.Zero;
        distance = Math.Clamp(distance, 0, Farthest);
        var count = 0;
        foreach (var collider in system.Tree.Along(line.Extent, direction * distance))
        {
            if (!IsAsked(system, collider, layers))
                continue;

            var isHit = cast == Cast.Ray
                ? collider.IsEntered(origin, direction, distance, out var contact)
                : collider.Stops(line, direction, distance, out contact);
            if (isHit && !collider.Owner.IsGoing)
                Insert(hits, ref count, new(collider, contact.Point, contact.Normal, contact.Distance), ComesBefore);
        }
        return count;
    }

    private static bool IsAsked(PhysicsSystem system, Collider collider, int layers) =>
        (layers & 1 << collider.Owner.Layer) != 0 && (system.HitsTriggers || !collider.IsTrigger);

    private static bool ComesBefore(CastHit one, CastHit other) =>
        one.Distance == other.Distance ? one.Collider.Id < other.Collider.Id : one.Distance < other.Distance;

    private static void Insert<T>(Span<T> sorted, ref int count, T item, Func<T, T, bool> comesBefore)
    {
        var place = count;
        while (place > 0 && comesBefore(item, sorted[place - 1]))
            place--;
        if (place == sorted.Length)
            return;

        count = Math.Min(count + 1, sorted.Length);
        sorted[place..(count - 1)].CopyTo(sorted[(place + 1)..]);
        sorted[place] = item;
    }
}
