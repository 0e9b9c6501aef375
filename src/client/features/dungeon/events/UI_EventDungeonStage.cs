/*
 * Opens the event dungeon page and fills it with one banner per event group. The page loads its
 * screen either at once or behind a screen lock, and both paths end in FinishOpening. While the
 * screen is enabled it refills its list whenever EventDungeonManager reports a change of open
 * state. A click on an open banner stores the chosen group in EventDungeonManager, reserves the
 * page opening in IndunManager and only then requests the dungeon info.
 */
using Engine;

/// <summary>The event groups.</summary>
public sealed class UIPage_EventDungeonLobby : UIPageBase
{
    /// <summary>
    /// Static, so a caller can set it before the page opens.
    /// </summary>
    private static bool s_UseSyncLoad;

    /// <summary>The next opening loads the screen at once.</summary>
    public static void UseSyncLoadOnetime(bool useSyncLoad) => s_UseSyncLoad = useSyncLoad;

    public override TextEnum GetTitleTextKey() => TextEnum.Dungeon_EventTitle;

    protected override void OnOpen()
    {
        if (s_UseSyncLoad)
        {
            // Cleared before the load, so later openings take the locked path again.
            s_UseSyncLoad = false;
            FinishOpening(LoadUI<UI_EventDungeonStage>());
            return;
        }

        LoadUILocked<UI_EventDungeonStage>(ScreenLockKeys.OPEN_EVENT_DUNGEON_LOBBY, (_, screen) => FinishOpening(screen));
    }

    private void FinishOpening(UIBase screen)
    {
        // Runs only once the screen exists; on the locked path that is inside the load callback,
        // not within OnOpen.
        base.OnOpen();
        screen.SetActiveObject(true);
        OnPrevEvent = m_parent.BackTo;
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterEventDungeon);
    }
}

/// <summary>A banner for each event group, the open ones first.</summary>
public sealed class UI_EventDungeonStage : PageScreen
{
    public UI_ScrollViewTemplate m_EventScroll;
    public SceneObject m_NoEventObject;

    protected override void WhenEnabled()
    {
        // Fills the list first, because the subscriptions below only cover later changes.
        Refresh();
        WhileShown.Add(EventDungeonManager.instance.OnEventGroupOpenStateChagned, Refresh);
        WhileShown.Add(EventDungeonManager.instance.OnEventGroupOpenStateChagned, DungeonText.ShowIfEventChanged);
    }

    private void Refresh()
    {
        var groups = EventDungeonDisplayDataTable.instance;
        m_NoEventObject.Active = groups.GetTotalCount() == 0;
        m_EventScroll.Owner.Active = !m_NoEventObject.Active;
        // Sorting comes before Groups is read, so the banners appear in the current order.
        groups.Sort();
        m_EventScroll.SetData(groups.Groups);
    }
}

/// <summary>The banner of an event group, with its days and hours.</summary>
public sealed class UI_EventDungeonStageSlot : ScrollViewSlot
{
    private EventDungeonDisplayData? m_group;

    public Label m_EventTitleText;
    public Label m_EventDayText;
    public Label m_EventTimeText;
    public Label m_EventDateText;
    public Image m_EventImage;
    public Button m_Button;
    public SceneObject m_LockObject;
    public SceneObject m_IndicatorObject;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Null or data of another type gives null, which blanks the texts and locks the button.
        m_group = data as EventDungeonDisplayData;
        m_EventTitleText.Text = m_group?.EventGroupName ?? "";
        m_EventDayText.Text = m_EventTimeText.Text = m_EventDateText.Text = "";
        if (m_group is not null)
            ShowSchedule(m_group);
        m_EventImage.Sprite = DungeonLooks.SpriteOf(m_group?.EventGroupImage);
        m_Button.Interactable = m_group is { IsOpened: true };
        m_LockObject.Active = !m_Button.Interactable;
        UpdateIndicator();
    }

    /// <summary>
    /// A slot without a group asks for index 0.
    /// </summary>
    public void UpdateIndicator() => m_IndicatorObject.Active =
        IndicatorManager.EventDungeonIndicatorInformation.GetEventDungeonGroupIndicatorState(m_group?.EventGroupIndex ?? 0) == IndicatorState.Attention;

    public void OnClick()
    {
        // Checked again at the click, as the group may have closed since the banner was drawn.
        if (m_group is not { IsOpened: true })
            return;
        EventDungeonManager.instance.SelectedEventGroupIndex = m_group.EventGroupIndex;
        // The reservation must precede the request, so that it is in place when the answer
        // arrives.
        IndunManager.instance.Reserve_IndunInfo_OpenEventDungeonUIPage();
        PacketFlow_Indun.CS_IndunInfo(0);
    }

    private void ShowSchedule(EventDungeonDisplayData group)
    {
        // Day 0 is Sunday: the number is added to Dungeon_Sunday, so the weekday texts must follow
        // it in order.
        var days = Enumerable.Range(0, Weekdays.Count).Where(day => group.OpenDayOfWeeksValue.ContainsDayOfWeek(day));
        m_EventDayText.Text = string.Join(' ', days.Select(static day => (TextEnum.Dungeon_Sunday + day).Text()));
        m_EventTimeText.Text = $"{group.OpenStartTimeString} ~ {group.OpenEndTimeString}";
        // An endless event shows its start followed by an open "~".
        m_EventDateText.Text = group.OpenStartDateString + (group.OpenEndDate == EventSchedule.Endless ? " ~" : $" ~ {group.OpenEndDateString}");
    }
}
