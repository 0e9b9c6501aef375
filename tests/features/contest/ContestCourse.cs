/*
 * Tabulates the contests a test can send a player through: the ticket, the phases in the order
 * they come, and the delegate that gets him in from the client's pages or the server's world. Ask
 * only starts the entry. HasCome is then meant to be polled for each phase in turn, and it both
 * looks at the server's state and pushes a running fight on. GoHome presses through the results
 * until the wanted map is loaded. Client steps go through Walk, while server state is read and
 * changed inside walk.Server.Run.
 */
using Engine;
using Server;
using static FIELD_STATE;
using Menu = UI_MenuArena.MenuTypes;

namespace Tests;

/// <summary>How a player gets into a contest, the ticket that it takes and all its phases. A row here brings yours to whoever walks through all of them.</summary>
internal sealed record ContestCourse(E_TICKET_TYPE Ticket, FIELD_STATE[] Phases, Action<Walk> Ask)
{
    /// <summary>What leads on from the results, and answers questions.</summary>
    private static readonly string[] WaysOut = ["m_uiButtonOk", "Confirm", "RaidOk", "Ok", "Out", "ToField"];

    /// <summary>
    /// Scene ids, compared with SceneID on the client. The two lobbies belong to the dimension
    /// raid: a TARSK player gets 1004, any other realm 2004.
    /// </summary>
    private const int Field = 1001, RaidLobby = 1004, RaidLobbyOfHollin = 2004, Border = 3001;

    /// <summary>
    /// List the phases in the order they are reached, since HasCome ends a running fight as soon as
    /// it is asked for a different one. Rows with only NORMAL have no contest phase to read and are
    /// recognised by the rules of the player's host. The indexer form means that a repeated key
    /// silently replaces the earlier row instead of throwing.
    /// </summary>
    public static readonly Dictionary<string, ContestCourse> All = new()
    {
        ["duel"] = new(E_TICKET_TYPE.ARENA_PVP, [ARENA_ENTER, ARENA_ENTER_SCENE, ARENA_READY, ARENA_PLAY, ARENA_END, ARENA_AWARDS, ARENA_LEAVE], From<UI_Arena>(Menu.PvP, "Start")),
        ["colosseum"] = new(E_TICKET_TYPE.ARENA_COLOSSEUM, [ARENA_ENTER, ARENA_PLAY], From<UI_Colosseum>(Menu.Colosseum, "Start")),
        ["raid"] = new(E_TICKET_TYPE.RAID, [PARTY_RAID_ENTER_SCENE, PARTY_RAID_READY, PARTY_RAID_PLAY, PARTY_RAID_REWARD, PARTY_RAID_FINISH], AskForRaid),
        ["tower"] = new(E_TICKET_TYPE.TOWER_GUILD, [PARTY_RAID_ENTER_SCENE, PARTY_RAID_READY, PARTY_RAID_PLAY, PARTY_RAID_REWARD, PARTY_RAID_FINISH], AskForGuildTower),
        ["guild"] = new(E_TICKET_TYPE.GUILD_DUNGEON, [PARTY_RAID_ENTER_SCENE, PARTY_RAID_READY, PARTY_RAID_PLAY, PARTY_RAID_REWARD, PARTY_RAID_FINISH], AskForGuildDungeon),
        ["dimension"] = new(E_TICKET_TYPE.NONE, [DIMENSION_RAID_READY, DIMENSION_RAID_SCENE, DIMENSION_RAID_PLAY, DIMENSION_RAID_END], AskForDimensionRaid) { Home = RaidLobby },
        ["hunt"] = new(E_TICKET_TYPE.GENOCIDE_DUNGEON, [GENOCIDE_DUNGEON_ENTER_SCENE, GENOCIDE_DUNGEON_READY, GENOCIDE_DUNGEON_PLAY, GENOCIDE_DUNGEON_REWARD, GENOCIDE_DUNGEON_FINISH], From<UI_GenocideDungeon>(Menu.GenocideDungeon, "Enter")),
        ["infiltration"] = new(E_TICKET_TYPE.INFILTRATION, [NORMAL], From<UI_Infiltration>(Menu.Infiltration, "AutoMatch")),
        ["battlefield"] = new(E_TICKET_TYPE.NONE, [BATTLE_FIELD_PLAY, BATTLE_FIELD_FINISH], AskForBattleField),
        ["skirmish"] = new(E_TICKET_TYPE.SIEGE_SKIRMISH, [SIEGE_SKIRMISH_READY, SIEGE_SKIRMISH_CUTSCENE, SIEGE_SKIRMISH_PLAY, SIEGE_SKIRMISH_REWARD], AskForSkirmish),
        ["holywar"] = new(E_TICKET_TYPE.NONE, [FIELD_HOLY_WAR_IN_PROGRESS], AskForHolyWar) { HasConflicts = true },
        ["conflict"] = new(E_TICKET_TYPE.NONE, [FIELD_AREA_CONQUEST_IN_PROGRESS, FIELD_AREA_CONQUEST_POST_PLAY_READY, FIELD_AREA_CONQUEST_POST_PLAY], AskForConflict) { Start = Border, Home = Border, HasConflicts = true },
        ["guildwar"] = new(E_TICKET_TYPE.NONE, [GUILD_WAR_READY, GUILD_WAR_SCENE, GUILD_WAR_CONQUEST_PLAY, GUILD_WAR_END], AskForGuildWar)
        {
            // It goes on without him, and his guild would call him back.
            WhileAway = static walk => walk.Server.Advance(TimeSpan.FromMinutes(10)),
        },
        ["dungeon"] = new(E_TICKET_TYPE.DUNGEON, [NORMAL], AskForDungeon),
        ["elite"] = new(E_TICKET_TYPE.ELITE_DUNGEON, [NORMAL], AskForEliteDungeon),
        ["event"] = new(E_TICKET_TYPE.EVENT_ELITE_DUNGEON, [NORMAL], AskForEventDungeon),
        ["weekday"] = new(E_TICKET_TYPE.NONE, [NORMAL], AskForWeekdayDungeon),
        ["climb"] = new(E_TICKET_TYPE.TOWER_SINGLE, [NORMAL], AskForTower),
        ["siege"] = new(E_TICKET_TYPE.NONE, [SIEGE_WAR_PREPARE, SIEGE_WAR_CUTSCENE, SIEGE_WAR_PLAYING, SIEGE_WAR_FINISH], SiegeWalks.Defend)
        {
            WhileAway = static walk => walk.Server.Advance(TimeSpan.FromMinutes(25)),
        },
    };

