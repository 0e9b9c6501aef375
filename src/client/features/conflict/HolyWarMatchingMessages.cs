/// <summary>
/// Describes the packets that tell of matching for a holy war: its start, its result, the
/// invitation and the joining. Each body passes its fields by reference in a fixed order, and that
/// order is the layout on the wire.
/// </summary>
public sealed class SC_HolyWarMatchingStart() : Packet(CSID.SC_HolyWarMatchingStart)
{
    public uint normalWatingCount;

    public override void SerializeBody(Serializer se) => se.Serialize(ref normalWatingCount);
}

public sealed class SC_HolyWarMatchingResult() : Packet(CSID.SC_HolyWarMatchingResult)
{
    public E_RESULT result;

    public override void SerializeBody(Serializer se) => PackHelper.Serialize(se, ref result);
}

public sealed class SC_HolyWarInvite() : Packet(CSID.SC_HolyWarInvite)
{
    public E_RESULT result;
    public int conflictIndex;
    public int gameServerIndex;
    public int gameHostIndex;
    public int remainSeconds;

    /// <summary>
    /// No names or tags are written beside the values, so swapping two of the integers would go
    /// unnoticed and mix up their meanings.
    /// </summary>
    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref conflictIndex);
        se.Serialize(ref gameServerIndex);
        se.Serialize(ref gameHostIndex);
        se.Serialize(ref remainSeconds);
    }
}

public sealed class SC_HolyWarJoin() : Packet(CSID.SC_HolyWarJoin)
{
    public E_RESULT result;
    public int conflictIndex;
    public ClientHostEntryInfo clientHostEntryInfo;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref conflictIndex);
        clientHostEntryInfo.Serialize(se);
    }
}
