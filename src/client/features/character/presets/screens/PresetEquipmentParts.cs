/*
 * Draws the wing skill, the attribute attacks and the soul armour skills of the selected
 * character. UI_PresetPart sets the course: WhenEnabled subscribes UpdateView to the change of
 * preset and draws once, and each subclass calls it first and then adds its own triggers. Every
 * draw reads the character afresh, so a part holds no copy of the preset that could grow stale.
 */
using Engine;

/// <summary>A part of the preset page. It is drawn when it appears and at each switch of presets.</summary>
public abstract class UI_PresetPart : BComponent
{
    protected static CharacterObjectData? Selected => CharacterManager.instance.GetSelectedCharacterObjectData();

    /// <summary>Shows the content's guide instead while it is locked.</summary>
    public static void OpenUnlessLocked<TPage>(E_CONTENT_TYPE content) where TPage : UIPageBase, new()
    {
        if (!UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(content))
            UIManager.instance.PageController.Open<TPage>();
    }

    protected abstract void UpdateView();

    protected override void WhenEnabled()
    {
        WhileShown.Add(PresetHandler.OnPresetIndexUpdated, _ => UpdateView());
        UpdateView();
    }
}

/// <summary>The skill of the preset's wings, and its attack against each attribute.</summary>
public sealed class UI_PresetEquipmentPart : UI_PresetPart
{
    public UI_PresetSkillDescription m_WingSkillDescription;
    public SceneObject m_NoWingSkillObject;
    public UI_ButtonState m_EquipMenuButton;

    /// <summary>Beast, devil, spirit, dragon.</summary>
    public Label[] m_AttributeTexts = [];

    public void OnClickEquipMenu() => UIManager.instance.PageController.Open<UIPage_Inventory>();

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        // HandleCharacterChangePreset moves the index before it applies the status, so a draw at
        // the switch alone could come too early for the stats.
        WhileShown.Add(PresetHandler.OnCachePresetStatusUpdated, _ => UpdateView());
        WhileShown.Add(IndicatorManager.EquipIndicatorInformation.OnNeedToCheckEmptyEquipableSlot, _ => UpdateView());
        WhileShown.Bind(IndicatorTarget.Equip, m_EquipMenuButton.SetIndicatorState);
    }

    protected override void UpdateView()
    {
        UpdateEquipView();
        // The attacks written below are read from the character, so its stats must be recalculated
        // first.
        Selected?.CalcStatusCurrent();
        CharacterViews.WriteAttributeAttacks(m_AttributeTexts, Selected);
    }

    private void UpdateEquipView()
    {
        var wing = Selected?.Equipments.GetEquippedItem(E_CHARACTER_EQUIP_SLOT.WING);
        // Without a wing the comparison with null is false. A missing setting gives a threshold of
        // 0; were it 10, a wing of level 9 would show no skill and one of level 10 would.
        var isGrown = wing?.level >= (CommonConfigDataTable.instance.GetItemFromPool("WingPassiveSkillLv")?.IntValue ?? 0);
        // isGrown is true only with a wing on, which is what makes wing! hold. The lookup may
        // still find nothing, and then the part looks as it does without a wing.
        var passive = isGrown ? SkillDataTable.instance.GetSkillPassive(wing!.itemData.refSkillIndexPassive1) : null;
        (m_WingSkillDescription.Owner.Active, m_NoWingSkillObject.Active) = (passive is not null, passive is null);
        if (passive is not null)
            m_WingSkillDescription.SetPassiveSkillInfo(passive, wing!.itemData.SubType.IsWing());
    }
}

/// <summary>The two skills of the preset's soul armour.</summary>
public sealed class UI_PresetAwakenEquipmentPart : UI_PresetPart
{
    /// <summary>Its skills have a level for each grade above this.</summary>
    private const int GradeWithoutSkills = 3;

    public UI_PresetSkillDescription m_AwakenSkill1Description, m_AwakenSkill2Description;
    public SceneObject m_NoAwakenSkillObject;
    public UI_ButtonState m_AwakenEquipMenuButton;

    public void OnClickAwakenEquipMenu() => OpenUnlessLocked<UIPage_SoulItemInventory>(E_CONTENT_TYPE.SOUL_ITEM_INVENTORY);

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        WhileShown.Bind(IndicatorTarget.SoulItem, m_AwakenEquipMenuButton.SetIndicatorState);
    }

    protected override void UpdateView()
    {
        var armor = Selected?.Equipments.GetEquippedSoulItem(E_CHARACTER_SOUL_ITEM_SLOT.TOP);
        // The single | runs both calls. With || a first skill would keep the second description
        // from being updated.
        m_NoAwakenSkillObject.Active = !(Describe(m_AwakenSkill1Description, armor?.itemData.refSkillIndex1) | Describe(m_AwakenSkill2Description, armor?.itemData.refSkillIndex2));

        bool Describe(UI_PresetSkillDescription description, int? skillIndex)
        {
            // Without armour the index is null and the invalid index is looked up instead. The
            // armor! below relies on that index finding no skill.
            var skill = SkillDataTable.instance.GetSkill(skillIndex ?? Skill.INVALID_SKILL_INDEX);
            if (skill is not null)
                description.SetActiveSkillInfo(skill, armor!.grade - GradeWithoutSkills);
            return description.Owner.Active = skill is not null;
        }
    }
}
