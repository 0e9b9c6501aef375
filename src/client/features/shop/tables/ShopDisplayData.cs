/// <summary>Where and when a product is shown, and what its slot says.</summary>
[Table("TBL_SHOP_DISPLAY")]
public sealed class ShopDisplayData
{
    /// <summary>
    /// Matched exactly by IsTimeLimit; a row with any other end date, even a later one, counts as
    /// limited.
    /// </summary>
    private const int NoEndDate = 99990101;

    /// <summary>
    /// Filled by the first successful read of ProductData; a lookup that finds nothing is tried
    /// again at the next read. IsShowTime looks at this field and not at the property, so it does
    /// not trigger the lookup itself.
    /// </summary>
    private ShopProductData? m_productData;

    [CSVFieldInfo("ref_product_index", IsPrimaryKey = true, FKPath = typeof(ShopProductData))] public uint ProductIndex { get; set; }
    [CSVFieldInfo("ref_tab_index")] public int RefTabIndex { get; set; }
    [CSVFieldInfo("sub_tab_index")] public int SubCategoryType { get; set; }
    [CSVFieldInfo("tab_in_order")] public int InOrder { get; set; }

    /// <summary>YYYYMMDD as a decimal number, as is the end.</summary>
    [CSVFieldInfo("start_date")] public int StartDate { get; set; }
    [CSVFieldInfo("end_date")] public int EndDate { get; set; }
    [CSVFieldInfo("sale_time_type")] public E_SHOP_SALE_TIME_TYPE ShopSaleTimeType { get; set; }
    [CSVFieldInfo("start_time_hour")] public int StartTimeHour { get; set; }
    [CSVFieldInfo("start_time_min")] public int StartTimeMin { get; set; }
    [CSVFieldInfo("end_time_hour")] public int EndTimeHour { get; set; }
    [CSVFieldInfo("end_time_min")] public int EndTimeMin { get; set; }
    [CSVFieldInfo("original_price")] public int OriginalPrice { get; set; }
    [CSVFieldInfo("day_of_weeks", SpecialDataType = SpecialDataTypes.SLASH_DIVIDED_DAY_OF_WEEKS)] public DayOfWeeksValue DayOfWeeks { get; set; }
    [CSVFieldInfo("tag")] public ShopTag Tag { get; set; }
    [CSVFieldInfo("text_name", Localize = true)] public string NameFormat { get; set; } = "";
    [CSVFieldInfo("text_name_params")] public string NameParams { get; set; } = "";
    [CSVFieldInfo("text_desc", Localize = true)] public string DescFormat { get; set; } = "";
    [CSVFieldInfo("text_desc_params")] public string DescriptionParams { get; set; } = "";
    [CSVFieldInfo("text_desc_middle", Localize = true)] public string DescriptionMiddleFormat { get; set; } = "";
    [CSVFieldInfo("text_desc_middle_params")] public string DescriptionMiddleParams { get; set; } = "";
    [CSVFieldInfo("text_desc_bottom", Localize = true)] public string DescriptionBottomFormat { get; set; } = "";
    [CSVFieldInfo("text_desc_bottom_params")] public string DescriptionBottomParams { get; set; } = "";
    [CSVFieldInfo("icon_name", IsSprite = true)] public string IconName { get; set; } = "";

    /// <summary>Takes this row's place while its product must be waited for.</summary>
    [CSVFieldInfo("toggle_product")] public uint ToggleProduct { get; set; }
    [CSVFieldInfo("mileage_index")] public int MileageIndex { get; set; }

    /// <summary>Takes this row's place when a purchase would pass the goal of its mileage.</summary>
    [CSVFieldInfo("toggle_mileage_product")] public uint ToggleMileageProduct { get; set; }
    [CSVFieldInfo("open_animation")] public int AnimationType { get; set; }
    [CSVFieldInfo("bonus_background_image")] public bool IsShowBonusBackgroundImage { get; set; }
    [CSVFieldInfo("display_platform")] public E_OS_TYPE OSType { get; set; }

    /// <summary>For a box, the page with its chances; for a banner, the product that it leads to.</summary>
    [CSVFieldInfo("link")] public string Link { get; set; } = "";
    [CSVFieldInfo("icon_omake", IsSprite = true)] public string IconOmake { get; set; } = "";
    [CSVFieldInfo("shop_server_domain")] public string ShopServerDomain { get; set; } = "";

