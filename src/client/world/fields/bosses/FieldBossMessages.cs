public sealed class SC_FieldBossNotice() : Packet(CSID.SC_FieldBossNotice)
{
    public uint userActorId;
    public uint fieldBossIndex;
    public int noticeIndex;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref userActorId);
        se.Serialize(ref fieldBossIndex);
        se.Serialize(ref noticeIndex);
    }
}

/// <summary>The next field boss. All zeros: there is none.</summary>
public sealed class SC_FieldBossOpenData() : Packet(CSID.SC_FieldBossOpenData)
{
    public uint mapIndex;
    public uint fieldBossTimeIndex;
    public int openTimeLocal;
    public uint[] fieldBossRuleIndexArr = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref mapIndex);
        se.Serialize(ref fieldBossTimeIndex);
        se.Serialize(ref openTimeLocal);
        se.Serialize(ref fieldBossRuleIndexArr, 3);
    }
}

public sealed class SC_FieldBossRewardGrade() : Packet(CSID.SC_FieldBossRewardGrade)
{
    public uint actorId;
    public int openTimeLocal;
    public FieldBossRewardGrade grade;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        se.Serialize(ref openTimeLocal);
        PackHelper.Serialize(se, ref grade);
    }
}

public sealed class SC_FieldBossPlayResult() : Packet(CSID.SC_FieldBossPlayResult)
{
    public bool isBossTimeOut;
    public Reward reward;
    public int damage;
    public sbyte rank;
    public FieldBossRewardGrade grade;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref isBossTimeOut);
        reward.Serialize(se);
        se.Serialize(ref damage);
        se.Serialize(ref rank);
        PackHelper.Serialize(se, ref grade);
    }
}

public sealed class SC_FieldBossZoneStartEnterEvent() : Packet(CSID.SC_FieldBossZoneStartEnterEvent)
{
    public uint zoneIndex;

    public override void SerializeBody(Serializer se) => se.Serialize(ref zoneIndex);
}

public sealed class CS_FieldBossZoneStopEnterEvent() : Packet(CSID.CS_FieldBossZoneStopEnterEvent)
{
    public uint zoneIndex;

    public override void SerializeBody(Serializer se) => se.Serialize(ref zoneIndex);
}

public sealed class SC_FieldBossZoneStopEnterEvent() : Packet(CSID.SC_FieldBossZoneStopEnterEvent)
{
    public uint zoneIndex;

    public override void SerializeBody(Serializer se) => se.Serialize(ref zoneIndex);
}
