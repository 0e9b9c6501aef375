public sealed partial class CS_IndunJoin() : Packet(CSID.CS_IndunJoin)
{
    /// <summary>
    /// Unsigned, while mapIndex in CS_IndunInfo and CS_IndunEntryReset is int, so moving a value
    /// between them may need a cast.
    /// </summary>
    public uint dwMapIndex;
    public E_INDUN_ENTRY_MODE entryMode;
    public IndunEnterMethod enterMethod;
    public long joinKey;
    public IndunJoinType indunJoinType;
}

public sealed partial class SC_IndunJoin() : Packet(CSID.SC_IndunJoin)
{
    public E_RESULT eResult;
    public E_INDUN_ENTRY_MODE entryMode;
    public IndunEntryNode entryNode;
    public ClientHostEntryInfo clientHostEntryInfo;
}

public sealed partial class CS_IndunInfo() : Packet(CSID.CS_IndunInfo)
{
    public int mapIndex;
}

/// <summary>The counters of every dungeon, and the stars by difficulty and event group. It may come in several parts.</summary>
public sealed partial class SC_IndunInfo() : Packet(CSID.SC_IndunInfo)
{
    public E_RESULT result;
    /// <summary>
    /// The length 3 stands in both the attribute and the initialiser; change the two together, here
    /// and in the elite array below.
    /// </summary>
    [Count(3)] public AccrueRewardCounter[] accrueRewardCounter = new AccrueRewardCounter[3];
    [Count(3)] public AccrueRewardCounter[] eliteAccrueRewardCounter = new AccrueRewardCounter[3];
    /// <summary>
    /// Has no fixed count, unlike the two arrays above, and starts empty.
    /// </summary>
    public AccrueRewardCounter[] eventAccrueRewardCounter = [];
    /// <summary>
    /// Gives the length of nodes, so it must agree with the array and stay in front of it.
    /// </summary>
    public int numOfNodes;
    [Count(nameof(numOfNodes))] public IndunEntryNode[] nodes = [];
}

/// <summary>The end of a run of any mode. The lists of raid, tower and guild dungeon are filled for those modes only.</summary>
public sealed partial class SC_IndunResult() : Packet(CSID.SC_IndunResult)
{
    public uint elapsedSec;
    public byte rating;
    public E_INDUN_ENTRY_MODE entryMode;
    public E_DIFFICULTY difficulty;
    public AccrueRewardCounter accrueRewardCounter;
    public IndunEntryNode entryNode;
    public long sumOfDamages;
    public RewardToInvenResult resultReward;
    /// <summary>
    /// Uses the same struct as the party raid status packets, so a change to PartyRaidPlayerData
    /// also alters this result.
    /// </summary>
    public PartyRaidPlayerData[] partyRaidPlayerData = [];
    public PartyRaidResult partyRaidResult;
    public TowerPlayerData[] towerPlayerData = [];
    public TowerResult towerResult;
    public HostPlayerContextGuildDungeon[] guildDungeonPlayerData = [];
    public GuildDungeonResult guildDungeonResult;
    public int guildDungeonTotalScore;
}

public sealed partial class SC_IndunResultViewPart() : Packet(CSID.SC_IndunResultViewPart)
{
    public long userNo;
    public uint elapsedSec;
    public byte rating;
    /// <summary>
    /// The length of rewards. As a short it can count up to 32767 entries.
    /// </summary>
    public short rewardCount;
    [Count(nameof(rewardCount))] public Reward[] rewards = [];
    public int addedCoin;
    public int addedCash;
    public int addedHonor;
    public long sumOfDamages;
    public long charExp;
}

public sealed partial class CS_IndunPlayPause() : Packet(CSID.CS_IndunPlayPause)
{
    public bool pause;
}

public sealed partial class SC_IndunPlayPause() : Packet(CSID.SC_IndunPlayPause)
{
    public bool paused;
    public E_RESULT result;
    public int playingTime;
}

public sealed partial class SC_IndunHistory() : Packet(CSID.SC_IndunHistory)
{
    /// <summary>
    /// Starts empty, so a character without past runs needs no null check.
    /// </summary>
    public IndunHistory[] indunHistories = [];
}

/// <summary>Claims the next star reward of a difficulty or of an event group.</summary>
public sealed partial class CS_IndunAccrueRewardGet() : Packet(CSID.CS_IndunAccrueRewardGet)
{
    public E_DUNGEON_TYPE dungeonType;
    /// <summary>
    /// Separates the two kinds of claim: by event group with groupIndex, or by difficulty.
    /// </summary>
    public bool isEvent;
    public E_DIFFICULTY difficulty;
    public int groupIndex;
}

public sealed partial class SC_IndunAccrueRewardGet() : Packet(CSID.SC_IndunAccrueRewardGet)
{
    public E_RESULT result;
    /// <summary>
    /// This and the next three fields repeat the request, so the answer can be assigned to the
    /// right claim without remembering what was sent.
    /// </summary>
    public E_DUNGEON_TYPE dungeonType;
    public bool isEvent;
    public E_DIFFICULTY difficulty;
    public int groupIndex;
    public AccrueRewardCounter accrueRewardCounter;
    public RewardToInvenResult resultReward;
}

/// <summary>Buys a dungeon's used entries back.</summary>
public sealed partial class CS_IndunEntryReset() : Packet(CSID.CS_IndunEntryReset)
{
    public int mapIndex;
    /// <summary>
    /// An int, while the balances in the reply are long.
    /// </summary>
    public int reqUseUserCash;
}

public sealed partial class SC_IndunEntryReset() : Packet(CSID.SC_IndunEntryReset)
{
    public int mapIndex;
    public E_RESULT result;
    /// <summary>
    /// The three balances come back as separate amounts, so none has to be worked out from the
    /// price.
    /// </summary>
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
    /// <summary>
    /// Carries the dungeon's counters after the request, so the client can replace its node instead
    /// of adjusting counts itself.
    /// </summary>
    public IndunEntryNode entryNode;
}

public sealed partial class CS_IndunAccrueRewardStatus() : Packet(CSID.CS_IndunAccrueRewardStatus)
{
    public long charNo;
}

/// <summary>Whether star rewards wait to be claimed.</summary>
public sealed partial class SC_IndunAccrueRewardStatus() : Packet(CSID.SC_IndunAccrueRewardStatus)
{
    public E_RESULT eResult;
    /// <summary>
    /// Repeats the character asked about, so a late answer can be told from one for the current
    /// character.
    /// </summary>
    public long charNo;
    /// <summary>
    /// The three flags are separate and match the three counter arrays of SC_IndunInfo: normal,
    /// elite and event.
    /// </summary>
    public bool isHaveReward;
    public bool isHaveEliteReward;
    public bool isHaveEventReward;
}

/// <summary>A character's counters for one dungeon.</summary>
public partial struct IndunEntryNode : ISerializer<IndunEntryNode>
{
    public int dungeonIndex;
    public bool isCleared;
    /// <summary>
    /// The counters are shorts. C# arithmetic on them yields int, so storing a result back needs a
    /// cast.
    /// </summary>
    public short enteredCount;
    public short maxEnterableCount;
    public short resetCount;
    public short maxResettableCount;
    public short maxStars;
}

/// <summary>A past run.</summary>
public partial struct IndunHistory : ISerializer<IndunHistory>
{
    public int dungeonIndex;
    public int enteredTime;
    /// <summary>
    /// A short holds at most 32767 seconds, a little over nine hours.
    /// </summary>
    public short playingSecs;
    public int score;
}
