/*
 * Plays a client against a server through flights, patrols, rests and quests, and checks both
 * sides. Each test hands a static method to Walk.Run; that method opens its own walk, steers by
 * keys, clicks or direct calls, and lets time pass with StepSeconds or Await before it looks at
 * the outcome. Server state is read and changed inside walk.Server.Run, while a ThinClient stands
 * for a second player. The client's managers are reached through static instances, so the walk is
 * opened before they are used. Steps within a method build on each other, and their order matters.
 */
using System.Numerics;
using Brask;
using Brask.DataTypes;
using Engine;
using Server;
using Tests.Features;
using Tests.Server;

namespace Tests.World;

/// <summary>Air routes, patrols, the rest summary and quest travel, played against the server.</summary>
public class AutoPlayWalks
{
    private const int Wings = 110081, Volume = 1, Town = 1002, Canyon = 1003, Stun = 149001;

    /// <summary>
    /// The two ends of the route: whoever steps into the circle at TakeOff with wings on is set
    /// down at Gate. Most goals below are given as offsets from these two.
    /// </summary>
    private static readonly Vector3 TakeOff = new(0, 0, -41), Gate = new(42, 0, -4);

    /// <summary>
    /// The hero travels as the name of the enum value, which Flight parses back and also puts into
    /// the name of the walk, so the two runs have different names.
    /// </summary>
    [Theory]
    [InlineData(nameof(E_CHARACTER_INDEX.WARRIOR))]
    [InlineData(nameof(E_CHARACTER_INDEX.ARCHER))]
    public void Wings_carry_the_player_over_the_air_route(string hero) => Walk.Run(Flight, hero);

    [Fact]
    public void Automatic_travel_flies_only_with_wings() => Walk.Run(TravelByAir);

    [Fact]
    public void Another_player_is_seen_in_flight_also_when_met_in_the_air() => Walk.Run(FlightOfAnother);

    [Fact]
    public void Who_dies_in_the_air_comes_down_dead_and_stands_up_there() => Walk.Run(DeathInFlight);

    [Fact]
    public void A_patrol_is_walked_round_and_kept_in_its_file() => Walk.Run(Patrol);

    [Fact]
    public void Who_comes_back_after_a_rest_is_told_what_it_brought() => Walk.Run(Rest);

    [Fact]
    public void A_quest_leads_to_its_npc_and_waits_where_there_is_no_way() => Walk.Run(Quest);

    [Fact]
    public void A_quest_that_is_followed_to_another_map_goes_on_there() => Walk.Run(QuestAcrossTheBorder);

    [Fact]
    public void A_quest_behind_a_locked_portal_leads_up_to_it_and_ends_in_manual_play() => Walk.Run(QuestBehindLock);

    [Fact]
    public void Who_is_left_in_a_town_by_his_quest_goes_on_with_the_story() => Walk.Run(QuestOverInTown);

    [Fact]
    public void Who_has_finished_the_story_goes_from_a_town_back_to_his_hunt() => Walk.Run(HuntAfterTown);

    [Fact]
    public void An_enemy_chosen_during_a_quest_is_fought_first() => Walk.Run(ChosenEnemyInQuest);

    [Fact]
    public void A_quest_against_the_other_realm_strikes_its_players() => Walk.Run(EnemyPlayerInQuest);

    private static PlayerController ControllerOf(Walk walk) => (PlayerController)walk.Player.Controllers.BController;

    /// <summary>
    /// Compares places on the ground only: the height is set to 0 before the length is taken. A
    /// player at (43, 10, -4) counts as being at Gate, 1 unit off, so a test that cares about
    /// landing has to check IsFlying or the mesh as well.
    /// </summary>
    private static bool IsAt(LivingObject actor, Vector3 place) => ((actor.Owner.Position - place) with { Y = 0 }).Length() < 1.5f;

    /// <summary>
    /// Looks through the animators below the owner, and one with the Fly flag set is enough. A
    /// character without a model simply gives false.
    /// </summary>
    private static bool BeatsWings(CharacterObject flyer) => flyer.Owner.GetAllBelow<Animator>().Any(static animator => animator.GetBool(AnimatorHash.Fly));

