/*
 * Lets the player choose a socket of an item, put a picked stone into it, take the set stone out,
 * or carry that stone to another growth tab. GetGrowInfo holds the shared selection: the main
 * item, the socket index and the stone picked from the bag. The click handlers change it there,
 * and the two refresh methods redraw the bag and the panel from it. Attaching and detaching go out
 * through PacketFlow_Item, and its OnSoulStoneEquip event leads to packetflow_Equip, which resets
 * the selection before it redraws.
 */
using Engine;

/// <summary>An item's sockets: stones go in and out, and one that is set can be taken to its growth.</summary>
public sealed class UI_EquipDevelopment_SoulStoneEquip : UI_EquipDevelopment_Base<ItemGrowInfo_SoulStoneEquip>
{
    /// <summary>
    /// Sockets 0 to 2 are shown for whatever item is chosen; FirstStoneRecipe is the recipe passed
    /// along with the crafting link.
    /// </summary>
    private const int SocketsOfGear = 3, FirstStoneRecipe = 10510001;

    /// <summary>
    /// The position in this array becomes the socket index of the slot, so reordering it changes
    /// which socket a slot stands for.
    /// </summary>
    public UI_Equip_SoulStoneSlot[] soul_slots = [];
    public SceneObject btn_levelUp, btn_upgrade, btn_craft;
    public Button btn_equip;
    public Label description;
    public SceneObject m_itemStatContainer, m_NoItem;
    public UI_ItemStatusList m_itemStatuses;

    public override ItemGrowTypes GetGrowType => ItemGrowTypes.SoulStone_Equip;

    /// <summary>
    /// Without a main item the comparison with null gives false, so the panel then shows the gear
    /// sockets.
    /// </summary>
    private bool IsWing => GetGrowInfo.MainItem?.itemData.SubType == E_ITEM_SUB_TYPE.EQUIP_WING;

    /// <summary>The panel itself turns the bag from the gear to the stones, and keeps its item.</summary>
    public override void OnChanged_ItemPartTab() { }

    public void OnClickSlot(UI_Equip_SoulStoneSlot slot, ItemClient? item)
    {
        // The stone that was picked may not fit this socket.
        (GetGrowInfo.selected_slot, GetGrowInfo.selected_soulstone) = (slot.SlotIndex, null);
        Refresh_Inventory();
        Refresh_Develop();
    }

    public void OnClick_LevelUp() => OnClick_Grow(ItemGrowTypes.SoulStone_Levelup);

    public void OnClick_Upgrade() => OnClick_Grow(ItemGrowTypes.SoulStone_Upgrade);

    public void OnClick_Craft() => OnClick_Grow(ItemGrowTypes.SoulStone_Craft);

    public void OnClick_Equip() => PacketFlow_Item.CS_ItemSoulStoneAttach(GetGrowInfo);

    public void OnClick_UnEquip() => PacketFlow_Item.CS_ItemSoulStoneDetach(GetGrowInfo);

    public void OnClickLinkToContnects() => UserDataStorage.LinkToContentsInfo.Value.Call(ContentsLinks.CRAFTSPIRITSTONE, null, FirstStoneRecipe, false);

    protected override void OnAwake()
    {
        foreach (var (socket, slot) in soul_slots.Index())
            slot.Init(OnClickSlot, socket);
    }

    protected override void AddEvent() => PacketFlow_Item.OnSoulStoneEquip.Add(packetflow_Equip);

    protected override void RemoveEvent() => PacketFlow_Item.OnSoulStoneEquip.Remove(packetflow_Equip);

    protected override void OnClickInvenItem_Impl(InvenItemClient? item)
    {
        // The first click in the bag chooses the main item; once there is one, clicks pick a stone
        // for the socket instead.
        if (GetGrowInfo.MainItem is null)
        {
            base.OnClickInvenItem_Impl(item);
            return;
        }

        // Null is allowed: it drops the pick, and Refresh_Develop then disables btn_equip.
        GetGrowInfo.selected_soulstone = item;
        Refresh_Develop();
        Refresh_Inventory();
    }

