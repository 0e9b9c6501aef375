public static partial class UtilCode
{
    /// <summary>Opens the web page of a help topic, or says that there is none yet.</summary>
    public static void ShowHelp(int helpKey)
    {
        if (HelpDataTable.instance.GetItemFromPool(helpKey) is not { URL: not "" } help)
        {
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_HELP_READY);
            return;
        }

        UI_Forum.Open(forum => forum.ShowHelpWebView(help, showReadyMessge: true));
    }
}
