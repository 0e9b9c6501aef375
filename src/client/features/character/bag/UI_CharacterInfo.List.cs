/*
 * Shows the bag as a grid and sends each click to whatever is active. Store does the filtering and
 * sorting, SortedItems hands its result to the list, and UI_BagSlot draws a cell and registers its
 * holder through AddSlot. From there lst_Click ticks a box, opens the item popup or passes the
 * item to the development panel. UpdateView_Inventory brings the grid, the size label and the text
 * for an empty bag in line with Store, so it has to follow changes there.
 */
using Engine;

// The grid of the bag's items, and the clicks on slots.
public sealed partial class UI_CharacterInfo
{
    private const int MAX_DEFAULT_INVEN_WIDTH = 5;
    private const int MAX_COSTUMESERIES_INVEN_WIDTH = 3;
    private const int MaxCostumeBagSize = 400;

    private readonly SortedItems m_sortedItems = new();
    private readonly List<UI_ItemSlotHolder> m_ItemSlotHolders = [];

    public UI_ScrollViewTemplate m_ListView;
    public Box m_DefaultInvenRT;
    public Box m_FilterSubTabInvenRT;
    public Box m_CostumeSeriesInvenRT;
    public Label m_TextInventorySize;
    public SceneObject m_InventoryMaxIndicator;
    public SceneObject m_BlackInvenText;

    /// <summary>
    /// Resize and EnsureInvenItem both have to use this value, or scrolling would go to the wrong
    /// row.
    /// </summary>
    private int SlotsPerRow => Tab == TabTypes.CostumeSeries ? MAX_COSTUMESERIES_INVEN_WIDTH : MAX_DEFAULT_INVEN_WIDTH;

    /// <summary>Tells the player if so.</summary>
    public static bool IsExpireItem(ItemClient itemClient)
    {
        // An item without inventory data, or with an expiry of 0 or less, does not expire. A
        // difference of exactly zero already counts as expired.
        if (itemClient.invenItemClient is not { nEpochTimeExpire: > 0 and var expiry } || UtilCode.TimeDiffBetweenNowAndTimestamp(expiry) > TimeSpan.Zero)
            return false;

        Notice(TextEnum.UI_ITEM_EXPIRE_NOTICE4);
        return true;
    }

    /// <summary>
    /// Reaches only items that pass the current filter, so it has to run before the filter changes.
    /// </summary>
    public static void ClearAutoOpenSelect() => Store.FilterPassedItems.ForEach(static item => item.selected = false);

    /// <summary>The list makes more slots when the window grows; each reports here.</summary>
    public void AddSlot(UI_ItemSlotHolder holder)
    {
        m_ItemSlotHolders.Add(holder);
        holder.AddOnClick(lst_Click);
    }

    public void lst_Click(ItemClient? itemClient)
    {
        if (itemClient is null)
            return;

        // Redrawn here because the popup branch below returns before the update at the end.
        if (UniqueItems.ClearUniqueTag(itemClient))
            UpdateView_Inventory();
        // An item that did not pass the filter cannot be ticked and goes on to the branches below.
        if (m_AutoOpenMode && itemClient is InvenItemClient box && Store.FilterPassedItems.Contains(box))
        {
            LatePresses.TakeAsOne();
            box.selected = !box.selected;
            UpdateAutoOpenCount();
        }
        else if (!IsGrowing)
        {
            if (ShowItemPopup(ref m_ItemPopupRight, m_PanelPopupRight, itemClient))
                characterAttributeStoneState_Closed();
            return;
        }
        else if (ItemDev.Exists())
        {
            ItemDev.OnClickInvenItem(itemClient);
        }
        UpdateView_Inventory();
    }

    public void equipment_Click(E_ITEM_SUB_TYPE subType, ItemClient? itemClient)
    {
        // In these cases a pet click never reaches the tabs or the popup. At most it opens the pet
        // page, and only if Limits reports no lock.
        if (subType == E_ITEM_SUB_TYPE.PET && (IsContentLocked(E_CONTENT_TYPE.PET) || !SceneManager.instance.IsLobbyScene()))
        {
            if (!Limits.IsContentLock(E_CONTENT_TYPE.PET, 0, 0))
                Pages.Open<UIPage_Pet>();
            return;
        }

        // A click on an empty slot still leads to the tab for its subtype; only the popup needs an
        // item.
        InitTab(subType);
        if (itemClient is not null)
            ShowItemPopup(ref m_ItemPopupLeft, m_PanelPopupLeft, itemClient);
    }

    public void OnClick_EquipAuto() => UIManager.instance.Open<UI_EquipAutoWear_Popup>();

