/*
 * Runs the page from which the player enters battle content. Each time it is enabled, it walks the
 * Entries table to give every listed button its label, lock text, red dot and ticket count, then
 * adds what the table can't express: red dots with several sources, opening hours and the tags on
 * the tabs. The bindings made on the way go through WhileShown and keep the buttons up to date.
 * The chosen tab is held in a static property, so a page that starts anew returns to it.
 */
using Engine;

/// <summary>The battle menu: dungeons, raids and wars on four tabs, each with its lock, its tickets and its hours.</summary>
[PlainTemplate(false)]
public sealed partial class UI_MenuArena : PageScreen
{
    /// <summary>
    /// The values are indexes into TabDescriptions and m_MenuArenaContents, and go to the tab
    /// control as numbers. A new tab needs the next number and a row in each of them.
    /// </summary>
    public enum TabTypes
    {
        Adventure = 0,
        War = 1,
        Guild = 2,
        Battle = 3,
    }

    /// <summary>
    /// The values are indexes into m_MenuButtons and m_ButtonText, so renumbering a member moves it
    /// to another button of the template.
    /// </summary>
    public enum MenuTypes
    {
        GuildWar = 0,
        PvP = 1,
        Dungeon = 2,
        Revenge = 3,
        Daily = 4,
        Infiltration = 5,
        EliteDungeon = 6,
        Colosseum = 7,
        BattleField = 8,
        PartyRaid = 9,
        EternalSanctum = 10,
        GuildDungeon = 11,
        HolyWar = 12,
        GenocideDungeon = 13,
        SiegeWar = 14,
        SiegeSkirmish = 15,
        EventDungeon = 16,
        Dimension = 17,
    }

    /// <summary>
    /// In the order of TabTypes: Guild is 2 and takes the third text.
    /// </summary>
    private static readonly TextEnum[] TabDescriptions =
        [TextEnum.OfferWallHandler_11100201, TextEnum.MENU_ARENA_WAR_DESC, TextEnum.MENU_ARENA_GUILD_DESC, TextEnum.MENU_ARENA_SIEGE_DESC];

    /// <summary>Those without a red dot of their own derive theirs; the label of the event dungeon stands in the template.</summary>
    private static readonly Entry[] Entries =
    [
        new(MenuTypes.GuildWar, TextEnum.UI_ARENA_GUILDPVP, E_CONTENT_TYPE.GUILD_WAR),
        new(MenuTypes.PvP, TextEnum.ARENA_PVP, E_CONTENT_TYPE.ARENA_PVP, IndicatorTarget.Arena, E_TICKET_TYPE.ARENA_PVP),
        new(MenuTypes.Dungeon, TextEnum.OfferWallHandler_10000078, E_CONTENT_TYPE.DUNGEON, IndicatorTarget.Dungeon, E_TICKET_TYPE.DUNGEON),
        new(MenuTypes.Revenge, TextEnum.OfferWallHandler_17002699, E_CONTENT_TYPE.REVENGE, IndicatorTarget.Revenge),
        new(MenuTypes.Daily, TextEnum.WEEKDAY_DUNGEON, E_CONTENT_TYPE.WEEKDAY_DUNGEON, IndicatorTarget.DungeonDaily),
        new(MenuTypes.Infiltration, TextEnum.OfferWallHandler_10000084, E_CONTENT_TYPE.INFILTRATION, IndicatorTarget.Infiltration, E_TICKET_TYPE.INFILTRATION),
        new(MenuTypes.EliteDungeon, TextEnum.OfferWallHandler_10000079, E_CONTENT_TYPE.ELITE_DUNGEON, IndicatorTarget.DungeonElite, E_TICKET_TYPE.ELITE_DUNGEON),
        new(MenuTypes.Colosseum, TextEnum.OfferWallHandler_10000081, E_CONTENT_TYPE.ARENA_COLOSSEUM, IndicatorTarget.Colosseum, E_TICKET_TYPE.ARENA_COLOSSEUM),
        new(MenuTypes.BattleField, TextEnum.UI_ARENA_BATTLEFIELD, E_CONTENT_TYPE.BATTLE_FIELD, IndicatorTarget.Battlefield),
        new(MenuTypes.PartyRaid, TextEnum.UI_ARENA_RAID_DUNGEON, E_CONTENT_TYPE.PARTY_RAID_DUNGEON, IndicatorTarget.DungeonPartyRaid, E_TICKET_TYPE.RAID),
        new(MenuTypes.EternalSanctum, TextEnum.UI_ARENA_TOWER, E_CONTENT_TYPE.TOWER_SINGLE, IndicatorTarget.EternalSanctum, E_TICKET_TYPE.TOWER_SINGLE),
        new(MenuTypes.GuildDungeon, TextEnum.OfferWallHandler_11100158, E_CONTENT_TYPE.GUILD_DUNGEON, IndicatorTarget.GuildDungeon, E_TICKET_TYPE.GUILD_DUNGEON),
        new(MenuTypes.HolyWar, TextEnum.HOLYWAR_TEXT_16, E_CONTENT_TYPE.HOLY_WAR, IndicatorTarget.HolyWar, E_TICKET_TYPE.HOLY_DUNGEON),
        new(MenuTypes.GenocideDungeon, TextEnum.UI_GENO_TITLE, E_CONTENT_TYPE.GENOCIDE_DUNGEON, IndicatorTarget.GeoncideDungeon, E_TICKET_TYPE.GENOCIDE_DUNGEON),
        new(MenuTypes.SiegeWar, TextEnum.Siege_OutGame_Message81, E_CONTENT_TYPE.SIEGE_WAR),
        new(MenuTypes.SiegeSkirmish, TextEnum.OfferWallHandler_17006503, E_CONTENT_TYPE.SIEGE_SKIRMISH, Ticket: E_TICKET_TYPE.SIEGE_SKIRMISH),
        new(MenuTypes.EventDungeon, TextEnum.NONE, E_CONTENT_TYPE.EVENT_DUNGEON, IndicatorTarget.EventDungeon),
        new(MenuTypes.Dimension, TextEnum.UI_DIMENSIONRAID_BATTLE_RESULT_TITLE, E_CONTENT_TYPE.DIMENSIONRAID, IndicatorTarget.DimensionRaid),
    ];