    /// <summary>For theories that go through all contests.</summary>
    public static TheoryData<string> Names => [.. All.Keys];

    /// <summary>
    /// Start and Home are both the common field unless a row sets them: the conflict starts and
    /// ends on the border, and the dimension raid ends in its lobby.
    /// </summary>
    public int Start { get; init; } = Field;
    public int Home { get; init; } = Field;
    /// <summary>
    /// Does nothing by default, so it can be called for any row without a null check. The guild war
    /// and the siege move the server clock on instead, by 10 and 25 minutes.
    /// </summary>
    public Action<Walk> WhileAway { get; init; } = static _ => { };
    public bool HasConflicts { get; init; }

    /// <summary>Brings the fight to its end, should it be asked for a later phase.</summary>
    public static bool HasCome(Walk walk, FIELD_STATE phase) => walk.Server.Run(world =>
    {
        // Conflicts come first because they keep their own state, which the overload below
        // compares, and not a Contest phase.
        if (world.Players[0].Actor is { } fighter && Conflicts.ConflictOn(fighter.Host) is { } conflict)
            return HasCome(conflict, phase);
        // A plain run counts as reached once the player's actor stands on a host with TimedRun
        // rules or is an infiltrator.
        if (phase == NORMAL)
            return world.Players[0].Actor is { } runner && (runner.Host.Rules is TimedRun || Infiltrations.IsInfiltrator(runner));
        // Without an actor, or on a host whose rules are no Contest, the phase has not come yet.
        // That is the normal answer while he is still entering, so ask again.
        if (world.Players[0].Actor is not { Host: { Rules: Contest contest } host } hero)
            return false;
        // Holds for any phase but the current one, an earlier one too. Asked for PARTY_RAID_PLAY
        // during that phase, nothing is hurt; asked for PARTY_RAID_REWARD, every living enemy
        // takes its full health as damage.
        if (contest.Phase is ARENA_PLAY or PARTY_RAID_PLAY or DIMENSION_RAID_PLAY && contest.Phase != phase)
        {
            // ToList takes a copy first, so that a death may change the host's actors without
            // breaking the loop.
            foreach (var enemy in host.Actors.Where(actor => !actor.IsDead && actor.IsEnemyOf(hero)).ToList())
                world.Get<Vitals>().Hurt(enemy, hero, enemy.Health, isShown: false);
        }
        // These are ended by the clock running out instead of by killing, through the contest's
        // own End.
        if (contest.Phase is GENOCIDE_DUNGEON_PLAY or BATTLE_FIELD_PLAY or SIEGE_SKIRMISH_PLAY or SIEGE_WAR_PLAYING && contest.Phase != phase)
            contest.End(RunEnd.TimeOut);
        // A guild war is closed through its match, and only when GUILD_WAR_END itself is asked
        // for, so asking for READY or SCENE leaves the battle alone.
        if (contest is GuildWarBattle { Phase: GUILD_WAR_CONQUEST_PLAY } battle && phase == GUILD_WAR_END)
            world.Get<GuildWars>().End(battle.Match, GuildWarMatchupResultReason.SCORE);
        // Read after the push, so it can still be false on the call that ended the fight; a later
        // call sees the new phase.
        return contest.Phase == phase;
    });

