/*
 * Reacts to each scene the engine reports: the transition scene leads to clearing and a memory
 * release, a playable one to OnLevelFinished. That routine makes the new scene current, prepares
 * it, and works through the shared loadTasks queue while ShowProgress passes
 * m_sceneDataLoadProgress to the loading screen. Then it reports to the server, unlocks input and
 * lets FinishLevel start a postponed scene. It is kept in m_levelRoutine, so that LoadScene can
 * stop it and empty the queue.
 */
using System.Collections;
using System.Runtime.CompilerServices;
using Engine;

// What follows when the engine has loaded a scene.
public sealed partial class SceneManager
{
    private void OnEngineSceneLoaded(string sceneName)
    {
        if (sceneName == ClientLoading.IntroScene)
            return;

        if (sceneName == ClientLoading.TransitionScene)
            StartRoutine(LeaveOldScene());
        else if (!GameAppPrePlay.IsPrePlay)
            m_levelRoutine = StartRoutine(OnLevelFinished());
    }

    /// <summary>
    /// Not an iterator itself: the data are cleared during the call, before the returned routine
    /// takes its first step. A yield in this method would delay the clearing. In pre-play only
    /// memory is released.
    /// </summary>
    private IEnumerator LeaveOldScene()
    {
        if (!GameAppPrePlay.IsPrePlay)
            ClearSceneDatas();
        return ReleaseMemory();
    }

    /// <summary>Collects all garbage too: that is how unused assets are found.</summary>
    private static IEnumerator ReleaseMemory()
    {
        yield return Assets.UnloadUnused();
    }

    /// <summary>Belongs to one load: the next <see cref="LoadScene"/> ends it, wherever it is.</summary>
    private IEnumerator OnLevelFinished()
    {
        // m_curSceneData is still the old scene here, while m_loadSceneID already names the new
        // one. Swapping these steps would record the new scene as its own predecessor.
        if (m_curSceneData is not null)
            Sequence.AddPrevScene(m_curSceneData);
        m_curSceneData = SceneDataTable.instance.Get(m_loadSceneID);
        PrepareScene();

        m_progressRoutine = StartRoutine(ShowProgress());
        EnqueueLoadTasks();
        // Counted before the first task is taken out, as the queue shrinks in the loop.
        var taskCount = loadTasks.Count;
        while (loadTasks.TryDequeue(out var task))
        {
            // The task just taken already counts. With 13 tasks the first shows 1/13, about 0.08,
            // and the last shows 1 before it has run. The cast keeps this from being an integer
            // division.
            m_sceneDataLoadProgress = (taskCount - loadTasks.Count) / (float)taskCount;
            // Gives ShowProgress a frame to show the new value before the task blocks.
            yield return null;
            task.Do();
        }
        m_sceneDataLoadProgress = 1;

        // The manager is fetched anew each frame, so the wait also ends if it ceases to exist.
        while (MapObjectManager.instance is var objects && objects.Exists() && !objects.PreloadMonsterDone)
            yield return null;

        yield return null;
        Guard(() => ClientLoading.OnLevelWasLoaded_FromSceneManager());
        yield return ReleaseMemory();

        // The handlers are added before the message is sent, so that they are in place when the
        // answer comes.
        ClientLoading.On_SC_HostLoadingComplete.Add(OnFirstEntry);
        // The call to the holy war went with the last map.
        ClientLoading.On_SC_HostLoadingComplete.Add(static _ => ConflictManager.instance.LoadHolyWarAlarm());
        Guard(() => ClientLoading.Send_CS_HostLoadingComplete());
        m_isSceneDataLoaded = true;
        // Ends the lock that LoadScene set.
        InputManager.instance.Unlock();
        Guard(() => UI_Forum.CheckOnceShowForum());
        FinishLevel();
    }

    private void FinishLevel()
    {
        // The level routine is still running here, so a direct LoadScene could be postponed once
        // more. ScheduledLoadScene waits at least a frame first.
        if (m_ScheduledSceneID != INVALID_SCENE_ID)
            StartRoutine(ScheduledLoadScene());
        if (IsBattleScene())
            Guard(() => QuestManager.instance.UpdateTargetZoneList());
        if (IsCreateCharacterScene())
            Guard(() => DisconnectHandler.instance.OnLoginSceneLeft());
        else
            Guard(() => ShopDisplayTabDataTable.instance.CheckUnUsed());
    }

    /// <summary>
    /// Runs in one go, before the first load task, because the tasks and the scene checks rely on
    /// the current scene being set up. A scene missing from the table gets no terrain heights.
    /// </summary>
    private void PrepareScene()
    {
        Guard(() => UpdateManualBattlePlayScene());
        Guard(() => UpdateActionUIHighlightMap());
        TerrainHeightData = m_curSceneData is { } scene
            ? GameResourceManager.instance.LoadAsset<TerrainHeightData>($"Map/FieldInfo/{scene.SceneFileName}")
            : null;
        IsEnablePalyerBattleModeScene = IsFieldTypeScene();
        LoadSceneInfoObject();
        Guard(() => LoadSceneControllers());
        Guard(() => Configuration.ApplyLocalConfig());
        Guard(() => GameApp.instance.PowerManager.ForceApply());
        Guard(() => UIManager.instance.OnLevelWasLoaded_FromSceneManager());
        Guard(() => FieldMaterialManager.instance.Load());
    }

