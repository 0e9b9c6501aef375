
public sealed class CS_ItemGrowLv() : Packet(CSID.CS_ItemGrowLv)
{
    public int itemSerialMain;
    public int[] itemSerialMaterialArr = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref itemSerialMaterialArr, GrowthRules.MostMaterials);
    }
}

public sealed class CS_ItemGrowOverLv() : Packet(CSID.CS_ItemGrowOverLv)
{
    public int itemSerialMain;
    public int[] itemSerialMaterialArr = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref itemSerialMaterialArr, GrowthRules.MostOverLevelMaterials);
    }
}

public sealed class CS_ItemGrowCompose() : Packet(CSID.CS_ItemGrowCompose)
{
    public int itemSerialMain;
    public int itemSerialSub;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref itemSerialSub);
    }
}

public sealed class CS_ItemGrowUpgrade() : Packet(CSID.CS_ItemGrowUpgrade)
{
    public int targetItem;

    public override void SerializeBody(Serializer se) => se.Serialize(ref targetItem);
}

public sealed class CS_ItemSoulStoneAttach() : Packet(CSID.CS_ItemSoulStoneAttach)
{
    public int mainItemSe;
    public int soulStoneSe;
    public byte mainItemSoulStoneSocketIndex;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref mainItemSe);
        se.Serialize(ref soulStoneSe);
        se.Serialize(ref mainItemSoulStoneSocketIndex);
    }
}

public sealed class CS_ItemSoulStoneDetach() : Packet(CSID.CS_ItemSoulStoneDetach)
{
    public int mainItemSe;
    public int soulStoneSe;
    public byte mainItemSoulStoneSocketIndex;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref mainItemSe);
        se.Serialize(ref soulStoneSe);
        se.Serialize(ref mainItemSoulStoneSocketIndex);
    }
}

public sealed class CS_SoulStoneGrowLv() : Packet(CSID.CS_SoulStoneGrowLv)
{
    public int soulStoneSerialMain;
    public int[] soulStoneSerialMaterialArr = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref soulStoneSerialMain);
        se.Serialize(ref soulStoneSerialMaterialArr, GrowthRules.MostMaterials);
    }
}

public sealed class CS_ItemMagicEnchant() : Packet(CSID.CS_ItemMagicEnchant)
{
    public int itemSerial;
    public bool useScroll;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerial);
        se.Serialize(ref useScroll);
    }
}

public sealed class CS_ItemSuccession() : Packet(CSID.CS_ItemSuccession)
{
    public int beforeItemSerial;
    public int afterItemSerial;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref beforeItemSerial);
        se.Serialize(ref afterItemSerial);
    }
}

public sealed class CS_SoulStoneUpgrade() : Packet(CSID.CS_SoulStoneUpgrade)
{
    public int soulStoneMain;
    public int[] materialArr = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref soulStoneMain);
        se.Serialize(ref materialArr, GrowthRules.MostMaterials);
    }
}

public sealed class CS_SoulStoneCarve() : Packet(CSID.CS_SoulStoneCarve)
{
    public int soulStoneMain;
    public bool isRetryCarve;
    public bool isDustMaterial;
    public int materialSn;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref soulStoneMain);
        se.Serialize(ref isRetryCarve);
        se.Serialize(ref isDustMaterial);
        se.Serialize(ref materialSn);
    }
}

public sealed class CS_SoulStoneCarveRollback() : Packet(CSID.CS_SoulStoneCarveRollback)
{
    public int soulStoneMain;
    public byte isRollback;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref soulStoneMain);
        se.Serialize(ref isRollback);
    }
}

public sealed class CS_ItemOptionTransfer() : Packet(CSID.CS_ItemOptionTransfer)
{
    public int itemSerialMain;
    public int itemSerialMaterial;
    public int reqUseUserCash;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref itemSerialMaterial);
        se.Serialize(ref reqUseUserCash);
    }
}

public sealed class CS_ChangeRandomOption() : Packet(CSID.CS_ChangeRandomOption)
{
    public int itemSerialMain;
    public int itemSerialMaterial;
    public int reqLockUseUserCash;
    public uint[] lockOptionIndexArr = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref itemSerialMaterial);
        se.Serialize(ref reqLockUseUserCash);
        se.SerializeVector(ref lockOptionIndexArr);
    }
}

public sealed class CS_ChangeRandomOptionRollback() : Packet(CSID.CS_ChangeRandomOptionRollback)
{
    public int itemSerialMain;
    public byte isRollback;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref isRollback);
    }
}

public sealed class CS_ItemPolishGrowLv() : Packet(CSID.CS_ItemPolishGrowLv)
{
    public int itemSerialMain;
    public int[] itemSerialMaterialArr = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref itemSerialMaterialArr, GrowthRules.MostMaterials);
    }
}

public sealed class CS_ItemPolishOptionOpen() : Packet(CSID.CS_ItemPolishOptionOpen)
{
    public int itemSerial;
    public byte optionIndex;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerial);
        se.Serialize(ref optionIndex);
    }
}

public sealed class CS_ItemPolishOptionChange() : Packet(CSID.CS_ItemPolishOptionChange)
{
    public int itemSerialMain;
    public byte optionIndex;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref optionIndex);
    }
}

public sealed class CS_ItemPolishOptionChangeCommit() : Packet(CSID.CS_ItemPolishOptionChangeCommit)
{
    public int itemSerialMain;
    public byte optionIndex;
    public byte isCommit;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref optionIndex);
        se.Serialize(ref isCommit);
    }
}

public sealed class CS_ItemAttributeGrowLv() : Packet(CSID.CS_ItemAttributeGrowLv)
{
    public int itemSerialMain;
    public ItemSnStackCount[] itemMaterialArr = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerialMain);
        se.SerializeVector(ref itemMaterialArr);
    }
}

public sealed class CS_ItemAttributeSuccession() : Packet(CSID.CS_ItemAttributeSuccession)
{
    public int beforeItemSerial;
    public int afterItemSerial;
    public int reqUseUserCash;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref beforeItemSerial);
        se.Serialize(ref afterItemSerial);
        se.Serialize(ref reqUseUserCash);
    }
}

public struct ChangeRandomOptionPriceInfo : ISerializer<ChangeRandomOptionPriceInfo>
{
    public int priceType;
    public int priceAmount;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref priceType);
        se.Serialize(ref priceAmount);
    }
}
