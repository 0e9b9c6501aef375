/*
 * Fills a popup with the name, icon and description of one skill level, looked up by index in the
 * table of active or of passive skills. UpdateView and UpdateViewPassive are the two ways in, and
 * UI_SkillSlot shares ChooseIcon and supplies the wing's opening level.
 */
using Engine;

/// <summary>Describes one level of a skill that an item or a monster has.</summary>
public sealed class UI_SkillUp_Popup : UIPopup
{
    public Label m_Name, m_Description, m_ResourceType;
    public Image m_SkillIcon, m_SpecializeSkillIcon;

    public static string GetSkillName(string skillName, int skillLevel) => skillName;

    /// <summary>Shows the image that suits the skill's type, and hides the other.</summary>
    internal static Image ChooseIcon(Skill? skill, Image normal, Image specialize)
    {
        // A null skill, as passive ones pass it, compares as false and gets the normal image.
        var isSpecialize = skill?.Type == (int)E_SKILL_TYPE.ADD_STATE;
        normal.ShowIf(!isSpecialize);
        specialize.ShowIf(isSpecialize);
        return isSpecialize ? specialize : normal;
    }

    public void UpdateView(int skillID, int skillLevel, bool showSkillLevel)
    {
        if (SkillDataTable.instance.GetSkill(skillID) is not { } skill)
        {
            m_Name.Text = $"{skillID}";
            return;
        }

        // A level without a row yields a null handle; then the skill's general description is
        // shown and the cooldown line is hidden.
        var level = SkillDataTable.instance.GetSkillLevelData(skillID, skillLevel);
        ChooseIcon(skill, m_SkillIcon, m_SpecializeSkillIcon).ShowSkill(skill.Icon);
        (m_Name.Text, m_Description.Text) = (GetSkillName(skill.Name, skillLevel), level.IsNull ? skill.Description : level.Description);
        m_ResourceType.WriteOrHide(level.IsNull ? null : TextEnum.MESSAGE_UI_SkillUp_Popup_01.Text(level.CoolDown));
    }

    public void UpdateViewPassive(int skillID, int skillLevel, bool showSkillLevel, bool isWing, bool isLimit)
    {
        if (SkillDataTable.instance.GetSkillPassive(skillID) is not { } skill)
        {
            m_Name.Text = $"{skillID}";
            return;
        }

        ChooseIcon(null, m_SkillIcon, m_SpecializeSkillIcon).ShowSkill(skill.Icon);
        m_Name.Text = GetSkillName(skill.Name, skillLevel);
        m_Description.Text = SkillDataTable.instance.GetSkillPassiveLevelData(skillID, skillLevel)?.Description ?? skill.Description;
        // The line that holds the cooldown for active skills tells here at which level a locked
        // wing opens its skill.
        m_ResourceType.WriteOrHide(isWing && isLimit ? TextEnum.UI_WING_SKILL_OPEN_LEVEL.Text(UI_SkillSlot.WingSkillLevel) : null);
    }
}
