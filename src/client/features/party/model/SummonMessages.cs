public sealed partial class CS_SummonFriend() : Packet(CSID.CS_SummonFriend)
{
    public long userNo;
    public long charNo;
    public E_FIELD_JOIN_TYPE fieldJoinType;
}

public sealed partial class SC_SummonFriend() : Packet(CSID.SC_SummonFriend)
{
    public E_RESULT eResult;
    /// <summary>
    /// The result names the player it is about, so replies to several calls can be told apart.
    /// </summary>
    public long userNo;
    public long charNo;
    public E_FIELD_JOIN_TYPE fieldJoinType;
}

/// <summary>Another player calls this one to his place.</summary>
public sealed partial class SC_RequestSummonFriend() : Packet(CSID.SC_RequestSummonFriend)
{
    /// <summary>
    /// Server, field and channel say together where the caller is; mapIndex below says on which
    /// map.
    /// </summary>
    public int reqUserServerIndex;
    public long reqHostFieldSn;
    public uint reqHostDisplayIndex;
    public long reqUserNo;
    public long reqCharNo;
    public string reqUserNick = "";
    public int mapIndex;
    public E_FIELD_JOIN_TYPE fieldJoinType;
}

public sealed partial class CS_ResponseSummonFriend() : Packet(CSID.CS_ResponseSummonFriend)
{
    public E_FIELD_JOIN_TYPE summonType;
    /// <summary>
    /// The caller's two numbers from SC_RequestSummonFriend go back with the answer, which
    /// otherwise would not show whose call it belongs to.
    /// </summary>
    public long reqUserNo;
    public long reqCharNo;
    public SummonFriendResponseType response;
}

public sealed partial class SC_ResponseSummonFriend() : Packet(CSID.SC_ResponseSummonFriend)
{
    /// <summary>
    /// Here it is the one who answered, not the caller, and the nick lets the caller be told
    /// without looking him up.
    /// </summary>
    public long respCharNo;
    public string respCharNick = "";
    public SummonFriendResponseType response;
}

public sealed class CS_RequestHelpToComeHere() : Packet(CSID.CS_RequestHelpToComeHere);

/// <summary>The cool time is the epoch second at which the caller may call again.</summary>
public sealed partial class SC_RequestHelpToComeHere() : Packet(CSID.SC_RequestHelpToComeHere)
{
    public E_RESULT eResult;
    /// <summary>
    /// As this is a moment and not a duration, a value of 1060 at server second 1000 means 60 more
    /// seconds to wait.
    /// </summary>
    public int serverCoolTime;
}

public sealed partial class SC_RequestHelpToComeHereBroadCast() : Packet(CSID.SC_RequestHelpToComeHereBroadCast)
{
    public long requestCharNo;
    public int requestExpireServerTime;
}

public sealed partial class CS_ResponseHelpToComeHere() : Packet(CSID.CS_ResponseHelpToComeHere)
{
    /// <summary>
    /// Names the caller whose help request is answered, as requestCharNo does in the broadcast.
    /// </summary>
    public long requestCharNo;
}

/// <summary>Sent to the ally who answered a call for help; he is moved to the caller.</summary>
public sealed partial class SC_ResponseHelpToComeHere() : Packet(CSID.SC_ResponseHelpToComeHere)
{
    public E_RESULT eResult;
    public long requestCharNo;
    /// <summary>
    /// The caller's position, to which the answering ally is moved. Look at eResult before using
    /// it.
    /// </summary>
    public Pos3D requestCharPos;
}

public sealed partial class SC_RequestHelpToComeHereCoolTime() : Packet(CSID.SC_RequestHelpToComeHereCoolTime)
{
    public int requestHelpToComeCoolTime;
}
