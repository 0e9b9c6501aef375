/*
 * Turns the selected tab into a store filter, a sort order and the set of visible buttons.
 * SelectTab changes the tab, resets its sub-tab and calls RefreshTab, which sets the filters,
 * sorts once and redraws all views. RefreshTab is also the way to refresh without changing tab.
 * The selected tab and sub-tab are held by the two tab controls, so an index must be set there
 * before RefreshTab reads it.
 */
using Engine;

// The tabs of the bags, their sub-tabs and their marks.
public sealed partial class UI_CharacterInfo
{
    /// <summary>The order of every tab but the materials; the sort buttons change it for the whole run.</summary>
    public static readonly ItemComparer_Complex comparer_complex = new();

    /// <summary>The last tab of character mode.</summary>
    private int prev_tab_index;

    public UI_Tab m_InventoryTab;
    public UI_Tab m_FilterSubTab;
    public SceneObject m_TabObject;
    public SceneObject m_BottomObject;
    public SceneObject m_SortButton;
    public UI_ItemSortOptionButtons m_SortOptionButtons;
    public SceneObject m_ButtonAutoSell;
    public SceneObject m_ButtonAutoEquip;
    public SceneObject m_ButtonAttributeState;
    public SceneObject m_ButtonAutoOpen;

    /// <summary>
    /// The numbers are used as positions in m_InventoryTab, as indicator keys and, from 0 to 8, as
    /// ItemPartTypes values. Their order matters too: 0 to 5 belong to character mode and 6 onward
    /// to costume mode. Max is the exclusive bound of the loops.
    /// </summary>
    public enum TabTypes
    {
        None = -1,
        Weapon = 0,
        Armor = 1,
        Accessory = 2,
        Material = 3,
        SoulStone = 4,
        Wing = 5,
        Costume = 6,
        Face = 7,
        CostumeSeries = 8,
        CostumeWeapon = 9,
        CostumeWing = 10,
        Max = 11,
    }

    private static bool IsWingHidden => Limits.HasContentHideParams(E_CONTENT_TYPE.WING_SLOTLIMIT);
    private int SelectedTab => m_InventoryTab.SelectedIndex;
    private TabTypes Tab => (TabTypes)SelectedTab;
    private bool HasSubTabs => ItemFilterDataTable.instance.IsFilerSubTabType(SelectedTab);

    /// <summary>
    /// Tabs 0 to 8 are cast directly, while 9 and 10 need a mapping by name. None and Max give
    /// ItemPartTypes.None.
    /// </summary>
    public static ItemPartTypes ConvertTabTypesToItemPartTypes(TabTypes tab) => tab switch
    {
        TabTypes.CostumeWeapon => ItemPartTypes.COSTUME_WEAPON,
        TabTypes.CostumeWing => ItemPartTypes.COSTUME_WING,
        >= TabTypes.Weapon and <= TabTypes.CostumeSeries => (ItemPartTypes)tab,
        _ => ItemPartTypes.None,
    };

    public void SelectTab(int index, bool forceSelect)
    {
        if (index == SelectedTab && !forceSelect)
            return;

        // Tab is still the old one here. Going from Armor to CostumeSeries stores 1, and moving on
        // between costume tabs leaves that 1 in place.
        if (Tab is >= TabTypes.Weapon and <= TabTypes.Wing)
            prev_tab_index = SelectedTab;
        m_InventoryTab.SelectedIndex = index;
        // Must precede RefreshTab, which filters by the selected sub-tab.
        SetFilterSubTab(isShow: true, isSubTabSelectInit: true);
        RefreshTab(SelectedTab);
        m_ListView.ScrollToTop();
    }

