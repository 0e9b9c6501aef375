/*
 * Runs the map window from its creation to its end. OnAwake builds what lasts as long as the
 * window, such as trail dots, area labels and quest handlers. WhenEnabled attaches what is needed
 * only while the map is visible, fills the model and starts the periodic update, and WhenDisabled
 * takes this down again. In between, EachFrame moves the player's marker and trail, while
 * LowFrequencyUpdate refreshes quests, air routes and objects at longer intervals. The model
 * supplies the entries and m_MarkerController draws them, and the patrol, portal and trace code
 * hooks into the same steps.
 */
using System.Collections;
using System.Numerics;
using Engine;

/// <summary>
/// The map of the field with all that is on it, and the map of the world. It is made once for a scene, then shown and hidden.
/// Map positions count from the picture's lower left corner.
/// </summary>
public sealed partial class UI_FieldMap_Popup : UIPopup
{
    public const float MAP_IMAGE_SIZE_WIDTH = 800, MAP_IMAGE_SIZE_HEIGHT = 480;
    public static readonly Vector2 MAP_IMAGE_SIZE = new(MAP_IMAGE_SIZE_WIDTH, MAP_IMAGE_SIZE_HEIGHT);

    private const string TrailDotTemplate = "UI/Prefab/UI_RouteMapMovedPosition";
    private const string AreaLabelTemplate = "UI/Prefab/UI_RoutePoint";
    /// <summary>
    /// Distance between dots in map units, not metres. A route 52 units long gets 52 / 5 = 10 dots,
    /// rounded down, and one shorter than 5 gets none.
    /// </summary>
    private const float RouteDotSpacing = 5;

    private readonly WorldMapController m_WorldMapController = new();
    private readonly Dictionary<Area, UI_AreaRoutePoint> m_AreaPointDic = [];
    /// <summary>
    /// Made once in InitMap and then only switched on and off, so their number caps the length of
    /// the visible trail.
    /// </summary>
    private readonly List<Image> m_MovedPointImages = [];
    private readonly List<Image> m_DrawZoneList = [];
    /// <summary>
    /// Taken once in OnAwake and may cease to exist later, so check Exists before use.
    /// </summary>
    private CharacterObject? m_MapObject_Player;
    private ModelController m_Model = null!;

    public UI_Tab m_TabMapTypes;
    /// <summary>
    /// Only the tab to start with. SelectMapType does not update it; the current choice is
    /// m_TabMapTypes.SelectedIndex.
    /// </summary>
    public TabMapTypes m_SelectedMapType;
    public SceneObject m_PanelField;
    public SceneObject m_PanelWorld;
    public SceneObject m_WorldMapContainer;
    public ScrollArea m_WorldMapScrollRect;

    public Image m_ImageMap;
    public Label m_TextMapName;
    public Label m_TextDifficulty;
    public SceneObject m_FieldPointGroup;
    public Label m_TextFieldPoint;
    public SceneObject m_AreaPoints;
    public SceneObject m_MovedPoints;
    public SceneObject m_AirMovedPoints;

    public Image m_MarkerPrefab;
    public Image m_MarkerEnemyAppear;
    public Image m_MarkerPlayer;
    public Image m_MarkerFlag;
    public Image m_MarkerSelected;
    public PropertyCollection_Icon m_Icons = new();
    public MarkerController m_MarkerController = new();
    public MapObjectOptionController m_MapObjectOptionController = new();

    /// <summary>Enemies who have sneaked in are listed within so many metres.</summary>
    public float m_InfiltratorCullDistance = 200;
    public Color m_AirMovedPointColorActive = new(1, 0.92f, 0.016f);
    public Color m_AirMovedPointColorDeactive = new(0.5f, 0.5f, 0.5f);

    /// <summary>
    /// The values are the tab indices and are cast both ways, so they must follow the order of the
    /// tabs.
    /// </summary>
    public enum TabMapTypes
    {
        Field = 0,
        World = 1,
    }

