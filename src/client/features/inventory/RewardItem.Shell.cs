public partial class RewardItem
{
    public bool IsInMail { get; set; }

    /// <summary>
    /// Reads neither argument and returns an item with its default contents.
    /// </summary>
    public static RewardItem CreateRewardItem(Reward reward, int characterIndex) => new();
}
