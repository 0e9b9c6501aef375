/*
 * Shows guild rankings, by total growth and by week, on a shared base that pages, searches and
 * jumps to the player's own guild. Requests go out through GuildSearchInfo; OnGuildRankRequest
 * reports the page that came, and a change of GuildSearchInfo redraws the list. The derived boards
 * say which ranking is asked for and where its rows are read. The weekly board adds the own
 * guild's figures and the reward, and the row classes fill one line each and open a guild's
 * details on a click.
 */
using System.Globalization;
using Engine;

/// <summary>A ranking of guilds that loads page by page, can be searched, and jumps to the player's own guild.</summary>
public abstract class GuildRankBoard : UIBase
{
    private const int FIREST_PAGE = 1;

    /// <summary>
    /// m_nPage is the page last received and m_nOldPage, despite its name, the page being asked
    /// for. They are equal when no page is awaited, and the bounce handlers ask for another just
    /// then.
    /// </summary>
    private int m_nPage = FIREST_PAGE, m_nOldPage = FIREST_PAGE;
    /// <summary>
    /// m_isShowRanking marks a jump whose list is still to come. m_isBackNext means that the next
    /// press of the jump button goes back to the first page.
    /// </summary>
    private bool m_isShowRanking, m_isBackNext;
    /// <summary>
    /// The real times at which the search and jump buttons may be used again, not the times of the
    /// last press.
    /// </summary>
    private float m_searchTime, m_jumpTime;

    public UI_ScrollViewTemplate m_scrollView;
    public TextInput m_inputSearch;
    public Button m_btnSearch, m_btnShowRanking;
    public SceneObject m_goSearchLimit, m_goShowLimit;
    public Label m_textSearchLimit, m_textShowLimit, m_textShowRanking;

    protected static GuildSearchInformation Search => UserDataStorage.GuildSearchInfo.Value;
    protected static GuildInformation Guild => UserDataStorage.GuildInfo.Value;

    protected abstract E_RANK_INDEX Index { get; }
    protected abstract GuildSearchInformation.RANK_TYPE ListType { get; }
    /// <summary>
    /// Rows held at present, against the size of the whole ranking in TotalCount.
    /// </summary>
    protected abstract int LoadedCount { get; }
    protected abstract int TotalCount { get; }

    /// <summary>
    /// The row of the player's guild in the loaded list, or a negative number when it is not
    /// loaded.
    /// </summary>
    private int OwnRow => Search.GetMineGuildIndex(ListType, Guild.Guild.guildNo);

    public override void OnAwake()
    {
        m_scrollView.SetUpdateRectDelegate((indexUI, indexData) =>
        {
            if (m_scrollView.GetSlotByIndexUI<GuildRankRow>(indexUI) is var row && row.Exists() && GetRow(indexData, out var entry))
                row.UpdateView(entry);
        });
        m_scrollView.OnBottomBounce.Add(OnBottomBounce);
        m_scrollView.OnTopBounce.Add(OnTopBounce);
    }

    public void OnSearchButton()
    {
        if (!m_btnSearch.Interactable)
            return;

        // A new search starts at its first page, wherever the old list stood. With no text entered
        // this reloads the plain ranking.
        m_nPage = m_nOldPage = FIREST_PAGE;
        ReqsetGuildRank();
        SearchRemainButton();
    }

    public void SearchRemainButton()
    {
        m_searchTime = (float)Clock.RealTime + GuildManager.REFRESH_REMAIN_TIME;
        UpdateRemainButton();
    }

    /// <summary>To the player's guild, and from there back to the first.</summary>
    public void OnShowRanking()
    {
        (m_inputSearch.Text, m_isShowRanking) = ("", true);
        // The text was emptied above, so a reload here asks for the plain ranking and not for a
        // search. There are three ways on: back to the first page, a mere scroll if the own guild
        // is already loaded, or a request for the page that holds it. The last is completed by
        // OnGuildSearchMine and RequestRank.
        if (m_isBackNext)
        {
            m_isBackNext = false;
            m_nPage = m_nOldPage = FIREST_PAGE;
            ReqsetGuildRank();
        }
        else if (OwnRow is >= 0 and var row)
        {
            m_isBackNext = true;
            m_scrollView.Ensure(row, false);
        }
        else
        {
            Search.ReqGuildRankListMine(Index);
        }
        // The wait starts in all three cases, even when nothing was requested.
        m_jumpTime = (float)Clock.RealTime + GuildManager.REFRESH_REMAIN_TIME;
        ShowJump();
        UpdateRemainButton();
    }

