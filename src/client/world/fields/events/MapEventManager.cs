/*
 * Ties the rules of the loaded map to the objects that trigger them, and runs their actions.
 * LoadMapEvents reads the rows, and AddMapEvent registers each with its agent's MapEventHandler or
 * sets it aside until its monster is created. When a condition is met, the handler calls Raise, or
 * Report for a one-time event where the server owns the progress. Reported events wait for the
 * server's list, and are sent again if that list lacks them. LoadMapEvents does not empty the sets
 * of raised and reported events, so ClearMapEvents has to run between two maps.
 */
using Engine;
using static MapEventData;

/// <summary>The events of the loaded map: registers each with its agent, runs it, and remembers those that may run only once.</summary>
public sealed class MapEventManager : SingletonBehaviour<MapEventManager>
{
    private const string EventObjectFolder = "EventObject/";

    private readonly HashSet<MapEventData> m_raisedMapEvents = [];

    /// <summary>Told to the server, which has not confirmed them yet.</summary>
    private readonly HashSet<MapEventData> m_reportedMapEvents = [];

    /// <summary>Those about a monster, which is created only near the player.</summary>
    private readonly List<MapEventData> m_lazyMapEvents = [];
    private SceneObject? m_mapEventObjects;

    public CSVDataFile<MapEventData> MapEventDataFile { get; } = new();

    /// <summary>The server owns the scene's progress.</summary>
    public bool UseServerEvent =>
        SceneManager.instance is var scenes && scenes.Exists() && (scenes.IsDungeonScene() || scenes.IsRaidTypeScene() || scenes.IsSiegeWarScene());

    /// <summary>
    /// Has to run before CreateEventObject, which hangs its copies under the group made last.
    /// </summary>
    public SceneObject CreateEventObjectGroup() => m_mapEventObjects = new("EventObjects");

    /// <summary>Null without its row or template.</summary>
    public SceneObject? CreateEventObject(int id)
    {
        if (EventObjectDataTable.instance.GetItemFromPool(id) is not { } row)
            return null;

        var template = GameResourceManager.instance.Load<SceneObject>(EventObjectFolder + row.PrefabFileName);
        return template.Exists() ? template.Copy(m_mapEventObjects) : null;
    }

    public void LoadMapEvents(SceneData scene)
    {
        MapEventDataFile.Load(SystemDefine.MAP_DATA_TABLE_SUBPATH, scene.MapObjectFile + SystemDefine.MAP_EVENT_FILENAME_POSTFIX);
        foreach (var data in MapEventDataFile.Values)
            AddMapEvent(data);
    }

    public void AddMapEvent(MapEventData data)
    {
        // The row stays unregistered but can still be found in MapEventDataFile, from where
        // Recv_AllInvokedMapEvents raises it by its id.
        if (data.ConditionDetail >= 1)
            return;

        // Both ends must be there: an area that spawns monster 12 waits as well, until monster 12
        // has been created.
        if (CanPreload(data.TargetType, data.TargetID) && CanPreload(data.AgentType, data.AgentID))
            Register(data);
        else
            m_lazyMapEvents.Add(data);
    }

    public void ClearMapEvents()
    {
        m_lazyMapEvents.Clear();
        m_raisedMapEvents.Clear();
        m_reportedMapEvents.Clear();
        MapEventDataFile.Clear();

        // These two agents outlast the map.
        if (MapObjectManager.instance.Exists())
            MapObjectManager.instance.GetEventHandler().Clear();
        if (QuestManager.instance.Exists())
            QuestManager.instance.GetEventHandler().Clear();
    }

    /// <summary>Of monsters, only a field boss can be there when the map loads.</summary>
    public bool CanPreload(ObjectType objectType, int objectID) => objectType != ObjectType.Monster || Placed<MonsterObject>(objectID).Exists();

