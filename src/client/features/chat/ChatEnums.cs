/// <summary>The channels a player writes to.</summary>
public enum ChatRequestType : byte
{
    NONE = 0,
    FIELD = 1,
    SQUAD = 2,
    PARTY = 3,
    GUILD = 4,
    OPEN = 5,
    REALM = 6,
    SERVER = 7,
}

/// <summary>Lines that carry an invitation.</summary>
public enum ChatRequestTypeEx : byte
{
    NONE = 0,
    FOLLOW_USER = 1,
    RAID_SUPPORT = 2,
    GENOCIDE_DUNGEON_SUPPORT = 3,
}

/// <summary>The channels a line is read in.</summary>
public enum ChatReceiverType : byte
{
    NONE = 0,
    FIELD = 1,
    SQUAD = 2,
    PARTY = 3,
    GUILD = 4,
    OPEN = 5,
    REALM = 6,
    SERVER = 7,
    WHISPER = 20,
    INDIVIDUAL = 21,
    INVITEPARTY = 33,
}

/// <summary>What a line is, besides talk.</summary>
public enum ChatMessageType : byte
{
    NONE = 0,
    NORMAL = 1,
    SYSTEM = 2,
    CONTENT = 3,
    PROMOTION = 4,
    SCROLL_NOTICE = 5,
    STATIC_NOTICE = 6,
    FOLLOW_USER = 7,
    RAID_SUPPORT = 8,
    GENOCIDE_DUNGEON_SUPPORT = 9,
}

/// <summary>How a line's words are to be read.</summary>
public enum ChatMessageContentType : byte
{
    STRING = 0,
    TBL_TEXT = 1,
    VOICE = 2,
}

/// <summary>What another player is reported for.</summary>
public enum ChatReportType : byte
{
    VIOLENT_LANGUAGE = 0,
    CHAT_PLASTER = 1,
    HACK_BUG = 2,
    ABUSING = 3,
    ADVERTISE = 4,
    MAX = 5,
}

/// <summary>Why a voice message could not be recorded.</summary>
public enum E_CHAT_ERROR_CODE
{
    NONE = 0,
    NO_MIC_PERMISSION = 1,
    SHORT_RECODING_DATA = 2,
    FAILED_GET_RECODING_DATA = 3,
    FAILED_CONVERT_RECODING_DATA = 4,
    FAILED_COMPRESS_RECODING_DATA = 5,
    OVER_MAX_LENGTH_COMPRESSION_DATA = 6,
}

/// <summary>The tabs of the chat window; <see cref="MAX"/> is none.</summary>
public enum ChatTabType
{
    OPEN = 0,
    NORMAL = 1,
    GUILD = 2,
    PARTY = 3,
    SQUAD = 4,
    WHISPER = 5,
    INVITEPARTY = 6,
    MAX = 7,
}
