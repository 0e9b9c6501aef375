// The columns of the map tables in the form that holds all maps in one file. The client does not read them.
namespace Brask.DataTypes;

/// <summary>
/// One row per area, keyed by area_index. Zones point back to it through ServerZoneData.AreaIndex,
/// so an index changed here has to change in the zone rows as well.
/// </summary>
public sealed class ServerAreaData
{
    [CSVFieldInfo("area_index", IsPrimaryKey = true)] public int AreaIndex { get; set; }
    /// <summary>
    /// Kept as a number, as in the zone and wave rows, so code that tests it has to compare with a
    /// value and cannot use it as a bool.
    /// </summary>
    [CSVFieldInfo("is_active")] public int IsActive { get; set; }
    [CSVFieldInfo("map_index")] public int MapIndex { get; set; }
    [CSVFieldInfo("type")] public int Type { get; set; }
    [CSVFieldInfo("realm")] public int Realm { get; set; }
    [CSVFieldInfo("state")] public int State { get; set; }
    [CSVFieldInfo("comment")] public string Comment { get; set; } = "";
    [CSVFieldInfo("area_name")] public string AreaName { get; set; } = "";
    /// <summary>
    /// The attribute holds the column name and the property name differs from it: the column ends
    /// in index, the property in ID. Renaming the property leaves the column alone; changing the
    /// string does not.
    /// </summary>
    [CSVFieldInfo("main_quest_index")] public int MainQuestID { get; set; }
    [CSVFieldInfo("repeat_quest_index")] public int RepeatQuestID { get; set; }
    [CSVFieldInfo("ref_startpos_index")] public int StartPositionID { get; set; }
}

/// <summary>
/// One row per zone, keyed by zone_index. AreaIndex ties it to its ServerAreaData row, and the
/// waves of the zone refer to it by their ZoneIndex.
/// </summary>
public sealed class ServerZoneData
{
    [CSVFieldInfo("zone_index", IsPrimaryKey = true)] public int ZoneIndex { get; set; }
    [CSVFieldInfo("is_active")] public int IsActive { get; set; }
    [CSVFieldInfo("comment")] public string Comment { get; set; } = "";
    [CSVFieldInfo("area_index")] public int AreaIndex { get; set; }
    /// <summary>
    /// The centre is spread over three float columns, so code that needs a vector has to put it
    /// together from X, Y and Z.
    /// </summary>
    [CSVFieldInfo("pos_x")] public float PositionX { get; set; }
    [CSVFieldInfo("pos_y")] public float PositionY { get; set; }
    [CSVFieldInfo("pos_z")] public float PositionZ { get; set; }
    [CSVFieldInfo("zone_radius")] public float ZoneRadius { get; set; }
    [CSVFieldInfo("chase_radius")] public float ChaseRadius { get; set; }
    [CSVFieldInfo("respawn_delay")] public int RespawnDelay { get; set; }
    [CSVFieldInfo("respawn_undelay")] public int RespawnUndelay { get; set; }
    [CSVFieldInfo("respawn_reset")] public int RespawnReset { get; set; }
    [CSVFieldInfo("rule_index")] public int RuleIndex { get; set; }
    [CSVFieldInfo("wave_repeat_limit")] public int WaveRepeatLimit { get; set; }
}

