/// <summary>Waiting in the queue or passing it.</summary>
public enum BattleFieldEntryType : byte
{
    NORMAL = 0,
    FREEPASS = 1,
    MAX = 2,
}

/// <summary>Whether the player may join a battlefield now, and why not.</summary>
public enum BATTLEFIELD_CAN_JOIN_RESULT
{
    SUCCESS = 0,
    BEFORE_START = 3,
    CLOSED = 4,
    CLOSING_TIME_NEAR = 5,
}
