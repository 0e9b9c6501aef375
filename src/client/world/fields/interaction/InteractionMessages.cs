public sealed partial class CS_InteractableObjInteractStart() : Packet(CSID.CS_InteractableObjInteractStart)
{
    /// <summary>
    /// Converted from the map object ID with the loaded scene's ID; the handlers of the answers
    /// convert it back with ToMapObjectID.
    /// </summary>
    public uint fieldObjIndex;
}

public sealed partial class SC_InteractableObjInteractStart() : Packet(CSID.SC_InteractableObjInteractStart)
{
    public uint fieldObjIndex;
    public E_RESULT result;
}

public sealed partial class SC_InteractableObjStatusChange() : Packet(CSID.SC_InteractableObjStatusChange)
{
    public InteractableObjInfo objInfo;
}

public sealed partial class SC_InteractableObjList() : Packet(CSID.SC_InteractableObjList)
{
    public InteractableObjInfo[] objInfoList = [];
}

public partial struct InteractableObjInfo : ISerializer<InteractableObjInfo>
{
    public uint fieldObjIndex;
    public InteractableObjState state;
    /// <summary>
    /// Milliseconds; SetInteractState receives them times 0.001, the events unchanged.
    /// </summary>
    public int stateDurationMsec;
    /// <summary>
    /// When a use ends, the events take the actor stored on the object instead.
    /// </summary>
    public uint interactPlayerActorId;
}
