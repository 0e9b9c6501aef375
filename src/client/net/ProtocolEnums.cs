/// <summary>A ping on the map for the players of the same host.</summary>
public enum HostActionCmd : byte
{
    NONE = 0,
    MOVE_TO_POS = 1,
    GOTO_OBJECTIVE_AREA = 2,
    WARNING_AREA = 3,
    MAX = 4,
}

/// <summary>Why a field is joined, when not for the field itself.</summary>
public enum HostObjective
{
    NOT_SPECIFIED = 0,
    FIELD_BOSS = 1,
}

/// <summary>The two rival realms and the sides that take part without players.</summary>
[TravelsAsByte]
public enum E_REALM
{
    NONE = 0,
    TARSK = 1,
    HOLLIN = 2,
    MAX_4USER = 3,

    /// <summary>Monsters fight for no player realm; the number also bounds the realms a player can pick.</summary>
    MONSTER = 3,
    NEUTRAL = 4,
    TARSK_SUB = 7,
    HOLLIN_SUB = 8,
    TARSK_GUARDIAN = 12,
    HOLLIN_GUARDIAN = 13,
    SAFETY = 15,
    LAST_REALM = 20,
}

/// <summary>The device's system.</summary>
[TravelsAsByte]
public enum E_OS_TYPE
{
    UNKNOWN = 0,
    ANDROID = 1,
    IOS = 2,
}

/// <summary>The store the client came from.</summary>
[TravelsAsByte]
public enum E_MARKET
{
    NONE = 0,
    GOOGLE_STORE = 1,
    APPLE_STORE = 2,
}

/// <summary>Where another player is, as lists of friends and members show it.</summary>
public enum E_USER_SUMMARY_STATE : byte
{
    DISCONNECTED = 0,
    UNKNOWN = 1,
    LOBBY = 2,
    FIELD = 3,
    INDUN = 4,
    RAID = 5,
    ARENA_COLOSSEUM = 6,
    GUILD_WAR = 7,
    ARENA_PVP = 8,
    GUILD_DUNGEON = 9,
    SIEGE_WAR = 10,
    SIEGE_VISIT_FIELD = 11,
    SIEGE_SKIRMISH = 12,
    GUILD_HALL = 13,
    DIMENSION_RAID = 14,
    TOWN = 15,
    MAX = 16,
}

/// <summary>How much of the character the player steers himself.</summary>
public enum PlayerControlType : byte
{
    UNKNOWN = 0,
    AUTO = 1,
    MANUAL = 2,
    MANUAL_SKILL = 3,
    AUTO_QUEST = 4,
}

/// <summary>What a host is doing: the phases of every field, dungeon and war.</summary>
public enum FIELD_STATE
{
    NORMAL = 0,
    UNUSED_1 = 1,
    UNUSED_2 = 2,
    UNUSED_3 = 3,
    IDLE = 4,
    BOSS_PER_WAVE = 5,
    FIELD_IDLE = 6,
    FIELD_AREA_CONQUEST_IN_PROGRESS = 7,
    FIELD_DEATH_MATCH_IN_PROGRESS = 8,
    FIELD_BASE_CONQUEST_IN_PROGRESS = 9,
    FIELD_HOLY_WAR_IN_PROGRESS = 10,
    FIELD_AREA_CONQUEST_POST_PLAY_READY = 11,
    FIELD_AREA_CONQUEST_POST_PLAY = 12,
    FIELD_BOSS_NORMAL = 13,
    FIELD_BOSS_CONFLICT = 14,
    FIELD_BOSS_DEAD = 15,
    INDUN_NORMAL = 16,
    INDUN_IDLE = 17,
    INDUN_ELITE = 18,
    WEEKDAY_NORMAL = 19,
    WEEKDAY_IDLE = 20,
    ARENA_ENTER = 21,
    ARENA_ENTER_SCENE = 22,
    ARENA_READY = 23,
    ARENA_PLAY = 24,
    ARENA_PLAY_OVERTIME = 25,
    ARENA_END = 26,
    ARENA_AWARDS = 27,
    ARENA_LEAVE = 28,
    PARTY_RAID_ENTER_SCENE = 29,
    PARTY_RAID_READY = 30,
    PARTY_RAID_PLAY = 31,
    PARTY_RAID_REWARD = 32,
    PARTY_RAID_FINISH = 33,
    GUILD_WAR_READY = 34,
    GUILD_WAR_SCENE = 35,
    GUILD_WAR_PLAY = 36,
    GUILD_WAR_CONQUEST_PLAY = 37,
    GUILD_WAR_END = 38,
    TOWER_SINGLE_NORMAL = 39,
    TOWER_SINGLE_IDLE = 40,
    TOWER_GUILD_ENTER_SCENE = 41,
    TOWER_GUILD_READY = 42,
    TOWER_GUILD_PLAY = 43,
    TOWER_GUILD_REWARD = 44,
    TOWER_GUILD_FINISH = 45,
    BATTLE_FIELD_PLAY = 46,
    BATTLE_FIELD_FINISH = 47,
    GUILD_DUNGEON_ENTER_SCENE = 48,
    GUILD_DUNGEON_READY = 49,
    GUILD_DUNGEON_PLAY = 50,
    GUILD_DUNGEON_REWARD = 51,
    GUILD_DUNGEON_FINISH = 52,
    SIEGE_WAR_PREPARE = 53,
    SIEGE_WAR_CUTSCENE = 54,
    SIEGE_WAR_PLAYING = 55,
    SIEGE_WAR_FINISH = 56,
    SIEGE_VISIT_FIELD_IDLE = 57,
    SIEGE_SKIRMISH_READY = 58,
    SIEGE_SKIRMISH_CUTSCENE = 59,
    SIEGE_SKIRMISH_PLAY = 60,
    SIEGE_SKIRMISH_REWARD = 61,
    SIEGE_SKIRMISH_FINISH = 62,
    GENOCIDE_DUNGEON_ENTER_SCENE = 63,
    GENOCIDE_DUNGEON_READY = 64,
    GENOCIDE_DUNGEON_PLAY = 65,
    GENOCIDE_DUNGEON_REWARD = 66,
    GENOCIDE_DUNGEON_FINISH = 67,
    GUILD_HALL_IDLE = 68,
    GUILD_HALL_PVP_PLAY = 69,
    GUILD_HALL_RAID_SCENE = 70,
    GUILD_HALL_RAID_PLAY = 71,
    GUILD_HALL_RAID_REWARD = 72,
    DIMENSION_RAID_READY = 73,
    DIMENSION_RAID_SCENE = 74,
    DIMENSION_RAID_PLAY = 75,
    DIMENSION_RAID_END = 76,
    TOWN_READY = 77,
    TOWN_PLAY = 78,
    TOWN_FINISH = 79,
    TYPE_MAX = 80,
}
