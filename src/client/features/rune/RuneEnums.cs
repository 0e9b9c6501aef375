/// <summary>What a full set of runes gives.</summary>
public enum E_RUNE_SET_TYPE
{
    NONE = 0,
    STAT_CHANGE = 1,
    BUFF_APPLY = 2,
}

/// <summary>The runes a slot takes.</summary>
public enum RuneSlotType
{
    NONE = 0,
    ATTACK = 1,
    BUFF = 2,
    DEFENCE = 3,
    SHARED = 4,
}
