/*
 * Plays the hours of a field boss through in a running game, from the first alarm to the prize or
 * to its leaving. Each fact hands a scenario to Walk.Run; the scenario puts a hero into a field,
 * moves the server's clock towards the opening, presses what a player would press and waits for
 * what the client shows. The client is read through singletons such as FieldManager, while the
 * server's world is changed inside walk.Server.Run. Many steps rest on the state that the one
 * before has left, so their order matters. SlayByOther in particular needs a second player, whom
 * Meet has to bring in first.
 */
using System.Numerics;
using Engine;
using Server;

namespace Tests.World;

public class FieldBossWalks
{
    private const int Border = 3001, Canyon = 1003, OldBattlefield = 1040352;
    /// <summary>
    /// The ID by which Host.Find gives the boss on the server. As a constant it can be used in the
    /// static lambda of SlayByOther, which captures nothing.
    /// </summary>
    internal const uint HollinsBoss = 2102;

    /// <summary>From the start of a walk's clock.</summary>
    private static readonly TimeSpan UntilOpening = TimeSpan.FromMinutes(180);

    private static FieldManager Field => FieldManager.instance;

    /// <summary>
    /// Looked up anew on each access, so that a wait follows whichever scene is the current one. It
    /// needs a loaded scene that has music.
    /// </summary>
    private static SoundSource Music => SceneManager.instance.SceneInfo!.backgroundMusic!;

    /// <summary>
    /// IsPlaying is asked first, so the clip is touched only while a track sounds.
    /// </summary>
    private static void AwaitMusic(Walk walk, string track) =>
        walk.Await(() => Music.IsPlaying && Music.Clip!.Name == track, $"the track {track}", seconds: 5);

    /// <summary>
    /// The shown line is compared with the text formatted with the boss's name, so Field.FieldBoss
    /// has to be there as soon as a message is on the screen.
    /// </summary>
    private static void AwaitNews(Walk walk, TextEnum news) => walk.Await(
        () => PacketFlow.TryGetScreen<UI_SystemMessage>(out var line) && line.m_txtMessage.Text == TextDataTable.instance.GetTextFormat(news, Field.FieldBoss!.Name), $"{news}", seconds: 15);

    /// <summary>
    /// Sets the health of the server's actor. The function gets the boss, so a caller can derive
    /// the value from MaxHealth or give a fixed one. Single throws once a second player is in the
    /// world, so this can't be used after Meet.
    /// </summary>
    private static void Weaken(Walk walk, Func<Actor, uint> health) => walk.Server.Run(world =>
    {
        var boss = world.Players.Single().Actor!.Host.Find(HollinsBoss)!;
        boss.Health = health(boss);
    });

    [Fact]
    public void The_boss_is_announced_found_fought_and_pays() => Walk.Run(FieldBossHour);

    [Fact]
    public void The_way_to_a_boss_can_be_taken_later_and_from_afar() => Walk.Run(FarFromBoss);

    [Fact]
    public void Who_comes_early_is_led_to_the_boss_when_it_appears() => Walk.Run(EarlyForBoss);

    [Fact]
    public void A_boss_that_comes_upon_the_player_leaves_when_its_time_is_up() => Walk.Run(FieldBossTimeOut);

    [Fact]
    public void Who_is_too_young_for_the_bosses_field_is_not_called_there() => Walk.Run(TooYoung);

