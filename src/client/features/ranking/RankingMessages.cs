public partial struct RankMember : ISerializer<RankMember>
{
    public long userNo;
    public long charSe;

    /// <summary>The character's class.</summary>
    public uint characterIndex;
}

public partial struct RankScore : ISerializer<RankScore>
{
    /// <summary>0 for who is not ranked.</summary>
    public uint rank;
    public long score;
    public RankMember member;
}

/// <summary>How a character stands in one ranking.</summary>
public partial struct RankInfo : ISerializer<RankInfo>
{
    public enum E_RANKINFO
    {
        /// <summary>Stands for the score of a neighbour that there is not.</summary>
        E_RANK_SCORE_INVALID = -1,
    }

    public RankScore rankScore;

    /// <summary>Of the next better and the next worse.</summary>
    public long highRankScore;
    public long lowRankScore;
    public float rankPercent;
    public uint prevRank;
    public float prevRankPercent;
    public long prevScore;

    /// <summary>The last score that the board lists.</summary>
    public long lastScore;
    public E_RANK_ADJUST_STATE adjustState;
    public bool canRewardReceive;
}

/// <summary>A line of a board.</summary>
public partial struct TotalRankScoreAdditional : ISerializer<TotalRankScoreAdditional>
{
    public uint rank;
    public long score;
    public RankMember member;
    public int domainId;
    public int atk;
    public int def;
    public int level;
    public string userNick;
    public string guildName;
}

/// <summary>The name of a server whose characters are in a board.</summary>
public partial struct RankDomain : ISerializer<RankDomain>
{
    public int domainId;
    public string name;
}

public sealed partial class CS_RankBoard() : Packet(CSID.CS_RankBoard)
{
    public E_RANK_INDEX rank_index;
    public E_REALM realm;
}

public sealed partial class SC_RankBoard() : Packet(CSID.SC_RankBoard)
{
    public E_RANK_INDEX rank_index;

    /// <summary>When the places are worked out anew.</summary>
    public int nextRankEpochTime;

    /// <summary>When the period ends and is rewarded.</summary>
    public int nextAdjustEpochTime;
    public int totalCount;
    public TotalRankScoreAdditional[] scoreArr = [];

    public override string ToString() => $"rank_index : {rank_index}, totalCount : {totalCount}, scoreCount : {scoreArr.Length}";
}

public sealed partial class CS_TotalRankBoard() : Packet(CSID.CS_TotalRankBoard)
{
    public E_RANK_INDEX rankIndex;
    public E_RANK_TOTAL_TYPE totalType;
}

public sealed partial class SC_TotalRankBoard() : Packet(CSID.SC_TotalRankBoard)
{
    public E_RANK_INDEX rankIndex;
    public E_RANK_TOTAL_TYPE totalType;
    public RankScore rankScore;
    public float rankPercent;
    public TotalRankScoreAdditional[] common = [];
    public TotalRankScoreAdditional[] tarsk = [];
    public TotalRankScoreAdditional[] hollin = [];
    public RankDomain[] domainNames = [];
}

public sealed partial class CS_RankInfo() : Packet(CSID.CS_RankInfo)
{
    public E_RANK_INDEX rank_index;
}

public sealed partial class SC_RankInfo() : Packet(CSID.SC_RankInfo)
{
    public E_RESULT eResult;
    public E_RANK_INDEX rank_index;
    public RankInfo info;

    public override string ToString() =>
        $"rank : {info.rankScore.rank}, score : {info.rankScore.score}, high : {info.highRankScore}, low : {info.lowRankScore}, rankPercent : {info.rankPercent}, "
        + $"prevRank : {info.prevRank}, prevRankPercent : {info.prevRankPercent}, lastScore : {info.lastScore}, adjustState : {info.adjustState}, "
        + $"isCanRewardReceive : {info.canRewardReceive}";
}

/// <summary>Claims the reward of one ranking, or of all with <see cref="E_RANK_INDEX.TOTAL"/>.</summary>
public sealed partial class CS_RankReward() : Packet(CSID.CS_RankReward)
{
    public E_RANK_INDEX rank_index;
}

public sealed partial class SC_RankReward() : Packet(CSID.SC_RankReward)
{
    public E_RESULT eResult;

    /// <summary>Rows of the reward table.</summary>
    public int[] rankRewardIndexes = [];

    /// <summary>The day of the settlement, as yyyymmdd.</summary>
    public int adjustDate;
    public RewardToInvenResult rewards;
}

/// <summary>All rankings whose reward waits, each an <see cref="E_RANK_INDEX"/>.</summary>
public sealed partial class SC_RankRewardNotify() : Packet(CSID.SC_RankRewardNotify)
{
    public int[] rankIndexs = [];
}
