/*
 * Plays with the things of a field that a player can use or meet: ore, a chest, roaming
 * townspeople and ballistas. Each fact gives Walk.Run a scenario, which puts a hero near the
 * thing, works it by keys and buttons and checks the client's objects, with a look at the server
 * where both have to agree. AwaitActor fetches an object once it is live, Board takes the hero
 * into a ballista until he himself is hidden, and AssertPlaysAfoot shows that the controls are his
 * again. Where another player is needed, a ThinClient plays him by sending packets. Changed frame
 * lengths stay in force for the rest of a walk.
 */
using System.Numerics;
using Brask;
using Engine;
using Server;
using Tests.Server;

namespace Tests.World;

public class ObjectWalks
{
    private const uint Ore = 2001, Chest = 2004, Ballista = 2005;
    /// <summary>
    /// The peddler has the same ID as the ore. They are looked up on different maps, and AwaitActor
    /// checks the type as well.
    /// </summary>
    private const uint Peddler = 2001, Apprentice = 2002;
    private const int Town = 1002, Border = 3001, GatherOre = 101010201;
    private const uint Fear = 149014;

    [Fact]
    public void What_a_quest_asks_for_is_gathered() => Walk.Run(Gathering);

    [Fact]
    public void A_chest_is_opened() => Walk.Run(OpenedChest);

    [Fact]
    public void A_peddler_strolls_and_an_apprentice_runs_about_and_talks() => Walk.Run(Roamers);

    [Fact]
    public void A_ballista_is_boarded_driven_fired_and_left() => Walk.Run(BallistaRide);

    [Fact]
    public void An_aimed_ballista_turns_by_keys_until_its_time_is_up() => Walk.Run(AimedBallista);

    [Fact]
    public void A_driver_who_loses_the_server_plays_on_afoot() => Walk.Run(LostOnBallista);

    [Fact]
    public void Another_player_is_seen_to_board_drive_and_come_out() => Walk.Run(WatchedRide);

    [Fact]
    public void The_range_of_a_ballista_stops_nobody_but_its_body_and_a_wall_do() => Walk.Run(PastBallista);

    private static UI_PlayActionButtons Buttons => UIManager.instance.Get<UI_PlayActionButtons>()!;
    private const int IronOre = 180015;

    /// <summary>
    /// OpenedChest compares this with exact sums and BallistaRide with more than 0, so both rely on
    /// a hero who starts without coin.
    /// </summary>
    private static long Gold => UserDataStorage.AccountInfo.Value.SelectedRealm!.Coin;