    public void UpdateRemainButton()
    {
        GuildManager.UpdateRemainTime(m_jumpTime, m_goShowLimit, m_textShowLimit, m_btnShowRanking);
        GuildManager.UpdateRemainTime(m_searchTime, m_goSearchLimit, m_textSearchLimit, m_btnSearch);
    }

    protected abstract bool GetRow(int index, out GuildRankScoreAdditional entry);

    protected override void WhenEnabled()
    {
        // Read before the text is emptied: after a search the list may still hold its results, so
        // the plain ranking is loaded again at the end.
        var wasSearched = m_inputSearch.Text != "";
        (m_isShowRanking, m_inputSearch.Text) = (false, "");
        m_nPage = m_nOldPage = FIREST_PAGE;
        WhileShown.Add(GuildManager.OnGuildRankRequest, RequestRank);
        WhileShown.Add(GuildManager.OnGuildSearchMine, OnGuildSearchMine);
        // Keeps the remaining seconds on both buttons current; WhenDisabled cancels it. The direct
        // call after it sets the buttons at once.
        Every(0, 0.5f, UpdateRemainButton);
        UpdateRemainButton();
        ShowJump();
        WhileShown.Bind(UserDataStorage.GuildSearchInfo, (_, _) => OnUpdateGuildSearchInfo());
        if (wasSearched)
            ReqsetGuildRank();
    }

    protected override void WhenDisabled() => CancelTimers();

    /// <summary>
    /// Sends m_nOldPage, so callers must set that first. The text in the search field decides
    /// between a search and the plain ranking.
    /// </summary>
    protected void ReqsetGuildRank()
    {
        if (m_inputSearch.Text.Length > 0)
            Search.ReqGuildRankSearch(m_nOldPage, m_inputSearch.Text, Index);
        else
            Search.ReqGuildRankBoard(m_nOldPage, Index);
    }

    private void ShowJump() => m_textShowRanking.Text = (m_isBackNext ? TextEnum.GUILD_RANK_05 : TextEnum.GUILD_RANK_04).Text();

    private void OnUpdateGuildSearchInfo()
    {
        m_scrollView.Resize(LoadedCount);
        m_scrollView.UpdateRect(true);
    }

    private void OnBottomBounce()
    {
        // The second test keeps repeated bounces from asking again while a page is on its way:
        // after page 2 is asked for, the fields are 1 and 2 until it comes.
        if (LoadedCount < TotalCount && m_nOldPage == m_nPage)
            AskFor(m_nPage + 1);
    }

    private void OnTopBounce()
    {
        // After a jump the list may begin in the middle. From page 7, scrolling up asks for page
        // 6; at the first page there is nothing above.
        if (m_nPage > FIREST_PAGE && m_nOldPage == m_nPage)
            AskFor(m_nPage - 1);
    }

    private void AskFor(int page)
    {
        m_nOldPage = page;
        ReqsetGuildRank();
    }

    private void OnGuildSearchMine(int count)
    {
        // A count of 0 leaves the flag as it was; it does not clear it.
        m_isBackNext |= count > 0;

        // The list is empty now; the player is not left without one.
        if (count == 0)
            Search.ReqGuildRankBoard(FIREST_PAGE, Index);
        ShowJump();
    }

