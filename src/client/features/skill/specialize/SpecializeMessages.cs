/// <summary>The points, and every level of every specialisation that the character holds.</summary>
public sealed class SC_SpecializeList() : Packet(CSID.SC_SpecializeList)
{
    public long charNo;
    public short maxSkillPoint;
    public short usedSkillPoint;
    public Share.SpecializeInfo[] specializeInfo = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref maxSkillPoint);
        se.Serialize(ref usedSkillPoint);
        se.SerializeVector(ref specializeInfo);
    }
}

public sealed class CS_SpecializeActive() : Packet(CSID.CS_SpecializeActive)
{
    public long charNo;
    public E_CHARACTER_PRESET_TYPE presetType;
    public SpecializePresetData specializePreset;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        PackHelper.Serialize(se, ref presetType);
        specializePreset.Serialize(se);
    }
}

public sealed class SC_SpecializeActive() : Packet(CSID.SC_SpecializeActive)
{
    public E_RESULT eResult;
    public long charNo;
    public E_CHARACTER_PRESET_TYPE presetType;
    public SpecializePresetData specializePreset;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref charNo);
        PackHelper.Serialize(se, ref presetType);
        specializePreset.Serialize(se);
    }
}

public sealed class SC_SpecializeActiveHost() : Packet(CSID.SC_SpecializeActiveHost)
{
    public long charNo;
    public SkillInfo[] specializeActiveSkill = [];
    public SkillInfo[] specializeChainSkill = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.SerializeRecords(ref specializeActiveSkill, 2);
        se.SerializeRecords(ref specializeChainSkill, 3);
    }
}

/// <summary>Names the level to reach.</summary>
public sealed class CS_SpecializeReinforce() : Packet(CSID.CS_SpecializeReinforce)
{
    public long charNo;
    public Share.SpecializeInfo specializeInfo;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        specializeInfo.Serialize(se);
    }
}

public sealed class SC_SpecializeReinforce() : Packet(CSID.SC_SpecializeReinforce)
{
    public E_RESULT eResult;
    public long charNo;
    public Share.SpecializeInfo specializeInfo;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref charNo);
        specializeInfo.Serialize(se);
    }
}

public sealed class CS_SpecializeReinforceReset() : Packet(CSID.CS_SpecializeReinforceReset)
{
    public long charNo;
    public int reqUseUserCash;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref reqUseUserCash);
    }
}

public sealed class SC_SpecializeReinforceReset() : Packet(CSID.SC_SpecializeReinforceReset)
{
    public E_RESULT eResult;
    public long charNo;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref charNo);
        se.Serialize(ref remainCharCash);
        se.Serialize(ref remainUserCash);
        se.Serialize(ref remainUserCashBonus);
    }
}
