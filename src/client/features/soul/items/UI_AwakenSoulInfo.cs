/*
 * Shows the selected character's soul equipment next to a tabbed list of the soul bag, whose
 * filtering and sorting are done by the shared item store. A change of tab ends in RefreshTab,
 * which sets the store's filters and comparer, and SortAndShow then sorts and redraws. While the
 * screen is shown, changes to the characters or to the store also lead to SortAndShow. A click on
 * a bag item opens a popup, or goes to the development panel when there is one.
 */
using Engine;
using Bag = InventoryOfCharacter.Bag;

/// <summary>The soul items that are worn, and beside them the soul bag.</summary>
public sealed partial class UI_AwakenSoulInfo : UIPopup, IEquipDevelopmentBaseOwner, IHoldsStatusGrowth
{
    /// <summary>
    /// The values are cast to and from tab positions, so Weapon, Armor and Material must keep the
    /// order of the tabs in m_SoulItemInvenTab.
    /// </summary>
    public enum SoulInventoryTab
    {
        None = -1,
        Weapon = 0,
        Armor = 1,
        Material = 2,
        Max = 3,
    }

    private const int MaxBagSize = 200;

    /// <summary>The order of weapons and armour; the sort buttons change it for the whole run.</summary>
    public static readonly ItemComparer_Complex SoulItemComparerComplex = new();

    public UI_AwakenSoulEquipments m_SoulItemEquipments;
    public UI_Tab m_SoulItemInvenTab;
    public UI_ScrollViewTemplate m_SoulItemInvenListScrollView;
    public SceneObject m_EmptyText;
    public Label m_SoulInvenSizeText;
    public SceneObject m_SoulInvenMaxIndicator;
    public SceneObject m_SoulItemSortOption;
    public UI_ItemSortOptionButtons m_SoulItemSortOptionButtons;
    public SceneObject m_TransformationAlarm;

    private static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;
    private static CharacterObjectData? Selected => CharacterManager.instance.GetSelectedCharacterObjectData();
    private static SoulItemIndicatorInformation Indicators => IndicatorManager.SoulItemIndicatorInformation;

    private int SelectedTab => m_SoulItemInvenTab.SelectedIndex;

    /// <summary>
    /// Any other index, None included, gives the weapon part.
    /// </summary>
    public static ItemPartTypes GetItemPartTypeByTabIndex(int index) => (SoulInventoryTab)index switch
    {
        SoulInventoryTab.Armor => ItemPartTypes.SOUL_ARMOR,
        SoulInventoryTab.Material => ItemPartTypes.SOUL_MATERIAL,
        _ => ItemPartTypes.SOUL_WEAPON,
    };

    /// <summary>
    /// Undoes GetItemPartTypeByTabIndex for the three soul parts; any other part gives 0, the
    /// weapon tab.
    /// </summary>
    public static int GetTabIndexByItemPartType(ItemPartTypes part) => (int)(part switch
    {
        ItemPartTypes.SOUL_ARMOR => SoulInventoryTab.Armor,
        ItemPartTypes.SOUL_MATERIAL => SoulInventoryTab.Material,
        _ => SoulInventoryTab.Weapon,
    });

    public override void OnAwake()
    {
        Store.ClearFilter();
        // The starting tab is set before the click handler is added. The first list is drawn
        // later, when WhenEnabled calls RefreshTab.
        m_SoulItemInvenTab.SelectedIndex = (int)SoulInventoryTab.Armor;
        m_SoulItemInvenTab.OnTabClick.Add(OnClickInventoryTab);
        m_SoulItemInvenListScrollView.SetOnClickSlot((_, item) => OnClickSoulItemList(item as ItemClient));
        m_SoulItemEquipments.OnClickItemSlot.Add(OnClickEquipment);
        m_SoulItemSortOptionButtons.OnUpdateSoulItemInventory.Add(UpdateSoulInventory);
    }

    public override void Close()
    {
        m_SoulItemEquipments.OnClose();
        // Holders that are inactive at this moment are closed too, and before the base class
        // closes the screen.
        foreach (var holder in m_SoulItemInvenListScrollView.Owner.GetAllBelow<UI_ItemSlotHolder>(inactiveToo: true))
            holder.OnClose();
        GameApp.instance.UniqueNotificationManager.ClearUniqueTag();
        base.Close();
    }

    public override bool OnDownBackButton()
    {
        // The answer is true either way; while an effect runs, the press simply does nothing here.
        if (!IsEffecting())
            UIManager.instance.uiGameSystemTopBar.OnClickPrevButton();
        return true;
    }

    /// <summary>
    /// Refreshes even when index is the tab already shown, which happens when OnClickEquipment
    /// passes SelectedTab.
    /// </summary>
    public void SelectTab(int index, bool forceSelect)
    {
        m_SoulItemInvenTab.SelectedIndex = index;
        RefreshTab();
    }

    public void UpdateSoulInventory() => UpdateViewInventory();

    public void OnClickBuyExpandSoulInventoryButton() => BagScreens.OfferExpansion(Bag.soulitem, MaxBagSize, ShopItemKey.BuyExpandSoulInventory);

