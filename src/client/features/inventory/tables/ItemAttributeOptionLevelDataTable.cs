/// <summary>A level of an item's attribute, and what the item must be to grow past it. Each group is listed from level 1 upwards.</summary>
[Table("TBL_ITEM_ATTRIBUTE_OPTION_LEVEL")]
public sealed class ItemAttributeOptionLevelData
{
    [CSVFieldInfo("item_attribute_option_level_index", IsPrimaryKey = true)] public int AttributeOptionLevelIndex { get; set; }
    [CSVFieldInfo("attribute_option_group_id")] public int AttributeOptionGroup_ID { get; set; }
    [CSVFieldInfo("attribute_option_level")] public int AttributeOptionLevel { get; set; }
    /// <summary>
    /// The item level needed to leave this attribute level, not to reach it: with 20 here on level
    /// 3, GetMaxAttributeLevel lets an item of level 10 reach 3 but go no further.
    /// </summary>
    [CSVFieldInfo("grow_condition_item_level")] public int RequiredItemLevel { get; set; }
    [CSVFieldInfo("grow_condition_item_grade")] public ItemGrades RequiredItemGrade { get; set; }
    [CSVFieldInfo("level_up_attribute_exp")] public int LevelUpAttributeExp { get; set; }
    /// <summary>
    /// The total experience at which this level is complete. Subtracting LevelUpAttributeExp gives
    /// the total at which it begins.
    /// </summary>
    [CSVFieldInfo("accum_attribute_exp")] public int AccumAttributeExp { get; set; }

    public bool IsMetBy(int itemLevel, ItemGrades itemGrade) => RequiredItemLevel <= itemLevel && RequiredItemGrade <= itemGrade;
}

public sealed class ItemAttributeOptionLevelDataTable : Singleton<ItemAttributeOptionLevelDataTable>, ITable
{
    /// <summary>
    /// Keyed by group id. The order within a list matters, since several methods step by position
    /// and LevelAt turns the position back into a level.
    /// </summary>
    private Dictionary<int, List<ItemAttributeOptionLevelData>> m_Dictionary = [];

    public List<ItemAttributeOptionLevelData> List { init => m_Dictionary = ByGroup(value); }

    public void LoadPool() => m_Dictionary = ByGroup(TableHelper.ReadBinary<ItemAttributeOptionLevelData>());

    /// <summary>
    /// The huge position is cut down to the last row by LevelAt, so this is the level of the last
    /// row listed.
    /// </summary>
    public int GetMaxLevel(int optionGroupID) => LevelAt(optionGroupID, int.MaxValue);

    public bool IsMaxLevel(int optionGroupID, int attributeLevel) => attributeLevel == GetMaxLevel(optionGroupID);

    public ItemAttributeOptionLevelData? GetLevelData(int optionGroupID, int level) => Rows(optionGroupID).Find(row => row.AttributeOptionLevel == level);

    /// <summary>
    /// The present level is the first one not yet complete. With totals of 100, 300 and 600, 99
    /// gives level 1, 100 gives 2, and 600 finds no row and so gives maxLevel. A group without rows
    /// gives 0.
    /// </summary>
    public int GetLevelByAccumExp(int optionGroupID, long accumExp, int maxLevel) => Rows(optionGroupID) is { Count: > 0 } rows
        ? Math.Min(rows.Find(row => row.AccumAttributeExp > accumExp)?.AttributeOptionLevel ?? int.MaxValue, maxLevel)
        : 0;

    /// <summary>
    /// With steps of 100, 200 and 300, a total of 150 is in level 2, which begins at 300 - 200 =
    /// 100, so the result is 50 of 200. From 600 on, the last level shows 300 of 300, because the
    /// progress is cut to the step.
    /// </summary>
    public void GetExpCurrentAndMax(int optionGroupID, long accumExp, out long curExp, out long maxExp)
    {
        (curExp, maxExp) = (0, 0);
        if (GetLevelData(optionGroupID, GetLevelByAccumExp(optionGroupID, accumExp, GetMaxLevel(optionGroupID))) is not { } row)
            return;

        var start = row.AttributeOptionLevel > 1 ? row.AccumAttributeExp - row.LevelUpAttributeExp : 0;
        (curExp, maxExp) = (Math.Min(row.LevelUpAttributeExp, accumExp - start), row.LevelUpAttributeExp);
    }

    /// <summary>The highest level that such an item may grow to.</summary>
    public int GetUpgradeLevel(int optionGroupID, int mainItemLevel, ItemGrades itemGrade) => LevelAt(optionGroupID, LastMet(optionGroupID, mainItemLevel, itemGrade) + 1);

