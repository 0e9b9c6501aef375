/*
 * Turns the bag screen into the place where items are grown, and back. ShowUIItemDevelopment has
 * InitItemDev create the panel, and RefreshInventory_ItemPartTab records the operation and shows
 * its tabs; a tab change in the panel comes back there through itemDev_TabChanged. OnClickPrev
 * removes the panel and restores the plain bag. ItemGrowTypes says whether growth is on, and much
 * of the screen reads it, so it has to change before the view is refreshed. ResumeGrowth reopens
 * an operation from the stack.
 */
using Engine;
using Grow = ItemGrowTypes;

// While an item is grown, the development panel takes the place of the equipment, and the tabs follow the operation.
public sealed partial class UI_CharacterInfo
{
    /// <summary>Operations to open again when the screen is shown.</summary>
    private readonly Stack<Grow> m_DpethGrowType = [];
    /// <summary>
    /// Set when ResumeGrowth finds growth still on. It tells OnClickPrev that the top of the stack
    /// may be the operation being left.
    /// </summary>
    private bool m_HaveADev;
    /// <summary>
    /// The tab from before SoulStone_Equip began. Null at other times, so LeaveSockets moves the
    /// player only once.
    /// </summary>
    private TabTypes? open_tab_index_at_equip;

    public SceneObject m_ItemDevBG;
    public SceneObject m_PanelPopupDevelopment;
    public UI_ItemDevelopment m_PrefabItemDevelopment;

    public Grow ItemGrowTypes { get; private set; } = Grow.None;

    /// <summary>Missing while nothing grows.</summary>
    public UI_ItemDevelopment? ItemDev { get; private set; }

    bool IHoldsStatusGrowth.HoldsStatusGrowth => ItemDev.Exists() && !PacketLock<CS_CharacterEquipSet>.IsLock;

    /// <summary>Going back from the growth leaves the screen too.</summary>
    public bool PrevCloseCharInfo { get; set; }

    /// <summary>Of the page, also when the player comes back to it.</summary>
    public TextEnum Title => ItemGrowTypes switch
    {
        Grow.None => TextEnum.MESSAGE_UIPageList_09,
        Grow.EthosWeaponEquip => TextEnum.ETHOS_TEXT_2,
        Grow.ItemOptionTransfer => TextEnum.AVATAR_GrowUp_FashionHouse,
        _ => m_IsCostumeMode ? TextEnum.AVATAR_GrowUp_FashionHouse : TextEnum.MESSAGE_UI_CharacterInfo_01,
    };

    private bool IsGrowing => ItemGrowTypes != Grow.None;

    public bool IsEffecting() => ItemDev.Exists() && ItemDev.IsEffecting();

    /// <summary>
    /// Null unless one of these three tabs is selected, and also while no main item is chosen for
    /// it.
    /// </summary>
    public InvenItemClient? LevelUpMainItem() => ItemDev.Exists() && ItemDev.SelectedTab is Grow.ItemLevelup or Grow.SoulStone_Levelup or Grow.ItemOverLevel
        ? UserDataStorage.GetItemGrowInfo(ItemDev.SelectedTab)?.MainItem
        : null;

    public void AddStackGrawType(Grow growType) => m_DpethGrowType.Push(growType);

    public void ClearStackGrawType()
    {
        m_DpethGrowType.Clear();
        m_HaveADev = false;
    }

    public void ShowUIItemDevelopment(Grow growType, InvenItemClient? item, ItemPartTypes partType)
    {
        SetCostumeMode(UI_ItemDevelopment.IsCostumeMode(item));
        // Done before the panel is built, so that nothing chosen in an earlier use of the
        // operation carries over.
        UserDataStorage.GetItemGrowInfo(growType)?.Clear();
        HideItemPopups();
        // The part counts only when no item is given.
        InitItemDev(growType, item, item is null ? partType : ItemPartTypes.None);
        // Title follows ItemGrowTypes, which InitItemDev has set by now.
        SetTitle(Title);
        UpdateView_Inventory();
    }

