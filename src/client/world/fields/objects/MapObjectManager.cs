using Engine;
using static MapObjectData;

/// <summary>Loads the map's object table and creates what its rows describe.</summary>
public sealed partial class MapObjectManager : SingletonBehaviour<MapObjectManager>
{
    /// <summary>How far above a stored position the ground is looked for.</summary>
    public const float GroundRayHeight = 100;

    public const int IdsPerScene = SceneManager.SERVER_SCENEID_BASE_NUMBER;

    /// <summary>The monsters and gathering points of each zone, in table order.</summary>
    private readonly MultiDictionary<int, MapObjectData> m_zoneMapObjectDataDictionary = new();

    public CSVDataFile<MapObjectData> MapObjectDataFile { get; } = new();

    /// <summary>Monsters are created after the loading screen, so nobody has to wait for them.</summary>
    public bool PreloadMonsterDone => true;

    /// <summary>The number by which the server names a thing of a map.</summary>
    public static int ToFieldObjectIndex(int mapObjectID, int sceneID) => sceneID * IdsPerScene + mapObjectID;

    public static int ToMapObjectID(int fieldObjectIndex, int sceneID = 0) => (int)((uint)fieldObjectIndex % IdsPerScene);

    /// <summary>Of a row of the loaded map.</summary>
    public static uint FieldObjectIndexOf(MapObjectData row) => (uint)ToFieldObjectIndex(row.ID, SceneManager.instance.GetLoadSceneID());

    /// <summary>These are created only while their zone is near the player.</summary>
    public static bool IsAsyncLoadMapObject(DataType type) => type is DataType.Monster or DataType.Harvest;

    public void LoadMapObject(SceneData curSceneData)
    {
        m_zoneMapObjectDataDictionary.Clear();
        MapObjectDataFile.Load(SystemDefine.MAP_DATA_TABLE_SUBPATH, curSceneData.MapObjectFile + SystemDefine.MAP_OBJECT_FILENAME_POSTFIX);
        foreach (var row in MapObjectDataFile.Values)
        {
            if (!IsAsyncLoadMapObject(row.MapObjectType) || IsFieldBoss(row))
                AddMapObject(row, fromActorSpawn: false);
            if (IsAsyncLoadMapObject(row.MapObjectType))
                m_zoneMapObjectDataDictionary.Add(row.ZoneID, row);
        }
        m_Coroutine.StartCoroutine(CreateQueuedObjects());
    }

    /// <summary>Places one row. Null when it must wait, as a field boss before its hour does, or cannot be created.</summary>
    /// <param name="fromActorSpawn">The server has spawned its actor.</param>
    public MapObjectData? AddMapObject(MapObjectData? mapObjectData, bool fromActorSpawn)
    {
        if (mapObjectData is not { } row)
            return null;

        m_mapObjectsAsync.Remove(row.ID);
        if (IsFieldBoss(row) && !MayFieldBossAppear(row, fromActorSpawn))
            return null;

        if (row.MapObjectType != DataType.EventObject && !UtilCode.Object3D.SamplePosition(row.Position, out _, 0))
            row.Position = SceneManager.GetPositionOnMap(row.Position, GroundRayHeight);
        AddToPositionSets(row);
        var created = Create(row);
        if (!created.Exists())
            return row.MapObjectType == DataType.EventObject ? null : row;

        created.Position = row.Position;
        created.WorldAngles = row.Angle;
        if (row.MapObjectType is not (DataType.Monster or DataType.ControllableObject))
            created.LocalScale = row.Scale;
        row.MapObject = created;
        created.Active = StartsActive(row);
        if (IsFieldBoss(row))
            TrackNewFieldBoss(created.Get<MonsterObject>());
        AttachToZone(created, row);
        return row;
    }

