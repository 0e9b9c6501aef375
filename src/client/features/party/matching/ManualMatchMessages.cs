/// <summary>The lists hold character numbers.</summary>
public sealed partial class CS_RequestManualMatch() : Packet(CSID.CS_RequestManualMatch)
{
    public MatchArgument matchArgument;
    public long[] listGuild = [];
    public long[] listParty = [];
}

public sealed partial class SC_RequestManualMatch() : Packet(CSID.SC_RequestManualMatch)
{
    public E_RESULT eResult;
    /// <summary>
    /// The key names this match in the later messages: the invitation, its answer, the start and
    /// their replies.
    /// </summary>
    public long joinKey;
}

/// <summary>The answers so far. The lists hold user numbers, the leader's among them.</summary>
public sealed partial class SC_ResultManualMatch() : Packet(CSID.SC_ResultManualMatch)
{
    public E_RESULT eResult;
    public long joinKey;
    public long[] inviteePlayers = [];
    public long[] acceptedPlayers = [];
    public long[] failedInviteePlayers = [];
}

public sealed partial class SC_InviteManualMatch() : Packet(CSID.SC_InviteManualMatch)
{
    public long joinKey;
    public MatchPlayer requester;
    public string charNick = "";
    public int invitieExpiredEpochTime;
    /// <summary>
    /// Its map index may be that of a rule; MatchInvitation.Of turns it into a map.
    /// </summary>
    public MatchArgument matchArgument;
    /// <summary>
    /// Read only for the two arenas, where MatchInvitation.Of casts it to int and looks the rule up
    /// with it.
    /// </summary>
    public uint colosseumRuleIndex;
}

public sealed partial class CS_InviteResponseManualMatch() : Packet(CSID.CS_InviteResponseManualMatch)
{
    public long joinKey;
    /// <summary>
    /// False declines, which is also how RequestPartyMatchCancel withdraws a player who has been
    /// invited.
    /// </summary>
    public bool isAccept;
    /// <summary>
    /// Left at its default by RequestPartyMatchCancel, so on that path the key alone tells which
    /// match is declined.
    /// </summary>
    public MatchArgument matchArgument;
}

public sealed partial class SC_InviteResponseManualMatch() : Packet(CSID.SC_InviteResponseManualMatch)
{
    /// <summary>
    /// Any result releases the lock that the answer took, so a refused answer doesn't block the
    /// next one.
    /// </summary>
    public E_RESULT eResult;
    public long joinKey;
}

/// <summary>The leader starts the match, or gives it up.</summary>
public sealed partial class CS_StartManualMatch() : Packet(CSID.CS_StartManualMatch)
{
    public long joinKey;
    /// <summary>
    /// True starts the match with the players gathered; false gives it up, as
    /// RequestPartyMatchCancel does while the state is WaitManualMatchStart.
    /// </summary>
    public bool isAccept;
}

public sealed partial class SC_StartManualMatch() : Packet(CSID.SC_StartManualMatch)
{
    public E_RESULT eResult;
    public long joinKey;
}

public sealed partial class CS_SoloPlayMatchingStart() : Packet(CSID.CS_SoloPlayMatchingStart)
{
    public PartyRule partyContentsType;
    public long partyContentsVar;
}

public sealed partial class SC_SoloPlayMatchingStartFailed() : Packet(CSID.SC_SoloPlayMatchingStartFailed)
{
    public E_RESULT result;
}

public partial struct ManualMatchRequestInfo : ISerializer<ManualMatchRequestInfo>
{
    public E_MATCH_CMD cmd;
    public long userNo;
    public long charNo;
    public uint mapIndex;
    public uint questGroupIndex;
    public int gameServerIndex;
    public uint colosseumRuleIndex;
    public ArenaPlayType colosseumPlayType;
    public int colosseumMatchPoint;

    /// <summary>
    /// Leaves out gameServerIndex and colosseumMatchPoint, and prints cmd under the word "purpose".
    /// Being readonly, it can't change the struct it prints.
    /// </summary>
    public override readonly string ToString() =>
        $"ManualMatchRequestInfo : userNo {userNo}, charNo {charNo}, mapIndex {mapIndex}, questGroupIndex{questGroupIndex}, " +
        $"ruleIndex{colosseumRuleIndex}, colosseumPlayType{colosseumPlayType}, purpose {cmd}";
}
