/*
 * Checks when a followed quest waits and when it goes on by itself, as the player halts it, falls,
 * travels, changes characters or visits a contest. The tests hand a private static method to
 * Walk.Run, which opens a walk in a field, sets up a quest and then acts through buttons, the map
 * or the server. FollowedQuest supplies the halting and both checks, while local functions bundle
 * the places and waits that a scenario repeats. The steps build on one another within a walk, so
 * the play type and the followed quest carry over from one to the next.
 */
using Engine;
using Server;
using Tests.Presentation;
using Tests.World;

namespace Tests.Features;

/// <summary>The button to manual play stops a quest until the player presses it again, or the quest.</summary>
public class HaltedQuestWalks
{
    private const int Field = 1001, NextField = 1002, GatherOre = 101010201;

    private static QuestManager Quests => QuestManager.instance;

    [Fact]
    public void It_waits_over_steps_ways_deaths_and_other_characters() => Walk.Run(Wait);

    /// <summary>
    /// The names are keys into ContestCourse.All, and VisitContest also uses them to decide how the
    /// first visit ends.
    /// </summary>
    [Theory]
    [InlineData("battlefield")]
    [InlineData("siege")]
    [InlineData("dungeon")]
    [InlineData("hunt")]
    public void What_he_presses_in_a_contest_changes_nothing_about_it(string contest) => Walk.Run(VisitContest, contest);

    [Fact]
    public void Who_fell_while_he_steered_goes_on_with_it() => Walk.Run(FallAtTheControls);

    private static void FallAtTheControls()
    {
        using var walk = Walk.InField(new() { Level = 20 }, WalkSetup.Unseen);
        walk.FollowQuest();
        walk.StepSeconds(1);
        // The key is held during the whole fall and rising, so he is steering by hand when he
        // dies. The quest must still go on two seconds later, because he did not press the button
        // to manual play.
        walk.Hold(Key.S, () => walk.FallAndStandUp());
        walk.StepSeconds(2);
        FollowedQuest.ExpectToGoOn();

        // Whoever has just switched automatic play on again and taps the quest means the same, a later tap stops it.
        walk.Halt();
        walk.PressPlayType();
        // The line is found by the quest that is followed now, so it has to be looked up while
        // UserTargetQuest is still set. Both taps below go to this same line.
        var line = Quests.UIQuestPartyList!.UIPlayQuestSystem.Lines.Single(static line => line.CurQuestGroup == Quests.UserTargetQuest);
        walk.Press(line);
        FollowedQuest.ExpectToGoOn();
        walk.StepSeconds(3);
        // The same tap now has the opposite result: three seconds after the first it clears the
        // followed quest instead of keeping it.
        walk.Press(line);
        Assert.Null(Quests.UserTargetQuest);
    }

    [Fact]
    public void Who_goes_to_another_map_in_the_midst_of_it_stays_there_until_he_has_done_what_he_came_for() => Walk.Run(GoAway);

