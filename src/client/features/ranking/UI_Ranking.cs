/*
 * The ranking page and its window, which steers the boards. Choosing a period sets the board type,
 * shows that board and hides the others, then gives it the realm and period and selects its first
 * ranking. A change of realm goes to the normal board in the same way but keeps the chosen
 * ranking's tab. EachFrame redraws the remaining times when the clock or the ranking has changed
 * and asks for fresh data once one of the times has passed. Reward signals update the tags on the
 * period tabs and the claim button.
 */
using Engine;

/// <summary>Who is best at what, and the rewards for it.</summary>
public sealed class UIPage_Ranking : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.UIPage_Ranking_100095;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_Ranking>().SetActiveObject(true);
    }
}

/// <summary>The window of the ranking page: tabs for the period and the realm, and the board that belongs to them.</summary>
public sealed class UI_Ranking : PageScreen
{
    public enum BoardType
    {
        /// <summary>
        /// The values are positions in m_rankingBoards, so the boards must be arranged in this
        /// order.
        /// </summary>
        Normal = 0,
        Total = 1,
    }

    /// <summary>
    /// Translates a tab's position into its period. Periods without rankings are skipped, so with
    /// no daily ones Weekly is at 0.
    /// </summary>
    private readonly List<RankDataBase.Types> m_tabTypes = [];
    private BoardType m_currentBoardType;
    private RankDataBase.Types m_selectedRankType = RankDataBase.Types.Daily;
    private E_REALM m_currentRealm;
    /// <summary>
    /// Clock and ranking at the last drawing of the times. It spares needless redraws and is the
    /// lower bound for telling whether a moment has just passed.
    /// </summary>
    private (BDateTime Second, RankDataBase? Ranking) m_shownTimes;

    public UI_RankingBoard_Base[] m_rankingBoards = [];
    public Label m_txtRemainingTime;
    public Label m_txtRemainingResetTime;

    /// <summary>Around the two times; the rankings across servers have no end.</summary>
    public SceneObject m_times;
    [Optional] public UI_TabControl_Dynamic? m_tabRankingType;
    public UI_Tab m_realmTab;

    public UI_RankingBoard_Base? CurrentBoard => GetRankingBoard(m_currentBoardType);

    /// <summary>The ranking that the shown board shows.</summary>
    public RankDataBase? CurrentRankData => CurrentBoard is var board && board.Exists() ? board.CurrentRankData : null;

    public UI_RankingBoard_Base? GetRankingBoard(BoardType type) => m_rankingBoards.ElementAtOrDefault((int)type);

    /// <summary>A moment that has passed reads as no time at all.</summary>
    public static string RemainTimeString(DateTime from)
    {
        var left = from - BDateTime.Now;
        if (left < TimeSpan.Zero)
            left = TimeSpan.Zero;
        // Hours are what is left beside full days: 26 hours read as 1 day and 2 hours, 23 hours
        // without any day.
        var time = TextEnum.RANKING_REMAIN_TIME_FORMAT.Text(left.Hours, left.Minutes, left.Seconds);
        return left.Days == 0 ? time : TextEnum.RANKING_REMAIN_DAY_FORMAT.Text(left.Days, time);
    }

    /// <summary>How long the ranking runs, and when its places are made up again.</summary>
    public static void ShowTimes(RankDataBase? ranking, RankInformation.RankBoardInfo boards, Label remaining, Label reset)
    {
        // Until the board's data has arrived there is nothing to count down to, and both labels
        // stay empty.
        var board = ranking is null ? null : boards.Get(ranking.RankIndex);
        remaining.Text = board is null ? "" : RemainTimeString(board.RankExpiredTime);
        reset.Text = board is null ? "" : TextEnum.RANKING_REMAIN_RESET_TIME_FORMAT.Text(RemainTimeString(board.RankNextReloadTime));
        reset.ShowIf(ranking?.GetResetType() is not (RankDataBase.ResetTypes.NON_USE or RankDataBase.ResetTypes.NON_USE_CELLING));
    }

    public void CheckAllReceiveBtnAble()
    {
        if (GetRankingBoard(BoardType.Normal) is UI_RankingBoard board && board.Exists())
            board.CheckAllReceiveBtnAble();
    }

    public void OnClickHelp() => UI_BMessageBox_Help.Show(TextEnum.RANKING_HELP_TITLE.Text(), TextEnum.RANKING_HELP_DESCRIPTION.Text(), Align.Left, useSign: true);

    protected override void WhenStarted()
    {
        WhileAlive.Listen(UserDataStorage.RankInfo.Board, (boards, _) => UpdateBoardView(boards));
        // Realms count from 1 and tabs from 0, so realm 1 is tab 0. Without a selected realm TARSK
        // is taken.
        m_realmTab.SelectedIndex = (UserDataStorage.AccountInfo.Value.SelectedRealm?.Index ?? (int)E_REALM.TARSK) - 1;
        m_currentRealm = (E_REALM)(m_realmTab.SelectedIndex + 1);
        // Added after the index is set, so that the initial value does not already choose a
        // ranking.
        WhileAlive.Add(m_realmTab.OnSelectedIndexChanged, OnSelectedRealmChanged);
        // Selecting the first period uses m_currentRealm, which must be set by now.
        ShowPeriods();
        WhileAlive.Add(IndicatorManager.RankIndicatorInformation.OnNeedToCheckHasReward, OnNeedToCheckHasReward);
        // Rewards that were known before the subscription would otherwise stay unmarked until the
        // next signal.
        OnNeedToCheckHasReward();
    }

