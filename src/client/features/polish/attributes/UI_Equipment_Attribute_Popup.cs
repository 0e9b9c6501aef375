/*
 * Fills a grid with the strongest item the player owns for each pairing of attribute and equipment
 * kind, and passes a click on to its listeners. OnAwake groups the inventory once, and each
 * UI_ItemInfo then draws its item and tag. Listeners join through AddOnClick, and a click calls
 * them before the popup closes.
 */
using Engine;
using static E_ITEM_SUB_TYPE;

/// <summary>The player's best weapon and accessories of each attribute.</summary>
public sealed class UI_Equipment_Attribute_Popup : UIPopup
{
    /// <summary>The columns.</summary>
    private static readonly E_ITEM_SUB_TYPE[] Kinds = [EQUIP_WEAPON, EQUIP_ACC_RING, EQUIP_ACC_NECK, EQUIP_ACC_EARRING, EQUIP_ACC_BRACELET];

    private Action<ItemClient?>? OnClickItemSlot;

    public UI_ItemInfo[] m_ItemSlotBeast = [], m_ItemSlotDevil = [], m_ItemSlotSpirit = [], m_ItemSlotDragon = [];

    public override void OnAwake()
    {
        // Grouped by attribute and kind, so each cell is one lookup. A pair that is not owned
        // gives an empty group, Min then gives null, and the view is left as it was.
        var items = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().AllItems.ToLookup(static item => (item.AttributeOptionType, item.itemData.SubType));
        // The order of the rows must follow the enum: row 0 is BEAST and row 3 is BEAST + 3. Zip
        // pairs the views with Kinds by position and stops at the shorter of the two.
        foreach (var (row, views) in new[] { m_ItemSlotBeast, m_ItemSlotDevil, m_ItemSlotSpirit, m_ItemSlotDragon }.Index())
        {
            foreach (var (view, kind) in views.Zip(Kinds))
            {
                // The comparer puts the better item first, which is why Min finds the best one.
                // Kinds rated by defence need their own comparer.
                ItemComparerBase bestFirst = ItemDataTable.IsEquipmentUsingDefenceScore(E_ITEM_TYPE.EQUIP, kind) ? new ItemComparer_SortByDEF() : new ItemComparer_SortByATK();
                if (items[(E_ATTRIBUTE_OPTION_TYPE.BEAST + (byte)row, kind)].Min(bestFirst) is { } best)
                    view.UpdateView(best, OnItemClick);
            }
        }
    }

    public void AddOnClick(Action<ItemClient?> onClick) => OnClickItemSlot += onClick;

    private void OnItemClick(ItemClient? item)
    {
        OnClickItemSlot?.Invoke(item);
        Close();
    }
}

/// <summary>An item of the overview, tagged when it is worn or kept in a preset.</summary>
public sealed class UI_ItemInfo : BComponent
{
    public UI_ItemSlotHolder m_ItemSlot;
    public SceneObject m_Tag;
    public Label m_TagText;

    public void UpdateView(InvenItemClient item, Action<ItemClient?> onClick)
    {
        m_ItemSlot.SetActiveObject(true);
        m_ItemSlot.UpdateView(item, createImmediate: true, null);
        m_ItemSlot.SetOnClick(onClick);
        // Without a selected character nothing counts as worn. An item both worn and in a preset
        // gets the worn text.
        var isWorn = CharacterManager.instance.GetSelectedCharacterObjectData()?.Equipments.IsEquipped(item) == true;
        m_Tag.Active = isWorn || PresetHandler.IsEquipedInPresets(item);
        m_TagText.Text = (isWorn ? TextEnum.MESSAGE_UI_ItemExpressionTags_01 : TextEnum.UI_PRESET_MSG_01).Text();
    }
}
