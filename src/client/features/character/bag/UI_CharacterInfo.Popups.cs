/*
 * Copies an item popup from the prefab when one is first needed, then keeps that copy and refills
 * it at each showing. CreateItemPopup wires the buttons once per copy, so reuse does not add a
 * handler twice. A button sends a request, opens another popup, or goes through itemPopup_Clicked
 * to item development. The two popup fields start as null, and showing, hiding and count updates
 * all have to cope with that.
 */
using Engine;

// The two item popups, one for the bag and one for what is worn, and what their buttons do.
public sealed partial class UI_CharacterInfo
{
    private UI_ItemInfo_Popup? m_ItemPopupLeft;
    private UI_ItemInfo_Popup? m_ItemPopupRight;

    public UI_ItemInfo_Popup m_PrefabItemPopup;

    public UI_ItemInfo_Popup ItemInfoPopupPrefab => m_PrefabItemPopup;

    /// <summary>
    /// Reaches the screen through PacketFlow, so callers need no reference to it; without such a
    /// screen the change is dropped.
    /// </summary>
    public static void NotifyItemInfoPopupValueChanged(int itemSerial, int itemCount)
    {
        if (PacketFlow.TryGetScreen<UI_CharacterInfo>(out var screen))
            screen.UpdateItemInfoPopup(itemSerial, itemCount);
    }

    public void SetDepthClearToItemInfoPopup() => Hide(m_ItemPopupRight);

    public void HideItemPopups()
    {
        Hide(m_ItemPopupLeft);
        Hide(m_ItemPopupRight);
    }

    /// <summary>
    /// Every growth button wired by Grows ends here, and only growType tells them apart.
    /// </summary>
    public void itemPopup_Clicked(ItemGrowTypes growType, InvenItemClient item)
    {
        ClearMarks(Tab);
        ShowUIItemDevelopment(growType, item, ItemPartTypes.None);
    }

    private static void Hide(UI_ItemInfo_Popup? popup)
    {
        if (popup.Exists())
            popup.SetActiveObject(false);
    }

    private static void itemPopup_ClickCombine(UI_ItemInfo_Popup popup, InvenItemClient item)
    {
        if (Store.IsCombine(item.index))
            UI_ItemCombine_Popup.TryCombineItem(item);
        else
            Notice(TextEnum.UI_COMBINE_LIMIT_OVER);
    }

    private static void itemPopup_ClickSeal(UI_ItemInfo_Popup popup, InvenItemClient item)
    {
        if (Store.CanSeal(item.index))
            UI_ItemSeal_Popup.TrySealItem(item);
    }

    private void UpdateItemInfoPopup(int itemSerial, int itemCount)
    {
        foreach (var popup in (ReadOnlySpan<UI_ItemInfo_Popup?>)[m_ItemPopupLeft, m_ItemPopupRight])
        {
            // A popup that is skipped here loses nothing, as ShowItemPopup fills it anew before it
            // is seen again.
            if (popup.Exists() && popup.IsLive)
                popup.NotifyValueChanged(itemSerial, itemCount);
        }
    }

    /// <summary>False for an item that has expired.</summary>
    private bool ShowItemPopup(ref UI_ItemInfo_Popup? popup, SceneObject panel, ItemClient item)
    {
        // Checked before anything is touched, so an expired item leaves the popup as it was.
        if (IsExpireItem(item))
            return false;

        // The ref parameter puts the new copy into the caller's field, where the next call finds
        // it.
        if (!popup.Exists())
            popup = CreateItemPopup(panel);
        popup.Owner.MoveLast();
        popup.SetActiveObject(true);
        popup.UpdateView(item, true, false, false);
        return true;
    }

