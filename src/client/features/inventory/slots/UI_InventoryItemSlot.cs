/*
 * Draws one inventory cell and opens the equipment popup when it is clicked. Inside a scroll list
 * the cell takes its index from the UI_ScrollViewItem above it and redraws when the bound
 * inventory reports a change. Without such a parent the index stays at MANUAL_UPDATE_INDEX,
 * inventory changes are ignored, and the cell shows what is passed to UpdateView. That method
 * remembers the item for OnClick and then draws icon, level, name and tags.
 */
using Engine;
using static ItemLooks;

/// <summary>A cell that shows the item at one position of the sorted inventory, with fixed widgets.</summary>
public sealed class UI_InventoryItemSlot : BComponent
{
    public const int MANUAL_UPDATE_INDEX = -1;

    private static readonly Color EquippedColor = Color.FromRgb(0xFF2F00);

    /// <summary>
    /// Once CheckSlotIndex has found an index, it keeps it and does not search the parents again.
    /// </summary>
    private int m_slotIndex = MANUAL_UPDATE_INDEX;
    private InvenItemClient? m_invenItem;

    /// <summary>Shown in place of the stack's count when it is 1 or more.</summary>
    public int itemCount;
    public Image m_uiIcon, m_uiItemGradeBack, m_uiEquipTag;
    public Label m_uiItemName, m_uiEquipTagText;
    public UI_InventoryItemSlot_Deco_Level m_DecoLevel;
    [Optional] public Label? m_uiItemEnhance, m_uiOverLV, m_uiItemGrade, m_uiTextGemLevel;
    [Optional] public Image? m_uiNewTag, m_uiImpossibleEquipTag, m_uiCheckSubMaterial;

    public void OnInventoryUpdate(InvenItemInformation inventory, ParameterType param)
    {
        if (!CheckSlotIndex())
            return;
        // A position without an item hides the cell; UpdateView shows it again when there is one.
        if (inventory.GetInSortedItem(m_slotIndex) is { } item)
            UpdateView(item);
        else
            SetActiveObject(false);
    }

    public void UpdateView(InvenItemClient? item)
    {
        // Null leaves the cell as it is; hiding it is up to OnInventoryUpdate.
        if (item is null)
            return;

        m_invenItem = item;
        SetSprite(m_uiIcon, item.icon_name);
        if (m_uiItemEnhance.Exists())
            m_uiItemEnhance.Text = Number(0);
        if (m_uiOverLV.Exists())
            m_uiOverLV.Text = Number(item.over_level);
        UpdateView_Level(item);
        UpdateView_NameAndGrade(item);
        UpdateView_Tag(item);
        SetActiveObject(true);
    }

    public void OnClick()
    {
        // A click can come before UpdateView has stored an item, in which case the item is looked
        // up by index. If there is still none, the type test below fails and nothing opens.
        if (CheckSlotIndex())
            m_invenItem ??= UserDataStorage.ItemInventoryInfo.Value.GetInSortedItem(m_slotIndex);
        if (m_invenItem?.itemData.Type == E_ITEM_TYPE.EQUIP)
            UI_ItemInfoPopupBoth.ShowRight(m_invenItem.serial);
    }

    protected override void WhenStarted() => WhileAlive.Bind(UserDataStorage.ItemInventoryInfo, OnInventoryUpdate);

    private bool CheckSlotIndex()
    {
        if (m_slotIndex == MANUAL_UPDATE_INDEX && Owner.GetAbove<UI_ScrollViewItem>() is var listItem && listItem.Exists())
            m_slotIndex = listItem.slotIndex;
        return m_slotIndex != MANUAL_UPDATE_INDEX;
    }

    private void UpdateView_Level(InvenItemClient item)
    {
        var isEquipment = item.itemData.Type == E_ITEM_TYPE.EQUIP;
        if (!isEquipment && item.itemData.Type != E_ITEM_TYPE.MATERIAL)
            return;
        // Equipment shows the badge with its own level; for a material the badge is hidden and set
        // to 0.
        m_DecoLevel.UpdateView(isEquipment, isEquipment ? item.level : 0);
        SetShown(m_uiTextGemLevel, false);
    }

    private void UpdateView_NameAndGrade(InvenItemClient item)
    {
        m_uiItemGradeBack.Sprite = ItemDataTable.GetGradeSprite(item.grade);
        if (m_uiItemGrade.Exists())
            SetText(m_uiItemGrade, item.grade_text, item.grade_color);
        // With itemCount at 5, a material stack of 20 reads "(x5)"; with itemCount at 0 it reads
        // "(x20)". Equipment shows its name alone.
        var count = itemCount > 0 ? itemCount : item.stack_count;
        SetText(m_uiItemName, item.itemData.Type == E_ITEM_TYPE.EQUIP ? item.item_name : $"{item.item_name}\n(x{Number(count)})", item.grade_color);
    }

    private void UpdateView_Tag(InvenItemClient item)
    {
        SetShown(m_uiImpossibleEquipTag, false);
        SetShown(m_uiNewTag, false);
        if (Character is not { } character)
            return;

        var isEquipped = character.Equipments.IsEquipped(item);
        // Being equipped takes precedence over belonging to another class. Null means that neither
        // applies, and the tag's image and text are then both disabled.
        var tag = isEquipped ? Text(TextEnum.MESSAGE_UI_InventoryItemSlot_01) : OtherClassText(item, character);
        SetText(m_uiEquipTagText, tag ?? "", isEquipped ? EquippedColor : Color.White);
        m_uiEquipTag.Enabled = m_uiEquipTagText.Enabled = tag is not null;
        if (m_uiCheckSubMaterial.Exists())
            m_uiCheckSubMaterial.Enabled = false;
    }
}

/// <summary>
/// The badge on its own object: switching the owner off hides the label with it, and the number is
/// written even while it is hidden.
/// </summary>
public sealed class UI_InventoryItemSlot_Deco_Level : BComponent
{
    public Label m_TextLevel;

    public void UpdateView(bool active, int level) => (Owner.Active, m_TextLevel.Text) = (active, Number(level));
}
