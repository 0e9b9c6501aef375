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
    CONTENT_LIMMIT = 1,
    LEVEL = 2,
    BEFORE_START = 3,
    CLOSED = 4,

    /// <summary>It is still fought, but nobody is let in any more.</summary>
    CLOSING_TIME_NEAR = 5,
}

/// <summary>What players are led to on a battlefield; the last one in a holy war.</summary>
public enum eTraceTarget
{
    eNone = -1,
    eGoldBox = 0,
    eDragonBoss = 1,
    eEliteMonster = 2,
    eHalidom = 3,
}
