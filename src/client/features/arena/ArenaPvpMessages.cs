/*
 * Gives the duel its own message types, so that its packets have other IDs than those of the
 * colosseum. Most classes only pass a CSID to a shared base class, which holds the fields. CS_
 * messages are sent by the client and SC_ messages are received by it, often as a request and its
 * answer with the same name. The few that derive from Packet itself belong to the duel alone, and
 * of these the line-up writes its own body.
 */
using BNLib;

// The duel's messages. Most have their fields in ArenaMessages.cs.

public sealed class SC_ArenaPvpUnknownError() : SC_ArenaUnknownError(CSID.SC_ArenaPvpUnknownError);

public sealed class SC_ArenaPvpSeasonRank() : SC_ArenaSeasonRank(CSID.SC_ArenaPvpSeasonRank);

public sealed class SC_ArenaPvpSeasonReward() : SC_ArenaSeasonReward(CSID.SC_ArenaPvpSeasonReward);

public sealed class SC_ArenaPvpSeasonRecord() : SC_ArenaSeasonRecord(CSID.SC_ArenaPvpSeasonRecord);

public sealed class CS_ArenaPvpRangeRanker() : CS_ArenaRangeRanker(CSID.CS_ArenaPvpRangeRanker);

public sealed class SC_ArenaPvpRangeRanker() : SC_ArenaRangeRanker(CSID.SC_ArenaPvpRangeRanker);

public sealed class CS_ArenaPvpSeasonRewardReceive() : CS_ArenaSeasonRewardReceive(CSID.CS_ArenaPvpSeasonRewardReceive);

public sealed class SC_ArenaPvpSeasonRewardReceive() : SC_ArenaSeasonRewardReceive(CSID.SC_ArenaPvpSeasonRewardReceive);

public sealed class CS_ArenaPvpSeasonRewardStatus() : CS_ArenaSeasonRewardStatus(CSID.CS_ArenaPvpSeasonRewardStatus);

public sealed class SC_ArenaPvpSeasonRewardStatus() : SC_ArenaSeasonRewardStatus(CSID.SC_ArenaPvpSeasonRewardStatus);

public sealed class SC_ArenaPvpSeasonExpired() : SC_ArenaSeasonExpired(CSID.SC_ArenaPvpSeasonExpired);

/// <summary>
/// Sent for the lobby, and also by ArenaPvpSchedule once a season is over, to learn of the next
/// one.
/// </summary>
public sealed class CS_ArenaPvpPreEnterLobby() : CS_ArenaPreEnterLobby(CSID.CS_ArenaPvpPreEnterLobby);

public sealed class SC_ArenaPvpPreEnterLobby() : SC_ArenaPreEnterLobby(CSID.SC_ArenaPvpPreEnterLobby);

public sealed class CS_ArenaPvpEnterLobby() : CS_ArenaEnterLobby(CSID.CS_ArenaPvpEnterLobby);

public sealed class CS_ArenaPvpJoinNoMatch() : CS_ArenaJoinNoMatch(CSID.CS_ArenaPvpJoinNoMatch);

/// <summary>
/// Has the same base as SC_ArenaPvpJoinMatch, so only the type and the ID tell the two answers
/// apart.
/// </summary>
public sealed class SC_ArenaPvpJoinNoMatch() : SC_ArenaJoin(CSID.SC_ArenaPvpJoinNoMatch);

public sealed class CS_ArenaPvpJoinMatchTrans() : CS_ArenaJoinMatchTrans(CSID.CS_ArenaPvpJoinMatchTrans);

public sealed class SC_ArenaPvpJoinMatchTrans() : SC_ArenaJoinMatchTrans(CSID.SC_ArenaPvpJoinMatchTrans);

/// <summary>
/// The mode controller's SendJoin has this sent with the join key that it was given.
/// </summary>
public sealed class CS_ArenaPvpJoinMatch() : CS_ArenaJoinMatch(CSID.CS_ArenaPvpJoinMatch);

public sealed class SC_ArenaPvpJoinMatch() : SC_ArenaJoin(CSID.SC_ArenaPvpJoinMatch);

