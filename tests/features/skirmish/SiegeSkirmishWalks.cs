/*
 * Walks a real client through siege skirmishes by its windows, keys and buttons, with the server
 * at hand to move the clock or set up a state. One walk queues alone, fights, wins, goes home and
 * is then refused for want of a ticket; the other comes by a comrade's invitation, leaves early
 * and later waits in vain. Both start with Open, since nothing can be entered before the opening,
 * and use OpenEntry and AwaitMap to get in and out. Await holds a walk until the client has caught
 * up, so each press depends on the wait before it.
 */
using Brask.UI.BattleRadar;
using Engine;
using Server;
using Menu = UI_MenuArena.MenuTypes;

namespace Tests;

public sealed class SiegeSkirmishWalks
{
    /// <summary>
    /// Field is the scene he sets out from and returns to. Map is the scene of the skirmish and
    /// also the mapIndex the comrade asks for.
    /// </summary>
    private const int Field = 1001, Map = 8701;

    [Fact]
    public void A_skirmish_is_entered_fought_and_left_for_the_field() => Walk.Run(SiegeSkirmish);

    [Fact]
    public void A_comrade_is_called_to_a_skirmish_and_may_leave_it() => Walk.Run(SiegeSkirmishParty);

    private static void SiegeSkirmish()
    {
        using var walk = Walk.InField(new() { Level = 24 });
        Open(walk);
        var entry = OpenEntry(walk);
        walk.StepSeconds(1);
        walk.Keep("Entry");
        // No skill is chosen yet, so the client answers with a message box instead of queueing.
        // The same button works once a skill has been pressed.
        walk.Press("QuickStart");
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Keep("NothingChosen");
        walk.Press("m_uiButtonOk");
        walk.StepSeconds(0.5);
        walk.Press(entry.m_Specialize[1]);
        walk.StepSeconds(0.5);
        walk.Keep("Chosen");
        walk.Press("QuickStart");
        walk.Await<UI_SiegeSkirmish_Waiting>();
        walk.StepSeconds(1);
        walk.Keep("Waiting");

        // While he waits he looks at the window again.
        var skill = SiegeSkirmishManager.instance.SpecializeIndex;
        entry = OpenEntry(walk);
        Assert.Equal((skill, true), (SiegeSkirmishManager.instance.SpecializeIndex, entry.m_Specialize[1].m_Select.Active));
        AwaitMap(walk, Map);
        walk.StepSeconds(3);
        walk.Keep("Camp");

        // A press on what is worth fighting for does not reach the ground behind it.
        walk.Press(Loaded.First<UI_SiegeSkirmish_Gauge>()!.m_SiegeSkirmishGauges[0]);
        walk.Await(static () => SiegeSkirmishManager.instance.CurrentFieldState == FIELD_STATE.SIEGE_SKIRMISH_PLAY, "the fight");
        walk.StepSeconds(1);
        walk.Keep("Begin");
        // The board is handed straight to the client's packet handler, so the two numbers are
        // known whatever has happened in the fight. Different values show that the sides are not
        // swapped.
        PacketFlow_SiegeSkirmish.Recv_SC_SiegeSkirmishScoreBoard(new() { _tarskScore = 7, _hollinScore = 3 });
        var scores = Loaded.First<UI_SiegeSkirmish_Gauge>()!;
        Assert.Equal(("7", "3"), (scores.m_TarskPointText.Text, scores.m_HollinPointText.Text));
        walk.Press("Comrades");
        walk.Await<UI_SiegeSkirmish_Member>();
        walk.StepSeconds(0.5);
        walk.Keep("Comrades");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Press("RadarExpand");
        walk.StepSeconds(0.5);
        walk.Keep("WholePass");
        walk.Press("RadarShrink");
        walk.Hold(Key.W, 3.5);
        walk.StepSeconds(1);
        walk.Keep("Yard");
        // His own camp lies at x = -53 and that of the others at x = 53. From the yard a complete
        // way leads to the first and none to the second.
        Assert.Equal((PathStatus.Complete, true), (WayTo(new(-53, 0, 0)), WayTo(new(53, 0, 0)) != PathStatus.Complete));

        // He is on an engine when the time is up.
        ((PlayerController)walk.Player.Controllers.BController).GoTo(new(-32, 0, 7));
        walk.Await(() => walk.Sees("m_ControllableObjectModeBtn"), "the engine", seconds: 10);
        var radar = Loaded.First<UI_SiegeSkirmish_Radar>()!;
        walk.Await(() => radar.GetMarkerFilter(MarkerFilter.MarkerTypes.ControllableObject)!.MarkerCount > 0, "its marker");
        walk.Press("m_ControllableObjectModeBtn");
        walk.Await(static () => ControllableObjectManager.instance.PlayerControllableObject is var engine && engine.Exists() && engine.IsPlayer(), "the ride");

        // A comrade's call from beyond the radar is seen at its edge.
        radar.ShowCommandFromServer(HostActionCmd.GOTO_OBJECTIVE_AREA, new(500, 0));
        walk.StepSeconds(1);
        walk.Keep("Engine");
        Assert.Equal("Edge", Loaded.First<UI_BattleRadarPing>()!.Owner.Parent!.Name);

        // Their own wall lets the others out.
        walk.Await(() => walk.Server.Run(static world => world.Players[0].Actor!.Host.Actors.OfType<StandIn>().Any(static rival =>
            rival.Character.Realm == E_REALM.HOLLIN && rival.Position.DistanceTo(new(53, 0, 0)) is > 15 and < 60)), "the rivals", seconds: 60);

        // The same result, however the fight went.
        walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Character;
            var run = (SiegeSkirmishRun)world.Players[0].Actor!.Host.Rules;
            foreach (var side in run.Sides)
            {
                foreach (var fighter in side.Fighters)
                    (run.ScoreOf(fighter).Points, run.ScoreOf(fighter).Kills, run.ScoreOf(fighter).Minerals) = (0, 0, 0);
                // With 85 against 0 the hero's side wins, which the result windows then show.
                side.Score = side.Has(hero) ? 85 : 0;
            }
            var score = run.ScoreOf(hero);
            (score.Points, score.Kills, score.Towers, score.Weapons, score.Minerals) = (85, 1, 1, 1, 1);
            run.TellScores(world.Players[0].Actor!);
            run.End(RunEnd.TimeOut);
        });
        walk.Await<UI_SiegeSkirmish_Result>();
        walk.StepSeconds(1);
        walk.Keep("Victory");
        walk.Await<UI_SiegeSkirmish_Reward>();
        walk.StepSeconds(1);
        walk.Keep("Result");

        // Who still presses his keys has no fight behind the result.
        walk.Press(Key.Digit4);
        walk.StepSeconds(0.5);
        Assert.Equal(AIStateTypes.Idle, walk.Player.Controllers.BController.AIState);
        Assert.True(walk.Player.Owner.Active);
        Assert.False(walk.Sees("UI_QuestPartyList"));
        Assert.DoesNotContain(CharacterManager.instance.CharacterList, static fighter => fighter.Controllers.BController is ArenaEnemyBotController resident && resident.API.GetTarget().Exists());
        walk.Press("Out");
        AwaitMap(walk, Field);
        walk.StepSeconds(1);
        walk.Keep("Home");
        entry = OpenEntry(walk);
        walk.StepSeconds(1);
        walk.Keep("OneTicketLess");
        walk.Press(entry.m_Specialize[1]);
        walk.StepSeconds(0.5);
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        Assert.Equal(3, UIManager.instance.uiGameSystemTopBar.currencyCollection!.m_currencyWidgets.Count(static widget => widget.IsLive));

        // The day's list of contests remembers the skill.
        walk.Press("Hours");
        var hours = walk.Await<UI_ContestHours>();
        walk.StepSeconds(0.5);
        Assert.EndsWith(TextEnum.Contest_AppliesFrom.Text(""), ContestHours.Today().Single(static contest => contest.Name == new HolyWarHours().Name).State, StringComparison.Ordinal);
        var name = TextEnum.OfferWallHandler_17006503.Text();
        walk.Press(hours.Owner.GetAllBelow<UI_ContestHoursItem>().Single(contest => contest.m_textName.Text == name).m_enterButton);
        walk.Await<UI_CastleWarResourcesEnter_Popup>();
        walk.StepSeconds(1);
        walk.Keep("ShortWay");
        walk.Press("QuickStart");
        walk.Await<UI_SiegeSkirmish_Waiting>();
        walk.StepSeconds(1);
        walk.Keep("Again");

        // His last ticket goes while he is called in: he is told why he may not, and stands in his field again.
        walk.Await<UI_PartyEnterCountDown>();
        walk.Server.Run(static world =>
        {
            var (hero, tickets) = (world.Players[0].Character, world.Get<Tickets>());
            // Adding the negative of what he has brings the count to zero, however many tickets
            // are left.
            tickets.Add(hero, E_TICKET_TYPE.SIEGE_SKIRMISH, -tickets.CountOf(hero, E_TICKET_TYPE.SIEGE_SKIRMISH));
        });
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Keep("Refused");
        walk.Press("m_uiButtonOk");
        // He was called from this same field, so AwaitMap alone could be content before the way
        // back has even begun. Seeing the loading start first rules that out.
        walk.Await(static () => ClientLoading.IsLoading, "the way back");
        AwaitMap(walk, Field);
        Assert.False(walk.Sees("UI_BMessageBox"));

        // Into his own camp he may go back.
        PathStatus WayTo(System.Numerics.Vector3 camp)
        {
            var path = new NavigationPath();
            Navigation.FindPath(walk.Player.Owner.Position, camp, walk.Player.Controllers.NavigationController.NavMeshAgent.Areas, path);
            return path.Status;
        }
    }

    /// <summary>A comrade calls. He comes along, leaves early, and then waits too long for the next one.</summary>
    private static void SiegeSkirmishParty()
    {
        // Hero and comrade are given the same place, so that they can meet and form a party.
        GivenCharacter hero = new() { Level = 24, Position = PartySteps.MeetingPlace };
        using var walk = Walk.InField(hero);
        Open(walk);
        var mate = walk.Meet("Aldis", hero);
        walk.AcceptInvitationOf(mate, "Aldis");
        MatchArgument skirmish = new() { matchType = E_MATCH_TYPE.SIEGE_SKIRMISH_MATCH, mapIndex = Map };
        // The key names this call to a skirmish. The comrade needs it again to start the match,
        // after the invited player has accepted with Enter.
        var key = mate.Client.Ask<SC_RequestManualMatch>(new CS_RequestManualMatch { matchArgument = skirmish, listParty = [PartySteps.OwnNumber] }).joinKey;
        var invitation = walk.Await<UI_SiegeSkirmish_Invite>();
        walk.StepSeconds(0.5);
        walk.Tap(invitation.m_Specialize[2]);
        walk.Varying = ["29", "30"];
        walk.Keep("Invitation");
        walk.Press(Key.Enter);
        Assert.Equal(E_RESULT.SUCCESSED, mate.Client.Ask<SC_StartManualMatch>(new CS_StartManualMatch { joinKey = key, isAccept = true }).eResult);
        AwaitMap(walk, Map);
        // The comrade has no client window, so he goes in by packets. He joins with the key of the
        // match result, not with the one from the call.
        var match = mate.Client.Wait<SC_MatchResult>();
        Assert.Equal(E_RESULT.SUCCESSED, mate.Client.Ask<SC_SiegeSkirmishJoin>(new CS_SiegeSkirmishJoin { joinKey = match.joinKey, matchArgument = skirmish }).result);
        mate.Client.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        walk.StepSeconds(1);
        walk.Keep("Together");

        // Who has fallen stands up with his eyes on the way out.
        walk.Await(static () => SiegeSkirmishManager.instance.CurrentFieldState == FIELD_STATE.SIEGE_SKIRMISH_PLAY, "the fight");
        walk.StepSeconds(1);
        // Half a second to the side turns him away from the exit. Otherwise the check of his
        // direction could pass without his having been turned.
        walk.Hold(Key.A, 0.5);
        walk.Fall();
        // The server lets the dead wait for ten seconds, so fifteen are enough with some to spare.
        walk.Await(() => !walk.Player.IsDie(), "the camp", seconds: 15);
        walk.StepSeconds(1);
        // A forward X near 1 points from his camp at negative x towards the yard. The camera looks
        // down at an angle, so its own value may be lower.
        Assert.InRange(walk.Player.Owner.Forward.X, 0.95f, 1);
        Assert.InRange(Camera.Main!.Owner.Forward.X, 0.6f, 1);
        walk.StepSeconds(5);

        walk.Press("RadarExit");
        walk.Await<UI_Exit_Popup>();
        walk.StepSeconds(0.5);
        walk.Keep("Leave");
        walk.Tap("UI_Exit_Popup/Leave");
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Keep("Sure");
        walk.Tap("m_uiButtonOk");
        AwaitMap(walk, Field);
        walk.StepSeconds(1);
        Assert.True(walk.Sees("UI_PlayButtonSystem/MainMenu"));

        // Alone again, he asks so late that it closes meanwhile.
        PacketFlow_Party.CS_PartyPlayLeave();
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Tap("m_uiButtonOk");
        var entry = OpenEntry(walk);
        walk.StepSeconds(1);
        walk.Tap(entry.m_Specialize[0]);
        // The clock jumps to five seconds before the close. At 12:40, with the close at 16:00,
        // that would be 3:19:55. He presses the button at once, and the opening ends while he
        // waits, which brings the reward for waiting.
        walk.Server.Advance(walk.Server.Run(static world => world.Openings.Current<SiegeSkirmishTimeTableData>()!.End - world.Clock.Now) - TimeSpan.FromSeconds(5));
        walk.Tap("QuickStart");
        walk.Await<UI_BMessageBox_Reward_Popup>();
        walk.StepSeconds(1);
        walk.Keep("ForWaiting");
    }

    internal static UI_SiegeSkirmish_Enter OpenEntry(Walk walk)
    {
        walk.Open<UI_CastleWar>(Menu.SiegeSkirmish);
        walk.StepSeconds(1);
        walk.Press("EnterSkirmish");
        return walk.Await<UI_SiegeSkirmish_Enter>();
    }

    /// <summary>It is noon, and it opens at half past twelve.</summary>
    internal static void Open(Walk walk)
    {
        // This counts from the walk's start at noon, so it is called once and before OpenEntry.
        // The wait is for the client, which learns of the opening later than the server.
        walk.Server.Advance(TimeSpan.FromMinutes(30));
        walk.Await(static () => SiegeSkirmishManager.instance.ContentsType == E_SIEGE_SKIRMISH_CONTENTS_TYPE.SIEGE_SKIRMISH, "the opening");
    }

    private static void AwaitMap(Walk walk, int map)
    {
        // The scene's number alone is not enough, as it can match while loading still goes on. The
        // host's loading must be complete too, and half a second lets the picture settle.
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map && !ClientLoading.IsLoading && ClientLoading.isHostLoadComplete, $"map {map}");
        walk.StepSeconds(0.5);
    }
}
