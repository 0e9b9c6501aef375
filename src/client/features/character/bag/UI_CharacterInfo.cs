/*
 * Sets up the screen, switches between character and costume mode and redraws when inventory,
 * characters, achievements or presets change. WhenStarted registers the handlers, applies the mode
 * and forces the first tab selection; WhenEnabled refreshes the tab at later showings.
 * SetCostumeMode is the one place that changes the mode, and the tabs, buttons and equipment view
 * follow from it. Most redraws end in UpdateView_Inventory, after the store has been sorted if its
 * order may have changed.
 */
using Engine;
using Bag = InventoryOfCharacter.Bag;

/// <summary>What the character wears, and beside it one of the bags: items in character mode, costumes in costume mode.</summary>
public sealed partial class UI_CharacterInfo : UIPopup, IEquipDevelopmentBaseOwner, IHoldsStatusGrowth
{
    /// <summary>
    /// Moves on only through EachFrame.
    /// </summary>
    private readonly SimpleCoroutine m_SimpleCoroutine = new();
    private bool m_IsCostumeMode;
    /// <summary>
    /// Until this is set, the handlers and the first filter are not in place, so WhenEnabled leaves
    /// the tab alone.
    /// </summary>
    private bool m_isStarted;
    /// <summary>
    /// Null while closed. OnClickStatusDetail creates it and Remove clears it.
    /// </summary>
    private UI_CharacterDetailInfoV2? m_CharacterDetail;
    private UI_CharacterInfo_AttributeItemState? m_AttributeStoneState;

    public UI_Equipment m_Equipment;
    public UI_CharacterStatus m_CharacterStatus;
    public SceneObject m_EquipContainer;
    public SceneObject m_PetButtonGroupObject;
    public SceneObject m_PetButtonEquipped;
    public SceneObject m_PetButtonNotEquipped;
    public SceneObject m_ButtonCostumeInfo;
    public SceneObject m_ButtonCharacterInfo;
    public SceneObject m_ButtonCostumeShop;
    public SceneObject m_CostumeImageNew;
    public SceneObject m_CharacterImageNew;
    public Label m_InvenDesc;
    public SceneObject m_PanelPopupLeft;
    public SceneObject m_PanelPopupRight;
    public UI_CharacterDetailInfoV2 m_PrefabCharacterDetail;
    public UI_CharacterInfo_AttributeItemState m_PrefabItemAttributeState;

    /// <summary>Raised once, at the end of the screen's first frame.</summary>
    public XAction OnStartFinished { get; private set; } = new();

    public UI_Equipment Equipment => m_Equipment;

    /// <summary>
    /// Looked up at each use and not kept, so a replaced value is picked up. The same goes for the
    /// properties below.
    /// </summary>
    private static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;
    private static CharacterObjectData? Selected => CharacterManager.instance.GetSelectedCharacterObjectData();
    private static EquipIndicatorInformation Indicators => IndicatorManager.EquipIndicatorInformation;
    private static UniqueNotificationManager UniqueItems => GameApp.instance.UniqueNotificationManager;
    private static ContentLimitInformation Limits => UserDataStorage.ContentLimitInfo.Value;
    private static UIPageController Pages => UIManager.instance.PageController;
    private Bag ShownBag => m_IsCostumeMode ? Bag.costume : Bag.item;

    public override void OnAwake()
    {
        OnStartFinished = new();
        m_ListView.SetDataSource(m_sortedItems);
        // The only call that loads the saved sizes; later ones just match the entries against the
        // bag.
        CalcCharCostumeSeries(init: true);
        // The property setter would skip this, as 0 is already its value.
        m_CostumeSeriesNameText.Text = TextEnum.UI_OVERLEVEL_BOOK_ALL_SUBTAB.Text();
    }

    public override void Close()
    {
        // Goes through the setter, so the caption and the store's filter are reset together.
        SelectCostumeSeriesIndex = 0;
        m_Equipment.OnClose();
        m_ItemSlotHolders.ForEach(static holder => holder.OnClose());
        UIManager.instance.Delete<UI_ItemAutoSell_Popup>();
        UniqueItems.ClearUniqueTag();
        base.Close();
    }

    public override bool OnDownBackButton()
    {
        // The press counts as handled either way; during an effect it is swallowed.
        if (!IsEffecting())
            UIManager.instance.uiGameSystemTopBar.OnClickPrevButton();
        return true;
    }

    /// <summary>Waits for the end of the screen's first frame, if that is still to come.</summary>
    public void RunWhenStarted(Action action)
    {
        // Already true while OnStartFinished is being raised, so an action passed in from there
        // runs at once.
        if (m_isStarted)
            action();
        else
            OnStartFinished.Add(() => action());
    }

    public void OnClickCostumeInfo() => SwitchMode(costume: true);

    public void OnClickCharacterInfo() => SwitchMode(costume: false);

    public void InventoryDesc(string? desc)
    {
        m_InvenDesc.Text = desc ?? "";
        // The label's parent is switched, so an empty text leaves no empty frame behind.
        m_InvenDesc.Owner.Parent!.Active = !string.IsNullOrEmpty(desc);
    }