    private void RequestRank(int page)
    {
        // Both fields take the page that came, which lets the bounce handlers ask again.
        m_nPage = m_nOldPage = page;
        // An ordinary page needs no scrolling, and its rows are drawn by the binding to
        // GuildSearchInfo. The rest is for a jump.
        if (!m_isShowRanking)
            return;

        // A list can only scroll as far as it is long.
        m_isShowRanking = false;
        // Resizes now, without waiting for the binding, because the scroll below depends on the
        // new length.
        OnUpdateGuildSearchInfo();
        if (!m_isBackNext)
            m_scrollView.ScrollToTop();
        else if (OwnRow is >= 0 and var row)
            m_scrollView.Ensure(row, false);
    }
}

/// <summary>The guilds by all that they have grown.</summary>
public sealed class UI_GuildBoard_Rank : GuildRankBoard
{
    protected override E_RANK_INDEX Index => E_RANK_INDEX.GUILD_RANK;
    protected override GuildSearchInformation.RANK_TYPE ListType => GuildSearchInformation.RANK_TYPE.TOTAL;
    protected override int LoadedCount => Search.RankingListCount;
    protected override int TotalCount => Search.TotalRankingCount;

    protected override bool GetRow(int index, out GuildRankScoreAdditional entry) => Search.GetTotalRankingInfo(index, out entry);

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        // A player without a guild gets the first page asked for here, unless the search button is
        // still waiting. The base call must come first: it resets the page and text and brings the
        // button up to date.
        if (m_btnSearch.Interactable && !Guild.IsJoinedGuild())
            ReqsetGuildRank();
    }
}

/// <summary>The guilds by what their members did this week, and the reward for last week's place.</summary>
public sealed class UI_GuildBoard_WeekRank : GuildRankBoard
{
    private const E_RANK_INDEX Weekly = E_RANK_INDEX.WEEKLY_GUILD_HONOR_RANK;

    public Label m_textGuildRank, m_textGuildPercent, m_textLastWeek, m_textBestWeek, m_textReward;
    public SceneObject m_goTopRank, m_goNoRank, m_goRank, m_goIndicator;
    public Button m_btnReward, m_btnRewardDisabled;
    [Optional] public UI_TabControl_Basic? m_tabControl;

    protected override E_RANK_INDEX Index => Weekly;
    protected override GuildSearchInformation.RANK_TYPE ListType => GuildSearchInformation.RANK_TYPE.WEEK;
    protected override int LoadedCount => Search.WeekListCount;
    protected override int TotalCount => Search.WeekRankingCount;

    private static RankIndicatorInformation Rewards => IndicatorManager.RankIndicatorInformation;

    public void OnRankRward()
    {
        // Asked again at the click, so a reward that has gone meanwhile sends no request.
        if (Rewards.HasReward(Weekly))
            PacketFlow_Rank.Send_CS_RankReward(Weekly);
    }

    public void OnClickRewardInfo()
    {
        if (RankDataTable.instance.Get(Weekly) is { } row)
            UIManager.instance.GetOrNew<UI_RankRewardInfoPopup>().UpdateView(row.RankIndex, row.RankName);
    }

    protected override bool GetRow(int index, out GuildRankScoreAdditional entry) => Search.GetWeekRankingInfo(index, out entry);

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        WhileShown.Listen(UserDataStorage.GuildInfo, (_, _) => UpdateView());
        WhileShown.Add(Rewards.OnNeedToCheckHasReward, UpdateView_Reward);

