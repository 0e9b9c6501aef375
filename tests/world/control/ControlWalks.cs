/*
 * Drives a player by keys, mouse and stick through scripted scenes, and asserts on the client's
 * state and in places on the server's. Each test method hands one static scene to Walk.Run; the
 * scene opens its own Walk with InField, which sets the hero and his place, and disposes it at the
 * end. Within a scene Step, StepSeconds and Await let time pass, and each part starts from where
 * the one before has left the hero, the camera and the play type. The order of the parts therefore
 * matters, as do the lines that put something back between them.
 */
using System.Numerics;
using Engine;
using Server;

namespace Tests.World;

/// <summary>Steering, the camera, targets, automatic battle and the recall, played against the server.</summary>
public class ControlWalks
{
    private static readonly Vector3 BeforeSlimes = new(-9, 1.2f, -10);

    [Fact]
    public void The_player_runs_sprints_and_evades() => Walk.Run(Steering);

    [Fact]
    public void Others_hear_of_a_run_five_times_a_second_and_of_its_end() => Walk.Run(Reports);

    [Fact]
    public void The_camera_turns_zooms_and_stays_above_the_ground() => Walk.Run(View);

    [Fact]
    public void The_stick_steers_as_the_camera_looks() => Walk.Run(Stick);

    [Fact]
    public void The_camera_stays_in_front_of_a_wall_and_sees_through_a_house() => Walk.Run(AtAWall);

    [Fact]
    public void A_skill_moves_the_camera_and_gives_it_back() => Walk.Run(SkillMove);

    [Fact]
    public void Targets_are_chosen_by_a_click_and_fought_by_hand() => Walk.Run(Targets);

    [Fact]
    public void A_click_on_what_is_there_to_be_used_leads_up_to_it() => Walk.Run(ClicksOnThings);

    [Theory]
    [InlineData(nameof(E_CHARACTER_INDEX.WARRIOR))]
    [InlineData(nameof(E_CHARACTER_INDEX.MAGE))]
    public void Automatic_battle_kills_monsters_by_itself(string hero) => Walk.Run(AutoBattle, hero);

    [Fact]
    public void Automatic_battle_turns_to_who_is_near_if_it_cannot_reach_who_is_ahead() => Walk.Run(FoeBesideHim);

    [Fact]
    public void Automatic_battle_passes_by_players_who_leave_one_alone() => Walk.Run(PeacefulPlayer);

    [Fact]
    public void The_recall_leads_to_the_camp_unless_it_is_broken_or_refused() => Walk.Run(Recall);

    /// <summary>
    /// Looks the controller up anew at each call, so that ClicksOnThings can ask again once the
    /// next map has loaded. The cast throws if the player is led by another kind of controller.
    /// </summary>
    private static PlayerController ControllerOf(Walk walk) => (PlayerController)walk.Player.Controllers.BController;

    /// <summary>
    /// The living, active monsters, the nearest first, measured from where the player stands at the
    /// call. The array is a snapshot that later deaths and moves do not change. It is empty while
    /// no monster is there, which is why scenes await a length above 0 before they take the first.
    /// </summary>
    private static MonsterObject[] MonstersNear(Walk walk) =>
        [.. MonsterManager.instance.MonstersByFieldObjectID.Values.Where(monster => monster.Owner.Active && !monster.IsDie())
            .OrderBy(monster => Vector3.Distance(monster.Owner.Position, walk.Player.Owner.Position))];

