/*
 * Holds item rules as rows read from binary tables, with a singleton per table that answers
 * lookups by item index, or by tab for the bag's sub-tabs. LoadPool fills a singleton's private
 * collection through TableHelper, and the lookups read that collection. ItemSealDataTable differs
 * in that its first lookup can also do the loading. A missing row is a normal answer, given as
 * null, false or an empty list. ItemUseLimitDataTable goes beyond its rows and asks
 * UserDataStorage whether the content is locked for the player.
 */
using System.Diagnostics.CodeAnalysis;

/// <summary>A sub-tab of one of the bag's tabs. Its filter index is its position, and 0 shows all.</summary>
[Table("TBL_ITEM_FILTER")]
public sealed class ItemFilterData
{
    [CSVFieldInfo("unique_index", IsPrimaryKey = true)] public int UniqueIndex { get; set; }
    [CSVFieldInfo("inventory_type")] public int InventoryType { get; set; }
    [CSVFieldInfo("filter_index")] public int FilterIndex { get; set; }
    [CSVFieldInfo("filter_name", Localize = true)] public string FilterName { get; set; } = "";
}

public sealed class ItemFilterDataTable : Singleton<ItemFilterDataTable>, ITable
{
    private List<ItemFilterData> m_ItemFilterDataList = [];

    public void LoadPool() => m_ItemFilterDataList = TableHelper.ReadBinary<ItemFilterData>();

    public static int SortByFilterIndex(ItemFilterData left, ItemFilterData right) => left.FilterIndex.CompareTo(right.FilterIndex);

    /// <summary>
    /// FindAll builds a fresh list, so a caller can reorder or trim it without disturbing the
    /// table, though the rows in it are shared. A tab without rows gives an empty list, not null.
    /// </summary>
    public List<ItemFilterData> GetItemFilterData(int tabType)
    {
        var rows = m_ItemFilterDataList.FindAll(row => row.InventoryType == tabType);
        // Table order is not relied on: rows with filter indices 2, 0, 1 come out as 0, 1, 2.
        // List.Sort is not stable, so two rows with the same index have no fixed order.
        rows.Sort(SortByFilterIndex);
        return rows;
    }

    /// <summary>
    /// Stops at the first matching row and builds no list, so it is the cheaper test when the rows
    /// themselves are not needed.
    /// </summary>
    public bool IsFilerSubTabType(int tabType) => m_ItemFilterDataList.Exists(row => row.InventoryType == tabType);
}

/// <summary>An item's tier, and the mileage lists that show it.</summary>
[Table("TBL_ITEM_TIER")]
public sealed class ItemTierData
{
    [CSVFieldInfo("item_index", IsPrimaryKey = true)] public int ItemIndex { get; set; }
    [CSVFieldInfo("tier")] public int Tier { get; set; }
    [CSVFieldInfo("mileage_index")] public int[] MileageIndexes { get; set; } = [];
}

public sealed class ItemTierDataTable : Singleton<ItemTierDataTable>, ITable
{
    private Dictionary<int, ItemTierData> m_Dictionary = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_Dictionary);

    /// <summary>
    /// The live dictionary, not a copy: adding or removing entries here changes what Get finds.
    /// </summary>
    public Dictionary<int, ItemTierData> Dictionary => m_Dictionary;

    public ItemTierData? Get(int itemIndex) => m_Dictionary.GetValueOrDefault(itemIndex);
}

/// <summary>What it takes to turn an item into one that the market accepts.</summary>
[Table("TBL_ITEM_MARKETABLE")]
public sealed class ItemSealData
{
    [CSVFieldInfo("item_index", IsPrimaryKey = true)] public int ItemIndex { get; set; }
    [CSVFieldInfo("material_item_index", FKPath = typeof(ItemRawData))] public int MaterialIndex { get; set; }
    [CSVFieldInfo("material_item_count")] public int MaterialCount { get; set; }
    [CSVFieldInfo("material_price_type")] public E_PRICE_TYPE SealPriceType { get; set; }
    [CSVFieldInfo("material_price_count")] public int SealPrice { get; set; }
    [CSVFieldInfo("marketable_item_index", FKPath = typeof(ItemRawData))] public int ResultItemIndex { get; set; }
}

[LoadedOnDemand]
public sealed class ItemSealDataTable : Singleton<ItemSealDataTable>, ITable
{
    /// <summary>
    /// Null until the first read, which is how Get tells an unread table from one without rows.
    /// </summary>
    private Dictionary<int, ItemSealData>? m_Dictionary;

    /// <summary>
    /// Reads anew even if the rows are already there, replacing what an earlier Get has loaded.
    /// </summary>
    public void LoadPool() => m_Dictionary = Read();

    /// <summary>
    /// The first call may pay for reading the whole table; later calls reuse the dictionary. On
    /// true the attribute lets the compiler treat data as non-null; on false it is null.
    /// </summary>
    public bool Get(int itemIndex, [NotNullWhen(true)] out ItemSealData? data) => (m_Dictionary ??= Read()).TryGetValue(itemIndex, out data);

    /// <summary>
    /// ToDictionary throws on a repeated key, so the table must hold one row per item_index.
    /// </summary>
    private static Dictionary<int, ItemSealData> Read() => TableHelper.ReadBinary<ItemSealData>().ToDictionary(row => row.ItemIndex);
}

