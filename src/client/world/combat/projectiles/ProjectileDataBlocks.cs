/*
 * Holds the launch data of projectiles as parallel arrays, in which one row index picks the values
 * of one launch. Invoke hands the block and an offset to the player; Configure copies a row into a
 * carrier, which must happen before the carrier's Init rotates the velocity and acceleration. The
 * Configure overrides call their base first and then add to or replace what it set, so the most
 * derived class decides how the flight ends and what happens then.
 */
using System.Numerics;
using Engine;

/// <summary>The columns that all kinds of projectiles have, and what a row of them makes of a carrier.</summary>
public abstract class ProjectileDataBlock : FunctionTriggerDataBlock
{
    public string[] m_ProjectileEffectName = [];
    public string[] m_DamageEffectName = [];
    public AttachedEffect[] m_AttachedEffect = [];
    public TargetTypes[] m_StartObject = [];
    public Vector3[] m_StartOffset = [];
    public ImpactTypes[] m_ImpactType = [];
    public float[] m_ImpactPower = [];
    public float[] m_ImpactAngle = [];
    public DeathImpact[] m_DeathImpact = [];
    public float[] m_ExpiredDelay = [];
    public float[] m_DamageRatio = [];

    /// <summary>The attacker does not turn to his target at the launch.</summary>
    public bool[] m_DontLookAt = [];
    public string[] m_SoundShortFileName = [];

    /// <summary>
    /// Sets only what the columns hold; other properties keep the values the carrier already has,
    /// such as those from its Clear. Straight projectiles, for instance, rely on the
    /// DamageTypes.Collision set there. The arrays read here must reach as far as the row, or the
    /// indexing throws.
    /// </summary>
    internal virtual void Configure(ProjectileCarrier carrier, int row)
    {
        carrier.DamageEffectName = m_DamageEffectName[row];
        carrier.AttachedEffect = m_AttachedEffect[row];
        // A new object per call, since Hit later writes ImpactPosition into it; a shared one would
        // carry that over to other projectiles.
        carrier.Impact = new(m_ImpactType[row], m_ImpactPower[row], m_ImpactAngle[row], IsImpactFromCenter(row), Vector3.Zero, 0);
        carrier.DeathImpact = m_DeathImpact[row];
        carrier.ExpiredDelay = m_ExpiredDelay[row];
        carrier.DamageRatio = m_DamageRatio[row];
        carrier.SoundShortFileName = m_SoundShortFileName[row];
    }

    /// <summary>
    /// The base Configure calls this before the derived one has set anything, so an override must
    /// answer from its columns, not from the carrier.
    /// </summary>
    private protected abstract bool IsImpactFromCenter(int row);
}

/// <summary>Projectiles that hit what they meet, within a distance.</summary>
public abstract class CollidingProjectileDataBlock : ProjectileDataBlock
{
    public float[] m_ExpiredDistance = [];
    public float[] m_ExpiredDamage = [];
    public float[] m_ColliderRadius = [];

    internal override void Configure(ProjectileCarrier carrier, int row)
    {
        base.Configure(carrier, row);
        // Distance must come first, because an ExpiredDamage of 0 takes the squared distance at
        // the moment it is set. With 12 and 0 both limits are 144; in the other order the damage
        // limit would come from the carrier's earlier distance, such as 10 * 10 = 100.
        carrier.ExpiredDistance = m_ExpiredDistance[row];
        carrier.ExpiredDamage = m_ExpiredDamage[row];
        carrier.ColliderRadius = m_ColliderRadius[row];
    }
}

/// <summary>Projectiles that fly straight and, unless their kind says otherwise, end at their first hit.</summary>
public abstract class StraightProjectileDataBlock : CollidingProjectileDataBlock
{
    public Vector3[] m_Velocity = [];
    public Vector3[] m_Acceleration = [];
    public bool[] m_IsImpactFromPosition = [];

