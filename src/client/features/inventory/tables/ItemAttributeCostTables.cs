/// <summary>What a material gives to an attribute and costs: one item, or any of a kind and grade.</summary>
[Table("TBL_ITEM_ATTRIBUTE_COST")]
public sealed class ItemAttributeCostData
{
    /// <summary>
    /// A value above 0 ties the row to one item, and Get then picks it without looking at its kind
    /// or grades.
    /// </summary>
    [CSVFieldInfo("metarial_item_index")] public int MetarialItemIndex { get; set; }
    [CSVFieldInfo("metarial_attribute_item_type")] public E_ITEM_ATTRIBUTE_MATERIAL_TYPE MetarialAttributeItemType { get; set; }
    [CSVFieldInfo("material_grade")] public int MaterialGrade { get; set; }
    [CSVFieldInfo("main_grade")] public int MainGrade { get; set; }
    [CSVFieldInfo("exp")] public int Exp { get; set; }
    [CSVFieldInfo("coin")] public int Coin { get; set; }
}

public sealed class ItemAttributeCostDataTable : Singleton<ItemAttributeCostDataTable>, ITable
{
    private List<ItemAttributeCostData> m_List = [];

    /// <summary>
    /// Lets an object initializer supply the rows without reading the table; a later LoadPool
    /// replaces them.
    /// </summary>
    public List<ItemAttributeCostData> List { init => m_List = value; }

    public void LoadPool() => m_List = TableHelper.ReadBinary<ItemAttributeCostData>();

    /// <summary>
    /// A row for the very item wins, whatever its type and grades; only when there is none does the
    /// search by type and both grades run. The test for more than 0 keeps an index of 0 from
    /// matching rows that name no item. With a row for item 500, a call for 500 returns it even if
    /// the grades passed differ from its own. Null when both searches fail.
    /// </summary>
    public ItemAttributeCostData? Get(int metarialItemIndex, E_ITEM_ATTRIBUTE_MATERIAL_TYPE type, int materialGrade, int mainGrade) =>
        m_List.Find(row => row.MetarialItemIndex > 0 && row.MetarialItemIndex == metarialItemIndex)
        ?? m_List.Find(row => row.MetarialAttributeItemType == type && row.MaterialGrade == materialGrade && row.MainGrade == mainGrade);
}

/// <summary>What the material's own level adds to that.</summary>
[Table("TBL_ITEM_ATTRIBUTE_COST_ADD")]
public sealed class ItemAttributeCostAddData
{
    [CSVFieldInfo("metarial_attribute_item_type")] public E_ITEM_ATTRIBUTE_MATERIAL_TYPE MetarialAttributeItemType { get; set; }
    [CSVFieldInfo("material_grade")] public int MaterialGrade { get; set; }
    [CSVFieldInfo("material_lv")] public int MaterialLevel { get; set; }
    [CSVFieldInfo("add_exp")] public int AddExp { get; set; }
    [CSVFieldInfo("add_coin")] public int AddCoin { get; set; }
}

public sealed class ItemAttributeCostAddDataTable : Singleton<ItemAttributeCostAddDataTable>, ITable
{
    private List<ItemAttributeCostAddData> m_data = [];

    public List<ItemAttributeCostAddData> List { init => m_data = value; }

    public void LoadPool() => m_data = TableHelper.ReadBinary<ItemAttributeCostAddData>();

    /// <summary>
    /// All three values must match exactly. There is no fallback to a lower level, so a level
    /// without a row gives null and not the nearest bonus.
    /// </summary>
    public ItemAttributeCostAddData? Get(E_ITEM_ATTRIBUTE_MATERIAL_TYPE type, int materialGrade, int materialLevel) =>
        m_data.Find(row => row.MetarialAttributeItemType == type && row.MaterialGrade == materialGrade && row.MaterialLevel == materialLevel);
}

/// <summary>The chance of one attribute, or with option 0 of none.</summary>
[Table("TBL_ITEM_ATTRIBUTE_RATE_GROUP")]
public sealed class ItemAttributeRateGroupData
{
    [CSVFieldInfo("item_attribute_rate_group_id")] public int RateGroupID { get; set; }
    [CSVFieldInfo("rate")] public int Rate { get; set; }
    /// <summary>
    /// GetRate leaves out the rows with 0 here. A group with rates of 700 for option 0, 200 for
    /// option 5 and 100 for option 8 gives 300, and a group without rows gives 0.
    /// </summary>
    [CSVFieldInfo("attribute_option_index")] public int AttributeOptionIndex { get; set; }
}

public sealed class ItemAttributeRateGroupDataTable : Singleton<ItemAttributeRateGroupDataTable>, ITable
{
    private List<ItemAttributeRateGroupData> m_data = [];

    public void LoadPool() => m_data = TableHelper.ReadBinary<ItemAttributeRateGroupData>();

    /// <summary>The chance of getting any attribute.</summary>
    public int GetRate(int groupID) => m_data.Where(row => row.RateGroupID == groupID && row.AttributeOptionIndex > 0).Sum(row => row.Rate);
}

/// <summary>What handing an attribute on to another item costs, and how many levels it may lose.</summary>
[Table("TBL_ITEM_ATTRIBUTE_SUCCESSION")]
public sealed class ItemAttributeSuccessionData
{
    [CSVFieldInfo("slot_index")] public int SlotIndex { get; set; }
    [CSVFieldInfo("attribute_level")] public int AttributeLevel { get; set; }
    [CSVFieldInfo("penalty_min")] public int PenaltyMin { get; set; }
    [CSVFieldInfo("penalty_max")] public int PenaltyMax { get; set; }
    [CSVFieldInfo("required_price_type")] public int RequiredPriceType { get; set; }
    [CSVFieldInfo("required_price")] public int RequiredPrice { get; set; }
    [CSVFieldInfo("required_item_index", FKPath = typeof(ItemRawData))] public int RequiredItemIndex { get; set; }
    [CSVFieldInfo("required_item_amount")] public int RequiredItemAmount { get; set; }

    /// <summary>
    /// A plain cast, so a number that the enum does not define passes through unchanged instead of
    /// failing.
    /// </summary>
    public E_PRICE_TYPE PriceType => (E_PRICE_TYPE)RequiredPriceType;
}

[LoadedOnDemand]
public sealed class ItemAttributeSuccessionDataTable : Singleton<ItemAttributeSuccessionDataTable>, ITable
{
    /// <summary>
    /// Null means not read yet. An empty list counts as read, and Rows does not read again for it.
    /// </summary>
    private List<ItemAttributeSuccessionData>? m_Data;

    private List<ItemAttributeSuccessionData> Rows => m_Data ??= TableHelper.ReadBinary<ItemAttributeSuccessionData>();

    /// <summary>
    /// Reads the table anew even if Rows has done so already, and replaces what was held.
    /// </summary>
    public void LoadPool() => m_Data = TableHelper.ReadBinary<ItemAttributeSuccessionData>();

    /// <summary>
    /// Needs no earlier LoadPool, because Rows reads the table on first use. Null when the slot has
    /// no row for that level.
    /// </summary>
    public ItemAttributeSuccessionData? GetData(int slotIndex, int attributeLevel) => Rows.Find(row => row.SlotIndex == slotIndex && row.AttributeLevel == attributeLevel);
}