    /// <summary>
    /// Errand belongs to Canyon, and the player leaves for NextField four ways in turn: on his own,
    /// for a match, for a conflict, and with a change of characters between. Quests resume at
    /// Canyon, so both local checks tell by the map and the followed group whether he was left
    /// alone or brought back.
    /// </summary>
    private static void GoAway()
    {
        const int Canyon = 1003, Errand = 1030201, Hunt = 7601;
        using var walk = Walk.InField(new() { Level = 28, GearLevel = 28, Map = Canyon }, WalkSetup.Unseen with { HasConflicts = true });
        walk.FollowQuest(Errand);
        CutsceneWalks.Travel(walk, NextField);
        ExpectToStay();
        Choose(walk, "Tester");
        ExpectToStay();
        // Going up to somebody is what he came for. After that he travels back himself, and the
        // errand must be followed again without a press.
        FieldManager.instance.GoAndTalkToNPC(NPCManager.instance.NPCObjectDic.Values.First());
        walk.StepSeconds(1);
        CutsceneWalks.Travel(walk, Canyon);
        walk.StepSeconds(1);
        FollowedQuest.ExpectToGoOn(Errand);

        // Nobody comes back for him, but first he waits for a match.
        CutsceneWalks.Travel(walk, NextField);
        walk.Server.Run(static world =>
        {
            // The matching time is put above the 130 seconds that he waits below, so the wait ends
            // by his cancelling and not by a match that runs out.
            world.Tables.Find<PartyRuleData>(Hunt)!.WaitMatching = 200;
            world.Get<Tickets>().Add(world.Players[0].Character, E_TICKET_TYPE.GENOCIDE_DUNGEON, 1);
        });
        PartyMatchingManager.instance.StartAutoMatch(PartyMatchingManager.PartyMatchTypes.GenocideDungeon, Hunt);
        walk.StepSeconds(130);
        // No message box may call him back during the 130 seconds in the queue. Once the request
        // is cancelled, the way back has 150 seconds to happen.
        Assert.False(walk.Sees(nameof(UI_BMessageBox)));
        PartyMatchingManager.instance.RequestPartyMatchCancel();
        ReturnTo(Canyon, seconds: 150);

        // The conflict is another reason to be away. He is called into it, wins the square and
        // sees the boss enabled, and five minutes on the server then bring it to an end, after
        // which he must return within 60 seconds.
        ConflictWalks.AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, TimeSpan.FromSeconds(30));
        walk.Await(() => walk.Sees("JoinConflict"), "the call", seconds: 20);
        walk.Press("JoinConflict");
        walk.Await(static () => ConflictManager.instance.IsPlayerInConflictArea(), "the square", seconds: 90);
        ConflictWalks.Win(walk);
        walk.Await(static () => ConflictManager.instance.IsConflictBossEnabled, "the boss", seconds: 90);
        walk.Server.Advance(TimeSpan.FromMinutes(5));
        ReturnTo(Canyon, seconds: 60);

        void ExpectToStay()
        {
            walk.StepSeconds(5);
            // Five seconds in the other map must leave him there with no followed quest. Comparing
            // both as one pair shows the two values together when it fails.
            Assert.Equal((NextField, null), (SceneManager.instance.CurrentScene!.SceneID, Quests.UserTargetQuest));
        }

