/// <summary>One attempt to raise an item's enchant level, and what the level gives.</summary>
[Table("TBL_MAGIC_ENCHANT")]
public sealed class MagicEnchantData
{
    [CSVFieldInfo("ItemSubType")] public E_ITEM_SUB_TYPE ItemSubType { get; set; }

    /// <summary>The level that a success reaches.</summary>
    [CSVFieldInfo("enchant_level")] public int enchant_level { get; set; }

    /// <summary>In percent, as is the event's.</summary>
    [CSVFieldInfo("enchant_ratio")] public float enchant_ratio { get; set; }
    [CSVFieldInfo("enchant_event_ratio")] public float enchant_event_ratio { get; set; }

    /// <summary>The levels that a failure costs.</summary>
    [CSVFieldInfo("enchant_penalty")] public int enchant_penalty { get; set; }

    /// <summary>The fraction by which the item's first two options rise.</summary>
    [CSVFieldInfo("enchant_state_ratio")] public float enchant_state_ratio { get; set; }
    [CSVFieldInfo("gold_cost")] public int gold_cost { get; set; }
    [CSVFieldInfo("magicdust_index", FKPath = typeof(ItemRawData))] public int magicdust_index { get; set; }
    [CSVFieldInfo("magicdust_cost")] public int magicdust_cost { get; set; }
    [CSVFieldInfo("required_scroll_index", FKPath = typeof(ItemRawData))] public int required_scroll_index { get; set; }
    [CSVFieldInfo("required_scroll_cost")] public int required_scroll_cost { get; set; }
    [CSVFieldInfo("enchant_effect_level_warrior")] public int enchant_effect_level_warrior { get; set; }
    [CSVFieldInfo("enchant_effect_level_archer")] public int enchant_effect_level_archer { get; set; }
    [CSVFieldInfo("enchant_effect_level_mage")] public int enchant_effect_level_mage { get; set; }
    [CSVFieldInfo("enchant_effect_level_guardian")] public int enchant_effect_level_guardian { get; set; }
    [CSVFieldInfo("enchant_effect_level_titan")] public int enchant_effect_level_titan { get; set; }
    [CSVFieldInfo("enchant_effect_level_blader")] public int enchant_effect_level_blader { get; set; }

    /// <summary>Scrolls keep a failure from costing levels, so they are of use only against a penalty.</summary>
    public bool OffersScroll => required_scroll_cost > 0 && enchant_penalty > 0;

    public float Chance(bool isEventRunning) => isEventRunning ? enchant_event_ratio : enchant_ratio;

    /// <summary>The effect on a weapon of that class; -1 for none.</summary>
    public int enchant_effect_level(int characterClassIndex) => (E_CHARACTER_INDEX)characterClassIndex switch
    {
        E_CHARACTER_INDEX.WARRIOR => enchant_effect_level_warrior,
        E_CHARACTER_INDEX.ARCHER => enchant_effect_level_archer,
        E_CHARACTER_INDEX.MAGE => enchant_effect_level_mage,
        E_CHARACTER_INDEX.GUARDIAN => enchant_effect_level_guardian,
        E_CHARACTER_INDEX.TITAN => enchant_effect_level_titan,
        E_CHARACTER_INDEX.BLADER => enchant_effect_level_blader,
        _ => -1,
    };
}

[LoadedOnDemand]
public sealed class MagicEnchantDataTable : Singleton<MagicEnchantDataTable>, ITable
{
    private List<MagicEnchantData>? m_table;

    public List<MagicEnchantData> List { get => m_table ??= TableHelper.ReadBinary<MagicEnchantData>(); init => m_table = value; }

    public void LoadPool() => m_table = TableHelper.ReadBinary<MagicEnchantData>();

    public MagicEnchantData? GetData(E_ITEM_SUB_TYPE itemSubType, int enchantLevel) => List.Find(row => row.ItemSubType == itemSubType && row.enchant_level == enchantLevel);
}

/// <summary>What handing an enchant level on to another item costs, and how many levels it may lose.</summary>
[Table("TBL_ITEM_SUCCESSION")]
public sealed class ItemSuccessionData
{
    /// <summary>The giver's sub type.</summary>
    [CSVFieldInfo("slot_index")] public int slot_index { get; set; }
    [CSVFieldInfo("magic_enchant_level")] public int magic_enchant_level { get; set; }
    [CSVFieldInfo("penalty_min")] public int penalty_min { get; set; }
    [CSVFieldInfo("penalty_max")] public int penalty_max { get; set; }
    [CSVFieldInfo("required_price_type")] public int required_price_type { get; set; }
    [CSVFieldInfo("required_price")] public int required_price { get; set; }

    public E_PRICE_TYPE priceType => (E_PRICE_TYPE)required_price_type;
}

[LoadedOnDemand]
public sealed class ItemSuccessionDataTable : Singleton<ItemSuccessionDataTable>, ITable
{
    private List<ItemSuccessionData>? m_table;

    public List<ItemSuccessionData> List { get => m_table ??= TableHelper.ReadBinary<ItemSuccessionData>(); init => m_table = value; }

    public void LoadPool() => m_table = TableHelper.ReadBinary<ItemSuccessionData>();

    public ItemSuccessionData? GetData(int slotIndex, int enchantLevel) => List.Find(row => row.slot_index == slotIndex && row.magic_enchant_level == enchantLevel);
}
