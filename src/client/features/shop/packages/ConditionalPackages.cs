/// <summary>A product that is offered within a band of levels. Those of a group are bought one after the other.</summary>
[Table("TBL_SHOP_CONDITIONAL_PACKAGE")]
public sealed class ShopConditionalPackageData
{
    [CSVFieldInfo("conditional_package_index", IsPrimaryKey = true)] public int PackageIndex { get; set; }
    [CSVFieldInfo("conditional_package_group")] public int PackageGroup { get; set; }
    [CSVFieldInfo("player_level_min")] public int PlayerLevelMin { get; set; }
    [CSVFieldInfo("player_level_max")] public int PlayerLevelMax { get; set; }
    [CSVFieldInfo("shop_tap_index")] public int ShopTapIndex { get; set; }
    /// <summary>
    /// Sorts a group, breaks ties in NextOf and tells GetConditionPackagePurchasable whether a
    /// package is behind or ahead of the one on offer.
    /// </summary>
    [CSVFieldInfo("package_order")] public int PackageOrder { get; set; }
    /// <summary>
    /// A package with a limit of 0 is never picked by NextOf, since a count of 0 is not below it.
    /// </summary>
    [CSVFieldInfo("purchase_limit_count")] public int PurchaseLimitCount { get; set; }
    [CSVFieldInfo("product_index", FKPath = typeof(ShopDisplayData))] public uint ProductIndex { get; set; }

    public ShopDisplayData? Display => ShopDisplayDataTable.instance.GetData(ProductIndex);

    /// <summary>Of those that are not sold out, the first that was bought least often.</summary>
    public static ShopConditionalPackageData? NextOf(IEnumerable<ShopConditionalPackageData> group, Func<int, int> purchasesOf) =>
        group.Where(row => purchasesOf(row.PackageIndex) < row.PurchaseLimitCount).MinBy(row => (purchasesOf(row.PackageIndex), row.PackageOrder));

    /// <summary>
    /// Both ends count: a band from 10 to 20 takes in 10 and 20.
    /// </summary>
    public bool IsForLevel(int level) => PlayerLevelMin <= level && level <= PlayerLevelMax;
}

public sealed class ShopConditionalPackageDataTable : Singleton<ShopConditionalPackageDataTable>, ITable
{
    private List<ShopConditionalPackageData> m_table = [];

    public void LoadPool() => m_table = TableHelper.ReadBinary<ShopConditionalPackageData>();

    public ShopConditionalPackageData? GetData(int packageIndex) => m_table.Find(row => row.PackageIndex == packageIndex);

    public ShopConditionalPackageData? GetDataByProductIndex(uint productIndex) => m_table.Find(row => row.ProductIndex == productIndex);

    public List<ShopConditionalPackageData> GetDatasByPlayerLevel(int level) => m_table.FindAll(row => row.IsForLevel(level));

    /// <summary>
    /// Returns a new list in ascending PackageOrder, empty for an unknown group. The screens take
    /// its last element as the group's final package.
    /// </summary>
    public List<ShopConditionalPackageData> GetDatasByGroup(int group) => [.. m_table.Where(row => row.PackageGroup == group).OrderBy(static row => row.PackageOrder)];
}

/// <summary>How often the character has bought each conditional package, and which one is on offer.</summary>
public sealed class ConditionalPackageInformation
{
    private readonly Dictionary<int, int> m_ConditionalPackagePurchaseCount = [];
    /// <summary>
    /// Holds the listener on the selected character's level; it is cleared before another is added,
    /// so listeners don't pile up.
    /// </summary>
    private readonly Subscriptions m_whileSelected = new();

    /// <summary>0 until the character has been seen in a field.</summary>
    private int m_PrevCharacterLevel;

    /// <summary>
    /// The numbers match what CompareTo gives for two orders, since GetConditionPackagePurchasable
    /// casts its result to this type; changing them breaks that cast.
    /// </summary>
    public enum PurchasableTypes
    {
        Complete = -1,
        Possible = 0,
        Disable = 1,
    }

    /// <summary>0 for none, as is the group.</summary>
    public int PurchasablePackageIndex { get; private set; }
    public int PurchasablePackageGroupIndex { get; private set; }

    public bool HasPurchasablePackage => PurchasablePackageIndex != 0;
    /// <summary>
    /// Stays true when the whole group is sold out, while HasPurchasablePackage turns false, so the
    /// offer can still be shown.
    /// </summary>
    public bool HasVisiblePackage => PurchasablePackageGroupIndex != 0;

