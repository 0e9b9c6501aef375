/*
 * Runs the achievements page: the page class loads the screen under a lock, and the screen lists
 * one period's achievements at a time. WhenStarted subscribes to the managers, marks the tabs and
 * picks the first one. Achievement updates and claim answers lead to RefreshTab, which rebuilds
 * the list for the period held in m_tabType, so that field must be set before it runs. ShowReward
 * and OnReputationChanged share m_achieveRewardUI and together hold the reward popup back while
 * the news of a reputation level is on screen.
 */
using Engine;

public sealed class UIPage_Achieve : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.MESSAGE_UIPageList_11;

    protected override void OnOpen() => LoadUILocked<UI_Achieve>(ScreenLockKeys.OPEN_ACHIEVE, (_, screen) =>
    {
        base.OnOpen();
        screen.SetActiveObject(true);
    });

    protected override void OnShow()
    {
        base.OnShow();
        OnPrevEvent = static () =>
        {
            UI_ItemInfoPopupBoth.HideAll();
            UIManager.instance.PageController.BackTo();
        };
    }
}

/// <summary>The achievements of the day, the week, all time and the running events.</summary>
public sealed class UI_Achieve : PageScreen
{
    private const int EVENT_ACHIEVE_TUTORIAL_CHECK_LEVEL = 10;

    /// <summary>
    /// The order must match the tab buttons, because buttons and types are paired by position here
    /// and in SetTabMarks. Event must stay last, since RefreshTab shows or hides the last button
    /// for it.
    /// </summary>
    private static readonly AchieveTurnType[] Tabs = [AchieveTurnType.Day, AchieveTurnType.Week, AchieveTurnType.Forever, AchieveTurnType.Event];

    private readonly Subscriptions m_subscriptions = new();
    private AchieveTurnType m_tabType = AchieveTurnType.Day;
    private UI_AchieveReward? m_achieveRewardUI;

    public UI_TabControl_Basic m_TabControl;
    public UI_ScrollViewTemplate m_ScrollView;
    public Label m_RemainTimeText;
    public SceneObject m_DailyCaption, m_WeeklyCaption, m_EventGroup, m_ReputationGroup;

    private static AchieveManager Achieves => AchieveManager.instance;
    private static AchieveIndicatorInformation Indicator => IndicatorManager.AchieveIndicatorInformation;
    private static InGameEventInformation Events => UserDataStorage.InGameEventInfo.Value;

    /// <summary>
    /// IndexOf gives -1 for a type without a tab, such as Max, and Math.Max turns that into 0, the
    /// Day tab.
    /// </summary>
    public void SelectTab(AchieveTurnType type) => m_TabControl.SelectTabView(Math.Max(System.Array.IndexOf(Tabs, type), 0));

    /// <summary>
    /// The position in AchieveListByType doubles as the AchieveTurnType value. The search starts
    /// from the end, so if lists 0 and 2 both have something in progress, 2 wins; with none, -1
    /// becomes 0.
    /// </summary>
    public void SelectInProgressTab() => SelectTab((AchieveTurnType)Math.Max(
        System.Array.FindLastIndex(Achieves.AchieveListByType, static list => list.Exists(static entry => entry.Data.State == AchieveState.Progressing)), 0));

    public void OnSelectTurnTab(int tabIndex)
    {
        m_tabType = Tabs[tabIndex];
        RefreshTab();
        ScrollToTop();
    }

    public void ScrollToTop() => m_ScrollView.ScrollToTop();

    public void RefreshTab()
    {
        Achieves.Sort(m_tabType);
        // Collects the achievement indices that belong to the listed events, since the Event tab
        // is narrowed to them below; an event without rows adds nothing.
        var ofEvents = Events.GetEventAchieveList(false).SelectMany(static index => EventInfoDataTable.instance.GetListData(index) ?? []).Select(static row => row.Index).ToHashSet();
        m_ScrollView.SetData(Achieves.AchieveListByType[(int)m_tabType].Select(static entry => entry.Data)
            .Where(data => data.record.ShowUIType == E_SHOW_UI_TYPE.ACHIEVE && (m_tabType != AchieveTurnType.Event || ofEvents.Contains(data.record.Index))));
        (m_DailyCaption.Active, m_WeeklyCaption.Active, m_EventGroup.Active) = (m_tabType == AchieveTurnType.Day, m_tabType == AchieveTurnType.Week, m_tabType == AchieveTurnType.Event);
        m_ReputationGroup.Active = m_tabType != AchieveTurnType.Event;
        m_TabControl.TabButtonList[^1].SetActiveObject(Events.IsEventAchieve(false));
        Achieves.TurnTypeChecked(m_tabType);
        ShowRemainTime();
    }

