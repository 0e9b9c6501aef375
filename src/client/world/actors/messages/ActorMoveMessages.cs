/// <summary>Tells the host where the player's character is and where it is heading. Sent several times a second.</summary>
public sealed partial class CS_CharacterMove() : Packet(CSID.CS_CharacterMove)
{
    public long charNo;
    public Pos3D stPos;
    public Pos3D stPosTarget;
    public float actorSpeed;
    public long currentTick;
    public int frames;
}

public sealed partial class SC_CharacterMove() : Packet(CSID.SC_CharacterMove)
{
    public long charNo;
    public Pos3D stPos;
    public Pos3D stPosTarget;
}

/// <summary>An actor of the host walks, to a place or after another actor.</summary>
public sealed partial class SC_ActorMove() : Packet(CSID.SC_ActorMove)
{
    public uint actorId;
    public Pos3D pos;
    public uint targetActorId;
    public Pos3D posTarget;
}

public sealed partial class SC_ActorWarp() : Packet(CSID.SC_ActorWarp)
{
    public uint actorId;
    public Pos3D warpedPos;
}

/// <summary>A skill moves its user.</summary>
public sealed partial class CS_ActorMoveSkill() : Packet(CSID.CS_ActorMoveSkill)
{
    public uint actorId;
    public uint skillUid;
    public uint skillLevelIndex;
    public Pos3D targetPos;
    public float time;
}

public sealed partial class SC_ActorMoveSkill() : Packet(CSID.SC_ActorMoveSkill)
{
    public uint actorId;
    public Pos3D targetPos;
    public float time;
}

/// <summary>Another player flies an air route.</summary>
public sealed partial class SC_ActorFlyingMove() : Packet(CSID.SC_ActorFlyingMove)
{
    public uint actorId;
    public Pos3D pos;
    public Pos3D posTarget;
    public int flightObjectIndex;
}

/// <summary>The server has no navigation mesh and asks the client to plan a stroll.</summary>
public sealed partial class SC_ActorRandomMovePathReq() : Packet(CSID.SC_ActorRandomMovePathReq)
{
    public uint requestSeq;
    public uint actorId;
    public Pos3D posOrigin;
    public uint moveRange;
}

/// <summary>The server asks the client to plan a walk.</summary>
public sealed partial class SC_ActorMovePathReq() : Packet(CSID.SC_ActorMovePathReq)
{
    public uint requestSeq;
    public uint actorId;
    public Pos3D posOrigin;
    public uint targetActorId;
    public Pos3D posTarget;
}

public partial struct PathNode : ISerializer<PathNode>
{
    public Pos3D destPos;

    /// <summary>How long the walk from the previous node takes.</summary>
    public ushort delayMsec;
}

/// <summary>The planned walk, as timed nodes.</summary>
public sealed class CS_ActorMovePathResp() : Packet(CSID.CS_ActorMovePathResp)
{
    public const byte MAX_NODE = 16;

    public uint actorId;
    public uint requestSeq;
    public byte nPathNode;
    public PathNode[] pathNodes = new PathNode[MAX_NODE];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        se.Serialize(ref requestSeq);
        se.SerializeCount(ref nPathNode, MAX_NODE);
        se.SerializeRecords(ref pathNodes, nPathNode);
    }
}