    private static void FieldBossHour()
    {
        using var walk = Walk.InField(new() { Level = 30, Map = Border, Position = new(38, 0.6f, 8) });
        // The clock is put at 180 - 4 = 176 minutes: the banner is out, but the boss is not, and
        // so a press on it brings the countdown page. The four minutes advanced further down
        // complete the 180.
        walk.Server.Advance(UntilOpening - TimeSpan.FromMinutes(4));
        walk.Await(() => walk.Sees("UI_BossAppear_Alarm/Banner"), seconds: 5);
        walk.StepSeconds(0.5);
        walk.Keep("Alarm");
        walk.Press("UI_BossAppear_Alarm/Banner");
        walk.Await<UI_BossTimer_Popup>();
        walk.Step(3);
        walk.Keep("Timer");

        walk.Server.Advance(TimeSpan.FromMinutes(4));
        // Nothing is pressed between the opening and this page: it has to come by itself.
        var details = walk.Await<UI_BossAppear_Popup>();
        walk.StepSeconds(1);
        walk.Keep("Details");
        walk.Press(details.m_MoveButton);
        // The button only sends him on his way. He belongs to the squad when he gets there, hence
        // the longer wait, and the entrance film comes after that.
        walk.Await(() => Field.HasJoinedFieldBossSquad, seconds: 15);
        Presentation.CutsceneWalks.Watch(walk, "Entrance", 2);

        var boss = Field.FieldBoss!;
        // This is the holder of the health, not a number, so the wait below reads a fresh Value
        // each time it asks.
        var health = walk.Player.LivingData.Health;
        walk.Await(() => Field.IsFieldBossBattle && health.Value < walk.Player.LivingData.MaxHealth.Value, "a blow of the boss", seconds: 20);
        AwaitMusic(walk, "FieldBoss");
        // Backing away gives the boss a distance to close. The key is held until the chase begins.
        walk.Hold(Key.S, () => walk.Await(() => boss.CompareAIState(AIStateTypes.Chase), "that it comes after him", seconds: 10));
        // Both have to be true at the same moment: a shaken camera counts only while the boss is
        // chasing.
        walk.Await(() => boss.CompareAIState(AIStateTypes.Chase) && CameraController.instance.m_tweenShakeController!.LocalPosition != default, "a step that shakes the ground", seconds: 5);
        // The grade reached here decides which row of the reward table is looked up after the
        // victory.
        walk.Hold(Key.Space, () => walk.Await(() => Field.CurrentFieldBossOpen!.HasAchievedRewardGrade, seconds: 15));
        walk.Keep("Fight");
        Assert.True(walk.Await<Brask.UI.UI_Radar>().m_warningImage.Color is { R: 1, G: 0, B: 0 }, "The minimap warns of a boss that is near.");

        // Who has looked about sees the view glide back to the boss.
        var (view, fastest) = (CameraController.instance.Owner, 0f);
        walk.Drag(new(500, 400), new(700, 400), MouseButtons.Right);
        // Takes the largest turn between two neighbouring frames out of 75. Directions of 0, 4 and
        // 10 give turns of 4 and 6, so fastest is 6 and passes. Less than 1 means that the view
        // has not come back, more than 15 that it has jumped.
        for (var i = 0; i < 75; i++)
        {
            var ahead = view.Forward;
            walk.Step();
            fastest = MathF.Max(fastest, ahead.AngleTo(view.Forward));
        }
        Assert.InRange(fastest, 1, 15);

        // Half of its health brings the news of its fury. After that a health of 1 leaves the
        // death to his own next blow, which the victory and the prize depend on.
        Weaken(walk, static boss => boss.MaxHealth / 2);
        walk.Hold(Key.Space, () => AwaitNews(walk, TextEnum.NOTICE_BOSS_FURY));
        Weaken(walk, static _ => 1);
        walk.Hold(Key.Space, () => AwaitNews(walk, TextEnum.NOTICE_BOSS_DIE));
        Presentation.CutsceneWalks.Watch(walk, "Victory", 1.5);
        var result = walk.Await<UI_BossReward>();
        walk.StepSeconds(1);
        walk.Keep("Result");
        // Single demands exactly one row for the boss and the grade he has reached; none or two
        // would throw.
        var prize = FieldBossRewardDataTable.instance.GetItemsByBossIndex(boss.MonsterData.ID)!.Single(row => row.RewardGrade == Field.CurrentFieldBossOpen!.RewardGrade);
        // The whole purse is compared with the prize, so nothing before this point may have paid
        // him coin.
        Assert.Equal(RewardDataTable.instance.GetRewardPackageDatas(prize.RewardRefIndex)!.Single(row => row.RewardType == E_REWARD_TYPE.COIN).RewardAmount,
            UserDataStorage.AccountInfo.Value.SelectedRealm!.Coin);
        Assert.False(Field.HasJoinedFieldBossBattle);
        AwaitMusic(walk, "Border");
        Assert.Equal(BattlePlayType.Manual, UserDataStorage.BattleInfo.PlayType.Value);
        walk.Press(Key.Enter);
        walk.Await(static () => PacketFlow.TryGetScreen<UI_AlarmGetItem_TitleType>(out var notice) && notice.Owner.Active, "the notice of the prize, which the film and the result would have hidden", seconds: 2);
        walk.Await(() => !boss.Owner.Active && !result.Exists(), seconds: 12);

        // The empty ring takes nobody's place in a queue.
        var controller = (PlayerController)walk.Player.Controllers.BController;
        // He enters the queue far outside the ring and is then set down inside it. Were the order
        // the other way round, his coming into the ring would not be tested against a place that
        // he already holds.
        controller.API_Warp(new(-66, 0, 0), default);
        walk.StepSeconds(2);
        PartyMatchingManager.instance.StartAutoMatch(PartyMatchingManager.PartyMatchTypes.Indun, 4301);
        walk.Await(static () => PartyMatchingManager.instance.IsPartyMatching, "his place", seconds: 3);
        controller.API_Warp(new(36, 0, 29), default);
        walk.StepSeconds(2);
        Assert.Equal((true, false), (PartyMatchingManager.instance.IsPartyMatching, Field.HasJoinedFieldBossBattle));
        // Gives the place up, so that the rounds below begin without a queue.
        PartyMatchingManager.instance.RequestPartyMatchCancel();

        // Nor is it the boss's when somebody falls there.
        walk.FallAndStandUp();

        // He stays on the map, and is led to the next ones without a question. Others are quicker, or its hour ends: he plays on by hand.
        walk.Meet("Aldis", new() { Level = 30, Map = Border });
        // The boss is lost to him in four ways. The first opening was at 3 hours, so the rounds
        // take the clock to about 6, 9, 11 and 23 hours. The last one adds 30 minutes instead of a
        // blow, which ends the boss's hour.
        foreach (var (end, hours) in ((string, int)[])[("slain in his sight", 3), ("slain before", 3), ("slain while he lies fallen", 2), ("over", 12)])
        {
            // In two of the rounds he starts far off, so that he is still on his way when the boss
            // is gone. In the others he starts nearer to it.
            controller.API_Warp(end is "slain before" or "over" ? new(-66, 0, 0) : new(8, 0, 7), default);
            walk.StepSeconds(2);
            walk.Server.Advance(TimeSpan.FromHours(hours));
            walk.Press("m_FieldBossAlarmButton");
            if (end == "slain before")
                SlayByOther(walk);
            // In the round "slain before" the page was opened while the boss lived, and its button
            // is pressed after the death. He has to set out even then, and to be stopped later
            // like in the other rounds.
            walk.Press(walk.Await<UI_BossAppear_Popup>().m_MoveButton);
            walk.Await(static () => Field.IsLedToFoe, "the way to the next boss", seconds: 2);
            if (end == "slain while he lies fallen")
                walk.Fall();
            if (end is "slain in his sight" or "slain while he lies fallen")
                SlayByOther(walk);
            else if (end == "over")
                walk.Server.Advance(TimeSpan.FromMinutes(30));
            // Asks for his state and not for the round, so it also helps him up when something
            // else has killed him on the way.
            if (walk.Player.IsDie())
                walk.Press("ReviveNear");
            walk.Await(static () => UserDataStorage.BattleInfo.PlayType.Value == BattlePlayType.Manual, $"the end of the way to a boss: {end}", seconds: 30);
            Assert.False(Field.HasJoinedFieldBossBattle);
        }
    }