    private static ShopConditionalPackageDataTable Table => ShopConditionalPackageDataTable.instance;
    private static CharacterObjectData? Character => CharacterManager.instance.GetSelectedCharacterObjectData();

    public static bool IsPurchaseableTime(ShopDisplayData? row) => row?.IsOnSale(ShopManager.DisplayTime) == true;

    /// <summary>For the character that was selected, and once more after a lost connection.</summary>
    public void InitConditionalPackageInfo(ConditionalPackageInfo[] infos)
    {
        m_whileSelected.Clear();
        m_ConditionalPackagePurchaseCount.Clear();
        foreach (var info in infos)
            m_ConditionalPackagePurchaseCount[info.conditionalPackageIndex] = info.purchaseCount;
        UpdateCurrentInfo();
        if (Character is { } character)
            m_whileSelected.Listen(character.LevelChanged, (level, _) => OnPlayerLevelChanged(level));
    }

    public void Clear()
    {
        m_whileSelected.Clear();
        m_ConditionalPackagePurchaseCount.Clear();
        PurchasablePackageIndex = PurchasablePackageGroupIndex = m_PrevCharacterLevel = 0;
    }

    public int GetCurrentPurchaseCount(int packageIndex) => m_ConditionalPackagePurchaseCount.GetValueOrDefault(packageIndex);

    /// <summary>
    /// Being off sale is tested first and locks the package. Otherwise its order is compared with
    /// that of the one on offer: with order 2 on offer, order 1 is Complete, 2 is Possible and 3 is
    /// Disable. With nothing left to buy, a package on sale is Complete.
    /// </summary>
    public PurchasableTypes GetConditionPackagePurchasable(ShopConditionalPackageData package) =>
        !IsPurchaseableTime(package.Display) ? PurchasableTypes.Disable
        : Table.GetData(PurchasablePackageIndex) is { } next ? (PurchasableTypes)package.PackageOrder.CompareTo(next.PackageOrder)
        : PurchasableTypes.Complete;

    public void OnBuyProduct(uint productIndex)
    {
        if (Table.GetDataByProductIndex(productIndex) is not { PackageIndex: var package })
            return;
        m_ConditionalPackagePurchaseCount[package] = GetCurrentPurchaseCount(package) + 1;
        UpdateCurrentInfo();
    }

    /// <param name="level">The character's own when not given.</param>
    public void UpdateCurrentInfo(int? level = null)
    {
        // The first row in table order whose band covers the level and whose display row is on
        // sale settles the group. With no level given and no character, the level is 0; with no
        // such row, the group is 0.
        PurchasablePackageGroupIndex = Table.GetDatasByPlayerLevel(level ?? Character?.Level ?? 0).Find(static row => IsPurchaseableTime(row.Display))?.PackageGroup ?? 0;
        // Buying goes in rounds. With orders 1, 2, 3, limits of 2 and counts of 1, 0, 0, order 2
        // is next; at 1, 1, 1 it is order 1 again; at 2, 2, 2 none is left and the index is 0.
        PurchasablePackageIndex = ShopConditionalPackageData.NextOf(Table.GetDatasByGroup(PurchasablePackageGroupIndex), GetCurrentPurchaseCount)?.PackageIndex ?? 0;
    }

    private void OnPlayerLevelChanged(int level)
    {
        // Outside a field the level is not stored either, so the next change in a field is
        // compared with the last level seen in one.
        if (!SceneManager.instance.IsFieldScene() || level == m_PrevCharacterLevel)
            return;

        // Read before the level is stored below. The first level seen in a field is no level-up,
        // so it brings no reminder.
        var isArrival = m_PrevCharacterLevel == 0;
        m_PrevCharacterLevel = level;
        UpdateCurrentInfo(level);
        // Follows the update, so that a popup bound to this information reads the new group.
        UserDataStorage.ConditionalPackageInfo.NotifyValueChange(ParameterType.None);

        // The last level of the offer brings a reminder, unless no level follows it.
        if (!isArrival && Table.GetData(PurchasablePackageIndex) is { } next && next.PlayerLevelMax == level
            && CharacterLevelDataTable.instance.GetCharacterLevelData_MaxLevel()?.Level > level)
            GameApp.instance.OpeningQueue.AddWindow(() => UI_Conditional_Package.OpenWithReminder(next));
    }
}
