public partial class CurrencyInfoDataTable : Singleton<CurrencyInfoDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Gives a new, empty list at each call, so callers can loop without a null check.
    /// </summary>
    public List<CurrencyInfoData> GetTopBarMoreCurrencyInfos() => [];
}

public partial class CurrencyInfoData
{
    public CurrencyType CurrencyType { get; set; }

    public string TopbarIconName { get; set; } = "";
}
