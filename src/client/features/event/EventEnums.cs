/// <summary>Limits of events.</summary>
public enum E_EVENT
{
    MAX_EXP_BONUS_RATE = 400,
    MAX_COIN_BONUS_RATE = 400,
    MAX_TICKET_CONSUME_RATE = 100,
    MAX_ACTIVE_EVENT_COUNT = 100,
    MAX_TITLE_LEN = 201,
}

/// <summary>What an event makes cheaper or better.</summary>
public enum E_EVENT_TYPE
{
    NONE = 0,
    MISSION = 1,
    ACHIEVE = 2,
    SUB_QUEST = 3,
    REPEATABLE_QUEST = 4,
    DAILY_QUEST = 5,
    GACHA_RATE_UP = 6,
    WEEKDAY_DUNGEON_TODAY_COST = 7,
    WEEKDAY_DUNGEON_OTHER_DAYS_COST = 8,
    MISSION_COMPLETE_COST = 9,
    RUNE_REINFORCE_COST = 10,
    ARTIFACT_ENCHANT_COST = 11,
    ITEM_COMPOSE_COST = 12,
    MAGIC_ENCHANT_RATE_UP = 13,
    COSTUME_LEVELUP_COST = 14,
    CHANGE_RANDOM_OPTION_COST = 15,
    CHANGE_RANDOM_OPTION_LOCK_COST = 16,
    SOUL_ITEM_ENCHANT_RATE_UP = 17,
    SOUL_SPHERE_ENCHANT_COST = 18,
}

/// <summary>Whose attendance a day's reward is for.</summary>
public enum E_ATTENDANCE_DAILY_TYPE
{
    ALL = 0,
    NORMAL = 1,
    NEW = 2,
    RETURN = 3,
}

/// <summary>Whose attendance a calendar is for.</summary>
[TravelsAsByte]
public enum E_ATTENDANCE_MONTH_TYPE
{
    NORMAL = 0,
    NEW = 1,
    RETURN = 2,
}

/// <summary>How far a season event is.</summary>
public enum SeasonEventState : byte
{
    NONE = 0,
    EVENT_PROGRESS = 1,
    RANK_SCORE_ACCUMULATION_END = 2,
    RANKREWARD_WAIT = 3,
    RANKREWARD_ING = 4,
    EVENT_END = 5,
}

/// <summary>Why a character is taken to its camp.</summary>
public enum ReturnCampJumpReason : byte
{
    DEFAULT = 0,
    CONFLICT_END = 1,
}
