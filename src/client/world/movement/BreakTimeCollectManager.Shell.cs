public partial class BreakTimeCollectManager
{
    /// <summary>
    /// The rewards are neither read nor kept.
    /// </summary>
    public void RewardToMailArr(Reward[] rewards) { }
}
