/*
 * Drives SceneManager from scene to scene and checks the order of its events, the turns of the
 * services, the packets of a move between hosts and the way back when a scene is missing. Most
 * tests begin with Start, which writes a small map table, opens an offline client on it and adds
 * an empty "Intro" scene; SetOutTwice uses a walk in the field instead. Loading goes on over
 * several frames, so tests ask for a scene and then await IsSceneDataLoaded or the end of
 * ClientLoading. The managers, locks and log are static, which is why each test has a run of its
 * own.
 */
using Brask.DataTypes;
using Engine;

namespace Tests.App;

/// <summary>The way from scene to scene, in a whole client without a window and without a server.</summary>
public sealed class SceneChangeTests : IDisposable
{
    /// <summary>
    /// The first row names the columns. No scene is called "Nowhere", so loading 1002 must fail,
    /// while 1003 is joined but never loaded. The ids 1, 10 and 100 are also used by number in the
    /// tests.
    /// </summary>
    private const string Maps = """
        map_index|scene_name|type|can_enter_realm|object_file_name|linked_lobby_tarsk
        1|Main|10001|0|Main|0
        10|CreateCharacter|10001|0|Create|0
        100|Lobby|10002|1|Lobby|0
        1001|SimpleField|1|1|Tarsk|100
        1002|Nowhere|1|1|Nowhere|0
        1003|Town|20|1|Nowhere|0
        """;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Scenes_follow_each_other_with_their_data() => FreshProcess.Run(ChangeScenes, folder);

    [Fact]
    public void Who_is_on_his_way_to_a_map_does_not_set_out_again() => Walk.Run(SetOutTwice);

    private static void SetOutTwice()
    {
        using var walk = Walk.InField(new() { Level = 20 }, WalkSetup.Unseen);
        var scenes = SceneManager.instance;
        // Each round waits one frame longer before asking again, from none to five, to hit
        // different moments of the departure.
        for (var frames = 0; frames < 6; frames++)
        {
            // The goal is the map he is not on, so he goes back and forth between 1001 and 3001.
            var goal = scenes.CurrentScene!.SceneID == 1001 ? 3001 : 1001;
            scenes.GoToNextScene(goal, partyMatch: false);
            walk.Step(frames);
            // While the old map's data still count as loaded, the change has not begun, and this
            // is when a second request could start a second journey.
            if (scenes.IsSceneDataLoaded)
                scenes.GoToNextScene(goal, partyMatch: false);
            walk.AwaitMap(goal);
        }
    }

    private static void ChangeScenes(string folder)
    {
        using var game = Start(folder);
        var scenes = SceneManager.instance;
        var heard = new List<string>();
        // Both events write into one list, so their order can be compared.
        scenes.OnSceneLoadStart.Add(scene => heard.Add($"leave for {scene.SceneID}"));
        scenes.OnSceneLoaded.Add(scene => heard.Add($"in {scene.SceneID}"));

        // The main scene's data come first.
        Assert.False(scenes.IsSceneDataLoaded);
        Assert.True(scenes.LoadScene(SystemDefine.SCENE_ID_CreateCharacter));
        // The request is accepted but waits: the main scene has to finish first, hence "in 1"
        // before "leave for 10".
        Assert.Empty(heard);
        game.Await(() => scenes.IsSceneDataLoaded && scenes.CurrentScene?.SceneID == 10);
        Assert.Equal(["in 1", "leave for 10", "in 10"], heard);
        Assert.True(CameraController.instance.CameraComponent.Exists());

        // An unknown scene changes nothing.
        Assert.Throws<InvalidOperationException>(() => scenes.LoadScene(77));
        // Data and input are as before, so the unknown id was refused before anything was taken
        // down.
        Assert.True(scenes.IsSceneDataLoaded && InputManager.instance.Enabled);

        Assert.True(scenes.LoadScene(1001));
        // The message has to be announced before the call that logs it. The second load is refused
        // with false and does not replace the first.
        game.Expect("another scene while loading");
        Assert.False(scenes.LoadScene(100));
        game.Await(() => !ClientLoading.IsLoading);
        // The scene itself is loaded, but without a host its data do not come, so the loading
        // screen stays.
        Assert.True(UIManager.instance.uiLoading.Exists());

        // The map is there, its data are not: a new load ends the old one's work.
        heard.Clear();
        Assert.True(scenes.LoadScene(100));
        game.Await(() => scenes.IsSceneDataLoaded);
        // The list has no "in 1001": the abandoned load must not report its end later. The loading
        // screen goes with the new scene, as a lobby needs no host.
        Assert.Equal(["leave for 100", "in 100"], heard);
        Assert.False(UIManager.instance.uiLoading.Exists());
        Assert.True(scenes.IsLobbyScene() && !scenes.IsHostEnterScene() && ClientLoading.isHostLoadComplete);
        Assert.Equal("Lobby", Scenes.ActiveName);
    }

    /// <summary>Each missing service says where in the change it would have had its turn.</summary>
    [Fact]
    public void Services_have_their_turn_in_order_and_a_failing_one_stops_nobody() => FreshProcess.Run(ChangeWithoutServices, folder);

