public sealed partial class CS_ControllableObjEmbarkStart() : Packet(CSID.CS_ControllableObjEmbarkStart)
{
    /// <summary>
    /// The request names the target alone and has no field for who boards, whereas the two server
    /// messages about embarking carry both ids.
    /// </summary>
    public uint targetActorId;
}

public sealed partial class SC_ControllableObjEmbarkStart() : Packet(CSID.SC_ControllableObjEmbarkStart)
{
    public uint playerActorId;
    public uint targetActorId;
}

public sealed partial class SC_ControllableObjEmbarkFinish() : Packet(CSID.SC_ControllableObjEmbarkFinish)
{
    public uint playerActorId;
    public uint targetActorId;
}

/// <summary>
/// Has no field at all, so neither the player nor the vehicle is named in it.
/// </summary>
public sealed class CS_ControllableObjDisembark() : Packet(CSID.CS_ControllableObjDisembark);

public sealed partial class SC_ControllableObjDisembark() : Packet(CSID.SC_ControllableObjDisembark)
{
    public uint playerActorId;
    public uint targetActorId;
}

/// <summary>The object can be boarded again.</summary>
public sealed partial class SC_ControllableObjActivated() : Packet(CSID.SC_ControllableObjActivated)
{
    /// <summary>
    /// No player id here, unlike in the disembark message.
    /// </summary>
    public uint controlObjActorId;
}