    /// <summary>Shows and selects the tabs that fit an operation.</summary>
    public void RefreshInventory_ItemPartTab(Grow growType, InvenItemClient? item, ItemPartTypes partType)
    {
        var subType = item?.itemData.SubType ?? E_ITEM_SUB_TYPE.NONE;
        var onSoulStones = UI_ItemDevelopment.IsSoulStoneMode(growType, item, partType);
        // Noted only on entry, and before ItemGrowTypes is overwritten. A later refresh of the
        // same operation would note the stone tab instead of the tab of the gear.
        if (growType == Grow.SoulStone_Equip && ItemGrowTypes != Grow.SoulStone_Equip)
            open_tab_index_at_equip = Tab;

        // Set before the tabs are chosen, because ShowItemGrowthTabs reads it to decide on the
        // wings.
        ItemGrowTypes = growType;
        // The mode has just two values, so an operation that belongs to the other one is served by
        // flipping it.
        if (IsForBothModes || m_IsCostumeMode == UI_ItemDevelopment.IsCostumeMode(growType))
            ShowModeButtons();
        else
            SetCostumeMode(!m_IsCostumeMode);
        m_InventoryTab.SetTabText((int)TabTypes.SoulStone, (growType == Grow.SoulStone_Craft ? TextEnum.SOULSTONE_POLISHING_MSG_02 : TextEnum.SOULSTONE_POLISHING_MSG_01).Text());
        switch (growType)
        {
            // The tabs are shown first, so that LeaveSockets can select one that was hidden during
            // the operation.
            case Grow.None: ShowTabsOfMode(); LeaveSockets(); break;
            case Grow.SoulStone_Equip: ShowSoulStoneEquipTabs(); break;
            case Grow.ItemDecomposition: ShowDecompositionTabs(subType, onSoulStones); break;
            case Grow.EthosWeaponEquip: ShowEthosTabs(); break;
            // The order counts: the operations above keep their own tabs in costume mode too, and
            // only the rest are split by mode.
            case var _ when m_IsCostumeMode: ShowCostumeGrowthTabs(subType); break;
            default: ShowItemGrowthTabs(subType, onSoulStones); break;
        }
        RefreshTab(SelectedTab);
    }

    /// <summary>Leaves the growth. False when the page has to go back.</summary>
    public bool OnClickPrev()
    {
        if (!IsGrowing)
            return false;

        // Without this, a resumed operation that the player has just left would open again the
        // next time the screen is shown.
        if (m_HaveADev && m_DpethGrowType.TryPeek(out var top) && top == ItemGrowTypes)
            m_DpethGrowType.Pop();
        m_HaveADev = false;
        // Named outright, because Title still follows the operation until ClearItemDev resets
        // ItemGrowTypes.
        SetTitle(TextEnum.MESSAGE_UIPageList_09);
        ClearItemDev();
        RefreshInventory_ItemPartTab(Grow.None, null, ItemPartTypes.None);
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
        EnableAutoSellEquipButton(true);
        // With PrevCloseCharInfo set, the growth is cleared all the same, but the caller is told
        // to go back as well.
        return !PrevCloseCharInfo;
    }

    /// <summary>A hidden figure does not turn either.</summary>
    public void UpdatePreviewCharacterVisible()
    {
        BagScreens.ShowFigure(!IsGrowing);
        UIManager.instance.PreviewSystem.EnableInput(!IsGrowing);
    }

    private static void SetTitle(TextEnum title) => UIManager.instance.uiGameSystemTopBar.SetCurrentTitleText(title);

    /// <summary>
    /// Growth that is still on is only marked. Otherwise one operation is popped and given to the
    /// panel, or to a new panel if there is none; an empty stack changes nothing.
    /// </summary>
    private void ResumeGrowth()
    {
        PrevCloseCharInfo = false;
        if (IsGrowing)
            m_HaveADev = true;
        else if (!m_DpethGrowType.TryPop(out var growType))
            return;
        else if (ItemDev.Exists())
            ItemDev.SelectedTab = growType;
        else
            ShowUIItemDevelopment(growType, null, ItemPartTypes.None);
    }

    private void InitItemDev(Grow growType, InvenItemClient? item, ItemPartTypes partType)
    {
        // There is one panel at a time, so a call while it exists leaves the panel and the tabs as
        // they are.
        if (growType == Grow.None || ItemDev.Exists())
            return;

        RefreshInventory_ItemPartTab(growType, item, partType);
        ItemDev = m_PrefabItemDevelopment.ShowCopy(m_PanelPopupDevelopment);
        ItemDev.DevelopmentOwner = this;
        ItemDev.Init(growType, item, partType);
        // Added after Init, so that a tab chosen during the setup does not refresh the inventory a
        // second time.
        ItemDev.OnTabChanged.Add(itemDev_TabChanged);
        ShowGrowthSide(true);
    }

    private void ClearItemDev()
    {
        var panel = ItemDev;
        // A property cannot be passed by ref, hence the local variable.
        Remove(ref panel);
        (ItemDev, ItemGrowTypes) = (null, Grow.None);
        // Needs ItemGrowTypes to be None already, because the figure is shown or hidden by
        // IsGrowing.
        ShowGrowthSide(false);
        // These three are raised even if nothing was changed during the growth, so handlers must
        // bear a call without news.
        PacketFlow_Item.OnPlayerEquipChanged.DoEach();
        PacketFlow_Item.OnPlayerCostumeChanged.DoEach();
        PacketFlow_Item.OnPlayerPetChanged.DoEach();
    }

