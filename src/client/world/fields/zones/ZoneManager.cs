/*
 * Turns a map's zone and wave tables into Zone objects and keeps them for lookup, monster
 * attachment and updates. CreateZoneGroup makes the parent under which AddZone places its copies,
 * so it comes before LoadZones. LoadZones creates the zones first and then hands them their waves;
 * ClearZones empties the tables, the lists and ZoneWaveManager together. While the map runs, AI is
 * updated each frame and zone state on a slower timer, both only for zones with IsUpdateZone set.
 * CurPlayerZoneList is the shared record of where the player is, used for the battle flag, the
 * healthiest monster and the report after a reconnect.
 */
using System.Numerics;
using Engine;

/// <summary>The zones of the loaded map, in which monsters live.</summary>
public sealed class ZoneManager : SingletonBehaviour<ZoneManager>
{
    /// <summary>
    /// Search results by monster index, filled on demand by GetZonesByMonsterIndex. They hold until
    /// ClearZones or CreateRespawnObjIndexsOfZone empties the dictionary.
    /// </summary>
    private readonly Dictionary<int, List<Zone>> m_zonesByMonsterIndex = [];
    private SceneObject? m_zoneGroup;

    public CSVDataFile<ZoneData> ZoneDataFile { get; } = new();
    public CSVDataFile<ZoneWaveData> ZoneWaveDataFile { get; } = new();

    /// <summary>In table order.</summary>
    public List<Zone> ZoneList { get; } = [];

    /// <summary>The zones that hold the player, in the order in which he entered them.</summary>
    public List<Zone> CurPlayerZoneList { get; } = [];

    public XAction OnZoneUpdatedEvent { get; } = new();

    private static string TemplatePath => Main_Intro.UseTool ? "GameObject/Prefab/ToolZone" : "GameObject/Prefab/Zone";

    public SceneObject CreateZoneGroup() => m_zoneGroup = new("Zones");

    public void LoadZones(SceneData scene)
    {
        ZoneDataFile.Load(SystemDefine.MAP_DATA_TABLE_SUBPATH, scene.MapObjectFile + SystemDefine.MAP_ZONE_FILENAME_POSTFIX);
        ZoneWaveDataFile.Load(SystemDefine.MAP_DATA_TABLE_SUBPATH, scene.MapObjectFile + SystemDefine.MAP_ZONEWAVE_FILENAME_POSTFIX);
        SetZones(ZoneDataFile.Values);
        // GetZone finds a zone through its table row, which SetZones has just linked, so this loop
        // cannot run earlier. A wave whose zone is not found is skipped.
        foreach (var wave in ZoneWaveDataFile.Values)
        {
            if (GetZone(wave.ZoneID) is var zone && zone.Exists())
                zone.AddWave(wave);
        }
        // Waves arrive in table order, so sorting by OrderNum has to wait for the last of them.
        ZoneWaveManager.instance.Sort();
        // Raised last, so that listeners find zones and waves in place.
        OnZoneUpdatedEvent.Do();
    }

    public void SetZones(IEnumerable<ZoneData> rows)
    {
        foreach (var row in rows)
            AddZone(row);
    }

    /// <summary>
    /// Does not add the row to ZoneDataFile: a zone made from a row outside that table is in
    /// ZoneList, but GetZone does not find it.
    /// </summary>
    public Zone AddZone(ZoneData zoneData)
    {
        var template = GameResourceManager.instance.Load<SceneObject>(TemplatePath);
        if (!template.Exists())
            throw new FileNotFoundException($"{TemplatePath} is missing.");

        // A zone whose area is unknown stays in the group.
        var zone = template.Copy(m_zoneGroup).Get<Zone>()!;
        // The row's own position is overwritten with the one on the map. This precedes SetZoneData
        // and the placing of the object, so both work with the corrected value.
        zoneData.Position = SceneManager.GetPositionOnMap(zoneData.Position, MapObjectManager.GroundRayHeight);
        zoneData.Zone = zone;
        zone.SetZoneData(zoneData);
        zone.Owner.Position = zoneData.Position;
        AreaManager.instance.AttachZoneToArea(zoneData, zoneData.AreaID);
        if (GameApp.IsPlayMode)
            zone.SetZoneActive(zoneData.Active);
        ZoneList.Add(zone);
        return zone;
    }

