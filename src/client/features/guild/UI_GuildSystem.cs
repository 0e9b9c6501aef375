/*
 * Keeps up to six views under one page and decides which of them is visible. The listeners added
 * in OnAwake run UpdateView_Panel when guild or search data changes, and it swaps the join view
 * and the main view as membership changes. The Show methods create a view through Ensure and hide
 * what lies beneath; OnClickPrev undoes one such step, chosen by the visible view,
 * m_isGuildDetailInfo and flags kept outside the page. Hidden views stay alive so that a step back
 * can find them, while deleted ones leave a null field.
 */
using Engine;

/// <summary>
/// The frame of the guild screen. Without a guild it holds <see cref="UI_GuildJoin"/>, otherwise <see cref="UI_GuildMain"/>; further views
/// lie over these, and the back button takes them away one by one.
/// </summary>
public sealed class UI_GuildSystem : PageScreen
{
    private UI_GuildJoin? m_uiGuildJoin;
    private UI_GuildMain? m_uiGuildMain;
    private UI_GuildMain_Member? m_uiGuildMainMember;
    private UI_GuildMain_Rank? m_uiGuildMainRank;
    private UI_GuildWar? m_uiGuildWar;
    private UI_GuildDungeon? m_uiGuildDungeon;

    /// <summary>The main view shows another guild.</summary>
    private bool m_isGuildDetailInfo;

    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;
    private static GuildSearchInformation Search => UserDataStorage.GuildSearchInfo.Value;
    private static CastleWarInformation CastleWar => UserDataStorage.CastleWarInfo.Value;
    private static GuildManager Manager => GuildManager.instance;
    private static UIPageController Pages => UIManager.instance.PageController;

    public override void OnAwake()
    {
        PacketFlow_Guild.Send_CS_GuildChangeInfo();
        PacketFlow_Guild.Send_CS_GuildCheckMasterLastLogoutTime();
        WhileAlive.Listen(UserDataStorage.GuildInfo, (_, _) => UpdateView_Panel());
        WhileAlive.Listen(UserDataStorage.GuildSearchInfo, (_, _) => UpdateView_Panel());
        // The listeners above must be in place first, because this notification goes to them and
        // so builds the first view. Membership decides which of the two is raised.
        if (Guild.IsJoinedGuild())
            UserDataStorage.GuildInfo.NotifyValueChange(ParameterType.None);
        else
            UserDataStorage.GuildSearchInfo.NotifyValueChange(ParameterType.None);
        OpenWhatWasAskedFor();
    }

    /// <summary>Follows the player into a guild and out of it.</summary>
    public void UpdateView_Panel()
    {
        // An existing join view is taken as the sign that the player has only now become a member.
        // Without it the open views are kept, so an ordinary guild update does not throw away a
        // ranking or a war view.
        if (Guild.IsJoinedGuild())
        {
            // What lay over it was about other guilds.
            if (m_uiGuildJoin.Exists())
            {
                DeleteGuildViews();
                PacketFlow_Guild.Send_CS_GuildCheckMasterLastLogoutTime();
            }
            Ensure(ref m_uiGuildMain);
            Delete(ref m_uiGuildJoin);
        }
        else if (!m_uiGuildJoin.Exists())
        {
            // Reached only while there is no join view, so later notifications neither reset its
            // tab nor close another guild that the player is looking at.
            DeleteGuildViews();
            // Read before the flag is cleared below. One request and no flag give RequestedJoin;
            // no request, or a set flag, gives FirstTab.
            var showsOwnRequest = Search.GuildJoinReqInfoCount >= 1 && !UIPage_Guild.IsOpenGuildWarRankPage;
            UIPage_Guild.IsOpenGuildWarRankPage = false;
            Ensure(ref m_uiGuildJoin).SelectTab(showsOwnRequest ? UI_GuildJoin.TabType.RequestedJoin : UI_GuildJoin.FirstTab);
        }
    }