    /// <summary>
    /// Flies the whole route by key and wheel, then checks the landing in three places: on this
    /// client, in the notices a second client received, and in the position the server holds.
    /// </summary>
    private static void Flight(string hero)
    {
        var heroClass = Enum.Parse<E_CHARACTER_INDEX>(hero);
        using var walk = Walk.InField(new() { Class = heroClass, Gear = [Wings] }, name: $"Flight-{hero}");
        using var other = new ThinClient();
        other.Play(walk.Server, new() { Serial = "other", Name = "Other", Class = heroClass, Position = new(4, 0, -33) });
        var (player, moving) = (walk.Player, walk.Player.Controllers.MovingController);

        walk.Hold(Key.S, 1);
        walk.Keep("Circle");
        // Read before take-off and compared after the landing, so that neither the flight nor the
        // turn of the wheel during it may leave another default distance behind.
        var distance = CameraController.instance.Setting.DefaultCameraDistance;
        // The key stays down until the flight begins, so the start does not depend on an exact
        // walking time; five seconds without take-off fail the test.
        walk.Hold(Key.S, () => walk.Await(() => moving.IsFlying, seconds: 5));
        walk.TurnWheel(-2);
        walk.StepSeconds(0.7);
        walk.Keep("TakeOff");
        walk.StepSeconds(3);
        Assert.True(player.Owner.Position.Y > 10);
        walk.Keep("Flying");
        walk.StepSeconds(4);
        walk.Keep("Descending");
        walk.Await(() => !moving.IsFlying, seconds: 10);
        Assert.Equal(distance, CameraController.instance.Setting.DefaultCameraDistance);
        walk.StepSeconds(1);
        walk.Keep("Landed");

        // Being near Gate is not enough: he must also stand on the navigation mesh and be free to
        // move, or he would be stuck after the landing.
        Assert.True(IsAt(player, Gate) && moving.NavMeshAgent!.IsOnMesh && moving.CanMove(), $"at {player.Owner.Position}");
        Assert.Equal(player.Owner.Position.Y, moving.FlyingTargetPosition.Y, 0.2f);
        // The three waits follow the flight as the other client hears of it: wings up with the
        // index of the route, at least one move above a height of 10, then wings down.
        other.Wait<SC_CharacterWingState>(notice => notice is { wingStateType: CharacterWingStateType.UP, flightObjectIndex: Volume });
        other.Wait<SC_ActorFlyingMove>(move => move.actorId == player.ActorID && move.pos.fY > 10);
        other.Wait<SC_CharacterWingState>(notice => notice.wingStateType == CharacterWingStateType.DOWN);
        walk.Server.Run(world => Assert.True(IsAt(player, world.Players[0].Actor!.Position.ToVector3())));
    }

    /// <summary>
    /// Sends the player along the route by automatic travel and by clicks, first without wings and
    /// then with them. The search for a path and the take-off circle must both depend on what he
    /// wears at that moment.
    /// </summary>
    private static void TravelByAir()
    {
        using var walk = Walk.InField(new() { Level = 20, Gear = [Wings] }, WalkSetup.Unseen);
        // The goal is (40, 0, -9), about 5.4 units from Gate and so outside the 1.5 of IsAt.
        // Landing alone does not reach it; he has to walk on afterwards.
        var (player, roads, goal) = (walk.Player, WayPointManager.instance, Gate + new Vector3(-2, 0, -5));
        var worn = player.CharacterData.Equipments.Items.equiped_serials.ToArray();
        Assert.Equal([Volume], roads.ActiveAirRouteVolumeIndices);

        // The position in the array is the slot, so the wing's serial is replaced by 0 instead of
        // being left out, which would shift the slots after it.
        Wear([.. worn.Select((serial, slot) => slot == (int)E_CHARACTER_EQUIP_SLOT.WING ? 0 : serial)]);
        Assert.Empty(roads.ActiveAirRouteVolumeIndices);
        Assert.DoesNotContain(roads.FindPath(player.Owner.Position, goal), node => node.m_portalVolume.Exists());
        // Without wings he walks into the circle and has to stay on the ground. The distance check
        // shows that he really got there, since otherwise not flying would prove nothing.
        walk.Hold(Key.S, 1.8);
        Assert.True(Vector3.Distance(player.Owner.Position, TakeOff) < 3 && !MovingController.IsPlayerCharacterFlying());

        // From inside the circle, and with hidden wings, which show for the flight.
        player.CharacterData.Equipments.Items.IsWingVisible = false;
        Wear(worn);
        // He still stands in the circle from the walk before, so the trace has to start the flight
        // without his entering it again.
        Assert.True(FieldManager.instance.StartTracePosition(goal, 0, TracingType.Position));
        walk.Await(MovingController.IsPlayerCharacterFlying, seconds: 10);
        walk.StepSeconds(1);
        Assert.True(BeatsWings(player) && ShowsWings());

        // Were he to lose the connection now, he would come back without them.
        walk.Server.Run(static world => Assert.False(world.Players[0].Character.State<Outfit>().Worn().Gear.isVisibleWing));
        walk.Await(() => !FieldManager.instance.IsTracing, seconds: 20);
        Assert.True(IsAt(player, goal), $"at {player.Owner.Position}");
        // The flight showed the wings only for its own time, so the player's choice to hide them
        // holds again once he has arrived.
        Assert.False(ShowsWings());

        // A click beyond the circle leads through it. Only one into it takes off, and one during the landing leads on from there.
        ControllerOf(walk).API_Warp(TakeOff + new Vector3(0, 0, 6), new(0, 180, 0));
        walk.StepSeconds(1);
        GoTo(TakeOff - new Vector3(0, 0, 5));
        GoTo(TakeOff, MovingController.IsPlayerCharacterFlying);
        // The next click has to fall into the landing itself, so the wait is for that animation
        // and not for the end of the flight.
        walk.Await(() => player.Controllers.AnimationController.AnimState == AnimState.WingFlyEnd, "the landing", seconds: 15);
        GoTo(Gate - new Vector3(4, 0, 0));

        void GoTo(Vector3 place, Func<bool>? isDone = null)
        {
            // Clicks the place as it lies on the map and waits for arrival, unless the caller
            // names another end. For the click into the circle that end is the take-off, as he is
            // carried away from there.
            walk.Click(SceneManager.GetPositionOnMap(place, 100));
            walk.Await(isDone ?? (() => IsAt(player, place)), $"him at {place}", seconds: 5);
        }

        bool ShowsWings() => player.Owner.FindBelow("FX_wing")!.IsLive;

        // Sends the whole set as one request and gives it half a second to take effect, so the
        // checks after a call see the new equipment.
        void Wear(int[] serials)
        {
            PacketFlow_Item.CS_CharacterEquipSet(player.CharacterData, serials);
            walk.StepSeconds(0.5);
        }
    }

