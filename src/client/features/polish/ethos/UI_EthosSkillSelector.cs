/*
 * Shows the skills of the weapons socketed in an ethos weapon and asks the server to switch to the
 * one tapped. UI_EthosSkillSelector deals the weapons out to its slots and listens to their two
 * events. Each UI_EthosSkillSlot tells a tap from a long press with a timer. A tap sends the
 * request and hides the selector, while a long press only explains the skill.
 * UI_EthosSkillSelectorPopup passes calls on to the selector, so the popup and the selector inside
 * it are opened and closed separately.
 */
using System.Collections;
using Engine;

/// <summary>Offers the skills of the other weapons in an ethos weapon. A tap chooses one, a long press explains it.</summary>
public sealed class UI_EthosSkillSelector : BComponent
{
    private InvenItemClient? m_TargetEthosWeapon;

    public UI_EthosSkillSlot[] m_SkillSlots = [];
    public SkillInfoShowTypes m_SkillInfoShowType;
    public UI_ClickOutsideChecker m_ClickOutsideChecker;

    public enum SkillInfoShowTypes
    {
        No = 0,
        Popup = 1,
        Tooltip = 2,
    }

    public XAction OnClosed { get; } = new();

    /// <summary>False, and hidden, when there is nothing to choose.</summary>
    public bool UpdateView(InvenItemClient? targetEthosWeapon)
    {
        // Empty sockets drop out through OfType, and so does the weapon that gives the skill now.
        // With four sockets, one empty and one giving the skill, two weapons remain.
        InvenItemClient[] weapons = targetEthosWeapon is not { } ethos ? []
            : [.. Enumerable.Range(0, ethos.GetEthosEquipSlotCount()).Select(ethos.GetEthosEquipedWeaponItem).OfType<InvenItemClient>().Where(weapon => weapon != ethos.EthosSkillEquipWeapon)];
        m_TargetEthosWeapon = targetEthosWeapon;
        // Slots past the end of the list get null and hide themselves. Weapons beyond the number
        // of slots are not shown.
        foreach (var (index, slot) in m_SkillSlots.Index())
            slot.UpdateView(weapons.ElementAtOrDefault(index));
        SetActiveObject(weapons.Length > 0);
        return Owner.Active;
    }

    public void Hide() => SetActiveObject(false);

    protected override void WhenCreated()
    {
        foreach (var slot in m_SkillSlots)
        {
            slot.OnButtonClicked.Add(Choose);
            slot.OnButtonPressed.Add(Explain);
        }
    }

    protected override void WhenDisabled()
    {
        // The target is forgotten before listeners hear of the closing, so a later Choose sends
        // nothing until UpdateView sets a new one.
        m_TargetEthosWeapon = null;
        OnClosed.DoEach();
    }

    private void Choose(UI_EthosSkillSlot slot)
    {
        // The weapon keeps its socket: useWeaponSkill makes this a choice of skill rather than a
        // new attachment. The selector hides even when nothing could be sent.
        if (m_TargetEthosWeapon is { } ethos && slot.Weapon is { } weapon)
            PacketFlow_Item.CS_ItemEthosAttach(ethos.serial, weapon.serial, weapon.GetEthosEquipedWeaponSlotIndex(), useWeaponSkill: true);
        Hide();
    }

    private void Explain(UI_EthosSkillSlot slot)
    {
        if (slot.Weapon is not { } weapon || slot.Skill is not { } skill)
            return;

        // The level shown follows from the weapon's grade: a grade equal to GradeOfLevelZero gives
        // 0, and each grade above it adds 1.
        var level = weapon.grade - ActiveSkillController.GradeOfLevelZero;
        // With the type No, a long press explains nothing. The tooltip also needs a table row for
        // that skill and level, and is left out when there is none.
        if (m_SkillInfoShowType == SkillInfoShowTypes.Popup)
            UIManager.instance.New<UI_SkillUp_Popup>().UpdateView(skill.Index, level, true);
        else if (m_SkillInfoShowType == SkillInfoShowTypes.Tooltip && SkillDataTable.instance.GetSkillLevelData(SkillLevelData.MakeKey(skill.Index, level)) is { IsNotNull: true } row)
            UI_ActionSlotButton.ShowSpecializationTooltip(skill, row, UI_PlayActionButtons.SkillTooltipPositionClassType.Tooltip_UI_AttributeSkill_3);
    }
}

