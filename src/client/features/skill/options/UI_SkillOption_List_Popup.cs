/*
 * Fills a list with one row for each skill of the chosen tab and, inside each row, a list of that
 * skill's levels. SetSelectedTabIndex turns the skills into Entry records; the skill slot casts
 * its data back to Entry and builds a (level, option) pair per level, which the option slot casts
 * in turn. The slots receive plain objects, so a change to the record or the pair must be made on
 * both sides.
 */
using Engine;

/// <summary>All skills of the class, each with the options that are in effect at its levels.</summary>
public sealed class UI_SkillOption_List_Popup : UIPopup
{
    private const int PassiveTab = 1;

    public UI_Tab m_Tab;
    public UI_ScrollViewTemplate m_ScrollView;

    public override void OnAwake() => m_Tab.OnSelectedIndexChanged.Add(SetSelectedTabIndex);

    public void UpdateView(E_SKILL_WORK_TYPE initialSkillWorkType) => SetSelectedTabIndex(initialSkillWorkType == E_SKILL_WORK_TYPE.PASSIVE ? PassiveTab : 0);

    /// <summary>
    /// Passive skills carry their own level, while active ones are paired with a separate level
    /// list by position, so both lists must have the same order; Zip stops at the end of the
    /// shorter one.
    /// </summary>
    public void SetSelectedTabIndex(int tabIndex)
    {
        var model = SkillModel.m_Model;
        m_Tab.SelectedIndex = tabIndex;
        m_ScrollView.SetData(tabIndex == PassiveTab
            ? model.PassiveSkills.Skills_Passive.Select(static skill =>
                new UI_SkillOption_List_Popup_SkillSlot.Entry(E_SKILL_WORK_TYPE.PASSIVE, skill.Index, skill.Icon, skill.Name, skill.Description, skill.Level, skill.MaxLevel))
            : model.ActiveSkills.m_TotalSkills.Zip(model.ActiveSkills.m_TotalSkillLevelDatas, static (skill, level) =>
                new UI_SkillOption_List_Popup_SkillSlot.Entry(E_SKILL_WORK_TYPE.ACTIVE, skill.Index, skill.Icon, skill.Name, skill.Description, level.Level, skill.MaxLevel)));
    }

    /// <summary>
    /// An Entry holds no option, since the slots look options up in their UpdateView; the same
    /// entries therefore still serve after OnSkillOptionInit.
    /// </summary>
    protected override void WhenEnabled() => WhileShown.Add(CharacterManager.instance.OnSkillOptionInit, _ => m_ScrollView.UpdateRect(true));
}

public sealed class UI_SkillOption_List_Popup_SkillSlot : ScrollViewSlot
{
    internal sealed record Entry(E_SKILL_WORK_TYPE WorkType, int Index, string Icon, string Name, string Description, int Level, int MaxLevel);

    public Image m_SkillIconImage;
    public Label m_SkillLevelText, m_SkillNameText, m_SkillDescriptionText;
    public UI_ScrollViewTemplate m_ScrollView;

    public override void UpdateView(object? data, bool isSelected)
    {
        var skill = (Entry)data!;
        m_SkillIconImage.ShowSkill(skill.Icon);
        (m_SkillNameText.Text, m_SkillDescriptionText.Text, m_SkillLevelText.Text) = (skill.Name, skill.Description, $"Lv.{skill.Level}");
        // A skill without an option group gets no rows. With MaxLevel 5 and Level 3 there are five
        // rows, and 4 and 5 carry null without a lookup.
        m_ScrollView.SetData(Enumerable.Range(1, SkillOptionUtil.GroupOf(skill.WorkType, skill.Index) > 0 ? skill.MaxLevel : 0).Select(level =>
            (level, level <= skill.Level ? SkillOptionUtil.Set?.GetSkillOptionData(skill.WorkType, skill.Index, level) : null)));
    }
}

public sealed class UI_SkillOption_List_Popup_SkillOptionSlot : ScrollViewSlot
{
    public SceneObject m_ActiveObject, m_InactiveObject;
    public Label m_SkillOptionNameText, m_SkillOptionValueText, m_SkillOptionSlotLevelText;

    public override void UpdateView(object? data, bool isSelected)
    {
        var (level, option) = ((int, SkillOptionData?))data!;
        (m_ActiveObject.Active, m_InactiveObject.Active) = (option is not null, option is null);
        m_SkillOptionSlotLevelText.Text = TextEnum.UI_SkillOption_List_Popup.Text(level);
        if (option is not null)
            SkillOptionUtil.Write(option, m_SkillOptionNameText, m_SkillOptionValueText);
    }
}
