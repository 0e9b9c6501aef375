/// <summary>The rules of the rune shop. Only the first row counts.</summary>
[Table("TBL_RUNE_SHOP")]
public sealed class RuneShopData
{
    /// <summary>So many paid renewals have a price of their own.</summary>
    [CSVFieldInfo("renew_limit_count")] public int RenewLimitCount { get; set; }

    /// <summary>Further renewals cost what the last of them did; else there are none.</summary>
    [CSVFieldInfo("is_renew_repeat")] public bool IsRenewRepeat { get; set; }
    [CSVFieldInfo("product_price_type")] public E_PRICE_TYPE ProductPriceType { get; set; }
    [CSVFieldInfo("product_price")] public int ProductPrice { get; set; }
}

/// <summary>A rune that may be on offer.</summary>
[Table("TBL_RUNE_SHOP_PRODUCT")]
public sealed class RuneShopProductData
{
    [CSVFieldInfo("ref_item_index", IsPrimaryKey = true, FKPath = typeof(ItemRawData))] public int ItemIndex { get; set; }
}

/// <summary>The price of a paid renewal, by how many there have been.</summary>
[Table("TBL_RUNE_SHOP_RENEW_COST")]
public sealed class RuneShopRenewCostData
{
    [CSVFieldInfo("renew_count", IsPrimaryKey = true)] public int RenewCount { get; set; }
    [CSVFieldInfo("price_type")] public E_PRICE_TYPE PriceType { get; set; }
    [CSVFieldInfo("price")] public int Price { get; set; }
}

[LoadedOnDemand]
public sealed class RuneShopDataTable : Singleton<RuneShopDataTable>, ITable
{
    private List<RuneShopData>? m_datas;

    private RuneShopData? First
    {
        get
        {
            if (m_datas is null)
                LoadPool();
            return m_datas!.FirstOrDefault();
        }
    }

    public void LoadPool() => m_datas = TableHelper.ReadBinary<RuneShopData>();

    public int GetRenewLimitCount() => First?.RenewLimitCount ?? 0;

    public bool IsRenewRepeat() => First?.IsRenewRepeat ?? false;

    public E_PRICE_TYPE GetPriceType() => First?.ProductPriceType ?? E_PRICE_TYPE.NONE;

    public int GetProductPrice() => First?.ProductPrice ?? 0;

    /// <summary>The row of costs that the next paid renewal has, after so many.</summary>
    public static int NextStep(int paidRenewCount, int limit, bool isRepeated) => isRepeated ? Math.Min(paidRenewCount + 1, limit) : paidRenewCount + 1;
}

[LoadedOnDemand]
public sealed class RuneShopProductDataTable : Singleton<RuneShopProductDataTable>
{
    public List<RuneShopProductData> GetItems() => TableHelper.ReadBinary<RuneShopProductData>();
}

[LoadedOnDemand]
public sealed class RuneShopRenewCostDataTable : Singleton<RuneShopRenewCostDataTable>, ITable
{
    private Dictionary<int, RuneShopRenewCostData>? m_datas;

    public void LoadPool() => TableHelper.ReadBinary(out m_datas);

    public RuneShopRenewCostData? GetData(int count)
    {
        if (m_datas is null)
            LoadPool();
        return m_datas!.GetValueOrDefault(count);
    }
}
