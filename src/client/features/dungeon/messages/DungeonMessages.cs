public sealed class CS_IndunJoin() : Packet(CSID.CS_IndunJoin)
{
    public uint dwMapIndex;
    public E_INDUN_ENTRY_MODE entryMode;
    public IndunEnterMethod enterMethod;
    public long joinKey;
    public IndunJoinType indunJoinType;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref dwMapIndex);
        PackHelper.Serialize(se, ref entryMode);
        PackHelper.Serialize(se, ref enterMethod);
        se.Serialize(ref joinKey);
        PackHelper.Serialize(se, ref indunJoinType);
    }
}

public sealed class SC_IndunJoin() : Packet(CSID.SC_IndunJoin)
{
    public E_RESULT eResult;
    public E_INDUN_ENTRY_MODE entryMode;
    public IndunEntryNode entryNode;
    public ClientHostEntryInfo clientHostEntryInfo;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        PackHelper.Serialize(se, ref entryMode);
        entryNode.Serialize(se);
        clientHostEntryInfo.Serialize(se);
    }
}

public sealed class CS_IndunInfo() : Packet(CSID.CS_IndunInfo)
{
    public int mapIndex;

    public override void SerializeBody(Serializer se) => se.Serialize(ref mapIndex);
}

/// <summary>The counters of every dungeon, and the stars by difficulty and event group. It may come in several parts.</summary>
public sealed class SC_IndunInfo() : Packet(CSID.SC_IndunInfo)
{
    public E_RESULT result;
    public AccrueRewardCounter[] accrueRewardCounter = new AccrueRewardCounter[3];
    public AccrueRewardCounter[] eliteAccrueRewardCounter = new AccrueRewardCounter[3];
    public AccrueRewardCounter[] eventAccrueRewardCounter = [];
    public int numOfNodes;
    public IndunEntryNode[] nodes = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.SerializeRecords(ref accrueRewardCounter, 3);
        se.SerializeRecords(ref eliteAccrueRewardCounter, 3);
        se.SerializeVector(ref eventAccrueRewardCounter);
        se.Serialize(ref numOfNodes);
        se.SerializeRecords(ref nodes, numOfNodes);
    }
}

/// <summary>The end of a run of any mode. The lists of raid, tower and guild dungeon are filled for those modes only.</summary>
public sealed class SC_IndunResult() : Packet(CSID.SC_IndunResult)
{
    public uint elapsedSec;
    public byte rating;
    public E_INDUN_ENTRY_MODE entryMode;
    public E_DIFFICULTY difficulty;
    public AccrueRewardCounter accrueRewardCounter;
    public IndunEntryNode entryNode;
    public long sumOfDamages;
    public RewardToInvenResult resultReward;
    public PartyRaidPlayerData[] partyRaidPlayerData = [];
    public PartyRaidResult partyRaidResult;
    public TowerPlayerData[] towerPlayerData = [];
    public TowerResult towerResult;
    public HostPlayerContextGuildDungeon[] guildDungeonPlayerData = [];
    public GuildDungeonResult guildDungeonResult;
    public int guildDungeonTotalScore;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref elapsedSec);
        se.Serialize(ref rating);
        PackHelper.Serialize(se, ref entryMode);
        PackHelper.Serialize(se, ref difficulty);
        accrueRewardCounter.Serialize(se);
        entryNode.Serialize(se);
        se.Serialize(ref sumOfDamages);
        resultReward.Serialize(se);
        se.SerializeVector(ref partyRaidPlayerData);
        PackHelper.Serialize(se, ref partyRaidResult);
        se.SerializeVector(ref towerPlayerData);
        PackHelper.Serialize(se, ref towerResult);
        se.SerializeVector(ref guildDungeonPlayerData);
        PackHelper.Serialize(se, ref guildDungeonResult);
        se.Serialize(ref guildDungeonTotalScore);
    }
}

public sealed class SC_IndunResultViewPart() : Packet(CSID.SC_IndunResultViewPart)
{
    public long userNo;
    public uint elapsedSec;
    public byte rating;
    public short rewardCount;
    public Reward[] rewards = [];
    public int addedCoin;
    public int addedCash;
    public int addedHonor;
    public long sumOfDamages;
    public long charExp;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref userNo);
        se.Serialize(ref elapsedSec);
        se.Serialize(ref rating);
        se.Serialize(ref rewardCount);
        se.SerializeRecords(ref rewards, rewardCount);
        se.Serialize(ref addedCoin);
        se.Serialize(ref addedCash);
        se.Serialize(ref addedHonor);
        se.Serialize(ref sumOfDamages);
        se.Serialize(ref charExp);
    }
}

