/// <summary>The skills of the selected character.</summary>
public partial class UIPage_Skill : UIPageBase
{
    /// <summary>The parts of the page.</summary>
    public enum InnerPageTypes
    {
        Select = 0,
        SetEffect = 1,
    }

    /// <summary>What the page opens with.</summary>
    public static InnerPageTypes NextInnerPage { get; set; }

    /// <inheritdoc cref="NextInnerPage"/>
    public static UI_Skill.PanelTypes? PanelType { get; set; }
}
