public partial class UI_MailRewardListPopup
{
    /// <summary>
    /// Hands the whole list to one message box with a fixed title and text.
    /// </summary>
    public static void ShowPopup(List<RewardItem> items, RewardToInvenResult record) =>
        UI_BMessageBox_Reward_Popup.Show(items, TextEnum.UI_Reward_Title, TextEnum.MESSAGE_UI_BMessageBox_ItemReward_02);
}
