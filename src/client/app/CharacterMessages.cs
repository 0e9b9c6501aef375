public sealed partial class CS_CharacterUiOrder() : Packet(CSID.CS_CharacterUiOrder)
{
    /// <summary>
    /// The order of the fields is the format of the message: MessageGenerator writes SerializeBody
    /// from them as they are declared, so moving, adding or retyping one changes what travels.
    /// </summary>
    public E_REALM realm;
}

public sealed partial class SC_CharacterUiOrder() : Packet(CSID.SC_CharacterUiOrder)
{
    public E_REALM realm;
    /// <summary>
    /// Without a Count attribute the generated call is "se.SerializeVector(ref charInfoList)",
    /// which is given no count.
    /// </summary>
    public UserCharacterInfo[] charInfoList = [];
}

public sealed partial class CS_CharacterNickCheck() : Packet(CSID.CS_CharacterNickCheck)
{
    public string charNick = "";
}

public sealed partial class SC_CharacterNickCheck() : Packet(CSID.SC_CharacterNickCheck)
{
    public E_RESULT result;
}

public sealed partial class CS_CharacterBuy() : Packet(CSID.CS_CharacterBuy)
{
    public uint charIndex;
    public string charNick = "";

    /// <summary>The choices of face, hair and colours.</summary>
    [Count(5)] public ushort[] pForm = [];
}

public sealed partial class SC_CharacterBuy() : Packet(CSID.SC_CharacterBuy)
{
    public E_RESULT result;
    public InvenCharacter invenCharacter;
}

public sealed partial class CS_CharacterRemove() : Packet(CSID.CS_CharacterRemove)
{
    public long charNo;
    public E_LOGIN_MEM_TYPE memType;
}

public sealed partial class SC_CharacterRemove() : Packet(CSID.SC_CharacterRemove)
{
    public E_RESULT eResult;
    public long charNo;
    public E_CHAR_STATE charState;
}

public sealed partial class CS_CharacterRestore() : Packet(CSID.CS_CharacterRestore)
{
    public long charNo;
}

public sealed partial class SC_CharacterRestore() : Packet(CSID.SC_CharacterRestore)
{
    public E_RESULT eResult;
    public long charNo;
}

public partial struct CharacterSlot : ISerializer<CharacterSlot>
{
    /// <summary>
    /// For a struct the generator writes Serialize instead of overriding SerializeBody, here with
    /// charNo, charNick and level in turn.
    /// </summary>
    public ulong charNo;
    /// <summary>
    /// Has no initial value, so it is null in a default CharacterSlot, unlike the strings of the
    /// message classes, which start empty.
    /// </summary>
    public string charNick;
    public int level;
}

public sealed partial class SC_CharacterSlotStatusNoti() : Packet(CSID.SC_CharacterSlotStatusNoti)
{
    public CharacterSlot[] slotInfo = [];
}

public partial struct ArtifactEnchantInfo : ISerializer<ArtifactEnchantInfo>
{
    public int artifactIndex;
    public int slotIndex;
    public int enchantLevel;
}

public partial struct GrowthPackageRecvInfo : ISerializer<GrowthPackageRecvInfo>
{
    public uint productIndex;
    public int recvLevel;
}

public partial struct ConditionalPackageInfo : ISerializer<ConditionalPackageInfo>
{
    public int conditionalPackageIndex;
    public int purchaseCount;
}

/// <summary>Takes a character into the game. The server then joins its last field unasked.</summary>
public sealed partial class CS_CharacterSelect() : Packet(CSID.CS_CharacterSelect)
{
    public long charNo;
}

public sealed partial class SC_CharacterSelect() : Packet(CSID.SC_CharacterSelect)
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
    /// <summary>
    /// Must stay ahead of the array that it counts, because the generated statements run in the
    /// order of declaration. Nothing here derives it from the array's length, so whoever fills the
    /// array has to set both.
    /// </summary>
    public int enchantedSlotNum;
    /// <summary>
    /// The generator pastes the name into the call: "se.SerializeRecords(ref artifactEnchantInfo,
    /// (int)enchantedSlotNum)". With nameof, renaming the field without the attribute fails to
    /// compile.
    /// </summary>
    [Count(nameof(enchantedSlotNum))] public ArtifactEnchantInfo[] artifactEnchantInfo = [];
    public int growthPackageNum;
    [Count(nameof(growthPackageNum))] public GrowthPackageRecvInfo[] growthPackageRecvInfo = [];
    public int weeksPackageNum;
    [Count(nameof(weeksPackageNum))] public WeeksPackageInfo[] weeksPackageRecvInfo = [];
    /// <summary>
    /// Unlike the three arrays above, this one has no Count and no number field before it, so it
    /// goes through SerializeVector.
    /// </summary>
    public ConditionalPackageInfo[] conditionalPackageInfo = [];
    public uint arenaColosseumLeagueIndex;
    public uint arenaPvpLeagueIndex;
    public int ultimatePackageProductIndex;
    public int ultimateRecvCount;
    /// <summary>
    /// The count is fixed, so no field carries it: "se.Serialize(ref ultimateSlotInfo, (int)14)".
    /// The array starts empty, not with 14 elements.
    /// </summary>
    [Count(14)] public int[] ultimateSlotInfo = [];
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
}
