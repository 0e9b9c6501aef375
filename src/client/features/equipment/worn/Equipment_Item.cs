/// <summary>Weapons, armour, accessories and wings.</summary>
public sealed class Equipment_Item(InvenItemClientContainer? bag) : Equipment_Base<E_CHARACTER_EQUIP_SLOT>(E_CHARACTER_EQUIP_SLOT.MAX, bag)
{
    public bool IsHeadVisible { get; set; }
    public bool IsWingVisible { get; set; }

    public bool TryGetEquippedSlot(InvenItemClient? item, out E_CHARACTER_EQUIP_SLOT slot)
    {
        // A null item becomes serial 0, which SlotOf never finds, so it does not match an empty
        // slot.
        var found = SlotOf(item?.serial ?? 0);
        slot = found >= 0 ? (E_CHARACTER_EQUIP_SLOT)found : E_CHARACTER_EQUIP_SLOT.MAX;
        return found >= 0;
    }

    public bool IsEquippedSlot(E_CHARACTER_EQUIP_SLOT slot) => HasSlot((int)slot) && equiped_serials[(int)slot] != 0;

    /// <summary>
    /// Not the plain opposite of IsEquippedSlot: for a slot out of range, such as MAX, both are
    /// false.
    /// </summary>
    public bool IsValidEmptySlot(E_CHARACTER_EQUIP_SLOT slot) => HasSlot((int)slot) && equiped_serials[(int)slot] == 0;

    public void Update(EquipPreset preset)
    {
        (IsHeadVisible, IsWingVisible) = (preset.isVisibleHead, preset.isVisibleWing);
        // Replaces the serials only; a preset without an array counts as one with no serials.
        SetSerials(preset.snArr);
    }

    /// <summary>
    /// The serials are spread into a new array, so equipping something later does not alter the
    /// preset.
    /// </summary>
    public EquipPreset CreateEquipPreset() => new() { snArr = [.. equiped_serials], isVisibleHead = IsHeadVisible, isVisibleWing = IsWingVisible };

    /// <summary>MAX when there is none.</summary>
    public E_CHARACTER_EQUIP_SLOT FindTargetEquipSlot(E_ITEM_SUB_TYPE subType)
    {
        FindTargetEquipSlot(subType, out var slot, out _);
        return slot;
    }

    /// <summary>The first unlocked slot that is empty, or else the first unlocked one.</summary>
    /// <param name="firstLimitedContentType">What locks the first locked slot, so that its guide can be shown.</param>
    public bool FindTargetEquipSlot(E_ITEM_SUB_TYPE subType, out E_CHARACTER_EQUIP_SLOT targetSlot, out E_CONTENT_TYPE firstLimitedContentType)
    {
        (targetSlot, firstLimitedContentType) = (E_CHARACTER_EQUIP_SLOT.MAX, E_CONTENT_TYPE.NONE);
        // With slots A worn, B empty and C empty, all unlocked, A is taken first, B replaces it
        // because it is empty, and C changes nothing. A subtype without slots skips the loop and
        // the result is false.
        foreach (var slot in ItemDataTable.SubTypeToCharacterEquipSlots(subType) ?? [])
        {
            var content = ItemDataTable.GetContentLimitTypeOfCharacterEquipSlot(slot);
            // A locked slot never becomes the target; only the first lock met is remembered.
            if (content != E_CONTENT_TYPE.NONE && UserDataStorage.ContentLimitInfo.Value.IsContentLock(content, 0, 0))
                firstLimitedContentType = firstLimitedContentType == E_CONTENT_TYPE.NONE ? content : firstLimitedContentType;
            else if (targetSlot == E_CHARACTER_EQUIP_SLOT.MAX || (IsValidEmptySlot(slot) && !IsValidEmptySlot(targetSlot)))
                targetSlot = slot;
        }
        // The limiting content may be set even when this is true, if some slots are locked and
        // another is free to use.
        return targetSlot != E_CHARACTER_EQUIP_SLOT.MAX;
    }
}