    /// <summary>
    /// Watches another player's flight from this client in three forms: already under way when
    /// first met, reported from its start, and picked up again from positions after it had ended
    /// here.
    /// </summary>
    private static void FlightOfAnother()
    {
        using var walk = Walk.InField();
        using var other = new ThinClient();
        other.Play(walk.Server, new() { Serial = "other", Name = "Other", Gear = [Wings], Position = new(0, 0, -38) });
        walk.Await(() => CharacterManager.instance.NetPlayers.Count > 0);
        var flyer = CharacterManager.instance.NetPlayers[0];
        var moving = flyer.Controllers.MovingController;

        // He was in the air before this client heard of him, and has no model yet.
        walk.Server.Run(static world => world.Players[1].Actor!.AirRoute = Volume);
        Glide();
        walk.StepSeconds(2);
        Assert.True(moving.IsFakeFlying && BeatsWings(flyer));
        Report(CharacterWingStateType.DOWN, Volume);
        Assert.False(moving.IsFlying || BeatsWings(flyer));

        // Nothing but the route number differs from the report below that does start a flight.
        // With 99 he must stay on the ground, in his movement as well as in his AI state.
        Report(CharacterWingStateType.UP, volume: 99);
        Assert.False(moving.IsFlying || flyer.CompareAIState(AIStateTypes.WingFly));

        Report(CharacterWingStateType.UP, Volume);
        walk.StepSeconds(2.4);
        Assert.True(flyer.Owner.Position.Y > 10, $"at {flyer.Owner.Position}");
        walk.Await(() => !moving.IsFlying, seconds: 15);
        Assert.True(IsAt(flyer, Gate), $"at {flyer.Owner.Position}");

        // His own flight is not over yet, so this client takes it up from his positions.
        Glide();
        walk.Await(() => moving.IsFakeFlying, seconds: 2);
        walk.StepSeconds(1);
        walk.Keep("MetInTheAir");
        Report(CharacterWingStateType.DOWN, Volume);
        Assert.True(!moving.IsFlying && IsAt(flyer, Gate), $"at {flyer.Owner.Position}");

        // Sends one position in the air, 3 units up, with a target 2 units further on. It names no
        // route and no wing state, which is what sets it apart from Report.
        void Glide() => other.Send(new CS_CharacterWingFlyMove { stPos = new Vector3(1, 3, -30).ToPos3D(), stPosTarget = new Vector3(1, 3, -28).ToPos3D() });

        // Speaks for the other client and then lets half a second pass, so that the notice can go
        // through the server to this one before the next check.
        void Report(CharacterWingStateType state, int volume)
        {
            other.Send(new CS_CharacterWingState { wingStateType = state, flightObjectIndex = volume });
            walk.StepSeconds(0.5);
        }
    }

    /// <summary>
    /// Strikes a flyer with a knockback, a stun and at last a deadly blow. None of them may break
    /// off the flight: he comes down at its end, dead, and can be revived where he lies.
    /// </summary>
    private static void DeathInFlight()
    {
        using var walk = Walk.InField(new() { Gear = [Wings] }, WalkSetup.Unseen);
        var (player, moving) = (walk.Player, walk.Player.Controllers.MovingController);
        walk.Hold(Key.S, () => walk.Await(() => moving.IsFlying, seconds: 5));

        // The last blow of whoever he flees from, and what came with it.
        var wolf = MonsterManager.instance.MonstersByFieldObjectID.Values.First();
        // This blow is dealt on the client alone, without the server. The block after it sends a
        // knockback from the server and adds a stun, so both ways by which an impact can arrive
        // are covered.
        wolf.Controllers.DamageController.SendDamageProcess(
            wolf, player, wolf.Controllers.ActiveSkillController.AttackLevelDatas[0], new(ImpactTypes.KnockBack, 1, 0, false, default, 0), default, 0, 1, allowImpact: true, 0, Vector3.UnitZ);
        walk.Server.Run(static world =>
        {
            // A monster that follows a mate's client strikes by that one's knowledge.
            var flyer = world.Players[0].Actor!;
            flyer.Send(new SC_ActorClientStateBySkill
            {
                eResult = E_RESULT.SUCCESSED,
                victimActorId = flyer.Id,
                clientState = (int)AIStateTypes.KnockBack,
                currentPos = flyer.Position,
                targetPos = flyer.Position,
            });
            world.Get<States>().Apply(flyer, world.Tables.Find<StateData>(Stun)!, flyer);
        });
        // First the stun has to take hold, or its end would prove nothing; then it has to wear off
        // within 3 seconds and leave him in WingFly, not in a state on the ground.
        walk.Await(() => player.LivingData.ActionLock.HasLockFlag(ActionLockType.UncontrolAll), seconds: 1);
        walk.Await(() => !player.LivingData.ActionLock.HasLockFlag(ActionLockType.UncontrolAll), seconds: 3);
        Assert.True(player.CompareAIState(AIStateTypes.WingFly));

        // Poison goes on working up there.
        walk.Server.Run(static world =>
        {
            var flyer = world.Players[0].Actor!;
            // The largest amount there is makes the blow deadly whatever his health. The source is
            // the first actor that is no character, so the death comes from a monster or the like
            // and not from a player.
            world.Get<Vitals>().Hurt(flyer, flyer.Host.Actors.First(static actor => actor is not CharacterActor), uint.MaxValue, isShown: false);
        });
        walk.Await(() => !moving.IsFlying, seconds: 15);
        Assert.True(player.Controllers.AnimationController.CheckCurrentAnim(AnimatorHash.Die));

        walk.Press("ReviveHere");
        walk.Await(() => !player.IsDie(), seconds: 3);
        walk.StepSeconds(1);
        Assert.True(IsAt(player, Gate) && moving.NavMeshAgent!.IsOnMesh && moving.CanMove(), $"at {player.Owner.Position}");
    }

