/*
 * Carries the colosseum's traffic with the game server. Most requests get their packet from
 * PacketFlow.LockAndNewPacket and send nothing when it yields null; the reply's handler then calls
 * Unlock for the same packet type before doing its work. Season, lobby and joining replies go to
 * one ArenaFlow set up for the colosseum, while scores, players and results go to
 * ColosseumManager. Screens hear of progress through the two public events, and a reward claim
 * through a callback kept in a static field until its reply arrives.
 */
using Engine;

/// <summary>The colosseum's requests, and what its replies do.</summary>
public static class PacketFlow_ArenaColosseum
{
    /// <summary>
    /// The arguments are evaluated once, when the class is initialised, so Flow keeps the
    /// ArenaColosseumInfo it was given then. The scene test is a lambda because its answer changes
    /// during play and has to be asked for at the moment of use.
    /// </summary>
    private static readonly ArenaFlow Flow = new(
        UserDataStorage.ArenaColosseumInfo, PartyMatchingManager.PartyMatchTypes.ArenaColosseum, E_MATCH_CMD.ARENA_COLOSSEUM_JOIN_REQ,
        E_RESULT.FAILED_ARENA_COLOSSEUM_MATCHING_EXPIRE, static () => SceneManager.instance.IsArenaColosseumScene());

    /// <summary>
    /// Raised after the lock is released, and only if Flow accepts the reply, so a subscriber may
    /// send further requests straight away.
    /// </summary>
    public static XAction OnRecv_SC_ArenaColosseumPreEnterLobby { get; } = new();

    /// <summary>The last of the messages that answer the way into the lobby.</summary>
    public static XAction OnRecv_SC_ArenaColosseumRangeRanker { get; } = new();

    /// <summary>Answers one request, with the serials of the rewards that were paid.</summary>
    private static Action<long[]>? OnRecv_SC_ArenaColosseumSeasonRewardReceive;

    public static void Send_CS_ArenaColosseumPreEnterLobby(long characterNumber)
    {
        // Null means that no packet was granted. The call then ends quietly, and the caller is not
        // told that nothing was sent.
        if (PacketFlow.LockAndNewPacket<CS_ArenaColosseumPreEnterLobby>() is not { } request)
            return;
        request.charNo = characterNumber;
        Send(request);
    }

    /// <summary>
    /// Takes no lock, so each call sends a packet, for the character that is selected at that
    /// moment.
    /// </summary>
    public static void Send_CS_ArenaColosseumEnterLobby() => Send(new CS_ArenaColosseumEnterLobby { charNo = CharacterManager.instance.SelectedCharacterNumber.Value });

    /// <summary>
    /// Asks for one stretch of a league's ranking. Both bounds are bytes, so no rank above 255 can
    /// be asked for.
    /// </summary>
    public static void Send_CS_ArenaColosseumRangeRanker(E_ARENA_LEAGUE league, byte rangeBegin, byte rangeEnd)
    {
        if (PacketFlow.LockAndNewPacket<CS_ArenaColosseumRangeRanker>() is not { } request)
            return;
        (request.league, request.rangeBegin, request.rangeEnd) = (league, rangeBegin, rangeEnd);
        Send(request);
    }

    /// <summary>
    /// Claims the unreceived rewards of one kind, at most MAX_RECEIVE_REWARD_SIZE of them; what
    /// lies beyond that needs another call after the reply. With nothing to claim, the request
    /// still goes out, with an empty array and a count of 0.
    /// </summary>
    public static void Send_CS_ArenaColosseumSeasonRewardReceive(long characterNumber, E_ARENA_REWARD_WHY why, Action<long[]> onReceived)
    {
        if (PacketFlow.LockAndNewPacket<CS_ArenaColosseumSeasonRewardReceive>() is not { } request)
            return;
        // Stored only after the packet is granted, so a refused call cannot replace the callback
        // of a claim that is still waiting.
        OnRecv_SC_ArenaColosseumSeasonRewardReceive = onReceived;
        request.charNo = characterNumber;
        request.rewardSnArr = [.. UserDataStorage.ArenaColosseumInfo.RewardInfo.Value.GetUnreceived(why).Take((int)E_ARENA.MAX_RECEIVE_REWARD_SIZE).Select(static reward => reward.rewardSn)];
        // Taken from the finished array, after the cap, so that count and contents agree.
        request.rewardCount = (short)request.rewardSnArr.Length;
        Send(request);
    }

