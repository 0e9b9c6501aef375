/// <summary>Limits of the rankings.</summary>
public enum E_RANK
{
    EXPIRE_DATE = 90,
    MAX_RANK_SIZE = 10000,
    MAX_RANK_PAGE_SIZE = 100,
    RANK_NAME_LEN = 201,
    RANK_TEXT_LEN = 201,
    RANK_ADJUST_TIME_LEN = 101,
    RANK_REWARD_COVERAGE_LEN = 101,
    MAX_REDIS_KEY_LEN = 64,
    MAX_RANK_SCORE_TRANSFER = 500,
    MAX_RANK_STATE_TRANSFER = 50,
}

/// <summary>The rankings; some are for characters, some for guilds, some for an event.</summary>
public enum E_RANK_INDEX
{
    /// <summary>
    /// The order of the numbers matters, because the reward code compares them with limits instead
    /// of listing rankings. The values come in bands: character rankings from 1, weekly ones from
    /// 101, guilds from 1001 and events from 1201. A new ranking has to be numbered inside its own
    /// band to be treated like its neighbours.
    /// </summary>
    NORMAL_NONE = 0,
    SUM_ATK_DEF = 1,
    FIELD_PK_KILL = 2,
    FIELD_PK_DIE = 3,
    ACCUMULATE_HONOR = 4,
    ACCUMULATE_RVR_DONATION = 5,
    ACCUMULATE_RVR_KILL = 6,
    ACCUMULATE_RVR_BATTLE = 7,
    ATTACK_POINT = 8,
    DEFENCE_POINT = 9,
    HEALTH_POINT = 10,
    /// <summary>
    /// RankLook.ScoreOf treats this one apart: its score is written as a time, without the unit
    /// text of the ranking.
    /// </summary>
    ACCUMULATE_PLAY_TIME = 11,
    ACHIEVE_COMPLETE_COUNT = 12,
    MISSION_COMPLETE_COUNT = 13,
    ACCUMULATE_ITEM_GROW_LV = 14,
    ACCUMULATE_RUNE_REINFORCE = 15,
    GUARDIAN_ATK_DEF = 16,
    WARRIOR_ATK_DEF = 17,
    MAGE_ATK_DEF = 18,
    ARCHER_ATK_DEF = 19,
    TITAN_ATK_DEF = 20,
    BLADER_ATK_DEF = 21,
    CHARACTER_LV = 22,
    NORMAL_MAX = 23,
    WEEKLY_NONE = 100,
    WEEKLY_HONOR = 101,
    WEEKLY_RVR_DONATION = 102,
    WEEKLY_RVR_BATTLE = 103,
    WEEKLY_ITEM_GET_COUNT = 104,
    WEEKLY_RUNE_GET_COUNT = 105,
    WEEKLY_REVENGE_SUCCESS_COUNT = 106,
    WEEKLY_QUEST_COMPLETE_COUNT = 107,
    WEEKLY_DUNGEON_CLEAR_COUNT = 108,
    WEEKLY_INFILTRATION_SUCCESS_COUNT = 109,
    WEEKLY_CONFLICT_PK_KILL = 110,
    WEEKLY_BATTLE_FIELD_SCORE = 111,
    WEEKLY_HOLY_WAR_PK_KILL = 112,
    WEEKLY_GENOCIDE_NONE_SCORE = 200,
    WEEKLY_GENOCIDE_01_SCORE = 201,
    /// <summary>
    /// The highest index that RankIndicatorInformation counts by type, itself included.
    /// WEEKLY_HONOR with 101 passes, while GUILD_RANK with 1001 does not, even when its reward
    /// waits.
    /// </summary>
    WEEKLY_GENOCIDE_MAX_SCORE = 202,
    WEEKLY_MAX = 203,
    NORMAL_GUILD_NONE = 1000,
    GUILD_RANK = 1001,
    NORMAL_GUILD_MAX = 1002,
    WEEKLY_GUILD_NONE = 1100,
    WEEKLY_GUILD_HONOR_RANK = 1101,
    WEEKLY_GUILD_DUNGEON_RANK = 1102,
    WEEKLY_GUILD_MAX = 1103,
    /// <summary>
    /// The exclusive limit for the ranking page's indicator: GUILD_RANK with 1001 can still light
    /// it, EVENT_RANK_01 with 1201 cannot.
    /// </summary>
    EVENT_RANK_NONE = 1200,
    EVENT_RANK_01 = 1201,
    EVENT_RANK_02 = 1202,
    EVENT_RANK_03 = 1203,
    EVENT_RANK_04 = 1204,
    EVENT_RANK_05 = 1205,
    EVENT_RANK_06 = 1206,
    EVENT_RANK_07 = 1207,
    EVENT_RANK_08 = 1208,
    EVENT_RANK_09 = 1209,
    EVENT_RANK_10 = 1210,
    EVENT_RANK_11 = 1211,
    EVENT_RANK_12 = 1212,
    EVENT_RANK_13 = 1213,
    EVENT_RANK_14 = 1214,
    EVENT_RANK_15 = 1215,
    EVENT_RANK_16 = 1216,
    EVENT_RANK_17 = 1217,
    EVENT_RANK_18 = 1218,
    EVENT_RANK_19 = 1219,
    EVENT_RANK_20 = 1220,
    EVENT_RANK_21 = 1221,
    EVENT_RANK_22 = 1222,
    EVENT_RANK_23 = 1223,
    EVENT_RANK_24 = 1224,
    EVENT_RANK_25 = 1225,
    EVENT_RANK_26 = 1226,
    EVENT_RANK_27 = 1227,
    EVENT_RANK_28 = 1228,
    EVENT_RANK_29 = 1229,
    EVENT_RANK_30 = 1230,
    EVENT_RANK_31 = 1231,
    EVENT_RANK_32 = 1232,
    EVENT_RANK_33 = 1233,
    EVENT_RANK_34 = 1234,
    EVENT_RANK_35 = 1235,
    EVENT_RANK_36 = 1236,
    EVENT_RANK_37 = 1237,
    EVENT_RANK_38 = 1238,
    EVENT_RANK_39 = 1239,
    EVENT_RANK_40 = 1240,
    EVENT_RANK_41 = 1241,
    EVENT_RANK_42 = 1242,
    EVENT_RANK_43 = 1243,
    EVENT_RANK_44 = 1244,
    EVENT_RANK_45 = 1245,
    EVENT_RANK_46 = 1246,
    EVENT_RANK_47 = 1247,
    EVENT_RANK_48 = 1248,
    EVENT_RANK_49 = 1249,
    EVENT_RANK_50 = 1250,
    EVENT_RANK_51 = 1251,
    EVENT_RANK_52 = 1252,
    EVENT_RANK_53 = 1253,
    EVENT_RANK_54 = 1254,
    EVENT_RANK_55 = 1255,
    EVENT_RANK_56 = 1256,
    EVENT_RANK_57 = 1257,
    EVENT_RANK_58 = 1258,
    EVENT_RANK_59 = 1259,
    EVENT_RANK_60 = 1260,
    EVENT_RANK_MAX = 1261,
    /// <summary>
    /// Not a ranking but a request for several at once. Send_CS_RankReward compares with it to
    /// decide whether to gather the waiting rankings, and the value lies above every band.
    /// </summary>
    TOTAL = 10000,
}

