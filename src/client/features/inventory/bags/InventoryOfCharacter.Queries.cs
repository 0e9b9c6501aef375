// What quests, crafting and the automatic sale ask of the item bag.
public sealed partial class InventoryOfCharacter
{
    /// <param name="equipSubType">NONE for any.</param>
    public bool HasEquip(E_ITEM_SUB_TYPE equipSubType, int minGrade, int minLevel) => this[Bag.item].Items.Any(item =>
        item.itemData.Type == E_ITEM_TYPE.EQUIP && item.grade >= minGrade && item.level >= minLevel
        && (equipSubType == E_ITEM_SUB_TYPE.NONE || item.itemData.SubType == equipSubType));

    /// <summary>The serials that an automatic sale takes. It spares whatever the player wears, has locked or has improved.</summary>
    /// <param name="sortBitFlag">A bit for each <see cref="ItemPartTypes"/>; essences go by <paramref name="isSelectEssence"/> instead.</param>
    /// <param name="gradeBitFlag">Bit 0 is grade 1.</param>
    public List<int> GetSellItemSerialsItem(int sortBitFlag, int gradeBitFlag, bool isSelectEssence)
    {
        return
        [
            .. from item in this[Bag.item].Items
               where HasBit(gradeBitFlag, item.grade - 1)
               where item.itemData.Type == E_ITEM_TYPE.ESSENCE ? isSelectEssence : HasBit(sortBitFlag, (int)item.sort_type)
               where item is { isLock: false, level: <= 1, enchant_level: 0, SoulStoneOwner: null } && IsSpendable(item)
               where item.itemData is { price: > 0, SubType: not E_ITEM_SUB_TYPE.EQUIP_ETHOS_WEAPON }
               select item.serial,
        ];

        static bool HasBit(int flags, int bit) => bit >= 0 && (flags & 1 << bit) != 0;
    }

    /// <summary>The copies of an item that a craft can convert.</summary>
    public List<InvenItemClient> GetConvertItems(uint itemIndex, int craftIndex, E_ATTRIBUTE_OPTION_TYPE craftAttribute) =>
        CraftDataTable.instance.GetItemFromPool(craftIndex) is not { } craft ? [] :
        [
            .. this[Bag.item].Items.Where(item => item.index == itemIndex && item.nEpochTimeExpire <= 0
                && item.level >= craft.LevelMin && item.level < craft.LevenMax && item.AttributeOptionType == craftAttribute && IsSpendable(item)),
        ];

    /// <summary>The server takes nothing that is worn, stands in a preset, holds soul stones or sits in an ethos weapon.</summary>
    private static bool IsSpendable(InvenItemClient item) =>
        item is { EquippedSoulStoneCount: 0, IsEquippedMainEthosWeapon: false }
        && CharacterManager.instance.GetSelectedCharacterObjectData()?.Equipments.IsEquipped(item) != true && !PresetHandler.IsEquipedInPresets(item);
}
