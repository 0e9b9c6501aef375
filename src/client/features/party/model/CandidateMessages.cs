/// <summary>A character that the player wants to play with again.</summary>
public struct PartyCandidate : ISerializer<PartyCandidate>
{
    public long userNo;
    public long charNo;
    public int registerTime;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref userNo);
        se.Serialize(ref charNo);
        se.Serialize(ref registerTime);
    }
}

public sealed class CS_PartyCandidatesList() : Packet(CSID.CS_PartyCandidatesList);

public sealed class SC_PartyCandidatesList() : Packet(CSID.SC_PartyCandidatesList)
{
    public E_RESULT result;
    public PartyCandidate[] candidates = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.SerializeVector(ref candidates);
    }
}

public sealed class SC_PartyCandidatesListSummary() : Packet(CSID.SC_PartyCandidatesListSummary)
{
    public CharacterInfoSummary[] summaries = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref summaries);
}

/// <summary>Only those who are online.</summary>
public sealed class SC_PartyCandidatesListLive() : Packet(CSID.SC_PartyCandidatesListLive)
{
    public UserInfoSummaryLive[] summaries = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref summaries);
}

public sealed class CS_PartyCandidatesAdd() : Packet(CSID.CS_PartyCandidatesAdd)
{
    public long targetUserNo;
    public long targetCharNo;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref targetUserNo);
        se.Serialize(ref targetCharNo);
    }
}

public sealed class SC_PartyCandidatesAdd() : Packet(CSID.SC_PartyCandidatesAdd)
{
    public E_RESULT result;

    public override void SerializeBody(Serializer se) => PackHelper.Serialize(se, ref result);
}

public sealed class CS_PartyCandidatesRemove() : Packet(CSID.CS_PartyCandidatesRemove)
{
    public long targetCharNo;

    public override void SerializeBody(Serializer se) => se.Serialize(ref targetCharNo);
}

public sealed class SC_PartyCandidatesRemove() : Packet(CSID.SC_PartyCandidatesRemove)
{
    public E_RESULT result;

    public override void SerializeBody(Serializer se) => PackHelper.Serialize(se, ref result);
}

public sealed class CS_PartyCandidatesRemoveAll() : Packet(CSID.CS_PartyCandidatesRemoveAll);

public sealed class SC_PartyCandidatesRemoveAll() : Packet(CSID.SC_PartyCandidatesRemoveAll)
{
    public E_RESULT result;

    public override void SerializeBody(Serializer se) => PackHelper.Serialize(se, ref result);
}