    /// <summary>
    /// Takes a patrol from setting its points through saving, loading and walking to damaged files.
    /// The points on disk are what counts, so the path is cleared before each load.
    /// </summary>
    private static void Patrol()
    {
        using var walk = Walk.InField(new() { Level = 8 });
        var (path, player, scene, index) = (UserDataStorage.PatrolPathInformation, walk.Player, SceneManager.instance.CurrentScene!, 0);
        // Between two camps, and out of reach of both. Nobody can climb to the last one.
        Vector3[] points = [new(0, 0, -20), new(0, 0, 0), new(0, 0, 4), new(0, 0, -8), new(24, 0, -60)];
        // SetPatrolPosition takes the index by reference, and the same variable is carried through
        // the calls for all points.
        Assert.All(points, point => Assert.True(FieldManager.instance.SetPatrolPosition(point, ref index)));
        path.RemovePatrolPath(1);
        path.SavePatrolPathToFile();
        LoadAgain();
        // Five points less the removed one make 4, yet index 1 gives null: the removed point
        // leaves a gap that survives saving and loading, and the points behind it keep their
        // index.
        Assert.Equal((4, null), (path.GetPatrolPathCount(), path.GetPatrolPathByIndex(1)));

        // He is on his way to strike somebody, which the patrol takes the place of.
        ControllerOf(walk).ManualTargeting(MonsterManager.instance.MonstersByFieldObjectID.Values.MinBy(monster => Vector3.Distance(monster.Owner.Position, points[3])));
        walk.Press(Key.Space);
        Assert.Equal(TracingType.MovingObject, FieldManager.instance.TracingType);

        // Read before the patrol begins, so that a rise shows a kill made on the round and not one
        // from earlier.
        var exp = player.CharacterData.Exp.Value;
        walk.Press("Patrol");
        walk.Click(Input.Mouse);
        walk.Await(() => IsAt(player, points[0]), seconds: 10);
        walk.Keep("FirstPoint");
        walk.Await(() => player.CharacterData.Exp.Value > exp, seconds: 30);
        walk.Keep("Fights");
        // Reaching the point at index 3 and then the first one again shows a full round. The point
        // at index 4 cannot be climbed to, so he has to pass it over instead of stopping there.
        walk.Await(() => IsAt(player, points[3]), seconds: 90);
        walk.Await(() => IsAt(player, points[0]), seconds: 60);
        walk.Press("Patrol");
        Assert.False(ControllerOf(walk).IsAutoTypePatrol);

        var file = Assert.Single(Directory.GetFiles(UtilCode.ApplicationSupportPath, "*.ptl"));
        var sound = File.ReadAllBytes(file);
        // Each of the 4 points takes 12 bytes and the rest of the file 11, which makes 59. The gap
        // left by the removed point takes no room of its own.
        Assert.Equal(11 + 4 * 12, sound.Length);
        // One copy lacks its last byte, the other begins with 2. Either has to leave an empty path
        // on tab 0 and delete the file, which is why each round writes it anew.
        foreach (var damaged in new[] { sound[..^1], [2, .. sound[1..]] })
        {
            File.WriteAllBytes(file, damaged);
            LoadAgain();
            Assert.Equal((0, 0, false), (path.CurrentPatrolPathTab, path.GetPatrolPathCount(), File.Exists(file)));
        }

        // He goes past the dragon.
        Vector3[] pass = [new(8, 0, 21), new(-8, 0, 21)];
        Assert.All(pass, point => Assert.True(FieldManager.instance.SetPatrolPosition(point, ref index)));
        ControllerOf(walk).API_Warp(path.GetPatrolPathByIndex(0)!.Value, default);
        walk.Press("Patrol");
        walk.Await(() => IsAt(player, pass[1]), seconds: 10);

        void LoadAgain()
        {
            // Without this, points still in memory could pass for points read from the file.
            path.Clear();
            path.LoadPatrolPathFromFile(scene);
        }
    }