        // Each page comes with the own guild's figures.
        WhileShown.Bind(UserDataStorage.GuildSearchInfo, (_, _) => UpdateView());
        // Puts the mark on the tab according to the reward; WhenDisabled takes it off again.
        UpdateView_Indicator(false);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        UpdateView_Indicator(true);
    }

    /// <summary>
    /// A rank below 1 means none and gives "-". The percentage keeps at most two decimals and, by
    /// the invariant culture, a point: 12.5 gives "12.5%" and 3 gives "3%" in every language.
    /// </summary>
    private static string RankText(int rank, float percent) =>
        rank < 1 ? "-" : string.Create(CultureInfo.InvariantCulture, $"{rank}{TextEnum.GUILD_HARD_17.Text()} ({percent:0.##}%)");

    private void UpdateView()
    {
        var guild = Guild.Guild;
        m_textGuildRank.Text = GuildManager.GetRankColor(guild.guildWeeklyRank);
        m_textGuildPercent.Text = $"{guild.guildWeeklyGrade}{TextEnum.GUILD_HARD_16.Text()}";
        (m_textLastWeek.Text, m_textBestWeek.Text) = (RankText(guild.lastWeekRank, guild.lastWeekRankPercent), RankText(guild.bestWeekRank, guild.bestWeekRankPercent));
        GuildManager.GuildTopRank(guild.guildWeeklyRank, m_goTopRank);
        (m_goNoRank.Active, m_goRank.Active) = (guild.guildWeeklyRank == 0, guild.guildWeeklyRank != 0);

        // One answer drives the mark, both buttons and the colour of the text, so they cannot
        // disagree.
        var has = Rewards.HasReward(Weekly);
        m_goIndicator.Active = has;
        m_btnReward.ShowIf(has);
        m_btnRewardDisabled.ShowIf(!has);
        m_textReward.Text = has ? TextEnum.GuildManager_20124.Text() : $"<color=#646464>{TextEnum.GuildManager_20124.Text()}</color>";
    }

    private void UpdateView_Reward()
    {
        // The notice reaches the listener set in WhenEnabled, which runs UpdateView, along with
        // whoever else listens to GuildInfo.
        UserDataStorage.GuildInfo.NotifyValueChange(ParameterType.None);
        UpdateView_Indicator(false);
        GuildManager.OnGuildRewardUpdate.DoEach();
    }

    /// <summary>
    /// Contrary to its name, true switches the mark off whatever the reward; false shows it if
    /// there is a reward.
    /// </summary>
    private void UpdateView_Indicator(bool isForceEnbale)
    {
        // The tab control is optional, so a board placed without one skips the mark.
        if (m_tabControl.Exists())
            m_tabControl.SetTabButtonTagAttention(0, !isForceEnbale && Rewards.HasReward(Weekly));
    }
}

/// <summary>A guild in a ranking. A click opens it.</summary>
public abstract class GuildRankRow : BComponent
{
    /// <summary>
    /// The guild now shown in this row, kept for the click.
    /// </summary>
    private long m_guildNo;

    public Label m_textRank, m_textLevel, m_textName;
    public Image m_imageRealm;
    public SceneObject m_goTopRank;

    /// <summary>
    /// Overriding rows must call this, or a row used for another entry would still open the guild
    /// it showed before.
    /// </summary>
    public virtual void UpdateView(GuildRankScoreAdditional entry)
    {
        m_guildNo = entry.member.guildNo;
        m_textRank.Text = GuildManager.GetRankColor((int)entry.rank);
        m_imageRealm.Sprite = GuildManager.GetRealmSprite(entry.realm);
        (m_textLevel.Text, m_textName.Text) = (GuildLooks.Level((int)entry.guildLevel), entry.guildName);
        GuildManager.GuildTopRank((int)entry.rank, m_goTopRank);
    }

    /// <summary>
    /// Asks for the details by number; the row itself opens no window.
    /// </summary>
    public void OnClick() => UserDataStorage.GuildSearchInfo.Value.ReqGuildGuildSearchDetailInfo(m_guildNo, false);
}

/// <summary>With its members and its master.</summary>
public sealed class UI_GuildBoard_RankListItem : GuildRankRow
{
    public Label m_textMember, m_textMasterLevel, m_textMaster;

    public override void UpdateView(GuildRankScoreAdditional entry)
    {
        base.UpdateView(entry);
        m_textMember.Text = $"{entry.memberCount}/{entry.maxMemberCount}";
        (m_textMasterLevel.Text, m_textMaster.Text) = (GuildLooks.Level(entry.masterUserLevel), entry.masterCharNick);
    }
}

/// <summary>With its points.</summary>
public sealed class UI_GuildBoard_RankShortListItem : GuildRankRow
{
    public Label m_textScore;

    public override void UpdateView(GuildRankScoreAdditional entry)
    {
        base.UpdateView(entry);
        m_textScore.Text = StringUtil.StringThousandsSeperate(entry.score);
    }
}