    public Label m_TabDescText;
    public SceneObject m_AdvenceBGImage;
    public SceneObject m_GuildBGImage;
    public UI_TabControl_Basic m_MenuArenaTab;
    [KeyedBy(typeof(TabTypes))] public SceneObject[] m_MenuArenaContents = [];
    [KeyedBy(typeof(MenuTypes))] public UI_ButtonStateWithLockText[] m_MenuButtons = [];
    [KeyedBy(typeof(MenuTypes))] public Label[] m_ButtonText = [];
    /// <summary>
    /// Has no member in MenuTypes and so no row in Entries: its red dot is bound in WhenEnabled and
    /// its lock text set in OnUpdateContentLimit.
    /// </summary>
    public UI_ButtonStateWithLockText m_ConflictButton;

    /// <summary>
    /// Static, so it outlives the page; until a tab is chosen it is Adventure, the zero value.
    /// </summary>
    public static TabTypes LastSelectedTabType { get; private set; }

    private static ContentLimitInformation Limits => UserDataStorage.ContentLimitInfo.Value;

    /// <summary>
    /// Changes only the remembered tab. A page that is already open keeps its view, as the value is
    /// read in WhenStarted.
    /// </summary>
    public static void ResetLastSelectedTabType() => LastSelectedTabType = TabTypes.Adventure;

    /// <summary>
    /// Expects an index from 0 to 3, since it goes straight into TabDescriptions. The choice is
    /// stored for the next start of the page before the view follows it.
    /// </summary>
    public void OnClickMenuArenaTab(int tabIndex)
    {
        var tab = LastSelectedTabType = (TabTypes)tabIndex;
        m_TabDescText.Text = TabDescriptions[tabIndex].Text();
        m_AdvenceBGImage.Active = tab == TabTypes.Adventure;
        // The guild and battle tabs share a picture; on the war tab both pictures are off.
        m_GuildBGImage.Active = tab is TabTypes.Guild or TabTypes.Battle;
        // Goes through all panels, so the one shown before is switched off without anyone having
        // to remember it.
        for (var i = 0; i < m_MenuArenaContents.Length; i++)
            m_MenuArenaContents[i].Active = i == tabIndex;
    }

    /// <summary>A tutorial points at the first tab, whatever the player looked at last.</summary>
    protected override void WhenStarted()
    {
        if (TutorialManager.instance.IsDoingTutorial)
            ResetLastSelectedTabType();
        // Comes after the tutorial check, which may just have put the remembered tab back to the
        // first.
        m_MenuArenaTab.OnSelectTab((int)LastSelectedTabType);
    }

