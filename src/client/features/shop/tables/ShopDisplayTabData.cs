/*
 * Keeps the tabs of the shops, read from one table and split by the shop they belong to. LoadPool
 * must run first: it sorts the rows into a list for each kind of shop and files the normal shop's
 * sub tabs by category. CheckUnUsed then narrows the normal shop's tabs to the visible ones,
 * asking ShopManager what two of them hold. Lookups by position use the visible list, so a
 * position holds good only until the next CheckUnUsed or LoadPool. Sub tabs are not narrowed.
 */
using Engine;

/// <summary>A tab, or a sub tab, of one of the shops.</summary>
[Table("TBL_SHOP_DISPLAY_TAB")]
public sealed class ShopDisplayTabData
{
    /// <summary>
    /// A tab and its sub tabs share this number, which is also their ShopCategoryTypes value.
    /// </summary>
    [CSVFieldInfo("ref_tab_index")] public int RefTabIndex { get; set; }
    /// <summary>
    /// Counts only between rows of different categories; within one category SubCategoryOrder
    /// decides.
    /// </summary>
    [CSVFieldInfo("tab_order")] public int CategoryOrder { get; set; }

    /// <summary>0 for a tab, from 1 for its sub tabs.</summary>
    [CSVFieldInfo("sub_tab_index")] public int SubCategoryType { get; set; }
    [CSVFieldInfo("sub_tab_order")] public int SubCategoryOrder { get; set; }
    [CSVFieldInfo("tab_position")] public int TabPosition { get; set; }
    [CSVFieldInfo("display_type")] public ShopDisplayTypes DisplayType { get; set; }
    [CSVFieldInfo("tab_name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("show_currency")] public int[] TopbarDisplayCurrencyTypes { get; set; } = [];

    /// <summary>When a town shop's stock is renewed: "05:00/17:00".</summary>
    [CSVFieldInfo("show_refresh_time")] public string ShowRefreshTime { get; set; } = "";
    [CSVFieldInfo("unique_index")] public int UniqueIndex { get; set; }

    public ShopCategoryTypes CategoryType => (ShopCategoryTypes)RefTabIndex;
    public ShopDisplayTabType TabPositionType => (ShopDisplayTabType)TabPosition;

    /// <summary>
    /// With categories 4 and 11 at CategoryOrder 2 and 1, category 11 comes first, whatever the sub
    /// orders are.
    /// </summary>
    public int CompareTo(ShopDisplayTabData other) =>
        RefTabIndex == other.RefTabIndex ? SubCategoryOrder.CompareTo(other.SubCategoryOrder) : CategoryOrder.CompareTo(other.CategoryOrder);

    /// <summary>
    /// Builds a new array on each call, so a caller that changes it does not touch the row.
    /// </summary>
    public CurrencyType[] GetTopbarDisplayCurrencyTypes() => System.Array.ConvertAll(TopbarDisplayCurrencyTypes, static type => (CurrencyType)type);

    /// <summary>The first renewal of the stock after that time; null when the stock is never renewed.</summary>
    public DateTime? NextRenewal(DateTime after) => ShowRefreshTime.Split('/')
        .Select(part => TimeOnly.TryParse(part, System.Globalization.CultureInfo.InvariantCulture, out var time) ? after.Date + time.ToTimeSpan() : (DateTime?)null)
        .Min(today => today > after ? today : today?.AddDays(1));
}

public sealed class ShopDisplayTabDataTable : Singleton<ShopDisplayTabDataTable>, ITable
{
    /// <summary>The unique index of the tab that shows when chances are raised.</summary>
    public const int GachaTab = 401;

    /// <summary>The unique index of the tab that is hidden while it is empty.</summary>
    public const int RecommendTab = 1101;

    /// <summary>The unique index of the bonus tab, which is hidden while nothing in it can be bought.</summary>
    public const int OmakeTab = 1401;

    /// <summary>
    /// After LoadPool both fields hold the same list. CheckUnUsed puts a new, filtered list in the
    /// second and leaves the first whole, so a hidden tab can come back. Removing rows in place
    /// would lose them from both.
    /// </summary>
    private List<ShopDisplayTabData> m_CategoryInfos = [], m_UseCategoryInfos = [];
    private List<ShopDisplayTabData> m_CategoryInfosCastleWar = [], m_CategoryInfosTownShop = [], m_CategoryInfosSeasonEvent = [], m_CategoryInfosConditionalPackage = [];
    /// <summary>
    /// Keyed by RefTabIndex. A category without sub tabs has no entry, rather than an empty list.
    /// </summary>
    private Dictionary<int, List<ShopDisplayTabData>> m_SubCategoryInfos = [];

    /// <summary>
    /// Counts the visible tabs, and so matches the positions that GetDataByIndex takes.
    /// </summary>
    public int CategoryCount => m_UseCategoryInfos.Count;
    public int CastleWarCategoryCount => m_CategoryInfosCastleWar.Count;
    public int SeasonEventCategoryCount => m_CategoryInfosSeasonEvent.Count;
    public int TownShopCategoryCount => m_CategoryInfosTownShop.Count;
    public int ConditionPackageCategoryCount => m_CategoryInfosConditionalPackage.Count;

    public void LoadPool()
    {
        // Rows from Cheat upwards are dropped, whichever shop they name. A position that is not
        // strictly between NormalShop and Max falls back to the normal shop.
        var shops = TableHelper.ReadBinary<ShopDisplayTabData>().Where(static row => row.CategoryType < ShopCategoryTypes.Cheat)
            .ToLookup(static row => row.TabPositionType is > ShopDisplayTabType.NormalShop and < ShopDisplayTabType.Max ? row.TabPositionType : ShopDisplayTabType.NormalShop);
        var normal = shops[ShopDisplayTabType.NormalShop];
        // Until CheckUnUsed runs, every tab of the normal shop counts as visible.
        m_UseCategoryInfos = m_CategoryInfos = Sorted(normal.Where(static row => row.SubCategoryType < 1));
        m_SubCategoryInfos = normal.Where(static row => row.SubCategoryType >= 1).GroupBy(static row => row.RefTabIndex).ToDictionary(static rows => rows.Key, Sorted);
        // A lookup yields an empty sequence for a key it lacks, so a shop without rows gets an
        // empty list. Unlike the normal shop, these shops do not have their sub tabs split off.
        m_CategoryInfosCastleWar = Sorted(shops[ShopDisplayTabType.Siege]);
        m_CategoryInfosSeasonEvent = Sorted(shops[ShopDisplayTabType.SeasonEventShop]);
        m_CategoryInfosConditionalPackage = Sorted(shops[ShopDisplayTabType.ConditionalPackageShop]);
        m_CategoryInfosTownShop = Sorted(shops[ShopDisplayTabType.TownShop]);
    }

    /// <summary>Hides the tabs that have nothing to offer now.</summary>
    public void CheckUnUsed()
    {
        // Without a player the visible list stays as it was.
        if (CharacterManager.instance.Player.Exists())
            m_UseCategoryInfos = m_CategoryInfos.FindAll(IsInUse);
    }

    /// <summary>
    /// Null for a negative position or one past the end.
    /// </summary>
    public ShopDisplayTabData? GetDataByIndex(int index) => m_UseCategoryInfos.ElementAtOrDefault(index);

    public ShopDisplayTabData? GetCastleWarDataByIndex(int index) => m_CategoryInfosCastleWar.ElementAtOrDefault(index);

    /// <param name="index">A category, not a position.</param>
    public ShopDisplayTabData? GetSeasonEventDataByIndex(int index) => m_CategoryInfosSeasonEvent.Find(row => row.RefTabIndex == index);

    public ShopDisplayTabData? GetTownShopDataByCategory(int category) => m_CategoryInfosTownShop.Find(row => row.RefTabIndex == category);

    public ShopDisplayTabData? GetConditionPackageDataByCategory(int category) => m_CategoryInfosConditionalPackage.Find(row => row.RefTabIndex == category);

    /// <summary>
    /// Null for a hidden tab as well; GetDataByUniqueIndexFromOrigin still finds that one.
    /// </summary>
    public ShopDisplayTabData? GetDataByCategoryType(ShopCategoryTypes category) => m_UseCategoryInfos.Find(row => row.CategoryType == category);

    /// <summary>The first tab stands in for one that there is not.</summary>
    public int GetIndexByCategoryType(ShopCategoryTypes category) => Math.Max(m_UseCategoryInfos.FindIndex(row => row.CategoryType == category), 0);

    /// <summary>Finds hidden tabs too.</summary>
    public ShopDisplayTabData? GetDataByUniqueIndexFromOrigin(int uniqueIndex) => m_CategoryInfos.Find(row => row.UniqueIndex == uniqueIndex);

    /// <summary>
    /// Hands out the stored list itself, so callers must not change it. Null when the category has
    /// no sub tabs.
    /// </summary>
    public List<ShopDisplayTabData>? GetSubDatasByCategoryType(ShopCategoryTypes category) => m_SubCategoryInfos.GetValueOrDefault((int)category);

    public List<ShopDisplayTabData>? GetSubDatasByIndex(int index) => GetDataByIndex(index) is { } tab ? GetSubDatasByCategoryType(tab.CategoryType) : null;

    /// <summary>The first sub tab stands in for one that there is not.</summary>
    public int GetSubIndexByCategoryTypes(ShopCategoryTypes category, int subTab) =>
        Math.Max(GetSubDatasByCategoryType(category)?.FindIndex(row => row.SubCategoryType == subTab) ?? 0, 0);

    public ShopDisplayTabData? GetDisplayTabDataBySubCategoryType(ShopCategoryTypes category, int subTab) =>
        GetSubDatasByCategoryType(category)?.Find(row => row.SubCategoryType == subTab);

    /// <summary>
    /// The row type has a CompareTo but does not implement IComparable, so Order has to be given a
    /// comparer. The sort is stable: rows that tie keep their order in the table.
    /// </summary>
    private static List<ShopDisplayTabData> Sorted(IEnumerable<ShopDisplayTabData> rows) =>
        [.. rows.Order(Comparer<ShopDisplayTabData>.Create(static (left, right) => left.CompareTo(right)))];

    /// <summary>
    /// Only the two named tabs depend on their contents. The items are merely counted or searched
    /// here, so no copy is asked for.
    /// </summary>
    private static bool IsInUse(ShopDisplayTabData tab) => tab.UniqueIndex switch
    {
        RecommendTab => ShopManager.instance.GetItems(tab, createCopy: false).GetTotalCount() > 0,
        OmakeTab => ShopManager.instance.FirstPurchasable(ShopManager.instance.GetItems(tab, createCopy: false)) is not null,
        _ => true,
    };
}
