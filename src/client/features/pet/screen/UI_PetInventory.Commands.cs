/*
 * Turns the player's presses into requests, popups and changes of page. Requests go out through
 * PacketFlow_Item, and the listeners that WhenEnabled adds redraw the panel when the answer comes.
 * Growing a pet goes through Grow, which checks first and then calls SwitchPage; developing
 * equipment goes through ShowPetEquipDevelopment. The two item popups are made at their first use,
 * then kept and only hidden. Several handlers do nothing while a growth result is playing.
 */
using Engine;

// What the player does with his pets.
public sealed partial class UI_PetInventory
{
    private const double SecondPressSeconds = 1;

    /// <summary>
    /// When the walking pet last changed, by Clock.RealTime. SelectPet sets it to 0 for another
    /// pet, for which the wait has no meaning.
    /// </summary>
    private double m_walkingPetChangedAt;
    private UI_ItemInfo_Popup? m_ItemPopupRight, m_ItemPopupLeft;

    private UI_PetEquipDevelopment? m_PetEquipDevelopment;

    public UI_ItemInfo_Popup m_ItemPopup;
    public UI_PetEquipDevelopment m_PetEquipDevelopmentPrefab;
    public SceneObject m_PanelPopupRight, m_PanelPopupLeft, m_PanelPopupDevelopment;

    public UI_ItemInfo_Popup ItemInfoPopupPrefab => m_ItemPopup;

    /// <summary>The result of developing a piece of equipment is being shown.</summary>
    private bool IsEffecting => m_PetEquipDevelopment.Exists() && m_PetEquipDevelopment.IsEffecting();

    public void OnClickEquipHandlingButton()
    {
        // The button has just come to do the opposite, which an impatient second press does not mean.
        if (Clock.RealTime - m_walkingPetChangedAt < SecondPressSeconds)
            return;
        if (!IsPlayingGrowUpDirection && SelectedPet is { } pet && UtilCode.CanUseContentInAwakenTransformaion(TextEnum.AWAKEN_SYSTEM_MSG_39))
            PacketFlow_Item.CS_CharacterPetWalkIngSet(Selected, pet, !IsWalking(pet));
    }

    private void OnWalkingPetChanged()
    {
        // A change at 10.0 makes a press at 10.6 void, while one at 11.0 counts again.
        m_walkingPetChangedAt = Clock.RealTime;
        UpdateInventory();
    }

    public void OnClickPetVisibleToggleButton()
    {
        if (Selected is not { } character)
            return;

        LatePresses.TakeAsOne();
        var show = !character.Equipments.Pets.IsVisible;
        // The notice depends on the result of sending, so a request that was refused here claims
        // nothing.
        if (PacketFlow_Item.SendPetVisible(character, show))
            ShowNotice(show ? TextEnum.UI_PET_Description_5 : TextEnum.UI_PET_Description_6, NoticeSeconds);
    }

    public void OnClickLock()
    {
        if (!IsPlayingGrowUpDirection && SelectedPet is { } pet)
            PacketFlow_Item.CS_ItemLock(pet, !pet.isLock);
    }

    public void OnClickLevelUp() => Grow(ePetPage.ePetLevelUp);

    public void OnClickUpgrade() => Grow(ePetPage.ePetUpgrade);

    public void OnClickBreak() => Grow(ePetPage.ePetBreak);

    public void OnClickPetCollectionSet()
    {
        if (IsPlayingGrowUpDirection || !UtilCode.CanUseContentInAwakenTransformaion(TextEnum.AWAKEN_SYSTEM_MSG_40))
            return;

        // The page gets its pet through this static property, so it is set before opening; 0
        // stands for no chosen pet.
        UIPage_PetCollectionSet.PetItemIndex = SelectedPet?.itemData.Index ?? 0;
        UIManager.instance.PageController.Open<UIPage_PetCollectionSet>();
    }

