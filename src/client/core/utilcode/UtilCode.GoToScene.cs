using Engine;

public static partial class UtilCode
{
    /// <summary>Asks whether to leave for another place, and then leaves.</summary>
    /// <param name="argEnum">The name of the place.</param>
    public static void GoToScene(Action action, TextEnum argEnum)
    {
        var texts = TextDataTable.instance;
        var box = UI_BMessageBox.ShowOkCancel(
            texts.GetText(TextEnum.MSG_TITLE_NOTICE), texts.GetTextFormat(TextEnum.MESSAGE_SceneManager_15, texts.GetText(argEnum)));
        if (box.Exists())
            box.OnOK = action;
    }
}
