/// <summary>What a row of the monster table stands for.</summary>
public enum E_MOB_TYPE
{
    NONE = 0,
    MONSTER = 101,
    BOSS = 102,
    FIELD_BOSS = 103,
    REALM_MONSTER_TARSK = 104,
    REALM_MONSTER_HOLLIN = 105,
    MATERIAL = 201,
    MAP_NPC = 202,
    STATIC_OBJECT = 203,
    USER_APPEARANCE_NORMAL = 301,
    USER_APPEARANCE_ELITE = 302,
    NPC_WALK = 401,
    NPC_RUN = 402,
}

/// <summary>The phases of an awakened character's transformation.</summary>
public enum E_AWAKEN_TRANSFORMATION_STATE
{
    NONE = 0,
    ON_WAITING_USE_SKILL = 1,
    ON_CHANGING = 2,
    ON_TRANSFORMED = 3,
    ON_BURNING = 4,
    MAX = 5,
}

/// <summary>Taking off and landing.</summary>
public enum CharacterWingStateType
{
    NONE = 0,
    UP = 1,
    DOWN = 2,
}

/// <summary>Regions whose borders are reported.</summary>
public enum E_REGION_TYPE
{
    NONE = 0,
    AREA = 1,
    ZONE = 2,
    MAP = 3,
    EVENT_AREA = 1000,
}

/// <summary>Crossing a region's border.</summary>
public enum E_REGION_ACTION
{
    NONE = 0,
    ENTER = 1,
    EXIT = 2,
}

/// <summary>Whether players may fight in an area.</summary>
public enum E_REGION_STATE
{
    BATTLE = 0,
    CAUTION = 1,
    SANCTUARY = 2,
}

/// <summary>An event of a buff, as the server reports it.</summary>
[TravelsAsByte]
public enum StateActionEvent { }

/// <summary>Which reward a killed monster gave.</summary>
[TravelsAsByte]
public enum KillMobRewardType
{
    NORMAL = 0,
    BOSS_DAILY = 1,
}

/// <summary>What a revival is paid with.</summary>
public enum ResurrectCostType : byte
{
    CASH = 0,
    ITEM = 1,
    SIEGEWAR_TICKET = 2,
    NONE = 3,
    STATE = 4,
}

/// <summary>Where a character stands up again.</summary>
public enum ResurrectPos : byte
{
    CURR_POS = 0,
    CAMP = 1,
    NEAREST_REVIVE_POS = 2,
    GROUP_BY_CONFLICT_RULE = 3,
    OWNER_POS = 4,
    DEATH_MATCH_POS = 5,
}

/// <summary>What a character object is for; decides how it is built.</summary>
public enum CharacterTypes
{
    Player = 0,
    NetPlayer = 1,
    Preview = 2,
    ArenaEnemyBot = 3,
    SkillPreview = 4,
    SkillAnimationView = 5,
    FieldPreview = 6,
    UserBotNormal = 7,
    UserBotElite = 8,
    AwakenSkillAnimationView = 9,
}

/// <summary>The kinds of living objects.</summary>
public enum LivingObjectTypes
{
    None = 0,
    Character = 1,
    Monster = 2,
    NPC = 3,
    Harvest = 4,
    Bot = 5,
    ControllableObject = 6,
    Pet = 7,
}

/// <summary>Whether a player is behind an actor.</summary>
[Flags]
public enum UserTypes
{
    None = 0,
    User = 1,
    NonUser = 2,
    All = -1,
}