    /// <summary>
    /// Strikes as the second player, so Meet has to come before it; with one player the index
    /// throws. Health is a uint, so a blow of uint.MaxValue is as large as any health can be.
    /// </summary>
    private static void SlayByOther(Walk walk) => walk.Server.Run(static world =>
    {
        var other = world.Players[1].Actor!;
        world.Get<Vitals>().Hurt(other.Host.Find(HollinsBoss)!, other, uint.MaxValue, isShown: false);
    });

    private static void TooYoung()
    {
        using var walk = Walk.InField(new() { Level = 14 }, WalkSetup.Unseen);
        walk.Server.Advance(UntilOpening - TimeSpan.FromMinutes(4));
        // Waits for the alarm itself first. Without that, the missing banner could just mean that
        // the alarm had not begun, and would say nothing about his level.
        walk.Await(static () => Field.CurrentFieldBossOpen is { IsAlarm: true }, seconds: 5);
        walk.StepSeconds(1);
        Assert.False(walk.Sees("UI_BossAppear_Alarm/Banner") || walk.Sees("m_FieldBossAlarmButton"));
        // The clock is left alone and only his level goes from 14 to 15, so the button that
        // appears now is owed to the level.
        walk.Server.Run(static world => world.Get<Levels>().SetLevel(world.Players[0].Character, 15));
        walk.Await(() => walk.Sees("m_FieldBossAlarmButton"), seconds: 5);
    }

