using System.Numerics;
using Engine;
using Server;
using Tests.Presentation;
using static Brask.UI.UI_PlayButtonSystem;

namespace Tests.Features;

public class QuestWalks
{
    private const int TalkToElder = 101010101, CatchEmbers = 101010102, GatherOre = 101010201, GrowForTheDrake = 101010602, AnyBubble = 610001;
    private const int Errand = 1010201, TimedHunt = 1010202, RepeatedHunt = 1010351, Daily = 1010701, OtherDaily = 1040707, DungeonDaily = 1040710, Slime = 120101, Ember = 120102;

    [Fact]
    public void A_new_character_plays_the_first_quest_from_the_tracker() => Walk.Run(FirstQuest);

    [Fact]
    public void The_tracker_recommends_counts_down_repeats_and_hands_in() => Walk.Run(TrackerLines);

    [Fact]
    public void A_double_click_on_the_quest_recommended_for_the_next_ticket_follows_it() => Walk.Run(OnlyRecommended);

    [Fact]
    public void A_tap_on_a_step_that_is_only_watched_follows_the_next() => Walk.Run(WatchedStep);

    [Fact]
    public void Who_has_to_reach_a_level_is_pointed_to_another_quest() => Walk.Run(NextLevel);

    [Fact]
    public void The_events_of_quests_drain_in_whatever_order_they_fall() => Walk.Run(Sequences);

    [Fact]
    public void An_apprentice_is_escorted() => Walk.Run(Escort);

    [Fact]
    public void Quests_lead_to_other_modes_of_play() => Walk.Run(Outings);

    [Fact]
    public void Goals_lead_to_their_places() => Walk.Run(QuestShortcuts);

    [Fact]
    public void A_followed_quest_goes_on_after_a_step_by_hand_and_a_new_login() => Walk.Run(InterruptedQuest);

    [Fact]
    public void On_a_slow_line_an_npc_does_not_begin_again_after_the_answer() => Walk.Run(AnsweredTalk);

    private static QuestManager Manager => QuestManager.instance;

    private static void AnsweredTalk()
    {
        using var walk = Walk.InField(new() { Story = 0 }, WalkSetup.Unseen);
        new StoryPlayer(walk).PlayUntil(() => walk.Sees(nameof(UI_Quest_RewardView)));

        // Who has fallen meanwhile, and answers from where he has stood up, is soon asked again.
        var place = walk.Server.Run(static world => world.Players[0].Actor!.Position);
        MoveTo(new(0, 0, 99));
        walk.Press("UI_Quest_RewardView/Accept");
        walk.Await(static () => !Manager.IsRewardOrOfferShown);
        MoveTo(place);
        new StoryPlayer(walk).PlayUntil(() => walk.Sees(nameof(UI_Quest_RewardView)));
        var step = Manager.GetAcceptedQuestProcess(TalkToElder)!;
        var elder = QuestOffer.FindNpc(step)!;
        QuestOffer.Accept(step, elder);
        Assert.False(Manager.TalkToNpcObject(elder, step));
        walk.Await(() => step.IsComplete);
        Assert.False(Manager.TalkToNpcObject(elder, null), "A greeting would come before what he has to say.");

        void MoveTo(Pos3D next) => walk.Server.Run(world => world.Players[0].Actor!.Position = next);
    }

