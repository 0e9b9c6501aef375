public partial class ShopDisplayData
{
    public uint ProductIndex { get; set; }
    public string Name { get; set; } = "";
    public string Desc { get; set; } = "";
    public string IconName { get; set; } = "";

    /// <summary>
    /// LeaveMatchingFor asks before buying such a row while the player waits for a party, and
    /// ShowPreview opens a web page for it unless it is a costume.
    /// </summary>
    public bool HasOpenAnimation { get; set; }
    public int AnimationType { get; set; }
    public int MileageIndex { get; set; }
    /// <summary>
    /// The row that Buy takes when this one must still be waited for; if GetData finds none under
    /// this index, the click is dropped.
    /// </summary>
    public uint ToggleProduct { get; set; }
    public uint ToggleMileageProduct { get; set; }
    /// <summary>
    /// Created with the row and get-only, so its contents can be changed but the object cannot be
    /// replaced.
    /// </summary>
    public ShopProductData ProductData { get; } = new();
}

public partial class ShopDisplayDataTable : Singleton<ShopDisplayDataTable>, ITable
{
    private readonly Dictionary<uint, ShopDisplayData> m_Dictionary = [];

    public void LoadPool() { }

    /// <summary>
    /// An unknown index gives null, not an exception; Buy relies on this for a row without a
    /// replacement.
    /// </summary>
    public ShopDisplayData? GetData(uint productIndex) => m_Dictionary.GetValueOrDefault(productIndex);
}

public partial class ShopProductData
{
    public uint ProductIndex { get; set; }
    public int Price { get; set; }
    public int Mileage { get; set; }
    public int CondMileageIndex { get; set; }
    public PriceInformation PriceInfo { get; } = new();
    public RewardInformation RewardInfo { get; } = new();
    public RewardInformation RewardInfoBonus { get; } = new();
    public RewardInformation RewardInfoGuild { get; } = new();
}

public partial class ShopProductDataTable : Singleton<ShopProductDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Null for any index; ShowBuyPopup tests for it and returns without opening anything.
    /// </summary>
    public ShopProductData? GetData(uint productIndex) => null;
}

public partial class ShopCashPriceInfoDataTable : Singleton<ShopCashPriceInfoDataTable>, ITable
{
    public void LoadPool() { }

    public string GetPriceText(uint productIndex) => "";
}

public partial class ShopDisplayTabDataTable : Singleton<ShopDisplayTabDataTable>, ITable
{
    public void LoadPool() { }

    public void CheckUnUsed() { }

    public ShopDisplayTabData? GetTownShopDataByCategory(int refTabIndex) => null;
}

public partial class ShopDisplayTabData
{
    public CurrencyType[] GetTopbarDisplayCurrencyTypes() => [];
}
