/*
 * Brings a zone's first wave into being when the zone comes into view and removes its rows when it
 * leaves. A request passes from AddMapObjectAsync through the model load to QueueForCreation, and
 * from there CreateQueuedObjects takes rows one by one and has AddMapObject place them.
 * LoadMapObject starts that routine and EachFrame drives it. A row's id in m_mapObjectsAsync
 * blocks repeated requests until AddMapObject, RemoveMapObjects or Clear takes it out.
 */
using System.Numerics;
using Engine;
using static MapObjectData;

// Monsters and gathering points exist only near the player. Their models load in the background, and they are created one at a time.
public sealed partial class MapObjectManager
{
    /// <summary>
    /// Caps the pace at about ten a second, so 30 waiting rows need some three seconds.
    /// </summary>
    private const float SecondsBetweenCreations = 0.1f;

    private readonly SimpleCoroutine m_Coroutine = new();

    /// <summary>The ids of the rows that are loading or waiting for their turn.</summary>
    private readonly HashSet<int> m_mapObjectsAsync = [];
    private readonly List<MapObjectData> m_mapObjectsToCreate = [];

    public void OnEnterViewAgentZone(Zone zone)
    {
        foreach (var id in zone.GetFirstWaveData()?.RespawnObjs ?? [])
            AddMapObjectForPreview(id);
    }

    public void OnExitViewAgentZone(Zone zone)
    {
        if (!m_zoneMapObjectDataDictionary.TryGetValue(zone.CurZoneData.ID, out var rows))
            return;

        using var scope = new ListPoolScope<MapObjectData>(out var leaving);
        foreach (var row in rows)
        {
            // A row without an object is listed as well, because RemoveMapObjects also frees its
            // id, and without that the next entry could not request it again.
            if (!row.MapObject.Exists() || !StaysOutOfView(MonsterOf(row)))
                leaving.Add(row);
        }
        RemoveMapObjects(leaving);
    }

    public void AddMapObjectForPreview(int objIndex) => AddMapObjectAsync(MapObjectDataFile.Get(objIndex));

    public void AddMapObjectAsync(MapObjectData? mapObjectData)
    {
        if (mapObjectData is not { } row || !m_mapObjectsAsync.Add(row.ID))
            return;

        if (row.MapObjectType == DataType.Monster)
            MonsterManager.instance.ResourceLoadAsync(row.ObjectID, (_, _) => QueueForCreation(row));
        else if (row.MapObjectType == DataType.Harvest)
            HarvestManager.instance.ResourceLoadAsync(row.ObjectID, (_, _) => QueueForCreation(row));
    }

    /// <summary>The rows of a zone's first wave, in slot order; null for an id without a row.</summary>
    public List<MapObjectData?>? GetMapObjectForPreview(int zoneID)
    {
        var zone = ZoneManager.instance.GetZone(zoneID);
        return zone.Exists() ? zone.GetFirstWaveData()?.RespawnObjs.Select(MapObjectDataFile.Get).ToList() : null;
    }

    /// <summary>Shows a zone's monsters to a cut-scene, though the server has not spawned them.</summary>
    public List<MapObjectData>? LoadMapObjectForPreview(int zoneID)
    {
        var rows = GetMapObjectForPreview(zoneID)?.OfType<MapObjectData>().ToList();
        foreach (var row in rows ?? [])
        {
            // The flag comes first because AddMapObjectAsync returns early for a row already under
            // way; as the queue holds the same row, the flag still counts when its turn comes.
            row.isPreview = true;
            AddMapObjectAsync(row);
        }
        return rows;
    }

    public void UnloadMapObjectForPreview(List<MapObjectData> rows) => rows.ForEach(static row => row.isPreview = false);

    private static bool StaysOutOfView(MonsterDataRecordBlock.Handle monster) =>
        monster.IsNotNull && (monster.Type == E_MOB_TYPE.FIELD_BOSS || RoamingNPCObject.IsMobTypeRoamingNPC(monster.Type) || monster.UniqueType != 0);

    private void QueueForCreation(MapObjectData row)
    {
        // A load can end after the map has changed; the table then has no row or another one under
        // this id, and the late one is dropped.
        var isOfThisMap = MapObjectDataFile.Get(row.ID) == row;
        if (!isOfThisMap)
            return;

        row.isPreview |= MonsterOf(row) is { IsNotNull: true, Type: E_MOB_TYPE.MAP_NPC };
        m_mapObjectsToCreate.Add(row);
    }

    private IEnumerator<float> CreateQueuedObjects()
    {
        // Runs until Stop ends it. A row that fails costs no pause: the loop goes straight to the
        // next, and ends its turn at the latest when the list is empty.
        while (true)
        {
            if (m_mapObjectsToCreate.Count == 0)
                yield return 0;
            else if (TryCreate(TakeMostUrgent()))
                yield return SimpleCoroutine.WaitForSeconds(SecondsBetweenCreations);
        }
    }

    /// <summary>
    /// The list must not be empty. Without a camera the rows go in order of arrival.
    /// </summary>
    private MapObjectData TakeMostUrgent()
    {
        var (choice, camera) = (m_mapObjectsToCreate[0], Camera.Main);
        if (camera.Exists())
        {
            var eye = camera.Owner.Position;
            foreach (var row in m_mapObjectsToCreate)
            {
                if ((row.isPreview && !choice.isPreview) || Vector3.DistanceSquared(row.Position, eye) < Vector3.DistanceSquared(choice.Position, eye))
                    choice = row;
            }
        }
        // Removed only after the loop, since changing a list while it is enumerated throws.
        m_mapObjectsToCreate.Remove(choice);
        return choice;
    }

    private bool TryCreate(MapObjectData row)
    {
        var index = FieldObjectIndexOf(row);
        LivingObject? present = row.MapObjectType == DataType.Monster
            ? MonsterManager.instance.GetMonsterByFieldObjectID(index)
            : HarvestManager.instance.GetHarvestByFieldObjectID(index);
        if (present.Exists() || AddMapObject(row, fromActorSpawn: false) is null)
            return false;

        // Looked up afresh because AddMapObject returns the row, even when no object came of it.
        if (MonsterManager.instance.GetMonsterByFieldObjectID(index) is var monster && monster.Exists())
        {
            monster.SetActive(row.isPreview);
            MapEventManager.instance.LoadMonsterMapEvent(monster);
        }
        return true;
    }
}