    /// <summary>
    /// A plain cast, so a tab index without a named category still gives a value.
    /// </summary>
    public ShopCategoryTypes CategoryType => (ShopCategoryTypes)RefTabIndex;
    /// <summary>
    /// Hours and minutes as one number, in the form that IsOnSale builds from the clock: 9:05
    /// becomes 905 and 18:30 becomes 1830.
    /// </summary>
    public int StartTime => StartTimeHour * 100 + StartTimeMin;
    public int EndTime => EndTimeHour * 100 + EndTimeMin;
    public string Name => StringUtil.StringFormat(NameFormat, NameParams);
    public string Desc => StringUtil.StringFormat(DescFormat, DescriptionParams);
    public string DescriptionMiddle => StringUtil.StringFormat(DescriptionMiddleFormat, DescriptionMiddleParams);
    public string DescriptionBottom => StringUtil.StringFormat(DescriptionBottomFormat, DescriptionBottomParams);
    /// <summary>
    /// The name of the enum member becomes part of the sprite name, as in TagShop_New, so renaming
    /// a member of ShopTag also changes which sprite is asked for. A tag outside the range gives an
    /// empty name.
    /// </summary>
    public string ShopTagImageName => Tag is >= ShopTag.New and <= ShopTag.Special ? $"TagShop_{Tag}" : "";
    public string ShopEventTagImageName => "TagShop_Event";
    public bool HasOpenAnimation => AnimationType != 0;
    public bool IsTimeLimit => EndDate != NoEndDate;
    /// <summary>
    /// UNKNOWN stands for a row without a platform of its own. BuildDataSource drops the rows that
    /// fail this, so they appear in no tab.
    /// </summary>
    public bool IsForThisPlatform => OSType is E_OS_TYPE.UNKNOWN or E_OS_TYPE.ANDROID;

    /// <summary>Empty for a row that is shown everywhere, as one with an unreadable list is.</summary>
    public List<int> DisplayDomainIdList => field ??= UtilCode.ParseDomainIds(ShopServerDomain);

    public ShopProductData? ProductData => m_productData ??= ShopProductDataTable.instance.GetData(ProductIndex);

    /// <summary>The mileage that the tier displays show; below 1 for none.</summary>
    public int TierMileageIndex => ProductData is { CondMileageIndex: > 0 } product ? product.CondMileageIndex : MileageIndex;

    public bool IsShowTimeNow() => IsShowTime(ShopManager.DisplayTime);

    public bool IsShowDayofWeekNow() => IsShowDayofWeek(ShopManager.DisplayTime);

    public bool IsShowDayofWeek(DateTime now) => DayOfWeeks.ContainsDayOfWeek(now.DayOfWeek);

    /// <summary>On sale, and not sold out for this player. The limits count only once the product has been looked up.</summary>
    public bool IsShowTime(DateTime now) => IsOnSale(now) && (m_productData is null || !IsSoldOut(m_productData));

    /// <summary>By dates, hours and weekdays alone; both ends are inside.</summary>
    public bool IsOnSale(DateTime now)
    {
        // SPECIFIC applies the hours to each day, PERIOD runs without a break. From the 1st at
        // 10:00 to the 3rd at 18:00, 20:00 on the 2nd is on sale under PERIOD but not under
        // SPECIFIC. PERIOD counts seconds at its end, so 18:00:00 is inside and 18:00:01 is not,
        // while SPECIFIC lasts through 18:00:59. Its hours must not cross midnight: a start of
        // 2200 with an end of 200 matches no time.
        var (date, time) = (now.Year * 10000 + now.Month * 100 + now.Day, now.Hour * 100 + now.Minute);
        return IsShowDayofWeek(now) && ShopSaleTimeType switch
        {
            E_SHOP_SALE_TIME_TYPE.SPECIFIC => StartDate <= date && date <= EndDate && StartTime <= time && time <= EndTime,
            E_SHOP_SALE_TIME_TYPE.PERIOD => (StartDate, StartTime).CompareTo((date, time)) <= 0 && (date, time, now.Second).CompareTo((EndDate, EndTime, 0)) <= 0,
            _ => false,
        };
    }

    public bool IsInDomain(int domainId) => DisplayDomainIdList.Count == 0 || DisplayDomainIdList.Contains(domainId);

    /// <summary>What the guild's tab sells for anything but marks. Marks can be spent even after leaving a guild.</summary>
    public bool IsForMembersOnly(ShopProductData product) => CategoryType == ShopCategoryTypes.Guild && product.PriceType != E_PRICE_TYPE.GUILD_MARK;

    public string GetTimeLimitText()
    {
        // Takes the decimal date apart: the last four digits 1231 give month 12 and day 31, and
        // what stands before them is the year. The text is built even for a row without an end, so
        // a caller must test IsTimeLimit before showing it, as the bonus tab does.
        var (year, month, day) = (EndDate / 10000, EndDate % 10000 / 100, EndDate % 100);
        return ShopSaleTimeType switch
        {
            E_SHOP_SALE_TIME_TYPE.SPECIFIC => TextEnum.SHOPDISPLAYDATA_SELL_TIME_LIMIT_FORMAT.Text(year, month, day),
            E_SHOP_SALE_TIME_TYPE.PERIOD => TextEnum.SHOPDISPLAYDATA_SELL_TIME_LIMIT_FORMAT_2.Text(year, month, day, EndTimeHour, EndTimeMin),
            _ => "",
        };
    }

