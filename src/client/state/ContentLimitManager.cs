using Engine;

/// <summary>Tells the player how a closed content opens, and everyone else when he has come so far that one may have opened.</summary>
public class ContentLimitManager : Singleton<ContentLimitManager>
{
    private const float AlertSeconds = 1;

    /// <param name="bUsingAlertWindow">The text goes by itself; otherwise the player confirms it.</param>
    public void ShowContentGuide(E_CONTENT_TYPE type, bool bUsingAlertWindow)
    {
        if (ContentLimitDataTable.instance.GetData(type) is null)
            return;

        var message = UserDataStorage.ContentLimitInfo.Value.GetContentGuideText(type);
        if (bUsingAlertWindow)
            UIManager.instance.uiAlertWindow.ShowAlert(message, AlertSeconds);
        else
            UI_BMessageBox.Show(TextDataTable.instance.GetText(TextEnum.MSG_TITLE_NOTICE), message);
    }

    public void OnLevelChange(int level) => Notify();

    public void OnCompletedMainQuestGroupIndexChanged(int index, ParameterType parameter) => Notify();

    public void OnCompleteQuestComplete(QuestProcess quest) => Notify();

    private static void Notify() => UserDataStorage.ContentLimitInfo.NotifyValueChange(ParameterType.None);
}