    /// <summary>The zones' objects go with their scene.</summary>
    public void ClearZones()
    {
        m_zonesByMonsterIndex.Clear();
        ZoneDataFile.Clear();
        ZoneList.Clear();
        ZoneWaveDataFile.Clear();
        CurPlayerZoneList.Clear();
        // Ends the wave countdowns that ZoneWaveManager runs on this object; one left over would
        // activate a wave of the map being cleared.
        StopRoutines();
        ZoneWaveManager.instance.Clear();
    }

    public void CreateRespawnObjIndexsOfZone()
    {
        ZoneList.ForEach(static zone => zone.CreateRespawnObjIndexsFromWaveData());

        // Who asked while the map was loading was told that there are none.
        m_zonesByMonsterIndex.Clear();
    }

    /// <summary>
    /// Null for an unknown id and for a row that has no zone yet. Callers also test Exists() on the
    /// result.
    /// </summary>
    public Zone? GetZone(int id) => ZoneDataFile.Get(id)?.Zone;

    public Zone? GetClosestZone(Vector3 pos, IReadOnlyList<Zone> zones)
    {
        UtilCode.Object3D.FindNearestObjectInList(pos, zones, out var closest);
        return closest;
    }

    /// <summary>
    /// An empty result is stored like any other, so a monster without zones is not searched for
    /// again until the dictionary is cleared.
    /// </summary>
    public IReadOnlyList<Zone> GetZonesByMonsterIndex(int monsterIndex) =>
        m_zonesByMonsterIndex.GetValueOrDefault(monsterIndex) ?? FindZonesOfMonster(monsterIndex);

    /// <summary>
    /// Measures to the zone's centre and ignores its radius. The limit is exclusive: with a
    /// distance of 10, a centre exactly 10 away is left out.
    /// </summary>
    public List<Zone> GetZoneInSphere(Vector3 center, float distance) =>
        ZoneList.FindAll(zone => Vector3.DistanceSquared(zone.Owner.Position, center) < distance * distance);

    /// <summary>
    /// A zone counts when its centre lies within the viewport, where both axes run from 0 to 1.
    /// Edges and the distance limit are inclusive here, unlike in GetZoneInSphere.
    /// </summary>
    public List<Zone> GetZoneInCamera(Camera camera, float distance) => ZoneList.FindAll(zone =>
        camera.WorldToViewport(zone.Owner.Position) is { X: >= 0 and <= 1, Y: >= 0 and <= 1 } &&
        Vector3.DistanceSquared(zone.Owner.Position, camera.Owner.Position) <= distance * distance);

    public void SetMonsterGroupAIForAllZone(bool useGroupAI, AIStateTypes state) =>
        ZoneList.ForEach(zone => zone.SetMonsterGroupAIState(useGroupAI, state));

    /// <summary>
    /// Entering a zone again neither duplicates it nor changes its place in the order.
    /// </summary>
    public void AddPlayerZone(Zone zone)
    {
        if (!CurPlayerZoneList.Contains(zone))
            CurPlayerZoneList.Add(zone);
    }

    public void DelPlayerZone(Zone zone)
    {
        // The flag is reset even if the zone was not in the list.
        zone.HadBattle = false;
        CurPlayerZoneList.Remove(zone);
    }

    /// <summary>For a player who no longer takes part, as when he falls. Where he stands then is reported anew once he is back.</summary>
    public void ClearPlayerZone()
    {
        // Runs backwards so that a zone taken out of the list during its own exit does not shift
        // those still to come. The loop itself removes nothing.
        for (var i = CurPlayerZoneList.Count - 1; i >= 0; i--)
            CurPlayerZoneList[i].OnPlayerExit();
    }

