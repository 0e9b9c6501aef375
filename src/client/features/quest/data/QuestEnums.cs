/// <summary>The boards a quest group belongs to.</summary>
public enum QUEST_TYPE
{
    NONE = 0,
    MAIN = 10,
    SUB = 20,
    SUB_EVENT = 21,
    REPEATABLE = 30,
    /// <summary>
    /// Counts as repeatable, yet the group table keeps it in a separate list and does not file it
    /// by map.
    /// </summary>
    REPEATABLE_EVENT = 31,
    DUNGEON = 50,
    INFILTRATION = 60,
    DAILY = 70,
    DAILY_EVENT = 71,
    REPEATABLE_SCROLL = 80,
    /// <summary>
    /// Remembered as done once, unlike REPEATABLE_SCROLL.
    /// </summary>
    REPEATABLE_FORCE_COMPLETE_SCROLL = 81,
    AWAKEN = 90,
}

/// <summary>What a quest step asks for.</summary>
public enum QUEST_TARGET
{
    NONE = 0,
    KILL = 10,
    KILL_BOSS = 11,
    KILL_ZONE = 12,
    KILL_AREA = 13,
    KILL_MAP = 14,
    KILL_PLAYER = 15,
    DAMAGE_MOB = 16,
    KILL_MAP_FOR_CLIENT = 17,
    GET_COIN = 20,
    GET_EXP = 21,
    GET_ITEM = 22,
    GET_HARVEST = 23,
    GET_LEVEL = 24,
    USE = 30,
    NPC_QUEST_ANSWER = 31,
    MOVE_POS = 40,
    MOVE_ZONE = 41,
    MOVE_AREA = 42,
    MOVE_MAP = 43,
    MOVE_NPC = 44,
    UI_LOBBY = 50,
    UI_ADVENTURE = 51,
    /// <summary>
    /// A group whose current step has this target is ready to be handed in.
    /// </summary>
    UI_COMPLETE_BTN = 52,
    UI_EVENT = 53,
    START_INFILTRATE = 60,
    START_DAYOFWEEK = 63,
    START_ARENA_PVP = 64,
    CLEAR_DUNGEON = 70,
    CLEAR_QUESTGROUP = 71,
    CLEAR_QUESTGROUPTYPE = 72,
    CLEAR_DAYOFWEEK = 73,
    CLEAR_ARENA_PVP = 74,
    START_ELITE_DUNGEON = 75,
    CLEAR_ELITE_DUNGEON = 76,
    /// <summary>
    /// SC_QuestHint tests ESCORT to ESCORT_END as a range, and ESCORT_EVENT by itself, to decide
    /// whether an actor id follows on the wire. Renumbering these would change which bytes are
    /// read.
    /// </summary>
    ESCORT = 80,
    ESCORT_START = 81,
    ESCORT_MOVE = 82,
    ESCORT_END = 83,
    ESCORT_EVENT = 85,
    CLEAR_ARENA_COLOSSEUM = 86,
    GET_ARENA_COIN = 87,
    CLEAR_TOWER = 88,
    BATTLE_FIELD_RECEIVE_MOB_REWARD = 89,
    BATTLE_FIELD_RECEIVE_BOSS_REWARD = 90,
}

/// <summary>Why a quest ended without success.</summary>
public enum QUEST_CANCEL_REASON
{
    NONE = 0,
    USER_REQUEST = 1,
    TIME_EXPIRED = 2,
    INFILTRATOR_DIE = 3,
    DAILY_RESET = 4,
    RESTART = 5,
    FREE_INDUN_NO_CANCEL = 6,
    EVENT_CLOSED = 7,
}

/// <summary>Limits of quests.</summary>
public enum E_QUEST
{
    MAX_QUEST_COUNT = 30,
    MAX_QUEST_REWARD_CNT = 5,
}

/// <summary>What a step shows while it progresses.</summary>
public enum QuestProgressEventType
{
    None = 0,
    GetItem = 1,
    PlayAnimation = 2,
    Talk = 3,
    RandomTalk = 4,
}

/// <summary>When an event of a step fires.</summary>
public enum QuestEventTrigger
{
    None = 0,
    /// <summary>
    /// Build stores these events by row offset, so they are read through the handle of their step.
    /// </summary>
    Progress = 1,
    /// <summary>
    /// Build stores these events by zone key, so one lookup finds those of all quests in the zone.
    /// </summary>
    EnterZone = 2,
}

/// <summary>How screens show a quest group.</summary>
public enum QuestState
{
    NotProcess = 0,
    Process = 1,
    Complete = 2,
}