    private static void FarFromBoss()
    {
        using var walk = Walk.InField(new() { Level = 22, Map = Border });
        walk.FollowQuest(OldBattlefield);
        // Each press moves on to another play type and returns it, so the loop presses until the
        // wanted one comes round. It would not end if that type were never offered.
        while (walk.PressPlayType() != BattlePlayType.AutoNormalAttack) { }
        walk.Server.Advance(UntilOpening - TimeSpan.FromMinutes(1));
        walk.Press("UI_BossAppear_Alarm/Banner");
        walk.Server.Advance(TimeSpan.FromMinutes(1));
        var details = walk.Await<UI_BossAppear_Popup>();
        walk.StepSeconds(3);
        GameApp.instance.BattleModeEnable();
        // One second less than the battle mode lasts, so he still counts as being in battle when
        // the button is pressed.
        walk.StepSeconds(BattleStateController.BATTLE_TIME_EXTEND - 1);
        // From so far away the client has no object of the boss yet, so the order to go there
        // can't lean on one.
        Assert.False(Field.FieldBoss.Exists());
        walk.Press(details.m_MoveButton);

        // Neither a fall, the end of a battle with a player, the next round of his hunt, a step by hand nor another play type leads him to his quest instead.
        walk.FallAndStandUp();
        walk.StepSeconds(1);
        // Failing the quest with RESTART and beginning it again stands for the next round of the
        // hunt. Each disturbance is followed by a second in which it could lead him astray.
        walk.Server.Run(static world =>
        {
            var (quests, player) = (world.Get<Quests>(), world.Players[0]);
            quests.Fail(player.Character, QUEST_TYPE.REPEATABLE_EVENT, QUEST_CANCEL_REASON.RESTART);
            quests.Begin(player, OldBattlefield);
        });
        walk.StepSeconds(1);
        walk.Hold(Key.S, 0.5);
        walk.StepSeconds(1);
        while (walk.PressPlayType() != BattlePlayType.AutoNormalAttack) { }
        walk.StepSeconds(1);
        // The last disturbance: the way to the boss has to outlive a lost connection as well.
        walk.LoseConnection();
        walk.Await(() => Field.HasJoinedFieldBossSquad, seconds: 25);
        walk.StepSeconds(5);
        // A target quest here would mean that his hunt had taken the place of the boss.
        Assert.Null(QuestManager.instance.UserTargetQuest);

        // Nor does the button in the fight, when he has not chosen the boss.
        walk.Await(() => !Field.IsTracing && Field.IsFieldBossBattle, "the fight", seconds: 20);
        ((PlayerController)walk.Player.Controllers.BController).ManualTargeting(null);
        walk.Halt();
        while (walk.PressPlayType() != BattlePlayType.AutoNormalAttack) { }
        walk.StepSeconds(3);
        Assert.True(Field.HasJoinedFieldBossBattle);
        Assert.Null(QuestManager.instance.UserTargetQuest);

        // It is above his strength, and he lies there until somebody else has slain it. What he did before goes on after it.
        var boss = Field.FieldBoss!.ActorID;
        // Hurt takes the one who is struck first and the one who strikes second: here the boss
        // fells him. The next blow has the two in the opposite order.
        walk.Server.Run(world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, world.Players[0].Actor!.Host.Find(boss)!, uint.MaxValue, isShown: false));
        walk.Await<UI_GameResult_Popup>();
        walk.Server.Run(world => world.Get<Vitals>().Hurt(world.Players[0].Actor!.Host.Find(boss)!, world.Players[0].Actor!, uint.MaxValue, isShown: false));
        walk.Await(() => !walk.Player.IsDie(), "the revival", seconds: 40);
        walk.Await(static () => QuestManager.instance.UserTargetQuest is not null, "the quest", seconds: 30);
        FollowedQuest.ExpectToGoOn(OldBattlefield);
        // The play type was chosen before the boss came, and neither the fight nor the fall may
        // have changed it.
        Assert.Equal(BattlePlayType.AutoNormalAttack, UserDataStorage.BattleInfo.PlayType.Value);
    }

    [Fact]
    public void Who_comes_to_a_boss_from_another_field_fights_it() => Walk.Run(FromAnotherField);

    private static void FromAnotherField()
    {
        using var walk = Walk.InField(new() { Level = 30, GearLevel = 30, Map = Canyon }, WalkSetup.Unseen);
        walk.Server.Advance(UntilOpening);
        walk.Await(() => walk.Sees("m_FieldBossAlarmButton"), seconds: 5);
        walk.Press("m_FieldBossAlarmButton");
        var details = walk.Await<UI_BossAppear_Popup>();

        // The story's next chapter is played elsewhere. Once it has been announced, it does not call him away.
        walk.Server.Run(static world => world.Get<Quests>().Begin(world.Players[0], 1010103));
        walk.Press(details.m_MoveButton);
        // The boss is on another map, so the journey is confirmed in a message box first.
        walk.Await<UI_BMessageBox>().OnClickOK();
        walk.Await(static () => SceneManager.instance.CurrentScene?.SceneID == Border, "the border", seconds: 60);
        // The title shows that the new chapter has been announced. Only then does the missing
        // message box further down prove that the story does not call him away.
        walk.Await<UI_QuestStart>();
        // The pattern binds the boss once per try, so both conditions look at the same object. A
        // ratio below 1 shows that it has really been struck.
        walk.Await(static () => Field.FieldBoss is var boss && boss.Exists() && boss.LivingData.HealthRatio < 1, "a blow", seconds: 60);
        Assert.False(PacketFlow.TryGetScreen<UI_BMessageBox>(out _));

        // All clients let the same time pass between an order and its blow, whenever it comes.
        var orders = (NetObjectController)Field.FieldBoss!.Controllers.BController;
        // Waiting for 0 and then for another index starts the measurement just when an order
        // arrives. The order must still stand 0.1 seconds before the update time is over: with an
        // update time of 1 second, after 0.9. Three rounds keep a single lucky moment from
        // passing.
        for (var order = 0; order < 3; order++)
        {
            walk.Await(() => orders.NextSkillLevelIndexFromAIServer == 0, "the blow before", seconds: 10);
            walk.Await(() => orders.NextSkillLevelIndexFromAIServer != 0, "an order", seconds: 10);
            walk.StepSeconds(GameApp.instance.m_monsterAIUpdateTime - 0.1);
            Assert.NotEqual(0, orders.NextSkillLevelIndexFromAIServer);
        }

        // After the fight it does, although no gate leads there.
        var boss = Field.FieldBoss!.ActorID;
        walk.Server.Run(world => world.Get<Vitals>().Hurt(world.Players[0].Actor!.Host.Find(boss)!, world.Players[0].Actor!, uint.MaxValue, isShown: false));
        walk.Await<UI_BossReward>(seconds: 30);
        walk.Await(static () => SceneManager.instance.CurrentScene?.SceneID == 1001, "the way to the story", seconds: 90);
    }

    private static void EarlyForBoss()
    {
        using var walk = Walk.InField(new() { Level = 30, Map = Canyon }, WalkSetup.Unseen);
        walk.Server.Advance(UntilOpening - TimeSpan.FromMinutes(2));
        walk.Await(static () => UIManager.instance.FieldBossAppearAlarm!.IsLive, "the banner", seconds: 5);

        // It comes along to another map, and the next call still finds a place beside it.
        UIManager.instance.PageController.ProcessGameStart(1002, HostObjective.NOT_SPECIFIED);
        walk.Await(static () => SceneManager.instance.CurrentScene?.SceneID == 1002, "the other map");
        walk.AwaitField();
        // A second call is opened by hand, to see that both find room, and closed again before the
        // banner is pressed.
        var call = UIManager.instance.New<UI_HolyWar_Alarm>();
        walk.StepSeconds(0.5);
        walk.Keep("Calls");
        call.Close();
        walk.Press("UI_BossAppear_Alarm/Banner");
        walk.Await<UI_BossTimer_Popup>();
        walk.StepSeconds(0.5);
        // Enter on the countdown page asks whether he wants to travel, and the Enter after that
        // says yes.
        walk.Press(Key.Enter);
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);

        // The banner has gone, and takes none.
        walk.Press(Key.Enter);
        walk.Await(static () => SceneManager.instance.CurrentScene?.SceneID == Border, "the border");
        walk.AwaitField();
        walk.FollowQuest(OldBattlefield);
        // She is needed further down, where SlayByOther strikes as the second player.
        walk.Meet("Aldis", new() { Level = 30, Map = Border });
        // The two minutes that were left until the opening. He is on the boss's map by now and
        // follows a quest, from which the boss has to take him.
        walk.Server.Advance(TimeSpan.FromMinutes(2));

        // Whom he greets on the way does not keep him from it.
        var resident = NPCManager.instance.NPCObjectDic.Values.First(static npc => npc.IsLive);
        // The talk is tried inside the wait: && holds it back until he is being led, and its
        // success ends the wait, so it falls right into the way. The talk stops him, and his
        // joining the squad afterwards shows that the way was taken up again.
        walk.Await(() => Field.IsLedToFoe && QuestManager.instance.TalkToNpcObject(resident, talkStep: null), "the way to the boss", seconds: 20);
        Assert.False(Field.IsLedToFoe);
        walk.Await(() => Field.HasJoinedFieldBossSquad, seconds: 40);

        // He falls, and others slay it before his first blow: he stands up at the camp, and his quest goes on.
        walk.Fall();
        // Nobody has a reward to give him this time, so no result page is awaited, only his quest.
        SlayByOther(walk);
        walk.Await(static () => QuestManager.instance.UserTargetQuest is not null, "the quest after the film", seconds: 8);
        FollowedQuest.ExpectToGoOn(OldBattlefield);
    }

    /// <summary>Nobody has beaten it: it fades on its feet, and everybody lets go of it.</summary>
    internal static void ExpectToLeave(Walk walk, MonsterObject boss)
    {
        // IsDie is true for a boss that merely leaves, too, so the animation has to tell the
        // difference: one second later it still plays Idle.
        walk.Await(boss.IsDie, "its end", seconds: 5);
        walk.StepSeconds(1);
        walk.Keep("Leaves");
        Assert.True(boss.Controllers.AnimationController.CheckCurrentAnim(AnimatorHash.Idle));
        Assert.NotEqual(boss, ((PlayerController)walk.Player.Controllers.BController).AutoTarget);
        Assert.False(UI_BossStatus.IsUIShowing());
        walk.Await(() => !boss.Owner.Active, "an empty place", seconds: 2);
    }

    [Fact]
    public void The_title_of_a_new_quest_waits_until_the_hero_is_out_of_danger() => Walk.Run(QuestBesideBoss);

    private static void QuestBesideBoss()
    {
        // There are two chapters because the title is tested twice, once beside a wolf and once
        // beside the boss.
        const int FirstStory = 1010102, NewStory = 1010103;
        using var walk = Walk.InField(new() { Level = 30, Map = Border, Position = new(36, 0, 29) }, WalkSetup.Unseen);

        // Any enemy is dangerous once half of the health is lost.
        var wolf = MonsterManager.instance.MonstersByFieldObjectID.Values.First(static monster => monster.Owner.Active && !monster.IsDie());
        Begin(FirstStory);
        // At 0.4 of his health the wolf is a danger, and the title has to stay away. In the next
        // call the same wolf takes a single point, and the title has to come.
        BeStruck(wolf, health: 0.4f);
        BeStruck(wolf, health: 1, isSeen: true);
        walk.StepSeconds(3);

        // A patrol is under way when the boss appears. Only so does the last check, that he does
        // not go back to it, mean anything.
        Assert.True(UserDataStorage.PatrolPathInformation.SetPatrolPath(walk.Player.Owner.Position, out _));
        Field.StartTracingPatrol();
        walk.Server.Advance(UntilOpening);
        walk.Await(() => Field.HasJoinedFieldBossSquad, seconds: 5);
        var boss = Field.FieldBoss!;
        Presentation.CutsceneWalks.Watch(walk, "Entrance", 5);
        Field.StartNavigationToFieldBoss();
        while (walk.PressPlayType() != BattlePlayType.Manual) { }
        Begin(NewStory);
        // Blows of one point kept no title away beside the wolf. Beside a boss they have to.
        BeStruck(boss, health: 1);

        // One blow by hand is now enough to kill it. With the danger gone, the title that was held
        // back appears.
        walk.Server.Run(world => world.Players[0].Actor!.Host.Find(boss.ActorID)!.Health = 1);
        walk.Hold(Key.Space, () => walk.Await(boss.IsDie, seconds: 15));
        walk.Await<UI_QuestStart>(seconds: 30);

        // As when he comes back from the town: he has fought it by hand, and goes on so.
        Field.GoOnWithPatrol();
        Assert.False(Field.IsPatrol());

        void Begin(int story) => walk.Server.Run(world => world.Get<Quests>().Begin(world.Players[0], story));

        // Has the enemy strike him once a second and watches for the title. He is healed before
        // each blow, so the losses do not add up: with 1000 health and a share of 0.4 the blow is
        // 1 + 600 = 601 and leaves 399, just below the share. A share of 1 gives a blow of 1.
        void BeStruck(LivingObject enemy, float health, bool isSeen = false)
        {
            // When the title is expected, the loop ends as soon as it is there. Otherwise it runs
            // all 14 seconds, and the title has to be missing after each blow.
            for (var second = 0; second < 14 && !(isSeen && PacketFlow.TryGetScreen<UI_QuestStart>(out _)); second++)
            {
                walk.Server.Run(world =>
                {
                    var hero = world.Players[0].Actor!;
                    Vitals.Heal(hero, uint.MaxValue / 2);
                    world.Get<Vitals>().Hurt(hero, hero.Host.Find(enemy.ActorID)!, 1 + (uint)(hero.Health * (1 - health)), isShown: true);
                });
                walk.StepSeconds(1);
                Assert.True(isSeen || !PacketFlow.TryGetScreen<UI_QuestStart>(out _));
            }
            Assert.Equal(isSeen, PacketFlow.TryGetScreen<UI_QuestStart>(out _));
        }
    }

    [Fact]
    public void Who_waits_for_a_holy_war_may_fight_a_boss_meanwhile() => Walk.Run(BossBeforeHolyWar);

    private static void BossBeforeHolyWar()
    {
        using var walk = Walk.InField(new() { Level = 30, GearLevel = 30, Map = Border, Position = new(38, 0.6f, 8) }, WalkSetup.Unseen with { HasConflicts = true });
        walk.Server.Advance(UntilOpening);
        walk.Await<UI_HolyWar_Alarm>();
        walk.StepSeconds(1);
        walk.Press("HolyWarCall");
        walk.Press(walk.Await<UI_HolyWar>().m_QuickButton);
        // Kept in a local, since the check after his revival asks whether this very page is still
        // alive.
        var queue = walk.Await<UI_BattleField_WaitingLines>();
        walk.Press("m_FieldBossAlarmButton");
        walk.Press(walk.Await<UI_BossAppear_Popup>().m_MoveButton);
        walk.Await(static () => Field.IsFieldBossBattle, "the fight", seconds: 30);

        // To stand up there is to come to the boss once more.
        walk.Fall();
        walk.StepSeconds(1);
        walk.Press("ReviveHere");
        walk.Await(() => !walk.Player.IsDie(), "the revival");
        walk.StepSeconds(2);
        Assert.True(queue.IsLive);

        // Nor do other maps take his place: he leaves the fight, and then his quest leads him on.
        SceneManager.instance.AskToMoveScene(Canyon, static _ => { });
        // Two questions come one after the other: the first is about the journey, the second about
        // leaving the fight with the boss.
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.Confirm(TextEnum.FIELD_BOSS_BATTLE_EXIT_ARLAM);
        AwaitQueue(Canyon);
        // The quest takes him back to the border, so his place is tested over two changes of map.
        walk.FollowQuest(OldBattlefield);
        AwaitQueue(Border);
        HolyWarWalks.AdvanceTo(walk, -62);
        PacketFlow_Conflict.Send_CS_ConflictFieldList(isForceSend: true);
        walk.Await(static () => UIManager.instance.Get<UI_BattleField_WaitingLines>()!._MaximizeObj.m_EnterButton.IsUsable, "a place");

        // Nobody can join any more, and the place that he has been given does not come along.
        HolyWarWalks.ExpectToWaitBeforePortal(walk, Canyon);

        // Waits for the map and a playable field before it asks for the place, so the 5 seconds
        // don't include the loading.
        void AwaitQueue(int map)
        {
            walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map, $"the map {map}", seconds: 90);
            walk.AwaitField();
            walk.Await(static () => PartyMatchingManager.instance.IsPartyMatching, "his place", seconds: 5);
        }
    }

    private static void FieldBossTimeOut()
    {
        // These hundred rings are there to leave no room in the bag. The sign of the mail on the
        // prize at the end depends on it.
        var rings = Enumerable.Repeat(Reward.Of(E_REWARD_TYPE.ITEM, 1, 187502), 100);
        using var walk = Walk.InField(new() { Level = 30, Map = Border, Position = new(36, 0, 29), Rewards = [.. rings] }, WalkSetup.Unseen);
        walk.Server.Advance(UntilOpening);
        // He already stands in the ring when the boss appears, so he joins without pressing
        // anything.
        walk.Await(() => Field.HasJoinedFieldBossSquad, seconds: 5);
        var boss = Field.FieldBoss!;
        Presentation.CutsceneWalks.Watch(walk, "Entrance", 5);

        // Who has evaded it out of its ring is led back by the attack key, and goes on by hand.
        ((PlayerController)walk.Player.Controllers.BController).ManualTargeting(boss);
        // About 21 away from where he stood, which is outside the ring: his place in the squad has
        // to lapse.
        walk.Player.Controllers.BController.API_Warp(new(38, 0.6f, 8), default);
        walk.Await(() => !Field.HasJoinedFieldBossSquad, seconds: 2);
        walk.Hold(Key.Space, () => walk.Await(() => Field.CurrentFieldBossOpen!.HasAchievedRewardGrade, seconds: 15));
        Assert.Equal(BattlePlayType.Manual, UserDataStorage.BattleInfo.PlayType.Value);
        // Warps him to the place and direction he already has, so that nothing but the quests'
        // pause can change.
        MovieSceneManager.instance.StartRoutine(MovieSceneManager.instance.CO_PlayerWarp(walk.Player.Owner.Position, walk.Player.Owner.WorldAngles));
        walk.StepSeconds(1);
        Assert.False(QuestManager.instance.IsPause, "Quests go on after a warp, also in the fight.");

        // A tap on its gauge lets go of it, the next one has him fight it by himself.
        walk.Press("UI_BossRaidStatus/Body");
        walk.StepSeconds(0.5);
        walk.Press("UI_BossRaidStatus/Body");
        walk.StepSeconds(0.5);
        Assert.Equal(BattlePlayType.AutoNormalAttack, UserDataStorage.BattleInfo.PlayType.Value);

        // The opening lasts no longer than this, so the boss leaves unbeaten.
        walk.Server.Advance(TimeSpan.FromMinutes(30));
        ExpectToLeave(walk, boss);
        walk.Await(static () => !MovieSceneManager.instance.IsMovieSceneMode, "the end of the film", seconds: 5);
        Assert.False(Field.HasJoinedFieldBossBattle || Field.IsFieldBossOpenState);

        // The bag was full, so the prize bears the sign of the mail.
        Assert.Single(walk.Await<UI_BossReward>().Owner.GetAllBelow<UI_ItemExpressionMail>());
        Assert.Equal(BattlePlayType.Manual, UserDataStorage.BattleInfo.PlayType.Value);

        // Its ring is a place like any other until the next hour.
        foreach (var place in (Vector3[])[new(38, 0.6f, 8), new(36, 0, 29)])
        {
            // First outside the ring and then inside it, because it is his entering that could
            // draw him into a battle.
            walk.Player.Controllers.BController.API_Warp(place, default);
            walk.StepSeconds(1);
        }
        Assert.False(Field.HasJoinedFieldBossBattle);
        // The 30 minutes from before and these 150 make 180, the distance from one opening to the
        // next.
        walk.Server.Advance(TimeSpan.FromMinutes(150));
        walk.Await(() => Field.IsFieldBossOpenAndInvolved && boss.IsLive, "the next hour", seconds: 5);
        // It has to stand at its own place again, and not where the last fight had drawn it.
        Assert.True(Vector3.Distance(boss.Owner.Position, new(36, 0, 34)) < 3);
    }
}
