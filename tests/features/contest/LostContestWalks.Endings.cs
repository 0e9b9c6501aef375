/*
 * Drives a player through a contest that he loses or does not attend to, and checks that he gets
 * back to the field. LoseContest plays the same contest several times in one walk, once for each
 * ending, so AssertFree must hold after one round before the next can start. EndAlone leaves the
 * hero on automatic play until he is home and follows his quest again. LoseCountdown keeps the
 * line cut until the countdown is over. ContestCourse supplies the ticket, the phases and the home
 * scene that steer the waits.
 */
using Engine;
using Server;

namespace Tests;

// Contests that end otherwise than by a victory.
public sealed partial class LostContestWalks
{
    private const string Leaving = "leaving", LostLine = "a lost line";

    [Theory]
    [InlineData("duel")]
    [InlineData("colosseum")]
    [InlineData("raid")]
    [InlineData("tower")]
    [InlineData("guild")]
    [InlineData("dimension")]
    [InlineData("hunt")]
    [InlineData("battlefield")]
    [InlineData("skirmish")]
    public void However_a_contest_is_lost_its_results_lead_back_to_the_field(string contest) => Walk.Run(LoseContest, contest);

    [Theory]
    [InlineData("climb")]
    [InlineData("weekday")]
    public void Waves_begin_also_when_the_line_was_lost_during_the_countdown(string contest) => Walk.Run(LoseCountdown, contest);

    [Theory]
    [InlineData("duel")]
    [InlineData("colosseum")]
    [InlineData("raid")]
    [InlineData("tower")]
    [InlineData("guild")]
    [InlineData("hunt")]
    [InlineData("guildwar")]
    [InlineData("siege")]
    public void Who_is_away_at_its_end_is_taken_home_and_follows_his_quest(string contest) => Walk.Run(EndAlone, contest);