    /// <summary>How well the pet has turned out shows beside what its kind may have.</summary>
    public void OnClickStateInfo()
    {
        // ShownPet and not SelectedPet, so that a pet that is no longer chosen after its last
        // growth can still be looked up.
        if (IsPlayingGrowUpDirection || ShownPet is not { } pet)
            return;

        var info = UIManager.instance.GetOrNew<UI_PetStateInfo>();
        info.UpdateView(PetScrollData.RowsOf(pet.itemData, pet.level));
        info.Show();
    }

    public void OnClickSell()
    {
        if (IsPlayingGrowUpDirection || SelectedPet is not { } pet)
            return;

        // A pet that wears something gets a message, while one that is walking is passed over in
        // silence.
        if (PetManager.instance.IsPetHasAnyEquippedItems(pet.serial))
            UI_BMessageBox.Show(TextEnum.UI_PET_EQUIP_7);
        else if (!IsWalking(pet))
            BagScreens.ConfirmSale(pet);
    }

    public void OnClickBatchSell()
    {
        var popup = UIManager.instance.New<UI_PetPopupAutoSell>();
        // The serials are read at the moment of submitting, because each Refresh of the popup puts
        // a new list in place of the old one.
        popup.OnSubmit.Add(() => StartRoutine(BatchSale.Run(popup, popup.SelectedItemSerials)));
    }

    private void Grow(ePetPage page)
    {
        if (IsPlayingGrowUpDirection || !UtilCode.CanUseContentInAwakenTransformaion(TextEnum.AWAKEN_SYSTEM_MSG_40))
            return;

        // Eggs and equipment do not count: the guide is PetNone also when the bag holds only
        // those.
        if (GetGuide() == TextEnum.PetNone)
        {
            UI_BMessageBox.Show(TextEnum.PetNone);
            return;
        }
        // Asked for feeding only. Without a chosen pet the page opens all the same, and the player
        // chooses there.
        if (page == ePetPage.ePetLevelUp && SelectedPet is { } pet && !UI_PetGrowUpLevelUp.CanEat(pet))
        {
            UI_BMessageBox.Show(TextEnum.UI_PET_Info_30);
            return;
        }

        // Before the test below, since IsListed of the growth page answers for the page that is
        // shown.
        SwitchPage(page);
        // The stone for the next grade can be used whichever pet is chosen.
        if (SelectedPet is { } chosen && !m_GrowUpPage.IsListed(chosen))
            SelectPet(null);
    }

    private void OnClickPetItemSlot(InvenItemClient? item)
    {
        // A slot in use shows its item on the left; an empty one leads to the tab with things to
        // wear.
        if (item is not null)
        {
            ShowItemPopup(ref m_ItemPopupLeft, m_PanelPopupLeft, item);
            return;
        }

        HideItemPopups();
        SelectTab(ePetTab.eEquipment);
    }

    /// <summary>
    /// Works on the field itself, so that the copy is kept there. The handlers are added only when
    /// the copy is made; adding them at each call would run an action once for every time that the
    /// popup was shown.
    /// </summary>
    private void ShowItemPopup(ref UI_ItemInfo_Popup? popup, SceneObject panel, InvenItemClient item)
    {
        if (!popup.Exists())
        {
            popup = m_ItemPopup.ShowCopy(panel);
            popup.UseLinkToContents = true;
            popup.OnRequestClosing.Add(static closing => closing.SetActiveObject(false));
            popup.OnUse.Add(OnUse);
            popup.OnCombine.Add(OnCombine);
            popup.OnSell.Add(OnSell);
            popup.OnEquip.Add(OnEquip);
            popup.OnLevelup.Add((_, gear) => ShowPetEquipDevelopment(ItemGrowTypes.PetEquipLevelup, gear));
            popup.OnUpgrade.Add((_, gear) => ShowPetEquipDevelopment(ItemGrowTypes.PetEquipUpgrade, gear));
        }
        popup.Owner.MoveLast();
        popup.IsPetPage = true;
        popup.SetActiveObject(true);
        popup.UpdateView(item, true, false, false);
    }