/// <summary>The skill of one socketed weapon.</summary>
public sealed class UI_EthosSkillSlot : Button
{
    private Routine? m_PressTimer;
    /// <summary>
    /// True only after the long press has fired, not as soon as the finger is down.
    /// </summary>
    private bool m_IsPressed;

    public Image m_SkillIcon, m_AttributeMarker;
    public Sprite m_EmptySprite;
    /// <summary>
    /// In seconds; holding for at least this long counts as a long press.
    /// </summary>
    public float m_PressEventWaitInterval = 1;

    public InvenItemClient? Weapon { get; private set; }
    /// <summary>
    /// Looked up from the weapon at each read, so it follows Weapon without being stored.
    /// </summary>
    public Skill? Skill => Weapon is null ? null : SkillDataTable.instance.GetSkill(Weapon.itemData.refSkillIndex1);
    public XAction<UI_EthosSkillSlot> OnButtonPressed { get; } = new();
    public XAction<UI_EthosSkillSlot> OnButtonClicked { get; } = new();

    /// <summary>Hidden without a weapon.</summary>
    public void UpdateView(InvenItemClient? weapon)
    {
        (Weapon, Owner.Active) = (weapon, weapon is not null);
        // The starting colour for the ref argument, which the lookup may replace. The marker shows
        // only when the lookup succeeds.
        var color = Color.Black;
        m_AttributeMarker.ShowIf(ItemDataTable.GetAttributeColor(weapon, ref color));
        m_AttributeMarker.Color = color;
        // Skill reads Weapon, so Weapon has to be assigned before this line.
        m_SkillIcon.Sprite = Skill is { } skill ? GameResourceManager.instance.GetSpriteFromPool(skill.Icon) : m_EmptySprite;
    }

    public override void WhenPressed(Pointer pointer)
    {
        base.WhenPressed(pointer);
        // Stops a timer left from an earlier press, which could otherwise fire during this one.
        StopRoutine(m_PressTimer);
        (m_IsPressed, m_PressTimer) = (false, StartRoutine(AwaitLongPress()));
    }

    public override void WhenReleased(Pointer pointer)
    {
        base.WhenReleased(pointer);
        // Letting go early stops the timer, so the long press cannot follow the click. With an
        // interval of 1, a release after 0.3 seconds is a click, and one after 1.5 seconds is not,
        // as the long press has already been reported.
        StopRoutine(m_PressTimer);
        if (!m_IsPressed)
            OnButtonClicked.DoEach(this);
    }

    private IEnumerator AwaitLongPress()
    {
        yield return Wait.Seconds(m_PressEventWaitInterval);
        // Set before the listeners run, so the release that follows is not taken for a click as
        // well.
        m_IsPressed = true;
        OnButtonPressed.DoEach(this);
    }
}

/// <summary>The selector over the action pad. It neither covers the field nor takes the back key.</summary>
public sealed class UI_EthosSkillSelectorPopup : UIPopup
{
    public UI_EthosSkillSelector m_EthosSkillSelector;

    /// <summary>
    /// Tells about the selector inside, not the popup, which may stay open while the selector is
    /// hidden.
    /// </summary>
    public bool IsSelectorOpened => m_EthosSkillSelector.Owner.Active;
    public XAction OnSelectorClosed => m_EthosSkillSelector.OnClosed;

    public bool UpdateView(InvenItemClient? targetEthosWeapon) => m_EthosSkillSelector.UpdateView(targetEthosWeapon);

    /// <summary>
    /// Hides only the selector; the popup itself is not closed here.
    /// </summary>
    public void CloseEthosSkillSelector() => m_EthosSkillSelector.Hide();

    public override bool OnDownBackButton() => false;
}
