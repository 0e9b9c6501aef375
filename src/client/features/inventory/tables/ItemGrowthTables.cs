/// <summary>One level of a curve of item experience. Each curve is listed from level 1 upwards.</summary>
[Table("TBL_ITEM_LEVEL")]
public sealed class ItemLevelData
{
    [CSVFieldInfo("grow_type")] public E_ITEM_GROW_TYPE Type { get; set; }
    [CSVFieldInfo("lv")] public int Level { get; set; }
    [CSVFieldInfo("grade")] public int Grade { get; set; }
    [CSVFieldInfo("exp_up")] public int ExpUp { get; set; }
    /// <summary>
    /// The total experience at which this level is complete, and so the total at which the next one
    /// begins.
    /// </summary>
    [CSVFieldInfo("exp_accum")] public int ExpAccum { get; set; }
    [CSVFieldInfo("exp_material")] public int ExpMaterial { get; set; }
}

/// <summary>
/// A grade and a grow type together pick one curve out of the shared list. The methods count along
/// it by position, so its rows must stay in order of level.
/// </summary>
public sealed class ItemLevelDataTable : Singleton<ItemLevelDataTable>, ITable
{
    private List<ItemLevelData> m_List = [];

    public List<ItemLevelData> List { init => m_List = value; }

    public void LoadPool() => m_List = TableHelper.ReadBinary<ItemLevelData>();

    /// <summary>
    /// Null when the curve is unknown or has no such level.
    /// </summary>
    public ItemLevelData? Get(int level, int grade, E_ITEM_GROW_TYPE type) => Curve(grade, type).FirstOrDefault(row => row.Level == level);

    /// <summary>The experience at which each level is complete.</summary>
    public List<int> GetExpAccumList(int grade, E_ITEM_GROW_TYPE type) => [.. Curve(grade, type).Select(row => row.ExpAccum)];

    /// <summary>
    /// Counts the completed levels and adds the one in progress. With totals of 100, 300 and 600,
    /// 99 gives level 1, 100 gives 2 and 600 gives 4, unless maxLv is lower. An unknown curve gives
    /// 1 under the same cap, not 0.
    /// </summary>
    public int GetLevelByAccumExp(long accumExp, int maxLv, int grade, E_ITEM_GROW_TYPE type) =>
        Math.Min(1 + Curve(grade, type).TakeWhile(row => row.ExpAccum <= accumExp).Count(), maxLv);

    /// <summary>As much of the experience as an item of that level can hold.</summary>
    public long GetAccumExp(long accumExp, int level, int grade, E_ITEM_GROW_TYPE type) => Math.Min(accumExp, GetExpAccumList(grade, type).ElementAtOrDefault(level - 1));

    /// <summary>The progress within the present level; 0 of 100 at the end of the curve.</summary>
    public void GetExpCurrentAndMax(long accumExp, int grade, out long curExp, out long maxExp, E_ITEM_GROW_TYPE type)
    {
        var curve = GetExpAccumList(grade, type);
        // The comparison is strict, so a total that just completes a level already belongs to the
        // next one, with no progress in it. The result is -1 once the whole curve is complete.
        var present = curve.FindIndex(complete => complete > accumExp);
        // In the first level the position asked for is -1, for which ElementAtOrDefault gives 0,
        // the right start. With totals of 100 and 300, an experience of 150 has its start at 100
        // and gives 50 of 200.
        var start = curve.ElementAtOrDefault(present - 1);
        (curExp, maxExp) = present < 0 ? (0, 100) : (accumExp - start, curve[present] - start);
    }

    /// <summary>
    /// The cast to a nullable number makes Max return null for an empty curve, where it would
    /// otherwise throw; that null then becomes 0.
    /// </summary>
    public int GetMaxLevelByGrade(int grade, E_ITEM_GROW_TYPE type) => Curve(grade, type).Max(row => (int?)row.Level) ?? 0;

    /// <summary>
    /// Evaluated lazily, so the full list is scanned on each use. The order of the table is kept.
    /// </summary>
    private IEnumerable<ItemLevelData> Curve(int grade, E_ITEM_GROW_TYPE type) => m_List.Where(row => row.Grade == grade && row.Type == type);
}

/// <summary>What feeding one material to an item gives and costs.</summary>
[Table("TBL_ITEM_LEVELUP_COST")]
public sealed class ItemLevelUpCostData
{
    [CSVFieldInfo("material_type")] public MaterialType Material_type { get; set; }
    [CSVFieldInfo("main_grade")] public int Main_grade { get; set; }
    [CSVFieldInfo("material_grade")] public int Material_grade { get; set; }
    [CSVFieldInfo("exp")] public int Exp { get; set; }
    [CSVFieldInfo("coin")] public int Coin { get; set; }
}

public sealed class ItemLevelUpCostDataTable : Singleton<ItemLevelUpCostDataTable>, ITable
{
    private List<ItemLevelUpCostData> m_List = [];

    public List<ItemLevelUpCostData> List { init => m_List = value; }

    public void LoadPool() => m_List = TableHelper.ReadBinary<ItemLevelUpCostData>();

