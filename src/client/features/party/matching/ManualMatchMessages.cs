/// <summary>The lists hold character numbers.</summary>
public sealed class CS_RequestManualMatch() : Packet(CSID.CS_RequestManualMatch)
{
    public MatchArgument matchArgument;
    public long[] listGuild = [];
    public long[] listParty = [];

    public override void SerializeBody(Serializer se)
    {
        matchArgument.Serialize(se);
        se.SerializeVector(ref listGuild);
        se.SerializeVector(ref listParty);
    }
}

public sealed class SC_RequestManualMatch() : Packet(CSID.SC_RequestManualMatch)
{
    public E_RESULT eResult;
    public long joinKey;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref joinKey);
    }
}

/// <summary>The answers so far. The lists hold user numbers, the leader's among them.</summary>
public sealed class SC_ResultManualMatch() : Packet(CSID.SC_ResultManualMatch)
{
    public E_RESULT eResult;
    public long joinKey;
    public long[] inviteePlayers = [];
    public long[] acceptedPlayers = [];
    public long[] failedInviteePlayers = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref joinKey);
        se.SerializeVector(ref inviteePlayers);
        se.SerializeVector(ref acceptedPlayers);
        se.SerializeVector(ref failedInviteePlayers);
    }
}

public sealed class SC_InviteManualMatch() : Packet(CSID.SC_InviteManualMatch)
{
    public long joinKey;
    public MatchPlayer requester;
    public string charNick = "";
    public int invitieExpiredEpochTime;
    public MatchArgument matchArgument;
    public uint colosseumRuleIndex;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref joinKey);
        requester.Serialize(se);
        se.Serialize(ref charNick);
        se.Serialize(ref invitieExpiredEpochTime);
        matchArgument.Serialize(se);
        se.Serialize(ref colosseumRuleIndex);
    }
}

public sealed class CS_InviteResponseManualMatch() : Packet(CSID.CS_InviteResponseManualMatch)
{
    public long joinKey;
    public bool isAccept;
    public MatchArgument matchArgument;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref joinKey);
        se.Serialize(ref isAccept);
        matchArgument.Serialize(se);
    }
}

public sealed class SC_InviteResponseManualMatch() : Packet(CSID.SC_InviteResponseManualMatch)
{
    public E_RESULT eResult;
    public long joinKey;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref joinKey);
    }
}

/// <summary>The leader starts the match, or gives it up.</summary>
public sealed class CS_StartManualMatch() : Packet(CSID.CS_StartManualMatch)
{
    public long joinKey;
    public bool isAccept;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref joinKey);
        se.Serialize(ref isAccept);
    }
}

public sealed class SC_StartManualMatch() : Packet(CSID.SC_StartManualMatch)
{
    public E_RESULT eResult;
    public long joinKey;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref joinKey);
    }
}

public sealed class CS_SoloPlayMatchingStart() : Packet(CSID.CS_SoloPlayMatchingStart)
{
    public PartyRule partyContentsType;
    public long partyContentsVar;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref partyContentsType);
        se.Serialize(ref partyContentsVar);
    }
}

public sealed class SC_SoloPlayMatchingStartFailed() : Packet(CSID.SC_SoloPlayMatchingStartFailed)
{
    public E_RESULT result;

    public override void SerializeBody(Serializer se) => PackHelper.Serialize(se, ref result);
}

public struct ManualMatchRequestInfo : ISerializer<ManualMatchRequestInfo>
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

    public void Serialize(Serializer se)
    {
        PackHelper.Serialize(se, ref cmd);
        se.Serialize(ref userNo);
        se.Serialize(ref charNo);
        se.Serialize(ref mapIndex);
        se.Serialize(ref questGroupIndex);
        se.Serialize(ref gameServerIndex);
        se.Serialize(ref colosseumRuleIndex);
        PackHelper.Serialize(se, ref colosseumPlayType);
        se.Serialize(ref colosseumMatchPoint);
    }

    public override readonly string ToString() =>
        $"ManualMatchRequestInfo : userNo {userNo}, charNo {charNo}, mapIndex {mapIndex}, questGroupIndex{questGroupIndex}, " +
        $"ruleIndex{colosseumRuleIndex}, colosseumPlayType{colosseumPlayType}, purpose {cmd}";
}
