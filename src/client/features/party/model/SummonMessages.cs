public sealed class CS_SummonFriend() : Packet(CSID.CS_SummonFriend)
{
    public long userNo;
    public long charNo;
    public E_FIELD_JOIN_TYPE fieldJoinType;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref userNo);
        se.Serialize(ref charNo);
        PackHelper.Serialize(se, ref fieldJoinType);
    }
}

public sealed class SC_SummonFriend() : Packet(CSID.SC_SummonFriend)
{
    public E_RESULT eResult;
    public long userNo;
    public long charNo;
    public E_FIELD_JOIN_TYPE fieldJoinType;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref userNo);
        se.Serialize(ref charNo);
        PackHelper.Serialize(se, ref fieldJoinType);
    }
}

/// <summary>Another player calls this one to his place.</summary>
public sealed class SC_RequestSummonFriend() : Packet(CSID.SC_RequestSummonFriend)
{
    public int reqUserServerIndex;
    public long reqHostFieldSn;
    public uint reqHostDisplayIndex;
    public long reqUserNo;
    public long reqCharNo;
    public string reqUserNick = "";
    public int mapIndex;
    public E_FIELD_JOIN_TYPE fieldJoinType;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref reqUserServerIndex);
        se.Serialize(ref reqHostFieldSn);
        se.Serialize(ref reqHostDisplayIndex);
        se.Serialize(ref reqUserNo);
        se.Serialize(ref reqCharNo);
        se.Serialize(ref reqUserNick);
        se.Serialize(ref mapIndex);
        PackHelper.Serialize(se, ref fieldJoinType);
    }
}

public sealed class CS_ResponseSummonFriend() : Packet(CSID.CS_ResponseSummonFriend)
{
    public E_FIELD_JOIN_TYPE summonType;
    public long reqUserNo;
    public long reqCharNo;
    public SummonFriendResponseType response;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref summonType);
        se.Serialize(ref reqUserNo);
        se.Serialize(ref reqCharNo);
        PackHelper.Serialize(se, ref response);
    }
}

public sealed class SC_ResponseSummonFriend() : Packet(CSID.SC_ResponseSummonFriend)
{
    public long respCharNo;
    public string respCharNick = "";
    public SummonFriendResponseType response;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref respCharNo);
        se.Serialize(ref respCharNick);
        PackHelper.Serialize(se, ref response);
    }
}

public sealed class CS_RequestHelpToComeHere() : Packet(CSID.CS_RequestHelpToComeHere);

/// <summary>The cool time is the epoch second at which the caller may call again.</summary>
public sealed class SC_RequestHelpToComeHere() : Packet(CSID.SC_RequestHelpToComeHere)
{
    public E_RESULT eResult;
    public int serverCoolTime;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref serverCoolTime);
    }
}

public sealed class SC_RequestHelpToComeHereBroadCast() : Packet(CSID.SC_RequestHelpToComeHereBroadCast)
{
    public long requestCharNo;
    public int requestExpireServerTime;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref requestCharNo);
        se.Serialize(ref requestExpireServerTime);
    }
}

public sealed class CS_ResponseHelpToComeHere() : Packet(CSID.CS_ResponseHelpToComeHere)
{
    public long requestCharNo;

    public override void SerializeBody(Serializer se) => se.Serialize(ref requestCharNo);
}

/// <summary>Sent to the ally who answered a call for help; he is moved to the caller.</summary>
public sealed class SC_ResponseHelpToComeHere() : Packet(CSID.SC_ResponseHelpToComeHere)
{
    public E_RESULT eResult;
    public long requestCharNo;
    public Pos3D requestCharPos;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref requestCharNo);
        requestCharPos.Serialize(se);
    }
}

public sealed class SC_RequestHelpToComeHereCoolTime() : Packet(CSID.SC_RequestHelpToComeHereCoolTime)
{
    public int requestHelpToComeCoolTime;

    public override void SerializeBody(Serializer se) => se.Serialize(ref requestHelpToComeCoolTime);
}
