/// <summary>How a dungeon is entered.</summary>
public enum E_INDUN_ENTRY_MODE
{
    SINGLE_PLAY = 0,
    PARTY_PLAY = 1,
    INSTANT_CLEAR = 2,
    PARTY_RAID_PLAY = 3,
    TOWER_SINGLE = 4,
    TOWER_GUILD_SINGLE = 5,
    TOWER_GUILD_PARTY = 6,
    GUILD_DUNGEON_SINGLE = 7,
    GUILD_DUNGEON_PARTY = 8,
    GENOCIDE_DUNGEON = 9,
    HOLY_DUNGEON = 10,
    COUNTS = 11,
}

/// <summary>From a screen or through a portal.</summary>
public enum IndunEnterMethod
{
    BY_UI_INTERACTION = 0,
    BY_GAMEFIELD_PORTAL = 1,
}

/// <summary>Playing for oneself or helping out.</summary>
public enum IndunJoinType : byte
{
    NORMAL = 0,
    SUPPORT = 1,
}

/// <summary>The kinds of dungeons with their own tickets.</summary>
public enum E_DUNGEON_TYPE
{
    NONE = -1,
    NORMAL = 0,
    ELITE = 1,
    PARTY_RAID = 2,
    TOWER_SINGLE = 3,
    TOWER_GUILD = 4,
    GUILD_DUNGEON = 5,
    HOLY_DUNGEON = 6,
    GENOCIDE_DUNGEON = 7,
    DIMENSION_RAID = 8,
    MAX = 9,
}

/// <summary>How hard a dungeon is.</summary>
public enum E_DIFFICULTY
{
    NONE = 0,
    EASY = 1,
    NORMAL = 2,
    HARD = 3,
    NUM_OF_DIFFICULTIES = 3,
}

/// <summary>How a party raid ended.</summary>
public enum PartyRaidResult
{
    NONE = 0,
    CLEARED = 1,
    FAILED_ALL_DIE = 2,
    FAILED_TIME_OUT = 3,
}

/// <summary>How a floor of the tower ended.</summary>
public enum TowerResult
{
    NONE = 0,
    CLEARED = 1,
    FAILED_ALL_DIE = 2,
    FAILED_TIME_OUT = 3,
    FAILED_ABORT = 4,
}

/// <summary>How a guild dungeon ended.</summary>
public enum GuildDungeonResult
{
    NONE = 0,
    CLEARED = 1,
    FAILED_ALL_DIE = 2,
    FAILED_TIME_OUT = 3,
}

/// <summary>A ping on the map of a party raid.</summary>
public enum PartyRaidPosActionCmdType : byte
{
    NONE = 0,
    MOVE_TO_POS = 1,
    GOTO_OBJECTIVE_AREA = 2,
    WARNING_AREA = 3,
    MAX = 4,
}

/// <summary>A ping on the map of the tower.</summary>
public enum TowerPosActionCmdType : byte
{
    NONE = 0,
    MOVE_TO_POS = 1,
    GOTO_OBJECTIVE_AREA = 2,
    WARNING_AREA = 3,
    MAX = 4,
}

/// <summary>How a dimension raid ended.</summary>
public enum DimensionRaidPlayResult : byte
{
    NONE = 0,
    SUCCESSED = 1,
    FAILED_TIME_OUT = 2,
    FAILED_DEAD_PLAYERS = 3,
    FAILED_NONE_PLAYERS = 4,
    FAILED_DEAD_TARGET = 5,
}

/// <summary>Which of its rewards a dimension raid gives.</summary>
public enum DimensionRaidRewardType : byte
{
    NONE = 0,
    WEEKLY = 1,
    REPEAT = 2,
}

/// <summary>The choices of the entry screens.</summary>
public enum IndunEntryType
{
    Single = 0,
    Party = 1,
    Complete = 2,
    RaidParty = 3,
    EternalSanctum = 4,
    EternalSanctum_Guild_Solo = 5,
    EternalSanctum_Guild_Party = 6,
    GuildDungeon_Single = 7,
    GuildDungeon_Party = 8,
    Genocide_Dungeon = 9,
    ManualParty = 99,
}

/// <summary>The dungeons that keep a preset of their own.</summary>
public enum IndunTypes
{
    Single = 0,
    Party = 1,
    PartyRaid = 2,
    EternalSanctum_Single = 3,
    EternalSanctum_Guild = 4,
    GuildDungeon = 5,
    HolyWar = 6,
    GENOCIDE_DUNGEON = 7,
    DimensionRaid = 8,
    length = 9,
}

/// <summary>Whether the dungeon is still on.</summary>
public enum DungeonProgressState
{
    None = 0,
    DungeonInProgressState = 1,
    DungeonCompleteState = 2,
}
