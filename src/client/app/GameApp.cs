/*
 * Ties the game's managers and services to the life of one object. WhenCreated loads user data,
 * sets up managers and singletons and starts the timers; WhenStarted begins the login;
 * WhenDestroyed clears up again. The managers array is what the hooks share: Tell passes events
 * such as focus and pause to its members, and EachFrame gives them their frames. Upkeep that need
 * not run in each frame, such as emptying pools, hangs on the timers of StartTimers.
 */
using System.Globalization;
using Engine;

/// <summary>
/// The running game. It comes with the main scene, after the intro; it and the services beside it stay from then on,
/// whatever scene is loaded, until <see cref="Leave"/>.
/// </summary>
public sealed partial class GameApp : SingletonBehaviour<GameApp>
{
    public const int MAIN_SCENE_ID = SystemDefine.SCENE_ID_MAIN_SCENE;
    public const string MAIN_SCENE_NAME = "Main";

    private const float PoolSeconds = 50;
    private const float DestroySeconds = 10;
    private const float ResourceDestroySeconds = 0.5f;

    /// <summary>Memory is collected at these frames, the youngest objects most often.</summary>
    private static readonly (int Frames, int Generation)[] Collections = [(2400, 2), (1200, 1), (400, 0)];

    /// <summary>
    /// The order in the array is the order of every call to the managers. One that is not listed
    /// gets none of the hooks; Reminders, for one, is driven by a timer alone.
    /// </summary>
    private readonly GameAppManager[] managers;
    private bool m_UseGCCollect;

    /// <summary>
    /// Property initializers run before the body of a constructor, so the managers exist by the
    /// time they are put into the array.
    /// </summary>
    public GameApp() => managers =
        [PowerManager, VigorManager, BreakTimeManager, ProjectiileManager, ItemSlotPool, UniqueNotificationManager, MapAnnounceScheduler, OpeningQueue];

    public static Thread? m_mainThread { get; set; }

    /// <summary>Tables load on several threads.</summary>
    public static bool m_multiThreadLoading { get; set; }
    public static bool UseOptimizedSceneMesh { get; set; }
    public static VersionInfo VersionInfo { get; set; } = new();
    /// <summary>
    /// Written before the managers hear of a pause, so their OnPause already reads the new value.
    /// </summary>
    public static bool IsPaused { get; private set; }
    public static AssetBundleCollector assetBundleCollector => AssetBundleCollector.instance;

    public PowerManager PowerManager { get; } = new();
    public VigorManager VigorManager { get; } = new();
    public BreakTimeCollectManager BreakTimeManager { get; } = new();
    public ProjectileManager ProjectiileManager { get; } = new();
    public ItemSlotPool ItemSlotPool { get; } = new();
    public UniqueNotificationManager UniqueNotificationManager { get; } = new();
    public MapAnnounceScheduler MapAnnounceScheduler { get; } = new();
    public OpeningQueue OpeningQueue { get; } = new();
    public Reminders Reminders { get; } = new();

    /// <summary>The camera through which the player sees the world.</summary>
    public Camera? GetMainCamera { get; private set; }

    /// <summary>Ends the game with all its services, in this call. False when none runs.</summary>
    public static bool Leave()
    {
        if (!instance.Exists())
            return false;

        // The whole tree goes, not just this object: it is the same root that WhenCreated makes
        // survive scene loads.
        instance.Owner.Root.DestroyNow();
        return true;
    }

    /// <summary>Forgets what belonged to the scene that is left.</summary>
    public void Clear() => MapAnnounceScheduler.Clear();

    public void OnMainCameraChanged(Camera? camera) => GetMainCamera = camera;

    /// <summary>Runs steps that outlive the scene of whoever asks.</summary>
    public Routine RequestStartRoutine(System.Collections.IEnumerator routine) => StartRoutine(routine);

    protected override void WhenCreated()
    {
        m_mainThread = Thread.CurrentThread;
        // A static value outlasts the object, so a switch left on by an earlier run is put back
        // here.
        m_enableSceneRenderToTexture = false;
        UtilCode.Init();
        Owner.Root.SurvivesSceneLoads = true;
        GameResourceManager.instance.ClearResourcePoolAll();
        UserDataStorage.WorldInfo.Value.LoadFromDataTable();
        UserDataStorage.WikiItemInfo.Value.LoadWikiData();
        UserDataStorage.EternalSanctumInfo.Value.Initialize();
        // Paired with the Remove in WhenDestroyed; without that the event would go on holding a
        // destroyed game.
        MainCameraSwitch.OnMainCameraChangedEvent.Add(OnMainCameraChanged);

        Configuration.Init();
        // The table's figure is used as a count, in place of the 8 that the property starts with.
        NetPlayerAsyncLoadCount = ClientConfigMobileModelTable.Data.VisiblePlayerPercent;
        // Comes after the user data and Configuration.Init, so an OnCreate can count on both, but
        // before the singletons below are initialized.
        Tell(manager => manager.OnCreate(this));
        DirectionManager.instance.Initialize();
        PlayerLoginLogoutManager.instance.Initialize();
        StoryManager.instance.Initialize();
        EventDungeonManager.instance.Initialize(EventDungeonRuleDataTable.instance.Rules);
        IndicatorManager.instance.Initialize();
        DailyGuideManager.instance.Initialize();
        WayPointManager.instance.Initialize();
        ContentScheduleManager.instance.Initialize();
        StartTimers();
    }

