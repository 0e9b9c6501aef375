// The colosseum's messages. Most have their fields in ArenaMessages.cs.

public sealed class SC_ArenaColosseumUnknownError() : SC_ArenaUnknownError(CSID.SC_ArenaColosseumUnknownError);

/// <summary>
/// ArenaFlow.OnSeasonRank takes the base type, so this class contributes only the id it hands to
/// the constructor. A field added here would not be visible to that handler.
/// </summary>
public sealed class SC_ArenaColosseumSeasonRank() : SC_ArenaSeasonRank(CSID.SC_ArenaColosseumSeasonRank);

/// <summary>
/// May arrive in parts, and their order matters: ArenaFlow.OnSeasonReward empties the list for a
/// plain SUCCESSED and only adds to it for the other success codes.
/// </summary>
public sealed class SC_ArenaColosseumSeasonReward() : SC_ArenaSeasonReward(CSID.SC_ArenaColosseumSeasonReward);

public sealed class SC_ArenaColosseumSeasonRecord() : SC_ArenaSeasonRecord(CSID.SC_ArenaColosseumSeasonRecord);

public sealed class CS_ArenaColosseumRangeRanker() : CS_ArenaRangeRanker(CSID.CS_ArenaColosseumRangeRanker);

/// <summary>
/// The league, the snapshot index and the start of the range come back with the rankers, so that
/// ArenaFlow.OnRangeRanker can have the page checked against what is already held.
/// </summary>
public sealed class SC_ArenaColosseumRangeRanker() : SC_ArenaRangeRanker(CSID.SC_ArenaColosseumRangeRanker);

public sealed class CS_ArenaColosseumSeasonRewardReceive() : CS_ArenaSeasonRewardReceive(CSID.CS_ArenaColosseumSeasonRewardReceive);

public sealed class SC_ArenaColosseumSeasonRewardReceive() : SC_ArenaSeasonRewardReceive(CSID.SC_ArenaColosseumSeasonRewardReceive);

public sealed class CS_ArenaColosseumSeasonRewardStatus() : CS_ArenaSeasonRewardStatus(CSID.CS_ArenaColosseumSeasonRewardStatus);

public sealed class SC_ArenaColosseumSeasonRewardStatus() : SC_ArenaSeasonRewardStatus(CSID.SC_ArenaColosseumSeasonRewardStatus);

public sealed class SC_ArenaColosseumSeasonExpired() : SC_ArenaSeasonExpired(CSID.SC_ArenaColosseumSeasonExpired);

public sealed class CS_ArenaColosseumPreEnterLobby() : CS_ArenaPreEnterLobby(CSID.CS_ArenaColosseumPreEnterLobby);

/// <summary>
/// Brings the record, the rank and the opening times of ranked matches in one reply; after a
/// failure ArenaFlow.OnPreEnterLobby stores none of them.
/// </summary>
public sealed class SC_ArenaColosseumPreEnterLobby() : SC_ArenaPreEnterLobby(CSID.SC_ArenaColosseumPreEnterLobby);

public sealed class CS_ArenaColosseumEnterLobby() : CS_ArenaEnterLobby(CSID.CS_ArenaColosseumEnterLobby);

public sealed class CS_ArenaColosseumJoinNoMatch() : CS_ArenaJoinNoMatch(CSID.CS_ArenaColosseumJoinNoMatch);

/// <summary>
/// Has the same base as SC_ArenaColosseumJoinMatch, so ArenaFlow.OnJoin cannot tell the two apart
/// by its parameter's type and is told through isMatch.
/// </summary>
public sealed class SC_ArenaColosseumJoinNoMatch() : SC_ArenaJoin(CSID.SC_ArenaColosseumJoinNoMatch);

public sealed class CS_ArenaColosseumJoinMatchTrans() : CS_ArenaJoinMatchTrans(CSID.CS_ArenaColosseumJoinMatchTrans);

public sealed class SC_ArenaColosseumJoinMatchTrans() : SC_ArenaJoinMatchTrans(CSID.SC_ArenaColosseumJoinMatchTrans);

public sealed class CS_ArenaColosseumJoinMatch() : CS_ArenaJoinMatch(CSID.CS_ArenaColosseumJoinMatch);

public sealed class SC_ArenaColosseumJoinMatch() : SC_ArenaJoin(CSID.SC_ArenaColosseumJoinMatch);

public sealed class SC_ArenaColosseumJoinMatchNotify() : SC_ArenaJoinMatchNotify(CSID.SC_ArenaColosseumJoinMatchNotify);

