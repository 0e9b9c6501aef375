/*
 * Asks the physics engine for colliders in a sphere, ring, swept sphere, turned box or sector, and
 * turns them into a list of living actors. A collider goes through TryGetTarget, which looks up
 * its owner's LivingObject and leaves the verdict to IsTargetable; the shape's own geometry is
 * tested beside it. The finds gather in m_TempTargets, which a search clears first and then hands
 * out itself, not a copy. A null layer mask means the layer of living objects.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;

// Finding the actors within a shape. Each search answers null when it finds nobody, and otherwise with a list that is valid
// only until this actor's next search.
public sealed partial class LivingObjectUtilityController
{
    /// <summary>
    /// None and All differ only for the searcher himself: All lets him in outright, while None
    /// takes him only if the allowed decision type is All or Friend.
    /// </summary>
    public enum FindTargetOption
    {
        /// <summary>The battle state is not asked.</summary>
        None = 0,
        Targetable = 1,
        Attackable = 2,

        /// <summary>Everybody alive, the searcher included.</summary>
        All = 3,
    }

    /// <summary>
    /// The cone search needs the second list, because it reads the sphere search's finds from the
    /// first while it gathers its own.
    /// </summary>
    private readonly List<LivingObject> m_TempTargets = [], m_tempTargetsSub = [];

    public bool IsTargetable([NotNullWhen(true)] LivingObject? target, FindTargetOption findOption, DecisionTargetTypes allowDecisionTarget)
    {
        if (!target.Exists() || target.Controllers is null || target.CompareAIState(AIStateTypes.Die))
            return false;

        // The order of the arms matters. All comes before the test for the actor himself, and that
        // comes before the battle state, which is therefore never asked about him.
        return findOption switch
        {
            FindTargetOption.All => true,
            _ when target == Actor => allowDecisionTarget is DecisionTargetTypes.All or DecisionTargetTypes.Friend,
            FindTargetOption.Attackable => parent.BattleStateController.IsAttackableState(target, allowDecisionTarget),
            FindTargetOption.Targetable => parent.BattleStateController.IsTargetableState(target, allowDecisionTarget),
            _ => true,
        };
    }

    /// <summary>
    /// An inner radius of 0 leaves nobody out: radius plus distance is not below 0.
    /// </summary>
    public List<LivingObject>? FindLivingObjectsInSphere_Basic(
        Vector3 position, float radius, FindTargetOption findOption, DecisionTargetTypes decisionTarget, int? layerMask = null) =>
        FindLivingObjectsInSphere_Distance(position, radius, 0, findOption, decisionTarget, layerMask);

    /// <summary>The enemies in a sphere that lie ahead of the actor.</summary>
    /// <param name="angle">A cosine, not degrees.</param>
    public List<LivingObject>? FindLivingObjectsInSphere_Basic(Vector3 position, float radius, float angle, FindTargetOption findOption, int? layerMask = null)
    {
        m_tempTargetsSub.Clear();
        if (FindLivingObjectsInSphere_Basic(position, radius, findOption, DecisionTargetTypes.Enemy, layerMask) is not { } found)
            return null;

        foreach (var actor in found)
        {
            if (CheckAttackTargetAngle(actor, angle))
                m_tempTargetsSub.Add(actor);
        }
        found.Clear();
        return OrNull(m_tempTargetsSub);
    }

    /// <summary>A ring: whoever stands wholly within <paramref name="noDamageRadius"/> is left out.</summary>
    public List<LivingObject>? FindLivingObjectsInSphere_Distance(
        Vector3 position, float radius, float noDamageRadius, FindTargetOption findOption, DecisionTargetTypes decisionTarget, int? layerMask = null)
    {
        m_TempTargets.Clear();
        foreach (var collider in PhysicsUtility.OverlapSphere(position, radius, LayersOf(layerMask)))
        {
            if (TryGetTarget(collider, findOption, decisionTarget, out var actor) && !IsWhollyWithin(collider, position, noDamageRadius))
                m_TempTargets.Add(actor);
        }
        return OrNull(m_TempTargets);
    }

    public List<LivingObject>? FindLivingObjectsInSphereSweep_Basic(
        Vector3 position, float radius, Vector3 direction, float maxDistance, FindTargetOption findOption, int? layerMask = null)
    {
        m_TempTargets.Clear();
        foreach (var hit in PhysicsUtility.SphereCastAll(position, radius, direction, maxDistance, LayersOf(layerMask)))
        {
            if (TryGetTarget(hit.Collider, findOption, DecisionTargetTypes.Enemy, out var actor))
                m_TempTargets.Add(actor);
        }
        return OrNull(m_TempTargets);
    }

    /// <param name="bounds">The box's whole size.</param>
    public List<LivingObject>? FindLivingObjectsInCube_Basic(
        FindTargetOption findOption, DecisionTargetTypes decisionTarget, int? layerMask, Vector3 center, Vector3 bounds, Quaternion rotation)
    {
        m_TempTargets.Clear();
        // The sphere reaches to the box's corners, so it covers the box however that is turned.
        // Offsets are then turned back into the box's own axes, and absolute values fold its eight
        // corners into one. With bounds (2, 2, 4) the half size is (1, 1, 2) and the sphere's
        // radius about 2.45; an actor of radius 0.5 at (-1.4, 0, 2.4) in those axes is in, as 1.4
        // <= 1.5 and 2.4 <= 2.5.
        var (half, intoBox) = (bounds / 2, Quaternion.Inverse(rotation));
        foreach (var collider in PhysicsUtility.OverlapSphere(center, half.Length(), LayersOf(layerMask)))
        {
            var offset = Vector3.Abs(Vector3.Transform(collider.Owner.Position - center, intoBox));
            var radius = collider is SphereCollider sphere ? sphere.Radius : CapsuleRadius(collider);
            if (Vector3.LessThanOrEqualAll(offset, half + new Vector3(radius)) && TryGetTarget(collider, findOption, decisionTarget, out var actor))
                m_TempTargets.Add(actor);
        }
        return OrNull(m_TempTargets);
    }

    /// <param name="damageAngle">Half the sector's angle, in degrees.</param>
    /// <param name="rotateAngle">From the owner's forward direction to the sector's middle.</param>
    public List<LivingObject>? FindLivingObjectsInArc(
        SceneObject ownerTransform, Vector3 currentPostion, float damageAngle, float rotateAngle, float radius, float noDamageRadius,
        FindTargetOption findOption, DecisionTargetTypes decisionTarget, int? layerMask = null)
    {
        m_TempTargets.Clear();
        var layers = LayersOf(layerMask);
        var middle = Vector3.Transform(ownerTransform.Forward, Angles.ToRotation(new(0, rotateAngle, 0)));
        // Cosines fall as angles grow, so an actor is inside if his alignment is above the edge's.
        // With damageAngle 60 the edge is 0.5: 45 degrees off the middle gives 0.71 and passes, 70
        // degrees gives 0.34 and does not.
        var edge = MathF.Cos(damageAngle * Angles.ToRadians);
        foreach (var collider in PhysicsUtility.OverlapSphere(currentPostion, radius, layers))
        {
            if (TryGetTarget(collider, findOption, decisionTarget, out var actor) && Alignment(currentPostion, middle, actor) > edge)
                AddOnce(actor, collider, currentPostion, noDamageRadius);
        }

        // Rays along both edges catch those whose centre lies outside the sector while their body reaches into it.
        var height = ownerTransform.Get<CapsuleCollider>() is var capsule && capsule.Exists() ? capsule.Height : 0;
        foreach (var angle in (ReadOnlySpan<float>)[rotateAngle - damageAngle, rotateAngle + damageAngle])
        {
            // Three heights per edge, six rays in all. Without a capsule the height is 0 and the
            // three coincide; AddOnce drops the repeats.
            foreach (var lift in (ReadOnlySpan<float>)[0, height, height / 2])
            {
                var hits = PhysicsUtility.RaycastAll(currentPostion + new Vector3(0, lift, 0), DirFromAngle(angle, ownerTransform), radius, layers);
                AddRaycastTargets(hits, currentPostion, noDamageRadius, findOption);
            }
        }
        return OrNull(m_TempTargets);
    }

    public static Vector3 DirFromAngle(float angle, SceneObject transform)
    {
        // The result is level, and 0 degrees is the Z axis: a sum of 0 gives (0, 0, 1), a sum of
        // 90 gives (1, 0, 0).
        var (sin, cos) = MathF.SinCos((transform.WorldAngles.Y + angle) * Angles.ToRadians);
        return new(sin, 0, cos);
    }

    private static List<LivingObject>? OrNull(List<LivingObject> found) => found.Count > 0 ? found : null;

    private static int LayersOf(int? layerMask) => layerMask ?? SceneManager.instance.LayerMasks.LivingObject;

    private static float CapsuleRadius(Collider collider) => collider is CapsuleCollider capsule ? capsule.Radius : 0;

    /// <summary>
    /// The far side of the body decides. With radius 2, a capsule of 0.5 at distance 1.4 reaches
    /// 1.9 and is within; at 1.6 it reaches 2.1 and is not.
    /// </summary>
    private static bool IsWhollyWithin(Collider collider, Vector3 center, float radius) =>
        CapsuleRadius(collider) + Vector3.Distance(center, collider.Owner.Position) < radius;

    /// <summary>
    /// The out parameter is assigned while the argument is evaluated, so after false it may still
    /// hold the actor that was refused.
    /// </summary>
    private bool TryGetTarget(Collider collider, FindTargetOption findOption, DecisionTargetTypes decision, [NotNullWhen(true)] out LivingObject? actor) =>
        IsTargetable(actor = collider.Owner.Get<LivingObject>(), findOption, decision);

    private void AddRaycastTargets(ReadOnlySpan<CastHit> hits, Vector3 center, float noDamageRadius, FindTargetOption findOption)
    {
        foreach (var hit in hits)
        {
            if (TryGetTarget(hit.Collider, findOption, DecisionTargetTypes.Enemy, out var actor))
                AddOnce(actor, hit.Collider, center, noDamageRadius);
        }
    }

    /// <summary>
    /// The sector search can meet the same actor by overlap and again by several rays, hence the
    /// look through the list.
    /// </summary>
    private void AddOnce(LivingObject actor, Collider collider, Vector3 center, float noDamageRadius)
    {
        if (!IsWhollyWithin(collider, center, noDamageRadius) && !m_TempTargets.Contains(actor))
            m_TempTargets.Add(actor);
    }
}
