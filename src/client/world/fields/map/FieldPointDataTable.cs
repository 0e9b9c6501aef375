/// <summary>
/// Holds four score thresholds for each map, with the reward that belongs to each. LoadPool reads
/// the raw rows and wraps each in a FieldPointData, stored by MapIndex. When a threshold is
/// announced, FindRewardIndexByFieldPoint turns the score into an index and RewardToString turns
/// that index into text for the chat. Thresholds and rewards are tied together only by their
/// position in the two arrays.
/// </summary>
[Table(SystemDefine.TableFileNames.FieldPoint)]
public sealed class FieldPointRawData
{
    [CSVFieldInfo("MapIndex", IsPrimaryKey = true, FKPath = typeof(SceneData))] public int MapIndex { get; set; }
    [CSVFieldInfo("RewardPoint_1")] public int RewardPoint_1 { get; set; }
    [CSVFieldInfo("RewardPoint_2")] public int RewardPoint_2 { get; set; }
    [CSVFieldInfo("RewardPoint_3")] public int RewardPoint_3 { get; set; }
    [CSVFieldInfo("RewardPoint_4")] public int RewardPoint_4 { get; set; }

    /// <summary>1: a buff, whose parameters start with its state; 2: gold, whose parameter is the amount.</summary>
    [CSVFieldInfo("RewardPointRewardType")] public int RewardPointRewardType { get; set; }
    /// <summary>
    /// Parameters are separated by a slash; RewardToString splits them.
    /// </summary>
    [CSVFieldInfo("RewardPointReward_1")] public string RewardPointReward_1 { get; set; } = "";
    [CSVFieldInfo("RewardPointReward_2")] public string RewardPointReward_2 { get; set; } = "";
    [CSVFieldInfo("RewardPointReward_3")] public string RewardPointReward_3 { get; set; } = "";
    [CSVFieldInfo("RewardPointReward_4")] public string RewardPointReward_4 { get; set; } = "";
}

/// <summary>The scores at which a field rewards its realm.</summary>
public sealed class FieldPointData(FieldPointRawData row)
{
    public const int REWARD_COUNT = 4;

    private const int Buff = 1, Gold = 2;

    public int MapIndex { get; } = row.MapIndex;
    /// <summary>
    /// Must keep the order of RewardPointRewardParam. With thresholds 100, 200, 300 and 400, a
    /// score of 300 gives index 2, while 250 gives -1, since only an equal score matches.
    /// </summary>
    public int[] RewardPoint { get; } = [row.RewardPoint_1, row.RewardPoint_2, row.RewardPoint_3, row.RewardPoint_4];
    public int RewardPointRewardType { get; } = row.RewardPointRewardType;
    public string[] RewardPointRewardParam { get; } =
        [row.RewardPointReward_1, row.RewardPointReward_2, row.RewardPointReward_3, row.RewardPointReward_4];

    /// <summary>-1 when the score is none of the thresholds.</summary>
    public int FindRewardIndexByFieldPoint(int fieldPoint) => Array.IndexOf(RewardPoint, fieldPoint);

    /// <summary>
    /// The index must be from 0 to 3, so a caller has to rule out -1 first. Gold "500" gives the
    /// gold text with 500. A buff needs at least two parts: "12/60" looks up state 12, while "12"
    /// alone, an unknown state or another reward type gives an empty text.
    /// </summary>
    public string RewardToString(int index) => (RewardPointRewardType, RewardPointRewardParam[index].Split('/')) switch
    {
        (Gold, [var amount, ..]) => TextDataTable.instance.GetTextFormat(TextEnum.CHAT_FIELDPOINT_REWARD_GOLD, amount.ToInt32()),
        (Buff, [var state, _, ..]) when StateDataTable.instance.GetItemFromPool(state.ToInt32()) is { } buff =>
            TextDataTable.instance.GetTextFormat(TextEnum.CHAT_FIELDPOINT_REWARD_BUFF, buff.Desc),
        _ => "",
    };
}

public sealed class FieldPointDataTable : Singleton<FieldPointDataTable>, ITable
{
    private Dictionary<int, FieldPointData> m_Dictionary = [];

    /// <summary>
    /// Replaces the whole dictionary; two rows with the same MapIndex would make ToDictionary
    /// throw.
    /// </summary>
    public void LoadPool() =>
        m_Dictionary = TableHelper.ReadBinary<FieldPointRawData>()
            .ToDictionary(static row => row.MapIndex, static row => new FieldPointData(row));

    /// <summary>
    /// Null for a map without a row, for which no reward is announced.
    /// </summary>
    public FieldPointData? GetItemFromPool(int mapIndex) => m_Dictionary.GetValueOrDefault(mapIndex);
}
