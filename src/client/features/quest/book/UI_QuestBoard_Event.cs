/*
 * Shows event quests under three tabs, whose numbers double as offsets into E_EVENT_TYPE. OpenTab
 * picks a tab whose event runs, on showing and whenever the event information changes, and then
 * calls UpdateView. That first sets the title, the limit and the tab buttons, then fills the list
 * with rows borrowed through the base class. Changes of the quests repeat UpdateView without
 * choosing another tab.
 */
using Engine;

/// <summary>The quests of events, with a tab of its own for each kind.</summary>
public sealed class UI_QuestBoard_Event : UI_QuestBoard
{
    /// <summary>
    /// The values are positions in m_tab and are added to E_EVENT_TYPE.SUB_QUEST, so a new or moved
    /// entry must fit both orders.
    /// </summary>
    public enum EVENT_MENU
    {
        SUB = 0,
        REPEATABLE = 1,
        DAILY = 2,
    }

    public UI_Tab m_tab;
    public Label m_eventQuestTitle;
    public Label m_questCount;
    public Label m_daliyQuestLimit;
    public ScrollArea m_list;

    private EVENT_MENU m_InitEventPageType;

    private static QuestIndicatorInformation Notices => IndicatorManager.QuestIndicatorInformation;
    private bool IsDaily => m_tab.SelectedIndex == (int)EVENT_MENU.DAILY;

    public override void OnAwake()
    {
        m_tab.OnSelectedIndexChanged.Add(OnSelectTabChanged);
        m_daliyQuestLimit.Text = DailyQuestLimit.Text;
        m_eventQuestTitle.Text = TextEnum.QuestManager_100777.Text();
    }

    /// <summary>
    /// Only remembered here; WhenEnabled reads it, so it must be set before the board is shown. It
    /// stays for later showings.
    /// </summary>
    public void SetInitTab(EVENT_MENU page) => m_InitEventPageType = page;

    public E_EVENT_TYPE GetEventType() => EventTypeOf(m_tab.SelectedIndex);

    public void UpdateView()
    {
        UpdateView_Title();
        UpdateQuestList();
    }

    protected override void WhenEnabled()
    {
        WhileShown.Add(Notices.OnNeedToCheckCanAcceptEventQuest, OnCanAcceptEventQuestChanged);
        WhileShown.Add(Quests.OnAcceptableDailyQuestChanged, UpdateView);
        WhileShown.Add(Quests.OnActiveQuestChanged, UpdateView);
        WhileShown.Listen(UserDataStorage.InGameEventInfo, OnUpdateInGameEventInfo);

        OpenTab((int)m_InitEventPageType);
    }

    private static E_EVENT_TYPE EventTypeOf(int tab) => E_EVENT_TYPE.SUB_QUEST + tab;

    private static bool IsRunning(int tab) => UserDataStorage.InGameEventInfo.Value.IsEventContent(EventTypeOf(tab));

    private void OnSelectTabChanged(int index) => UpdateView();

    /// <summary>
    /// The selected tab's event may have ended, so the choice is made again from the present tab.
    /// </summary>
    private void OnUpdateInGameEventInfo(InGameEventInformation events, ParameterType param) => OpenTab(m_tab.SelectedIndex);

    // A tab whose event does not run has no button.
    private void OpenTab(int tab)
    {
        // Keeps the wanted tab if its event runs, else takes the first that does. If only tab 2
        // runs, asking for 0 gives 2; if none runs, the wanted one stays.
        m_tab.SelectedIndex = IsRunning(tab) ? tab : Enumerable.Range(0, m_tab.TabNodes.Length).FirstOrDefault(IsRunning, tab);
        UpdateView();
    }

    /// <summary>
    /// The argument is not used: the three marks are read from the notices, which lets
    /// UpdateView_Title call this as well.
    /// </summary>
    private void OnCanAcceptEventQuestChanged(bool canAccept)
    {
        m_tab.TabNodes[(int)EVENT_MENU.SUB]!.IsAttention = Notices.CanAcceptEventQuestSub;
        m_tab.TabNodes[(int)EVENT_MENU.REPEATABLE]!.IsAttention = Notices.CanAcceptEventQuestRepeat;
        m_tab.TabNodes[(int)EVENT_MENU.DAILY]!.IsAttention = Notices.CanAcceptEventQuestDaily;
    }

    private void UpdateView_Title()
    {
        // The limit replaces the list only on the daily tab, and only while it has no quests;
        // event dailies measure it by their own check of main quests.
        var isLimited = IsDaily && Quests.AcceptableDailyEventQuestList.Count == 0 && !DailyQuestLimit.IsPassed(Quests.IsCompletedMainQuestEvent);
        m_eventQuestTitle.ShowIf(IsDaily);
        m_daliyQuestLimit.ShowIf(isLimited);
        m_list.ShowIf(!isLimited);
        for (var i = 0; i < m_tab.TabNodes.Length; i++)
            m_tab.TabNodes[i].ShowIf(IsRunning(i));
        OnCanAcceptEventQuestChanged(Notices.CanAcceptEventQuest);
    }

    private void UpdateQuestList()
    {
        // Daily quests come as offered, in their given order. The other kinds are narrowed to the
        // selected realm and sorted.
        var groups = IsDaily
            ? [.. Quests.AcceptableDailyEventQuestList]
            : QuestOrder.Sort(EventQuests.Of(GetEventType()).Where(static group => group.RealmIndex == SceneDataTable.SelectedRealm));
        // Completed quests keep their rows but are not counted: 5 groups with 2 completed show 3.
        m_questCount.Text = $"{groups.Count(static group => !Quests.IsCompletedQuestGroup(group.QuestGroupIndex))}";
        Stack(m_list.Content!, RowsFor(groups));
    }
}
