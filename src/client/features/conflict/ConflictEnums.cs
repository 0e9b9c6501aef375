/// <summary>The modes two realms fight in.</summary>
public enum E_FIELD_CONFLICT
{
    NONE = 0,
    AREA_CONQUEST = 1,
    DEATH_MATCH = 2,
    BASE_CONQUEST = 3,
    BASE_CONQUEST2 = 4,
    HOLY_WAR = 5,
}

/// <summary>The phase of a conflict.</summary>
public enum E_CONFLICT_EVENT_STATE
{
    NONE = 0,
    PRE_EVENT = 1,
    IN_PROGRESS = 2,
    END_EVENT = 3,
    POST_PLAY_READY = 4,
    POST_PLAY_TIME = 5,
    PRE_EVENT_CANCELED = 6,
}

/// <summary>How a conflict ended for one's own realm.</summary>
public enum ConflictResultTypes
{
    Victory = 0,
    Defeat = 1,
    Draw = 2,
    Invalidity = 3,
}

/// <summary>What happened in a conflict.</summary>
public enum ConflictPlayEvent
{
    NONE = 0,
    KILL_MOB = 1,
}