    private static void Gathering()
    {
        using var walk = Walk.InField(new() { Level = 10, Position = new(-5.6f, 1, -13.5f) });
        var ore = AwaitActor<HarvestObject>(walk, Ore);
        walk.StepSeconds(1);
        // He is near the ore, but no quest asks for it yet, so the button has to be missing. It
        // may appear once the story is set below.
        Assert.False(walk.Sees("m_SamplingBtn"));

        // The story is set on the server, past the client, so SendQuestInfo is called before
        // anything is expected on the screen.
        walk.Server.Run(world => world.Get<Quests>().SetStory(world.Players[0].Character, GatherOre));
        QuestManager.instance.SendQuestInfo();
        walk.StepSeconds(0.5);
        walk.Keep("InReach");

        // Who still hammers the attack's key after a fight goes on with that. A new press does what the button does that stands in the attack's place.
        var enemy = MonsterManager.instance.MonstersByFieldObjectID.Values.First(static monster => !monster.IsDie());
        // With an enemy in his history he counts as being in a fight, without a real one that
        // could hurt him.
        walk.Player.Controllers.AggroController.AddEnemyHistory(enemy);
        // Thirty presses, each followed by 0.15 seconds, cover at least 4.5 seconds. Not one of
        // them may start the gathering.
        for (var i = 0; i < 30; i++)
        {
            walk.Press(Key.Space);
            walk.StepSeconds(0.15);
            Assert.False(HarvestManager.instance.IsGathering);
        }
        // The fight has to be over before the key is pressed anew; otherwise the next press would
        // still belong to the hammering.
        Assert.False(OpeningQueue.IsInFight);
        walk.StepSeconds(1);
        walk.Hold(Key.Space, seconds: 1.5);
        walk.Keep("Kneeling");
        walk.Await(() => walk.Player.m_AudioSource!.IsPlaying, "the sound of his search", seconds: 1.2);
        walk.Await(() => ore.AiState == AIStateTypes.Die, seconds: 5);
        walk.StepSeconds(0.7);
        walk.Keep("Gathered");
        // One gathering yields two pieces but counts once for the quest, so the two numbers differ
        // on purpose.
        Assert.Equal(2, UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().GetStackableItemCount(IronOre));
        Assert.Equal(1, QuestManager.instance.GetAcceptedQuestProcess(GatherOre)!.ProgressCount);

        walk.Await(() => !ore.Owner.Active, seconds: 5);
        // Frames of 0.2 seconds get through the long wait in fewer steps: 30 seconds take 150.
        walk.Frame = 0.2;
        walk.Await(() => walk.Sees("m_SamplingBtn"), "the ore to grow back", seconds: 30);

        // Who falls beside it and stands up elsewhere has left it behind.
        walk.FallAndStandUp();
        walk.StepSeconds(1);
        // The ore's own note of who is near and the button have to go together. If one stayed, he
        // could gather from afar.
        Assert.False(ore.EnteredPlayer || walk.Sees("m_SamplingBtn"));
    }

