/// <summary>The recall has been cast: the player wants to be put into the camp of this map.</summary>
public sealed partial class CS_ReturnCampJump() : Packet(CSID.CS_ReturnCampJump)
{
    public uint mapIndex;
}

/// <summary>Follows the warp that has put him there.</summary>
public sealed partial class SC_ReturnCampJump() : Packet(CSID.SC_ReturnCampJump)
{
    public E_RESULT eResult;
    public uint mapIndex;
    public uint returnCampAreaIndex;
    public ReturnCampJumpReason reason;
}

/// <summary>The camp that the player returns to is in another area now.</summary>
public sealed partial class SC_ReturnCampChangeArea() : Packet(CSID.SC_ReturnCampChangeArea)
{
    public uint mapIndex;
    public uint returnCampAreaIndex;
    public bool isNewReturnCamp;
}
