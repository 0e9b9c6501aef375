/// <summary>The places of a stat list on the wire.</summary>
public enum E_STATUS
{
    NONE = 0,
    ATK = 1,
    ATK_RATE = 2,
    END = 89,
}

/// <summary>The classes a character starts as.</summary>
public enum E_CHARACTER_INDEX
{
    NONE = 0,
    WARRIOR = 1000110,
    ARCHER = 1000002,
    MAGE = 1000003,
    GUARDIAN = 1000004,
    TITAN = 1000005,
    BLADER = 1000006,
}

/// <summary>The slots of equipment.</summary>
public enum E_CHARACTER_EQUIP_SLOT
{
    WEAPON = 0,
    TOP = 1,
    BOTTOMS = 2,
    GLOVES = 3,
    SHOES = 4,
    ACC_NECK = 5,
    ACC_RING = 6,
    HEAD = 7,
    WING = 8,
    SUBWEAPON = 9,
    ACC_EARRING = 10,
    ACC_BRACELET = 11,
    ACC_EARRING2 = 12,
    ACC_BRACELET2 = 13,
    MAX = 14,
}

/// <summary>The slots of costumes.</summary>
public enum E_CHARACTER_COSTUME_SLOT
{
    WEAPON = 0,
    TOP = 1,
    BOTTOMS = 2,
    GLOVES = 3,
    SHOES = 4,
    ACC_NECK = 5,
    ACC_RING = 6,
    HEAD = 7,
    FACE = 8,
    WING = 9,
    MAX = 10,
}

/// <summary>The presets of equipment and skills.</summary>
public enum E_CHARACTER_PRESET_TYPE : byte
{
    A_TYPE = 0,
    B_TYPE = 1,
    C_TYPE = 2,
    D_TYPE = 3,
    E_TYPE = 4,
    MAX = 5,
}

/// <summary>What can be chosen about a character's looks.</summary>
public enum E_CHARACTER_FORM
{
    FACE = 0,
    HAIR = 1,
    HAIR_COLOR = 2,
    SKIN_COLOR = 3,
    EYE_COLOR = 4,
    MAX = 5,
}

/// <summary>The base classes as tabs.</summary>
public enum JobTypes
{
    None = -1,
    Warrior = 0,
    Archor = 1,
    Mage = 2,
    Gudian = 3,
    Titan = 4,
    Blader = 5,
}

/// <summary>How often a class has awakened.</summary>
public enum AwakenGrade
{
    InvalidGrade = -1,
    Grade_0 = 0,
    Grade_1 = 1,
    Grade_2 = 2,
    Grade_3 = 3,
    Max = 4,
}