    /// <summary>
    /// With a town limit, reaching either limit is enough. Without one, just a limit of type Count
    /// sells a row out; a product that has used up another type of limit stays in the list.
    /// </summary>
    private static bool IsSoldOut(ShopProductData product) => product.HasTownLimit
        ? ShopManager.instance.IsTownPurchaseLimitCountOver(product) || ShopManager.instance.IsPurchaseLimitCountOver(product)
        : product.LimitType == PurchaseLimitType.Count && ShopManager.instance.IsPurchaseLimitCountOver(product);
}

/// <summary>
/// Holds the display rows in two forms made from one load: by product for single lookups, and as
/// one source per tab for the lists. GetData also finds rows of other platforms, which no tab
/// source contains.
/// </summary>
public sealed class ShopDisplayDataTable : Singleton<ShopDisplayDataTable>, ITable
{
    private Dictionary<uint, ShopDisplayData> m_Dictionary = [];
    private Dictionary<int, ShopDisplayDataSource> m_DataSourceDictionary = [];

    /// <summary>The list of every tab that has no rows.</summary>
    public static ShopDisplayDataSource SharedEmptyDataSource { get; } = new(null);

    /// <summary>
    /// A null row belongs to no domain, whereas a row with an empty domain list belongs to all of
    /// them.
    /// </summary>
    public static bool IsDisplayDomain(ShopDisplayData? row) => IsDisplayDomain(row, UserDataStorage.AccountInfo.Value.DomainId);

    public static bool IsDisplayDomain(ShopDisplayData? row, int domainId) => row?.IsInDomain(domainId) == true;

    /// <summary>
    /// A positive QuestGroupVisibleType keeps the row in sight before its quest is done. Without
    /// product data or a selected realm the row fails in either case.
    /// </summary>
    public static bool QuestConditionIsPurchable(ShopDisplayData row) =>
        row.ProductData is { } product && UserDataStorage.AccountInfo.Value.SelectedRealm is not null
        && (product.QuestGroupVisibleType > 0 || ShopManager.HasDoneQuestFor(product));

    /// <summary>
    /// A positive LevelLimitVisilbeType shows the row to players below the level as well.
    /// </summary>
    public static bool ClearLevelLimit(ShopDisplayData row) => row.ProductData is { } product && (product.LevelLimitVisilbeType > 0 || ShopManager.HasLevelFor(product));

    public static bool IsPurchableByUserStatusType(ShopProductData? product, CharacterUsageStatus status) => product?.IsSoldTo(status) == true;

    public static bool IsDisplayedByContentLimit(ShopProductData? product) =>
        product is not null && (product.IsContentLimitVisible || !ShopManager.IsContentLocked(product));

    public void LoadPool()
    {
        var rows = TableHelper.ReadBinary<ShopDisplayData>();
        // ToDictionary throws on a repeated key, so a product index may occur once in the table.
        // Both fields are replaced by a load, and a source handed out earlier keeps the old rows.
        m_Dictionary = rows.ToDictionary(static row => row.ProductIndex);
        m_DataSourceDictionary = BuildDataSource(rows);
    }

    public ShopDisplayData? GetData(uint productIndex) => m_Dictionary.GetValueOrDefault(productIndex);

    /// <summary>The list that all views of the tab share.</summary>
    public ShopDisplayDataSource GetDataSource(int attachId, ShopDisplayDataSource.DirtyContexts dirtyContexts)
    {
        // The marks land on the shared source, so every view of the tab sees the result of the new
        // test. On the empty source SetDirty does nothing, which is why one instance can serve all
        // the empty tabs.
        var source = m_DataSourceDictionary.GetValueOrDefault(attachId, SharedEmptyDataSource);
        source.SetDirty(dirtyContexts);
        return source;
    }

    public ShopDisplayDataSource CopyDataSource(int attachId, ShopDisplayDataSource.DirtyContexts dirtyContexts)
    {
        if (!m_DataSourceDictionary.TryGetValue(attachId, out var source))
            return SharedEmptyDataSource;

        // The copy has its own list and results but the same row objects. It starts without stored
        // results, and a condition that isn't marked counts as passed, so dirtyContexts must name
        // each condition the caller wants tested.
        var copy = ShopDisplayDataSource.Copy(source);
        copy.SetDirty(dirtyContexts);
        return copy;
    }

    private static Dictionary<int, ShopDisplayDataSource> BuildDataSource(List<ShopDisplayData> rows)
    {
        Dictionary<int, ShopDisplayDataSource> sources = [];
        // Keyed by the attach id, which GetDataSource and CopyDataSource must be given. Init sorts
        // the rows and marks all conditions, so the first read tests everything.
        foreach (var tab in rows.Where(static row => row.IsForThisPlatform).GroupBy(static row => ShopManager.GetProductAttachId(row)))
            (sources[tab.Key] = new([.. tab])).Init();
        return sources;
    }
}

/// <summary>A product as plain values.</summary>
public sealed class ShopDisplayItem
{
    public string title = "", titleSub = "", description = "", displayImageName = "";
    public int price;
    public bool isNew;
}