    /// <param name="showGuildOther">The one whose details have just arrived; otherwise the player's own, or the one that he picked in the list.</param>
    public void ShowGuildMain(bool showGuildOther)
    {
        var main = Ensure(ref m_uiGuildMain);
        main.SelectTab(UI_GuildMain.TabType.Situation);
        if (showGuildOther)
        {
            // ShowOverMain may have hidden the main view when the player went to the list from
            // which he picked this guild.
            main.ShowIf(true);
            main.UpdateView_Other(true);
        }
        m_isGuildDetailInfo = showGuildOther;
        // Hidden and not deleted, so that LeaveOtherGuild can bring back the view the player came
        // from.
        m_uiGuildMainRank.ShowIf(false);
        m_uiGuildWar.ShowIf(false);
        m_uiGuildJoin.ShowIf(false);
        m_uiGuildDungeon.ShowIf(false);
    }

    public void ShowGuildMember() => ShowOverMain(ref m_uiGuildMainMember);

    public void ShowGuildRank() => ShowOverMain(ref m_uiGuildMainRank);

    public void ShowGuildWar() => ShowOverMain(ref m_uiGuildWar);

    public void ShowGuildDungeon() => ShowOverMain(ref m_uiGuildDungeon);

    public void GoGuildJoin(UI_GuildJoin.TabType tabType)
    {
        DeleteGuildViews();
        GuildManager.ForgetOtherGuild();
        var join = Ensure(ref m_uiGuildJoin);
        // A join view that was kept may still be hidden by ShowOverMain or ShowGuildMain.
        join.ShowIf(true);
        join.SelectTab(tabType);
    }

    public void ClearSubUI()
    {
        Delete(ref m_uiGuildJoin);
        DeleteGuildViews();
        if (Manager.Exists())
            Manager.ClearList();
    }

    public override void Close()
    {
        ClearSubUI();
        base.Close();
    }

    /// <summary>One step back: from the innermost view to the one below, and from the last one to the page before.</summary>
    public void OnClickPrev()
    {
        // The order of these tests matters. The member list comes before m_isGuildDetailInfo, so
        // from another guild's members the first step leads to that guild and only the second
        // leaves it. A war or dungeon view hidden beneath another guild fails IsShown, so the
        // detail branch gets its turn.
        if (CastleWar.UseOrderGuildShow)
        {
            CastleWar.UseOrderGuildShow = false;
            Leave();
        }
        else if (IsShown(m_uiGuildMainMember))
            ReturnToMain(ref m_uiGuildMainMember);
        else if (IsShown(m_uiGuildWar))
            ReturnToMain(ref m_uiGuildWar);
        else if (IsShown(m_uiGuildDungeon))
        {
            UIManager.instance.uiGameSystemTopBar.currencyCollection!.UpdateCurrencyOrder(
                [CurrencyType.Gold, CurrencyType.CharacterCash, CurrencyType.RelicPiece, CurrencyType.GuildMark]);
            ReturnToMain(ref m_uiGuildDungeon);
        }
        else if (m_isGuildDetailInfo)
            LeaveOtherGuild();
        else if (IsShown(m_uiGuildMainRank) && Guild.IsJoinedGuild())
        {
            // A player without a guild does not get here: the ranking has hidden the main view, so
            // the next test leaves the page.
            ReturnToMain(ref m_uiGuildMainRank);
            if (m_uiGuildMain.Exists())
                m_uiGuildMain.SelectTab(UI_GuildMain.TabType.Situation);
        }
        else if (!IsShown(m_uiGuildMain) || Guild.IsJoinedGuild())
            Leave();
        else
        {
            GuildManager.ForgetOtherGuild();
            Delete(ref m_uiGuildMain);
            m_uiGuildJoin.ShowIf(true);
        }
    }

    public void OnClickClose()
    {
        ClearSubUI();
        Pages.BackTo(1);
    }

    protected override void WhenDestroyed()
    {
        // This state lives outside the page and would otherwise still be there when the page opens
        // again.
        GuildManager.ForgetOtherGuild();

        // The exit button closes the page without a step back.
        CastleWar.UseOrderGuildShow = false;
        base.WhenDestroyed();
    }

    private static bool IsShown(UIBase? view) => view.Exists() && view.Owner.Active;