    /// <summary>Over the results, as they lead him.</summary>
    public static void GoHome(Walk walk, int map)
    {
        // At most 90 rounds of one second, and none if he is already there. A missing scene counts
        // as not there. Running out does not fail here; the wait for the field follows either way.
        for (var second = 0; second < 90 && SceneManager.instance.CurrentScene?.SceneID != map; second++)
        {
            // The pattern also fails when no way out is on screen, so only a found and live button
            // is pressed. Result pages may follow one another, hence a fresh search each round.
            if (VisibleWidgets.FindAny(WaysOut) is var (_, button) && button.IsLive)
                walk.Press(button);
            walk.StepSeconds(1);
        }
        walk.AwaitField();
        walk.StepSeconds(1);
    }

    /// <summary>
    /// Gives TARSK the row's maximum points when a phase after the fighting is wanted, then
    /// compares the state. The switch binds tighter than ==, so it is the mapped event state that
    /// is compared; phases not named map to POST_PLAY_TIME.
    /// </summary>
    private static bool HasCome(Conflict conflict, FIELD_STATE phase)
    {
        if (conflict.IsFought && phase != FIELD_AREA_CONQUEST_IN_PROGRESS)
            conflict.Points[(int)E_REALM.TARSK] = conflict.Row.MaxPoint;
        return conflict.State == phase switch
        {
            FIELD_AREA_CONQUEST_IN_PROGRESS => E_CONFLICT_EVENT_STATE.IN_PROGRESS,
            FIELD_AREA_CONQUEST_POST_PLAY_READY => E_CONFLICT_EVENT_STATE.POST_PLAY_READY,
            _ => E_CONFLICT_EVENT_STATE.POST_PLAY_TIME,
        };
    }

    /// <summary>
    /// Needs no page: the server opens the conflict at once, and the row's Start already puts him
    /// on the border.
    /// </summary>
    private static void AskForConflict(Walk walk) => walk.Server.Run(static world => world.Openings.BringToNow("conflict"));

    /// <summary>The page has a button that is all it takes.</summary>
    private static Action<Walk> From<T>(Menu entry, string button) where T : UIBase => walk =>
    {
        walk.Open<T>(entry);
        walk.StepSeconds(1);
        walk.Press(button);
    };

    private static void AskForDungeon(Walk walk)
    {
        var list = walk.Open<UI_Dungeon>(Menu.Dungeon);
        walk.StepSeconds(1);
        walk.Press(Walk.Row(list.m_scrollView, 0));
        walk.Press(walk.Await<UI_DungeonEnter>().m_playSingle);
    }