    protected override void WhenEnabled()
    {
        ButtonOf(MenuTypes.Dimension).SetLock(IsContentLock(E_CONTENT_TYPE.DIMENSIONRAID));
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterBattle);
        // Locks can change while the page is open; the handler renews those of the battlefield and
        // the conflict button.
        WhileShown.Bind(UserDataStorage.ContentLimitInfo, OnUpdateContentLimit);
        foreach (var entry in Entries)
            ShowEntry(entry);
        WhileShown.Bind(IndicatorTarget.Conflict, m_ConflictButton.SetIndicatorState);
        FollowDerivedRedDots();
        FollowSchedules();
        UpdateTabTags();
    }

    private static bool IsContentLock(E_CONTENT_TYPE contentType) => Limits.IsContentLock(contentType, 0, 0);

    /// <summary>
    /// Inside the hours the text is a fixed one; outside them it is the time of the next opening.
    /// </summary>
    private static string OpenState(ContentSchedule schedule) => schedule.CanEnterableTime ? TextEnum.OfferWallHandler_17040200.Text() : schedule.NextOpenTimeString;

    private UI_ButtonStateWithLockText ButtonOf(MenuTypes menu) => m_MenuButtons[(int)menu];

    private void OnUpdateContentLimit(ContentLimitInformation limits, ParameterType parameter)
    {
        ButtonOf(MenuTypes.BattleField).SetLock(IsContentLock(E_CONTENT_TYPE.BATTLE_FIELD));
        m_ConflictButton.SetLockText(limits.GetLockText(E_CONTENT_TYPE.FIELD_CONFLICT));
    }

    /// <summary>
    /// Applies one row of Entries to its button, leaving out whatever the row leaves empty. The row
    /// of SiegeSkirmish, for example, sets label, lock text and tickets, while its red dot comes
    /// from OnCastleWarStateChanged.
    /// </summary>
    private void ShowEntry(Entry entry)
    {
        var button = ButtonOf(entry.Menu);
        button.SetLockText(Limits.GetLockText(entry.Content));
        if (entry.Label != TextEnum.NONE)
            m_ButtonText[(int)entry.Menu].Text = entry.Label.Text();
        // GuildWar, SiegeWar and SiegeSkirmish have no target here; FollowDerivedRedDots serves
        // them.
        if (entry.RedDot is { } target)
            WhileShown.Bind(target, button.SetIndicatorState);
        // Tickets belong to a realm, so without a selected one nothing is bound and the count on
        // the button stays as it is.
        if (entry.Ticket is { } ticket && UserDataStorage.AccountInfo.Value.SelectedRealm is { } realm)
            WhileShown.Bind(realm.TicketInfos, ticket, tickets => button.SetTicketCount(tickets.Count));
    }

    /// <summary>
    /// Links each schedule to the button that shows its hours. Both siege schedules lead to one
    /// handler, because they share the text of one button.
    /// </summary>
    private void FollowSchedules()
    {
        var schedules = ContentScheduleManager.instance;
        WhileShown.Bind(schedules.ArenaPvpSchedule, schedule => OnContentScheduleStateUpdated(MenuTypes.PvP, schedule));
        WhileShown.Bind(schedules.ArenaColosseumSchedule, schedule => OnContentScheduleStateUpdated(MenuTypes.Colosseum, schedule));
        WhileShown.Bind(schedules.BattleFieldSchedule, schedule => OnContentScheduleStateUpdated(MenuTypes.BattleField, schedule));
        WhileShown.Bind(schedules.GuildWarSchedule, schedule => OnContentScheduleStateUpdated(MenuTypes.GuildWar, schedule));
        WhileShown.Bind(schedules.HolyWarSchedule, OnHolyWarScheduleStateUpdated);
        WhileShown.Bind(schedules.SiegeSchedule, OnSiegeScheduleStateUpdated);
        WhileShown.Bind(schedules.SiegeSkirmishSchedule, OnSiegeScheduleStateUpdated);
    }

    private void OnContentScheduleStateUpdated(MenuTypes menu, ContentSchedule schedule) => ButtonOf(menu).SetOpenStateString(OpenState(schedule));

    /// <summary>
    /// Only the first line follows the schedule; the second, for the dungeon, always carries the
    /// same state text.
    /// </summary>
    private void OnHolyWarScheduleStateUpdated(ContentSchedule schedule) => ButtonOf(MenuTypes.HolyWar).SetOpenStateString(
        $"{TextEnum.OfferWallHandler_17040057.Text()} : {OpenState(schedule)}\n{TextEnum.HOLYWAR_TEXT_Dungeon_1.Text()} : {TextEnum.OfferWallHandler_17040202.Text()}");

    /// <summary>
    /// The button takes its text as a whole, so a change in either schedule rewrites both lines.
    /// That is why both are read from the manager and not from the argument, which holds just the
    /// one that changed.
    /// </summary>
    private void OnSiegeScheduleStateUpdated(ContentSchedule changed) => ButtonOf(MenuTypes.SiegeWar).SetOpenStateString(
        $"{TextEnum.Siege_OutGame_Message81.Text()} : {OpenState(ContentScheduleManager.instance.SiegeSchedule)}\n"
        + $"{TextEnum.OfferWallHandler_17006033.Text()} : {OpenState(ContentScheduleManager.instance.SiegeSkirmishSchedule)}");

    /// <summary>
    /// A row of the table. A null RedDot or Ticket means that ShowEntry binds none, and a Label of
    /// NONE leaves the text of the template alone.
    /// </summary>
    private sealed record Entry(MenuTypes Menu, TextEnum Label, E_CONTENT_TYPE Content, IndicatorTarget? RedDot = null, E_TICKET_TYPE? Ticket = null);
}