    /// <summary>
    /// Sets a chosen enemy against a followed quest in three ways: steering away drops both, a
    /// click on the quest waits until the enemy is dead, and a new goal is walked to only after the
    /// fight.
    /// </summary>
    private static void ChosenEnemyInQuest()
    {
        const int SlimeHunt = 1010351;
        using var walk = Walk.InField(new() { Level = 14, Story = 103010102, Position = new(-9, 1.2f, -10) }, WalkSetup.Unseen);
        var (controller, quests) = (ControllerOf(walk), QuestManager.instance);
        quests.OnClickAcceptNewQuest(QuestGroupDataTable.instance.Get(SlimeHunt)!, null);
        walk.Await(() => quests.UserTargetQuest?.QuestGroupIndex == SlimeHunt && !quests.ContainQuestEvent());
        var (hunt, step) = (quests.UserTargetQuest!, quests.UserTargetQuest!.GetCurQuestProcess()!);

        // Who steers away from both does not go back to the quest.
        ChooseFarEnemy();
        walk.Hold(Key.S, 0.2);
        controller.ManualTargeting(null);
        Assert.Equal((null, false), (quests.UserTargetQuest, controller.IsAutoTypeQuest));

        // Three orders follow each other: an enemy, a walk to a click, and the quest. The quest's
        // click must cancel the walk at once but leave the enemy first in line.
        var enemy = ChooseFarEnemy();
        controller.GoTo(walk.Player.Owner.Position + new Vector3(-20, 0, 0));
        quests.SetUserTargetQuest(hunt, userClick: true);
        Assert.False(controller.IsWalkingToClick);
        walk.Await(enemy.IsDie, seconds: 15);
        // Read only once the chosen enemy is dead, so the rise awaited next has to come from going
        // on with the quest.
        var count = step.ProgressCount;
        walk.Await(() => step.ProgressCount > count, seconds: 30);

        // Who is sent off in a fight ends it, and goes.
        enemy = ChooseFarEnemy();
        // The goal is given only after the first blow has landed, because before that there would
        // be no fight to finish.
        walk.Await(() => enemy.LivingData.HealthRatio < 1, "the first blow", seconds: 15);
        Vector3 goal = new(-9, 0, -10);
        FieldManager.instance.StartTracePosition(goal, 0, TracingType.Position);
        walk.Await(enemy.IsDie, "the last blow", seconds: 15);
        walk.Await(() => IsAt(walk.Player, goal), "the goal", seconds: 30);

        // Picks the nearest living enemy among those more than 20 units away: of monsters at 12,
        // 23 and 31 it takes the one at 23. The distance leaves time to give other orders before
        // he reaches it.
        MonsterObject ChooseFarEnemy()
        {
            var enemy = MonsterManager.instance.MonstersByFieldObjectID.Values.Where(monster => monster.Owner.Active && !monster.IsDie())
                .Where(monster => Vector3.Distance(monster.Owner.Position, walk.Player.Owner.Position) > 20)
                .MinBy(monster => Vector3.Distance(monster.Owner.Position, walk.Player.Owner.Position))!;
            controller.ManualTargeting(enemy);
            return enemy;
        }
    }

    /// <summary>
    /// Both players turn their war mode on, and the quest is followed only after this client knows
    /// of its own. The other stands about 8 units away and does nothing, so his loss of health
    /// shows that the quest made the player strike.
    /// </summary>
    private static void EnemyPlayerInQuest()
    {
        const int UnderTheFlag = 1040208, Border = 3001;
        using var walk = Walk.InField(new() { Level = 24, Map = Border, Position = new(-62.7f, 3.1f, 26.9f) }, WalkSetup.Unseen);
        using var other = new ThinClient();
        other.Play(walk.Server, new() { Serial = "other", Name = "Other", Class = E_CHARACTER_INDEX.ARCHER, Level = 24, Map = Border, Position = new(-55, 2.4f, 25) });
        other.Send(new CS_ChangeCharacterWarModeFlag { isWarModeFlagOn = true });
        PacketFlow.CS_ChangeCharacterWarModeFlag(true);
        walk.Await(static () => UserDataStorage.AccountInfo.Value.IsWarMode.Value, "the war mode");
        Bystanders.Remove(walk);
        walk.FollowQuest(UnderTheFlag);
        walk.Await(static () => CharacterManager.instance.NetPlayers.Exists(static player => player.Name == "Other" && player.LivingData.HealthRatio < 1), "the first blow", seconds: 20);
    }