    private static void Steering()
    {
        using var walk = Walk.InField();
        var (player, controller, moving) = (walk.Player.Owner, ControllerOf(walk), walk.Player.Controllers.MovingController);
        // The usual speed, read before any sprint; the click after the sprint has to bring exactly
        // this value back.
        var speed = walk.Player.Controllers.NavigationController.GetSpeed();
        walk.StepSeconds(1);
        walk.Keep("Stands");
        // The field of view at rest. The sprint has to widen it by more than 1, and afterwards it
        // must come back to within 0.1.
        var view = Camera.Main!.FieldOfView;

        // W stays down while the lambda runs and comes up when it returns, so whatever is to be
        // seen of the sprint has to be checked inside.
        walk.Hold(Key.W, () =>
        {
            walk.Await(() => moving.IsSprinting, seconds: 5);
            walk.StepSeconds(0.5);
            Assert.True(moving.ActorSpeed > speed + 1);
            walk.Keep("Sprints");
            // CurrentSprintData is read only after IsSprinting has been seen to be true.
            walk.Await(() => moving.CurrentSprintData!.HoldEffect_1 > 0, "the top speed", seconds: 6);
            walk.StepSeconds(0.4);
            walk.Keep("TopSpeed");

            // The sprint ends while a boss's blow has the camera.
            Assert.True(Camera.Main.FieldOfView > view + 1);
            CameraController.instance.StartCamPropertyModify(new() { Pitch = -1000, Fov = -1000, Distance = -1000, RetentionTime = 0.5f });
        });
        walk.Step(3);
        Assert.Equal((AIStateTypes.Idle, false), (controller.AIState, moving.IsSprinting));
        AssertServerKnowsPlace(walk);

        // A click after a sprint walks at the usual speed again.
        var goal = SceneManager.GetPositionOnMap(player.Position + new Vector3(1, 0, -3), 3);
        walk.Click(goal);
        walk.Step(3);
        Assert.Equal((AIStateTypes.Move, speed), (controller.AIState, walk.Player.Controllers.NavigationController.GetSpeed()));
        walk.Await(() => controller.AIState == AIStateTypes.Idle, seconds: 5);
        Assert.True(Vector3.Distance(player.Position, goal) < 0.5f, $"at {player.Position}, not {goal}");
        walk.Await(() => Camera.Main.FieldOfView < view + 0.1f, "the usual view", seconds: 3);

        // In the middle of a blow it is kept until that may be cut short.
        walk.Hold(Key.Space, 0.1);
        // A tenth of a second of Space has begun a blow, so the click that follows falls in the
        // middle of it. IsWalkingToClick has to be true at once, though he moves only later.
        Assert.Equal(AIStateTypes.Attack, controller.AIState);
        walk.Click(player.Position + new Vector3(-1, 0, 3));
        Assert.True(controller.IsWalkingToClick);
        walk.Await(() => controller.AIState == AIStateTypes.Move, "the way to the click", seconds: 1);
        // Ends the walk by hand, so that the next part begins from rest.
        controller.StopNavigation();
        walk.Await(() => controller.AIState == AIStateTypes.Idle, seconds: 1);

        // The key that has led him there comes up a little later.
        walk.Hold(Key.S, () =>
        {
            // The run by the key is under way when the click comes, and the key comes up right
            // after it. That release must not cancel the walk.
            walk.StepSeconds(0.3);
            walk.Click(player.Position + new Vector3(-1, 0, 3));
        });
        Assert.True(controller.IsWalkingToClick);

        // A blow that he asks for after the click is newer.
        walk.Hold(Key.S, () =>
        {
            walk.StepSeconds(0.3);
            walk.Click(player.Position + new Vector3(-1, 0, 3));
            // Click and Space both fall while S is down. The newest wish wins, so he has to end in
            // Attack with the walk to the click given up.
            walk.Press(Key.Space);
        });
        Assert.Equal((AIStateTypes.Attack, false), (controller.AIState, controller.IsWalkingToClick));
        walk.Await(() => controller.AIState == AIStateTypes.Idle, seconds: 3);

        // A way that he has chosen on the map is newer than the key, too, unless that stays down.
        var before = player.Position;
        // The same way is chosen twice while S is down, and the key is then held for another 0.2
        // or 0.8 s. After 0.2 s the way goes on, with TracingType Position and the state Move;
        // after 0.8 s the key has won, tracing is None and he no longer moves.
        foreach (var (seconds, way) in new[] { (0.2, TracingType.Position), (0.8, TracingType.None) })
        {
            walk.Hold(Key.S, () =>
            {
                walk.StepSeconds(0.3);
                Assert.True(FieldManager.instance.StartTracePosition(player.Position + new Vector3(-1, 0, 5), 0, TracingType.Position));
                walk.StepSeconds(seconds);
            });
            walk.Step(2);
            Assert.Equal((way, way != TracingType.None), (FieldManager.instance.TracingType, controller.AIState == AIStateTypes.Move));
        }
        // Puts him back to where he stood before the two ways, as the evasion below is measured
        // from there.
        controller.API_SetPosition(before);

        // S is down while the evasion is asked for and gives it its direction: it has to carry him
        // more than 2 towards smaller Z.
        walk.Hold(Key.S, () => walk.Press(Key.Digit5));
        walk.Step(5);
        Assert.Equal(AIStateTypes.Evade, controller.AIState);
        walk.Keep("Evades");
        walk.Await(() => controller.AIState == AIStateTypes.Idle, seconds: 5);
        Assert.True(before.Z - player.Position.Z > 2, $"from {before} to {player.Position}");

        // The stick steers, and leaves the camera alone.
        var (stick, heading) = (Loaded.First<UI_PlayActionPad>()!.m_BackImage.Owner, Camera.Main!.Owner.WorldAngles.Y);
        before = player.Position;
        walk.Drag(stick, new(0, 60), heldSeconds: 0.6);
        walk.Step(3);
        Assert.True(player.Position.Z - before.Z > 2, $"from {before} to {player.Position}");
        Assert.Equal(heading, Camera.Main.Owner.WorldAngles.Y, 0.5f);
        AssertServerKnowsPlace(walk);

        // Now and then he leaps.
        walk.Hold(Key.S, () =>
        {
            // The leap is known by its animation and not by an AI state: SprintIdle plays in the
            // middle of the run, and Sprint has to follow within a second. It comes at no fixed
            // moment, hence the long limit.
            walk.Await(() => Plays(AnimatorHash.SprintIdle), "a leap", seconds: 9);
            walk.StepSeconds(0.3);
            walk.Keep("Leaps");
            walk.Await(() => Plays(AnimatorHash.Sprint), "the sprint", seconds: 1);
        });

        // The edge of the navigation mesh may lead into a trunk: by the keys he comes out again.
        controller.API_SetPosition(new(11.3f, 0.3f, -53.3f));
        walk.StepSeconds(0.5);
        // Turns the camera by just the angle that is missing to +Z, so that W leads towards larger
        // Z. From -53.3 he has to get past -52 within one second of running.
        CameraController.instance.API_RotateAroundY(Camera.Main!.Owner.Forward.YawTo(Vector3.UnitZ));
        walk.Hold(Key.W, 1);
        Assert.InRange(player.Position.Z, -52, -40);

        bool Plays(int state) => walk.Player.Controllers.AnimationController.CheckCurrentAnim(state);
    }

    /// <summary>
    /// The server's place is read inside Server.Run and brought out through a captured local. Call
    /// this only when he stands: a run is reported five times a second, so in between he may be
    /// more than 0.1 ahead of what the server knows.
    /// </summary>
    private static void AssertServerKnowsPlace(Walk walk)
    {
        var known = Vector3.Zero;
        walk.Server.Run(world => known = UtilCode.Pos3DToVector3(world.Players[0].Actor!.Position));
        Assert.True(Vector3.Distance(known, walk.Player.Owner.Position) < 0.1f, $"the server has him at {known}, not {walk.Player.Owner.Position}");
    }