    private static void OpenedChest()
    {
        // A slime within reach of her spells keeps her from nothing.
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 10, Position = new(10.3f, 1.2f, -11.2f) });
        walk.Await(() => walk.Sees("m_InteractModeButton"), seconds: 10);
        walk.Press(Key.Space);
        walk.StepSeconds(1);
        // The lock shows that the press went to the chest. An attack on the slime would not have
        // held her like this.
        Assert.True(walk.Player.LivingData.MoveLock.IsLock);
        walk.Keep("Opening");

        walk.Await(() => Gold == 80, seconds: 5);
        walk.StepSeconds(0.4);
        walk.Keep("Opened");
        // The chest is found among the client's objects by its map ID, and now has to wait until
        // it can be opened again.
        Assert.Equal(InteractableObjState.WAIT_FOR_REACTIVATE, InteractableObjectManager.instance.InteractableObjects.Single(thing => thing.MapObjectData.ID == Chest).State);
        // The lock and the pose are checked together, since she could be free to walk and still be
        // stuck in the search.
        Assert.True(walk.Player.LivingData.MoveLock.IsUnlock && !walk.Player.CompareAIState(AIStateTypes.FindItemLoop));

        // Until it is full again, he has his attacks.
        Assert.False(walk.Sees("m_InteractModeButton"));
        walk.Server.Advance(TimeSpan.FromMinutes(3));
        // The chest is not offered yet at this point, so this press is an attack. It sets the
        // stage for the press after it.
        walk.Press(Key.Space);
        walk.Await(() => walk.Sees("m_InteractModeButton"), "the chest to be offered again", seconds: 5);

        // Who has just struck the air beside it opens it with his next press.
        walk.Press(Key.Space);
        walk.StepSeconds(0.5);
        Assert.True(walk.Player.LivingData.MoveLock.IsLock);

        // She goes on with it, and then where he has clicked meanwhile.
        var goal = walk.Player.Owner.Position + new Vector3(-3, 0, 0);
        // She is still held by the chest when the click comes, so it must neither break off the
        // opening nor be forgotten. The second 80 make 160, and after that she walks the 3 units.
        walk.Click(goal);
        walk.Await(() => Gold == 160, seconds: 5);
        walk.Await(() => Vector3.Distance(goal, walk.Player.Owner.Position) < 1, "the arrival", seconds: 5);
    }

    private static void Roamers()
    {
        using var walk = Walk.InField(new() { Map = Town, Position = new(-9, 0.1f, 10) });
        var (peddler, apprentice) = (AwaitActor<RoamingNPCObject>(walk, Peddler), AwaitActor<RoamingNPCObject>(walk, Apprentice));
        // Waits of up to 300 seconds follow, which take 3000 steps with frames of this length.
        walk.Frame = 0.1;
        // The two are told apart by their state: the apprentice runs in Move, the peddler strolls
        // in Walk.
        AwaitStroll(apprentice, AIStateTypes.Move);
        FaceTo(apprentice);
        walk.Keep("Running");
        walk.Await(() => apprentice.SpeechBalloon.Exists(), seconds: 300);
        FaceTo(apprentice);
        walk.Keep("Talking");

        AwaitStroll(peddler, AIStateTypes.Walk);
        Assert.Equal(peddler.Name, peddler.NPCNameTagObject!.m_name.Text);
        walk.Await(() => IsSeenThrough(peddler), "the peddler to hide the player no longer", seconds: 30);
        walk.Keep("Faded");
        // Asks only for the fade and no longer sends the player after him, so the peddler can get
        // away and become solid again.
        walk.Await(() => FadeOf(peddler) == 1, "the peddler to go on", seconds: 60);

        // Adds a cut-scene of one second under an ID of its own. The names have to vanish soon
        // after it starts and to be back within 3 seconds.
        Presentation.CutsceneEndTests.Add(9001, seconds: 1, ["0|UICinemaMask_Open|"]);
        MovieSceneManager.instance.PlayMoveScene(9001, MovieSceneManager.PlayMode.StopAndPlay);
        walk.Await(() => !peddler.NPCNameTagObject.IsLive, "the names to make room for a cut-scene", seconds: 1);
        walk.Await(() => peddler.NPCNameTagObject.IsLive, "the names to come back", seconds: 3);

        // Each time the wait asks, the player is sent to where the npc is now, so he keeps up with
        // a goal that moves. A fade below 1 means that the npc has become transparent.
        bool IsSeenThrough(RoamingNPCObject npc)
        {
            ((PlayerController)walk.Player.Controllers.BController).GoTo(npc.Owner.Position);
            return FadeOf(npc) < 1;
        }

        // The state alone is not enough: the npc must also have got more than 1 away from where it
        // stood when the wait began.
        void AwaitStroll(RoamingNPCObject npc, AIStateTypes state)
        {
            var start = npc.Owner.Position;
            walk.Await(() => npc.CompareAIState(state) && Vector3.Distance(start, npc.Owner.Position) > 1, seconds: 45);
        }

        // Turns the camera by the angle between its own direction and the one from the player to
        // the npc, and then gives it four frames to follow.
        void FaceTo(RoamingNPCObject npc)
        {
            CameraController.instance.API_RotateAroundY(Camera.Main!.Owner.Forward.YawTo(npc.Owner.Position - walk.Player.Owner.Position));
            walk.Step(4);
        }

        static float FadeOf(RoamingNPCObject npc) => npc.Owner.GetBelow<Visual>()!.Surface!.Fade;
    }

    private static void BallistaRide()
    {
        using var walk = Walk.InField(new() { Level = 10, Position = new(7.5f, 1.5f, -0.2f) });
        var ballista = Board(walk, Ballista, keepsPicture: true);
        // Kept for later, when the ballista has to be back at this place.
        var start = ballista.Owner.Position;
        walk.Hold(Key.W, 0.5);
        walk.Hold(Key.D, 0.6);
        walk.StepSeconds(0.3);
        // The lower bound catches a ballista that ignores the keys, the upper one a ballista that
        // runs away.
        Assert.InRange(Vector3.Distance(start, ballista.Owner.Position), 2, 6);
        // The hidden driver's body on the server has to travel with the ballista.
        Assert.InRange(walk.Server.Run(world => world.Players.Single().Actor!.Body.Position.DistanceTo(ballista.Owner.Position.ToPos3D())), 0, 0.5f);
        Assert.Equal(Camera.Main!.Owner.Position, Loaded.Object("AudioListener")!.Position);
        walk.Keep("Driving");

        // A root holds it on its way, too.
        walk.Hold(Key.A, () =>
        {
            walk.StepSeconds(0.2);
            var caught = ballista.Owner.Position;
            // The lock comes when the ballista is already rolling and the key is still down, so
            // only the lock can stop it. The places are compared exactly: no drift is allowed. It
            // is released again, or the rest of the ride would be stuck.
            ballista.LivingData.MoveLock.Lock(MoveLockType.Hold, true);
            walk.StepSeconds(0.3);
            Assert.Equal(caught, ballista.Owner.Position);
            ballista.LivingData.MoveLock.Lock(MoveLockType.Hold, false);
        });
        ShootAtPickedEnemy(walk, ballista);

        walk.Hold(Key.Space, () => walk.Await(() => Gold > 0, "a kill", seconds: 20));

        // Whatever opens by itself waits as it does afoot.
        Assert.True(OpeningQueue.IsInFight && GameApp.instance.OpeningQueue.NeedsField);
        walk.StepSeconds(1);
        // Automatic play is switched on while he rides, so that it can be seen to go on when he
        // gets out.
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        walk.Hold(Key.Digit1, 0.2);
        walk.StepSeconds(0.85);
        walk.Keep("FireShot");
        // Entries whose CoolDown is 0 are left out, so the server has to know of a shot that
        // really has to cool down.
        Assert.True(walk.Server.Run(world => world.Players.Single().Actor!.Body.Cooldowns.Keys.Any(level => level.CoolDown > 0)));
        walk.StepSeconds(1);

        // He would forget where he was sent, and run to the middle of the map and on there.
        FieldMapWalks.ClickOnMap(walk, FieldMapWalks.OpenMap(walk), new(0, 0, -30));
        Assert.False(FieldManager.instance.IsTracing);
        walk.Press(Key.Escape);

        walk.Press("UI_PlayActionButtons_ControllableObject/Exit");
        // Fear takes hold of the ballista after Exit has been pressed and before he is out. The
        // check of the screen's warning below shows that it has not come along with him.
        ballista.Controllers.StateController.AddState(1, Fear, 60_000, 1);
        walk.Await(() => walk.Player.Owner.Active, seconds: 6);
        Assert.True(((PlayerController)walk.Player.Controllers.BController).IsAutoBattle);
        // On automatic play he would run off by himself, and the check for Idle would say nothing
        // about the keys.
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
        walk.Step();

        // The keys that drove it were not for him.
        Assert.Equal(AIStateTypes.Idle, walk.Player.Controllers.BController.AIState);
        AssertPlaysAfoot(walk);
        Assert.False(UIManager.instance.ScreenWarning.HasLockFlag(ScreenWarningTypes.Fear));
        walk.Keep("Afoot");

        // A talk that ends while he is hidden holds him no longer.
        EventSayManager.instance.WaitTalkEventChanged.DoEach(true);
        walk.Player.Owner.Active = false;
        walk.Player.Owner.Active = true;

        walk.Frame = 0.1;
        // The ballista he has left vanishes and comes back free at its first place, which may take
        // a while.
        walk.Await(() => ballista.Owner.Active && ballista.State == ControllableObjState.NOT_IN_CONTROL, seconds: 30);
        Assert.InRange(Vector3.Distance(start, ballista.Owner.Position), 0, 1);
        ((PlayerController)walk.Player.Controllers.BController).GoTo(start);
        Board(walk, Ballista);
        // He drives away from the start first, so that his return to the camp can't be mistaken
        // for getting out on the spot.
        walk.Hold(Key.S, 1);
        Assert.True(Vector3.Distance(start, ballista.Owner.Position) > 2);

        // As when his realm has lost a conflict.
        walk.Server.Run(static world => world.Get<Fields>().PutIntoCamp(world.Players.Single().Actor!, ReturnCampJumpReason.CONFLICT_END));
        walk.StepSeconds(0.5);
        Assert.True(walk.Player.Owner.Active && Vector3.Distance(walk.Player.Owner.Position, ballista.Owner.Position) > 3);
        AssertPlaysAfoot(walk);
    }

    /// <summary>Not at the one before it.</summary>
    private static void ShootAtPickedEnemy(Walk walk, ControllableObject ballista)
    {
        var driver = (ControllableObjectController)ballista.Controllers.BController;
        // This is the enemy that the ballista would choose by itself. It is left out below, so a
        // shot at the picked one proves that the choice was followed. The nearest of the others is
        // taken, to have it within range.
        var ahead = driver.API_FindTargetMonster(ballista.CtrllableObjData.Record.TargetSight);
        var picked = MonsterManager.instance.MonstersByFieldObjectID.Values
            .Where(monster => monster != ahead && monster.IsLive && ballista.Controllers.BattleStateController.IsEnemyRelationWith(monster))
            .MinBy(monster => Vector3.Distance(monster.Owner.Position, ballista.Owner.Position));
        driver.ManualTargeting(picked);
        walk.Hold(Key.Space, () => walk.Await(() => ballista.Controllers.AnimationEventController.CurrentTarget == picked, "a shot at the picked enemy", seconds: 5));
        // Lets go of the choice, so that the shots which follow find their targets by themselves
        // again.
        driver.ClearManualTarget();
    }

    private static void AimedBallista()
    {
        using var walk = Walk.InField(new() { Level = 25, Map = Border, Position = new(-38, 0.7f, 11.4f), Story = 101010301 });
        walk.Await(() => walk.Sees("m_ControllableObjectModeBtn"), seconds: 10);

        // He thinks better of it, and does not spin around on his ride.
        walk.Press(Buttons.UIActionSlotPad.returnButton);
        walk.StepSeconds(0.3);
        var ballista = Board(walk, 2006);
        var view = Camera.Main!.Owner.Forward;
        walk.StepSeconds(0.5);
        // For directions of length 1, a distance of 0.05 is a turn of not quite 3 degrees.
        Assert.InRange(Vector3.Distance(view, Camera.Main.Owner.Forward), 0, 0.05f);
        var (start, forward) = (ballista.Owner.Position, ballista.Owner.Forward);
        walk.Hold(Key.D, 1);
        walk.StepSeconds(0.4);
        // Dot products from 0.8 down to 0.2 stand for turns of about 37 to 78 degrees. The next
        // check shows that this key turns the ballista without carrying it away.
        Assert.InRange(Vector3.Dot(forward, ballista.Owner.Forward), 0.2f, 0.8f);
        Assert.InRange(Vector3.Distance(start, ballista.Owner.Position), 0, 0.2f);
        walk.Hold(Key.W, 1);
        Assert.True(Vector3.Distance(start, ballista.Owner.Position) > 2);
        walk.Keep("Aiming");

        // The next key goes down before the last one comes up.
        start = ballista.Owner.Position;
        walk.Hold(Key.D, () =>
        {
            walk.StepSeconds(0.5);
            // Puts S down in the next frame's input while D is still held, so both are down for a
            // moment. The Hold after it keeps S pressed once D has been let go.
            walk.Display.Next.KeysDown[Key.S] = true;
        });
        walk.Hold(Key.S, 1);
        Assert.True(Vector3.Distance(start, ballista.Owner.Position) > 2);

        // It does not roll on behind a page.
        walk.Hold(Key.S, () =>
        {
            walk.Open<UI_MenuMain>(Brask.UI.UI_PlayButtonSystem.ShortcutMenuItems.MainMenu);
            // The place is taken when the page is already open, so the way rolled before that does
            // not count.
            start = ballista.Owner.Position;
            walk.StepSeconds(1);
        });
        Assert.Equal(start, ballista.Owner.Position);
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);

        var timer = AreaOf(UIManager.instance.Get<UI_Timer_ControllableObject>()!);
        var quests = UIManager.instance.Get<UI_QuestPartyList>()!.Owner.GetAllBelow<UI_PlayQuestListItem>().Where(static quest => quest.IsLive).Select(AreaOf).ToList();
        // With an empty list the check for overlaps would pass without having compared anything.
        Assert.Equal(2, quests.Count);
        Assert.DoesNotContain(quests, timer.Overlaps);

        // The enemy's camp bars his own attacks.
        start = ballista.Owner.Position;
        ballista.Controllers.BController.API_SetPosition(new(58, 0.5f, 0));
        // Only the ballista has been moved, yet it is the hidden hero's lock that has to close.
        walk.Await(() => walk.Player.LivingData.ActionLock.IsLock, "the camp", seconds: 3);
        ballista.Controllers.BController.API_SetPosition(start);
        walk.Await(() => walk.Player.LivingData.ActionLock.IsUnlock, "the way back", seconds: 3);
        // The lock opens again while he is still driving, and this must not bring his own buttons
        // back.
        Assert.False(Buttons.Owner.Active);

        // As when a field boss comes meanwhile.
        CameraController.instance.UpdateViewMode();
        // Uses up the time of the ride, so he is put out without having pressed Exit.
        walk.Server.Advance(TimeSpan.FromMinutes(2));
        AssertPlaysAfoot(walk);
        Assert.False(UIManager.instance.Get<UI_Crosshair>()!.Owner.Active);

        static Rect AreaOf(Component widget) => Box.Of(widget.Owner).AreaOnScreen(Box.Of(widget.Owner).Rect);
    }

    private static void LostOnBallista()
    {
        using var walk = Walk.InField(new() { Level = 10, Position = new(7.5f, 1.5f, -0.2f) }, WalkSetup.Unseen);
        var ballista = Board(walk, Ballista);
        walk.Hold(Key.S, 1);
        walk.StopServer();
        // The server is started again only after the client has noticed the loss; earlier, the
        // client might never have had to reconnect.
        walk.Await(() => DisconnectHandler.instance.IsTryingReconnect, "the loss");
        walk.StartServer();
        walk.Await(() => ballista.State == ControllableObjState.NOT_IN_CONTROL, seconds: 60);
        AssertPlaysAfoot(walk);
    }

    private static void WatchedRide()
    {
        using var walk = Walk.InField(new() { Position = new(5.5f, 1.5f, 1) }, WalkSetup.Unseen);
        using var rider = new ThinClient();
        rider.Play(walk.Server, new() { Serial = "rider", Name = "Rider", Position = new(7.5f, 1.5f, -0.2f) });
        var ballista = AwaitActor<ControllableObject>(walk, Ballista);
        // The other player has to be there before NetPlayers[0] is read.
        walk.Await(() => walk.Sees("m_ControllableObjectModeBtn") && CharacterManager.instance.NetPlayers.Any(other => other.m_enabledParts), seconds: 10);
        var other = CharacterManager.instance.NetPlayers[0];

        // He walks off while another one begins to board, who then gives up.
        var place = walk.Player.Owner.Position;
        // The state is set on the client's ballista alone, as if somebody were boarding, and set
        // back as if he had given up. In between the player goes from X 5.5 to 0, so the ballista
        // comes free when he is out of reach, and the button must not return.
        ballista.SetState(ControllableObjState.TAKING_CONTROL);
        walk.Player.Controllers.BController.API_SetPosition(place with { X = 0 });
        walk.StepSeconds(0.5);
        ballista.SetState(ControllableObjState.NOT_IN_CONTROL);
        walk.StepSeconds(0.5);
        Assert.False(walk.Sees("m_ControllableObjectModeBtn"));
        walk.Player.Controllers.BController.API_SetPosition(place);
        walk.Await(() => walk.Sees("m_ControllableObjectModeBtn"), seconds: 5);

        rider.Ask<SC_ControllableObjEmbarkStart>(new CS_ControllableObjEmbarkStart { targetActorId = Ballista });
        walk.Await(() => ballista.Player == other, seconds: 5);
        walk.StepSeconds(0.5);
        Assert.False(other.Owner.Active || walk.Sees("m_ControllableObjectModeBtn"));
        // Although the rider himself is hidden, his name is still shown beside that of the
        // ballista.
        Assert.True(walk.Sees(ballista.Name) && walk.Sees("Rider"));

        var goal = new Vector3(6, 1.3f, -3);
        // The rider sends the move of a character, as he would on foot, and the ballista has to
        // carry it out on the watcher's screen.
        rider.Send(new CS_CharacterMove { stPos = ballista.Owner.Position.ToPos3D(), stPosTarget = goal.ToPos3D() });
        rider.CatchUp();
        walk.Await(() => Vector3.Distance(ballista.Owner.Position, goal) < 1, seconds: 5);

        rider.Ask<SC_ControllableObjDisembark>(new CS_ControllableObjDisembark());
        walk.Await(() => other.Owner.Active && !ballista.Owner.Active, seconds: 2);
        // He comes out where the ballista has taken him, and not where he boarded it.
        Assert.InRange(Vector3.Distance(other.Owner.Position, goal), 0, 1.5f);

        var start = new Vector3(7.5f, 1.5f, -0.2f);
        rider.Send(new CS_CharacterMove { stPos = other.Owner.Position.ToPos3D(), stPosTarget = start.ToPos3D() });
        rider.CatchUp();
        walk.Await(() => Vector3.Distance(other.Owner.Position, start) < 1, "him to walk again", seconds: 5);
        walk.Frame = 0.2;
        // The watcher has not left his place, so the button tells him that a new ballista stands
        // there.
        walk.Await(() => walk.Sees("m_ControllableObjectModeBtn"), "the next ballista", seconds: 30);
    }

    private static void PastBallista()
    {
        using var walk = Walk.InField(new() { Position = new(3, 1.5f, 0) }, WalkSetup.Unseen);
        using var twin = new ThinClient();
        twin.Play(walk.Server, new() { Serial = "twin", Name = "Twin", Position = new(9, 1.5f, 0) });
        walk.Await(static () => CharacterManager.instance.NetPlayers.Any(static other => other.m_enabledParts), seconds: 10);
        var (player, other, ballista) = (walk.Player, CharacterManager.instance.NetPlayers[0], AwaitActor<ControllableObject>(walk, Ballista));
        var (moving, layers, start) = (player.Controllers.MovingController, SceneManager.instance.LayerMasks, player.Owner.Position);

        moving.StartDash(other, player.Controllers.ActiveSkillController.AttackLevelDatas[0], layers.LivingObject, false);
        walk.StepSeconds(0.6);
        // The two start 6 apart. Ending within 2.5 of the other means that nothing has stopped the
        // dash on its way.
        Assert.InRange(Vector3.Distance(player.Owner.Position, other.Owner.Position), 0, 2.5f);

        player.Controllers.BController.API_SetPosition(start);
        var way = ballista.Owner.Position - start;
        // The push is as long as the whole way to the ballista's middle, so it is up to its body
        // to stop him before that.
        moving.MoveUsingTweener(way.Length(), 0.3f, 0, way.Normalized(), layers.LivingObject, Ease.Linear, false);
        walk.StepSeconds(0.6);
        Assert.InRange(Vector3.Distance(player.Owner.Position, ballista.Owner.Position), 0, 2);

        // Nor does he tremble who runs on against it, however long a frame takes.
        var camera = CameraController.instance;
        // At 15 frames per second one step lasts 0.067 seconds, at 40 only 0.025. Longer steps
        // carry him further against the body at once, which is where trembling would show.
        foreach (var framesPerSecond in (int[])[15, 30, 40])
        {
            walk.Frame = 1.0 / framesPerSecond;
            player.Controllers.BController.API_SetPosition(ballista.Owner.Position - 3 * Vector3.UnitZ);
            camera.API_RotateAroundY(camera.Owner.Forward.YawTo(Vector3.UnitZ));
            walk.Hold(Key.W, () =>
            {
                walk.StepSeconds(1);
                var stop = player.Owner.Position;
                // Nearer than 0.5 he would be inside the ballista, farther than 2 he would have
                // been stopped by something wider than its body.
                Assert.InRange(Vector3.Distance(stop, ballista.Owner.Position), 0.5f, 2);
                for (var frame = 0; frame < 6; frame++)
                {
                    walk.Step();
                    // The key is still down in these six frames, and he must hardly move, compared
                    // with the same first place each time.
                    Assert.InRange(Vector3.Distance(player.Owner.Position, stop), 0, 0.05f);
                }
            });
        }

        // This wall was not there when the push began.
        player.Controllers.BController.API_SetPosition(start);
        moving.MoveUsingTweener(way.Length(), 1, 0, way.Normalized(), layers.MapObject, Ease.Linear, false);
        walk.StepSeconds(0.1);
        // A layer is a number, while the mask has a bit for it: a mask of 256 gives layer 8. The
        // wall goes up at half of the way, 0.1 seconds after the push has begun.
        var wall = new SceneObject("Wall") { Layer = int.TrailingZeroCount(layers.MapObject), Position = start + way / 2 };
        wall.Add<BoxCollider>().Size = new(0.5f, 5, 5);
        walk.StepSeconds(1);
        // He must have set out, but not have passed the middle where the wall stands.
        Assert.InRange(Vector3.Distance(player.Owner.Position, start), 0.3f, way.Length() / 2);
    }

    /// <summary>
    /// The type is tested together with IsLive, as an ID alone does not tell what kind of actor it
    /// belongs to. The cast relies on the test that has just passed.
    /// </summary>
    private static T AwaitActor<T>(Walk walk, uint id) where T : LivingObject
    {
        walk.Await(() => ActorManager.instance.Get(id) is T { IsLive: true }, $"actor {id}", seconds: 10);
        return (T)ActorManager.instance.Get(id)!;
    }

    /// <summary>
    /// Takes the hero from standing beside a ballista to driving it, so he has to be within its
    /// reach already or on his way there. It returns when his own figure is hidden.
    /// </summary>
    private static ControllableObject Board(Walk walk, uint id, bool keepsPicture = false)
    {
        var ballista = AwaitActor<ControllableObject>(walk, id);
        walk.Await(() => walk.Sees("m_ControllableObjectModeBtn"), seconds: 10);
        walk.Press("m_ControllableObjectModeBtn");
        walk.StepSeconds(0.8);
        // While he is boarding, the button that leads back to his attacks must not be usable.
        Assert.False(Buttons.UIActionSlotPad.returnButton.Interactable);
        if (keepsPicture)
            walk.Keep("Boarding");
        walk.Await(ballista.IsPlayer, seconds: 5);
        walk.StepSeconds(1);
        Assert.False(walk.Player.Owner.Active);
        return ballista;
    }

    /// <summary>
    /// Waits for his figure, then walks him backwards for 0.8 seconds. He needs free ground behind
    /// him for that and must not be on automatic play. The buttons, the stage and the camera have
    /// to be as they are on foot.
    /// </summary>
    private static void AssertPlaysAfoot(Walk walk)
    {
        walk.Await(() => walk.Player.Owner.Active, seconds: 6);
        walk.StepSeconds(1);
        var start = walk.Player.Owner.Position;
        walk.Hold(Key.S, 0.8);
        Assert.True(Vector3.Distance(start, walk.Player.Owner.Position) > 1.5f);
        Assert.True(Buttons.Owner.Active && Buttons.UIActionSlotPad.returnButton.Interactable);
        Assert.Equal(SceneManager.StageState.Playing, SceneManager.instance.m_stageState);
        // A ballista may bring a view of its own, so the one from the settings has to be back.
        Assert.Equal(Configuration.CameraViewMode, CameraController.instance.ViewMode);
    }
}
