public sealed partial class SC_PartyRaidStatusNotify() : Packet(CSID.SC_PartyRaidStatusNotify)
{
    public FIELD_STATE fieldState;
    public int reaminTime;
    /// <summary>
    /// The same element type serves the field state reply and SC_IndunResult, so changing it
    /// affects all three packets.
    /// </summary>
    public PartyRaidPlayerData[] partyRaidPlayerData = [];
}

public sealed partial class SC_PartyRaidJoinMatchNotify() : Packet(CSID.SC_PartyRaidJoinMatchNotify)
{
    /// <summary>
    /// Both counts are unsigned: subtracting a larger from a smaller one wraps, so 4 minus 5 gives
    /// 4294967295.
    /// </summary>
    public uint goalCount;
    public uint currentCount;
    public int firstPlayerMatchingStartTime;
}

/// <summary>
/// The CSID alone is the request; it has no fields.
/// </summary>
public sealed class CS_PartyRaidFieldStateRequest() : Packet(CSID.CS_PartyRaidFieldStateRequest);

public sealed partial class SC_PartyRaidFieldStateResponse() : Packet(CSID.SC_PartyRaidFieldStateResponse)
{
    public E_RESULT eResult;
    /// <summary>
    /// From here on the fields equal those of SC_PartyRaidStatusNotify, so one routine can show
    /// both.
    /// </summary>
    public FIELD_STATE fieldState;
    public int reaminTime;
    public PartyRaidPlayerData[] partyRaidPlayerData = [];
}

public sealed partial class CS_PartyRaidPosActionCmd() : Packet(CSID.CS_PartyRaidPosActionCmd)
{
    public PartyRaidPosActionCmdType actionCmd;
    public Pos3D actionPos;
}

public sealed partial class SC_PartyRaidPosActionCmd() : Packet(CSID.SC_PartyRaidPosActionCmd)
{
    public E_RESULT result;
    public uint actorId;
    public E_REALM realm;
    public PartyRaidPosActionCmdType actionCmd;
    public Pos3D actionPos;
}

public sealed class CS_PartyRaidResultRequest() : Packet(CSID.CS_PartyRaidResultRequest);

public sealed partial class SC_PartyRaidResultResponse() : Packet(CSID.SC_PartyRaidResultResponse)
{
    public E_RESULT result;
}

/// <summary>What a member has done in a raid.</summary>
public partial struct PartyRaidPlayerData : ISerializer<PartyRaidPlayerData>
{
    /// <summary>
    /// Unsigned, while the dimension raid uses long for charNo; C# does not compare the two without
    /// a cast.
    /// </summary>
    public ulong charNo;
    public int attackDamageAmount;
    public int attackedDamageAmount;
    public int healAmount;
    public int deathCount;
    public long score;
    public bool isSupport;
}
