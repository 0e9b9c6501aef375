/*
 * Sets up a scene once it has loaded: makes its data current, provides the camera, loads what
 * stands on the map and creates the player's character at JoinPosition. LoadCurSceneDatas turns
 * m_loadSceneID into m_curSceneData, which IsListed and OnLoadBattleSceneData read, so it has to
 * run before them. LoadSceneControllers and LoadPartyPlayerObject both hand the player to
 * sceneInfoObject, so LoadSceneInfoObject must have looked for it by then. The OnLoad methods
 * prepare the effects first and then do what their kind of scene needs; only the battle one loads
 * map objects and the player.
 */
using System.Numerics;
using Engine;

// The data of a new scene: its camera, what stands on its map, and the player's character at the place where he joined.
public sealed partial class SceneManager
{
    /// <summary>
    /// Ends in a slash because LoadMachine appends the bare name: "CameraShaker" becomes
    /// "Effect/Controller/CameraShaker".
    /// </summary>
    private const string ControllerPath = "Effect/Controller/";

    /// <summary>
    /// Null until CreateSceneObjectRoot has run; parent of the area, zone and event groups and of
    /// m_otherObjects.
    /// </summary>
    private SceneObject? m_sceneObjects;
    private SceneObject? m_otherObjects;

    /// <summary>The player shall fight by hand here, to learn it.</summary>
    public bool IsManualBattlePlayScene { get; private set; }

    /// <summary>The buttons of the play screen are pointed out here.</summary>
    public bool IsActionUIHighlightMap { get; private set; }

    /// <summary>The player can go into battle mode here.</summary>
    public bool IsEnablePalyerBattleModeScene { get; private set; }

    /// <summary>
    /// Set by TakeCamera or TakeSceneCamera. Only TakeCamera makes one where the scene has none.
    /// </summary>
    public MainCameraSwitch? CameraSwitch { get; set; }

    /// <summary>
    /// The flag keeps its value until the next call, so call this again after m_curSceneData
    /// changes.
    /// </summary>
    public void UpdateManualBattlePlayScene() => IsManualBattlePlayScene = IsListed("BattleTypeTutorial");

    public void UpdateActionUIHighlightMap() => IsActionUIHighlightMap = IsListed("ActionUIHighlightMap");

    /// <summary>Builds what carries the camera. A lobby has its own.</summary>
    public void LoadSceneControllers()
    {
        if (IsBattleScene() || GetSceneType() is SceneData.SceneType.GameSystem or SceneData.SceneType.TutorialIntro)
            BuildCameraRig();
        else
            TakeSceneCamera();
        // This is the player known so far; LoadPartyPlayerObject writes the newly created one over
        // it.
        if (sceneInfoObject.Exists())
            sceneInfoObject.playerCharacter = CharacterManager.instance.Player;
    }

    public void LoadCurSceneDatas()
    {
        (m_stageState, ProcessingDungeonAbort) = (StageState.Playing, false);
        ClearSceneDatas();
        // The scene being left is recorded before the next line replaces it; later, the new scene
        // would be recorded as its own predecessor. On the first load there is nothing to record.
        if (m_curSceneData is { } scene)
            Sequence.AddPrevScene(scene);
        m_curSceneData = SceneDataTable.instance.Get(m_loadSceneID);
        IsEnablePalyerBattleModeScene = IsFieldTypeScene();
        // Without a chosen realm or data for the scene, AllowNPCTalk stays as it was.
        if (UserDataStorage.AccountInfo.Value.SelectedRealm is { } realm && m_curSceneData is not null)
            NPCManager.instance.AllowNPCTalk = m_curSceneData.IsOpenFor((E_REALM)realm.Index);
    }

    /// <summary>
    /// Needs a non-null m_curSceneData. The order matters: map objects come before the player, who
    /// takes his angle from a start position among them, and the player comes before the preloading
    /// of his resources.
    /// </summary>
    public void OnLoadBattleSceneData()
    {
        PrepareEffects();
        // Gives the minimap methods their origin and the width and height that they divide by.
        if (NeedToFindMinimapInfoScene())
            FindMinimapInfo();
        LoadSceneObjects(m_curSceneData!);
        Guard(() => LoadPartyPlayerObject());
        Guard(() => PreloadEffects());
        Guard(() => PetManager.instance.PreloadEffects());
        GameResourceManager.instance.PreLoadCharacterResources(CharacterManager.instance.Player, LOAD_PRIORITY.EFFECT);
        CharacterManager.instance.PreloadClasses();
        WayPointManager.instance.OnLevelWasLoaded_FromSceneManager(m_curSceneData!);
    }

