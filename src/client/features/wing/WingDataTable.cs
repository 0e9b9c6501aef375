/// <summary>What a character needs to fly an air route.</summary>
[Table("TBL_WING_LIMIT")]
public sealed class WingLimitData
{
    [CSVFieldInfo("map_index")] public int map_index { get; set; }

    /// <summary>The volume in which the route starts.</summary>
    [CSVFieldInfo("volume_index")] public int volume_index { get; set; }
    [CSVFieldInfo("limit_lv")] public int limit_lv { get; set; }
    [CSVFieldInfo("limit_quest_group_Hollin")] public int limit_quest_group_Hollin { get; set; }
    [CSVFieldInfo("limit_quest_group_Tarsk")] public int limit_quest_group_Tarsk { get; set; }
    [CSVFieldInfo("limit_wing_lv")] public int limit_wing_lv { get; set; }

    /// <summary>The quest that must be complete; 0 for none.</summary>
    public int GetQuestLimit(E_REALM realm) => realm switch
    {
        E_REALM.TARSK => limit_quest_group_Tarsk,
        E_REALM.HOLLIN => limit_quest_group_Hollin,
        _ => 0,
    };
}

/// <summary>It is read on first use.</summary>
[LoadedOnDemand]
public sealed class WingDataTable : Singleton<WingDataTable>
{
    private List<WingLimitData>? m_wing_limit;

    private List<WingLimitData> Limits => m_wing_limit ??= TableHelper.ReadBinary<WingLimitData>();

    public List<WingLimitData> GetWingLimitDatas(int mapindex) => Limits.FindAll(row => row.map_index == mapindex);

    public WingLimitData? GetWingLimitData(int mapindex, int object_index) => Limits.Find(row => row.map_index == mapindex && row.volume_index == object_index);
}
