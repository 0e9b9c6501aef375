public sealed class SC_DimensionRaidMatchingStart() : Packet(CSID.SC_DimensionRaidMatchingStart);

public sealed class SC_DimensionRaidMatchingResult() : Packet(CSID.SC_DimensionRaidMatchingResult)
{
    public E_RESULT result;

    public override void SerializeBody(Serializer se) => PackHelper.Serialize(se, ref result);
}

public sealed class SC_DimensionRaidInvite() : Packet(CSID.SC_DimensionRaidInvite)
{
    public int ruleIndex;
    public int gameServerIndex;
    public uint gameHostIndex;
    public string masterNick = "";
    public long joinKey;
    public bool isFirstInvite;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref ruleIndex);
        se.Serialize(ref gameServerIndex);
        se.Serialize(ref gameHostIndex);
        se.Serialize(ref masterNick);
        se.Serialize(ref joinKey);
        se.Serialize(ref isFirstInvite);
    }
}

public sealed class CS_DimensionRaidInviteCancel() : Packet(CSID.CS_DimensionRaidInviteCancel)
{
    public int gameServerIndex;
    public uint hostIndex;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref gameServerIndex);
        se.Serialize(ref hostIndex);
    }
}

public sealed class CS_DimensionRaidJoin() : Packet(CSID.CS_DimensionRaidJoin)
{
    public long joinKey;
    public uint hostIndex;
    public bool isReconnect;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref joinKey);
        se.Serialize(ref hostIndex);
        se.Serialize(ref isReconnect);
    }
}

public sealed class SC_DimensionRaidJoin() : Packet(CSID.SC_DimensionRaidJoin)
{
    public E_RESULT result;
    public uint ruleIndex;
    public uint mapIndex;
    public Pos3D startPos;
    public long charNo;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref ruleIndex);
        se.Serialize(ref mapIndex);
        startPos.Serialize(se);
        se.Serialize(ref charNo);
    }
}

public sealed class SC_DimensionRaidPlayResult() : Packet(CSID.SC_DimensionRaidPlayResult)
{
    public DimensionRaidPlayResult playResult;
    public DimensionRaidRewardType rewardType;
    public int totalPlayMilliSec;
    public DimensionRaidPlayerStat[] playersStatVec = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref playResult);
        PackHelper.Serialize(se, ref rewardType);
        se.Serialize(ref totalPlayMilliSec);
        se.SerializeVector(ref playersStatVec);
    }
}

public sealed class SC_DimensionRaidPlayInfo() : Packet(CSID.SC_DimensionRaidPlayInfo)
{
    public DimensionRaidPlayInfo[] infoVec = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref infoVec);
}

public sealed class SC_DimensionRaidReward() : Packet(CSID.SC_DimensionRaidReward)
{
    public E_RESULT result;
    public RewardToInvenResult rewards;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        rewards.Serialize(se);
    }
}

public sealed class CS_DimensionRaidRankingRecord() : Packet(CSID.CS_DimensionRaidRankingRecord)
{
    public int ruleIndex;

    public override void SerializeBody(Serializer se) => se.Serialize(ref ruleIndex);
}

public sealed class SC_DimensionRaidRankingRecord() : Packet(CSID.SC_DimensionRaidRankingRecord)
{
    public E_RESULT result;
    public int ruleIndex;
    public DimensionRaidRecordSummary[] topRecordVec = [];
    public DimensionRaidRecordSummary[] lastWeekTopRecordVec = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref ruleIndex);
        se.SerializeVector(ref topRecordVec);
        se.SerializeVector(ref lastWeekTopRecordVec);
    }
}

public sealed class CS_DimensionRaidPersonalRecord() : Packet(CSID.CS_DimensionRaidPersonalRecord)
{
    public int ruleIndex;

    public override void SerializeBody(Serializer se) => se.Serialize(ref ruleIndex);
}

public sealed class SC_DimensionRaidPersonalRecord() : Packet(CSID.SC_DimensionRaidPersonalRecord)
{
    public E_RESULT result;
    public int ruleIndex;
    public DimensionRaidRecordSummary[] topRecordVec = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref ruleIndex);
        se.SerializeVector(ref topRecordVec);
    }
}

