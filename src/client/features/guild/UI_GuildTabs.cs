/*
 * Ties a tab control to an array of panels by index, and builds the main, member and ranking views
 * on that. A choice of tab arrives in OnSelectTabEvent, which records it in Tab and shows the
 * panel with the same index. Derived classes call base.OnAwake first, so that the listener is
 * there before they select a tab. The order of m_subPanels must therefore match each TabType,
 * whose Max is the number of tabs and not a tab itself.
 */
using Engine;

/// <summary>Panels of the guild screen, of which the chosen tab shows one.</summary>
public abstract class UI_GuildTabs : UIBase
{
    public UI_TabControl_Basic m_tabControl;
    public UIBase[] m_subPanels = [];

    protected int Tab { get; private set; }

    public override void OnAwake() => WhileAlive.Add(m_tabControl.OnSelectTabEvent, OnSelectTabEvent);

    public virtual void OnSelectTabEvent(int tabIndex)
    {
        // Set before the panels change, so a panel that wakes up meanwhile belongs to the current
        // tab. An index without a panel hides them all: with two panels, index 2 matches neither 0
        // nor 1.
        Tab = tabIndex;
        for (var i = 0; i < m_subPanels.Length; i++)
            m_subPanels[i].ShowIf(i == tabIndex);
    }

    protected static void ShowHelp(TextEnum text) =>
        UI_BMessageBox_Help.Show(TextEnum.RANKING_HELP_TITLE.Text(), text.Text(), Align.Left, useSign: false);

    /// <summary>
    /// Asks the tab control only, so buttons and panels stay in step; the panels are switched by
    /// OnSelectTabEvent.
    /// </summary>
    protected void SelectTab(int tabIndex) => m_tabControl.SelectTabView(tabIndex);
}

/// <summary>A guild: what it is, and its buffs.</summary>
public sealed class UI_GuildMain : UI_GuildTabs
{
    public enum TabType
    {
        Situation = 0,
        Buff = 1,
        Max = 2,
    }

    /// <summary>
    /// The cast throws unless the first panel really is the situation board.
    /// </summary>
    private UI_GuildBoard_Situation Situation => (UI_GuildBoard_Situation)m_subPanels[(int)TabType.Situation];

    public override void OnAwake()
    {
        base.OnAwake();
        SelectTab(TabType.Situation);
    }

    public void SelectTab(TabType tab) => SelectTab((int)tab);

    /// <param name="other">Another guild, whose details have arrived; otherwise the player's own.</param>
    public void UpdateView_Other(bool other)
    {
        // The board is left untouched while its owner is not live.
        if (Situation.Owner.IsLive)
            Situation.UpdateView_Other(other);
    }

    public void OnClickHelp() => ShowHelp(TextEnum.UI_GuildMain_20118);

    public void OnClickShareMaterialHelp() => UIManager.instance.Open<UI_BMessageBox_Guild>();
}

/// <summary>The members of a guild, and who has applied to the player's own.</summary>
public sealed class UI_GuildMain_Member : UI_GuildTabs
{
    public enum TabType
    {
        Member = 0,
        Support = 1,
        Max = 2,
    }

    /// <summary>
    /// The wish of whoever opened the view. It is kept in a field because each change of the guild
    /// data decides again whether the tab is shown.
    /// </summary>
    private bool m_hidesSupport;

    public override void OnAwake()
    {
        base.OnAwake();
        SelectTab((int)TabType.Member);
        WhileAlive.Add(GuildManager.OnGuildRewardUpdate, UpdateView_New);
        WhileAlive.Bind(UserDataStorage.GuildInfo, (_, _) => UpdateSupportTab());
    }

    public override void OnSelectTabEvent(int tabIndex)
    {
        base.OnSelectTabEvent(tabIndex);
        UpdateView_New();
    }

    /// <summary>Only the managers of the player's own guild ever see it.</summary>
    public void ShowSupportTab(bool isShown)
    {
        m_hidesSupport = !isShown;
        UpdateSupportTab();
    }

