/// <summary>Logs in with what the publisher's account service gave.</summary>
public sealed partial class CS_LoginZelqo() : Packet(CSID.CS_LoginZelqo)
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
}

/// <summary>Logs in with a typed name; developers' servers take it.</summary>
public sealed partial class CS_LoginDebug() : Packet(CSID.CS_LoginDebug)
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
}

/// <summary>The account, and the game server that expects it.</summary>
public sealed partial class SC_Login() : Packet(CSID.SC_Login)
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
}

public sealed partial class SC_LoginQueueRegister() : Packet(CSID.SC_LoginQueueRegister)
{
    /// <summary>How many wait in front.</summary>
    public uint queueTicketNum;
}

public sealed partial class SC_LoginQueueUpdate() : Packet(CSID.SC_LoginQueueUpdate)
{
    /// <summary>How many of them went in since the last notice.</summary>
    public uint loginQueuePopCount;
}

public partial struct ShardNoNameInfo : ISerializer<ShardNoNameInfo>
{
    public int shardNo;
    public int domainId;
    public string name;
    public string groupName;
}

/// <summary>The names of all game servers and their groups.</summary>
public sealed partial class SC_DomainGroupNotify() : Packet(CSID.SC_DomainGroupNotify)
{
    public bool colosseumDomainGroupMatching;
    public ShardNoNameInfo[] shardNoNames = [];
}
