using BNLib;

// Both arenas have the same messages under ids of their own: here are their fields, and a class for each id stands in
// ArenaPvpMessages.cs and ArenaColosseumMessages.cs.

public abstract partial class SC_ArenaUnknownError(CSID id) : Packet(id)
{
    public E_RESULT eResult;
}

/// <summary>Where the character stands now.</summary>
public abstract partial class SC_ArenaSeasonRank(CSID id) : Packet(id)
{
    public E_RESULT eResult;
    public ArenaCharSeasonRank rank;
    public uint oldLeagueIndex;
    public int totalRankerCount;
}

/// <summary>The rewards of the seasons. Several messages may make up the list.</summary>
public abstract partial class SC_ArenaSeasonReward(CSID id) : Packet(id)
{
    public E_RESULT eResult;
    public int totalCount;
    public short rewardCount;
    [Count(nameof(rewardCount))] public ArenaCharSeasonReward[] reward = [];
}

public abstract partial class SC_ArenaSeasonRecord(CSID id) : Packet(id)
{
    public E_RESULT eResult;
    public ArenaCharSeasonRecord record;
    public int currentSeasonNum;
    public int currentSeasonEndServerTime;
    public int oldRankScore;
}

/// <summary>Asks for a part of a league's ranking, or of all leagues'.</summary>
public abstract partial class CS_ArenaRangeRanker(CSID id) : Packet(id)
{
    public long charNo;
    public E_ARENA_LEAGUE league;
    public byte rangeBegin;
    public byte rangeEnd;
}

public abstract partial class SC_ArenaRangeRanker(CSID id) : Packet(id)
{
    public E_RESULT eResult;
    public E_ARENA_LEAGUE league;
    public byte rangeBegin;
    public byte rangeEnd;

    /// <summary>Parts of different snapshots do not belong together.</summary>
    public byte snapshotIdx;
    public byte rankerCount;
    [Count(nameof(rankerCount))] public ArenaCharRanker[] ranker = [];
}

public abstract partial class CS_ArenaSeasonRewardReceive(CSID id) : Packet(id)
{
    public long charNo;
    public short rewardCount;
    [Count(nameof(rewardCount))] public long[] rewardSnArr = [];
}

public abstract partial class SC_ArenaSeasonRewardReceive(CSID id) : Packet(id)
{
    public E_RESULT eResult;
    public long charNo;
    public short receivedRewardCount;
    [Count(nameof(receivedRewardCount))] public long[] receivedRewardSnArr = [];
}

public abstract partial class CS_ArenaSeasonRewardStatus(CSID id) : Packet(id)
{
    public long charNo;
}

public abstract partial class SC_ArenaSeasonRewardStatus(CSID id) : Packet(id)
{
    public E_RESULT eResult;
    public long charNo;
    public bool isHaveReward;
}

public abstract partial class SC_ArenaSeasonExpired(CSID id) : Packet(id)
{
    public E_RESULT eResult;
    public int lastSeasonNum;
    public E_ARENA_LEAGUE lastLeague;
    public int newSeasonNum;
    public E_ARENA_LEAGUE newLeague;
}

/// <summary>Asks how the arena stands, before the player enters its lobby.</summary>
public abstract partial class CS_ArenaPreEnterLobby(CSID id) : Packet(id)
{
    public long charNo;
}

public abstract partial class SC_ArenaPreEnterLobby(CSID id) : Packet(id)
{
    public E_RESULT result;
    public int seasonNum;
    public int currentServerTime;
    public int normalMatchOpenServerTime;
    public int normalMatchCloseServerTime;
    public int rankedMatchOpenServerTime;
    public int rankedMatchCloseServerTime;
    public ArenaCharSeasonRecord record;
    public ArenaCharSeasonRank rank;
}

/// <summary>Answered by the rank, the record, the ranking and the rewards.</summary>
public abstract partial class CS_ArenaEnterLobby(CSID id) : Packet(id)
{
    public long charNo;
}

/// <summary>Goes to an arena's map without a match.</summary>
public abstract partial class CS_ArenaJoinNoMatch(CSID id) : Packet(id)
{
    public long charNo;
    public uint mapIndex;
    public ArenaPlayType playType;
}

/// <summary>Lets the player into a match, or to a map without one.</summary>
public abstract partial class SC_ArenaJoin(CSID id) : Packet(id)
{
    public E_RESULT result;
    public ClientHostEntryInfo clientHostEntryInfo;
}

