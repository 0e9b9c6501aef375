/*
 * Compares what the selected character wears with the best set from the player's inventory, and
 * sends that set when the player confirms. On start the worn items are drawn first, then the
 * proposed ones over them where they differ, and last the totals that would change. The proposal
 * stays in one array indexed by slot, which the totals and the confirm button both read, so it
 * must be filled before either. If no slot really changes, a notice appears and the popup closes
 * itself.
 */
using Engine;
using EquipSlot = E_CHARACTER_EQUIP_SLOT;

/// <summary>Proposes the best piece of the bag for each slot, and puts them all on at once.</summary>
public sealed class UI_EquipAutoWear_Popup : UIPopup
{
    /// <summary>
    /// Indexed by equipment slot, like the holders; null where nothing is proposed.
    /// </summary>
    private InvenItemClient?[] m_itemDatas = [];

    /// <summary>By slot, as are the marks.</summary>
    public UI_ItemSlotHolder[] m_itemSlotHolders = [];
    public SceneObject[] m_itemSlotChangedTag = [], m_itemSlotEquippedTag = [];
    public UI_NameValuesComponent[] m_uiStatus = [];

    private static CharacterObjectData? Selected => CharacterManager.instance.GetSelectedCharacterObjectData();

    public void OnClickOk()
    {
        Close();
        // Empty entries are sent as the invalid serial and not dropped, because the position in
        // the array tells the slot.
        PacketFlow_Item.CS_CharacterEquipSet(Selected, [.. m_itemDatas.Select(static item => item?.serial ?? InvenItemClient.Invalid_Serial)]);
    }

    public void OnClickCancel() => Close();

    protected override void WhenStarted()
    {
        if (Selected is not { } character)
            return;

        // Must come before the proposal, which redraws only the slots where it differs and relies
        // on the rest being drawn already.
        SetCurrentEquipped(character.Equipments);
        if (SetBestEquipped(character.Equipments) > 0)
        {
            SetChangedStat(character);
            return;
        }
        UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.MESSAGE_UI_EquipAutoWear_Popup_01);
        OnClickCancel();
    }

    /// <summary>An earring that only changes ears is no change.</summary>
    private static bool IsItemAlreadyInCompatibleEquipSlot(Equipments equipments, InvenItemClient item, EquipSlot slot) =>
        equipments.Items.TryGetEquippedSlot(item, out var wornIn) && wornIn != slot;

    private static void SetStatusValueText(UI_NameValuesComponent row, TextEnum name, int current, int proposed)
    {
        var difference = proposed - current;
        row.SetActiveObject(true);
        row.Name = name.Text();
        row.SetValue(0, StringUtil.StringThousandsSeperate(current));
        row.SetValue(1, StringUtil.StringThousandsSeperate(proposed));
        // The format gives no digits for zero, so a difference of 0 would be a red arrow without a
        // number; the caller leaves out equal totals.
        row.SetValue(2, difference > 0 ? $"<color=#3CF0B4>(▲{difference:#,###})</color>" : $"<color=#FF3200>(▼{difference:#,###})</color>");
    }

    private void SetCurrentEquipped(Equipments equipments)
    {
        for (var slot = 0; slot < m_itemSlotHolders.Length; slot++)
            UpdateViewItemSlot(slot, equipments.Items[slot], changed: false);
        m_itemSlotHolders[(int)EquipSlot.WING].Owner.Parent!.Active = !UserDataStorage.ContentLimitInfo.Value.HasContentHideParams(E_CONTENT_TYPE.WING_SLOTLIMIT);
    }

    /// <returns>The number of slots that change.</returns>
    private int SetBestEquipped(Equipments equipments)
    {
        m_itemDatas = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().GetBestItemDataSet();
        var changes = 0;
        for (var slot = 0; slot < m_itemSlotHolders.Length; slot++)
        {
            // Either way the slot keeps the view it got from the worn equipment.
            if (m_itemDatas[slot] is not { } item || item == equipments.Items[slot])
                continue;

            // An item worn in slot A and proposed for slot B is drawn in B as worn and not
            // counted, so a mere swap of two earrings yields 0 changes.
            var changed = !IsItemAlreadyInCompatibleEquipSlot(equipments, item, (EquipSlot)slot);
            UpdateViewItemSlot(slot, item, changed);
            changes += changed ? 1 : 0;
        }
        return changes;
    }

    private void UpdateViewItemSlot(int slot, InvenItemClient? item, bool changed)
    {
        m_itemSlotHolders[slot].UpdateView(item);
        (m_itemSlotChangedTag[slot].Active, m_itemSlotEquippedTag[slot].Active) = (changed, item is not null && !changed);
    }

    private void SetChangedStat(CharacterObjectData character)
    {
        var proposed = new StatusCollection();
        character.CalcStatusWearing(character.Equipments.Items, m_itemDatas, proposed);
        (TextEnum Name, int Now, int Then)[] totals =
        [
            (TextEnum.MESSAGE_UI_EquipAutoWear_Popup_02, character.TotalAttack, proposed.GetTotalAttack(character.GetCurrentSkillLevelDatas())),
            (TextEnum.MESSAGE_UI_EquipAutoWear_Popup_03, character.TotalDefence, proposed.GetTotalDefence()),
            (TextEnum.MESSAGE_UI_EquipAutoWear_Popup_04, character.StatusCurrent.GetTotalHp(), proposed.GetTotalHp()),
        ];
        // Rows fill from the top without gaps: if only attack and HP differ, they take rows 0 and
        // 1, and the third row is not touched.
        foreach (var (row, total) in m_uiStatus.Zip(totals.Where(static total => total.Now != total.Then)))
            SetStatusValueText(row, total.Name, total.Now, total.Then);
    }
}
