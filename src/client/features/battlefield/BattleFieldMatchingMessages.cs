public sealed class SC_BattleFieldMatchingStart() : Packet(CSID.SC_BattleFieldMatchingStart)
{
    public byte entryType;
    public uint normalWatingCount;
    public uint freepassWatingCount;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref entryType);
        se.Serialize(ref normalWatingCount);
        se.Serialize(ref freepassWatingCount);
    }
}

public sealed class SC_BattleFieldMatchingResult() : Packet(CSID.SC_BattleFieldMatchingResult)
{
    public E_RESULT result;

    public override void SerializeBody(Serializer se) => PackHelper.Serialize(se, ref result);
}

/// <summary>A place is ready. The ticks are milliseconds.</summary>
public sealed class SC_BattleFieldInvite() : Packet(CSID.SC_BattleFieldInvite)
{
    public int ruleIndex;
    public int gameServerIndex;
    public uint gameHostIndex;
    public long leftTimeTick;
    public long totalTimeTick;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref ruleIndex);
        se.Serialize(ref gameServerIndex);
        se.Serialize(ref gameHostIndex);
        se.Serialize(ref leftTimeTick);
        se.Serialize(ref totalTimeTick);
    }
}
