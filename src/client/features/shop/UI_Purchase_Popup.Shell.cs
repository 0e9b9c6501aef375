public partial class UI_Purchase_Popup : UIPopup
{
    public Action<DialogResults>? OnClosed { get; set; }
    public void UpdateViewShopExceptionInfo(string productKey, int spendingUserCash, long characterCash) { }
}
