public partial class UI_Purchase_Popup : UIPopup
{
    public Action<DialogResults>? OnClosed { get; set; }
    /// <summary>
    /// Confirm passes a count of 1, and a null description unless the player already has every
    /// piece of the costume.
    /// </summary>
    public void UpdateView(uint productIndex, int count, string? description) { }
    public void UpdateViewSubImage(string title, string description, string iconName, int userCash, long characterCash) { }
    public void UpdateViewShopExceptionInfo(string productKey, int spendingUserCash, long characterCash) { }
}
