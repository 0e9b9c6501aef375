public sealed partial class SC_HolyWarMatchingStart() : Packet(CSID.SC_HolyWarMatchingStart)
{
    public uint normalWatingCount;
}

public sealed partial class SC_HolyWarMatchingResult() : Packet(CSID.SC_HolyWarMatchingResult)
{
    public E_RESULT result;
}

public sealed partial class SC_HolyWarInvite() : Packet(CSID.SC_HolyWarInvite)
{
    public E_RESULT result;
    public int conflictIndex;
    public int gameServerIndex;
    public int gameHostIndex;
    public int remainSeconds;
}

public sealed partial class CS_HolyWarJoin() : Packet(CSID.CS_HolyWarJoin)
{
    /// <summary>
    /// Taken from PartyMatchingManager.JoinKey when the request is sent.
    /// </summary>
    public long joinKey;
}

public sealed partial class SC_HolyWarJoin() : Packet(CSID.SC_HolyWarJoin)
{
    /// <summary>
    /// Decides whether loading starts; the party play receives the reply whatever the result.
    /// </summary>
    public E_RESULT result;
    public int conflictIndex;
    /// <summary>
    /// Its mapIndex tells the loading which map to prepare, and is read for that only after a
    /// success.
    /// </summary>
    public ClientHostEntryInfo clientHostEntryInfo;
}