    private static void Delete<T>(ref T? view) where T : UIBase
    {
        if (view.Exists())
            UIManager.instance.Delete(view.uiFrame);
        // Cleared even when the view has already gone, so that Ensure builds a new one.
        view = null;
    }

    /// <summary>
    /// Hands back a live view with the state it has; otherwise it creates one under the page's
    /// owner and stores it in the caller's field.
    /// </summary>
    private T Ensure<T>(ref T? view) where T : UIBase => view.Exists() ? view : view = UIManager.instance.New<T>(parent: Owner);

    private void ShowOverMain<T>(ref T? view) where T : UIBase
    {
        Ensure(ref view);
        m_uiGuildMain.ShowIf(false);
        m_uiGuildJoin.ShowIf(false);
    }

    private void ReturnToMain<T>(ref T? view) where T : UIBase
    {
        Delete(ref view);
        // The main view wins when both exist; the join view is what remains for a player without a
        // guild who has opened none.
        if (m_uiGuildMain.Exists())
            m_uiGuildMain.ShowIf(true);
        else
            m_uiGuildJoin.ShowIf(true);
    }

    private void Leave()
    {
        ClearSubUI();
        Pages.BackTo();
    }

    private void LeaveOtherGuild()
    {
        m_isGuildDetailInfo = Manager.IsOtherGuildDetailInfo = false;
        // With this flag set there is nothing to go back to inside the page, so the page itself is
        // left.
        if (Manager.IsOnlyShowOtherGuild)
        {
            Manager.IsOnlyShowOtherGuild = false;
            Leave();
            return;
        }

        if (Guild.IsJoinedGuild())
        {
            m_uiGuildMain!.UpdateView_Other(false);
        }
        else
        {
            Delete(ref m_uiGuildMain);
            m_uiGuildJoin.ShowIf(true);
        }
        // By now the player's own main view or the join view is there. A ranking, war or dungeon
        // view that still exists was hidden by ShowGuildMain and covers it again; if none exists,
        // these calls change nothing.
        ReturnTo(m_uiGuildMainRank);
        ReturnTo(m_uiGuildWar);
        ReturnTo(m_uiGuildDungeon);
    }

    /// <summary>The view from which the player went to look at the other guild.</summary>
    private void ReturnTo(UIBase? view)
    {
        if (!view.Exists())
            return;
        view.ShowIf(true);
        m_uiGuildMain.ShowIf(false);
        m_uiGuildJoin.ShowIf(false);
    }

    /// <summary>
    /// Leaves the join view alone, so each caller has to delete, create or show that one itself.
    /// </summary>
    private void DeleteGuildViews()
    {
        GuildWindows.CloseAll();
        Delete(ref m_uiGuildMain);
        Delete(ref m_uiGuildMainMember);
        Delete(ref m_uiGuildMainRank);
        Delete(ref m_uiGuildWar);
        Delete(ref m_uiGuildDungeon);
        m_isGuildDetailInfo = false;
    }

    /// <summary>What the menu or another screen wanted when it opened the page.</summary>
    private void OpenWhatWasAskedFor()
    {
        var isJoined = Guild.IsJoinedGuild();
        if (UIPage_Guild.IsOpenGuildRankPage)
        {
            // Each request is cleared before it is acted on, even when the player has no guild and
            // the war or dungeon stays shut, so it cannot take effect at a later opening. The
            // ranking needs no guild.
            UIPage_Guild.IsOpenGuildRankPage = false;
            ShowGuildRank();
        }
        if (GuildWarManager.instance.OpenGuildWarPage)
        {
            GuildWarManager.instance.OpenGuildWarPage = false;
            if (isJoined)
                ShowGuildWar();
        }
        if (UserDataStorage.GuildDungeonInfo.OpGuildDungeonPage)
        {
            UserDataStorage.GuildDungeonInfo.OpGuildDungeonPage = false;
            if (isJoined)
                ShowGuildDungeon();
        }
        // The flag stays set here, because OnClickPrev reads it to leave the page in one step.
        if (CastleWar.UseOrderGuildShow)
            Search.ReqGuildGuildSearchDetailInfo(CastleWar.OrderGuildNo, false);
    }
}
