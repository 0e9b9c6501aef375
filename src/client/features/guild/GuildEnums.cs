/// <summary>Limits of guilds.</summary>
public enum E_GUILD
{
    NAME_MIN_LEN = 2,
    NAME_LEN = 10,
    MAX_JOIN_REQ_COUNT = 1,
    MAX_GUILD_CATEGORY_COUNT = 2,
    MAX_GUILD_DONATION_GOLD = 10000000,
    MAX_GUILD_DONATION_RELIC_PIECE = 100000,
}

/// <summary>What a guild says it is about.</summary>
public enum E_GUILD_CATEGORY : byte
{
    SOLO = 0,
    PARTY = 1,
    RVR = 2,
    PvP = 3,
    PvE = 4,
    HARD_USER = 5,
    LITE_USER = 6,
    COMMUNICATION = 7,
    FREE = 8,
    MAX = 9,
}

/// <summary>Whether somebody decides about applications.</summary>
public enum E_GUILD_JOIN_TYPE : byte
{
    MANUAL = 0,
    AUTO = 1,
    MAX = 2,
}

/// <summary>Whether a guild takes applications.</summary>
public enum E_GUILD_JOIN_REQ_TYPE : byte
{
    ALLOW = 0,
    REJECT = 1,
    MAX = 2,
}

/// <summary>Ranks in a guild.</summary>
public enum E_GUILD_MEMBER_TYPE : byte
{
    NONE = 0,
    SUBMASTER = 1,
    EXCELLENT = 2,
    MASTER = 100,
}

/// <summary>What the guild's news tell.</summary>
public enum E_GUILD_NEWS_TYPE
{
    NONE = 0,
    CREATE = 1,
    NAME_CHANGE = 2,
    MEMBER_BEGIN = 100,
    JOIN = 101,
    LEAVE = 102,
    KICK = 103,
    APPOINT = 104,
    DISMISS = 105,
    MEMBER_END = 106,
    RESOURCE_BEGIN = 200,
    GOLD_DONATION = 201,
    RELIC_PIECE_DONATION = 202,
    ITEMSHOP_GUILDPACKAGE = 203,
    RESOURCE_END = 204,
    GROWUP_BEGIN = 300,
    BUFF_OPEN = 301,
    BUFF_LEVEL_UP = 302,
    GUILD_EXP_UP = 303,
    GUILD_LEVEL_UP = 304,
    GROWUP_END = 305,
    WAR_BEGIN = 400,
    GUILD_WAR = 401,
    GUILD_HALL_RAID = 402,
    WAR_END = 403,
    MAX = 404,
}

/// <summary>How the guild has fared, in its news of a war or siege.</summary>
public enum GuildWarNews
{
    None = 0,
    Won = 1,
    Lost = 2,
    Drawn = 3,
    WonByDefault = 4,
    CastleTaken = 5,
    CastleHeld = 6,
    CastleLost = 7,
}

/// <summary>What happened to a member or an application.</summary>
public enum E_GUILD_ACTION_DELIVERY : byte
{
    NONE = 0,
    REQ_REG = 1,
    REQ_CANCEL = 2,
    REQ_ACCEPT = 3,
    REQ_REJECT = 4,
    MEMBER_ADD = 5,
    MEMBER_REMOVE = 6,
    MEMBER_KICK = 7,
    SUBMASTER_ADD = 8,
    SUBMASTER_REMOVE = 9,
    MASTER_CHANGE = 10,
    MEMBER_TYPE_EXCELLENT = 11,
    MEMBER_LOGIN = 12,
    MEMBER_LOGOUT = 13,
}

/// <summary>What happened to a guild buff.</summary>
public enum E_GUILD_BUFF_DELIVERY : byte
{
    NONE = 0,
    ACTIVE = 1,
    LEVEL_UP = 2,
}

/// <summary>How a guild buff can be had.</summary>
public enum E_GUILD_BUFF_PRODUCT_TYPE : byte
{
    BUY_AND_GIFT = 0,
    ONLY_BUY = 1,
    ONLY_GIFT = 2,
}

/// <summary>What is donated.</summary>
public enum E_GUILD_DONATION_METHOD_TYPE : byte
{
    NONE = 0,
    GOLD = 1,
    RELIC_PIECE = 2,
    MAX = 3,
}

/// <summary>How the member list is sorted.</summary>
public enum E_GUILD_MEMBER_SORT_TYPE
{
    BASE = 0,
    CLASS = 1,
    LEVEL = 2,
    BATTLE_POINT = 3,
    WEEKLY_POINT = 4,
    ACTIVE_POINT = 5,
    TOTAL_POINT = 6,
    LOGIN_TIME = 7,
    GUILD_WAR_JOIN = 8,
    GUILD_WAR_WIN = 9,
    GUILD_WAR_LOSE = 10,
    GUILD_WAR_BATTLE = 11,
}

/// <summary>The direction of a sorted list.</summary>
public enum E_GUILD_MEMBER_ORDER_TYPE
{
    ASC = 0,
    DESC = 1,
}

/// <summary>How the list of applications is sorted.</summary>
public enum E_GUILD_JOIN_SORT_TYPE
{
    JOIN_TIME = 0,
    CLASS = 1,
    LEVEL = 2,
    BATTLE_POINT = 3,
    LOGIN_TIME = 4,
}

/// <summary>How the raid in the guild hall ended.</summary>
public enum E_GUILD_HALL_RAID_RESULT
{
    NONE = 0,
    CLEARED = 1,
    FAILED_ALL_DIE = 2,
    FAILED_TIME_OUT = 3,
}

/// <summary>What the guild dungeon tells all members.</summary>
public enum GuildDungeonNotify
{
    NONE = 0,
    FLOOR_CLEARED = 1,
    DATE_CHANGED = 2,
}