    public static void Send_CS_ArenaColosseumJoinNoMatch()
    {
        var controller = ColosseumManager.instance.ArenaColosseumModeController;
        // The rule is tested first, and || stops there if it is missing. In the other order, a
        // missing rule would leave the lock taken with no request sent, and so no reply to release
        // it.
        if (controller.RuleData is not { } rule || PacketFlow.LockAndNewPacket<CS_ArenaColosseumJoinNoMatch>() is not { } request)
            return;
        (request.charNo, request.mapIndex, request.playType) = (CharacterManager.instance.SelectedCharacterNumber.Value, (uint)rule.MapIndex, rule.PlayType);
        Send(request);
    }

    /// <summary>
    /// Needs no rule, unlike joining without a match: the key is all that the request carries.
    /// </summary>
    public static void Send_CS_ArenaColosseumJoinMatch(long joinKey)
    {
        if (PacketFlow.LockAndNewPacket<CS_ArenaColosseumJoinMatch>() is not { } request)
            return;
        request.joinKey = joinKey;
        Send(request);
    }

    /// <param name="place">A point of the radar, which is the same on everybody's.</param>
    public static void Send_CS_ArenaColosseumPosActionCmd(ArenaPosActionCmdType command, System.Numerics.Vector3 place)
    {
        // Held until the server's answer comes, so pings go out one at a time.
        if (PacketFlow.LockAndNewPacket<CS_ArenaColosseumPosActionCmd>() is not { } request)
            return;
        (request.actionCmd, request.actionPos) = (command, UtilCode.Vector3ToPos3D(place));
        Send(request);
    }

    /// <summary>The player aims at somebody else.</summary>
    public static void Send_CS_ArenaColosseumTargetingCount(uint targetActorId, uint unTargetActorId, ArenaTargetingStatusType status) =>
        Send(new CS_ArenaColosseumTargetingCount { targetActorId = targetActorId, unTargetActorId = unTargetActorId, status = status });

    /// <summary>
    /// The statistics come back in Recv_SC_ArenaColosseumCharPlayResultList, which releases the
    /// lock and hands them to the controller.
    /// </summary>
    public static void Send_CS_ArenaColosseumCharPlayResultList()
    {
        if (PacketFlow.LockAndNewPacket<CS_ArenaColosseumCharPlayResultList>() is { } request)
            Send(request);
    }

    /// <summary>
    /// Goes to a static method of ArenaFlow, so it touches nothing that Flow holds.
    /// </summary>
    public static void Recv_SC_ArenaColosseumUnknownError(SC_ArenaColosseumUnknownError notice) => ArenaFlow.HandleError(notice.eResult);

    public static void Recv_SC_ArenaColosseumSeasonRank(SC_ArenaColosseumSeasonRank notice) => Flow.OnSeasonRank(notice);

    public static void Recv_SC_ArenaColosseumSeasonRecord(SC_ArenaColosseumSeasonRecord notice) => Flow.OnSeasonRecord(notice);

    public static void Recv_SC_ArenaColosseumSeasonReward(SC_ArenaColosseumSeasonReward notice) => Flow.OnSeasonReward(notice);

    public static void Recv_SC_ArenaColosseumRangeRanker(SC_ArenaColosseumRangeRanker reply)
    {
        // Must come first: the lambda below may send the same kind of request again, for which the
        // lock has to be free.
        PacketLock<CS_ArenaColosseumRangeRanker>.Unlock();
        // Flow may use the lambda to ask for the first page of a league, from rank 1 to
        // MAX_RANKING_PAGE_SIZE. The event is raised only when Flow returns true.
        if (Flow.OnRangeRanker(reply, static league => Send_CS_ArenaColosseumRangeRanker(league, 1, (byte)E_ARENA.MAX_RANKING_PAGE_SIZE)))
            OnRecv_SC_ArenaColosseumRangeRanker.DoEach();
    }