public abstract partial class CS_ArenaJoinMatchTrans(CSID id) : Packet(id)
{
    public E_MATCH_CMD matchCmd;
    public uint mapIndex;
    public ArenaPlayType playType;
}

public abstract partial class SC_ArenaJoinMatchTrans(CSID id) : Packet(id)
{
    public E_RESULT result;
    public E_MATCH_CMD matchCmd;
    public uint mapIndex;
    public ArenaPlayType playType;
    public long joinKey;
    public bool isSameServer;
    public int serverIndex;
}

public abstract partial class CS_ArenaJoinMatch(CSID id) : Packet(id)
{
    public long joinKey;
}

public abstract partial class SC_ArenaJoinMatchNotify(CSID id) : Packet(id)
{
    public uint goalCount;
    public uint currentCount;
}

/// <summary>The client has loaded the arena and everybody in it.</summary>
public abstract partial class CS_ArenaResponseReadyEnterScene(CSID id) : Packet(id)
{
    public E_RESULT result;
}

public abstract partial class SC_ArenaScoreBoard(CSID id) : Packet(id)
{
    [Count(2)] public ArenaScore[] scoreArr = new ArenaScore[2];
    public int stateExpireServerTime;
}

/// <summary>The scores after a round, and who has won it.</summary>
public abstract partial class SC_ArenaRoundScore(CSID id) : Packet(id)
{
    [Count(2)] public ArenaScore[] scoreArr = new ArenaScore[2];
    public E_REALM lastWinRealm;
    public bool isInvalidGame;
}

/// <summary>The round is about to begin: everybody has that health, and all skills are ready.</summary>
public abstract partial class SC_ArenaPlayerReady(CSID id) : Packet(id)
{
    public uint actorId;
    public ArenaCharHp[] actorHpArr = [];
}

/// <summary>Calls the own side to a place on the map.</summary>
public abstract partial class CS_ArenaPosActionCmd(CSID id) : Packet(id)
{
    public ArenaPosActionCmdType actionCmd;
    public Pos3D actionPos;
}

public abstract partial class SC_ArenaPosActionCmd(CSID id) : Packet(id)
{
    public E_RESULT result;
    public uint actorId;
    public E_REALM realm;
    public ArenaPosActionCmdType actionCmd;
    public Pos3D actionPos;
}

/// <summary>The player aims at somebody else, or no longer at anybody.</summary>
public abstract partial class CS_ArenaTargetingCount(CSID id) : Packet(id)
{
    public uint targetActorId;
    public uint unTargetActorId;
    public ArenaTargetingStatusType status;
}

public abstract partial class SC_ArenaTargetingCount(CSID id) : Packet(id)
{
    public ArenaColosseumTargetingCount[] targetArr = [];
}

public abstract partial class SC_ArenaMatchResult(CSID id) : Packet(id)
{
    public E_RESULT eResult;
    public ArenaPlayerMatchResult matchResult;
    public ArenaMvp mvp;
    public int matchTime;
    public bool isInvalidGame;
    public E_REALM winRealm;
    public int lastPenaltyServerTime;
    public int penaltyRankScore;
    public int penaltyArenaCoin;
}

public abstract partial class SC_ArenaUpdatePrice(CSID id) : Packet(id)
{
    public long charNo;
    public ulong remainArenaCoin;
}

public abstract partial class SC_ArenaMatchReward(CSID id) : Packet(id)
{
    public E_RESULT eResult;
    public RewardToInvenResult invenResult;
}

/// <summary>When a kind of match is open.</summary>
public abstract partial class SC_ArenaOpenStatus(CSID id) : Packet(id)
{
    public uint openSeasonIndex;
    public int openServerTime;
    public int closeServerTime;
    public ArenaPlayType playType;
}

public abstract partial class SC_ArenaLeagueIndexUpdateInHost(CSID id) : Packet(id)
{
    public uint beforeLeagueIndex;
    public uint currentLeagueIndex;
}

/// <summary>Chooses which of the character's two ranks stands beside its name.</summary>
public sealed partial class CS_ChangeTierIconShowType() : Packet(CSID.CS_ChangeTierIconShowType)
{
    public E_TIER_ICON_SHOW_TYPE tierIconShowType;
}

/// <summary>A character's choice, for the player and for those who see him.</summary>
public sealed partial class SC_ChangeTierIconShowType() : Packet(CSID.SC_ChangeTierIconShowType)
{
    public long charNo;
    public E_TIER_ICON_SHOW_TYPE tierIconShowType;
}
