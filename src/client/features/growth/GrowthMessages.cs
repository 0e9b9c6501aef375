public sealed class SC_ItemGrowLv() : Packet(CSID.SC_ItemGrowLv)
{
    public E_RESULT eResult;
    public int itemSerialMain;
    public int lv;
    public long exp;
    public long remainCoin;
    public byte itemMaterialCount;
    public int[] itemSerialMaterialArr = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref lv);
        se.Serialize(ref exp);
        se.Serialize(ref remainCoin);
        se.Serialize(ref itemMaterialCount);
        se.Serialize(ref itemSerialMaterialArr, itemMaterialCount);
    }
}

public sealed class SC_ItemGrowOverLv() : Packet(CSID.SC_ItemGrowOverLv)
{
    public E_RESULT eResult;
    public int itemSerialMain;
    public byte itemOverLv;
    public long remainCoin;
    public byte itemMaterialCount;
    public int[] itemSerialMaterialArr = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref itemOverLv);
        se.Serialize(ref remainCoin);
        se.Serialize(ref itemMaterialCount);
        se.Serialize(ref itemSerialMaterialArr, itemMaterialCount);
    }
}

public sealed class SC_ItemGrowCompose() : Packet(CSID.SC_ItemGrowCompose)
{
    public E_RESULT eResult;
    public int itemSerialMain;
    public int itemSerialSub;
    public long remainCoin;
    public InvenItem newItem;
    public EquipPreset equipPreset;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref itemSerialSub);
        se.Serialize(ref remainCoin);
        newItem.Serialize(se);
        equipPreset.Serialize(se);
    }
}

public sealed class SC_ItemGrowUpgrade() : Packet(CSID.SC_ItemGrowUpgrade)
{
    public E_RESULT result;
    public int targetItem;
    public int consumedItem;
    public ushort stackAfterConsume;
    public long remainCoin;
    public InvenItem newItem;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref targetItem);
        se.Serialize(ref consumedItem);
        se.Serialize(ref stackAfterConsume);
        se.Serialize(ref remainCoin);
        newItem.Serialize(se);
    }
}

public sealed class SC_ItemSoulStoneAttach() : Packet(CSID.SC_ItemSoulStoneAttach)
{
    public E_RESULT result;
    public int mainItemSe;
    public int soulStoneSe;
    public int[] soulStoneSocketArr = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref mainItemSe);
        se.Serialize(ref soulStoneSe);
        se.Serialize(ref soulStoneSocketArr, 5);
    }
}

public sealed class SC_ItemSoulStoneDetach() : Packet(CSID.SC_ItemSoulStoneDetach)
{
    public E_RESULT result;
    public long remainCoin;
    public int mainItemSe;
    public int soulStoneSe;
    public int[] soulStoneSocketArr = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref remainCoin);
        se.Serialize(ref mainItemSe);
        se.Serialize(ref soulStoneSe);
        se.Serialize(ref soulStoneSocketArr, 5);
    }
}

public sealed class SC_SoulStoneGrowLv() : Packet(CSID.SC_SoulStoneGrowLv)
{
    public E_RESULT eResult;
    public int soulStoneSerialMain;
    public int lv;
    public long exp;
    public long remainCoin;
    public int[] soulStoneSerialMaterialArr = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref soulStoneSerialMain);
        se.Serialize(ref lv);
        se.Serialize(ref exp);
        se.Serialize(ref remainCoin);
        se.Serialize(ref soulStoneSerialMaterialArr, 20);
    }
}

public sealed class SC_ItemMagicEnchant() : Packet(CSID.SC_ItemMagicEnchant)
{
    public E_RESULT result;
    public int itemSerial;
    public int magicEnchantLv;
    public long remainCoin;
    public int magicDustSerial;
    public int remainDust;
    public int scrollSerial;
    public int remainScroll;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref itemSerial);
        se.Serialize(ref magicEnchantLv);
        se.Serialize(ref remainCoin);
        se.Serialize(ref magicDustSerial);
        se.Serialize(ref remainDust);
        se.Serialize(ref scrollSerial);
        se.Serialize(ref remainScroll);
    }
}

