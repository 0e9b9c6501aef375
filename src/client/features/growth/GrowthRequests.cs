
public sealed partial class CS_ItemGrowLv() : Packet(CSID.CS_ItemGrowLv)
{
    public int itemSerialMain;
    /// <summary>
    /// The declared length is 20 however few materials are chosen. It is part of the packet's
    /// layout, so client and server must agree on the constant.
    /// </summary>
    [Count(GrowthRules.MostMaterials)] public int[] itemSerialMaterialArr = [];
}

public sealed partial class CS_ItemGrowOverLv() : Packet(CSID.CS_ItemGrowOverLv)
{
    public int itemSerialMain;
    /// <summary>
    /// GrowthRules.OverLevelMaterialCount is cut to this same constant: a table row asking for 3
    /// items counts as 2, which is all that fits here.
    /// </summary>
    [Count(GrowthRules.MostOverLevelMaterials)] public int[] itemSerialMaterialArr = [];
}

public sealed partial class CS_ItemGrowCompose() : Packet(CSID.CS_ItemGrowCompose)
{
    public int itemSerialMain;
    /// <summary>
    /// The order of the two matters, since GrowthRules.ComposesWith judges by the main item's sub
    /// type which material is allowed.
    /// </summary>
    public int itemSerialSub;
}

public sealed partial class CS_ItemGrowUpgrade() : Packet(CSID.CS_ItemGrowUpgrade)
{
    /// <summary>
    /// Neither the price nor the consumed item is named; the reply reports both the consumed serial
    /// and the coins left.
    /// </summary>
    public int targetItem;
}

public sealed partial class CS_ItemSoulStoneAttach() : Packet(CSID.CS_ItemSoulStoneAttach)
{
    public int mainItemSe;
    public int soulStoneSe;
    public byte mainItemSoulStoneSocketIndex;
}

public sealed partial class CS_ItemSoulStoneDetach() : Packet(CSID.CS_ItemSoulStoneDetach)
{
    public int mainItemSe;
    public int soulStoneSe;
    public byte mainItemSoulStoneSocketIndex;
}

public sealed partial class CS_SoulStoneGrowLv() : Packet(CSID.CS_SoulStoneGrowLv)
{
    public int soulStoneSerialMain;
    [Count(GrowthRules.MostMaterials)] public int[] soulStoneSerialMaterialArr = [];
}

public sealed partial class CS_ItemMagicEnchant() : Packet(CSID.CS_ItemMagicEnchant)
{
    public int itemSerial;
    /// <summary>
    /// A scroll only spares the levels a failure would cost, so it is of use where
    /// MagicEnchantData.OffersScroll is true.
    /// </summary>
    public bool useScroll;
}

public sealed partial class CS_ItemSuccession() : Packet(CSID.CS_ItemSuccession)
{
    public int beforeItemSerial;
    /// <summary>
    /// The heir. GrowthRules.CanSucceed takes giver and heir in this order, and swapping the
    /// serials would hand the level the other way.
    /// </summary>
    public int afterItemSerial;
}

public sealed partial class CS_SoulStoneUpgrade() : Packet(CSID.CS_SoulStoneUpgrade)
{
    public int soulStoneMain;
    [Count(GrowthRules.MostMaterials)] public int[] materialArr = [];
}

public sealed partial class CS_SoulStoneCarve() : Packet(CSID.CS_SoulStoneCarve)
{
    public int soulStoneMain;
    public bool isRetryCarve;
    /// <summary>
    /// Tells how materialSn is meant, so the two have to be set together.
    /// </summary>
    public bool isDustMaterial;
    public int materialSn;
}

public sealed partial class CS_SoulStoneCarveRollback() : Packet(CSID.CS_SoulStoneCarveRollback)
{
    public int soulStoneMain;
    public byte isRollback;
}

public sealed partial class CS_ItemOptionTransfer() : Packet(CSID.CS_ItemOptionTransfer)
{
    public int itemSerialMain;
    public int itemSerialMaterial;
    public int reqUseUserCash;
}

public sealed partial class CS_ChangeRandomOption() : Packet(CSID.CS_ChangeRandomOption)
{
    public int itemSerialMain;
    public int itemSerialMaterial;
    public int reqLockUseUserCash;
    /// <summary>
    /// Has no Count, unlike the material lists, so no fixed length is declared; it starts empty,
    /// which locks nothing.
    /// </summary>
    public uint[] lockOptionIndexArr = [];
}

public sealed partial class CS_ChangeRandomOptionRollback() : Packet(CSID.CS_ChangeRandomOptionRollback)
{
    public int itemSerialMain;
    public byte isRollback;
}

public sealed partial class CS_ItemPolishGrowLv() : Packet(CSID.CS_ItemPolishGrowLv)
{
    public int itemSerialMain;
    [Count(GrowthRules.MostMaterials)] public int[] itemSerialMaterialArr = [];
}

public sealed partial class CS_ItemPolishOptionOpen() : Packet(CSID.CS_ItemPolishOptionOpen)
{
    public int itemSerial;
    public byte optionIndex;
}

public sealed partial class CS_ItemPolishOptionChange() : Packet(CSID.CS_ItemPolishOptionChange)
{
    public int itemSerialMain;
    public byte optionIndex;
}

public sealed partial class CS_ItemPolishOptionChangeCommit() : Packet(CSID.CS_ItemPolishOptionChangeCommit)
{
    public int itemSerialMain;
    public byte optionIndex;
    /// <summary>
    /// Accepting and refusing a changed option use this one packet, and only this byte tells them
    /// apart.
    /// </summary>
    public byte isCommit;
}

public sealed partial class CS_ItemAttributeGrowLv() : Packet(CSID.CS_ItemAttributeGrowLv)
{
    public int itemSerialMain;
    /// <summary>
    /// Serial and count together let a request use part of a stack, which the plain serial lists
    /// cannot express.
    /// </summary>
    public ItemSnStackCount[] itemMaterialArr = [];
}

public sealed partial class CS_ItemAttributeSuccession() : Packet(CSID.CS_ItemAttributeSuccession)
{
    public int beforeItemSerial;
    public int afterItemSerial;
    public int reqUseUserCash;
}

public partial struct ChangeRandomOptionPriceInfo : ISerializer<ChangeRandomOptionPriceInfo>
{
    /// <summary>
    /// Price type and amount form a value that serializes itself; it has no CSID and so cannot be
    /// sent alone.
    /// </summary>
    public int priceType;
    public int priceAmount;
}
