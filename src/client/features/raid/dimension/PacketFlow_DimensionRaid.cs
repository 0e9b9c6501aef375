/// <summary>The dimension raid's requests, and what its replies do. The way into a run is the party play's.</summary>
public static class PacketFlow_DimensionRaid
{
    /// <summary>
    /// Raised for failed replies as well, so a listener has to check the result and whether the
    /// rule is the one it asked for.
    /// </summary>
    public static XAction<SC_DimensionRaidRankingRecord> OnDimensionRaidRank { get; } = new();
    public static XAction<SC_DimensionRaidPersonalRecord> OnDimensionRaidRecord { get; } = new();
    /// <summary>
    /// Raised by ShowDetail for successful replies only, and alike for ranked and personal runs.
    /// </summary>
    public static XAction<DimensionRaidRecord> OnDimensionRaidClearRecordDetail { get; } = new();

    private static PartyPlayManager Play => PartyPlayManager.instance;

    public static void CS_DimensionRaidJoin(uint hostIndex, long joinKey, bool isReconnect)
    {
        // No packet means that nothing is sent and the call ends quietly. The lock taken here is
        // released by Recv_SC_DimensionRaidJoin.
        if (PacketFlow.LockAndNewPacket<CS_DimensionRaidJoin>() is not { } request)
            return;
        (request.hostIndex, request.joinKey, request.isReconnect) = (hostIndex, joinKey, isReconnect);
        Send(request);
    }

    /// <summary>
    /// Takes no lock, so nothing has to be unlocked for it and it may be sent while a join is still
    /// unanswered.
    /// </summary>
    public static void CS_DimensionRaidInviteCancel(uint hostIndex, int gameServerIndex) =>
        Send(new CS_DimensionRaidInviteCancel { hostIndex = hostIndex, gameServerIndex = gameServerIndex });

    public static void CS_DimensionRaidRankingRecord(int ruleIndex)
    {
        // The lock belongs to the packet type, so this request and the personal one can be under
        // way together, as the ranking popup needs when it sends both in a row.
        if (PacketFlow.LockAndNewPacket<CS_DimensionRaidRankingRecord>() is not { } request)
            return;
        request.ruleIndex = ruleIndex;
        Send(request);
    }

    public static void CS_DimensionRaidPersonalRecord(int ruleIndex)
    {
        // Released by Recv_SC_DimensionRaidPersonalRecord; a request type that locks needs its
        // unlock in the matching Recv method, or later calls would be held back.
        if (PacketFlow.LockAndNewPacket<CS_DimensionRaidPersonalRecord>() is not { } request)
            return;
        request.ruleIndex = ruleIndex;
        Send(request);
    }

    /// <summary>
    /// Sent without a lock, like the personal one below; the replies to both end in ShowDetail.
    /// </summary>
    public static void CS_DimensionRaidRankingRecordDetail(int ruleIndex, long key) => Send(new CS_DimensionRaidRankingRecordDetail { ruleIndex = ruleIndex, uniqKey = key });

    public static void CS_DimensionRaidPersonalRecordDetail(int ruleIndex, long key) => Send(new CS_DimensionRaidPersonalRecordDetail { ruleIndex = ruleIndex, uniqKey = key });

    public static void Recv_SC_DimensionRaidMatchingStart(SC_DimensionRaidMatchingStart notice) => Play.SC_DimensionRaidMatchingStart();

    public static void Recv_SC_DimensionRaidMatchingResult(SC_DimensionRaidMatchingResult notice) => Play.SC_DimensionRaidMatchingResult(notice);

    public static void Recv_SC_DimensionRaidInvite(SC_DimensionRaidInvite notice) => Play.SC_DimensionRaidInvite(notice);

    public static void Recv_SC_DimensionRaidJoin(SC_DimensionRaidJoin reply)
    {
        // Unlocked before the reply is looked at and whatever its result, so that a refused join
        // can be tried again.
        PacketLock<CS_DimensionRaidJoin>.Unlock();
        Play.SC_DimensionRaidJoin(reply);
    }

    public static void Recv_SC_DimensionRaidPlayResult(SC_DimensionRaidPlayResult notice) => Play.SC_DimensionRaidPlayResult(notice);

    public static void Recv_SC_DimensionRaidStatusNotify(SC_DimensionRaidStatusNotify notice) => Play.SC_DimensionRaidPlayStatusNotify(notice);

    public static void Recv_SC_DimensionRaidReward(SC_DimensionRaidReward notice)
    {
        // A failed reward is dropped without a message, and neither the party play nor the
        // inventory hears of it.
        if (notice.result != E_RESULT.SUCCESSED)
            return;
        Play.SC_DimensionRaidPlayReward(notice);
        PacketFlow.UpdateRewardInvenResult(notice.rewards);
    }

    public static void Recv_SC_DimensionRaidPlayInfo(SC_DimensionRaidPlayInfo notice)
    {
        // The record goes in before the indicator is refreshed; the other way round, an indicator
        // that depends on the record would show the state before this notice.
        DimensionRaidManager.instance.UpdatePlayRecord(notice);
        IndicatorManager.DimensionRaidIndicatorInformation.UpdateIndicatorState();
    }

    public static void Recv_SC_DimensionRaidRankingRecord(SC_DimensionRaidRankingRecord reply)
    {
        // Unlocked before the listeners run, so that one of them may send the next request at
        // once.
        PacketLock<CS_DimensionRaidRankingRecord>.Unlock();
        OnDimensionRaidRank.DoEach(reply);
    }

    public static void Recv_SC_DimensionRaidPersonalRecord(SC_DimensionRaidPersonalRecord reply)
    {
        PacketLock<CS_DimensionRaidPersonalRecord>.Unlock();
        OnDimensionRaidRecord.DoEach(reply);
    }

    public static void Recv_SC_DimensionRaidRankingRecordDetail(SC_DimensionRaidRankingRecordDetail reply) => ShowDetail(reply.result, reply.detailInfo);

    public static void Recv_SC_DimensionRaidPersonalRecordDetail(SC_DimensionRaidPersonalRecordDetail reply) => ShowDetail(reply.result, reply.detailInfo);

    /// <summary>A record may have left the lists while they were on the screen.</summary>
    private static void ShowDetail(E_RESULT result, DimensionRaidRecord record)
    {
        if (result == E_RESULT.SUCCESSED)
        {
            OnDimensionRaidClearRecordDetail.DoEach(record);
            return;
        }
        // The detail popup is opened by the click, before the reply is there. On failure it has
        // nothing to show, so it is removed and the error text takes its place.
        UIManager.instance.Delete<UI_DimensionRaidRank_DetailView>();
        UI_SystemMessage.Show(ErrorMessageTable.instance.GetDescription(result));
    }

    private static void Send(Packet request) => NetworkManager.instance.SendToGameServer(request);
}
