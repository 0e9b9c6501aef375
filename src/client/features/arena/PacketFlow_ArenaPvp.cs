/*
 * Carries the duel's traffic with the game server. A request that takes a lock gets its packet
 * from PacketFlow.LockAndNewPacket and is dropped when that yields null; the reply's handler frees
 * the lock of the same packet type first and then acts. One ArenaFlow, set up with the duel's data
 * and result codes, handles season, lobby and joining replies, and ColosseumManager receives what
 * concerns the running match. The way into the lobby is reported by two events, the second of
 * which follows the season's rewards and not the ranking.
 */
using Engine;

/// <summary>The duel's requests, and what its replies do.</summary>
public static class PacketFlow_ArenaPvp
{
    /// <summary>
    /// Built once with the duel's own stored data, match type and expiry code. Only the scene test
    /// is put off, as a lambda, since the scene changes while Flow lives on.
    /// </summary>
    private static readonly ArenaFlow Flow = new(
        UserDataStorage.ArenaPvpInfo, PartyMatchingManager.PartyMatchTypes.ArenaPvp, E_MATCH_CMD.ARENA_PVP_JOIN_REQ,
        E_RESULT.FAILED_ARENA_PVP_MATCHING_EXPIRE, static () => SceneManager.instance.IsArenaPvpScene());

    /// <summary>
    /// Subscribers run after the lock is free, and only for a reply that Flow accepts; a refused
    /// one raises nothing.
    /// </summary>
    public static XAction OnRecv_SC_ArenaPvpPreEnterLobby { get; } = new();

    /// <summary>The last of the messages that answer the way into the lobby.</summary>
    public static XAction OnRecv_SC_ArenaPvpReward { get; } = new();

    /// <summary>Answers one request, with the serials of the rewards that were paid.</summary>
    private static Action<long[]>? OnRecv_SC_ArenaPvpSeasonRewardReceive;

    public static void Send_CS_ArenaPvpPreEnterLobby(long characterNumber)
    {
        // When no packet is granted the method just returns, so a caller that waits for the event
        // has no sign of it.
        if (PacketFlow.LockAndNewPacket<CS_ArenaPvpPreEnterLobby>() is not { } request)
            return;
        request.charNo = characterNumber;
        Send(request);
    }

    /// <summary>
    /// Sent without a lock, so nothing here holds back a second call.
    /// </summary>
    public static void Send_CS_ArenaPvpEnterLobby() => Send(new CS_ArenaPvpEnterLobby { charNo = CharacterManager.instance.SelectedCharacterNumber.Value });

    public static void Send_CS_ArenaPvpRangeRanker(E_ARENA_LEAGUE league, byte rangeBegin, byte rangeEnd)
    {
        if (PacketFlow.LockAndNewPacket<CS_ArenaPvpRangeRanker>() is not { } request)
            return;
        (request.league, request.rangeBegin, request.rangeEnd) = (league, rangeBegin, rangeEnd);
        Send(request);
    }

    /// <summary>
    /// Gathers the serials of the unreceived rewards given for this reason, up to
    /// MAX_RECEIVE_REWARD_SIZE, and keeps onReceived for the reply. Only one callback can wait at a
    /// time, which the lock taken here guards.
    /// </summary>
    public static void Send_CS_ArenaPvpSeasonRewardReceive(long characterNumber, E_ARENA_REWARD_WHY why, Action<long[]> onReceived)
    {
        if (PacketFlow.LockAndNewPacket<CS_ArenaPvpSeasonRewardReceive>() is not { } request)
            return;
        // Comes after the lock on purpose: a call that was turned away must leave the waiting
        // callback alone.
        OnRecv_SC_ArenaPvpSeasonRewardReceive = onReceived;
        request.charNo = characterNumber;
        request.rewardSnArr = [.. UserDataStorage.ArenaPvpInfo.RewardInfo.Value.GetUnreceived(why).Take((int)E_ARENA.MAX_RECEIVE_REWARD_SIZE).Select(static reward => reward.rewardSn)];
        // Counts what is really in the array: if 2 rewards are left to claim and the cap allows
        // them, it is 2; if none are left, it is 0 and the request is sent all the same.
        request.rewardCount = (short)request.rewardSnArr.Length;
        Send(request);
    }

