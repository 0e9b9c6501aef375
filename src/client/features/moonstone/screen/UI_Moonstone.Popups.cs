/*
 * Manages the detail cards beside the board and the actions started from them. The cards are made
 * on first use and afterwards only hidden, so IsShown, not mere existence, tells whether one
 * counts. The right card compares with the left one while that is shown, and otherwise shows the
 * gain for an empty slot; opening or closing the left card switches between the two. The right
 * card's moonstone is also the candidate for the slots, kept through SetRightSelectedMoonstone.
 * Equipping, selling and developing start from the events wired in InstantiateMoonstonePopup.
 */
using Engine;
using DevelopTypes = MoonstoneManager.DevelopTypes;

// Moonstones in detail: on the left one that is in a slot, on the right one from the bag, which is compared with it.
public sealed partial class UI_Moonstone
{
    private UI_MoonstonePopupDetail? m_MoonstonePopupLeft, m_MoonstonePopupRight;
    private UI_ItemInfo_Popup? m_ItemInfoPopupRight;

    public SceneObject m_PopupPanelLeft, m_PopupPanelRight;
    public UI_MoonstonePopupDetail m_MoonstonePopupPrefab;
    public UI_ItemInfo_Popup m_ItemInfoPopupPrefab;

    /// <summary>Shows what a material is.</summary>
    public void ShowRightItemInfoPopup(ItemClient item)
    {
        if (!m_ItemInfoPopupRight.Exists())
        {
            m_ItemInfoPopupRight = m_ItemInfoPopupPrefab.ShowCopy(m_PopupPanelRight);
            m_ItemInfoPopupRight.OnRequestClosing.Add(_ => CloseRightItemInfoPopup());
        }
        m_ItemInfoPopupRight.SetActiveObject(true);
        m_ItemInfoPopupRight.UpdateView(item, showFunctionButtons: false, isForPictorial: false, isShowDescription: false);
    }

    /// <summary>
    /// Also called when the popup has not been made yet, for example on entering development.
    /// </summary>
    public void CloseRightItemInfoPopup() => m_ItemInfoPopupRight.ShowIf(false);

    private static bool IsShown(UI_MoonstonePopupDetail? popup) => popup.Exists() && popup.Owner.Active;

    private void ShowRightMoonstonePopup(InvenItemClient moonstone)
    {
        if (!m_MoonstonePopupRight.Exists())
            m_MoonstonePopupRight = InstantiateMoonstonePopup(m_PopupPanelRight);
        m_MoonstonePopupRight.SetActiveObject(true);
        // A hidden left card still exists, so its moonstone is used for comparison only while it
        // is shown.
        m_MoonstonePopupRight.UpdateView(moonstone, IsShown(m_MoonstonePopupLeft) ? m_MoonstonePopupLeft!.Moonstone : null);
        if (!IsShown(m_MoonstonePopupLeft))
            UpdateViewRightMoonStoneTotalScoreInfo(moonstone);
        SetRightSelectedMoonstone(moonstone);
    }

    /// <summary>What its moonstone would bring depends on those in the slots.</summary>
    private void RefreshRightMoonstonePopup()
    {
        // Showing the same moonstone again recomputes comparison and score, while the selection
        // stays as it is.
        if (IsShown(m_MoonstonePopupRight))
            ShowRightMoonstonePopup(m_MoonstonePopupRight!.Moonstone!);
    }

    private void ShowLeftMoonstonePopup(InvenItemClient moonstone)
    {
        if (!m_MoonstonePopupLeft.Exists())
            m_MoonstonePopupLeft = InstantiateMoonstonePopup(m_PopupPanelLeft);
        m_MoonstonePopupLeft.SetActiveObject(true);
        m_MoonstonePopupLeft.UpdateView(moonstone);
        // The right card was opened without this comparison, or with another moonstone, and has to
        // be given the new one.
        if (IsShown(m_MoonstonePopupRight))
            m_MoonstonePopupRight!.UpdateComparisonMoonstone(moonstone);
    }

    /// <summary>Without another to compare with, it tells what the moonstone would bring in an empty slot.</summary>
    private void UpdateViewRightMoonStoneTotalScoreInfo(InvenItemClient? moonstone)
    {
        // Nothing is updated for a moonstone already in a slot, or if the active page has no empty
        // slot that fits. The right card must exist when this is called.
        if (!Manager.IsEquippedMoonstone(moonstone) && Manager.FindEquipableEmptySlotDataInPage(m_PageMain.ActivePageData, moonstone) is { } slot)
            m_MoonstonePopupRight!.UpdateViewTotalScoreInfo(slot);
    }

    private UI_MoonstonePopupDetail InstantiateMoonstonePopup(SceneObject parent)
    {
        var popup = m_MoonstonePopupPrefab.ShowCopy(parent);
        popup.OnClose.Add(CloseMoonstonePopup);
        popup.OnSell.Add((_, moonstone) => Sell(moonstone));
        popup.OnItemLockChanged.Add(OnItemLockChanged);
        popup.OnEquip.Add((_, moonstone) => Equip(moonstone));
        popup.OnUnequip.Add((_, moonstone) => Unequip(moonstone));
        popup.OnDevelopCompletion.Add((_, moonstone) => Develop(DevelopTypes.Completion, moonstone));
        popup.OnDevelopUpgrade.Add((_, moonstone) => Develop(DevelopTypes.Upgrade, moonstone));
        popup.OnDevelopBonusEnchant.Add((_, moonstone) => Develop(DevelopTypes.BonusEnchant, moonstone));
        // A reset changes the moonstone's stats without closing its card, so the right card and
        // the list are drawn again.
        popup.OnDevelopDidResetBonusEnchant.Add((_, _) =>
        {
            UI_MoonstoneMessage.Show(TextEnum.UI_MOONSTONE_MSG_14);
            RefreshRightMoonstonePopup();
            UpdateInventory();
        });
        return popup;
    }

