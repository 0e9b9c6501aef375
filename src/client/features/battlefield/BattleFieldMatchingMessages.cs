public sealed partial class SC_BattleFieldMatchingStart() : Packet(CSID.SC_BattleFieldMatchingStart)
{
    public byte entryType;
    /// <summary>
    /// Counted apart from those with a free pass.
    /// </summary>
    public uint normalWatingCount;
    public uint freepassWatingCount;
}

public sealed partial class SC_BattleFieldMatchingResult() : Packet(CSID.SC_BattleFieldMatchingResult)
{
    public E_RESULT result;
}

/// <summary>A place is ready. The ticks are milliseconds.</summary>
public sealed partial class SC_BattleFieldInvite() : Packet(CSID.SC_BattleFieldInvite)
{
    /// <summary>
    /// The index of a battlefield rule, not of a map.
    /// </summary>
    public int ruleIndex;
    public int gameServerIndex;
    public uint gameHostIndex;
    /// <summary>
    /// Together with totalTimeTick it gives the share left: 15000 of 60000 is a quarter.
    /// </summary>
    public long leftTimeTick;
    public long totalTimeTick;
}
