/*
 * Fills, sorts and draws the bag, and sends clicks on it where they belong. SelectTab sets the tab
 * and the shared filter, and then calls UpdateInventory, which rebuilds everything in a fixed
 * order: the store, m_Items, the list, the tabs and buttons, the pet's panel and the growth page.
 * OnClickItem asks the equipment panel first, then handles pets, and gives the rest to a popup or
 * to the growth page. UpdateInventory and OnClickItem do nothing while a growth result is playing.
 */
using Engine;
using Bag = InventoryOfCharacter.Bag;

// The bag: pets, what they wear, and what they eat. While a pet is grown it offers only what that takes.
public sealed partial class UI_PetInventory
{
    private const int BagSizeMax = 400;

    private readonly InvenItemClientList m_Items = new(BagSizeMax);
    private InvenItemInformation.Filter m_previousFilter;

    public UI_Tab m_InventoryTab;
    public UI_ScrollViewTemplate m_ListView;
    public Label m_TextInvenSize;
    public SceneObject m_MaxIndicator, m_NoPetBG, m_SortButton, m_BtnSell, m_BatchSellButton;
    public UI_ItemSortOptionButtons m_SortButtons;

    private static PetIndicatorInformation Marks => IndicatorManager.PetIndicatorInformation;

    private ePetTab Tab => (ePetTab)m_InventoryTab.SelectedIndex;

    public void SelectTab(ePetTab tab)
    {
        m_InventoryTab.SelectedIndex = (int)tab;
        // The buttons that sort ask for the tab there. The bag may have left it on one kind of materials.
        Store.SetFilterSubTabindex(0, doSort: false);
        // No sort here or above, since UpdateInventory sorts the store in any case.
        Store.SetFilterItemPartType(tab switch { ePetTab.eInventory => ItemPartTypes.PET, ePetTab.eEquipment => ItemPartTypes.PET_EQUIPMENT, _ => ItemPartTypes.PET_MATERIAL }, doSort: false);
        m_SortButtons.SetActiveObject(false);
        m_SortButtons.OnChanagedInventoryTab();
        UpdateInventory();
    }

    public void UpdateInventory()
    {
        // There is no page before Initialize. A call during a growth result is not lost, because
        // FinishGrowUpDirection calls again once the result is over.
        if (m_uiPagePet is null || IsPlayingGrowUpDirection)
            return;
        // The last pet may just have been broken down. SwitchPage comes back here through
        // SelectTab, but with the inventory page, so this does not run a second time.
        if (IsGrowUpPage(CurPage) && !Pets.Items.Any(static item => item.itemData.Type == E_ITEM_TYPE.PET))
        {
            SwitchPage(ePetPage.ePetInventory);
            return;
        }

        if (SelectedPet is { } shown)
        {
            // A chosen pet that is in the bag takes the place of one that was only shown, and
            // being looked at it is no longer new.
            TargetPet = null;
            if (Marks.IsIndicatorItem(shown.serial, IndicatorState.New))
                Marks.ClearNewIndicator(shown.serial);
        }
        // Where the panels find materials that they choose by grade.
        Store.SortForce(initComparer: false);
        m_Items.Reload(Bag.pet, IsListed);
        // Materials go by index. The other tabs follow the player's way of sorting, and so only
        // they show the sort button.
        if (Tab == ePetTab.eMaterial)
        {
            m_Items.Sort(InvenItemClientList.OrderByIndexASC);
        }
        else
        {
            AbstractPetComparer comparer = Tab == ePetTab.eInventory ? Store.PetComparer : Store.PetEquipItemComparer;
            comparer.PrepareCompare();
            m_Items.Sort(comparer.Compare);
        }
        ShowItems();

        foreach (var (tab, node) in m_InventoryTab.TabNodes.Index())
        {
            // The position of a node is also its ePetTab. New wins over attention: a tab with both
            // marks shows only the first.
            node!.IsNew = Marks.HasIndicatorItem(IndicatorState.New, tab);
            node.IsAttention = !node.IsNew && Marks.HasIndicatorItem(IndicatorState.Attention, tab);
            node.Owner.Active = IsOffered((ePetTab)tab);
        }
        (m_TextInvenSize.Text, m_MaxIndicator.Active) = ($"{Pets.count}/{Pets.size}", Pets.IsFull);
        m_SortButton.Active = Tab != ePetTab.eMaterial;
        // A pet that is locked or part of a preset cannot be sold, so the button is not offered
        // for it.
        m_BtnSell.Active = CurPage == ePetPage.ePetInventory && Tab == ePetTab.eInventory && SelectedPet is { isLock: false } pet && !PresetHandler.IsEquipedInPresets(pet);
        m_BatchSellButton.Active = CurPage == ePetPage.ePetInventory && Tab == ePetTab.eEquipment;
        UpdatePetInfo();
        m_GrowUpPage.UpdateView();
    }