    private void CloseMoonstonePopup(UI_MoonstonePopupDetail? popup)
    {
        popup.ShowIf(false);
        // Closing the right card withdraws its moonstone from the slots, which also ends any wait
        // for a slot press. Closing the left one takes the comparison from the right card and
        // brings back the score for an empty slot.
        if (popup.Exists() && popup == m_MoonstonePopupRight)
            SetRightSelectedMoonstone(null);
        else if (popup.Exists() && IsShown(m_MoonstonePopupRight))
        {
            m_MoonstonePopupRight!.UpdateComparisonMoonstone(null);
            UpdateViewRightMoonStoneTotalScoreInfo(m_MoonstonePopupRight.Moonstone);
        }
    }

    private void CloseAllRelatedMoonstonePopup(InvenItemClient moonstone)
    {
        foreach (var popup in (ReadOnlySpan<UI_MoonstonePopupDetail?>)[m_MoonstonePopupLeft, m_MoonstonePopupRight])
        {
            // Both cards can show the same moonstone, when one that is equipped is also picked in
            // the bag, so both are checked.
            if (IsShown(popup) && MoonstoneManager.IsSame(popup!.Moonstone, moonstone))
                CloseMoonstonePopup(popup);
        }
    }

    private void OnItemLockChanged(UI_MoonstonePopupDetail sender, InvenItemClient moonstone)
    {
        // The sender has its own state; only the opposite card, if it shows the same moonstone,
        // needs to be updated.
        var other = sender == m_MoonstonePopupLeft ? m_MoonstonePopupRight : m_MoonstonePopupLeft;
        if (IsShown(other) && MoonstoneManager.IsSame(other!.Moonstone, moonstone))
            other.UpdateView(moonstone);
        UpdateInventory();
    }

    /// <summary>
    /// Into the slot that is lit; else the player chooses one of those that fit.
    /// A moonstone there makes way only when there is no empty slot, or when its own card lies beside this one.
    /// </summary>
    private void Equip(InvenItemClient moonstone)
    {
        if (m_PageMain.SelectedSlotData is { } lit && MoonstoneManager.IsCompatibleSlot(lit, moonstone))
        {
            // Also true when the lit slot is empty, as the moonstone then goes straight there. If
            // the lit slot holds A and the left card is closed, an empty slot that fits on the
            // page is taken and A stays; without one, A is replaced.
            var isReplacing = IsShown(m_MoonstonePopupLeft) || Manager.GetEquippedMoonstoneAt(lit) is null;
            Manager.RequestEquip((isReplacing ? null : Manager.FindEquipableEmptySlotDataInPage(m_PageMain.ActivePageData, moonstone)) ?? lit, moonstone);
            return;
        }
        // If no page can be activated for it, the request ends here and nothing is left waiting
        // for a press.
        if (!m_PageMain.ActivateCompatibleSlotsPage(moonstone))
            return;

        // The card lies over the slots.
        CloseMoonstonePopup(m_MoonstonePopupLeft);
        // A change of the region filter may have cleared the selection while the card stayed open,
        // so it is set again. Without it, the next slot press would not equip anything.
        SetRightSelectedMoonstone(moonstone);
        m_ShouldEquipOnClickPageSlot = true;
        // Filtering by the moonstone itself matters: OnRegionFilterChanged drops a selection that
        // the new filter does not admit, and the wait with it.
        m_Inventory.ActivateSingleRegionFilterBy(moonstone);
    }

    private void Unequip(InvenItemClient moonstone)
    {
        Manager.RequestUnequip(moonstone);
        // OnUnequipMoonstone closes the cards too; by then they are hidden, and the second pass
        // skips them.
        CloseAllRelatedMoonstonePopup(moonstone);
    }

    private void Sell(InvenItemClient moonstone)
    {
        // Locked and equipped moonstones are not offered for sale.
        if (moonstone.isLock || Manager.IsEquippedMoonstone(moonstone))
            return;

        // The sale is sent only from the OK handlers, after a second question where
        // ShouldConfirmToSell asks for it. The cards close as soon as the first box is up,
        // whatever the answer.
        UI_BMessageBox_Sell.ShowOkCancelWithItem(moonstone).OnOK = () =>
        {
            if (MoonstoneManager.ShouldConfirmToSell(moonstone))
                UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK, TextEnum.UI_MOONSTONE_MSG_77).OnOK = () => PacketFlow_Shop.Send_CS_ItemSell(moonstone);
            else
                PacketFlow_Shop.Send_CS_ItemSell(moonstone);
        };
        CloseAllRelatedMoonstonePopup(moonstone);
    }

    private void Develop(DevelopTypes developType, InvenItemClient moonstone)
    {
        // Both cards go before the development view takes the page's place; closing the right one
        // also clears the candidate on the slots.
        CloseMoonstonePopup(m_MoonstonePopupLeft);
        CloseMoonstonePopup(m_MoonstonePopupRight);
        ShowMoonstoneDevelopment(developType, moonstone);
    }
}