    public static void Recv_SC_ArenaColosseumSeasonRewardReceive(SC_ArenaColosseumSeasonRewardReceive reply)
    {
        PacketLock<CS_ArenaColosseumSeasonRewardReceive>.Unlock();
        // Exchange takes the callback out and clears the field in one step before the call, so it
        // runs once at most, and a new claim made inside it is not wiped afterwards. If Flow
        // returns null, the callback stays where it is until the next granted claim overwrites it.
        if (Flow.OnRewardReceived(reply) is { } serials)
            Interlocked.Exchange(ref OnRecv_SC_ArenaColosseumSeasonRewardReceive, null)?.Invoke(serials);
    }

    public static void Recv_SC_ArenaColosseumSeasonRewardStatus(SC_ArenaColosseumSeasonRewardStatus reply)
    {
        // A failed answer leaves the indicator as it was instead of clearing it.
        if (reply.eResult == E_RESULT.SUCCESSED)
            IndicatorManager.ColosseumIndicatorInformation.OnRankRewardNotify(reply.isHaveReward);
    }

    public static void Recv_SC_ArenaColosseumSeasonExpired(SC_ArenaColosseumSeasonExpired notice)
    {
        // Flow deals with the ended season before the lobby is asked for again, and that is done
        // only while the colosseum's screen is open.
        Flow.OnSeasonExpired(notice);
        if (PacketFlow.TryGetScreen<UI_Colosseum>(out _))
            ColosseumManager.instance.ArenaColosseumModeController.AskForLobby();
    }

    public static void Recv_SC_ArenaColosseumPreEnterLobby(SC_ArenaColosseumPreEnterLobby reply)
    {
        PacketLock<CS_ArenaColosseumPreEnterLobby>.Unlock();
        if (Flow.OnPreEnterLobby(reply))
            OnRecv_SC_ArenaColosseumPreEnterLobby.DoEach();
    }

    public static void Recv_SC_ArenaColosseumJoinNoMatch(SC_ArenaColosseumJoinNoMatch reply)
    {
        // Each way of joining has its own lock; the replies share OnJoin, which tells them apart
        // by isMatch.
        PacketLock<CS_ArenaColosseumJoinNoMatch>.Unlock();
        Flow.OnJoin(reply, isMatch: false);
    }

    public static void Recv_SC_ArenaColosseumJoinMatch(SC_ArenaColosseumJoinMatch reply)
    {
        PacketLock<CS_ArenaColosseumJoinMatch>.Unlock();
        Flow.OnJoin(reply, isMatch: true);
    }

    public static void Recv_SC_ArenaColosseumJoinMatchTrans(SC_ArenaColosseumJoinMatchTrans reply)
    {
        // This lock belongs to JoinMatchTrans; that of JoinMatch stays as it is until its own
        // reply.
        PacketLock<CS_ArenaColosseumJoinMatchTrans>.Unlock();
        Flow.OnJoinMatchTrans(reply);
    }

    public static void Recv_SC_ArenaColosseumJoinMatchNotify(SC_ArenaColosseumJoinMatchNotify notice) =>
        PartyMatchingManager.instance.UpdateMatchUserCount((int)notice.currentCount, (int)notice.goalCount);

    /// <summary>
    /// Nothing is read from the packet: its arrival alone starts the wait for loading.
    /// </summary>
    public static void Recv_SC_ArenaColosseumRequestReadyEnterScene(SC_ArenaColosseumRequestReadyEnterScene request) => ColosseumManager.instance.StartWaitUntilFullLoading();

    public static void Recv_SC_ArenaColosseumScoreBoard(SC_ArenaColosseumScoreBoard notice) => ColosseumManager.instance.SetScoreInfo(notice.scoreArr);

    public static void Recv_SC_ArenaColosseumRoundScore(SC_ArenaColosseumRoundScore notice)
    {
        // The scores go in first, so they are already up to date when the round's outcome is set.
        ColosseumManager.instance.SetScoreInfo(notice.scoreArr);
        ColosseumManager.instance.SetRoundInfo(notice.lastWinRealm, notice.isInvalidGame);
    }

