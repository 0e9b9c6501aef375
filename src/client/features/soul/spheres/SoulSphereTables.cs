/// <summary>A slot of a soul sphere. Its index is unique over both spheres.</summary>
[Table("TBL_SOUL_SPHERE_SLOT")]
public sealed class SoulSphereSlotData
{
    [CSVFieldInfo("slot_index", IsPrimaryKey = true)] public int SlotIndex { get; set; }
    [CSVFieldInfo("sphere_type")] public E_CHARACTER_SOUL_SPHERE_SLOT SphereType { get; set; }
    [CSVFieldInfo("slot_name", Localize = true)] public string SlotName { get; set; } = "";

    /// <summary>The grade of awakening that opens it.</summary>
    [CSVFieldInfo("slot_open")] public int SlotOpen { get; set; }
    [CSVFieldInfo("slot_open_desc", Localize = true)] public string SlotOpenDesc { get; set; } = "";
}

/// <summary>
/// Keeps the rows as loaded, and a second view of them grouped by sphere. The groups are built from
/// the list, so whatever replaces the list must build them again.
/// </summary>
public sealed class SoulSphereSlotDataTable : Singleton<SoulSphereSlotDataTable>, ITable
{
    private List<SoulSphereSlotData> m_List = [];
    private Dictionary<E_CHARACTER_SOUL_SPHERE_SLOT, List<SoulSphereSlotData>> m_SphereTypeDictionary = [];

    /// <summary>
    /// Null stands both for a missing list and for an index that is not in it.
    /// </summary>
    public static SoulSphereSlotData? FindSoulSphereSlotDataInList(IReadOnlyList<SoulSphereSlotData>? list, int slotIndex) => list?.FirstOrDefault(row => row.SlotIndex == slotIndex);

    public void LoadPool()
    {
        m_List = TableHelper.ReadBinary<SoulSphereSlotData>();
        // Must follow the read, as the groups are taken from m_List.
        BuildSphereTypeDictionary();
    }

    /// <summary>By slot index; empty for a sphere without slots.</summary>
    public IReadOnlyList<SoulSphereSlotData> GetSoulSphereSlotDataList(E_CHARACTER_SOUL_SPHERE_SLOT sphereType) => m_SphereTypeDictionary.GetValueOrDefault(sphereType) ?? [];

    /// <summary>
    /// Searches the given sphere only, so the index of a slot in the other sphere gives null.
    /// </summary>
    public SoulSphereSlotData? GetSoulSphereSlotData(E_CHARACTER_SOUL_SPHERE_SLOT sphereType, int slotIndex) =>
        FindSoulSphereSlotDataInList(GetSoulSphereSlotDataList(sphereType), slotIndex);

    /// <summary>
    /// Sorting comes before grouping because GroupBy keeps the order it is given. Rows 12, 3 and 7
    /// of one sphere end up as 3, 7, 12, and UI_SoulSphereScreen relies on that order when it
    /// matches rows to widgets by position.
    /// </summary>
    private void BuildSphereTypeDictionary() =>
        m_SphereTypeDictionary = m_List.OrderBy(row => row.SlotIndex).GroupBy(row => row.SphereType).ToDictionary(sphere => sphere.Key, sphere => sphere.ToList());
}

/// <summary>A level of a sphere's slot, and what reaching it costs.</summary>
[Table("TBL_SOUL_SPHERE_SLOT_ENCHANT")]
public sealed class SoulSphereSlotEnchantData
{
    /// <summary>
    /// Names a row by itself, while SlotIndex and SlotLevel together name it by what it stands for.
    /// A character's list arrives as these indices; a server reply to an enchant gives slot and
    /// level.
    /// </summary>
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("slot_index", FKPath = typeof(SoulSphereSlotData))] public int SlotIndex { get; set; }
    [CSVFieldInfo("slot_level")] public int SlotLevel { get; set; }
    [CSVFieldInfo("gold_cost")] public int GoldCost { get; set; }
    /// <summary>
    /// An item index of 0 marks an unused column, which Materials leaves out together with its
    /// cost.
    /// </summary>
    [CSVFieldInfo("item_index_1", FKPath = typeof(ItemRawData))] public int MaterialItemIndex1 { get; set; }
    [CSVFieldInfo("item_cost_1")] public int MaterialItemCost1 { get; set; }
    [CSVFieldInfo("item_index_2", FKPath = typeof(ItemRawData))] public int MaterialItemIndex2 { get; set; }
    [CSVFieldInfo("item_cost_2")] public int MaterialItemCost2 { get; set; }
    [CSVFieldInfo("item_index_3", FKPath = typeof(ItemRawData))] public int MaterialItemIndex3 { get; set; }
    [CSVFieldInfo("item_cost_3")] public int MaterialItemCost3 { get; set; }

    /// <summary>
    /// Holds three entries even when some are 0, so that positions agree with MaterialItemAmounts
    /// when the two are zipped.
    /// </summary>
    public int[] MaterialItemIndices => [MaterialItemIndex1, MaterialItemIndex2, MaterialItemIndex3];
    public int[] MaterialItemAmounts => [MaterialItemCost1, MaterialItemCost2, MaterialItemCost3];
    /// <summary>
    /// Counts the used columns only: item indices 501, 0 and 502 with costs 5, 0 and 2 make the
    /// pairs (501, 5) and (502, 2), so the count is 2. Materials is built anew at each read, so a
    /// loop should hold on to it.
    /// </summary>
    public int MateialCount => Materials.Length;

    /// <summary>Without the empty columns.</summary>
    public (int Item, int Amount)[] Materials => [.. MaterialItemIndices.Zip(MaterialItemAmounts).Where(material => material.First != 0)];

    /// <summary>
    /// A material for which no reward can be made is dropped, so the list can be shorter than
    /// MateialCount.
    /// </summary>
    public List<RewardItem> GetMaterialItems(int characterIndex) =>
        [.. Materials.Select(material => RewardItem.CreateRewardItem(E_REWARD_TYPE.ITEM, material.Item, material.Amount, characterIndex, isUnique: false)).OfType<RewardItem>()];
}