    protected override void WhenStarted()
    {
        if (SoundManager.instance.Exists())
            SoundManager.instance.RegisterBGMFromScene();
        StartRoutine(CoLogin());
        if (UIManager.instance is var screens && screens.Exists() && screens.uiVersionInfo.Exists())
        {
            screens.uiVersionInfo.SetVersionTextVisible(false);
            screens.uiVersionInfo.Owner.Active = false;
        }
        PartyPlayManager.instance.ClearPartyPlayInfo();
        // Read once: a later change of Main_Intro.IsUseGC does not reach a game that is already
        // running.
        m_UseGCCollect = Main_Intro.IsUseGC;
    }

    protected override void EachFrame()
    {
        // Calls go straight to the managers here; the catch in Tell covers only the other hooks.
        foreach (var manager in managers)
            manager.OnFrame();
        DimensionRaidManager.instance.OnUpdate();
        if (m_UseGCCollect && SceneManager.instance.Exists())
            Collect(Clock.Frame);
    }

    protected override void EachLateFrame() => OpeningQueue.OnLateFrame();

    protected override void WhenFocused(bool focused)
    {
        Tell(manager => manager.OnFocus(focused));
        // Also called when a pause ends, so a return to the game that raises both events runs it
        // twice.
        if (focused)
            UtilCode.CheckReviewBack();
    }

    protected override void WhenPaused(bool paused)
    {
        IsPaused = paused;
        Tell(manager => manager.OnPause(paused));
        if (!paused)
            UtilCode.CheckReviewBack();
    }

    protected override void WhenQuitting()
    {
        CrashReporter.instance.Log("OnApplicationQuit");
        // Without a network manager there is no connection to end, and the connection state is
        // left as it is.
        if (!NetworkManager.instance.Exists())
            return;

        NetworkManager.instance.Disconnect();
        DisconnectHandler.instance.CurrentConnectState = ServerConnectState.GameServer_TryDisconnect;
    }

    protected override void WhenDestroyed()
    {
        MainCameraSwitch.OnMainCameraChangedEvent.Remove(OnMainCameraChanged);
        StoryManager.instance.Clear();
        DailyGuideManager.instance.Clear();
        IndicatorManager.instance.Clear();
        PlayerLoginLogoutManager.instance.Clear();
        ContentScheduleManager.instance.Clear();
        ItemAreaManager.instance.Clear();
        ConflictManager.instance.Clear();
        UIPage_Inventory.ForgetPreviewCharacter();
        UI_StatusGrowth.ForgetTotals();
        // The managers come last, so their OnDestroy finds the singletons above already cleared.
        Tell(static manager => manager.OnDestroy());
    }

    /// <summary>At most one collection in a frame.</summary>
    private static void Collect(int frame)
    {
        // The rarest comes first, because 2400 is also a multiple of 1200 and 400. Frame 2400
        // collects generation 2, frame 3600 generation 1 and frame 800 generation 0; frame 500
        // collects nothing.
        foreach (var (frames, generation) in Collections)
        {
            if (frame % frames != 0)
                continue;

            GC.Collect(generation);
            return;
        }
    }

    /// <summary>A manager that fails costs only itself.</summary>
    private void Tell(Action<GameAppManager> hook)
    {
        foreach (var manager in managers)
        {
            // The catch lies inside the loop, so after a failure is logged the next manager still
            // gets its turn.
            try
            {
                hook(manager);
            }
            catch (Exception exception)
            {
                CrashReporter.instance.LogException(exception);
            }
        }
    }

    private void StartTimers()
    {
        // The timers keep this instance, and the check interval is read only once; a later change
        // to it does not move the timer.
        var resources = GameResourceManager.instance;
        Every(PoolSeconds, PoolSeconds, ProcessOldInstances);
        // This is the method below, for projectiles, item slots and the instance pool; the next
        // timer runs the resource manager's own method of the same name.
        Every(DestroySeconds, DestroySeconds, ProcessDestroyQueue);
        Every(ResourceDestroySeconds, ResourceDestroySeconds, resources.ProcessDestroyQueue);
        Every(resources.GameResourceUnloadCheckInterval, resources.GameResourceUnloadCheckInterval, resources.CheckDestroyTimeSharedZeroObject);
        Every(1, 1, MapAnnounceScheduler.OnUpdate);
        Every(1, 1, Reminders.OnUpdate);
    }

    private void ProcessOldInstances()
    {
        ProjectiileManager.ProcessOldInstances();
        ItemSlotPool.ProcessOldInstances();
    }

    private void ProcessDestroyQueue()
    {
        ProjectiileManager.ProcessDestroyQueue();
        ItemSlotPool.ProcessDestroyQueue();
        GameResourceManager.instance.UpdateInstancePool();
    }
}