    public static void Send_CS_ArenaPvpJoinNoMatch()
    {
        var controller = ColosseumManager.instance.ArenaPvpModeController;
        // Without a rule the condition is already true, so no lock is requested. That order
        // matters, since a lock taken for a request that is never sent would get no reply to free
        // it.
        if (controller.RuleData is not { } rule || PacketFlow.LockAndNewPacket<CS_ArenaPvpJoinNoMatch>() is not { } request)
            return;
        (request.charNo, request.mapIndex, request.playType) = (CharacterManager.instance.SelectedCharacterNumber.Value, (uint)rule.MapIndex, rule.PlayType);
        Send(request);
    }

    public static void Send_CS_ArenaPvpJoinMatch(long joinKey)
    {
        if (PacketFlow.LockAndNewPacket<CS_ArenaPvpJoinMatch>() is not { } request)
            return;
        // Passed on unchanged; the server's reply comes to Recv_SC_ArenaPvpJoinMatch.
        request.joinKey = joinKey;
        Send(request);
    }

    public static void Recv_SC_ArenaPvpUnknownError(SC_ArenaPvpUnknownError notice) => ArenaFlow.HandleError(notice.eResult);

    public static void Recv_SC_ArenaPvpSeasonRank(SC_ArenaPvpSeasonRank notice) => Flow.OnSeasonRank(notice);

    public static void Recv_SC_ArenaPvpSeasonRecord(SC_ArenaPvpSeasonRecord notice) => Flow.OnSeasonRecord(notice);

    public static void Recv_SC_ArenaPvpSeasonReward(SC_ArenaPvpSeasonReward notice)
    {
        // This is where the duel's way into the lobby ends, so the event is raised here, and only
        // if Flow returns true.
        if (Flow.OnSeasonReward(notice))
            OnRecv_SC_ArenaPvpReward.DoEach();
    }

    public static void Recv_SC_ArenaPvpRangeRanker(SC_ArenaPvpRangeRanker reply)
    {
        // Freed before Flow runs, because the lambda given to it sends this same request and needs
        // a new packet.
        PacketLock<CS_ArenaPvpRangeRanker>.Unlock();
        // The result is not used: no event of the duel depends on the ranking.
        Flow.OnRangeRanker(reply, static league => Send_CS_ArenaPvpRangeRanker(league, 1, (byte)E_ARENA.MAX_RANKING_PAGE_SIZE));
    }

    public static void Recv_SC_ArenaPvpSeasonRewardReceive(SC_ArenaPvpSeasonRewardReceive reply)
    {
        // Freed even if the claim failed, so that the player can try again.
        PacketLock<CS_ArenaPvpSeasonRewardReceive>.Unlock();
        // The field is emptied before the callback runs. It is therefore called once at most, and
        // may itself start the next claim without losing the new callback.
        if (Flow.OnRewardReceived(reply) is { } serials)
            Interlocked.Exchange(ref OnRecv_SC_ArenaPvpSeasonRewardReceive, null)?.Invoke(serials);
    }

    public static void Recv_SC_ArenaPvpSeasonRewardStatus(SC_ArenaPvpSeasonRewardStatus reply)
    {
        // Without success isHaveReward is not read, and the indicator keeps its state.
        if (reply.eResult == E_RESULT.SUCCESSED)
            IndicatorManager.ArenaIndicatorInformation.OnRankRewardNotify(reply.isHaveReward);
    }

    public static void Recv_SC_ArenaPvpSeasonExpired(SC_ArenaPvpSeasonExpired notice)
    {
        // The season's end is processed in any case; the lobby is asked for again only if the
        // duel's screen is there to show it.
        Flow.OnSeasonExpired(notice);
        if (PacketFlow.TryGetScreen<UI_Arena>(out _))
            ColosseumManager.instance.ArenaPvpModeController.AskForLobby();
    }

    public static void Recv_SC_ArenaPvpPreEnterLobby(SC_ArenaPvpPreEnterLobby reply)
    {
        PacketLock<CS_ArenaPvpPreEnterLobby>.Unlock();
        if (Flow.OnPreEnterLobby(reply))
            OnRecv_SC_ArenaPvpPreEnterLobby.DoEach();
    }

    public static void Recv_SC_ArenaPvpJoinNoMatch(SC_ArenaPvpJoinNoMatch reply)
    {
        // Frees the lock of this way of joining only; isMatch then tells the shared OnJoin which
        // reply it has.
        PacketLock<CS_ArenaPvpJoinNoMatch>.Unlock();
        Flow.OnJoin(reply, isMatch: false);
    }

    public static void Recv_SC_ArenaPvpJoinMatch(SC_ArenaPvpJoinMatch reply)
    {
        PacketLock<CS_ArenaPvpJoinMatch>.Unlock();
        Flow.OnJoin(reply, isMatch: true);
    }