    /// <summary>Only monsters and gathering points come and go; all else stays as long as the map.</summary>
    public void RemoveMapObject(MapObjectData mapObjectData)
    {
        if (!IsAsyncLoadMapObject(mapObjectData.MapObjectType))
            return;

        if (mapObjectData.MapObject is var placed && placed.Exists())
        {
            ZoneManager.instance.DetachZone(placed, mapObjectData);
            if (mapObjectData.MapObjectType == DataType.Monster)
                MonsterManager.instance.DestroyMonster(placed.Get<MonsterObject>(), MonsterManager.MONSTER_POOL_LIFETIME);
            else
                HarvestManager.instance.DestroyHarvest(placed.Get<HarvestObject>());
        }
        mapObjectData.MapObject = null;
    }

    public void RemoveMapObjects(List<MapObjectData> rows)
    {
        foreach (var row in rows)
        {
            RemoveMapObject(row);
            m_mapObjectsAsync.Remove(row.ID);
        }
    }

    public void OnLevelWasLoaded_FromSceneManager() => Clear();

    public void Clear()
    {
        ClearPositionSets();
        PortalEventObjects.Clear();
        m_PortalEventObjectsByLinkedMap.Clear();
        m_FieldBossMapObjects.Clear();
        m_mapObjectsToCreate.Clear();
        m_mapObjectsAsync.Clear();
        RemoveMapObjects(m_zoneMapObjectDataDictionary.Values);
        m_zoneMapObjectDataDictionary.Clear();
        MapObjectDataFile.Clear();
        Stop();
    }

    public void Stop()
    {
        StopRoutines();
        m_Coroutine.StopAllCoroutine();
    }

    protected override void EachFrame() => m_Coroutine.Update();

    protected override void WhenDestroyed()
    {
        if (FieldManager.instance.Exists())
            SetFieldBoss(null);
    }

    private SceneObject? Create(MapObjectData row) => row.MapObjectType switch
    {
        DataType.Monster => CreateMonster(row),
        DataType.EventObject => CreateEventObject(row),
        DataType.NPC => NPCManager.instance.CreateNPCShell(row.ObjectID, row),
        DataType.Harvest => OwnerOf(HarvestManager.instance.CreateHarvest(row.ObjectID, row)),
        DataType.ControllableObject => OwnerOf(ControllableObjectManager.instance.CreateControllableObject(row.ObjectID, row)),
        DataType.InteractableObject => OwnerOf(InteractableObjectManager.instance.CreateInteractableObject(row)),
        _ => null,
    };

    private static SceneObject? CreateMonster(MapObjectData row)
    {
        var monster = MonsterManager.instance.CreateMonster(row.ObjectID, row, isPreview: false);
        if (monster.Exists() && monster.Controllers.BController is MonsterController controller)
            controller.AllowDragZone = FollowsPath(row);
        return OwnerOf(monster);
    }

    /// <summary>What the server has yet to spawn stays hidden until then.</summary>
    private static bool StartsActive(MapObjectData row) => row.Active && row.MapObjectType switch
    {
        DataType.Monster when IsFieldBoss(row) => !FieldManager.instance.IsPlayerStayInFieldBossOpenScene,
        DataType.Monster => !SceneManager.instance.IsBattleServerUseScene(),
        DataType.Harvest => false,
        _ => true,
    };

    private void AttachToZone(SceneObject created, MapObjectData row)
    {
        if (row.ZoneID == NoZone)
            return;

        var movesWithZone = row.MapObjectType == DataType.ControllableObject || (row.MapObjectType == DataType.Monster && !FollowsPath(row));
        if (IsFieldBoss(row))
            ZoneManager.instance.AttachFieldBossToZone(created, row);
        else if (!ZoneManager.instance.AttachToZone(created, row, movesWithZone))
            RemoveMapObject(row);
    }

    private static bool FollowsPath(MapObjectData row) => row.PathID >= 1;

    private static bool IsFieldBoss(MapObjectData row) => MonsterOf(row) is { IsNotNull: true, Type: E_MOB_TYPE.FIELD_BOSS };

    /// <summary>The null handle for rows of other kinds, whose ids belong to other tables.</summary>
    private static MonsterDataRecordBlock.Handle MonsterOf(MapObjectData row) =>
        row.MapObjectType == DataType.Monster ? MonsterDataTable.instance.GetItemFromPool(row.ObjectID) : default;

    private static SceneObject? OwnerOf(Component? component) => component.Exists() ? component.Owner : null;
}
