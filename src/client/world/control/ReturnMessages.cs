/// <summary>The recall has been cast: the player wants to be put into the camp of this map.</summary>
public sealed class CS_ReturnCampJump() : Packet(CSID.CS_ReturnCampJump)
{
    public uint mapIndex;

    public override void SerializeBody(Serializer se) => se.Serialize(ref mapIndex);
}

/// <summary>Follows the warp that has put him there.</summary>
public sealed class SC_ReturnCampJump() : Packet(CSID.SC_ReturnCampJump)
{
    public E_RESULT eResult;
    public uint mapIndex;
    public uint returnCampAreaIndex;
    public ReturnCampJumpReason reason;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref mapIndex);
        se.Serialize(ref returnCampAreaIndex);
        PackHelper.Serialize(se, ref reason);
    }
}

/// <summary>The camp that the player returns to is in another area now.</summary>
public sealed class SC_ReturnCampChangeArea() : Packet(CSID.SC_ReturnCampChangeArea)
{
    public uint mapIndex;
    public uint returnCampAreaIndex;
    public bool isNewReturnCamp;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref mapIndex);
        se.Serialize(ref returnCampAreaIndex);
        se.Serialize(ref isNewReturnCamp);
    }
}
