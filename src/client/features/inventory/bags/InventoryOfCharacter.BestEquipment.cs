using EquipSlot = E_CHARACTER_EQUIP_SLOT;

// The best piece for each slot, judged by the totals that the whole character would have with it.
public sealed partial class InventoryOfCharacter
{
    /// <summary>By slot. All are null when the character wears the best already.</summary>
    public InvenItemClient?[] GetBestItemDataSet()
    {
        var best = new InvenItemClient?[(int)EquipSlot.MAX];
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return best;

        var (worn, status, scores) = (character.Equipments.Items, new StatusCollection(), new int[best.Length]);
        foreach (var item in this[Bag.item].Items.Where(item => IsCandidate(item, character)))
            Offer(item, [.. ItemDataTable.SubTypeToCharacterEquipSlots(item.itemData.SubType)!.Where(slot => !IsContentLockedSlot(slot))]);

        var serials = System.Array.ConvertAll(best, item => item?.serial ?? InvenItemClient.Invalid_Serial);
        return CheckMatchedBestEquipReqAndEquip(serials, worn.equiped_serials) ? new InvenItemClient?[best.Length] : best;

        // An item that loses its slot to a better one tries the slots after it.
        void Offer(InvenItemClient item, ReadOnlySpan<EquipSlot> slots)
        {
            for (var i = 0; i < slots.Length; i++)
            {
                var (slot, score) = ((int)slots[i], CalcScore(slots[i], item, worn, status, character));
                if (best[slot] is not null && (score < scores[slot] || score == scores[slot] && worn[slot] != item))
                    continue;

                if (best[slot] is { } displaced)
                    Offer(displaced, slots[(i + 1)..]);
                (best[slot], scores[slot]) = (item, score);
                return;
            }
        }
    }

    /// <summary>The total attack or defence, whichever the item is made for, with the item in that slot.</summary>
    public int CalcScore(EquipSlot slot, InvenItemClient item, Equipment_Item equipmentItems, StatusCollection status, CharacterObjectData charObjData)
    {
        charObjData.CalcStatusWearing(equipmentItems, (int)slot, item, status);
        return ItemDataTable.IsEquipmentUsingAttackScore(item) ? status.GetTotalAttack(charObjData.GetCurrentSkillLevelDatas()) : status.GetTotalDefence();
    }

    public bool IsContentLockedSlot(EquipSlot slot) => ItemDataTable.GetContentLimitTypeOfCharacterEquipSlot(slot) is not E_CONTENT_TYPE.NONE and var content
        && UserDataStorage.ContentLimitInfo.Value.IsContentLock(content, 0, 0);

    public bool CheckMatchedBestEquipReqAndEquip(int[] bestItemSerialList, int[] equipped) =>
        bestItemSerialList.Zip(equipped).All(slot => slot.First == InvenItemClient.Invalid_Serial || slot.First == slot.Second);

    /// <summary>One item above the character's level would make the server refuse the whole set, unless it is worn: an upgrade may outgrow its wearer.</summary>
    public static bool IsCandidate(InvenItemClient item, CharacterObjectData character) =>
        ItemDataTable.SubTypeToCharacterEquipSlots(item.itemData.SubType) is not null && !item.IsEquippedMainEthosWeapon
        && (item.itemData.limitLv <= character.Level || character.Equipments.Items.IsEquipped(item))
        && (item.itemData.refUsingCharacterClassIndex == 0 || UtilCode.IsContainCharIndexInLineUp(character.ID, item.itemData.refUsingCharacterClassIndex));
}
