using System.Collections;
using System.Runtime.CompilerServices;
using Engine;

// The change from one scene to another. LoadScene clears the old one; ClientLoading loads the empty transition scene and
// then the new one; when the engine has it, its data are loaded here, one task a frame, and the server is told.
public sealed partial class SceneManager
{
    /// <summary>One step of loading a scene's data.</summary>
    public sealed class LoadTask(Action loadFunc, string name)
    {
        private readonly Action m_loadFunc = loadFunc;

        public void Do() => Guard(m_loadFunc, name);
    }

    public const int INVALID_SCENE_ID = int.MinValue;

    private readonly Queue<LoadTask> loadTasks = [];
    private int m_loadSceneID = SystemDefine.SCENE_ID_MAIN_SCENE;
    private int m_ScheduledSceneID = INVALID_SCENE_ID;
    private bool m_isSceneDataLoaded;
    private float m_sceneDataLoadProgress;
    private Routine? m_levelRoutine;
    private Routine? m_progressRoutine;

    /// <summary>The network was on when the scene was loaded.</summary>
    private bool m_useNetwork;

    /// <summary>All data of the current scene are there.</summary>
    public bool IsSceneDataLoaded => m_isSceneDataLoaded;

    private bool m_OnLevelFinishedLoading => m_levelRoutine is { IsRunning: true };

    /// <summary>The scene being loaded, or loaded last.</summary>
    public int GetLoadSceneID() => m_loadSceneID;

    /// <summary>Takes a scene for loaded as it stands. For tests and tools, which have no map to load.</summary>
    public void Assume(SceneData scene)
    {
        m_curSceneData = scene;
        m_loadSceneID = scene.SceneID;
        m_isSceneDataLoaded = true;
    }

    /// <summary>Leaves the current scene for another one; false when one is loading already.</summary>
    public bool LoadScene(int sceneID)
    {
        if (IsLoadRefused(sceneID))
            return false;

        var isMainLoading = m_OnLevelFinishedLoading && m_curSceneData?.SceneID == SystemDefine.SCENE_ID_MAIN_SCENE;
        if (isMainLoading && sceneID == SystemDefine.SCENE_ID_CreateCharacter)
        {
            m_ScheduledSceneID = sceneID;
            return true;
        }

        // The id may come from the server: look before anything is locked or cleared.
        var scene = SceneDataTable.instance.Get(sceneID) ?? throw new InvalidOperationException($"not found scene_id : {sceneID}");
        if (scene.SceneFileName == "")
            throw new InvalidOperationException($"not found scene_filename : {sceneID}");

        CancelOpenGameResultPopupUI();
        InputManager.instance.Lock();
        if (!m_isSceneDataLoaded && sceneID == m_loadSceneID)
        {
            CrashReporter.instance.Log($"m_isSceneDataLoaded false, same scene load; sceneID : {sceneID}");
            Debug.LogError($"dataLoaded : {m_isSceneDataLoaded}    CURRENT : {m_loadSceneID} /  TO : {sceneID}");
        }

        // Who goes to another field has not entered the dungeon that a quest offered him.
        if (IsFieldScene() && scene.IsField())
            IndunManager.instance.IsCallByQuestUI = false;
        StopLevelRoutine();
        m_isSceneDataLoaded = false;
        m_loadSceneID = sceneID;
        ClearOldScene(scene.Type);
        OnSceneLoadStart.DoEach(scene);
        ClientLoading.StartLoading(sceneID);
        return true;
    }

    /// <summary>Forgets the data of the scene that the player leaves.</summary>
    public void ClearSceneDatas()
    {
        m_bilboards.RemoveAll(static turned => !turned.Exists());
        m_reverseBilboards.RemoveAll(static turned => !turned.Exists());
        Guard(() => EffectManager.instance.ClearPool());
        Guard(() => SoundManager.instance.ClearPool());
        Guard(() => AreaManager.instance.ClearAreas());
        Guard(() => ZoneManager.instance.ClearZones());
        Guard(() => MonsterManager.instance.ClearMonsterList());
        Guard(() => BotManager.instance.Clear());
        Guard(() => HarvestManager.instance.Clear());
        Guard(() => InteractableObjectManager.instance.Clear());
        Guard(() => CharacterManager.instance.ClearCharacterList());
        Guard(() => MapEventManager.instance.ClearMapEvents());
        Guard(() => ConflictManager.instance.ClearConflictObjects());
        Guard(() => ControllableObjectManager.instance.Clear());
        Guard(() => GameApp.instance.Clear());
        m_returnCampAreaIndex = 0;
        GameResourceManager.instance.ClearResourcePoolAllForSceneChange();
    }