    private UI_ItemInfo_Popup CreateItemPopup(SceneObject panel)
    {
        var popup = m_PrefabItemPopup.ShowCopy(panel);
        popup.UseLinkToContents = true;
        popup.OnRequestClosing.Add(itemPopup_RequestClosing);
        popup.OnSell.Add(itemPopup_ClickSell);
        popup.OnEquip.Add(itemPopup_ClickEquip);
        popup.OnUse.Add(itemPopup_ClickUse);
        popup.OnCombine.Add(itemPopup_ClickCombine);
        popup.OnSeal.Add(itemPopup_ClickSeal);
        // Levelup and wing levelup are separate buttons but lead to the same operation.
        Grows(popup.OnLevelup, ItemGrowTypes.ItemLevelup);
        Grows(popup.OnWingLevelup, ItemGrowTypes.ItemLevelup);
        Grows(popup.OnUpgrade, ItemGrowTypes.ItemUpgrade);
        Grows(popup.OnCompound, ItemGrowTypes.ItemCompose);
        Grows(popup.OnTranscend, ItemGrowTypes.ItemOverLevel);
        Grows(popup.OnEnchant, ItemGrowTypes.ItemStrong);
        Grows(popup.OnSuccession, ItemGrowTypes.ItemSuccession);
        Grows(popup.OnSoulStoneEquip, ItemGrowTypes.SoulStone_Equip);
        Grows(popup.OnSoulStoneLevelUp, ItemGrowTypes.SoulStone_Levelup);
        Grows(popup.OnSoulStoneUpgrade, ItemGrowTypes.SoulStone_Upgrade);
        Grows(popup.OnSoulStoneCraft, ItemGrowTypes.SoulStone_Craft);
        Grows(popup.OnDecomposition, ItemGrowTypes.ItemDecomposition);
        Grows(popup.OnPolishing, ItemGrowTypes.itemPolishing);
        Grows(popup.OnOptionTransfer, ItemGrowTypes.ItemOptionTransfer);
        Grows(popup.OnAttribute, ItemGrowTypes.ItemAttribute);
        Grows(popup.OnOptionChange, ItemGrowTypes.ItemOptionChange);
        Grows(popup.OnEthosWeaponEquip, ItemGrowTypes.EthosWeaponEquip);
        return popup;

        // Drops the popup argument and binds the growth type, so one handler serves all these
        // buttons.
        void Grows(XAction<UI_ItemInfo_Popup, InvenItemClient> button, ItemGrowTypes growType) => button.Add((_, item) => itemPopup_Clicked(growType, item));
    }

    private void itemPopup_RequestClosing(UI_ItemInfo_Popup popup)
    {
        // The popup is only hidden, which keeps its wiring for the next showing.
        Hide(popup);
        UpdateView_Inventory();
    }

    /// <summary>
    /// Equips or takes off, whichever applies. A branch that sends a request falls through to hide
    /// both popups; a refusal returns early and leaves them open.
    /// </summary>
    private void itemPopup_ClickEquip(UI_ItemInfo_Popup popup, InvenItemClient item)
    {
        if (Selected is not { Equipments: var worn } character)
            return;

        if (item.itemData.Type == E_ITEM_TYPE.COSTUME)
        {
            // The costume request is a toggle, and no level is checked for it.
            PacketFlow_Item.CS_CharacterCostumeSet(character, item, equip: !worn.Costumes.IsEquipped(item));
        }
        else if (worn.Items.TryGetEquippedSlot(item, out var slot))
        {
            PacketFlow_Item.CS_CharacterEquipSet(character, slot, item, equip: false);
        }
        else if (item.itemData.limitLv > character.Level)
        {
            // A limit of 50 refuses level 49 and lets level 50 through.
            item.itemData.ShowLimitLevel();
            return;
        }
        else if (EquipDirectlyManager.FindSlotToWear(item, new()) is var target and not E_CHARACTER_EQUIP_SLOT.MAX)
        {
            PacketFlow_Item.CS_CharacterEquipSet(character, target, item, equip: true);
            // The cast needs both slot enums to keep the same numbers.
            m_Equipment.TurnTo((UI_EquipmentAbstractBase.E_CHARACTER_SLOT)target);
        }
        else
        {
            // No slot was found, which FindSlotToWear reports as MAX. A guide is shown only if
            // locked slots are the reason.
            if (EquipDirectlyManager.IsCompatibleCharacterEquipSlotAllLocked(item.itemData.SubType, out var lockedBy))
                ContentLimitManager.instance.ShowContentGuide(lockedBy, false);
            return;
        }
        HideItemPopups();
    }
}
