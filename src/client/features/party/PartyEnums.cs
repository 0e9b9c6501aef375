/// <summary>What a party was formed for.</summary>
public enum PartyType
{
    /// <summary>
    /// The values are explicit and far apart, so they suit comparison and lookup by key but not
    /// indexing an array.
    /// </summary>
    NONE = 0,
    DUNGEON_PARTY = 1001001,
    QUEST_PARTY = 1001101,
    CONFLICT_PARTY_LIST = 1002000,
    CONFLICT_EVENT_PARTY = 1002001,
    ARENA_COLOSSEUM_PARTY = 1003001,
    FIELD_BOSS_PARTY = 1004001,
    RAID_PARTY = 1005001,
    GUILD_WAR_PARTY = 1006001,
    TOWER_PARTY = 1007001,
    BATTLE_FIELD_PARTY = 1008001,
    ARENA_PVP_PARTY = 1009001,
    GUILD_DUNGEON_PARTY = 1010001,
    SIEGE_SKIRMISH_PARTY = 1011001,
    GENOCIDE_DUNGEON_PARTY = 1020001,
    DIMENSION_RAID_PARTY = 1050001,
}

/// <summary>Which rules a party plays by.</summary>
public enum PartyRule
{
    /// <summary>
    /// The numbers run without gaps from 0 to 13, unlike those of PartyType, so a party type cannot
    /// be cast to a rule.
    /// </summary>
    NONE = 0,
    DUNGEON = 1,
    QUEST = 2,
    CONFLICT = 3,
    ARENA_COLOSSEUM = 4,
    PARTY_RAID = 5,
    TOWER = 6,
    BATTLE_FIELD = 7,
    ARENA_PVP = 8,
    GUILD_DUNGEON = 9,
    SIEGE_SKIRMISH = 10,
    GENOCIDE_DUNGEON = 11,
    HOLY_WAR = 12,
    DIMENSION_RAID = 13,
    /// <summary>
    /// One past the last rule, so an array of this length has a place for each; it has to move when
    /// a rule is added.
    /// </summary>
    MAX = 14,
}

/// <summary>Whether a member can play along.</summary>
public enum PartyMemberState : byte
{
    /// <summary>
    /// The value of a field that was not set, which keeps unknown apart from offline.
    /// </summary>
    UNSPECIFIC = 0,
    ONLINE = 1,
    OFFLINE = 2,
    OUT_OF_FIELD = 3,
}

/// <summary>The state of a match made by hand.</summary>
public enum ManualMatchState : byte { }

/// <summary>What a squad was put together for.</summary>
public enum E_SQUAD_TYPE : byte
{
    /// <summary>
    /// The local party packets carry this type, so changing a number affects what is exchanged with
    /// the server. From 2 to 9 the numbers agree with E_MATCH_TYPE, but not throughout: the siege
    /// skirmish is 20 here and 10 there.
    /// </summary>
    NONE = 0,
    DUNGEON_SUQAD = 2,
    QUEST_SUQAD = 3,
    RAID_SUQAD = 4,
    TOWER_SUQAD = 5,
    BATTLE_FIELD_SUQAD = 6,
    ARENA_COLOSSEUM_SUQAD = 7,
    ARENA_PVP_SUQAD = 8,
    GUILD_DUNGEON_SUQAD = 9,
    GENOCIDE_DUNGEON_SQUAD = 11,
    DIMENSION_RAID_SQUAD = 13,
    PARTY_SUQAD = 15,
    CONFLICT_SUQAD = 16,
    GUILDWAR_SUQAD = 17,
    SIEGEWAR_SUQAD = 18,
    NORMAL_FIELD_BOSS_SUQAD = 19,
    SIEGE_SKIRMISH_SQUAD = 20,
}

/// <summary>What players are matched for.</summary>
public enum E_MATCH_TYPE
{
    /// <summary>
    /// Not interchangeable with PartyRule by cast, though both end at 14: a dungeon is 2 here and 1
    /// there. The two agree only from ARENA_PVP, 8, up to DIMENSION_RAID, 13.
    /// </summary>
    NONE = 0,
    MANUAL_MATCH = 1,
    DUNGEON_MATCH = 2,
    QUEST_MATCH = 3,
    RAID_MATCH = 4,
    TOWER_MATCH = 5,
    BATTLE_FIELD_MATCH = 6,
    ARENA_COLOSSEUM_MATCH = 7,
    ARENA_PVP_MATCH = 8,
    GUILD_DUNGEON_MATCH = 9,
    SIEGE_SKIRMISH_MATCH = 10,
    GENOCIDE_DUNGEON_MATCH = 11,
    HOLYWAR_MATCH = 12,
    DIMENSION_RAID_MATCH = 13,
    MAX = 14,
}

/// <summary>Joining and leaving a queue.</summary>
public enum E_MATCH_CMD
{
    /// <summary>
    /// Requests are odd and each cancel is its request plus one, for example 3 and 4 for quests.
    /// Keep the pairs together when adding a kind.
    /// </summary>
    NONE = 0,
    DUNGEON_JOIN_REQ = 1,
    DUNGEON_JOIN_CANCEL = 2,
    QUEST_JOIN_REQ = 3,
    QUEST_JOIN_CANCEL = 4,
    ARENA_COLOSSEUM_JOIN_REQ = 5,
    ARENA_COLOSSEUM_JOIN_CANCEL = 6,
    DUNGEON_PARTY_RAID_JOIN_REQ = 7,
    DUNGEON_PARTY_RAID_JOIN_CANCEL = 8,
    TOWER_PARTY_JOIN_REQ = 9,
    TOWER_PARTY_JOIN_CANCEL = 10,
    ARENA_PVP_JOIN_REQ = 11,
    ARENA_PVP_JOIN_CANCEL = 12,
    GUILD_DUNGEON_JOIN_REQ = 13,
    GUILD_DUNGEON_JOIN_CANCEL = 14,
    GENOCIDE_DUNGEON_JOIN_REQ = 15,
    GENOCIDE_DUNGEON_JOIN_CANCEL = 16,
}

/// <summary>How far a player is in a match.</summary>
public enum E_USER_MATCH_STATE : byte
{
    /// <summary>
    /// END is higher than MATCHED, so a test for at least MATCHED also takes in matches that are
    /// over.
    /// </summary>
    NONE = 0,
    MATCHING = 1,
    JOIN_REQUEST_WAITING = 2,
    JOIN_CONFIRM_WAITING = 3,
    MATCHED = 4,
    END = 5,
}

/// <summary>Why somebody left a party.</summary>
public enum PartyWithdrawReason : byte
{
    /// <summary>
    /// Zero is a real reason here, so a value that was not set reads as BY_SYSTEM.
    /// </summary>
    BY_SYSTEM = 0,
    BY_TIMEOUT = 1,
    BY_LEAVE_FIELD = 2,
    BY_CANCEL_QUEST = 3,
    BY_QUEST_COMPLETED = 4,
}
