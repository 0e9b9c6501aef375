using Engine;

/// <summary>The skills of the selected character and their slots.</summary>
[PlainTemplate(false)]
public partial class UI_Skill : UIBase
{
    public enum PanelTypes
    {
        Skill = 0,
    }
}