    /// <summary>Marks what is chosen, and draws the list.</summary>
    public void ShowItems()
    {
        // While the equipment panel exists the marks are left as they are. Otherwise a pet is
        // marked when it is the chosen one, and anything else when some of it is to be used: a
        // count of 2 marks it, 0 does not.
        for (var i = 0; i < m_Items.Count && !m_PetEquipDevelopment.Exists(); i++)
            m_Items[i].selected = m_Items[i].itemData.Type == E_ITEM_TYPE.PET ? m_Items[i].serial == SelectedPet?.serial : m_Items[i].UseItemCount > 0;
        m_ListView.SetData(Enumerable.Range(0, m_Items.Count).Select(index => m_Items[index]));
        m_NoPetBG.Active = m_Items.Count == 0;
    }

    public void OnClickBuySlot()
    {
        if (!IsPlayingGrowUpDirection)
            BagScreens.OfferExpansion(Bag.pet, BagSizeMax, ShopItemKey.BuyExpandPet);
    }

    /// <summary>Who has no pet yet sees his eggs.</summary>
    private ePetTab FirstTabOf(ePetPage page) => page switch
    {
        ePetPage.ePetLevelUp when SelectedPet is not null => ePetTab.eMaterial,
        ePetPage.ePetInventory when Pets.Items.Any() && !Pets.Items.Any(static item => item.itemData.Type == E_ITEM_TYPE.PET) => ePetTab.eMaterial,
        ePetPage.ePetEquipDevelopment => ePetTab.eEquipment,
        _ => ePetTab.eInventory,
    };

    /// <summary>
    /// Feeding needs pets and materials; upgrading and breaking show pets alone.
    /// </summary>
    private bool IsOffered(ePetTab tab) => CurPage switch
    {
        ePetPage.ePetInventory => true,
        ePetPage.ePetLevelUp => tab != ePetTab.eEquipment,
        ePetPage.ePetEquipDevelopment => tab == ePetTab.eEquipment,
        _ => tab == ePetTab.eInventory,
    };

    /// <summary>
    /// An item has to belong to the open tab and be accepted by whichever panel is at work. Without
    /// growth info for the equipment panel nothing is listed.
    /// </summary>
    private bool IsListed(InvenItemClient item) => PetIndicatorInformation.GetTab(item) == Tab
        && (m_PetEquipDevelopment.Exists() ? UserDataStorage.GetItemGrowInfo(m_PetEquipDevelopment.SelectedTab)?.IsVisible_In_Inventory(item) == true : m_GrowUpPage.IsListed(item));

    private void OnClickItem(InvenItemClient item)
    {
        if (IsPlayingGrowUpDirection)
            return;

        // A click counts as having seen the item, whatever follows from it.
        Marks.ClearNewIndicator(item.serial);
        Uniques.ClearUniqueTag(item);
        if (m_PetEquipDevelopment.Exists())
            m_PetEquipDevelopment.OnClickInvenItem(item);
        else if (item.itemData.Type == E_ITEM_TYPE.PET)
        {
            LatePresses.TakeAsOne();
            // A second click on the chosen pet clears the choice.
            SelectPet(item.serial == SelectedPet?.serial ? null : item);
        }
        else if (CurPage == ePetPage.ePetInventory)
            ShowItemPopup(ref m_ItemPopupRight, m_PanelPopupRight, item);
        else
            m_GrowUpPage.OnSelectedMaterial(item);
    }
}
