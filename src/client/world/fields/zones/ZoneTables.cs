/*
 * Defines the rows of the zone, wave and random respawn rule tables. ZoneManager loads the first
 * two for each map, taking the file name from the scene and a postfix, and links each zone row to
 * the object made from it. The rules do not depend on the map: they sit in a singleton table that
 * LoadPool fills and that is read by index.
 */
using System.Numerics;

/// <summary>A sphere of a map in which monsters spawn. The respawn columns are the server's, in seconds.</summary>
[Table(usePostfixName: true, SystemDefine.MAP_ZONE_FILENAME_POSTFIX, SystemDefine.MAP_DATA_TABLE_SUBPATH)]
public sealed class ZoneData
{
    [CSVFieldInfo("ID", IsPrimaryKey = true)] public int ID { get; set; }
    [CSVFieldInfo("Active")] public bool Active { get; set; } = true;
    [CSVFieldInfo("AreaID")] public int AreaID { get; set; }
    /// <summary>
    /// Holds the table's value only until ZoneManager.AddZone replaces it with the position on the
    /// map.
    /// </summary>
    [CSVFieldInfo("Position")] public Vector3 Position { get; set; }
    [CSVFieldInfo("ZoneRadius")] public int ZoneRadius { get; set; }
    [CSVFieldInfo("ChaseRadius")] public int ChaseRadius { get; set; }
    [CSVFieldInfo("RespawnDelay")] public int RespawnDelay { get; set; }
    [CSVFieldInfo("RespawnUndelay")] public int RespawnUndelay { get; set; }
    [CSVFieldInfo("RespawnReset")] public int RespawnReset { get; set; }
    [CSVFieldInfo("RuleIndex")] public int RuleIndex { get; set; }

    /// <summary>
    /// Not a column: AddZone sets it, and GetZone relies on it to get from an id to the object.
    /// Null until then.
    /// </summary>
    public Zone? Zone { get; set; }
}

/// <summary>Up to ten map objects that spawn together. The waves of a zone are numbered from 0 without gaps.</summary>
[Table(usePostfixName: true, SystemDefine.MAP_ZONEWAVE_FILENAME_POSTFIX, SystemDefine.MAP_DATA_TABLE_SUBPATH)]
public sealed class ZoneWaveData
{
    /// <summary>
    /// Has to agree with the RespawnObj columns and the cases of GetRespawnObj, since RespawnObjs
    /// counts up to it.
    /// </summary>
    public const int SlotCount = 10;

    [CSVFieldInfo("ID", IsPrimaryKey = true)] public int ID { get; set; }
    [CSVFieldInfo("ZoneID")] public int ZoneID { get; set; }
    /// <summary>
    /// ZoneWaveManager finds the next wave as this number plus one and recognises the last by
    /// comparing it with the zone's wave count, so a gap would break both.
    /// </summary>
    [CSVFieldInfo("OrderNum")] public int OrderNum { get; set; }
    [CSVFieldInfo("TriggerType")] public WaveTriggerType TriggerType { get; set; }
    [CSVFieldInfo("TriggerRefObj")] public string TriggerRefObj { get; set; } = "";
    [CSVFieldInfo("TriggerValue")] public int TriggerValue { get; set; }
    [CSVFieldInfo("RespawnObj1")] public int RespawnObj1 { get; set; }
    [CSVFieldInfo("RespawnObj2")] public int RespawnObj2 { get; set; }
    [CSVFieldInfo("RespawnObj3")] public int RespawnObj3 { get; set; }
    [CSVFieldInfo("RespawnObj4")] public int RespawnObj4 { get; set; }
    [CSVFieldInfo("RespawnObj5")] public int RespawnObj5 { get; set; }
    [CSVFieldInfo("RespawnObj6")] public int RespawnObj6 { get; set; }
    [CSVFieldInfo("RespawnObj7")] public int RespawnObj7 { get; set; }
    [CSVFieldInfo("RespawnObj8")] public int RespawnObj8 { get; set; }
    [CSVFieldInfo("RespawnObj9")] public int RespawnObj9 { get; set; }
    [CSVFieldInfo("RespawnObj10")] public int RespawnObj10 { get; set; }
    [CSVFieldInfo("Delay")] public int Delay { get; set; }
    [CSVFieldInfo("RestartTimeOut")] public int RestartTimeOut { get; set; }
    [CSVFieldInfo("WaveStartingAlarmSec")] public int WaveStartingAlarmSec { get; set; }
    [CSVFieldInfo("HoldWaveTimeout")] public bool HoldWaveTimeout { get; set; }

    /// <summary>The map object ids of the slots that are filled.</summary>
    public IEnumerable<int> RespawnObjs => Enumerable.Range(0, SlotCount).Select(GetRespawnObj).Where(id => id > 0);

    /// <summary>
    /// The index counts from 0 while the columns count from 1, so index 0 reads RespawnObj1.
    /// Outside 0 to 9 the result is 0, the same as an empty slot.
    /// </summary>
    public int GetRespawnObj(int index) => index switch
    {
        0 => RespawnObj1,
        1 => RespawnObj2,
        2 => RespawnObj3,
        3 => RespawnObj4,
        4 => RespawnObj5,
        5 => RespawnObj6,
        6 => RespawnObj7,
        7 => RespawnObj8,
        8 => RespawnObj9,
        9 => RespawnObj10,
        _ => 0,
    };
}

/// <summary>What starts a wave on the server.</summary>
public enum WaveTriggerType
{
    None = 0,
    ObjCount = 1,
    MobHP = 2,
    MobDie = 3,
    Quest = 4,
    MobCount = 5,
    TypeCount = 6,
}

[Table("TBL_ZONE_RANDOM_RESPAWN_RULE")]
public sealed class ZoneRandomRespawnRuleData
{
    [CSVFieldInfo("Index", IsPrimaryKey = true)] public int Index { get; set; }

    /// <summary>3: at fixed times of day.</summary>
    [CSVFieldInfo("RespawnMethod")] public int RespawnMethod { get; set; }

    /// <summary>Hours × 100 + minutes.</summary>
    [CSVFieldInfo("RespawnTimes")] public int[] RespawnTimes { get; set; } = [];

    public bool IsTimed => RespawnMethod == 3;

    /// <summary>
    /// 1830 splits into 18 hours and 30 minutes and gives 18:30; 45 gives 00:45. TimeOnly wraps at
    /// midnight, so 2400 becomes 00:00. The times keep the order of the column.
    /// </summary>
    public IEnumerable<TimeOnly> TimesOfDay => RespawnTimes.Select(static time => TimeOnly.MinValue.AddHours(time / 100).AddMinutes(time % 100));
}

public sealed class ZoneRandomRespawnRuleDataTable : Singleton<ZoneRandomRespawnRuleDataTable>, ITable
{
    private Dictionary<int, ZoneRandomRespawnRuleData> m_Items = [];

    /// <summary>
    /// Replaces the whole dictionary. Before this call each lookup returns null.
    /// </summary>
    public void LoadPool() => TableHelper.ReadBinary(out m_Items);

    public ZoneRandomRespawnRuleData? GetItemFromPool(int index) => m_Items.GetValueOrDefault(index);
}