    public void UpdateView_New() => m_tabControl.SetTabButtonTagNew((int)TabType.Support, GuildManager.instance.IsNewReqRecv());

    public void OnClickContribute() => UIManager.instance.Open<UI_GuildContribute_Popup>();

    protected override void WhenDestroyed()
    {
        // The list belongs to the shared guild data and would outlive this view.
        UserDataStorage.GuildInfo.Value.ClearSearchMemberList();
        base.WhenDestroyed();
    }

    private void UpdateSupportTab()
    {
        // Both halves are needed: a manager who looks at another guild's members still has his
        // rights in his own guild, but must not see this tab. If he loses the right while the tab
        // is open, he is moved to the member list.
        var isManager = UserDataStorage.GuildInfo.Value.ChecktGuildAuth() && !GuildManager.instance.IsOtherGuildMember();
        m_tabControl.TabButtonList[(int)TabType.Support].ShowIf(isManager && !m_hidesSupport);
        if (!isManager && Tab == (int)TabType.Support)
            SelectTab((int)TabType.Member);
    }
}

/// <summary>The rankings of guilds: this week's, and the one of all times. It waits for the first page of both before it chooses.</summary>
public sealed class UI_GuildMain_Rank : UI_GuildTabs
{
    public enum TabType
    {
        WeekRank = 0,
        TotalRank = 1,
        Max = 2,
    }

    /// <summary>
    /// Counts the answers to the two requests sent in OnAwake.
    /// </summary>
    private int m_requestCount;

    private static GuildSearchInformation Search => UserDataStorage.GuildSearchInfo.Value;

    public override void OnAwake()
    {
        base.OnAwake();
        WhileAlive.Add(GuildManager.OnGuildRankRequest, OnRequestRank);
        ((UI_GuildBoard_WeekRank)m_subPanels[(int)TabType.WeekRank]).m_tabControl = m_tabControl;
        // Sent after the listener has been added, so that neither answer can be missed.
        Search.ReqGuildRankBoard(1, E_RANK_INDEX.WEEKLY_GUILD_HONOR_RANK);
        Search.ReqGuildRankBoard(1, E_RANK_INDEX.GUILD_RANK);
    }

    public void OnRequestRank(int page)
    {
        // The first answer makes the count 1, which is below 2, and waits; the second makes it 2
        // and goes on. Page -1 skips the count and goes on at once.
        if (page != -1 && ++m_requestCount < (int)TabType.Max)
            return;

        // Later pages raise the same event and must not move the player to another tab.
        GuildManager.OnGuildRankRequest.Remove(OnRequestRank);
        var hasReward = IndicatorManager.RankIndicatorInformation.HasReward(E_RANK_INDEX.WEEKLY_GUILD_HONOR_RANK);
        // The all-time ranking is chosen only when it has entries, the weekly one has none and no
        // weekly reward is waiting. With 5 and 0 entries and no reward it is chosen; with both
        // empty the weekly tab stays.
        var isTotal = Search is { RankingListCount: > 0, WeekListCount: 0 } && !hasReward;
        if (page != -1)
        {
            if (isTotal)
                ((UI_GuildBoard_Rank)m_subPanels[(int)TabType.TotalRank]).SearchRemainButton();
            else
                ((UI_GuildBoard_WeekRank)m_subPanels[(int)TabType.WeekRank]).SearchRemainButton();
        }
        SelectTab((int)(isTotal ? TabType.TotalRank : TabType.WeekRank));
    }

    public void OnClickHelp() => ShowHelp(TextEnum.GuildManager_20120);

    public void OnClickGuildWar()
    {
        // The screen is looked up before this view closes, so if it is not found the ranking stays
        // open.
        if (!GuildLinks.CanOpenGuildWar() || !PacketFlow.TryGetScreen<UI_GuildSystem>(out var screen))
            return;
        Close();
        screen.ShowGuildWar();
    }
}
