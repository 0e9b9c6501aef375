/// <summary>The rules of a guild war's round.</summary>
public enum GuildWarType : byte
{
    NONE = 0,
    BASE_CONQUEST = 1,
    BASE_CONQUEST2 = 2,
    LAST = 3,
}

/// <summary>How far a pairing is.</summary>
public enum GuildWarMatchupState : byte
{
    REQ = 0,
    MATCH_IN_READY = 1,
    MATCH_IN_SCENE = 2,
    MATCH_IN_PLAY = 3,
    MATCH_FINISHED = 4,
}

/// <summary>Who may enter the war already.</summary>
public enum GuildWarJoinableState : byte
{
    NONE = 0,
    READY_MASTER = 1,
    READY_SUBMASTER = 2,
    READY_ALL = 3,
    MATCH_ALL = 4,
}

/// <summary>How a war ended for one's own guild.</summary>
public enum GuildWarMatchupResult : byte
{
    NONE = 0,
    DEFEATED = 1,
    DRAW = 2,
    WIN = 3,
    WIN_BY_DEFAULT = 4,
}

/// <summary>What decided a war.</summary>
public enum GuildWarMatchupResultReason : byte
{
    NONE = 0,
    SCORE = 1,
    TIME_EXPIRE = 2,
    ENEMY_NONE = 3,
    WIN_BY_DEFAULT = 4,
}

/// <summary>Who leads the war, absent masters replaced.</summary>
public enum GuildWarCommanderType : byte
{
    NONE = 0,
    MASTER = 1,
    SUBMASTER = 2,
    MASTER_ACTING = 3,
    SUBMASTER_ACTING = 4,
}

/// <summary>What span a reward is for.</summary>
public enum GuildWarRewardType : byte
{
    SEASON_BUNDLE = 0,
    SEASON = 1,
    ROUND = 2,
    MAX = 3,
}

/// <summary>What the server announces about the season.</summary>
public enum GuildWarProgressNotifyType : byte
{
    MATCH_START = 0,
}
