/*
 * Draws the skill that an item grants and tells a tap from a long press. SetSkillInfo and
 * SetPassiveSkillInfo store the skill, its level and the slot's kind, then draw through
 * UpdateView; OnClickSlot later hands the same stored values to the popup, so one of the setters
 * must come first. OnPointerDown starts a timer. If it runs out, OnPressed reports a long press;
 * if the pointer is released earlier, OnPointerUp stops it and reports a click.
 */
using Engine;

/// <summary>A skill that an item grants. A tap and a long press are reported apart.</summary>
public sealed class UI_SkillSlot : BComponent
{
    /// <summary>
    /// The values index m_Categoty, of which UpdateView shows the one for the current kind.
    /// </summary>
    public enum E_SKILL_SLOT
    {
        PASSIVE = 0,
        WEAPON = 1,
        WING = 2,
        COSTUME_WEAPON = 3,
        COSTUME_WING = 4,
    }

    private int m_SkillIndex, m_SkillLevel;
    /// <summary>
    /// m_IsPressed is true from a reported long press until the release, which then must not count
    /// as a click too.
    /// </summary>
    private bool m_IsPassive, m_IsLimit, m_IsPressed;
    private E_SKILL_SLOT m_CurrentSkillSlot;
    /// <summary>
    /// In seconds, counted from the moment the pointer goes down.
    /// </summary>
    private float m_PressEventWaitInterval = 1;

    [KeyedBy(typeof(E_SKILL_SLOT))] public SceneObject[] m_Categoty = [];
    public SceneObject m_Lock;
    public Image m_SkillIcon, m_SpecializeSkillIcon, m_WeaponCategoryIcon;
    public Label m_WeaponCategoryText;
    [Optional] public Image? m_AttributeMarker;
    public Sprite m_EmptySprite;

    public Action<UI_SkillSlot>? OnButtonPressed { get; set; }
    public Action<UI_SkillSlot>? OnButtonClicked { get; set; }

    /// <summary>The level of a wing at which its skill opens.</summary>
    internal static int WingSkillLevel => CommonConfigDataTable.instance.GetItemFromPool(CommonConfigData.Keys.WingPassiveSkillLv)?.IntValue ?? 0;

    private bool IsWing => m_CurrentSkillSlot is E_SKILL_SLOT.WING or E_SKILL_SLOT.COSTUME_WING;

    /// <summary>
    /// Kinds without a case of their own, EQUIP_SUBWEAPON among them, fall to PASSIVE.
    /// </summary>
    public static E_SKILL_SLOT ToSkillType(E_ITEM_SUB_TYPE subType) => subType switch
    {
        E_ITEM_SUB_TYPE.EQUIP_WEAPON => E_SKILL_SLOT.WEAPON,
        E_ITEM_SUB_TYPE.EQUIP_WING => E_SKILL_SLOT.WING,
        E_ITEM_SUB_TYPE.COSTUME_WEAPON => E_SKILL_SLOT.COSTUME_WEAPON,
        E_ITEM_SUB_TYPE.COSTUME_WING => E_SKILL_SLOT.COSTUME_WING,
        _ => E_SKILL_SLOT.PASSIVE,
    };

    /// <summary>
    /// Grades are counted from GradeOfLevelZero: a grade 3 above that constant is level 3.
    /// </summary>
    public void SetSkillInfo(int skillID, int grade, InvenItemClient item) => Set(skillID, grade - ActiveSkillController.GradeOfLevelZero, isPassive: false, item);

    public void SetPassiveSkillInfo(int skillID, int level, InvenItemClient item) => Set(skillID, level, isPassive: true, item);

    public void SetPressEventWaitInterval(float interval) => m_PressEventWaitInterval = interval;