    private static void EndAlone(string contest)
    {
        var course = ContestCourse.All[contest];
        using var walk = Walk.InField(new() { Level = 22 }, WalkSetup.Unseen);
        walk.FollowQuest();
        // A contest that costs a ticket gets exactly one, granted before Ask, which would
        // otherwise depend on what the new character owns.
        if (course.Ticket != E_TICKET_TYPE.NONE)
            walk.Server.Run(world => world.Get<Tickets>().Add(world.Players[0].Character, course.Ticket, 1));
        course.Ask(walk);
        walk.Await(() => ContestCourse.HasCome(walk, course.Phases.First(static phase => $"{phase}".Contains("_PLAY", StringComparison.Ordinal))), "the fight");
        walk.Await(() => walk.Sees("UI_PlayButtonSystem"), "the play screen");
        // Pressing moves the play type on by one, so it is repeated until the type is no longer
        // manual. From then on the hero fights without any key being held.
        while (UserDataStorage.BattleInfo.PlayType.Value == BattlePlayType.Manual)
            walk.PressPlayType();

        // There is nothing left to give up then.
        if (contest is "guildwar" or "siege")
            AskToLeave(walk);
        walk.Await(() => ContestCourse.HasCome(walk, EndOf(course)), "the end", seconds: 120);
        // Guild war and siege have opened the question and left it unanswered, so the end of the
        // contest has to close it within 5 seconds. In the other contests this only checks that no
        // box stands open.
        walk.Await(() => !walk.Sees(nameof(UI_BMessageBox)), "the end of the question whether to leave", seconds: 5);
        walk.Frame = 0.1;
        if (contest == "hunt")
        {
            AwaitNextHunt(walk);
        }
        else if (contest == "raid")
        {
            // The last that he reads lies in place of the result.
            walk.Await<UI_DungeonPartyRaidResultReward>();
            walk.StepSeconds(1);
            walk.Press("Ranking");
        }
        // No button for leaving is pressed here. The results have to run out and take him home by
        // themselves, hence the long limit of 200 seconds.
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == course.Home && !ClientLoading.IsLoading, "the way home", seconds: 200);
        walk.Await(static () => QuestManager.instance.UserTargetQuest is not null, "the quest", seconds: 90);
        FollowedQuest.ExpectToGoOn();
    }

    internal static void AskToLeave(Walk walk)
    {
        walk.Press(Key.Escape);
        walk.Press("UI_Exit_Popup/Leave");
    }

    /// <summary>On his way home he would leave the queue, and so would the friends who are in it with him.</summary>
    private static void AwaitNextHunt(Walk walk)
    {
        // Serves both as the key of the party rule and as the scene in which he has to remain.
        const int Hunt = 7601;
        walk.Server.Run(static world =>
        {
            // The wait for a match is set to 200, twice the 100 seconds that pass below, so the
            // queue cannot run out before it is checked.
            world.Tables.Find<PartyRuleData>(Hunt)!.WaitMatching = 200;
            world.Get<Tickets>().Add(world.Players[0].Character, E_TICKET_TYPE.GENOCIDE_DUNGEON, 1);
        });
        walk.Await<UI_GenocideDungeonReward>();
        var matching = PartyMatchingManager.instance;
        matching.StartAutoMatch(PartyMatchingManager.PartyMatchTypes.GenocideDungeon, Hunt);
        walk.StepSeconds(100);
        Assert.True(matching.IsPartyMatching);
        // Still queued and still in the hunt's scene: the results have not sent him home while he
        // waits. Only after the cancel below can EndAlone expect the way home.
        Assert.Equal(Hunt, SceneManager.instance.CurrentScene?.SceneID);
        matching.RequestPartyMatchCancel();
    }

    /// <summary>
    /// A course that starts with ARENA_ENTER ends at its awards, wherever these stand in its list.
    /// For the others the last phase listed is the end.
    /// </summary>
    private static FIELD_STATE EndOf(ContestCourse course) => course.Phases[0] == FIELD_STATE.ARENA_ENTER ? FIELD_STATE.ARENA_AWARDS : course.Phases[^1];

    private static void LoseCountdown(string contest)
    {
        using var walk = Walk.InField(new() { Level = 22 }, WalkSetup.Unseen with { SeesCutscenes = true });
        ContestCourse.All[contest].Ask(walk);
        walk.Await(() => ContestCourse.HasCome(walk, FIELD_STATE.NORMAL), "the run");
        walk.StepSeconds(1);
        walk.Server.Run(static world => world.Players[0].Connection.Close());
        walk.Await(static () => DisconnectHandler.instance.IsTryingReconnect, "the loss");
        // With the handler off the client cannot come back early, so the countdown runs out while
        // the line is down. It is switched on again only after the client's dungeon has gone into
        // progress.
        DisconnectHandler.instance.Enabled = false;
        walk.Await(static () => IndunManager.instance.DungeonState == DungeonProgressState.DungeonInProgressState, "the end of the countdown");
        DisconnectHandler.instance.Enabled = true;
        // Asked of the server, not the client: the run itself must have reached Playing for the
        // player who came back.
        walk.Await(() => walk.Server.Run(static world => world.Players.Exists(static player => player.Actor?.Host.Rules is TimedRun { State: RunState.Playing })), "the waves");
    }

    private static void LoseContest(string contest)
    {
        var course = ContestCourse.All[contest];
        using var walk = Walk.InField(new() { Level = 22 }, WalkSetup.Unseen with { SeesCutscenes = true });

        // An arena's match is won by somebody in any case.
        string[] endings = course.Phases[0] == FIELD_STATE.ARENA_ENTER ? [Leaving, LostLine] : [nameof(RunEnd.TimeOut), nameof(RunEnd.AllDead), Leaving, LostLine];
        // An arena goes through two endings and the others through four, each with a ticket of its
        // own, because the previous round has used one up.
        foreach (var ending in endings)
        {
            if (course.Ticket != E_TICKET_TYPE.NONE)
                walk.Server.Run(world => world.Get<Tickets>().Add(world.Players[0].Character, course.Ticket, 1));
            course.Ask(walk);
            walk.Await(() => ContestCourse.HasCome(walk, course.Phases.First(static phase => $"{phase}".EndsWith("_PLAY", StringComparison.Ordinal))), "the fight");
            walk.Await(() => walk.Sees("UI_PlayButtonSystem"), "the play screen");
            walk.StepSeconds(6);
            if (ending == Leaving)
            {
                AskToLeave(walk);
            }
            else if (ending == LostLine)
            {
                LoseLine(walk, EndOf(course));
            }
            else
            {
                // Only endings named after a RunEnd value get here, so the name can be parsed
                // back. Arenas have no such endings in their list, and the cast to TimedRun relies
                // on that.
                walk.Server.Run(world => ((TimedRun)world.Players[0].Actor!.Host.Rules).End(Enum.Parse<RunEnd>(ending)));
            }

            ContestCourse.GoHome(walk, course.Home);
            AssertFree(walk, ending);
        }
    }

    /// <summary>His contest waits for him, and he sees its end.</summary>
    private static void LoseLine(Walk walk, FIELD_STATE end)
    {
        walk.Server.Run(static world => world.Players[0].Connection.Close());
        // The loss is awaited before the new connection. Otherwise the next wait could pass at
        // once on a state that still says connected.
        walk.Await(static () => DisconnectHandler.instance.IsTryingReconnect, "the loss");
        walk.Await(static () => DisconnectHandler.instance.CurrentConnectState == ServerConnectState.GameServer_Connected, "the way back");
        walk.StepSeconds(5);
        walk.AwaitField();
        walk.Await(() => ContestCourse.HasCome(walk, end), "the end");
    }
}
