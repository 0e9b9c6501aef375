/*
 * Plays conflicts between realms with a client on a test server, and checks how the player is
 * called, led, paid and returned to what he did before. The public tests hand a private static
 * body to Walk.Run, with a string where a test has several cases. A body enters a field with
 * Walk.InField, moves the server's clock with AdvanceTo and waits for the client to follow. The
 * fight is cut short by writing points on the server, through Win or Field. Since the client
 * learns of this by messages, a wait or some stepped seconds lies between a change there and a
 * check here. AdvanceTo looks for an opening still ahead, so the order of its calls matters.
 */
using System.Numerics;
using Brask;
using Brask.UI.BattleRadar;
using Engine;
using Server;
using Tests.Presentation;
using static E_CONFLICT_EVENT_STATE;

namespace Tests.Features;

public class ConflictWalks
{
    /// <summary>
    /// The map on which the conflicts of these walks are fought. Bodies that start on another map,
    /// such as 1003 or 2003, have to bring the player here before they can expect him in the
    /// conflict area.
    /// </summary>
    private const int Border = 3001;

    /// <summary>Until then he would be called to a holy war, too.</summary>
    private static readonly WalkSetup AfterCall = new() { HasConflicts = true, Start = TestDate.Start.AddMinutes(10) };

    /// <summary>
    /// Looked up anew at each use instead of being kept in a field. It shares its name with the
    /// type that Field returns: where a type is expected the compiler takes the type, and in an
    /// expression it takes this property.
    /// </summary>
    private static ConflictManager Conflict => ConflictManager.instance;

    /// <summary>The fight decides that.</summary>
    private static readonly string[] WhoHoldsTheGround = ["<Gauge_Fill ", "<Point_On ", "要地の紛争"];

    [Fact]
    public void A_conflict_is_called_out_entered_fought_and_pays() => Walk.Run(GroundConflict);

    [Fact]
    public void The_winners_are_led_to_a_boss_beat_it_and_are_paid() => Walk.Run(Stronghold);