public sealed class SC_ItemSuccession() : Packet(CSID.SC_ItemSuccession)
{
    public E_RESULT result;
    public int beforeItemSerial;
    public int beforeItemMagicEnchantLevel;
    public int afterItemSerial;
    public int afterItemMagicEnchantLevel;
    public int requiredPriceType;
    public int requiredPriceRemain;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref beforeItemSerial);
        se.Serialize(ref beforeItemMagicEnchantLevel);
        se.Serialize(ref afterItemSerial);
        se.Serialize(ref afterItemMagicEnchantLevel);
        se.Serialize(ref requiredPriceType);
        se.Serialize(ref requiredPriceRemain);
    }
}

public sealed class SC_SoulStoneUpgrade() : Packet(CSID.SC_SoulStoneUpgrade)
{
    public E_RESULT eResult;
    public int soulStoneMain;
    public InvenItem newSoulStone;
    public long remainCoin;
    public int[] materialArr = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref soulStoneMain);
        newSoulStone.Serialize(se);
        se.Serialize(ref remainCoin);
        se.Serialize(ref materialArr, 20);
    }
}

public sealed class SC_SoulStoneCarve() : Packet(CSID.SC_SoulStoneCarve)
{
    public E_RESULT eResult;
    public int soulStoneMain;
    public InvenItem newSoulStone;
    public long remainCoin;
    public bool isDustMaterial;
    public int materialSn;
    public ushort materialUseStackCount;
    public ushort materialRemainStackCount;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref soulStoneMain);
        newSoulStone.Serialize(se);
        se.Serialize(ref remainCoin);
        se.Serialize(ref isDustMaterial);
        se.Serialize(ref materialSn);
        se.Serialize(ref materialUseStackCount);
        se.Serialize(ref materialRemainStackCount);
    }
}

public sealed class SC_SoulStoneCarveRollback() : Packet(CSID.SC_SoulStoneCarveRollback)
{
    public E_RESULT eResult;
    public int soulStoneMain;
    public InvenItem newSoulStone;
    public byte isRollback;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref soulStoneMain);
        newSoulStone.Serialize(se);
        se.Serialize(ref isRollback);
    }
}

public sealed class SC_ItemOptionTransfer() : Packet(CSID.SC_ItemOptionTransfer)
{
    public E_RESULT eResult;
    public InvenItem itemMain;
    public InvenItem itemMaterial;
    public int itemSerialMain;
    public int itemSerialMaterial;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        itemMain.Serialize(se);
        itemMaterial.Serialize(se);
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref itemSerialMaterial);
        se.Serialize(ref remainCharCash);
        se.Serialize(ref remainUserCash);
        se.Serialize(ref remainUserCashBonus);
    }
}

public sealed class SC_ChangeRandomOption() : Packet(CSID.SC_ChangeRandomOption)
{
    public E_RESULT eResult;
    public InvenItem itemMain;
    public int itemSerialMain;
    public int itemSerialMaterial;
    public long remainCoin;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
    public short remainMaterialStackCount;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        itemMain.Serialize(se);
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref itemSerialMaterial);
        se.Serialize(ref remainCoin);
        se.Serialize(ref remainCharCash);
        se.Serialize(ref remainUserCash);
        se.Serialize(ref remainUserCashBonus);
        se.Serialize(ref remainMaterialStackCount);
    }
}

public sealed class SC_ChangeRandomOptionRollback() : Packet(CSID.SC_ChangeRandomOptionRollback)
{
    public E_RESULT eResult;
    public int itemSerialMain;
    public InvenItem itemMain;
    public byte isRollback;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref itemSerialMain);
        itemMain.Serialize(se);
        se.Serialize(ref isRollback);
    }
}

public sealed class SC_ItemPolishGrowLv() : Packet(CSID.SC_ItemPolishGrowLv)
{
    public E_RESULT eResult;
    public int itemSerialMain;
    public int lv;
    public long exp;
    public long remainCoin;
    public int stackItemMaterial;
    public ushort remainStackItemMaterialCount;
    public byte itemMaterialCount;
    public int[] itemSerialMaterialArr = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref lv);
        se.Serialize(ref exp);
        se.Serialize(ref remainCoin);
        se.Serialize(ref stackItemMaterial);
        se.Serialize(ref remainStackItemMaterialCount);
        se.Serialize(ref itemMaterialCount);
        se.Serialize(ref itemSerialMaterialArr, itemMaterialCount);
    }
}

