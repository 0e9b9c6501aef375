/*
 * Holds the market's table rows and the arithmetic for prices and commission.
 * MarketSearchDataTable.LoadPool reads the search rows, which GetAll then gives to the purchase
 * tab; before LoadPool the list is empty. The tab groups the rows into types and names and calls
 * FindItems to learn which items a row stands for. MarketRules keeps no state: a piece price must
 * be at least 1, and with a max of 0 the limit is int.MaxValue.
 */
using Brask.DataTypes;

/// <summary>Puts items under a name of the market's tree: one item, else a wiki group, else a type.</summary>
[Table("TBL_MARKET_SEARCH")]
public sealed class MarketSearchData
{
    /// <summary>
    /// Marks an index column as not set, so that the next criterion decides.
    /// </summary>
    public const int INVALID_INDEX = 0;

    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("category")] public int Category { get; set; }
    [CSVFieldInfo("character_index")] public int CharacterIndex { get; set; }
    [CSVFieldInfo("type_number")] public int TypeNumber { get; set; }
    [CSVFieldInfo("type_text_index", FKPath = typeof(TextRawData))] public int TypeTextIndex { get; set; }
    [CSVFieldInfo("name_number")] public int NameNumber { get; set; }
    [CSVFieldInfo("name_text_index", FKPath = typeof(TextRawData))] public int NameTextIndex { get; set; }
    [CSVFieldInfo("item_type")] public E_ITEM_TYPE ItemType { get; set; }
    [CSVFieldInfo("item_subtype")] public E_ITEM_SUB_TYPE ItemSubType { get; set; }
    [CSVFieldInfo("ref_item_wiki_group_index")] public int RefWikiGroupItemIndex { get; set; }
    [CSVFieldInfo("item_index", FKPath = typeof(ItemRawData))] public int ItemIndex { get; set; }

    /// <summary>How many listings a search asks for.</summary>
    [CSVFieldInfo("search_count")] public int SearchCount { get; set; }
    [CSVFieldInfo("Desc")] public string Description { get; set; } = "";

    /// <summary>
    /// A set item index decides alone and gives one item, or none if the table lacks it. The
    /// filtered branch is lazy and runs again on each enumeration.
    /// </summary>
    public IEnumerable<ItemDataBlock.Handle> FindItems() => ItemIndex != INVALID_INDEX
        ? ItemDataTable.instance.GetItemFromPool(ItemIndex) is { IsNotNull: true } item ? [item] : []
        : MarketManager.GetExchangeableItemDataList().Where(Admits);

    /// <summary>
    /// A set group ignores type and subtype. Without one, type NONE admits nothing, while subtype
    /// NONE admits the whole type.
    /// </summary>
    private bool Admits(ItemDataBlock.Handle item) => RefWikiGroupItemIndex != INVALID_INDEX
        ? item.refWikiGroupItemIndex == RefWikiGroupItemIndex
        : ItemType != E_ITEM_TYPE.NONE && item.Type == ItemType && (ItemSubType == E_ITEM_SUB_TYPE.NONE || item.SubType == ItemSubType);
}

public sealed class MarketSearchDataTable : Singleton<MarketSearchDataTable>, ITable
{
    private List<MarketSearchData> m_List = [];

    public void LoadPool() => m_List = TableHelper.ReadBinary<MarketSearchData>();

    public List<MarketSearchData> GetAll() => m_List;
}

/// <summary>What the local server offers by itself, so that a single player finds something to buy.</summary>
[Table("TBL_MARKET_STOCK", CSVOnly = true)]
public sealed class MarketStockData
{
    [CSVFieldInfo("item_index", FKPath = typeof(ItemRawData))] public int ItemIndex { get; set; }
    [CSVFieldInfo("count")] public int Count { get; set; }
    [CSVFieldInfo("piece_price")] public int PiecePrice { get; set; }
}

/// <summary>The rules that client and server share.</summary>
public static class MarketRules
{
    /// <summary>
    /// With RATE, refIndex is itself the percentage; other types cost nothing.
    /// </summary>
    public static int CommissionPercentage(E_COMMISSION_TYPE type, int refIndex) => type == E_COMMISSION_TYPE.RATE ? refIndex : 0;

    /// <summary>
    /// Decimal leaves the product more room than long has, and the fraction is dropped: 3 pieces at
    /// 33 with 5 percent give 4.95, so 4.
    /// </summary>
    public static long Commission(int percentage, long piecePrice, int quantity) => (long)decimal.Floor((decimal)piecePrice * quantity * percentage / 100);

    /// <param name="max">0 for no bound.</param>
    public static bool IsPriceAllowed(long piecePrice, int min, int max) => piecePrice >= Math.Max(min, 1) && piecePrice <= (max == 0 ? int.MaxValue : max);
}
