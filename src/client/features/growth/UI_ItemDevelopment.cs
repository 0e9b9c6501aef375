/*
 * Runs the two windows in which the player prepares item growth, one panel for each operation. A
 * click on a tab goes through tab_Click to the SelectedTab setter, which hides the old panel and
 * shows or makes the new one; a click in the bag goes through OnClickInvenItem to the panel in
 * view. The chosen item lives in the growth models of UserDataStorage, and ComingItem carries it
 * across tabs that cannot take it. The derived windows supply the mapping between tabs and
 * operations.
 */
using Engine;
using static ItemGrowTypes;

/// <summary>Tabs and their panels beside a bag. A panel is made when its tab is first chosen.</summary>
public abstract class UI_DevelopmentWindow : BComponent
{
    private readonly Dictionary<ItemGrowTypes, UI_EquipDevelopment_Base> m_instances = [];
    private UI_ItemInfo_Popup? m_popupInstance;

    public UI_Tab m_Tab;
    public SceneObject m_Panel;
    public SceneObject m_PanelRight;
    public UI_ItemInfo_Popup m_popupPrefab;

    /// <summary>In any order: each knows its operation.</summary>
    public UI_EquipDevelopment_Base[] m_prefabs = [];

    /// <summary>From the request of an over-level until its end.</summary>
    public static bool IgnoresBag
    {
        // The flag lives in InputManager and is therefore shared by both windows. Without the
        // manager, reading gives false and writing does nothing.
        get => InputManager.instance.Exists() && InputManager.instance.ItemOverLevelBtnRock;
        set
        {
            if (InputManager.instance.Exists())
                InputManager.instance.ItemOverLevelBtnRock = value;
        }
    }

    /// <summary>
    /// Handed to a panel when it is made, so set it before the first tab is chosen; panels that
    /// exist already do not get a later value.
    /// </summary>
    public IEquipDevelopmentBaseOwner? DevelopmentOwner { get; set; }

    /// <summary>Chosen on another tab. The present one does not take it, but the next one may.</summary>
    public InvenItemClient? ComingItem { get; private set; }

    /// <summary>The player has chosen another tab.</summary>
    public XAction<ItemGrowTypes> OnTabChanged { get; } = new();

    public ItemGrowTypes SelectedTab
    {
        get;
        set
        {
            // The same tab is passed over only when its panel is there; otherwise the setter goes
            // on and makes it.
            if (value == field && SelectedPanel.Exists())
                return;

            // SelectedPanel still follows the old value here, so the old panel has to be hidden
            // before the field changes.
            SelectedPanel.ShowIf(false);
            CloseItemPopup();
            (field, m_Tab.SelectedIndex) = (value, TabOf(value));
            GetOrCreate(value).ShowIf(true);
        }
    } = None;

    private UI_EquipDevelopment_Base? SelectedPanel => GetInstance(SelectedTab);

    public UI_EquipDevelopment_Base? GetInstance(ItemGrowTypes growType) => m_instances.GetValueOrDefault(growType);

    /// <summary>Null for an operation that has no panel here.</summary>
    public UI_EquipDevelopment_Base? GetOrCreate(ItemGrowTypes growType)
    {
        // Asks whether the panel exists and not just for an entry, so one that is gone is made
        // anew and takes its place.
        if (!GetInstance(growType).Exists() && PrefabOf(growType) is var prefab && prefab.Exists())
        {
            m_instances[growType] = prefab.Owner.Copy(m_Panel).Get<UI_EquipDevelopment_Base>()!;
            m_instances[growType].DevelopmentOwner = DevelopmentOwner;
        }
        return GetInstance(growType);
    }

    public bool IsEffecting() => IsEffecting(SelectedTab);

    public bool IsEffecting(ItemGrowTypes growType) => GetInstance(growType) is var panel && panel.Exists() && panel.IsEffecting;

    public void OnClickInvenItem(ItemClient? item)
    {
        // Forgotten even when the click is then ignored: a new choice, also of null, replaces
        // whatever was to be carried over.
        ComingItem = null;
        if (SelectedPanel.Exists() && !IgnoresBag)
            SelectedPanel.OnClickInvenItem(item);
    }

    public void InitSelectedTabDevelopmentPopup()
    {
        if (SelectedPanel.Exists())
            SelectedPanel.Init(refresh: true);
    }

    /// <summary>Shows what a material is.</summary>
    public void ShowItemPopup(InvenItemClient item)
    {
        if (!m_popupInstance.Exists())
        {
            m_popupInstance = m_popupPrefab.ShowCopy(m_PanelRight);
            m_popupInstance.OnRequestClosing.Add(static popup => popup.SetActiveObject(false));
        }
        m_popupInstance.SetActiveObject(true);
        m_popupInstance.UpdateView(item, showFunctionButtons: false, isForPictorial: false, isShowDescription: false);
    }