    public static void Recv_SC_ArenaPvpJoinMatchTrans(SC_ArenaPvpJoinMatchTrans reply)
    {
        // Has a lock of its own, apart from the two other joining requests.
        PacketLock<CS_ArenaPvpJoinMatchTrans>.Unlock();
        Flow.OnJoinMatchTrans(reply);
    }

    /// <summary>
    /// Only shows progress: the counts go to the matching manager, and no lock is involved.
    /// </summary>
    public static void Recv_SC_ArenaPvpJoinMatchNotify(SC_ArenaPvpJoinMatchNotify notice) =>
        PartyMatchingManager.instance.UpdateMatchUserCount((int)notice.currentCount, (int)notice.goalCount);

    public static void Recv_SC_ArenaPvpRequestReadyEnterScene(SC_ArenaPvpRequestReadyEnterScene request) => ColosseumManager.instance.StartWaitUntilFullLoading();

    public static void Recv_SC_ArenaPvpScoreBoard(SC_ArenaPvpScoreBoard notice) => ColosseumManager.instance.SetScoreInfo(notice.scoreArr);

    public static void Recv_SC_ArenaPvpRoundScore(SC_ArenaPvpRoundScore notice)
    {
        // Set before the round's outcome, so that SetRoundInfo runs with the new scores in place.
        ColosseumManager.instance.SetScoreInfo(notice.scoreArr);
        ColosseumManager.instance.SetRoundInfo(notice.lastWinRealm, notice.isInvalidGame);
    }

    public static void Recv_SC_ArenaPvpPlayerReady(SC_ArenaPvpPlayerReady notice) => ColosseumManager.instance.InitializePlayerHpAndSkill(notice.actorHpArr);

    /// <summary>
    /// The outer conversion runs over the sides, the inner one over each side's fighters, so both
    /// the grouping and the order of the notice are kept.
    /// </summary>
    public static void Recv_SC_ArenaPvpPlayerCharList(SC_ArenaPvpPlayerCharList notice) =>
        ColosseumManager.instance.SetPlayerList(System.Array.ConvertAll(notice.playerCharListArr, static side => System.Array.ConvertAll(side, static fighter => new ArenaPlayerChar(fighter))));

    public static void Recv_SC_ArenaPvpMatchResult(SC_ArenaPvpMatchResult notice)
    {
        // Having left the field is the one result that closes the arena directly, marked as not
        // coming from the player's interface. Any other code goes on to SetMatchResult.
        if (notice.eResult == E_RESULT.FAILED_ARENA_MATCH_RESULT_LEAVE_FIELD)
            ColosseumManager.instance.ExitColosseum(isByUI: false);
        else
            ColosseumManager.instance.SetMatchResult(new(notice));
    }

    public static void Recv_SC_ArenaPvpMatchReward(SC_ArenaPvpMatchReward notice) => ArenaFlow.OnMatchReward(notice);

    /// <summary>
    /// Replaces the opening times for one season index and play type with those the server gives.
    /// </summary>
    public static void Recv_SC_ArenaPvpOpenStatus(SC_ArenaPvpOpenStatus notice) =>
        UserDataStorage.ArenaPvpInfo.Season.SetMatchOpenInfo((int)notice.openSeasonIndex, notice.playType, notice.openServerTime, notice.closeServerTime);

    public static void Recv_SC_ArenaPvpUpdatePrice(SC_ArenaPvpUpdatePrice notice) => ArenaFlow.OnUpdatePrice(notice);

    /// <summary>
    /// Shared handling, with the lambda choosing ArenaPvpLeague as the field to write.
    /// </summary>
    public static void Recv_SC_ArenaPvpLeagueIndexUpdateInHost(SC_ArenaPvpLeagueIndexUpdateInHost notice) =>
        Flow.OnLeagueChanged(notice, E_ARENA_TYPE.PVP, static (character, league) => character.ArenaPvpLeague = league);

    /// <summary>The duel shows nobody's statistics.</summary>
    public static void Recv_SC_ArenaPvpCharPlayResultList(SC_ArenaPvpCharPlayResultList reply) => PacketLock<CS_ArenaPvpCharPlayResultList>.Unlock();

    /// <summary>
    /// The way out for all of this class's packets; it takes no lock, so a sender that needs one
    /// must get it beforehand.
    /// </summary>
    private static void Send(Packet request) => NetworkManager.instance.SendToGameServer(request);
}
