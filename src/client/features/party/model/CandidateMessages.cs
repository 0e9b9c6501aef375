/// <summary>A character that the player wants to play with again.</summary>
public partial struct PartyCandidate : ISerializer<PartyCandidate>
{
    public long userNo;
    public long charNo;
    public int registerTime;
}

/// <summary>
/// Has no fields of its own, so the id alone asks for the list; there is no page or filter to set.
/// </summary>
public sealed class CS_PartyCandidatesList() : Packet(CSID.CS_PartyCandidatesList);

public sealed partial class SC_PartyCandidatesList() : Packet(CSID.SC_PartyCandidatesList)
{
    public E_RESULT result;
    /// <summary>
    /// Starts empty rather than null, so code that loops over a freshly made packet needs no null
    /// check.
    /// </summary>
    public PartyCandidate[] candidates = [];
}

public sealed partial class SC_PartyCandidatesListSummary() : Packet(CSID.SC_PartyCandidatesListSummary)
{
    public CharacterInfoSummary[] summaries = [];
}

/// <summary>Only those who are online.</summary>
public sealed partial class SC_PartyCandidatesListLive() : Packet(CSID.SC_PartyCandidatesListLive)
{
    public UserInfoSummaryLive[] summaries = [];
}

public sealed partial class CS_PartyCandidatesAdd() : Packet(CSID.CS_PartyCandidatesAdd)
{
    /// <summary>
    /// Adding names both the user and the character, while the removal below names the character
    /// only.
    /// </summary>
    public long targetUserNo;
    public long targetCharNo;
}

public sealed partial class SC_PartyCandidatesAdd() : Packet(CSID.SC_PartyCandidatesAdd)
{
    public E_RESULT result;
}

public sealed partial class CS_PartyCandidatesRemove() : Packet(CSID.CS_PartyCandidatesRemove)
{
    public long targetCharNo;
}

public sealed partial class SC_PartyCandidatesRemove() : Packet(CSID.SC_PartyCandidatesRemove)
{
    public E_RESULT result;
}

/// <summary>
/// Differs from the single removal by its id and by naming no character: the request covers the
/// list as a whole.
/// </summary>
public sealed class CS_PartyCandidatesRemoveAll() : Packet(CSID.CS_PartyCandidatesRemoveAll);

public sealed partial class SC_PartyCandidatesRemoveAll() : Packet(CSID.SC_PartyCandidatesRemoveAll)
{
    public E_RESULT result;
}
