/// <summary>The requests about the guild's dungeon, and what its replies do.</summary>
public static class PacketFlow_GuildDungeon
{
    /// <summary>
    /// The state that the replies write and the pages and the red dot read. Handlers fill it before
    /// they raise an event, as listeners take their values from here and not from the event.
    /// </summary>
    private static GuildDungeonInformation Info => UserDataStorage.GuildDungeonInfo;

    /// <summary>The members' scores in the run have changed.</summary>
    public static XAction ScoreUpdated { get; } = new();

    /// <summary>The week of the guild was asked for. Raised also when that has failed.</summary>
    public static XAction RxGuildDungeonInfo { get; } = new();
    /// <summary>
    /// Raised after FloorCleared has its new value, for notices other than a change of date.
    /// </summary>
    public static XAction RxGuildDungeonFloorClearedChanged { get; } = new();
    public static XAction RxRewardReceived { get; } = new();
    /// <summary>
    /// Raised when the counters are back at 0 and the new week's times are set. The open dungeon
    /// page answers it by asking for everything again.
    /// </summary>
    public static XAction WeekBegan { get; } = new();

    public static void CS_GuildDungeonInfo() => Send(new CS_GuildDungeonInfo());

    public static void CS_GuildDungeonFieldStateRequest() => Send(new CS_GuildDungeonFieldStateRequest());

    public static void CS_GuildDungeonResultRequest() => Send(new CS_GuildDungeonResultRequest());

    public static void CS_GuildDungeonRewardInfo() => Send(new CS_GuildDungeonRewardInfo());

    public static void CS_GuildDungeonRewardReceive(byte requestFloor)
    {
        // The lock is held until SC_GuildDungeonRewardReceive releases it. If no packet is handed
        // out, nothing is sent.
        if (PacketFlow.LockAndNewPacket<CS_GuildDungeonRewardReceive>() is not { } request)
            return;
        request.floorReward = requestFloor;
        Send(request);
    }

    public static void SC_GuildDungeonInfo(SC_GuildDungeonInfo reply)
    {
        if (reply.eResult == E_RESULT.SUCCESSED)
        {
            (Info.MyGuildDungeonWeekRankInfo, Info.FloorCleared, Info.FloorRewarded, Info.CurrentFloorPoint) = (reply.weekPlayerInfo, reply.floorCleared, reply.floorRewarded, reply.point);
            SetLeague(reply.currentRankingEpochTime, reply.nextRankingEpochTime);
        }
        // Outside the check on purpose: after a failure listeners still refresh, with the values
        // that were there before.
        RxGuildDungeonInfo.DoEach();
    }

    public static void SC_GuildDungeonScoreBoard(SC_GuildDungeonScoreBoard notice) => Apply(notice.fieldState, notice.reaminTime, notice.scoreBoard);

    public static void SC_GuildDungeonFieldStateResponse(SC_GuildDungeonFieldStateResponse reply)
    {
        // A finished run still passes on its state and time, but with an empty score board in
        // place of the reply's. A failed reply changes nothing.
        if (reply.eResult == E_RESULT.SUCCESSED)
            Apply(reply.fieldState, reply.reaminTime, reply.fieldState == FIELD_STATE.GUILD_DUNGEON_FINISH ? [] : reply.scoreBoard);
    }

    /// <summary>The result comes as that of the dungeon.</summary>
    public static void SC_GuildDungeonResultResponse(SC_GuildDungeonResultResponse reply) { }

    public static void SC_GuildDungeonRewardInfo(SC_GuildDungeonRewardInfo reply)
    {
        // Raises no event; an open dungeon page picks the numbers up with its next update, at most
        // about a second later.
        if (reply.eResult == E_RESULT.SUCCESSED)
            (Info.FloorCleared, Info.FloorRewarded) = (reply.floorCleared, reply.floorRewarded);
    }

    public static void SC_GuildDungeonRewardReceive(SC_GuildDungeonRewardReceive reply)
    {
        // Released before the result is looked at, so that a refused request doesn't block the
        // next one.
        PacketLock<CS_GuildDungeonRewardReceive>.Unlock();
        if (reply.eResult != E_RESULT.SUCCESSED)
        {
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE.Text(), ErrorMessageTable.instance.GetDescription(reply.eResult));
            // Fetches the real counters again, since the floor list has already marked the reward
            // as received when it was clicked.
            CS_GuildDungeonInfo();
            return;
        }

        PacketFlow.UpdateRewardInvenResult(reply.rewards);
        UI_RewardItem_Popup.DisplayReward(reply.rewards, 0, null);
        Info.FloorRewarded = reply.floorRewarded;
        RxRewardReceived.DoEach();
    }

    public static void SC_GuildDungeonNotify(SC_GuildDungeonNotify notice)
    {
        // The points belong to the floor being worked on, and both a cleared floor and a new week
        // start another one.
        Info.CurrentFloorPoint = 0;
        if (notice.notify == GuildDungeonNotify.DATE_CHANGED)
        {
            Info.FloorCleared = Info.FloorRewarded = 0;
            SetLeague(notice.currentRankingEpochTime, notice.nextRankingEpochTime);
            WeekBegan.DoEach();
            return;
        }

        Info.FloorCleared = notice.floorCleared;
        RxGuildDungeonFloorClearedChanged.DoEach();
    }

    private static void Apply(FIELD_STATE state, int remainMilliseconds, HostPlayerContextGuildDungeon[] players)
    {
        // The server counts in milliseconds, the field in seconds: 90500 becomes 90.5. State and
        // scores are both set before ScoreUpdated tells the listeners.
        FieldManager.instance.SetGuildDungeonState(state, remainMilliseconds / 1000f);
        FieldManager.instance.GuildDungeonController.UpdateScore(players);
        ScoreUpdated.DoEach();
    }

    private static void SetLeague(int start, int end) => (Info.LeagueStartTime, Info.LeagueEndTime) = (UtilCode.EpochToDateTime(start), UtilCode.EpochToDateTime(end));

    private static void Send(Packet request) => NetworkManager.instance.SendToGameServer(request);
}
