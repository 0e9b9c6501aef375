/// <summary>The shop's red dot: a product is free now, or a package's reward can be claimed.</summary>
public sealed class ShopIndicatorInformation() : TimeCheckIndicatorInformation(IndicatorTarget.Shop, E_CONTENT_TYPE.SHOP)
{
    /// <summary>
    /// Negative, so that it can't be mistaken for a subcategory numbered from 0.
    /// </summary>
    public const int AnySubCategory = -1;

    /// <summary>
    /// Has to name the same packages as HasReward: one missing here never lights the dot for the
    /// whole shop, and one missing there counts as having no reward.
    /// </summary>
    private static readonly ShopDisplayTypes[] SpecialPackages =
    [
        ShopDisplayTypes.FourWeeksPackage, ShopDisplayTypes.OneWeekPackage, ShopDisplayTypes.GrowthPackage, ShopDisplayTypes.EquipCollectPackage, ShopDisplayTypes.StoryPackage,
    ];

    /// <summary>
    /// Display rows that are free at this moment, rebuilt as a whole by PrepareFreeItemList. The
    /// category checks only read it.
    /// </summary>
    private readonly List<ShopDisplayData> m_FreeItemList = [];
    /// <summary>
    /// Cached answer for all special packages together. A question about one subcategory asks
    /// HasReward directly instead.
    /// </summary>
    private bool m_HasSpecialPackageReward;

    public XAction OnNeedToCheckFreeItem { get; } = new();
    public XAction OnNeedToCheckSpecialPackageReward { get; } = new();

    private static ShopDisplayTabDataTable Tabs => ShopDisplayTabDataTable.instance;

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        WhileLoggedIn.Add(ShopManager.OnPurchaseInfoChanged, OnPurchaseInfoChanged);
        WhileLoggedIn.Listen(UserDataStorage.FourWeeksPackageInfo, (_, _) => OnSpecialPackageUpdated());
        WhileLoggedIn.Listen(UserDataStorage.OneWeekPackageInfo, (_, _) => OnSpecialPackageUpdated());
        WhileLoggedIn.Add(SpecialPackageManager.instance.OnUpdateData, OnSpecialPackageUpdated);
        // Doesn't set the dot itself. OnSpecialPackageUpdated follows because it ends with
        // CheckIndicatorState, which then sees both the free products and the rewards.
        PrepareFreeItemList();
        OnSpecialPackageUpdated();
    }

    /// <summary>
    /// Works on the prepared list and flag, so these have to be refreshed before the call.
    /// </summary>
    public void CheckIndicatorState() =>
        SetIndicatorState(HasAttentionInCategory(ShopCategoryTypes.None, AnySubCategory) ? IndicatorState.Attention : IndicatorState.No);

    /// <param name="category"><see cref="ShopCategoryTypes.None"/> for the whole shop.</param>
    public bool HasFreeItemInCategory(ShopCategoryTypes category, int subCategory) => m_FreeItemList.Exists(row =>
        category == ShopCategoryTypes.None || (row.CategoryType == category && (subCategory == AnySubCategory || row.SubCategoryType == subCategory)));

    /// <inheritdoc cref="HasFreeItemInCategory"/>
    public bool HasAttentionInCategory(ShopCategoryTypes category, int subCategory) => HasFreeItemInCategory(category, subCategory) || category switch
    {
        ShopCategoryTypes.Package when subCategory != AnySubCategory =>
            Tabs.GetSubDatasByCategoryType(category)?.Exists(tab => tab.SubCategoryType == subCategory && HasReward(tab.DisplayType)) == true,
        ShopCategoryTypes.Package or ShopCategoryTypes.None => m_HasSpecialPackageReward,
        _ => false,
    };

    /// <summary>
    /// Display types without a claimable reward give false, so a tab of another kind in the Package
    /// category never draws attention.
    /// </summary>
    private static bool HasReward(ShopDisplayTypes package) => package switch
    {
        ShopDisplayTypes.FourWeeksPackage => UserDataStorage.FourWeeksPackageInfo.Value.IsRecevable,
        ShopDisplayTypes.OneWeekPackage => UserDataStorage.OneWeekPackageInfo.Value.IsRecevable,
        ShopDisplayTypes.GrowthPackage => SpecialPackageManager.instance.HasRecevableGrowthReward(),
        ShopDisplayTypes.EquipCollectPackage => SpecialPackageManager.instance.HasRecevableUltimateReward(),
        ShopDisplayTypes.StoryPackage => SpecialPackageManager.instance.HasRecevableQuestReward(),
        _ => false,
    };

    /// <summary>In seconds; null for a product whose count is used up for good.</summary>
    public static float? WaitFor(ShopProductData product) => product.LimitType switch
    {
        PurchaseLimitType.None or PurchaseLimitType.Channel => 0,
        PurchaseLimitType.Count => ShopManager.instance.IsPurchaseLimitCountOver(product) ? null : 0,
        _ => ShopManager.instance.GetPurchasableRemainTime(product.ProductIndex),
    };

    /// <summary>
    /// Serves both the change of purchase limits and the timer. Since PrepareFreeItemList schedules
    /// the next call, each run arms the one after it.
    /// </summary>
    private void OnPurchaseInfoChanged()
    {
        PrepareFreeItemList();
        PrepareSpecialPackage();
        CheckIndicatorState();
    }

    private void OnSpecialPackageUpdated()
    {
        PrepareSpecialPackage();
        CheckIndicatorState();
    }

    private void PrepareSpecialPackage()
    {
        // The flag is set before listeners are told, so a listener that asks
        // HasAttentionInCategory gets the new answer.
        m_HasSpecialPackageReward = SpecialPackages.Any(HasReward);
        OnNeedToCheckSpecialPackageReward.DoEach();
    }

    private void PrepareFreeItemList()
    {
        // Cleared first, or products found in an earlier run would be listed twice or stay after
        // they were taken.
        m_FreeItemList.Clear();

        // Some packages pay each day.
        var nextCheckTime = (float)(ShopManager.DisplayTime.Date.AddDays(1) - ShopManager.DisplayTime).TotalSeconds;
        for (var index = 0; index < Tabs.CategoryCount; index++)
        {
            // Each category's own tab is checked along with its subtabs; a category without
            // subtabs gives null, which is treated as an empty list.
            foreach (var tab in (Tabs.GetSubDatasByIndex(index) ?? []).Prepend(Tabs.GetDataByIndex(index)!))
                nextCheckTime = CheckFreeItem(ShopManager.instance.GetItems(tab, createCopy: false), nextCheckTime);
        }

        OnNeedToCheckFreeItem.DoEach();
        // The wait is never longer than the time to midnight by the shop's clock. At 22:00 that is
        // 7200 seconds; a free product due in 600 seconds shortens it to 600.
        DelayedCall(nextCheckTime, OnPurchaseInfoChanged);
    }

    /// <returns>The seconds until the next product becomes free, if that is sooner.</returns>
    private float CheckFreeItem(ShopDisplayDataSource source, float nextCheckTime)
    {
        foreach (var row in source.Rows)
        {
            // Leaves out rows without a product, products with a price, and those whose count is
            // used up for good, for which WaitFor gives null.
            if (row.ProductData is not { PriceInfo.Price: 0 } product || WaitFor(product) is not { } wait)
                continue;
            // A product still on its limit only brings the next check forward; one with a wait of
            // 0 is free now and enters the list.
            if (wait > 0)
                nextCheckTime = Math.Min(nextCheckTime, wait);
            else
                m_FreeItemList.Add(row);
        }
        return nextCheckTime;
    }
}
