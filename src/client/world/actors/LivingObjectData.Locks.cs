public enum MoveLockType : uint
{
    Stun = 2,
    Hold = 4,
    Fear = 8,
    Invincible = 16,
    UncontrolAll = 32,
    QuestWait = 32,
    WingFly = 128,
    Interaction = 256,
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

// What an actor may not do now, each for as long as there is a reason.
public partial class LivingObjectData
{
    public BehaveiorFlag<MoveLockType> MoveLock { get; } = new();
    public BehaveiorFlag<ActionLockType> ActionLock { get; } = new();
}
