/*
 * Draws one item, or an empty place, with widgets that are fixed in the template. Calls with a
 * character, an inventory item or a record narrow down to the record overload, which remembers the
 * serial and then either draws the definition or shows the slot empty. Callers that know only a
 * definition or an index enter further down and leave the serial alone. OnClick depends on that
 * serial to find the item again in the inventory.
 */
using Engine;
using static ItemLooks;

/// <summary>A slot of the pictorial book: it draws an item's definition with fixed widgets.</summary>
public sealed class UI_ItemSlot : ScrollViewSlot
{
    private int m_Int32cacheSerial;

    public E_CHARACTER_EQUIP_SLOT m_equipSlotIndex;
    public Image m_uiIcon, m_uiGradeBack;
    public Label m_uiItemLV, m_uiGrade, m_uiItemName;
    public SceneObject m_slotTypeInfo;
    public UI_ItemExpressionConvertedBack m_uiConvertBack;
    public short m_cacheSerial;
    [Optional] public Image? m_ColorIcon, m_uiSelectSign;
    [Optional] public Label? m_ColorName;

    public Button? SelectButton => Owner.Get<Button>();

    /// <summary>
    /// Only the upper end is capped: one above TopGrade becomes TopGrade, and lower values pass
    /// unchanged.
    /// </summary>
    public static int makeNoramlGrade(int grade) => Math.Min(grade, TopGrade);

    public void OnClick()
    {
        var inventory = UserDataStorage.ItemInventoryInfo.Value;
        // The item may have left the inventory since it was drawn; then the click does nothing.
        if (inventory.GetInvenItemClient(m_Int32cacheSerial) is not { } item)
            return;

        inventory.SetFilterItemType(item.itemData, true);
        if (item.itemData.Type == E_ITEM_TYPE.EQUIP)
            UI_ItemInfoPopupBoth.ShowLeft(item.serial, true);
    }

    public void OnChangeEquipSlot() => UpdateView(Character);

    public void OnChangeItemInfo() => UpdateView(Character);

    public void UpdateView(CharacterObjectData? character)
    {
        if (character is not null)
            UpdateView(character.Equipments.GetEquippedItem(m_equipSlotIndex));
    }

    /// <summary>
    /// A missing item becomes a blank record, so that the record overload alone decides what counts
    /// as empty.
    /// </summary>
    public void UpdateView(InvenItemClient? item) => UpdateView(item?.ToInvenItem() ?? new());

    public void UpdateView(InvenItem record)
    {
        // Stored before the check, so that a slot that becomes empty also forgets the item it
        // held.
        m_Int32cacheSerial = record.itemSerial;
        if (InvenItemClient.IsValidSerial(record.itemSerial))
            UpdateViewByItemData((int)record.dwItemIndex, record.nLv, false);
        else
            ShowEmpty(null);
    }

    public void UpdateViewByItemData(int itemIndex, int lv, bool isSelected) => UpdateViewByItemData(ItemDataTable.instance.GetItemFromPool(itemIndex), lv, isSelected);

    public void UpdateViewByItemData(ItemDataBlock.Handle itemData, int lv, bool isSelected)
    {
        // A null handle leaves the last drawing as it is, select sign included.
        if (itemData.IsNull)
            return;
        UpdateViewByItemData(itemData, lv);
        if (m_uiSelectSign.Exists())
            m_uiSelectSign.Enabled = isSelected;
    }

    public void UpdateViewByItemData(ItemDataBlock.Handle itemData, int lv)
    {
        var (grade, isCostume) = (makeNoramlGrade(itemData.grade), itemData.Type == E_ITEM_TYPE.COSTUME);
        SetSprite(m_uiIcon, itemData.IconName, resourcesFirst: true);
        SetSprite(m_uiGradeBack, itemData.SubType == E_ITEM_SUB_TYPE.EQUIP_ETHOS_WEAPON ? ItemDataTable.GetEthosGradeSpriteName() : ItemDataTable.GetGradeSpriteName(grade));
        // Undoes what ShowEmpty turned off when the slot was last empty.
        m_uiIcon.Owner.Active = m_uiGradeBack.Owner.Active = m_slotTypeInfo.Active = true;
        m_uiConvertBack.UpdateView(itemData);
        ShowColor(isCostume ? CostumeColorDataTable.instance.GetCostumeColorData(itemData.Index) : null);
        // A costume has its colour shown in place of a grade, and is done here.
        if (!SetShown(m_uiGrade, !isCostume))
            return;

        (m_uiItemLV.Enabled, m_uiItemLV.Text) = (true, Number(lv));
        SetText(m_uiGrade, ItemDataTable.GetGradeText(grade), ItemDataTable.GetGradeColor(grade, itemData.SubType));
    }

    public void UpdateViewByItemIndex(int itemIndex)
    {
        if (!ItemDataTable.instance.TryGetValue(itemIndex, out var itemData))
            return;
        // A definition is not an owned item with a level, so level 1 is drawn.
        UpdateViewByItemData(itemData, 1);
        SetText(m_uiItemName, itemData.ItemName, ItemDataTable.GetGradeColor(itemData.grade, itemData.SubType));
    }

    /// <summary>The first cell of a list stands for wearing nothing.</summary>
    public void UpdateViewForPictorialBookZeroIndex(bool isWeapon, bool isCostume, bool isWing) =>
        ShowEmpty(isCostume ? "Equip_Face" : isWeapon ? "Equip_IconWeapon" : isWing ? "Equip_Wing" : "Equip_IconTop");

    protected override void WhenEnabled() => (m_uiItemName.Owner.Active, m_Int32cacheSerial) = (true, m_cacheSerial);

    protected override void WhenDisabled() => SetShown(m_uiItemName, false);

    /// <summary>
    /// A null placeholder hides the icon as well; a name keeps it visible with that sprite.
    /// </summary>
    private void ShowEmpty(string? placeholder)
    {
        SetSprite(m_uiIcon, placeholder);
        SetShown(m_uiIcon, placeholder is not null);
        ShowColor(null);
        m_uiItemLV.Enabled = m_slotTypeInfo.Active = m_uiGrade.Owner.Active = m_uiGradeBack.Owner.Active = m_uiConvertBack.Owner.Active = false;
    }

    private void ShowColor(CostumeColorData? costume)
    {
        // Two lookups: the costume's row gives colorIndex, and that finds the colour. If either is
        // missing, both colour widgets are hidden.
        var color = costume is null ? null : CharacterCostumeColorDataTable.instance.GetCharacterCostumeColorData(costume.colorIndex);
        if (SetShown(m_ColorIcon, color is not null))
            m_ColorIcon.Color = color!.IconColor;
        if (SetShown(m_ColorName, color is not null))
            m_ColorName.Text = color!.colorName;
    }
}
