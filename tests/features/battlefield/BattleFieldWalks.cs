/*
 * Walks a running client through the battlefield: the lobby and the queue, the fight, the result,
 * the ranking, and the way back to the field. The facts and the theory hand private methods to
 * Walk.Run; most of these enter through ContestCourse and then AwaitMap, while BattleField presses
 * its way through the windows. Input goes in at the client, and events that would take long or
 * depend on chance are brought about in walk.Server.Run. What the client then shows is awaited,
 * because it follows the server with a delay.
 */
using System.Numerics;
using Brask;
using Brask.DataTypes;
using Engine;
using Server;
using Menu = UI_MenuArena.MenuTypes;

namespace Tests;

public sealed class BattleFieldWalks
{
    private const int Field = 1001, Map = 8001;

    [Fact]
    public void A_battlefield_is_entered_fought_and_left_for_the_field() => Walk.Run(BattleField);

    [Fact]
    public void Who_comes_too_late_for_a_box_does_not_stay_there() => Walk.Run(ComeTooLate);

    /// <summary>
    /// Five checks in one battle: short steps, reports along a wall, automatic play, a box lost on
    /// the way, and a hidden target. The way to the box comes after the warp back to the camp.
    /// </summary>
    private static void ComeTooLate()
    {
        // How near the box he is when it is destroyed: close to it, but still on his way, so that
        // the arrival can be awaited afterwards.
        const float NearlyThere = 3.9f;
        using var walk = Walk.InField(new() { Level = 24 }, WalkSetup.Unseen);
        ContestCourse.All["battlefield"].Ask(walk);
        AwaitMap(walk, Map);
        walk.StepSeconds(4);

        // Two short steps are over before the next report of his way is due. Others still see where he stops.
        walk.Hold(Key.W, seconds: 0.1);
        walk.Hold(Key.W, seconds: 0.4);
        walk.StepSeconds(0.5);
        // The server's place for him is what others are shown, so it may be at most half a metre
        // from where he stands in his own client.
        Assert.InRange(walk.Server.Run(world => world.Players[0].Actor!.Position.DistanceTo(walk.Player.Owner.Position.ToPos3D())), 0, 0.5f);

        // Along a winding wall, too, each report leads the others as far as he comes until the next one. They would see him stand before that.
        var start = walk.Player.Owner.Position;
        List<(Vector3 Place, Vector3 Goal)> reports = [];
        Debug.OnLogPacket += (message, _) =>
        {
            // The log holds other packets too, so his own moves are picked out by his number.
            if (message is CS_CharacterMove move && move.charNo == walk.Player.CharacterData.CharacterNumber)
                reports.Add((move.stPos.ToVector3(), move.stPosTarget.ToVector3()));
        };
        walk.Player.Controllers.BController.API_Warp(new(3.6f, 0, -35.6f), new(0, 58, 0));
        walk.StepSeconds(1);
        // The warp and the second of rest may have sent reports of their own, which do not belong
        // to the way along the wall.
        reports.Clear();
        // Each report is compared with the next one. If his goal was 3 ahead, he may have gone
        // less than 3.3 by then; at 3.5 the others would have seen him stand and wait.
        walk.Hold(Key.W, seconds: 3);
        Assert.All(reports.Zip(reports.Skip(1)), static pair =>
            Assert.True(Vector3.Distance(pair.First.Place, pair.Second.Place) < Vector3.Distance(pair.First.Place, pair.First.Goal) + 0.3f, $"{pair}"));
        walk.Player.Controllers.BController.API_Warp(start, default);
        walk.StepSeconds(1);

        // Nobody is near the camp. Automatic play does not wait there for somebody to come.
        var camp = walk.Player.Owner.Position;
        walk.PressPlayType();
        walk.Await(() => Vector3.Distance(walk.Player.Owner.Position, camp) > 5, "his way to the fight", seconds: 5);
        walk.Press("UI_BattleField_Chase/Box");
        // The next wait has to catch him between 3.9 and his arrival, so the steps of time must be
        // small enough not to skip that stretch.
        walk.Frame = 0.05;
        walk.Await(() => Vector3.Distance(walk.Player.Owner.Position, FieldManager.instance.TracePosition) < NearlyThere, "the box", seconds: 60);
        walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Actor!;
            // The living monster nearest to him is taken for the box, and the second nearest deals
            // the blow, so that it is lost to somebody else. This needs two living monsters.
            var monsters = hero.Host.Actors.OfType<Monster>().Where(static monster => !monster.IsDead).OrderBy(monster => monster.Position.DistanceTo(hero.Position)).ToList();
            world.Get<Vitals>().Hurt(monsters[0], monsters[1], monsters[0].Health, isShown: false);
        });
        // With the box gone, the way to it must still come to an end, and he must be free of the
        // steering.
        walk.Await(static () => !FieldManager.instance.IsTracing, "the arrival");
        Assert.False(((PlayerController)walk.Player.Controllers.BController).IsSteered);

        // What the player no longer sees is hidden, and a resident looks for somebody else.
        var fighter = CharacterManager.instance.CharacterList.First(static other => other.Controllers.BController is ArenaEnemyBotController { AIState: not AIStateTypes.Idle } && !other.IsDie()).Controllers.LivingObjectUtilityController;
        var hidden = MonsterManager.instance.MonstersByFieldObjectID.Values.First(static monster => monster.Owner.Active && !monster.IsDie());
        fighter.SetTarget(hidden);
        hidden.SetActive(false);
        walk.StepSeconds(4);
        Assert.NotEqual(hidden, fighter.GetTarget());
    }

    /// <summary>Another player strikes and runs off. He is seen where he is, and not in his blow or where his last report led.</summary>
    private static void SeeRun(Walk walk, Guest guest)
    {
        // He covers 3.6 in 0.6 seconds, but each report leads 2 further. From X -30 the first goal
        // is -24.4, while he is really at -26.4.
        const float Way = 3.6f, Lead = 2;
        var runner = CharacterManager.instance.FindCharacter("Aldis")!;
        Vector3 place = new(-30, 0, -12.4f);
        guest.Send(new CS_CharacterMove { stPos = place.ToPos3D(), stPosTarget = place.ToPos3D() });
        walk.Await(() => BehindBy() < 1, "his start", seconds: 20);
        var blow = CustomPacket.PlayerActionToActor(runner.CharacterData.CharacterNumber, AIStateTypes.Attack, walk.Player.ActorID, Vector3.UnitX, place, AIStateTypes.None);
        guest.Send(new CS_RelayAll { dataLen = (ushort)blow.Offset, data = blow.Buffer });
        walk.StepSeconds(1);
        for (var report = 0; report < 5; report++)
        {
            guest.Send(new CS_CharacterMove { stPos = place.ToPos3D(), stPosTarget = (place + Vector3.UnitX * (Way + Lead)).ToPos3D() });
            walk.StepSeconds(0.6);
            place.X += Way;
            // Whoever stood at the last goal would be 2 away and fail, as would one held back by
            // his blow. The first report is exempt, because the blow may still be going.
            Assert.True(report == 0 || BehindBy() < 1.5f, $"{BehindBy():0.0} m behind");
        }

        // Height is left out, as place lies at 0. The loop moves place on, and this function sees
        // the new value.
        float BehindBy() => Vector3.Distance(runner.Owner.Position with { Y = 0 }, place);
    }

    /// <summary>
    /// One long visit, whose windows are recorded by Keep on the way. Later steps need the earlier
    /// ones: the fall, the kills and the score happen in the battle that is ended by hand below,
    /// and the ranking is opened from the field afterwards.
    /// </summary>
    private static void BattleField()
    {
        using var walk = Walk.InField(new() { Level = 24, Cash = 100 });
        walk.Press("ToBattleField");
        walk.Await<UI_BattleField>();
        walk.StepSeconds(1);
        walk.Keep("Lobby");
        walk.Press("HowTo");
        walk.StepSeconds(1);
        walk.Keep("Help");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Press("Play");
        var queue = walk.Await<UI_BattleField_WaitingLines>();
        walk.StepSeconds(1);
        walk.Keep("Waiting");
        walk.Press("Shrink");
        // The button becomes usable when the queue has a place for him. Pressing it earlier would
        // not take him in.
        walk.Await(() => queue._MaximizeObj.m_EnterButton.IsUsable, "a place");
        walk.StepSeconds(0.5);
        walk.Keep("Place");
        // Fighters of all classes will come at once: their models are there, and no frame has to read them.
        Assert.InRange(Allocations.Of(static () => Assets.Load<ModelData>("models/heroes/Titan"), times: 1), 0, 1_000_000);
        walk.Press(queue._MaximizeObj.m_EnterButton);
        AwaitMap(walk, Map);
        walk.StepSeconds(4);
        walk.Keep("Begin");
        Assert.Equal((2, 2), BattleFieldManager.instance.GetBattleFieldTraceMobCntByType(eTraceTarget.eGoldBox));
        walk.Press("UI_BattleField_Chase/Box");
        walk.Click(Input.Mouse);
        walk.StepSeconds(6);
        walk.Keep("Chase");
        Assert.Contains(UIManager.instance.Get<UI_BattleField_TargetingGuide>()!.m_uiTargetingGuideMonster.m_items, static row => row.LivingObject is MonsterObject);
        FallAndPay(walk);
        SpendScore(walk);
        walk.Press("UI_BattleField_Chase/Scores");
        walk.Await<UI_BattleField_DetailView>();
        walk.StepSeconds(0.5);
        walk.Varying = ["_BASE_Common>", "<Item_Gold>"];
        walk.Keep("Scores");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Actor!;
            // Somebody of the other realm who still lives. The damage is exactly his health, so
            // this one blow counts as the hero's kill.
            var enemy = hero.Host.Actors.OfType<StandIn>().First(enemy => enemy.Realm != hero.Realm && !enemy.IsDead);
            world.Get<Vitals>().Hurt(enemy, hero, enemy.Health, isShown: false);
        });
        walk.Await<UI_KillIndicator>();
        walk.StepSeconds(0.5);
        walk.Keep("Kill");
        walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Actor!;
            var dragon = hero.Host.Actors.OfType<Monster>().First(static monster => monster.Row.Type == E_MOB_TYPE.FIELD_BOSS);
            // The wave is started by hand just before the blow. BattleFieldTests lets 95 seconds
            // pass instead before it turns to the dragon.
            dragon.Zone.StartWave(0);
            world.Get<Vitals>().Hurt(dragon, hero, dragon.Health, isShown: false);
        });
        walk.Await<UI_BattleField_Result_Boss>();
        walk.StepSeconds(1);
        walk.Keep("Dragon");

        // The same result, however the fight went.
        walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Character;
            var run = (BattleFieldRun)world.Players[0].Actor!.Host.Rules;
            var score = run.ScoreOf(hero);
            // Must come before the total is overwritten, since it adds what is missing: with a
            // total of 70 it is 430.
            world.Get<Rankings>().Add(hero, E_RANK_INDEX.WEEKLY_BATTLE_FIELD_SCORE, 500 - score.Total);
            (score.Total, score.Kills, score.Assists, score.Elites, score.GoldBoxes, score.SilverBoxes, score.DragonRank) = (500, 3, 2, 1, 1, 0, 1);
            // FallAndPay has left a death in his figures, which would show in the result.
            run.FiguresOf(hero).Deaths = 0;
            world.Get<Rankings>().Set(hero, E_RANK_INDEX.WEEKLY_BATTLE_FIELD_SCORE, score.Total);
            run.End(RunEnd.TimeOut);
        });
        walk.Await<UI_BattleField_Result>();
        walk.StepSeconds(1);
        walk.Keep("Result");

        // A link above it leads out of the battle, and on to its page.
        UserDataStorage.LinkToContentsInfo.Value.Call(ContentsLinks.BATTLEFIELD, null, -1, false);
        AwaitMap(walk, Field);
        walk.Await<UI_BattleField>();
        walk.Press("Ranking");
        walk.StepSeconds(1);
        walk.Keep("Ranking");
        walk.Press("m_Button_RewardInfo");
        walk.Await<UI_BattleField_Reward_Popup>();
        walk.StepSeconds(0.5);
        walk.Keep("Rewards");

        // Shortly before the next battlefield opens, at six.
        for (var page = 0; page < 4 && !walk.Sees("UI_PlayButtonSystem/MainMenu"); page++)
        {
            // Closes one window at a time until the main menu is seen, and gives up after four.
            walk.Press(Key.Escape);
            walk.StepSeconds(0.7);
        }
        // 17.94 hours are 17:56:24, when the last battlefield is closed and the next one opens in
        // less than four minutes. The span is reckoned from the server's own clock, which must not
        // be past that time yet.
        walk.Server.Advance(walk.Server.Run(static world => world.Clock.Now.Date.AddHours(17.94) - world.Clock.Now));
        walk.Await(() => walk.Sees("BattleFieldHelp"), "the countdown");
        Assert.False(walk.Sees("ToBattleField"));
        walk.NotesScreens = false;
        walk.Keep("Countdown");

        // Who asks too early is told so, and points count before there is a place for them.
        walk.Server.Run(static world =>
        {
            var (hero, rankings) = (world.Players[0].Character, world.Get<Rankings>());
            rankings.Remove(E_RANK_INDEX.WEEKLY_BATTLE_FIELD_SCORE, hero.Number);
            // Asked for between the removal and the new points, while he is not in the ranking.
            // The answer itself is not used.
            rankings.PlacesOf(E_RANK_INDEX.WEEKLY_BATTLE_FIELD_SCORE, hero.Realm);
            rankings.Add(hero, E_RANK_INDEX.WEEKLY_BATTLE_FIELD_SCORE, 40);
        });
        walk.Open<UI_BattleField>(Menu.BattleField);
        walk.Press("Play");
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Keep("Closed");
        walk.Press("m_uiButtonOk");
        walk.StepSeconds(0.5);
        walk.Press("Ranking");
        walk.StepSeconds(1);
        Assert.StartsWith("40", UIManager.instance.Get<UI_BattleField_Ranking>()!.m_RankingBoard.m_txtMyRankPoint.Text, StringComparison.Ordinal);
    }

    [Fact]
    public void A_week_that_ends_before_its_open_ranking_offers_the_reward_there() => Walk.Run(WeekEnds);

    /// <summary>
    /// The ranking stays open over the end of the week. Seven days lead into the next week from
    /// whichever day the walk begins, and the button must appear without the window being opened
    /// again.
    /// </summary>
    private static void WeekEnds()
    {
        using var walk = Walk.InField(new() { Level = 24 }, WalkSetup.Unseen);
        walk.Server.Run(static world => world.Get<Rankings>().Add(world.Players[0].Character, E_RANK_INDEX.WEEKLY_BATTLE_FIELD_SCORE, 5000));
        walk.Open<UI_BattleField>(Menu.BattleField);
        walk.Press("Ranking");
        var board = walk.Await<UI_BattleField_Ranking>().m_RankingBoard;
        walk.StepSeconds(1);
        Assert.False(board.m_btnRewardReceivingOn.Owner.Active);
        walk.Server.Advance(TimeSpan.FromDays(7));
        walk.Await(() => board.m_btnRewardReceivingOn.Owner.Active, "the reward");

        // Its red dot goes with it.
        var tab = board.m_tabRankingSubTypeScroll.Owner.GetBelow<UI_TabButton_Dynamic>()!;
        Assert.True(tab.m_uiTagAttention!.Active);
        walk.Press(board.m_btnRewardReceivingOn);
        walk.Await<UI_RankReward>();
        // The dot must go out once the reward is taken, in the tab that was looked up before.
        Assert.False(tab.m_uiTagAttention.Active);
    }

    [Fact]
    public void The_quest_before_a_battlefield_goes_on_after_it() => Walk.Run(QuestGoesOn);

    /// <summary>
    /// A quest is followed before the first battle and must go on after it, whatever happens
    /// inside. A second battle then leaves by a link instead of the button.
    /// </summary>
    private static void QuestGoesOn()
    {
        using var walk = Walk.InField(new() { Level = 24 }, WalkSetup.Unseen);
        walk.FollowQuest();

        // A dragon has paid him in one that he was taken home from.
        BattleFieldManager.instance.onRecv_SC_BattleFieldBossResult(new() { acquiredReward = Reward.Of(E_REWARD_TYPE.COIN, 500) });
        walk.Await<UI_BattleField_Result_Boss>().Close();
        using var guest = new Guest(walk.Server, new() { Serial = "Aldis", Name = "Aldis", Level = 24 });
        // Set before the queue is joined, so that the guest comes into the same battle. SeeRun
        // looks him up there by name.
        walk.Watch = () => guest.Follow("battlefield");
        ContestCourse.All["battlefield"].Ask(walk);
        AwaitMap(walk, Map);
        walk.StepSeconds(4);

        // Neither a way that he is led there nor the player's own hand ends the quest.
        var (start, controller) = (walk.Player.Owner.Position, (PlayerController)walk.Player.Controllers.BController);
        walk.Press("UI_BattleField_Chase/Box");
        walk.StepSeconds(3);
        // Sends him back as a click on the ground would. Along with the way to the box and the key
        // below, this is one of the movements that must not end the quest.
        controller.GoTo(start);
        walk.Await(() => !controller.IsWalkingToClick, "the place that he has clicked");
        Assert.True(Vector3.Distance(walk.Player.Owner.Position, start) < 1, $"at {walk.Player.Owner.Position}, not {start}");
        walk.Hold(Key.W, 1);
        SeeRun(walk, guest);
        LostContestWalks.AskToLeave(walk);
        walk.Server.Run(static world => ((BattleFieldRun)world.Players[0].Actor!.Host.Rules).End(RunEnd.TimeOut));
        var result = walk.Await<UI_BattleField_Result>();
        walk.StepSeconds(1);
        // The 500 coins were received before this battle, so its result must not show them as a
        // prize.
        Assert.False(result.m_Prizes.Owner.Active);

        // The others may fight on. His part in it is over.
        walk.Press(Key.Digit1);
        walk.StepSeconds(0.5);
        Assert.Equal(AIStateTypes.Idle, walk.Player.Controllers.BController.AIState);
        walk.Press("Out");
        AwaitMap(walk, Field);
        walk.StepSeconds(1);
        FollowedQuest.ExpectToGoOn();

        // A link above the result leads on to its page, also to one that asks the server first.
        ContestCourse.All["battlefield"].Ask(walk);
        AwaitMap(walk, Map);
        walk.Server.Run(static world => ((BattleFieldRun)world.Players[0].Actor!.Host.Rules).End(RunEnd.TimeOut));
        walk.Await<UI_BattleField_Result>();
        UserDataStorage.LinkToContentsInfo.Value.Call(ContentsLinks.DUNGEON, null, -1, false);
        AwaitMap(walk, Field);
        walk.Await<UI_Dungeon>();
    }

    [Theory]
    [InlineData(nameof(BattlePlayType.Auto))]
    [InlineData(nameof(BattlePlayType.AutoNormalAttack))]
    public void Who_was_led_in_a_battlefield_fights_on_as_before_elsewhere(string playType) => Walk.Run(FightGoesOn, playType);

    /// <summary>
    /// Two facts about the kind of play in one walk: in the battlefield it goes no higher than
    /// AutoNormalAttack, and outside it the player's own choice must be back.
    /// </summary>
    private static void FightGoesOn(string name)
    {
        using var walk = Walk.InField(new() { Level = 24 }, WalkSetup.Unseen);
        var playType = Enum.Parse<BattlePlayType>(name);
        // The press is in the condition, so the body is empty: it goes from one kind to the next
        // until the wanted one is reached.
        while (walk.PressPlayType() != playType) { }
        ContestCourse.All["battlefield"].Ask(walk);
        AwaitMap(walk, Map);
        walk.StepSeconds(1);

        // A skill that is refused says why.
        PacketFlow_Actor.CS_ActorUseSkill(walk.Player.ActorID, (int)TransformationTests.SoulStrike, 1);
        walk.Await(static () => PacketFlow.TryGetScreen<UI_Alarm_Message>(out var alarms) && alarms.m_Messages[0].Owner.Active, "the reason", seconds: 1);

        // More than this does not go by itself here.
        Assert.Equal(BattlePlayType.AutoNormalAttack, UserDataStorage.BattleInfo.PlayType.Value);
        walk.Press("UI_BattleField_Chase/Box");
        walk.StepSeconds(1);

        // The button stops him on his way, too.
        walk.Halt();
        // Compared exactly, since he must not move at all in the 2 seconds after he was stopped.
        var place = walk.Player.Owner.Position;
        walk.StepSeconds(2);
        Assert.Equal(place, walk.Player.Owner.Position);
        // The stop has changed the kind of play, so it is chosen again. Otherwise the battle would
        // end in another kind than it was played in.
        while (walk.PressPlayType() != BattlePlayType.AutoNormalAttack) { }
        walk.Server.Run(static world => ((BattleFieldRun)world.Players[0].Actor!.Host.Rules).End(RunEnd.TimeOut));
        walk.Await<UI_BattleField_Result>();
        walk.StepSeconds(1);
        walk.Press("Out");
        AwaitMap(walk, Field);
        walk.StepSeconds(1);
        // A death in the field must not bring back the kind of play from the battlefield.
        walk.FallAndStandUp();
        Assert.Equal(playType, UserDataStorage.BattleInfo.PlayType.Value);

        // Also where he has never chosen.
        walk.Press(Walk.Row(walk.Open<UI_Dungeon>(Menu.Dungeon).m_scrollView, 0));
        walk.Press(walk.Await<UI_DungeonEnter>().m_playSingle);
        walk.Await(static () => SceneManager.instance.IsDungeonTypeScene() && !ClientLoading.IsLoading && ClientLoading.isHostLoadComplete, "the dungeon");
        walk.StepSeconds(2);
        Assert.Equal(playType, UserDataStorage.BattleInfo.PlayType.Value);
    }

    /// <summary>Who pays stands up where he fell, with a buff.</summary>
    private static void FallAndPay(Walk walk)
    {
        var popup = walk.Fall();
        walk.StepSeconds(1);
        walk.Keep("Fallen");
        walk.Press(popup.m_ReviveBattleFieldGroup.Button);
        walk.Await(() => !walk.Player.IsDie(), "the revival");
        walk.StepSeconds(1);
        walk.Keep("Strengthened");
        Assert.True(walk.Server.Run(static world => world.Players[0].Actor!.States.Any(static state => state.Row.Index == 8000002)));
    }

    private static void SpendScore(Walk walk)
    {
        walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Actor!;
            var run = (BattleFieldRun)hero.Host.Rules;
            // The points are given instead of earned, so that the button can be pressed at once.
            run.ScoreOf(hero.Character).Score = 60;
            run.AddTime(hero, 0);
        });
        walk.StepSeconds(0.5);
        walk.Press("m_BattleFieldAttributeSkill");
        // The key to success is the state on the server, so the wait goes on until the request has
        // arrived there.
        walk.Await(() => walk.Server.Run(static world => world.Players[0].Actor!.States.Any(static state => state.Row.Index == 8000001)), "the buff for the score");
    }

    private static void AwaitMap(Walk walk, int map)
    {
        // While no scene is loaded, the comparison with null is false and the wait goes on. The
        // number alone is not enough, since it can be right before the loading is over.
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map && !ClientLoading.IsLoading && ClientLoading.isHostLoadComplete, $"map {map}");
        walk.StepSeconds(0.5);
    }
}
