using Engine;

/// <summary>One step of strengthening: for one item, or with an item index of 0 for a whole sub type.</summary>
[Table("TBL_SOUL_ITEM_ENCHANT")]
public sealed class SoulItemEnchantData
{
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("item_sub_type")] public E_ITEM_SUB_TYPE ItemSubType { get; set; }
    [CSVFieldInfo("item_index", FKPath = typeof(ItemRawData))] public int ItemIndex { get; set; }

    /// <summary>The level that a success reaches.</summary>
    [CSVFieldInfo("enchant_level")] public int EnchantLevel { get; set; }
    [CSVFieldInfo("enchant_ratio", SpecialDataType = SpecialDataTypes.FLOAT_PARTS_PER_MILLION)] public float EnchantRatio { get; set; }
    [CSVFieldInfo("enchant_ratio_scroll", SpecialDataType = SpecialDataTypes.FLOAT_PARTS_PER_MILLION)] public float EnchantScrollRatio { get; set; }

    /// <summary>How many failures in a hundred destroy the item; the others cost a level. With 0 a failure does no harm.</summary>
    [CSVFieldInfo("enchant_penalty")] public int EnchantPenalty { get; set; }
    [CSVFieldInfo("gold_cost")] public int GoldCost { get; set; }
    [CSVFieldInfo("material_item_index", FKPath = typeof(ItemRawData))] public int MaterialItemIndex { get; set; }
    [CSVFieldInfo("material_item_count")] public int MaterialItemCount { get; set; }
    [CSVFieldInfo("ui_number_hexcolor")] public string UINumberHexColor { get; set; } = "";
    [CSVFieldInfo("scroll_item_index", FKPath = typeof(ItemRawData))] public int ScrollItemIndex { get; set; }

    /// <summary>With 0 no scroll is offered.</summary>
    [CSVFieldInfo("scroll_item_count")] public int ScrollItemCount { get; set; }
    [CSVFieldInfo("enchant_effect_level_soulitem")] public int EnchantEffectLevel { get; set; }
}

public sealed class SoulItemEnchantDataTable : Singleton<SoulItemEnchantDataTable>, ITable
{
    private SoulItemEnchantDataBlock? m_DataBlock;

    /// <summary>A table of its own, for the server.</summary>
    public static SoulItemEnchantDataTable Of(IEnumerable<SoulItemEnchantData> rows)
    {
        var block = new SoulItemEnchantDataBlock();
        block.Build([.. rows]);
        return new() { m_DataBlock = block };
    }

    public void LoadPool() => m_DataBlock = SoulItemEnchantDataBlock.Load();

    /// <summary>The step that reaches a level. An item's own rows go before its sub type's, and where they end, it ends.</summary>
    public SoulItemEnchantDataBlock.Handle GetData(E_ITEM_SUB_TYPE subType, int itemIndex, int enchantLevel)
    {
        if (!m_DataBlock.Exists())
            return default;

        var own = m_DataBlock.FindByItemIndexAndEnchantLevel(itemIndex, enchantLevel);
        return own.IsNotNull || m_DataBlock.FindByItemIndexAndEnchantLevel(itemIndex, enchantLevel - 1).IsNotNull
            ? own
            : m_DataBlock.FindByItemSubTypeAndEnchantLevel(subType, enchantLevel);
    }
}

/// <summary>What an option of a soul item has gained in all at an enchant level.</summary>
[Table("TBL_SOUL_ITEM_ENCHANT_OPTION")]
public sealed class SoulItemEnchantOptionData
{
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("ref_item_option_index", FKPath = typeof(ItemOptionData))] public int ItemOptionIndex { get; set; }
    [CSVFieldInfo("enchant_level")] public int EnchantLevel { get; set; }
    [CSVFieldInfo("status_index", FKPath = typeof(StatusData))] public int StatusIndex { get; set; }
    [CSVFieldInfo("status_value")] public float StatusValue { get; set; }
}

public sealed class SoulItemEnchantOptionDataTable : Singleton<SoulItemEnchantOptionDataTable>, ITable
{
    private SoulItemEnchantOptionDataBlock? m_DataBlock;

    /// <summary>A table of its own, for the server.</summary>
    public static SoulItemEnchantOptionDataTable Of(IEnumerable<SoulItemEnchantOptionData> rows)
    {
        var block = new SoulItemEnchantOptionDataBlock();
        block.Build([.. rows]);
        return new() { m_DataBlock = block };
    }

    public void LoadPool() => m_DataBlock = SoulItemEnchantOptionDataBlock.Load();

    public SoulItemEnchantOptionDataBlock.Handle GetData(int itemOptionIndex, int enchantLevel) =>
        m_DataBlock.Exists() ? m_DataBlock.FindByItemOptionIndexAndEnchantLevel(itemOptionIndex, enchantLevel) : default;
}

/// <summary>What shines on a soul weapon of a level while its wearer is transformed.</summary>
[Table("TBL_SOUL_ITEM_ENCHANT_EFFECT")]
public sealed class SoulItemEnchantEffectData
{
    [CSVFieldInfo("item_index", FKPath = typeof(ItemRawData))] public int ItemIndex { get; set; }
    [CSVFieldInfo("enchant_level")] public int EnchantLevel { get; set; }
    [CSVFieldInfo("effect_filename")] public string EffectFilename { get; set; } = "";
}

public sealed class SoulItemEnchantEffectDataTable : Singleton<SoulItemEnchantEffectDataTable>, ITable
{
    private const long m_KEY_SIZE = 10000;

    private Dictionary<long, SoulItemEnchantEffectData> m_SoulItemEnchantEffectData = [];

    public static long GetKey(int index, int level) => index * m_KEY_SIZE + level;

    public void LoadPool()
    {
        m_SoulItemEnchantEffectData = [];
        foreach (var row in TableHelper.ReadBinary<SoulItemEnchantEffectData>())
            m_SoulItemEnchantEffectData.TryAdd(GetKey(row.ItemIndex, row.EnchantLevel), row);
    }

    public SoulItemEnchantEffectData? Get(int itemIndex, int level) => m_SoulItemEnchantEffectData.GetValueOrDefault(GetKey(itemIndex, level));
}
