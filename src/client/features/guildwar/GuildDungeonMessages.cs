/// <summary>
/// Defines the packets for the guild dungeon, each tied to its own id through the base constructor.
/// The CS_ classes are requests and, apart from the floor in CS_GuildDungeonRewardReceive, have no
/// fields of their own. The SC_ classes bring back state, scores, floors and rewards, mostly beside
/// a result code. They hold data and no logic, so whoever handles a reply must look at that code.
/// </summary>
public sealed class CS_GuildDungeonInfo() : Packet(CSID.CS_GuildDungeonInfo);

public sealed class CS_GuildDungeonFieldStateRequest() : Packet(CSID.CS_GuildDungeonFieldStateRequest);

public sealed class CS_GuildDungeonResultRequest() : Packet(CSID.CS_GuildDungeonResultRequest);

public sealed class CS_GuildDungeonRewardInfo() : Packet(CSID.CS_GuildDungeonRewardInfo);

public sealed partial class CS_GuildDungeonRewardReceive() : Packet(CSID.CS_GuildDungeonRewardReceive)
{
    /// <summary>
    /// A byte, so the floor asked for lies between 0 and 255.
    /// </summary>
    public byte floorReward;
}

/// <summary>A member's part in the guild's dungeon this week.</summary>
public partial struct GuildDungeonWeekPlayerInfo : ISerializer<GuildDungeonWeekPlayerInfo>
{
    public string charNick;
    public int charLevel;
    public long contribution;
    public short count;
}

public sealed partial class SC_GuildDungeonInfo() : Packet(CSID.SC_GuildDungeonInfo)
{
    public E_RESULT eResult;
    public byte floorCleared;

    /// <summary>On the floor after the cleared ones.</summary>
    public int point;
    public byte floorRewarded;
    public long totalContribution;
    /// <summary>
    /// Starts as an empty array, so a loop over a packet that nobody has filled runs zero times
    /// instead of meeting null.
    /// </summary>
    public GuildDungeonWeekPlayerInfo[] weekPlayerInfo = [];
    public int currentRankingEpochTime;
    public int nextRankingEpochTime;
}

public sealed partial class SC_GuildDungeonScoreBoard() : Packet(CSID.SC_GuildDungeonScoreBoard)
{
    /// <summary>
    /// The same four values as in the field state response, but with no result code to look at
    /// before using them.
    /// </summary>
    public FIELD_STATE fieldState;

    /// <summary>In milliseconds, as in <see cref="SC_GuildDungeonFieldStateResponse"/>.</summary>
    public int reaminTime;
    public HostPlayerContextGuildDungeon[] scoreBoard = [];
    public int totalScore;
}

public sealed partial class SC_GuildDungeonFieldStateResponse() : Packet(CSID.SC_GuildDungeonFieldStateResponse)
{
    public E_RESULT eResult;
    public FIELD_STATE fieldState;
    /// <summary>
    /// An int of milliseconds reaches 2,147,483,647, about 24.8 days; 90000 stands for 90 seconds.
    /// </summary>
    public int reaminTime;
    public HostPlayerContextGuildDungeon[] scoreBoard = [];
    public int totalScore;
}

public sealed partial class SC_GuildDungeonResultResponse() : Packet(CSID.SC_GuildDungeonResultResponse)
{
    /// <summary>
    /// Called result, where the neighbouring dungeon replies use eResult for the same type.
    /// </summary>
    public E_RESULT result;
}

public sealed partial class SC_GuildDungeonRewardInfo() : Packet(CSID.SC_GuildDungeonRewardInfo)
{
    public E_RESULT eResult;
    public byte floorCleared;
    public byte floorRewarded;
}

public sealed partial class SC_GuildDungeonRewardReceive() : Packet(CSID.SC_GuildDungeonRewardReceive)
{
    public E_RESULT eResult;
    public byte floorRewarded;
    public RewardToInvenResult rewards;
}

/// <summary>The guild has cleared a floor, or a new week has begun.</summary>
public sealed partial class SC_GuildDungeonNotify() : Packet(CSID.SC_GuildDungeonNotify)
{
    public GuildDungeonNotify notify;
    public byte floorCleared;
    public int currentRankingEpochTime;
    public int nextRankingEpochTime;
}
