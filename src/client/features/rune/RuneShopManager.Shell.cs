/*
 * Offers the rune shop's members with fixed answers and keeps no offer between calls. Requests and
 * reply handlers have empty bodies, so calling them changes no state and raises neither event.
 * Lookups give null and numbers give 0, which callers must be able to display.
 */
using Engine;

public partial class RuneShopManager : Singleton<RuneShopManager>
{
    public XAction onUpdateDataSource { get; } = new();
    public XAction<bool> RenewalPriceUpdated { get; } = new();
    public int RenewPrice => 0;
    /// <summary>
    /// Lies before any present time, so a comparison with the clock reads as expired.
    /// </summary>
    public DateTime ExpiredTime => DateTime.MinValue;

    public void Clear() { }

    public int GetRenewCount() => 0;

    /// <summary>
    /// Null whatever the filters, so a caller must cope with having no list to show.
    /// </summary>
    public ScrollViewDataSource<RuneShopDisplayItem>? RequestShopItems(int shape, int symbol) => null;

    public void UpdatePrice() { }

    public void SendRenew(int userCash) { }

    public void FreeRenew() { }

    public void BuyRune(int productIndex) { }

    public void OnSC_RuneShopRenew(SC_RuneShopRenew reply) { }

    public void OnSC_RuneShopRenewPriceCheck(SC_RuneShopRenewPriceCheck reply) { }

    public void OnSC_RuneShopBuyProduct(SC_RuneShopBuyProduct reply) { }
}

public partial class RuneShopDisplayItem
{
    public int ProductIndex { get; set; }
    /// <summary>
    /// Starts empty rather than null, so it can be looped over before it is set.
    /// </summary>
    public uint[] OptionIndexes { get; set; } = [];
    public StatusObjectData?[] Options { get; set; } = [];
    public ItemDataBlock.Handle ItemData { get; set; }
}

public partial class RuneShopDataTable : Singleton<RuneShopDataTable>
{
    public int GetRenewLimitCount() => 0;

    public bool IsRenewRepeat() => false;

    public E_PRICE_TYPE GetPriceType() => E_PRICE_TYPE.HONOR;

    public int GetProductPrice() => 0;
}

public partial class RuneCategoryData
{
    public string Name { get; set; } = "";
}

public partial class RuneCategoryDataTable : Singleton<RuneCategoryDataTable>
{
    /// <summary>
    /// Null for each symbol; check before reading Name.
    /// </summary>
    public RuneCategoryData? GetData(int symbolType) => null;
}

public partial class UI_RuneSymbolFilter : Component
{
    public XAction<int> onClickFilter { get; } = new();

    public void Initialize() { }

    public void SetShapeFilter(int index) { }

    public void SetSymbolFilter(int symbolType) { }
}
