/*
 * Shows one season's ranking and decides which of two rewards its single button claims.
 * UpdateSubTypeTabBySeasonEventIndex stores the season and the previous ranking, then narrows the
 * list to that season's. UpdateView also asks the server for the previous ranking, and
 * UpdateDetailView turns the details into two flags that OnClickRewardReceving reads. The shown
 * season's own reward goes first. The popup classes below list the rewards and light the row that
 * covers the player's place.
 */
using Engine;

/// <summary>The ranking of one season. While the reward of the season before waits, its button claims that.</summary>
public sealed class UI_SeasonRankingBoard : UI_RankingBoard
{
    /// <summary>
    /// Read by UpdateDetailView to find the dates between which the reward can be claimed.
    /// </summary>
    private int m_CurrentSeasonIndex;
    /// <summary>
    /// Null when there is no previous season; then neither its details nor its reward are
    /// requested.
    /// </summary>
    private E_RANK_INDEX? m_PrevRankIndex;
    /// <summary>
    /// Set only while the shown season's own reward can't be claimed, so the two claims don't
    /// compete for the button.
    /// </summary>
    private bool m_CanBeforeRecvRankReward;

    public Label m_RewardRecevingOnText, m_RewardRecevingOffText;

    private static bool HasRewards(E_RANK_INDEX ranking) => RankRewardDataTable.instance.ContainsKey(ranking);

    public void UpdateSubTypeTabBySeasonEventIndex(E_REALM realm, RankDataBase.Types type, int seasonIndex)
    {
        // An unknown season leaves the board as it is. Otherwise the fields are stored before the
        // updates below, because UpdateView and UpdateDetailView depend on them.
        if (SeasonEventDataTable.instance.GetDataFromPool(seasonIndex) is not { } season)
            return;

        m_CurrentSeasonIndex = season.Index;
        m_PrevRankIndex = SeasonEventManager.instance.GetPrevSeasonDataByCurrentTIme()?.EventRankIndex;
        UpdateSubTypeTab(realm, type);
        // Replaces the wider list that UpdateSubTypeTab has just set, so this call has to come
        // after it.
        SetRankings(RankingsOf(realm, type).Where(row => row.RankIndex == season.EventRankIndex));
        OnRankingSubTypeTabSelected(0);
    }

    public override void UpdateSubTypeTab(E_REALM realm, RankDataBase.Types type)
    {
        base.UpdateSubTypeTab(realm, type);
        // Withdraws the previous season's claim until UpdateDetailView has judged it again for the
        // new realm.
        m_CanBeforeRecvRankReward = false;
        SetRankings(RankingsOf(realm, type).Where(static row => row.RankIndex is >= E_RANK_INDEX.EVENT_RANK_NONE and <= E_RANK_INDEX.EVENT_RANK_MAX));
    }

    public override void UpdateView()
    {
        base.UpdateView();
        // UpdateDetailView needs the details of two rankings, so the previous one is requested as
        // well.
        if (m_PrevRankIndex is { } previous)
            PacketFlow_Rank.Send_CS_RankInfo(previous);
    }

    public override void OnClickRewardReceving()
    {
        // The previous reward is claimed only when the shown ranking has none to claim; any other
        // click goes to the base class.
        if (!m_CanRecvRankReward && m_CanBeforeRecvRankReward && m_PrevRankIndex is { } previous)
            PacketFlow_Rank.Send_CS_RankReward(previous);
        else
            base.OnClickRewardReceving();
    }

    public void SetRecvButtonText(string buttontext) => (m_RewardRecevingOnText.Text, m_RewardRecevingOffText.Text) = (buttontext, buttontext);

    protected override void UpdateDetailView(RankInformation.RankDetailInfo details)
    {
        base.UpdateDetailView(details);
        // Judges the shown ranking first. It needs a reward row, the server's permission and a
        // time within the season's reward dates, both ends included. Without details for the
        // ranking, m_CanRecvRankReward keeps its value.
        if (CurrentRankData is { RankIndex: var ranking } && details.Get(ranking) is { } detail)
        {
            var now = InGameEventInformation.Now;
            m_CanRecvRankReward = HasRewards(ranking) && detail.CanReceiveReward
                && SeasonEventDataTable.instance.GetDataFromPool(m_CurrentSeasonIndex) is { } season && season.m_RewardStartDate <= now && now <= season.m_RewardEndDate;
            ShowClaim(m_CanRecvRankReward);
        }

        // Judges the previous ranking second, from the flag set above, and only on the player's
        // own realm. If the shown reward is closed and the previous one is open, the button gets
        // the RANK_04 text and claims the previous one.
        m_CanBeforeRecvRankReward = !m_CanRecvRankReward && IsMyRealm && m_PrevRankIndex is { } previous && HasRewards(previous) && details.Get(previous) is { CanReceiveReward: true };
        SetRecvButtonText((m_CanBeforeRecvRankReward ? TextEnum.UI_SEASON_EVENT_RANK_04 : TextEnum.UI_SEASON_EVENT_RANK_05).Text());
        if (!m_CanBeforeRecvRankReward)
            return;
        // The first step may have shown the button as not claimable, so it is switched back on for
        // the previous reward.
        m_Button_Reward.Active = true;
        ShowClaim(true);
    }

    /// <summary>
    /// A row with realm 0 belongs to every realm: realm 2 gets the rows marked 0 or 2. Rows with
    /// ShowRankBoard of 0 or less are left out.
    /// </summary>
    private static IEnumerable<RankData> RankingsOf(E_REALM realm, RankDataBase.Types type) =>
        RankDataTable.instance.Get(type).Where(row => (row.RankRealm == 0 || row.RankRealm == (int)realm) && row.ShowRankBoard > 0);

    private void ShowClaim(bool canReceive)
    {
        m_btnRewardReceivingOn.ShowIf(canReceive);
        m_btnRewardReceivingOff.ShowIf(!canReceive);
    }
}

/// <summary>What each place of a season's ranking is paid, with the player's own lit.</summary>
public sealed class UI_EventRankReward_Popup : UI_RankRewardInfoPopup
{
    public override void OnAwake()
    {
        base.OnAwake();
        UserDataStorage.LinkToContentsInfo.Value.AddDeletePopupList(this);
    }

    protected override void WhenDestroyed() => UserDataStorage.LinkToContentsInfo.Value.RemoveDeletePopupList(this);
}

/// <summary>
/// Clears the grade text after the base class has run, so nothing it wrote there remains, and
/// lights the row of the player's own place.
/// </summary>
public sealed class UI_EventRankReward_Popup_Item : UI_RankRewardInfoPopupItem
{
    public Image m_FocusImage;

    public override void UpdateView(RankRewardData rankRewardData, int order)
    {
        base.UpdateView(rankRewardData, order);
        m_txtGrade.Text = "";
    }

    public override void UpdatePackageView(RankRewardData rankRewardData)
    {
        base.UpdatePackageView(rankRewardData);
        // A player without details or with rank 0 gets no light. Otherwise the first reward row
        // that covers the rank and percentage is compared with this one, so if two rows cover rank
        // 5, only the first is lit.
        m_FocusImage.ShowIf(UserDataStorage.RankInfo.Detail.Value.Get(rankRewardData.RankIndex) is { RankScore.Rank: > 0 and var rank } detail
            && RankRewardDataTable.instance.GetByRankIndex(rankRewardData.RankIndex).FirstOrDefault(row => row.Covers(rank, detail.RankPercent)) == rankRewardData);
    }
}
