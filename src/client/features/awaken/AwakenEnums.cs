/// <summary>The slots of soul spheres.</summary>
public enum E_CHARACTER_SOUL_SPHERE_SLOT
{
    WEAPON = 0,
    TOP = 1,
    MAX = 2,
}

/// <summary>The slots of soul items.</summary>
public enum E_CHARACTER_SOUL_ITEM_SLOT
{
    WEAPON = 0,
    TOP = 1,
    MAX = 2,
}

/// <summary>The place of a specialisation in its line.</summary>
public enum E_SPECIALIZE_SEQ { }

/// <summary>The skills a specialisation can change.</summary>
public enum SpecializeActiveType
{
    None = 0,
    ActiveSkill = 1,
    PassiveSkill = 2,
    ChainSkill = 3,
    Max = 4,
}

/// <summary>The two sides of the specialisation tree.</summary>
public enum SpecializeCategory
{
    None = 0,
    Attack = 1,
    Defence = 2,
}