public sealed class CS_DimensionRaidRankingRecordDetail() : Packet(CSID.CS_DimensionRaidRankingRecordDetail)
{
    public int ruleIndex;
    public long uniqKey;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref ruleIndex);
        se.Serialize(ref uniqKey);
    }
}

public sealed class SC_DimensionRaidRankingRecordDetail() : Packet(CSID.SC_DimensionRaidRankingRecordDetail)
{
    public E_RESULT result;
    public int ruleIndex;
    public long uniqKey;
    public DimensionRaidRecord detailInfo;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref ruleIndex);
        se.Serialize(ref uniqKey);
        detailInfo.Serialize(se);
    }
}

public sealed class CS_DimensionRaidPersonalRecordDetail() : Packet(CSID.CS_DimensionRaidPersonalRecordDetail)
{
    public int ruleIndex;
    public long uniqKey;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref ruleIndex);
        se.Serialize(ref uniqKey);
    }
}

public sealed class SC_DimensionRaidPersonalRecordDetail() : Packet(CSID.SC_DimensionRaidPersonalRecordDetail)
{
    public E_RESULT result;
    public int ruleIndex;
    public long uniqKey;
    public DimensionRaidRecord detailInfo;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref ruleIndex);
        se.Serialize(ref uniqKey);
        detailInfo.Serialize(se);
    }
}

public sealed class SC_DimensionRaidStatusNotify() : Packet(CSID.SC_DimensionRaidStatusNotify)
{
    public FIELD_STATE fieldState;
    public int remainMilliSec;
    public DimensionRaidPlayerStat[] playerStatVec = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref fieldState);
        se.Serialize(ref remainMilliSec);
        se.SerializeVector(ref playerStatVec);
    }
}

public struct DimensionRaidPlayerStat : ISerializer<DimensionRaidPlayerStat>
{
    public long userNo;
    public long charNo;
    public uint charIndex;
    public int charLevel;
    public string charNick;
    public int attackPoint;
    public int defencePoint;
    public long sumOfDamage;
    public long sumOfHeal;
    public long sumOfBeDamaged;
    public int deathCount;
    public long score;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref userNo);
        se.Serialize(ref charNo);
        se.Serialize(ref charIndex);
        se.Serialize(ref charLevel);
        se.Serialize(ref charNick);
        se.Serialize(ref attackPoint);
        se.Serialize(ref defencePoint);
        se.Serialize(ref sumOfDamage);
        se.Serialize(ref sumOfHeal);
        se.Serialize(ref sumOfBeDamaged);
        se.Serialize(ref deathCount);
        se.Serialize(ref score);
    }
}

public struct DimensionRaidPlayInfo : ISerializer<DimensionRaidPlayInfo>
{
    public int ruleIndex;
    public int stageGroupNo;
    public int stageNo;
    public int lastClearRankStartEpoch;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref ruleIndex);
        se.Serialize(ref stageGroupNo);
        se.Serialize(ref stageNo);
        se.Serialize(ref lastClearRankStartEpoch);
    }
}

public struct DimensionRaidRecordSummary : ISerializer<DimensionRaidRecordSummary>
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

    public void Serialize(Serializer se)
    {
        se.Serialize(ref rank);
        se.Serialize(ref uniqKey);
        se.Serialize(ref rankStartEpoch);
        se.Serialize(ref ruleIndex);
        se.Serialize(ref playTimeMilliSec);
        PackHelper.Serialize(se, ref playResult);
        se.Serialize(ref leaderCharNick);
        se.Serialize(ref playEndTime);
        se.Serialize(ref progressRate);
        PackHelper.Serialize(se, ref realm);
    }
}

public struct DimensionRaidRecord : ISerializer<DimensionRaidRecord>
{
    public DimensionRaidRecordSummary summary;
    public DimensionRaidPlayerStat[] playerStatVec;

    public void Serialize(Serializer se)
    {
        summary.Serialize(se);
        se.SerializeVector(ref playerStatVec);
    }
}
