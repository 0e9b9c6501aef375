/// <summary>A bot has crossed the border of an area or zone.</summary>
public abstract class BotRegionPacket(CSID id) : Packet(id)
{
    public long ownerCharNo;
    public uint botActorId;
    public E_REGION_TYPE regionType;
    public uint regionIndex;
    public E_REGION_ACTION regionAction;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref ownerCharNo);
        se.Serialize(ref botActorId);
        PackHelper.Serialize(se, ref regionType);
        se.Serialize(ref regionIndex);
        PackHelper.Serialize(se, ref regionAction);
    }
}

public sealed class CS_BotRegion() : BotRegionPacket(CSID.CS_BotRegion);

public sealed class SC_BotRegion() : BotRegionPacket(CSID.SC_BotRegion);

/// <summary>Where a bot is and where it heads, as its owner's client reports it.</summary>
public abstract class BotMovePacket(CSID id) : Packet(id)
{
    public uint actorId;
    public Pos3D currentPos;
    public Pos3D currentDirection;
    public Pos3D targetPos;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        currentPos.Serialize(se);
        currentDirection.Serialize(se);
        targetPos.Serialize(se);
    }
}

public sealed class CS_BotMove() : BotMovePacket(CSID.CS_BotMove);

public sealed class SC_BotMove() : BotMovePacket(CSID.SC_BotMove);
