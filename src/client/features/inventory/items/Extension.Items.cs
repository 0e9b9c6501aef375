namespace Brask;

public static partial class Extension
{
    /// <summary>The costume slot that covers an equipment slot; MAX for none.</summary>
    public static E_CHARACTER_COSTUME_SLOT ToEquipCostumeSlotType(this E_CHARACTER_EQUIP_SLOT slot) => slot switch
    {
        >= E_CHARACTER_EQUIP_SLOT.WEAPON and <= E_CHARACTER_EQUIP_SLOT.HEAD => (E_CHARACTER_COSTUME_SLOT)slot,
        E_CHARACTER_EQUIP_SLOT.WING => E_CHARACTER_COSTUME_SLOT.WING,
        _ => E_CHARACTER_COSTUME_SLOT.MAX,
    };

    /// <summary>Runes and costumes have bags of their own, which this does not tell.</summary>
    public static InventoryOfCharacter.Bag GetBagTypeFromItemType(this E_ITEM_TYPE type) => type switch
    {
        >= E_ITEM_TYPE.PET_MATERIAL and <= E_ITEM_TYPE.PET_ESSENCE => InventoryOfCharacter.Bag.pet,
        E_ITEM_TYPE.MOONSTONE => InventoryOfCharacter.Bag.Moonstone,
        >= E_ITEM_TYPE.SOUL_ITEM_MATERIAL and <= E_ITEM_TYPE.SOUL_ITEM_USE => InventoryOfCharacter.Bag.soulitem,
        _ => InventoryOfCharacter.Bag.item,
    };
}
