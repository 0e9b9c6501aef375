public partial class RewardResultData : IDataSource
{
    /// <summary>
    /// Keeps nothing of the result, so the totals below stay 0.
    /// </summary>
    public RewardResultData(RewardToInvenResult result, int characterIndex) { }

    public RewardResultData(Reward mailReward, int characterIndex) { }

    public int FixedCoin => 0;
    public int FixedExp => 0;
    public string RewardToMailMessage => "";
    public List<string> RewardEventItemMessageList { get; } = [];

    public object? GetData(int index) => null;

    /// <summary>
    /// With 0 rows, no index is valid for GetData.
    /// </summary>
    public int GetTotalCount() => 0;
}