    public void OnClick_AttributePopup() => UIManager.instance.Open<UI_Equipment_Attribute_Popup>().AddOnClick(lst_Click);

    public void OnClick_SlotExpend()
    {
        var (limit, product) = m_IsCostumeMode ? (MaxCostumeBagSize, ShopItemKey.BuyExpandCostume) : (InvenItemInformation.MAX_ITEM_INVEN_SIZE, ShopItemKey.BuyExpandEquip);
        BagScreens.OfferExpansion(ShownBag, limit, product);
    }

    /// <summary>Scrolls to the first item that a tutorial step asks for.</summary>
    public void EnsureInvenItem(bool onlyAttributeItem, int[]? grades, E_ITEM_SUB_TYPE[]? subTypes)
    {
        // The position is counted among the filtered items, so an item hidden by the current tab
        // is not found and nothing scrolls.
        var position = Store.FilterPassedItems.FindIndex(item => TutorialManager.IsItemFilteredByHasEquipItemFilter(item, onlyAttributeItem, grades, subTypes));
        if (position < 0)
            return;

        // The list scrolls by rows: position 12 with five slots per row is row 2, counted from
        // zero.
        m_ListView.Ensure(position / SlotsPerRow, bottomTop: false);
        m_ListView.UpdateRect(false);
    }

    /// <summary>Collects the slots in view whose items a tutorial step asks for.</summary>
    public void AddRectTransformsOfInvenItem(bool onlyAttributeItem, int[]? grades, E_ITEM_SUB_TYPE[]? subTypes, List<Box> rectTransforms) =>
        rectTransforms.AddRange(m_ItemSlotHolders
            .Where(holder => holder.IsLive && holder.ItemData is InvenItemClient item && TutorialManager.IsItemFilteredByHasEquipItemFilter(item, onlyAttributeItem, grades, subTypes))
            .Select(holder => holder.rectTransform));

    private void UpdateView_Inventory()
    {
        if (Tab == TabTypes.Material && ItemDev.Exists())
            m_ButtonAutoOpen.Active = false;

        // The costume series has wider cells and its own area, which wins over the layout with
        // sub-tabs.
        var area = Tab == TabTypes.CostumeSeries ? m_CostumeSeriesInvenRT : HasSubTabs ? m_FilterSubTabInvenRT : m_DefaultInvenRT;
        // This method runs after nearly every click, so the list is moved only when its area has
        // changed.
        if (m_ListView.Owner.Parent != area.Owner)
            m_ListView.Owner.SetParent(area.Owner);
        Selected?.CalcStatusCurrent();
        Store.SetNeedUpdateDelta();
        // The list needs the new count and row width before UpdateRect lays out the cells.
        m_ListView.Resize(Store.FilteredItemCount, SlotsPerRow);
        m_ListView.UpdateRect(true);
        UpdateView_InventorySize();

        // In this operation the list may be empty once the main item is chosen, and the text for
        // an empty bag is then held back.
        var awaitsStones = ItemGrowTypes == ItemGrowTypes.ItemAttribute && UserDataStorage.GetItemGrowInfo(ItemGrowTypes)?.MainItem is not null;
        m_BlackInvenText.Active = Store.FilteredItemCount == 0 && !awaitsStones;
    }

    private void UpdateView_InventorySize()
    {
        // Counts the whole bag, not just the items that pass the filter, so the label can read
        // 80/100 over an empty grid.
        var bag = Store.GetPlayerInventory()[ShownBag];
        m_TextInventorySize.Text = $"{bag.count}/{bag.size}";
        m_InventoryMaxIndicator.Active = bag.IsFull;
    }

    /// <summary>The store's sorted view, which the list reads in place.</summary>
    private sealed class SortedItems : IDataSource
    {
        public int GetTotalCount() => Store.FilteredItemCount;

        public object? GetData(int index) => Store.GetInSortedItem(index);
    }
}

/// <summary>A cell of the bag's grid.</summary>
public sealed class UI_BagSlot : ScrollViewSlot
{
    private bool m_isBound;

    public UI_ItemSlotHolder m_Holder;

    public override void UpdateView(object? data, bool isSelected)
    {
        // A cell is drawn many times but may register only once. Each further AddSlot would add
        // another click handler, and one click would then tick a box and untick it again.
        if (!m_isBound)
            Owner.GetAbove<UI_CharacterInfo>()!.AddSlot(m_Holder);
        m_isBound = true;
        // Data that is no item becomes null, which draws an empty cell; lst_Click ignores a click
        // without an item.
        m_Holder.UpdateView(data as ItemClient, false, null);
    }
}
