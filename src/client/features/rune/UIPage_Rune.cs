/// <summary>The runes.</summary>
public partial class UIPage_Rune : UIPageBase
{
    /// <summary>Shows how runes grow, with the way that <paramref name="states"/> says.</summary>
    public void OpenRuneDevelopment(UI_Rune.States states) { }
}