    protected override void EachFrame()
    {
        var times = (Second: BDateTime.Now, Ranking: CurrentRankData);
        if (times == m_shownTimes)
            return;

        var boards = UserDataStorage.RankInfo.Board.Value;
        // The ranking must be the one drawn last time; for one just chosen, the earlier clock
        // reading says nothing about its moments.
        if (m_currentBoardType == BoardType.Normal && times.Ranking == m_shownTimes.Ranking && times.Ranking is { } ranking && boards.Get(ranking.RankIndex) is { } board
            && (HasJustPassed(board.RankExpiredTime) || HasJustPassed(board.RankNextReloadTime)))
        {
            // The normal board answers this by requesting its ranking and the own standing again.
            CurrentBoard!.UpdateView();
        }
        // Set after the check, which needs the earlier reading. A moment at second 10 is due at
        // 12: going from 11 to 12 asks once, and from 12 on it no longer counts.
        m_shownTimes = times;
        UpdateBoardView(boards);

        // The server's moment may come a little later than the client's.
        bool HasJustPassed(DateTime moment) => new BDateTime(moment.AddSeconds(2)) is var due && m_shownTimes.Second < due && due <= times.Second;
    }

    private void ShowPeriods()
    {
        if (!m_tabRankingType.Exists())
            return;

        m_tabTypes.Clear();
        // The order of these calls is the order of the tabs. Event rankings get none here.
        AddPeriod(RankDataBase.Types.Daily, TextEnum.Ranking_Daily, RankDataTable.instance.Get(RankDataBase.Types.Daily).Any());
        AddPeriod(RankDataBase.Types.Weekly, TextEnum.Ranking_Weekly, RankDataTable.instance.Get(RankDataBase.Types.Weekly).Any());
        AddPeriod(RankDataBase.Types.Total, TextEnum.Ranking_Total, RankTotalDataTable.instance.Get().Any());
        // Subscribed before the first tab is selected, so that this selection is handled too.
        WhileAlive.Add(m_tabRankingType.OnSelectTabEvent, OnRankingTypeTabSelected);
        if (m_tabTypes.Count > 0)
            m_tabRankingType.SelectTabView(0);

        void AddPeriod(RankDataBase.Types type, TextEnum name, bool hasRankings)
        {
            if (!hasRankings)
                return;
            // Added first, so that the count is the new number of tabs and count minus 1 the new
            // tab's position.
            m_tabTypes.Add(type);
            m_tabRankingType.ResizeTabCount(m_tabTypes.Count, createNewTab: true);
            m_tabRankingType.SetTabName(m_tabTypes.Count - 1, name.Text());
        }
    }

    private void OnRankingTypeTabSelected(int tabIndex)
    {
        m_selectedRankType = m_tabTypes[tabIndex];
        var isTotal = m_selectedRankType == RankDataBase.Types.Total;
        // Rankings across servers depend on no realm and have no end, so both parts are hidden.
        m_realmTab.Owner.Active = m_times.Active = !isTotal;
        m_currentBoardType = isTotal ? BoardType.Total : BoardType.Normal;
        foreach (var (index, board) in m_rankingBoards.Index())
            board.SetActiveObject(index == (int)m_currentBoardType);
        // The old position meant a ranking of another period, so the first one is taken.
        Choose(CurrentBoard, 0);
    }

    private void OnSelectedRealmChanged(int index)
    {
        m_currentRealm = (E_REALM)(index + 1);
        // Goes to the normal board by name and not to CurrentBoard, since realms concern that one.
        if (GetRankingBoard(BoardType.Normal) is var board && board.Exists())
            Choose(board, board.SelectedSubTypeIndex);
    }

    private void Choose(UI_RankingBoard_Base? board, int tabIndex)
    {
        if (!board.Exists())
            return;
        // The list of rankings has to be renewed first, because the selection picks from it by
        // position.
        board.UpdateSubTypeTab(m_currentRealm, m_selectedRankType);
        board.OnRankingSubTypeTabSelected(tabIndex);
    }

    private void UpdateBoardView(RankInformation.RankBoardInfo boards) => ShowTimes(CurrentRankData, boards, m_txtRemainingTime, m_txtRemainingResetTime);

    private void OnNeedToCheckHasReward()
    {
        if (m_tabRankingType.Exists())
        {
            // Runs over m_tabTypes, so position and period agree even where a period was skipped.
            foreach (var (index, type) in m_tabTypes.Index())
                m_tabRankingType.SetTabButtonTagAttention(index, IndicatorManager.RankIndicatorInformation.HasReward(type, checkShowRankBoard: true));
        }
        CheckAllReceiveBtnAble();
    }
}
