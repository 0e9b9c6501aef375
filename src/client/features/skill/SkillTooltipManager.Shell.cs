public partial class SkillTooltipManager : Singleton<SkillTooltipManager>
{
    /// <summary>
    /// Returns at once, whatever the arguments, so nothing on screen changes.
    /// </summary>
    public void Show(int level, int cooltime, string title, string desc, UI_PlayActionButtons.SkillTooltipPositionClassType type) { }
}