/// <summary>
/// Finds a level's row either by its own index or by slot and level. Both walk through the list and
/// give the first match, or null.
/// </summary>
public sealed class SoulSphereSlotEnchantDataTable : Singleton<SoulSphereSlotEnchantDataTable>, ITable
{
    private List<SoulSphereSlotEnchantData> m_SoulSphereSlotEnchantDataList = [];

    public void LoadPool() => m_SoulSphereSlotEnchantDataList = TableHelper.ReadBinary<SoulSphereSlotEnchantData>();

    public SoulSphereSlotEnchantData? GetSoulSphereSlotEnchantData(int slotEchantLevelIndex) => m_SoulSphereSlotEnchantDataList.Find(row => row.Index == slotEchantLevelIndex);

    /// <summary>
    /// Null tells callers that the slot has no such level; CanGrowNextLevel and IsSlotMaxLevel both
    /// build on that.
    /// </summary>
    public SoulSphereSlotEnchantData? GetSoulSphereSlotEnchantData(int slotIndex, int slotLevel) =>
        m_SoulSphereSlotEnchantDataList.Find(row => row.SlotIndex == slotIndex && row.SlotLevel == slotLevel);

    /// <param name="slotLevel">The level after the slot's own.</param>
    public bool IsSlotMaxLevel(int slotIndex, int slotLevel) => slotLevel != 0 && GetSoulSphereSlotEnchantData(slotIndex, slotLevel) is null;
}

/// <summary>By how much a sphere amplifies its soul item when its slots' levels add up to so much.</summary>
[Table("TBL_SOUL_SPHERE_LEVEL")]
public sealed class SoulSphereLevelData
{
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("sphere_type")] public E_CHARACTER_SOUL_SPHERE_SLOT SphereType { get; set; }
    [CSVFieldInfo("sphere_level")] public int SphereLevel { get; set; }
    [CSVFieldInfo("ratio", SpecialDataType = SpecialDataTypes.FLOAT_PER_TEN_THOUSAND)] public float Ratio { get; set; }
}

/// <summary>
/// Turns a sphere's total level into its ratio. The client reads its rows through LoadPool, while
/// Of makes a separate table from given rows and leaves the shared instance alone.
/// </summary>
public sealed class SoulSphereLevelDataTable : Singleton<SoulSphereLevelDataTable>, ITable
{
    private List<SoulSphereLevelData> m_SoulSphereLevelDataList = [];

    /// <summary>A table of its own, for the server.</summary>
    public static SoulSphereLevelDataTable Of(IEnumerable<SoulSphereLevelData> rows) => new() { m_SoulSphereLevelDataList = [.. rows] };

    public void LoadPool() => m_SoulSphereLevelDataList = TableHelper.ReadBinary<SoulSphereLevelData>();

    /// <summary>
    /// The level must match exactly; a lower row is not taken in its place.
    /// </summary>
    public SoulSphereLevelData? GetSoulSphereLevelData(E_CHARACTER_SOUL_SPHERE_SLOT sphereType, int level) =>
        m_SoulSphereLevelDataList.Find(row => row.SphereType == sphereType && row.SphereLevel == level);

    /// <summary>
    /// A total without a row gives 0. With rows for 5 and 6 only, a total of 7 yields 0 and not the
    /// ratio of 6, so the table needs a row for each total that is to amplify.
    /// </summary>
    public float RatioAt(E_CHARACTER_SOUL_SPHERE_SLOT sphereType, int level) => GetSoulSphereLevelData(sphereType, level)?.Ratio ?? 0;
}
