/*
 * Finds what the projectile meets and applies the results. CheckSingleHit or CheckMultiHit sweeps
 * a sphere from lastLocation to the present position, keeps the attackable actors, and then
 * explodes or collides with them. Both ways can lead through SendDamage to Hit, which runs the
 * attack and shows it; accepted victims are gathered in a pooled list and go to the server
 * together through Report. Report also moves lastLocation, so a hit's direction must be taken
 * before it runs.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

public sealed partial class ProjectileCarrier
{
    /// <summary>The ids of the objects whose colliders this flight has met.</summary>
    private readonly HashSet<int> collisionKeys = [];
    private float lastCollisionTime;
    private bool isSoundPlayed;

    /// <summary>The sweep starts at the launch point until something is hit, so it also finds who steps in behind the projectile.</summary>
    private void CheckSingleHit()
    {
        using var hitScope = new ListPoolScope<CastHit>(out var hits);
        GetSphereCastAll_Attackable(hits);
        if (PhysicsUtility.GetNearestCollider(lastLocation, CollectionsMarshal.AsSpan(hits)) is not { } hit)
            return;

        if (ExplosionType == ExplosionTypes.Hit)
        {
            Explode(ImpactPointOf(hit));
        }
        else if (DamageType == DamageTypes.Collision)
        {
            using var victimScope = new ListPoolScope<uint>(out var victims);
            Collide(hit, victims);
            if (victims.Count > 0)
                Report(victims);
        }
        // Set directly and not through Expire, so an end by hit sets off no explosion meant for
        // distance or time. A hit beyond damage range ends the flight too.
        SetExpired(true);
    }

    private void CheckMultiHit()
    {
        lastCollisionTime = Clock.Time;
        ImpactObserver.OnImpact.Do(Owner.Position);
        using var hitScope = new ListPoolScope<CastHit>(out var hits);
        using var victimScope = new ListPoolScope<uint>(out var victims);
        GetSphereCastAll_Attackable(hits);
        foreach (var hit in hits)
        {
            // Add returns false for an id already met. The id is stored before the range is
            // checked, so an object first met out of range is not tried again in this flight.
            if (!AllowSingleTargetMultiHit && !collisionKeys.Add(hit.Collider.Owner.Id))
                continue;

            if (ExplosionType == ExplosionTypes.Hit)
            {
                Explode(ImpactPointOf(hit));
                // Explode has already reported its victims and moved lastLocation.
                return;
            }
            if (DamageType == DamageTypes.Collision)
                Collide(hit, victims);
        }
        // Needed even with no victims, because Report moves the start of the next sweep.
        if (DamageType == DamageTypes.Collision)
            Report(victims);
    }

    private void Collide(in CastHit hit, List<uint> victims)
    {
        // Measured from the launch point, in squares: with ExpiredDamage 9, an impact 9.5 away
        // gives 90.25 > 81 and misses, while one exactly 9 away still goes to SendDamage.
        if (Vector3.DistanceSquared(StartLocation, ImpactPointOf(hit)) > squaredExpiredDamage)
            SendDamageMiss(hit.Collider);
        else
            SendDamage(hit.Collider, victims);
    }

    /// <summary>
    /// Tries to damage whoever is attackable within ExplosionRadius of the center, without regard
    /// to ExpiredDamage. It does not end the flight itself.
    /// </summary>
    private void Explode(Vector3 center)
    {
        ImpactObserver.OnImpact.Do(Owner.Position);
        EffectManager.instance.CreateEffectAsync(ExplosionEffectName ?? "", Attacker, Owner);

        // A copy: applying a hit may ask the physics again, which reuses the buffer.
        using var colliderScope = new ListPoolScope<Collider>(out var colliders);
        foreach (var collider in PhysicsUtility.OverlapSphere(center, ExplosionRadius, LayerMasks.LivingObject))
        {
            if (IsAttackable(ActorOf(collider)))
                colliders.Add(collider);
        }
        ImpactObserver.OnImpact.Do(Owner.Position);

        using var victimScope = new ListPoolScope<uint>(out var victims);
        foreach (var collider in colliders)
            SendDamage(collider, victims);
        PlaySoundIfNotPlayed();
        Report(victims);
    }

    private void GetSphereCastAll_Attackable(List<CastHit> hits)
    {
        var direction = PhysicsUtility.GetDirection(lastLocation, Owner.Position, ignoreHeight: false);
        var distance = Vector3.Distance(lastLocation, Owner.Position);
        if (Attacker.Exists())
            DamageSphereRenderer.CreateForProjectile(Attacker, Owner.Position, ColliderRadius);
        foreach (var hit in PhysicsUtility.SphereCastAll(lastLocation, ColliderRadius, direction, distance, LayerMasks.LivingObject))
        {
            var actor = ActorOf(hit.Collider);
            // The target's hits go to the front, so the multi-hit loop reaches him first.
            // IsAttackable lets a projectile without a group pass, since null != false, but
            // refuses if the attacker has no battle state controller, since null == true is false.
            if (actor != Attacker && IsAttackable(actor))
                hits.Insert(actor == Target ? 0 : hits.Count, hit);
        }
    }

    /// <summary>A figure that only shows its skills has no relations, and hits nobody.</summary>
    private bool IsAttackable(LivingObject? actor) =>
        actor.Exists() && Attacker.Exists()
        && !actor.IsDie()
        && Group?.IsFirstHitObject(actor) != false
        && Attacker.Controllers.BattleStateController?.IsAttackableState(actor, DecisionTargetTypes.Enemy) == true;

    /// <summary>
    /// A distance of 0 means that the sphere touched the collider where the sweep began, so that
    /// start serves as the impact point. If it is also the launch point, Collide measures 0 and the
    /// hit is within range.
    /// </summary>
    private Vector3 ImpactPointOf(in CastHit hit) => hit.Distance <= 0 ? lastLocation : hit.Point;

    private static LivingObject? ActorOf(Collider collider) => collider.Owner.GetAbove<LivingObject>();

    /// <summary>Applies a hit and adds the victim to the list, unless the attacker may not hit him now.</summary>
    private void SendDamage(Collider collider, List<uint> victims)
    {
        var target = ActorOf(collider);
        try
        {
            if (target.Exists() && Hit(target, collider))
                victims.Add(target.ActorID);
        }
        catch
        {
            // In the log, st is 0 with an attacker and 1 without. The bare throw keeps the stack
            // trace.
            CrashReporter.instance.Log(
                $"SendDamage except. st({(Attacker.Exists() ? 0 : 1)}) tn({(target.Exists() ? target.Name : "null")}) den({DamageEffectName}) aen({AttachedEffect.Name})");
            throw;
        }
    }

    private bool Hit(LivingObject target, Collider collider)
    {
        Impact.ImpactPosition = Owner.Position;
        var damage = Attacker!.Controllers.DamageController;
        // After a refusal no effect, group entry or report follows. Attacker is not null here, as
        // the colliders have passed IsAttackable.
        if (!damage.AttackProcessBegin(target, null))
            return false;

        var direction = PhysicsUtility.GetDirection(lastLocation, Owner.Position, ignoreHeight: false);
        damage.AttackProcess(
            target, UsingSkill!, UsingSkillLevelData, UsingSkillTriggerIndex, Impact, DeathImpact, DamageRatio, 0, direction,
            AllowHalfMovingSpeed, HalfMovingSpeedTime, null);
        ImpactObserver.OnImpact.Do(Owner.Position);
        ShowHit(target, collider.Owner.LocalScale);
        Group?.AddHitObject(target);
        PlaySoundIfNotPlayed();
        return true;
    }

    private void ShowHit(LivingObject target, Vector3 scale)
    {
        var (effects, point) = (EffectManager.instance, AimPointOf(target));
        if (!string.IsNullOrEmpty(DamageEffectName))
            effects.CreateEffectAsync(new EffectCreateParam(DamageEffectName, Attacker, point).SetOffset(Vector3.Zero, Quaternion.Identity, scale));
        if (string.IsNullOrEmpty(AttachedEffect.Name) || !Attacker.Exists())
            return;

        // NextSingle lies in [0, 1), so each axis ends in [-1, 1), for example 0.25 * 2 - 1 =
        // -0.5, before AngleRange scales it.
        var jitter = new Vector3(Chance.Source.NextSingle(), Chance.Source.NextSingle(), Chance.Source.NextSingle()) * 2 - Vector3.One;
        var rotation = Attacker.Owner.WorldAngles + jitter * AttachedEffect.AngleRange - point.WorldAngles;
        effects.CreateEffectWithDelay(
            AttachedEffect.Name, target, point, Vector3.Zero, Vector3.One, rotation, 0, 0,
            CreateOptions.Link | CreateOptions.LinkAnimation, EffectDisplayLevels.Low, LOAD_PRIORITY.EFFECT);
    }

    private void SendDamageMiss(Collider collider)
    {
        // The actor is not null, as his hit has passed IsAttackable. He is not added to the
        // victims, so Report leaves him out.
        var target = ActorOf(collider)!;
        if (Attacker!.Controllers.DamageController.AttackProcessBegin(target, null) && EffectManager.instance.Exists())
            EffectManager.instance.CreateEffectDamage(0, Attacker, target, null, UI_Damage.EffectType.Miss);
    }

    /// <summary>Tells the server of the victims, if there are any; the next sweep starts here.</summary>
    private void Report(List<uint> victims)
    {
        lastLocation = Owner.Position;
        if (victims.Count > 0)
            Attacker!.Controllers.DamageController.ReportAttack(report.SkillLevelIndex, report.SkillUid, report.TriggerIndex, report.FunctionIndex, victims);
    }

    private void PlaySoundIfNotPlayed()
    {
        // The group's flag is shared, so one sound serves all its projectiles. An empty file name
        // sets the flags too.
        if (isSoundPlayed || Group is { IsSoundPlayed: true })
            return;

        if (!string.IsNullOrEmpty(SoundShortFileName))
            SoundManager.instance.PlayByKey(new AudioKey(SoundShortFileName), Attacker);
        isSoundPlayed = true;
        Group?.IsSoundPlayed = true;
    }
}