    /// <summary>
    /// Follows one conflict from the square to its boss: the win, the reward, the notice, the call,
    /// the fight, a death, a shared death and the boss's own reward. The stages build on each
    /// other, because the boss opens after the win and the later deaths need the same boss.
    /// </summary>
    private static void Stronghold()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 20, Map = Border, Position = new(-30, 0.4f, 0) }, AfterCall);
        // Stops him before the conflict begins, so that what brings him to the square afterwards
        // is the conflict's own chase and not something he was already doing.
        walk.Halt();
        AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, TimeSpan.Zero);
        walk.Await(static () => Conflict.IsPlayerInConflictArea(), "the square", seconds: 60);
        walk.StepSeconds(1);
        Win(walk);
        walk.NotesScreens = false;
        CloseReward(walk);
        walk.Await(static () => Conflict.CurrentConflictStateType == POST_PLAY_READY, "the notice of the boss", seconds: 10);
        walk.StepSeconds(1);
        walk.Keep("Notice");
        // Presses the button until it reports Auto. It presses at least once, even if Auto was set
        // before. The mode matters further down, where opening the bag and the call to the boss
        // must leave it unchanged.
        while (walk.PressPlayType() != BattlePlayType.Auto) { }

        // It comes while he is in his bag.
        walk.Open<UI_CharacterInfo>(Brask.UI.UI_PlayButtonSystem.ShortcutMenuItems.Inventory);
        walk.Await(static () => Conflict.IsConflictBossEnabled, "the boss", seconds: 20);
        walk.StepSeconds(1);
        walk.Keep("Call");
        Assert.True(walk.Sees("CallToBoss"));
        walk.Press(Key.Escape);
        Assert.Equal(BattlePlayType.Auto, UserDataStorage.BattleInfo.PlayType.Value);
        walk.Halt();
        walk.StepSeconds(1);
        walk.Keep("Boss");
        // Both rectangles are measured on the screen and not in their own parents, since the hint
        // and the killer's panel belong to different screens and their local coordinates could not
        // be compared.
        var (hint, killer) = (UIManager.instance.Get<Brask.UI.UI_PlayButtonSystem>()!.m_TraceBossTooltipText.Box, UIManager.instance.Get<UI_RevengeTarget>()!.rectTransform!);
        Assert.False(hint.AreaOnScreen(hint.Rect).Overlaps(killer.AreaOnScreen(killer.Rect)), "The last killer lies on the hint.");

        // A fight with the boss of a hunting ground hides the button only while it lasts.
        var ground = ZoneManager.instance.ZoneList.First(static zone => zone.BossObject.Exists());
        // Sets the flag by hand, first true and then false, with one step after each for the
        // screen to follow. The expected visibility is the opposite of the flag, so the second
        // round also shows that the button comes back.
        foreach (var isFighting in new[] { true, false })
        {
            ground.IsBossBattle = isFighting;
            walk.Step();
            Assert.Equal(!isFighting, walk.Sees("m_TraceBoss"));
        }

        // Who cannot move is not led there, and not told so.
        walk.Player.LivingData.MoveLock.Lock(MoveLockType.Hold);
        walk.Press("m_TraceBoss");
        Assert.False(UI_MapChaseIndicator.IsActive());
        // The half second passes while the lock still holds, so the press is over before he can
        // move again. Without the unlock after it, none of the later ways to the boss could begin.
        walk.StepSeconds(0.5);
        walk.Player.LivingData.MoveLock.Unlock(MoveLockType.Hold);

        // Who lies on the ground does not slide there, and no beast pushes him.
        Bystanders.Remove(walk, 2111, 2112);
        var place = walk.Player.Owner.Position;
        walk.Player.SetAiState(AIStateTypes.KnockDown);
        walk.Press("m_TraceBoss");
        // Compares with the place taken before the knockdown and allows a hundredth of a unit for
        // rounding. The two beasts were removed first, because a push from them would look the
        // same as a slide towards the boss.
        Assert.InRange(Vector3.Distance(place, walk.Player.Owner.Position), 0, 0.01f);
        walk.Press("m_TraceBoss");
        walk.Press("m_TraceBoss");
        walk.Await(static () => FieldManager.instance.IsFieldBossBattle, "the fight", seconds: 20);
        var boss = FieldManager.instance.FieldBoss!;
        var health = walk.Player.LivingData.Health;
        // Keeps the attack key down for as long as the wait lasts, and the wait ends when his
        // health is below its maximum. What is awaited is therefore a blow he receives, not one he
        // deals.
        walk.Hold(Key.Space, () => walk.Await(() => health.Value < walk.Player.LivingData.MaxHealth.Value, "a blow of the boss", seconds: 30));
        walk.Keep("Fight");
        walk.StepSeconds(3);
        walk.Keep("Mark");

        // Whom it has killed is led back to it, also if he presses nothing.
        walk.Server.Run(world =>
        {
            var hero = world.Players[0].Actor!;
            // The first argument is the one who is hurt, the second the one who strikes. The
            // largest uint is more than any health he can have, so one call kills him, and the
            // boss is entered as his killer.
            world.Get<Vitals>().Hurt(hero, hero.Host.Find(boss.ActorID)!, uint.MaxValue, isShown: false);
        });
        walk.Await<UI_GameResult_Popup>();
        walk.Await<UI_BMessageBox>(seconds: 25);
        walk.StepSeconds(1);
        walk.Keep("Killed");
        walk.Await(static () => FieldManager.instance.IsTracing, "the way back", seconds: 10);
        // Arriving is not enough: the wait ends when the boss has taken him as its target again,
        // which shows that he is back in the fight.
        walk.Await(() => boss.Controllers.LivingObjectUtilityController.GetTarget() == walk.Player, "the fight", seconds: 20);

        // Both fall at once. What tells of it sends nobody back to a boss that is gone.
        walk.Server.Run(world =>
        {
            var (vitals, hero) = (world.Get<Vitals>(), world.Players[0].Actor!);
            var killer = hero.Host.Find(boss.ActorID)!;
            // Both deaths happen within one call on the server, so no play lies between them. The
            // boss is looked up beforehand, and the second call turns victim and striker round.
            vitals.Hurt(hero, killer, uint.MaxValue, isShown: false);
            vitals.Hurt(killer, hero, uint.MaxValue, isShown: false);
        });
        walk.Await(() => !boss.Owner.Active, "the end of its body", seconds: 15);
        walk.StepSeconds(0.5);
        walk.Keep("BothFallen");
        // Looks for the targeting effect by the name of its object. Finding none shows that no
        // mark was left for a boss whose body is already gone.
        Assert.Null(Loaded.Object("FX_targeting01"));
        walk.Await<UI_BossReward>(seconds: 30);
        walk.StepSeconds(1);
        Assert.False(MovieSceneManager.instance.IsMovieSceneMode, "The films of the field bosses tell of others.");
        walk.Keep("Share");
        walk.Press("BossRewardOk");
        // After a death a message box may advise him to grow stronger. The boss fell as well, so
        // the box that appears here has to be without that text, compared character by character.
        Assert.DoesNotContain(TextEnum.REVIVE_GROW_FIRST.Text(), walk.Await<UI_BMessageBox>().TextContents, StringComparison.Ordinal);
        walk.StepSeconds(0.5);
        walk.Press("m_uiButtonOk");
        walk.Await(static () => Conflict.CurrentConflictStateType == NONE, "peace", seconds: 5);
        walk.Keep("Peace");
    }

    [Fact]
    public void The_offers_make_room_for_the_next_conflict_also_in_the_hour_of_the_field_bosses() => Walk.Run(BesideBoss);

    private static void BesideBoss()
    {
        using var walk = Walk.InField(new() { Level = 20, Map = Border, Position = new(0, 0.4f, 5) }, new() { HasConflicts = true });
        // Goes 3 hours and 22 minutes, 202 minutes in all, ahead in one leap. The next wait
        // demands both states at once, the conflict's PRE_EVENT and the open field boss, since the
        // two would compete for the same room on the screen.
        walk.Server.Advance(TimeSpan.FromMinutes(3 * 60 + 22));
        walk.Await(static () => Conflict.CurrentConflictStateType == PRE_EVENT && FieldManager.instance.IsFieldBossOpenState, seconds: 10);
        walk.StepSeconds(2);
        walk.Keep("Waits");
        // He is already on the border map, so he counts as awaited and the menu of offers has
        // given way. Both are checked before he leaves, because leaving is what turns him into
        // somebody to be called.
        Assert.True(Conflict.IsPlayerAwaited);
        Assert.False(walk.Sees(nameof(UI_EventMenu)));

        // Who leaves before it begins is called like those who were never there.
        walk.Server.Advance(TimeSpan.FromMinutes(4));
        walk.StepSeconds(2);
        SceneManager.instance.GoToNextScene(1003, partyMatch: false);
        walk.Await(() => walk.Sees("JoinConflict"), "the call", seconds: 60);
    }

    [Fact]
    public void The_notice_of_a_conflict_takes_nobody_on_patrol_from_a_field_boss() => Walk.Run(NoticeAtBoss);

    /// <summary>
    /// Crosses three things that can steer the player: a patrol, a field boss and a conflict. The
    /// boss is opened after 198 minutes and the notice awaited three minutes later, at 201, while
    /// he is still fighting the boss.
    /// </summary>
    private static void NoticeAtBoss()
    {
        using var walk = Walk.InField(new() { Level = 30, GearLevel = 30, Map = Border, Position = new(30, 0, 20) }, WalkSetup.Unseen with { HasConflicts = true });
        var index = 0;
        // Records where he stands as a patrol point. The index is passed by reference because the
        // manager may change it, which is why a variable is needed even for a single point.
        Assert.True(FieldManager.instance.SetPatrolPosition(walk.Player.Owner.Position, ref index));
        FieldManager.instance.StartTracingPatrol();
        walk.Server.Advance(TimeSpan.FromMinutes((3 * 60) + 18));
        walk.Await(static () => FieldManager.instance.IsFieldBossOpenState, "the boss", seconds: 10);
        FieldManager.instance.StartNavigationToFieldBoss();
        // Being in the battle is not enough, he must also have stopped tracing. Otherwise the
        // notice could reach him on his way, and the check would no longer speak of a fight.
        walk.Await(static () => FieldManager.instance.IsFieldBossBattle && !FieldManager.instance.IsTracing, "the fight", seconds: 60);
        walk.Server.Advance(TimeSpan.FromMinutes(3));
        walk.Await(static () => Conflict.CurrentConflictStateType == PRE_EVENT, "the notice", seconds: 10);
        walk.StepSeconds(1);
        // The patrol was replaced when he set out for the boss. The notice of the conflict must
        // not start it again, or he would walk away in the middle of the fight.
        Assert.False(FieldManager.instance.IsPatrol());

        // He plays by hand until he is led to the boss, and it begins before that has gone.
        walk.Halt();
        FieldManager.instance.StartNavigationToFieldBoss();
        // Leaves 5.5 seconds before the start. The 5 seconds stepped next use up most of them, so
        // the lock is set about half a second ahead of the call and is still held when it comes.
        AdvanceTo(walk, E_FIELD_CONFLICT.DEATH_MATCH, TimeSpan.FromSeconds(5.5));

        // The call comes in the midst of a blow, and a moment later the boss's hour is over.
        walk.StepSeconds(5);
        walk.Player.LivingData.MoveLock.Lock(MoveLockType.Contest);
        walk.Await(static () => !FieldManager.instance.IsFieldBossOpenState, "its end", seconds: 5);
        walk.Player.LivingData.MoveLock.Unlock(MoveLockType.Contest);
        // Asks for the chase as well as for the place. Together they show that the call was kept
        // while he could not move, and carried out after the lock was taken off.
        walk.Await(static () => Conflict.UseAutoConflictChase && Conflict.IsPlayerInConflictArea(), "the fight", seconds: 40);
        Win(walk);
        walk.Await(static () => Conflict.CurrentConflictStateType == END_EVENT, "its end", seconds: 5);
        walk.StepSeconds(1);
        // He had stopped by hand before being led to the boss. After the conflict he therefore has
        // to be in Manual again, and the patrol from the start of the walk must stay ended.
        Assert.Equal((BattlePlayType.Manual, false), (UserDataStorage.BattleInfo.PlayType.Value, FieldManager.instance.IsPatrol()));
    }

    [Fact]
    public void Who_falls_in_a_conflict_stands_up_by_himself_and_fights_on() => Walk.Run(ConflictFall);

    private static void ConflictFall()
    {
        const uint HollinsTurret = 2122;
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 20, Map = Border, Position = new(0, 0.4f, 5) }, AfterCall);
        walk.Varying = ["秒後に", "開きました"];
        AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, TimeSpan.Zero);

        // The turret that shoots at him can be hurt, too.
        var controller = (PlayerController)walk.Player.Controllers.BController;
        walk.Await(static () => ActorManager.instance.Get(HollinsTurret).Exists(), "the turret", seconds: 10);
        var turret = ActorManager.instance.Get(HollinsTurret)!;
        // Chooses the turret as his target by hand so that he strikes it and nothing else. The
        // choice is cleared with null after the first damage, since it would otherwise hold him
        // back from the square.
        controller.ManualTargeting(turret);
        walk.Await(() => turret.LivingData.HealthRatio < 1, "a blow on the turret", seconds: 15);
        controller.ManualTargeting(null);
        // Falls twice, because a first return could work and still leave something behind that
        // spoils the second. Each round begins by waiting for the square, so the second also
        // proves that he was led back there.
        for (var fall = 0; fall < 2; fall++)
        {
            // The chase leads him there, and back.
            walk.Await(static () => Conflict.IsPlayerInConflictArea(), "the square", seconds: 30);
            walk.StepSeconds(2);
            walk.Server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, world.Players[0].Actor!.Host.Find(HollinsTurret)!, uint.MaxValue, isShown: false));
            walk.Await<UI_GameResult_Popup>();
            walk.StepSeconds(1);
            walk.Keep($"Fall {fall}");
            // Nothing is pressed between the death and this wait, so his return comes about
            // without him. The popup is checked a second later, when it has had time to close.
            walk.Await(() => !walk.Player.IsDie(), "his return", seconds: 12);
            walk.StepSeconds(1);
            Assert.False(UIManager.instance.Get<UI_GameResult_Popup>().Exists());
        }
        // His two deaths must not have ended the conflict. This also gives the next part its
        // ground, as it needs enemies that are still fighting.
        Assert.Equal(IN_PROGRESS, Conflict.CurrentConflictStateType);

        // Nobody follows him out of it.
        walk.Await(() => EnemiesOf(walk.Player).Any(), "an enemy", seconds: 60);
        // Halted first, because the chase would lead him straight back into the conflict after he
        // is set down outside it, and the enemies would rightly take him as a target again.
        walk.Halt();
        controller.API_SetPosition(new(-40, 0.4f, 0));
        walk.Await(() => !EnemiesOf(walk.Player).Any(), "peace", seconds: 5);

        // Nor a friend who has left it.
        using var friend = new Tests.Server.ThinClient();
        // The friend is a client of his own on the same server, and is placed about 3.6 units from
        // the hero at (-40, 0.4, 0), near enough for the hero's client to show him.
        friend.Play(walk.Server, new() { Serial = "f", Name = "Aldis", Level = 20, Map = Border, Position = new(-38, 0.4f, 3) });
        var others = CharacterManager.instance.CharacterList;
        CharacterObject? aldis = null;
        // Takes the first character of type NetPlayer in the client's list. That is the friend as
        // long as no other player has joined, and the variable is set by the wait itself, again at
        // every try.
        walk.Await(() => (aldis = others.Find(static other => other.Exists() && other.CharacterType == CharacterTypes.NetPlayer)).Exists(), "the friend", seconds: 5);
        others.Find(static other => other.Exists() && other.Realm == E_REALM.HOLLIN && !other.IsDie())!.Controllers.LivingObjectUtilityController.SetTarget(aldis);
        // Makes sure that the enemy set on him really counts as one. Without this the next wait
        // could end at once, having found nobody, and would prove nothing.
        Assert.True(EnemiesOf(aldis!).Any());
        walk.Await(() => !EnemiesOf(aldis!).Any(), "peace for the friend", seconds: 5);

        // Goes by the target of every character in the client's list, not by realm or distance.
        // The query is run anew by each Any, so a wait that calls it sees the current targets.
        static IEnumerable<CharacterObject> EnemiesOf(LivingObject hero) =>
            CharacterManager.instance.CharacterList.Where(other => other.Exists() && other.Controllers.LivingObjectUtilityController.GetTarget() == hero);
    }

    [Fact]
    public void A_quest_that_asks_for_enemies_leads_into_the_conflict_where_they_all_are() => Walk.Run(EnemiesForQuest);

    private static void EnemiesForQuest()
    {
        const int DefeatEnemy = 1040208;
        using var walk = Walk.InField(new() { Level = 20, Map = Border }, WalkSetup.Unseen with { HasConflicts = true });
        // The quest is begun on the server, and the client hears of it by message. Nothing is
        // followed yet: he is led into the fight by pressing the line of the quest further down.
        walk.Server.Run(static world => world.Get<Quests>().Begin(world.Players[0], DefeatEnemy));
        AdvanceTo(walk, E_FIELD_CONFLICT.DEATH_MATCH, TimeSpan.Zero);
        walk.StepSeconds(1);
        walk.Press(StoryPlayer.Line());
        walk.Await(static () => Conflict.IsPlayerInConflictArea(), "the fight", seconds: 30);

        // Who takes revenge in it fights on.
        walk.Server.Run(static world => world.Players[0].Send(new SC_RevengeMemoryRemove { result = E_RESULT.SUCCESSED, isKilled = true }));
        walk.StepSeconds(0.5);
        Assert.Equal(BattlePlayType.Auto, UserDataStorage.BattleInfo.PlayType.Value);
    }

    [Theory]
    [InlineData(E_FIELD_CONFLICT.BASE_CONQUEST)]
    [InlineData(E_FIELD_CONFLICT.BASE_CONQUEST2)]
    [InlineData(E_FIELD_CONFLICT.DEATH_MATCH)]
    public void Each_kind_of_conflict_leads_the_player_into_it_and_is_decided_by_him(E_FIELD_CONFLICT type) => Walk.Run(Decide, $"{type}");

    /// <summary>
    /// Receives the kind of conflict as text, because the body's argument is a string, and parses
    /// it back. The same text goes into the walk's name, as in DecideDEATH_MATCH, which keeps the
    /// cases apart.
    /// </summary>
    private static void Decide(string name)
    {
        var type = Enum.Parse<E_FIELD_CONFLICT>(name);
        // The one kind whose player is a mage and stands on the border at (0, 0.4, 5) until the
        // start. He is checked for the notice first, and is later set onto the base; in the other
        // kinds a warrior starts at (-30, 0.4, 0).
        var waits = type == E_FIELD_CONFLICT.BASE_CONQUEST2;
        using var walk = Walk.InField(
            new() { Class = waits ? E_CHARACTER_INDEX.MAGE : E_CHARACTER_INDEX.WARRIOR, Level = 25, Map = Border, Position = waits ? new(0, 0.4f, 5) : new(-30, 0.4f, 0) }, new() { HasConflicts = true }, $"Decide{name}");
        walk.NotesScreens = false;
        if (waits)
        {
            // Stops a minute short so that the notice can be seen. The opening is then still
            // ahead, so the AdvanceTo with no lead below finds the same one and not the next.
            AdvanceTo(walk, type, TimeSpan.FromMinutes(1));
            walk.Await(static () => Conflict.IsPlayerAwaited, "the notice", seconds: 10);
        }
        AdvanceTo(walk, type, TimeSpan.Zero);
        walk.Await(static () => Conflict.IsPlayerInConflictArea(), "the fight", seconds: 60);
        walk.StepSeconds(3);
        walk.Keep("Arrived");
        walk.PointAt(walk.Find("ConflictHelp"));
        walk.Varying = [""];
        var places = UIManager.instance.Get<UI_ConflictRadar>()!.m_ConflictAreaMarkerController!.Owner;
        var count = type switch
        {
            E_FIELD_CONFLICT.BASE_CONQUEST => 3,
            E_FIELD_CONFLICT.BASE_CONQUEST2 => 1,
            _ => 0,
        };
        // Three bases need three markers on the radar, the single base needs one, and a death
        // match has no ground to hold and must show none.
        Assert.Equal(count, places.GetAllBelow<UI_Marker>().Length);
        if (type == E_FIELD_CONFLICT.BASE_CONQUEST)
        {
            GoForEnemy(walk);
            SendElsewhere(walk);
        }

        // Residents come when he has waited for others.
        walk.Await(static () => CharacterManager.instance.CharacterList.Exists(static other => other.Exists() && other.Realm == E_REALM.HOLLIN), "an enemy", seconds: 30);
        walk.StepSeconds(3);
        walk.Keep("Enemies");
        if (waits)
            StepOntoBase(walk);

        // Whoever strikes an enemy is not led to him anew after each blow.
        var (ways, isLed) = (0, false);
        // Counts how often the indicator of the way comes on, not how long it is shown. The right
        // side is worked out before anything is assigned, so isLed there is still the value of the
        // last look: off, on, on, off, on gives 2.
        walk.Watch = () => (ways, isLed) = (ways + (!isLed && UI_MapChaseIndicator.IsActive() ? 1 : 0), UI_MapChaseIndicator.IsActive());
        walk.StepSeconds(20);
        // Ends the counting before the number is judged, so that ways stops changing and the
        // remaining steps run without it.
        walk.Watch = null;
        Assert.InRange(ways, 0, 5);
        walk.Keep("Fight");
        // Taken after the watch, so that the points awaited next must be won from here on and
        // earlier ones do not count.
        var before = PointsOf(walk);
        walk.Frame = 0.05;
        walk.Await(() => PointsOf(walk) > before, "more points", seconds: 120);

        // He does not stay where his realm has already won.
        if (type == E_FIELD_CONFLICT.BASE_CONQUEST)
            walk.Await(static () => AreaManager.instance.AreaList.Count(static area => area.Type == AreaTypes.B_Conquest && area.Realm == E_REALM.TARSK) > 1, "a second base", seconds: 60);
        // Puts his realm one point short of the goal and leaves the last one to the fight. So the
        // conflict is decided by what he does and not by the number written here.
        walk.Server.Run(static world => Field(world).Points[(int)E_REALM.TARSK] = Field(world).Row.MaxPoint - 1);
        walk.Await(static () => UIManager.instance.Get<UI_Conflict_Result>().Exists(), "the result", seconds: 150);
        walk.StepSeconds(1);
        walk.Keep("Result");
        // Reads the numbers from the text of the gauges as a player would see them, in the order
        // of the gauges. Index 0 has to be his own side, which has just won.
        var points = UIManager.instance.Owner.GetBelow<UI_Conflict_Gauge>()!.m_RealmGauges.Select(static side => GrowthWalker.Number(side.m_GaugeText!.Text)).ToList();
        Assert.True(points[0] > points[1], "The winners' points stand on the other side.");
        CloseReward(walk);
        walk.Keep("After");
        Assert.DoesNotContain(ContestHours.Today(), static contest => contest.IsOpen && contest.Name == new ConflictHours().Name);
    }

    /// <summary>From beside it his spells reach whoever holds it, but there he wins nothing. The server has to see him on it, too.</summary>
    private static void StepOntoBase(Walk walk)
    {
        // The area he is in at the moment of the call, so he has to have arrived at a base. The
        // new position lies 9 units from its centre along the z axis, which the wait below
        // confirms to be on it.
        var home = AreaManager.instance.GetArea(walk.Player.AreaID)!;
        ((PlayerController)walk.Player.Controllers.BController).API_SetPosition(home.Owner.Position - new Vector3(0, 0, 9));
        // Tests the position the server has for him against the client's area. The client alone
        // would be on the base at once, while points are given according to what the server knows.
        walk.Await(() => home.Includes(walk.Server.Run(static world => world.Players[0].Actor!.Position).ToVector3()), "his step onto the base", seconds: 5);
    }

    /// <summary>He reaches neither whom he has chosen nor who has struck him from the base, and does not turn round on his way to them.</summary>
    private static void GoForEnemy(Walk walk)
    {
        // Remembers where he stands at the call, which has to be on the base. Both rounds start
        // from this place, so the second is not made easier by the way already gone in the first.
        var (controller, post) = ((PlayerController)walk.Player.Controllers.BController, walk.Player.Owner.Position);
        using var enemy = new Tests.Server.ThinClient();
        enemy.Play(walk.Server, new() { Serial = "e", Name = "Aldis", Class = E_CHARACTER_INDEX.TITAN, Level = 25, Map = Border, Position = new(-27, 0.4f, 6) });
        CharacterObject? aldis = null;
        walk.Await(() => (aldis = CharacterManager.instance.CharacterList.Find(static other => other.Exists() && other.CharacterType == CharacterTypes.NetPlayer)).Exists(), "the enemy", seconds: 5);
        // Runs the same check for both ways an enemy becomes his target: chosen by hand, and given
        // priority. The methods are passed as delegates, so the steps around them are the same.
        foreach (var goFor in new Action<LivingObject>[] { controller.ManualTargeting, controller.SetTopPriorityTargetPlayer })
        {
            goFor(aldis!);
            var least = float.MaxValue;
            walk.Await(HasStruck, "his blow", seconds: 10);
            // Drops the target, goes back and lets three seconds pass, so that the blow just
            // struck is over. Otherwise the next round could take it for its own and end at once.
            controller.ClearManualTarget();
            controller.API_SetPosition(post);
            walk.StepSeconds(3);

            bool HasStruck()
            {
                // Keeps the least distance reached so far and allows one unit more. With 6.2 as
                // the least, 6.9 still passes and 7.3 fails, so small swerves are forgiven and
                // turning back is not.
                var distance = Vector3.Distance(walk.Player.Owner.Position, aldis!.Owner.Position);
                least = MathF.Min(least, distance);
                Assert.True(distance < least + 1, "He turns round.");
                return LivingObject.IsSkillState(controller.AIState);
            }
        }
        // The priority was set in the last round and is not undone by the steps inside the loop.
        // The enemy is disconnected as well, so neither he nor the order to chase him disturbs the
        // rest of the walk.
        controller.ResetTopPriorityTargetPlayer();
        enemy.LoseConnection(walk.Server);
    }

    /// <summary>Meanwhile others of his realm take the base. The next one waits until he is where the player sends him.</summary>
    private static void SendElsewhere(Walk walk)
    {
        var (home, field) = (AreaManager.instance.GetArea(walk.Player.AreaID)!, FieldManager.instance);
        Assert.True(field.StartTracePosition(new(-30, 0.4f, 0), 0, TracingType.Position));
        // Reads the goal back from the manager instead of using the position asked for. The later
        // comparison is exact, and would fail if the manager had moved the goal a little when it
        // accepted it.
        var place = field.TracePosition;
        // Hands the news to the client's area directly, without the server. The base keeps its
        // state and changes its realm to his own, which would otherwise be the sign for him to go
        // on to the next one.
        home.OnRecvAreaState(new() { realm = E_REALM.TARSK, state = (E_REGION_STATE)home.State });
        walk.StepSeconds(1.5);
        Assert.Equal((true, place), (field.IsTracing, field.TracePosition));
        walk.Await(() => Vector3.Distance(walk.Player.Owner.Position, place) < 2, "the place", seconds: 10);
    }

    [Fact]
    public void The_way_to_the_boss_leads_past_the_packs_around_it() => Walk.Run(PastSpiders);

    /// <summary>
    /// Tests what interrupts a chase and what does not, first on the way to the square and then on
    /// the way to the boss. The gear is above his level, and the win is written by Win, so that the
    /// walk reaches the boss.
    /// </summary>
    private static void PastSpiders()
    {
        using var walk = Walk.InField(
            new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 28, GearLevel = 30, Map = Border, Position = new(0, 0.4f, 5) }, WalkSetup.Unseen with { HasConflicts = true });
        AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, TimeSpan.Zero);
        walk.Await(static () => Conflict.IsPlayerInConflictArea(), "the square", seconds: 60);

        // One step by hand interrupts him, and he goes on there instead of hunting around it.
        walk.Hold(Key.A, () => walk.Await(static () => !Conflict.IsPlayerInConflictArea(), "a step out of it", seconds: 5));
        walk.Await(static () => Conflict.IsPlayerInConflictArea(), "his return", seconds: 15);

        // So does stopping him there for a while. He fights on as the button says.
        walk.Halt();
        Assert.False(Conflict.UseAutoConflictChase);
        // Leaves Manual with a single press. The mode he lands in is AutoNormalAttack, and the
        // chase has to take him back without changing it to Auto.
        walk.PressPlayType();
        walk.Await(static () => Conflict.UseAutoConflictChase, "his way on", seconds: 15);
        Assert.Equal(BattlePlayType.AutoNormalAttack, UserDataStorage.BattleInfo.PlayType.Value);
        walk.PressPlayType();
        Win(walk);
        CloseReward(walk);
        walk.Await(static () => Conflict.IsConflictBossEnabled, "the boss", seconds: 40);
        var (controller, boss) = ((PlayerController)walk.Player.Controllers.BController, FieldManager.instance.FieldBoss!);
        // Sets him down at a chosen place, so that his way to the boss leads by the packs. The
        // short step by hand that follows must not end the trace.
        controller.API_SetPosition(new(29, 0.6f, -11));
        walk.StepSeconds(1);
        walk.Press("m_TraceBoss");
        walk.StepSeconds(1);
        walk.Hold(Key.S, 0.5);
        walk.StepSeconds(1);
        Assert.Equal(TracingType.FieldBoss, FieldManager.instance.TracingType);
        walk.Await(() => boss.LivingData.Health.Value < boss.LivingData.MaxHealth.Value, "a blow at the boss", seconds: 20);
        // The boss has been hurt by now, and it must also be the target he holds. A blow that
        // struck it by chance, while he fought one of the pack, would not pass.
        Assert.Equal(boss, controller.ManualTarget);
    }

    /// <summary>With all that opens by itself in a player's first hours.</summary>
    [Fact]
    public void A_player_of_level_15_is_called_to_the_war_joins_with_one_press_and_is_led_through_it() => Walk.Run(FirstWar);

    private static void FirstWar()
    {
        // Switches on cutscenes and tutorials, which may open by themselves and cover the call. He
        // starts away from the border, so he has to be called and brought there.
        using var walk = Walk.InField(
            new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 15, Map = 2003 }, new() { HasConflicts = true, SeesCutscenes = true, SeesTutorials = true, BonusEvents = null });
        walk.NotesScreens = false;
        walk.StepSeconds(5);
        AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, TimeSpan.FromMinutes(5));
        walk.Await(() => walk.Sees("JoinConflict"), "the call", seconds: 120);
        walk.StepSeconds(1);
        walk.Keep("Call");
        Assert.False(walk.Sees(nameof(UI_SystemMessage)));
        walk.Press("JoinConflict");
        walk.Await(static () => SceneManager.instance.CurrentScene?.SceneID == Border && !ClientLoading.IsLoading, "the border", seconds: 60);
        walk.StepSeconds(5);
        walk.Keep("Border");
        // The way to the border has used part of the five minutes of lead. The opening has to be
        // still ahead here, or AdvanceTo would go to a later one.
        AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, TimeSpan.Zero);

        // The first blow comes too early, and greets somebody of the camp.
        walk.Await(static () => Conflict.UseAutoConflictChase && !MovieSceneManager.instance.IsMovieSceneMode, "the way there", seconds: 20);
        walk.Press(Key.Space);
        walk.Await(static () => EventSayManager.instance.IsShowEventSay, "the greeting", seconds: 2);
        walk.Await(static () => Conflict.IsPlayerInConflictArea(), "the square", seconds: 30);
        walk.Keep("Square");
        walk.StepSeconds(50);
        // Names the texts that depend on how the fight went, so that the kept screen is not judged
        // by them. The list is emptied again right after, as later screens have to match in full.
        walk.Varying = WhoHoldsTheGround;
        walk.Keep("Fight");
        walk.Varying = [];
        // Lets the other realm win this time. The reward and the boss must come for the losers,
        // too.
        walk.Server.Run(static world => Field(world).Points[(int)E_REALM.HOLLIN] = 1000);
        walk.Await(() => walk.Sees("ConflictRewardOk"), "the reward", seconds: 30);
        walk.StepSeconds(1);
        walk.Keep("Reward");
        walk.Press("ConflictRewardOk");
        walk.Await(static () => Conflict.IsConflictBossEnabled, "the boss", seconds: 40);
        walk.StepSeconds(3);
        walk.Keep("Boss");
        // Ends the conflict's present state on the server at once instead of waiting for its time
        // to run out. The client then has to leave the boss.
        walk.Server.Run(static world => Field(world).EndState());
        World.FieldBossWalks.ExpectToLeave(walk, FieldManager.instance.FieldBoss!);
    }

    [Theory]
    [InlineData("4")]
    [InlineData("0")]
    public void Who_reaches_the_level_after_the_call_is_called_once_and_finds_the_way_in_the_schedule(string minutesBefore) => Walk.Run(ComeOfAge, minutesBefore);

    private static void ComeOfAge(string minutesBefore)
    {
        // Turns the case into the time between the call and the start. With "0" the conflict
        // begins while he is still too young, with "4" he comes of age before it.
        var lead = TimeSpan.FromMinutes(int.Parse(minutesBefore, null));
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 14, Map = 2003 }, new() { HasConflicts = true }, $"ComeOfAge{minutesBefore}");
        walk.NotesScreens = false;
        AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, lead);
        walk.StepSeconds(5);
        // At level 14 he must not be called, although the conflict is announced or has begun. The
        // later call is thereby known to come from his growth to 15.
        Assert.False(walk.Sees("JoinConflict"));
        Grow(walk, level: 15);
        walk.Await(() => walk.Sees("JoinConflict"), "the call", seconds: 60);
        walk.StepSeconds(1);
        walk.Keep("Call");

        // It stays until he closes it.
        walk.StepSeconds(20);
        walk.Press("CloseCall");
        walk.StepSeconds(0.5);
        Assert.False(walk.Sees("JoinConflict"));

        // Moves by the lead itself and not with AdvanceTo. In the case "0" the opening has already
        // begun, so AdvanceTo would leap to the next one, while this stays where it is.
        walk.Server.Advance(lead);
        Grow(walk, level: 16);
        walk.Await<UI_Alarm_GetSpecializeSkill>();
        walk.StepSeconds(1);
        walk.Press("Ok");
        walk.StepSeconds(10);
        // Growing from 15 to 16 must not bring a second call after he closed the first. The ten
        // seconds give it time to appear, after the window about his new level has been put away.
        Assert.False(walk.Sees("JoinConflict"));

        // Were it won by now, no schedule would lead there.
        Assert.Equal((false, true), (IsOpenAfter(END_EVENT), IsOpenAfter(IN_PROGRESS)));

        // The list of conflicts has the one that is fought, and says where to join it.
        UIManager.instance.PageController.Open<UIPage_ConflictList>();
        walk.StepSeconds(2);
        Assert.Equal(TextEnum.UI_Conflict_JoinInSchedule.Text(), walk.Await<UI_Conflict_Item>().m_CannotEnterButtonText.Text);
        walk.Keep("List");
        walk.Press(Key.Escape);
        walk.Open<UI_MenuArena>(Brask.UI.UI_PlayButtonSystem.ShortcutMenuItems.Battle);
        walk.StepSeconds(1);
        walk.Press("Hours");
        walk.Await<UI_ContestHours>();
        walk.StepSeconds(1);
        walk.Keep("Schedule");
        walk.Press("EnterContest");
        walk.Await(static () => SceneManager.instance.CurrentScene?.SceneID == Border && !ClientLoading.IsLoading, "the border", seconds: 60);
        walk.Await(static () => Conflict.CurrentConflictStateType == IN_PROGRESS, "the conflict", seconds: 10);
        walk.StepSeconds(3);
        walk.Keep("Border");

        // Tells the client that the conflict is in the given state and returns whether the
        // schedule still has it open. The server's own conflict does not change. The caller asks
        // for END_EVENT first and IN_PROGRESS last, which leaves the client in the state the steps
        // after it need.
        bool IsOpenAfter(E_CONFLICT_EVENT_STATE state)
        {
            walk.Server.Run(world =>
            {
                var opening = world.Openings.Current<ConflictData>()!;
                // Needs a conflict that is under way, as its index is taken from the current
                // opening. The 60 seconds are just what the client is told.
                world.Players[0].Send(new SC_ConflictFieldNoti { conflictIndex = opening.Row.Index, eventState = state, remainedSeconds = 60 });
            });
            walk.StepSeconds(0.5);
            return ContestHours.Today().Exists(static contest => contest.IsOpen && contest.Name == new ConflictHours().Name);
        }
    }

    [Fact]
    public void The_quest_before_a_conflict_goes_on_after_it() => Walk.Run(QuestGoesOn);

    private static void QuestGoesOn()
    {
        const int BatsOnTheRoad = 1040105;
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 25, Map = Border, Position = new(-30, 0.4f, 0) }, new() { HasConflicts = true });
        walk.NotesScreens = false;
        walk.FollowQuest(BatsOnTheRoad);
        AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, TimeSpan.Zero);
        walk.Await(static () => Conflict.IsPlayerInConflictArea(), "the square", seconds: 60);
        walk.Hold(Key.W, 1);

        // What of the fight has not been told yet is no news after it.
        UI_SystemMessage.Show("You have beaten one.");
        // Queued behind the first message, so one line is on the screen and another is waiting
        // when the conflict ends. Both have to be gone by the check.
        UI_SystemMessage.Show("You have beaten another.", useQueue: true);
        walk.Server.Run(static world => Field(world).Points[(int)E_REALM.HOLLIN] = 1000);
        walk.Await(static () => Conflict.CurrentConflictStateType == END_EVENT, "the end", seconds: 5);
        walk.StepSeconds(4);
        // Passes if there is no such line at all, or if it says something else. Other news after
        // the conflict is therefore allowed, and just the two messages from the fight are not.
        Assert.False(PacketFlow.TryGetScreen<UI_SystemMessage>(out var line) && line.m_txtMessage.Text.Contains("beaten", StringComparison.Ordinal));
        CloseReward(walk);
        walk.Await(static () => Conflict.CurrentConflictStateType == NONE, "peace", seconds: 20);
        FollowedQuest.ExpectToGoOn(BatsOnTheRoad);
    }

    [Fact]
    public void Who_was_led_to_a_conflict_and_then_by_a_quest_hunts_on_after_the_next_boss() => Walk.Run(HuntAfterQuest);

    private static void HuntAfterQuest()
    {
        const int BatsOnTheRoad = 1040105;
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 28, GearLevel = 28, Map = Border, Position = new(-77, 0, -24) }, WalkSetup.Unseen with { HasConflicts = true });
        AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, TimeSpan.Zero);
        walk.Await(static () => Conflict.IsPlayerEngaged, "the conflict", seconds: 20);
        walk.FollowQuest(BatsOnTheRoad);
        // Drops the quest without following another, so that nothing but his earlier hunt is left
        // to return to. ReturnFromFight is then called directly, in place of a whole fight with a
        // boss.
        QuestManager.instance.ForgetUserTargetQuest();
        SceneManager.instance.ReturnFromFight();
        Assert.Equal(BattlePlayType.Auto, UserDataStorage.BattleInfo.PlayType.Value);
    }

    [Fact]
    public void Who_hunts_by_himself_after_his_last_quest_does_so_after_a_conflict() => Walk.Run(HuntGoesOn);

    private static void HuntGoesOn()
    {
        var ground = new Vector3(-77, 0, -24);
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 28, GearLevel = 28, Map = 1003 }, WalkSetup.Unseen with { HasConflicts = true });

        // He has left a quest for his hunt, and does not go on with that instead.
        walk.FollowQuest(1030301);
        UIManager.instance.PageController.ProcessGameStart(Border, HostObjective.NOT_SPECIFIED);
        walk.Await(static () => SceneManager.instance.CurrentScene?.SceneID == Border, "the border");
        walk.AwaitField();
        ((PlayerController)walk.Player.Controllers.BController).API_Warp(ground, default);
        // Sets Auto without a press, after the change of map and the warp, so that he hunts at
        // this place when the conflict calls him. The same place is the goal of his way back.
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, TimeSpan.Zero);
        walk.Await(static () => Conflict.IsPlayerEngaged, "the conflict", seconds: 20);
        walk.Await(static () => Conflict.IsPlayerInConflictArea(), "the square", seconds: 60);
        Win(walk);
        // Auto must hold through the end of the conflict and the time of its boss. Both changes of
        // state could put another mode in its place, so it is checked after each.
        foreach (var state in (E_CONFLICT_EVENT_STATE[])[END_EVENT, POST_PLAY_TIME])
        {
            walk.Await(() => Conflict.CurrentConflictStateType == state, $"{state}", seconds: 90);
            Assert.Equal(BattlePlayType.Auto, UserDataStorage.BattleInfo.PlayType.Value);
        }

        // There is nothing to hunt where the realms have fought.
        walk.Server.Advance(TimeSpan.FromMinutes(5));
        walk.Await(static () => Conflict.CurrentConflictStateType == NONE, "peace", seconds: 30);
        walk.Await(() => Vector3.Distance(walk.Player.Owner.Position, ground) < 30, "the way back", seconds: 60);
        // Read after he has come back, so the gain awaited next is from hunting there and not from
        // the conflict or its reward.
        var exp = walk.Player.CharacterData.Exp.Value;
        walk.Await(() => walk.Player.CharacterData.Exp.Value > exp, "the hunt", seconds: 30);
        walk.StepSeconds(10);
        // Ten seconds later he must still be on the border with no quest as his goal. The quest he
        // followed on the first map would have taken him away from here.
        Assert.Equal((Border, null), (SceneManager.instance.CurrentScene!.SceneID, QuestManager.instance.UserTargetQuest));
    }

    [Theory]
    [InlineData("won")]
    [InlineData("fallen")]
    public void The_patrol_before_a_conflict_goes_on_after_it(string end) => Walk.Run(PatrolGoesOn, end);

    private static void PatrolGoesOn(string end)
    {
        using var walk = CallFromPatrol();
        walk.Await(static () => Conflict.IsPlayerInConflictArea(), "the square", seconds: 60);

        // A field boss's hour ends meanwhile.
        FieldManager.instance.GoOnWithPatrol();
        // The call above asks for the patrol to go on, as the end of a field boss does. While he
        // is in the conflict it has to stay off, and be kept for later.
        Assert.False(FieldManager.instance.IsPatrol());

        if (end == "won")
        {
            Win(walk);
            // After the win the patrol comes back by itself as soon as the boss is open. It has to
            // be running before the press, or its stopping afterwards would show nothing.
            walk.Await(static () => Conflict.IsConflictBossEnabled && FieldManager.instance.IsPatrol(), "the boss", seconds: 90);
            var boss = FieldManager.instance.FieldBoss!;
            walk.Press("m_TraceBoss");
            walk.StepSeconds(1);
            Assert.False(FieldManager.instance.IsPatrol());
            // Kills the boss with the hero as the striker, which frees him from the way he chose.
            // After that he should be back on his patrol.
            walk.Server.Run(world => world.Get<Vitals>().Hurt(world.Players[0].Actor!.Host.Find(boss.ActorID)!, world.Players[0].Actor!, uint.MaxValue, isShown: false));
        }
        else
        {
            walk.Fall();
            var place = walk.Player.Owner.Position;
            walk.Server.Run(static world => Field(world).Points[(int)E_REALM.HOLLIN] = 1000);
            walk.Await(static () => Conflict.CurrentConflictStateType == END_EVENT, "the end", seconds: 5);
            walk.StepSeconds(2);
            // The end of the conflict must neither raise him nor move him. The place is compared
            // exactly, as someone lying dead does not shift at all; his return is awaited
            // afterwards.
            Assert.Equal((true, place), (walk.Player.IsDie(), walk.Player.Owner.Position));
            walk.Await(() => !walk.Player.IsDie(), "his return", seconds: 60);
        }
        // Being near the first point would prove little, as he set out from there. The second, at
        // x = -40, is reached when the patrol really goes on.
        walk.Await(() => Vector3.Distance(walk.Player.Owner.Position, new(-40, 0.4f, 0)) < 5, "the second point", seconds: 120);
        Assert.Equal((true, BattlePlayType.AutoNormalAttack), (FieldManager.instance.IsPatrol(), UserDataStorage.BattleInfo.PlayType.Value));
    }

    /// <summary>
    /// Brings him from a running patrol into the chase of a conflict and returns at that moment,
    /// before he has arrived. The caller owns the walk and disposes of it.
    /// </summary>
    private static Walk CallFromPatrol()
    {
        var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 28, GearLevel = 28, Map = Border, Position = new(-30, 0.4f, 0) }, WalkSetup.Unseen with { HasConflicts = true });
        var index = 0;
        // Both calls share one index by reference, so the manager can carry it on from the first
        // point to the second. An order of points matters here, since PatrolGoesOn waits for the
        // second.
        Assert.All([new(-30, 0, 0), new(-40, 0, 0)], (Vector3 point) => Assert.True(FieldManager.instance.SetPatrolPosition(point, ref index)));
        while (walk.PressPlayType() != BattlePlayType.AutoNormalAttack) { }
        walk.Press("Patrol");
        AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, TimeSpan.Zero);
        walk.Await(static () => Conflict.UseAutoConflictChase && !FieldManager.instance.IsPatrol(), "the call", seconds: 20);
        return walk;
    }

    [Theory]
    [InlineData("a quest")]
    [InlineData("manual play")]
    [InlineData("a place")]
    public void A_patrol_does_not_take_the_place_of_what_the_player_has_chosen_on_his_way_to_a_conflict(string choice) => Walk.Run(PatrolIsOver, choice);

    /// <summary>
    /// Lets him choose something else while he is being led to the conflict. Any text other than "a
    /// quest" and "a place" is taken as play by hand, so a new case needs a branch of its own.
    /// </summary>
    private static void PatrolIsOver(string choice)
    {
        const int BatsOnTheRoad = 1040105;
        using var walk = CallFromPatrol();
        if (choice == "a quest")
        {
            walk.FollowQuest(BatsOnTheRoad);
            walk.Hold(Key.W, 1);
        }
        else if (choice == "a place")
        {
            Assert.True(FieldManager.instance.StartTracePosition(new(-40, 0, 0), 0, TracingType.Position));
        }
        else
        {
            walk.Halt();
        }
        walk.Server.Run(static world => Field(world).Points[(int)E_REALM.HOLLIN] = 1000);
        // The patrol could come back at either of the two changes, when the fight ends and when
        // peace returns. It is checked after both, as one of them alone would leave a gap.
        foreach (var state in (E_CONFLICT_EVENT_STATE[])[END_EVENT, NONE])
        {
            walk.Await(() => Conflict.CurrentConflictStateType == state, $"{state}", seconds: 30);
            Assert.False(FieldManager.instance.IsPatrol());
        }
    }

    [Theory]
    [InlineData("before it")]
    [InlineData("during it")]
    public void What_is_stopped_before_a_conflict_waits_after_it_and_what_is_stopped_during_it_goes_on(string when) => Walk.Run(QuestStops, when);

    /// <summary>
    /// The two cases differ in when he halts. Before the conflict, it means that he has given the
    /// quest up for now; during it, it stops the fight, and the quest is to return afterwards.
    /// </summary>
    private static void QuestStops(string when)
    {
        const int BatsOnTheRoad = 1040105;
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 25, Map = Border, Position = new(0, 0.4f, 5) }, WalkSetup.Unseen with { HasConflicts = true });
        walk.FollowQuest(BatsOnTheRoad);
        if (when == "before it")
            walk.Halt();
        AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, TimeSpan.Zero);
        walk.Await(static () => Conflict.CurrentConflictStateType == IN_PROGRESS && Conflict.IsPlayerEngaged, "the conflict", seconds: 20);
        if (when == "during it")
            walk.Halt();
        else
            while (walk.PressPlayType() != BattlePlayType.Auto) { }
        walk.StepSeconds(1);
        // In both cases no quest is his goal while the conflict lasts. What is followed afterwards
        // must therefore have been remembered and not simply left in place.
        Assert.Null(QuestManager.instance.UserTargetQuest);

        walk.Server.Run(static world => Field(world).Points[(int)E_REALM.HOLLIN] = 1000);
        walk.Await(static () => Conflict.CurrentConflictStateType == END_EVENT, "the end", seconds: 5);
        walk.StepSeconds(4);
        CloseReward(walk);
        walk.Await(static () => Conflict.CurrentConflictStateType == NONE, "peace", seconds: 20);
        if (when == "before it")
            walk.ExpectToWait();
        else
            FollowedQuest.ExpectToGoOn(BatsOnTheRoad);
    }

    [Fact]
    public void Who_is_led_through_a_conflict_by_his_quest_is_led_on_to_its_next_step() => Walk.Run(QuestPassesBy);

    private static void QuestPassesBy()
    {
        const int BatsOnTheRoad = 1040105;
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 25, Map = 1003 }, WalkSetup.Unseen with { HasConflicts = true });
        walk.FollowQuest(BatsOnTheRoad);

        // He has switched the option off that leads him to conflicts, and last fought by hand in a dungeon.
        Configuration.AutoConflictChase = false;
        UserDataStorage.BattleInfo.ChosenPlayType = BattlePlayType.Manual;
        // The conflict begins while he is still on the other map. He then meets it on his way,
        // with the chase switched off, and is not called to it from the field.
        AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, TimeSpan.Zero);
        CutsceneWalks.Travel(walk, Border);
        walk.Await(static () => Conflict.CurrentConflictStateType == IN_PROGRESS, "the conflict", seconds: 20);
        ((PlayerController)walk.Player.Controllers.BController).API_SetPosition(new(0, 0.4f, 5));
        // Being inside the area must not be taken for joining in: the quest is checked right after
        // and has to be followed as before.
        walk.Await(static () => Conflict.IsPlayerInConflictArea(), "the square", seconds: 5);
        FollowedQuest.ExpectToGoOn(BatsOnTheRoad);

        // Counts 99 kills for any kind of enemy, since the condition is true for all, which fills
        // the present step of his quest. The client must then go on to the next one.
        walk.Server.Run(static world => world.Get<Quests>().Count(world.Players[0].Character, QUEST_TARGET.KILL, static _ => true, 99));
        walk.StepSeconds(2);
        FollowedQuest.ExpectToGoOn(BatsOnTheRoad);
        // Compares the step he is being led to with the step the main quest has reached. An old
        // goal would still look like a quest being followed.
        Assert.Equal(QuestManager.instance.CurMainQuest!.GetCurQuestProcess(), QuestManager.instance.CurTargetQuestProcess);

        // He has only passed by: a step by hand interrupts his quest no longer than elsewhere.
        ((PlayerController)walk.Player.Controllers.BController).API_SetPosition(new(-60, 0.4f, 0));
        walk.StepSeconds(12);
        walk.Hold(Key.W, 0.5);
        walk.StepSeconds(3);
        FollowedQuest.ExpectToGoOn(BatsOnTheRoad);
    }

    [Fact]
    public void Who_steers_after_a_conflict_is_not_led_to_the_next_one_unasked() => Walk.Run(NextConflict);

    private static void NextConflict()
    {
        using var walk = Walk.InField(new() { Level = 25, Map = Border, Position = new(0, 0.4f, 5) }, WalkSetup.Unseen with { HasConflicts = true });
        Begin();
        walk.Await(static () => Conflict.UseAutoConflictChase && Conflict.IsPlayerInConflictArea(), "the square", seconds: 20);
        walk.Halt();
        walk.Server.Run(static world => Field(world).Points[(int)E_REALM.HOLLIN] = 1000);
        walk.Await(static () => Conflict.CurrentConflictStateType == NONE, "peace", seconds: 40);
        // A step by hand after the conflict makes the mode his own choice. Nothing of the first
        // chase may outlive it.
        walk.Hold(Key.S, 0.5);

        // With the option off, a chase in the second conflict could come just from what the first
        // one left behind. Twelve seconds in Auto outside the square give it time to show itself.
        Configuration.AutoConflictChase = false;
        ((PlayerController)walk.Player.Controllers.BController).API_SetPosition(new(-40, 0.4f, 0));
        Begin();
        while (walk.PressPlayType() != BattlePlayType.Auto) { }
        walk.StepSeconds(12);
        Assert.False(Conflict.UseAutoConflictChase);

        // Used for both conflicts. The first opening has passed when it is called again, and
        // AdvanceTo takes those that begin after now, so the second call reaches a later one.
        void Begin()
        {
            AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, TimeSpan.Zero);
            walk.Await(static () => Conflict.CurrentConflictStateType == IN_PROGRESS, "the conflict", seconds: 20);
        }
    }

    /// <summary>
    /// Changes the level on the server, where it counts, and returns before the client has
    /// necessarily heard of it. The callers wait for what the new level brings.
    /// </summary>
    private static void Grow(Walk walk, int level) => walk.Server.Run(world => world.Get<Levels>().SetLevel(world.Players[0].Character, level));

    [Fact]
    public void Who_is_alone_on_his_channel_is_brought_to_the_others_before_the_conflict() => Walk.Run(Merge);

    private static void Merge()
    {
        using var walk = Walk.InField(new() { Level = 25, Map = Border }, AfterCall);

        // News of other contests may lie beside the box.
        walk.NotesScreens = false;
        // The index sets the two apart: Aldis stands at z = 0 and Bruna at z = 2. Both then go to
        // another channel of the same map, which leaves the hero alone on his.
        foreach (var (index, name) in new[] { "Aldis", "Bruna" }.Index())
        {
            var other = walk.Meet(name, new() { Level = 25, Map = Border, Position = new(-30, 0.4f, index * 2) }).Client;
            other.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = Border, isSelectChannel = true, hostDisplayIndex = 2 });
            other.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        }
        AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, TimeSpan.FromMinutes(4));
        walk.Await<UI_BMessageBox_MergeRoom>();
        walk.StepSeconds(1);
        walk.Keep("Offer");
        walk.Press("MergeLater");
        walk.StepSeconds(1);
        walk.Keep("Declined");

        // Unseen, it keeps no key from what lies below.
        var popup = UIManager.instance.Open<UI_DungeonResultPopup>();
        walk.StepSeconds(0.5);
        walk.Press(Key.Enter);
        // The key closed the result popup, so it was not caught by the offer that was put off. The
        // offer is then opened again with its button, and the same key accepts it.
        Assert.False(popup.Exists());
        walk.Press(UIManager.instance.Get<UI_Conflict_Gauge_AreaConquest>()!.m_OpenMergePopupButton!);
        walk.StepSeconds(1);
        walk.Press(Key.Enter);
        // Waits first for the loading to begin. AwaitField alone could be content with the field
        // he has not left yet.
        walk.Await(static () => ClientLoading.IsLoading, "the way");
        walk.AwaitField();
        // He and the two others, three in all, are now on one host. The number is taken from the
        // server, as his client might not show them yet.
        Assert.Equal(3, walk.Server.Run(static world => world.Players[0].Actor!.Host.Players.Count));
        AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, TimeSpan.Zero);
        walk.Await(static () => Conflict.CurrentConflictStateType == IN_PROGRESS, "the start");

        // Who stops on the way there plays by hand afterwards, as he did before.
        walk.Await(static () => Conflict.UseAutoConflictChase, "the way there", seconds: 20);
        // Clicks the trace while it runs, which stops it: he is no longer engaged, yet the mode
        // still says Auto. The return to Manual comes with the end of the conflict, and is checked
        // there.
        UIManager.instance.Get<UI_Conflict_Gauge_AreaConquest>()!.OnClickTracing();
        Assert.Equal((false, BattlePlayType.Auto), (Conflict.IsPlayerEngaged, UserDataStorage.BattleInfo.PlayType.Value));
        walk.Server.Run(static world => Field(world).Points[(int)E_REALM.HOLLIN] = 1000);
        walk.Await(static () => Conflict.CurrentConflictStateType == END_EVENT, "the end", seconds: 5);
        walk.StepSeconds(1);
        Assert.Equal(BattlePlayType.Manual, UserDataStorage.BattleInfo.PlayType.Value);

        // Who takes revenge instead does not stop in the midst of it.
        var killer = CharacterManager.instance.FindCharacter("Aldis")!;
        // Marks Aldis as the one he seeks revenge on before the states are told again. The end of
        // the conflict would otherwise put him back to Manual, as it did above.
        UserDataStorage.RevengeInfo.Value.RevengeTargetCharacterNumber = killer.CharacterData.CharacterNumber;
        Tell(IN_PROGRESS);
        FieldManager.instance.StartTracingRevengeTarget(killer);
        Tell(END_EVENT);
        Assert.Equal(BattlePlayType.Auto, UserDataStorage.BattleInfo.PlayType.Value);
        walk.Server.Run(static world => world.Players[0].Send(new SC_RevengeMemoryRemove { result = E_RESULT.SUCCESSED, isKilled = true }));
        walk.StepSeconds(0.5);
        Assert.Equal(BattlePlayType.Manual, UserDataStorage.BattleInfo.PlayType.Value);

        // Sends the client a state of the conflict without changing the server's. The index comes
        // from the client's current conflict, so it must still know one, and the half second lets
        // the message arrive.
        void Tell(E_CONFLICT_EVENT_STATE state)
        {
            var conflict = Conflict.CurrentConflictData!.Index;
            walk.Server.Run(world => world.Players[0].Send(new SC_ConflictFieldNoti { conflictIndex = conflict, eventState = state, remainedSeconds = 60 }));
            walk.StepSeconds(0.5);
        }
    }

    /// <summary>
    /// The conflict on the host of the first player. There has to be one when it is called, since a
    /// missing conflict is not handled; callers use it after the start and before the end.
    /// </summary>
    private static Conflict Field(global::Server.World world) => Conflicts.ConflictOn(world.Players[0].Actor!.Host)!;

    private static int PointsOf(Walk walk) => walk.Server.Run(static world => Field(world).Points[(int)E_REALM.TARSK]);

    /// <summary>
    /// Gives the hero's realm, TARSK, 1000 points on the server and returns at once. The walk has
    /// to wait for the end of the conflict itself. The bodies in which he loses write the same
    /// number for HOLLIN.
    /// </summary>
    internal static void Win(Walk walk) =>
        walk.Server.Run(static world => Conflicts.ConflictOn(world.Players[0].Actor!.Host)!.Points[(int)E_REALM.TARSK] = 1000);

    /// <summary>
    /// Waits for the reward, puts away a notice lying over it, and confirms it. It takes part in
    /// what is tested: a press that still counts as late after 0.4 seconds would keep him from
    /// using a skill.
    /// </summary>
    private static void CloseReward(Walk walk)
    {
        walk.Await<UI_Conflict_Reward>();
        walk.StepSeconds(1);

        // He may have fallen in the fight, and is told by whom.
        if (UIManager.instance.Get<UI_BMessageBox>() is var notice && notice.Exists())
            walk.Press(notice.m_uiButtonOk);
        walk.Press("ConflictRewardOk");

        // While it fades his hand goes on to a skill, and can press it at once.
        walk.Display.Next.Mouse = new(1060, 143);
        walk.StepSeconds(0.4);
        Assert.DoesNotContain(CanvasSystem.Running!.Pointers.Active, LatePresses.IsLate);
        // Adds up to one second with the 0.4 above, so the reward has faded when the caller goes
        // on.
        walk.StepSeconds(0.6);
    }

    /// <summary>
    /// Goes the whole way through the menus: notice, list, prize, entry, start, fight, result and
    /// reward. Unlike the other bodies it joins from the list of conflicts, and it leaves the map
    /// before the reward is taken.
    /// </summary>
    private static void GroundConflict()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 20, GearLevel = 25, Map = 1003 }, AfterCall);
        // Nine minutes ahead, when the notice is shown. It leaves enough time to go through the
        // menus and enter, so the second AdvanceTo still finds the same opening.
        AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, TimeSpan.FromMinutes(9));
        walk.Await<UI_SystemMessage>();
        walk.Keep("Notice");

        // The client's list is new again.
        walk.StepSeconds(11);

        var menu = walk.Open<UI_MenuArena>(Brask.UI.UI_PlayButtonSystem.ShortcutMenuItems.Battle);
        walk.Press(menu.m_MenuArenaTab.TabButtonList[1]);
        walk.StepSeconds(0.5);
        walk.Keep("Menu");
        walk.Press("Conflict");
        walk.Await<UI_Conflict>();
        walk.StepSeconds(1);
        walk.Keep("List");
        walk.Press("WinReward");
        walk.StepSeconds(1);
        walk.Keep("Prize");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Press(walk.Await<UI_Conflict_Item>().m_EnterButton);
        walk.AwaitField();
        walk.Await<UI_Conflict_Gauge_AreaConquest>();
        walk.StepSeconds(1);
        walk.Keep("Waiting");

        AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, TimeSpan.Zero);
        walk.Await(static () => Conflict.CurrentConflictStateType == IN_PROGRESS, "the start");
        walk.Await<UI_Conflict_Start>();
        walk.StepSeconds(1);
        walk.Keep("Start");

        // The chase leads him there by itself. From here on chance has its part in what is told.
        walk.NotesScreens = false;
        walk.Await(static () => Conflict.IsPlayerInConflictArea(), "the square", seconds: 60);
        walk.StepSeconds(3);
        walk.Keep("Square");

        // One button each: the radar's closes it, the minimap's brings it back.
        Assert.False(walk.Sees("m_ConflictRadarButton"));
        walk.Press("UI_ConflictRadar/Exit");
        walk.Step(2);
        walk.Keep("Minimap");
        walk.Press("m_ConflictRadarButton");
        Assert.True(walk.Sees("UI_ConflictRadar/Exit"));
        walk.Press(UIManager.instance.Get<UI_Conflict_Gauge_AreaConquest>()!.m_BattleSituationButton);
        walk.StepSeconds(1);
        walk.Keep("Situation");
        walk.Press(Key.Escape);
        walk.StepSeconds(24);
        // The second gauge belongs to the enemies. Its first mark is awaited before the screen is
        // kept, because it depends on one of them being there.
        var hollin = (UI_Conflict_GaugeRealm_AreaConquest)UIManager.instance.Get<UI_Conflict_Gauge_AreaConquest>()!.m_RealmGauges[1];
        walk.Await(() => hollin.m_CharacterMarks[0].Active, "an enemy's mark", seconds: 20);
        walk.Varying = WhoHoldsTheGround;
        walk.Keep("Fight");

        // Adds the damage of all fighters of his realm, as the server would report it. It is
        // checked before the points are written, so it speaks for the fight itself and not for the
        // arranged win.
        Assert.True(walk.Server.Run(static world => Conflicts.ConflictOn(world.Players[0].Actor!.Host)!.Describe().tarskStats.Sum(static fighter => fighter.sumOfDamage)) > 0);
        walk.Server.Run(static world => Conflicts.ConflictOn(world.Players[0].Actor!.Host)!.Points[(int)E_REALM.TARSK] = 1000);
        walk.Await<UI_Conflict_Result>();
        walk.StepSeconds(1);
        walk.Keep("Won");
        walk.Varying = [];
        var gold = UserDataStorage.AccountInfo.Value.SelectedRealm!.Coin;
        Assert.True(gold >= 12_000);

        // It waits behind his menu, and he goes on from there.
        walk.Open<UI_MenuArena>(Brask.UI.UI_PlayButtonSystem.ShortcutMenuItems.Battle);
        walk.StepSeconds(4);
        SceneManager.instance.GoToNextScene(1003, partyMatch: true);
        // Awaited on the other map, with up to 60 seconds for loading. The reward was held back by
        // the open menu and must not be lost when he travels.
        var ranking = walk.Await<UI_Conflict_Reward>(seconds: 60).m_Ranking;
        Assert.NotEmpty(ranking.m_TopScrollView.Owner.GetAllBelow<UI_Conflict_RewardRank_Item>());
        walk.StepSeconds(1);
        walk.Keep("Reward");
        walk.Press(Key.Enter);
        walk.StepSeconds(2);
        Assert.False(walk.Sees("ConflictRewardOk"));
        Assert.False(UIManager.instance.Get<UI_Conflict_Gauge_AreaConquest>().Exists());
        // He was led through the conflict by the chase, and has to be back in Manual after it. The
        // gauge must be gone as well, since he has left the border.
        Assert.Equal(BattlePlayType.Manual, UserDataStorage.BattleInfo.PlayType.Value);
        walk.Keep("After");
    }

    /// <summary>
    /// Moves the clock to the given time before the next opening of this kind. With one at 12:00, a
    /// lead of 5 minutes and 11:30 now, it advances by 25 minutes. Openings that begin exactly now
    /// are passed over, and First throws if none is ahead. The lead has to be shorter than the time
    /// left, or the step would be negative.
    /// </summary>
    internal static void AdvanceTo(Walk walk, E_FIELD_CONFLICT type, TimeSpan lead) => walk.Server.Advance(walk.Server.Run(world =>
        world.Openings.All<ConflictData>().First(opening => opening.Begin > world.Clock.Now && opening.Row.Type == type).Begin - lead - world.Clock.Now));
}
