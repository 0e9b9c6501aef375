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

/// <summary>Tells the host where the player's character is and where it is heading. Sent several times a second.</summary>
public sealed class CS_CharacterMove() : Packet(CSID.CS_CharacterMove)
{
    public long charNo;
    public Pos3D stPos;
    public Pos3D stPosTarget;
    public float actorSpeed;
    public long currentTick;
    public int frames;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        stPos.Serialize(se);
        stPosTarget.Serialize(se);
        se.Serialize(ref actorSpeed);
        se.Serialize(ref currentTick);
        se.Serialize(ref frames);
    }
}

public sealed class SC_CharacterMove() : Packet(CSID.SC_CharacterMove)
{
    public long charNo;
    public Pos3D stPos;
    public Pos3D stPosTarget;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        stPos.Serialize(se);
        stPosTarget.Serialize(se);
    }
}

/// <summary>An actor of the host walks, to a place or after another actor.</summary>
public sealed class SC_ActorMove() : Packet(CSID.SC_ActorMove)
{
    public uint actorId;
    public Pos3D pos;
    public uint targetActorId;
    public Pos3D posTarget;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        pos.Serialize(se);
        se.Serialize(ref targetActorId);
        posTarget.Serialize(se);
    }
}
