/*
 * Turns the hit events of a skill into attacks on the current target or on the actors found in a
 * sphere, sector or box. Damage from an area runs through SendDamageToArea and SendDamageToTargets
 * to Hit, which is called once per living target; states run through SendStateToTargets. Both
 * paths ask the damage controller's AttackProcessBegin about each target and collect the actor ids
 * of those it accepts. The ids then go out together, labelled with the skill, trigger and function
 * index of the event being played, so these fields must be set before a call.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;
using FindTargetOption = LivingObjectUtilityController.FindTargetOption;

// Damage and states. Each call ends in one report to the server; a state is only reported, never applied here.
public sealed partial class AnimationEventController_FunctionPlayer
{
    /// <summary>
    /// Tested for damage and states alike, so a motion that plays on after its actor's death harms
    /// nobody.
    /// </summary>
    private bool IsAlive => Owner.LivingData.Health.Value > 0;

    [SkillTriggerFuncType("Damages the current target"), SkillTriggerFuncServer, SkillTriggerFuncServerParameters]
    public void SendDamageToCurrentTarget(in Blow blow)
    {
        if (!HasLivingTarget(out var target))
            return;

        using var scope = new ListPoolScope<uint>(out var victims);
        // With a single target there is no area center, so the attacker's own position serves as
        // the point of impact.
        if (Hit(target, m_Parent.CurrentTargetLink, blow, Owner.Owner.Position))
            victims.Add(target.ActorID);
        // These effects do not depend on the result of Hit; only the report does.
        Freeze(target, blow.StopMotionTime);
        Freeze(Owner, blow.StopMotionTime);
        PlaySoundByKey(blow.Sound, 0, false);
        LookAtTargetUnless(blow.DontLookAt);
        ReportAttack(victims);
    }

    [SkillTriggerFuncType("Damages the enemies in a sphere"), SkillTriggerFuncServer, SkillTriggerFuncServerParameters]
    public void SendDamageToInRadius(Vector3 offset, bool addOffset_UserCollider, float damageRadius, in Blow blow)
    {
        var center = CenterOf(offset, Owner.Owner.Rotation, addOffset_UserCollider);
        // The search runs before the check that the attacker is alive, so the impact notice and
        // the sphere's marker appear even if SendDamageToTargets then returns early.
        SendDamageToArea(blow, center, FindInRadius(center, damageRadius, DecisionTargetTypes.Enemy));
    }

    [SkillTriggerFuncType("Damages the enemies in a sector"), SkillTriggerFuncServer, SkillTriggerFuncServerParameters]
    public void SendDamageToInArc(SkillArc arc, Vector3 offset, bool addOffset_UserCollider, in Blow blow)
    {
        var center = CenterOf(offset, Owner.Owner.Rotation, addOffset_UserCollider);
        // An empty arc ends the event here, without a search, sound or turn.
        if (!arc.IsEmpty)
            SendDamageToArea(blow, center, FindInArc(center, arc, DecisionTargetTypes.Enemy));
    }

    [SkillTriggerFuncType("Damages the enemies in a box"), SkillTriggerFuncServer, SkillTriggerFuncServerParameters]
    public void SendDamageToInCube(Vector3 offset, Vector3 bounds, Vector3 rotation, bool addOffset_UserCollider, in Blow blow)
    {
        // The center comes back from the search because it depends on the box's own rotation; it
        // becomes the point of impact.
        var targets = FindInCube(offset, bounds, rotation, addOffset_UserCollider, DecisionTargetTypes.Enemy, out var center);
        SendDamageToArea(blow, center, targets);
    }

    public void SendDamageToTargets(in Blow blow, Vector3 impactPosition, List<LivingObject>? targets)
    {
        // A null or empty list, or a dead attacker, ends the call before anybody is frozen or
        // reported.
        if (targets is not { Count: > 0 } || !IsAlive)
            return;

        // A blow may start another search, which would overwrite the list.
        using var copy = new ListPoolScope<LivingObject>(out var found);
        using var scope = new ListPoolScope<uint>(out var victims);
        found.AddRange(targets);
        foreach (var target in found)
        {
            // Life is tested at each target's turn, not once for the whole list, because an
            // earlier blow of this loop may have changed it.
            if (!IsLiving(target) || !Hit(target, NearestLink(target), blow, impactPosition))
                continue;

            Freeze(target, blow.StopMotionTime);
            victims.Add(target.ActorID);
        }
        // Outside the loop, so that the attacker is frozen once however many targets there are,
        // and also when none was accepted.
        Freeze(Owner, blow.StopMotionTime);
        ReportAttack(victims);
    }

    [SkillTriggerFuncType("Applies a state to the current target"), SkillTriggerFuncServer, SkillTriggerFuncServerParameters]
    public void SendStateToCurrentTarget(bool dontLookAt, DecisionTargetTypes decisionTarget)
    {
        // The current target has not passed through a search, so the filter that the area variants
        // hand to theirs is applied here.
        if (!HasLivingTarget(out var target) || !Utility.IsTargetable(target, FindTargetOption.Targetable, decisionTarget))
            return;

        LookAtTargetUnless(dontLookAt);
        if (Controllers.DamageController.AttackProcessBegin(target, m_Parent.CurrentTargetLink))
            ReportStates([target.ActorID]);
    }

    [SkillTriggerFuncType("Applies a state in a sphere"), SkillTriggerFuncServer, SkillTriggerFuncServerParameters]
    public void SendStateToInRadius(
        Vector3 offset, bool addOffset_UserCollider, float damageRadius, bool dontLookAt, DecisionTargetTypes decisionTarget) =>
        SendStateToTargets(
            FindInRadius(CenterOf(offset, Owner.Owner.Rotation, addOffset_UserCollider), damageRadius, decisionTarget), dontLookAt);

    [SkillTriggerFuncType("Applies a state in a sector"), SkillTriggerFuncServer, SkillTriggerFuncServerParameters]
    public void SendStateToInArc(
        SkillArc arc, Vector3 offset, bool addOffset_UserCollider, bool dontLookAt, DecisionTargetTypes decisionTarget)
    {
        if (!arc.IsEmpty)
            SendStateToTargets(FindInArc(CenterOf(offset, Owner.Owner.Rotation, addOffset_UserCollider), arc, decisionTarget), dontLookAt);
    }

    [SkillTriggerFuncType("Applies a state in a box"), SkillTriggerFuncServer, SkillTriggerFuncServerParameters]
    public void SendStateToInCube(
        Vector3 offset, Vector3 bounds, Vector3 rotation, bool addOffset_UserCollider,
        bool dontLookAt, DecisionTargetTypes decisionTarget) =>
        SendStateToTargets(FindInCube(offset, bounds, rotation, addOffset_UserCollider, decisionTarget, out _), dontLookAt);

    /// <summary>
    /// Empties the list it is given once the targets are handled, so a caller must not read it
    /// afterwards. On an early return the list stays as it was and the actor does not turn.
    /// </summary>
    public void SendStateToTargets(List<LivingObject>? targets, bool dontLookAt)
    {
        // A figure that only shows its skills harms nobody, itself included.
        if (targets is not { Count: > 0 } || !IsAlive || Controllers.DamageController is null)
            return;

        using var scope = new ListPoolScope<uint>(out var victims);
        foreach (var target in targets)
        {
            if (IsLiving(target) && Controllers.DamageController.AttackProcessBegin(target, NearestLink(target)))
                victims.Add(target.ActorID);
        }
        // The ids are already in victims, so clearing the targets does not touch the report.
        targets.Clear();
        // ReportStates sends whatever it gets, so an empty report has to be stopped here. The turn
        // below happens either way.
        if (victims.Count > 0)
            ReportStates([.. victims]);
        LookAtTargetUnless(dontLookAt);
    }

    /// <summary>
    /// An actor in the Die state no longer counts, even while its IsLive is still true. Null gives
    /// false.
    /// </summary>
    private static bool IsLiving([NotNullWhen(true)] LivingObject? actor) =>
        actor.Exists() && actor.Owner.IsLive && !actor.CompareAIState(AIStateTypes.Die);

    private static void Freeze(LivingObject actor, float seconds)
    {
        // The speed 0 stops the motion for the given time: with a StopMotionTime of 0.1 the actor
        // stands still for 0.1 seconds, and with 0 its motion is left alone.
        if (seconds > 0 && actor.Controllers.AnimationEventController is var events && events.Exists())
            events.ChangeAnimationSpeed(seconds, 0);
    }

    /// <summary>
    /// Covers both sides: the target must live, and the actor must live and have a current skill.
    /// The out value is assigned first, so it may hold a dead target when the result is false.
    /// </summary>
    private bool HasLivingTarget([NotNullWhen(true)] out LivingObject? target) =>
        IsLiving(target = m_Parent.CurrentTarget) && IsAlive && Controllers.ActiveSkillController.SkillCurrent is not null;

    /// <summary>
    /// The body link closest to the attacker is taken, so the link depends on the side from which
    /// the target is struck.
    /// </summary>
    private SceneObject? NearestLink(LivingObject target) => PhysicsUtility.GetNearestTransform(Owner.Owner.Position, target.BodyLinks);

    private void LookAtTargetUnless(bool dontLookAt)
    {
        if (!dontLookAt)
            LookAtCurrentTarget();
    }

    /// <summary>
    /// The offset turns with the frame, but the collider radius is added along the actor's own
    /// forward direction, even for a rotated box. With the actor at the origin, no rotation, a
    /// forward of (0, 0, 1) and a radius of 0.5, the offset (0, 1, 2) gives (0, 1, 2.5).
    /// </summary>
    private Vector3 CenterOf(Vector3 offset, Quaternion frame, bool addOwnRadius) =>
        Owner.Owner.Position + Vector3.Transform(offset, frame) + (addOwnRadius ? Owner.Owner.Forward * Owner.ColliderRadius : default);

    private List<LivingObject>? FindInRadius(Vector3 center, float radius, DecisionTargetTypes decision)
    {
        // Observers hear of the impact whether or not the search finds anybody. The sector search
        // sends no such notice.
        ImpactObserver.OnImpact.Do(center);
        DamageSphereRenderer.Create(center, radius, DamageArcRenderer.ColorOf(Owner));
        return Utility.FindLivingObjectsInSphere_Basic(center, radius, FindTargetOption.Attackable, decision);
    }

    private List<LivingObject>? FindInArc(Vector3 center, SkillArc arc, DecisionTargetTypes decision)
    {
        // The center already contains any collider offset, hence the false at the end. Mind the
        // radii: inner before outer here, but outer before inner in both searches below.
        DamageArcRenderer.Create(Owner, center, arc.Angle, arc.RotateAngle, arc.InnerRadius, arc.OuterRadius, height: 1, allowUserColliderOffset: false);
        // From 360 degrees on, only the distance counts and RotateAngle plays no part. Below that
        // the search takes half the angle: an arc of 90 is passed as 45.
        return arc.Angle >= 360
            ? Utility.FindLivingObjectsInSphere_Distance(center, arc.OuterRadius, arc.InnerRadius, FindTargetOption.Attackable, decision)
            : Utility.FindLivingObjectsInArc(
                Owner.Owner, center, arc.Angle * 0.5f, arc.RotateAngle, arc.OuterRadius, arc.InnerRadius,
                FindTargetOption.Attackable, decision);
    }

    private List<LivingObject>? FindInCube(
        Vector3 offset, Vector3 bounds, Vector3 rotation, bool addOwnRadius, DecisionTargetTypes decision, out Vector3 center)
    {
        // The event's rotation is relative to the actor: it is applied first, then the actor's
        // own. The same frame turns the offset, the marker and the searched box, so the three stay
        // aligned.
        var frame = Owner.Owner.Rotation * Angles.ToRotation(rotation);
        center = CenterOf(offset, frame, addOwnRadius);
        ImpactObserver.OnImpact.Do(center);
        DamageCubeRenderer.Create(center, bounds, frame, DamageArcRenderer.ColorOf(Owner));
        return Utility.FindLivingObjectsInCube_Basic(FindTargetOption.Attackable, decision, null, center, bounds, frame);
    }

    private void SendDamageToArea(in Blow blow, Vector3 center, List<LivingObject>? targets)
    {
        SendDamageToTargets(blow, center, targets);
        // Null and empty differ: an empty list still plays the sound of the blow, null does not.
        // Clearing is possible here because SendDamageToTargets has finished with its own copy.
        if (targets is not null)
        {
            PlaySoundByKey(blow.Sound, 0, false);
            targets.Clear();
        }
        LookAtTargetUnless(blow.DontLookAt);
    }

    /// <summary>
    /// The blow is that of the skill whose motion raised the event, as in the report. The actor's current skill may be the
    /// next one already while the motions blend.
    /// </summary>
    /// <returns>Whether the target belongs in the report, hit or missed.</returns>
    private bool Hit(LivingObject target, SceneObject? link, in Blow blow, Vector3 impactPosition)
    {
        var (skills, damage) = (Controllers.ActiveSkillController, Controllers.DamageController);
        var level = skills.GetSkillLevelDataBySkillIndex(m_SkillIndex);
        // AttackProcessBegin comes last, so that no attack is begun which a missing level or
        // damage controller would keep from being carried out.
        if (level.IsNull || damage is null || !damage.AttackProcessBegin(target, link))
            return false;

        var impact = new Impact(
            blow.ImpactType, blow.ImpactPower, blow.ImpactAngle, blow.IsImpactFromCenter, impactPosition, blow.AirborneHeight);
        // Runs from the attacker to the target, height included, even if the impact position is
        // the center of an area elsewhere.
        var direction = PhysicsUtility.GetDirection(Owner.Owner.Position, target.Owner.Position, ignoreHeight: false);
        damage.AttackProcess(
            target, skills.GetSkillBySkillIndex(m_SkillIndex), level, m_TriggerIndex, impact, blow.DeathParam, blow.DamageRatio,
            blow.StopMotionTime, direction, false, 0, link);
        return true;
    }

    private void ReportAttack(List<uint> victims)
    {
        // No accepted target means no report.
        if (victims.Count > 0 && TryGetReportIds(out var levelIndex, out var uid))
            Controllers.DamageController.ReportAttack(levelIndex, uid, m_TriggerIndex, m_FunctionIndex, victims);
    }

    private void ReportStates(uint[] victims)
    {
        if (TryGetReportIds(out var levelIndex, out var uid))
            PacketFlow_Actor.CS_ActorStateSkill(Owner.ActorID, m_FunctionIndex, levelIndex, m_TriggerIndex, uid, victims.Length, victims);
    }

    /// <summary>
    /// The out values count only when the result is true: without level data the index is 0, and
    /// the uid is looked up with that 0. During pre-play the result is false, so attacks run
    /// locally but nothing is sent.
    /// </summary>
    private bool TryGetReportIds(out int levelIndex, out uint uid)
    {
        var level = Controllers.ActiveSkillController.GetSkillLevelDataBySkillIndex(m_SkillIndex);
        levelIndex = level.IsNull ? 0 : level.Index;
        uid = Controllers.ActiveSkillController.GetSkillUid_Current(levelIndex);
        return level.IsNotNull && !GameAppPrePlay.IsPrePlay;
    }
}
