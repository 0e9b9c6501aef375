/*
 * Shows either the moonstone bag or the moonstone materials in one scroll view, depending on the
 * selected tab. WhenCreated builds the sort order and connects the events; WhenStarted opens the
 * gate for UpdateInventory and forces the first refresh. From then on a tab change, a region
 * choice or a change of the inventory data leads to UpdateInventory, which reloads, sorts and
 * shows the items and then refreshes the new marks and the bag count. Taps are passed on by item
 * type through two events.
 */
using System.Collections;
using Engine;
using Bag = InventoryOfCharacter.Bag;

/// <summary>The player's moonstones, or what they are enchanted with. Its owner decides what a tap means.</summary>
public sealed partial class UI_MoonstoneInventory : BComponent, IUpdateInventory
{
    /// <summary>
    /// The values are positions in the tab nodes, as they are cast to int to select and look up
    /// tabs.
    /// </summary>
    public enum TabIndices
    {
        Moonstone = 0,
        Material = 1,
    }

    private readonly InvenItemClientList m_InvenItems = new(E_INVENTORY.MOONSTONE_INVEN_CNT);
    /// <summary>
    /// Null lets each moonstone through.
    /// </summary>
    private Predicate<InvenItemClient>? m_CustomMoonstoneInvenItemFilter;
    /// <summary>
    /// Until m_Started is set, UpdateInventory does nothing, so filters can be set beforehand
    /// without loading a list.
    /// </summary>
    private bool m_Started, m_RegionFilterEnabled = true, m_IsBatchSellEnabled = true;

    public UI_Tab m_Tab;
    public SceneObject m_RegionFilterTabContainerObject, m_InventoryFullIndicatorObject, m_BatchSellButton, m_EmptyText;
    public UI_MoonstoneInventoryRegionFilterTab m_RegionFilterTab;
    public UI_ScrollViewTemplate m_InvenItemScrollView;
    public Label m_InvenItemCountText;

    public XAction<InvenItemClient> OnClickMoonstoneSlot { get; } = new();
    public XAction<InvenItemClient> OnClickMaterialItemSlot { get; } = new();

    /// <summary>The list is up to date by then.</summary>
    public XAction<UI_MoonstoneInventoryRegionFilterTab> OnRegionFilterChanged { get; } = new();

    private static InventoryOfCharacter Inventory => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory();
    private static MoonstoneIndicatorInformation Indicators => IndicatorManager.MoonstoneIndicatorInformation;

    private bool ShowsMoonstones => m_Tab.SelectedIndex == (int)TabIndices.Moonstone;

    /// <summary>
    /// Selecting the tab that is already selected does nothing unless forced. The forced call is
    /// what fills the list at the start, when the wanted tab may already be the selected one.
    /// </summary>
    public void SetSelectedTab(TabIndices tabIndex, bool forceUpdate)
    {
        if (m_Tab.SelectedIndex == (int)tabIndex && !forceUpdate)
            return;

        m_Tab.SelectedIndex = (int)tabIndex;
        OnTabSelectedIndexChanged();
    }

    public void SetTabActive(TabIndices tabIndex, bool active) => m_Tab.TabNodes.ElementAtOrDefault((int)tabIndex).ShowIf(active);

    /// <summary>The list follows when it is updated next, as with the other filters.</summary>
    public void SetRegionFilterEnabled(bool enabled)
    {
        // The wish is kept apart from the visibility, so the filter bar can come back after a
        // visit to the material tab.
        m_RegionFilterEnabled = enabled;
        m_RegionFilterTabContainerObject.Active = enabled && ShowsMoonstones;
    }

    /// <summary>
    /// A new page resets the region choice without raising OnSelectionChanged, so the list keeps
    /// its old content until UpdateInventory runs.
    /// </summary>
    public void SetRegionFilterPageData(MoonstonePageData? pageData) => m_RegionFilterTab.SetRegionFilterPageData(pageData);

    public void ActivateSingleRegionFilterBy(MoonstoneSlotData slotData) => m_RegionFilterTab.ActivateSingleRegionFilterBy(slotData);

    public void ActivateSingleRegionFilterBy(InvenItemClient moonstone)
    {
        // A map index of zero or less leaves the region choice untouched. A positive one raises
        // OnSelectionChanged, which reloads the list.
        if (MoonstoneMapLinkDataTable.instance.FindMapIndexFromItem((int)moonstone.index) is > 0 and var region)
            m_RegionFilterTab.ActivateSingleRegionFilterByLinkMapIndex(region);
    }

    /// <summary>
    /// Only stores the filter; call UpdateInventory afterwards to apply it.
    /// </summary>
    public void SetCustomMoonstoneInvenItemFilter(Predicate<InvenItemClient>? filter) => m_CustomMoonstoneInvenItemFilter = filter;

    public void SetBatchSellEnabled(bool enabled)
    {
        m_IsBatchSellEnabled = enabled;
        UpdateBatchSellButton();
    }

