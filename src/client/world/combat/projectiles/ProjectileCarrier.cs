using System.Numerics;
using Engine;

/// <summary>
/// A projectile. Its launcher sets its properties and calls <see cref="Init"/>; from then on it flies, hits, reports its
/// hits and returns to its pool by itself.
/// </summary>
public sealed partial class ProjectileCarrier : Component
{
    public const float DefaultCollisionCheckInterval = 0.2f;

    private float squaredExpiredDistance;
    private float squaredExpiredDamage;
    private SkillLevelDataBlock.Handle usingSkillLevelData;
    private (int SkillLevelIndex, uint SkillUid, int TriggerIndex, int FunctionIndex) report;

    public ProjectileCarrier() => Clear();

    /// <summary>The actor who launched it.</summary>
    public LivingObject? Attacker { get; set; }

    /// <summary>The launch aims at him.</summary>
    public LivingObject? Target { get; set; }
    public SceneObject? TargetLink { get; set; }
    public ProjectileGroup? Group { private get; set; }

    public string? DamageEffectName { get; set; }
    public string? ExplosionEffectName { get; set; }
    public AttachedEffect AttachedEffect { get; set; }
    public string? SoundShortFileName { get; set; }

    public Vector3 StartLocation { get; set => field = lastLocation = value; }

    /// <summary>Given in the launch frame; <see cref="Init"/> turns it into the world.</summary>
    public Vector3 Velocity { get; set; }

    /// <summary>Given in the attacker's frame; <see cref="Init"/> turns it into the world.</summary>
    public Vector3 Acceleration { get; set; }
    public MovingTypes MovingType { get; set; }
    public RotateTypes RotateType { get; set; }

    /// <summary>How far ahead, and how much higher, an arc comes down.</summary>
    public float MovingDistance { get; set; }
    public float DeltaY { get; set; }
    public float ParabolaVelocity { get; set; }

    /// <summary>Kept for the launcher; the flight follows from speed, distance and height.</summary>
    public float ParabolaAmplitude { get; set; }
    public Ease ParabolaCurveType { get; set; }

    public ExpiredTypes ExpiredType { get; set; }
    public float ExpiredDistance { get; set => (field, squaredExpiredDistance) = (value, value * value); }

    /// <summary>Hits beyond this distance miss. 0 takes <see cref="ExpiredDistance"/>, which must be set before.</summary>
    public float ExpiredDamage { get; set => (field, squaredExpiredDamage) = (value, value == 0 ? squaredExpiredDistance : value * value); }
    public float ExpiredTime { get; set; }

    /// <summary>Seconds from the end of the flight to its return, at least as long as its trail takes to fade.</summary>
    public float ExpiredDelay { get; set; }

    public DamageTypes DamageType { get; set; }
    public ExplosionTypes ExplosionType { get; set; }
    public float ColliderRadius { get; set; }
    public float ExplosionRadius { get; set; }
    public float CollisionCheckInterval { get; set; }
    public bool AllowSingleTargetMultiHit { get; set; }

    public Skill? UsingSkill { get; set; }
    public SkillLevelDataBlock.Handle UsingSkillLevelData
    {
        get => Checked(usingSkillLevelData, "m_UsingSkillLevelData");
        set => usingSkillLevelData = Checked(value, "value");
    }
    public int UsingSkillTriggerIndex { get; set; }
    public Impact Impact { get; set; } = new();
    public DeathImpact DeathImpact { get; set; }
    public float DamageRatio { get; set; }
    public bool AllowHalfMovingSpeed { get; set; }
    public float HalfMovingSpeedTime { get; set; }

    /// <summary>What its reports to the server say of the skill that launched it.</summary>
    public void SetUsingSkillInfo(int skillLevelIndex, uint skillUid, int skillTriggerIndex, int skillTriggerFunctionIndex) =>
        report = (skillLevelIndex, skillUid, skillTriggerIndex, skillTriggerFunctionIndex);

    /// <summary>Forgets its last flight, so that the next launch, which may be of another kind, inherits nothing.</summary>
    public void Clear()
    {
        (Attacker, Target, TargetLink, Group) = (null, null, null, null);
        (DamageEffectName, ExplosionEffectName, AttachedEffect, SoundShortFileName) = ("", "", default, null);
        (Velocity, Acceleration, MovingType, RotateType) = (Vector3.Zero, Vector3.Zero, MovingTypes.StraightLine, RotateTypes.OnStart);
        (MovingDistance, DeltaY, ParabolaVelocity, ParabolaAmplitude, ParabolaCurveType) = (10, 0, 5, 3, Ease.Linear);
        (ExpiredType, ExpiredDistance, ExpiredDamage, ExpiredTime, ExpiredDelay) = (ExpiredTypes.Distance, 10, 9, 10, 0);
        (DamageType, ExplosionType, ColliderRadius, ExplosionRadius) = (DamageTypes.Collision, ExplosionTypes.Hit, 1, 1);
        (CollisionCheckInterval, AllowSingleTargetMultiHit) = (DefaultCollisionCheckInterval, false);
        (UsingSkill, usingSkillLevelData, UsingSkillTriggerIndex) = (null, default, -1);
        (DeathImpact, DamageRatio, AllowHalfMovingSpeed, HalfMovingSpeedTime) = (default, 1, false, 0);
    }

    private static SkillLevelDataBlock.Handle Checked(SkillLevelDataBlock.Handle handle, string name)
    {
        if (handle.IsNull)
            CrashReporter.instance.Log($"{name} == null\n{Environment.StackTrace}");
        return handle;
    }
}
