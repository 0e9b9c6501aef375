/// <summary>How two players stand to each other.</summary>
public enum FriendRequestState : byte
{
    NONE = 0,
    REQUEST = 1,
    FRIEND = 2,
    ANOTHER_REALM = 3,
}

/// <summary>What happened to a friend or a request.</summary>
public enum E_FRIEND_ACTION_DELIVERY : byte
{
    NONE = 0,
    REQ_REG = 1,
    REQ_CANCEL = 2,
    REQ_ACCEPT = 3,
    REQ_REJECT = 4,
    MEMBER_REMOVE = 5,
}
