/// <summary>
/// Describes the kinds of harvest, one HarvestData per table row, and HarvestDataTable finds a row
/// by its Index, reading the table when a row is first asked for.
/// </summary>
[Table("TBL_HARVEST")]
public sealed class HarvestData
{
    [CSVFieldInfo("Index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("Name", Localize = true)] public string Name { get; set; } = "";
    /// <summary>
    /// Appended to HarvestManager's prefab folder, and also the key under which spare bodies are
    /// pooled.
    /// </summary>
    [CSVFieldInfo("PrefabFileName")] public string PrefabFileName { get; set; } = "";
    [CSVFieldInfo("RefSkillIndex", FKPath = typeof(Skill))] public int RefSkillIndex { get; set; }

    /// <summary>Seconds.</summary>
    [CSVFieldInfo("GatherTime")] public int GatherTime { get; set; }

    /// <summary>Seconds from the end of one gathering until the next may begin.</summary>
    [CSVFieldInfo("TermTime")] public int TermTime { get; set; }

    // Only the server reads these.
    [CSVFieldInfo("RespawnTime")] public int RespawnTime { get; set; }
    [CSVFieldInfo("RewardType")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("RewardRefIndex")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("RewardAmount")] public int RewardAmount { get; set; }
}

[LoadedOnDemand]
public sealed class HarvestDataTable : Singleton<HarvestDataTable>
{
    /// <summary>
    /// Null until the first read.
    /// </summary>
    private Dictionary<int, HarvestData>? m_Items;

    public List<HarvestData> GetAll()
    {
        // Reads the table again on each call and replaces the lookup with it.
        TableHelper.ReadBinary(out List<HarvestData> rows, out m_Items);
        return rows;
    }

    public HarvestData? GetItemFromPool(int index)
    {
        // The first lookup loads the table; an unknown index gives null.
        if (m_Items is null)
            GetAll();
        return m_Items!.GetValueOrDefault(index);
    }
}