    /// <summary>
    /// Lets the player rest, earns known rewards in automatic play, and compares the summary with
    /// them. It then follows the popup into an item and out through a link, after which it must not
    /// come back.
    /// </summary>
    private static void Rest()
    {
        const int MonsterGold = 24;
        using var walk = Walk.InField(new() { Level = 6, Gold = 500 });
        var (rest, worn) = (GameApp.instance.BreakTimeManager, walk.Player.CharacterData.Equipments.Items);
        walk.Server.Run(static world =>
        {
            // What monsters drop is left to chance, and so is how many fall at one blow.
            foreach (var monster in world.Tables.Rows<MonsterRawDataRecord>())
                (monster.RewardType, monster.RewardAmount) = (E_REWARD_TYPE.COIN, MonsterGold);
        });
        walk.Varying = ["<Icon_Star>", "<Item_Gold>"];
        Idle(seconds: 125);
        // Taken between the two idle spells as the starting point: the coins gained from here on
        // have to equal AccrueGold exactly.
        var gold = UserDataStorage.AccountInfo.Value.SelectedRealm!.Coin;
        Idle(seconds: 180);
        FieldManager.instance.StartTracePosition(new(-9, 0, -8), 0, TracingType.Position);
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        walk.Await(() => rest.AccrueGold > 20, seconds: 60);

        var weapon = worn[E_CHARACTER_EQUIP_SLOT.WEAPON]!;
        walk.Server.Run(world =>
        {
            var potions = Reward.Of(E_REWARD_TYPE.ITEM, 3, PotionController.HPPotionIndex);
            world.Get<KillRewards>().Give(world.Players[0].Actor!, E_REWARD_WHY.FIELD_MOB, potions);
            world.Players[0].Send(new SC_ItemRewardMail { rewardToMailArr = [potions with { amount = 2 }, Reward.Of(E_REWARD_TYPE.ITEM, 10, (int)weapon.index)] });
        });

        // Five items come as the bag would announce them, ten more by mail.
        weapon.IsUnique = true;
        worn.GetEquippedItems().ForEach(item => PacketFlow_Item.OnPlayerItemAdd.Do(item.serial, 1));
        // A failed resurrection is reported first and must leave the count of deaths at 0.
        PacketFlow.OnSCCharacterResurrect!(E_RESULT.FAILED);
        Assert.Equal(0, rest.DeathCount);
        PacketFlow.OnSCCharacterResurrect!(E_RESULT.SUCCESSED);
        Assert.Equal(UserDataStorage.AccountInfo.Value.SelectedRealm.Coin - gold, rest.AccrueGold);
        Assert.True(rest.AccrueExp > 0);

        // Who only looks in reads it before the monsters are gone.
        walk.StepSeconds(5);
        walk.Await(static () => OpeningQueue.IsInFight);
        walk.Press(Key.F12);
        var popup = walk.Await<UI_DuringRestPopup>();
        Assert.True(OpeningQueue.IsInFight);
        walk.StepSeconds(4);
        walk.Keep("Result");
        Assert.Equal("1", popup.m_AccrueKill.Text);
        Assert.True(popup.m_AccrueExp.Text.ToFloat() > 0);
        Assert.True(popup.m_AccrueGold.Text.ToFloat() is > 0 and var told && told % MonsterGold == 0, $"{popup.m_AccrueGold.Text} gold");
        // Allows x15 to x19, so the ten pieces from the mail alone would not pass.
        Assert.Matches("^x1[5-9]$", popup.ItemCount[0].Text);

        // The bag tells of the whole stack, also when another map ends this window.
        Assert.All(UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().AllItems, static item => Assert.Equal(0, item.CollectItemCount));

        walk.Press(popup.m_ItemScrollView.Children[0].Owner.GetBelow<UI_ItemSlotEx>()!);
        var details = walk.Await<UI_RewardPopup>();
        walk.Keep("Item");

        // A link leads away from both popups.
        walk.Press(details.ItemInfoPopup!.m_ScrollViewUse.Children[0].Owner);
        walk.Await<UI_CharacterInfo>();
        Assert.False(walk.Sees(nameof(UI_DuringRestPopup)));
        walk.Press(Key.Escape);

        // Neither ten more seconds nor a key press may open the summary a second time.
        walk.StepSeconds(10);
        walk.Press(Key.W);
        Assert.False(walk.Sees(nameof(UI_DuringRestPopup)));

        // Steps through the idle time in frames of one second, which keeps minutes of waiting
        // cheap, and goes back to 0.1 for the play that follows.
        void Idle(int seconds)
        {
            walk.Frame = 1;
            walk.StepSeconds(seconds);
            walk.Frame = 0.1;
        }
    }

