/// <summary>The slots of a pet's equipment.</summary>
public enum E_PET_EQUIP_SLOT
{
    WEAPON = 0,
    TOP = 1,
    SHOES = 2,
    ACC_NECK = 3,
    HEAD = 4,
    MAX = 5,
}

/// <summary>The pets that walk with a character.</summary>
public enum E_CHARACTER_PET_SLOT
{
    PET_01 = 0,
    MAX = 1,
}

/// <summary>The stages of a pet set's effect.</summary>
public enum PetSetType
{
    PET_SET_1 = 1,
    PET_SET_2 = 2,
    PET_SET_3 = 3,
    PET_SET_4 = 4,
    PET_SET_MAX = 4,
}

/// <summary>The tabs of the pet screen.</summary>
public enum ePetTab
{
    eInventory = 0,
    eEquipment = 1,
    eMaterial = 2,
}

/// <summary>What the pet screen is used for: keeping pets, one of the ways to grow one, or growing what they wear.</summary>
public enum ePetPage
{
    eNone = -1,
    ePetInventory = 0,
    ePetLevelUp = 1,
    ePetUpgrade = 2,
    ePetBreak = 3,
    ePetEquipDevelopment = 4,
    eMax = 5,
}
