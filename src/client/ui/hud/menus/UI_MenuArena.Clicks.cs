/*
 * Answers the taps in the battle menu by opening a page, sending a packet or calling the manager
 * of the content. Handlers that use MayEnter go on only for a first touch on unlocked content;
 * some then also ask about matching or a guild. Where the next page must know why it was opened, a
 * flag or reservation is set before the page or the packet is called for. The handlers that pass
 * straight to a manager or the contents link make no check here.
 */
using Engine;

// Where each entry leads.
public sealed partial class UI_MenuArena
{
    private static UIPageController Pages => UIManager.instance.PageController;

    public void OnClick_MenuBattle() => ColosseumManager.instance.ArenaPvpModeController.GotoArenaPvpMenu();

    public void OnClick_MenuColosseum() => ColosseumManager.instance.ArenaColosseumModeController.GotoArenaColosseumMenu();

    public void OnClick_MenuEliteDungeon() => IndunManager.instance.OnClick_MenuEliteDungeon();

    public void OnClick_MenuHolyWar() => UserDataStorage.LinkToContentsInfo.Value.Call(ContentsLinks.HOLYDUNGEON, null, -1, false);

    public void OnClick_MenuEternalSanctum() => Open<UIPage_EternalSanctum>(E_CONTENT_TYPE.TOWER_SINGLE);

    public void OnClick_MenuConflict() => Open<UIPage_ConflictList>(E_CONTENT_TYPE.FIELD_CONFLICT);

    public void OnClick_MenuRevenge() => Open<UIPage_Revenge>(E_CONTENT_TYPE.REVENGE);

    public void OnClickMenuRevenge() => OnClick_MenuRevenge();

    public void OnClick_MenuGenocideDunGeon() => Open<UIPage_InGameGenocideDungeonStage>(E_CONTENT_TYPE.GENOCIDE_DUNGEON);

    public void OnCLickSiegeWarEnter() => Open<UIPage_CastleWar>(E_CONTENT_TYPE.SIEGE_WAR);

    public void OnClickMenuEventDungeon() => Open<UIPage_EventDungeonLobby>(E_CONTENT_TYPE.EVENT_DUNGEON);

    public void OnClick_MenuInfiltration()
    {
        // The lock is asked before matching, so locked content shows its guide even while a match
        // is being sought.
        if (MayEnter(E_CONTENT_TYPE.INFILTRATION) && !LinkToContentsInfomation.IsMatching())
            Pages.Open<UIPage_Infiltration>();
    }

    public void OnClick_MenuDayily()
    {
        if (MayEnter(E_CONTENT_TYPE.WEEKDAY_DUNGEON))
            PacketFlow_SpecialDungeon.Send_CS_WeekDayDungeonInfo();
    }

    public void OnClick_MenuDungeon()
    {
        if (!MayEnter(E_CONTENT_TYPE.DUNGEON))
            return;

        // Reserved before the request goes out, so that it is in place when the reply comes. The
        // party raid handler sends the same request, and only the reservation tells the two apart.
        IndunManager.instance.Reserve_IndunInfo_OpenDungeonUIPage();
        PacketFlow_Indun.CS_IndunInfo(0);
    }

    public void OnClick_MenuDungeonPartyRaid()
    {
        if (!MayEnter(E_CONTENT_TYPE.PARTY_RAID_DUNGEON) || LinkToContentsInfomation.IsMatching())
            return;

        IndunManager.instance.Reserve_IndunInfo_OpenPartyRaidDungeonUIPage();
        PacketFlow_Indun.CS_IndunInfo(0);
    }

    public void OnClick_GuildWar()
    {
        // RequireGuild stands last because it may show a message, which only a player who passed
        // the other tests should see.
        if (!MayEnter(E_CONTENT_TYPE.GUILD_WAR) || LinkToContentsInfomation.IsMatching() || !RequireGuild())
            return;

        // The guild dungeon handler opens the same page, so this flag, set before opening, carries
        // what the player wanted.
        GuildWarManager.instance.OpenGuildWarPage = true;
        Pages.Open<UIPage_Guild>();
    }

    public void OnClick_MenuGuildDungeon()
    {
        if (!MayEnter(E_CONTENT_TYPE.GUILD_DUNGEON) || !RequireGuild())
            return;

        UserDataStorage.GuildDungeonInfo.OpGuildDungeonPage = true;
        Pages.Open<UIPage_Guild>();
    }

    public void OnClick_MenuBattleField()
    {
        // Tests only the touch; the lock is left to EnterBattleField, which may run much later,
        // from the message box.
        if (!UtilCode.IsFirstTouch)
            return;

        // With no matching under way the player enters at once. Otherwise he is asked, and OK ends
        // the matching and then enters, while cancelling changes nothing.
        if (!PartyMatchingManager.instance.IsPartyMatching)
            EnterBattleField();
        else if (UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE.Text(), TextEnum.MESSAGE_IndunManager_12.Text()) is var box && box.Exists())
            box.OnOK = static () => PartyMatchingManager.instance.EndMatchFor(EnterBattleField);
    }

    public void OnCLickSiegeSkirmishEnter()
    {
        if (!MayEnter(E_CONTENT_TYPE.SIEGE_SKIRMISH))
            return;

        // A static value, set before the page opens so that the page can start on this tab.
        UIPage_CastleWar.TabType = UI_CastleWar.TabType.Support;
        Pages.Open<UIPage_CastleWar>();
    }

    public void OnClick_DimensionRaid()
    {
        if (!MayEnter(E_CONTENT_TYPE.DIMENSIONRAID))
            return;

        // Takes the same step back as OnClick_Close before the raid page opens.
        Pages.BackTo(1);
        DimensionRaidManager.instance.Context.EnterMode = DimensionRaidManager.DimensionRaidContext.Modes.UI;
        Pages.Open<UIPage_DimensionRaid>();
    }

    public void OnClickHours() => UIManager.instance.Open<UI_ContestHours>();

    public void OnClick_Prev()
    {
        if (UtilCode.IsFirstTouch)
            Pages.BackTo();
    }

    public void OnClick_Close()
    {
        if (UtilCode.IsFirstTouch)
            Pages.BackTo(1);
    }

    /// <summary>A locked content shows its guide instead.</summary>
    private static bool MayEnter(E_CONTENT_TYPE content) => UtilCode.IsFirstTouch && !UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(content);

    /// <summary>
    /// MayEnter tests the touch before the lock, so a repeated tap neither opens a second page nor
    /// shows the guide again.
    /// </summary>
    private static void Open<T>(E_CONTENT_TYPE content) where T : UIPageBase, new()
    {
        if (MayEnter(content))
            Pages.Open<T>();
    }

    private static bool RequireGuild()
    {
        if (!IsInGuild)
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_MENUARENA_REQUIRE_GUILD);
        return IsInGuild;
    }

    /// <summary>
    /// Does not test the touch, as it may be called by EndMatchFor long after the tap. The lock is
    /// read at that moment, not when the button was pressed.
    /// </summary>
    private static void EnterBattleField()
    {
        if (!UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(E_CONTENT_TYPE.BATTLE_FIELD))
            Pages.Open<UIPage_InGameBattleFieldStage>(true, UIPageBase.UIPageType.UIPage_BattleField);
    }
}
