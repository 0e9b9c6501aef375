/// <summary>A reward as it is shown: an item with its name and number.</summary>
public partial class RewardItem
{
    public string Name => "";

    /// <param name="characterIndex">The class of the character that gets it.</param>
    public static RewardItem CreateRewardItem(RewardInformation reward, int characterIndex) => new();
}
