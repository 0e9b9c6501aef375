public partial class UI_RewardPopup
{
    /// <summary>
    /// Passes class 0, that of the selected character, and no parent.
    /// </summary>
    public static void Show(RewardItem item, bool enableLinkToContents, Action? onClose) => UI_RewardPopupUtility.ShowPopup(item, 0, enableLinkToContents, null);
}