    public enum UpdateEventHandlerTypes
    {
        Regist = 0,
        Release = 1,
    }

    private static SceneManager Scene => SceneManager.instance;

    /// <summary>Shows the map, at once if it is loaded.</summary>
    public static void Show(Action<UI_FieldMap_Popup>? onShown = null)
    {
        UIManager.instance.OnOpenUi.DoEach(nameof(UI_FieldMap_Popup) + SceneObject.CopySuffix);
        UIManager.instance.GetOrNewAsync<UI_FieldMap_Popup>((_, screen) =>
        {
            if (screen is not UI_FieldMap_Popup map)
                return;

            // The window is activated before onShown runs, so the callback gets a map that is
            // already switched on.
            map.SetActiveObject(true);
            onShown?.Invoke(map);
        });
    }

    public static Vector2 ToMap(Vector3 worldPosition) => Scene.GetMinimapPosition(worldPosition, MAP_IMAGE_SIZE);

    /// <summary>How many dots draw an air route between two places in the world.</summary>
    public static int CountRouteDots(Vector3 from, Vector3 to) => (int)(Vector2.Distance(ToMap(from), ToMap(to)) / RouteDotSpacing);

    public override void OnAwake()
    {
        m_MapObject_Player = CharacterManager.instance.Player;
        // The model must exist before the window is first enabled, as WhenEnabled uses it without
        // a check.
        m_Model = new(this);
        InitObjectList();
        InitMap();
        Subscribe();
        SelectMapType(m_SelectedMapType);
        m_TabPatrol.SelectedIndex = PatrolPath.CurrentPatrolPathTab;
        m_MapObjectOptionController.ButtonRealm1.Checked = m_MapObjectOptionController.ButtonRealm2.Checked = true;
        m_MarkerController.UpdateMarker_Camp();
        m_MarkerController.UpdateMarker_Conflict();
        m_MarkerController.UpdateMarker_InfiltrationAlarm();
        PacketFlow_Conflict.Send_CS_HolyDungeonOpenInfo(true);
        // The field is out of sight, and a key would end the way that he was sent from here.
        Input.KeepKeys(this);
    }

    public void SelectMapType(TabMapTypes mapType)
    {
        // Tab and panels are set from one value, so callers from code and clicks on the tab end in
        // the same state. Choosing World again is useful too, since Load then refreshes the map.
        m_TabMapTypes.SelectedIndex = (int)mapType;
        m_PanelField.Active = mapType == TabMapTypes.Field;
        m_PanelWorld.Active = mapType == TabMapTypes.World;
        if (mapType == TabMapTypes.World)
            m_WorldMapController.Load(m_WorldMapContainer, m_WorldMapScrollRect);
    }

    public void TabMapTypes_OnSelectedIndexChanged(int index) => SelectMapType((TabMapTypes)index);

    /// <summary>Marks zones until the map is hidden.</summary>
    public void DrawZoneIndexList(IEnumerable<int> zoneIndices)
    {
        SelectMapType(TabMapTypes.Field);
        foreach (var index in zoneIndices)
        {
            // Indices of 0 or less and zones that do not exist are skipped without a message.
            if (index > 0 && ZoneManager.instance.GetZone(index) is var zone && zone.Exists())
            {
                // Markers add up over several calls, and WhenDisabled removes them together.
                m_DrawZoneList.Add(MapMarkers.Copy(m_MarkerSelected, m_MarkerController.MarkerPool));
                m_DrawZoneList[^1].Box.Place = ToMap(zone.Owner.Position);
            }
        }
        // The new markers would otherwise lie over the player's own, so his is moved to the end
        // again.
        m_MarkerPlayer.Owner.MoveLast();
    }

    /// <summary>
    /// Only hides the window; the tidying up is done in WhenDisabled.
    /// </summary>
    public void OnClick_Close() => SetActiveObject(false);

    public void OnClick_Help(int helpKey) => UtilCode.ShowHelp(helpKey);

