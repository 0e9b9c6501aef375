/// <summary>Limits of the arena.</summary>
public enum E_ARENA
{
    MAX_RANKING_PAGE_SIZE = 100,
    MAX_RANKING_SIZE = 100,
    MAX_REWARD_SIZE = 500,
    MAX_RECEIVE_REWARD_SIZE = 10,
    MAX_USE_SKILL_CNT = 3,
}

/// <summary>One against one, or teams.</summary>
public enum E_ARENA_TYPE : byte
{
    NONE = 0,
    PVP = 1,
    COLOSSEUM = 2,
    MAX = 3,
}

/// <summary>The leagues, from the bottom.</summary>
public enum E_ARENA_LEAGUE : byte
{
    OVERALL = 0,
    ROOKIE = 1,
    MINOR = 2,
    MAJOR = 3,
    PREMIERE = 4,
    CHAMPIONS = 5,
    MAX = 6,
}

/// <summary>How a match ended.</summary>
public enum E_ARENA_MATCH_RESULT : byte
{
    NONE = 0,
    WIN = 1,
    LOSE = 2,
    DRAW = 3,
    INVALID = 4,
}

/// <summary>What an arena reward is for.</summary>
public enum E_ARENA_REWARD_WHY : byte
{
    NONE = 0,
    PARTICIPATION = 1,
    LEAGUE_RANK = 2,
    NORMAL_WIN = 10,
    NORMAL_LOSE = 11,
    NORMAL_DRAW = 12,
    RANKED_WIN = 13,
    RANKED_LOSE = 14,
    RANKED_DRAW = 15,
    NORMAL_MVP_KILL = 20,
    NORMAL_MVP_HEAL = 21,
    NORMAL_MVP_DAMAGE = 22,
    NORMAL_MVP_SUPPORT = 23,
    RANKED_MVP_KILL = 24,
    RANKED_MVP_HEAL = 25,
    RANKED_MVP_DAMAGE = 26,
    RANKED_MVP_SUPPORT = 27,
    RANKED_MVP_RANK_SCORE_KILL = 34,
    RANKED_MVP_RANK_SCORE_HEAL = 35,
    RANKED_MVP_RANK_SCORE_DAMAGE = 36,
    RANKED_MVP_RANK_SCORE_SUPPORT = 37,
}

/// <summary>Whether a reward was taken.</summary>
public enum E_ARENA_REWARD_STATUS : byte
{
    NONE = 0,
    RECEIVED = 1,
}

/// <summary>Whether a match counts.</summary>
public enum ArenaPlayType : byte
{
    NONE = 0,
    NORMAL_MATCH = 1,
    RANKED_MATCH = 2,
}

/// <summary>A ping on the arena's map.</summary>
public enum ArenaPosActionCmdType : byte
{
    NONE = 0,
    MOVE_TO_POS = 1,
    GOTO_OBJECTIVE_AREA = 2,
    WARNING_AREA = 3,
    MAX = 4,
}

/// <summary>What changed about who aims at whom.</summary>
public enum ArenaTargetingStatusType : byte
{
    NONE = 0,
    NEW_TARGETING = 1,
    CHANGE_TARGETING = 2,
    UNTARGETING = 3,
    LEAVE_FIELD = 4,
    REMOVE_TARGETEE = 5,
}

/// <summary>What a match costs.</summary>
public enum ArenaFeeType : byte
{
    NONE = 0,
    TICKET = 1,
    ARENA_COIN = 2,
}

/// <summary>Which league's badge a character shows.</summary>
public enum E_TIER_ICON_SHOW_TYPE : byte
{
    COLOSSEUM = 0,
    ARENA = 1,
    MAX = 2,
}