    public void OnClickCostumeShop() => ShopManager.instance.GotoBuy(ShopCategoryTypes.Costume, -1);

    public void btnOverLevelBook_Click() => Pages.Open<UIPage_ItemOverLevelBook>();

    public void btnAttributeCollection_Click() => Pages.Open<UIPage_AttributeCollection>();

    public void OnClick_WingCollection()
    {
        // Shows the guide's text as a notice, unlike IsContentLocked, which opens the guide.
        if (Limits.IsContentLock(E_CONTENT_TYPE.WING_SLOTLIMIT, 0, 0))
            Notice(Limits.GetContentGuideText(E_CONTENT_TYPE.WING_SLOTLIMIT));
        else
            Pages.Open<UIPage_WingCollection>();
    }

    public void OnClickPetButton()
    {
        if (!IsContentLocked(E_CONTENT_TYPE.PET))
            Pages.Open<UIPage_Pet>();
    }

    public void OnClickStatusDetail()
    {
        // A second press does nothing while the detail is open; the attribute panel below closes
        // instead.
        if (m_CharacterDetail.Exists() || Selected is not { } character)
            return;

        m_CharacterDetail = m_PrefabCharacterDetail.ShowCopy(m_PanelPopupRight);
        m_CharacterDetail.SetDataSource(character);
        // Clears the field too, so that the next press can open a new one.
        m_CharacterDetail.OnClosed.Add(() => Remove(ref m_CharacterDetail));
    }

    public void OnClickAttributeState()
    {
        LatePresses.TakeAsOne();
        if (m_AttributeStoneState.Exists())
        {
            characterAttributeStoneState_Closed();
            return;
        }

        m_AttributeStoneState = m_PrefabItemAttributeState.ShowCopy(m_PanelPopupRight);
        m_AttributeStoneState.UpdateView();
        m_AttributeStoneState.OnClosed.Add(characterAttributeStoneState_Closed);
    }

    protected override void WhenStarted()
    {
        // Drops the filter left in the shared store, before SelectTab sets this screen's own.
        Store.ClearFilter();
        m_Equipment.OnClickItemSlot.Add(equipment_Click);
        m_InventoryTab.OnTabClick.Add(tabInventory_Clicked);
        m_FilterSubTab.OnTabClick.Add(FilterTabInventory_Clicked);
        m_CostumeSeriesListView.SetOnClickSlotDelegate(CostumeSeriesList_Click);
        WhileAlive.Listen(CharacterManager.instance.CharacterObjectDataList, OnCharacterListChanged);
        WhileAlive.Listen(UserDataStorage.ItemInventoryInfo, OnInventoryChanged);
        WhileAlive.Listen(AchieveManager.instance, OnAchieveUpdated);
        WhileAlive.Add(PresetHandler.OnPresetIndexUpdated, OnPresetIndexUpdated);
        WhileAlive.Add(PresetHandler.OnBindPresetUpdated, OnBindPresetUpdated);
        m_isStarted = true;
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterInven);

