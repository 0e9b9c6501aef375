/*
 * Opens the page of daily rewards and manages its tabs: three fixed ones, then one for each
 * running special event. The page loads the window, whose WhenStarted builds the tabs and selects
 * the one asked for through the static start index. The content of a tab is created on its first
 * selection and then only shown or hidden. Whenever DailyRewardInfo changes, the list of events is
 * compared with the one the tabs were built from; if it differs, the event tabs are rebuilt, and
 * the attention marks are set in any case.
 */
using Engine;

/// <summary>The rewards of the day. It opens by itself when some wait at the login.</summary>
public sealed class UIPage_DailyReward : UIPageBase
{
    /// <summary>The next opening has its window at once.</summary>
    public static bool LoadUISyncOnce { get; set; }

    public override TextEnum GetTitleTextKey() => TextEnum.MESSAGE_UIPageList_35;

    protected override void OnOpen()
    {
        base.OnOpen();
        if (LoadUISyncOnce)
            LoadUI<UI_DailyReward>();
        else
            LoadUILocked<UI_DailyReward>(nameof(UI_DailyReward));
        // Cleared after each opening, so the flag holds for one opening only.
        LoadUISyncOnce = false;
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterReward);
    }
}

/// <summary>The window of the daily rewards: attendance, time played, time away, and a tab for each special event.</summary>
public sealed class UI_DailyReward : ShopWindow
{
    public enum FixedEventPageType
    {
        Attendance = 0,
        Access = 1,
        Dispatch = 2,
        Max = 3,
    }

    /// <summary>
    /// Static because it is set before the window exists. WhenStarted uses it once and puts it back
    /// to 0, the attendance.
    /// </summary>
    private static int s_InitialTapIndex;

    /// <summary>
    /// By tab number; null until the tab is first selected, or when its content couldn't be
    /// created, in which case the next selection tries again.
    /// </summary>
    private SceneObject?[] m_uiTabContents = [];
    /// <summary>
    /// The indexes of the events for which the tabs were last built, in tab order.
    /// </summary>
    private int[] m_events = [];

    public UI_TabControl_Dynamic m_uiTab;
    public SceneObject m_contentParent;

    /// <summary>
    /// Asked anew at each use with the current time, so two reads may differ when an event begins
    /// or ends between them.
    /// </summary>
    private static List<AttendanceSpecialData> RunningEvents => AttendanceSpecialDataTable.instance.GetDataListByDate(InGameEventInformation.Now);

    /// <summary>
    /// Order counts too, as an event's place in the list decides its tab.
    /// </summary>
    private bool HasOtherEvents => !RunningEvents.Select(static row => row.Index).SequenceEqual(m_events);

    public static void OpenAndChangeTab(int tabIndex)
    {
        // Must come before opening, since WhenStarted reads the index.
        SetInitialTabIndex(tabIndex);
        UIManager.instance.PageController.Open<UIPage_DailyReward>();
    }

    public static void SetInitialTabIndex(int tabIndex) => s_InitialTapIndex = tabIndex;

    public void OnSelectTab(int tabIndex)
    {
        if (tabIndex < 0 || tabIndex >= m_uiTabContents.Length)
            return;

        if (!m_uiTabContents[tabIndex].Exists())
            m_uiTabContents[tabIndex] = CreateContent(tabIndex);
        foreach (var (tab, content) in m_uiTabContents.Index())
        {
            if (content.Exists())
                content.Active = tab == tabIndex;
        }
        if (UIManager.instance.uiGameSystemTopBar.currencyCollection is var currencies && currencies.Exists())
            currencies.UpdateCurrencyOrder([CurrencyType.Gold, CurrencyType.UserCash, CurrencyType.CharacterCash]);
    }

    public override void OnAwake() => m_uiTab.OnSelectTabEvent.Add(OnSelectTab);

    protected override void WhenStarted()
    {
        CreateTabs();
        // Only after CreateTabs: OnSelectTab ignores numbers outside m_uiTabContents, which is
        // empty before.
        m_uiTab.OnSelectTab(s_InitialTapIndex);
        s_InitialTapIndex = 0;
    }