    /// <summary>
    /// The grade of the item being fed comes before that of the material. Both are plain numbers,
    /// so swapping them still compiles, and ItemAttributeCostDataTable.Get takes them the other way
    /// round.
    /// </summary>
    public ItemLevelUpCostData? Get(MaterialType material_type, int main_grade, int material_grade) =>
        m_List.Find(row => row.Material_type == material_type && row.Main_grade == main_grade && row.Material_grade == material_grade);
}

/// <summary>What the material's own level adds to that.</summary>
[Table("TBL_ITEM_LEVELUP_COST_ADD")]
public sealed class ItemLevelUpCostAddData
{
    /// <summary>
    /// A plain number here, while ItemLevelUpCostData holds the enum, so a caller that has the enum
    /// must cast it before calling Get.
    /// </summary>
    [CSVFieldInfo("material_type")] public int MaterialType { get; set; }
    [CSVFieldInfo("material_grade")] public int MaterialGrade { get; set; }
    [CSVFieldInfo("material_lv")] public int MaterialLv { get; set; }
    [CSVFieldInfo("add_exp")] public int AddExp { get; set; }
    [CSVFieldInfo("add_coin")] public int AddCoin { get; set; }
}

public sealed class ItemLevelUpCostAddDataTable : Singleton<ItemLevelUpCostAddDataTable>, ITable
{
    private List<ItemLevelUpCostAddData> m_List = [];

    public List<ItemLevelUpCostAddData> List { init => m_List = value; }

    public void LoadPool() => m_List = TableHelper.ReadBinary<ItemLevelUpCostAddData>();

    /// <summary>
    /// Exact match on all three values. A level without a row gives null, not the bonus of a lower
    /// level.
    /// </summary>
    public ItemLevelUpCostAddData? Get(int materialType, int materialGrade, int materialLv) =>
        m_List.Find(row => row.MaterialType == materialType && row.MaterialGrade == materialGrade && row.MaterialLv == materialLv);
}

/// <summary>The price of an upgrade, an over-level or another step of growth.</summary>
[Table("TBL_ITEM_GROW_COST")]
public sealed class ItemGrowCostData
{
    [CSVFieldInfo("grow_type")] public E_ITEM_GROW_TYPE Type { get; set; }
    [CSVFieldInfo("grade")] public int Grade { get; set; }
    [CSVFieldInfo("lv")] public int Level { get; set; }
    [CSVFieldInfo("coin")] public int Coin { get; set; }
    [CSVFieldInfo("honor")] public int Honor { get; set; }
    /// <summary>
    /// The item to be paid besides coin and honor, in the number that ItemCount gives.
    /// </summary>
    [CSVFieldInfo("ref_item_index", FKPath = typeof(ItemRawData))] public int RefItemIndex { get; set; }
    [CSVFieldInfo("item_cnt")] public int ItemCount { get; set; }
}

public sealed class ItemGrowCostDataTable : Singleton<ItemGrowCostDataTable>, ITable
{
    private List<ItemGrowCostData> m_List = [];

    /// <summary>
    /// Hands out the list itself, not a copy, so a change made by a caller changes what both Get
    /// methods find.
    /// </summary>
    public List<ItemGrowCostData> List { get => m_List; init => m_List = value; }

    public void LoadPool() => m_List = TableHelper.ReadBinary<ItemGrowCostData>();

    /// <summary>
    /// Ignores the level and returns the first matching row in table order. Where a grade has rows
    /// for several levels, use the overload that takes the level.
    /// </summary>
    public ItemGrowCostData? Get(E_ITEM_GROW_TYPE growType, int grade) => m_List.Find(row => row.Type == growType && row.Grade == grade);

    public ItemGrowCostData? Get(E_ITEM_GROW_TYPE growType, int grade, int level) => m_List.Find(row => row.Type == growType && row.Grade == grade && row.Level == level);
}

/// <summary>The tickets that rolling an item's random options anew takes.</summary>
[Table("TBL_CHANGE_RANDOM_OPTION_COST")]
public sealed class ItemChangeRandomOptionCostData
{
    [CSVFieldInfo("type")] public E_ITEM_TYPE Item_type { get; set; }
    [CSVFieldInfo("sub_type")] public E_ITEM_SUB_TYPE Item_SubType { get; set; }
    [CSVFieldInfo("cost_item_index", FKPath = typeof(ItemRawData))] public int CostItemIndex { get; set; }
    [CSVFieldInfo("cost_amount")] public int CostAmount { get; set; }
}

/// <summary>
/// Has no initializer for its rows, so Get returns null until LoadPool has run.
/// </summary>
public sealed class ItemChangeRandomOptionCostDataTable : Singleton<ItemChangeRandomOptionCostDataTable>, ITable
{
    private List<ItemChangeRandomOptionCostData> m_List = [];

    public void LoadPool() => m_List = TableHelper.ReadBinary<ItemChangeRandomOptionCostData>();

    /// <summary>
    /// Type and subtype must both match; a row for the type alone does not stand in for a missing
    /// subtype.
    /// </summary>
    public ItemChangeRandomOptionCostData? Get(E_ITEM_TYPE type, E_ITEM_SUB_TYPE subType) => m_List.Find(row => row.Item_type == type && row.Item_SubType == subType);
}