        // Set before the first tab is selected, because that selection does the first sort.
        Store.SortForced = true;
        SetCostumeMode(m_IsCostumeMode);
        // Forced, because the mode may have left the tab as it was. Starting in character mode on
        // tab 0, SetCostumeMode selects nothing, and an unforced call would return without
        // filtering.
        SelectTab(SelectedTab, forceSelect: true);
        OnStartFinished.DoEach();
        // An empty list takes its place, so the actions run once and are not held on to.
        OnStartFinished = new();
    }

    protected override void WhenEnabled()
    {
        UniqueItems.ClearNotify();
        BagScreens.LoadPresets(this);
        ResumeGrowth();
        UpdateViewPetButton();
        // Added at each showing, unlike the handlers in WhenStarted, which are added once.
        WhileShown.Add(PacketFlow_Item.On_SC_FieldUseItem, OnAutoOpenUseItem);

        // The page above may have set the store's filter for its own list.
        if (m_isStarted)
            RefreshTab(SelectedTab);
        // The count may have changed while the screen was hidden.
        if (m_AutoOpenMode)
            UpdateAutoOpenCount();
    }

    protected override void WhenDisabled()
    {
        HideItemPopups();
        // The other costume tabs are not in this list; their marks go when the mode is switched.
        Indicators.ClearNewIndicator([TabTypes.Weapon, TabTypes.Armor, TabTypes.Accessory, TabTypes.Material, TabTypes.SoulStone, TabTypes.Wing, TabTypes.Face]);
        // The length entry is the exclusive bound. Operations without stored info are skipped.
        for (var type = ItemGrowTypes.ItemLevelup; type < ItemGrowTypes.length; type++)
            UserDataStorage.GetItemGrowInfo(type)?.Clear();
        StopAutoOpen();
    }

    protected override void EachFrame()
    {
        WatchAutoOpen();
        m_SimpleCoroutine.Update();
    }

    protected override void WhenDestroyed()
    {
        // Uses the key built at loading, so no player is needed here.
        SaveCharCostumeSeriesData();
        // The manager may already be gone. The growth stack is kept while two or more pages are
        // open.
        if (UIManager.instance.Exists() && Pages.PageCount <= 1)
            ClearStackGrawType();
    }

    private static void Notice(TextEnum text) => UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, text);

    private static void Notice(string text) => UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE.Text(), text);

    /// <summary>Shows the content's guide if so.</summary>
    private static bool IsContentLocked(E_CONTENT_TYPE content) => UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(content);

    /// <summary>
    /// Switches the panel off before destroying it and clears the caller's field even if the panel
    /// was already gone. Calling it with nothing open is harmless, which RefreshTab relies on.
    /// </summary>
    private static void Remove<T>(ref T? panel) where T : Component
    {
        if (panel.Exists())
        {
            panel.Owner.Active = false;
            panel.Owner.Destroy();
        }
        panel = null;
    }

    private void characterAttributeStoneState_Closed() => Remove(ref m_AttributeStoneState);

    private void SwitchMode(bool costume)
    {
        SetCostumeMode(costume);
        // A growth in progress filters the bag by its operation, so that filter is applied again
        // for the new mode.
        if (IsGrowing)
            RefreshInventory_ItemPartTab(ItemGrowTypes, null, ItemPartTypes.None);
        RefreshInfoIndicators();
    }

    /// <summary>Who is in character mode already keeps his tab.</summary>
    private void SetCostumeMode(bool value)
    {
        // Set first, because the tabs, mode buttons, pet button and bag size below all read it.
        m_IsCostumeMode = value;
        ShowTabsOfMode();
        m_ButtonCostumeShop.Active = value;
        ShowModeButtons();
        m_Equipment.SetEquipmentCostume(value);
        m_CharacterStatus.SetCharacterStatusCostume(value);
        UpdateViewPetButton();
        UpdateView_InventorySize();
        if (value)
        {
            // Also stores the character tab for the way back, since SelectTab remembers the tab it
            // leaves.
            SelectTab(TabTypes.CostumeSeries);
            Indicators.ClearNewIndicator((int)TabTypes.Costume);
        }
        else if (Tab is < TabTypes.Weapon or > TabTypes.Wing)
        {
            // Returns from a costume tab to the remembered one: 8 with 1 stored leads to Armor.
            // Before any is stored it is 0, Weapon.
            SelectTab((TabTypes)prev_tab_index);
        }
    }

    /// <summary>Of all operations only levels are for gear and costumes alike.</summary>
    private bool IsForBothModes => ItemGrowTypes is ItemGrowTypes.None or ItemGrowTypes.ItemLevelup;

    /// <summary>
    /// Shows only the button to the other mode, and neither during an operation that belongs to one
    /// mode.
    /// </summary>
    private void ShowModeButtons() => (m_ButtonCharacterInfo.Active, m_ButtonCostumeInfo.Active) = (IsForBothModes && m_IsCostumeMode, IsForBothModes && !m_IsCostumeMode);

    /// <summary>The player has seen the tabs of the mode that he left.</summary>
    private void RefreshInfoIndicators()
    {
        for (var tab = TabTypes.Weapon; tab < TabTypes.Max; tab++)
        {
            // The mode has already changed, so a mismatch means the mode just left. After
            // switching to costumes, tabs 0 to 5 are cleared.
            if (IsCostumeTab(tab) != m_IsCostumeMode)
                Indicators.ClearNewIndicator((int)tab);
        }
        UpdateView_InventoryTab();
    }

    /// <summary>Pets have no page in the lobby.</summary>
    private void UpdateViewPetButton()
    {
        var hasPet = Selected?.Equipments.GetEquippedPet(E_CHARACTER_PET_SLOT.PET_01) is not null;
        (m_PetButtonGroupObject.Active, m_PetButtonEquipped.Active, m_PetButtonNotEquipped.Active) =
            (!m_IsCostumeMode && !SceneManager.instance.IsLobbyScene(), hasPet, !hasPet);
    }

    private void OnCharacterListChanged(CharacterObjectDataListImpl characters, ParameterType parameter)
    {
        Store.SortForce(initComparer: false);
        UpdateView_Inventory();
    }

    private void OnInventoryChanged(InvenItemInformation store, ParameterType parameter)
    {
        // Changes also arrive while the screen is not live. They can be skipped, as WhenEnabled
        // sorts and redraws through RefreshTab.
        if (!IsLive)
            return;

        // Sorted before the redraw, so that the views show the new order.
        Store.SortForce(initComparer: false);
        UpdateViews();
    }

    private void OnAchieveUpdated(AchieveData? achievement) => UpdateView_Inventory();

    private void OnPresetIndexUpdated(int index)
    {
        UpdateView_Inventory();
        UpdateViewPetButton();
    }

    private void OnBindPresetUpdated(BindPreset binding)
    {
        // Another scene group's preset does not touch the list, but the pet button is refreshed in
        // either case.
        if (SceneManager.instance.CurrentScene?.PresetGroup == binding.presetGroup)
            UpdateView_Inventory();
        UpdateViewPetButton();
    }
}
