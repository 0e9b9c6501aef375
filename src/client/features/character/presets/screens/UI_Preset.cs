/*
 * Opens the preset page and shows the attack and defence totals of the selected character. The
 * totals are worked out afresh when the screen is shown, when the active preset changes and when
 * the status changes. Two buttons lead on to the skill and specialisation pages.
 */
using Engine;

/// <summary>Sets of equipment and skills to change between.</summary>
public sealed class UIPage_Preset : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.UIPAGELIST_PRESET;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUIAsync<UI_Preset>();
    }
}

/// <summary>The active preset's totals. Its tabs and parts follow the preset by themselves.</summary>
public sealed class UI_Preset : PageScreen
{
    public Label m_TotalAttackText, m_TotalDefenseText;

    public void UpdateTotalStatusView()
    {
        var character = CharacterManager.instance.GetSelectedCharacterObjectData();
        // The totals are read only after this recalculation. Without a selected character both
        // labels show 0.
        character?.CalcStatusCurrent();
        m_TotalAttackText.Text = StringUtil.StringThousandsSeperate(character?.TotalAttack ?? 0);
        m_TotalDefenseText.Text = StringUtil.StringThousandsSeperate(character?.TotalDefence ?? 0);
    }

    public void OnClickSkillMenu()
    {
        if (!UtilCode.CanUseContentInAwakenTransformaion(TextEnum.AWAKEN_SYSTEM_MSG_40))
            return;

        (UIPage_Skill.NextInnerPage, UIPage_Skill.PanelType) = (UIPage_Skill.InnerPageTypes.Select, UI_Skill.PanelTypes.Skill);
        // The page's static start values are set before it opens, and only once the transformation
        // check has passed.
        UI_PresetPart.OpenUnlessLocked<UIPage_Skill>(E_CONTENT_TYPE.SKILL);
    }

    public void OnClickSpecializeMenu() => UI_PresetPart.OpenUnlessLocked<UIPage_SpecializeSkill>(E_CONTENT_TYPE.SPECIALIZE);

    protected override void WhenEnabled()
    {
        WhileShown.Add(PresetHandler.OnPresetIndexUpdated, _ => UpdateTotalStatusView());
        WhileShown.BindStatus(_ => UpdateTotalStatusView());
        UpdateTotalStatusView();
    }
}
