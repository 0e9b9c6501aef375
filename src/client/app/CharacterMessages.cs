public sealed class CS_CharacterUiOrder() : Packet(CSID.CS_CharacterUiOrder)
{
    public E_REALM realm;

    public override void SerializeBody(Serializer se) => PackHelper.Serialize(se, ref realm);
}

public sealed class SC_CharacterUiOrder() : Packet(CSID.SC_CharacterUiOrder)
{
    public E_REALM realm;
    public UserCharacterInfo[] charInfoList = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref realm);
        se.SerializeVector(ref charInfoList);
    }
}

public sealed class CS_CharacterNickCheck() : Packet(CSID.CS_CharacterNickCheck)
{
    public string charNick = "";

    public override void SerializeBody(Serializer se) => se.Serialize(ref charNick);
}

public sealed class SC_CharacterNickCheck() : Packet(CSID.SC_CharacterNickCheck)
{
    public E_RESULT result;

    public override void SerializeBody(Serializer se) => PackHelper.Serialize(se, ref result);
}

public sealed class CS_CharacterBuy() : Packet(CSID.CS_CharacterBuy)
{
    public uint charIndex;
    public string charNick = "";

    /// <summary>The choices of face, hair and colours.</summary>
    public ushort[] pForm = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charIndex);
        se.Serialize(ref charNick);
        se.Serialize(ref pForm, 5);
    }
}

public sealed class SC_CharacterBuy() : Packet(CSID.SC_CharacterBuy)
{
    public E_RESULT result;
    public InvenCharacter invenCharacter;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        invenCharacter.Serialize(se);
    }
}

public sealed class CS_CharacterRemove() : Packet(CSID.CS_CharacterRemove)
{
    public long charNo;
    public E_LOGIN_MEM_TYPE memType;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        PackHelper.Serialize(se, ref memType);
    }
}

public sealed class SC_CharacterRemove() : Packet(CSID.SC_CharacterRemove)
{
    public E_RESULT eResult;
    public long charNo;
    public E_CHAR_STATE charState;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref charNo);
        PackHelper.Serialize(se, ref charState);
    }
}

public sealed class CS_CharacterRestore() : Packet(CSID.CS_CharacterRestore)
{
    public long charNo;

    public override void SerializeBody(Serializer se) => se.Serialize(ref charNo);
}

public sealed class SC_CharacterRestore() : Packet(CSID.SC_CharacterRestore)
{
    public E_RESULT eResult;
    public long charNo;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref charNo);
    }
}

public struct CharacterSlot : ISerializer<CharacterSlot>
{
    public ulong charNo;
    public string charNick;
    public int level;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref charNick);
        se.Serialize(ref level);
    }
}

public sealed class SC_CharacterSlotStatusNoti() : Packet(CSID.SC_CharacterSlotStatusNoti)
{
    public CharacterSlot[] slotInfo = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref slotInfo);
}

public struct ArtifactEnchantInfo : ISerializer<ArtifactEnchantInfo>
{
    public int artifactIndex;
    public int slotIndex;
    public int enchantLevel;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref artifactIndex);
        se.Serialize(ref slotIndex);
        se.Serialize(ref enchantLevel);
    }
}

public struct GrowthPackageRecvInfo : ISerializer<GrowthPackageRecvInfo>
{
    public uint productIndex;
    public int recvLevel;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref productIndex);
        se.Serialize(ref recvLevel);
    }
}

public struct ConditionalPackageInfo : ISerializer<ConditionalPackageInfo>
{
    public int conditionalPackageIndex;
    public int purchaseCount;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref conditionalPackageIndex);
        se.Serialize(ref purchaseCount);
    }
}

/// <summary>Takes a character into the game. The server then joins its last field unasked.</summary>
public sealed class CS_CharacterSelect() : Packet(CSID.CS_CharacterSelect)
{
    public long charNo;

    public override void SerializeBody(Serializer se) => se.Serialize(ref charNo);
}

public sealed class SC_CharacterSelect() : Packet(CSID.SC_CharacterSelect)
{
    public E_RESULT eResult;
    public long charNo;
    public long coin;
    public long charCash;
    public long relicPiece;
    public long guildMark;
    public long honor;
    public long arenaCoin;
    public long emerald;
    public long sapphire;
    public int rptlv;
    public long rpt;
    public uint lastPlayMapIndex;
    public int helpToComeHereServerCoolTime;
    public int dispatchRewardIndex;
    public int enchantedSlotNum;
    public ArtifactEnchantInfo[] artifactEnchantInfo = [];
    public int growthPackageNum;
    public GrowthPackageRecvInfo[] growthPackageRecvInfo = [];
    public int weeksPackageNum;
    public WeeksPackageInfo[] weeksPackageRecvInfo = [];
    public ConditionalPackageInfo[] conditionalPackageInfo = [];
    public uint arenaColosseumLeagueIndex;
    public uint arenaPvpLeagueIndex;
    public int ultimatePackageProductIndex;
    public int ultimateRecvCount;
    public int[] ultimateSlotInfo = [];
    public int questPackageProductIndex;
    public int questLastRecvIndex;
    public byte restrictionReason;
    public uint epochTimeRestrictionExpire;
    public bool warModeFlag;
    public E_TIER_ICON_SHOW_TYPE tierIconShowType;
    public long siegeWarPoint;
    public int siegeSpecialize;
    public SoulSphereEquip soulSphereEquip;
    public int jobChangeCoolTimeExpire;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref charNo);
        se.Serialize(ref coin);
        se.Serialize(ref charCash);
        se.Serialize(ref relicPiece);
        se.Serialize(ref guildMark);
        se.Serialize(ref honor);
        se.Serialize(ref arenaCoin);
        se.Serialize(ref emerald);
        se.Serialize(ref sapphire);
        se.Serialize(ref rptlv);
        se.Serialize(ref rpt);
        se.Serialize(ref lastPlayMapIndex);
        se.Serialize(ref helpToComeHereServerCoolTime);
        se.Serialize(ref dispatchRewardIndex);
        se.Serialize(ref enchantedSlotNum);
        se.SerializeRecords(ref artifactEnchantInfo, enchantedSlotNum);
        se.Serialize(ref growthPackageNum);
        se.SerializeRecords(ref growthPackageRecvInfo, growthPackageNum);
        se.Serialize(ref weeksPackageNum);
        se.SerializeRecords(ref weeksPackageRecvInfo, weeksPackageNum);
        se.SerializeVector(ref conditionalPackageInfo);
        se.Serialize(ref arenaColosseumLeagueIndex);
        se.Serialize(ref arenaPvpLeagueIndex);
        se.Serialize(ref ultimatePackageProductIndex);
        se.Serialize(ref ultimateRecvCount);
        se.Serialize(ref ultimateSlotInfo, 14);
        se.Serialize(ref questPackageProductIndex);
        se.Serialize(ref questLastRecvIndex);
        se.Serialize(ref restrictionReason);
        se.Serialize(ref epochTimeRestrictionExpire);
        se.Serialize(ref warModeFlag);
        PackHelper.Serialize(se, ref tierIconShowType);
        se.Serialize(ref siegeWarPoint);
        se.Serialize(ref siegeSpecialize);
        soulSphereEquip.Serialize(se);
        se.Serialize(ref jobChangeCoolTimeExpire);
    }
}
