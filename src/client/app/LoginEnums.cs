/// <summary>The kind of account that logs in.</summary>
public enum E_LOGIN_MEM_TYPE
{
    NOT_LOGINED = -1,
    DEFAULT = 0,
    FACEBOOK = 101,
    TWITTER = 102,
    GOOGLE_PLUS = 103,
    GUEST = 9999,
}

/// <summary>The publisher's number of the service behind the login.</summary>
public enum E_LOGIN_SERVICE_ID
{
    NOT_USE = 0,
    CBT = 1312,
    LIVE = 1579,
    STAGE = 1580,
    DEV = 1581,
}

/// <summary>A character slot between creation and deletion.</summary>
public enum E_CHAR_STATE : byte
{
    DELETED = 0,
    NORMAL = 1,
    DEL_RESERVED = 2,
}

/// <summary>By which door a field is joined; also says what the join's number means.</summary>
[TravelsAsByte]
public enum E_FIELD_JOIN_TYPE
{
    REALM = 0,
    REALM_EXTRA = 1,
    FRIEND = 2,
    REVENGE = 3,
    GUILD_MEMBER = 4,
    CHAT_FOLLOW_USER = 5,
    PARTY_PLAY_MEMBER = 6,
    DUNGEON_MATCH = 7,
    QUEST_MATCH = 8,
    RAID_MATCH = 9,
    TOWER_MATCH = 10,
    ARENA_COLOSSEUM_MATCH = 11,
    ARENA_COLOSSEUM_NO_MATCH = 12,
    ARENA_PVP_MATCH = 13,
    ARENA_PVP_NO_MATCH = 14,
    GUILD_DUNGEON_MATCH = 15,
    GENOCIDE_DUNGEON_MATCH = 16,
    GUILD_HALL = 17,
    MAX = 18,
}

/// <summary>New and returning players see other offers.</summary>
public enum CharacterUsageStatus : byte
{
    NORMAL = 0,
    NEWLY_CREATED = 1,
    RETURNED = 2,
}

/// <summary>Whether a realm takes new characters.</summary>
[TravelsAsByte]
public enum UserCreateStatus
{
    NORMAL = 0,
    RESTRICTED = 1,
    RECOMMENDED = 2,
}

/// <summary>The answer to a call for help.</summary>
public enum SummonFriendResponseType : byte
{
    OK = 0,
    NO = 1,
    NO_BY_OPTION = 2,
}

/// <summary>The state of the connection, of which there is one at a time.</summary>
public enum ServerConnectState
{
    None = 0,
    LoginServer_Connected = 1,
    LoginServer_Disconnect = 2,
    LoginServer_TryDisconnect = 3,
    GameServer_Connected = 4,
    GameServer_Disconnect = 5,
    GameServer_TryDisconnect = 6,
    GameServer_ForceDisconnect = 7,
    GameServer_TryReconnect = 8,
    GameServer_LoginDuplIcate = 9,
    GameServer_KickedBySpeedHack = 10,
    GameServer_Maintenance = 11,
}

/// <summary>The content that is being played, finer than the kind of scene.</summary>
public enum BattleContentType
{
    None = 0,
    Field_Normal = 1,
    InfiltrationQuest = 2,
    Conflict = 3,
    DungeonNormal = 4,
    DungeonNormalRepeat = 5,
    DungeonElite = 6,
    DungeonEliteRepeat = 7,
    EternalSanctum = 8,
    EternalSanctum_Guild = 9,
    GuildDungeon = 10,
    SpecialDungeon = 11,
    ArenaColosseum = 12,
    ArenaPvp = 13,
    DungeonPartyRaid = 14,
    GuildWar = 15,
    BattleField = 16,
    Siege = 17,
    SiegeVisitField = 18,
    GenocideDungeon = 19,
    Town = 20,
    DimensionRaid = 21,
    EventAttributeDungeon = 30000,
    EventRaidDungeon = 30001,
}
