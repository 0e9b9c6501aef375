public sealed partial class CS_InquiryUserInfo() : Packet(CSID.CS_InquiryUserInfo)
{
    /// <summary>
    /// SC_Login has a masterNo and a szConnectPass of the same types, so both fit here without
    /// conversion.
    /// </summary>
    public long masterNo;
    public string szConnectPass = "";
    public E_MARKET eMarket;
    public bool ifServerChangeThenTrue;
    /// <summary>
    /// Goes with the flag above; 0 unless a sender sets it.
    /// </summary>
    public long ifServerChangeAndJoinTransThenSetJoinKey;
    public E_OS_TYPE osType;
    public string osVersion = "";
    public string country = "";
    public string language = "";
    public string assetVersion = "";
    public string tableVersion = "";
    public E_LOGIN_MEM_TYPE memType;
    /// <summary>
    /// CS_LoginZelqo has a token and a memType of the same names and types.
    /// </summary>
    public string lumoxToken = "";
}

public sealed partial class SC_InquiryUserInfo() : Packet(CSID.SC_InquiryUserInfo)
{
    public E_RESULT eResult;
    /// <summary>
    /// Starts as an empty array, not null, so a loop over a fresh message runs zero times.
    /// </summary>
    public UserInfo[] userInfoList = [];
    public long representUserNo;
    public UserCharacterInfo[] charInfoList = [];
    public int serverTime;
    public UserCreateStatus statusDomain;
    public UserCreateStatus statusHollin;
    public UserCreateStatus statusTarsk;
    public int domainId;
    /// <summary>
    /// Signed, while epochTimeRestrictionExpire in SC_SelectUserRealm is a uint; C# compares the
    /// two as long.
    /// </summary>
    public int marketRestrictionExpireEpochTime;
}

public sealed partial class CS_SelectUserRealm() : Packet(CSID.CS_SelectUserRealm)
{
    /// <summary>
    /// A plain byte, while CS_ResetUserData takes E_REALM, so a variable of that enum needs an
    /// explicit cast here.
    /// </summary>
    public byte realm;
}

public sealed partial class SC_SelectUserRealm() : Packet(CSID.SC_SelectUserRealm)
{
    public E_RESULT eResult;
    public long userNo;
    public byte realm;
    public long userCash;
    public long userCashBonus;
    public long opal;
    public byte restrictionReason;
    public uint epochTimeRestrictionExpire;
    public string userBoardAuth = "";
}

public sealed partial class CS_ResetUserData() : Packet(CSID.CS_ResetUserData)
{
    public E_REALM realm;
}

public sealed partial class SC_ResetUserData() : Packet(CSID.SC_ResetUserData)
{
    public E_RESULT eResult;
}

/// <summary>Servers that a character could move to, with the reason where it cannot.</summary>
public partial struct ServerImmigrationCheckResult : ISerializer<ServerImmigrationCheckResult>
{
    public int domainId;
    /// <summary>
    /// Belongs to this one server; the eResult of SC_ServerImmigrationAvailableList stands for the
    /// whole answer.
    /// </summary>
    public E_RESULT result;
    public E_REALM realm;
    public int characterCount;
}

public sealed partial class CS_ServerImmigrationAvailableList() : Packet(CSID.CS_ServerImmigrationAvailableList)
{
    public bool isCheckTblServerImmigration;
}

public sealed partial class SC_ServerImmigrationAvailableList() : Packet(CSID.SC_ServerImmigrationAvailableList)
{
    public E_RESULT eResult;
    public bool isCheckTblServerImmigration;
    /// <summary>
    /// Being listed does not mean that a move is possible: read the result of each entry before
    /// offering it.
    /// </summary>
    public ServerImmigrationCheckResult[] availableList = [];
}

public sealed partial class CS_ServerImmigration() : Packet(CSID.CS_ServerImmigration)
{
    public long charNo;
    public int itemSerialMaterial;
    /// <summary>
    /// An int like domainId in ServerImmigrationCheckResult, so an entry's number fits without a
    /// cast.
    /// </summary>
    public int toDomainId;
    public string charNick = "";
}

public sealed partial class SC_ServerImmigration() : Packet(CSID.SC_ServerImmigration)
{
    public E_RESULT eResult;
}
