/*
 * Shows the event group selected in EventDungeonManager, with one tab for attribute dungeons and
 * one for raids. The page loads UI_EventDungeon, which hides tabs without dungeons, picks the
 * first view and leaves once the group is closed. UI_EventAttributeDungeon fills the attribute
 * list and the star reward, and redraws when displayed dungeons or entry info change. The selected
 * group index and InitialTabIndex are shared static state, so they have to be set before the page
 * opens.
 */
using Engine;

/// <summary>The dungeons of the selected event group.</summary>
[CurrencyView(CurrencyType.Gold, CurrencyType.UserCash, CurrencyType.CharacterCash, CurrencyType.EventDungeonTicket)]
public sealed class UIPage_EventDungeon : UIPageBase
{
    /// <summary>
    /// Also the position in TabKinds and among the tab buttons, so a new order must be made in all
    /// three.
    /// </summary>
    public const int AttributeTab = 0;
    public const int RaidTab = 1;

    /// <summary>The screen opens on it, if the group has such dungeons.</summary>
    public static int InitialTabIndex { get; set; }

    public override TextEnum GetTitleTextKey() => TextEnum.Dungeon_EventTitle;

    protected override void OnOpen() => LoadUILocked<UI_EventDungeon>(ScreenLockKeys.OPEN_EVENT_DUNGEON_LIST, (_, screen) =>
    {
        base.OnOpen();
        screen.SetActiveObject(true);
        OnPrevEvent = m_parent.BackTo;
    });
}

/// <summary>A tab for the group's attribute dungeons and one for its raids. It leaves when the group closes.</summary>
public sealed class UI_EventDungeon : PageScreen
{
    private static readonly E_DUNGEON_TYPE[] TabKinds = [E_DUNGEON_TYPE.ELITE, E_DUNGEON_TYPE.PARTY_RAID];

    public UI_TabControl_Basic m_DungeonTypeTab;
    public SceneObject m_AttributeDungeon;
    public SceneObject m_RaidDungeon;
    public Button m_AvatarBuffInfo;

    private static int Group => EventDungeonManager.instance.SelectedEventGroupIndex;

    private static EventDungeonIndicatorInformation Notice => IndicatorManager.EventDungeonIndicatorInformation;

    public void OnSelectKind(int tabIndex) =>
        (m_AttributeDungeon.Active, m_RaidDungeon.Active) = (tabIndex == UIPage_EventDungeon.AttributeTab, tabIndex == UIPage_EventDungeon.RaidTab);

    public void OnClickOpenAchieve()
    {
        if (!UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(E_CONTENT_TYPE.ACHIEVE))
            UIManager.instance.PageController.Open<UIPage_Achieve>();
    }

    public void OnClickAvatarBuffInfo()
    {
        // Checks the event again at the click: if it has ended since the button was drawn, the
        // button disappears and no popup opens.
        if (UpdateAvatarBuffButton())
            UIManager.instance.GetOrNewAsync<UI_AvatarBuff_Popup>();
    }

    protected override void WhenStarted()
    {
        UpdateTab();
        UpdateAvatarBuffButton();
    }

    protected override void WhenEnabled()
    {
        // Not in the middle of the change of pages that shows it.
        After(0, () => CheckEventDungeonGroupOpened());
        // A group that closes while the screen is open also brings a message; the check made on
        // showing leaves without one.
        WhileShown.Add(EventDungeonManager.instance.OnEventGroupOpenStateChagned, () =>
        {
            if (!CheckEventDungeonGroupOpened())
                DungeonText.ShowEventChanged();
        });
        WhileShown.Bind(IndicatorTarget.EventDungeon, _ => UpdateTabIndicator());
    }

    private bool UpdateAvatarBuffButton() => m_AvatarBuffInfo.Owner.Active = EventItemBuffDataTable.instance.isEventOpen();

    /// <summary>
    /// True when the screen stays. A closed group calls OnDownBackButton, and only if that returns
    /// true is the result false. A group that is not found counts as no reason to leave.
    /// </summary>
    private bool CheckEventDungeonGroupOpened() => EventDungeonManager.instance.SelectedEventDungeonDisplayData is not { IsOpened: false } || !OnDownBackButton();

    private void UpdateTab()
    {
        var tabs = m_DungeonTypeTab.TabButtonList;
        // A tab needs both a kind in TabKinds and dungeons of that kind in the group; surplus
        // buttons are hidden.
        foreach (var (index, tab) in tabs.Index())
            tab.Owner.Active = index < TabKinds.Length && Notice.IsDungeonCount(Group, TabKinds[index]);

        // Replaces a hidden choice with the first visible tab. FindIndex gives -1 when none is
        // visible, which Max turns into 0. InitialTabIndex itself must lie within the tab buttons.
        if (!tabs[UIPage_EventDungeon.InitialTabIndex].Owner.Active)
            UIPage_EventDungeon.InitialTabIndex = Math.Max(0, System.Array.FindIndex(tabs, static tab => tab.Owner.Active));
        m_DungeonTypeTab.SelectTabView(UIPage_EventDungeon.InitialTabIndex);
        OnSelectKind(UIPage_EventDungeon.InitialTabIndex);
        // Only the return from a dungeon chooses another.
        UIPage_EventDungeon.InitialTabIndex = UIPage_EventDungeon.AttributeTab;
        UpdateTabIndicator();
    }

    private void UpdateTabIndicator()
    {
        // Star rewards count for this tab only, because their bar belongs to the attribute
        // dungeons' view.
        m_DungeonTypeTab.SetTabButtonTagAttention(UIPage_EventDungeon.AttributeTab, Notice.HasStarReward(Group) || Notice.HasEnterableDungeon(Group, E_DUNGEON_TYPE.ELITE));
        m_DungeonTypeTab.SetTabButtonTagAttention(UIPage_EventDungeon.RaidTab, Notice.HasEnterableDungeon(Group, E_DUNGEON_TYPE.PARTY_RAID));
    }
}

/// <summary>The attribute dungeons of the selected event group, and the reward for their stars.</summary>
public sealed class UI_EventAttributeDungeon : BComponent
{
    public UI_ScrollViewTemplate m_AttributeDungeonScroll;
    public StarRewardBar m_starReward;

    private static EventDungeonManager Events => EventDungeonManager.instance;

    protected override void WhenEnabled()
    {
        // The tab of the raids shows their tickets.
        DungeonLooks.ShowEventCurrencies();
        // Reads the selected group when the reward is claimed, not when the handler is set.
        m_starReward.OnClaim = static name => PacketFlow_Indun.CS_EventIndunAccrueRewardGet(Events.SelectedEventGroupIndex, name);
        // Added before the message, so the list is registered to redraw first.
        WhileShown.Add(Events.OnEventDungeonDisplayStateChagned, UpdateView);
        WhileShown.Add(Events.OnEventDungeonDisplayStateChagned, DungeonText.ShowIfEventChanged);
        WhileShown.Bind(UserDataStorage.IndunInfo, (_, _) => UpdateView());
    }

    private void UpdateView()
    {
        // Has to precede SetDataSource, since the collection serves only what was last prepared.
        // Without a selected group nothing is prepared and the list receives null.
        Events.SelectedEventDungeonRuleDataCollection?.PrepareCollection(E_DUNGEON_TYPE.ELITE);
        m_AttributeDungeonScroll.SetDataSource(Events.SelectedEventDungeonRuleDataCollection);
        m_AttributeDungeonScroll.UpdateRect(true);
        m_starReward.UpdateAccrueReward(UserDataStorage.IndunInfo.Value.GetEventProgress(Events.SelectedEventGroupIndex));
    }
}
