public sealed partial class UIManager
{
    /// <summary>Tells of one reward that the player has got.</summary>
    public void ShowRatingRewardPopup(RewardInformation rewardInfo, string displayName) => NewAsync<UI_RatingReward>((_, screen) =>
    {
        var popup = (UI_RatingReward)screen;
        popup.UpdateView(rewardInfo, displayName);
        popup.Open();
    });
}
