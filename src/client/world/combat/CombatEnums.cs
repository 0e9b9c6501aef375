/// <summary>The slots of the action pad.</summary>
public enum ActiveSkillTypes
{
    None = 0,
    Attack1 = 1,
    Attack2 = 2,
    Attack3 = 3,
    Attack4 = 4,
    Skill01 = 5,
    Skill02 = 6,
    Skill03 = 7,
    Skill04 = 8,
    Skill05 = 9,
    Skill06 = 10,
    Skill07 = 11,
    Skill08 = 12,
    Skill09 = 13,
    Skill10 = 14,
    Evade = 15,
    Specialize01 = 16,
    Specialize02 = 17,
    Specialize03 = 18,
    SpecializeSiege = 19,
    SpecializeChain01 = 20,
    SpecializeChain02 = 21,
    SpecializeChain03 = 22,
    SpecialSkill1 = 23,
    SpecialSkill2 = 24,
    SkillFury = 25,
    AwakenTransform = 26,
    AwakenTransformAttack = 27,
    Count = 28,
}

/// <summary>What a skill does on a hit.</summary>
public enum E_SKILL_TYPE
{
    NORMAL_ATTACK = 0,
    SKILL_ATTACK = 1,
    HARVEST_ATTACK = 2,
    ADD_STATE = 10,
}

/// <summary>Skills that are used and skills that always work.</summary>
public enum E_SKILL_WORK_TYPE : byte
{
    NONE = 0,
    ACTIVE = 1,
    PASSIVE = 2,
}

/// <summary>The slots whose cooldown the server keeps.</summary>
public enum E_SKILL_SLOT_POS
{
    NONE = 0,
    WEAPON_EVADE = 1,
    WEAPON_ACTIVE = 2,
    CHARACTER_ACTIVE = 3,
    SPECIALIZE_ACTIVE = 7,
    SPECIALIZE_CHAIN = 9,
    SIEGE_SPECIALIZE_ACTIVE = 12,
    SIEGE_SKIRMISH_SPECIALIZE_ACTIVE = 13,
    SUB_WEAPON_ACTIVE = 14,
    COSTUME_WEAPON_ACTIVE = 15,
    AWAKEN_TRANSFORMATION_ACTIVE = 16,
    AWAKEN_TRANSFORMATION_ATTACK_ACTIVE = 17,
    MAX = 18,
}

/// <summary>What a state does to its owner.</summary>
public enum E_STATE_WORK
{
    NONE = 0,
    STATUS_ADD = 1,
    STATUS_MUL = 2,
    INVINCIBLE = 10,
    INVINCIBLE_PK = 11,
    INVINCIBLE_EVENT = 12,
    BATTLE_MODE = 14,
    DAMAGE_REDUCE = 20,
    DAMAGE_REFLECT = 21,
    STATE_IMMUNE = 25,
    DEAD_IMMUNE = 26,
    UNCONTROL_ALL = 30,
    UNCONTROL_ATTACK = 31,
    UNCONTROL_SKILL = 32,
    UNCONTROL_MOVE = 33,
    UNCONTROL_BLIND = 34,
    UNCONTROL_HORROR = 35,
    UNCONTROL_HEAL = 36,
    DOT_DAMAGE = 500,
    DOT_HEAL = 501,
    INSTANT_DAMAGE = 1000,
    INSTANT_HEAL = 1001,
    INSTANT_RESURRECT = 1002,
    INSTANT_DELSTATE = 1003,
    INSTANT_RESET_COOLTIME = 1004,
    INSTANT_ZONE_WAVE = 1005,
    SPECIAL_MOTION = 2000,
    SPECIAL_SKILL = 2001,
    CHANGE_SCALE = 2002,
}

/// <summary>Whether a state helps or harms.</summary>
public enum E_STATE_BUFF_TYPE
{
    NONE = 0,
    GOOD = 1,
    BAD = 2,
}

/// <summary>Whom a skill is aimed at.</summary>
public enum E_TARGETOR
{
    TARGET_NONE = 0,
    TARGET_ALLY = 1,
    TARGET_ENEMY = 2,
    TARGET_PARTY = 3,
}

/// <summary>Where a search for targets starts.</summary>
public enum E_TARGETOR_CENTER
{
    TARGET_CENTER_NONE = 0,
    TARGET_CENTER_USER = 1,
    TARGET_CENTER_ACTIVATOR = 2,
}

/// <summary>How a target's value is compared.</summary>
public enum E_TARGETOR_COMPARE_EXPRESS
{
    NONE = 0,
    GREATER_THAN_OR_EQUAL = 1,
    LESS_THAN_OR_EQUAL = 2,
}

/// <summary>How armour takes a hit.</summary>
public enum ArmorTypes
{
    None = 0,
    Light = 1,
    Heavy = 2,
    Unbeatable = 3,
}

/// <summary>How hard a hit breaks armour.</summary>
public enum AttackTypes
{
    None = 0,
    Normal = 1,
    LightBreak = 2,
    HeavyBreak = 3,
}

/// <summary>How two actors stand to each other.</summary>
public enum RealmRelations
{
    Enemy = 0,
    Friend = 1,
    Natural = 2,
}

/// <summary>Whom an actor may attack and be attacked by; the combined members are the ones in use.</summary>
[Flags]
public enum BattleStateTypes
{
    None = 0,
    AttackUser = 1,
    AttackedByUser = 2,
    AttackUser_Manual = 4,
    AttackedByUser_Manual = 8,
    AttackNonUser = 16,
    AttackedByNonUser = 32,
    Battle = 63,
    Battle_Manual = 62,
    Caution = 61,
    Limited = 42,
    Safety = 53,
}

/// <summary>Who counts as a target.</summary>
public enum DecisionTargetTypes
{
    All = 0,
    Friend = 1,
    Enemy = 2,
    All_WithOut_Me = 3,
    Friend_WithOut_Me = 4,
}