    public override bool OnDownBackButton()
    {
        // Returning false leaves the press unhandled, both when the map is hidden and when the
        // player info screen is open, so that one press does not close the map behind that screen.
        if (!Owner.Active || PacketFlow.TryGetScreen<UI_Friend_PlayerInfo>(out _))
            return false;

        OnClick_Close();
        return true;
    }

    protected override void WhenEnabled()
    {
        Owner.LocalPosition = Vector3.Zero;
        // A level-up or a quest may have opened a field of the world since it was last seen.
        SelectMapType((TabMapTypes)m_TabMapTypes.SelectedIndex);
        // Handlers are attached before the model is filled, so an actor who appears from here on
        // is not missed.
        m_Model.User.UpdateEventHandler(UpdateEventHandlerTypes.Regist);
        m_MapObjectOptionController.UpdateEventHandler(UpdateEventHandlerTypes.Regist);
        WhileShown.Add(MapObjectManager.instance.FieldBossStateChanged, OnFieldBossStateChanged);
        PacketFlow.Send_CS_FieldPoint();
        m_Model.Init();
        m_MarkerController.UpdateMarker_AirRoutePoints();
        // The chosen gate is part of WorldInfo, so the travel button is enabled or disabled again
        // at each change of it.
        WhileShown.Listen(UserDataStorage.WorldInfo, (_, _) => m_ButtonPortalTravel.Interactable = FindSelectedPortal().Exists());
        // Battlefields refresh once a second, other scenes twice.
        StartRoutine(LowFrequencyUpdate(Scene.IsBattleFieldScene() ? 1 : 0.5f));
        // A patrol may have begun or ended while the map was hidden.
        UpdateViewPatrol();
    }

    protected override void EachFrame()
    {
        // Asks for the actor anew each frame instead of using m_MapObject_Player, and leaves the
        // arrow as it is while there is none.
        if (PlayerSide.Actor is var player && player.Exists())
            m_MarkerPlayer.Owner.LocalRotation = MapMarkers.Clockwise(player.Owner.WorldAngles.Y);
        m_MarkerController.UpdateMarker_Player();
        UpdateMovedPoints();
        UpdateSelectedMarker();
    }

    protected override void WhenDisabled()
    {
        m_Model.Clear();
        m_Model.User.UpdateEventHandler(UpdateEventHandlerTypes.Release);
        m_MapObjectOptionController.UpdateEventHandler(UpdateEventHandlerTypes.Release);
        // Ends the gate mode, so that the next ordinary opening shows the area labels again.
        HidePortals();
        // LowFrequencyUpdate loops for ever and ends only by this.
        StopRoutines();
        m_DrawZoneList.ForEach(static marker => marker.Owner.Destroy());
        m_DrawZoneList.Clear();
        // Keeps points that were edited without a patrol being started, since StartScouting is the
        // other place that saves them.
        PatrolPath.SavePatrolPathToFile();
    }

    protected override void WhenDestroyed()
    {
        // The event is static and would keep the destroyed window reachable and called. Whatever
        // Subscribe attaches without WhileAlive must be detached in this method.
        PacketFlow.OnSCFieldPoint -= OnFieldPoint;
        // At the end of a scene or of the game the manager may be destroyed before this window.
        if (QuestManager.instance is var quests && quests.Exists())
        {
            quests.OnEventQuestAccept.Remove(OnQuestChanged);
            quests.OnEventQuestComplete.Remove(OnQuestChanged);
            quests.OnEventQuestCancel.Remove(OnQuestChanged);
        }
    }

    private static void Tell(TextEnum text) => UI_BMessageLine.Show(text.Text());

    private static T Make<T>(string template, SceneObject parent) where T : Component =>
        MapMarkers.Copy(UIManager.instance.GetPrefab<T>(template)!, parent);

