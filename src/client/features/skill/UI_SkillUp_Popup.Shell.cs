/*
 * Declares a popup whose UpdateView accepts a skill and its level and leaves the view unchanged.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_SkillUp_Popup : UIPopup
{
    public void UpdateView(int skillID, int skillLevel, bool showSkillLevel) { }
}
