/// <summary>All skill options of a character.</summary>
public sealed class SC_SkillOptionInit() : Packet(CSID.SC_SkillOptionInit)
{
    public long charNo;
    public SkillOptionInfo[] passiveSkillInfoVec = [];
    public SkillOptionInfo[] activeSkillInfoVec = [];
    public SkillOptionSpecializeInfo[] activeSkillSpecializeInfoVec = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.SerializeVector(ref passiveSkillInfoVec);
        se.SerializeVector(ref activeSkillInfoVec);
        se.SerializeVector(ref activeSkillSpecializeInfoVec);
    }
}

public sealed class CS_SkillOptionOpen() : Packet(CSID.CS_SkillOptionOpen)
{
    public SkillOptionInfo skillOptionInfo;

    public override void SerializeBody(Serializer se) => skillOptionInfo.Serialize(se);
}

public sealed class SC_SkillOptionOpen() : Packet(CSID.SC_SkillOptionOpen)
{
    public E_RESULT result;
    public SkillOptionInfo skillOptionInfo;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        skillOptionInfo.Serialize(se);
    }
}

public sealed class CS_SkillOptionReset() : Packet(CSID.CS_SkillOptionReset)
{
    public SkillOptionInfo skillOptionInfo;
    public int itemSerialMaterial;

    public override void SerializeBody(Serializer se)
    {
        skillOptionInfo.Serialize(se);
        se.Serialize(ref itemSerialMaterial);
    }
}

public sealed class SC_SkillOptionReset() : Packet(CSID.SC_SkillOptionReset)
{
    public E_RESULT result;
    public SkillOptionInfo skillOptionInfo;
    public long retCoin;
    public int itemSerialMaterial;
    public ushort MaterialStackAfterConsume;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        skillOptionInfo.Serialize(se);
        se.Serialize(ref retCoin);
        se.Serialize(ref itemSerialMaterial);
        se.Serialize(ref MaterialStackAfterConsume);
    }
}

public sealed class CS_SkillOptionSpecializeGrowUp() : Packet(CSID.CS_SkillOptionSpecializeGrowUp)
{
    public int skillIndex;
    public int nextSlotLevel;
    public int skillOptionIndex;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref skillIndex);
        se.Serialize(ref nextSlotLevel);
        se.Serialize(ref skillOptionIndex);
    }
}

public sealed class SC_SkillOptionSpecializeGrowUp() : Packet(CSID.SC_SkillOptionSpecializeGrowUp)
{
    public E_RESULT result;
    public bool isGrowUpSuccess;
    public SkillOptionSpecializeInfo skillOptionSpecializeInfo;
    public long remainCoin;
    public UseItemResult[] useItems = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref isGrowUpSuccess);
        skillOptionSpecializeInfo.Serialize(se);
        se.Serialize(ref remainCoin);
        se.SerializeVector(ref useItems);
    }
}

public sealed class CS_SkillOptionSpecializeChange() : Packet(CSID.CS_SkillOptionSpecializeChange)
{
    public int skillIndex;
    public int skillOptionIndex;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref skillIndex);
        se.Serialize(ref skillOptionIndex);
    }
}

public sealed class SC_SkillOptionSpecializeChange() : Packet(CSID.SC_SkillOptionSpecializeChange)
{
    public E_RESULT result;
    public SkillOptionSpecializeInfo skillOptionSpecializeInfo;
    public long remainCoin;
    public UseItemResult useItem;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        skillOptionSpecializeInfo.Serialize(se);
        se.Serialize(ref remainCoin);
        useItem.Serialize(se);
    }
}
