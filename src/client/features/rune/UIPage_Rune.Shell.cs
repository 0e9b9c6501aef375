public partial class UIPage_Rune : UIPageBase
{
    /// <summary>
    /// The body is empty, so a call returns without any effect.
    /// </summary>
    public void OpenRuneDevelopment(UI_Rune.States states) { }
}