public sealed class CS_IndunPlayPause() : Packet(CSID.CS_IndunPlayPause)
{
    public bool pause;

    public override void SerializeBody(Serializer se) => se.Serialize(ref pause);
}

public sealed class SC_IndunPlayPause() : Packet(CSID.SC_IndunPlayPause)
{
    public bool paused;
    public E_RESULT result;
    public int playingTime;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref paused);
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref playingTime);
    }
}

public sealed class SC_IndunHistory() : Packet(CSID.SC_IndunHistory)
{
    public IndunHistory[] indunHistories = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref indunHistories);
}

/// <summary>Claims the next star reward of a difficulty or of an event group.</summary>
public sealed class CS_IndunAccrueRewardGet() : Packet(CSID.CS_IndunAccrueRewardGet)
{
    public E_DUNGEON_TYPE dungeonType;
    public bool isEvent;
    public E_DIFFICULTY difficulty;
    public int groupIndex;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref dungeonType);
        se.Serialize(ref isEvent);
        PackHelper.Serialize(se, ref difficulty);
        se.Serialize(ref groupIndex);
    }
}

public sealed class SC_IndunAccrueRewardGet() : Packet(CSID.SC_IndunAccrueRewardGet)
{
    public E_RESULT result;
    public E_DUNGEON_TYPE dungeonType;
    public bool isEvent;
    public E_DIFFICULTY difficulty;
    public int groupIndex;
    public AccrueRewardCounter accrueRewardCounter;
    public RewardToInvenResult resultReward;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        PackHelper.Serialize(se, ref dungeonType);
        se.Serialize(ref isEvent);
        PackHelper.Serialize(se, ref difficulty);
        se.Serialize(ref groupIndex);
        accrueRewardCounter.Serialize(se);
        resultReward.Serialize(se);
    }
}

/// <summary>Buys a dungeon's used entries back.</summary>
public sealed class CS_IndunEntryReset() : Packet(CSID.CS_IndunEntryReset)
{
    public int mapIndex;
    public int reqUseUserCash;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref mapIndex);
        se.Serialize(ref reqUseUserCash);
    }
}

public sealed class SC_IndunEntryReset() : Packet(CSID.SC_IndunEntryReset)
{
    public int mapIndex;
    public E_RESULT result;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
    public IndunEntryNode entryNode;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref mapIndex);
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref remainCharCash);
        se.Serialize(ref remainUserCash);
        se.Serialize(ref remainUserCashBonus);
        entryNode.Serialize(se);
    }
}

public sealed class CS_IndunAccrueRewardStatus() : Packet(CSID.CS_IndunAccrueRewardStatus)
{
    public long charNo;

    public override void SerializeBody(Serializer se) => se.Serialize(ref charNo);
}

/// <summary>Whether star rewards wait to be claimed.</summary>
public sealed class SC_IndunAccrueRewardStatus() : Packet(CSID.SC_IndunAccrueRewardStatus)
{
    public E_RESULT eResult;
    public long charNo;
    public bool isHaveReward;
    public bool isHaveEliteReward;
    public bool isHaveEventReward;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref charNo);
        se.Serialize(ref isHaveReward);
        se.Serialize(ref isHaveEliteReward);
        se.Serialize(ref isHaveEventReward);
    }
}

/// <summary>A character's counters for one dungeon.</summary>
public struct IndunEntryNode : ISerializer<IndunEntryNode>
{
    public int dungeonIndex;
    public bool isCleared;
    public short enteredCount;
    public short maxEnterableCount;
    public short resetCount;
    public short maxResettableCount;
    public short maxStars;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref dungeonIndex);
        se.Serialize(ref isCleared);
        se.Serialize(ref enteredCount);
        se.Serialize(ref maxEnterableCount);
        se.Serialize(ref resetCount);
        se.Serialize(ref maxResettableCount);
        se.Serialize(ref maxStars);
    }
}

/// <summary>A past run.</summary>
public struct IndunHistory : ISerializer<IndunHistory>
{
    public int dungeonIndex;
    public int enteredTime;
    public short playingSecs;
    public int score;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref dungeonIndex);
        se.Serialize(ref enteredTime);
        se.Serialize(ref playingSecs);
        se.Serialize(ref score);
    }
}
