public partial class UI_MenuArena : UIPopup
{
    /// <summary>
    /// Keeps no tab type to forget, so calling it changes nothing.
    /// </summary>
    public static void ResetLastSelectedTabType() { }
}
