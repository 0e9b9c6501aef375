// All times are epoch seconds.

public sealed class CS_AwakenTransformationRequest() : Packet(CSID.CS_AwakenTransformationRequest)
{
    /// <summary>
    /// The body stays empty, because the packet id given to the base constructor is the whole
    /// message.
    /// </summary>
    public override void SerializeBody(Serializer se) { }
}

/// <summary>The client may use the transformation skill now.</summary>
public sealed partial class SC_AwakenTransformationRequest() : Packet(CSID.SC_AwakenTransformationRequest)
{
    public E_RESULT result;
    /// <summary>
    /// An absolute moment rather than a length, so the time left is this value minus the current
    /// server time.
    /// </summary>
    public int waitingUseSkillEndServerTime;
}

/// <summary>The skill was used, and the change begins.</summary>
public sealed partial class SC_AwakenTransformationChanging() : Packet(CSID.SC_AwakenTransformationChanging)
{
    public E_RESULT result;
    public int changingEndServerTime;
}

public sealed partial class SC_AwakenTransformationBegin() : Packet(CSID.SC_AwakenTransformationBegin)
{
    public E_RESULT result;
    public int transfromEndServerTime;
    public E_CHARACTER_PRESET_TYPE skillPresetType;
    public SkillPreset skillPreset;
    public StatusList statusData;
    /// <summary>
    /// Starts as an empty array rather than null, so a loop over it works before anything is filled
    /// in.
    /// </summary>
    public SkillCoolTimeInfo[] skillPresetCoolTime = [];
}

public sealed partial class SC_AwakenTransformationBeginHost() : Packet(CSID.SC_AwakenTransformationBeginHost)
{
    public E_RESULT result;
    /// <summary>
    /// Tells whose change this is. SC_AwakenTransformationBegin has no such field, but it carries
    /// the preset type and cool times that are absent here.
    /// </summary>
    public uint actorId;
    public int transfromEndServerTime;
    public SkillPreset skillPreset;
    public StatusList statusData;
}

public sealed partial class SC_AwakenTransformationEnd() : Packet(CSID.SC_AwakenTransformationEnd)
{
    public E_RESULT result;
    public int burnigEndServerTime;
    public E_CHARACTER_PRESET_TYPE skillPresetType;
    public SkillPreset skillPreset;
    public StatusList statusData;
    public SkillCoolTimeInfo[] skillPresetCoolTime = [];
}

public sealed partial class SC_AwakenTransformationEndHost() : Packet(CSID.SC_AwakenTransformationEndHost)
{
    public E_RESULT result;
    /// <summary>
    /// As in SC_AwakenTransformationBeginHost, the actor is named by id. No end time comes with it,
    /// unlike SC_AwakenTransformationEnd.
    /// </summary>
    public uint actorId;
    public SkillPreset skillPreset;
    public StatusList statusData;
}

public sealed partial class SC_AwakenTransformationBurningTimeEnd() : Packet(CSID.SC_AwakenTransformationBurningTimeEnd)
{
    public E_RESULT result;
}

/// <summary>Sets the state of any character. For another player, only this ends the second body.</summary>
public sealed partial class SC_AwakenTransformationState() : Packet(CSID.SC_AwakenTransformationState)
{
    /// <summary>
    /// A long, while the Host messages use a uint actorId, so the two kinds of id must not be mixed
    /// up.
    /// </summary>
    public long charNo;
    public E_AWAKEN_TRANSFORMATION_STATE state;
    public int endServerTime;
}

public sealed partial class SC_AwakenTransformationGauge() : Packet(CSID.SC_AwakenTransformationGauge)
{
    /// <summary>
    /// Both this and max are whole numbers, so a fill share needs a floating-point division: 30 /
    /// 120 is 0 in ints, but 0.25 in floats.
    /// </summary>
    public int gauge;
    public int max;
    public bool isSupportGaugeMap;
}
