/*
 * Runs small cut-scenes made up in code and compares the game before and after them. Start opens
 * the walk and registers the scenes through Add, which must come before any of them is requested.
 * Ends plays each way of ending against the text that StateOf took at the beginning; Requests
 * writes begin, complete, end and handler calls into one list and compares their order;
 * BuiltInSequences covers warp, level-up, camera zoom and the end of a dungeon. Nearly all of it
 * goes through the one MovieSceneManager, so each case must be over before the next begins.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using static MovieSceneManager;

namespace Tests.Presentation;

/// <summary>However a cut-scene ends, the game is as it was, and whoever waits for it is called.</summary>
public class CutsceneEndTests
{
    /// <summary>
    /// Start registers the first three; Missing is left out, so that a request for it finds
    /// nothing.
    /// </summary>
    private const int Wild = 9001, Broken = 9002, Short = 9003, Missing = 9999;
    /// <summary>
    /// The scene's number times 10000 plus the id within the scene: the event that creates monster
    /// 77 in scene 1001 gives 10010077.
    /// </summary>
    private const uint Wolf = 1001_0000 + 77, Elder = 1001_0000 + 11;

    /// <summary>Changes all that events can change, and undoes nothing.</summary>
    private static readonly string[] WildEvents =
    [
        "0|UICinemaMask_Open|", "0|UICinemaMask_Open|", "0|UISubtitle_Open|{subtitle:460001}", "0|UIMapIntro|{mapIndex:1001},{duration:60}",
        "0|PlayMovieSceneBGM|{audioKey:BGM#Film#Boss}", "0|PlayMovieSceneBGM|{audioKey:BGM#Film#Arrival}", "0|ChangeAudioSnapshot|",
        "0|UILayerEventEnable|{layer:USER}", "0|UISubLayerEnable|{sublayer:GADGET}", "0|CamCullingMask|{layerName:Map_Object}",
        "0|LightColor|{color:1,0,0,1},{duration:30}", "0|LightIntensity|{intensity:3}", "0|LightEnable|", "0|LightRotation|{rotation:80,0,0}",
        "0|AmbientGroundColor|{color:0,1,0,1}", "0|CameraFov|{fov:20},{duration:30}", "0|CamLocalPosition|{position:1,2,3},{duration:30}",
        "0|CamLocalRotation|{rotation:0,40,0}", "0|CamComponentLocalPosition|{position:0,1,0}", "0|CamViewMode|{mode:Far},{length:60}",
        "0|CameraFollowPlayer|{bone:fx_hit},{length:60},{lerpDelta:1}", "0|CameraDepthOfField_C|{bone:fx_hit}", "0|CamShake|{time:60},{amount:1}",
        "0|PlayerShow|", $"0|NPCShow|{{id:{Elder}}}", "0|ShowZone|{id:1}", "0|PreviewMob_LoadZone|{zoneIndex:2}", "0|PlayerAnimState|{animState:Happy}",
        "0|MobCreate|{id:77},{monsterIndex:120104},{position:2,0,-27}", $"0|MobMoveSpeed|{{id:{Wolf}}},{{speedScale:2}}",
        $"0|MobMove|{{id:{Wolf}}},{{pos:0,0,-24}}", $"0|MobStateLoop|{{id:{Wolf}}},{{state:Hitten}},{{delay:0.2}},{{length:60}}",
        $"0|UIBossIntro|{{id:{Wolf}}},{{length:60}}", $"0|CreateAndAttachPrefab|{{id:a}},{{path:effect/events/FX_Buff}},{{targetId:{Wolf}}}",
        "0|CreatePrefab|{id:a},{path:effect/events/FX_Buff},{scale:1,1,1}", "0|CreatePrefab|{id:b},{path:there/is/none}", "0|nosuchevent|",
        "0.5|TimeScale|{scale:0.5}",
    ];

    private static MovieSceneManager Movies => MovieSceneManager.instance;

    [Fact]
    public void The_game_is_as_before_after_every_kind_of_end() => Walk.Run(Ends);

    [Fact]
    public void Requests_wait_replace_and_call_back_in_order() => Walk.Run(Requests);

    [Fact]
    public void Warp_level_up_and_the_end_of_a_dungeon_play_through() => Walk.Run(BuiltInSequences);

    private static void Ends()
    {
        using var walk = Start();
        GameApp.instance.appearLoadingIndicatorCount = 0;
        // Each round is compared with this first text, not with the round before, so leftovers
        // cannot add up unnoticed.
        var before = StateOf(walk);
        var failures = walk.Expect(nameof(FormatException));
        (string Way, int Scene, Action End)[] ways =
        [
            ("its end", Wild, () => { }),
            ("the skip button", Wild, () => walk.Press(UIManager.instance.m_movieSceneSkipButton!)),
            ("a failing event", Broken, () => { }),
            ("another cut-scene", Wild, () => Movies.PlayMoveSceneDirectly(Short, null)),
            ("a scene change", Wild, () => CutsceneWalks.Travel(walk, 1002)),
        ];
        foreach (var (way, scene, end) in ways)
        {
            var calls = 0;
            Movies.PlayMoveScene(scene, PlayMode.StopAndPlay, _ => calls++, ignoreCheckPlayed: true);
            // The last event of Wild and Broken sets this scale. Ending the scene earlier would
            // leave some changes untried.
            walk.Await(() => Clock.Scale == 0.5f, seconds: 5);
            Assert.True(MonsterManager.instance.GetMonsterByFieldObjectID(Wolf).Exists() && !InputManager.instance.Enabled);

            end();
            // Broken is registered with 30 seconds, so ending within 10 proves that the failing
            // event has ended it.
            walk.Await(() => !Movies.IsPlaying, way, seconds: 10);
            // The scene change leads to 1002. The state can be compared only in the scene where it
            // was first taken.
            if (SceneManager.instance.CurrentScene!.SceneID != 1001)
                CutsceneWalks.Travel(walk, 1001);
            walk.StepSeconds(2);
            Assert.Equal((way, 1), (way, calls));
            // The name of the way stands on both sides, so that a failure says which of the five
            // it was.
            Assert.Equal($"{way}\n{before}", $"{way}\n{StateOf(walk)}");
        }
        // Of the five ways, only the failing event may raise a FormatException, and only once.
        Assert.Equal(1, failures());
    }

    private static void Requests()
    {
        using var walk = Start();
        var heard = new List<string>();
        // The three listeners and the handlers write into the same list, so their order relative
        // to one another can be checked.
        Movies.OnMovieSceneBeginEvent.Add(() => heard.Add($"begin {Movies.CurrentMovieSceneIndex}"));
        Movies.OnMovieSceneComplete.Add(index => heard.Add($"complete {index}"));
        Movies.OnMovieSceneEndEvent.Add(() => heard.Add("end"));

        // An unknown scene never begins, but whoever waits for it is still called.
        Assert.Equal("handler 9999", Play(Missing, PlayMode.StopAndPlay));
        Assert.Equal("begin 9003, complete 9003, end, handler 9003", Play(Short, PlayMode.StopAndPlay));
        // Without ignoreCheckPlayed a scene that has been played is refused; the line above has
        // just played it.
        Assert.False(Movies.PlayMoveScene(Short, PlayMode.StopAndPlay));
        Assert.Equal("begin 9003, complete 9003, end, handler 9003", Play(Short, PlayMode.SkipAndPlay));
        // The next three lines differ in what becomes of the running scene. WaitAndPlay lets it
        // finish; SkipAndPlay completes it but calls its handler before its end; StopAndPlay
        // breaks it off, so no complete is heard for it.
        Assert.Equal("begin 9001, complete 9001, end, handler 9001, begin 9003, complete 9003, end, handler 9003", Play(Short, PlayMode.WaitAndPlay, Wild));
        Assert.Equal("begin 9001, complete 9001, handler 9001, end, begin 9003, complete 9003, end, handler 9003", Play(Short, PlayMode.SkipAndPlay, Wild));
        Assert.Equal("begin 9003, handler 9003, end, begin 9003, complete 9003, end, handler 9003", Play(Short, PlayMode.StopAndPlay, Short));

        // The handler of a skipped cut-scene is called before its end steps; what it starts must wait for them.
        Movies.PlayMoveScene(Wild, PlayMode.StopAndPlay, _ => Request(Short, PlayMode.StopAndPlay), ignoreCheckPlayed: true);
        Movies.ForceSkipMovieSceneEvent();
        // No handler 9001 is listed, because the handler used here requests Short and writes
        // nothing itself.
        Assert.Equal("begin 9001, complete 9001, end, begin 9003, complete 9003, end, handler 9003", Finish());

        // What waits behind another presentation may be replaced before it begins.
        Movies.SetMovieSceneMode(true);
        Request(Wild, PlayMode.StopAndPlay);
        Request(Wild, PlayMode.SkipAndPlay);
        Request(Short, PlayMode.StopAndPlay);
        Movies.SetMovieSceneMode(false);
        Assert.Equal("handler 9001, handler 9001, begin 9003, complete 9003, end, handler 9003", Finish());

        // Scenes are played again and again here, so the check for played ones is passed over.
        void Request(int index, PlayMode mode) => Movies.PlayMoveScene(index, mode, ended => heard.Add($"handler {ended}"), ignoreCheckPlayed: true);

        // Zero means that nothing is running when the request comes.
        string Play(int index, PlayMode mode, int running = 0)
        {
            if (running != 0)
                Request(running, PlayMode.StopAndPlay);
            Request(index, mode);
            return Finish();
        }

        // Six seconds are enough for Wild followed by Short. The list is emptied after reading, so
        // that each expectation holds only its own calls.
        string Finish()
        {
            walk.StepSeconds(6);
            Assert.False(Movies.IsPlaying || Movies.IsMovieSceneMode);
            var all = string.Join(", ", heard);
            heard.Clear();
            return all;
        }
    }

    private static void BuiltInSequences()
    {
        using var walk = Start(new());
        var goal = new Vector3(0, 0.3f, -24);
        Movies.StartRoutine(Movies.CO_PlayerWarp(goal, new(0, 180, 0)));
        // The warp is still running, so the effect is refused for now and kept as pending; it has
        // to show by itself once the warp is over.
        Assert.False(CharacterManager.instance.ShowLevelUpEffect(walk.Player, 2, ["HP +120"], checkQuestEvent: false));
        walk.StepSeconds(1.2);
        walk.Keep("LevelUpAfterWarp");
        Assert.True(Vector3.Distance(goal, walk.Player.Owner.Position) < 1 && InputManager.instance.Enabled);
        walk.Await(() => !CharacterManager.instance.PendingLevelUpEffect, seconds: 4);

        // The second zoom begins while the first comes back.
        Movies.CameraZoom(3, 0.1f, 0, 1, Ease.Linear, Ease.Linear);
        walk.StepSeconds(0.3);
        Movies.CameraZoom(3, 0.1f, 1, 0.1f, Ease.Linear, Ease.Linear);
        walk.StepSeconds(0.5);
        // The second zoom is holding at its full distance of 3 now. If the first one's way back
        // still moved the camera, it would not be at -3.
        Assert.Equal(-3, CameraController.instance.m_tweenMoveController!.LocalPosition.Z, 0.01f);

        // The last words of who has fallen do not hang over the hero's pose.
        var (id, fallen) = MonsterManager.instance.MonstersByFieldObjectID.First();
        // The blow is dealt in the server's world, where the monster is looked up by its actor id;
        // the client has to learn of the death from there.
        walk.Server.Run(world => world.Get<Vitals>().Hurt(world.Players[0].Actor!.Host.Find(fallen.ActorID)!, world.Players[0].Actor!, 99999, isShown: false));
        walk.Await(fallen.IsDie, seconds: 2);
        ChatManager.instance.Recv_SC_ChatMessage_Monster("Rest", fallen.Name, id, fallen.Realm);
        // The balloon must be seen first, or its absence during the pose would prove nothing.
        walk.Await(() => fallen.SpeechBalloon.Exists(), seconds: 1);
        Movies.PlayDungeonComplete(hideActionButtons: true);
        walk.Await(() => Clock.Scale < 0.1f, seconds: 1);
        walk.Await(() => walk.Player.CompareAIState(AIStateTypes.Ending), seconds: 2);
        Assert.False(fallen.SpeechBalloon.Exists());
        walk.StepSeconds(0.8);
        walk.Keep("Turning", "covered");
        walk.StepSeconds(1.1);
        walk.Keep("Pose", "covered");
        // The background object is awaited as well as the mode, so that nothing of the sequence is
        // left when clock and input are checked.
        walk.Await(() => !Movies.IsMovieSceneMode && !Loaded.Object("UI_DungeonCompleteBackground").Exists(), seconds: 4);
        Assert.True(Clock.Scale == 1 && InputManager.instance.Enabled);
    }

    /// <summary>
    /// The name comes from the calling method, such as Ends or Requests, unless one is given.
    /// Without a setup the walk is Unseen; BuiltInSequences passes its own because it keeps
    /// pictures.
    /// </summary>
    private static Walk Start(WalkSetup? setup = null, [System.Runtime.CompilerServices.CallerMemberName] string name = "")
    {
        var walk = Walk.InField(setup: setup ?? WalkSetup.Unseen, name: name);
        Add(Wild, 1.5f, WildEvents);
        Add(Broken, 30, [.. WildEvents, "1|PlayerShow|{show:true},{show:true}", "1|TimeScale|"]);
        Add(Short, 0.3f, ["0|UICinemaMask_Open|"]);
        walk.StepSeconds(2);
        return walk;
    }

    /// <summary>
    /// Turns lines into table rows: 0.5|TimeScale|{scale:0.5} becomes an event at 0.5 seconds with
    /// one parameter. The second bar is needed even without parameters, since the third cell is
    /// read in any case. Times are parsed with the invariant culture, so the point works on any
    /// machine.
    /// </summary>
    internal static void Add(int index, float seconds, string[] events) => MovieSceneDataTable.instance.Add(
        events.Select(static line => line.Split('|')).Select(cells =>
            new MovieSceneEventData { GroupIndex = index, Time = float.Parse(cells[0], CultureInfo.InvariantCulture), FuncName = cells[1], ParameterString = cells[2] }),
        [new() { GroupIndex = index, Time = seconds, CanSkip = 1, MobAILock = true }]);

    /// <summary>
    /// Puts all that the events may change into one text with a line for each field of the game, so
    /// that a difference shows where it lies. Angles, the field of view and the camera's distance
    /// are rounded, which lets small drift pass. What an event adds to WildEvents should have its
    /// trace here.
    /// </summary>
    private static string StateOf(Walk walk)
    {
        var (rig, camera, screens, scene) = (CameraController.instance, Camera.Main!, UIManager.instance, SceneManager.instance.SceneInfo!);
        var light = scene.mainLight!;
        var fromRig = camera.Owner.Position - rig.Owner.Position;
        var movieLayer = screens.GetLayer(UIFrame.Layer.MOVIE_SCENE).Owner;
        return $"""
            input {InputManager.instance.Enabled} {Gestures.Enabled} {Movies.IsMovieSceneMode} {Movies.WaitMovieScene}
            time {Clock.Scale} {Clock.FixedStep}
            camera {rig.MovieSceneModeLock.IsLock} {rig.ViewMode} {camera.FieldOfView:0} {camera.SeenLayers} {fromRig.Length():0.0}
            lens {camera.Owner.Forward.AngleTo(rig.Owner.Forward):0} {camera.Owner.Components.Count} {LodGroup.Bias} {Configuration.EffectLevel}
            light {light.Sun} {light.Ground} {light.Intensity} {light.HasSun} {light.Owner.WorldAngles:0}
            music {scene.backgroundMusic!.IsPlaying} {SoundManager.instance.GetCurrentPreset().type} {scene.AudioListnerAttachMode}
            layers {string.Join(' ', screens.Owner.GetAllBelow<UILayer>().Select(static layer => UIManager.IsLayerOn(layer.rectTransform) && layer.GraphicRaycaster.TakesInput))}
            left over {movieLayer.GetAllBelow<Graphic>().Length} {Movies.Owner.Children.Count} {MonsterManager.instance.GetMonsterByFieldObjectID(Wolf).Exists()}
            shown {walk.Player.BaseObject!.Active} {NPCManager.instance.GetNPC(Elder)!.IsLive} {ZoneManager.instance.GetZone(1)!.IsLive} {NPCManager.instance.ShowNPCNameTag}
            others {CharacterManager.instance.ShowNetPlayers.IsLock} {GameApp.instance.PowerManager.AllowReduce}
            """;
    }
}
