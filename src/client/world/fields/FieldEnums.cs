/// <summary>The share in a field boss's defeat.</summary>
public enum FieldBossRewardGrade : byte
{
    NONE = 0,
    C = 1,
    B = 2,
    A = 3,
    S = 4,
    MAX = 5,
}

/// <summary>Whether somebody is aboard.</summary>
public enum ControllableObjState : byte
{
    NOT_IN_CONTROL = 0,
    TAKING_CONTROL = 1,
    IN_CONTROL = 2,
    INACTIVE = 3,
}

/// <summary>Whether an object can be used right now.</summary>
public enum InteractableObjState : byte
{
    ACTIVE = 0,
    INTERACTING = 1,
    DEACTIVATED = 2,
    WAIT_FOR_REACTIVATE = 3,
}

/// <summary>The maps that have a record of their own for a returning player.</summary>
public enum E_MAP_TYPE
{
    BATTLE_FIELD = 11,
    GUILD_DUNGEON = 13,
}

/// <summary>Who raises a map event, and whom it is for.</summary>
public enum E_MAPEVENT_OBJECT_TYPE : byte
{
    None = 0,
    Area = 1,
    Zone = 2,
    Monster = 3,
    EventObject = 4,
    Scene = 5,
    Quest = 6,
    Wave = 7,
    EventSay = 8,
    TypeCount = 9,
}

/// <summary>What raises a map event.</summary>
public enum E_MAPEVENT_CONDITION_TYPE : byte
{
    None = 0,
    ClearMonster = 1,
    UnderCount = 2,
    Dead = 3,
    EnterArea = 4,
    ExitArea = 5,
    EnterPortal = 6,
    QuestComplete = 7,
    EnterZone = 8,
    Active = 9,
    Deactive = 10,
    TypeCount = 11,
}

/// <summary>What a map event does.</summary>
public enum E_MAPEVENT_ACTION_TYPE : byte
{
    None = 0,
    Active = 1,
    Deactive = 2,
    Spawn = 3,
    Die = 4,
    ClearStage = 5,
    ClearMonster = 6,
    ShowUpMapObject = 7,
    GoToScene = 8,
    EnterBossZone = 9,
    ExitBossZone = 10,
    TypeCount = 11,
}

/// <summary>What the player is being led to.</summary>
public enum TracingType
{
    None = 0,
    Position = 1,
    MovingObject = 2,
    StaticObject = 3,
    FieldBoss = 4,
    Patrol = 5,
    BattleFieldBoss = 6,
}

/// <summary>Whether players may fight in an area, safety zones included.</summary>
public enum AreaStateTypes
{
    Battle = 0,
    Caution = 1,
    Sanctuary = 2,
    Safety = 3,
}

/// <summary>What an area is for.</summary>
public enum AreaTypes
{
    None = 0,
    Camp = 1,
    StartPos = 2,
    Respawn = 3,
    A_Conquest = 1000,
    B_Conquest = 2000,
    GuildPVP = 3000,
}

/// <summary>How full a channel is.</summary>
public enum ChannelStateType
{
    Smooth = 0,
    Congestion = 1,
    Saturation = 2,
}