/// <summary>
/// One row per wave, keyed by WaveIndex. Several rows can share a ZoneIndex, and Order is a column
/// of its own, apart from the key. The column names are in Pascal case here, unlike the lower case
/// with underscores of the other records, so the strings must be kept as they are.
/// </summary>
public sealed class ServerZoneWaveData
{
    [CSVFieldInfo("WaveIndex", IsPrimaryKey = true)] public int WaveIndex { get; set; }
    [CSVFieldInfo("IsActive")] public int IsActive { get; set; }
    [CSVFieldInfo("Comment")] public string Comment { get; set; } = "";
    [CSVFieldInfo("ZoneIndex")] public int ZoneIndex { get; set; }
    [CSVFieldInfo("Order")] public int Order { get; set; }
    [CSVFieldInfo("TriggerType")] public int TriggerType { get; set; }
    /// <summary>
    /// Text, unlike the numeric RespawnObj columns, and it starts as an empty string, so a row
    /// without a value does not leave null here.
    /// </summary>
    [CSVFieldInfo("TriggerRefObj")] public string TriggerRefObj { get; set; } = "";
    [CSVFieldInfo("TriggerValue")] public int TriggerValue { get; set; }
    /// <summary>
    /// The ten objects of a wave are ten separate columns, not a list, so an eleventh would need a
    /// new property and a new column. In the client's own waves the first one has a special part:
    /// MapAnnounceTable takes it for the leader when it looks for a respawn notice.
    /// </summary>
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
}

/// <summary>
/// Keyed by map_index, with event_id as a plain column. The agent, condition, target and action are
/// each described by a text column with one or two numbers beside it, and the number is to be read
/// together with its text.
/// </summary>
public sealed class ServerMapEventData
{
    [CSVFieldInfo("map_index", IsPrimaryKey = true)] public int MapIndex { get; set; }
    [CSVFieldInfo("event_id")] public int EventID { get; set; }
    [CSVFieldInfo("event_name")] public string EventName { get; set; } = "";
    [CSVFieldInfo("agent_type")] public string AgentType { get; set; } = "";
    [CSVFieldInfo("agent_id")] public int AgentID { get; set; }
    [CSVFieldInfo("condition")] public string Condition { get; set; } = "";
    [CSVFieldInfo("condition_field")] public int ConditionField { get; set; }
    [CSVFieldInfo("condition_detail")] public int ConditionDetail { get; set; }
    [CSVFieldInfo("target_type")] public string TargetType { get; set; } = "";
    [CSVFieldInfo("target_id")] public int TargetID { get; set; }
    [CSVFieldInfo("event_action")] public string EventAction { get; set; } = "";
    /// <summary>
    /// The client's MapEventData has a property of the same name, which holds a scene when the
    /// event sends the player there.
    /// </summary>
    [CSVFieldInfo("action_field")] public int ActionField { get; set; }
    [CSVFieldInfo("is_repeat")] public int IsRepeat { get; set; }
}

/// <summary>
/// Places one object on one map: RefObjectIndex and RefMapIndex refer to other rows, while
/// FieldObjectIndex is the key of the placement itself. The same object can therefore stand in
/// several places.
/// </summary>
public sealed class FieldObjectData
{
    [CSVFieldInfo("field_object_index", IsPrimaryKey = true)] public int FieldObjectIndex { get; set; }
    [CSVFieldInfo("field_object_type")] public int FieldObjectType { get; set; }
    [CSVFieldInfo("ref_object_index")] public int RefObjectIndex { get; set; }
    [CSVFieldInfo("ref_map_index")] public int RefMapIndex { get; set; }
    [CSVFieldInfo("pos_x")] public float PositionX { get; set; }
    [CSVFieldInfo("pos_y")] public float PositionY { get; set; }
    [CSVFieldInfo("pos_z")] public float PositionZ { get; set; }
    [CSVFieldInfo("ref_path_index")] public int PathIndex { get; set; }
}

/// <summary>
/// The map index is itself the key, so a map has one rectangle. The sides are stored as edges, not
/// as a corner with a width and a height.
/// </summary>
public sealed class FieldRectData
{
    [CSVFieldInfo("ref_map_index", IsPrimaryKey = true)] public int RefMapIndex { get; set; }
    [CSVFieldInfo("left")] public float Left { get; set; }
    [CSVFieldInfo("top")] public float Top { get; set; }
    [CSVFieldInfo("right")] public float Right { get; set; }
    [CSVFieldInfo("bottom")] public float Bottom { get; set; }
}
