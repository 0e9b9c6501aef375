public enum MoveLockType : uint
{
    Stun = 2,
    Hold = 4,
    Fear = 8,
    Invincible = 16,
    UncontrolAll = 32,
    QuestWait = 32,
    /// <summary>A phase that is not for fighting. A root that ends meanwhile does not end it.</summary>
    Contest = 64,
    WingFly = 128,
    Interaction = 256,
}

public enum RotateLockType : uint
{
    Hold = 2,
}

public enum ActionLockType : uint
{
    Camp = 2,
    Movie = 4,
    Arena = 8,
    Stun = 16,
    Fear = 32,
    BattleLimited = 64,
    Invincible = 128,
    UncontrolAll = 256,
    WingFly = 512,
}

public enum AttackLockType : uint
{
    Silence = 2,
}

public enum SkillLockType : uint
{
    Silence = 2,
}

public enum ZeroAccuracyType : uint
{
    Blind = 2,
}

public enum SpecialSkillType : uint
{
    SpecialSkill1 = 2,
    SpecialSkill2 = 4,
}

public enum PkLockType : uint
{
    InvinciblePk = 2,
    WarModePk = 4,
}

public enum NoHealType : uint
{
    NoHeal = 2,
}

public enum ClientControlLockTypes : uint
{
    Fear = 2,
}

public enum NavAgentPushLockTypes : uint
{
    Fear = 2,
}

// What an actor may not do now, each for as long as there is a reason.
public partial class LivingObjectData
{
    public BehaveiorFlag<MoveLockType> MoveLock { get; } = new();
    public BehaveiorFlag<RotateLockType> RotateLock { get; } = new();
    public BehaveiorFlag<ActionLockType> ActionLock { get; } = new();
    public BehaveiorFlag<AttackLockType> AttackLock { get; } = new();
    public BehaveiorFlag<SkillLockType> SkillLock { get; } = new();

    /// <summary>Every blow misses.</summary>
    public BehaveiorFlag<ZeroAccuracyType> ZeroAccuracy { get; } = new();

    /// <summary>Locked, it allows a special skill.</summary>
    public BehaveiorFlag<SpecialSkillType> SpecialSkill { get; } = new();
    public BehaveiorFlag<PkLockType> PkLock { get; } = new();
    public BehaveiorFlag<NoHealType> NoHealLock { get; } = new();

    /// <summary>The server moves the player's character.</summary>
    public BehaveiorFlag<ClientControlLockTypes> ClientControlLock { get; } = new();
    public BehaveiorFlag<NavAgentPushLockTypes> NavAgentPushLock { get; } = new();
}