    public void UpdateView(InvenItemClient item)
    {
        m_AttributeMarker.ShowIf(false);
        m_Categoty.ShowOnly((int)m_CurrentSkillSlot);
        var skill = m_IsPassive ? null : SkillDataTable.instance.GetSkill(m_SkillIndex);
        ShowWeaponCategory(item.itemData.SubType);

        // Active and passive skills come from different tables. An index that is not found leaves
        // null here, and the empty sprite is drawn.
        var sprite = m_IsPassive ? SkillDataTable.instance.GetSkillPassive(m_SkillIndex)?.Icon : skill?.Icon;
        var icon = UI_SkillUp_Popup.ChooseIcon(skill, m_SkillIcon, m_SpecializeSkillIcon);
        icon.Sprite = sprite is null ? m_EmptySprite : GameResourceManager.instance.GetSpriteFromPool(sprite);
        LockSkill(item);
    }

    public void LockSkill(InvenItemClient? item)
    {
        // With an opening level of 10, a wing of level 9 is locked and one of level 10 is open;
        // other items are never locked. Without the config row the level is 0, which no wing from
        // level 0 up falls below. A null item keeps the old state.
        if (item is not null)
            m_Lock.Active = m_IsLimit = IsWing && item.level < WingSkillLevel;
    }

    /// <summary>
    /// UpdateView hides the marker, so this has to be called after it.
    /// </summary>
    public void SetSpecializeAttributeMarker(InvenItemClient item)
    {
        var color = Color.White;
        m_AttributeMarker.ShowIf(ItemDataTable.GetAttributeColor(item, ref color));
        m_AttributeMarker.Paint(color);
    }

    public void OnPointerDown()
    {
        // Stops a timer that still runs, so two downs without a release do not report two presses.
        CancelTimer(OnPressed);
        After(m_PressEventWaitInterval, OnPressed);
    }

    public void OnPressed()
    {
        // Without a listener for long presses this stays false, and even a long hold ends as a
        // click.
        m_IsPressed = OnButtonPressed is not null;
        OnButtonPressed?.Invoke(this);
    }

    public void OnPointerUp()
    {
        CancelTimer(OnPressed);
        if (m_IsPressed)
            m_IsPressed = false;
        else
            OnButtonClicked?.Invoke(this);
    }

    public void OnClickSlot()
    {
        var popup = UIManager.instance.New<UI_SkillUp_Popup>();
        if (m_IsPassive)
            popup.UpdateViewPassive(m_SkillIndex, m_SkillLevel, showSkillLevel: false, IsWing, m_IsLimit);
        else
            popup.UpdateView(m_SkillIndex, m_SkillLevel, m_CurrentSkillSlot is not (E_SKILL_SLOT.WEAPON or E_SKILL_SLOT.COSTUME_WEAPON));
    }

    private void Set(int skillID, int level, bool isPassive, InvenItemClient item)
    {
        (m_SkillIndex, m_SkillLevel, m_IsPassive, m_CurrentSkillSlot) = (skillID, level, isPassive, ToSkillType(item.itemData.SubType));
        UpdateView(item);
    }

    private void ShowWeaponCategory(E_ITEM_SUB_TYPE subType)
    {
        // Both sub types belong to the one pattern, so a passive skill is excluded for either of
        // them.
        var isWeapons = !m_IsPassive && subType is E_ITEM_SUB_TYPE.EQUIP_WEAPON or E_ITEM_SUB_TYPE.EQUIP_SUBWEAPON;
        m_WeaponCategoryIcon.ShowIf(isWeapons);
        m_WeaponCategoryText.ShowIf(isWeapons);
        var isMain = subType == E_ITEM_SUB_TYPE.EQUIP_WEAPON;
        m_WeaponCategoryIcon.ShowSkill(isMain ? "Icon_WeaponSkill" : "Icon_SubWeaponSkill");
        m_WeaponCategoryText.Text = (isMain ? TextEnum.ITEMINFO_TEXT_MAINWEAPON : TextEnum.ITEMINFO_TEXT_SUBWEAPON).Text();
    }
}
