public sealed class SC_PartyRaidStatusNotify() : Packet(CSID.SC_PartyRaidStatusNotify)
{
    public FIELD_STATE fieldState;
    public int reaminTime;
    public PartyRaidPlayerData[] partyRaidPlayerData = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref fieldState);
        se.Serialize(ref reaminTime);
        se.SerializeVector(ref partyRaidPlayerData);
    }
}

public sealed class SC_PartyRaidJoinMatchNotify() : Packet(CSID.SC_PartyRaidJoinMatchNotify)
{
    public uint goalCount;
    public uint currentCount;
    public int firstPlayerMatchingStartTime;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref goalCount);
        se.Serialize(ref currentCount);
        se.Serialize(ref firstPlayerMatchingStartTime);
    }
}

public sealed class CS_PartyRaidFieldStateRequest() : Packet(CSID.CS_PartyRaidFieldStateRequest);

public sealed class SC_PartyRaidFieldStateResponse() : Packet(CSID.SC_PartyRaidFieldStateResponse)
{
    public E_RESULT eResult;
    public FIELD_STATE fieldState;
    public int reaminTime;
    public PartyRaidPlayerData[] partyRaidPlayerData = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        PackHelper.Serialize(se, ref fieldState);
        se.Serialize(ref reaminTime);
        se.SerializeVector(ref partyRaidPlayerData);
    }
}

public sealed class CS_PartyRaidPosActionCmd() : Packet(CSID.CS_PartyRaidPosActionCmd)
{
    public PartyRaidPosActionCmdType actionCmd;
    public Pos3D actionPos;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref actionCmd);
        actionPos.Serialize(se);
    }
}

public sealed class SC_PartyRaidPosActionCmd() : Packet(CSID.SC_PartyRaidPosActionCmd)
{
    public E_RESULT result;
    public uint actorId;
    public E_REALM realm;
    public PartyRaidPosActionCmdType actionCmd;
    public Pos3D actionPos;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref actorId);
        PackHelper.Serialize(se, ref realm);
        PackHelper.Serialize(se, ref actionCmd);
        actionPos.Serialize(se);
    }
}

public sealed class CS_PartyRaidResultRequest() : Packet(CSID.CS_PartyRaidResultRequest);

public sealed class SC_PartyRaidResultResponse() : Packet(CSID.SC_PartyRaidResultResponse)
{
    public E_RESULT result;

    public override void SerializeBody(Serializer se) => PackHelper.Serialize(se, ref result);
}

/// <summary>What a member has done in a raid.</summary>
public struct PartyRaidPlayerData : ISerializer<PartyRaidPlayerData>
{
    public ulong charNo;
    public int attackDamageAmount;
    public int attackedDamageAmount;
    public int healAmount;
    public int deathCount;
    public long score;
    public bool isSupport;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref attackDamageAmount);
        se.Serialize(ref attackedDamageAmount);
        se.Serialize(ref healAmount);
        se.Serialize(ref deathCount);
        se.Serialize(ref score);
        se.Serialize(ref isSupport);
    }
}
