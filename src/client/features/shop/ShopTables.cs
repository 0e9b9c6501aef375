/// <summary>How the shop shows a product.</summary>
public partial class ShopDisplayData
{
    public uint ProductIndex { get; set; }
    public string Name { get; set; } = "";
    public string Desc { get; set; } = "";
    public string IconName { get; set; } = "";

    /// <summary>What is in it is shown with an effect that fills the screen.</summary>
    public bool HasOpenAnimation { get; set; }
}

public partial class ShopDisplayDataTable : Singleton<ShopDisplayDataTable>, ITable
{
    private readonly Dictionary<uint, ShopDisplayData> m_Dictionary = [];

    public void LoadPool() { }

    public ShopDisplayData? GetData(uint productIndex) => m_Dictionary.GetValueOrDefault(productIndex);
}

/// <summary>What a product costs and gives.</summary>
public partial class ShopProductData
{
    public RewardInformation RewardInfo { get; } = new();
    public RewardInformation RewardInfoBonus { get; } = new();
    public RewardInformation RewardInfoGuild { get; } = new();
}

public partial class ShopProductDataTable : Singleton<ShopProductDataTable>, ITable
{
    public void LoadPool() { }

    public ShopProductData? GetData(uint productIndex) => null;
}

/// <summary>Prices in money.</summary>
public partial class ShopCashPriceInfoDataTable : Singleton<ShopCashPriceInfoDataTable>, ITable
{
    public void LoadPool() { }

    public string GetPriceText(uint productIndex) => "";
}

/// <summary>The tabs of the shop.</summary>
public partial class ShopDisplayTabDataTable : Singleton<ShopDisplayTabDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>Finds the tabs that have nothing for the player.</summary>
    public void CheckUnUsed() { }
}
