/*
 * Opens and closes the window in which a soul item grows, and fits the tabs, title, background and
 * figure to it. ItemGrowTypes holds the kind of growth and ItemDev the window; InitItemDev sets
 * both and ClearItemDev resets both. RefreshInventorySoulItemPartTab stores the kind, so it has to
 * run before ShowGrowthSide, which reads it.
 */
using Engine;
using Grow = ItemGrowTypes;

// While an item is strengthened or decomposed, the development window takes the place of what is worn.
public sealed partial class UI_AwakenSoulInfo
{
    public UI_ItemDevelopment_Awaken m_PrefabItemDevelopment;
    public SceneObject m_PanelPopupDevelopment;
    public SceneObject m_ItemDevBG;
    public SceneObject m_EquipContainer;

    public Grow ItemGrowTypes { get; private set; } = Grow.None;

    /// <summary>Missing while nothing grows.</summary>
    public UI_ItemDevelopment_Awaken? ItemDev { get; private set; }

    bool IHoldsStatusGrowth.HoldsStatusGrowth => ItemDev.Exists();

    private bool IsGrowing => ItemGrowTypes != Grow.None;

    public bool IsEffecting() => ItemDev.Exists() && ItemDev.IsEffecting();

    public void OpenSoulItemDevelopment(Grow growType, InvenItemClient? item)
    {
        // Done before the growth opens, as that may move the selection to another tab.
        Indicators.ClearNewIndicator(SelectedTab);
        ShowUIItemDevelopment(growType, item);
    }

    public void ShowUIItemDevelopment(Grow growType, InvenItemClient? item)
    {
        CloseItemInfoPopUp();
        // A window that is already open keeps its item; the call then only closes the item popup
        // and redraws the inventory.
        if (growType != Grow.None && !ItemDev.Exists())
            InitItemDev(growType, item);
        UpdateViewInventory();
    }

    /// <summary>Leaves the growth. False when the page has to go back.</summary>
    public bool OnClickPrev()
    {
        if (!IsGrowing)
            return false;

        ClearItemDev();
        // Makes listeners to the inventory, such as the player's worn pair, redraw.
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
        return true;
    }

    /// <summary>A hidden figure does not turn either.</summary>
    public void UpdatePreviewCharacterVisible()
    {
        BagScreens.ShowFigure(!IsGrowing);
        UIManager.instance.PreviewSystem.EnableInput(!IsGrowing);
    }

    private void InitItemDev(Grow growType, InvenItemClient? item)
    {
        UserDataStorage.GetItemGrowInfo(growType)?.Clear();
        RefreshInventorySoulItemPartTab(growType);
        ItemDev = m_PrefabItemDevelopment.ShowCopy(m_PanelPopupDevelopment);
        ItemDev.DevelopmentOwner = this;
        ItemDev.Init(growType, item);
        ItemDev.OnTabChanged.Add(RefreshInventorySoulItemPartTab);
        ShowGrowthSide();
    }

    private void ClearItemDev()
    {
        if (ItemDev.Exists())
        {
            ItemDev.SetActiveObject(false);
            ItemDev.Owner.Destroy();
        }
        ItemDev = null;
        RefreshInventorySoulItemPartTab(Grow.None);
        ShowGrowthSide();
        // Raised when the kind is None again, so the page's handler brings the figure back into
        // view.
        PacketFlow_Item.OnPlayerSoulEquipChanged.DoEach();
    }

    private void ShowGrowthSide()
    {
        UIManager.instance.uiGameSystemTopBar.SetCurrentTitleText(IsGrowing ? TextEnum.AWAKEN_SOUL_ITEM_MSG_21 : TextEnum.AWAKEN_SOUL_ITEM_MSG_01);
        (m_ItemDevBG.Active, m_EquipContainer.Active) = (IsGrowing, !IsGrowing);
        UpdatePreviewCharacterVisible();
    }

    private void RefreshInventorySoulItemPartTab(Grow growType)
    {
        const int Materials = (int)SoulInventoryTab.Material;

        // Stored first, because IsGrowing reads it in the lines below.
        ItemGrowTypes = growType;
        m_SoulItemInvenTab.TabNodes[Materials].ShowIf(!IsGrowing);
        // The material tab is hidden during growth, so a selection on it moves to Armor, while any
        // other tab stays. Leaving the growth does not move it back.
        SelectTab(IsGrowing && SelectedTab == Materials ? (int)SoulInventoryTab.Armor : SelectedTab, forceSelect: false);
    }
}