    public static void Recv_SC_ArenaColosseumPlayerReady(SC_ArenaColosseumPlayerReady notice) => ColosseumManager.instance.InitializePlayerHpAndSkill(notice.actorHpArr);

    /// <summary>
    /// Converts side by side and fighter by fighter, keeping order and lengths: sides of 3 and 2
    /// fighters become arrays of 3 and 2. An empty side stays an empty array.
    /// </summary>
    public static void Recv_SC_ArenaColosseumPlayerCharList(SC_ArenaColosseumPlayerCharList notice) =>
        ColosseumManager.instance.SetPlayerList(System.Array.ConvertAll(notice.playerCharListArr, static side => System.Array.ConvertAll(side, static fighter => new ArenaPlayerChar(fighter))));

    public static void Recv_SC_ArenaColosseumMatchResult(SC_ArenaColosseumMatchResult notice)
    {
        // Only this code leaves the colosseum without a result; every other one, failures
        // included, is passed on as a match result. CalledGame is null unless the match was
        // called, and otherwise holds the Tarsk score first and the Hollin score second.
        if (notice.eResult == E_RESULT.FAILED_ARENA_MATCH_RESULT_LEAVE_FIELD)
            ColosseumManager.instance.ExitColosseum(isByUI: false);
        else
            ColosseumManager.instance.SetMatchResult(new(notice) { CalledGame = notice.isCalledGame ? (notice.calledGameTarskScore, notice.calledGameHollinScore) : null });
    }

    public static void Recv_SC_ArenaColosseumMatchReward(SC_ArenaColosseumMatchReward notice) => ArenaFlow.OnMatchReward(notice);

    /// <summary>
    /// Writes straight to the stored season, with no check of the current scene or screen.
    /// </summary>
    public static void Recv_SC_ArenaColosseumOpenStatus(SC_ArenaColosseumOpenStatus notice) =>
        UserDataStorage.ArenaColosseumInfo.Season.SetMatchOpenInfo((int)notice.openSeasonIndex, notice.playType, notice.openServerTime, notice.closeServerTime);

    public static void Recv_SC_ArenaColosseumUpdatePrice(SC_ArenaColosseumUpdatePrice notice) => ArenaFlow.OnUpdatePrice(notice);

    /// <summary>
    /// The lambda names the one league field that belongs to the colosseum, so that the shared flow
    /// can update a character without knowing which arena it serves.
    /// </summary>
    public static void Recv_SC_ArenaColosseumLeagueIndexUpdateInHost(SC_ArenaColosseumLeagueIndexUpdateInHost notice) =>
        Flow.OnLeagueChanged(notice, E_ARENA_TYPE.COLOSSEUM, static (character, league) => character.ArenaColosseumLeague = league);

    public static void Recv_SC_ArenaColosseumCharPlayResultList(SC_ArenaColosseumCharPlayResultList reply)
    {
        PacketLock<CS_ArenaColosseumCharPlayResultList>.Unlock();
        Controller.SetCharacterPlayResultInfo(reply.resultArr);
    }

    public static void Recv_SC_ArenaColosseumPosActionCmd(SC_ArenaColosseumPosActionCmd notice)
    {
        // Released whatever the result, or a refused ping would block those after it. The ping is
        // drawn here from the server's data, not when it is sent, so a refused one never appears.
        PacketLock<CS_ArenaColosseumPosActionCmd>.Unlock();
        if (notice.result == E_RESULT.SUCCESSED)
            Controller.ShowPingCommand(notice.actionCmd, notice.actionPos.ToVector3());
    }

    /// <summary>
    /// Releases no lock, because the request of the same name takes none.
    /// </summary>
    public static void Recv_SC_ArenaColosseumTargetingCount(SC_ArenaColosseumTargetingCount notice) => Controller.SetTargetingCountInfo(notice.targetArr);

    /// <summary>
    /// Looked up on each use instead of being kept, so a controller that has been replaced is not
    /// used by mistake.
    /// </summary>
    private static ArenaColosseumModeController Controller => ColosseumManager.instance.ArenaColosseumModeController;

    private static void Send(Packet request) => NetworkManager.instance.SendToGameServer(request);
}
