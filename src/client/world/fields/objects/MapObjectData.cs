/*
 * Describes one row of a map's object table: what stands where, and how it is turned, scaled and
 * moves when idle. The columns come from the table, whereas MapObject and isPreview are state of
 * the running game. A row outlives the object made from it, so after DestroyMapObject another can
 * be created for the same row.
 */
using System.Numerics;
using Engine;

/// <summary>A thing or a named position on a map.</summary>
[Table(usePostfixName: true, SystemDefine.MAP_OBJECT_FILENAME_POSTFIX, SystemDefine.MAP_DATA_TABLE_SUBPATH)]
public sealed class MapObjectData
{
    public const int NoZone = -1;

    [CSVFieldInfo("ID", IsPrimaryKey = true)] public int ID { get; set; }
    [CSVFieldInfo("Active")] public bool Active { get; set; }
    [CSVFieldInfo("ObjectType")] public DataType MapObjectType { get; set; }
    /// <summary>
    /// What it refers to depends on the kind of row: the monster index for a field boss, the event
    /// object's id for an event object. It is not the row's own key, which is ID.
    /// </summary>
    [CSVFieldInfo("ObjectID")] public int ObjectID { get; set; }
    [CSVFieldInfo("ObjectName", Localize = true)] public string ObjectName { get; set; } = "";
    [CSVFieldInfo("ZoneID")] public int ZoneID { get; set; } = NoZone;
    [CSVFieldInfo("Position")] public Vector3 Position { get; set; }
    [CSVFieldInfo("Scale")] public Vector3 Scale { get; set; } = Vector3.One;
    [CSVFieldInfo("Angle")] public Vector3 Angle { get; set; }
    [CSVFieldInfo("IdleMoveRange")] public float IdleMoveRange { get; set; }
    [CSVFieldInfo("ObjOrder")] public int ObjOrder { get; set; }
    [CSVFieldInfo("PathID")] public int PathID { get; set; }
    [CSVFieldInfo("IdleMoveStop")] public float IdleMoveStop { get; set; }

    /// <summary>What was created for this row, while it exists.</summary>
    public SceneObject? MapObject { get; set; }

    /// <summary>The monster is shown as soon as it is created, without waiting for the server.</summary>
    public bool isPreview;

    /// <summary>
    /// The reference is cleared even if the object is already gone, and a second call finds nothing
    /// to destroy.
    /// </summary>
    public void DestroyMapObject()
    {
        if (MapObject.Exists())
            MapObject.Destroy();
        MapObject = null;
    }

    public enum DataType
    {
        None = 0,
        Monster = 1,
        StartPos = 2,
        EventObject = 3,
        BossBattlePos = 4,
        EnemyBotPos = 5,
        PlayerBotPos = 6,
        RaidBossSpawnPos = 7,
        NPC = 8,
        PartySpawnPos = 9,
        RoamingPos = 10,
        InfiltrationPos = 11,
        Harvest = 12,
        FieldBossWarpPos = 13,
        DeathMatchESpawnPos = 14,
        DeathMatchASpawnPos = 15,
        EscortBotStartPos = 16,
        EscortBotEndPos = 17,
        FollowBotStartPos = 18,
        PartySpawnPos_A = 19,
        PartySpawnPos_E = 20,
        ControllableObject = 21,
        InteractableObject = 22,
        /// <summary>
        /// One more than the last kind, 22. A new kind takes 23 and moves this up to 24.
        /// </summary>
        TypeCount = 23,
    }
}