    internal override void Configure(ProjectileCarrier carrier, int row)
    {
        // Kinds that want another end or an explosion must set ExpiredType and ExplosionType after
        // this call, or the values below win.
        base.Configure(carrier, row);
        (carrier.Velocity, carrier.Acceleration) = (m_Velocity[row], m_Acceleration[row]);
        (carrier.ExpiredType, carrier.ExplosionType) = (ExpiredTypes.Distance | ExpiredTypes.Hit, ExplosionTypes.None);
    }

    private protected override bool IsImpactFromCenter(int row) => m_IsImpactFromPosition[row];
}

[TriggerFunction(FunctionTypes.FireProjectile_MultiHit)]
public sealed class FireProjectile_MultiHitDataBlock : StraightProjectileDataBlock
{
    public bool[] m_AllowSingleTargetMultiHit = [];
    public float[] m_CollisionCheckInterval = [];

    /// <summary>A target nearer than this is not aimed at: the projectile would fly steeply up or down.</summary>
    public float[] m_YLimitDistance = [];

    public override void Invoke(AnimationEventController_FunctionPlayer player, int offset) => player.FireProjectile_MultiHit(this, offset);

    internal override void Configure(ProjectileCarrier carrier, int row)
    {
        base.Configure(carrier, row);
        // Without the Hit flag EachFrame uses CheckMultiHit, which does not end the flight, so the
        // projectile passes through its victims until its distance is used up.
        carrier.ExpiredType = ExpiredTypes.Distance;
        carrier.AllowSingleTargetMultiHit = m_AllowSingleTargetMultiHit[row];
        // Zero or less means the default of 0.2 s; taken as it stands, it would make the carrier
        // sweep in practically every frame.
        carrier.CollisionCheckInterval = m_CollisionCheckInterval[row] > 0 ? m_CollisionCheckInterval[row] : ProjectileCarrier.DefaultCollisionCheckInterval;
    }
}

public abstract class SingleHitProjectileDataBlock : StraightProjectileDataBlock
{
    /// <summary>Not used by the launch.</summary>
    public Vector3[] m_Rotation = [];
    public bool[] m_AllowMovingSpeedHalf = [];
    public float[] m_MovingSpeedHalfTime = [];
    public RotateTypes[] m_RotateType = [];

    internal override void Configure(ProjectileCarrier carrier, int row)
    {
        base.Configure(carrier, row);
        (carrier.AllowHalfMovingSpeed, carrier.HalfMovingSpeedTime) = (m_AllowMovingSpeedHalf[row], m_MovingSpeedHalfTime[row]);
        // OnStart turns the projectile once, in Init; OnUpdate turns it after each move, which
        // matters when acceleration bends the path.
        carrier.RotateType = m_RotateType[row];
    }
}

[TriggerFunction(FunctionTypes.FireProjectile_SingleHit)]
public sealed class FireProjectile_SingleHitDataBlock : SingleHitProjectileDataBlock
{
    public override void Invoke(AnimationEventController_FunctionPlayer player, int offset) => player.FireProjectile_SingleHit(this, offset);
}

/// <summary>
/// Configure copies neither the count nor the angle, so carriers configured from one row get the
/// same velocity, and the spread has to come from the launch.
/// </summary>
[TriggerFunction(FunctionTypes.FireProjectile_SingleHitMultiShot)]
public sealed class FireProjectile_SingleHitMultiShotDataBlock : SingleHitProjectileDataBlock
{
    public int[] m_Count = [];

    /// <summary>Of the whole fan, in degrees.</summary>
    public float[] m_Angle = [];

    public override void Invoke(AnimationEventController_FunctionPlayer player, int offset) => player.FireProjectile_SingleHitMultiShot(this, offset);
}

[TriggerFunction(FunctionTypes.FireProjectile_SingleHitWithExplosion)]
public sealed class FireProjectile_SingleHitWithExplosionDataBlock : StraightProjectileDataBlock
{
    public string[] m_ExplosionEffectName = [];
    public float[] m_ExplosionRadius = [];

    public override void Invoke(AnimationEventController_FunctionPlayer player, int offset) => player.FireProjectile_SingleHitWithExplosion(this, offset);

