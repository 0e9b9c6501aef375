public partial class UIPage_AwakenCharacter_Preview : UIPageBase
{
    /// <summary>
    /// Static, so it can be set before the page exists.
    /// </summary>
    public static int s_ReservedAwakenPreviewCharacterIndex { get; set; }

    /// <summary>
    /// Null at each read, so check it before calling ShowAwakenCompleteGameObjects.
    /// </summary>
    public UI_AwakenCharacter_Preview? AwakenCharacterPreviewUI => null;
}

public partial class UI_AwakenCharacter_Preview : UIBase
{
    public void ShowAwakenCompleteGameObjects(bool show) { }
}