    public void CloseItemPopup() => m_popupInstance.ShowIf(false);

    public void CheckLockContents()
    {
        foreach (var (tab, node) in m_Tab.TabNodes.Index())
        {
            if (!node.Exists() || UserDataStorage.GetItemGrowInfo(GrowTypeOf(tab)) is not { } model)
                continue;

            node.IsLock = model.isLock_Content;
            // This runs each time the window is enabled, on the same nodes. Without clearing, the
            // handlers would pile up and one click would be answered several times.
            node.OnButtonClick_Lock.Clear();
            node.OnButtonClick_Lock.Add(model.UI_Tab_OnButtonClick_Lock);
            if (node.IsLock)
                node.SetLockText(model.isLock_Text);
        }
    }

    /// <summary>The chosen item comes along.</summary>
    public void tab_Click(TabClickEventArgs click)
    {
        // Taken before the tab changes, because afterwards SelectedTab names the next model.
        // Without a main item, one still waiting from an earlier tab is kept.
        var item = ComingItem = UserDataStorage.GetItemGrowInfo(SelectedTab)?.MainItem ?? ComingItem;
        SelectedTab = GrowTypeOf(click.NewIndex);
        OnTabChanged.DoEach(SelectedTab);

        var model = UserDataStorage.GetItemGrowInfo(SelectedTab);
        // The next tab gets the item only if the store still holds this very object under its
        // serial and the next model accepts it.
        if (item is not null && UserDataStorage.ItemInventoryInfo.Value.GetInvenItemClient(item.serial) == item && model?.IsVisible_In_Inventory(item) == true)
            OnClickInvenItem(item);
        // Set again, as OnClickInvenItem may have cleared it. Example: a sword is the main item on
        // the first tab but not visible on the second; it waits here and is offered to the third.
        ComingItem = model?.MainItem is null ? item : null;
    }

    /// <summary>
    /// Has to be the reverse of GrowTypeOf, since the setter marks the tab by the one and a click
    /// is read by the other.
    /// </summary>
    protected abstract int TabOf(ItemGrowTypes growType);

    protected abstract ItemGrowTypes GrowTypeOf(int tab);

    protected UI_EquipDevelopment_Base? PrefabOf(ItemGrowTypes growType) => m_prefabs.FirstOrDefault(prefab => prefab.GetGrowType == growType);

    protected void OnBagTabChanged()
    {
        if (SelectedPanel.Exists())
            SelectedPanel.OnChanged_ItemPartTab();
    }

    protected override void WhenCreated() => m_Tab.OnTabClick.Add(tab_Click);

    protected override void WhenEnabled() => CheckLockContents();

    protected override void WhenDisabled()
    {
        var store = UserDataStorage.ItemInventoryInfo.Value;
        // No sort is asked for here, as SortForce follows; that one is left out when the character
        // manager is already gone.
        store.SetFilterItemGrowType(None, doSort: false);
        if (CharacterManager.instance.Exists())
            store.SortForce(initComparer: false);
    }
}

/// <summary>The window of the bag. What it is opened for decides which tabs it has; a tab's index is its operation.</summary>
public sealed class UI_ItemDevelopment : UI_DevelopmentWindow
{
    public static bool IsSoulStoneMode(ItemGrowTypes growType) => growType is >= SoulStone_Equip and <= SoulStone_Craft;

    public static bool IsSoulStoneMode(ItemGrowTypes growType, ItemPartTypes itemPartType) => itemPartType == ItemPartTypes.SOULSTONE || IsSoulStoneMode(growType);

    /// <summary>
    /// A soul stone follows the general rule through its sort type; any other item counts only for
    /// SoulStone_Equip. A weapon opened for SoulStone_Craft therefore gives false, and so does
    /// null.
    /// </summary>
    public static bool IsSoulStoneMode(ItemGrowTypes growType, InvenItemClient? item) =>
        item is not null && (item.itemData.Type == E_ITEM_TYPE.SOULSTONE ? IsSoulStoneMode(growType, item.sort_type) : growType == SoulStone_Equip);

    public static bool IsSoulStoneMode(ItemGrowTypes growType, InvenItemClient? item, ItemPartTypes itemPartType) =>
        item is null ? IsSoulStoneMode(growType, itemPartType) : IsSoulStoneMode(growType, item);

    public static bool IsSoulStoneModeShownGrowType(ItemGrowTypes growType) => IsSoulStoneMode(growType) || growType == ItemDecomposition;

    public static bool IsCostumeMode(ItemGrowTypes growType) => growType == ItemOptionTransfer;

    public static bool IsCostumeMode(InvenItemClient? item) => item?.sort_type is ItemPartTypes.COSTUME or ItemPartTypes.COSTUME_WING or ItemPartTypes.COSTUME_WEAPON;