    protected override void Refresh_Inventory()
    {
        if (CharacterInfoUI.Exists())
            CharacterInfoUI.RefreshInventory_ItemPartTab(GetGrowType, null, ItemPartTypes.None);
        base.Refresh_Inventory();
        // The notice is for a wing with no stone in the bag list and none in the selected socket;
        // a set stone still leaves something to do.
        m_NoItem.Active = IsWing && Store.FilteredItemCount == 0 && GetGrowInfo.SocketedStone is null;
    }

    protected override void Refresh_Develop()
    {
        base.Refresh_Develop();
        var (main, stone, picked) = (GetGrowInfo.MainItem, GetGrowInfo.SocketedStone, GetGrowInfo.selected_soulstone);
        SoulStoneSlotInit(main);
        btn_levelUp.Active = Offers(ItemGrowTypes.SoulStone_Levelup, stone);
        btn_upgrade.Active = Offers(ItemGrowTypes.SoulStone_Upgrade, stone);
        btn_craft.Active = Offers(ItemGrowTypes.SoulStone_Craft, stone);

        m_itemStatContainer.Active = GetGrowInfo.selected_slot != ItemGrowInfo_Sockets.NoSocket;
        // The description below reads this button's state, so the button must be set first. An
        // empty socket without a pick gives a visible but disabled button and the second hint; a
        // filled socket hides the button and leaves the text empty.
        btn_equip.ShowIf(m_itemStatContainer.Active && stone is null);
        btn_equip.Interactable = picked is not null;
        // The base panel's main button takes the stone out here, through OnClickProcess_Impl, so
        // it and its price need a set stone.
        m_doButton.Owner.Active = m_imgPrice.Owner.Active = stone is not null;
        description.Text = main is null ? TextEnum.UI_EQUIPDEVELOPMENT_SOULSTONEEQUIP_SELECT_EQUIP_1.Text()
            : btn_equip.Owner.Active && picked is null ? TextEnum.UI_EQUIPDEVELOPMENT_SOULSTONEEQUIP_SELECT_EQUIP_2.Text()
            : "";
        // Without a pick, the set stone is compared with itself.
        m_itemStatuses.UpdateView_StatusCompareStep(picked ?? stone, stone, 1, enchant: false, isEthosEquip: false);
    }

    protected override void OnClickProcess_Impl() => OnClick_UnEquip();

    /// <summary>
    /// The growth info of the target tab decides whether it takes the stone; one must be registered
    /// for the operation.
    /// </summary>
    private static bool Offers(ItemGrowTypes operation, InvenItemClient? stone) => UserDataStorage.GetItemGrowInfo(operation)!.IsVisible_In_Inventory(stone);

    private void SoulStoneSlotInit(InvenItemClient? main)
    {
        foreach (var (socket, slot) in soul_slots.Index())
        {
            slot.SetActiveObject(socket < SocketsOfGear || IsWing);
            slot.UpdateView(main);
            slot.Selected(GetGrowInfo.selected_slot);
        }
    }

    private void OnClick_Grow(ItemGrowTypes type)
    {
        // The stone is held in a local before the tab changes, and is clicked in last so that the
        // newly selected tab receives it.
        if (GetGrowInfo.SocketedStone is not { } stone || !CharacterInfoUI.Exists() || !CharacterInfoUI.ItemDev.Exists())
            return;

        CharacterInfoUI.ItemDev.SelectedTab = type;
        CharacterInfoUI.ItemDev.OnTabChanged.DoEach(type);
        CharacterInfoUI.ItemDev.OnClickInvenItem(stone);
    }

    private void packetflow_Equip(int main_serial)
    {
        SetSlotItem(m_mainSlot, GetGrowInfo.MainItem);
        // Both refreshes read the socket and the pick, so these are reset first.
        GetGrowInfo.AutoSelectSlot(GetGrowInfo.MainItem);
        GetGrowInfo.selected_soulstone = null;
        Refresh_Develop();
        Refresh_Inventory();
        UI_StatusGrowth.ShowTotalAttackDefenseChange_Force(true);
    }
}
