/*
 * Adds to the ranking board a button that jumps between the player's own guild and the top, the
 * choice of the season bundle named in the heading, and the bundle's reward. A jump is either done
 * at once, if the row is loaded, or noted in m_isShowRanking and carried out by RequestRank when
 * the page arrives. FindBundle makes a first guess at the bundle from the calendar, and a positive
 * index in the war data later replaces it.
 */
using Engine;

/// <summary>The ranking of the seasons that go on, and the reward for the last ones.</summary>
[PlainTemplate(false)]
public sealed class UI_GuildWarBoard_Rank : GuildWarRankBoard
{
    /// <summary>What the button leads to.</summary>
    public enum SHOW_RANK
    {
        TOTAL = 0,
        MINE = 1,
    }

    private static readonly TimeSpan TimeToSettle = TimeSpan.FromMinutes(2);

    /// <summary>
    /// Names the target of the next press, not what is shown: MINE while the list is at the top,
    /// TOTAL after a jump to the own guild.
    /// </summary>
    private SHOW_RANK m_eShowRank = SHOW_RANK.MINE;

    /// <summary>The list is to jump when the next page has come.</summary>
    private bool m_isShowRanking;
    /// <summary>
    /// A moment on Clock.RealTime, like the search's, but for the own-rank button.
    /// </summary>
    private float m_fRefreshRemainTime;
    private int m_viewSeasonBundleIndex = 1;

    public SceneObject m_myRankLimit;
    public Label m_myRankRemainTime;
    public Button m_myRankBtnLimit;
    public Label m_textRanking;

    /// <summary>How many seasons.</summary>
    public Label m_seasonRange;
    public Button m_seasonBundleReward;
    public SceneObject m_rewardIndicator;
    public SceneObject m_myGuildRankInfo;

    /// <summary>For who has no guild.</summary>
    public SceneObject m_myGuildRankInfo_Disable;

    protected override GuildWarRankPages Pages => War.Ranking;
    protected override GuildWarSeasonBundleRankInfo OwnEntry => War.GuildWarSeasonBundleRank;

    /// <summary>To the player's own guild, and from there back to the first.</summary>
    public void OnShowRanking()
    {
        m_searchGuildInput.Text = "";
        if (m_eShowRank == SHOW_RANK.TOTAL)
        {
            (m_eShowRank, m_isShowRanking) = (SHOW_RANK.MINE, true);
            Begin();
        }
        else if (War.GetMineGuildIndex(Guild.Guild.guildNo) is >= 0 and var row)
        {
            m_eShowRank = SHOW_RANK.TOTAL;
            m_scrollViewTemplate.Ensure(row, true);
        }
        else
        {
            // The own guild is not among the loaded entries, so the jump must wait:
            // OnGuildSearchMine sets TOTAL if something was found, and RequestRank scrolls to the
            // row if it finds TOTAL set.
            m_isShowRanking = true;
            War.RequestGuildWarSeasonBundleRankMine();
        }
        UpdateView();
        m_fRefreshRemainTime = (float)Clock.RealTime + GuildManager.REFRESH_REMAIN_TIME;
        UpdateRemainButton();
    }

    public void OnRankRward() => PacketFlow_Guild.Send_CS_GuildWarRewardReceive(GuildWarRewardType.SEASON_BUNDLE);

    public void OnRankRwardInfo() => UIManager.instance.GetOrNew<UI_GuildWarRankReward_Popup>().UpdateView(UI_GuildWarRankReward_Popup.REWARD_TYPE.RANK);

    public void CheckReward() => (m_seasonBundleReward.Interactable, m_rewardIndicator.Active) = (War.RankReward, War.RankReward);

    public override void UpdateRemainButton()
    {
        base.UpdateRemainButton();
        // Without a guild UpdateView hides the button, so there is no countdown to draw.
        if (Guild.IsJoinedGuild())
            GuildManager.UpdateRemainTime(m_fRefreshRemainTime, m_myRankLimit, m_myRankRemainTime, m_myRankBtnLimit);
    }