    private void InitMap()
    {
        m_FieldPointGroup.Active = !Scene.IsBattleFieldScene();
        if (Scene.CurrentScene is { } scene)
        {
            m_ImageMap.Sprite = GameResourceManager.instance.GetSpriteFromPool(scene.MapImageName);
            m_TextMapName.Text = scene.SceneName;
            m_TextDifficulty.Text = SceneData.GetDifficultString(scene.Difficult);
            m_TextDifficulty.Color = SceneData.GetDifficultColor(scene.Difficult);
        }

        // The number of trail dots is fixed here by the game's setting; UpdateMovedPoints does not
        // create more.
        for (var i = 0; i < GameApp.instance.m_playerPositionMarkCount; i++)
            m_MovedPointImages.Add(Make<Image>(TrailDotTemplate, m_MovedPoints));
        UpdateMovedPoints();

        foreach (var area in AreaManager.instance.GetAreaList())
        {
            var label = m_AreaPointDic[area] = Make<UI_AreaRoutePoint>(AreaLabelTemplate, m_AreaPoints);
            label.rectTransform.Place = area.MiniMapPos;
            label.InitAreaPoint(area);
            // Conquest areas get a label as well, but it starts hidden.
            label.SetActiveObject(!area.IsConquest);
        }
    }

    private void Subscribe()
    {
        QuestManager.instance.OnEventQuestAccept.Add(OnQuestChanged);
        QuestManager.instance.OnEventQuestComplete.Add(OnQuestChanged);
        QuestManager.instance.OnEventQuestCancel.Add(OnQuestChanged);
        PacketFlow.OnSCFieldPoint += OnFieldPoint;
        WhileAlive.Add(ConflictManager.instance.OnConflictStateChanaged, (_, _) => m_MarkerController.UpdateMarker_Conflict());
        WhileAlive.Add(FieldManager.instance.OnInfiltrationAlarmInfoChanged, m_MarkerController.UpdateMarker_InfiltrationAlarm);
    }

    private IEnumerator LowFrequencyUpdate(float seconds)
    {
        var wait = Wait.Seconds(seconds);
        while (true)
        {
            // The first pass runs as soon as the routine starts, so a freshly opened map does not
            // wait for the interval.
            m_MarkerController.UpdateMarker_Quest();
            m_MarkerController.UpdateMarker_Player();
            m_MarkerController.UpdateMarker_AirRoute();
            m_MarkerController.UpdateMarker_AirRouteColor();
            UpdateObjects(forceUpdate: true);
            yield return wait;
        }
    }

    /// <summary>The trail of where the player has been.</summary>
    private void UpdateMovedPoints()
    {
        var shown = 0;
        if (PlayerController.TryGetCurrent(out var controller))
        {
            foreach (var point in controller.MovedPositionQueue)
            {
                // The points are map positions already and need no ToMap. With 20 dots and 12
                // points the first 12 dots are placed and the other 8 switched off below; points
                // beyond the number of dots are ignored. Without a controller no dot is shown.
                if (shown < m_MovedPointImages.Count)
                    m_MovedPointImages[shown++].Box.Place = point;
            }
        }
        for (var i = 0; i < m_MovedPointImages.Count; i++)
            m_MovedPointImages[i].Enabled = i < shown;
    }

    private void OnQuestChanged(QuestProcess quest) => m_MarkerController.UpdateMarker_Quest();

    private void OnFieldBossStateChanged(LivingObject boss, AIStateTypes startState, AIStateTypes endState)
    {
        // The model is brought up to date first, ahead of the markers and the list that are
        // redrawn after it.
        m_Model.Monster.UpdateModel();
        m_MarkerController.UpdateMarker_EliteBossMonster();
        m_MarkerController.UpdateMarker_FieldBossMonster();
        UpdateList();
    }

    private void OnFieldPoint(uint mapIndex, int fieldPoint, int obtainPoint)
    {
        // An answer about another map, or one that arrives while there is no current scene, must
        // not overwrite the number shown.
        if (mapIndex == Scene.CurrentScene?.SceneID)
            m_TextFieldPoint.Text = $"{fieldPoint}";
    }
}