    protected override void WhenEnabled() => WhileShown.Bind(UserDataStorage.DailyRewardInfo, (_, _) => OnChange());

    /// <summary>More events than buttons: the first ones.</summary>
    private void CreateTabs()
    {
        var events = RunningEvents;
        m_events = [.. events.Select(static row => row.Index)];
        // With 5 buttons and 4 events, 3 + 4 is cut to 5, and only the first two events get a tab.
        var count = Math.Min((int)FixedEventPageType.Max + events.Count, m_uiTab.TabButtonList.Length);
        // Event contents are bound to an event by SetEventIndex, and their tab may now belong to
        // another one, so they are destroyed and made again on demand. The three fixed contents
        // are kept.
        foreach (var old in m_uiTabContents.Skip((int)FixedEventPageType.Max))
        {
            if (old.Exists())
                old.Destroy();
        }
        // Cutting to the fixed tabs first makes Resize fill the event places with null, so no
        // destroyed content stays behind.
        m_uiTabContents = [.. m_uiTabContents.Take((int)FixedEventPageType.Max)];
        Array.Resize(ref m_uiTabContents, count);
        m_uiTab.ResizeTabCount(count, createNewTab: false);
        for (var tab = (int)FixedEventPageType.Max; tab < count; tab++)
            m_uiTab.SetTabName(tab, events[tab - (int)FixedEventPageType.Max].TabName);
    }

    /// <summary>At midnight events may have ended and begun.</summary>
    private void OnChange()
    {
        // A length of 0 means that WhenStarted hasn't built the tabs yet, so there is nothing to
        // rebuild.
        if (m_uiTabContents.Length > 0 && HasOtherEvents)
        {
            CreateTabs();
            // There may be fewer tabs now: with tab 5 selected and 5 tabs left, the last one, 4,
            // is taken.
            m_uiTab.SelectTabView(Math.Min(m_uiTab.SelectedIndex, m_uiTabContents.Length - 1));
        }
        OnUpdateNewTag();
    }

    private void OnUpdateNewTag()
    {
        var info = UserDataStorage.DailyRewardInfo.Value;
        m_uiTab.SetTabButtonTagAttention((int)FixedEventPageType.Attendance, info.hasNewAttendance);
        m_uiTab.SetTabButtonTagAttention((int)FixedEventPageType.Access, info.hasNewAccess);
        m_uiTab.SetTabButtonTagAttention((int)FixedEventPageType.Dispatch, info.hasNewDispatch);
        // Event flags go by position: place 0 belongs to tab 3. They must be in the same order as
        // the running events.
        foreach (var (place, hasNew) in info.hasNewAttendanceEvent.Index())
            m_uiTab.SetTabButtonTagAttention((int)FixedEventPageType.Max + place, hasNew);
    }

    /// <summary>
    /// The switch binds tighter than the plus, so it picks only the name and the folder goes before
    /// each result. Tab 3 and above share the event template.
    /// </summary>
    private static string TemplateOf(int tab) => "UI/Prefab/" + (FixedEventPageType)tab switch
    {
        FixedEventPageType.Attendance => "UI_Attendance",
        FixedEventPageType.Access => "UI_Access",
        FixedEventPageType.Dispatch => "UI_Dispatch",
        _ => "UI_Event",
    };

    /// <summary>Null when the event has ended since the window opened.</summary>
    private SceneObject? CreateContent(int tab)
    {
        // Fixed tabs give a negative place, for which ElementAtOrDefault returns null: tab 1 gives
        // -2 and no row, tab 4 gives the second event. So a null row means an ended event only if
        // the place isn't negative.
        var place = tab - (int)FixedEventPageType.Max;
        var row = RunningEvents.ElementAtOrDefault(place);
        if (place >= 0 && row is null)
            return null;

        var template = GameResourceManager.instance.Load<SceneObject>(TemplateOf(tab));
        if (!template.Exists())
        {
            Debug.LogError($"The daily rewards have no template {TemplateOf(tab)}.");
            return null;
        }

        var content = template.Copy(m_contentParent);
        // The event template must carry a UI_EventReward; a copy without one would throw here.
        if (row is not null)
            content.Get<UI_EventReward>()!.SetEventIndex(row.Index);
        return content;
    }
}
