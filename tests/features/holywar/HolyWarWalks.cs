/*
 * Walks a client through holy wars against a test server: the call, the queue, the battle, the
 * prizes and the dungeons that a war opens. Each fact hands one private method to Walk.Run, and
 * that method plays the whole story. AdvanceTo moves the server's clock, and the frames or the
 * Await after it let the client catch up. The client's singletons and Configuration are shared
 * state, and the steps of a walk build on those before them, so their order matters.
 */
using System.Numerics;
using Brask.UI;
using Engine;
using Server;
using Tests.Server;
using static Tests.PartySteps;
using static E_CONFLICT_EVENT_STATE;

namespace Tests;

public class HolyWarWalks
{
    private const int Town = 1002, Field = 1003, Map = 8301, Dungeon = 8311, EldersGreeting = 600001;

    private static ConflictManager Conflict => ConflictManager.instance;

    [Fact]
    public void A_holy_war_is_called_out_joined_won_and_opens_a_dungeon() => Walk.Run(HolyWar);

    [Fact]
    public void Who_leaves_a_war_or_stays_after_it_is_back_on_the_field() => Walk.Run(HolyWarLeft);

    private static void HolyWarLeft()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 24, Map = Field }, WalkSetup.Unseen with { HasConflicts = true, Start = TestDate.Start.AddMinutes(10) });

        // Without tickets for the dungeons only the war lights the red dot. Residents lead his guild to its own war.
        walk.Server.Run(static world =>
        {
            var player = world.Players[0].Character;
            world.Get<Tickets>().Add(player, E_TICKET_TYPE.HOLY_DUNGEON, -2);
            world.Get<GuildLife>().Begin();
            world.Get<GuildJoining>().Admit(world.Get<Guilds>().All().Find(guild => guild.Record.Realm == player.Realm)!, player);
        });
        // Seven minutes after a begin, and 61 played seconds more, that war is over and the next
        // is not yet open, so neither the button nor the red dot may show.
        AdvanceTo(walk, 420);
        // Seconds per frame. Coarse frames shorten the long idle minute, and they are made fine
        // again before he acts.
        walk.Frame = 0.1;
        walk.StepSeconds(61);

        // He waits on the page for the next war.
        var page = walk.Open<UI_HolyWar>(UI_MenuArena.MenuTypes.HolyWar);
        Assert.False(page.m_QuickButton.Active || HasRedDot());
        // This moment of the last war is long gone, so the next one is meant, at just under ten
        // minutes before its begin.
        AdvanceTo(walk, -599);
        walk.Await(() => page.m_QuickButton.Active && HasRedDot(), "the entry", seconds: 5);
        walk.Frame = 1 / 30.0;

        // The war would take him by itself, but not this one, he says.
        Configuration.AutoHolyWarMatch = true;
        // Closing the queue by hand is his refusal, and he is asked twice before it lets him go.
        JoinQueue().OnClickClose();
        walk.Confirm(TextEnum.BATTLEFIELD_MSG_97);
        walk.Confirm(TextEnum.UI_BattleField_WaitingLines_17040040);
        AdvanceTo(walk, -301);
        // Time enough for the automatic match to queue him, which his refusal must prevent
        // although the setting is on.
        walk.StepSeconds(12);
        Assert.False(PartyMatchingManager.instance.IsPartyMatching);

        // Then he wants it after all, and is taken again if something else has ended his wait.
        walk.Open<UI_HolyWar>(UI_MenuArena.MenuTypes.HolyWar);
        var queue = JoinQueue();
        // Sent past the window, so it does not count as a refusal of his own, and the automatic
        // match may queue him again below.
        PartyMatchingManager.instance.RequestPartyMatchCancel();

        // The place that he has just given up does not take him along.
        queue.SetData(new SC_MatchResult { matchArgument = new() { matchType = E_MATCH_TYPE.HOLYWAR_MATCH }, joinExpiredEpochTime = int.MaxValue, isSameServer = true });
        // The result comes while the cancellation is still under way. Its expiry is so late that
        // time cannot be the reason why no countdown shows.
        walk.Step();
        Assert.False(walk.Sees(nameof(UI_PartyEnterCountDown)));
        walk.Await(static () => !PartyMatchingManager.instance.IsPartyMatching);
        AdvanceTo(walk, -121);
        walk.Await(static () => PartyMatchingManager.instance.IsPartyMatching, "the queue", seconds: 20);
        AdvanceTo(walk, -60);
        // He presses nothing here: with the automatic match on, he is taken into the war by
        // himself.
        AwaitMap(walk, Map);
        // Off again, so that Join has to queue him by hand for the next war.
        Configuration.AutoHolyWarMatch = false;

        // How he fights there says nothing about how he plays at home.
        walk.PressPlayType();
        // Nothing may be saved for the field, though he has just changed his way of playing in the
        // war.
        Assert.Equal(-1, AutoBattleDataTable.instance.GetSaveBattlePlayType((int)BattleContentType.Field_Normal));
        // Drops the choice made in the war, so that it does not carry over into the rest of the
        // walk.
        UserDataStorage.BattleInfo.ChosenPlayType = null;
        walk.Press("LeaveRun/HudButton");
        walk.Await<UI_Exit_Popup>();
        walk.StepSeconds(0.5);
        walk.Press("UI_Exit_Popup/Leave");
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Press("m_uiButtonOk");
        AwaitMap(walk, Field);

        var point = 0;
        Assert.True(FieldManager.instance.SetPatrolPosition(walk.Player.Owner.Position, ref point));
        UserDataStorage.PatrolPathInformation.SavePatrolPathToFile();
        // He has to be on patrol when he goes to the war, since the end of the walk checks that he
        // is on it again.
        FieldManager.instance.StartTracingPatrol();
        // The war he has left is less than a minute off or already begun, so Join picks the one
        // after it.
        Join(walk);
        AwaitMap(walk, Map);

        // No blow counts before the start: automatic play waits for it at the camp.
        while (walk.PressPlayType() != BattlePlayType.Auto) { }
        // Automatic play is on by now, as the loop presses the button until its turn comes round.
        var camp = walk.Player.Owner.Position;
        walk.StepSeconds(10);
        // Up to one unit counts as standing still, so a small shift at the camp does not fail the
        // walk.
        Assert.InRange(Vector3.Distance(walk.Player.Owner.Position, camp), 0, 1);
        AdvanceTo(walk, 0);
        walk.Await(static () => Conflict.CurrentConflictStateType == IN_PROGRESS, "the start");

        // Nobody is near his camp. Who switches automatic play on again there is led to the altars as before.
        walk.Halt();
        camp = walk.Player.Owner.Position;
        while (walk.PressPlayType() != BattlePlayType.Auto) { }
        walk.Await(() => Vector3.Distance(walk.Player.Owner.Position, camp) > 10, "the way to the enemy", seconds: 5);
        Assert.True(Conflict.UseAutoConflictChase);

        // Who has stopped again may still send him to a relic.
        walk.Halt();
        walk.Press("ChaseRelic");
        walk.StepSeconds(3);
        Assert.True(walk.Await<UI_Conflict_Gauge_HolyWar>().m_TagChase.Active);
        // The way to a relic takes the place of the automatic way to the altars: the tag is lit
        // and the flag is off.
        Assert.False(Conflict.UseAutoConflictChase);

        // Nor does a step by hand change to which altar he has sent him.
        var altar = walk.Await<UI_Conflict_Gauge_HolyWar>().m_BaseGauges[0];
        walk.Press(altar);
        walk.Click(Input.Mouse);
        walk.Hold(Key.W, 0.5);
        // The step by hand interrupts him, so the walk waits for the flag to come back. The tag
        // then shows that his goal is still the same altar.
        walk.Await(static () => Conflict.UseAutoConflictChase, "his way on", seconds: 20);
        Assert.True(altar.m_ChaseTag.Active);

        // That one begins meanwhile, and waits until he is back.
        walk.Server.Advance(TimeSpan.FromSeconds(190));
        walk.StepSeconds(1);
        // The begin of the guild's war must not disturb him here. Its call is awaited at the very
        // end, back on the field.
        Assert.False(walk.Sees(nameof(UI_BMessageBox)));
        // 300 points end the battle without fighting it out. They go to Hollin, so he loses this
        // one.
        walk.Server.Run(static world => ((HolyWarRun)world.Players[0].Actor!.Host.Rules).Points[(int)E_REALM.HOLLIN] = 300);
        walk.Await<UI_HolyWar_Reward>();
        walk.Frame = 0.1;
        // The box may not be there yet or may still be opening, so both are asked before it counts
        // as shown.
        walk.Await(static () => Loaded.First<UI_BMessageBox>() is var box && box.Exists() && box.IsLive, "the way home", seconds: 100);

        // Nobody is there to read it.
        walk.Await(static () => !Loaded.First<UI_BMessageBox>().Exists(), "the end of the notice", seconds: 70);
        // He has pressed nothing, so the notice must take him home when its time has run out.
        AwaitMap(walk, Field);
        Assert.True(FieldManager.instance.IsPatrol());
        walk.Await(() => walk.Sees(TextEnum.GuildWarProcess_7004040.Text()), "the call to his guild's war", seconds: 5);

        // Expects the war page to be open. The queue's window outlives the page, so the page is
        // left before the window is returned for the callers to act on.
        UI_BattleField_WaitingLines JoinQueue()
        {
            walk.StepSeconds(1);
            walk.Press(walk.Await<UI_HolyWar>().m_QuickButton);
            var queue = walk.Await<UI_BattleField_WaitingLines>();
            UIManager.instance.PageController.BackToFirst();
            walk.StepSeconds(1);
            return queue;
        }

        // The indicator can hold several states at once, so one flag is tested and not the whole
        // value.
        static bool HasRedDot() => IndicatorManager.GetIndicatorState(IndicatorTarget.HolyWar).HasFlag(IndicatorState.Attention);
    }

    [Fact]
    public void Whoever_looks_at_the_dungeons_sees_them_closed_during_a_war_and_open_after_it() => Walk.Run(DungeonsDuringWar);

    private static void DungeonsDuringWar()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 24, Map = Field }, WalkSetup.Unseen with { HasConflicts = true });
        AdvanceTo(walk, -20);
        var page = walk.Open<UI_HolyWar>(UI_MenuArena.MenuTypes.HolyWar);
        walk.StepSeconds(1);
        walk.Press("DungeonTab");
        walk.StepSeconds(1);
        Assert.False(IsClosed());
        // Of the 20 seconds before the begin two have been spent on the page, so about 18 are left
        // and 25 allow for some delay.
        walk.Await(IsClosed, "the war", seconds: 25);

        // Residents fight it out.
        AdvanceTo(walk, 361);
        // He stays on the page all the while, so the text has to change without the page being
        // opened again.
        walk.Await(() => !IsClosed(), "its end", seconds: 5);

        // This one text counts as closed. With any other, or with none, the dungeons pass as open.
        bool IsClosed() => page.m_DungeonWarningText.Text == TextEnum.HOLYWAR_TEXT_21.Text();
    }

    [Fact]
    public void Two_friends_join_a_war_by_themselves_after_a_fight_and_one_is_asked_before_he_leaves_it() => Walk.Run(HolyWarWithFriend);

    private static void HolyWarWithFriend()
    {
        GivenCharacter hero = new() { Class = E_CHARACTER_INDEX.MAGE, Level = 24, Map = Field };
        using var walk = Walk.InField(hero, new() { HasConflicts = true });
        // Aldis is made from the same character, and so is of the same realm and can share both
        // party and war.
        var aldis = walk.Meet("Aldis", hero);
        // The guild is needed for its hall at the end of the walk. It is founded on the server, so
        // SendAll has to make it known to the client.
        walk.Server.Run(static world =>
        {
            world.Get<GuildJoining>().Found(world.Players[0].Character, "Climbers", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            world.Get<Guilds>().SendAll(world.Players[0]);
        });
        PacketFlow_Party.CS_PartyPlayReqInvite(new() { inviteePlayers = [new() { charNo = aldis.Number }] });
        walk.Confirm(TextEnum.Party_System_Message_RequestParty, "Aldis");
        aldis.Answer(true);
        walk.Await(static () => PartyManager.instance.PlayerParty is { MemberList.Count: 2 });

        // A duel is for one, whoever leads a party.
        walk.Open<UI_Arena>(UI_MenuArena.MenuTypes.PvP);
        walk.StepSeconds(1);
        walk.Tap("Start");
        walk.Confirm(TextEnum.PARTY_NOT_IN_DUEL);
        UIManager.instance.PageController.BackToFirst();

        // An enemy keeps him busy as the war is called out.
        Configuration.AutoHolyWarMatch = true;
        var fight = walk.Player.Controllers.BattleStateController;
        // He must be fighting already when the call comes, so this stands before the clock is
        // moved. It is repeated during the wait, as the state of battle would run out.
        Strike();
        AdvanceTo(walk, -599);
        walk.Await(() =>
        {
            Strike();
            return walk.Sees("HolyWarCall");
        }, "the call", seconds: 20);
        walk.StepSeconds(1);
        // The call itself shows during the fight, but neither the queue nor the message may come
        // before it is over.
        Assert.False(PartyMatchingManager.instance.IsPartyMatching || walk.Sees(TextEnum.HOLYWAR_TEXT_69.Text()));

        // A place that is offered now waits for him in silence.
        var offer = UIManager.instance.New<UI_BattleField_WaitingLines>();
        // The offer is put into a window made just for it, so his real queue is not touched and
        // the window can be closed again.
        offer.SetData(new SC_MatchResult { matchArgument = new() { matchType = E_MATCH_TYPE.HOLYWAR_MATCH }, joinExpiredEpochTime = int.MaxValue });
        walk.Step(3);
        Assert.False(walk.Sees(TextEnum.MESSAGE_SceneManager_02.Text()));
        offer.Close();
        // Ends the fight at once. What was held back must follow within two seconds, and the
        // invitation to Aldis goes out with it.
        fight.Clear();
        walk.Await<UI_PartyInviteResponse>(seconds: 2);
        var key = aldis.Client.Wait<SC_InviteManualMatch>().joinKey;
        // The place in the queue is for both, so Aldis has to accept before the window of the
        // waiting line is awaited.
        Assert.Equal(E_RESULT.SUCCESSED, aldis.Client.Ask<SC_InviteResponseManualMatch>(new CS_InviteResponseManualMatch { joinKey = key, isAccept = true }).eResult);
        walk.Await<UI_BattleField_WaitingLines>();

        // So would the next map of his quest.
        ExpectToWaitBeforePortal(walk, Town);

        // The hall of his guild would take both out of the war.
        var guild = walk.Open<UI_GuildSystem>(MainMenuListType.Guild);
        walk.StepSeconds(1);
        walk.Tap("EnterHall");
        walk.NotesScreens = false;
        walk.Keep("Asked");
        // Saying no must leave all as it was: he stays in the queue, the page stays open and Aldis
        // is told nothing.
        walk.Tap("m_uiButtonCancel");
        Assert.True(PartyMatchingManager.instance.IsPartyMatching && guild.IsLive);
        // Fetches what the server has sent so far. Without this an empty list would prove nothing.
        aldis.Client.CatchUp();
        Assert.Empty(aldis.Client.TakeAll<SC_MatchingErrorNotify>());
        walk.Tap("EnterHall");
        walk.Confirm(TextEnum.MESSAGE_SceneManager_13);
        walk.Await(static () => SceneManager.instance.IsGuildHallScene(), "the hall");
        walk.AwaitField();
        // Saying yes ends the wait of both. Aldis gets two notices, and their order is part of the
        // check.
        Assert.Equal([E_RESULT.FAILED_MATCH_CANCELED, E_RESULT.FAILED_MANUAL_MATCH_CANCELED], aldis.Client.TakeAll<SC_MatchingErrorNotify>().Select(static notice => notice.result));

        // Renews the state of battle on the client without a real blow, so nobody is hurt.
        void Strike()
        {
            fight.RefreshBattleTime();
            fight.RefreshBattleState(false);
        }
    }

    /// <summary>His quest is played on that map, and he would lose his place in the war on the way.</summary>
    internal static void ExpectToWaitBeforePortal(Walk walk, int map)
    {
        // He has to be waiting for a war when this is called, or nothing would hold him back from
        // the portal. The scene is remembered to show that he has not left it.
        var (controller, here) = ((PlayerController)walk.Player.Controllers.BController, SceneManager.instance.CurrentScene);
        var portal = MapObjectManager.instance.PortalEventObjects.Values.First(portal => portal.GetLinkedMapID() == map).Owner.Position;
        // Puts him ten units from the portal, on the line to where he stood: at a distance of 40
        // the factor is 10 / 40 = 0.25. He must not stand exactly on the portal, as the distance
        // is the divisor.
        controller.API_SetPosition(Vector3.Lerp(portal, walk.Player.Owner.Position, 10 / Vector3.Distance(portal, walk.Player.Owner.Position)));
        QuestManager.instance.CurTargetQuestProcess = LooseSteps.Of(QUEST_TARGET.KILL_PLAYER, 0, map);
        controller.ResetAutoQuest();
        // From here he follows the quest by himself. Ten units are a short way, so if the scene is
        // still the same after five seconds, he is waiting.
        controller.SetQuestControl(true);
        walk.StepSeconds(5);
        Assert.Equal(here, SceneManager.instance.CurrentScene);
        // Given back, or the quest would go on steering him through the later steps of the walk.
        controller.SetQuestControl(false);
    }

    /// <summary>Joins the coming war, and enters it a minute before it is fought.</summary>
    internal static void Join(Walk walk)
    {
        // With less than two minutes left to the nearest war, this goes to the one after it.
        AdvanceTo(walk, -120);
        walk.StepSeconds(11);
        var page = walk.Open<UI_HolyWar>(UI_MenuArena.MenuTypes.HolyWar);
        walk.StepSeconds(1);
        walk.Press(page.m_QuickButton);
        var queue = walk.Await<UI_BattleField_WaitingLines>();
        AdvanceTo(walk, -60);
        // The button is there earlier, but it can be used only when a place has been offered,
        // about a minute before the begin.
        walk.Await(() => queue._MaximizeObj.m_EnterButton.IsUsable, "a place");
        // Returns without waiting for the change of map, so the caller has to follow with
        // AwaitMap.
        walk.Press(queue._MaximizeObj.m_EnterButton);
    }

    private static void HolyWar()
    {
        // He comes after the first call.
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 24, Map = Field }, new() { HasConflicts = true, Start = TestDate.Start.AddMinutes(5) });
        // He was not there when the call went out, so the alarm has to come with his arrival.
        walk.Await<UI_HolyWar_Alarm>();
        walk.StepSeconds(1);
        walk.Keep("Call");
        // This button gives way to the call and is seen again further down, once the alarm is
        // closed.
        Assert.False(walk.Sees("ToBattleField"));
        ChatWalks.OpenWindow(walk);
        walk.StepSeconds(1);
        walk.Keep("CallBesideChat", "UI_SystemMessage");
        walk.Press(Key.Escape);

        // It is seen above whatever he reads, and leads there.
        walk.Press(walk.Await<UI_Radar>().m_Button);
        walk.Await<UI_FieldMap_Popup>(static map => map.IsLive);
        walk.StepSeconds(1);
        walk.Keep("CallOnMap");
        walk.Press(Key.Escape);
        walk.Press(walk.Await<UI_PlayButtonSystem>().m_ShortcutMenuButtons[(int)UI_PlayButtonSystem.ShortcutMenuItems.Inventory]);
        walk.StepSeconds(1);
        walk.Keep("CallInBag");
        walk.Press("HolyWarCall");
        walk.Await<UI_HolyWar>();
        UIManager.instance.PageController.BackToFirst();

        // Above a talk it keeps its place, where his name and health are seen beside it.
        EventSayManager.instance.ShowEventSay(EldersGreeting);
        walk.StepSeconds(0.5);
        Assert.False(walk.Find("HolyWarCall").Get<OfferPlate>()!.IsAtEdge);
        EventSayManager.instance.ClearEventSay();
        walk.StepSeconds(0.5);

        // Nor does a result lie over it, or over where it leads.
        GameApp.instance.OpeningQueue.AddWindow(static () => UI_BossReward.Show(static prize => prize.UpdateView(new SC_FieldBossPlayResult(), [], [])));
        // Find shows that the prize is there, and it is left open on purpose: the press on the
        // call below has to clear it away.
        walk.Find("BossRewardOk");
        var (call, name) = (UIManager.instance.Get<UI_HolyWar_Alarm>()!.m_Call.Box, UIManager.instance.Get<UI_BattleStatus>()!.m_uiPlayerStatus.m_uiCharacterName.Box);
        // The two boxes belong to different windows, so their areas are compared on the screen and
        // not in coordinates of their own.
        Assert.False(call.AreaOnScreen(call.Rect).Overlaps(name.AreaOnScreen(name.Rect)));
        walk.Press("HolyWarCall");
        walk.Await<UI_HolyWar>();
        Assert.False(walk.Sees("BossRewardOk"));
        UIManager.instance.PageController.BackToFirst();

        // Later a page has its title for itself, and the call waits on the play screen.
        walk.StepSeconds(15);
        walk.Open<UI_CharacterInfo>(UI_PlayButtonSystem.ShortcutMenuItems.Inventory);
        walk.StepSeconds(1);
        walk.Keep("LaterInBag");
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        walk.Press("HolyWarCall");
        walk.Await<UI_HolyWar>();
        UIManager.instance.PageController.BackToFirst();
        walk.StepSeconds(1);
        UIManager.instance.Close<UI_HolyWar_Alarm>();
        walk.Step();
        Assert.True(walk.Sees("ToBattleField"));

        var page = walk.Open<UI_HolyWar>(UI_MenuArena.MenuTypes.HolyWar);
        walk.StepSeconds(1);
        walk.Keep("War");
        walk.Press("Rewards");
        walk.StepSeconds(1);
        walk.Keep("Prizes");
        walk.Press("EliteWar");
        walk.StepSeconds(0.5);
        walk.Keep("ElitePrizes");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Press("DungeonTab");
        walk.StepSeconds(1);
        walk.Keep("Dungeons");
        walk.Press("WarTab");
        walk.StepSeconds(0.5);
        walk.Press(page.m_QuickButton);
        var queue = walk.Await<UI_BattleField_WaitingLines>();
        walk.StepSeconds(1);
        walk.Keep("Waiting");

        // Nothing tells him any more until when he may join.
        Conflict.LoadHolyWarAlarm();
        walk.StepSeconds(0.5);
        // The window is there, but it shows no call: he is in the queue already and must not be
        // invited again.
        Assert.Equal((true, false), (UIManager.instance.Get<UI_HolyWar_Alarm>().Exists(), walk.Sees("HolyWarCall")));

        // The place is offered above whatever he reads meanwhile.
        walk.Press(walk.Await<UI_PlayButtonSystem>().m_ShortcutMenuButtons[(int)UI_PlayButtonSystem.ShortcutMenuItems.Inventory]);
        AdvanceTo(walk, -60);
        // The bag is open over the game, so here the small form of the queue offers the place,
        // where Join uses the large one.
        walk.Await(() => queue._MinimizeObj.m_EnterButton.IsUsable, "a place");
        walk.StepSeconds(0.5);
        walk.Keep("Place");
        walk.Press(queue._MinimizeObj.m_EnterButton);
        AwaitMap(walk, Map);
        walk.NotesScreens = false;
        walk.Await<UI_Conflict_Gauge_HolyWar>();
        walk.StepSeconds(2);
        walk.Keep("Camp");
        AdvanceTo(walk, 0);
        // The clock is the server's. The client has reached the start only when its own state says
        // so.
        walk.Await(static () => Conflict.CurrentConflictStateType == IN_PROGRESS, "the start");
        walk.StepSeconds(2);
        walk.Keep("Start");

        // Who has an altar, who of his squad still stands, and whether he is stunned.
        walk.Varying = ["祭壇", "<Hud_BarFill>", "<Skill_Fireball>"];
        Fight(walk, 20);
        walk.Keep("Fight");
        walk.Press("ChaseRelic");
        Fight(walk, 4);
        walk.Keep("Chase");

        // A fall, and a feather.
        walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Actor!;
            world.Get<Vitals>().Hurt(hero, hero.Host.Actors.OfType<StandIn>().First(actor => actor.IsEnemyOf(hero)), uint.MaxValue, isShown: false);
        });
        // Asks the client's own character, so this also waits until the news of the blow has
        // arrived there.
        walk.Await(() => walk.Player.IsDie(), "the fall");
        walk.StepSeconds(3);
        walk.Keep("Fallen");
        walk.Press(walk.Await<UI_GameResult_Popup>().m_ReviveHearGroup.Button);
        walk.Await(() => !walk.Player.IsDie(), "the revival");
        walk.StepSeconds(2);
        walk.Keep("Risen");

        // A lost line does not bring the feather back.
        walk.Server.Run(static world => world.Players[0].Connection.Close());
        // Both waits are needed: right after the close the client may still count as connected, so
        // the second one alone could pass at once.
        walk.Await(static () => DisconnectHandler.instance.IsTryingReconnect, "the loss");
        walk.Await(static () => DisconnectHandler.instance.CurrentConnectState == ServerConnectState.GameServer_Connected, "the way back");
        walk.StepSeconds(2);
        // The revival has used one up. Two must be left after the new connection, and more would
        // mean that it was given back.
        Assert.Equal(2, walk.Server.Run(static world => world.Players[0].Actor!.States.First(static state => state.Row.Index == 8300101).Stacks));

        // From the relic to the middle altar, where the others fight.
        walk.Press(walk.Await<UI_Conflict_Gauge_HolyWar>().m_BaseGauges[1]);
        walk.Frame = 0.05;
        // Unlike in the calls before, the answer counts: within 40 seconds an enemy must have made
        // him its target.
        Assert.True(Fight(walk, 40));
        walk.Keep("Later");
        walk.Press(walk.Await<UI_Conflict_Gauge_HolyWar>().m_BattleSituationButton);
        walk.Await<UI_HolyWar_DetailView>();
        walk.StepSeconds(1);
        walk.Keep("Figures");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Actor!;
            // Fells each monster still alive in his name, so that the relic is credited to him.
            // The list is copied first, as a fall may change the actors while they are gone
            // through.
            foreach (var relic in hero.Host.Actors.OfType<Monster>().Where(static monster => !monster.IsDead).ToList())
                world.Get<Vitals>().Hurt(relic, hero, relic.Health, isShown: false);
        });
        var (banner, window) = (walk.Await<UI_HolyWar_GetItemAlarm>().rectTransform!, VisibleWidgets.Window);
        walk.StepSeconds(0.5);
        walk.Keep("Relic");
        // The middle of the screen must stay free, half its width and three tenths of its height:
        // in a window of 1600 by 900 that is from 400 to 1200 across and from 315 to 585 down.
        Assert.False(banner.AreaOnScreen(banner.Rect).Overlaps(new(window.Width / 4, window.Height * 0.35f, window.Width / 2, window.Height * 0.3f)), "It lies on the fight.");
        LostContestWalks.AskToLeave(walk);
        // Ends the battle as in HolyWarLeft, but for Tarsk, his own realm. He has to win, or the
        // dungeon at the end would not let him in.
        walk.Server.Run(static world => ((HolyWarRun)world.Players[0].Actor!.Host.Rules).Points[(int)E_REALM.TARSK] = 300);
        walk.Await<UI_Conflict_Result>();
        walk.StepSeconds(1);
        walk.Keep("Won");
        walk.Await<UI_HolyWar_Reward>();
        walk.StepSeconds(1);
        // The warning of low health belongs to the battle and must not stay on over the prizes.
        Assert.False(UIManager.instance.ScreenWarning.HasLockFlag(ScreenWarningTypes.LowHeath));
        walk.Keep("Best");
        walk.Press("Switch");
        walk.StepSeconds(0.5);
        walk.Keep("Reward");
        walk.Press("WarDetail");
        walk.StepSeconds(0.5);
        walk.Keep("Record");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        // Sends him home at once, where HolyWarLeft waits until the notice does it.
        walk.Press(Key.Enter);
        AwaitMap(walk, Field);
        walk.StepSeconds(2);
        walk.Keep("Home");
        walk.StepSeconds(6);
        walk.Keep("Opened");
        walk.Press(walk.Await<UI_Radar>().m_Button);
        walk.Await<UI_FieldMap_Popup>(static map => map.IsLive);
        walk.StepSeconds(1);
        walk.Press("WorldTab");
        walk.StepSeconds(1);
        walk.Keep("Flag");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);

        // As a goal's button does.
        UtilCode.ExcuteShortcut(CONTENTS_ACTION.USE_TICKET_HOLY_DUNGEON, [], [], 0);
        walk.StepSeconds(1);
        // Get does not wait as Await does, so the shortcut must have opened the page within the
        // second before.
        walk.Press(UIManager.instance.Get<UI_HolyWar>()!.m_DungeonQuickButton);
        AwaitMap(walk, Dungeon);
        walk.StepSeconds(3);
        walk.Keep("Dungeon");
        // Each try asks first whether the dungeon is over, and only then fells what lives.
        // Monsters that appear later are caught by the next try.
        walk.Await(() =>
        {
            var isOver = IndunManager.instance.DungeonState == DungeonProgressState.DungeonCompleteState;
            if (!isOver)
                walk.Server.Run(world => DungeonRunTests.KillMonsters(world));
            return isOver;
        }, "the end of the dungeon", seconds: 60);
        walk.Await<UI_GameResult_Dungeon>();
        walk.StepSeconds(3);
        walk.Keep("Treasure");
        walk.Press("ToField");
        AwaitMap(walk, Field);
        // He opens nothing here: the list of dungeons has to come back by itself once he is on the
        // field.
        walk.Await(() => walk.Sees("Dungeon0"), "the dungeons");
    }

    /// <summary>He does not fall by himself. Returns whether anybody has gone for him.</summary>
    private static bool Fight(Walk walk, int seconds)
    {
        var isHunted = false;
        // Two rounds make a second, so 20 seconds are 40 rounds, each with one healing on the
        // server and half a second of play.
        for (var half = 0; half < seconds * 2; half++)
        {
            walk.Server.Run(static world => Vitals.Heal(world.Players[0].Actor!, uint.MaxValue / 2));
            walk.StepSeconds(0.5);
            // An enemy may drop him as its target again, so each round is looked at, and |= keeps
            // an earlier yes.
            isHunted |= CharacterManager.instance.CharacterList.Exists(other => other.Exists() && other.Realm != walk.Player.Realm && other.Controllers.LivingObjectUtilityController.GetTarget() == walk.Player);
        }
        return isHunted;
    }

    private static void AwaitMap(Walk walk, int map)
    {
        // There may be no scene while the maps change, so a missing one counts as not yet there.
        // The map's number alone is not enough, hence the wait for the field after it.
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map, $"the map {map}");
        walk.AwaitField();
    }

    /// <summary>So many seconds after the coming war's begin.</summary>
    internal static void AdvanceTo(Walk walk, int seconds) => walk.Server.Advance(walk.Server.Run(world =>
        world.Openings.All<HolyWar>().First(opening => opening.Row.Begins.AddSeconds(seconds) > world.Clock.Now).Row.Begins.AddSeconds(seconds) - world.Clock.Now));
}
