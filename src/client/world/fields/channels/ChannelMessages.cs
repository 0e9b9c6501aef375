public sealed partial class CS_FieldChannelList() : Packet(CSID.CS_FieldChannelList)
{
    public uint mapIndex;

    /// <summary>From 1; 0 asks for the page with the player's own channel.</summary>
    public uint reqPageNo;
}

public sealed partial class SC_FieldChannelList() : Packet(CSID.SC_FieldChannelList)
{
    public E_RESULT result;
    public uint mapIndex;
    public uint currPageNo;
    public uint totalPageNo;
    public HostChannelInfo[] hostChannels = [];
}
