/// <summary>The attributes of items and monsters.</summary>
public enum E_ATTRIBUTE_OPTION_TYPE : byte
{
    NONE = 0,
    BEAST = 1,
    DEVIL = 2,
    SPIRIT = 3,
    DRAGON = 4,
    MAX = 5,
}

/// <summary>The ways to improve an item; also the tabs of that window.</summary>
public enum ItemGrowTypes
{
    None = -1,
    ItemLevelup = 0,
    ItemUpgrade = 1,
    ItemCompose = 2,
    ItemOverLevel = 3,
    ItemStrong = 4,
    ItemSuccession = 5,
    SoulStone_Equip = 6,
    SoulStone_Levelup = 7,
    SoulStone_Upgrade = 8,
    SoulStone_Craft = 9,
    ItemDecomposition = 10,
    itemPolishing = 11,
    ItemOptionTransfer = 12,
    ItemAttribute = 13,
    ItemOptionChange = 14,
    EthosWeaponEquip = 15,
    SoulItemStrong = 16,
    PetLevelup = 17,
    PetEquipLevelup = 18,
    PetEquipUpgrade = 19,
    length = 20,
}
