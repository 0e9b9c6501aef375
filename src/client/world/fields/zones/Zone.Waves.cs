using Engine;

// The server runs the waves; the client knows what they hold and whether the last one is cleared.
public sealed partial class Zone
{
    private readonly SortedList<int, ZoneWaveData> m_waves = [];

    /// <summary>By ascending order number.</summary>
    public IList<ZoneWaveData> Waves => m_waves.Values;
    public bool IsCleared { get; set; }

    /// <summary>Nobody is left to kill: in a dungeon once the server has seen the last wave fall, elsewhere until monsters come back.</summary>
    public bool IsClearOfMonsters => MonsterIndexsInAllWave.Count == 0 || (SceneManager.instance.IsDungeonTypeScene() ? IsCleared : IsAllMonsterDead);

    // The table indexes of all that any wave spawns.
    public HashSet<int> MonsterIndexsInAllWave { get; } = [];
    public HashSet<int> HarvestIndexsInAllWave { get; } = [];
    public HashSet<int> ControllableObjIndexsInAllWave { get; } = [];

    public void AddWave(ZoneWaveData waveData)
    {
        m_waves[waveData.OrderNum] = waveData;
        ZoneWaveManager.instance.Add(new ZoneWave(waveData));
    }

    public ZoneWaveData? GetFirstWaveData() => Waves.FirstOrDefault();

    public void SetClearedWave() => IsCleared = true;

    public void SetClearedWaveWithOrderNum(int orderNum)
    {
        if (!SceneManager.instance.IsDungeonTypeScene() || orderNum != m_waves.Keys.LastOrDefault())
            return;

        IsCleared = true;
        RaiseClearMonster();
    }

    private void RaiseClearMonster()
    {
        m_eventHandler?.ClearMonster();
        if (OwnerArea.Exists())
            OwnerArea.CheckClearMonster();
        MapObjectManager.instance.CheckStageClear();
    }

    public void CreateRespawnObjIndexsFromWaveData()
    {
        foreach (var id in Waves.SelectMany(static wave => wave.RespawnObjs))
            AddRespawnObjIndexFromWaveData(id);
    }

    public void AddRespawnObjIndexFromWaveData(int mapObjectIndex)
    {
        var row = MapObjectManager.instance.MapObjectDataFile.Get(mapObjectIndex);
        var indexes = row?.MapObjectType switch
        {
            MapObjectData.DataType.Monster => MonsterIndexsInAllWave,
            MapObjectData.DataType.Harvest => HarvestIndexsInAllWave,
            MapObjectData.DataType.ControllableObject => ControllableObjIndexsInAllWave,
            _ => null,
        };
        indexes?.Add(row!.ObjectID);
    }
}
