/// <summary>Logs in with what the publisher's account service gave.</summary>
public sealed class CS_LoginZelqo() : Packet(CSID.CS_LoginZelqo)
{
    public string lumoxsn = "";
    public string lumoxToken = "";
    public E_LOGIN_SERVICE_ID serviceId;
    public E_LOGIN_MEM_TYPE memType;
    public string memId = "";
    public int version;
    public long clientVersion;
    public E_MARKET marketType;
    public E_OS_TYPE osType;
    public string osVersion = "";
    public string country = "";
    public string lumoxaCode = "";
    public string uuid = "";
    public string deviceModel = "";
    public bool isAcceptPush;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref lumoxsn);
        se.Serialize(ref lumoxToken);
        PackHelper.Serialize(se, ref serviceId);
        PackHelper.Serialize(se, ref memType);
        se.Serialize(ref memId);
        se.Serialize(ref version);
        se.Serialize(ref clientVersion);
        PackHelper.Serialize(se, ref marketType);
        PackHelper.Serialize(se, ref osType);
        se.Serialize(ref osVersion);
        se.Serialize(ref country);
        se.Serialize(ref lumoxaCode);
        se.Serialize(ref uuid);
        se.Serialize(ref deviceModel);
        se.Serialize(ref isAcceptPush);
    }
}

/// <summary>Logs in with a typed name; developers' servers take it.</summary>
public sealed class CS_LoginDebug() : Packet(CSID.CS_LoginDebug)
{
    public string userID = "";
    public E_LOGIN_MEM_TYPE memType;
    public int version;
    public long clientVersion;
    public E_MARKET marketType;
    public E_OS_TYPE osType;
    public string osVersion = "";
    public string country = "";
    public string lumoxaCode = "";
    public string uuid = "";
    public string deviceModel = "";
    public bool isAcceptPush;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref userID);
        PackHelper.Serialize(se, ref memType);
        se.Serialize(ref version);
        se.Serialize(ref clientVersion);
        PackHelper.Serialize(se, ref marketType);
        PackHelper.Serialize(se, ref osType);
        se.Serialize(ref osVersion);
        se.Serialize(ref country);
        se.Serialize(ref lumoxaCode);
        se.Serialize(ref uuid);
        se.Serialize(ref deviceModel);
        se.Serialize(ref isAcceptPush);
    }
}

/// <summary>The account, and the game server that expects it.</summary>
public sealed class SC_Login() : Packet(CSID.SC_Login)
{
    public E_RESULT eResult;
    public int nAuthResult;
    public long masterNo;
    public string szIP = "";
    public ushort wPort;
    public string szConnectPass = "";
    public byte byRestrictionReason;
    public uint nEpochTimeRestrictionExpire;
    public string restrictionMessage = "";

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref nAuthResult);
        se.Serialize(ref masterNo);
        se.Serialize(ref szIP);
        se.Serialize(ref wPort);
        se.Serialize(ref szConnectPass);
        se.Serialize(ref byRestrictionReason);
        se.Serialize(ref nEpochTimeRestrictionExpire);
        se.Serialize(ref restrictionMessage);
    }
}

public sealed class SC_LoginQueueRegister() : Packet(CSID.SC_LoginQueueRegister)
{
    /// <summary>How many wait in front.</summary>
    public uint queueTicketNum;

    public override void SerializeBody(Serializer se) => se.Serialize(ref queueTicketNum);
}

public sealed class SC_LoginQueueUpdate() : Packet(CSID.SC_LoginQueueUpdate)
{
    /// <summary>How many of them went in since the last notice.</summary>
    public uint loginQueuePopCount;

    public override void SerializeBody(Serializer se) => se.Serialize(ref loginQueuePopCount);
}

public struct ShardNoNameInfo : ISerializer<ShardNoNameInfo>
{
    public int shardNo;
    public int domainId;
    public string name;
    public string groupName;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref shardNo);
        se.Serialize(ref domainId);
        se.Serialize(ref name);
        se.Serialize(ref groupName);
    }
}

/// <summary>The names of all game servers and their groups.</summary>
public sealed class SC_DomainGroupNotify() : Packet(CSID.SC_DomainGroupNotify)
{
    public bool colosseumDomainGroupMatching;
    public ShardNoNameInfo[] shardNoNames = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref colosseumDomainGroupMatching);
        se.SerializeVector(ref shardNoNames);
    }
}