    private static void AskForEliteDungeon(Walk walk)
    {
        var list = walk.Open<UI_AttributeDungeon>(Menu.EliteDungeon);
        walk.StepSeconds(1);
        walk.Press(Walk.Row(list.m_scrollView, 0));
        walk.Press(walk.Await<UI_DungeonEnter>().m_playPartyAuto);
    }

    private static void AskForEventDungeon(Walk walk)
    {
        // Three pages deep: the stage row, the dungeon row, then the entry page. The dungeon list
        // is looked up among loaded objects, so the wait before it must stay or the lookup may
        // find nothing.
        walk.Press(Walk.Row(walk.Open<UI_EventDungeonStage>(Menu.EventDungeon).m_EventScroll, 0));
        walk.Await<UI_EventDungeon>();
        walk.StepSeconds(1);
        walk.Press(Walk.Row(Loaded.First<UI_EventAttributeDungeon>()!.m_AttributeDungeonScroll, 0));
        walk.Press(walk.Await<UI_DungeonEnter>().m_playPartyAuto);
    }

    private static void AskForWeekdayDungeon(Walk walk)
    {
        var week = walk.Open<UI_SpecialDungeon_Daily>(Menu.Daily);
        walk.StepSeconds(1);
        walk.Press(week.m_uiDungeonInfo.m_btEnterFree);
    }

    private static void AskForTower(Walk walk)
    {
        var tower = walk.Open<UI_EternalSanctum>(Menu.EternalSanctum);
        walk.StepSeconds(1);
        walk.Press(tower.m_floorInfo.m_btnEnter);
    }

    public static void AskForRaid(Walk walk)
    {
        var list = walk.Open<UI_DungeonPartyRaid>(Menu.PartyRaid);
        walk.StepSeconds(1);
        walk.Press(Walk.Row(list.m_ScrollView, 0));
        walk.Await<UI_DungeonPartyRaidEnter>();
        walk.StepSeconds(1);
        walk.Press("ButtonPartyAuto");
    }