    public void RefreshTab(int index)
    {
        if (ItemDev.Exists())
            ItemDev.OnChanged_ItemTab(Tab);
        // Automatic opening works on the materials tab, so leaving that tab ends it.
        if (Tab != TabTypes.Material && m_AutoOpenMode)
            ClearAutoOpenMode();

        // The filters are set without sorting, so that the list is not sorted for each of them. A
        // tab without sub-tabs uses 0, since the hidden control may still hold another tab's
        // index.
        Store.SetFilterSubTabindex(HasSubTabs ? m_FilterSubTab.SelectedIndex : 0, doSort: false);
        Store.SetFilterItemGrowType(ItemGrowTypes, doSort: false);
        Store.SetFilterItemPartType(ConvertTabTypesToItemPartTypes(Tab), doSort: false);
        Store.SetFilterComparer(Tab == TabTypes.Material ? new ItemComparer_SortByIndex() : comparer_complex, doSort: true);
        Store.SortForce(initComparer: false);

        // Materials have a fixed order by index, so they get no sort button.
        m_SortButton.Active = Tab != TabTypes.Material;
        m_SortOptionButtons.SetActiveObject(false);
        m_SortOptionButtons.OnChanagedInventoryTab();
        UpdateBagButtons();
        characterAttributeStoneState_Closed();
        UpdateViews();
        if (Tab == TabTypes.SoulStone && !IsGrowing)
            OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterInvenStone);
        UpdatePreviewStyle();
        // Only costume tabs touch the costume slots; Face is told apart from the others by the
        // flag.
        if (IsCostumeTab(Tab))
            m_Equipment.SetEquipmentCostumeSlot(Tab == TabTypes.Face);
    }

    public void EnableAutoSellEquipButton(bool bActive)
    {
        m_ButtonAutoSell.Active = bActive;
        UpdateBagButtons();
    }

    /// <summary>
    /// Relies on the enum's order, and counts Face as a costume tab.
    /// </summary>
    private static bool IsCostumeTab(TabTypes tab) => tab >= TabTypes.Costume;

    private static bool IsGearTab(TabTypes tab) => tab is TabTypes.Weapon or TabTypes.Armor or TabTypes.Accessory or TabTypes.Wing;

    private void SelectTab(TabTypes tab) => SelectTab((int)tab, forceSelect: false);

    /// <summary>
    /// The check keeps None, which is -1, from being used as an index.
    /// </summary>
    private bool IsShown(TabTypes tab) => tab >= 0 && m_InventoryTab.TabNodes[(int)tab]!.Owner.Active;

    private void ShowTabs(bool show, params ReadOnlySpan<TabTypes> tabs)
    {
        foreach (var tab in tabs)
            m_InventoryTab.TabNodes[(int)tab]!.Owner.Active = show;
    }

    private void ShowTabsOfMode()
    {
        // Costume mode shows 6, 8, 9 and 10; character mode shows 0 to 5, without 5 while wings
        // are hidden. Face is never switched on here.
        for (var tab = TabTypes.Weapon; tab < TabTypes.Max; tab++)
            ShowTabs(IsCostumeTab(tab) == m_IsCostumeMode && tab != TabTypes.Face && !(tab == TabTypes.Wing && IsWingHidden), tab);
    }

    /// <summary>Selects the tab that lists what fits an equipment slot.</summary>
    private void InitTab(E_ITEM_SUB_TYPE subType) => SelectTab(subType switch
    {
        E_ITEM_SUB_TYPE.EQUIP_WEAPON or E_ITEM_SUB_TYPE.EQUIP_SUBWEAPON or E_ITEM_SUB_TYPE.EQUIP_ETHOS_WEAPON => TabTypes.Weapon,
        E_ITEM_SUB_TYPE.EQUIP_WING => TabTypes.Wing,
        E_ITEM_SUB_TYPE.FEATHER_MATERIAL => TabTypes.Material,
        _ when subType.IsArmor() => TabTypes.Armor,
        _ when subType.IsAccessory() => TabTypes.Accessory,
        _ => Tab,
    });

    private void tabInventory_Clicked(TabClickEventArgs click)
    {
        // The player has seen the tab he leaves. Its marks go before SelectTab, so that the redraw
        // no longer shows them.
        ClearMarks((TabTypes)click.OldIndex);
        SelectTab(click.NewIndex, forceSelect: false);
    }

    private void FilterTabInventory_Clicked(TabClickEventArgs click)
    {
        // Set first, because RefreshTab takes the filter from here.
        m_FilterSubTab.SelectedIndex = click.NewIndex;
        RefreshTab(SelectedTab);
        m_ListView.ScrollToTop();
    }

    private static void ClearMarks(TabTypes tab)
    {
        Indicators.ClearNewIndicator((int)tab);
        UniqueItems.ClearUniqueTag(tab);
    }

    private void SetFilterSubTab(bool isShow, bool isSubTabSelectInit)
    {
        // HasSubTabs depends on the selected tab, so the main tab must already be set.
        m_FilterSubTab.Owner.Active = isShow && HasSubTabs;
        if (!m_FilterSubTab.Owner.Active)
            return;

        m_FilterSubTab.TabActive = false;
        // Zip stops at the shorter side, so only as many nodes are switched on as there are
        // filters. Nodes go by position but texts by FilterIndex, so the two must agree.
        foreach (var (filter, node) in ItemFilterDataTable.instance.GetItemFilterData(SelectedTab).Zip(m_FilterSubTab.TabNodes))
        {
            node!.Owner.Active = true;
            m_FilterSubTab.SetTabText(filter.FilterIndex, filter.FilterName);
        }
        if (isSubTabSelectInit)
            m_FilterSubTab.SelectedIndex = 0;
    }

    private void UpdateBagButtons()
    {
        m_ButtonAutoEquip.Active = !IsGrowing && IsGearTab(Tab);
        m_ButtonAttributeState.Active = !IsGrowing && Tab == TabTypes.Material;
        // Unlike the two above, this asks for the development panel itself and not for IsGrowing.
        m_ButtonAutoOpen.Active = !ItemDev.Exists() && Tab == TabTypes.Material;
    }

    private void UpdateViews()
    {
        // Goes first, as it may reset the chosen series and with it the filter behind the bag's
        // list.
        UpdateView_CostumeSeriesUI();
        UpdateView_Inventory();
        UpdateView_InventoryTab();
        UpdateView_InventoryFilterSubTab();
    }

    private void UpdateView_InventoryTab()
    {
        (m_CostumeImageNew.Active, m_CharacterImageNew.Active) = (Indicators.HasCostumeNewItem(), Indicators.HasInvenNewItem());
        // Filter 0 marks the main tab, the same number that RefreshTab uses for a tab without
        // sub-tabs.
        for (var tab = TabTypes.Weapon; tab < TabTypes.Max; tab++)
            Mark(m_InventoryTab.TabNodes[(int)tab]!, tab, filter: 0);
    }

    private void UpdateView_InventoryFilterSubTab()
    {
        for (var filter = 0; HasSubTabs && filter < m_FilterSubTab.TabNodes.Length; filter++)
            Mark(m_FilterSubTab.TabNodes[filter]!, Tab, filter);
    }

    /// <summary>
    /// A node shows attention or new, never both, and neither while an item is being grown. Gear
    /// asks for unequipped items or openable polishing, materials for usable boxes; the remaining
    /// tabs can only be new.
    /// </summary>
    private void Mark(UI_TabNode node, TabTypes tab, int filter)
    {
        var needsAttention = IsGearTab(tab)
            ? Indicators.HasUnEquippedItem(tab, filter) || Indicators.HasOpenablePolishing(tab, filter)
            : tab == TabTypes.Material && Indicators.HasUsableBoxItem(tab, filter);
        node.IsAttention = !IsGrowing && needsAttention;
        node.IsNew = !IsGrowing && !needsAttention && Indicators.HasNewItem((int)tab, filter);
    }

    private void UpdatePreviewStyle()
    {
        // Without a preview figure there is no character index to look a style up by.
        if (UIPage_Inventory.FieldPreviewCharacterObject is var figure && !figure.Exists())
            return;

        var (manager, characterIndex) = (UIManager.instance, figure.CharacterData.CharacterTableIndex);
        // The face tab previews the hair dye style. The preview gets a clone, and the style must
        // be set before UpdatePopulate.
        manager.PreviewSystem.Style = (Tab == TabTypes.Face ? manager.GetHairDyeCharStyle(characterIndex) : manager.GetInvenCharStyle(characterIndex)).Clone();
        manager.PreviewSystem.UpdatePopulate();
    }
}