    /// <summary>
    /// Hands the controller loose quest steps and watches its automatic state: it walks to an npc,
    /// holds before a portal while the player is busy, stays idle without a way, and resumes after
    /// a pause beside a friend.
    /// </summary>
    private static void Quest()
    {
        const int Guardsman = 120505, Town = 1002, MapWithoutPortal = 2003, Dungeon = 4301;
        using var walk = Walk.InField(new() { Level = 15 }, WalkSetup.Unseen);
        var controller = ControllerOf(walk);

        Follow(QUEST_TARGET.NPC_QUEST_ANSWER, Guardsman);
        walk.Await(() => controller.GetAutoQuestState() == PlayerController.AutoQuestState.TalkToNpc, seconds: 10);
        Assert.InRange(Vector3.Distance(walk.Player.Owner.Position, NPCManager.instance.GetNPCByIndex(Guardsman)!.Owner.Position), 2, 3.2f);

        // Enemies are hunted on the quest's own map.
        Follow(QUEST_TARGET.KILL_PLAYER, target: 0, Town);
        walk.Await(() => controller.GetAutoQuestState() == PlayerController.AutoQuestState.GoToPortal, seconds: 5);

        // Another map would close the choice between old and new options, the runes that are chosen, or a letter: he waits before the portal.
        var portal = MapObjectManager.instance.PortalEventObjects.Values.Single(static portal => portal.GetLinkedMapID() == Town).Owner.Position;
        // Lerp by 15 over the distance gives the point 15 units from the portal towards the
        // player. From 60 units away the share is 0.25.
        var onTheWay = Vector3.Lerp(portal, walk.Player.Owner.Position, 15 / Vector3.Distance(portal, walk.Player.Owner.Position));
        StaysBehind(() => BagWalks.Open(walk).ShowUIItemDevelopment(ItemGrowTypes.ItemOptionChange, null, ItemPartTypes.WEAPON));
        StaysBehind(() => walk.Open<UI_Rune>(MainMenuListType.Rune).OpenRuneDevelopment(UI_Rune.States.DevReinforce));
        using (Intent.User.Resume())
            StaysBehind(static () => UserDataStorage.MailBoxInfo.Value.SendMessage("Mira", 0, 0));
        walk.Await<UI_BMessageBox_Write>().Close();

        // So he does while the player is busy in any other window, but not for as long as he reads there.
        StaysBehind(() => walk.Open<UI_Market>(MainMenuListType.Market));
        // The market stays open here, so he has to move on by himself. Less than 2.5 units is
        // closer than the 3 to 5 at which StaysBehind wants him to hold.
        walk.Await(() => Vector3.Distance(portal, walk.Player.Owner.Position) < 2.5f, "him to go on", seconds: 30);
        UIManager.instance.PageController.BackToFirst();

        // And as long as he waits for a match.
        StaysBehind(static () => PartyMatchingManager.instance.StartAutoMatch(PartyMatchingManager.PartyMatchTypes.Indun, Dungeon));
        PartyMatchingManager.instance.RequestPartyMatchCancel();
        walk.Await(static () => !PartyMatchingManager.instance.IsPartyMatching);

        // And until he has answered whoever invites him to a dungeon.
        StaysBehind(() => walk.Server.Run(static world => world.Players[0].Send(new SC_InviteManualMatch
        {
            joinKey = 1,
            invitieExpiredEpochTime = (int)world.Clock.Epoch + 20,
            matchArgument = new() { matchType = E_MATCH_TYPE.DUNGEON_MATCH, mapIndex = Dungeon },
        })));
        walk.Await<UI_BMessageBox_PartyInvite_Preset>().OnClickCancel();

        Follow(QUEST_TARGET.MOVE_MAP, MapWithoutPortal);
        walk.StepSeconds(1);
        Assert.Equal(PlayerController.AutoQuestState.UpdateTargetQuest, controller.GetAutoQuestState());
        Assert.True(controller.AIState is AIStateTypes.Idle or AIStateTypes.StandIdle);

        // He waits beside a chosen friend for as long as somebody is there.
        using var friend = new ThinClient();
        friend.Play(walk.Server, new() { Serial = "friend", Name = "Friend", Position = walk.Player.Owner.Position });
        walk.Await(static () => CharacterManager.instance.NetPlayers.Exists(static player => player.Name == "Friend"), "the friend");
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        Follow(QUEST_TARGET.NPC_QUEST_ANSWER, Guardsman);
        controller.ManualTargeting(CharacterManager.instance.NetPlayers.Find(static player => player.Name == "Friend"));
        walk.Frame = 1;
        walk.StepSeconds(60);
        // After a minute beside the friend the quest still rests. It has to resume within the next
        // 90 seconds, without any input.
        Assert.False(controller.IsAutoTypeQuest);
        walk.Await(() => controller.IsAutoTypeQuest, "the quest to go on", seconds: 90);

        // Puts him 15 units from the portal, opens what should hold him back, and gives him five
        // seconds. At most 5 units shows that he did walk, at least 3 that he did not go in. Pages
        // left from the call before are closed first.
        void StaysBehind(Action open)
        {
            UIManager.instance.PageController.BackToFirst();
            controller.API_SetPosition(onTheWay);
            open();
            walk.StepSeconds(5);
            Assert.InRange(Vector3.Distance(portal, walk.Player.Owner.Position), 3, 5);
        }

        // The step is set before the reset, so that the controller starts afresh with the new
        // target when control is handed to it.
        void Follow(QUEST_TARGET type, int target, int map = 0)
        {
            QuestManager.instance.CurTargetQuestProcess = LooseSteps.Of(type, target, map);
            controller.ResetAutoQuest();
            controller.SetQuestControl(true);
        }
    }

