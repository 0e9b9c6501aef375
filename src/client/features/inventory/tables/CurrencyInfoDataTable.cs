/// <summary>How a currency is shown.</summary>
[Table("TBL_CURRENCY_INFO")]
public sealed class CurrencyInfoData
{
    [CSVFieldInfo("CurrencyType", IsPrimaryKey = true)] public CurrencyType CurrencyType { get; set; }
    [CSVFieldInfo("IconName", IsSprite = true)] public string IconName { get; set; } = "";
    [CSVFieldInfo("RewardIconName", IsSprite = true)] public string RewardIconName { get; set; } = "";
    [CSVFieldInfo("TopbarIconName", IsSprite = true)] public string TopbarIconName { get; set; } = "";
    [CSVFieldInfo("TopbarPlusButton")] public bool TopbarPlusButton { get; set; }
    /// <summary>
    /// Position among the further currencies of the top bar; a row with zero or less is left out of
    /// that list.
    /// </summary>
    [CSVFieldInfo("TopbarMoreShowOrder")] public int TopbarMoreShowOrder { get; set; }
}

public sealed class CurrencyInfoDataTable : Singleton<CurrencyInfoDataTable>, ITable
{
    private Dictionary<CurrencyType, CurrencyInfoData> m_Infos = [];
    /// <summary>
    /// Built from m_Infos in LoadPool. The getter hands out this very list, so a caller that
    /// changes it changes it for everyone.
    /// </summary>
    private List<CurrencyInfoData> m_TopBarMoreCurrencyInfos = [];

    public void LoadPool()
    {
        TableHelper.ReadBinary(out m_Infos);
        // Rows with the orders 2, 0 and 1 become the list 1, 2. Equal orders keep the sequence in
        // which the dictionary yields them.
        m_TopBarMoreCurrencyInfos = [.. m_Infos.Values.Where(row => row.TopbarMoreShowOrder > 0).OrderBy(row => row.TopbarMoreShowOrder)];
    }

    /// <summary>
    /// Gives null for a type that has no row.
    /// </summary>
    public CurrencyInfoData? GetCurrencyInfo(CurrencyType type) => m_Infos.GetValueOrDefault(type);

    /// <summary>The further currencies that the top bar lists, in their order.</summary>
    public List<CurrencyInfoData> GetTopBarMoreCurrencyInfos() => m_TopBarMoreCurrencyInfos;
}