    protected override void WhenEnabled()
    {
        BagScreens.LoadPresets(this);
        WhileShown.Listen(CharacterManager.instance.CharacterObjectDataList, (_, _) => SortAndShow());
        WhileShown.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => SortAndShow());
        // A destroyed item only redraws the list: this path neither sorts again nor touches the
        // marks on the tabs.
        WhileShown.Add(InvenItemInformation.OnSoulItemDestory, UpdateSoulInventory);

        // Another page may have set the store's filter for its own list.
        RefreshTab();
    }

    protected override void WhenDisabled()
    {
        Indicators.ClearNewIndicator(SoulItemIndicatorInformation.AllTabs);
        CloseItemInfoPopUp();
    }

    private void OnClickInventoryTab(TabClickEventArgs click)
    {
        // The tab being left loses its new marks, while the one now opened keeps them until it is
        // left in turn or the screen is hidden.
        Indicators.ClearNewIndicator(click.OldIndex);
        SelectTab(click.NewIndex, forceSelect: false);
        // Only a click on a tab scrolls back here; a tab selected from a worn slot leaves the
        // scrolling alone.
        m_SoulItemInvenListScrollView.ScrollToTop();
    }

    private void OnClickEquipment(E_ITEM_SUB_TYPE subType, ItemClient? item)
    {
        // A weapon slot leads to tab 0 and an armour slot to tab 1, while any other keeps the
        // current tab. This happens for an empty slot too, so the player sees what could go there;
        // only the popup needs an item.
        SelectTab(subType.IsSoulWeapon() ? (int)SoulInventoryTab.Weapon : subType.IsSoulArmor() ? (int)SoulInventoryTab.Armor : SelectedTab, forceSelect: false);
        if (item is not null)
            ShowItemPopup(ref m_ItemPopupLeft, m_PanelPopupLeft, item);
    }

    private void OnClickSoulItemList(ItemClient? item)
    {
        if (item is null)
            return;

        // While a development panel exists the click chooses an item for it, and the list is
        // redrawn to follow that choice.
        if (!ItemDev.Exists())
        {
            ShowItemPopup(ref m_ItemPopupRight, m_PanelPopupRight, item);
            return;
        }
        ItemDev.OnClickInvenItem(item);
        UpdateViewInventory();
    }

    private void RefreshTab()
    {
        var showsMaterials = SelectedTab == (int)SoulInventoryTab.Material;

        // The sort button turns the order by type, but the items of a tab differ only in their enchant level.
        SoulItemComparerComplex.m_orderType_enchant = SoulItemComparerComplex.m_orderType_type;
        // Both filters are set with doSort off, so that no sort is asked for while the settings
        // are half changed; the call that sets the comparer asks for it.
        Store.SetFilterItemGrowType(ItemGrowTypes, doSort: false);
        Store.SetFilterItemPartType(GetItemPartTypeByTabIndex(SelectedTab), doSort: false);
        // Materials are ordered by index and not by the shared comparer, so the sort options,
        // which work on that comparer, are hidden on their tab.
        Store.SetFilterComparer(showsMaterials ? new ItemComparer_SortByIndex() : SoulItemComparerComplex, doSort: true);
        m_SoulItemSortOption.Active = !showsMaterials;
        m_SoulItemSortOptionButtons.SetActiveObject(false);
        m_SoulItemSortOptionButtons.OnChanagedSoulInventoryTab();
        SortAndShow();
    }

    private void SortAndShow()
    {
        // The comparer is not to be initialised again, as RefreshTab has chosen it to suit the
        // tab.
        Store.SortForce(initComparer: false);
        UpdateViewInventory();
        UpdateViewInventoryTab();
    }

    private void UpdateViewInventory()
    {
        Selected?.CalcStatusCurrent();
        // The store is asked to renew its deltas only while no development panel exists.
        if (!ItemDev.Exists())
            Store.SetNeedUpdateDelta();
        // OfType leaves out positions for which the store gives null, so the slots get real items
        // only.
        m_SoulItemInvenListScrollView.SetData(Enumerable.Range(0, Store.FilteredItemCount).Select(index => Store.GetInSortedItem(index)).OfType<ItemClient>());
        m_EmptyText.Active = Store.FilteredItemCount == 0;
        UpdateViewTransformAlarm();
        UpdateViewInventorySize();
    }

    private void UpdateViewInventorySize()
    {
        // These figures are for the whole soul bag and not for the filtered tab, so 35 weapons and
        // 15 armours in a bag of 100 would read 50/100 on both tabs.
        var bag = Store.GetPlayerInventory()[Bag.soulitem];
        (m_SoulInvenSizeText.Text, m_SoulInvenMaxIndicator.Active) = ($"{bag.count}/{bag.size}", bag.IsFull);
    }

    /// <summary>
    /// The pattern with var also matches null, so Exists decides whether there is a player to ask.
    /// The alarm shows only for an existing player who cannot transform.
    /// </summary>
    private void UpdateViewTransformAlarm() =>
        m_TransformationAlarm.Active = CharacterManager.instance.Player is var player && player.Exists() && !player.CanAwakenTransform();

    private void UpdateViewInventoryTab()
    {
        // A node's position serves as the tab number for the indicators. While IsGrowing holds,
        // the marks are switched off whatever the indicators say.
        foreach (var (tab, node) in m_SoulItemInvenTab.TabNodes.Index())
            node!.IsNew = !IsGrowing && Indicators.HasNewItem(tab);
    }
}
