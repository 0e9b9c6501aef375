/*
 * Hosts the four guild war boards behind one tab control. Choosing a tab raises an event, on which
 * OnSelectTabEvent creates the board if it does not exist yet, keeps it in m_uiSubPanels and shows
 * it alone. The attention marks on the season and ranking tabs are refreshed at the start and
 * whenever the guild's rewards change.
 */
using Engine;

/// <summary>The guild's wars: the season, both rankings, and what each member has done. A board is made when its tab is first chosen.</summary>
[PlainTemplate(false)]
public sealed class UI_GuildWar : UIBase
{
    public enum TabType
    {
        Season = 0,
        Ranking = 1,
        TheHallOfFame = 2,
        MemberRecord = 3,
        /// <summary>
        /// Not a tab but their number; it sizes m_uiSubPanels, so a new tab belongs before it.
        /// </summary>
        Max = 4,
    }

    private readonly UIBase?[] m_uiSubPanels = new UIBase?[(int)TabType.Max];

    public UI_TabControl_Basic m_uiTabControl;
    public SceneObject m_subPanelParent;

    public override void OnAwake()
    {
        WhileAlive.Add(m_uiTabControl.OnSelectTabEvent, OnSelectTabEvent);
        WhileAlive.Add(GuildManager.OnGuildRewardUpdate, CheckIndicator);
        var first = UIPage_Guild.IsOpenGuildWarRankPage ? TabType.Ranking : TabType.Season;
        // The flag is static, so it is cleared once read; otherwise the next opening would start
        // on the ranking again.
        UIPage_Guild.IsOpenGuildWarRankPage = false;
        // Comes after the subscription, because the board is created by the event that this
        // selection raises.
        OnSelectTab((int)first);
        CheckIndicator();
    }

    public static void ShowTitle() => UIManager.instance.uiGameSystemTopBar.SetCurrentTitleText(TextEnum.UI_ARENA_GUILDPVP);

    public void OnSelectTab(int tabIndex) => m_uiTabControl.SelectTabView(tabIndex);

    public void OnSelectTabEvent(int tabIndex)
    {
        // A reference into the array, so that assigning chosen also stores the board; the loop
        // then shows it and hides the others.
        ref var chosen = ref m_uiSubPanels[tabIndex];
        if (!chosen.Exists())
            chosen = Create((TabType)tabIndex);
        foreach (var panel in m_uiSubPanels)
            panel.ShowIf(panel == chosen);
    }

    public void CheckIndicator()
    {
        m_uiTabControl.SetTabButtonTagAttention((int)TabType.Season, GuildIndicatorInformation.IsAttention_Season());
        m_uiTabControl.SetTabButtonTagAttention((int)TabType.Ranking, GuildIndicatorInformation.IsAttention_Rank());
    }

    public void OnClickHelp() => GuildWarHelp.Show(TextEnum.GUILDWAR_MAINUI_HELP);

    /// <summary>To the guild's other rankings.</summary>
    public void OnClickGuildMain()
    {
        Close();
        if (PacketFlow.TryGetScreen<UI_GuildSystem>(out var frame))
            frame.ShowGuildRank();
    }

    protected override void WhenEnabled() => ShowTitle();

    protected override void WhenDestroyed()
    {
        UIPage_Guild.ShowTitles();
        base.WhenDestroyed();
    }

    /// <summary>
    /// MemberRecord is the default arm, so a new tab needs its own arm here or it gets that board.
    /// </summary>
    private UIBase Create(TabType tab) => tab switch
    {
        TabType.Season => UIManager.instance.New<UI_GuildWarBoard_Season>(parent: m_subPanelParent),
        TabType.Ranking => UIManager.instance.New<UI_GuildWarBoard_Rank>(parent: m_subPanelParent),
        TabType.TheHallOfFame => UIManager.instance.New<UI_GuildWarBoard_TheHallOfFame>(parent: m_subPanelParent),
        _ => UIManager.instance.New<UI_GuildWarBoard_MemberRecord>(parent: m_subPanelParent),
    };
}

public static class GuildWarHelp
{
    public static void Show(TextEnum text) => UI_BMessageBox_Help.Show(TextEnum.RANKING_HELP_TITLE.Text(), text.Text(), Align.Left, useSign: true);
}
