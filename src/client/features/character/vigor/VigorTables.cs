/// <summary>
/// Holds the vigor rules: which tier a number of points falls in, with its rates, and what a reset
/// costs. LoadPool fills the singleton's list and dictionary from two tables; until then both are
/// empty, so lookups give null and the maxima and costs 0. Resets are looked up by the number of
/// the next one: after 2 resets row 3 is read, and a number without a row costs the highest price.
/// </summary>
public enum VigorTierType
{
    Healthy = 1,
    Weak = 2,
}

/// <summary>A range of vigor points, and how much a hunt brings in it.</summary>
[Table(SystemDefine.TableFileNames.VigorCondition)]
public sealed class VigorConditionData
{
    [CSVFieldInfo("Tier")] public VigorTierType Tier { get; set; }
    [CSVFieldInfo("Min")] public int Min { get; set; }
    [CSVFieldInfo("Max")] public uint Max { get; set; }
    [CSVFieldInfo("ExpRatePercent")] public uint ExpRatePercent { get; set; }
    [CSVFieldInfo("CoinRatePercent")] public uint CoinRatePercent { get; set; }
    [CSVFieldInfo("ItemDropRatePercent")] public uint ItemDropRatePercent { get; set; }
    [CSVFieldInfo("NameTextID", FKPath = typeof(TextRawData))] public int NameTextID { get; set; }
    [CSVFieldInfo("DescTextID", FKPath = typeof(TextRawData))] public int DescTextID { get; set; }

    /// <summary>Its placeholders are the name, the points, the most points and the description.</summary>
    [CSVFieldInfo("DescFormatTextID", FKPath = typeof(TextRawData))] public int DescFormatTextID { get; set; }

    /// <summary>
    /// Both ends belong to the range. As the points are a long, both comparisons run in 64 bits,
    /// though Min is signed and Max is not.
    /// </summary>
    public bool Covers(long vigorPoint) => Min <= vigorPoint && vigorPoint <= Max;
}

/// <summary>What the n-th reset of a day costs, in cash.</summary>
[Table(SystemDefine.TableFileNames.VigorReset)]
public sealed class VigorResetData
{
    [CSVFieldInfo("Count", IsPrimaryKey = true)] public uint Count { get; set; }
    [CSVFieldInfo("Cost")] public uint Cost { get; set; }
}

public sealed class VigorDataTable : Singleton<VigorDataTable>, ITable
{
    private List<VigorConditionData> VigorDataList = [];
    private Dictionary<uint, uint> VigorCostDataDic = [];

    /// <summary>
    /// The nullable cast makes an empty list give null, hence 0, where a plain uint would throw.
    /// </summary>
    public uint MaxVigorPoint => VigorDataList.Max(row => (uint?)row.Max) ?? 0;
    public uint ResetDailyLimit => VigorCostDataDic.Keys.DefaultIfEmpty().Max();
    public uint MaxVigorResetCost => VigorCostDataDic.Values.DefaultIfEmpty().Max();

    public void LoadPool()
    {
        VigorDataList = TableHelper.ReadBinary<VigorConditionData>();
        // Two rows with the same Count make ToDictionary throw.
        VigorCostDataDic = TableHelper.ReadBinary<VigorResetData>().ToDictionary(row => row.Count, row => row.Cost);
    }

    /// <summary>
    /// Where ranges overlap, the first row in table order wins; points outside all ranges give
    /// null.
    /// </summary>
    public VigorConditionData? Get(long vigorPoint) => VigorDataList.Find(row => row.Covers(vigorPoint));

    public VigorConditionData? FindByTier(VigorTierType tier) => VigorDataList.Find(row => row.Tier == tier);

    /// <summary>Of the reset that follows so many.</summary>
    public uint GetResetCost(uint resetCount) => VigorCostDataDic.TryGetValue(resetCount + 1, out var cost) ? cost : MaxVigorResetCost;
}
