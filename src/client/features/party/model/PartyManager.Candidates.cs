/*
 * Keeps the local list of candidates in step with the server. The list reply says who is in it and
 * since when, the summary reply fills in details such as the name, and the live reply tells who is
 * connected. An added candidate enters the list only with the next list reply, whereas a removed
 * one goes as soon as the player confirms. Listeners of onUpdateDelegate redraw from
 * SimplePartyList, so it is raised after the list has changed.
 */
using static PartyTexts;

// The characters that the player wants to play with again, which the protocol also calls the simple party.
public sealed partial class PartyManager
{
    private const long NoCandidate = -1;

    /// <summary>
    /// Replaced by a newly sorted list on each successful list reply. Read SimplePartyList anew
    /// instead of holding on to the object.
    /// </summary>
    private List<FriendInformation> m_lstSimpleParty = [];

    /// <summary>The candidate that was added last, until its name is known.</summary>
    private long m_registCharNo = NoCandidate;

    /// <summary>Newest first.</summary>
    public IReadOnlyList<FriendInformation> SimplePartyList => m_lstSimpleParty;

    /// <summary>The candidates have changed.</summary>
    public XAction onUpdateDelegate { get; } = new();

    /// <summary>Raise it to have the list refreshed.</summary>
    public XAction onListUpdateDelegate { get; } = new();

    public FriendInformation? FindSimpleParty(long CharacterNumber) => m_lstSimpleParty.Find(candidate => candidate.CharacterNumber == CharacterNumber);

    public bool IsSimplePartyMember(long characterNumber) => FindSimpleParty(characterNumber) is not null;

    public void AddSimpleParty(long targetUserNo, long targetCharNo)
    {
        if (!DomainManager.instance.IsUserSameServerAsPlayer(targetCharNo))
        {
            Notice(TextEnum.MATCHING_MSG_05);
            return;
        }

        PacketFlow_SimpleParty.Send_CS_PartyCandidatesAdd(targetUserNo, targetCharNo);
        // Only one number is remembered: if a second candidate is added before the summary of the
        // first arrives, just the second gets the message.
        m_registCharNo = targetCharNo;
    }

    /// <summary>
    /// The candidate is looked up before the question, because his name is part of it. The local
    /// entry is dropped on OK without waiting for the reply; OnRemoveSimpleParty then tells the
    /// listeners.
    /// </summary>
    public void RemoveSimpleParty(long targetCharNo)
    {
        if (FindSimpleParty(targetCharNo) is not { } candidate)
            return;

        UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE.Text(), candidate.CharacterNick + TextEnum.UI_SIMPLEPARTY_03.Text()).OnOK = () =>
        {
            PacketFlow_SimpleParty.Send_CS_PartyCandidatesRemove(targetCharNo);
            RemoveSimplePartyData(candidate);
        };
    }

    /// <summary>
    /// Nothing is asked here, and the local list stays until the reply reaches
    /// OnRemoveSimplePartyAll.
    /// </summary>
    public void RemoveSimplePartyAll() => PacketFlow_SimpleParty.Send_CS_PartyCandidatesRemoveAll();

    public void RemoveSimplePartyData(FriendInformation candidate) => m_lstSimpleParty.Remove(candidate);

    public void ClearSimplePartyList() => m_lstSimpleParty.Clear();

    public void OnSimplePartyUpdate() => PacketFlow_SimpleParty.Send_CS_PartyCandidatesList(bForce: false);

    /// <summary>Removes nobody.</summary>
    public void OnPartyCandidatesList(SC_PartyCandidatesList reply)
    {
        // The refused request leaves the list as it is, and the listeners are not called.
        if (reply.result == E_RESULT.FAILED_PARTY_CANDIDATE_LIST_REQUEST_TOO_FAST)
        {
            Notice(nameof(E_RESULT.FAILED_PARTY_CANDIDATE_LIST_REQUEST_TOO_FAST));
            return;
        }
        // Listeners are called here, whereas a list with entries leaves that to the summary reply,
        // when the names are known too.
        if (reply.result == E_RESULT.FAILED_PARTY_CANDIDATE_LIST_EMPTY)
        {
            onUpdateDelegate.DoEach();
            return;
        }

        foreach (var record in reply.candidates)
        {
            // A known candidate keeps his object with the name and details that it has; a new one
            // has no more than numbers and time until his summary comes.
            if (FindSimpleParty(record.charNo) is { } known)
                known.UserNumber = record.userNo;
            else
                m_lstSimpleParty.Add(new() { CharacterNumber = record.charNo, UserNumber = record.userNo, m_registTime = record.registerTime });
        }
        // Registration times of 5, 9 and 7 end up as 9, 7, 5. Equal times keep their present
        // order.
        m_lstSimpleParty = [.. m_lstSimpleParty.OrderByDescending(candidate => candidate.m_registTime)];
    }

    public void OnPartyCandidatesListSummary(SC_PartyCandidatesListSummary reply)
    {
        foreach (var summary in reply.summaries)
        {
            // Summaries only fill entries that exist, so the list reply has to be handled first.
            if (FindSimpleParty(summary.charNo) is not { } candidate)
                continue;

            candidate.Update(summary);
            if (summary.charNo != m_registCharNo)
                continue;
            UI_BMessageLine.Show(summary.charNick + TextEnum.UI_SIMPLEPARTY_06.Text());
            // Reset so that later summaries of the same character do not repeat the message.
            m_registCharNo = NoCandidate;
        }
        onUpdateDelegate.DoEach();
    }

    public void OnPartyCandidatesListLive(SC_PartyCandidatesListLive reply)
    {
        // The reply only updates those it names. Without this reset, a candidate who is missing
        // from it would keep showing his former state.
        foreach (var candidate in m_lstSimpleParty)
            candidate.isConnected = false;
        foreach (var live in reply.summaries)
            FindSimpleParty(live.charNo)?.Update(live);
        onUpdateDelegate.DoEach();
    }

    /// <summary>
    /// Forced, because an unforced request within the interval after the last list would not go out
    /// and the new candidate would stay invisible.
    /// </summary>
    public void OnAddSimpleParty() => PacketFlow_SimpleParty.Send_CS_PartyCandidatesList(bForce: true);

    public void OnRemoveSimpleParty(SC_PartyCandidatesRemove reply)
    {
        // The server does not know the candidate, so the local list may differ from its own. This
        // request is unforced and may be held back by the interval.
        if (reply.result == E_RESULT.FAILED_PARTY_CANDIDATE_REMOVE_NOT_FOUND)
            OnSimplePartyUpdate();
        onUpdateDelegate.DoEach();
    }

    public void OnRemoveSimplePartyAll()
    {
        ClearSimplePartyList();
        OnSimplePartyUpdate();
        onUpdateDelegate.DoEach();
    }
}