    private static void AskForGuildWar(Walk walk)
    {
        // Guilds apply from each full and half hour on, and gather thirteen minutes later.
        walk.Server.Run(static world =>
        {
            // The guild and its funds must exist on the server, and be sent to the client, before
            // the page is opened.
            var hero = world.Players[0].Character;
            var guild = world.Get<Guilds>().Of(hero) ?? world.Get<GuildJoining>().Found(hero, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            world.Get<Guilds>().AddFunds(guild, 5000, 0);
            world.Get<Guilds>().SendAll(world.Players[0]);
        });
        // Moves to the next half hour: at 10:47 the remainder is 17, so 13 minutes pass and it is
        // 11:00. At exactly 10:30 it is 0, so a full 30 minutes pass.
        walk.Server.Advance(TimeSpan.FromMinutes(30 - walk.Server.Run(static world => world.Clock.Now.Minute % 30)));
        walk.Open<UI_GuildWarBoard_Season>(Menu.GuildWar);
        walk.StepSeconds(1);
        walk.Press("Apply");
        walk.StepSeconds(0.5);
        // Stops about a minute short of the gathering, and the message box is then awaited in
        // ordinary steps.
        walk.Server.Advance(TimeSpan.FromMinutes(12));
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
    }

    private static void AskForHolyWar(Walk walk)
    {
        HolyWarWalks.Join(walk);
        walk.Await<UI_Conflict_Gauge_HolyWar>();
        // The gauge has to be on screen before the time is moved.
        HolyWarWalks.AdvanceTo(walk, 0);
    }

    private static void AskForBattleField(Walk walk)
    {
        walk.Open<UI_BattleField>(Menu.BattleField);
        walk.StepSeconds(1);
        walk.Press("Play");
        var queue = walk.Await<UI_BattleField_WaitingLines>();
        // Entry is queued, and the button becomes usable only when there is a place for him.
        walk.Await(() => queue._MaximizeObj.m_EnterButton.IsUsable, "a place");
        walk.Press(queue._MaximizeObj.m_EnterButton);
    }

    private static void FoundGuild(Walk walk) => walk.Server.Run(static world =>
    {
        var (hero, guilds) = (world.Players[0].Character, world.Get<Guilds>());
        // Keeps an existing guild, and then leaves the tower floor as it is too, so it can be
        // called again.
        if (guilds.Of(hero) is not null)
            return;
        // The same floor number that AskForGuildTower picks.
        hero.State<TowerClimb>().Floors[0] = 2;
        world.Get<GuildJoining>().Found(hero, "Climbers", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
        guilds.SendAll(world.Players[0]);
    });

    private static void AskForGuildDungeon(Walk walk)
    {
        FoundGuild(walk);
        var page = walk.Open<UI_GuildDungeon>(Menu.GuildDungeon);
        walk.StepSeconds(1.5);
        // Takes the first floor that can be entered; First throws if there is none.
        walk.Press(page.MapListItems.First(static floor => floor.m_ButtonEnter.IsUsable).m_ButtonEnter);
        walk.Await<UI_GuildDungeonEnter>();
        walk.StepSeconds(1);
        walk.Press("Solo");
    }

    private static void AskForSkirmish(Walk walk)
    {
        // Opened only if it is not running yet, so a second entry joins the same one.
        if (SiegeSkirmishManager.instance.ContentsType != E_SIEGE_SKIRMISH_CONTENTS_TYPE.SIEGE_SKIRMISH)
            SiegeSkirmishWalks.Open(walk);
        var entry = SiegeSkirmishWalks.OpenEntry(walk);
        walk.StepSeconds(1);
        walk.Press(entry.m_Specialize[0]);
        walk.StepSeconds(0.5);
        walk.Press("QuickStart");
    }

    /// <summary>His guild has picked a floor.</summary>
    private static void AskForGuildTower(Walk walk)
    {
        FoundGuild(walk);
        var screen = walk.Open<UI_EternalSanctum>(Menu.EternalSanctum);
        walk.StepSeconds(1);
        // A guild that already owns a floor goes straight to it. Otherwise floor 2 is picked and
        // confirmed, and Challenge appears only after that. Both ways meet at the same button.
        if (UserDataStorage.EternalSanctumInfo.Value.HasMyGuildAnyOwnedEternalSanctum())
        {
            walk.Press("GuildFloor");
            walk.StepSeconds(0.5);
        }
        else
        {
            walk.Press(screen.m_floorScrollView.GetItems<UI_EternalSanctumFloor>().First(static floor => floor.Exists() && floor.floor == 2)!.m_imgFloor);
            walk.Press("Pick");
            walk.Await<UI_BMessageBox>();
            walk.StepSeconds(0.5);
            walk.Press("m_uiButtonOk");
            walk.Await(() => walk.Sees("Challenge"), "the pick");
        }
        walk.Press("Challenge");
        walk.Await<UI_EternalSanctum_Enter_Send>();
        walk.StepSeconds(0.5);
        walk.Press("Solo");
    }

    private static void AskForDimensionRaid(Walk walk)
    {
        var lobby = walk.Player.Realm == E_REALM.TARSK ? RaidLobby : RaidLobbyOfHollin;
        // Skipped when he already stands in the lobby, as after an earlier raid.
        if (SceneManager.instance.CurrentScene?.SceneID != lobby)
        {
            walk.Open<UI_DimensionRaidMain>(Menu.Dimension);
            walk.StepSeconds(1);
            walk.Press("m_InviteParty");
            walk.Await<UI_BMessageBox>();
            walk.StepSeconds(0.5);
            walk.Press("m_uiButtonOk");
            // The scene id alone is not enough, since it can match while loading still goes on,
            // and the walk to the rift needs a finished scene.
            walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == lobby && !ClientLoading.IsLoading && ClientLoading.isHostLoadComplete, "the lobby");
            walk.StepSeconds(1);
        }
        DimensionRaidWalks.WalkToRift(walk);
        // The same button name as before, but pressed at the rift it asks for the raid, where the
        // first press led to the lobby.
        walk.Press("m_InviteParty");
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Press("m_uiButtonOk");
    }
}