    public void UpdateInventory()
    {
        if (!m_Started)
            return;

        // Only the moonstone tab uses the region filter, the custom filter and the chosen order.
        // Materials come from the general item bag and are sorted by index alone.
        if (ShowsMoonstones)
        {
            m_InvenItems.Reload(Bag.Moonstone, MoonstoneInvenItemFilter);
            m_InvenItems.Sort(OrderMoonstoneByEquipState);
        }
        else
        {
            m_InvenItems.Reload(Bag.item, MoonstoneManager.IsKindOfMoonstoneMaterialItem);
            m_InvenItems.Sort(InvenItemClientList.OrderByIndexDESC);
        }
        ShowItems();

        // Both tabs get their mark whichever one is open, so news on the hidden tab can be seen.
        SetNew(TabIndices.Moonstone, Indicators.HasAnyNewMoonstone);
        SetNew(TabIndices.Material, Indicators.HasAnyNewMoonstoneMaterialItem);
        // The count and the full sign are about the moonstone bag on the material tab too, where
        // the number of listed items can differ from it.
        var bag = Inventory[Bag.Moonstone];
        (m_InvenItemCountText.Text, m_InventoryFullIndicatorObject.Active) = ($"{bag.count}/{bag.size}", bag.IsFull);
    }

    public void OnClickBuyExpandInventory() => BagScreens.OfferExpansion(Bag.Moonstone, (int)E_INVENTORY.MOONSTONE_INVEN_CNT, ShopItemKey.BuyExpandMoonstone);

    public void OnClickBatchSell()
    {
        var popup = UIManager.instance.New<UI_MoonstonePopupAutoSell>();
        // The sale starts only on submit; closing the popup without it sells nothing here.
        popup.OnSubmit.Add(_ => StartRoutine(CoAutoSellItems(popup)));
    }

    protected override void WhenCreated()
    {
        // Comes first because the sort box callbacks and its size depend on the toggles.
        BuildMoonstoneOrder();
        // Marks are cleared for the tab being left, so they stay visible while the player looks at
        // it. WhenDestroyed does the same for the tab that is open at the end.
        m_Tab.OnTabClick.Add(click => ClearNewMarks(click.OldIndex));
        m_Tab.OnSelectedIndexChanged.Add(_ => OnTabSelectedIndexChanged());
        m_RegionFilterTab.OnSelectionChanged.Add(() =>
        {
            // The reload comes before the event, so listeners that read the list get the new
            // selection.
            UpdateInventory();
            m_InvenItemScrollView.ScrollToTop();
            OnRegionFilterChanged.DoEach(m_RegionFilterTab);
        });
        m_SortComboBox.OnClickDropdownSlot.Add(OnClickSortComboBoxDropdownSlot);
        m_SortComboBox.OnUpdateDropdownSlot.Add(OnUpdateSortComboBoxDropdownSlot);
        m_InvenItemScrollView.SetOnClickSlot((_, item) => OnClickItem((InvenItemClient)item!));
    }

    protected override void WhenStarted()
    {
        // Has to be set before the tab is selected, or the first UpdateInventory would return
        // early and leave the list empty.
        m_Started = true;
        WhileAlive.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => UpdateInventory());
        SetSelectedTab(TabIndices.Moonstone, forceUpdate: true);
    }

    protected override void WhenDestroyed() => ClearNewMarks(m_Tab.SelectedIndex);

    /// <summary>
    /// The checks stop at the first failure, so the filters see moonstones only. Without a custom
    /// filter the last part is null != false, which is true, and the item passes.
    /// </summary>
    private bool MoonstoneInvenItemFilter(InvenItemClient item) => item.itemData.Type == E_ITEM_TYPE.MOONSTONE
        && (!m_RegionFilterEnabled || m_RegionFilterTab.MoonstoneInvenItemFilter(item)) && m_CustomMoonstoneInvenItemFilter?.Invoke(item) != false;

    private void ShowItems()
    {
        // Hands over the items in their sorted order; both the full update and a mere change of
        // order end here.
        m_InvenItemScrollView.SetData(Enumerable.Range(0, m_InvenItems.Count).Select(index => m_InvenItems[index]));
        m_EmptyText.Active = m_InvenItems.Count == 0;
    }

    private void SetNew(TabIndices tab, bool isNew) => m_Tab.TabNodes[(int)tab]!.IsNew = isNew;

    /// <summary>
    /// The item's own type decides, not the selected tab.
    /// </summary>
    private void OnClickItem(InvenItemClient item) => (item.itemData.Type == E_ITEM_TYPE.MOONSTONE ? OnClickMoonstoneSlot : OnClickMaterialItemSlot).DoEach(item);

    private void OnTabSelectedIndexChanged()
    {
        m_SortComboBox.Hide();
        m_SortComboBox.SetActiveObject(ShowsMoonstones);
        // One entry more than there are toggles, for the default order: four toggles give five
        // entries. The material tab has none.
        m_SortComboBox.Resize(ShowsMoonstones ? m_MoonstoneCompareToggles.Count + 1 : 0);
        // Passing the stored value back changes no setting; it works out again whether the filter
        // bar shows on this tab.
        SetRegionFilterEnabled(m_RegionFilterEnabled);
        UpdateBatchSellButton();
        UpdateInventory();
        m_InvenItemScrollView.ScrollToTop();
    }

    private void UpdateBatchSellButton() => m_BatchSellButton.Active = m_IsBatchSellEnabled && ShowsMoonstones;

    /// <summary>
    /// Any index other than the moonstone tab clears the material marks.
    /// </summary>
    private static void ClearNewMarks(int tab)
    {
        if (tab == (int)TabIndices.Moonstone)
            Indicators.ClearAllNewMoonstoneMarks();
        else
            Indicators.ClearAllNewMoonstoneMaterialItemMarks();
    }

    private IEnumerator CoAutoSellItems(UI_MoonstonePopupAutoSell popup)
    {
        // The report and the refresh wait until the yielded sale is done, so the list is reloaded
        // after it.
        yield return BatchSale.Run(popup, popup.SelectedItemSerials);
        MoonstoneManager.instance.ReportAnyMoonstoneSold();
        UpdateInventory();
    }
}
