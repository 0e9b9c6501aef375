using Engine;

// Portals, and the map events whose agent or target is the scene itself.
public sealed partial class MapObjectManager
{
    private const float LongestWayToPortal = 10000;

    private readonly MultiDictionary<int, PortalEventObject> m_PortalEventObjectsByLinkedMap = new();
    private MapEventHandler? m_mapEventHandler;

    /// <summary>By map object id.</summary>
    public Dictionary<int, PortalEventObject> PortalEventObjects { get; } = [];

    public XAction<MapObjectData> OnShowUpMapObjectEvent { get; } = new();

    public MapEventHandler GetEventHandler() => m_mapEventHandler ??= new();

    public void CreatePortalLinkMapInfo()
    {
        foreach (var portal in PortalEventObjects.Values)
        {
            if (portal.GetLinkedMapID() is not 0 and var sceneID)
                m_PortalEventObjectsByLinkedMap.Add(sceneID, portal);
        }
    }

    /// <summary>Of several portals to a scene, the one with the shortest walk.</summary>
    public PortalEventObject? GetPortalEventObjectByLinkedMap(int sceneID, NavigationAgent agent)
    {
        if (!m_PortalEventObjectsByLinkedMap.TryGetValue(sceneID, out var portals))
            return null;
        if (portals is [var only])
            return only;

        var (nearest, shortest) = (default(PortalEventObject), LongestWayToPortal);
        foreach (var portal in portals)
        {
            // A negative length means that there is no way.
            if (portal.Exists() && UtilCode.Object3D.CalculatePathDistance(agent, portal.Owner.Position, true) is >= 0 and var way && way < shortest)
                (nearest, shortest) = (portal, way);
        }
        return nearest;
    }

    public void OnShowUpMapObject(MapEventData mapEventData)
    {
        if (MapObjectDataFile.Get(mapEventData.ActionField) is not { } row || !row.MapObject.Exists())
            return;

        var scenes = SceneManager.instance;
        if (scenes.IsDungeonScene() && IndunRuleDataTable.instance.GetItemFromPool(scenes.GetLoadSceneID()) is { IndunType: IndunTypes.Party })
            StartRoutine(MovieSceneManager.instance.CO_MapObject_ShowUpSimple(row));
        else
            OnShowUpMapObjectEvent.Do(row);
    }

    // Event tables may name these two actions; boss zones find out by themselves who enters and leaves.
    public void OnEnterBossZone(MapEventData mapEventData) { }

    public void OnExitBossZone(MapEventData mapEventData) { }

    public void CheckStageClear()
    {
        // The monsters of zones ahead do not exist yet, so their zones are asked too.
        if (SceneManager.instance.IsDungeonScene() && MonsterManager.instance.CheckAllMonsterDie() &&
            ZoneManager.instance.ZoneList.TrueForAll(static zone => zone.IsClearOfMonsters))
        {
            m_mapEventHandler?.ClearMonster();
        }
    }

    private SceneObject? CreateEventObject(MapObjectData row)
    {
        var created = MapEventManager.instance.CreateEventObject(row.ObjectID);
        if (!created.Exists())
            return null;

        created.Get<EventObject>()!.SetMapObjectData(row);
        if (created.Get<PortalEventObject>() is var portal && portal.Exists())
            PortalEventObjects[row.ID] = portal;
        return created;
    }
}