    private static void FirstQuest()
    {
        using var walk = Walk.InField(new() { Story = 0 });
        var player = new StoryPlayer(walk);
        // The call takes the place of the quests' panel before that is seen.
        walk.Await<UI_QuestStart>();
        walk.Await(static () => Manager.UIQuestPartyList!.IsLive || EventSayManager.instance.IsShowMiniSay());
        Assert.False(Manager.UIQuestPartyList!.IsLive);
        walk.StepSeconds(1.5);
        walk.Keep("Called");

        // Whoever decides later stands still until he does.
        player.PlayUntil(() => walk.Sees(nameof(UI_Quest_RewardView)));
        walk.Press("UI_Quest_RewardView/Later");
        // The next quest that is done is none that he has handed in.
        Assert.False(ReplyIntents.Take(new SC_QuestComplete()).IsValid);
        Assert.Equal(BattlePlayType.Manual, UserDataStorage.BattleInfo.PlayType.Value);

        // So he does after a lesson.
        TutorialManager.instance.StopQuest();
        TutorialManager.instance.RestoreQuest();
        walk.StepSeconds(3);
        Assert.False(Manager.UserTargetQuest is not null || walk.Sees(nameof(UI_Quest_TalkMax)) || walk.Sees(nameof(UI_Quest_RewardView)));
        player.PlayUntil(() => StoryPlayer.Step == CatchEmbers && !Manager.ContainQuestEvent());

        walk.Press(StoryPlayer.Line());
        walk.StepSeconds(3.5);
        Assert.True(Manager.UserTargetQuest is null && StoryPlayer.Line().m_Arrow.Owner.Active);
        walk.Keep("Stopped");
        walk.Press(StoryPlayer.Line());
        walk.Await(() => Manager.GetAcceptedQuestProcess(CatchEmbers)!.ProgressCount >= 2);
        walk.StepSeconds(0.4);
        walk.Keep("Fight");
        Assert.Contains($"({Manager.GetAcceptedQuestProcess(CatchEmbers)!.ProgressCount}/", StoryPlayer.Line().m_questProcessText.Text, StringComparison.Ordinal);

        // The player looks round the shop while his character finishes the quest. What that brings waits for him.
        walk.Open<UI_Shop>(ShortcutMenuItems.Shop);
        player.PlayUntil(() => Manager.CurQuestEvent?.QuestIndex == CatchEmbers);
        walk.StepSeconds(10);
        Assert.False(walk.Sees(nameof(UI_Quest_Reward_Edit)));
        walk.Press(Key.Escape);
        player.PlayUntil(() => walk.Sees(nameof(UI_Quest_Reward_Edit)));
        walk.StepSeconds(1.5);
        walk.Keep("Reward");

        // A link of what he gets leads to a page, and the back key from there to the reward.
        UserDataStorage.LinkToContentsInfo.Value.Call(ContentsLinks.SHOPGOLD, null, -1, NoUseFirstTouch: true);
        walk.Await<UI_Shop>();
        walk.StepSeconds(0.5);
        UI_RewardPopupUtility.ShowPopup(DungeonLooks.ItemOf(110110), 0, true, null);
        walk.Step(2);
        Assert.True(walk.Sees(nameof(UI_RewardPopup)), "What the shop has is explained behind it.");
        walk.Press(Key.Escape);
        walk.Press(Key.Enter);
        walk.Press(Key.Escape);
        walk.Await(static () => UIManager.instance.PageController.PageCount == 1);
        walk.StepSeconds(0.5);
        Assert.True(walk.Sees(nameof(UI_Quest_Reward_Edit)), "Nobody has seen it in the shop.");

        // A slime strikes him down meanwhile. He reads on, and stands up after that.
        walk.Server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, world.Players[0].Actor!, uint.MaxValue, isShown: false));
        walk.Await<UI_GameResult_Popup>();
        walk.Press("Ok");
        Assert.False(walk.Sees(nameof(UI_Quest_Reward_Edit)));
        player.PlayUntil(() => Manager.GetAcceptedQuestProcess(GatherOre)!.ProgressCount == 1);
        walk.Keep("Gathering");
    }

    private static void InterruptedQuest()
    {
        using var walk = Walk.InField(new() { Level = 6 }, WalkSetup.Unseen);
        walk.FollowQuest();
        walk.StepSeconds(1);
        walk.Hold(Key.S, () => walk.Await(static () => Manager.UserTargetQuest is null, "his own way", seconds: 1));
        walk.Await(static () => Manager.UserTargetQuest is not null, "the way back to his quest", seconds: 7);
        var controller = (PlayerController)walk.Player.Controllers.BController;
        controller.GoTo(walk.Player.Owner.Position + new Vector3(0, 0, -3));
        walk.Await(() => !controller.IsWalkingToClick, "the end of his way", seconds: 3);
        walk.Await(static () => Manager.UserTargetQuest is not null, "the way back to his quest", seconds: 7);

        // After the next login he goes on by himself. In manual play his quest waits for the button, also over a login.
        ComeAgain();
        FollowedQuest.ExpectToGoOn();
        walk.Halt();
        ComeAgain();
        Assert.Equal((null, BattlePlayType.Manual), (Manager.UserTargetQuest, UserDataStorage.BattleInfo.PlayType.Value));
        walk.PressPlayType();
        FollowedQuest.ExpectToGoOn();
        ComeAgain();
        FollowedQuest.ExpectToGoOn();
        walk.Hold(Key.S, 0.5);
        walk.Await(static () => Manager.UserTargetQuest is not null, "the way back to his quest", seconds: 7);

        // Who does not want it any more presses it, and hunts.
        walk.Press(StoryPlayer.Line());
        walk.Hold(Key.S, 0.5);
        walk.StepSeconds(0.5);
        Assert.Equal((null, BattlePlayType.AutoNormalAttack), (Manager.UserTargetQuest, UserDataStorage.BattleInfo.PlayType.Value));

        // A double click is one press. Nor does the button bring it back, whatever waited for it before.
        walk.Press(StoryPlayer.Line());
        walk.Click(Input.Mouse);
        FollowedQuest.ExpectToGoOn();
        walk.Halt();
        walk.Press(StoryPlayer.Line());
        FollowedQuest.ExpectToGoOn();
        walk.Press(StoryPlayer.Line());
        walk.Halt();
        walk.PressPlayType();
        walk.StepSeconds(0.5);
        Assert.Null(Manager.UserTargetQuest);

        // What begins while he stands waits for the button, too.
        walk.Halt();
        walk.Server.Run(static world => world.Get<Quests>().Begin(world.Players[0], RepeatedHunt));
        walk.Await(static () => Manager.IsActiveQuestGroup(RepeatedHunt));
        walk.StepSeconds(0.5);
        Assert.Equal((null, BattlePlayType.Manual), (Manager.UserTargetQuest, UserDataStorage.BattleInfo.PlayType.Value));
        walk.PressPlayType();
        FollowedQuest.ExpectToGoOn(RepeatedHunt);

        // He has it repeated, and is called away before he has handed it in, or taken it again.
        walk.Press(StoryPlayer.Line().m_autoRepeat);
        walk.Click(Input.Mouse);
        foreach (var isOver in (Func<bool>[])[static () => Manager.CurRepeatableQuest!.IsReadyToHandIn(), static () => Manager.CurRepeatableQuest is null])
        {
            Kill(walk, 99);
            walk.Await(isOver, "the end of the hunt", seconds: 30);
            CutsceneWalks.Travel(walk, 1002);
            CutsceneWalks.Travel(walk, 1001);
            walk.Await(static () => Manager.UserTargetQuest?.QuestGroupIndex == RepeatedHunt, "the next hunt", seconds: 20);
        }

        // The last ticket ends that. If nobody reads it, he soon fights on.
        walk.Server.Run(static world => world.Get<Tickets>().Add(world.Players[0].Character, E_TICKET_TYPE.QUEST, -Manager.OwnQuestTicketCount));
        Kill(walk, 99);
        var news = walk.Await<UI_BMessageBox>(seconds: 30);
        walk.Await(() => !news.Exists(), "the end of the news", seconds: 12);

        void ComeAgain()
        {
            SceneManager.ReturnToCharacters();
            walk.Press(walk.Await<UI_CharacterCreate>(static window => window.m_characterInfo.m_btnSelect.IsUsable).m_characterInfo.m_btnSelect);
            walk.AwaitField();
            walk.StepSeconds(1);
        }
    }

    private static void TrackerLines()
    {
        using var walk = Walk.InField(new() { Level = 6, Story = 103010102 });
        walk.StepSeconds(4);
        Assert.True(StoryPlayer.Line().IsHardMainQuest);
        walk.Keep("TooWeak");

        // A bubble leaves the ground free, and a press that comes too late for it is not meant for the line in its place.
        EventSayManager.instance.ShowEventSay(AnyBubble);
        walk.StepSeconds(1);
        walk.Click(new Vector2(790, 430));
        Assert.True(PlayerController.TryGetCurrent(out var player) && player.IsWalkingToClick);
        walk.Await(static () => !EventSayManager.instance.IsShowEventSay);
        var line = Box.Of(StoryPlayer.Line().Owner);
        walk.Click(line.ToScreen(line.Rect.Center));
        walk.StepSeconds(0.3);
        Assert.False(walk.Sees(nameof(UI_BMessageBox)));
        walk.Press(StoryPlayer.Line());
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonCancel);

        // Also from manual play a tap on the recommended quest has him go and fight.
        walk.Halt();
        var recommended = Manager.RecommendQuest!;
        walk.Press(walk.Find("m_recommendQuestBtn").Parent!);
        walk.Await(() => Manager.UserTargetQuest?.QuestGroupData == recommended);
        FollowedQuest.ExpectToGoOn(recommended.QuestGroupIndex);
        Assert.False(IndicatorManager.QuestIndicatorInformation.CanAcceptDailyQuest);
        Manager.CancelQuest(Manager.UserTargetQuest);
        walk.Await(() => !Manager.IsAcceptedQuestGroup(recommended.QuestGroupIndex) && !Manager.ContainQuestEvent());
        Assert.True(IndicatorManager.QuestIndicatorInformation.CanAcceptDailyQuest);

        // A quest that he wants to replace is already gone on the server. The next one that he gives up stays given up.
        Accept(Errand);
        walk.Server.Run(static world => world.Players[0].Character.State<QuestLog>().Held.RemoveAll(static held => held.Group == Errand));
        Manager.OnClickAcceptNewQuest(QuestGroupDataTable.instance.Get(TimedHunt)!, null);
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.Await(static () => Manager.CurSubQuest is null);
        Accept(Daily);
        Manager.CancelQuest(Manager.CurDailyQuest);
        walk.Await(static () => Manager.CurDailyQuest is null);
        walk.StepSeconds(0.5);
        Assert.Equal((null, null), (Manager.CurSubQuest, Manager.CurDailyQuest));

        Accept(TimedHunt);
        walk.Frame = 1;
        walk.Await(() => Manager.CurSubQuest!.RemainTime < 29);
        walk.Frame = 0.05;
        walk.Keep("Hurry");

        // All lines are made anew, and the arrow invites again. News of the tickets leaves it.
        Manager.SendQuestInfo();
        walk.StepSeconds(4);
        walk.Server.Run(static world => world.Get<Tickets>().Send(world.Players[0], E_TICKET_TYPE.QUEST));
        walk.Step(3);
        Assert.True(StoryPlayer.Line(1).m_Arrow.Owner.Active);

        // Who hands it in while another enemy still strikes him need not wait for the end of that fight.
        walk.Player.Controllers.AggroController.AddEnemyHistory(MonsterManager.instance.MonstersByFieldObjectID.Values.First(static monster => !monster.IsDie()));
        Kill(walk, 3);
        walk.Await(() => Manager.CurSubQuest!.IsReadyToHandIn());
        walk.Keep("Done");
        walk.Press(StoryPlayer.Line(1));
        walk.Await<UI_Quest_Reward_Edit>(seconds: 7);

        // A fight with another player hides the reward, and a click is meant for the ground again.
        Manager.Pause(QuestManager.QuestLockType.BattleState);
        walk.StepSeconds(1);
        Assert.False(walk.Sees(nameof(UI_Quest_Reward_Edit)) || GameApp.instance.OpeningQueue.HasJustRead);
        Manager.Resume(QuestManager.QuestLockType.BattleState);
        walk.Press("Ok");
        walk.Await(() => Manager.IsCompletedQuestGroup(TimedHunt) && !Manager.ContainQuestEvent());

        // A daily that is repeated hands itself in, and its reward waits for the end of the fight.
        Accept(Daily);
        Manager.SelectAndRepeatDailyQuest();
        walk.Player.Controllers.AggroController.AddEnemyHistory(MonsterManager.instance.MonstersByFieldObjectID.Values.First(static monster => !monster.IsDie()));
        walk.Server.Run(static world => world.Raise(new Deed(world.Players[0].Character, DeedKind.Killed, Ember, 4)));
        walk.StepSeconds(3);
        Assert.Equal((true, QuestManager.QuestEventState.None), (Manager.ContainQuestEvent(), Manager.CurQuestEventState));
        Manager.CancelAutoRepeat();
        walk.Await<UI_Quest_Reward_Edit>(seconds: 12);
        walk.Press("Ok");
        walk.Await(() => !Manager.ContainQuestEvent());

        // One that cannot be taken again, as when its festival is over, ends the repetition. Others are recommended in its place.
        Accept(RepeatedHunt);
        walk.Press(StoryPlayer.Line(1).m_autoRepeat);
        SetDailyLimit(1);
        new StoryPlayer(walk).PlayUntil(static () => Manager.AutoRepeatQuestGroupIndex == 0);
        walk.StepSeconds(1);
        Assert.NotNull(Manager.RecommendQuest);
        SetDailyLimit(0);

        walk.Server.Run(world => world.Get<Tickets>().Add(world.Players[0].Character, E_TICKET_TYPE.QUEST, -7));
        Accept(RepeatedHunt);
        walk.Press(StoryPlayer.Line(1).m_autoRepeat);
        walk.Keep("Repeating");
        new StoryPlayer(walk).PlayUntil(() => Manager.AutoRepeatQuestGroupIndex == 0);
        Assert.Equal((0, null), (Manager.OwnQuestTicketCount, Manager.CurRepeatableQuest));

        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        Manager.UIQuestPartyList!.UpdateGenocideDungeonInfo();
        walk.StepSeconds(1);
        walk.Keep("ScorePanel");

        // The story begins its next part elsewhere, and does not take him away from what he has chosen.
        Manager.OnClickAcceptNewQuest(recommended, () => Manager.FollowOnceAccepted(recommended.QuestGroupIndex));
        walk.Await(() => Manager.UserTargetQuest?.QuestGroupData == recommended);
        var story = Manager.CurMainQuest;
        walk.Server.Run(static world =>
        {
            foreach (var target in (QUEST_TARGET[])[QUEST_TARGET.NPC_QUEST_ANSWER, QUEST_TARGET.KILL_MAP])
                world.Get<Quests>().Count(world.Players[0].Character, target, static _ => true, 99);
        });
        new StoryPlayer(walk).PlayUntil(() => Manager.CurMainQuest != story && !Manager.ContainQuestEvent());
        FollowedQuest.ExpectToGoOn(recommended.QuestGroupIndex);

        void SetDailyLimit(int limit) => walk.Server.Run(world => world.Tables.Find<QuestGroupData>(RepeatedHunt)!.QuestRepeatLimit = limit);

        void Accept(int group)
        {
            Manager.OnClickAcceptNewQuest(QuestGroupDataTable.instance.Get(group)!, null);
            walk.Await(() => Manager.IsActiveQuestGroup(group));
            Manager.ForgetUserTargetQuest();
            UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
            walk.Await(() => !Manager.ContainQuestEvent());
        }
    }

    private static void OnlyRecommended()
    {
        using var walk = Walk.InField(new() { Level = 30, Map = 3001 }, WalkSetup.Unseen with { Before = static server => server.Run(DoAll) });
        Assert.Null(Manager.RecommendQuest);
        walk.Frame = 1;
        walk.Await(static () => Manager.OwnQuestTicketCount > 0, "the next ticket", seconds: 601);
        walk.Frame = 1 / 30.0;
        walk.Press(walk.Find("m_recommendQuestBtn").Parent!);
        walk.Click(Input.Mouse);
        walk.StepSeconds(1);
        Assert.NotNull(Manager.UserTargetQuest);
    }

    /// <summary>Nothing is left but what costs tickets, and they are used up.</summary>
    private static void DoAll(global::Server.World world)
    {
        var hero = world.Accounts.FindCharacter("Tester")!;
        var (log, quests) = (hero.State<QuestLog>(), world.Tables.Rows<QuestGroupData>());
        log.Completed.UnionWith(quests.Where(static row => row.IsDoneOnce).Select(static row => row.QuestGroupIndex));
        log.Today = new() { Day = world.Clock.Day, Received = 1 };
        foreach (var daily in quests.Where(static row => row.IsDaily))
            log.Today.Completions[daily.QuestGroupIndex] = 1;
        world.Get<Tickets>().Add(hero, E_TICKET_TYPE.QUEST, -10);
    }

    private static void WatchedStep()
    {
        const int WatchTheFire = 103010804;
        using var walk = Walk.InField(new() { Level = 30, Map = 1003, Story = WatchTheFire }, WalkSetup.Unseen);
        walk.Press(StoryPlayer.Line());
        walk.Click(Input.Mouse);
        walk.Await(static () => StoryPlayer.Step > WatchTheFire);
        Assert.Equal(Manager.CurMainQuest, Manager.UserTargetQuest);
    }

    private static void NextLevel()
    {
        using var walk = Walk.InField(new() { Level = 8, Story = GrowForTheDrake }, WalkSetup.Unseen);
        walk.StepSeconds(4);
        var recommended = walk.Find("m_recommendQuestBtn").GetAbove<UI_PlayQuestListItem>()!;
        Assert.Equal((false, true), (StoryPlayer.Line().m_Arrow.Owner.Active, recommended.m_Arrow.Owner.Active));
        walk.Press(recommended);
        walk.Await(static () => Manager.UserTargetQuest is { QuestType: QUEST_TYPE.SUB });
    }

    private static void Sequences()
    {
        using var walk = Walk.InField(new() { Story = TalkToElder }, WalkSetup.Unseen);
        var player = new StoryPlayer(walk);
        walk.Frame = 0.1;

        // A whole group ends in one frame, in the middle of a fight, and a tutorial follows its level-up.
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
        Configuration.UseAutoPlayByQuestTracking = false;
        TutorialManager.instance.OnPlayerLevelup.Add(static levelUp => levelUp.Cancel = false);
        Manager.Pause(QuestManager.QuestLockType.BattleState);
        Finish(QUEST_TARGET.NPC_QUEST_ANSWER);
        Kill(walk, 4);
        Finish(QUEST_TARGET.NPC_QUEST_ANSWER);
        walk.StepSeconds(3);
        Manager.Resume(QuestManager.QuestLockType.BattleState);
        Manager.ForgetUserTargetQuest();
        walk.Await(() => Manager.CurQuestEventState == QuestManager.QuestEventState.WaitTutorial);
        TutorialManager.instance.OnTutorialsCompleted.Do();

        // Another fight begins and ends while the reward is shown.
        walk.Await(() => walk.Sees(nameof(UI_Quest_Reward_Edit)));
        Manager.Pause(QuestManager.QuestLockType.BattleState);
        Manager.Resume(QuestManager.QuestLockType.BattleState);

        // He rises while he reads it, and then twice before the quest's end is over, the second time while the first is shown.
        List<int> levels = [];
        TutorialManager.instance.OnPlayerLevelup.Add(levelUp =>
        {
            levels.Add(levelUp.Level);
            levelUp.Cancel = true;
        });
        Rise(7);
        walk.Press("Ok");
        walk.Await(() => Manager.CurQuestEventState == QuestManager.QuestEventState.CompletePlayQuestUIEvent);
        Assert.False(IndicatorManager.PetIndicatorInformation.IsContentLimited);
        Rise(8);
        walk.Await(() => levels.Count == 1);
        Rise(9);
        player.PlayUntil(() => !Manager.ContainQuestEvent());
        Assert.Equal([8, 9], levels);
        Assert.Equal(GatherOre, StoryPlayer.Step);

        // The server goes down between a step's end and its talk.
        Manager.ForgetUserTargetQuest();
        Finish(QUEST_TARGET.GET_HARVEST);
        walk.Await(Manager.ContainQuestEvent);
        var before = Manager.CurMainQuest;
        walk.StopServer();
        walk.StartServer();
        walk.Await(() => Manager.CurMainQuest != before);
        Assert.Equal(GatherOre + 1, StoryPlayer.Step);
        Assert.True(MapMarkers.FindQuestTarget(Manager.CurMainQuest!.GetCurQuestProcess()!, CharacterManager.instance.Player!).Exists());

        // Who travels on before he is shown his new level does not wait for that for ever.
        Finish(QUEST_TARGET.KILL_ZONE);
        Rise(10);
        walk.Await(() => Manager.ContainQuestCompleteEvent() && CharacterManager.instance.PendingLevelUpEffect);
        CutsceneWalks.Travel(walk, 1002);
        Assert.False(CharacterManager.instance.PendingLevelUpEffect);

        void Finish(QUEST_TARGET type) => walk.Server.Run(world => world.Get<Quests>().Count(world.Players[0].Character, type, _ => true, 99));

        void Rise(int level) => walk.Server.Run(world => world.Get<Levels>().SetLevel(world.Players[0].Character, level));
    }

    private static void Escort()
    {
        using var walk = Walk.InField(new() { Level = 7, Map = 1003, Position = new(9, 0, -4), Story = 103010501 });

        // Who plays by hand looks for him.
        walk.Await(static () => BotManager.instance.BotList.Count == 1, "the apprentice in front of the shrine", seconds: 5);
        walk.Press(walk.Await<UI_PlayQuestListItem>(static line => line.IsLive));

        // He grows strong enough while he reads the warning.
        var warning = walk.Await<UI_Quest_RewardView>();
        walk.Server.Run(world => world.Get<Levels>().SetLevel(world.Players[0].Character, 8));
        walk.Await(() => warning.m_btnEasy.Active);
        walk.Press("Accept");
        walk.StepSeconds(6);
        walk.Keep("OnTheRoad");
        Assert.Single(BotManager.instance.BotList, static bot => bot.IsPlayerCompanion);
        walk.Await(() => StoryPlayer.Step == 103010504, seconds: 60);
        walk.Keep("Arrived");

        // Who plays by hand hears the end of it, too, also if he has left before.
        walk.Halt();
        CutsceneWalks.Travel(walk, 1002);
        walk.Await(() => StoryPlayer.Step > 103010504, seconds: 10);
    }

    private static void Outings()
    {
        using var walk = Walk.InField(new() { Level = 29, Map = 3001 });
        Begin(1040204);
        walk.Await<UI_Infiltration>();
        Return("Infiltration");
        Begin(1040206);
        walk.Await<UI_SpecialDungeon_Daily>();
        Return("WeekdayDungeons");
        Begin(1040207);
        walk.StepSeconds(1);
        walk.Press(StoryPlayer.Line());
        walk.Await<UI_QuestPage>();
        Return("QuestBook");
        // As after the change to a character who has not been there yet.
        UserDataStorage.ArenaPvpInfo.ForgetRecord();
        PartyMatchingManager.instance.StartAutoMatch(PartyMatchingManager.PartyMatchTypes.GenocideDungeon, 7601);
        Begin(1040205);
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.StepSeconds(0.5);
        walk.Confirm(TextEnum.MESSAGE_SceneManager_13);
        walk.Await<UI_Arena>();
        Return("Arena");

        // The work of a whole dungeon is not given up for another quest.
        walk.Server.Run(world =>
        {
            world.Get<Quests>().Begin(world.Players[0], DungeonDaily);
            world.Get<Quests>().Count(world.Players[0].Character, QUEST_TARGET.CLEAR_DUNGEON, _ => true);
        });
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonCancel);
        walk.Await(() => Manager.CurDailyQuest!.IsReadyToHandIn() && !Manager.ContainQuestEvent());
        Manager.OnClickAcceptNewQuest(QuestGroupDataTable.instance.Get(OtherDaily)!, null);
        walk.Keep("HandInFirst");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);

        // Tickets finish them all at once, so nothing is left to repeat. The gauge shows what that has brought.
        Manager.AutoRepeat = QuestManager.AutoRepeatState.dailyQuest;
        walk.Server.Run(static world => world.Get<Tickets>().Add(world.Players[0].Character, E_TICKET_TYPE.DAILY_QUEST_CLAER, 9));
        PacketFlow.Send_CS_DailyQuestClear();
        Assert.NotEqual("0.00%", walk.Await<UI_Quest_Reward_Edit>().m_expPercent.Text);
        Assert.Equal(QuestManager.AutoRepeatState.none, Manager.AutoRepeat);

        // A quest that leads him elsewhere waits for his answer, but no longer than there is a matching to lose.
        const int Elsewhere = 1003;
        PartyMatchingManager.instance.StartAutoMatch(PartyMatchingManager.PartyMatchTypes.GenocideDungeon, 7601);
        walk.StepSeconds(1);
        SceneManager.instance.AskToMoveScene(SceneDataTable.instance.Get(Elsewhere), new(), static _ => { }, autoMoveTime: 1, checkSameScene: true);
        walk.StepSeconds(5);
        Assert.Equal(3001, SceneManager.instance.CurrentScene!.SceneID);
        PartyMatchingManager.instance.RequestPartyMatchCancel();
        walk.Await(static () => SceneManager.instance.CurrentScene?.SceneID == Elsewhere, "the other field");

        // Who accepts a quest follows it at once, unless it only asks for other quests.
        void Begin(int group) => walk.Server.Run(world => world.Get<Quests>().Begin(world.Players[0], group));

        void Return(string picture)
        {
            walk.StepSeconds(1);
            walk.Keep(picture);
            walk.Press(Key.Escape);
            walk.Await(() => UIManager.instance.PageController.PageCount == 1 && Manager.UserTargetQuest is null);
        }
    }

    private static void QuestShortcuts()
    {
        using var walk = Walk.InField(new() { Level = 10, Story = CatchEmbers });
        var pages = UIManager.instance.PageController;
        Go(CONTENTS_ACTION.GET_GOLD);
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        Go(CONTENTS_ACTION.GET_CONSUME_ITEM);
        Go(CONTENTS_ACTION.KILL_MOB, map: 2001, zone: 1);
        Assert.False(walk.Sees(nameof(UI_BMessageBox)));

        Go(CONTENTS_ACTION.CLEAR_DAILY_QUEST);
        Assert.True(walk.Await<UI_QuestBoard_Daily>().IsLive);
        Go(CONTENTS_ACTION.CLEAR_MAIN_QUEST);
        Assert.Equal((1, Manager.CurMainQuest), (pages.PageCount, Manager.UserTargetQuest));
        Manager.ForgetUserTargetQuest();

        Go(CONTENTS_ACTION.KILL_MOB, map: 1003, zone: 3);
        walk.Keep("Question");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == 1003 && !ClientLoading.IsLoading && walk.Sees(nameof(UI_FieldMap_Popup)));
        walk.StepSeconds(2);
        walk.Keep("Zones");

        void Go(CONTENTS_ACTION goal, int map = 0, int zone = 0)
        {
            UtilCode.ExcuteShortcut(goal, [], [zone], map);
            walk.StepSeconds(0.5);
        }
    }

    private static void Kill(Walk walk, int slimes) =>
        walk.Server.Run(world => world.Raise(new Deed(world.Players[0].Character, DeedKind.Killed, Slime, slimes)));
}
