/*
 * Shows one inventory item with its name, its slot and a button to equip or use it, and leaves the
 * acting to listeners. UpdateView has to run first, since it stores the item that the click
 * methods hand on. Each click method raises the matching event with the popup and that item, and
 * changes neither itself.
 */
using Engine;
using ItemEvent = XAction<UI_ItemInfo_Popup, InvenItemClient>;

public partial class UI_ItemInfo_Popup : UIPopup
{
    /// <summary>
    /// Null until UpdateView has run, whatever its type says; a click before that would pass null
    /// to the listeners.
    /// </summary>
    private InvenItemClient m_item = null!;

    public Label m_Name;
    public UI_ItemSlotHolder m_Slot;
    /// <summary>
    /// At most one is active: m_Equip for EQUIP and COSTUME, m_Use for USE, and neither for a RUNE.
    /// </summary>
    public SceneObject m_Equip, m_Use;

    public bool UseLinkToContents { get; set; }
    public ItemEvent OnRequestClosing { get; } = new();
    public ItemEvent OnSell { get; } = new();
    public ItemEvent OnEquip { get; } = new();
    public ItemEvent OnUse { get; } = new();
    public ItemEvent OnCombine { get; } = new();
    public ItemEvent OnSeal { get; } = new();
    public ItemEvent OnLevelup { get; } = new();
    public ItemEvent OnWingLevelup { get; } = new();
    public ItemEvent OnUpgrade { get; } = new();
    public ItemEvent OnCompound { get; } = new();
    public ItemEvent OnTranscend { get; } = new();
    public ItemEvent OnEnchant { get; } = new();
    public ItemEvent OnSuccession { get; } = new();
    public ItemEvent OnSoulStoneEquip { get; } = new();
    public ItemEvent OnSoulStoneLevelUp { get; } = new();
    public ItemEvent OnSoulStoneUpgrade { get; } = new();
    public ItemEvent OnSoulStoneCraft { get; } = new();
    public ItemEvent OnDecomposition { get; } = new();
    public ItemEvent OnPolishing { get; } = new();
    public ItemEvent OnOptionTransfer { get; } = new();
    public ItemEvent OnAttribute { get; } = new();
    public ItemEvent OnOptionChange { get; } = new();
    public ItemEvent OnEthosWeaponEquip { get; } = new();

    /// <summary>
    /// The item must have an invenItemClient: its itemData is read at once to choose the button, so
    /// an item without one throws here.
    /// </summary>
    public void UpdateView(ItemClient item, bool showButtons, bool isReward, bool isPreview)
    {
        (m_item, m_Name.Text) = (item.invenItemClient!, item.item_name);
        (m_Equip.Active, m_Use.Active) = (m_item.itemData.Type is E_ITEM_TYPE.EQUIP or E_ITEM_TYPE.COSTUME, m_item.itemData.Type == E_ITEM_TYPE.USE);
        m_Slot.UpdateView(item, false, null);
    }

    public void NotifyValueChanged(int itemSerial, int itemCount) { }

    public void OnClickEquip() => OnEquip.DoEach(this, m_item);

    public void OnClickUse() => OnUse.DoEach(this, m_item);

    public void OnClickSell() => OnSell.DoEach(this, m_item);

    /// <summary>
    /// Only asks: taking the popup down is left to the listeners of OnRequestClosing.
    /// </summary>
    public override void Close() => OnRequestClosing.DoEach(this, m_item);
}

public partial class UI_ItemStatusList : BComponent
{
    public void UpdateView_Status(InvenItemClient item, InvenItemClient? other, bool isCompare) { }
}