    private static void ChangeWithoutServices(string folder)
    {
        var turns = new List<string>();
        using var game = Start(folder);
        // The first scene must be complete, or its own loading would run into the missing
        // services.
        game.Await(() => SceneManager.instance.IsSceneDataLoaded);
        foreach (var service in Loaded.First<GameServices>()!.Owner.Children)
        {
            // Three services stay because the change itself runs on them. The others are taken
            // away so that each call to one fails and is logged.
            if (service.Name is not (nameof(SceneManager) or nameof(ClientLoading) or nameof(InputManager)))
                service.Destroy();
        }
        // A frame passes before the log is tapped, so that the removal itself does not appear
        // among the turns.
        game.Step();
        Log.Sink = (_, text) =>
        {
            // The name is what follows the marker, up to the first dot, bracket or line break:
            // "scene change, () => CancelTutorial()" gives "CancelTutorial". Messages without the
            // marker are passed over.
            if (text.Split("scene change, () => ") is [_, var failed, ..])
                turns.Add(failed[..failed.IndexOfAny(['.', '(', '\n'])]);
        };

        SceneManager.instance.LoadScene(100);
        // Compared without a step in between, so these turns are taken within LoadScene itself.
        // FieldManager stands twice because two calls to it fail.
        Assert.Equal(
            [
                "CancelTutorial", "SoundManager", "BotManager", "FieldManager", "FieldManager", "MapObjectManager", "PartyManager",
                "CharacterManager", "MonsterManager", "NPCManager",
            ],
            turns);

        turns.Clear();
        game.Await(() => SceneManager.instance.IsSceneDataLoaded);
        // The second half comes when the new scene is there. Just the first eleven turns are
        // compared, and later ones are left open.
        Assert.Equal(
            [
                "EffectManager", "SoundManager", "AreaManager", "ZoneManager", "MonsterManager", "BotManager", "HarvestManager",
                "InteractableObjectManager", "CharacterManager", "MapEventManager", "ControllableObjectManager",
            ],
            turns.Take(11));
    }

    [Fact]
    public void A_host_is_left_before_the_next_one_is_joined() => FreshProcess.Run(Move, folder);

    private static void Move(string folder)
    {
        using var game = Start(folder);
        game.Await(() => SceneManager.instance.IsSceneDataLoaded);
        var scenes = SceneManager.instance;
        var town = SceneDataTable.instance.Get(1003)!;
        // No server is there to report that the host is loaded, so the result is set by hand.
        ClientLoading.SetHostLoadCompleteResult(E_RESULT.SUCCESSED);

        // Nobody has to be asked to leave the lobby.
        scenes.Assume(new SceneData { SceneID = 1, Type = SceneData.SceneType.Lobby });
        scenes.GoToNextScene(town);
        // A held lock shows which request is under way: here the town is joined at once and no
        // leave is asked for.
        Assert.Equal((false, true), (PacketLock<CS_DisconnectHost>.IsLock, PacketLock<CS_TownJoin>.IsLock));
        // No answer will come to free the lock, and the next part needs it open.
        PacketLock<CS_TownJoin>.Unlock();

        // A fight keeps the player, unless he was matched.
        scenes.Assume(new SceneData { SceneID = 1, Type = SceneData.SceneType.Field });
        var args = new SceneManager.JoinSceneArgs();
        scenes.GoToNextScene(town, args, partyMatch: false, checkSameScene: true);
        // The refusal is told through the arguments passed in, not by an exception.
        Assert.Equal(SceneManager.JoinSceneArgs.Result.BattleMode, args.result);
        scenes.GoToNextScene(town, args, partyMatch: true, checkSameScene: true);
        // The leave is asked for first. The join must wait for its answer, which is fed in by hand
        // below.
        Assert.Equal((true, false), (PacketLock<CS_DisconnectHost>.IsLock, PacketLock<CS_TownJoin>.IsLock));
        PacketFlow.Recv_SC_LeaveField(new SC_LeaveField { eResult = E_RESULT.SUCCESSED });
        Assert.True(PacketLock<CS_TownJoin>.IsLock);

        // Another server has the town: the move goes on there, and its callback with it.
        PacketFlow.SC_TownJoin(new SC_TownJoin { result = E_RESULT.FAILED_DIFFERENT_DOMAIN_ID });
        Assert.NotNull(ClientLoading.On_SC_JoinField_Common);
    }

    [Fact]
    public void A_scene_that_there_is_not_leads_back_to_the_intro() => FreshProcess.Run(LoadNowhere, folder);

    private static void LoadNowhere(string folder)
    {
        using var game = Start(folder);
        game.Await(() => SceneManager.instance.IsSceneDataLoaded);
        // The error names the missing scene and has to be announced before the load.
        game.Expect("Nowhere");
        SceneManager.instance.LoadScene(1002);
        game.Await(() => Scenes.ActiveName == "Intro");
        // The player returns to the intro without having to choose a server again, and the loading
        // must not stay open.
        Assert.True(Main_Intro.SkipServerSelect);
        Assert.False(ClientLoading.IsLoading);
    }

    /// <summary>The game with no rows but those of these maps.</summary>
    private static Walk Start(string folder)
    {
        // The table must be in the folder before the client starts, which reads it from there.
        File.WriteAllText(Path.Combine(folder, "TBL_MAP.txt"), Maps);
        var walk = Walk.Offline(WalkSetup.Unseen with { Tables = folder });
        // LoadNowhere ends in this scene. The caller owns the walk and disposes it.
        Scenes.AddSource(new EmptyIntro());
        return walk;
    }

    private sealed class EmptyIntro : ISceneSource
    {
        public int IndexOf(string name) => -1;

        /// <summary>
        /// Null for other names leaves them to the other sources, so Main or Lobby still load.
        /// </summary>
        public SceneContent? Open(string name) => name == "Intro" ? new Nothing() : null;

        private sealed class Nothing : SceneContent
        {
            /// <summary>
            /// With no roots the scene becomes active but runs nothing of a real intro.
            /// </summary>
            public override void Build(List<SceneObject> roots) { }
        }
    }
}
