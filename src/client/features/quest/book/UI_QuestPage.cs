/*
 * Hosts the six tab boards and the conquest board, and owns the pools of rows and map titles that
 * the boards draw from. WhenStarted fills the map lists and opens the first tab; WhenEnabled hooks
 * up the notices each time the page is shown. Taps go through SelectTab, which closes the old
 * board and opens the new one. CurrentQuestPageType is the record of which tab's board is open, so
 * the steps that change it must run in order.
 */
using Engine;

/// <summary>The tabs of the quest book. Each shows a board, and the boards share the page's rows.</summary>
public sealed partial class UI_QuestPage : PageScreen
{
    /// <summary>
    /// The values index both Boards and the buttons of the tab control, so a new tab must take the
    /// same position in all three.
    /// </summary>
    public enum QuestPageType
    {
        Main = 0,
        General = 1,
        Repeat = 2,
        Daily = 3,
        Special = 4,
        Event = 5,
    }

    public UI_TabControl_Basic m_uiTabControl;
    public UI_QuestBoard_Main m_questBoardMain;
    public UI_QuestBoard_General m_questBoardGeneral;
    public UI_QuestBoard_General m_questBoardRepeat;
    public UI_QuestBoard_Daily m_questBoardDaily;
    public UI_QuestBoard_Special m_questBoardSpecial;
    public UI_QuestBoard_Event m_questBoardEvent;

    /// <summary>Stands in place of the tabs' boards until a tab is tapped, be it the selected one.</summary>
    public UI_QuestBoard_Conquest m_questBoardConquest;
    public SceneObject m_conquestNotice;
    public Box m_questBoardParentRect;
    public SceneObject m_specialTabBtn;
    [Optional] public SceneObject? m_Tooltip, m_TooltipCloseBtn;
    public UI_QuestBoard_QuestListItem m_questListItemPrefab;
    public UI_QuestBoard_MapTitleItem m_mapTitleItemPrefab;

    /// <summary>
    /// Both pools only grow. Items beyond the number asked for are hidden and used again later.
    /// </summary>
    private readonly List<UI_QuestBoard_QuestListItem> m_uiQuestItemList = [];
    private readonly List<UI_QuestBoard_MapTitleItem> m_uiMapTitleItemList = [];
    /// <summary>
    /// False until the first tab has been opened. Until then WhenEnabled leaves the map lists alone
    /// and changes of events are ignored.
    /// </summary>
    private bool m_init;

    /// <summary>The tab shown last; it outlives the page.</summary>
    public static QuestPageType CurrentQuestPageType { get; private set; }

    public List<SceneData> SceneListForMainQuest { get; private set; } = [];
    public List<SceneData> SceneListForSubQuest { get; private set; } = [];
    public List<SceneData> SceneListForRepeatableQuest { get; private set; } = [];
    public float QuestBoardStartPosY => m_questBoardParentRect.Height;

    private static QuestIndicatorInformation Notices => IndicatorManager.QuestIndicatorInformation;

    /// <summary>By <see cref="QuestPageType"/>.</summary>
    private UI_QuestBoard[] Boards => [m_questBoardMain, m_questBoardGeneral, m_questBoardRepeat, m_questBoardDaily, m_questBoardSpecial, m_questBoardEvent];

    public override void OnAwake()
    {
        m_uiTabControl.OnSelectTabEvent.Add(OnTabSelected);
        // A tap on the selected tab counts too, as it leads from the conquest board back to that
        // tab's own board.
        m_uiTabControl.OnSelectAlreadySelectedButton.Add(OnTabSelected);
        m_questBoardConquest.UIQuestPage = this;
        foreach (var board in Boards)
            board.UIQuestPage = this;
    }

    public void OnClickCloseBtn() => Close();

    public void OnClickToolTip() => ShowToolTip(true);

    public void onClickCloseToolTip() => ShowToolTip(false);

    public void OnClickConquest()
    {
        // CurrentQuestPageType is left as it is, so the page still knows which tab lies beneath.
        // Its button is only shown as not selected.
        Boards[(int)CurrentQuestPageType].SetActiveObject(false);
        m_uiTabControl.TabButtonList[(int)CurrentQuestPageType].SetSelect(false);
        m_questBoardConquest.SetActiveObject(true);
    }

    public void OnTabSelected(int index) => SelectTab((QuestPageType)index, false);

    /// <summary>
    /// With init, the board is shown even if the tab is already the current one, and the notices of
    /// new quests are left alone.
    /// </summary>
    public void SelectTab(QuestPageType page, bool init)
    {
        // The same tab means no work, unless the conquest board covers it.
        if (!init && page == CurrentQuestPageType && !m_questBoardConquest.Owner.Active)
            return;
        // Leaving General marks its new quests as seen. So does a tap on General that brings it
        // back from the conquest board.
        if (!init && CurrentQuestPageType == QuestPageType.General)
            Notices.ClearNewIndicator();

        m_questBoardConquest.SetActiveObject(false);
        // The old board is closed while CurrentQuestPageType still names it. If old and new are
        // the same, the board is switched off and on again.
        Boards[(int)CurrentQuestPageType].SetActiveObject(false);
        CurrentQuestPageType = page;
        m_uiTabControl.TabButtonList[(int)page].SetSelect(true);
        Boards[(int)page].SetActiveObject(true);
    }

    /// <summary>
    /// The rows are lent, not given: the next call, from whichever board, hands out the same ones
    /// from the start of the pool.
    /// </summary>
    public List<UI_QuestBoard_QuestListItem> GetQuestItemUIList(int count)
    {
        var rows = Take(m_uiQuestItemList, m_questListItemPrefab, count);
        rows.ForEach(row => row.Init(this));
        return rows;
    }