    private IEnumerator ShowProgress()
    {
        // The last load left this at 1, which would show a full bar at the start.
        m_sceneDataLoadProgress = 0;
        // Ends by itself when the loading screen is gone; otherwise the next LoadScene stops it.
        while (UIManager.instance is var screens && screens.Exists() && screens.uiLoading is var loading && loading.Exists())
        {
            loading.UpdateSceneDataLoadProgress(m_sceneDataLoadProgress);
            yield return null;
        }
    }

    /// <summary>
    /// The scene checks run now, the steps later and in this order: managers and scene data come
    /// before the camera, and listeners are told after the managers. A step that throws is logged
    /// by LoadTask, and the next one still runs.
    /// </summary>
    private void EnqueueLoadTasks()
    {
        Load(() => MovieSceneManager.instance.OnLevelWasLoaded_FromSceneManager());
        Load(() => MapObjectManager.instance.OnLevelWasLoaded_FromSceneManager());
        Load(() => FieldManager.instance.OnLevelWasLoaded_FromSceneManager());
        Load(() => HarvestManager.instance.OnLevelWasLoaded_FromSceneManager());
        Load(() => ControllableObjectManager.instance.OnLevelWasLoaded_FromSceneManager());
        Load(() => CreateSceneObjectRoot());
        Load(() => LoadCurSceneDatas());
        if (IsBattleScene())
            Load(() => OnLoadBattleSceneData());
        if (IsTutorialIntroScene())
            Load(() => OnLoadTutorialIntroData());
        if (IsCreateCharacterScene())
            Load(() => OnLoadCreateCharacterData());
        if (IsLobbyScene())
            Load(() => OnLoadLobbySceneData());
        Load(() => InitCamera());
        Load(() => TellManagers(m_curSceneData!));
        Load(() => TellListeners(m_curSceneData!));
        Load(() => ApplyQuality());
        Load(() => ShowPartyAndAnnouncements(m_curSceneData!));
        Load(() => CheckOfferWall(m_curSceneData!));

        // The compiler passes the text of the lambda as name, for example "() => InitCamera()", so
        // an error report shows which step failed.
        void Load(Action step, [CallerArgumentExpression(nameof(step))] string name = "") => loadTasks.Enqueue(new LoadTask(step, name));
    }

    private static void InitCamera()
    {
        if (CameraController.instance.Exists())
            CameraController.instance.InitCamera();
    }

    /// <summary>
    /// Camera and light are set before the managers hear of the scene. Each manager has its own
    /// Guard, so one that fails does not keep the news from those after it.
    /// </summary>
    private void TellManagers(SceneData scene)
    {
        InitCamera();
        SetLight(Configuration.RealtimeLighting, firstCallInThieScene: true);
        Guard(() => ColosseumManager.instance.OnSceneLoaded(scene));
        Guard(() => FieldManager.instance.OnSceneLoaded(scene));
        Guard(() => UIManager.instance.OnSceneLoaded(scene));
        Guard(() => EquipDirectlyManager.instance.OnSceneLoaded(scene));
        Guard(() => KillReceiveManager.instance.OnSceneLoaded(scene));
    }

    private void TellListeners(SceneData scene)
    {
        // Set before the listeners are called, so they find the network state of this load.
        m_useNetwork = NetworkManager.instance.Exists() && NetworkManager.instance.Enabled;
        OnSceneLoaded.DoEach(scene);
        if (UserDataStorage.AccountInfo.Value.SelectedRealm is not { } realm)
            return;

        // A realm other than HOLLIN takes the Tarsk lobby. A link of 0 means none, and the lobby
        // remembered before stays.
        var lobby = realm.Index == (int)E_REALM.HOLLIN ? scene.LinkedLobbyHollin : scene.LinkedLobbyTarsk;
        if (lobby != 0)
            UserDataStorage.AccountLocalInfo.LastLinkedLobby = lobby;
    }

    private static void ApplyQuality()
    {
        // Guarded on its own, so that the quality setting below is still applied if this fails.
        Guard(() => CheatManager.instance.OnCheatSceneLoad_FromSceneManager());
        Configuration.SceneQualitySetting();
    }

    private static void ShowPartyAndAnnouncements(SceneData scene)
    {
        Guard(() => PartyPlayManager.instance.UpdateUI());
        MapAnnounceTable.instance.OnSceneLoaded(scene);
    }

    private void CheckOfferWall(SceneData scene)
    {
        // The placement is requested only in field scenes; the check below runs for other scenes
        // too.
        if (IsFieldTypeScene())
            OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.InField1);
        OfferWallHandler.instance.Check(scene);
    }
}