    /// <summary>Registers the events about a monster that has just been created.</summary>
    public void LoadMonsterMapEvent(MonsterObject? monster)
    {
        if (!monster.Exists() || monster.MapObjectInfoData is not { ID: var id })
            return;

        // The rows stay in the list, because the monster may be created again with a fresh
        // handler. A repeated registration does no harm, as MapEventHandler.Add skips a row it
        // already holds. WasRaised keeps a one-time event that has run from being registered once
        // more.
        foreach (var data in m_lazyMapEvents)
        {
            var isAboutIt = (data.AgentType == ObjectType.Monster && data.AgentID == id) || (data.TargetType == ObjectType.Monster && data.TargetID == id);
            if (isAboutIt && !WasRaised(data))
                Register(data);
        }
    }

    public MapEventHandler? GetMapEventHandler(ObjectType type, int id) => type switch
    {
        ObjectType.Area => HandlerOf(AreaManager.instance.GetArea(id)),
        ObjectType.Zone => HandlerOf(ZoneManager.instance.GetZone(id)),
        ObjectType.Monster => HandlerOf(Placed<MonsterObject>(id)),
        ObjectType.EventObject => HandlerOf(Placed<EventObject>(id)),
        ObjectType.Scene => MapObjectManager.instance.GetEventHandler(),
        ObjectType.Quest => QuestManager.instance.GetEventHandler(),
        ObjectType.Wave => ZoneWaveManager.instance.Get(id)?.GetEventHandler(),
        _ => null,
    };

    /// <summary>The target is looked up when the action runs: monsters come and go, and their objects are reused for others.</summary>
    public void AttachEventAction(MapEventData data) => data.m_mapEventDelegate = (data.TargetType, data.EventAction) switch
    {
        (ObjectType.Zone, ActionType.Spawn) => On(ZoneManager.instance.GetZone, static (zone, it) => zone.RespawnAllMonster(it)),
        (ObjectType.Zone, ActionType.ClearMonster) => On(ZoneManager.instance.GetZone, static (zone, it) => zone.DieAllMonster(it)),
        (ObjectType.Monster, ActionType.Spawn) => On(Placed<MonsterObject>, static (target, it) => target.SpawnMonster(it)),
        (ObjectType.Monster, ActionType.Die) => On(Placed<MonsterObject>, static (target, it) => target.DieMonster(it)),
        (ObjectType.EventObject, ActionType.Active) => On(Placed<EventObject>, static (target, it) => target.ActiveEventObject(it)),
        (ObjectType.EventObject, ActionType.Deactive) => On(Placed<EventObject>, static (target, it) => target.DeactiveEventObject(it)),
        (ObjectType.EventObject, ActionType.ContentsLink) => On(Placed<EventObject>, static (target, it) => target.ContentsLink(it)),
        (ObjectType.Scene, ActionType.ClearStage) => static it => SceneManager.instance.OnStageComplete(it),
        (ObjectType.Scene, ActionType.ShowUpMapObject) => static it => MapObjectManager.instance.OnShowUpMapObject(it),
        (ObjectType.Scene, ActionType.GoToScene) => static it => SceneManager.instance.OnGoToScene(it),
        (ObjectType.Scene, ActionType.EnterBossZone) => static it => MapObjectManager.instance.OnEnterBossZone(it),
        (ObjectType.Scene, ActionType.ExitBossZone) => static it => MapObjectManager.instance.OnExitBossZone(it),
        (ObjectType.EventSay, ActionType.Active) => static it => EventSayManager.instance.ShowEventSay(it),
        _ => null,
    };

    public void Raise(MapEventData mapEventData)
    {
        // Add gives false for an event already in the set, so a one-time event stops here the
        // second time. It is recorded before its action runs, so an action that raises the same
        // event again cannot loop. Repeating events are not recorded here.
        if (!mapEventData.Repeat && !m_raisedMapEvents.Add(mapEventData))
            return;

        // Rows that were never registered get their action here. A pair of target and action that
        // AttachEventAction does not know stays null, and nothing is invoked.
        if (mapEventData.m_mapEventDelegate is null)
            AttachEventAction(mapEventData);
        mapEventData.m_mapEventDelegate?.Invoke(mapEventData);
    }

