/// <summary>Whether the plaza's buff can be bought.</summary>
public enum E_PLAZA_BUFF_STATE
{
    E_PLAZA_BUFF_NONE = -1,
    E_PLAZA_CAN_BUY = 0,
    E_PLAZA_ALREADY_BUY = 1,
    E_PLAZA_NOT_JOIN_GUILD = 2,
    MAX_E_PLAZA_BUFF_STATE = 3,
}

/// <summary>The parts of the forum.</summary>
public enum ForumType
{
    NEWS = 10,
    EVENT = 20,
    BOARD = 30,
    GUIDE = 40,
    WIKI = 50,
    HOME = 60,
    Max = 61,
}
