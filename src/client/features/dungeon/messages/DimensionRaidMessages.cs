/// <summary>
/// Defines the messages of the dimension raid, from matching, invitation and joining to live
/// status, result, reward and records. Each packet hands its own CSID to the Packet base and
/// otherwise only holds data. Records come in two steps: the ranking and personal lists carry
/// summaries, and a detail request with a summary's ruleIndex and uniqKey asks for the full record.
/// The structs at the end are shared, so a changed field in DimensionRaidPlayerStat touches the
/// status, the play result and the record details together.
/// </summary>
public sealed class SC_DimensionRaidMatchingStart() : Packet(CSID.SC_DimensionRaidMatchingStart);

public sealed partial class SC_DimensionRaidMatchingResult() : Packet(CSID.SC_DimensionRaidMatchingResult)
{
    public E_RESULT result;
}

public sealed partial class SC_DimensionRaidInvite() : Packet(CSID.SC_DimensionRaidInvite)
{
    public int ruleIndex;
    public int gameServerIndex;
    public uint gameHostIndex;
    /// <summary>
    /// Starts as an empty string, so a fresh packet can be read without a null check.
    /// </summary>
    public string masterNick = "";
    /// <summary>
    /// Has the type of joinKey in CS_DimensionRaidJoin, so the key can be returned without
    /// conversion.
    /// </summary>
    public long joinKey;
    public bool isFirstInvite;
}

public sealed partial class CS_DimensionRaidInviteCancel() : Packet(CSID.CS_DimensionRaidInviteCancel)
{
    public int gameServerIndex;
    public uint hostIndex;
}

public sealed partial class CS_DimensionRaidJoin() : Packet(CSID.CS_DimensionRaidJoin)
{
    public long joinKey;
    public uint hostIndex;
    public bool isReconnect;
}

public sealed partial class SC_DimensionRaidJoin() : Packet(CSID.SC_DimensionRaidJoin)
{
    public E_RESULT result;
    /// <summary>
    /// Unsigned here but int in the invitation and the record messages, so passing it on to those
    /// needs a cast.
    /// </summary>
    public uint ruleIndex;
    public uint mapIndex;
    public Pos3D startPos;
    public long charNo;
}

public sealed partial class SC_DimensionRaidPlayResult() : Packet(CSID.SC_DimensionRaidPlayResult)
{
    public DimensionRaidPlayResult playResult;
    public DimensionRaidRewardType rewardType;
    /// <summary>
    /// Counts milliseconds: a run of 90 seconds is 90000.
    /// </summary>
    public int totalPlayMilliSec;
    /// <summary>
    /// Empty rather than null at first, so loops over a fresh packet simply do nothing.
    /// </summary>
    public DimensionRaidPlayerStat[] playersStatVec = [];
}

public sealed partial class SC_DimensionRaidPlayInfo() : Packet(CSID.SC_DimensionRaidPlayInfo)
{
    public DimensionRaidPlayInfo[] infoVec = [];
}

public sealed partial class SC_DimensionRaidReward() : Packet(CSID.SC_DimensionRaidReward)
{
    public E_RESULT result;
    public RewardToInvenResult rewards;
}

public sealed partial class CS_DimensionRaidRankingRecord() : Packet(CSID.CS_DimensionRaidRankingRecord)
{
    public int ruleIndex;
}

public sealed partial class SC_DimensionRaidRankingRecord() : Packet(CSID.SC_DimensionRaidRankingRecord)
{
    public E_RESULT result;
    public int ruleIndex;
    public DimensionRaidRecordSummary[] topRecordVec = [];
    /// <summary>
    /// Kept apart from topRecordVec, so the two rankings can be shown side by side without
    /// filtering.
    /// </summary>
    public DimensionRaidRecordSummary[] lastWeekTopRecordVec = [];
}

public sealed partial class CS_DimensionRaidPersonalRecord() : Packet(CSID.CS_DimensionRaidPersonalRecord)
{
    public int ruleIndex;
}

public sealed partial class SC_DimensionRaidPersonalRecord() : Packet(CSID.SC_DimensionRaidPersonalRecord)
{
    public E_RESULT result;
    public int ruleIndex;
    public DimensionRaidRecordSummary[] topRecordVec = [];
}

public sealed partial class CS_DimensionRaidRankingRecordDetail() : Packet(CSID.CS_DimensionRaidRankingRecordDetail)
{
    public int ruleIndex;
    /// <summary>
    /// Takes the uniqKey of a DimensionRaidRecordSummary; the reply repeats it, so an answer can be
    /// matched to the record asked for.
    /// </summary>
    public long uniqKey;
}

public sealed partial class SC_DimensionRaidRankingRecordDetail() : Packet(CSID.SC_DimensionRaidRankingRecordDetail)
{
    public E_RESULT result;
    public int ruleIndex;
    public long uniqKey;
    /// <summary>
    /// A struct with default contents at first: its playerStatVec is null until filled.
    /// </summary>
    public DimensionRaidRecord detailInfo;
}

public sealed partial class CS_DimensionRaidPersonalRecordDetail() : Packet(CSID.CS_DimensionRaidPersonalRecordDetail)
{
    public int ruleIndex;
    public long uniqKey;
}

public sealed partial class SC_DimensionRaidPersonalRecordDetail() : Packet(CSID.SC_DimensionRaidPersonalRecordDetail)
{
    public E_RESULT result;
    public int ruleIndex;
    public long uniqKey;
    public DimensionRaidRecord detailInfo;
}

public sealed partial class SC_DimensionRaidStatusNotify() : Packet(CSID.SC_DimensionRaidStatusNotify)
{
    public FIELD_STATE fieldState;
    public int remainMilliSec;
    public DimensionRaidPlayerStat[] playerStatVec = [];
}

public partial struct DimensionRaidPlayerStat : ISerializer<DimensionRaidPlayerStat>
{
    public long userNo;
    public long charNo;
    public uint charIndex;
    public int charLevel;
    /// <summary>
    /// Struct strings have no initialiser here, so this is null in a default value, unlike
    /// masterNick in the invitation.
    /// </summary>
    public string charNick;
    public int attackPoint;
    public int defencePoint;
    public long sumOfDamage;
    public long sumOfHeal;
    public long sumOfBeDamaged;
    public int deathCount;
    public long score;
}

public partial struct DimensionRaidPlayInfo : ISerializer<DimensionRaidPlayInfo>
{
    public int ruleIndex;
    public int stageGroupNo;
    public int stageNo;
    public int lastClearRankStartEpoch;
}

public partial struct DimensionRaidRecordSummary : ISerializer<DimensionRaidRecordSummary>
{
    public int rank;
    public long uniqKey;
    public int rankStartEpoch;
    public int ruleIndex;
    public int playTimeMilliSec;
    public DimensionRaidPlayResult playResult;
    public string leaderCharNick;
    public int playEndTime;
    public float progressRate;
    public E_REALM realm;
}

public partial struct DimensionRaidRecord : ISerializer<DimensionRaidRecord>
{
    /// <summary>
    /// Holds the same summary type as the lists, so one display routine can serve both list rows
    /// and details.
    /// </summary>
    public DimensionRaidRecordSummary summary;
    /// <summary>
    /// Null in a default value; check it before looping over a record that was not filled.
    /// </summary>
    public DimensionRaidPlayerStat[] playerStatVec;
}
