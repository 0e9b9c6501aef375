/*
 * Finds the weapon of the selected character, shows whether its skill can be chosen and in which
 * attribute colour, and runs the selector popup. CheckEthosWeaponSkill brings button and marker in
 * line with the worn weapon. The select button and the popup take turns: opening the popup hides
 * the button, and closing it shows the button again.
 */
using Engine;

// An ethos weapon lets the player choose the skill in the weapon's slot.
public sealed partial class UI_ActionSlotPad
{
    /// <summary>
    /// Created at the first opening and then reused. Its existence is tested before each use.
    /// </summary>
    private UI_EthosSkillSelectorPopup? m_EthosSkillSelectorPopup;

    public Image m_EthosSkillAttributeMarker;
    public SceneObject m_EthosSkillSelectButtonObject;

    /// <summary>The selected character's weapon, if it is an ethos weapon.</summary>
    public static InvenItemClient? EthosWeapon => Weapon is { } weapon && weapon.itemData.SubType == E_ITEM_SUB_TYPE.EQUIP_ETHOS_WEAPON ? weapon : null;

    /// <summary>
    /// Null in pre-play, without a selected character or with no weapon in the slot.
    /// </summary>
    private static InvenItemClient? Weapon =>
        GameAppPrePlay.IsPrePlay ? null : CharacterManager.instance.GetSelectedCharacterObjectData()?.Equipments.GetEquippedItem(E_CHARACTER_EQUIP_SLOT.WEAPON);

    public void CheckEthosWeaponSkill()
    {
        // It may offer the skills of a weapon that is no longer worn.
        if (m_EthosSkillSelectorPopup.Exists())
            m_EthosSkillSelectorPopup.CloseEthosSkillSelector();
        // This has to follow the closing above, since OnEthosSkillSelectorClose shows the select
        // button whatever the weapon is. Here the weapon decides again.
        if (EthosWeapon is { } weapon)
        {
            CheckEthosWeaponSkill(weapon.serial);
            return;
        }
        m_EthosSkillSelectButtonObject.Active = false;
        m_EthosSkillAttributeMarker.ShowIf(false);
    }

    public void CheckEthosWeaponSkill(int mainSerial)
    {
        // If the serial is not that of the worn weapon, these values hide the marker, and the
        // select button stays as it was.
        var (hasAttribute, color) = (false, Color.Black);
        if (Weapon is { } weapon && weapon.serial == mainSerial)
        {
            m_EthosSkillSelectButtonObject.Active = weapon.CanSelectEthosSkill;
            hasAttribute = ItemDataTable.GetAttributeColor(weapon.EthosSkillEquipWeapon, ref color);
        }
        m_EthosSkillAttributeMarker.Color = color;
        m_EthosSkillAttributeMarker.ShowIf(hasAttribute);
    }

    public void ToggleEthosSkillSelector()
    {
        if (m_EthosSkillSelectorPopup.Exists() && m_EthosSkillSelectorPopup.IsSelectorOpened)
            OnEthosSkillSelectorClose();
        else
            OnEthosSkillSelectorOpen();
    }

    public void OnEthosSkillSelectorOpen()
    {
        // While the character is in any state of transformation the skill cannot be changed, and a
        // message says so.
        if (m_CharacterObject.Exists() && m_CharacterObject.AwakenTransformState != E_AWAKEN_TRANSFORMATION_STATE.NONE)
        {
            UI_BMessageLine.Show(TextDataTable.instance.GetText(TextEnum.AWAKEN_SYSTEM_MSG_61));
            return;
        }

        if (!m_EthosSkillSelectorPopup.Exists())
        {
            m_EthosSkillSelectorPopup = UIManager.instance.GetOrNew<UI_EthosSkillSelectorPopup>();
            // Subscribed only on creation, so reopening the popup does not add the handler a
            // second time.
            m_EthosSkillSelectorPopup.OnSelectorClosed.Add(OnEthosSkillSelectorClose);
            m_EthosSkillSelectorPopup.Owner.Position = m_EthosSkillSelectButtonObject.Position;
        }
        // The button is hidden only if UpdateView returns true; otherwise it stays for another
        // try.
        if (m_EthosSkillSelectorPopup.UpdateView(Weapon))
            m_EthosSkillSelectButtonObject.Active = false;
    }

    public void OnEthosSkillSelectorClose()
    {
        if (m_EthosSkillSelectorPopup.Exists())
            m_EthosSkillSelectorPopup.CloseEthosSkillSelector();
        m_EthosSkillSelectButtonObject.Active = true;
    }
}
