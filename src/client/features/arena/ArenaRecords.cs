/// <summary>A character's rank in the current season.</summary>
public partial struct ArenaCharSeasonRank : ISerializer<ArenaCharSeasonRank>
{
    public int seasonNum;
    public E_ARENA_LEAGUE league;

    /// <summary>The row of the league table.</summary>
    public uint leagueIndex;
    public int rankNum;
    public int rankNumOfLeague;
    public int totalRankerCountOfLeague;
}

/// <summary>A character's season. Scores travel relative to the base score.</summary>
public partial struct ArenaCharSeasonRecord : ISerializer<ArenaCharSeasonRecord>
{
    public int seasonNum;
    public int win;
    public int lose;
    public int draw;
    public int winStreak;
    public int loseStreak;
    public int rankScore;
    public int participationCount;
    public int normalWin;
    public int normalLose;
    public int normalDraw;
    public int normalParticipationCount;
}

/// <summary>A season's reward that waits for the character, or was taken.</summary>
public partial struct ArenaCharSeasonReward : ISerializer<ArenaCharSeasonReward>
{
    public long rewardSn;
    public int seasonNum;
    public E_ARENA_LEAGUE league;
    public int rankNumOfLeague;
    public int totalRankerCountOfLeague;
    public E_ARENA_REWARD_WHY rewardWhy;
    public int rewardDataIndex;
    public E_ARENA_REWARD_STATUS rewardStatus;
}

/// <summary>A row of the ranking.</summary>
public partial struct ArenaCharRanker : ISerializer<ArenaCharRanker>
{
    public long charNo;
    public long userNo;
    public uint charIndex;
    public int charLv;
    public string charNick;
    public int attackPoint;
    public int defensePoint;
    public int rankScore;
    public uint leagueIndex;
}

public partial struct ArenaCharHp : ISerializer<ArenaCharHp>
{
    public int actorId;
    public int currentHp;
    public int maxHp;
}

/// <summary>What a fighter did in a match.</summary>
public partial struct ArenaPlayData : ISerializer<ArenaPlayData>
{
    public uint killCount;
    public uint deathCount;
    public ulong damageAmount;
    public ulong healAmount;
    public uint supportCount;
    public uint assistCount;
}

/// <summary>A fighter of a duel, and the side that he is on.</summary>
public partial struct ArenaPvpPlayerChar : ISerializer<ArenaPvpPlayerChar>
{
    public E_REALM charRealm;
    public E_REALM realmAsTeam;
    public long charNo;
    public uint charIndex;
    public string charNick;
    public int lv;
    public int rankScore;
}

public partial struct ArenaPvpCharPlayResult : ISerializer<ArenaPvpCharPlayResult>
{
    public ArenaPvpPlayerChar charData;
    public ArenaPlayData playData;
}

/// <summary>A fighter of the colosseum, and the side that he is on.</summary>
public partial struct ArenaColosseumPlayerChar : ISerializer<ArenaColosseumPlayerChar>
{
    public E_REALM charRealm;
    public E_REALM realmAsTeam;
    public long charNo;
    public uint charIndex;
    public string charNick;
    public int lv;
}

public partial struct ArenaColosseumCharPlayResult : ISerializer<ArenaColosseumCharPlayResult>
{
    public ArenaColosseumPlayerChar charData;
    public ArenaPlayData playData;
}

/// <summary>The best fighters of a match, and what they did.</summary>
public partial struct ArenaMvp : ISerializer<ArenaMvp>
{
    public uint killActorId;
    public uint damageActorId;
    public uint healActorId;
    public uint supportActorId;
    public uint killCount;
    public ulong damageAmount;
    public ulong healAmount;
    public uint supportCount;
}

/// <summary>The player's own part in a match.</summary>
public partial struct ArenaPlayerMatchResult : ISerializer<ArenaPlayerMatchResult>
{
    public uint killCount;
    public uint deathCount;
    public ulong damageAmount;
    public ulong healAmount;
    public uint supportCount;
    public uint assistCount;
    public uint rank;
}

/// <summary>One side's score.</summary>
public partial struct ArenaScore : ISerializer<ArenaScore>
{
    public E_REALM realm;

    /// <summary>The key of the side's squad.</summary>
    public long partyJoinKey;
    public int goalScore;
    public byte winRound;
}

/// <summary>How many fighters aim at one.</summary>
public partial struct ArenaColosseumTargetingCount : ISerializer<ArenaColosseumTargetingCount>
{
    public uint actorId;
    public byte count;
}