    private void ShowGrowthSide(bool show)
    {
        UpdatePreviewCharacterVisible();
        (m_ItemDevBG.Active, m_EquipContainer.Active) = (show, !show);
    }

    private void itemDev_TabChanged(Grow growType)
    {
        // Stones are grown without the gear that was chosen for its sockets.
        var item = ItemDev.Exists() && !UI_ItemDevelopment.IsSoulStoneMode(growType) ? ItemDev.ComingItem : null;
        if (growType != Grow.None)
            RefreshInventory_ItemPartTab(growType, item, ItemPartTypes.None);
    }

    /// <summary>Back to the tab on which the gear was chosen.</summary>
    private void LeaveSockets()
    {
        if (open_tab_index_at_equip is { } tab)
            SelectTab(tab);
        open_tab_index_at_equip = null;
    }

    /// <summary>First the gear to choose from, then the stones for it.</summary>
    private void ShowSoulStoneEquipTabs()
    {
        var hasGear = UserDataStorage.GetItemGrowInfo(Grow.SoulStone_Equip)?.MainItem is not null;
        ShowTabs(!hasGear, TabTypes.Weapon, TabTypes.Armor, TabTypes.Accessory, TabTypes.Wing);
        ShowTabs(false, TabTypes.Material);
        ShowTabs(hasGear, TabTypes.SoulStone);
        // Once gear is chosen the stone tab is forced. Before that, the player's tab is kept as
        // long as it is one of the gear tabs.
        if (hasGear)
            SelectTab(TabTypes.SoulStone);
        else if (!IsShown(Tab))
            SelectPreviousTab();
    }

    private void ShowDecompositionTabs(E_ITEM_SUB_TYPE subType, bool onSoulStones)
    {
        ShowTabs(true, TabTypes.Weapon, TabTypes.Armor, TabTypes.Accessory, TabTypes.Material, TabTypes.SoulStone);
        ShowTabs(!IsWingHidden, TabTypes.Wing);
        // Stones win over the current tab. Otherwise the item's subtype picks the tab, unless the
        // current one is hidden.
        if (onSoulStones)
            SelectTab(TabTypes.SoulStone);
        else if (IsShown(Tab))
            InitTab(subType);
        else
            SelectPreviousTab();
    }

    private void ShowEthosTabs()
    {
        ShowTabs(true, TabTypes.Weapon);
        ShowTabs(false, TabTypes.Armor, TabTypes.Accessory, TabTypes.Material, TabTypes.SoulStone, TabTypes.Wing);
        SelectTab(TabTypes.Weapon);
    }

    private void ShowItemGrowthTabs(E_ITEM_SUB_TYPE subType, bool onSoulStones)
    {
        // In any other operation the wing tab is hidden, even if the bag holds wings.
        var growsWings = ItemGrowTypes is Grow.ItemLevelup or Grow.ItemOverLevel or Grow.ItemStrong or Grow.ItemSuccession or Grow.ItemOptionChange;
        ShowTabs(!onSoulStones, TabTypes.Weapon, TabTypes.Armor, TabTypes.Accessory, TabTypes.Material);
        ShowTabs(!onSoulStones && growsWings && !IsWingHidden, TabTypes.Wing);
        ShowTabs(onSoulStones, TabTypes.SoulStone);
        if (onSoulStones)
            SelectTab(TabTypes.SoulStone);
        else
            InitTab(subType);
        // Catches a tab that this operation hides, such as the wings outside the operations above.
        // The weapon tab is a sure fallback, since it is shown whenever onSoulStones is false.
        if (!IsShown(Tab))
            SelectTab(TabTypes.Weapon);
    }

    private void ShowCostumeGrowthTabs(E_ITEM_SUB_TYPE subType)
    {
        ShowTabs(false, TabTypes.CostumeSeries);
        // Other subtypes, and NONE when there is no item, lead to the costume tab.
        SelectTab(subType switch
        {
            E_ITEM_SUB_TYPE.COSTUME_WING => TabTypes.CostumeWing,
            E_ITEM_SUB_TYPE.COSTUME_WEAPON => TabTypes.CostumeWeapon,
            _ => TabTypes.Costume,
        });
    }

    /// <summary>
    /// The previous tab may be hidden by now, and then the weapon tab takes its place.
    /// </summary>
    private void SelectPreviousTab() => SelectTab(IsShown((TabTypes)prev_tab_index) ? (TabTypes)prev_tab_index : TabTypes.Weapon);
}

/// <summary>What the development panels need of the screen that they stand in.</summary>
public interface IEquipDevelopmentBaseOwner
{
    SceneObject Owner { get; }
    Box rectTransform { get; }
    UI_ItemInfo_Popup ItemInfoPopupPrefab { get; }
}