public sealed class SC_ItemPolishOptionChange() : Packet(CSID.SC_ItemPolishOptionChange)
{
    public E_RESULT eResult;
    public int itemSerial;
    public byte optionIndex;
    public int lv;
    public long exp;
    public int stackItemMaterial;
    public ushort stackItemMaterialCount;
    public uint polishOption;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref itemSerial);
        se.Serialize(ref optionIndex);
        se.Serialize(ref lv);
        se.Serialize(ref exp);
        se.Serialize(ref stackItemMaterial);
        se.Serialize(ref stackItemMaterialCount);
        se.Serialize(ref polishOption);
    }
}

public sealed class SC_ItemPolishOptionOpen() : Packet(CSID.SC_ItemPolishOptionOpen)
{
    public E_RESULT eResult;
    public int itemSerial;
    public byte optionIndex;
    public int lv;
    public long exp;
    public uint polishOption;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref itemSerial);
        se.Serialize(ref optionIndex);
        se.Serialize(ref lv);
        se.Serialize(ref exp);
        se.Serialize(ref polishOption);
    }
}

public sealed class SC_ItemPolishOptionChangeCommit() : Packet(CSID.SC_ItemPolishOptionChangeCommit)
{
    public E_RESULT eResult;
    public int itemSerial;
    public byte optionIndex;
    public uint polishOption;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref itemSerial);
        se.Serialize(ref optionIndex);
        se.Serialize(ref polishOption);
    }
}

public sealed class SC_ItemAttributeGrowLv() : Packet(CSID.SC_ItemAttributeGrowLv)
{
    public E_RESULT eResult;
    public int itemSerialMain;
    public int attributeOptionIndex;
    public long attributeExp;
    public long remainCoin;
    public ItemSnRemainStackCount[] itemMaterialArr = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref attributeOptionIndex);
        se.Serialize(ref attributeExp);
        se.Serialize(ref remainCoin);
        se.SerializeVector(ref itemMaterialArr);
    }
}

public sealed class SC_ItemAttributeSuccession() : Packet(CSID.SC_ItemAttributeSuccession)
{
    public E_RESULT result;
    public int beforeItemSerial;
    public uint beforeItemAttributeOptionIndex;
    public long beforeItemAttributeExp;
    public int afterItemSerial;
    public uint afterItemAttributeOptionIndex;
    public long afterItemAttributeExp;
    public long remainCoin;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
    public ItemSnRemainStackCount itemMaterial;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref beforeItemSerial);
        se.Serialize(ref beforeItemAttributeOptionIndex);
        se.Serialize(ref beforeItemAttributeExp);
        se.Serialize(ref afterItemSerial);
        se.Serialize(ref afterItemAttributeOptionIndex);
        se.Serialize(ref afterItemAttributeExp);
        se.Serialize(ref remainCoin);
        se.Serialize(ref remainCharCash);
        se.Serialize(ref remainUserCash);
        se.Serialize(ref remainUserCashBonus);
        itemMaterial.Serialize(se);
    }
}

public sealed class SC_ItemEthosAttach() : Packet(CSID.SC_ItemEthosAttach)
{
    public E_RESULT result;
    public int itemSerialMain;
    public int itemSerialMaterial;
    public EthosAttachment ethosAttachment;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref itemSerialMaterial);
        ethosAttachment.Serialize(se);
    }
}

public sealed class SC_ItemEthosDetach() : Packet(CSID.SC_ItemEthosDetach)
{
    public E_RESULT result;
    public int itemSerialMain;
    public int itemSerialMaterial;
    public EthosAttachment ethosAttachment;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref itemSerialMaterial);
        ethosAttachment.Serialize(se);
    }
}

/// <summary>The sockets of all of a character's ethos weapons.</summary>
public sealed class SC_ItemEthosAttachment() : Packet(CSID.SC_ItemEthosAttachment)
{
    public long charNo;
    public EthosAttachment[] ethosAttachmentArr = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.SerializeVector(ref ethosAttachmentArr);
    }
}
