public sealed class CS_CharacterSetSkillPreset() : Packet(CSID.CS_CharacterSetSkillPreset)
{
    public long charNo;
    public byte skillPresetType;
    public SkillPreset skillPreset;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref skillPresetType);
        skillPreset.Serialize(se);
    }
}

public sealed class SC_CharacterSetSkillPreset() : Packet(CSID.SC_CharacterSetSkillPreset)
{
    public E_RESULT eResult;
    public long charNo;
    public byte skillPresetType;
    public SkillPreset skillPreset;
    public StatusList statusData;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref charNo);
        se.Serialize(ref skillPresetType);
        skillPreset.Serialize(se);
        statusData.Serialize(se);
    }
}

public sealed class SC_CharacterSetSkillPresetHost() : Packet(CSID.SC_CharacterSetSkillPresetHost)
{
    public long charNo;
    public byte skillPresetType;
    public SkillPreset skillPreset;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref skillPresetType);
        skillPreset.Serialize(se);
    }
}

public sealed class CS_CharacterSkillPointBuy() : Packet(CSID.CS_CharacterSkillPointBuy)
{
    public short buyPoint;
    public int reqUseUserCash;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref buyPoint);
        se.Serialize(ref reqUseUserCash);
    }
}

public sealed class SC_CharacterSkillPointBuy() : Packet(CSID.SC_CharacterSkillPointBuy)
{
    public E_RESULT result;
    public int paidSkillPoint;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref paidSkillPoint);
        se.Serialize(ref remainCharCash);
        se.Serialize(ref remainUserCash);
        se.Serialize(ref remainUserCashBonus);
    }
}

/// <summary>The cooldowns that still run after a switch of presets.</summary>
public sealed class SC_SkillSlotCooldownServeTime() : Packet(CSID.SC_SkillSlotCooldownServeTime)
{
    public long charNo;
    public SkillCoolTimeInfo[] skillPresetCoolTime = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.SerializeVector(ref skillPresetCoolTime);
    }
}