/// <summary>The levels at which an item can be used, and the content that must be open for it. 0 is no limit.</summary>
[Table("TBL_ITEM_USE_LIMIT")]
public sealed class ItemUseLimitData
{
    [CSVFieldInfo("item_index", IsPrimaryKey = true)] public uint Itemindex { get; set; }
    [CSVFieldInfo("limit_level_min")] public int LimitLevelMin { get; set; }
    [CSVFieldInfo("limit_level_max")] public int LimitLevelMax { get; set; }
    [CSVFieldInfo("cond_content_limit_type")] public int CondContentLimitType { get; set; }

    /// <summary>
    /// Both ends are allowed. With a minimum of 10 and a maximum of 20, levels 10 and 20 pass while
    /// 9 and 21 fail; with a maximum of 0 the upper test is met at once and level 21 passes too.
    /// </summary>
    public bool Allows(int level) => level >= LimitLevelMin && (LimitLevelMax <= 0 || level <= LimitLevelMax);
}

public sealed class ItemUseLimitDataTable : Singleton<ItemUseLimitDataTable>, ITable
{
    private Dictionary<uint, ItemUseLimitData> m_ItemDatas = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_ItemDatas);

    public ItemUseLimitData? GetData(uint index) => m_ItemDatas.GetValueOrDefault(index);

    /// <summary>
    /// The content lock is tested first and hands over the row it found, so the level test needs no
    /// second lookup. Without a row, limit is null, and null == false is false, so the item is not
    /// limited. A row with minimum 10, maximum 0 and no content condition gives true for level 9
    /// and false for level 10.
    /// </summary>
    public bool IsUseLimited(uint index, int level) => IsContentLock(index, out var limit) || limit?.Allows(level) == false;

    /// <summary>
    /// Sets data even when it returns false, and IsUseLimited relies on that. A missing row or a
    /// content type of 0 ends the test before the player's state is asked for.
    /// </summary>
    public bool IsContentLock(uint index, out ItemUseLimitData? data) =>
        (data = GetData(index)) is { CondContentLimitType: > 0 } && UserDataStorage.ContentLimitInfo.Value.IsContentLock((E_CONTENT_TYPE)data.CondContentLimitType, 0, 0);
}

/// <summary>An item of the market that opens when it is bought, and the items that count as owned units of it.</summary>
[Table("TBL_MARKET_AUTO_OPEN")]
public sealed class ExchangeSealItemData
{
    [CSVFieldInfo("item_index", IsPrimaryKey = true)] public int ItemIndex { get; set; }
    [CSVFieldInfo("search_item_index1")] public int SearchItemIndex1 { get; set; }
    [CSVFieldInfo("search_item_index2")] public int SearchItemIndex2 { get; set; }
    [CSVFieldInfo("search_item_index3")] public int SearchItemIndex3 { get; set; }
    [CSVFieldInfo("desc")] public string Description { get; set; } = "";
}

public sealed class ExchangeSealItemDataTable : Singleton<ExchangeSealItemDataTable>, ITable
{
    private Dictionary<int, ExchangeSealItemData> m_ExchangeSealItemData = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_ExchangeSealItemData);

    /// <summary>
    /// Exposes the same dictionary that LoadPool fills, so callers who walk it should treat it as
    /// read-only.
    /// </summary>
    public Dictionary<int, ExchangeSealItemData> m_Dictionary => m_ExchangeSealItemData;

    public ExchangeSealItemData? Get(int itemIndex) => m_ExchangeSealItemData.GetValueOrDefault(itemIndex);
}

/// <summary>What taking an item apart costs and gives. The item must have reached the level named.</summary>
[Table("TBL_ITEM_DECOMPOSITION")]
public sealed class ItemDecompositionData
{
    [CSVFieldInfo("item_index", IsPrimaryKey = true)] public int ItemIndex { get; set; }
    /// <summary>
    /// GetData does not check this and returns the row whatever the item's level, so the comparison
    /// is left to the caller.
    /// </summary>
    [CSVFieldInfo("lv_condition")] public int LevelCondition { get; set; }
    [CSVFieldInfo("decomposition_price")] public int DecompositionPrice { get; set; }
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("reward_ref_index")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("reward_amount")] public int RewardAmount { get; set; }
}

public sealed class ItemDecompositionDataTable : Singleton<ItemDecompositionDataTable>, ITable
{
    private Dictionary<int, ItemDecompositionData> m_Dictionary = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_Dictionary);

    public Dictionary<int, ItemDecompositionData> Dictionary => m_Dictionary;

    /// <summary>
    /// Null comes back both for a null item and for one without a row, so callers can pass an empty
    /// selection straight in. The key is the index of the item's data, so two copies of an item
    /// share a row.
    /// </summary>
    public ItemDecompositionData? GetData(InvenItemClient? item) => item is null ? null : m_Dictionary.GetValueOrDefault(item.itemData.Index);
}

/// <summary>How often one character may combine an item.</summary>
[Table("TBL_ITEM_COMBINE_LIMIT")]
public sealed class ItemCombineLimitData
{
    [CSVFieldInfo("item_index", IsPrimaryKey = true)] public int itemindex { get; set; }
    [CSVFieldInfo("limit_count")] public int limitcount { get; set; }
}

public sealed class ItemCombineLimitDataTable : Singleton<ItemCombineLimitDataTable>, ITable
{
    private Dictionary<int, ItemCombineLimitData> m_ItemCombineLimitDataDic = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_ItemCombineLimitDataDic);

    /// <summary>
    /// True means that a limit is defined for the item, not that it has been used up; the allowed
    /// count is in the row from GetItmeCombineLimitPool.
    /// </summary>
    public bool IsCombineLimit(int index) => m_ItemCombineLimitDataDic.ContainsKey(index);

    public ItemCombineLimitData? GetItmeCombineLimitPool(int index) => m_ItemCombineLimitDataDic.GetValueOrDefault(index);
}
