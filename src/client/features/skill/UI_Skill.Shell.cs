/*
 * Declares the skill screen as a UIBase, with the panel kinds that UIPage_Skill.PanelType picks
 * from.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_Skill : UIBase
{
    public enum PanelTypes
    {
        Skill = 0,
    }
}