    internal override void Configure(ProjectileCarrier carrier, int row)
    {
        // Hit makes CheckSingleHit explode at the impact point instead of damaging only the one it
        // met. ExpiredDistance is not among the flags, so a flight that meets nobody ends without
        // an explosion.
        base.Configure(carrier, row);
        (carrier.ExplosionType, carrier.ExplosionEffectName, carrier.ExplosionRadius) = (ExplosionTypes.Hit, m_ExplosionEffectName[row], m_ExplosionRadius[row]);
    }
}

[TriggerFunction(FunctionTypes.FireProjectile_Bomb)]
public sealed class FireProjectile_BombDataBlock : ProjectileDataBlock
{
    public Vector3[] m_Velocity = [];
    public Vector3[] m_Acceleration = [];
    public bool[] m_IsImpactFromCenter = [];
    public float[] m_ExpiredTime = [];
    public string[] m_ExplosionEffectName = [];
    public float[] m_ExplosionRadius = [];

    public override void Invoke(AnimationEventController_FunctionPlayer player, int offset) => player.FireProjectile_Bomb(this, offset);

    internal override void Configure(ProjectileCarrier carrier, int row)
    {
        // The Time flag must stand without Distance, or CheckExpiry would not count the time down.
        // The sweeps on the way hurt nobody, as this is neither collision damage nor an explosion
        // on hit; the damage comes from Explode when ExpiredTime, say 1.5 s, has run out.
        base.Configure(carrier, row);
        (carrier.Velocity, carrier.Acceleration) = (m_Velocity[row], m_Acceleration[row]);
        (carrier.ExpiredType, carrier.ExpiredTime) = (ExpiredTypes.Time, m_ExpiredTime[row]);
        (carrier.DamageType, carrier.ExplosionType) = (DamageTypes.Explosion, ExplosionTypes.ExpiredTime);
        (carrier.ExplosionEffectName, carrier.ExplosionRadius) = (m_ExplosionEffectName[row], m_ExplosionRadius[row]);
    }

    private protected override bool IsImpactFromCenter(int row) => m_IsImpactFromCenter[row];
}

[TriggerFunction(FunctionTypes.FireArcProjectile_SingleHitWithExplosion)]
public sealed class FireArcProjectile_SingleHitWithExplosionDataBlock : CollidingProjectileDataBlock
{
    /// <summary>The arc comes down at the target, not at its full distance.</summary>
    public bool[] m_AllowTargeting = [];
    public float[] m_Velocity = [];
    public float[] m_Height = [];
    public Ease[] m_CurveType = [];
    public bool[] m_IsImpactFromCenter = [];
    public string[] m_ExplosionEffectName = [];
    public float[] m_ExplosionRadius = [];

    public override void Invoke(AnimationEventController_FunctionPlayer player, int offset) => player.FireArcProjectile_SingleHitWithExplosion(this, offset);

    internal override void Configure(ProjectileCarrier carrier, int row)
    {
        // With neither the Distance nor the Time flag, CheckExpiry does nothing, and CheckLanding
        // ends an arc that hits nobody. Landing counts as ExpiredDistance, so it explodes.
        // MovingDistance and DeltaY are not set here, though BeginArc needs them in Init: a
        // distance of 10 at m_Velocity 5 makes a flight of 2 s.
        base.Configure(carrier, row);
        (carrier.MovingType, carrier.ParabolaVelocity) = (MovingTypes.Parabola, m_Velocity[row]);
        (carrier.ParabolaAmplitude, carrier.ParabolaCurveType) = (m_Height[row], m_CurveType[row]);
        (carrier.ExpiredType, carrier.ExplosionType) = (ExpiredTypes.Hit, ExplosionTypes.ExpiredDistance | ExplosionTypes.Hit);
        (carrier.ExplosionEffectName, carrier.ExplosionRadius) = (m_ExplosionEffectName[row], m_ExplosionRadius[row]);
    }

    private protected override bool IsImpactFromCenter(int row) => m_IsImpactFromCenter[row];
}