/// <summary>Whose scores a board lists together.</summary>
public enum E_RANK_TOTAL_TYPE : byte
{
    /// <summary>
    /// The value of a field that was never set, so a request needs its view filled in explicitly.
    /// </summary>
    NONE = 0,
    REALM = 1,
    INTEGRATED = 2,
    TOP1 = 3,
    MAX = 4,
}

/// <summary>Whether a period is being settled.</summary>
public enum E_RANK_ADJUST_STATE : byte
{
    /// <summary>
    /// Being zero, this is also what an adjustState that was never filled in reads as.
    /// </summary>
    END = 0,
    ING = 1,
}

/// <summary>The span of a ranking.</summary>
public enum E_RANK_PERIOD : byte
{
    NONE = 0,
    NORMAL = 1,
    WEEKLY = 2,
    EVENT = 3,
    /// <summary>
    /// One past the last real span, so the spans are the values 1 to 3.
    /// </summary>
    MAX = 4,
}

/// <summary>Which score is the better one.</summary>
public enum E_RANK_ORDER : byte
{
    ORDER_ASCEND = 0,
    ORDER_DESCEND = 1,
}

/// <summary>Whether a ranking gives rewards.</summary>
public enum E_RANK_REWARD_ACTIVE : byte
{
    NONE = 0,
    ACTIVER = 1,
}

/// <summary>Whether rewards go by place or by share.</summary>
public enum E_RANK_REWARD_TYPE : byte
{
    /// <summary>
    /// The values start at 1, so a field left at zero matches neither kind.
    /// </summary>
    ABSOLUTE_VALUE = 1,
    PERCENT_VALUE = 2,
}

/// <summary>Whether rewards are shown.</summary>
public enum E_RANK_REWARD_SHOW : byte
{
    NONE = 0,
    SHOW = 1,
}
