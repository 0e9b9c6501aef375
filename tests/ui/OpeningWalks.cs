/*
 * Plays whole scenes of the game against a test server to check which windows, talks and news open
 * by themselves, in what order, and what makes them step aside or close. Each fact hands a static
 * method to Walk.Run; that method starts a Walk in a field, causes events on the server through
 * walk.Server.Run, and waits with Await, whose time limits are part of what is tested. A
 * walk.Watch delegate observes the frames in between, for states that a check at the end would
 * miss. Strike starts and ends fights, while BattleInfo.PlayType decides whether the hero acts by
 * himself.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Server;
using Tests.Features;
using Tests.Server;
using static Tests.PartySteps;

namespace Tests;

/// <summary>What opens by itself, all at the same moment.</summary>
public class OpeningWalks
{
    /// <summary>
    /// Stand in for a number in the distance argument of StruckBeforeTalk, which must test for them
    /// before it parses.
    /// </summary>
    private const string Endless = "endless", TurnedAway = "turned away";
    private const int LastKillOfQuest = 101010304, RareGear = 441005, Ring = 187402, Forge = 4101, Border = 3001, WolvesOnTheRoad = 104010103;

    /// <summary>The message box is the invitation, which has a time limit and so comes at once, and later the words beside the offer.</summary>
    private static readonly string[] Expected =
    [
        nameof(UI_BMessageBox), nameof(UI_GameResult_Popup), nameof(UI_UniqueRewardItem_Popup), nameof(UI_AchieveAlarm), nameof(UI_StatusGrowth), nameof(UI_Quest_Reward_Edit),
        nameof(UI_QuestStart), nameof(UI_Alarm_GetSpecializeSkill), nameof(UI_Conditional_Package), nameof(UI_Quest_TalkMax),
    ];

    [Fact]
    public void What_comes_at_once_is_seen_in_turn_and_nothing_is_left() => Walk.Run(AllAtOnce);

    [Fact]
    public void A_dungeons_result_has_the_screen_for_itself() => Walk.Run(DungeonResult);

    [Fact]
    public void What_comes_to_wait_for_the_player_is_said_once() => Walk.Run(Reminded);

    [Fact]
    public void News_that_nobody_touches_closes_and_a_late_press_on_it_leads_nowhere() => Walk.Run(LeftOpen);

    [Fact]
    public void Words_and_results_wait_until_nothing_strikes_the_hero() => Walk.Run(FightFirst);

    [Fact]
    public void The_players_own_window_makes_room_when_he_falls_and_comes_back() => Walk.Run(FallBehindWindow);

    [Fact]
    public void Automatic_play_leaves_a_question_open_and_only_the_players_own_hand_moves_it_aside() => Walk.Run(Question);

    [Theory]
    [InlineData("own")]
    [InlineData("news")]
    [InlineData("call")]
    public void A_quest_goes_on_without_an_answer_and_the_question_waits_for_the_player(string kind) => Walk.Run(LeftQuestion, kind);

    [Fact]
    public void An_answer_that_comes_late_into_a_fight_stays() => Walk.Run(LateAnswer);

    [Fact]
    public void Nothing_opens_behind_the_loading_screen() => Walk.Run(Loading);

    [Theory]
    [InlineData("1040204")]
    [InlineData("1040206")]
    [InlineData("1040207")]
    public void A_page_that_automatic_play_has_opened_makes_room_for_a_fight(string quest) => Walk.Run(AskedInFight, quest);

    private static void Loading()
    {
        const int SecondField = 1003, MissionWithTalk = 311109;
        using var walk = Walk.InField(new() { Level = 12 }, WalkSetup.Unseen);
        AchieveManager.instance.FireCharacterTitleAlarm("Menu_Mission", "Title");
        walk.Step();
        // Its text differs from the later "Alert", so the watch can tell an alert left over from
        // the first field from the one added during loading.
        UI_SystemMessage_Alert.Tell("Of the first field", 2);
        SceneManager.instance.GoToScene(SecondField, E_FIELD_JOIN_TYPE.REALM);
        walk.Await(static () => IsLoading, "the loading screen");
        // Raised again while the loading screen is up, together with a mission's talk and an
        // alert: three kinds of news that must hold back until it has gone.
        AchieveManager.instance.FireCharacterTitleAlarm("Menu_Mission", "Title");
        MissionManager.instance.OnMissionActive(MissionWithTalk);
        GameApp.instance.OpeningQueue.AddBanner<UI_SystemMessage_Alert>(static () => UI_SystemMessage_Alert.Tell("Alert", 2));

        Dictionary<string, Func<bool>> news = new()
        {
            ["alarm"] = static () => UIManager.instance.uiAchieveAlarm is var alarm && alarm.Exists() && alarm.IsShown,
            ["talk"] = static () => PacketFlow.TryGetScreen<UI_Mission_TalkMax>(out var talk) && talk.IsLive,
            ["alert"] = static () => PacketFlow.TryGetScreen<UI_SystemMessage_Alert>(out var alert) && alert.IsLive,
        };
        HashSet<string> early = [], seen = [];
        // The && binds first: a frame counts as early while the loading screen exists, or while an
        // alert with another text than "Alert" is there. Whatever is visible in such a frame lands
        // in `early`, which must stay empty; the rest fills `seen` until it holds the three names.
        walk.Watch = () => (IsLoading || PacketFlow.TryGetScreen<UI_SystemMessage_Alert>(out var alert) && alert.m_Text.Text != "Alert" ? early : seen).UnionWith(news.Where(static shown => shown.Value()).Select(static shown => shown.Key));
        walk.Await(() => seen.Count == news.Count, () => $"the rest after {string.Join(' ', seen)}", seconds: 40);
        Assert.Empty(early);
    }

    private static bool IsLoading => UIManager.instance.uiLoading.Exists();

    /// <summary>An infiltration, a dungeon of the weekday, and quests that the player chooses.</summary>
    private static void AskedInFight(string quest)
    {
        var group = int.Parse(quest, CultureInfo.InvariantCulture);
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 24, Map = Border }, WalkSetup.Unseen);
        var quests = QuestManager.instance;
        var around = MonsterManager.instance.MonstersByFieldObjectID.Values.Where(static monster => monster.Owner.Active && !monster.IsDie())
            .OrderBy(monster => Vector3.Distance(monster.Owner.Position, walk.Player.Owner.Position)).ToList();
        // Sorted by distance: the nearest monster strikes first, the three farthest serve the
        // later fights. With fewer than four living ones these would coincide or the index would
        // fail. Their ids are passed on so that they stay when the others are removed.
        var (first, second, third, fourth) = (around[0], around[^1], around[^2], around[^3]);
        Bystanders.Remove(walk, first.ActorID, second.ActorID, third.ActorID, fourth.ActorID);

        // The blow comes before the quest begins, so its page is held back from the start; two
        // seconds later it must still not be there.
        Strike(walk, victim: walk.Player, attacker: first, damage: 1);
        walk.Server.Run(world => world.Get<Quests>().Begin(world.Players[0], group));
        walk.StepSeconds(2);
        Assert.False(IsAsked());
        // Without a damage argument the blow kills, which ends the fight and lets the quest go on.
        Strike(walk, victim: first, attacker: walk.Player);
        walk.Await(() => !OpeningQueue.IsInFight && !quests.ContainQuestEvent(), "the quest", seconds: 10);
        // The quest may not have led to its page by itself yet; then it is targeted as a click of
        // the player would do it.
        if (!IsAsked())
            quests.SetUserTargetQuest(quests.AcceptedQuestGroupDic[group], userClick: true);
        walk.Await(IsAsked, "the page", seconds: 10);
        Strike(walk, victim: walk.Player, attacker: second, damage: 1);
        walk.Await(static () => !IsAsked(), "the fight", seconds: 2);
        Strike(walk, victim: second, attacker: walk.Player);
        walk.Await(IsAsked, "the page again", seconds: 10);

        // If nobody reads it for a minute, he hunts, however often he was struck meanwhile.
        walk.StepSeconds(40);
        Strike(walk, victim: walk.Player, attacker: fourth, damage: 1);
        walk.Await(static () => !IsAsked(), "the fight", seconds: 2);
        Strike(walk, victim: fourth, attacker: walk.Player);
        walk.Await(IsAsked, "the page again", seconds: 10);
        // The minute must run on across the fight. 40 seconds passed before the blow, so about 20
        // remain and 30 suffice; had the count begun anew with the page, it would need 60.
        walk.Await(() => quests.UserTargetQuest is null, "the hunt", seconds: 30);

        // Who presses the quest has his page, whoever strikes him.
        walk.StepSeconds(1);
        Strike(walk, victim: walk.Player, attacker: third, damage: 1);
        walk.Press(StoryPlayer.Line());
        walk.Await(IsAsked, "the page at once", seconds: 3);
        Strike(walk, victim: walk.Player, attacker: third, damage: 1);
        walk.StepSeconds(1);
        Assert.True(OpeningQueue.IsInFight && IsAsked());

        // One page is the field's own, so a count above one means that the quest's page lies over
        // it.
        static bool IsAsked() => UIManager.instance.PageController.PageCount > 1;
    }

    private static void Question()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 12, Position = DailyRewardWalks.HuntingGround }, WalkSetup.Unseen);
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        // Queued like news rather than opened by the player, yet it is a question with two
        // answers, which automatic play must not settle.
        GameApp.instance.OpeningQueue.AddWindow(static () => UI_BMessageBox.ShowOkCancel(TextEnum.MATCHING_MSG_10));
        var question = walk.Await<UI_BMessageBox>();

        // The bubble about it waits for the answer.
        walk.Server.Run(static world => world.Get<Vigors>().Spend(world.Players[0].Character, 5000));
        // A set that grows frame by frame: a dead monster seen in many frames counts once, and
        // still counts after it has left the manager.
        var fallen = new HashSet<MonsterObject>();
        var wasAside = false;
        walk.Watch = () =>
        {
            fallen.UnionWith(MonsterManager.instance.MonstersByFieldObjectID.Values.Where(static monster => monster.IsDie()));
            wasAside |= question.uiFrame.IsAside;
        };
        walk.Await(() => fallen.Count >= 4, "the hunt", seconds: 80);
        Assert.True(question.IsLive && !wasAside);

        // Steering by hand is what moves the question aside. It is only put away, not answered,
        // and must come back within a minute.
        walk.Hold(Key.W, seconds: 0.5);
        Assert.True(question.uiFrame.IsAside);
        walk.Await(() => !question.uiFrame.IsAside, seconds: 60);
    }

    [Fact]
    public void Automatic_play_leaves_a_notice_though_enemies_strike_again_and_again() => Walk.Run(NoticeAmongEnemies);

    private static void NoticeAmongEnemies()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 12, Position = DailyRewardWalks.HuntingGround }, WalkSetup.Unseen);
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        // The notice is opened only once a fight is on, so the blows that follow cannot be what it
        // was waiting for. Having nothing to decide, it must close by itself, unlike a question.
        walk.Await(static () => OpeningQueue.IsInFight, "a fight", seconds: 30);
        var notice = UI_BMessageBox.Show(TextEnum.GuildWarInformation_7004047);
        walk.Await(() => !notice.IsLive, "the hunt", seconds: 80);
    }

    [Fact]
    public void A_talk_after_a_long_fight_on_automatic_play_is_heard_to_its_end() => Walk.Run(TalkAfterFight);

    private static void TalkAfterFight()
    {
        const int MissionWithTalk = 311109;
        using var walk = Walk.InField(new() { Level = 12, Position = MeetingPlace }, WalkSetup.Unseen);
        var enemy = MonsterManager.instance.MonstersByFieldObjectID.Values.First(static monster => monster.Owner.Active && !monster.IsDie());
        // The enemy dies here, but the watch enters him in the hero's history again in each frame,
        // so the fight does not run out until the watch is taken away.
        Strike(walk, victim: enemy, attacker: walk.Player);
        walk.Watch = () => walk.Player.Controllers.AggroController.AddEnemyHistory(enemy);
        walk.Step();
        GameApp.instance.OpeningQueue.AddWindow(static () => UI_Tutorial_Reward.Show([], isMailed: false));

        // By hand he strikes nobody back, and goes where the map sends him.
        walk.Await(static () => GameApp.instance.OpeningQueue.IsSpeaking, "the reward behind the fight");
        var place = walk.Player.Owner.Position;
        // The farthest one, so that the way is surely longer than the 3 units by which walking is
        // recognised below.
        FieldManager.instance.GoAndTalkToNPC(NPCManager.instance.NPCObjectDic.Values.MaxBy(npc => Vector3.Distance(npc.Owner.Position, place)));
        walk.Await(() => Vector3.Distance(place, walk.Player.Owner.Position) > 3, "the way", seconds: 3);
        walk.Press(Key.W);

        // So does automatic play for an enemy whom he has chosen.
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        Assert.True(PlayerController.TryGetCurrent(out var controller));
        place = walk.Player.Owner.Position;
        // The nearest living monster other than the one kept in the history, which would otherwise
        // be a candidate while it lies there.
        controller.ManualTargeting(MonsterManager.instance.MonstersByFieldObjectID.Values.Where(monster => monster.Owner.Active && !monster.IsDie() && monster != enemy)
            .MinBy(monster => Vector3.Distance(monster.Owner.Position, place)));
        walk.Await(() => Vector3.Distance(place, walk.Player.Owner.Position) > 3, "the way to him", seconds: 3);
        controller.ManualTargeting(null);
        walk.StepSeconds(80);

        MissionManager.instance.OnMissionActive(MissionWithTalk);
        // The fight is still on, yet after 80 seconds of it the talk may wait no longer than 3.
        var talk = walk.Await<UI_Mission_TalkMax>(seconds: 3);
        // Lets the fight run out while the talk is open. The end of a fight could itself start or
        // close something, so the talk is checked a second after it.
        walk.Watch = null;
        walk.Await(static () => !OpeningQueue.IsInFight, "the end of the fight", seconds: 8);
        walk.StepSeconds(1);
        Assert.True(talk.IsLive);
    }

    /// <summary>
    /// The kind says who opened the question: "own" is the player over his bag, "news" is the
    /// queue, "call" an urgent box. In all three the quest must push it aside, go on to the next
    /// one, and leave the question for the player's return.
    /// </summary>
    private static void LeftQuestion(string kind)
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 14, Story = LastKillOfQuest, Position = MeetingPlace }, WalkSetup.Unseen);
        var (quests, pages) = (QuestManager.instance, UIManager.instance.PageController);
        walk.Await(() => GameApp.instance.OpeningQueue.CanTalk() && !quests.ContainQuestEvent());
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        if (kind == "own")
        {
            BagWalks.Open(walk);
            // What is opened inside this scope counts as the player's own wish; outside it the
            // same calls would look like something that came by itself.
            using (Intent.User.Resume())
            {
                // No time limit ends the first, and no Escape the second.
                UIManager.instance.Open<UI_DungeonResultPopup>();
                UIManager.instance.Open<UI_ItemSeal_Popup>();
                UI_BMessageBox.ShowOkCancel(TextEnum.MATCHING_MSG_10);
            }
        }
        else if (kind == "news")
        {
            GameApp.instance.OpeningQueue.AddWindow(static () => UI_BMessageBox.ShowOkCancel(TextEnum.MATCHING_MSG_10));
        }
        else
        {
            UI_BMessageBox.ShowOkCancel(TextEnum.MATCHING_MSG_10).IsUrgent = true;
        }
        var question = walk.Await<UI_BMessageBox>();
        var done = quests.CurMainQuest!.QuestGroupIndex;
        // Counts 20 kills on the server, with a filter that accepts any target, to finish the
        // quest's kill step without a hunt.
        walk.Server.Run(static world => world.Get<Quests>().Count(world.Players[0].Character, QUEST_TARGET.KILL, static _ => true, 20));
        // What the player opened himself may hold the quest up for about a minute, hence 70
        // seconds; what came by itself must give way within 12.
        walk.Await(() => question.uiFrame.IsAside, "the talk", seconds: kind == "own" ? 70 : 12);
        walk.Await(() => quests.CurMainQuest?.QuestGroupIndex != done && !quests.ContainQuestEvent(), "the next quest", seconds: 200);

        // He is back.
        walk.Press(Key.F12);
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
        // The comparison with > binds before ==, so the page behind the question must be back
        // exactly when the player had opened one, and must be absent in the other two cases.
        walk.Await(() => question.IsLive && !question.uiFrame.IsAside && pages.PageCount > 1 == (kind == "own"), "the question", seconds: 30);
        walk.StepSeconds(0.5);
        // One Escape has to reach the question first, which shows that it lies on top of whatever
        // came back with it.
        walk.Press(Key.Escape);
        Assert.False(question.IsLive);
    }

    [Theory]
    [InlineData("in a fight")]
    [InlineData("at peace")]
    public void The_talk_that_the_player_has_pressed_for_opens_at_once_and_before_all_news(string when) => Walk.Run(PressedTalk, when);

    private static void PressedTalk(string when)
    {
        const int Canyon = 1003, ShowTheTags = 103010202;
        var experience = Reward.Of(E_REWARD_TYPE.EXP, 2000);
        using var walk = Walk.InField(
            new() { Class = E_CHARACTER_INDEX.MAGE, Level = 12, Map = Canyon, Position = new(-68.5f, 0.42f, -13.5f), Story = ShowTheTags, Rewards = [experience] }, WalkSetup.Unseen);
        // The hero stands at his talk partner with nothing pending, so whatever opens next comes
        // from the press below.
        walk.Await(static () => NPCManager.instance.TargetNPC.Exists() && !QuestManager.instance.ContainQuestEvent() && GameApp.instance.OpeningQueue.CanTalk());
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
        var enemy = MonsterManager.instance.MonstersByFieldObjectID.Values.First(static monster => monster.Owner.Active && !monster.IsDie());
        BeStruck();
        walk.Press("m_NPCTalkBtn");
        // Stops at whichever of the two opens first; the assertion after it then demands that it
        // was the talk and not the news.
        walk.Await(() => walk.Sees(nameof(UI_Quest_TalkMax)) || walk.Sees(nameof(UI_Alarm_GetSpecializeSkill)), "the talk", seconds: 1.5);
        Assert.True(walk.Sees(nameof(UI_Quest_TalkMax)));
        BeStruck();
        walk.StepSeconds(1);
        // The talk must still be there in both cases. The second value guards the test itself: the
        // blows really made a fight in one case, and there is none in the other.
        Assert.Equal((true, when == "in a fight"), (walk.Sees(nameof(UI_Quest_TalkMax)), OpeningQueue.IsInFight));

        // Kills the enemy so that no fight holds back the news, which has to follow once the talk
        // has been played through.
        Strike(walk, victim: enemy, attacker: walk.Player);
        new StoryPlayer(walk).PlayUntil(() => walk.Sees(nameof(UI_Alarm_GetSpecializeSkill)));

        // Does nothing in the peaceful case, so both cases run through the same steps.
        void BeStruck()
        {
            if (when != "in a fight")
                return;

            Strike(walk, victim: walk.Player, attacker: enemy, damage: 1);
            walk.StepSeconds(0.2);
        }
    }

    [Fact]
    public void A_call_stays_before_the_player_while_his_quest_needs_him_too() => Walk.Run(CallBeforePage);

    private static void CallBeforePage()
    {
        const int DungeonOfQuest = 103010701;
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 20, Story = DungeonOfQuest, Position = DailyRewardWalks.HuntingGround }, WalkSetup.Unseen);
        walk.Await(() => !QuestManager.instance.ContainQuestEvent());
        // An urgent call and the quest's page now compete for the same place; the watch notes even
        // a single frame in which the call was moved aside.
        var call = UI_BMessageBox.ShowOkCancel(TextEnum.MATCHING_MSG_10);
        call.IsUrgent = true;
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        // Not a click, so the page that the quest leads to has no claim of the player's behind it.
        QuestManager.instance.SetUserTargetQuest(QuestManager.instance.CurMainQuest!, userClick: false);
        var wasAside = false;
        var fallen = new HashSet<MonsterObject>();
        walk.Watch = () =>
        {
            wasAside |= call.uiFrame.IsAside;
            fallen.UnionWith(MonsterManager.instance.MonstersByFieldObjectID.Values.Where(static monster => monster.IsDie()));
        };
        walk.Await(() => fallen.Count >= 6, "the hunt", seconds: 60);
        Assert.False(wasAside);

        // So he does if the player has left open what he has asked for himself.
        call.Close();
        walk.Step();
        // The same question again, but opened as the player's own, without urgency. The hunt gets
        // 150 seconds now, since he may be given time to answer first.
        using (Intent.User.Resume())
            call = UI_BMessageBox.ShowOkCancel(TextEnum.MATCHING_MSG_10);
        fallen.Clear();
        walk.Await(() => fallen.Count >= 8, "the hunt", seconds: 150);

        // The question whether to leave the game makes room for the page after a minute, and so does the page itself.
        call.Close();
        EndingBanner.Show(PlatformZelqo.instance);
        // The 90 seconds leave room for the minute in which the ending question keeps its place
        // before the page replaces it.
        var page = walk.Await<UI_DungeonEnter>(seconds: 90);
        page.uiFrame.Want();
        // Starts the count again, so the eight must fall after the page has opened; in the end it
        // must have closed.
        fallen.Clear();
        walk.Await(() => fallen.Count >= 8, "the hunt", seconds: 300);
        Assert.False(page.IsLive);

        // Who then enters in his own time is led on.
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
        // The dungeon is entered by hand, which the test begins only after the fight. The quest
        // has to be the target again there without being pressed.
        walk.Await(static () => !SceneManager.instance.IsPlayerBattleMode, "the end of the fight", seconds: 30);
        walk.Press(Walk.Row(walk.Open<UI_Dungeon>(UI_MenuArena.MenuTypes.Dungeon).m_scrollView, 0));
        walk.Press(walk.Await<UI_DungeonEnter>().m_playNormal);
        walk.Await(static () => SceneManager.instance.IsDungeonScene() && QuestManager.instance.UserTargetQuest is not null, "his quest", seconds: 60);
    }

    [Fact]
    public void A_hero_whose_quest_waits_behind_a_page_strikes_back() => Walk.Run(StruckBehindPage);

    private static void StruckBehindPage()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 14, Story = LastKillOfQuest, Position = DailyRewardWalks.HuntingGround }, WalkSetup.Unseen);
        var quests = QuestManager.instance;
        walk.Await(() => GameApp.instance.OpeningQueue.CanTalk() && !quests.ContainQuestEvent());
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        quests.SetUserTargetQuest(quests.CurMainQuest!, userClick: false);
        BagWalks.Open(walk);
        walk.Server.Run(static world => world.Get<Quests>().Count(world.Players[0].Character, QUEST_TARGET.KILL, static _ => true, 20));
        // The bag covers the field, so the finished quest cannot speak yet. Everything that
        // follows happens while its event is still waiting, as the last assertion confirms.
        walk.Await(() => quests.IsWaitQuestEvent);
        var enemy = MonsterManager.instance.MonstersByFieldObjectID.Values.Where(static monster => monster.Owner.Active && !monster.IsDie())
            .MinBy(monster => Vector3.Distance(monster.Owner.Position, walk.Player.Owner.Position))!;
        // A single point of damage: enough to make the hero defend himself, too little to hurt him
        // much. He must kill the attacker although his quest stands still.
        Strike(walk, victim: walk.Player, attacker: enemy, damage: 1);
        walk.Await(() => enemy.IsDie(), "his blows", seconds: 15);

        // He hears of a level gained there at once, and not with what he next puts on.
        walk.Server.Run(static world => world.Get<Levels>().SetLevel(world.Players[0].Character, 15));
        walk.Await<UI_StatusGrowth>(seconds: 5);

        // What it opens is open in the menu, too.
        UIManager.instance.PageController.Open<UIPage_MainMenu>();
        walk.Await<UI_MenuMain>().OnClickMenuCategory(MainMenuCategorySlotType.CategorySlot_7);
        // The list counts from 0, so index 6 is the category of CategorySlot_7 that was just
        // clicked. The entry is found by the lock text for REVENGE, and First throws if no entry
        // carries it.
        var revenge = Loaded.First<UI_MenuMain>()!.m_MenuMainCategoryList[6].m_MenuMainCategoryListButtonStates.First(static entry => entry.m_LockText!.Text == UserDataStorage.ContentLimitInfo.Value.GetLockText(E_CONTENT_TYPE.REVENGE));
        Assert.NotEqual(UI_ButtonState.StateType.Lock, revenge.ButtonStateType);
        Assert.True(quests.IsWaitQuestEvent);
    }

    [Fact]
    public void A_hero_whose_quest_has_led_to_its_page_strikes_back() => Walk.Run(StruckAtPage);

    private static void StruckAtPage()
    {
        const int AcrossTheBorder = 1040204, Border = 3001;
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 28, GearLevel = 24, Map = Border }, WalkSetup.Unseen);
        // It leads him by itself: a page that he has pressed for would stay.
        walk.Server.Run(static world => world.Get<Quests>().Begin(world.Players[0], AcrossTheBorder));
        // Fills the kill step at once, whatever its number up to 99, so that the quest moves on to
        // the step that leads to the page.
        walk.Server.Run(static world => world.Get<Quests>().Count(world.Players[0].Character, QUEST_TARGET.KILL, static _ => true, 99));
        walk.Await(static () => QuestManager.instance.CurTargetQuestProcess?.TargetType == QUEST_TARGET.START_INFILTRATE, "the next step");
        walk.Await<UI_Infiltration>(seconds: 60);

        // In a fight it makes room at once, though he can do nothing yet.
        walk.Player.LivingData.MoveLock.Lock(MoveLockType.Hold, true);
        BeStruck();
        Assert.False(PacketFlow.TryGetScreen<UI_Infiltration>(out _));
        walk.Player.LivingData.MoveLock.Lock(MoveLockType.Hold, false);
        walk.Await<UI_Infiltration>(seconds: 60);
        walk.Press(Key.Escape);

        // Then he hunts, until the player wants to see the page again.
        walk.Await(static () => OpeningQueue.Opponent.Exists(), "a fight", seconds: 60);
        // From here on the page is the player's wish. A blow must no longer close it, and the
        // growing experience shows that the hero fights behind it all the same.
        walk.Press("m_questGroupName");
        var page = walk.Await<UI_Infiltration>(seconds: 5);
        var exp = walk.Player.CharacterData.Exp.Value;
        BeStruck();
        walk.Await(() => walk.Player.CharacterData.Exp.Value > exp, "his blows", seconds: 15);
        Assert.True(page.IsLive);

        // Closed in a fight, it does not come again, neither there nor on the next map.
        BeStruck();
        walk.Press(Key.Escape);
        walk.Await(static () => QuestManager.instance.UserTargetQuest is null, "the end of his quest", seconds: 10);
        // Changing the map is a fresh chance for the page to open by itself; four seconds there
        // show that closing it really ended the request.
        Presentation.CutsceneWalks.Travel(walk, 1003);
        walk.StepSeconds(4);
        Assert.False(PacketFlow.TryGetScreen<UI_Infiltration>(out _));

        void BeStruck()
        {
            var enemy = MonsterManager.instance.MonstersByFieldObjectID.Values.Where(static monster => monster.Owner.Active && !monster.IsDie())
                .MinBy(monster => Vector3.Distance(monster.Owner.Position, walk.Player.Owner.Position))!;
            // Puts the nearest living monster 3 units from the hero before it strikes, so he can
            // reach it wherever the walk has led him.
            enemy.Controllers.BController.API_SetPosition(walk.Player.Owner.Position - new Vector3(0, 0, 3));
            Strike(walk, victim: walk.Player, attacker: enemy, damage: 1);
            // The blow falls on the server; the client must have learned of it before the caller
            // checks what it did to the screen.
            walk.Await(static () => OpeningQueue.IsStruck, seconds: 1);
        }
    }

    [Theory]
    [InlineData("5")]
    [InlineData("11")]
    public void A_hero_who_waits_for_a_talk_runs_up_to_whoever_strikes_him(string distance) => Walk.Run(StruckBeforeTalk, distance);

    [Fact]
    public void A_hero_who_waits_for_a_talk_lets_a_monster_go_home() => Walk.Run(StruckBeforeTalk, TurnedAway);

    [Fact]
    public void A_fight_without_end_keeps_no_talk_from_beginning() => Walk.Run(StruckBeforeTalk, Endless);

    /// <summary>
    /// A number says how far off the striker stands, and the hero must run to it and kill it before
    /// he talks. The two words use a distance of 11: with one the monster turns away and is let go,
    /// with the other it cannot die and the talk must begin regardless.
    /// </summary>
    private static void StruckBeforeTalk(string distance)
    {
        const int Canyon = 1003, TalkToMiner = 103010402, Miner = 120522;
        using var walk = Walk.InField(
            new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 14, GearLevel = 14, Map = Canyon, Story = TalkToMiner, Position = new(12, 0, -5) }, WalkSetup.Unseen);
        var quests = QuestManager.instance;
        walk.Await(() => GameApp.instance.OpeningQueue.CanTalk() && !quests.ContainQuestEvent());
        var enemy = MonsterManager.instance.MonstersByFieldObjectID.Values.Where(static monster => monster.Owner.Active && !monster.IsDie())
            .MinBy(monster => Vector3.Distance(monster.Owner.Position, walk.Player.Owner.Position))!;
        Bystanders.Remove(walk, enemy.ActorID);
        enemy.Controllers.BController.API_SetPosition(walk.Player.Owner.Position - new Vector3(0, 0, distance is Endless or TurnedAway ? 11 : int.Parse(distance, CultureInfo.InvariantCulture)));
        // Rooted to its spot, the enemy cannot close the distance itself; if they meet, it is the
        // hero who ran.
        enemy.LivingData.MoveLock.Lock(MoveLockType.Hold, true);
        Strike(walk, victim: walk.Player, attacker: enemy, damage: 1);
        walk.Await(static () => OpeningQueue.IsStruck);
        // Tells the client that the monster still has the hero as its target. Left out when it is
        // turned away, so that it looks like one that has given up.
        if (distance != TurnedAway)
            ((NetObjectController)enemy.Controllers.BController).SetMoveToFromServer(enemy.Owner.Position, enemy.Owner.Position, walk.Player.ActorID);
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.AutoNormalAttack;
        quests.SetUserTargetQuest(quests.CurMainQuest!, userClick: true);
        if (distance == Endless)
        {
            // Restores its health on the server in each watched frame, so no blow of the hero can
            // end the fight.
            walk.Watch = () => walk.Server.Run(world => world.Players[0].Actor!.Host.Find(enemy.ActorID)!.Health = int.MaxValue);
            // The enemy is brought near only when the hero is already on his way to the talk, so
            // the endless fight interrupts him rather than keeping him from setting out.
            walk.Await(static () => PlayerController.TryGetCurrent(out var hero) && hero.GetAutoQuestState() == PlayerController.AutoQuestState.TalkToNpc, "his way", seconds: 2);
            enemy.Controllers.BController.API_SetPosition(walk.Player.Owner.Position - new Vector3(0, 0, 3));
        }
        else if (distance != TurnedAway)
        {
            walk.Await(() => enemy.IsDie(), "his blows", seconds: 9);
        }
        // Checked first, so that the wait below measures the talk from here: it must not have
        // begun during the fight.
        Assert.False(EventSayManager.instance.IsShowEventSay);
        walk.Await(static () => EventSayManager.instance.IsShowEventSay, "the talk", seconds: distance == Endless ? 15 : 6);
        // The enemy must be alive in the two special cases and dead in the others; otherwise the
        // talk would have begun for the wrong reason.
        Assert.Equal(distance is Endless or TurnedAway, !enemy.IsDie());
        Assert.True(Vector3.Distance(walk.Player.Owner.Position, NPCManager.instance.NPCObjectDic[Miner].Owner.Position) < NPCManager.NPC_TALK_RANGE + 1);
    }

    [Fact]
    public void Whoever_reads_that_a_quest_is_too_hard_has_time_to_decide() => Walk.Run(ReadWarning);

    private static void ReadWarning()
    {
        const int TalkToMiner = 103010402;
        using var walk = Walk.InField(new() { Level = 14, Story = TalkToMiner }, WalkSetup.Unseen);
        var quests = QuestManager.instance;
        walk.Await(() => quests.CurMainQuest is not null && !quests.ContainQuestEvent());
        quests.ForgetUserTargetQuest();
        var step = quests.CurMainQuest!.GetCurQuestProcess()!;

        // The news that comes with the end of a quest, in the same moment, is told after its words.
        walk.Await(() => GameApp.instance.OpeningQueue.CanTalk());
        // Hooks into the ticket change so that the quest's end and the news arrive in one moment:
        // taking a ticket on the server below runs EndQuest on the client.
        quests.OnQuestTicketCountChanged.Add(EndQuest);
        walk.Server.Run(static world => world.Get<global::Server.Tickets>().Add(world.Players[0].Character, E_TICKET_TYPE.QUEST, -1));
        walk.Await(static () => EventSayManager.instance.IsShowEventSay || PacketFlow.TryGetScreen<UI_Tutorial_Reward>(out _), seconds: 5);
        Assert.True(EventSayManager.instance.IsShowEventSay);
        // Cuts the words short; only then may the reward window open.
        EventSayManager.instance.ClearEventSay();
        walk.Await<UI_Tutorial_Reward>(seconds: 5).Close();
        walk.StepSeconds(1);

        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        quests.GetUIQuestAccept(create: true)!.Show(step, checkPopup: true);
        // Half a minute on automatic play must not decide for the player, while the wait of 70
        // seconds further down must.
        walk.StepSeconds(30);
        Assert.True(quests.IsWarningShown);

        // While he steers it is out of view, and other news keeps its own time.
        walk.Hold(Key.S, 0.5);
        Assert.False(quests.IsWarningShown);
        walk.Await(() => quests.IsWarningShown, "the warning", seconds: 10);
        walk.Await(() => !quests.IsWarningShown, "the answer of who is not there", seconds: 70);

        void EndQuest()
        {
            // Removes itself first, so a further change of the tickets would not end the quest
            // again.
            quests.OnQuestTicketCountChanged.Remove(EndQuest);
            // The window is queued before the quest's event, so plain order of arrival would show
            // it first; the words must win nevertheless.
            GameApp.instance.OpeningQueue.AddWindow(static () => UI_Tutorial_Reward.Show([], isMailed: false));
            quests.AddQuestProcessForEvent(QuestManager.QuestEventType.Complete, step);
        }
    }

    [Fact]
    public void A_result_comes_before_the_news_though_automatic_play_fights_on() => Walk.Run(ResultFirst);

    private static void ResultFirst()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 12, Position = DailyRewardWalks.HuntingGround }, WalkSetup.Unseen);
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        walk.Await(() => OpeningQueue.Opponent.Exists() && !walk.Sees(nameof(UI_GameStart)), "a fight", seconds: 30);
        var queue = GameApp.instance.OpeningQueue;
        // The window asks for the front of the queue and comes earlier, and still the result added
        // after it must be shown within a second.
        queue.AddWindow(static () => UI_Tutorial_Reward.Show([], isMailed: false), isFirst: true);
        queue.AddResult(static () => UI_BossReward.Show(static prize => prize.UpdateView(new SC_FieldBossPlayResult(), [], [])));
        walk.Await<UI_BossReward>(seconds: 1);
        // Confirms that the result did not merely profit from a pause in the fight.
        Assert.True(OpeningQueue.IsInFight);
    }

    private static void LateAnswer()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 24, Map = Border }, WalkSetup.Unseen);
        ChatWalks.OpenWindow(walk);
        walk.Press("UI_Chat/WHISPER");
        walk.Press("UI_Chat/Add");
        walk.Await<UI_BMessageBox_Whisper>();
        walk.Step(2);
        walk.Type("Nobody");

        // Meanwhile he has closed the chat, and is struck.
        NetworkManager.instance.Enabled = false;
        walk.Press(TextEnum.MSG_COMMON_02.Text());
        walk.Press(Key.Escape);
        walk.StepSeconds(4);
        NetworkManager.instance.Enabled = true;
        var enemy = MonsterManager.instance.MonstersByFieldObjectID.Values.First(static monster => monster.Owner.Active && !monster.IsDie());
        // Struck before the refusal is awaited, so it opens into a fight. It must neither wait for
        // the end nor be moved aside.
        Strike(walk, victim: walk.Player, attacker: enemy, damage: 1);
        var refusal = walk.Await<UI_BMessageBox>(seconds: 1);
        walk.StepSeconds(2);
        Assert.True(OpeningQueue.IsInFight && !refusal.uiFrame.IsAside);
        Assert.Contains("Nobody", refusal.TextContents, StringComparison.Ordinal);
        var isAgreed = false;
        UI_BMessageBox.ShowOkCancel(TextEnum.MATCHING_MSG_10).OnOK = () => isAgreed = true;

        // The first was meant for the refusal.
        walk.Press(Key.Enter);
        Assert.False(isAgreed);
        walk.StepSeconds(0.5);

        // A cut-scene hides it.
        UIManager.instance.OffLayerExceptTemprary([UIFrame.Layer.MOVIE_SCENE]);
        walk.Press(Key.Enter);
        Assert.False(isAgreed);
        UIManager.instance.RestoreLayer();
        walk.Press(Key.Enter);
        // One key, one box: the upper question takes this press, and the refusal below it needs
        // another.
        Assert.True(isAgreed && refusal.IsLive);
        walk.Press(Key.Enter);
        Assert.False(refusal.IsLive);
    }

    private static void FightFirst()
    {
        using var walk = Walk.InField(
            new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 20, Map = Border, Story = WolvesOnTheRoad }, new() { HasConflicts = true });
        var quests = QuestManager.instance;
        walk.Varying = ["経験値"];
        walk.Await(() => !quests.ContainQuestEvent() && GameApp.instance.OpeningQueue.CanTalk());
        walk.Press(StoryPlayer.Line());
        // Two are needed: one dies to bring the quest to its end, and the other keeps the fight
        // going meanwhile.
        walk.Await(static () => Opponents().Length > 1, "two wolves");
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;

        // One stays, however the blows fell until now.
        var wolves = Opponents();
        // The second wolf gets too much health to fall by accident, and 7 kills are counted
        // beforehand, so that a real kill can be the last.
        walk.Server.Run(world =>
        {
            world.Players[0].Actor!.Host.Find(wolves[1].ActorID)!.Health = int.MaxValue;
            world.Get<Quests>().Count(world.Players[0].Character, QUEST_TARGET.KILL, static _ => true, 7);
        });
        Strike(walk, victim: wolves[0], attacker: walk.Player);
        walk.Await(quests.ContainQuestEvent, "the quest's end", seconds: 5);
        // Four seconds are the proof: the quest's end stays pending and unspoken as long as the
        // second wolf is an opponent.
        walk.StepSeconds(4);
        walk.Keep("Last kill");
        Assert.True(OpeningQueue.Opponent.Exists() && quests.ContainQuestEvent() && !EventSayManager.instance.IsShowEventSay);

        // Left to himself, the hero ends the fight, with a blow at each, and begins no other one.
        foreach (var wolf in Opponents())
            walk.Server.Run(world => world.Players[0].Actor!.Host.Find(wolf.ActorID)!.Health = 1);
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        walk.Await(() => !quests.ContainQuestEvent() || EventSayManager.instance.IsShowEventSay || quests.IsRewardOrOfferShown, "the words", seconds: 20);
        Assert.False(OpeningQueue.IsStruck);
        walk.StepSeconds(0.5);
        walk.Keep("Words");
        new StoryPlayer(walk).PlayUntil(() => !quests.ContainQuestEvent());
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;

        ConflictWalks.AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, TimeSpan.Zero);
        walk.Await(static () => ConflictManager.instance.IsPlayerInConflictArea(), "the square", seconds: 60);
        ConflictWalks.Win(walk);
        // The predicate skips a result that exists but has been put aside, as only one in view can
        // be moved by the boss later.
        var result = walk.Await<UI_Conflict_Reward>(static result => !result.uiFrame.IsAside);
        // Where he has come to a stop the boss may see him, and begin the fight too early.
        walk.Player.Controllers.BController.API_SetPosition(new(-5, walk.Player.Owner.Position.Y, 5));
        // Who is there reads for as long as he likes.
        walk.Hold(Key.S, seconds: 0.2);
        walk.Await(static () => FieldManager.instance.FieldBoss.Exists() && ConflictManager.instance.IsConflictBossEnabled, "the boss");
        var boss = FieldManager.instance.FieldBoss!;
        walk.StepSeconds(1);

        // A press beside it does not keep it there.
        PressPlayType();
        Strike(walk, victim: walk.Player, attacker: boss, damage: 1);
        // The press on the play type a moment ago was beside the result, so it must not have
        // pinned it; the blow still moves it aside.
        walk.Await(() => result.uiFrame.IsAside, seconds: 2);

        // He fights at once as he chooses.
        PressPlayType();
        // The press must have reached the button at once, though the result was only now moved out
        // of the way.
        Assert.NotEqual(BattlePlayType.Manual, UserDataStorage.BattleInfo.PlayType.Value);
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;

        // Out of its reach its own panel does not come up, and a new blow keeps the result aside for the rest.
        walk.Player.Controllers.BController.API_SetPosition(boss.Owner.Position with { X = -23 });
        walk.Keep("Boss");
        Strike(walk, victim: walk.Player, attacker: boss, damage: 1);

        // Above a question the call has its usual place, beside his name and health.
        using (Intent.User.Resume())
            UI_BMessageBox.ShowOkCancel(TextEnum.MATCHING_MSG_10);
        walk.StepSeconds(0.5);
        walk.Keep("Question");
        Assert.False(walk.Find("CallToBoss").Get<OfferPlate>()!.IsAtEdge);
        walk.Press(Key.Escape);

        // Above a window that is nearly as high as the screen there is room for the call alone, until a line comes, too.
        walk.Display.Resize(1280, 720);
        using (Intent.User.Resume())
            UIManager.instance.New<UI_DungeonEnter>().Init(UI_DungeonEnter.UIType.Popup, Forge);
        walk.StepSeconds(0.5);
        UI_SystemMessage.Show(TextEnum.GuildWarProcess_7004040, useQueue: false, 3);
        walk.StepSeconds(0.5);
        walk.Keep("Line above window");
        walk.StepSeconds(3);

        // Either would have its place there without the other.
        var call = walk.Find("CallToBoss").Get<OfferPlate>()!;
        // Counts how often the call changes sides: one lasting change from its usual place to the
        // edge gives (1, true), while flickering there, back and there again would give 3. Since
        // the end must be at the edge after one move, it has to start elsewhere.
        var (moves, wasAtEdge) = (0, call.IsAtEdge);
        UI_Market_Alarm.Show(new(new() { invenItem = new() { wStackCnt = 1 } }, InvenItemClient.Create(Ring, serial: 1)!));
        walk.Await<UI_Market_Alarm>();
        walk.Watch = () => (moves, wasAtEdge) = (moves + (call.IsAtEdge == wasAtEdge ? 0 : 1), call.IsAtEdge);
        walk.StepSeconds(1);
        walk.Watch = null;
        Assert.Equal((1, true), (moves, call.IsAtEdge));
        // The fight must not run out during these checks, or the result would return too early.
        Strike(walk, victim: walk.Player, attacker: boss, damage: 1);
        walk.StepSeconds(0.5);
        walk.Press(Key.Escape);

        // It does not come back into his bag.
        walk.Open<UI_CharacterInfo>(Brask.UI.UI_PlayButtonSystem.ShortcutMenuItems.Inventory);
        // Long enough for the fight to end, so by now it is the open bag alone that keeps the
        // result aside. Once the bag closes, one second must do.
        walk.StepSeconds(8);
        Assert.True(result.uiFrame.IsAside);
        walk.Press(Key.Escape);
        walk.Await(() => !result.uiFrame.IsAside, seconds: 1);
        walk.StepSeconds(1);
        walk.Keep("Result");
        walk.Press("CallToBoss");
        // Following the call answers the result for good: it is closed, not just put aside.
        walk.Await(() => FieldManager.instance.IsFieldBossBattle && !result.IsLive, "the fight", seconds: 20);
        walk.Keep("Led there");
        Strike(walk, victim: boss, attacker: walk.Player);
        walk.Press("BossRewardOk");

        void PressPlayType() => walk.Click(Box.Of(walk.PlayTypeButton()).ToScreen(default));
    }

    private static void FallBehindWindow()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 24, Map = Border }, WalkSetup.Unseen);
        var pages = UIManager.instance.PageController;
        BagWalks.Open(walk);
        walk.Press("m_ButtonAutoSell");
        var sale = walk.Await<UI_ItemAutoSell_Popup>();
        // Keeps the player's intent as it was before the fall. The callback resumes it later, as a
        // server's late answer to that press would.
        var pressed = Intent.User;
        FallWhile(() => sale.IsLive && !sale.uiFrame.IsAside && pages.PageCount > 1, () =>
        {
            // He is shown what he had pressed for before he fell.
            using var scope = pressed.Resume();
            UIManager.instance.GetOrNew<UI_ItemAutoSell_Popup>();
        });
        // Two presses for two layers: the first closes the sale window, the second the bag page
        // below it.
        walk.Press(Key.Escape);
        Assert.False(sale.IsLive);
        walk.Press(Key.Escape);
        Assert.Equal(1, pages.PageCount);

        walk.StepSeconds(1);
        var achievements = walk.Open<UI_Achieve>(MainMenuListType.Achievement);
        FallWhile(() => achievements.IsLive);

        // He need not wait for it.
        walk.FallAndStandUp();
        // Opened by hand right after he stands up, the bag comes before the window he had earlier;
        // closing it must bring that one back within a second, without the usual wait.
        BagWalks.Open(walk);
        walk.Press(Key.Escape);
        walk.Await(() => achievements.IsLive, seconds: 1);
        walk.FallAndStandUp();
        walk.Press("UI_PlayButtonSystem/MainMenu");
        // The player may also go straight to the menu; what waits to come back must not take its
        // place.
        walk.Await(() => pages.CurrentPage is UIPage_MainMenu, seconds: 1);

        // The menu from which he had opened it is not below it any more.
        walk.StepSeconds(1);
        walk.Press(Key.Escape);
        walk.Await(() => achievements.IsLive, seconds: 1);
        walk.StepSeconds(1);
        walk.Press(Key.Escape);
        Assert.Equal(1, pages.PageCount);

        var reward = QuestManager.instance.GetUIQuestReward(create: true)!;
        using (Intent.User.Resume())
            reward.ShowForceComplete(new());
        FallWhile(() => reward.IsLive && !reward.uiFrame.IsAside);
        reward.OnClickOKBtn();

        var map = FieldMapWalks.OpenMap(walk);
        FallWhile(() => map.IsLive && !map.uiFrame.IsAside);
        map.OnClick_Close();

        // A tap anywhere closes it, but not the one with which he stands up.
        UI_Reputation_Increase growth;
        using (Intent.User.Resume())
            growth = UI_Reputation_Increase.Show();
        FallWhile(() => growth.IsLive && !growth.uiFrame.IsAside);

        // Lets the hero fall and stand up, then checks that what `isSeen` describes was hidden on
        // the way, stayed away while he was struck again, and returned once the fight was over.
        // `answerLate` runs in the first frame in which the result of his fall is up, to open
        // something at the worst moment.
        void FallWhile(Func<bool> isSeen, Action? answerLate = null)
        {
            var bar = UIManager.instance.uiGameSystemTopBar.Owner;
            var hadBar = bar.Active;
            var isFallen = false;
            // Nothing here clears the watch afterwards, so falls that follow without this helper
            // are still checked by the delegate set last.
            walk.Watch = () =>
            {
                if (!PacketFlow.TryGetScreen<UI_GameResult_Popup>(out _))
                    return;

                Assert.True(!isSeen() && !bar.Active);
                if (!isFallen)
                    answerLate?.Invoke();
                // Asserted further down: without it the checks above would pass silently if the
                // result of the fall had not appeared.
                isFallen = true;
            };
            walk.FallAndStandUp();

            // He sees who strikes him then, and can run from him.
            var place = walk.Player.Owner.Position;
            // A window that still covered the field would swallow the key, so a changed position
            // shows that he has control again.
            walk.Hold(Key.W, 0.5);
            Assert.NotEqual(place, walk.Player.Owner.Position);
            var enemy = MonsterManager.instance.MonstersByFieldObjectID.Values.First(static monster => monster.Owner.Active && !monster.IsDie());
            walk.StepSeconds(2);
            // A fresh blow after two seconds renews the fight, and four more seconds show that the
            // window keeps waiting for its end.
            Strike(walk, victim: walk.Player, attacker: enemy, damage: 1);
            walk.StepSeconds(4);
            Assert.True(isFallen && !isSeen() && !bar.Active);
            Assert.Equal(0, UIManager.instance.GetLayerTransform(UIFrame.Layer.USER, UIFrame.SubLayer.GADGET).LowerLeft.Y);
            // The kill ends the fight, the last thing that holds the window back.
            Strike(walk, victim: enemy, attacker: walk.Player);
            walk.Await(isSeen, "what he had open", seconds: 20);
            Assert.Equal(hadBar, bar.Active);
        }
    }

    /// <summary>
    /// A snapshot of the monsters in the hero's history that are still alive. The array keeps its
    /// members when they die later, so callers ask anew to learn who is left.
    /// </summary>
    private static LivingObject[] Opponents() =>
        [.. CharacterManager.instance.Player!.Controllers.AggroController.EnemyHistories.Select(static blow => blow.Enemy).Where(static enemy => enemy is MonsterObject && !LivingObject.IsNullOrDie(enemy))];

    /// <summary>
    /// Deals the blow on the server, where the client's objects are found again by their ActorID.
    /// The default damage is 4,294,967,295, more than even a health of int.MaxValue, so it kills;
    /// callers pass 1 to start or renew a fight.
    /// </summary>
    private static void Strike(Walk walk, LivingObject victim, LivingObject attacker, uint damage = uint.MaxValue) => walk.Server.Run(world =>
    {
        var host = world.Players[0].Actor!.Host;
        world.Get<Vitals>().Hurt(host.Find(victim.ActorID)!, host.Find(attacker.ActorID)!, damage, isShown: true);
    });

    private static void LeftOpen()
    {
        using var walk = Walk.InField(new() { Level = 9, Position = MeetingPlace }, WalkSetup.Unseen);
        LeaveNews(scrolls: true);
        // Pressed as soon as the news is leaving: a hand that meant to close it must not send the
        // hero off. A second later the same press has to count.
        PressGround();
        Assert.False(IsWalking());
        walk.StepSeconds(1);
        PressGround();
        Assert.True(IsWalking());

        // On a slow machine the press is older than the first picture without the news.
        walk.StepSeconds(2);
        // A frame now lasts 1.2 seconds, longer than the pause that sufficed above, so elapsed
        // time alone cannot tell that the press was meant for the news.
        walk.Frame = 1.2;
        Assert.Equal((false, false), (LeadsAnywhere(new(800, 280)), LeadsAnywhere(new(960, 300))));

        void LeaveNews(bool scrolls = false)
        {
            UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
            GameApp.instance.OpeningQueue.AddWindow(static () => UI_Tutorial_Reward.Show([], isMailed: false));
            var news = walk.Await<UI_Tutorial_Reward>();
            // Three turns of the wheel, 5 seconds apart, keep the news open for at least 15
            // seconds; automatic play may close it only when nobody scrolls any more.
            for (var turn = 0; scrolls && turn < 3; turn++)
            {
                walk.StepSeconds(5);
                Assert.True(news.Exists());
                walk.TurnWheel(-1);
            }
            // News that is leaving counts as gone, so the caller's press falls into the time in
            // which it may still be visible.
            walk.Await(() => !news.Exists() || news.Owner.IsLeaving, "the news has gone", seconds: 30);
            UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
        }

        void PressGround()
        {
            walk.Click(walk.Player.Owner.Position + new Vector3(2, 0, -3));
            walk.Step();
        }

        bool LeadsAnywhere(Vector2 pixel)
        {
            var input = walk.Display.Next;
            // The pointer is in place before the news opens, so only the button changes afterwards
            // and no movement gives the press away.
            input.Mouse = pixel;
            LeaveNews();
            input.ButtonsDown = MouseButtons.Left;
            walk.Step();
            input.ButtonsDown = MouseButtons.None;
            walk.Step();
            return IsWalking();
        }

        static bool IsWalking() => PlayerController.TryGetCurrent(out var player) && player.IsWalkingToClick;
    }

    private static void Reminded()
    {
        const int NextField = 1002, SealedScroll = 705002;
        using var walk = Walk.InField(new() { Level = 9, Position = MeetingPlace, Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 1, SealedScroll)] });
        var told = new List<string>();
        UI_SystemMessage? last = null;
        // Writes down each line once: it is new if it is another object than the last one, however
        // many frames it stays.
        walk.Watch = () =>
        {
            if (PacketFlow.TryGetScreen<UI_SystemMessage>(out var line) && line != last)
                told.Add((last = line).m_txtMessage.Text);
        };
        walk.StepSeconds(3);
        Assert.Empty(told);

        // The bag's red dot is for what he can open already.
        Assert.False(CanOpenScroll());
        walk.Server.Run(static world => world.Get<Levels>().SetLevel(world.Players[0].Character, 10));
        walk.Await(() => told.Count > 0, "what has opened", seconds: 40);
        walk.StepSeconds(0.5);
        walk.Keep("Opened");
        AwaitLine(TextEnum.ReminderSkillPoints);
        walk.StepSeconds(0.5);
        walk.Keep("SkillPoints");
        walk.Server.Run(static world =>
        {
            var actor = world.Players[0].Actor!;
            var room = actor.Character.State<Bag>().FreeSlots(InventoryOfCharacter.Bag.item);
            // Gives as many rings as there are free slots, neither more nor fewer, so that the bag
            // is full.
            world.Get<KillRewards>().Give(actor, E_REWARD_WHY.FIELD_MOB, Reward.Of(E_REWARD_TYPE.ITEM, room, Ring));
        });
        AwaitLine(TextEnum.ReminderFullBag);
        // Ten more seconds in which a repeated or surplus line would still be caught by the
        // assertions below.
        walk.StepSeconds(10);
        string[] opened = [.. ContentLimitDataTable.instance.OpenedBetween(9, 10).Where(static row => row.Purpose != "").Select(static row => row.ContentName)];
        Assert.NotEmpty(opened);
        Assert.All(opened, name => Assert.Single(told, line => line.Contains(name, StringComparison.Ordinal)));
        // Sets the lines about newly opened contents aside; the rest must be exactly these two
        // reminders, in this order and without repeats.
        Assert.Equal([TextEnum.ReminderSkillPoints.Text(), TextEnum.ReminderFullBag.Text()], told.Where(line => !opened.Any(line.Contains)));

        RiseTo(16);
        Assert.True(CanOpenScroll());
        walk.Frame = 0.1;
        AwaitLine(TextEnum.ReminderTrial);
        Assert.Single(told, static line => line.Contains(RuneDataTable.instance.Relics[1].Name, StringComparison.Ordinal));

        // On the way to another map as well.
        GameApp.LoadFieldBySceneID(NextField, E_FIELD_JOIN_TYPE.REALM);
        // Waits until the server has taken the hero off the old map, so the level rises while he
        // is on neither.
        walk.Await(() => walk.Server.Run(static world => world.Players[0].Actor is null));
        RiseTo(21);
        // Single throws unless exactly one content opens at this level, so a changed table shows
        // up here and not as a long wait.
        var raid = ContentLimitDataTable.instance.OpenedBetween(20, 21).Single().ContentName;
        walk.Await(() => told.Exists(line => line.Contains(raid, StringComparison.Ordinal)), raid, seconds: 100);

        // In a dungeon his time counts.
        SceneManager.instance.GoToNextScene(Forge, null);
        walk.AwaitMap(Forge);
        walk.Server.Run(static world => world.Get<Levels>().SetLevel(world.Players[0].Character, 22));
        walk.StepSeconds(10);
        // The level that opens the battlefield was gained inside the dungeon; after ten seconds it
        // must not have been told, and only the return to the field may bring it.
        Assert.DoesNotContain(told, TellsOfBattlefield);
        SceneManager.instance.GoToNextScene(NextField, null);
        walk.AwaitMap(NextField);
        walk.Await(() => told.Exists(TellsOfBattlefield), "the battlefield", seconds: 100);

        // The level opens a skill alarm, which must be dismissed before the reminders can go on;
        // the half second lets it accept the key.
        void RiseTo(int level)
        {
            walk.Server.Run(world => world.Get<Levels>().SetLevel(world.Players[0].Character, level));
            walk.Await<UI_Alarm_GetSpecializeSkill>();
            walk.StepSeconds(0.5);
            walk.Press(Key.Enter);
        }

        // Passes at once if the line has been told before, since `told` only grows.
        void AwaitLine(TextEnum text) => walk.Await(() => told.Contains(text.Text()), $"{text}", seconds: 100);

        static bool TellsOfBattlefield(string line) => line.Contains(ContentLimitDataTable.instance.OpenedBetween(21, 22).Single().ContentName, StringComparison.Ordinal);

        static bool CanOpenScroll() => IndicatorManager.EquipIndicatorInformation.HasUsableBoxItem(
            UI_CharacterInfo.TabTypes.Material, ItemDataTable.instance.GetItemFromPool(SealedScroll).filterIndex);
    }

    private static void AllAtOnce()
    {
        using var walk = Walk.InField(new() { Level = 14, Story = LastKillOfQuest, Position = MeetingPlace });
        walk.Server.Advance(TimeSpan.FromDays(2));
        var mate = walk.Meet("Aldis");
        walk.Await(static () => GameApp.instance.OpeningQueue.CanTalk() && !QuestManager.instance.ContainQuestEvent());

        var (seen, last) = (new List<string>(), new HashSet<string>());
        walk.Watch = () =>
        {
            // The message box is left out of the count because the invitation may lie over another
            // screen; of the others at most one may be visible in a frame.
            var shown = Shown();
            var covering = shown.Where(static name => name != nameof(UI_BMessageBox)).ToList();
            Assert.True(covering.Count <= 1, $"At the same time: {string.Join(' ', covering)}");
            // Adds only names that were absent in the previous frame. A screen open for 100 frames
            // is entered once, and a second entry means that it opened twice.
            seen.AddRange(shown.Except(last));
            last = shown;
        };
        // One server call finishes the quest, gives level, find and achievements, and kills the
        // hero, so the client learns of them together. The player is looked up by name because the
        // mate is in the world too.
        walk.Server.Run(static world =>
        {
            var player = world.Players.Single(static player => player.Character.Name == "Tester");
            world.Get<Quests>().Count(player.Character, QUEST_TARGET.KILL, static _ => true, 20);
            Succeed(world, player);
            world.Get<Vitals>().Hurt(player.Actor!, player.Actor!, uint.MaxValue, isShown: true);
        });
        Assert.Equal(E_RESULT.SUCCESSED, mate.Invite(OwnNumber).result);

        new StoryPlayer(walk).PlayUntil(() =>
        {
            // The package offer is closed here with Escape, but not while a message box lies over
            // it, which would take the key instead.
            if (walk.Sees(nameof(UI_Conditional_Package)) && !walk.Sees(nameof(UI_BMessageBox)))
                walk.Press(Key.Escape);
            // Both conditions are needed: between two screens nothing is shown for a moment, and
            // the last expected one may still be open.
            return last.Count == 0 && !Expected.Except(seen).Any();
        });
        Assert.Single(seen, nameof(UI_Quest_Reward_Edit));
        Assert.Single(seen, nameof(UI_Alarm_GetSpecializeSkill));
    }

    private static void DungeonResult()
    {
        using var walk = Walk.InField(new() { Level = 19 }, new() { BonusEvents = null });
        IndunManager.instance.Reserve_IndunInfo_OpenDungeonEnterUI_ByQuest(Forge);
        var entry = walk.Await<UI_DungeonEnter>();

        // Who would rather run sees where.
        walk.Hold(Key.W, 0.5);
        Assert.True(entry.uiFrame.IsAside);
        walk.Await(() => !entry.uiFrame.IsAside, "the offer", seconds: 5);
        walk.StepSeconds(1);

        // What he could not read before he left waits until he is back.
        var isReadInField = new List<bool>();
        // Returns null, so it shows nothing and only records where the queue ran it. Added before
        // he enters the dungeon, it must run once, in the field, which the last assertion reads as
        // a single true.
        GameApp.instance.OpeningQueue.AddResult(() =>
        {
            isReadInField.Add(SceneManager.instance.IsFieldScene());
            return null;
        });
        walk.Press("UI_DungeonEnter/m_playNormal");
        walk.Await(static () => SceneManager.instance.IsDungeonScene() && ClientLoading.isHostLoadComplete);
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;

        // Time runs, so what a new level has opened is told later.
        walk.Server.Run(static world => world.Get<Levels>().SetLevel(world.Players[0].Character, 22));
        walk.StepSeconds(8);
        Assert.DoesNotContain(nameof(UI_Alarm_GetSpecializeSkill), Shown());
        // Kills on each check, because monsters may appear in several waves before the dungeon is
        // complete.
        walk.Await(() =>
        {
            walk.Server.Run(static world => DungeonRunTests.KillMonsters(world));
            return IndunManager.instance.DungeonState == DungeonProgressState.DungeonCompleteState;
        });
        // Level, find and achievements arrive just as the dungeon ends, when they would compete
        // with its result.
        walk.Server.Run(static world => Succeed(world, world.Players[0]));
        walk.StepSeconds(1);
        walk.Keep("End");

        var result = walk.Await<UI_GameResult_Dungeon>(static result => result.OpenTweenEnd);
        Assert.False(CharacterManager.instance.IsLevelUpShown);
        walk.StepSeconds(3);
        walk.Keep("Result");
        // After three more seconds the result must still be alone; the find and the package offer
        // come only when he is back in the field.
        Assert.Equal([nameof(UI_GameResult_Dungeon)], Shown());

        // Nobody touches it: automatic play leaves.
        walk.Await(static () => SceneManager.instance.IsFieldScene(), seconds: 90);
        walk.Await<UI_UniqueRewardItem_Popup>();
        walk.Await<UI_Conditional_Package>();
        Assert.Equal([true], isReadInField);
    }

    /// <summary>A new level, a rare find and whatever achievements there are.</summary>
    private static void Succeed(global::Server.World world, Player player)
    {
        world.Raise(new Acted(player.Character, CONTENTS_ACTION.KILL, 200));
        world.Get<KillRewards>().Give(player.Actor!, E_REWARD_WHY.FIELD_MOB, Reward.Of(E_REWARD_TYPE.REWARD_RANDOM, 1, RareGear));
        world.Get<Levels>().SetLevel(player.Character, 24);
    }

    private static HashSet<string> Shown()
    {
        var screens = new List<UIBase>();
        Loaded.All(screens);
        // Names in a set: two open screens of one type count as one.
        return [.. screens.Where(IsOpening).Select(static screen => screen.GetType().Name)];
    }

    /// <summary>
    /// Decides what counts as opening by itself: a live screen with a frame that is a banner, one
    /// of the named quest screens, or a window. Screens that still exist but show nothing are left
    /// out, namely a moving popup that has closed and an achievement alarm that is hidden.
    /// </summary>
    private static bool IsOpening(UIBase screen) => screen.IsLive && screen.uiFrame.Exists()
        && (screen is IBanner or UI_QuestStart or UI_Quest_Reward_Edit or UI_Quest_TalkMin || screen.uiFrame.IsWindow)
        && screen is not (UIPopupMoving { Closed: true } or UI_AchieveAlarm { IsShown: false });
}
