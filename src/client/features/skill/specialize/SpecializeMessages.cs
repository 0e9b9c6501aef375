/// <summary>The points, and every level of every specialisation that the character holds.</summary>
public sealed partial class SC_SpecializeList() : Packet(CSID.SC_SpecializeList)
{
    /// <summary>
    /// Every packet of this group names its character by this number, in requests and in answers
    /// alike.
    /// </summary>
    public long charNo;
    public short maxSkillPoint;
    /// <summary>
    /// The server sends the total and the spent points, not the rest. With a maximum of 30 and 12
    /// used, 18 are left.
    /// </summary>
    public short usedSkillPoint;
    public Share.SpecializeInfo[] specializeInfo = [];
}

public sealed partial class CS_SpecializeActive() : Packet(CSID.CS_SpecializeActive)
{
    public long charNo;
    public E_CHARACTER_PRESET_TYPE presetType;
    public SpecializePresetData specializePreset;
}

public sealed partial class SC_SpecializeActive() : Packet(CSID.SC_SpecializeActive)
{
    public E_RESULT eResult;
    public long charNo;
    /// <summary>
    /// The answer repeats the preset type and its data, so it can be applied without remembering
    /// the request.
    /// </summary>
    public E_CHARACTER_PRESET_TYPE presetType;
    public SpecializePresetData specializePreset;
}

public sealed partial class SC_SpecializeActiveHost() : Packet(CSID.SC_SpecializeActiveHost)
{
    public long charNo;
    /// <summary>
    /// The count given here is 2, against 3 for the chain skills below. Both arrays start empty,
    /// not null.
    /// </summary>
    [Count(2)] public SkillInfo[] specializeActiveSkill = [];
    [Count(3)] public SkillInfo[] specializeChainSkill = [];
}

/// <summary>Names the level to reach.</summary>
public sealed partial class CS_SpecializeReinforce() : Packet(CSID.CS_SpecializeReinforce)
{
    public long charNo;
    public Share.SpecializeInfo specializeInfo;
}

public sealed partial class SC_SpecializeReinforce() : Packet(CSID.SC_SpecializeReinforce)
{
    public E_RESULT eResult;
    public long charNo;
    public Share.SpecializeInfo specializeInfo;
}

public sealed partial class CS_SpecializeReinforceReset() : Packet(CSID.CS_SpecializeReinforceReset)
{
    public long charNo;
    public int reqUseUserCash;
}

public sealed partial class SC_SpecializeReinforceReset() : Packet(CSID.SC_SpecializeReinforceReset)
{
    public E_RESULT eResult;
    public long charNo;
    /// <summary>
    /// These three are balances that remain, not amounts spent, so they replace the old values and
    /// are not subtracted from them.
    /// </summary>
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
}
