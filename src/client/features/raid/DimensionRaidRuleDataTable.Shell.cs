public partial class DimensionRaidRuleDataTable : Singleton<DimensionRaidRuleDataTable>, ITable
{
    /// <summary>
    /// Returns at once and loads no rows.
    /// </summary>
    public void LoadPool() { }

    /// <summary>
    /// Null for every index, so callers need a path without a rule.
    /// </summary>
    public DimensionRaidRuleData? Get(int index) => null;

    /// <summary>
    /// Null here too, whichever map is asked for.
    /// </summary>
    public DimensionRaidRuleData? GetByMapIndex(int mapIndex) => null;
}

public partial class DimensionRaidRuleData
{
    public string StageName => "";

    public int MapIndex { get; set; }

    public int RequireStageGroupIndex { get; set; }

    public int RequireStageIndex { get; set; }
}