    /// <summary>
    /// Compares the best candidate of each zone with the best so far; null when the player is in no
    /// zone.
    /// </summary>
    public MonsterObject? GetHighestHPMonsterInPlayerZones(LivingObject livingObject)
    {
        MonsterObject? strongest = null;
        foreach (var zone in CurPlayerZoneList)
            strongest = Zone.Healthier(strongest, zone.GetHighestHPMonsterInActiveMonsters(livingObject));
        return strongest;
    }

    public void SetCurrentPlayerZonesHadBattleFlag(bool flag)
    {
        foreach (var zone in CurPlayerZoneList)
            zone.HadBattle = flag;
    }

    /// <summary>False when the row names no zone of this map.</summary>
    public bool AttachToZone(SceneObject obj, MapObjectData mapObjectData, bool setParent)
    {
        var zone = GetZone(mapObjectData.ZoneID);
        if (!zone.Exists())
            return false;

        // The object keeps its place in the world when it moves under the zone. Parenting and
        // attaching are independent: without setParent a monster still joins the zone.
        if (setParent)
            obj.SetParent(zone.Owner, keepWorldPlace: true);
        if (MonsterOf(obj, mapObjectData) is var monster && monster.Exists())
            zone.AttachMonster(monster);
        return true;
    }

    /// <summary>
    /// Unlike AttachToZone it checks no object type and leaves the parent alone, so the object must
    /// carry a MonsterObject.
    /// </summary>
    public void AttachFieldBossToZone(SceneObject obj, MapObjectData mapObjectData)
    {
        if (GetZone(mapObjectData.ZoneID) is var zone && zone.Exists())
            zone.AttachFieldBoss(obj.Get<MonsterObject>()!);
    }

    public void DetachZone(SceneObject obj, MapObjectData mapObjectData)
    {
        obj.SetParent(null, keepWorldPlace: true);
        // Uses the zone that the monster itself refers to, not the row's ZoneID.
        if (MonsterOf(obj, mapObjectData) is var monster && monster.Exists() && monster.m_zone.Exists())
            monster.m_zone.DetachMonster(monster);
    }

    public void UpdateZoneState()
    {
        foreach (var zone in ZoneList)
        {
            if (zone.Exists() && zone.IsUpdateZone)
                zone.UpdateZoneState();
        }
    }

    /// <summary>The new connection does not know which zones the player is in.</summary>
    public void OnReconnectSuccess()
    {
        var player = CharacterManager.instance.Player;
        // Only scenes that use the battle server need the report.
        if (!player.Exists() || !SceneManager.instance.IsBattleServerUseScene())
            return;

        foreach (var zone in CurPlayerZoneList)
        {
            if (zone.Exists())
                zone.SendPlayerEnterPacket(player.CharacterData.CharacterNumber);
        }
    }

    protected override void WhenStarted()
    {
        // Without a GameApp the period is 1. The first update comes after one full period, not at
        // once.
        var period = GameApp.instance.Exists() ? GameApp.instance.m_zoneAIUpdateTime : 1;
        Every(period, period, UpdateZoneState);
        if (DisconnectHandler.instance.Exists())
            DisconnectHandler.instance.OnReconnect += OnReconnectSuccess;
    }

    protected override void EachFrame()
    {
        foreach (var zone in ZoneList)
        {
            if (zone.Exists() && zone.IsUpdateZone)
                zone.UpdateAI();
        }
    }

    protected override void WhenDestroyed()
    {
        // Pairs with the subscription in WhenStarted; otherwise the handler would go on calling a
        // destroyed manager.
        if (DisconnectHandler.instance.Exists())
            DisconnectHandler.instance.OnReconnect -= OnReconnectSuccess;
    }

    private List<Zone> FindZonesOfMonster(int monsterIndex) =>
        m_zonesByMonsterIndex[monsterIndex] = ZoneList.FindAll(zone => zone.MonsterIndexsInAllWave.Contains(monsterIndex));

    /// <summary>
    /// Rows of other types yield null, so attaching and detaching pass over the zone's monster list
    /// for them.
    /// </summary>
    private static MonsterObject? MonsterOf(SceneObject obj, MapObjectData row) =>
        row.MapObjectType is MapObjectData.DataType.Monster or MapObjectData.DataType.RaidBossSpawnPos ? obj.Get<MonsterObject>() : null;
}
