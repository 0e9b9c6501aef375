public sealed class CS_InteractableObjInteractStart() : Packet(CSID.CS_InteractableObjInteractStart)
{
    public uint fieldObjIndex;

    public override void SerializeBody(Serializer se) => se.Serialize(ref fieldObjIndex);
}

public sealed class SC_InteractableObjInteractStart() : Packet(CSID.SC_InteractableObjInteractStart)
{
    public uint fieldObjIndex;
    public E_RESULT result;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref fieldObjIndex);
        PackHelper.Serialize(se, ref result);
    }
}

public sealed class SC_InteractableObjStatusChange() : Packet(CSID.SC_InteractableObjStatusChange)
{
    public InteractableObjInfo objInfo;

    public override void SerializeBody(Serializer se) => objInfo.Serialize(se);
}

public sealed class SC_InteractableObjList() : Packet(CSID.SC_InteractableObjList)
{
    public InteractableObjInfo[] objInfoList = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref objInfoList);
}

public struct InteractableObjInfo : ISerializer<InteractableObjInfo>
{
    public uint fieldObjIndex;
    public InteractableObjState state;
    public int stateDurationMsec;
    public uint interactPlayerActorId;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref fieldObjIndex);
        PackHelper.Serialize(se, ref state);
        se.Serialize(ref stateDurationMsec);
        se.Serialize(ref interactPlayerActorId);
    }
}