    /// <summary>
    /// The level of the last row whose conditions the item meets. GetUpgradeLevel takes the row
    /// after it: if only level 1 is met, this gives 1 and that gives 2.
    /// </summary>
    public int GetPrevAttribuateLevel(int optionGroupID, int itemLevel, ItemGrades itemGrade) => LevelAt(optionGroupID, LastMet(optionGroupID, itemLevel, itemGrade));

    public bool IsUpgradeMaxLevel(int attributeLevel, int itemLevel, ItemGrades itemGrade, int optionGroupID) => attributeLevel >= GetUpgradeLevel(optionGroupID, itemLevel, itemGrade);

    /// <summary>As much of the experience as such an item can hold.</summary>
    public long GetAccumExp(int optionGroupID, long accumExp, int expectLevel, int itemLevel, ItemGrades itemGrade)
    {
        // A level at or past the ceiling is swapped for the last one whose conditions are met, so
        // the experience stops where that level is complete. With totals of 100 and 300 and only
        // level 1 met, 250 is cut to 100.
        if (IsUpgradeMaxLevel(expectLevel, itemLevel, itemGrade, optionGroupID))
            expectLevel = GetPrevAttribuateLevel(optionGroupID, itemLevel, itemGrade);
        return Math.Min(GetLevelData(optionGroupID, expectLevel)?.AccumAttributeExp ?? 0, accumExp);
    }

    public int GetGradeMaxLevel(ItemGrades mainItemGrade, int optionGroupID)
    {
        var highest = 1;
        foreach (var row in Rows(optionGroupID))
        {
            // The grade is a condition for growing past the row, so the row's own level can still
            // be reached. With levels 1 and 2 open to the grade and level 3 asking for a higher
            // one, the answer is 2 + 1 = 3.
            if (row.RequiredItemGrade > mainItemGrade)
                return highest + 1;
            highest = Math.Max(highest, row.AttributeOptionLevel);
        }
        return highest;
    }

    /// <summary>The next item level that lets the attribute grow on; 1 when there is none.</summary>
    public int GetUpgradeNextLevel(int mainItemLevel, ItemGrades mainItemGrade, int optionGroupID) =>
        Rows(optionGroupID).Find(row => row.RequiredItemLevel > mainItemLevel && row.RequiredItemGrade >= mainItemGrade)?.RequiredItemLevel ?? 1;

    /// <summary>The attribute level that the next such item level opens.</summary>
    public int GetRequiredAttributeLevel(int mainItemLevel, int optionGroupID)
    {
        var rows = Rows(optionGroupID);
        var target = rows.Find(row => row.RequiredItemLevel > mainItemLevel)?.RequiredItemLevel ?? 0;
        // Several rows may share the next item level, so the last of them counts, and the level
        // after it is what opens. With required levels of 10, 20, 20 and 30, an item at level 10
        // gets attribute level 4.
        return LevelAt(optionGroupID, Math.Max(rows.FindLastIndex(row => row.RequiredItemLevel == target), 0) + 1);
    }

    /// <summary>
    /// Stops at the first row that is not met, while LastMet searches from the end of the list.
    /// </summary>
    public int GetMaxAttributeLevel(int mainItemLevel, ItemGrades mainItemGrade, int optionGroupID) =>
        Rows(optionGroupID).Find(row => !row.IsMetBy(mainItemLevel, mainItemGrade))?.AttributeOptionLevel ?? GetMaxLevel(optionGroupID);

    /// <summary>
    /// An unknown level gives null on the right, and a comparison with null is false.
    /// </summary>
    public bool IsMaxLevelByGrade(int optionGroupID, int attributeLevel, int itemMaxLevelByGrade) => itemMaxLevelByGrade < GetLevelData(optionGroupID, attributeLevel)?.RequiredItemLevel;

    /// <summary>
    /// Grouping keeps the table's order within a group and sorts nothing, so the table itself must
    /// list levels upwards.
    /// </summary>
    private static Dictionary<int, List<ItemAttributeOptionLevelData>> ByGroup(List<ItemAttributeOptionLevelData> rows) =>
        rows.GroupBy(row => row.AttributeOptionGroup_ID).ToDictionary(group => group.Key, group => group.ToList());

    private List<ItemAttributeOptionLevelData> Rows(int group) => m_Dictionary.GetValueOrDefault(group) ?? [];

    /// <summary>
    /// A position in the list, not a level. When no row is met, the -1 is raised to 0, the first
    /// row.
    /// </summary>
    private int LastMet(int group, int itemLevel, ItemGrades itemGrade) => Math.Max(Rows(group).FindLastIndex(row => row.IsMetBy(itemLevel, itemGrade)), 0);

    /// <summary>The last level for a position beyond the end; 0 for an unknown group.</summary>
    private int LevelAt(int group, int position) => Rows(group) is { Count: > 0 } rows ? rows[Math.Min(position, rows.Count - 1)].AttributeOptionLevel : 0;
}
