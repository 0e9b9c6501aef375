/// <summary>Requests and replies of the rankings.</summary>
public static class PacketFlow_Rank
{
    /// <summary>After each reply about the own standing.</summary>
    public static XAction RxRankInfo { get; } = new();

    /// <summary>After each reply to a claim, also a refusal.</summary>
    public static XAction RxRankReward { get; } = new();

    /// <summary>What the claim under way should pay.</summary>
    public static List<E_RANK_INDEX> m_LastSendRankIndexList { get; } = [];

    /// <summary>
    /// Takes no lock, unlike the claim below, so a board can be asked for again before the first
    /// reply is in; the later reply then replaces the earlier one.
    /// </summary>
    public static void Send_CS_RankBoard(E_RANK_INDEX rankIndex, E_REALM realm) =>
        NetworkManager.instance.SendToGameServer(new CS_RankBoard { rank_index = rankIndex, realm = realm });

    public static void Send_CS_RankInfo(E_RANK_INDEX rankIndex) => NetworkManager.instance.SendToGameServer(new CS_RankInfo { rank_index = rankIndex });

    public static void Send_CS_TotalRankBoard(E_RANK_INDEX rankIndex, E_RANK_TOTAL_TYPE totalType) =>
        NetworkManager.instance.SendToGameServer(new CS_TotalRankBoard { rankIndex = rankIndex, totalType = totalType });

    /// <param name="rankIndex"><see cref="E_RANK_INDEX.TOTAL"/> claims all that the boards show.</param>
    public static void Send_CS_RankReward(E_RANK_INDEX rankIndex)
    {
        // Without a new packet nothing is sent, and the return comes before the list is touched,
        // so the list of a claim still waiting for its reply survives.
        if (PacketFlow.LockAndNewPacket<CS_RankReward>() is not { } request)
            return;

        var indicator = IndicatorManager.RankIndicatorInformation;
        m_LastSendRankIndexList.Clear();
        // TOTAL is spread out into the daily and weekly rankings that have a reward waiting and a
        // tab on the page, while any other index is listed alone. The request itself still carries
        // TOTAL, so this list is only for the reward screen.
        m_LastSendRankIndexList.AddRange(rankIndex == E_RANK_INDEX.TOTAL
            ? [.. indicator.HasRewardList(RankDataBase.Types.Daily, true), .. indicator.HasRewardList(RankDataBase.Types.Weekly, true)]
            : [rankIndex]);
        request.rank_index = rankIndex;
        NetworkManager.instance.SendToGameServer(request);
    }

    public static void Recv_SC_RankBoard(SC_RankBoard packet)
    {
        UserDataStorage.RankInfo.Board.Value.OnRecv(packet);
        // OnRecv changes the stored object in place and the property keeps the same value, so
        // listeners have to be told explicitly.
        UserDataStorage.RankInfo.Board.NotifyValueChange(ParameterType.None);
    }

    public static void Recv_SC_RankInfo(SC_RankInfo packet)
    {
        UserDataStorage.RankInfo.Detail.Value.OnRecv(packet);
        UserDataStorage.RankInfo.Detail.NotifyValueChange(ParameterType.None);
        RxRankInfo.DoEach();
    }

    public static void Recv_SC_TotalRankBoard(SC_TotalRankBoard packet)
    {
        UserDataStorage.RankInfo.Total.Value.OnRecv(packet);
        UserDataStorage.RankInfo.Total.NotifyValueChange(ParameterType.None);
    }

    public static void Recv_SC_RankReward(SC_RankReward packet)
    {
        // Unlocked before the result is looked at, so a refused claim also frees the way for the
        // next one.
        PacketLock<CS_RankReward>.Unlock();
        if (packet.eResult == E_RESULT.SUCCESSED)
            ShowReward(packet);
        else
            UI_BMessageBox.Show(TextEnum.RankIndicatorInformation_100530.Text(), $"{packet.eResult}");
        // Has to follow ShowReward, which passes this list to the screen. It is emptied after a
        // refusal too, so that no claimed rankings linger.
        m_LastSendRankIndexList.Clear();
        RxRankReward.DoEach();
    }

    public static void Recv_SC_RankRewardNotify(SC_RankRewardNotify packet)
    {
        // The packet carries plain integers and the cast checks nothing; RankIndicatorInformation
        // later drops those that have no row in the ranking table.
        var rankings = Array.ConvertAll(packet.rankIndexs, static index => (E_RANK_INDEX)index);
        IndicatorManager.RankIndicatorInformation.OnRankRewardNotify(rankings);
        IndicatorManager.SeasonEventIndicatorInformation.OnRankRewardNotify(rankings);
    }

    private static void ShowReward(SC_RankReward packet)
    {
        PacketFlow.UpdateRewardInvenResult(packet.rewards);
        // Marks the paid rankings as claimed before the screen opens, so listeners of Detail
        // already see that nothing more waits there.
        UserDataStorage.RankInfo.Detail.Value.OnRecv(packet);
        UserDataStorage.RankInfo.Detail.NotifyValueChange(ParameterType.None);

        var screen = UIManager.instance.GetOrNew<UI_RankReward>();
        screen.Open();
        screen.UpdateView(packet.rankRewardIndexes, packet.adjustDate, m_LastSendRankIndexList);
    }
}
