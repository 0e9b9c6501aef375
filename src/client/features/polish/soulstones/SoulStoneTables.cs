/// <summary>
/// Holds the rows for soul stone levels, feeding costs and growth prices, and the lookups over
/// them. SoulStoneDataTable keeps one list per row type; a lookup scans its list and returns the
/// first match, or null. The level methods turn a stone's total experience into a level and into
/// progress within that level.
/// </summary>
[Table(SystemDefine.TableFileNames.SoulStoneLevel)]
public sealed class SoulStoneLevelData
{
    [CSVFieldInfo("lv")] public int lv { get; set; }
    [CSVFieldInfo("grade")] public int grade { get; set; }
    /// <summary>
    /// The length of the level. With exp_accum it gives the start: an end of 300 and a length of
    /// 200 mean that the level begins at 100.
    /// </summary>
    [CSVFieldInfo("exp_up")] public int exp_up { get; set; }

    /// <summary>The experience at which the level ends.</summary>
    [CSVFieldInfo("exp_accum")] public int exp_accum { get; set; }
}

/// <summary>What feeding one material to a stone costs and gives.</summary>
[Table(SystemDefine.TableFileNames.SoulStoneLevelUpCost)]
public sealed class SoulStoneLevelUpCostData
{
    [CSVFieldInfo("main_grade")] public int main_grade { get; set; }
    [CSVFieldInfo("material_type")] public MaterialType material_type { get; set; }
    [CSVFieldInfo("material_grade")] public int material_grade { get; set; }
    [CSVFieldInfo("required_coin")] public int required_coin { get; set; }
    [CSVFieldInfo("add_exp")] public int add_exp { get; set; }
}

/// <summary>What the level of a stone that is fed adds to that.</summary>
[Table(SystemDefine.TableFileNames.SoulStoneLevelUpCostExtra)]
public sealed class SoulStoneLevelUpCostExtraData
{
    [CSVFieldInfo("material_grade")] public int material_grade { get; set; }
    [CSVFieldInfo("material_lv")] public int material_lv { get; set; }
    [CSVFieldInfo("required_coin")] public int required_coin { get; set; }
    [CSVFieldInfo("add_exp")] public int add_exp { get; set; }
}

/// <summary>The price of upgrading, carving or detaching a stone of a grade.</summary>
[Table(SystemDefine.TableFileNames.SoulStoneGrowCost)]
public sealed class SoulStoneGrowCostData
{
    /// <summary>Those of upgrades are the sub-types of the stones.</summary>
    public enum Content
    {
        none = 0,
        /// <summary>
        /// UpgradeCost casts item sub-types straight to these numbers, so they cannot be renumbered
        /// on their own.
        /// </summary>
        upgrade_attack = 81,
        upgrade_defense = 82,
        upgrade_special = 83,
        craft = 84,
        detach = 85,
    }

    [CSVFieldInfo("type")] public Content type { get; set; }
    [CSVFieldInfo("grade")] public int grade { get; set; }
    [CSVFieldInfo("ref_item_index")] public int ref_item_index { get; set; }

    /// <summary>The copies for an upgrade, or the dust for carving.</summary>
    [CSVFieldInfo("required_item_cnt")] public int required_item_cnt { get; set; }
    [CSVFieldInfo("required_coin")] public int required_coin { get; set; }
    /// <summary>
    /// The item whose stock the carving panel counts and offers as dust.
    /// </summary>
    [CSVFieldInfo("required_item_index", FKPath = typeof(ItemRawData))] public int required_item_index { get; set; }
}

/// <summary>The tables of soul stones, each read when it is first needed. The server fills one of its own.</summary>
[LoadedOnDemand]
public sealed class SoulStoneDataTable : Singleton<SoulStoneDataTable>, ITable
{
    /// <summary>
    /// Read from the binary on first use, unless a list has been assigned before; then that list is
    /// used and nothing is read. The other three lists work alike.
    /// </summary>
    public List<SoulStoneLevelData> m_table_level { private get => field ??= TableHelper.ReadBinary<SoulStoneLevelData>(); set; }
    public List<SoulStoneLevelUpCostData> m_table_levelup_cost { private get => field ??= TableHelper.ReadBinary<SoulStoneLevelUpCostData>(); set; }
    public List<SoulStoneLevelUpCostExtraData> m_table_levelup_cost_extra { private get => field ??= TableHelper.ReadBinary<SoulStoneLevelUpCostExtraData>(); set; }
    public List<SoulStoneGrowCostData> m_table_grow { private get => field ??= TableHelper.ReadBinary<SoulStoneGrowCostData>(); set; }

    /// <summary>
    /// Replaces the four lists with freshly read ones, including lists that were assigned from
    /// outside.
    /// </summary>
    public void LoadPool()
    {
        m_table_level = TableHelper.ReadBinary<SoulStoneLevelData>();
        m_table_levelup_cost = TableHelper.ReadBinary<SoulStoneLevelUpCostData>();
        m_table_levelup_cost_extra = TableHelper.ReadBinary<SoulStoneLevelUpCostExtraData>();
        m_table_grow = TableHelper.ReadBinary<SoulStoneGrowCostData>();
    }

    public SoulStoneLevelData? GetLevelData(int grade, int level) => m_table_level.Find(row => row.grade == grade && row.lv == level);

    public SoulStoneLevelUpCostData? GetLevelUpCostData(int main_grade, MaterialType material_type, int material_grade) =>
        m_table_levelup_cost.Find(row => row.main_grade == main_grade && row.material_type == material_type && row.material_grade == material_grade);

    public SoulStoneLevelUpCostExtraData? GetLevelUpExtraCostData(int material_grade, int material_level) =>
        m_table_levelup_cost_extra.Find(row => row.material_grade == material_grade && row.material_lv == material_level);

    public SoulStoneGrowCostData? GetGrowCostData(SoulStoneGrowCostData.Content type, int grade) => m_table_grow.Find(row => row.type == type && row.grade == grade);

    /// <summary>
    /// The lowest level whose end lies above the experience, capped at maxLevel. With ends of 100,
    /// 300 and 600, an experience of 150 gives level 2. Exactly 100 also gives 2, since a level is
    /// over once its end is reached. At 700 no row is left, and the appended maxLevel is the
    /// answer.
    /// </summary>
    public int GetLevelByAccumExp(long accumExp, int maxLevel, int main_grade) =>
        m_table_level.Where(row => row.grade == main_grade && row.exp_accum > accumExp).Select(static row => row.lv).Append(maxLevel).Min();

    /// <summary>As much of the experience as a stone of that level can hold.</summary>
    public long GetAccumExp(long accumExp, int expectLevel, int main_grade) => Math.Min(GetLevelData(main_grade, expectLevel)?.exp_accum ?? 0, accumExp);

    /// <summary>
    /// Progress inside the current level. For level 2, ending at 300 with a length of 200, an
    /// experience of 150 becomes 50 of 200. Level 1 counts from 0. At the top level the surplus is
    /// cut to the level's length, so the bar stops at full. Without a row it reports 0 of 100.
    /// </summary>
    public void GetExpCurrentAndMax(long accumExp, int grade, out long curExp, out long maxExp) =>
        (curExp, maxExp) = GetLevelData(grade, GetLevelByAccumExp(accumExp, ItemDataTable.SoulStoneMaxLevel, grade)) is { } row
            ? (Math.Min(row.exp_up, accumExp - (row.lv > 1 ? row.exp_accum - row.exp_up : 0)), row.exp_up)
            : (0, 100);
}
