public sealed partial class SC_FieldBossNotice() : Packet(CSID.SC_FieldBossNotice)
{
    public uint userActorId;
    public uint fieldBossIndex;
    public int noticeIndex;
}

/// <summary>The next field boss. All zeros: there is none.</summary>
public sealed partial class SC_FieldBossOpenData() : Packet(CSID.SC_FieldBossOpenData)
{
    public uint mapIndex;
    public uint fieldBossTimeIndex;
    /// <summary>
    /// FieldBossOpen keeps its times as DateTime, so this number needs converting before it can be
    /// used there.
    /// </summary>
    public int openTimeLocal;
    /// <summary>
    /// Declared with a count of three but empty by default, so a message built in code has no
    /// entries until the array is assigned.
    /// </summary>
    [Count(3)] public uint[] fieldBossRuleIndexArr = [];
}

public sealed partial class SC_FieldBossRewardGrade() : Packet(CSID.SC_FieldBossRewardGrade)
{
    public uint actorId;
    public int openTimeLocal;
    /// <summary>
    /// FieldBossOpen.IsAchieved counts the grades from C to S as earned; NONE is not among them.
    /// </summary>
    public FieldBossRewardGrade grade;
}

public sealed partial class SC_FieldBossPlayResult() : Packet(CSID.SC_FieldBossPlayResult)
{
    public bool isBossTimeOut;
    public Reward reward;
    public int damage;
    public sbyte rank;
    public FieldBossRewardGrade grade;
}

public sealed partial class SC_FieldBossZoneStartEnterEvent() : Packet(CSID.SC_FieldBossZoneStartEnterEvent)
{
    public uint zoneIndex;
}

public sealed partial class CS_FieldBossZoneStopEnterEvent() : Packet(CSID.CS_FieldBossZoneStopEnterEvent)
{
    public uint zoneIndex;
}

public sealed partial class SC_FieldBossZoneStopEnterEvent() : Packet(CSID.SC_FieldBossZoneStopEnterEvent)
{
    public uint zoneIndex;
}
