/// <summary>What is to be matched. For battlefield, skirmish and dimension raid the map index is that of a rule.</summary>
public struct MatchArgument : ISerializer<MatchArgument>
{
    public E_MATCH_TYPE matchType;
    public int mapIndex;
    public ArenaPlayType playType;
    public IndunJoinType indunJoinType;

    /// <summary>
    /// The type goes first because it decides whether playType is there at all: only the two arena
    /// matches carry it. For the others a reader leaves playType as it was, so the condition has to
    /// be the same at both ends, or indunJoinType is read from the wrong place.
    /// </summary>
    public void Serialize(Serializer se)
    {
        PackHelper.Serialize(se, ref matchType);
        se.Serialize(ref mapIndex);
        if (matchType is E_MATCH_TYPE.ARENA_COLOSSEUM_MATCH or E_MATCH_TYPE.ARENA_PVP_MATCH)
            PackHelper.Serialize(se, ref playType);
        PackHelper.Serialize(se, ref indunJoinType);
    }
}

public partial struct MatchPlayer : ISerializer<MatchPlayer>
{
    public long userNo;
    public long charNo;
    public uint charIndex;
    public uint rootCharIndex;
}

public partial struct MatchMember : ISerializer<MatchMember>
{
    public MatchPlayer player;
    public E_USER_MATCH_STATE memberState;
}

public sealed partial class CS_MatchStart() : Packet(CSID.CS_MatchStart)
{
    public MatchArgument matchArgument;
}

public sealed partial class SC_MatchStart() : Packet(CSID.SC_MatchStart)
{
    public E_RESULT result;
    /// <summary>
    /// On success, a skirmish type here closes the entry window in the manager's SC_MatchStart.
    /// </summary>
    public MatchArgument matchArgument;
}

/// <summary>A match is made; the content's join request brings the key.</summary>
public sealed partial class SC_MatchResult() : Packet(CSID.SC_MatchResult)
{
    public MatchArgument matchArgument;
    public long joinKey;
    public bool isSameServer;
    public int serverIndex;
    public int joinExpiredEpochTime;
}

/// <summary>The progress of a matching. A failure ends it, also after the player's own cancel.</summary>
public sealed class SC_MatchingNotify() : Packet(CSID.SC_MatchingNotify)
{
    public E_RESULT result;
    public long joinKey;
    public MatchArgument matchArgument;
    public byte currentMemberCount;
    public byte maxMemberCount;
    /// <summary>
    /// Decides the display: false leads to the queue, true to a match whose players a leader has
    /// chosen.
    /// </summary>
    public bool isManual;
    public bool isFreePass;
    public int firstPlayerMatchingStartTime;

    public override void SerializeBody(Serializer se)
    {
        // A failure consists of the result alone. Its other fields keep their defaults, so a
        // handler must check the result before it reads them.
        PackHelper.Serialize(se, ref result);
        if (result != E_RESULT.SUCCESSED)
            return;

        se.Serialize(ref joinKey);
        // Written in place by the argument's own method, so its length varies with the match type.
        matchArgument.Serialize(se);
        se.Serialize(ref currentMemberCount);
        se.Serialize(ref maxMemberCount);
        se.Serialize(ref isManual);
        se.Serialize(ref isFreePass);
        se.Serialize(ref firstPlayerMatchingStartTime);
    }
}

public sealed partial class SC_MatchingErrorNotify() : Packet(CSID.SC_MatchingErrorNotify)
{
    public E_RESULT result;
    public long joinKey;
    /// <summary>
    /// Handed to ShowErrorCode with the result, to tell whom the error concerns.
    /// </summary>
    public long userNo;
}

/// <summary>
/// Names no match and has no fields: it withdraws the player from the automatic queue, while manual
/// matches are left by CS_StartManualMatch or CS_InviteResponseManualMatch.
/// </summary>
public sealed class CS_MatchCancel() : Packet(CSID.CS_MatchCancel);

public sealed partial class SC_MatchCancel() : Packet(CSID.SC_MatchCancel)
{
    /// <summary>
    /// Only shown to the player; a failing SC_MatchingNotify is what clears the matching.
    /// </summary>
    public E_RESULT result;
}