    public static bool IsCostumeMode(ItemGrowTypes growType, InvenItemClient? item) => IsCostumeMode(item) || IsCostumeMode(growType);

    public static bool IsCostumeModeShownGrowType(ItemGrowTypes growType) => growType is ItemLevelup or ItemOptionTransfer;

    public static bool IsEthosItem(ItemGrowTypes growType, InvenItemClient? item) => item?.itemData.SubType == E_ITEM_SUB_TYPE.EQUIP_ETHOS_WEAPON && growType == EthosWeaponEquip;

    public static bool IsItemEthosModeShownGrowType(ItemGrowTypes growType) => growType == EthosWeaponEquip;

    /// <summary>
    /// The range relies on the order of the enum: a new value between ItemLevelup and
    /// ItemSuccession would be shown here as well.
    /// </summary>
    public static bool IsDefaultDevModeShownGrowType(ItemGrowTypes growType) =>
        growType is (>= ItemLevelup and <= ItemSuccession) or ItemDecomposition or itemPolishing or ItemAttribute or ItemOptionChange;

    public void Init(ItemGrowTypes growType, InvenItemClient? item, ItemPartTypes itemPartType)
    {
        // The first match wins: soul stone, costume, ethos weapon, then the default. A costume
        // opened for ItemLevelup fails the first test, passes the second and gets at most the tabs
        // of level-up and option transfer.
        Predicate<ItemGrowTypes> isShown = IsSoulStoneMode(growType, item, itemPartType) ? IsSoulStoneModeShownGrowType
            : IsCostumeMode(growType, item) ? IsCostumeModeShownGrowType
            : IsEthosItem(growType, item) ? IsItemEthosModeShownGrowType
            : IsDefaultDevModeShownGrowType;
        foreach (var (tab, node) in m_Tab.TabNodes.Index())
            node.ShowIf(isShown(GrowTypeOf(tab)) && PrefabOf(GrowTypeOf(tab)).Exists());

        SelectedTab = growType;
        // Has to come after the loop, which may just have shown this tab by its rule.
        if (UserDataStorage.ContentLimitInfo.Value.IsContentLockPolishing())
            m_Tab.TabNodes[TabOf(itemPolishing)].ShowIf(false);
        OnClickInvenItem(item);
    }

    public void OnChanged_ItemTab(UI_CharacterInfo.TabTypes tab) => OnBagTabChanged();

    /// <summary>Who has been here by himself needs no tutorial for it. One that has led him here goes on until he has closed the bag, too.</summary>
    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        // The managers may be gone when the game shuts down, so each is checked before use.
        if (UIManager.instance.Exists() && CharacterManager.instance.Exists() && TutorialManager.instance is var tutorials && tutorials.Exists() && !tutorials.IsDoingTutorial)
            UIManager.instance.OnCloseUi.DoEach(nameof(UI_ItemDevelopment));
    }

    public void EnableAutoSellEquipButton(bool enable)
    {
        if (PacketFlow.TryGetScreen<UI_CharacterInfo>(out var bag))
            bag.EnableAutoSellEquipButton(enable);
    }

    /// <summary>
    /// Tab indices equal the enum values, so the nodes of the tab bar must stand in the order of
    /// ItemGrowTypes.
    /// </summary>
    protected override int TabOf(ItemGrowTypes growType) => (int)growType;

    protected override ItemGrowTypes GrowTypeOf(int tab) => (ItemGrowTypes)tab;

    protected override void WhenEnabled()
    {
        EnableAutoSellEquipButton(false);
        base.WhenEnabled();
    }
}

/// <summary>The window of the soul items: strengthening and decomposition.</summary>
public sealed class UI_ItemDevelopment_Awaken : UI_DevelopmentWindow
{
    public enum TabType
    {
        None = -1,
        Strong = 0,
        Decompsition = 1,
        Max = 2,
    }

    public static TabType GetTabType(ItemGrowTypes growType) => growType switch
    {
        SoulItemStrong => TabType.Strong,
        ItemDecomposition => TabType.Decompsition,
        _ => TabType.None,
    };

    /// <summary>
    /// Max and any index other than 0 and 1 fall to None, so a surplus node leads to no operation.
    /// </summary>
    public static ItemGrowTypes GetGrowType(TabType tab) => tab switch
    {
        TabType.Strong => SoulItemStrong,
        TabType.Decompsition => ItemDecomposition,
        _ => None,
    };

    public void Init(ItemGrowTypes growType, InvenItemClient? item)
    {
        SelectedTab = growType;
        OnClickInvenItem(item);
    }

    public void OnChanged_ItemTab(ItemPartTypes tab) => OnBagTabChanged();

    protected override int TabOf(ItemGrowTypes growType) => (int)GetTabType(growType);

    protected override ItemGrowTypes GrowTypeOf(int tab) => GetGrowType((TabType)tab);
}
