using System.Numerics;
using Engine;

namespace Brask;

/// <summary>
/// Asks physics for all that is in the way. The answers lie in buffers that all callers share: read one before anything asks
/// the next question. What lies beyond the 64th hit is not told. A layer mask has a bit for each layer.
/// </summary>
public static class PhysicsUtility
{
    private const int Most = 64;

    private static readonly CastHit[] Hits = new CastHit[Most];
    private static readonly Collider[] Colliders = new Collider[Most];

    public static ReadOnlySpan<CastHit> CapsuleCastAll(
        Vector3 end, Vector3 otherEnd, float radius, Vector3 direction, float distance, int layerMask) =>
        Hits.AsSpan(0, Physics.CastCapsule(end, otherEnd, radius, direction, distance, layerMask, Hits));

    public static ReadOnlySpan<CastHit> SphereCastAll(Vector3 origin, float radius, Vector3 direction, float distance, int layerMask) =>
        Hits.AsSpan(0, Physics.CastSphere(origin, radius, direction, distance, layerMask, Hits));

    public static ReadOnlySpan<CastHit> RaycastAll(Vector3 origin, Vector3 direction, float distance, int layerMask) =>
        Hits.AsSpan(0, Physics.CastRay(origin, direction, distance, layerMask, Hits));

    public static ReadOnlySpan<Collider> OverlapSphere(Vector3 center, float radius, int layerMask) =>
        Colliders.AsSpan(0, Physics.OverlapSphere(center, radius, layerMask, Colliders));

    public static SceneObject? GetNearestTransform(Vector3 position, IReadOnlyList<SceneObject>? transforms)
    {
        if (transforms is null || transforms.Count == 0)
            return null;

        var nearest = transforms[0];
        for (var i = 1; i < transforms.Count; i++)
        {
            if (Vector3.DistanceSquared(transforms[i].Position, position) < Vector3.DistanceSquared(nearest.Position, position))
                nearest = transforms[i];
        }
        return nearest;
    }

    /// <summary>The first hit that was touched from the start, else the one whose point is nearest to a position.</summary>
    public static CastHit? GetNearestCollider(Vector3 position, ReadOnlySpan<CastHit> hits)
    {
        CastHit? nearest = null;
        foreach (var hit in hits)
        {
            if (hit.Distance <= 0)
                return hit;
            if (nearest is null || Vector3.DistanceSquared(hit.Point, position) < Vector3.DistanceSquared(nearest.Value.Point, position))
                nearest = hit;
        }
        return nearest;
    }

    /// <summary>The middle of its capsule, if it has one.</summary>
    public static Vector3 GetCenter(SceneObject item) =>
        item.Get<CapsuleCollider>() is var capsule && capsule.Exists() ? item.Position + capsule.Center : item.Position;

    /// <summary>Of length 1; zero where the two are one point.</summary>
    public static Vector3 GetDirection(Vector3 origin, Vector3 target, bool ignoreHeight)
    {
        var way = target - origin;
        if (ignoreHeight)
            way.Y = 0;
        var length = way.Length();
        return length > 0.00001f ? way / length : Vector3.Zero;
    }

    public static float GetDistance(Vector3 origin, Vector3 target) => Vector3.Distance(origin, target);

    public static float GetDistance(Vector2 origin, Vector2 target) => Vector2.Distance(origin, target);
}
