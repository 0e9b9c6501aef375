public partial class UI_HotTimeItemInfo_Popup : UIPopup
{
    /// <summary>
    /// Returns at once and opens nothing.
    /// </summary>
    public static void Show() { }
}
