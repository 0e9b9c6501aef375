/*
 * Shows the mission board and keeps its tabs, slot list and event title in step with the mission
 * manager and the running events. UIPage_Mission loads UI_Mission when the page opens. Choosing a
 * tab stores its index as the mission type, and the list, the title and the event lookup all read
 * that one field. Updates from the manager and from the event data refresh the tabs, and can move
 * the player back to the main tab when an event is gone. A timer that counts down an event's
 * remaining time runs only while the board is enabled on an event tab.
 */
using Engine;

public sealed class UIPage_Mission : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.MESSAGE_UIPageList_12;

    public void OnClickPrev()
    {
        UI_ItemInfoPopupBoth.HideAll();
        m_parent.BackTo();
    }

    protected override void OnOpen() => LoadUILocked<UI_Mission>(ScreenLockKeys.OPEN_MISSION, (_, _) =>
    {
        base.OnOpen();
        OnPrevEvent = OnClickPrev;
    });
}

/// <summary>The mission board: a tab each for the main and the awakening missions and for every mission event.</summary>
public sealed class UI_Mission : PageScreen
{
    /// <summary>
    /// Tabs from this index on belong to mission events, one each, in the order of the event list.
    /// </summary>
    private const int FirstEventTab = (int)MissionType.Event;

    private MissionType m_tabType;

    public UI_TabControl_Basic m_uiTabControl;
    public UI_MissionSlotList missionSlotList;
    public SceneObject m_event, m_reputation;
    public Label m_eventText, m_eventTitle, m_eventRemainTime;

    private static MissionManager Missions => MissionManager.instance;
    private static InGameEventInformation Events => UserDataStorage.InGameEventInfo.Value;

    private UI_TabButton_Basic[] m_uiTabButtons => m_uiTabControl.TabButtonList;
    /// <summary>
    /// The event that RefreshEventTab has stored on the selected tab's button.
    /// </summary>
    private int EventIndex => m_uiTabButtons[(int)m_tabType].m_eventIndex;

    public override void OnAwake()
    {
        WhileAlive.Add(Missions.OnMissionUpdatedEvent, RefreshSlotList);
        WhileAlive.Add(Missions.OnMissionStateUpdatedEvent, OnMissionStateUpdated);
        WhileAlive.Listen(UserDataStorage.InGameEventInfo, (_, _) => RefreshEventTab());
        // Comes after the handlers are registered, so whatever this update raises reaches the
        // board.
        Missions.UpdateState();
    }

    public void OnSelectTabEvent(int tabIndex)
    {
        // The mark for new missions is removed first, because RefreshTab reads it again to set the
        // tags. Passing null leaves the tabs' visibility alone.
        IndicatorManager.MissionIndicatorInformation.RemoveHasNewByType(tabIndex);
        RefreshTab(null);
        UpdateTapByMissionType((MissionType)tabIndex);
    }

    public void UpdateTapByMissionType(MissionType type)
    {
        m_tabType = type;
        missionSlotList.DefaultView(type);
        RefreshSlotList();
        RefreshTitle();
    }

    public void OnClick_Prev() => UIManager.instance.PageController.BackTo();

    public void OnClick_Close() => UIManager.instance.PageController.BackTo(1);

    protected override void WhenStarted() => UpdateTapByMissionType(MissionType.Main);

    protected override void WhenEnabled()
    {
        WhileShown.Bind(UserDataStorage.ReputationInfo, static (reputation, _) => OnUpdateReputation(reputation));
        // Starts the countdown again after WhenDisabled has stopped it, for the tab that was open
        // before.
        RefreshTitle();
    }

    protected override void WhenDisabled() => CancelTimer(ExpireTimer);

    protected override void WhenDestroyed() => Missions.CallMissionStateUpdated();

    private static void OnUpdateReputation(ReputationInformation info)
    {
        if (!info.MustShowLevelUpUI)
            return;

        var complete = UIManager.instance.Get<UI_MissionComplete>();
        // The reward popup is hidden while the reputation popup is up and shown again when that
        // one closes, so the two don't overlap.
        complete.ShowIf(false);
        UI_Reputation_Increase.Show(info, onClosed: () => complete.ShowIf(true));
        // Cleared once shown, so that a later update with the same information doesn't open the
        // popup again.
        info.MustShowLevelUpUI = false;
    }

    private void OnMissionStateUpdated(bool[] hasActive)
    {
        RefreshTab(hasActive);
        RefreshEventTab();
    }

    private void RefreshSlotList() => missionSlotList.UpdateView(m_tabType, EventIndex);

    private void RefreshTab(bool[]? hasActive)
    {
        var indicator = IndicatorManager.MissionIndicatorInformation;
        foreach (var (tab, button) in m_uiTabButtons.Index())
        {
            // A reward to collect takes precedence: the tag for new missions is only considered
            // when there is none.
            if (indicator.HasReward(tab))
                button.SetTagAttention(true);
            else
                button.SetTagNew(indicator.HasNew(tab));
            // Covers the main and awakening tabs only. The event tabs get their visibility from
            // RefreshEventTab, by the number of events.
            if (hasActive is not null && tab < FirstEventTab)
                button.ShowIf(hasActive[tab]);
        }
    }

    private void RefreshEventTab()
    {
        var events = Events.GetEventList(E_EVENT_TYPE.MISSION);
        // Index counts after the skip, so slot 0 is tab 2 and matches the first event in the list.
        foreach (var (slot, button) in m_uiTabButtons.Skip(FirstEventTab).Index())
        {
            button.ShowIf(slot < events.Count);
            button.m_eventIndex = events.ElementAtOrDefault(slot);
            button.SetLabelText(Events.GetTitle(button.m_eventIndex));
            button.m_imgEvent.ShowIf(true);
        }
        // Leaves a tab whose event is gone. With one event left, tab 2 stays and tabs from 3 on go
        // back to the main tab; with none, tab 2 does too.
        if ((int)m_tabType >= FirstEventTab + events.Count)
            m_uiTabControl.SelectTabView((int)MissionType.Main);
    }

    private void RefreshTitle()
    {
        // Compares by order, since the tab of a second event has the value 3 and would fail a test
        // for equality.
        var isEvent = m_tabType >= MissionType.Event;
        (m_event.Active, m_reputation.Active) = (isEvent, !isEvent);
        // Stops the running countdown before anything else, so that changing between event tabs
        // doesn't stack timers and the other tabs have none.
        CancelTimer(ExpireTimer);
        if (!isEvent)
            return;

        m_eventText.Text = TextEnum.MissionManager_100768.Text();
        m_eventTitle.Text = $"{TextEnum.MissionManager_100770.Text()} {Events.GetTitle(EventIndex)}";
        // Called directly so the label has the new event's time at once and doesn't wait for the
        // timer.
        ExpireTimer();
        Every(1, 1, ExpireTimer);
    }

    private void ExpireTimer() => m_eventRemainTime.Text = RemainingTime.Until(Events.GetEventEndTimeByIndex(EventIndex));
}