        void ReturnTo(int map, int seconds)
        {
            // The scene number alone is not enough, since it can already be the new one while the
            // client is loading.
            walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map && !ClientLoading.IsLoading, "the way back", seconds);
            walk.AwaitField();
            walk.StepSeconds(1);
            FollowedQuest.ExpectToGoOn(Errand);
        }
    }

    [Fact]
    public void A_chapter_that_begins_as_he_leaves_does_not_call_him_back() => Walk.Run(LeaveAtNewChapter);

    /// <summary>
    /// The next chapter is begun on the server just before he travels, so its news meets him in the
    /// other map. The message box is left unanswered on purpose: after five seconds he must still
    /// be there, and within 130 more he is taken back as somebody who has left the device.
    /// </summary>
    private static void LeaveAtNewChapter()
    {
        const int Canyon = 1003, Chapter = 1030104;
        using var walk = Walk.InField(new() { Level = 28, Map = Canyon }, WalkSetup.Unseen);
        walk.FollowQuest(Chapter);
        walk.Server.Run(static world => world.Get<Quests>().Begin(world.Players[0], Chapter + 1));
        CutsceneWalks.Travel(walk, NextField);
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(5);
        Assert.Equal(NextField, SceneManager.instance.CurrentScene!.SceneID);
        walk.Await(static () => SceneManager.instance.CurrentScene!.SceneID == Canyon, "the way back of who is left there", seconds: 130);
    }

    [Fact]
    public void Who_has_gone_up_to_somebody_stays_there_until_he_can_speak_to_him() => Walk.Run(GoToNpc);

    /// <summary>
    /// Checks that he stands still beside whoever he has gone to, and for how long. The three ways
    /// there are the map's list, the keys and a friend. Standing still is measured by comparing
    /// exact positions, so a single step of his would fail it.
    /// </summary>
    private static void GoToNpc()
    {
        const int Canyon = 1003, Errand = 1030201;
        using var walk = Walk.InField(new() { Level = 28, GearLevel = 28, Map = Canyon }, WalkSetup.Unseen);
        walk.Meet("Aldis", new() { Map = Canyon });
        walk.FollowQuest(Errand);
        var map = FieldMapWalks.OpenMap(walk);
        walk.Press("EtcTab");
        // The row with the lowest IndexAtData is the first of the list, whatever order GetAllBelow
        // returns.
        walk.Press(map.Owner.GetAllBelow<UI_FieldObjectListItem>().MinBy(static row => row.IndexAtData)!.m_ButtonTrace);
        walk.Await(static () => !FieldManager.instance.IsTracing, "the arrival", seconds: 60);
        ExpectToStay();

        // So does who steers up to him.
        walk.Hold(Key.S, 0.2);
        ExpectToStay();

        GoToFriend();
        var place = ExpectToStay();
        // ExpectToStay has already seen him stand for four seconds. The hunt must then move him
        // within five more, so the stay has an end as well as a beginning.
        walk.Await(() => walk.Player.Owner.Position != place, "the hunt to go on", seconds: 5);

        // If the friend fights, he helps at once.
        GoToFriend();
        walk.Step(5);
        // The place is taken after a few steps and before the friend strikes, so that the movement
        // awaited below is the answer to that blow and not the end of his walk.
        place = walk.Player.Owner.Position;
        Assert.True(PlayerController.TryGetCurrent(out var player));
        var enemy = player.API_FindTargetMonster(GameApp.instance.AdjustedPlayerAutoTargetRange)!;
        // One point of damage in the friend's name is enough to make the monster the friend's
        // enemy without killing it. The player has to come within three seconds, sooner than the
        // stay of four seconds checked above would let him.
        walk.Server.Run(world => world.Get<Vitals>().Hurt(world.Players[0].Actor!.Host.Find(enemy.ActorID)!, world.Players[1].Actor!, 1, isShown: true));
        walk.Await(() => walk.Player.Owner.Position != place, "his help", seconds: 3);
        walk.Await(() => enemy.IsDie(), "their enemy's end", seconds: 15);

        void GoToFriend()
        {
            FieldMapWalks.OpenMap(walk);
            walk.Press("UserTab");
            walk.Press(map.Owner.GetAllBelow<UI_FieldObjectListItem>().Single(static row => row.m_TextItemName.Text.Contains("Aldis", StringComparison.Ordinal)).m_ButtonTrace);
            // Tracing must have begun, otherwise the wait for its end on the next line would be
            // over at once and prove nothing.
            Assert.True(FieldManager.instance.IsTracing);
            walk.Await(static () => !FieldManager.instance.IsTracing, "the friend", seconds: 20);
        }

        System.Numerics.Vector3 ExpectToStay()
        {
            // A few steps let him come to rest before his place is recorded. It is returned so
            // that the caller can wait for him to leave it.
            walk.Step(5);
            var place = walk.Player.Owner.Position;
            walk.StepSeconds(4);
            Assert.Equal(place, walk.Player.Owner.Position);
            return place;
        }
    }

    [Fact]
    public void It_waits_on_when_he_does_not_go_where_it_is_after_all() => Walk.Run(StayAbroad);

    /// <summary>
    /// He halts the quest, goes to Far and presses its line there, which asks before it leads him
    /// away. Declining must leave the quest waiting through further travel, and accepting must
    /// bring him to Field with the quest going on.
    /// </summary>
    private static void StayAbroad()
    {
        const int Far = 1003, Healer = 120514;
        using var walk = Walk.InField(new() { Level = 20 }, WalkSetup.Unseen);
        walk.FollowQuest();
        walk.Halt();
        CutsceneWalks.Travel(walk, Far);
        foreach (var answer in (string[])["m_uiButtonCancel", "m_uiButtonOk"])
        {
            walk.Press(StoryPlayer.Line());
            walk.Await<UI_BMessageBox>();
            walk.Press(answer);
            // The accepted answer skips the travel below, because the way to Field has begun and
            // ExpectToBeLed waits for it after the loop. So the declined one has to come first in
            // the list.
            if (answer == "m_uiButtonOk")
                continue;
            CutsceneWalks.Travel(walk, NextField);
            walk.ExpectToWait();
            CutsceneWalks.Travel(walk, Far);
            walk.ExpectToWait();
        }
        ExpectToBeLed();

        // A patrol waits while he is in the town, unless he chooses his quest there.
        walk.Halt();
        var index = 0;
        // Two points, three ahead of him and three behind him along z, make up the patrol. The
        // index is handed on by reference from one call to the next, and each point must be
        // accepted before the path is saved.
        foreach (var z in (float[])[3, -3])
            Assert.True(FieldManager.instance.SetPatrolPosition(walk.Player.Owner.Position + new System.Numerics.Vector3(0, 0, z), ref index));
        UserDataStorage.PatrolPathInformation.SavePatrolPathToFile();
        FieldManager.instance.StartTracingPatrol();
        CutsceneWalks.Travel(walk, NextField);
        TalkWalks.TalkTo(walk, Healer);
        walk.StepSeconds(5);
        CutsceneWalks.Travel(walk, Field);
        // Talking in the town and five seconds there have not ended the patrol: it is on again, or
        // still, when he is back in Field.
        Assert.True(FieldManager.instance.IsPatrol());
        CutsceneWalks.Travel(walk, NextField);
        // Pressing the quest's line in the town takes the patrol's place, so this time he is led
        // to Field without travelling himself.
        walk.Press(StoryPlayer.Line());
        ExpectToBeLed();

        void ExpectToBeLed()
        {
            walk.Await(static () => SceneManager.instance.CurrentScene?.SceneID == Field && !ClientLoading.IsLoading, "the way");
            walk.AwaitField();
            walk.StepSeconds(1);
            FollowedQuest.ExpectToGoOn();
        }
    }

    /// <summary>
    /// Second is made on the server before the walk begins, so that First has somebody to change to
    /// at the end. Between the steps ExpectToWait is called again and again, because each thing
    /// that happens to the halted player could wake the quest.
    /// </summary>
    private static void Wait()
    {
        using var walk = Walk.InField(new() { Name = "First", Level = 9, Story = GatherOre }, WalkSetup.Unseen with { Before = static server => server.Give(new() { Name = "Second" }) });
        var player = new StoryPlayer(walk);
        walk.StepSeconds(1);
        walk.Press(StoryPlayer.Line());
        FollowedQuest.ExpectToGoOn(1010102);
        walk.Halt();
        CutsceneWalks.Travel(walk, NextField);
        walk.ExpectToWait();
        CutsceneWalks.Travel(walk, Field);
        walk.ExpectToWait();

        // Its next step, and the quest after it.
        foreach (var target in (QUEST_TARGET[])[QUEST_TARGET.GET_HARVEST, QUEST_TARGET.KILL_ZONE, QUEST_TARGET.NPC_QUEST_ANSWER])
        {
            var step = StoryPlayer.Step;
            // The server counts 99 of the target, more than one at a time, so that the step ends
            // without play. The targets are listed in the order of the steps, and the wait on the
            // next line would not end if one did not move the step on.
            walk.Server.Run(world => world.Get<Quests>().Count(world.Players[0].Character, target, static _ => true, 99));
            player.Press([], () => StoryPlayer.Step != step && !Quests.ContainQuestEvent());
            walk.ExpectToWait();
        }
        var next = Quests.CurMainQuest!.QuestGroupIndex;
        // The followed group was 1010102, so another number proves that the loop has gone beyond
        // its last step to the next quest. That one is what must go on at the end.
        Assert.NotEqual(1010102, next);

        FieldMapWalks.ClickOnMap(walk, FieldMapWalks.OpenMap(walk), walk.Player.Owner.Position + new System.Numerics.Vector3(0, 0, 4));
        walk.Await(static () => !FieldManager.instance.IsTracing, "the place on the map", seconds: 10);
        walk.ExpectToWait();
        walk.FallAndStandUp();
        walk.ExpectToWait();

        // The device keeps one play type for all characters.
        Choose(walk, "Second");
        // Second leaves the device on automatic play. First must nevertheless come back to manual
        // with his quest waiting, and one press then takes him to automatic play and the next
        // quest.
        while (walk.PressPlayType() != BattlePlayType.Auto) { }
        Choose(walk, "First");
        walk.ExpectToWait();
        walk.PressPlayType();
        FollowedQuest.ExpectToGoOn(next);
    }

    private static void Choose(Walk walk, string character)
    {
        SceneManager.ReturnToCharacters();
        // The window can be there before a character can be chosen, so the select button has to be
        // usable first. The name is pressed before the button, which acts on the selected
        // character.
        var window = walk.Await<UI_CharacterCreate>(static window => window.m_characterInfo.m_btnSelect.IsUsable);
        walk.Press(character);
        walk.Press(window.m_characterInfo.m_btnSelect);
        walk.AwaitField();
        walk.StepSeconds(1);
    }

    /// <summary>
    /// Two visits with opposite choices. First he follows the quest, fights by hand inside, and it
    /// must go on at home. Then he halts it, fights automatically inside, and it must still wait at
    /// home until he presses the button.
    /// </summary>
    private static void VisitContest(string contest)
    {
        var course = ContestCourse.All[contest];
        using var walk = Walk.InField(new() { Level = 22 }, WalkSetup.Unseen);
        walk.FollowQuest();
        Enter(fightsByHand: true);
        // The siege and the dungeon are left through the exit popup. The other contests end on the
        // server by running out of time, so both ways home are covered.
        if (contest is "siege" or "dungeon")
            Leave();
        else
            walk.Server.Run(static world => ((TimedRun)world.Players[0].Actor!.Host.Rules).End(RunEnd.TimeOut));
        GoHome();
        FollowedQuest.ExpectToGoOn();

        course.WhileAway(walk);
        walk.Halt();
        Enter(fightsByHand: false);
        Leave();
        GoHome();
        walk.ExpectToWait();
        walk.PressPlayType();
        FollowedQuest.ExpectToGoOn();

        void Enter(bool fightsByHand)
        {
            if (course.Ticket != E_TICKET_TYPE.NONE)
                walk.Server.Run(world => world.Get<Tickets>().Add(world.Players[0].Character, course.Ticket, 1));
            course.Ask(walk);
            // The fight begins with the first phase of the course that is NORMAL or has _PLAY in
            // its name. Pressing the play type before it would not be a choice made in the fight.
            walk.Await(() => ContestCourse.HasCome(walk, course.Phases.First(static phase => phase == FIELD_STATE.NORMAL || $"{phase}".Contains("_PLAY", StringComparison.Ordinal))), "the fight");
            walk.Await(() => walk.Sees("UI_PlayButtonSystem"), "the play screen");
            walk.StepSeconds(1);
            // This reads as (pressed == Manual) != fightsByHand. With true it presses until manual
            // comes, with false it stops at the first play type that is not manual.
            while (walk.PressPlayType() == BattlePlayType.Manual != fightsByHand) { }
            walk.StepSeconds(1);
        }

        void Leave()
        {
            walk.Press(Key.Escape);
            walk.Press("UI_Exit_Popup/Leave");
        }

        void GoHome()
        {
            ContestCourse.GoHome(walk, course.Home);
            // Pages that the way home has left open are closed, so that the checks and the button
            // work on the play screen.
            UIManager.instance.PageController.BackToFirst();
        }
    }
}
