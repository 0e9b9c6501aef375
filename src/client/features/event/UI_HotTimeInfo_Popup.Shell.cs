public partial class UI_HotTimeInfo_Popup : UIPopup
{
    /// <summary>
    /// Returns at once, without reading the map index.
    /// </summary>
    public static void Show(int mapIndex) { }
}
