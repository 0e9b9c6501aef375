public partial class ContentLimitManager
{
    /// <summary>For the shells behind buttons that no content limit locks.</summary>
    public static void ShowNotReady() => UIManager.instance.uiAlertWindow.ShowAlert(TextDataTable.instance.GetText(TextEnum.MENU_NOT_READY), AlertSeconds);
}
