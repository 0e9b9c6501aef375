/*
 * Keeps the waves of the loaded map by id and by zone, and reacts when the server reports one as
 * cleared. Waves are added one by one, and Sort then puts each zone's list in order. A notice is
 * resolved to its wave, marks progress in dungeon scenes, and starts the countdown after which the
 * next wave's event handler is activated. The countdown runs as a routine on ZoneManager, whose
 * ClearZones stops it.
 */
using System.Collections;
using Engine;

/// <summary>A wave of the loaded map, with the map events that it raises.</summary>
public sealed class ZoneWave(ZoneWaveData data)
{
    private MapEventHandler? m_eventHandler;

    public ZoneWaveData Data { get; } = data;

    /// <summary>
    /// Created on first request and then kept, so those who registered on it and ActivateAfter
    /// share one handler.
    /// </summary>
    public MapEventHandler GetEventHandler() => m_eventHandler ??= new();
}

/// <summary>The waves of the loaded map.</summary>
public sealed class ZoneWaveManager : Singleton<ZoneWaveManager>
{
    private readonly Dictionary<int, List<ZoneWave>> m_wavesByZone = [];

    public Dictionary<int, ZoneWave> ZoneWaveDic { get; } = [];

    public void Add(ZoneWave wave)
    {
        ZoneWaveDic[wave.Data.ID] = wave;
        m_wavesByZone.AddIfNotContained(wave.Data.ZoneID).Add(wave);
    }

    public void Sort()
    {
        foreach (var waves in m_wavesByZone.Values)
            waves.Sort(static (a, b) => a.Data.OrderNum.CompareTo(b.Data.OrderNum));
    }

    public ZoneWave? Get(int id) => ZoneWaveDic.GetValueOrDefault(id);

    public void Clear()
    {
        ZoneWaveDic.Clear();
        m_wavesByZone.Clear();
    }

    /// <summary>
    /// Orders start at 0, so in a zone of three waves the last has OrderNum 2, and 3 == 2 + 1. An
    /// unknown wave gives false.
    /// </summary>
    public bool IsLastWaveInZone(SC_WaveCleared notice) => WaveOf(notice) is { } wave && m_wavesByZone[wave.ZoneID].Count == wave.OrderNum + 1;

    public void OnRecv_SC_WaveCleared(SC_WaveCleared notice)
    {
        if (WaveOf(notice) is not { } cleared)
            return;

        var zone = ZoneManager.instance.GetZone(cleared.ZoneID);
        if (zone.Exists() && SceneManager.instance.IsDungeonTypeScene())
        {
            ClearQuestRouteUpTo(cleared.ZoneID);
            zone.SetClearedWaveWithOrderNum(cleared.OrderNum);
            QuestManager.instance.ForceToUpdateTargetZoneInDungeon();
        }
        // Looks for the next order number, not the next list position; after the last wave nothing
        // is started. The countdown is scaled to seconds, so 5000 waits for 5.
        if (m_wavesByZone[cleared.ZoneID].Find(wave => wave.Data.OrderNum == cleared.OrderNum + 1) is { } next)
            ZoneManager.instance.StartRoutine(ActivateAfter(next, notice.countdown * 0.001f));
    }

    private ZoneWaveData? WaveOf(SC_WaveCleared notice) => Get(MapObjectManager.ToMapObjectID((int)notice.waveIndex))?.Data;

    /// <summary>Zones of the followed quest that the player ran past count as cleared.</summary>
    private static void ClearQuestRouteUpTo(int zoneID)
    {
        if (QuestManager.instance.CurTargetQuestProcess is not { } quest || SceneManager.instance.GetSceneType() != SceneData.SceneType.Dungeon)
            return;

        // With a route of 4, 7, 9 and a wave cleared in zone 9, zones 4 and 7 are marked; zone 9
        // gets only its wave's order number from the caller.
        foreach (var passed in quest.ProcessData.RefZoneIndexList.TakeWhile(id => id != zoneID))
        {
            if (ZoneManager.instance.GetZone(passed) is var zone && zone.Exists())
                zone.SetClearedWave();
        }
    }

    private static IEnumerator ActivateAfter(ZoneWave wave, float seconds)
    {
        yield return Wait.Seconds(seconds);
        wave.GetEventHandler().Active();
    }
}