    /// <summary>They are all closed.</summary>
    public List<UI_QuestBoard_MapTitleItem> GetMapTitleUIList(int count, UI_QuestBoard board)
    {
        var titles = Take(m_uiMapTitleItemList, m_mapTitleItemPrefab, count);
        titles.ForEach(title => title.SetQuestBoard(board));
        // Goes over the whole pool and not just the titles handed out, so that hidden ones do not
        // come back open later.
        m_uiMapTitleItemList.ForEach(static title => title.SetOpen(false));
        return titles;
    }

    /// <summary>
    /// Asking for none hides the whole pool.
    /// </summary>
    public void UnuseAllQuestItemUI() => GetQuestItemUIList(0);

    public void UnuseAllMapTitleUI() => Take(m_uiMapTitleItemList, m_mapTitleItemPrefab, 0);

    public float GetQuestItemUIHeight() => m_questListItemPrefab.rectTransform.Height;

    public float GetMapTitleUIHeight() => m_mapTitleItemPrefab.rectTransform.Height;

    protected override void WhenEnabled()
    {
        // The first time, WhenStarted does this. Later the lists are read again, for the realm
        // that is selected by then.
        if (m_init)
            InitSceneDataList();

        WhileShown.Add(Notices.OnNeedToCheckNewAcceptableQuest, UpdateTags);
        WhileShown.Add(Notices.OnNeedToCheckCanAcceptRepeatQuest, UpdateTags);
        WhileShown.Add(Notices.OnNeedToCheckCanAcceptDailyQuest, UpdateTags);
        WhileShown.Add(Notices.OnNeedToCheckCanAcceptEventQuest, UpdateTags);
        WhileShown.Bind(UserDataStorage.InGameEventInfo, OnUpdateInGameEventInfo);
        // The notices above only tell of changes, so the present state is drawn once by hand.
        UpdateTags(false);
        WhileShown.Listen(AchieveManager.instance, UpdateConquestNotice);
        UpdateConquestNotice(null);
    }

    // Not before: whoever has opened the page may still say where.
    protected override void WhenStarted()
    {
        // The lists are filled first, for the board that InitOpenPage shows can read them from the
        // page.
        InitSceneDataList();
        InitOpenPage();
        ShowToolTip(false);
        // Asked again because WhenEnabled found the list of main quest maps still empty on the
        // first showing, which leaves the notice off.
        UpdateConquestNotice(null);
        m_init = true;
    }

    protected override void WhenDisabled() => Notices.ClearNewIndicator();

    /// <summary>
    /// Makes the pool large enough, shows the first items and hides the rest. With 3 in the pool, a
    /// count of 5 copies the template twice under its own parent; a count of 2 after that hides the
    /// last three. The result is a new list, so a caller may change it without touching the pool.
    /// </summary>
    private static List<T> Take<T>(List<T> pool, T template, int count) where T : BComponent
    {
        while (pool.Count < count)
            pool.Add(template.Owner.Copy(template.Owner.Parent).Get<T>()!);
        for (var i = 0; i < pool.Count; i++)
            pool[i].SetActiveObject(i < count);
        return pool.GetRange(0, count);
    }

    private void ShowToolTip(bool shown)
    {
        m_Tooltip.ShowIf(shown);
        m_TooltipCloseBtn.ShowIf(shown);
    }

    /// <summary>
    /// Sorts the playable maps of the selected realm into three lists by the kinds of quest they
    /// have. A map may be in several of them or in none.
    /// </summary>
    private void InitSceneDataList()
    {
        var (groups, maps) = (QuestGroupDataTable.instance, SceneDataTable.instance.GetSceneDataListForQuestPlay(SceneDataTable.SelectedRealm));
        SceneListForMainQuest = maps.FindAll(map => groups.IsMainQuestPlayMap(map.SceneID));
        SceneListForSubQuest = maps.FindAll(map => groups.IsSubQuestPlayMap(map.SceneID));
        SceneListForRepeatableQuest = maps.FindAll(map => groups.IsRepeatableQuestPlayMap(map.SceneID));
    }

    private void UpdateTags(bool _)
    {
        m_uiTabControl.SetTabButtonTagNew((int)QuestPageType.General, Notices.HasNewAcceptableSubQuest);
        m_uiTabControl.SetTabButtonTagAttention((int)QuestPageType.Repeat, Notices.CanAcceptRepeatQuest);
        m_uiTabControl.SetTabButtonTagAttention((int)QuestPageType.Daily, Notices.CanAcceptDailyQuest);
        m_uiTabControl.SetTabButtonTagAttention((int)QuestPageType.Event, Notices.CanAcceptEventQuest);
    }

    /// <summary>
    /// One main quest map with a field reward is enough to light the notice.
    /// </summary>
    private void UpdateConquestNotice(AchieveData? _) =>
        m_conquestNotice.Active = SceneListForMainQuest.Exists(static map => AchieveManager.instance.HasFieldReward(map.SceneID));

    private void OnUpdateInGameEventInfo(InGameEventInformation events, ParameterType param)
    {
        // InitOpenPage looks at the events itself when it opens the first tab.
        if (!m_init)
            return;

        // He goes on reading, unless it was the last event whose quests he reads.
        ShowEventTab();
        if (CurrentQuestPageType == QuestPageType.Event && !events.IsQuestEvent())
        {
            // OpenTab sets CurrentQuestPageType to Main before SelectTab closes the current board,
            // so the event board would stay open if it were not closed here.
            m_questBoardEvent.SetActiveObject(false);
            OpenTab(QuestPageType.Main, null);
        }
    }
}