    /// <summary>Waits behind the news of a new reputation level.</summary>
    public void ShowReward(AchieveDataBlock.Handle row)
    {
        m_achieveRewardUI = UI_AchieveReward.Show(row, isOmake: false);
        m_achieveRewardUI.SetActiveObject(!(PacketFlow.TryGetScreen<UI_Reputation_Increase>(out var news) && news.IsLive));
    }

    protected override void WhenStarted()
    {
        m_subscriptions.Listen(Achieves, OnAchieveUpdated);
        m_subscriptions.Add(() => Achieves.OnExpireTimeUpdatedEvent += OnTurnMoved, () => Achieves.OnExpireTimeUpdatedEvent -= OnTurnMoved);
        m_subscriptions.Add(() => Indicator.OnNeedToCheckHasReward += SetTabMarks, () => Indicator.OnNeedToCheckHasReward -= SetTabMarks);
        m_subscriptions.Add(() => PacketFlow_Achieve.OnRxAchieveComplete += OnClaimAnswered, () => PacketFlow_Achieve.OnRxAchieveComplete -= OnClaimAnswered);
        m_subscriptions.Listen(UserDataStorage.InGameEventInfo, OnEventsChanged);
        m_subscriptions.Bind(UserDataStorage.ReputationInfo, OnReputationChanged);
        SetTabMarks();
        SelectTab(ChooseFirstTab());
        Every(1, 1, ShowRemainTime);
    }

    protected override void WhenDestroyed()
    {
        if (Achieves.Exists())
            m_subscriptions.Clear();
        base.WhenDestroyed();
    }

    private static AchieveTurnType ChooseFirstTab()
    {
        var links = UserDataStorage.LinkToContentsInfo.Value;
        var isAsked = links.AchieveType == AchieveTurnType.Event;
        // The request counts for one opening: it is read above and then reset to Max, so the next
        // opening is not sent to Event again.
        links.AchieveType = AchieveTurnType.Max;
        // Without character data the level is null, and null >= 10 is false.
        var isGrown = CharacterManager.instance.GetSelectedCharacterObjectData()?.Level >= EVENT_ACHIEVE_TUTORIAL_CHECK_LEVEL;
        // An available Event tab wins if it was asked for, or if the character has reached level
        // 10 and a reward waits there. Otherwise the first of Forever, Day and Week with a reward
        // is taken: rewards in Day and Week give Day, and so does no reward at all.
        return Events.IsEventAchieve(false) && (isAsked || (isGrown && Indicator.HasReward(AchieveTurnType.Event)))
            ? AchieveTurnType.Event
            : ((AchieveTurnType[])[AchieveTurnType.Forever, AchieveTurnType.Day, AchieveTurnType.Week]).FirstOrDefault(Indicator.HasReward, AchieveTurnType.Day);
    }

    private void OnAchieveUpdated(AchieveData? achieve) => RefreshTab();

    private void OnEventsChanged(InGameEventInformation events, ParameterType parameter)
    {
        // RefreshTab hides the Event button once no event is left, so the player is moved off that
        // tab first.
        if (m_tabType == AchieveTurnType.Event && !events.IsEventAchieve(false))
            SelectTab(AchieveTurnType.Forever);
        else
            RefreshTab();
    }

    private void OnTurnMoved(AchieveTurnType type) => ShowRemainTime();

    /// <summary>A refusal changes no achievement, and would leave the button disabled.</summary>
    private void OnClaimAnswered(E_RESULT result, int index) => RefreshTab();

    private void SetTabMarks()
    {
        foreach (var (tab, type) in m_TabControl.GetButtons<UI_TabButton_Achieve>().Zip(Tabs))
            tab.AttentionIndicator.ShowIf(Indicator.HasReward(type));
    }

    private void ShowRemainTime() =>
        m_RemainTimeText.Text = m_tabType is AchieveTurnType.Day or AchieveTurnType.Week ? RemainingTime.Until(Achieves.ExpireDateTime[(int)m_tabType]) : "";

    private void OnReputationChanged(ReputationInformation reputation, ParameterType parameter)
    {
        if (!reputation.MustShowLevelUpUI)
            return;

        // The reward popup steps aside and comes back through onClosed. The flag is cleared
        // afterwards so that a later reputation change does not repeat the news.
        m_achieveRewardUI.ShowIf(false);
        UI_Reputation_Increase.Show(reputation, onClosed: () => m_achieveRewardUI.ShowIf(true));
        reputation.MustShowLevelUpUI = false;
    }
}
