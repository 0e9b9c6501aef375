/*
 * Shows the ways into a guild as tabs over one shared parent, and holds the checks that guard
 * links to guild contents that can be locked. A choice made in code goes through SelectTab to the
 * tab control; the control's select event brings the index to OnSelectTabEvent, which makes the
 * panel if needed and shows it alone. GuildLinks reads the lock state, which also decides whether
 * the ranking tab is offered.
 */
using Engine;

/// <summary>The ways into a guild. Each panel is made when its tab is first chosen.</summary>
public sealed class UI_GuildJoin : UIBase
{
    public enum TabType
    {
        GuildWarRanking = 0,
        Search = 1,
        RequestedJoin = 2,
        Create = 3,
        /// <summary>
        /// Gives m_panels its length, so it must stay one above the last tab.
        /// </summary>
        Max = 4,
    }

    private readonly UIBase?[] m_panels = new UIBase?[(int)TabType.Max];

    public UI_TabControl_Basic m_tabControl;
    public SceneObject m_subPanelParent;

    /// <summary>The ranking of guild wars, where these take place.</summary>
    public static TabType FirstTab => GuildLinks.IsLocked(E_CONTENT_TYPE.GUILD_WAR) ? TabType.Search : TabType.GuildWarRanking;

    public override void OnAwake()
    {
        WhileAlive.Add(m_tabControl.OnSelectTabEvent, OnSelectTabEvent);
        m_tabControl.TabButtonList[(int)TabType.GuildWarRanking].ShowIf(FirstTab == TabType.GuildWarRanking);
    }

    public void SelectTab(TabType tabType) => OnSelectTab((int)tabType);

    public void OnSelectTab(int tabIndex) => m_tabControl.SelectTabView(tabIndex);

    public void OnSelectTabEvent(int tabIndex)
    {
        // The ref lets the assignment below write into the array; with a plain copy the panel
        // would be made anew at the next choice.
        ref var chosen = ref m_panels[tabIndex];
        if (!chosen.Exists())
            chosen = Create((TabType)tabIndex);
        foreach (var panel in m_panels)
            panel.ShowIf(panel == chosen);
    }

    /// <summary>
    /// The last arm takes whatever has no arm of its own, so a new tab without one would get the
    /// create panel.
    /// </summary>
    private UIBase Create(TabType tab) => tab switch
    {
        TabType.GuildWarRanking => UIManager.instance.New<UI_GuildWarBoard_Rank>(parent: m_subPanelParent),
        TabType.Search => UIManager.instance.New<UI_GuildBoard_List>(parent: m_subPanelParent),
        TabType.RequestedJoin => UIManager.instance.New<UI_GuildBoard_Apply>(parent: m_subPanelParent),
        _ => UIManager.instance.New<UI_GuildBoard_Create>(parent: m_subPanelParent),
    };
}

/// <summary>The ways from the guild to contents that may be closed.</summary>
public static class GuildLinks
{
    public static bool IsLocked(E_CONTENT_TYPE content) => UserDataStorage.ContentLimitInfo.Value.IsContentLock(content, 0, 0);

    /// <summary>Tells the player why not.</summary>
    public static bool CanOpen(E_CONTENT_TYPE content)
    {
        if (!IsLocked(content))
            return true;
        ContentLimitManager.instance.ShowContentGuide(content, false);
        return false;
    }

    /// <inheritdoc cref="CanOpen"/>
    public static bool CanOpenGuildWar()
    {
        if (!CanOpen(E_CONTENT_TYPE.GUILD_WAR))
            return false;
        if (UserDataStorage.GuildInfo.Value.IsJoinedGuild() && !PartyPlayManager.instance.IsMatching)
            return true;
        // Matching is tested first here, so a player who is matching and has no guild is told
        // about the matching.
        UI_BMessageBox.Show(PartyPlayManager.instance.IsMatching ? TextEnum.BATTLEFIELD_MSG_115 : TextEnum.GUILDWAR_UI_61);
        return false;
    }
}
