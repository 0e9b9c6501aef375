/// <summary>
/// Carries the specialisations a character has activated: a whole preset with a result code, or, in
/// the Host message, two arrays of skills without one. SerializeBody handles the fields in a fixed
/// order that must match the server's, and the preset serializes itself. The arrays start empty
/// rather than null, and each is passed with its own second argument, 2 or 3, which must stay with
/// its array.
/// </summary>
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