    /// <summary>Asks the server to run an event of a scene that it owns.</summary>
    public void Report(MapEventData mapEventData)
    {
        // Stays in the set until a list from the server names it or the map is cleared.
        m_reportedMapEvents.Add(mapEventData);
        PacketFlow.Send_CS_MapEventInvoked(mapEventData.ID);
    }

    public bool WasRaised(MapEventData mapEventData) => m_raisedMapEvents.Contains(mapEventData);

    /// <summary>Asks the server what has happened on the map already.</summary>
    public void Send_AllInvokedMapEvents(SceneData scene) => PacketFlow.Send_CS_ShowMeAllInvokedMapEvents(scene.SceneID);

    /// <param name="isContinue">The list is a part of the whole, and replaces nothing.</param>
    public void Recv_AllInvokedMapEvents(int[] mapEventIndices, bool isContinue)
    {
        // OfType drops the nulls of ids that have no row in this map's table.
        var invoked = mapEventIndices.Select(MapEventDataFile.Get).OfType<MapEventData>().ToList();
        // Runs before the set is cleared, so that Raise can still skip one-time events that have
        // run here. With 1 and 2 raised and a full list of 2 and 3, only 3 runs and the set ends
        // as 2 and 3; as a continued part it ends as 1, 2 and 3. Clearing first would run 2 again.
        invoked.ForEach(Raise);
        if (!isContinue)
            m_raisedMapEvents.Clear();
        // Puts back what the clearing removed, and also records repeating events, which Raise
        // leaves out.
        m_raisedMapEvents.UnionWith(invoked);

        // What was reported while the connection was down has not arrived.
        m_reportedMapEvents.ExceptWith(m_raisedMapEvents);
        // Sending again leaves the set as it is: these events go on waiting for a later list.
        foreach (var data in m_reportedMapEvents)
            PacketFlow.Send_CS_MapEventInvoked(data.ID);
    }

    protected override void WhenStarted()
    {
        if (DisconnectHandler.instance.Exists())
            DisconnectHandler.instance.OnReconnect += OnReconnect;
        if (NetworkManager.instance.Exists())
            NetworkManager.instance.OnResume += OnResume;
    }

    /// <summary>
    /// The other singletons may be gone before this one, hence the checks. Handlers left subscribed
    /// would be called on a destroyed object.
    /// </summary>
    protected override void WhenDestroyed()
    {
        if (DisconnectHandler.instance.Exists())
            DisconnectHandler.instance.OnReconnect -= OnReconnect;
        if (NetworkManager.instance.Exists())
            NetworkManager.instance.OnResume -= OnResume;
    }

    private static MapEventHandler? HandlerOf(BObject? agent) => agent.Exists() ? agent.GetEventHandler() : null;

    /// <summary>
    /// The delegate keeps the lookup and not the target, so each run finds whatever stands under
    /// TargetID at that moment, and does nothing if there is none.
    /// </summary>
    private static MapEventDelegate On<T>(Func<int, T?> find, Action<T, MapEventData> act) where T : Component => data =>
    {
        if (find(data.TargetID) is var target && target.Exists())
            act(target, data);
    };

    /// <summary>
    /// Goes from the id to the map object's row, and from there to the object that stands for it
    /// now. "is var" matches null too, so Exists decides: no row, no object or a destroyed one all
    /// give null.
    /// </summary>
    private static T? Placed<T>(int mapObjectID) where T : Component =>
        MapObjectManager.instance.MapObjectDataFile.Get(mapObjectID)?.MapObject is var placed && placed.Exists() ? placed.Get<T>() : null;

    /// <summary>
    /// Without an agent the row is registered nowhere, but its action is attached all the same.
    /// </summary>
    private void Register(MapEventData data)
    {
        AttachEventAction(data);
        GetMapEventHandler(data.AgentType, data.AgentID)?.Add(data.Condition, data);
    }

    private void OnReconnect()
    {
        if (SceneManager.instance.CurrentScene is { } scene)
            Send_AllInvokedMapEvents(scene);
    }

    private void OnResume()
    {
        // A resume asks only where the server owns the progress, whereas a reconnect asks in any
        // current scene.
        if (UseServerEvent)
            OnReconnect();
    }
}
