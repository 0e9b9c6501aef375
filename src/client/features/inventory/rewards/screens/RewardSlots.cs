internal static class RewardSlots
{
    /// <summary>A click on it then explains the reward.</summary>
    public static void ShowReward(this UI_ItemSlotHolder slot, RewardItem? reward)
    {
        slot.UpdateView(reward);
        slot.SetOnClick(static item => UI_RewardPopupUtility.ShowPopup(item, 0, true, null));
    }
}
