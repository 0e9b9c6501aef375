public sealed partial class CS_CharacterSetSkillPreset() : Packet(CSID.CS_CharacterSetSkillPreset)
{
    public long charNo;
    public byte skillPresetType;
    public SkillPreset skillPreset;
}

public sealed partial class SC_CharacterSetSkillPreset() : Packet(CSID.SC_CharacterSetSkillPreset)
{
    /// <summary>
    /// The reply repeats the character, preset type and preset next to the result, so its handler
    /// need not remember the request.
    /// </summary>
    public E_RESULT eResult;
    public long charNo;
    public byte skillPresetType;
    public SkillPreset skillPreset;
    public StatusList statusData;
}

public sealed partial class SC_CharacterSetSkillPresetHost() : Packet(CSID.SC_CharacterSetSkillPresetHost)
{
    /// <summary>
    /// Unlike the reply above, this carries neither a result nor a status list.
    /// </summary>
    public long charNo;
    public byte skillPresetType;
    public SkillPreset skillPreset;
}

public sealed partial class CS_CharacterSkillPointBuy() : Packet(CSID.CS_CharacterSkillPointBuy)
{
    /// <summary>
    /// PacketFlow casts an int to this short when it builds the request.
    /// </summary>
    public short buyPoint;
    public int reqUseUserCash;
}

public sealed partial class SC_CharacterSkillPointBuy() : Packet(CSID.SC_CharacterSkillPointBuy)
{
    public E_RESULT result;
    public int paidSkillPoint;
    /// <summary>
    /// The three balances are what remains, not what was spent.
    /// </summary>
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
}

/// <summary>The cooldowns that still run after a switch of presets.</summary>
public sealed partial class SC_SkillSlotCooldownServeTime() : Packet(CSID.SC_SkillSlotCooldownServeTime)
{
    public long charNo;
    /// <summary>
    /// Starts empty rather than null, so a new message can be looped over at once.
    /// </summary>
    public SkillCoolTimeInfo[] skillPresetCoolTime = [];
}
