public partial class UIPage_Skill : UIPageBase
{
    public enum InnerPageTypes
    {
        Select = 0,
        SetEffect = 1,
    }

    /// <summary>
    /// Static, so a caller can set it without holding an instance of the page.
    /// </summary>
    public static InnerPageTypes NextInnerPage { get; set; }

    public static UI_Skill.PanelTypes? PanelType { get; set; }
}
