/// <summary>A row of dungeon cards under tabs, and below it the reward for their stars.</summary>
public abstract class DungeonList : PageScreen
{
    public UI_ScrollViewTemplate m_scrollView;
    public StarRewardBar m_starReward;

    public abstract DungeonIndicatorInformation GetDungeonIndicatorInformation { get; }

    protected abstract int Difficulty { get; }

    /// <summary>
    /// Taken from the indicator, so the list, the star reward and the tab marks speak of the same
    /// kind of dungeon.
    /// </summary>
    private IndunTypes Kind => GetDungeonIndicatorInformation.IndunType;

    public void OnClick_Close() => UIManager.instance.PageController.BackTo(1);

    public void OnClick_Back() => UIManager.instance.PageController.BackTo();

    protected abstract void InitTabs();

    protected abstract void UpdateTabIndicator();

    protected override void WhenStarted()
    {
        // Has to come first: it chooses the tab, and in UI_Dungeon also the value behind
        // Difficulty, which the refresh and the tab marks below depend on.
        InitTabs();
        // Kind and Difficulty are read when the player claims, not now, so the claim follows a
        // later change of tab.
        m_starReward.OnClaim = name => PacketFlow_Indun.CS_IndunAccrueRewardGet((int)Kind, Difficulty, name);
        WhileAlive.Bind(UserDataStorage.IndunInfo, (_, _) => Refresh());
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterDungeon);
        var notice = GetDungeonIndicatorInformation;
        WhileAlive.Add(notice.OnNeedToCheckCanEnterDungeonDifficulty, UpdateTabIndicator);
        WhileAlive.Add(notice.OnNeedToCheckHasRewardDifficulty, UpdateTabIndicator);
        WhileAlive.Add(notice.OnNeedToCheckNewDungeon, UpdateTabIndicator);
        WhileAlive.Add(notice.OnNeedToCheckNewDungeon, Refresh);
        UpdateTabIndicator();
    }

    /// <summary>The dungeons of a tab that the server has named, in their order.</summary>
    protected List<IndunRuleData> Listed(E_ATTRIBUTE_OPTION_TYPE attribute) =>
    [
        .. IndunRuleDataTable.instance.GetListByDifficulty(Difficulty, DungeonAccess.Realm, attribute)
            .Where(rule => rule.IndunType == Kind && rule is { Visible: true, ShowingEntryInfo: not null } and not { IndunType: IndunTypes.Party, IsEvent: true })
            .OrderBy(static rule => rule.UIOrder),
    ];

    /// <summary>Scrolls to the first dungeon that is still locked.</summary>
    protected void Show(List<IndunRuleData> rules)
    {
        // The data goes in before Refresh and before any scrolling, since the position is worked
        // out for the new cards.
        m_scrollView.SetData(rules.Select(static rule => rule.ShowingEntryInfo));
        Refresh();
        // FindIndex gives -1 when nothing is locked, and the list then goes to the position (1,
        // 0). A locked card at an index below the view's right slot needs no scrolling. Otherwise
        // the list moves just far enough: with the card at index 5 and a right slot of 4, it moves
        // by 5 + 1 - 4 = 2.
        var locked = rules.FindIndex(static rule => !rule.CanEnter);
        if (locked < 0)
            m_scrollView.NormalizedPosition = new(1, 0);
        else if (locked >= m_scrollView.GetViewSlotRectRight())
            m_scrollView.MoveLeft(locked + 1 - m_scrollView.GetViewSlotRectRight());
    }

    /// <summary>
    /// Redraws the cards already set and the star bar, without choosing dungeons again; a changed
    /// selection has to go through Show.
    /// </summary>
    private void Refresh()
    {
        m_scrollView.UpdateRect(true);
        m_starReward.UpdateAccrueReward(UserDataStorage.IndunInfo.Value.GetProgress((int)Kind, Difficulty));
    }
}

/// <summary>The dungeons for one player, a tab for each difficulty.</summary>
public sealed class UI_Dungeon : DungeonList
{
    private List<int> m_difficulties = [];
    private int m_difficulty;

    public UI_TabControl m_tabControl;

    public override DungeonIndicatorInformation GetDungeonIndicatorInformation => IndicatorManager.DungeonIndicatorInformation;

    protected override int Difficulty => m_difficulty;

    protected override void InitTabs()
    {
        var links = UserDataStorage.LinkToContentsInfo.Value;
        // The returned list is in tab order, so an index in it is also a tab index. The lookups
        // below and UpdateTabIndicator rely on that.
        m_difficulties = DungeonLooks.KeepDifficultyTabs(m_tabControl, IndunTypes.Single);
        // A link's page wins over the remembered difficulty unless it is -1. It is set back to -1
        // right after, so the link counts for one opening.
        m_difficulty = links.EliteDungeonPage != -1 ? links.EliteDungeonPage : IndunManager.instance.m_singleDifficulty;
        links.EliteDungeonPage = -1;
        // Covers a link or a remembered difficulty that has no dungeons in this realm. With no
        // difficulties at all, the value becomes 0.
        if (!m_difficulties.Contains(m_difficulty))
            m_difficulty = m_difficulties.FirstOrDefault();
        OnResetTab();
        WhileAlive.Add(m_tabControl.OnSelectTabDataEvent, OnSelectTab);
        m_tabControl.SelectTabView(m_difficulties.IndexOf(m_difficulty));
    }

    protected override void UpdateTabIndicator()
    {
        // Zip pairs tabs and difficulties by position and ends with the shorter of the two, so a
        // spare button is left untouched.
        foreach (var (tab, difficulty) in m_tabControl.TabButtonList.Zip(m_difficulties))
        {
            // ClearNewMarks passes the same MAX for the attribute; the two must stay alike, or the
            // marks shown and the marks cleared would differ.
            var state = GetDungeonIndicatorInformation.GetTabState(difficulty, E_ATTRIBUTE_OPTION_TYPE.MAX);
            if (state == IndicatorState.New)
                tab.SetNew(true);
            else
                tab.SetAttetion(state == IndicatorState.Attention);
        }
    }

    protected override void WhenDestroyed()
    {
        // Leaving the screen counts as leaving the last tab, whose New marks no tab change would
        // clear.
        base.WhenDestroyed();
        ClearNewMarks();
    }

    private void OnSelectTab(int tabIndex, object? data)
    {
        // Must run before m_difficulty changes, because it clears the marks of the tab being left,
        // not of the one just chosen.
        ClearNewMarks();
        // The data is the difficulty that KeepDifficultyTabs stored with the tab, so the cast
        // relies on tabs filled there. The manager keeps the choice for the next time the screen
        // opens.
        IndunManager.instance.m_singleDifficulty = m_difficulty = (int)data!;
        OnResetTab();
    }

    private void OnResetTab() => Show(Listed(E_ATTRIBUTE_OPTION_TYPE.NONE));

    private void ClearNewMarks() => GetDungeonIndicatorInformation?.ClearNewIndicator(m_difficulty, E_ATTRIBUTE_OPTION_TYPE.MAX);
}
