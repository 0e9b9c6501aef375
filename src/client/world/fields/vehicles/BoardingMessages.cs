public sealed class CS_ControllableObjEmbarkStart() : Packet(CSID.CS_ControllableObjEmbarkStart)
{
    public uint targetActorId;

    public override void SerializeBody(Serializer se) => se.Serialize(ref targetActorId);
}

public sealed class SC_ControllableObjEmbarkStart() : Packet(CSID.SC_ControllableObjEmbarkStart)
{
    public uint playerActorId;
    public uint targetActorId;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref playerActorId);
        se.Serialize(ref targetActorId);
    }
}

public sealed class SC_ControllableObjEmbarkFinish() : Packet(CSID.SC_ControllableObjEmbarkFinish)
{
    public uint playerActorId;
    public uint targetActorId;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref playerActorId);
        se.Serialize(ref targetActorId);
    }
}

public sealed class CS_ControllableObjDisembark() : Packet(CSID.CS_ControllableObjDisembark);

public sealed class SC_ControllableObjDisembark() : Packet(CSID.SC_ControllableObjDisembark)
{
    public uint playerActorId;
    public uint targetActorId;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref playerActorId);
        se.Serialize(ref targetActorId);
    }
}

/// <summary>The object can be boarded again.</summary>
public sealed class SC_ControllableObjActivated() : Packet(CSID.SC_ControllableObjActivated)
{
    public uint controlObjActorId;

    public override void SerializeBody(Serializer se) => se.Serialize(ref controlObjActorId);
}