    private static void Reports()
    {
        using var walk = Walk.InField(setup: WalkSetup.Unseen);
        // A second client on the same server is the onlooker; what it receives is what others get
        // to know of the player.
        using var other = new Tests.Server.ThinClient();
        other.Play(walk.Server, new() { Serial = "other", Name = "Other", Position = new(10, 0, -30) });
        walk.StepSeconds(1);
        // Throws away the moves from before the run, so that the count below starts with it.
        other.TakeAll<SC_ActorMove>();

        var (id, speed) = (walk.Player.ActorID, walk.Player.Controllers.NavigationController.GetSpeed());
        walk.Hold(Key.W, 1);
        walk.Step(3);
        var leads = new List<float>();
        // Reads on until a move has its own place as its target, which makes a lead of 0 and marks
        // the end of the run. The pattern lets the empty list in, so at least one move is read.
        // One second at five moves, with some room for the start and the end, gives 5 to 7.
        while (leads is [] or [.., > 0])
        {
            var move = other.Wait<SC_ActorMove>(move => move.actorId == id);
            leads.Add(Vector3.Distance(UtilCode.Pos3DToVector3(move.pos), UtilCode.Pos3DToVector3(move.posTarget)));
        }
        Assert.InRange(leads.Count, 5, 7);
        // Each move but the closing one points ahead by the way of one interval of 0.2 s, plus 2.
        // At a speed of 5, for example, that would be 3.
        Assert.All(leads[..^1], lead => Assert.Equal(0.2f * speed + 2, lead, 0.01f));

        // So do those of a resident whom his client moves.
        var number = walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Actor!;
            // The resident is added on the server with the player's actor as his Owner. Only his
            // number leaves the lambda, and by it the client's own object for him is looked up
            // afterwards.
            var resident = hero.Host.Add(new StandIn(hero.Host, world.Get<Residents>().In(E_REALM.TARSK)[0]) { Owner = hero });
            resident.StandUp(hero.Position);
            return resident.Character.Number;
        });
        // The client needs time to learn of the newcomer, or the lookup by number would find
        // nobody.
        walk.StepSeconds(1);
        var runner = CharacterManager.instance.GetCharacterObject(number)!;
        ((ArenaEnemyBotController)runner.Controllers.BController).Post = runner.Owner.Position + new Vector3(0, 0, -15);
        runner.SetAiState(AIStateTypes.Chase);
        walk.StepSeconds(0.5);
        // Skips moves whose place and target are the same, as these tell of standing and have no
        // lead to measure.
        var step = other.Wait<SC_ActorMove>(move => move.actorId == runner.ActorID && move.pos != move.posTarget);
        Assert.Equal(0.2f * runner.LivingData.MovingSpeed + 2, Vector3.Distance(UtilCode.Pos3DToVector3(step.pos), UtilCode.Pos3DToVector3(step.posTarget)), 0.01f);

        // They see each blow of his combo, too.
        var prey = MonsterManager.instance.MonstersByFieldObjectID.Values.First(static monster => monster.Owner.Active && !monster.IsDie());
        Bystanders.Pin(prey, runner.Owner.Position + runner.Owner.Forward);
        runner.Controllers.LivingObjectUtilityController.SetTarget(prey);
        runner.SetAiState(AIStateTypes.Attack);
        walk.StepSeconds(2);
        // The deed travels wrapped in a relay, so each relay's data is first tried as a
        // CustomPacket, and those that cannot be read or that concern someone else are passed
        // over. Attack2 is asked for because it shows that a later blow of the combo was sent on,
        // and not just its beginning.
        Assert.Contains(other.TakeAll<CS_RelayAll>(), relay => CustomPacket.TryRead(new(relay.data), out var deed) && deed.Subject == number && deed.Value == (int)AIStateTypes.Attack2);
    }

    private static void View()
    {
        using var walk = Walk.InField();
        var (camera, player, rig) = (Camera.Main!.Owner, walk.Player.Owner, CameraController.instance);
        walk.StepSeconds(1);

        // A quarter of the canvas's width turns the camera by about 90 degrees, so the whole width
        // makes a full turn. The eight drags further down, each an eighth of the width, rely on
        // this to go once around.
        walk.Drag(new(500, 400), new(500 + Canvas.Pixels.X / 4, 400), MouseButtons.Right);
        Assert.Equal(90, camera.WorldAngles.Y, 12f);
        walk.Keep("Turned");

        // A turn of the wheel as large as this has to end at the rig's greatest distance and not
        // beyond it.
        walk.TurnWheel(-30);
        walk.StepSeconds(1);
        Assert.Equal(rig.Setting.MaxCameraDistance, Vector3.Distance(camera.Position, player.Position), 0.2f);
        walk.Keep("Far");

        // As flat as it goes, once around: never in the hills that surround the village.
        walk.Drag(new(640, 100), new(640, 700), MouseButtons.Right);
        for (var i = 0; i < 8; i++)
        {
            walk.Drag(new(500, 400), new(500 + Canvas.Pixels.X / 8, 400), MouseButtons.Right);
            // Checked after each 45 degrees and not only at the end, since the ground is of
            // another height on each side. The camera has to be at least 0.3 above the ground at
            // its own place.
            Assert.True(camera.Position.Y > SceneManager.GetPositionOnMap(camera.Position, 100).Y + 0.3f, $"camera at {camera.Position}");
        }
        walk.Keep("Low");

        walk.TurnWheel(30);
        // Brings the camera behind his back, so that in the end both look the same way, to within
        // one degree.
        rig.SetOnCameraToBackward(force: true);
        walk.StepSeconds(5);
        Assert.Equal(0, camera.Forward.YawTo(player.Forward), 1f);
        walk.Keep("Near");

        // The next map, and a film's end, leave him the angle that he has chosen.
        walk.Drag(new(640, 400), new(640, 200), MouseButtons.Right);
        // Lets the tilt come to rest before it is read. A glide that is still under way would
        // otherwise look like a change made by InitCamera.
        walk.StepSeconds(3);
        var tilt = camera.Forward.Y;
        rig.InitCamera();
        walk.StepSeconds(2);
        Assert.Equal(tilt, camera.Forward.Y, 0.02f);

        // A shake moves the camera, and leaves it where it was.
        var still = camera.Position;
        rig.API_SetTriggerOfShaker(AnimatorHash.CamShake02);
        // The shake has to be caught while it lasts, hence the short limit. The same 0.005 serves
        // below as the bound within which the camera must be back in its place.
        walk.Await(() => Vector3.Distance(still, camera.Position) > 0.005f, "the shake", seconds: 0.3);
        // Lays a second kind of shake over the first; after one second neither may have left an
        // offset.
        rig.API_ShakeWithTween(0.3f, 0.2f, Ease.Linear);
        walk.StepSeconds(1);
        Assert.True(Vector3.Distance(still, camera.Position) < 0.005f);

        // The view that does not turn keeps the player's distance on the next map, too.
        Configuration.CameraViewMode = CameraController.ViewModes.Fixed;
        walk.StepSeconds(1);
        // Moves the camera away from the distance it had on its own, so that a distance kept by
        // InitCamera can be told from a default.
        walk.TurnWheel(-3);
        walk.StepSeconds(1);
        var chosen = Vector3.Distance(camera.Position, player.Position);
        rig.InitCamera();
        walk.StepSeconds(1);
        Assert.Equal(chosen, Vector3.Distance(camera.Position, player.Position), 0.2f);
    }

    private static void Stick()
    {
        using var walk = Walk.InField();
        var (player, camera) = (walk.Player.Owner, Camera.Main!.Owner);
        walk.StepSeconds(1);
        // A pull upwards has to lead him where the camera looks, and one to the right at 90
        // degrees to that. The camera's direction is taken before the drag and compared with the
        // way he has really gone, with 20 degrees to spare.
        foreach (var (pull, yaw) in ((Vector2, float)[])[(new(0, 80), 0), (new(80, 0), 90)])
        {
            var (before, ahead) = (player.Position, camera.Forward);
            walk.Drag(walk.Find("m_StickImage"), pull, heldSeconds: 0.6);
            // He has to stand before the way is measured; the next pull, too, then starts from
            // rest.
            walk.Await(() => ControllerOf(walk).AIState == AIStateTypes.Idle, seconds: 2);
            Assert.True(Vector3.Distance(before, player.Position) > 1.5f);
            Assert.Equal(yaw, ahead.YawTo(player.Position - before), 20f);
        }
        AssertServerKnowsPlace(walk);

        // Who lets go while a film runs no longer steers after it.
        walk.Hold(Key.W, InputManager.instance.Lock);
        // The input was locked while W was down, so the key came up behind the lock.
        AssertLetGo(walk);
        walk.PointAt(walk.Find("m_StickImage"));
        // The button is set by hand and not by Drag, because its press has to come before the lock
        // and its release after it.
        walk.Display.Next.ButtonsDown = MouseButtons.Left;
        walk.Step(3);
        Assert.True(CameraController.instance.IsTouchingPad);
        InputManager.instance.Lock();
        walk.Display.Next.ButtonsDown = MouseButtons.None;
        walk.Step(2);
        AssertLetGo(walk);
    }

    /// <summary>
    /// Expects the input to be locked and unlocks it itself, so that it is free again for what
    /// follows. Two steps later no touch from before the lock may be left.
    /// </summary>
    private static void AssertLetGo(Walk walk)
    {
        InputManager.instance.Unlock();
        walk.Step(2);
        Assert.False(CameraController.instance.IsTouchingPad);
    }

    private static void AtAWall()
    {
        using var walk = Walk.InField();
        var (player, camera) = (walk.Player.Owner, Camera.Main!.Owner);
        walk.StepSeconds(1);
        // The distance with nothing in the way. When the wall is gone, the camera has to come back
        // to it within 0.2.
        var free = Vector3.Distance(camera.Position, player.Position);

        // The masks hold one bit per layer while Layer takes the number of that bit, so the
        // trailing zeros are counted: a mask of 8 gives 3. The wall stands 3 behind him, on the
        // camera's side.
        var wall = new SceneObject("Wall") { Layer = int.TrailingZeroCount(SceneManager.instance.LayerMasks.Map), Position = player.Position - camera.Forward.Heading() * 3 };
        wall.Rotation = player.Rotation;
        var body = wall.Add<BoxCollider>();
        body.Size = new(20, 30, 0.5f);
        // One step only: the camera may not take its time here, or it would be seen behind the
        // wall for a while.
        walk.Step();
        // The wall is 0.5 thick and its middle is 3 away, so its near face is at 2.75. Measured
        // along the camera's heading, the camera has to be on his side of that face and still at
        // least 1 behind him.
        Assert.InRange(Vector3.Dot(player.Position - camera.Position, camera.Forward.Heading()), 1, 2.75f);
        walk.Keep("Near");

        // It stays there while it glides to another view, as when a boss comes.
        CameraController.instance.API_SetMovieSceneLookAt(null, 0);
        // Looks at each step of the glide, since a camera that passes too close on its way would
        // not show at the end.
        for (var i = 0; i < 10; i++)
        {
            walk.Step();
            Assert.True(Vector3.Distance(CameraController.instance.GetLookAt(), camera.Position) > 1.5f);
        }
        walk.StepSeconds(4);

        // Who leans against it does not see himself from within.
        wall.Position = player.Position - camera.Forward.Heading() * 0.5f;
        // The wall's face is now only 0.25 behind him. A camera squeezed in between would be
        // inside him, so it has to keep more than 1.5 from the point it looks at all the same.
        walk.StepSeconds(1);
        Assert.True(Vector3.Distance(CameraController.instance.GetLookAt(), camera.Position) > 1.5f);

        // It glides back.
        var (near, tilt) = (camera.Position, camera.Forward.Y);
        wall.Position = player.Position - camera.Forward.Heading() * 9;
        // With 6 of thickness and its middle 9 away, the face is 6 behind him, which leaves the
        // camera room to go back. After one step it must have moved, but by no more than 1, so it
        // glides and does not jump.
        body.Size = new(20, 16, 6);
        walk.Step();
        Assert.InRange(Vector3.Distance(near, camera.Position), 0.01f, 1);

        // A hill lifts the camera that turns into it, but not for good.
        walk.Drag(new(600, 400), new(620, 400), MouseButtons.Right);
        // A smaller Y of Forward means that the camera looks down more steeply, as it does when it
        // has been lifted. The tilt from before is kept to check below that it returns once the
        // wall is destroyed.
        Assert.True(camera.Forward.Y < tilt - 0.1f);

        wall.Destroy();
        walk.StepSeconds(4);
        Assert.Equal(free, Vector3.Distance(camera.Position, player.Position), 0.2f);
        Assert.Equal(tilt, camera.Forward.Y, 0.02f);

        // A house fades instead. It is whole again in a film that leads the camera elsewhere.
        var house = new SceneObject("House") { Layer = int.TrailingZeroCount(SceneManager.instance.LayerMasks.MapObject), Position = player.Position - camera.Forward.Heading() * 3 };
        // Two things set the house apart from the wall: it lies on the MapObject layer and not on
        // Map, and it has a ModelVisual whose Surface can carry a fade.
        house.Add<BoxCollider>().Size = new(3, 30, 3);
        var look = house.Add<ModelVisual>();
        // Surface is null while a visual is whole, so the pattern waits for one to appear as well
        // as for its Fade to drop below 1.
        walk.Await(() => look.Surface is { Fade: < 1 });

        // Beside the camera it would cover a third of the view.
        house.Position = camera.Position + camera.Right * 4;
        // Here the fade has to go all the way to 0, where the check before was content with any
        // value below 1.
        walk.Await(() => look.Surface is { Fade: 0 });
        var rig = CameraController.instance;
        rig.API_StartMovieSceneMode(CameraController.MovieSceneModeType.MovieScene);
        // Lifts the rig far away from the house, as a film would. The fade then has to be taken
        // off altogether: Surface must be null again, and a Fade of 1 would not do.
        rig.Owner.Position += Vector3.UnitY * 100;
        walk.StepSeconds(0.5);
        Assert.Null(look.Surface);

        // Beside a single trunk the woods stay.
        rig.API_EndMovieSceneMode(CameraController.MovieSceneModeType.MovieScene);
        ((PlayerController)walk.Player.Controllers.BController).API_Warp(new(35.7f, 0, 33), Vector3.Zero);
        walk.StepSeconds(1);
        // Plants is a single object with one Visual, so a fade on account of one trunk would take
        // all the plants with it.
        Assert.Null(Loaded.Object("Plants")!.Get<Visual>()!.Surface);
    }

    private static void SkillMove()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.TITAN, Level = 30, Position = BeforeSlimes });
        // The transformer carries a skill's camera move as an offset from the rig. Its
        // LocalPosition is zero while no move runs and longer than 1 in the leap, which is how the
        // scene tells the two apart.
        var (rig, transformer) = (CameraController.instance, CameraController.instance.m_transformer!.Owner);
        walk.Await(() => MonstersNear(walk).Length > 0);

        // The near views have no camera moves.
        Configuration.CameraViewMode = CameraController.ViewModes.Free;
        walk.StepSeconds(1);
        walk.Press(Key.Digit4);
        walk.Await(() => transformer.LocalPosition.Length() > 1, seconds: 5);
        walk.Keep("Leaps");
        walk.StepSeconds(0.3);
        walk.Keep("Lands");
        walk.Await(() => !rig.SkillCamAnimation, seconds: 3);
        walk.StepSeconds(1);
        // Compared with exactly zero, because any rest of the offset would go on shifting the view
        // after the skill.
        Assert.Equal(Vector3.Zero, transformer.LocalPosition);
        walk.Keep("Follows");

        // The eye button lets skills bring the camera behind him.
        walk.Press("ViewPoint");
        walk.Await(() => walk.Sees(TextEnum.ViewPointSkill.Text()), seconds: 1);
        // Turns the camera well away from his back first; otherwise nothing would show that the
        // skill has brought it there.
        rig.API_RotateAroundY(100);
        walk.Press(Key.Digit1);
        walk.StepSeconds(2.5);
        Assert.Equal(0, rig.Owner.Forward.YawTo(walk.Player.Owner.Forward), 2f);

        // Who is thrown down in the leap has the camera back at once.
        walk.StepSeconds(16);
        walk.Press(Key.Digit4);
        walk.Await(() => transformer.LocalPosition.Length() > 1, "the second leap", seconds: 5);
        // The state is forced on him in mid-leap, so the skill never comes to its own end. The
        // camera's offset has to be taken back without it, within 0.3 s.
        walk.Player.SetAiState(AIStateTypes.KnockDown);
        walk.StepSeconds(0.3);
        Assert.Equal(Vector3.Zero, transformer.LocalPosition);
    }

    private static void Targets()
    {
        using var walk = Walk.InField(new() { Position = BeforeSlimes });
        var controller = ControllerOf(walk);
        walk.Await(() => MonstersNear(walk).Length > 0);
        walk.StepSeconds(1);

        // Who hammers on him keeps him, also if a click falls beside him: only a later one drops him.
        var monster = MonstersNear(walk)[0];
        // In the second round the click falls on a monster that is chosen already. He is kept
        // because only about 0.6 s lie between the two clicks on him; the loop further down shows
        // what a later click does.
        for (var click = 0; click < 2; click++)
        {
            walk.Click(monster.Controllers.LivingObjectUtilityController.GetBodyPos());
            Assert.Same(monster, controller.ManualTarget);
            walk.StepSeconds(0.3);
            walk.Click(walk.Player.Owner.Position + new Vector3(click == 0 ? 1 : -1, 0, -1));
            walk.StepSeconds(0.3);
        }
        walk.StepSeconds(0.5);
        walk.Keep("Chosen");
        // After a pause a click on the monster changes the choice over: the first drops him, the
        // second chooses him again and the third drops him once more.
        foreach (var kept in new[] { null, monster, null })
        {
            walk.Click(monster.Controllers.LivingObjectUtilityController.GetBodyPos());
            Assert.Same(kept, controller.ManualTarget);
            // Exists copes with null here. After a choice a second passes, so that the next click
            // counts as a late one; after a drop no wait is needed.
            walk.StepSeconds(kept.Exists() ? 1 : 0);
        }
        walk.StepSeconds(0.5);

        // A click means whom it pointed at when the button went down, whoever of them runs.
        CameraController.instance.API_RotateAroundY(Camera.Main!.Owner.Forward.YawTo(monster.Owner.Position - walk.Player.Owner.Position));
        // The monster runs 3 to the side in 0.3 s while the button stays down for 0.2 s, so by the
        // release he has left the point that was clicked.
        monster.Controllers.MovingController.MoveToUsingTweener(monster.Owner.Position + 3 * Camera.Main.Owner.Right, 0.3f, 0, 0, Ease.Linear, passCollider: false);
        ClickSlowly();
        // Drops the target, so that the next slow click has to choose him anew, this time while
        // the hero himself is running.
        controller.ManualTargeting(null);
        walk.Hold(Key.A, () =>
        {
            walk.StepSeconds(0.3);
            ClickSlowly();
        });
        walk.StepSeconds(2);
        AssertThatFilmsTurnTo(walk, monster);
        // The goal is the monster's place at this moment; it does not follow him if he moves on.
        controller.GoTo(monster.Owner.Position);
        walk.Await(() => Vector3.Distance(monster.Owner.Position, walk.Player.Owner.Position) < 4, seconds: 5);
        // Space stays down until the monster is dead. Reaching Attack3 shows that the combo goes
        // on under a held key, with no further presses.
        walk.Hold(Key.Space, () =>
        {
            walk.Await(() => controller.AIState == AIStateTypes.Attack3, seconds: 5);
            walk.Step(6);
            walk.Keep("Combo");
            walk.Await(monster.IsDie, seconds: 20);
        });
        walk.Await(() => controller.AIState == AIStateTypes.Idle, seconds: 5);
        // The monster's death has to release the choice by itself; nothing here has cleared it.
        Assert.False(controller.IsManualTargetExist());

        // The point on the screen is worked out once, before the press, so the pointer does not
        // follow the monster while the button is down. The choice is checked right after the
        // release.
        void ClickSlowly()
        {
            walk.Click(Camera.Main!.WorldToScreen(monster.Controllers.LivingObjectUtilityController.GetBodyPos()).AsVector2(), heldSeconds: 0.2);
            Assert.Same(monster, controller.ManualTarget);
        }
    }

    private static void ClicksOnThings()
    {
        const uint Ore = 2001, Ballista = 2005;
        using var walk = Walk.InField(new() { Level = 14, Position = new(0, 1.2f, -12) }, WalkSetup.Unseen);
        var (controller, camera) = (ControllerOf(walk), CameraController.instance);
        walk.Await(static () => ActorManager.instance.Get(Ballista).Exists(), "the ballista", seconds: 10);
        var chest = InteractableObjectManager.instance.InteractableObjects.First();
        // The order counts: the first thing is the one approached with an enemy chosen, and the
        // ballista has to stay last, as it is taken again by things[^1].
        SceneObject[] things =
        [
            .. NPCManager.instance.NPCObjectDic.Values.Where(static npc => npc.IsLive).Select(static npc => npc.Owner),
            ActorManager.instance.Get(Ore)!.Owner,
            chest.Owner,
            ActorManager.instance.Get(Ballista)!.Owner,
        ];
        foreach (var thing in things)
        {
            WalkUp(thing, hasChosenEnemy: thing == things[0]);
            walk.Await(() => !controller.IsWalkingToClick, "the end of the way", seconds: 5);
            // Near enough to use the thing, but not standing inside it.
            Assert.InRange(Vector3.Distance(thing.Position, walk.Player.Owner.Position), 0.6f, 1.5f);
        }

        // Automatic play leaves him the time to press the button, unless he chooses an enemy.
        WalkUp(things[^1]);
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        walk.StepSeconds(2);
        Assert.True(controller.IsWalkingToClick);
        controller.ManualTargeting(MonstersNear(walk)[0]);
        Assert.False(controller.IsWalkingToClick);
        controller.ClearManualTarget();
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;

        WalkUp(chest.Owner);
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        // For four seconds automatic play has the chance to lead him off before the button is
        // pressed. The button works only if he is still at the chest, and the chest's state shows
        // that it did.
        walk.StepSeconds(4);
        walk.Press("m_InteractModeButton");
        walk.Await(() => chest.State == InteractableObjState.WAIT_FOR_REACTIVATE, "the chest's gold", seconds: 5);
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;

        // Who stands before a portal and clicks on the ground, through its light, is not sent into it.
        var portal = MapObjectManager.instance.PortalEventObjects.Values.Single().Owner;
        var away = -portal.Position.Heading();
        // The heading from the portal towards the map's origin serves as the way off. He is set 3
        // along it, with his back to the portal, and the click goes another 3 further.
        controller.API_SetPosition(SceneManager.GetPositionOnMap(portal.Position + 3 * away, 5));
        camera.API_RotateAroundY(camera.Owner.Forward.YawTo(away));
        walk.Drag(new(640, 360), new(640, 420), MouseButtons.Right);
        walk.StepSeconds(1.5);
        walk.Click(SceneManager.GetPositionOnMap(walk.Player.Owner.Position + 3 * away + Vector3.UnitZ, 5));
        walk.Await(() => !controller.IsWalkingToClick, "the end of the way", seconds: 5);
        // 3 from the portal to where he stood and 3 more to the click make 6; the UnitZ added to
        // the click has to fit into the 0.5 of tolerance.
        Assert.Equal(6, Vector3.Distance(portal.Position, walk.Player.Owner.Position), 0.5f);

        WalkUp(portal);
        walk.Await(static () => ClientLoading.IsLoading, "the way to the next map", seconds: 5);

        // A click on the town's wall leads up to it, not through the gate and round it.
        walk.AwaitField();
        // WalkUp uses this same variable, so it has to be set anew after the change of map. The
        // camera is likewise taken afresh from its instance below.
        controller = ControllerOf(walk);
        controller.API_SetPosition(new(3.8f, 0, -28));
        CameraController.instance.API_RotateAroundY(CameraController.instance.Owner.Forward.YawTo(-Vector3.UnitZ));
        walk.StepSeconds(1.5);
        walk.Click(new Vector3(3, 1, -31));
        walk.Await(() => !controller.IsWalkingToClick, "the end of the way", seconds: 5);
        // He started at -28 and the click was at -31, so he has to have come up to the wall
        // without having gone past it.
        Assert.InRange(walk.Player.Owner.Position.Z, -31, -30);

        // Sets him 7 before the thing, on the line from where he stood, turns the camera that way
        // and clicks 1 above the thing's foot. It returns when the walk has begun, and the caller
        // has to await its end. He must not stand on the thing already, as there would be no
        // direction then.
        void WalkUp(SceneObject thing, bool hasChosenEnemy = false)
        {
            var way = (thing.Position - walk.Player.Owner.Position).Heading();
            controller.API_SetPosition(SceneManager.GetPositionOnMap(thing.Position - 7 * way, 5));
            camera.API_RotateAroundY(camera.Owner.Forward.YawTo(way));
            walk.StepSeconds(1.5);

            // The enemy whom he has chosen is forgotten for it: Space would have him run back to that one. The camera turns to him only after the press.
            var frames = 0;
            walk.Watch = () =>
            {
                // The enemy is set once, on the second call within the click, and not again
                // afterwards, so the click itself has to clear him. First throws if no monster
                // near is an enemy, and the check cannot pass for want of one.
                if (hasChosenEnemy && ++frames == 2)
                    controller.ManualTarget = MonstersNear(walk).First(walk.Player.Controllers.BattleStateController.IsEnemyRelationWith);
            };
            walk.Click(thing.Position + Vector3.UnitY);
            walk.Watch = null;
            Assert.Equal((true, false), (controller.IsWalkingToClick, controller.IsManualTargetExist()));
        }
    }

    /// <summary>Also while the camera is fixed on the chosen enemy.</summary>
    private static void AssertThatFilmsTurnTo(Walk walk, MonsterObject monster)
    {
        var camera = CameraController.instance;
        camera.API_StartMovieSceneMode(CameraController.MovieSceneModeType.MovieScene);
        camera.API_SetMovieSceneLookAt(monster.Owner, 1);
        walk.Step(2);
        Assert.InRange(camera.Owner.Forward.AngleTo(monster.Owner.Position - camera.Owner.Position), 0, 2);
        // Takes the point to look at away before the film ends, so that the scene goes on with the
        // usual camera.
        camera.API_SetMovieSceneLookAt(null, 1);
        camera.API_EndMovieSceneMode(CameraController.MovieSceneModeType.MovieScene);
    }

    private static void AutoBattle(string hero)
    {
        // The class comes as a name and is parsed back, which throws if there is no such class.
        // The name also goes into that of the walk, which keeps the two runs apart.
        using var walk = Walk.InField(new() { Class = Enum.Parse<E_CHARACTER_INDEX>(hero), Level = 5 }, name: "AutoBattle" + hero);
        walk.Await(() => MonstersNear(walk).Length > 0);
        // The monsters are kept from before the battle, because MonstersNear leaves out the dead
        // and could not show a kill.
        var monsters = MonstersNear(walk);
        var killed = new HashSet<MonsterObject>();

        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        for (var count = 1; count <= 4; count++)
        {
            // The same dead monster is met at check after check, and the set counts him once. It
            // also remembers him when he no longer exists, which is why Exists is asked before
            // IsDie.
            walk.Await(() => { killed.UnionWith(monsters.Where(monster => monster.Exists() && monster.IsDie())); return killed.Count >= count; }, seconds: 40);
            walk.Keep($"Kill{count}");
        }

        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
        walk.Await(() => ControllerOf(walk).AIState == AIStateTypes.Idle, seconds: 5);
    }

    private static void FoeBesideHim()
    {
        const uint Beside = 702, Ahead = 703;
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 13, Position = new(-23.8f, 0.4f, 37.5f) }, WalkSetup.Unseen);
        // The ids given are those that stay; both are awaited right after.
        Bystanders.Remove(walk, Beside, Ahead);
        walk.Await(static () => ActorManager.instance.Get(Beside).Exists() && ActorManager.instance.Get(Ahead).Exists());
        // From his place the one is 1.2 to the side and the other about 7.3 away. He is then
        // turned to the farther one, so a choice by facing alone would go wrong.
        var (beside, ahead) = (Hold(Beside, new(-25, 0.5f, 37.5f)), Hold(Ahead, new(-30.3f, 0.5f, 34.2f)));
        walk.Player.Controllers.LivingObjectUtilityController.LookAtPos(ahead.Owner.Position);

        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.AutoNormalAttack;
        walk.Await(() => beside.LivingData.HealthRatio < 1, "a blow for the one beside him", seconds: 3);

        // By hand he strikes who fights at his heels, and draws nobody else whom he happens to face.
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
        var controller = walk.Player.Controllers.BController;
        walk.Await(() => controller.AIState is AIStateTypes.Idle or AIStateTypes.StandIdle, "rest", seconds: 3);
        // The far one now goes to the opposite side, about 6 away, and he is turned to it. That
        // leaves the near one at his back.
        ahead.Controllers.BController.API_SetPosition(new(-18, 0.5f, 37.5f));
        walk.Player.Controllers.LivingObjectUtilityController.LookAtPos(ahead.Owner.Position);
        var health = beside.LivingData.Health.Value;
        // The near one has been hurt before, so his health is compared with the value just before
        // the press. The other's ratio of exactly 1 shows that nothing has hit him in either part.
        walk.Hold(Key.Space, () => walk.Await(() => beside.LivingData.Health.Value < health, "a blow for the one at his heels", seconds: 2));
        Assert.Equal(1, ahead.LivingData.HealthRatio);

        // In running he shoots at the one whom he has chosen, not at another who stands still nearer to his way.
        walk.Await(() => controller.AIState is AIStateTypes.Idle or AIStateTypes.StandIdle, "rest", seconds: 3);
        controller.API_SetPosition(new(-23.8f, 0.4f, 37.5f));
        // Both are 6 away, the other 5 degrees and the chosen one 20 degrees off the way he will
        // run. If the angle decided, the wrong one would be hit.
        beside.Controllers.BController.API_SetPosition(AtAngle(-5));
        ahead.Controllers.BController.API_SetPosition(AtAngle(20));
        ((PlayerController)controller).ManualTargeting(ahead);
        walk.Hold(Key.W, () =>
        {
            walk.Hold(Key.Space, seconds: 0.1);
            walk.Await(() => ahead.LivingData.HealthRatio < 1, "a hit of the chosen one", seconds: 1.5);
        });

        // Turns a vector of length 6 along +Z by the camera's yaw plus the given degrees, so 0
        // would lie straight ahead of the camera, where W leads.
        Vector3 AtAngle(float degrees) => walk.Player.Owner.Position + Vector3.Transform(new(0, 0, 6), Angles.ToRotation(new(0, Camera.Main!.Owner.WorldAngles.Y + degrees, 0)));

        // Locks the monster's own movement, so that the distances hold during the fight.
        // API_SetPosition moves him in spite of the lock, here and in the later parts. The monster
        // has to be there already, as a missing one is not caught.
        static LivingObject Hold(uint id, Vector3 place)
        {
            var monster = ActorManager.instance.Get(id)!;
            monster.LivingData.MoveLock.Lock(MoveLockType.Hold);
            monster.Controllers.BController.API_SetPosition(place);
            return monster;
        }
    }

    private static void PeacefulPlayer()
    {
        using var walk = Walk.InField(new() { Level = 24, Map = 3001, Position = new(-62.7f, 3.1f, 26.9f) }, WalkSetup.Unseen);
        using var other = new Tests.Server.ThinClient();
        other.Play(walk.Server, new() { Serial = "other", Name = "Other", Class = E_CHARACTER_INDEX.ARCHER, Map = 3001, Position = new(-61, 2.4f, 25) });
        PacketFlow.CS_ChangeCharacterWarModeFlag(true);
        // The war mode is asked for by a packet, so it has to be awaited before anything depends
        // on it.
        walk.Await(static () => UserDataStorage.AccountInfo.Value.IsWarMode.Value, "the war mode");
        // The other player stands less than 3 away and the monster more than 7. Automatic battle
        // thus has to pass by the nearer one to kill this one, which is the only monster left.
        var monster = MonstersNear(walk).First(monster => Vector3.Distance(monster.Owner.Position, walk.Player.Owner.Position) > 7);
        Bystanders.Remove(walk, monster.ActorID);

        UserDataStorage.AccountLocalInfo.AllowAutoPVP = false;
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        walk.Await(monster.IsDie, seconds: 20);

        // With the monster dead nobody but the other player is near, so null shows that he is not
        // offered as a target.
        Assert.Null(Target());
        var enemy = CharacterManager.instance.NetPlayers.Find(static player => player.Name == "Other")!;
        // A player who has been named as the first target is found all the same, while
        // AllowAutoPVP is still false.
        ControllerOf(walk).SetTopPriorityTargetPlayer(enemy);
        Assert.Same(enemy, Target());

        LivingObject? Target() => ControllerOf(walk).API_FindTargetMonster(20);
    }

    private static void Recall()
    {
        using var walk = Walk.InField(new() { Position = new(0, 1, -19) });
        var (recall, controller) = (walk.Player.Controllers.ReturnController!, ControllerOf(walk));
        var states = new List<ReturnState>();
        // Collects the states of the broken recall and of the one that succeeds, and the sequence
        // is checked as a whole after both.
        recall.onCastingStateChanged.Add((state, _) => states.Add(state));
        walk.Step(3);

        // Walking off breaks it; it then cools down and forgets where it was to lead.
        recall.TargetSceneIndex = OfflineAccount.TarskMap;
        Assert.True(recall.BeginReturn(ReturnController.TransportModes.Return));
        walk.StepSeconds(1);
        walk.Keep("Casting");
        walk.Hold(Key.S, 0.2);
        // The tuple is evaluated from left to right, so the index is read before the second
        // BeginReturn is tried. 0 shows that the goal set above is forgotten, and false that the
        // recall is cooling down.
        Assert.Equal((0, false), (recall.TargetSceneIndex, recall.BeginReturn(ReturnController.TransportModes.Return)));
        walk.Await(() => recall.GetAvaliable(), seconds: 15);

        // Who has pressed for it is told at once what stands against it.
        var isAsked = false;
        // Intent.IsOn is read at the moment of the event, while the using scope below covers
        // BeginReturn alone. True therefore means that the recall has carried the intent along to
        // its end.
        recall.OnEventDoReturn.Add(() => isAsked = Intent.IsOn);
        walk.Hold(Key.S, () =>
        {
            // The key that he runs with comes up a little later.
            walk.StepSeconds(0.2);
            using (Intent.User.Resume())
                Assert.True(recall.BeginReturn(ReturnController.TransportModes.Return));
            // Walking with S broke the first recall. Here the key was down before the cast began,
            // and the last 0.1 s of it must not break this one.
            walk.StepSeconds(0.1);
        });
        walk.Await(() => recall.IsReturning, seconds: 5);
        // Awaited in two steps, first to become true and then to become false. Without the first,
        // the second would be met before the return had even begun.
        walk.Await(() => !recall.IsReturning, seconds: 5);
        Assert.True(isAsked);
        walk.StepSeconds(1.5);
        walk.Keep("Camp");
        Assert.True(Vector3.Distance(walk.Player.Owner.Position, MapObjectManager.instance.DefaultStartPos!.Position) < 1.5f);
        Assert.Equal(AIStateTypes.Idle, controller.AIState);

        // Entering or leaving the camp's area announces the present state again.
        Assert.Equal(
            [ReturnState.Casting, ReturnState.Cooldown, ReturnState.Ready, ReturnState.Casting, ReturnState.Done, ReturnState.Cooldown],
            states.Where((state, at) => at == 0 || state != states[at - 1]));

        walk.Await(() => recall.GetAvaliable(), seconds: 15);
        recall.BeginReturn(ReturnController.TransportModes.Return);
        walk.Await(() => recall.IsReturning, seconds: 5);
        // The refusal is handed straight to the packet's receiver instead of being brought about
        // on the server. He has to be free and idle at once, without any step in between.
        PacketFlow.Recv_SC_ReturnCampJump(new() { eResult = E_RESULT.FAILED_INVALID_USER_HOST_STATE });
        Assert.Equal((false, AIStateTypes.Idle), (recall.IsReturning, controller.AIState));

        // The line breaks before the answer.
        walk.Await(() => recall.GetAvaliable(), seconds: 15);
        // The server closes the connection inside the event itself, so that no answer can come
        // first. The handler is added only now because it stays registered and would cut the line
        // in an earlier recall.
        recall.OnEventDoReturn.Add(() => walk.Server.Run(static world => world.Players.Single().Connection.Close()));
        recall.BeginReturn(ReturnController.TransportModes.Return);
        walk.Await(static () => DisconnectHandler.instance.IsTryingReconnect, "the loss");
        // The return stays open while the client reconnects. It has to be given up once the game
        // server is connected again, or he would wait for an answer that never comes.
        Assert.True(recall.IsReturning);
        walk.Await(static () => DisconnectHandler.instance.CurrentConnectState == ServerConnectState.GameServer_Connected, "the way back");
        Assert.False(recall.IsReturning);
    }
}
