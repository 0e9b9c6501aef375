/// <summary>What the figure of the collection book may wear: items of the table, by slot.</summary>
public sealed class WikiModelEquipInfo
{
    /// <summary>
    /// ClearDefenceSet empties these slots and no others, so a weapon stays in hand when a set of
    /// armour is changed.
    /// </summary>
    private static readonly E_CHARACTER_EQUIP_SLOT[] DefenceSlots =
        [E_CHARACTER_EQUIP_SLOT.TOP, E_CHARACTER_EQUIP_SLOT.BOTTOMS, E_CHARACTER_EQUIP_SLOT.GLOVES, E_CHARACTER_EQUIP_SLOT.SHOES, E_CHARACTER_EQUIP_SLOT.HEAD];

    /// <summary>The default outfit of a class.</summary>
    public WikiModelEquipInfo(CharacterDataRecord record)
    {
        // Both item arrays exist before this body runs, so a class without a preview row ends with
        // empty slots instead of null arrays.
        if (CharacterPreviewDataTable.instance.GetItem(record.RefPreviewIndex) is not { } outfit)
            return;

        // The order of the list is free, because SetEquipItem finds the slot from each item's own
        // subtype. An item that gives an empty handle is skipped, and costumes and forms keep
        // their defaults.
        foreach (var item in (ReadOnlySpan<int>)[outfit.weaponIndex, outfit.upperIndex, outfit.lowerIndex, outfit.gloveIndex, outfit.shoeIndex, outfit.helmetIndex])
            SetEquipItem(ItemDataTable.instance.GetItemFromPool(item));
    }

    /// <summary>What a character wears.</summary>
    public WikiModelEquipInfo(CharacterObjectData character)
    {
        // Only this constructor fills the forms; the default outfit leaves them all at 0.
        character.FillFormInfoToArray(m_form);
        // The bounds come from the arrays here, so the character's lists must be at least as long.
        // The handles go into arrays of this object's own, and a later change to the outfit
        // replaces nothing in the character's equipment.
        for (var slot = 0; slot < m_previewItemInfo.Length; slot++)
            m_previewItemInfo[slot] = character.Equipments.Items[slot]?.itemData ?? default;
        for (var slot = 0; slot < m_previewCostumeInfo.Length; slot++)
            m_previewCostumeInfo[slot] = character.Equipments.Costumes[slot]?.itemData ?? default;
    }

    /// <summary>By <see cref="E_CHARACTER_EQUIP_SLOT"/>; an empty handle is an empty slot.</summary>
    public ItemDataBlock.Handle[] m_previewItemInfo { get; } = new ItemDataBlock.Handle[(int)E_CHARACTER_EQUIP_SLOT.MAX];

    /// <summary>By <see cref="E_CHARACTER_COSTUME_SLOT"/>.</summary>
    public ItemDataBlock.Handle[] m_previewCostumeInfo { get; } = new ItemDataBlock.Handle[(int)E_CHARACTER_COSTUME_SLOT.MAX];

    /// <summary>
    /// By E_CHARACTER_FORM.
    /// </summary>
    public ushort[] m_form { get; } = new ushort[(int)E_CHARACTER_FORM.MAX];

    /// <summary>Only an item that has one slot of its own finds it.</summary>
    public void SetEquipItem(ItemDataBlock.Handle itemData)
    {
        // The list pattern matches exactly one slot: a subtype that maps to two, or to none,
        // changes nothing. The handle is tested first because its subtype is read next.
        if (itemData.IsNotNull && ItemDataTable.SubTypeToCharacterEquipSlots(itemData.SubType) is [var slot])
            m_previewItemInfo[(int)slot] = itemData;
    }

    /// <summary>
    /// The item serves twice, to find the slot and to fill it.
    /// </summary>
    public void SetEquipCostume(ItemDataBlock.Handle itemData) => SetCostume(itemData, itemData);

    /// <summary>
    /// The item only names the slot. Whatever is worn there comes off, even if it is another item
    /// of the same slot.
    /// </summary>
    public void UnEquipCostume(ItemDataBlock.Handle itemData) => SetCostume(itemData, default);

    public void ClearDefenceSet()
    {
        foreach (var slot in DefenceSlots)
            m_previewItemInfo[(int)slot] = default;
    }

    public void ClearCostumeSet() => m_previewCostumeInfo.AsSpan().Clear();

    private void SetCostume(ItemDataBlock.Handle itemData, ItemDataBlock.Handle worn)
    {
        // MAX stands for no costume slot, and as the length of the array it would also be one past
        // its end.
        if (itemData.IsNotNull && ItemDataTable.SubTypeToCostumeSlotIndex(itemData.SubType) is < E_CHARACTER_COSTUME_SLOT.MAX and var slot)
            m_previewCostumeInfo[(int)slot] = worn;
    }
}