    public void OnLoadTutorialIntroData() => PrepareEffects();

    public void OnLoadCreateCharacterData()
    {
        PrepareEffects();
        PlayerLoginLogoutManager.instance.OnOutToSelectCharacterPage();
    }

    public void OnLoadLobbySceneData() => PrepareEffects();

    /// <summary>
    /// CreateSceneInfos comes last, since it calls on the zone and map object managers that are
    /// loaded above it.
    /// </summary>
    public void LoadSceneObjects(SceneData scene)
    {
        Guard(() => AreaManager.instance.LoadAreas(scene));
        Guard(() => ZoneManager.instance.LoadZones(scene));
        Guard(() => AirRouteManager.instance.Load(scene));
        Guard(() => MapObjectManager.instance.LoadMapObject(scene));
        Guard(() => MapEventManager.instance.LoadMapEvents(scene));
        Guard(() => ConflictManager.instance.LoadConflictObjects(scene));
        Guard(() => CreateSceneInfos());
    }

    public void CreateSceneInfos()
    {
        ZoneManager.instance.CreateRespawnObjIndexsOfZone();
        MapObjectManager.instance.CreatePortalLinkMapInfo();
    }

    /// <summary>Puts the player's character into the scene.</summary>
    public void LoadPartyPlayerObject()
    {
        var characters = CharacterManager.instance;
        if (characters.GetSelectedCharacterObjectData() is not { } data)
            return;

        var player = characters.CreateCharacter(data, CharacterTypes.Player, highQualityModel: IsArenaPvpScene(), loadPartyObj: true);
        if (!player.Exists())
            return;

        player.Controllers?.NavigationController.SetPosition(JoinPosition);
        var controller = player.Controllers?.BController;
        // The nearest start position lends only its angle; the place stays JoinPosition. Joining
        // at x 10 beside a start at x 12 leaves the player at 10, turned as that start says.
        if (controller.Exists() && MapObjectManager.instance.GetNearestStartPosData(JoinPosition) is { } start)
            controller.API_SetPosition(JoinPosition, start.Angle);
        else if (controller.Exists())
            controller.API_SetPosition(JoinPosition);

        if (IsBattleServerUseScene() && characters.ViewAgent.Exists())
            FreeViewAgent(characters);
        if (sceneInfoObject.Exists())
            sceneInfoObject.playerCharacter = player;
    }

    /// <summary>The view agent follows the player by itself; in an arena everyone is in view.</summary>
    private void FreeViewAgent(CharacterManager characters)
    {
        // Moved before it is detached: keepWorldPlace then holds it at JoinPosition once it has no
        // parent.
        characters.ViewAgent!.Owner.Position = JoinPosition;
        characters.ViewAgent.Owner.SetParent(null, keepWorldPlace: true);
        // The highest bit of a uint, 2,147,483,648. Without the u suffix the shift would give a
        // negative int.
        if (IsArenaScene())
            characters.CharacterViewAgent!.Radius = 1u << 31;
    }

    private static void PrepareEffects()
    {
        EffectManager.instance.InitPool();
        EffectManager.instance.InitEventDelegate();
    }

    private static void PreloadEffects()
    {
        var effects = EffectManager.instance;
        effects.PreLoadCharacterEffects(LOAD_PRIORITY.EFFECT);
        effects.PreloadPrefab(EffectIndex.EFFECT_MONSTER_CREATE, 10, LOAD_PRIORITY.EFFECT);
        effects.PreloadPrefab(EffectIndex.EFFECT_COIN, 15, LOAD_PRIORITY.EFFECT);
        effects.PreloadPrefab(EffectIndex.EFFECT_BLOOD, 10, LOAD_PRIORITY.EFFECT);
        effects.PreloadPrefab(EffectIndex.EFFECT_DASH, 1, LOAD_PRIORITY.EFFECT);
    }

