using System.Numerics;
using Engine;

/// <summary>A named region of a map: a camp, a hunting ground, a place to conquer.</summary>
[Table(usePostfixName: true, SystemDefine.MAP_AREA_FILENAME_POSTFIX, SystemDefine.MAP_DATA_TABLE_SUBPATH)]
public sealed class AreaData
{
    [CSVFieldInfo("ID", IsPrimaryKey = true)] public int ID { get; set; }
    [CSVFieldInfo("AreaName", Localize = true)] public string AreaName { get; set; } = "";
    [CSVFieldInfo("Position")] public Vector3 Position { get; set; }

    /// <summary>Its trigger below the scene's "AreaColliders". An area without one is never entered.</summary>
    [CSVFieldInfo("ColliderGroupName")] public string ColliderGroupName { get; set; } = "";

    /// <summary>Its place on the path that automatic play follows; 0 for none.</summary>
    [CSVFieldInfo("PathOrder")] public int PathOrder { get; set; }

    /// <summary>The main quest group that switches its exit portal on.</summary>
    [CSVFieldInfo("MainQuestID")] public int MainQuestID { get; set; }
    [CSVFieldInfo("RepeatQuestID")] public int RepeatQuestID { get; set; }

    /// <summary>The map object where players start or return; 0 for none.</summary>
    [CSVFieldInfo("StartPositionID")] public int StartPositionID { get; set; }
    [CSVFieldInfo("Type")] public AreaTypes Type { get; set; }
    [CSVFieldInfo("Realm")] public E_REALM Realm { get; set; }
    [CSVFieldInfo("State")] public AreaStateTypes State { get; set; }
    [CSVFieldInfo("CustomArg")] public string CustomArg { get; set; } = "";

    public SceneObject? m_areaObject;
}
