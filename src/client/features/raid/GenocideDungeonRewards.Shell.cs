public partial class GenocideDungeonRewardData
{
    /// <summary>
    /// A plain number from 0; nothing here keeps the orders unique or sorted.
    /// </summary>
    public int RewardOrder { get; set; }
    public int RewardScore { get; set; }
    public E_REWARD_TYPE RewardType { get; set; }
    public int RewardRefIndex { get; set; }
    public int RewardAmout { get; set; }
}

public partial class GenocideDungeonRewardDataTable : Singleton<GenocideDungeonRewardDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Null for every map and score, so a caller must be able to show no current reward.
    /// </summary>
    public GenocideDungeonRewardData? GetCurrentRewardData(int mapIndex, int currentScore) => null;

    /// <summary>
    /// Null as well, which a caller cannot tell from having reached the last reward.
    /// </summary>
    public GenocideDungeonRewardData? GetNextRewardData(int mapIndex, int rewardOrder) => null;
}

public partial class GenocideDungeonRecommendDataTable : Singleton<GenocideDungeonRecommendDataTable>
{
    /// <summary>
    /// Empty rather than null, so it can go straight into a label.
    /// </summary>
    public string GetRecommendText(int mapIndex, int score) => "";
}
