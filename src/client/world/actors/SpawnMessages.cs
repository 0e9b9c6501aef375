/// <summary>An actor appears in the field.</summary>
public sealed class SC_ActorSpawn() : Packet(CSID.SC_ActorSpawn)
{
    public ActorInfo actorInfo = new();

    public override void SerializeBody(Serializer se) => actorInfo.Serialize(se);
}

/// <summary>An actor leaves the field.</summary>
public sealed class SC_ActorRemove() : Packet(CSID.SC_ActorRemove)
{
    public uint actorId;

    public override void SerializeBody(Serializer se) => se.Serialize(ref actorId);
}
