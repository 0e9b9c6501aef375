public static partial class PacketFlow_ArenaColosseum
{
    /// <summary>
    /// The body is empty: characterNumber is not read and no packet goes out.
    /// </summary>
    public static void Send_CS_ArenaColosseumPreEnterLobby(long characterNumber) { }

    /// <summary>
    /// Sends nothing; callers get control back at once.
    /// </summary>
    public static void Send_CS_ArenaColosseumEnterLobby() { }

    public static void Send_CS_ArenaColosseumJoinNoMatch() { }

    /// <summary>
    /// Returns without reading joinKey, and takes no lock that a reply would have to release.
    /// </summary>
    public static void Send_CS_ArenaColosseumJoinMatch(long joinKey) { }

    /// <summary>
    /// Neither actor id nor the status is read, so no change of target reaches the network from
    /// here.
    /// </summary>
    public static void Send_CS_ArenaColosseumTargetingCount(uint targetActorId, uint unTargetActorId, ArenaTargetingStatusType type) { }

    /// <summary>
    /// Returns without reading the result code, so no message is shown from here.
    /// </summary>
    public static void Recv_SC_ArenaColosseumUnknownError(SC_ArenaColosseumUnknownError notice) { }

    public static void Recv_SC_ArenaColosseumSeasonRank(SC_ArenaColosseumSeasonRank notice) { }

    public static void Recv_SC_ArenaColosseumSeasonReward(SC_ArenaColosseumSeasonReward notice) { }

    public static void Recv_SC_ArenaColosseumSeasonRecord(SC_ArenaColosseumSeasonRecord notice) { }

    /// <summary>
    /// Neither stores the ranking nor releases a lock.
    /// </summary>
    public static void Recv_SC_ArenaColosseumRangeRanker(SC_ArenaColosseumRangeRanker reply) { }

    public static void Recv_SC_ArenaColosseumSeasonRewardReceive(SC_ArenaColosseumSeasonRewardReceive reply) { }

    public static void Recv_SC_ArenaColosseumSeasonRewardStatus(SC_ArenaColosseumSeasonRewardStatus reply) { }

    public static void Recv_SC_ArenaColosseumSeasonExpired(SC_ArenaColosseumSeasonExpired notice) { }

    /// <summary>
    /// Raises no event and releases no lock, so nobody waiting for the lobby is told from here.
    /// </summary>
    public static void Recv_SC_ArenaColosseumPreEnterLobby(SC_ArenaColosseumPreEnterLobby reply) { }

    public static void Recv_SC_ArenaColosseumJoinNoMatch(SC_ArenaColosseumJoinNoMatch reply) { }

    public static void Recv_SC_ArenaColosseumJoinMatchTrans(SC_ArenaColosseumJoinMatchTrans reply) { }

    /// <summary>
    /// Leaves the reply unread; no matching state changes through this call.
    /// </summary>
    public static void Recv_SC_ArenaColosseumJoinMatch(SC_ArenaColosseumJoinMatch reply) { }

    public static void Recv_SC_ArenaColosseumJoinMatchNotify(SC_ArenaColosseumJoinMatchNotify notice) { }

    public static void Recv_SC_ArenaColosseumRequestReadyEnterScene(SC_ArenaColosseumRequestReadyEnterScene notice) { }

    /// <summary>
    /// The scores in the notice are not passed on to anything.
    /// </summary>
    public static void Recv_SC_ArenaColosseumScoreBoard(SC_ArenaColosseumScoreBoard notice) { }

    public static void Recv_SC_ArenaColosseumRoundScore(SC_ArenaColosseumRoundScore notice) { }

    public static void Recv_SC_ArenaColosseumPlayerReady(SC_ArenaColosseumPlayerReady notice) { }

    public static void Recv_SC_ArenaColosseumPosActionCmd(SC_ArenaColosseumPosActionCmd notice) { }

    public static void Recv_SC_ArenaColosseumTargetingCount(SC_ArenaColosseumTargetingCount notice) { }

    public static void Recv_SC_ArenaColosseumCharPlayResultList(SC_ArenaColosseumCharPlayResultList reply) { }

    public static void Recv_SC_ArenaColosseumPlayerCharList(SC_ArenaColosseumPlayerCharList notice) { }

    /// <summary>
    /// Ends without showing a result or leaving the scene.
    /// </summary>
    public static void Recv_SC_ArenaColosseumMatchResult(SC_ArenaColosseumMatchResult notice) { }

    public static void Recv_SC_ArenaColosseumMatchReward(SC_ArenaColosseumMatchReward notice) { }

    public static void Recv_SC_ArenaColosseumOpenStatus(SC_ArenaColosseumOpenStatus notice) { }

    public static void Recv_SC_ArenaColosseumUpdatePrice(SC_ArenaColosseumUpdatePrice notice) { }

    /// <summary>
    /// No character's league is changed by this call.
    /// </summary>
    public static void Recv_SC_ArenaColosseumLeagueIndexUpdateInHost(SC_ArenaColosseumLeagueIndexUpdateInHost notice) { }
}
