public static partial class PacketFlow
{
    /// <summary>Books the money and the items of a reward.</summary>
    public static void UpdateRewardInvenResult(RewardToInvenResult invenResult) { }
}
