public sealed class CS_FieldChannelList() : Packet(CSID.CS_FieldChannelList)
{
    public uint mapIndex;

    /// <summary>From 1; 0 asks for the page with the player's own channel.</summary>
    public uint reqPageNo;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref mapIndex);
        se.Serialize(ref reqPageNo);
    }
}

public sealed class SC_FieldChannelList() : Packet(CSID.SC_FieldChannelList)
{
    public E_RESULT result;
    public uint mapIndex;
    public uint currPageNo;
    public uint totalPageNo;
    public HostChannelInfo[] hostChannels = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref mapIndex);
        se.Serialize(ref currPageNo);
        se.Serialize(ref totalPageNo);
        se.SerializeVector(ref hostChannels);
    }
}
