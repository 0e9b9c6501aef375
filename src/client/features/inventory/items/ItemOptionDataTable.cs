/// <summary>A stat that items raise, with its range on each grade of item.</summary>
[Table("TBL_ITEM_OPTION")]
public sealed class ItemOptionData
{
    /// <summary>The level at which the options of equipment reach the top of their range.</summary>
    public const int EquipmentMaxLevel = 30;

    [CSVFieldInfo("option_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("ref_status_index")] public int StatusIndex { get; set; }
    /// <summary>
    /// GetMinMaxByGrade and GetRoughValue do not read this; they take the item's grade as an
    /// argument.
    /// </summary>
    [CSVFieldInfo("grade")] public int Grade { get; set; }
    /// <summary>
    /// Seven pairs of columns follow, one pair for each item grade from 1 to 7.
    /// </summary>
    [CSVFieldInfo("value_min_1")] public int ValueMin1 { get; set; }
    [CSVFieldInfo("value_max_1")] public int ValueMax1 { get; set; }
    [CSVFieldInfo("value_min_2")] public int ValueMin2 { get; set; }
    [CSVFieldInfo("value_max_2")] public int ValueMax2 { get; set; }
    [CSVFieldInfo("value_min_3")] public int ValueMin3 { get; set; }
    [CSVFieldInfo("value_max_3")] public int ValueMax3 { get; set; }
    [CSVFieldInfo("value_min_4")] public int ValueMin4 { get; set; }
    [CSVFieldInfo("value_max_4")] public int ValueMax4 { get; set; }
    [CSVFieldInfo("value_min_5")] public int ValueMin5 { get; set; }
    [CSVFieldInfo("value_max_5")] public int ValueMax5 { get; set; }
    [CSVFieldInfo("value_min_6")] public int ValueMin6 { get; set; }
    [CSVFieldInfo("value_max_6")] public int ValueMax6 { get; set; }
    [CSVFieldInfo("value_min_7")] public int ValueMin7 { get; set; }
    [CSVFieldInfo("value_max_7")] public int ValueMax7 { get; set; }

    /// <summary>
    /// Grades count from 1 but Pick counts from 0, so grade 3 passes 2 and gets ValueMin3 and
    /// ValueMax3. Grade 0 or 8 throws.
    /// </summary>
    public void GetMinMaxByGrade(int grade, out float min, out float max)
    {
        if (grade is < 1 or > 7)
            throw new InvalidDataException($"not defined grade : {grade}");

        min = NumberedColumns.Pick(grade - 1, ValueMin1, ValueMin2, ValueMin3, ValueMin4, ValueMin5, ValueMin6, ValueMin7);
        max = NumberedColumns.Pick(grade - 1, ValueMax1, ValueMax2, ValueMax3, ValueMax4, ValueMax5, ValueMax6, ValueMax7);
    }

    /// <summary>The raw amount on an item, which grows evenly from level 1 to <paramref name="maxLevel"/>.</summary>
    public float GetRoughValue(int itemGrade, int itemLevel, float maxLevel = EquipmentMaxLevel)
    {
        GetMinMaxByGrade(itemGrade, out var min, out var max);
        // There are maxLevel - 1 steps between the ends, so maxLevel must be above 1. With a range
        // of 10 to 68 and 30 levels, a step is 58 / 29 = 2: level 1 gives 10, level 16 gives 40
        // and level 30 gives 68. Nothing is clamped, so level 31 gives 70.
        return min + (max - min) / (maxLevel - 1) * (itemLevel - 1);
    }
}

public sealed class ItemOptionDataTable : Singleton<ItemOptionDataTable>, ITable
{
    /// <summary>
    /// Starts empty, so a lookup before LoadPool finds nothing instead of failing.
    /// </summary>
    private Dictionary<int, ItemOptionData> m_Dictionary = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_Dictionary);

    /// <summary>
    /// Null for an index without a row, so callers must check before they ask for a range.
    /// </summary>
    public ItemOptionData? GetItemFromPool(int index) => m_Dictionary.GetValueOrDefault(index);
}