/// <summary>The server waits until the client has loaded the arena.</summary>
public sealed class SC_ArenaColosseumRequestReadyEnterScene() : Packet(CSID.SC_ArenaColosseumRequestReadyEnterScene);

/// <summary>The duel sends this one too.</summary>
public sealed class CS_ArenaColosseumResponseReadyEnterScene() : CS_ArenaResponseReadyEnterScene(CSID.CS_ArenaColosseumResponseReadyEnterScene);

public sealed class SC_ArenaColosseumScoreBoard() : SC_ArenaScoreBoard(CSID.SC_ArenaColosseumScoreBoard);

public sealed class SC_ArenaColosseumRoundScore() : SC_ArenaRoundScore(CSID.SC_ArenaColosseumRoundScore);

public sealed class SC_ArenaColosseumPlayerReady() : SC_ArenaPlayerReady(CSID.SC_ArenaColosseumPlayerReady);

public sealed class CS_ArenaColosseumPosActionCmd() : CS_ArenaPosActionCmd(CSID.CS_ArenaColosseumPosActionCmd);

public sealed class SC_ArenaColosseumPosActionCmd() : SC_ArenaPosActionCmd(CSID.SC_ArenaColosseumPosActionCmd);

public sealed class CS_ArenaColosseumTargetingCount() : CS_ArenaTargetingCount(CSID.CS_ArenaColosseumTargetingCount);

public sealed class SC_ArenaColosseumTargetingCount() : SC_ArenaTargetingCount(CSID.SC_ArenaColosseumTargetingCount);

/// <summary>
/// Adds no fields, so the request names neither a match nor a player.
/// </summary>
public sealed class CS_ArenaColosseumCharPlayResultList() : Packet(CSID.CS_ArenaColosseumCharPlayResultList);

public sealed partial class SC_ArenaColosseumCharPlayResultList() : Packet(CSID.SC_ArenaColosseumCharPlayResultList)
{
    /// <summary>
    /// Starts empty instead of null, so it can be looped over before it is filled.
    /// </summary>
    public ArenaColosseumCharPlayResult[] resultArr = [];
}

/// <summary>The fighters of each side, Tarsk's first.</summary>
public sealed class SC_ArenaColosseumPlayerCharList() : Packet(CSID.SC_ArenaColosseumPlayerCharList)
{
    /// <summary>
    /// Needs at least two slots, because SerializeBody takes a reference to slots 0 and 1: with
    /// fewer it would throw, and a third side would be left out without notice.
    /// </summary>
    public ArenaColosseumPlayerChar[][] playerCharListArr = [[], []];

    public override void SerializeBody(Serializer se)
    {
        // Each slot is passed by reference, so the serializer can put a new array into it. The
        // order of the two calls is the order on the wire; swapping them would exchange the sides.
        se.SerializeVector(ref playerCharListArr[0]);
        se.SerializeVector(ref playerCharListArr[1]);
    }
}

public sealed class SC_ArenaColosseumMatchResult() : SC_ArenaMatchResult(CSID.SC_ArenaColosseumMatchResult)
{
    /// <summary>The match was ended early, with these scores.</summary>
    public bool isCalledGame;
    /// <summary>
    /// Travels even when isCalledGame is false, so look at the flag before using either score.
    /// </summary>
    public int calledGameTarskScore;
    public int calledGameHollinScore;

    public override void SerializeBody(Serializer se)
    {
        // The base's fields come first on the wire, followed by the flag and the two scores.
        // Moving or dropping this call would make the flag be read from bytes that belong to the
        // base's fields.
        base.SerializeBody(se);
        se.Serialize(ref isCalledGame);
        se.Serialize(ref calledGameTarskScore);
        se.Serialize(ref calledGameHollinScore);
    }
}

public sealed class SC_ArenaColosseumMatchReward() : SC_ArenaMatchReward(CSID.SC_ArenaColosseumMatchReward);

public sealed class SC_ArenaColosseumOpenStatus() : SC_ArenaOpenStatus(CSID.SC_ArenaColosseumOpenStatus);

public sealed class SC_ArenaColosseumUpdatePrice() : SC_ArenaUpdatePrice(CSID.SC_ArenaColosseumUpdatePrice);

/// <summary>
/// Carries the league before and after the change, so ArenaFlow.OnLeagueChanged can show both
/// although the character's own value has been overwritten by then.
/// </summary>
public sealed class SC_ArenaColosseumLeagueIndexUpdateInHost() : SC_ArenaLeagueIndexUpdateInHost(CSID.SC_ArenaColosseumLeagueIndexUpdateInHost);
