/// <summary>Which contents are still closed to the player.</summary>
public partial class ContentLimitInformation
{
    /// <param name="level">0 asks for the current character.</param>
    public bool IsContentLock(E_CONTENT_TYPE type, int level, uint userQuestGroupIndex) => false;
}

public partial class ContentLimitManager : Singleton<ContentLimitManager>
{
    /// <summary>Tells the player how a content opens.</summary>
    public void ShowContentGuide(E_CONTENT_TYPE type, bool bUsingAlertWindow) { }
}