    protected override void Request(int page) => War.RequestGuildWarSeasonBundleRank(page);

    protected override void Search(string guildName) => PacketFlow_Guild.Send_CS_GuildWarSeasonBundleRankSearch(guildName);

    protected override void UpdateView()
    {
        base.UpdateView();
        var isJoined = Guild.IsJoinedGuild();
        (m_myGuildRankInfo.Active, m_myGuildRankInfo_Disable.Active, m_myRankBtnLimit.Owner.Active) = (isJoined, !isJoined, isJoined);

        var bundle = Bundles.GetData(m_viewSeasonBundleIndex);
        m_seasonPage.Text = SeasonsOf(bundle);
        // Both ends count: seasons 4 to 6 give 6 - 4 + 1 = 3.
        m_seasonRange.Text = bundle is null ? "" : TextEnum.GUILDWAR_UI_11.Text(bundle.MaxValue - bundle.MinValue + 1);
        m_textRanking.Text = (m_eShowRank == SHOW_RANK.MINE ? TextEnum.GUILD_RANK_04 : TextEnum.GUILD_RANK_05).Text();
        CheckReward();
    }

    protected override void WhenEnabled()
    {
        (m_eShowRank, m_isShowRanking) = (SHOW_RANK.MINE, false);
        War.UpdateReward();
        // Comes before base.WhenEnabled, whose binding draws the view with the bundle index found
        // here.
        FindBundle();
        base.WhenEnabled();
        WhileShown.Add(GuildManager.OnGuildRankRequest, RequestRank);
        WhileShown.Add(GuildManager.OnGuildSearchMine, OnGuildSearchMine);
        WhileShown.Add(GuildManager.OnGuildRewardUpdate, CheckReward);
        PacketFlow_Guild.Send_CS_GuildSubContentInfo();
    }

    /// <summary>Until the first war of new seasons is over, the ranking is still that of the last ones.</summary>
    private void FindBundle()
    {
        var present = Bundles.GetDataBySeason(War.CurSeasonIndex)?.SeasonBundle ?? Bundles.GetLastSeasonBundle();
        var first = Bundles.GetFirstSeason(present);
        if (Seasons.GetData(first) is not { } season)
            return;

        var inning = GuildWarTimeTableDataTable.instance.GetData(first, 1, 1);
        var rule = inning is null ? null : GuildWarRuleDataTable.instance.GetData(inning.RuleIndex);
        // New while its start lies ahead or its first war, with two minutes added, is not over: a
        // match starting at 20:00 with 1800 total seconds keeps the previous bundle until 20:32.
        // If the inning or its rule is missing, the start date alone decides.
        var isNew = season.SeasonStartDate > Now || (inning is not null && rule is not null && inning.MatchStartDate.AddSeconds(rule.TotalSeconds) + TimeToSettle > Now);
        m_viewSeasonBundleIndex = isNew ? present - 1 : present;
    }

    private void OnGuildSearchMine(int listCount)
    {
        if (listCount > 0)
            m_eShowRank = SHOW_RANK.TOTAL;
    }

    private void RequestRank(int page)
    {
        OnPageArrived();
        // A positive index replaces the guess made by FindBundle; zero or less leaves the guess
        // standing.
        if (War.RankSeasonBundleIndex > 0)
            m_viewSeasonBundleIndex = War.RankSeasonBundleIndex;
        if (!m_isShowRanking)
            return;

        // Cleared so that pages loaded later by scrolling do not make the list jump. The entries
        // are set before scrolling because the row has to be in the list first.
        m_isShowRanking = false;
        m_scrollViewTemplate.SetData(Pages.Entries);
        if (m_eShowRank == SHOW_RANK.MINE)
            m_scrollViewTemplate.ScrollToTop();
        else if (War.GetMineGuildIndex(Guild.Guild.guildNo) is >= 0 and var row)
            m_scrollViewTemplate.Ensure(row, true);
    }
}
