/// <summary>A stat that items raise, with its range on each grade of item.</summary>
[Table("TBL_ITEM_OPTION")]
public sealed class ItemOptionData
{
    /// <summary>The level at which the options of equipment reach the top of their range.</summary>
    public const int EquipmentMaxLevel = 30;

    [CSVFieldInfo("option_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("ref_status_index")] public int StatusIndex { get; set; }
    [CSVFieldInfo("grade")] public int Grade { get; set; }
    /// <summary>
    /// The columns come in pairs, one for each item grade from 1 to 7. A new grade needs a new pair
    /// here and also a change to the check and both lists in GetMinMaxByGrade.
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

    public void GetMinMaxByGrade(int grade, out float min, out float max)
    {
        // Stops a bad grade before it becomes a column position. GetRoughValue does not catch
        // this, so it fails for the same grades.
        if (grade is < 1 or > 7)
            throw new InvalidDataException($"not defined grade : {grade}");

        // Grades count from 1 and Pick's positions from 0, so grade 3 reads ValueMin3 at position
        // 2. The arguments must stay in order of grade.
        min = NumberedColumns.Pick(grade - 1, ValueMin1, ValueMin2, ValueMin3, ValueMin4, ValueMin5, ValueMin6, ValueMin7);
        max = NumberedColumns.Pick(grade - 1, ValueMax1, ValueMax2, ValueMax3, ValueMax4, ValueMax5, ValueMax6, ValueMax7);
    }

    /// <summary>The raw amount on an item, which grows evenly from the level at which the option opens to <paramref name="maxLevel"/>.</summary>
    /// <param name="overLevelFactor">What the levels beyond that add besides, as a share of the usual step.</param>
    public float GetRoughValue(int itemGrade, int itemLevel, float maxLevel = EquipmentMaxLevel, int openLevel = 1, float overLevelFactor = 0)
    {
        GetMinMaxByGrade(itemGrade, out var min, out var max);
        // The gain for one level. It is 0 when the option opens at or after maxLevel, which avoids
        // dividing by zero or by a negative span; the result is then the minimum at any item
        // level.
        var step = maxLevel > openLevel ? (max - min) / (maxLevel - openLevel) : 0;
        // With a range of 100 to 390 over levels 1 to 30, the step is 10, so level 30 gives 390.
        // Level 32 with a factor of 0.5 gives 100 + 310 + 10 = 420. The even growth does not stop
        // at maxLevel, and the last term comes on top of it. A negative factor counts as 0.
        return min + step * (itemLevel - openLevel) + step * Math.Max(overLevelFactor, 0) * (itemLevel - (int)maxLevel);
    }
}

public sealed class ItemOptionDataTable : Singleton<ItemOptionDataTable>, ITable
{
    private Dictionary<int, ItemOptionData> m_Dictionary = [];

    /// <summary>
    /// A repeated index makes ToDictionary throw, so the rows handed in must have distinct ones.
    /// </summary>
    public IEnumerable<ItemOptionData> List { init => m_Dictionary = value.ToDictionary(row => row.Index); }

    public void LoadPool() => TableHelper.ReadBinary(out m_Dictionary);

    /// <summary>
    /// Null for an unknown index.
    /// </summary>
    public ItemOptionData? GetItemFromPool(int index) => m_Dictionary.GetValueOrDefault(index);
}

/// <summary>One of the options that a random group can roll.</summary>
[Table("TBL_ITEM_OPTION_RANDOM")]
public sealed class ItemOptionRandomData
{
    /// <summary>
    /// The id of the group, which its rows share, and not a key for a single row.
    /// </summary>
    [CSVFieldInfo("option_random_index")] public int option_random_index { get; set; }
    [CSVFieldInfo("ref_option_index", FKPath = typeof(ItemOptionData))] public int option_index { get; set; }
    [CSVFieldInfo("change_rate")] public int ChangeRate { get; set; }
}

public sealed class ItemOptionRandomDataTable : Singleton<ItemOptionRandomDataTable>, ITable
{
    private List<ItemOptionRandomData> m_List = [];

    public List<ItemOptionRandomData> List { init => m_List = value; }

    public void LoadPool() => m_List = TableHelper.ReadBinary<ItemOptionRandomData>();

    /// <summary>Appends the group's rows to the list.</summary>
    public List<ItemOptionRandomData> Get(int option_random_index, List<ItemOptionRandomData>? outputList = null)
    {
        (outputList ??= []).AddRange(m_List.Where(row => row.option_random_index == option_random_index));
        // The caller's own list when one was passed, with its earlier rows still at the front.
        // Clear it before reuse unless several groups are to be gathered. An unknown group adds
        // nothing.
        return outputList;
    }

    /// <summary>The first group that has the option; 0 for none.</summary>
    public int GetOptionRandomIndex(int option_index) => m_List.Find(row => row.option_index == option_index)?.option_random_index ?? 0;
}

/// <summary>Random options that an item gains at a level.</summary>
[Table("TBL_ITEM_OPTION_OPEN")]
public sealed class ItemOptionOpenData
{
    [CSVFieldInfo("unique_index")] public int UniqueIndex { get; set; }
    [CSVFieldInfo("ref_item_index", FKPath = typeof(ItemRawData))] public int itemIndex { get; set; }
    /// <summary>
    /// The item level at which the groups in this row open. GetOptionOpenLevel hands it on, and
    /// GetRoughValue can take it as the level where growth starts.
    /// </summary>
    [CSVFieldInfo("open_level")] public int openLevel { get; set; }
    [CSVFieldInfo("ref_option_random_index1")] public int optionRandomIndex1 { get; set; }
    [CSVFieldInfo("ref_option_random_index2")] public int optionRandomIndex2 { get; set; }
    [CSVFieldInfo("ref_option_random_index3")] public int optionRandomIndex3 { get; set; }
    [CSVFieldInfo("ref_option_random_index4")] public int optionRandomIndex4 { get; set; }
    [CSVFieldInfo("text", Localize = true)] public string limitLevelText { get; set; } = "";

    /// <summary>
    /// Builds a new array on each call, so writing to it does not change the row.
    /// </summary>
    public int[] Groups => [optionRandomIndex1, optionRandomIndex2, optionRandomIndex3, optionRandomIndex4];

    public bool Opens(int group) => Groups.Contains(group);
}

[LoadedOnDemand]
public sealed class ItemOptionOpenDataTable : Singleton<ItemOptionOpenDataTable>, ITable
{
    /// <summary>
    /// Null until the table is first needed or LoadPool runs.
    /// </summary>
    private List<ItemOptionOpenData>? m_item_option_open;

    /// <summary>
    /// Only this class can read it, and the first read loads the table. Rows set by an initializer
    /// fill the field, so the table is then not read unless LoadPool is called.
    /// </summary>
    public List<ItemOptionOpenData> Rows { private get => m_item_option_open ??= TableHelper.ReadBinary<ItemOptionOpenData>(); init => m_item_option_open = value; }

    public void LoadPool() => m_item_option_open = TableHelper.ReadBinary<ItemOptionOpenData>();

    /// <summary>
    /// A new list, lowest level first; rows of the same level keep the table's order. Empty for an
    /// item without rows.
    /// </summary>
    public List<ItemOptionOpenData> GetItemOpetionOpenList(int itemindex) => [.. Rows.Where(row => row.itemIndex == itemindex).OrderBy(row => row.openLevel)];

    /// <summary>
    /// The list is sorted, so the first match is the lowest level that opens the group. With no
    /// match the answer is 1, the same as the default openLevel of GetRoughValue.
    /// </summary>
    public int GetOptionOpenLevel(int itemindex, int randomindex) => GetItemOpetionOpenList(itemindex).Find(row => row.Opens(randomindex))?.openLevel ?? 1;
}

/// <summary>An option that grows with its wearer's level.</summary>
[Table("TBL_ITEM_OPTION_CHARACTER")]
public sealed class ItemOptionCharacterData
{
    [CSVFieldInfo("item_index", FKPath = typeof(ItemRawData))] public int item_index { get; set; }
    [CSVFieldInfo("option", FKPath = typeof(ItemOptionData))] public int option_index { get; set; }
    /// <summary>
    /// The gain for a whole level_section of wearer levels; GetAmount also counts parts of a
    /// section.
    /// </summary>
    [CSVFieldInfo("increase_value")] public int increase_value { get; set; }
    [CSVFieldInfo("level_section")] public int level_section { get; set; }

    /// <summary>In display units. Flat stats are written in those already.</summary>
    public float GetAmount(StatusData stat, int wearerLevel)
    {
        // The cast comes before the division so that part of a section counts. At level 45, with
        // sections of 10 and a gain of 20, the amount is 4.5 * 20 = 90, where whole numbers would
        // give 80. A section of 0 or less gives 0 and avoids dividing by zero.
        var amount = level_section > 0 ? (float)wearerLevel / level_section * increase_value : 0;
        // Only percent stats are held in rough units here, so only they are converted; converting
        // a flat stat too would scale it wrongly.
        return stat.IsPercent ? stat.FromRough(amount) : amount;
    }
}

[LoadedOnDemand]
public sealed class ItemOptionCharacterDataTable : Singleton<ItemOptionCharacterDataTable>, ITable
{
    private List<ItemOptionCharacterData>? m_option_character;

    public List<ItemOptionCharacterData> Rows { private get => m_option_character ??= TableHelper.ReadBinary<ItemOptionCharacterData>(); init => m_option_character = value; }

    public void LoadPool() => m_option_character = TableHelper.ReadBinary<ItemOptionCharacterData>();

    /// <summary>
    /// Both the item and the option must match, so the same option can grow at another pace on
    /// another item. Null when the pair has no row.
    /// </summary>
    public ItemOptionCharacterData? GetOptionCharacterData(int item_index, int option_index) =>
        Rows.Find(row => row.item_index == item_index && row.option_index == option_index);
}

/// <summary>How much faster each of an item's options grows beyond the usual highest level.</summary>
[Table("TBL_ITEM_OVER_LEVEL_FACTOR")]
public sealed class ItemOverLevelFactorData
{
    [CSVFieldInfo("item_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("text_name", Localize = true)] public string ItemName { get; set; } = "";
    [CSVFieldInfo("text_desc", Localize = true)] public string ItemDesc { get; set; } = "";
    [CSVFieldInfo("is_active")] public int IsActive { get; set; }
    /// <summary>
    /// Holds a multiplier of the usual step, not an index as the name suggests. The number at the
    /// end is the option's position on the item, counted from 1.
    /// </summary>
    [CSVFieldInfo("ref_option_index_1")] public float RefOptionIndex1 { get; set; }
    [CSVFieldInfo("ref_option_index_2")] public float RefOptionIndex2 { get; set; }
    [CSVFieldInfo("ref_option_index_3")] public float RefOptionIndex3 { get; set; }
    [CSVFieldInfo("ref_option_index_4")] public float RefOptionIndex4 { get; set; }
    [CSVFieldInfo("ref_option_index_5")] public float RefOptionIndex5 { get; set; }
    [CSVFieldInfo("ref_option_index_6")] public float RefOptionIndex6 { get; set; }
    /// <summary>
    /// The same multipliers for the item's random options, which have their own six positions.
    /// </summary>
    [CSVFieldInfo("ref_option_random_index_1")] public float RefOptionRandomIndex1 { get; set; }
    [CSVFieldInfo("ref_option_random_index_2")] public float RefOptionRandomIndex2 { get; set; }
    [CSVFieldInfo("ref_option_random_index_3")] public float RefOptionRandomIndex3 { get; set; }
    [CSVFieldInfo("ref_option_random_index_4")] public float RefOptionRandomIndex4 { get; set; }
    [CSVFieldInfo("ref_option_random_index_5")] public float RefOptionRandomIndex5 { get; set; }
    [CSVFieldInfo("ref_option_random_index_6")] public float RefOptionRandomIndex6 { get; set; }

    /// <summary>
    /// Any value other than 1 switches the row off for ExtraShare. A factor of 1.5 gives an extra
    /// share of 0.5 when active and 0 when not. GetOptionFactor does not look at this.
    /// </summary>
    public bool IsActiveFactor => IsActive == 1;

    /// <summary>What a level beyond the usual highest adds besides, as a share of the usual step.</summary>
    public float ExtraShare(int index, bool isRandomOption) => IsActiveFactor ? GetOptionFactor(index, isRandomOption) - 1 : 0;

    /// <summary>
    /// The position counts from 0. Outside the range the factor is 1, which leaves growth as it is
    /// and makes the extra share 0, and Pick is not called with a position it has no column for.
    /// </summary>
    public float GetOptionFactor(int index, bool isRandomOption) => index is < 0 or >= ItemDataBlock.Handle.OptionCount ? 1 : isRandomOption
        ? NumberedColumns.Pick(index, RefOptionRandomIndex1, RefOptionRandomIndex2, RefOptionRandomIndex3, RefOptionRandomIndex4, RefOptionRandomIndex5, RefOptionRandomIndex6)
        : NumberedColumns.Pick(index, RefOptionIndex1, RefOptionIndex2, RefOptionIndex3, RefOptionIndex4, RefOptionIndex5, RefOptionIndex6);
}

public sealed class ItemOverLevelFactorDataTable : Singleton<ItemOverLevelFactorDataTable>, ITable
{
    private Dictionary<int, ItemOverLevelFactorData> m_Dictionary = [];

    /// <summary>
    /// Keyed by item index; a repeated one makes ToDictionary throw.
    /// </summary>
    public IEnumerable<ItemOverLevelFactorData> List { init => m_Dictionary = value.ToDictionary(row => row.Index); }

    public void LoadPool() => TableHelper.ReadBinary(out m_Dictionary);

    /// <summary>
    /// Null for an item without a row, so a caller must choose its own default, such as an extra
    /// share of 0.
    /// </summary>
    public ItemOverLevelFactorData? Get(int index) => m_Dictionary.GetValueOrDefault(index);
}