public sealed class SC_ArenaPvpJoinMatchNotify() : SC_ArenaJoinMatchNotify(CSID.SC_ArenaPvpJoinMatchNotify);

/// <summary>The server waits until the client has loaded the arena.</summary>
public sealed class SC_ArenaPvpRequestReadyEnterScene() : Packet(CSID.SC_ArenaPvpRequestReadyEnterScene);

/// <summary>
/// The client's answer to SC_ArenaPvpRequestReadyEnterScene.
/// </summary>
public sealed class CS_ArenaPvpResponseReadyEnterScene() : CS_ArenaResponseReadyEnterScene(CSID.CS_ArenaPvpResponseReadyEnterScene);

public sealed class SC_ArenaPvpScoreBoard() : SC_ArenaScoreBoard(CSID.SC_ArenaPvpScoreBoard);

public sealed class SC_ArenaPvpRoundScore() : SC_ArenaRoundScore(CSID.SC_ArenaPvpRoundScore);

public sealed class SC_ArenaPvpPlayerReady() : SC_ArenaPlayerReady(CSID.SC_ArenaPvpPlayerReady);

// Nobody sends the next four: places are called out and aims are counted in the colosseum only.

public sealed class CS_ArenaPvpPosActionCmd() : CS_ArenaPosActionCmd(CSID.CS_ArenaPvpPosActionCmd);

public sealed class SC_ArenaPvpPosActionCmd() : SC_ArenaPosActionCmd(CSID.SC_ArenaPvpPosActionCmd);

public sealed class CS_ArenaPvpTargetingCount() : CS_ArenaTargetingCount(CSID.CS_ArenaPvpTargetingCount);

public sealed class SC_ArenaPvpTargetingCount() : SC_ArenaTargetingCount(CSID.SC_ArenaPvpTargetingCount);

/// <summary>
/// Adds no fields: the ID alone is the request, and SC_ArenaPvpCharPlayResultList brings the
/// results.
/// </summary>
public sealed class CS_ArenaPvpCharPlayResultList() : Packet(CSID.CS_ArenaPvpCharPlayResultList);

public sealed partial class SC_ArenaPvpCharPlayResultList() : Packet(CSID.SC_ArenaPvpCharPlayResultList)
{
    /// <summary>
    /// Starts as an empty array, so it can be enumerated before anything has been read into it.
    /// </summary>
    public ArenaPvpCharPlayResult[] resultArr = [];
}

/// <summary>The fighters of each side, Tarsk's first.</summary>
public sealed class SC_ArenaPvpPlayerCharList() : Packet(CSID.SC_ArenaPvpPlayerCharList)
{
    /// <summary>
    /// Needs two slots at least, because SerializeBody reaches for 0 and 1 directly; a shorter
    /// outer array would throw.
    /// </summary>
    public ArenaPvpPlayerChar[][] playerCharListArr = [[], []];

    /// <summary>
    /// Writes or reads the two sides one after the other, with no count of sides and no mark of
    /// which is which. The order alone says whose fighters they are, so it has to match the
    /// server's.
    /// </summary>
    public override void SerializeBody(Serializer se)
    {
        // Passed by ref, which lets the serializer put a new array into the slot when it reads.
        se.SerializeVector(ref playerCharListArr[0]);
        se.SerializeVector(ref playerCharListArr[1]);
    }
}

public sealed class SC_ArenaPvpMatchResult() : SC_ArenaMatchResult(CSID.SC_ArenaPvpMatchResult);

public sealed class SC_ArenaPvpMatchReward() : SC_ArenaMatchReward(CSID.SC_ArenaPvpMatchReward);

public sealed class SC_ArenaPvpOpenStatus() : SC_ArenaOpenStatus(CSID.SC_ArenaPvpOpenStatus);

public sealed class SC_ArenaPvpUpdatePrice() : SC_ArenaUpdatePrice(CSID.SC_ArenaPvpUpdatePrice);

public sealed class SC_ArenaPvpLeagueIndexUpdateInHost() : SC_ArenaLeagueIndexUpdateInHost(CSID.SC_ArenaPvpLeagueIndexUpdateInHost);
