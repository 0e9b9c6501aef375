public sealed partial class UIManager
{
    /// <summary>Thanks the player for a rating.</summary>
    public void ShowRatingRewardPopup(RewardInformation rewardInfo, string displayName) => NewAsync<UI_RatingReward>((_, screen) =>
    {
        var popup = (UI_RatingReward)screen;
        popup.UpdateView(rewardInfo, displayName);
        popup.Open();
    });
}
