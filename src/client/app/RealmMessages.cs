public sealed class CS_InquiryUserInfo() : Packet(CSID.CS_InquiryUserInfo)
{
    public long masterNo;
    public string szConnectPass = "";
    public E_MARKET eMarket;
    public bool ifServerChangeThenTrue;
    public long ifServerChangeAndJoinTransThenSetJoinKey;
    public E_OS_TYPE osType;
    public string osVersion = "";
    public string country = "";
    public string language = "";
    public string assetVersion = "";
    public string tableVersion = "";
    public E_LOGIN_MEM_TYPE memType;
    public string lumoxToken = "";

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref masterNo);
        se.Serialize(ref szConnectPass);
        PackHelper.Serialize(se, ref eMarket);
        se.Serialize(ref ifServerChangeThenTrue);
        se.Serialize(ref ifServerChangeAndJoinTransThenSetJoinKey);
        PackHelper.Serialize(se, ref osType);
        se.Serialize(ref osVersion);
        se.Serialize(ref country);
        se.Serialize(ref language);
        se.Serialize(ref assetVersion);
        se.Serialize(ref tableVersion);
        PackHelper.Serialize(se, ref memType);
        se.Serialize(ref lumoxToken);
    }
}

public sealed class SC_InquiryUserInfo() : Packet(CSID.SC_InquiryUserInfo)
{
    public E_RESULT eResult;
    public UserInfo[] userInfoList = [];
    public long representUserNo;
    public UserCharacterInfo[] charInfoList = [];
    public int serverTime;
    public UserCreateStatus statusDomain;
    public UserCreateStatus statusHollin;
    public UserCreateStatus statusTarsk;
    public int domainId;
    public int marketRestrictionExpireEpochTime;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.SerializeVector(ref userInfoList);
        se.Serialize(ref representUserNo);
        se.SerializeVector(ref charInfoList);
        se.Serialize(ref serverTime);
        PackHelper.Serialize(se, ref statusDomain);
        PackHelper.Serialize(se, ref statusHollin);
        PackHelper.Serialize(se, ref statusTarsk);
        se.Serialize(ref domainId);
        se.Serialize(ref marketRestrictionExpireEpochTime);
    }
}

public sealed class CS_SelectUserRealm() : Packet(CSID.CS_SelectUserRealm)
{
    public byte realm;

    public override void SerializeBody(Serializer se) => se.Serialize(ref realm);
}

public sealed class SC_SelectUserRealm() : Packet(CSID.SC_SelectUserRealm)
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

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref userNo);
        se.Serialize(ref realm);
        se.Serialize(ref userCash);
        se.Serialize(ref userCashBonus);
        se.Serialize(ref opal);
        se.Serialize(ref restrictionReason);
        se.Serialize(ref epochTimeRestrictionExpire);
        se.Serialize(ref userBoardAuth);
    }
}

public sealed class CS_ResetUserData() : Packet(CSID.CS_ResetUserData)
{
    public E_REALM realm;

    public override void SerializeBody(Serializer se) => PackHelper.Serialize(se, ref realm);
}

public sealed class SC_ResetUserData() : Packet(CSID.SC_ResetUserData)
{
    public E_RESULT eResult;

    public override void SerializeBody(Serializer se) => PackHelper.Serialize(se, ref eResult);
}

/// <summary>Servers that a character could move to, with the reason where it cannot.</summary>
public struct ServerImmigrationCheckResult : ISerializer<ServerImmigrationCheckResult>
{
    public int domainId;
    public E_RESULT result;
    public E_REALM realm;
    public int characterCount;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref domainId);
        PackHelper.Serialize(se, ref result);
        PackHelper.Serialize(se, ref realm);
        se.Serialize(ref characterCount);
    }
}

public sealed class CS_ServerImmigrationAvailableList() : Packet(CSID.CS_ServerImmigrationAvailableList)
{
    public bool isCheckTblServerImmigration;

    public override void SerializeBody(Serializer se) => se.Serialize(ref isCheckTblServerImmigration);
}

public sealed class SC_ServerImmigrationAvailableList() : Packet(CSID.SC_ServerImmigrationAvailableList)
{
    public E_RESULT eResult;
    public bool isCheckTblServerImmigration;
    public ServerImmigrationCheckResult[] availableList = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref isCheckTblServerImmigration);
        se.SerializeVector(ref availableList);
    }
}

public sealed class CS_ServerImmigration() : Packet(CSID.CS_ServerImmigration)
{
    public long charNo;
    public int itemSerialMaterial;
    public int toDomainId;
    public string charNick = "";

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref itemSerialMaterial);
        se.Serialize(ref toDomainId);
        se.Serialize(ref charNick);
    }
}

public sealed class SC_ServerImmigration() : Packet(CSID.SC_ServerImmigration)
{
    public E_RESULT eResult;

    public override void SerializeBody(Serializer se) => PackHelper.Serialize(se, ref eResult);
}