    /// <summary>
    /// The root is made first because each group is attached to it.
    /// </summary>
    private void CreateSceneObjectRoot()
    {
        m_sceneObjects = new SceneObject("SceneObject");
        Guard(() => AreaManager.instance.CreateAreaGroup().SetParent(m_sceneObjects));
        Guard(() => ZoneManager.instance.CreateZoneGroup().SetParent(m_sceneObjects));
        Guard(() => MapEventManager.instance.CreateEventObjectGroup().SetParent(m_sceneObjects));
        m_otherObjects = new SceneObject("Others", m_sceneObjects);
    }

    /// <summary>The current scene's id stands in a setting that lists ids between slashes.</summary>
    private bool IsListed(string setting)
    {
        // Ids are compared as numbers, and pieces that don't parse are skipped: "101/205/" matches
        // scenes 101 and 205, and its empty last piece nothing. A missing setting or scene gives
        // false.
        var ids = ClientConfigDataTable.instance.Get(setting)?.StringValue.Split('/') ?? [];
        return m_curSceneData is { } scene && System.Array.Exists(ids, id => int.TryParse(id, out var listed) && listed == scene.SceneID);
    }

    /// <summary>
    /// Uses the camera where it stands; nothing is built or moved.
    /// </summary>
    private void TakeSceneCamera()
    {
        GameApp.instance.OnMainCameraChanged(Camera.Main);
        CameraSwitch = Loaded.First<MainCameraSwitch>();
    }

    /// <summary>
    /// The controller moves the whole rig, a motion of the character's class moves the transformer in it, tweens move and
    /// shake what lies between, and the camera stands innermost.
    /// </summary>
    public void BuildCameraRig()
    {
        // Each kind of motion gets a node of its own, so that they add up through the parents
        // instead of overwriting one another.
        var controller = new SceneObject("Camera Controller").Add<CameraController>();
        var transformer = new SceneObject("Transformer", controller.Owner);
        controller.m_transformer = transformer.Add<Animator>();
        transformer.Add<AnimatedNode>();
        // The machine is chosen by the character's PrefabFileName. While a character is being
        // created, or with none selected, none is assigned here.
        if (!IsCreateCharacterScene() && CharacterManager.instance.GetSelectedCharacterObjectData() is { } character)
            controller.m_transformer.Machine = LoadMachine("CameraTransformer_" + character.PrefabFileName);

        controller.m_tweenMoveController = new SceneObject("TweenMoveController", transformer);
        controller.m_tweenShakeController = new SceneObject("TweenShakeController", controller.m_tweenMoveController);

        // Must come before CameraSwitch is handed to the controller below, because TakeCamera sets
        // it.
        var camera = TakeCamera();
        camera.SetParent(controller.m_tweenShakeController);
        ResetPlace(camera);
        controller.m_shaker = camera.Add<Animator>();
        controller.m_shaker.Machine = LoadMachine("CameraShaker");
        // Searched for below, as TakeCamera may return a switch object that has the plain camera
        // as its child.
        controller.CameraComponent = camera.GetBelow<Camera>(inactiveToo: true);
        controller.CameraSwitch = CameraSwitch;
        if (GetSceneType() == SceneData.SceneType.GameSystem)
            controller.SetViewMode(CameraController.ViewModes.Normal);
    }

    /// <summary>The object with the scene's camera switch; one is made around the plain camera of a scene without.</summary>
    private SceneObject TakeCamera()
    {
        CameraSwitch = Loaded.First<MainCameraSwitch>();
        // Looked up before a new object of the same name is made, so that the name can only mean
        // the scene's own camera.
        var camera = Loaded.Object("Main Camera");
        if (CameraSwitch.Exists())
            return camera.Exists() ? camera : CameraSwitch.Owner;

        CameraSwitch = new SceneObject("Main Camera").Add<MainCameraSwitch>();
        if (camera.Exists())
        {
            camera.SetParent(CameraSwitch.Owner);
            ResetPlace(camera);
        }
        return CameraSwitch.Owner;
    }

    private static StateMachine? LoadMachine(string name) => GameResourceManager.instance.Load<StateMachine>(ControllerPath + name);

    /// <summary>
    /// Works on local values, so call it after SetParent: the item then sits exactly on its parent.
    /// </summary>
    private static void ResetPlace(SceneObject item)
    {
        item.LocalPosition = Vector3.Zero;
        item.LocalRotation = Quaternion.Identity;
        item.LocalScale = Vector3.One;
    }
}