    /// <summary>
    /// Accepts a quest on map 2003 that leads to map 3001 and must go on there by itself until it
    /// makes progress. The same map then serves for two clicks whose way is easily led astray.
    /// </summary>
    private static void QuestAcrossTheBorder()
    {
        const int StolenSupplies = 2040201, Deserter = 120323;
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 20, Map = 2003, Position = new(-66, 0, 13) }, WalkSetup.Unseen);
        var quests = QuestManager.instance;
        quests.OnClickAcceptNewQuest(QuestGroupDataTable.instance.Get(StolenSupplies)!, null);
        walk.Await(static () => SceneManager.instance.CurrentScene?.SceneID == 3001 && !ClientLoading.IsLoading, seconds: 20);

        // The nearest way out of the camp may lead through the gate by which he came.
        walk.Await(static () => QuestManager.instance.AcceptedQuestProcessDic.Values.Single() is { ProgressCount: > 0 } step && step.ProcessData.FirstTarget == Deserter, seconds: 40);
        Assert.Equal(StolenSupplies, quests.UserTargetQuest?.QuestGroupIndex);

        // So may his way to a click outside its fence.
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
        walk.Await(static () => !SceneManager.instance.IsPlayerBattleMode, "the end of the fight", seconds: 20);
        var (controller, goal) = (ControllerOf(walk), new Vector3(78, 0.8f, 14.6f));
        // From here the goal is less than 7 units off in a straight line, while the way round the
        // fence is longer.
        controller.API_SetPosition(new(74.6f, 0.5f, 8.8f));
        controller.GoTo(goal);
        walk.Await(() => !controller.IsWalkingToClick, "the end of the way", seconds: 10);
        Assert.True(IsAt(walk.Player, goal), $"at {walk.Player.Owner.Position}");

        // A click into the river leads to its bank, not over the next bridge to the other one.
        var bank = new Vector3(3.1f, -0.7f, 32);
        controller.API_SetPosition(bank);
        // Turns the camera towards positive z, where the click into the river lies, nearly 5 units
        // from the bank.
        CameraController.instance.API_RotateAroundY(CameraController.instance.Owner.Forward.YawTo(Vector3.UnitZ));
        walk.StepSeconds(1.5);
        walk.Click(new Vector3(3.9f, -1.5f, 36.8f));
        // Two seconds are enough to stop at the bank, where he already stands, but leave no time
        // for a detour over a bridge.
        walk.Await(() => !controller.IsWalkingToClick, "the end of the way", seconds: 2);
        Assert.True(IsAt(walk.Player, bank), $"at {walk.Player.Owner.Position}");
    }

    private static void QuestOverInTown()
    {
        using var walk = Walk.InField(new() { Level = 9, Map = Town, Story = 103010102 }, WalkSetup.Unseen);
        var quests = QuestManager.instance;
        EndQuestInTown(walk);

        // Whoever is there chooses what comes next.
        walk.Hold(Key.S, 0.5);
        // The short key press before counts as a sign of the player, so for a minute no quest may
        // be chosen for him and he must remain in the town.
        walk.StepSeconds(60);
        Assert.Equal((null, Town), (quests.UserTargetQuest, SceneManager.instance.CurrentScene!.SceneID));
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == Canyon && quests.UserTargetQuest == quests.CurMainQuest, "the story", seconds: 90);
    }

    /// <summary>
    /// Unlike the walk before, this one names no story and begins on the hunting map. Once the
    /// quest has ended in the town, he has to return there unasked and kill something.
    /// </summary>
    private static void HuntAfterTown()
    {
        using var walk = Walk.InField(new() { Level = 20, Map = Canyon, Position = new(-66, 0.4f, -16) }, WalkSetup.Unseen);
        EndQuestInTown(walk);
        walk.Await(static () => SceneManager.instance.CurrentScene?.SceneID == Canyon, "the way back", seconds: 150);
        walk.AwaitField();
        // Read after the return, so experience gained on the way or from the quest cannot pass for
        // the kill.
        var exp = walk.Player.CharacterData.Exp.Value;
        walk.Await(() => walk.Player.CharacterData.Exp.Value > exp, "a kill", seconds: 30);
    }

    /// <summary>
    /// Accepts the quest, follows it and returns once it is ready to hand in, not yet handed in.
    /// Both callers go on from there with frames of 0.2, which are set here and stay in force.
    /// </summary>
    private static void EndQuestInTown(Walk walk)
    {
        const int WhileItIsHot = 1020201;
        var quests = QuestManager.instance;
        quests.OnClickAcceptNewQuest(QuestGroupDataTable.instance.Get(WhileItIsHot)!, () => quests.FollowOnceAccepted(WhileItIsHot));
        // Starting from another map brings up a message box that has to be confirmed before he
        // sets out; in the town itself there is none to wait for.
        if (SceneManager.instance.CurrentScene!.SceneID != Town)
            walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.Frame = 0.2;
        walk.Await(() => quests.CurSubQuest?.IsReadyToHandIn() == true, "the end of the quest", seconds: 120);
    }

    /// <summary>
    /// The locked portal must end the quest's travel for good: one message, then manual play on the
    /// same map with no navigation running. After ten seconds the message has to be gone, which it
    /// would not be if he kept trying.
    /// </summary>
    private static void QuestBehindLock()
    {
        const int MissingSocks = 1040201;
        using var walk = Walk.InField(new() { Level = 14, Map = Canyon, Position = new(80, 0, -4) }, WalkSetup.Unseen);
        QuestManager.instance.OnClickAcceptNewQuest(QuestGroupDataTable.instance.Get(MissingSocks)!, null);
        walk.Await<UI_BMessageLine>();
        walk.StepSeconds(10);
        Assert.False(walk.Sees(nameof(UI_BMessageLine)));
        Assert.Equal((Canyon, BattlePlayType.Manual, false), (SceneManager.instance.CurrentScene!.SceneID, UserDataStorage.BattleInfo.PlayType.Value, ControllerOf(walk).APINav.IsNavigationRunning()));
    }
}
