/// <summary>Awakening.</summary>
public partial class UIPage_Awaken : UIPageBase
{
    /// <summary>Shows a board, as soon as the screen has loaded.</summary>
    public void ReservedAwakenBoardType(UI_Awaken.BoardType boardType) { }
}
