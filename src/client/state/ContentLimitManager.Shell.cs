public partial class ContentLimitManager
{
    /// <summary>For the shells behind buttons that no content limit locks.</summary>
    public static void ShowNotReady() => UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.MENU_NOT_READY);
}