    /// <summary>Loads an engine scene by way of the empty one, without a screen.</summary>
    public IEnumerator CO_DeferredLoadScene(string sceneName)
    {
        yield return Scenes.Load(ClientLoading.TransitionScene);
        Scenes.Load(sceneName);
    }

    /// <summary>Loads the scene that had to wait for the main scene's data.</summary>
    public IEnumerator ScheduledLoadScene()
    {
        if (m_ScheduledSceneID == INVALID_SCENE_ID)
            yield break;

        var sceneID = m_ScheduledSceneID;
        m_ScheduledSceneID = INVALID_SCENE_ID;
        yield return null;
        while (ClientLoading.IsLoading)
            yield return null;
        LoadScene(sceneID);
    }

    /// <summary>A manager that fails, or is missing, costs only its own part of the change: the player must get on.</summary>
    private static void Guard(Action step, [CallerArgumentExpression(nameof(step))] string name = "")
    {
        try
        {
            step();
        }
        catch (Exception exception)
        {
            CrashReporter.instance.LogException(new InvalidOperationException($"scene change, {name}", exception));
        }
    }

    private bool IsLoadRefused(int sceneID)
    {
        if (!ClientLoading.IsLoading)
            return false;

        CrashReporter.instance.Log($"LoadScene: I can't load another scene {sceneID} while loading scene {m_loadSceneID}");
        CrashReporter.instance.LogException(new InvalidOperationException("LoadScene: I can't load another scene while loading scene"));
        return true;
    }

    /// <summary>Who hunts by himself does so in the next field, too, or when he is back from a contest.</summary>
    private static void KeepFieldPlayType()
    {
        var battle = UserDataStorage.BattleInfo;
        battle.FieldPlayType = battle.PlayType.Value == BattlePlayType.Manual || battle.WasPlayedByHand ? null : battle.PlayType.Value;
    }

    private void ClearOldScene(SceneData.SceneType next)
    {
        if (IsInOwnField)
            KeepFieldPlayType();
        UserDataStorage.BattleInfo.WasPlayedByHand = false;
        Guard(() => CancelTutorial());
        GameResourceManager.instance.ClearSpritePool();
        Guard(() => SoundManager.instance.UnregisterBGM(true));
        Guard(() => ActorManager.instance.Clear());
        Guard(() => BotManager.instance.Clear());
        Guard(() => FieldManager.instance.Clear());
        Guard(() => FieldManager.instance.ClearPatrolPath());
        Guard(() => UserDataStorage.PatrolPathInformation.Clear());
        Guard(() => ConflictManager.instance.Clear());
        Guard(() => ClearScreens());
        Guard(() => KillReceiveManager.instance.Clear());
        Guard(() => MapObjectManager.instance.Clear());
        Guard(() => ShopManager.instance.Clear());
        IsHaveTownReward = false;
        Guard(() => LeavePage());
        Guard(() => PartyManager.instance.ClearAllSquadInfo());
        ClearWars(next);
        Guard(() => ItemAreaManager.instance.Clear());
        GameResourceManager.instance.ClearInstancePool();
        Guard(() => CharacterManager.instance.ClearCharacterList());
        Guard(() => MonsterManager.instance.ClearMonsterPool());
        Guard(() => NPCManager.instance.ClearNPCs());
        GameResourceManager.instance.ClearSharedObjects();
    }

    /// <summary>A war is remembered on the way into its own scene.</summary>
    private static void ClearWars(SceneData.SceneType next)
    {
        if (next != SceneData.SceneType.GuildWar)
            Guard(() => GuildWarManager.instance.Clear());
        if (next != SceneData.SceneType.SiegeWar)
        {
            Guard(() => SiegeManager.instance.Clear());
            Guard(() => UserDataStorage.CastleWarInfo.Value.Clear(false));
        }
        if (next != SceneData.SceneType.SiegeSkirmish && SiegeSkirmishManager.instance.Exists())
            Guard(() => SiegeSkirmishManager.instance.Clear());
    }

    private static void CancelTutorial()
    {
        if (TutorialManager.instance.IsDoingTutorial)
            TutorialManager.instance.ForceCancle = true;
    }

    private static void ClearScreens()
    {
        UIManager.instance.DeleteAll();
        UI_SystemMessage.ClearQueue();
        UIManager.instance.OnLayerAll();
        UIManager.instance.OnSubLayerAll();
        UIManager.instance.PreviewSystem.Disable();
    }

    private static void LeavePage()
    {
        var pages = UIManager.instance.PageController;
        pages.ComeBack();
        if (pages.CurrentPage is not { } page)
            return;

        if (page.OnExitEvent is { } exit)
            exit();
        else
            pages.BackToFirst();
    }

    private void StopLevelRoutine()
    {
        m_levelRoutine?.Stop();
        m_progressRoutine?.Stop();
        loadTasks.Clear();
    }
}