/// <summary>What an actor is doing. Shared by players and monsters.</summary>
public enum AIStateTypes
{
    None = 0,
    Idle = 1,
    IdleDelay = 2,
    IdleMove = 3,
    Walk = 4,
    Move = 5,
    Dash = 6,
    Chase = 7,
    GoToSpawnPos = 8,
    Attack = 9,
    Attack2 = 10,
    Attack3 = 11,
    Attack4 = 12,
    Skill01 = 13,
    Skill02 = 14,
    Skill03 = 15,
    Skill04 = 16,
    Skill05 = 17,
    Skill06 = 18,
    Skill07 = 19,
    Skill08 = 20,
    Skill09 = 21,
    Skill10 = 22,
    SpecialSkill01 = 23,
    SpecialSkill02 = 24,
    IntroSkill = 25,
    Evade = 26,
    Specialize01 = 27,
    Specialize02 = 28,
    Specialize03 = 29,
    SpecializeSiege = 30,
    SpecializeChain01 = 31,
    SpecializeChain02 = 32,
    SpecializeChain03 = 33,
    Block = 34,
    Parry = 35,
    StandIdle = 36,
    Inactive = 37,
    Happy = 38,
    Boring = 39,
    Sad = 40,
    Hitten = 41,
    KnockBack = 42,
    KnockDown = 43,
    Stun = 44,
    Airborne = 45,
    Die = 46,
    Ending = 47,
    FieldEnding = 48,
    Respawn = 49,
    BossShowUp = 50,
    MoveWisp = 51,
    MovieSceneWait = 52,
    EmotionRandom01 = 53,
    EmotionTop01 = 54,
    EmotionMiddle01 = 55,
    EmotionMiddle02 = 56,
    EmotionBottom01 = 57,
    Returning = 58,
    FindItem = 59,
    Fury = 60,
    FindItemLoop = 61,
    SkillFury = 62,
    WingFly = 63,
    ControllableObjectBoarding = 64,
    SiegeLoop = 65,
    Activation = 66,
    MoveBack = 67,
    TurnLeft = 68,
    TurnRight = 69,
    AwakenTransform = 70,
    AwakenTransformAttack = 71,
    Count = 72,
}

/// <summary>The states of the animation; the member's name is the state's name in the asset.</summary>
public enum AnimState
{
    None = 0,
    Idle = 1,
    Walk = 2,
    Run = 3,
    Move = 4,
    Dash = 5,
    Attack = 6,
    Attack2 = 7,
    Attack3 = 8,
    Attack4 = 9,
    Skill01 = 10,
    Skill02 = 11,
    Skill03 = 12,
    Skill04 = 13,
    Skill05 = 14,
    Skill06 = 15,
    Skill07 = 16,
    Skill08 = 17,
    Skill09 = 18,
    Skill10 = 19,
    SpecialSkill01 = 20,
    SpecialSkill02 = 21,
    IntroSkill = 22,
    Evade = 23,
    Specialize01 = 24,
    Specialize02 = 25,
    Block = 26,
    Parry = 27,
    ToStandIdle = 28,
    StandIdle = 29,
    Happy = 30,
    Boring = 31,
    Sad = 32,
    Hitten = 33,
    KnockBack = 34,
    KnockDown = 35,
    Stun = 36,
    Airborne = 37,
    Die = 38,
    DieDirect = 39,
    Ending = 40,
    FieldEnding = 41,
    BossShowUp = 42,
    ExitBossShowUp = 43,
    EmotionRandom01 = 44,
    EmotionTop01 = 45,
    EmotionMiddle01 = 46,
    EmotionMiddle02 = 47,
    EmotionBottom01 = 48,
    EmotionSelect01 = 49,
    EmotionSelect02 = 50,
    Returning = 51,
    FindItem = 52,
    ToSprint = 53,
    Sprint = 54,
    AirborneUp = 55,
    AirborneDown = 56,
    AirborneBounce = 57,
    Raise = 58,
    Fury = 59,
    FindItemLoop = 60,
    SkillFury = 61,
    MovieScene = 62,
    WingFly = 63,
    WingFlyEnd = 64,
    WingFlySecond = 65,
    WingFlyLoop = 66,
    Activation = 67,
    Controlling = 68,
    MoveBack = 69,
    TurnLeft = 70,
    TurnRight = 71,
    SiegeLoop = 72,
    SpecializeChain01 = 73,
    SpecializeChain02 = 74,
    SpecializeChain03 = 75,
    AwakenTransform = 76,
    AwakenTransformAttack = 77,
    Count = 78,
}