    private void ShowPetEquipDevelopment(ItemGrowTypes growType, InvenItemClient gear)
    {
        // Made before SwitchPage, because the list that it rebuilds asks this panel, and not the
        // growth page, what to offer.
        m_PetEquipDevelopment = m_PetEquipDevelopmentPrefab.ShowCopy(m_PanelPopupDevelopment);
        m_PetEquipDevelopment.DevelopmentOwner = this;
        SwitchPage(ePetPage.ePetEquipDevelopment);
        m_PetEquipDevelopment.Init(growType, gear);
    }

    private void HidePetEquipDevelopment()
    {
        if (m_PetEquipDevelopment.Exists())
            m_PetEquipDevelopment.Owner.Destroy();
        // The list and its clicks test this field, and with it cleared they go back to the growth
        // page.
        m_PetEquipDevelopment = null;
    }

    private void HideItemPopups()
    {
        foreach (var popup in (ReadOnlySpan<UI_ItemInfo_Popup?>)[m_ItemPopupRight, m_ItemPopupLeft])
        {
            if (popup.Exists())
                popup.SetActiveObject(false);
        }
    }

    private void OnUse(UI_ItemInfo_Popup popup, InvenItemClient item)
    {
        HideItemPopups();
        // An item that fits no case only closes the popups.
        switch (item.itemData)
        {
            case { SubType: E_ITEM_SUB_TYPE.USE_PET_EXPUP }:
                OnClickLevelUp();
                // OnClickLevelUp may have refused, or cleared the choice. The food is passed on
                // only when the page is open, a pet is chosen and the page takes this item.
                if (CurPage == ePetPage.ePetLevelUp && SelectedPet is not null && m_GrowUpPage.IsListed(item))
                    m_GrowUpPage.OnSelectedMaterial(item);
                break;
            case { SubType: E_ITEM_SUB_TYPE.PET_UPGRADE_STONE }:
                OnClickUpgrade();
                break;
            // Must stand before the plain case of the same type, which would otherwise take
            // limited items too. Without a character the level counts as 0.
            case { Type: E_ITEM_TYPE.PET_USE } when ItemUseLimitDataTable.instance.IsUseLimited(item.index, Selected?.Level ?? 0):
                UI_BMessageBox.Show(TextEnum.FAILED_ITEM_USE_LV);
                break;
            case { Type: E_ITEM_TYPE.PET_USE }:
                UI_UseItemAmountManualPopup.TryUseItem(item, "", 0);
                break;
        }
    }

    private void OnCombine(UI_ItemInfo_Popup popup, InvenItemClient item)
    {
        HideItemPopups();
        if (Store.IsCombine(item.index))
            UI_ItemCombine_Popup.TryCombineItem(item);
        else
            UI_BMessageBox.Show(TextEnum.UI_COMBINE_LIMIT_OVER);
    }

    private void OnSell(UI_ItemInfo_Popup popup, InvenItemClient item)
    {
        HideItemPopups();
        // A stack asks for an amount first; a single item only for a yes.
        if (item.IsStackable)
            UIManager.instance.Open<UI_SellItemAmountManualPopup>().UpdateView(item.serial);
        else
            BagScreens.ConfirmSale(item);
    }

    private void OnEquip(UI_ItemInfo_Popup popup, InvenItemClient item)
    {
        var isWorn = PetManager.instance.IsEquippedItem(item);
        // Taking off needs no chosen pet, but putting on does. The refusal returns before the
        // popups are hidden, so the player can choose a pet and press again.
        if (!isWorn && SelectedPet is null)
        {
            UI_BMessageLine.Show(TextEnum.UI_PET_21.Text());
            return;
        }

        if (isWorn)
            PacketFlow_Item.SendPetUnequip(item);
        else
            PacketFlow_Item.SendPetEquip(SelectedPet!.serial, item);
        HideItemPopups();
    }
}
