/// <summary>Limits of mails.</summary>
public enum E_MAIL
{
    MAX_MSG_LEN = 201,
}

/// <summary>The kinds of mails, which are the tabs of the mailbox.</summary>
public enum E_MAIL_TYPE
{
    NONE = -1,
    POINT = 0,
    ITEM = 1,
    MESSAGE = 2,
    SHARE = 3,
    MAX = 4,
}

/// <summary>Why a mail arrived.</summary>
public enum E_MAIL_REASON : byte
{
    UNKNOWN = 0,
    EVENT_ON_TIME = 1,
}
