/*
 * Sends the player's requests about the candidates through PacketFlow.LockAndSend and hands the
 * replies to PartyManager. The replies to the list, add, remove and remove-all requests first
 * release the PacketLock of their request type; the summary and live replies only pass their data
 * on. List requests are also limited in time, unless the caller forces them.
 */
using Engine;

/// <summary>Requests and replies about the party candidates.</summary>
public static class PacketFlow_SimpleParty
{
    /// <summary>
    /// Added to Clock.RealTime when a list reply arrives. After a reply at 100, an unforced request
    /// goes out only once the clock is past 110.
    /// </summary>
    private const float ListInterval = 10;

    /// <summary>In real time since the start.</summary>
    public static float NextSimplePartyListRequestableTime { get; set; }

    /// <returns>Whether it was sent.</returns>
    public static bool Send_CS_PartyCandidatesList(bool bForce) =>
        (bForce || Clock.RealTime > NextSimplePartyListRequestableTime) && PacketFlow.LockAndSend(new CS_PartyCandidatesList());

    public static void Recv_SC_PartyCandidatesList(SC_PartyCandidatesList reply)
    {
        PacketLock<CS_PartyCandidatesList>.Unlock();
        PartyManager.instance.OnPartyCandidatesList(reply);
        // Counted from the reply whatever its result, so an empty or refused list also starts the
        // wait. Listeners that the manager calls before this line still see the former time.
        NextSimplePartyListRequestableTime = (float)Clock.RealTime + ListInterval;
    }

    public static void Recv_SC_PartyCandidatesListSummary(SC_PartyCandidatesListSummary reply) => PartyManager.instance.OnPartyCandidatesListSummary(reply);

    public static void Recv_SC_PartyCandidatesListLive(SC_PartyCandidatesListLive reply) => PartyManager.instance.OnPartyCandidatesListLive(reply);

    public static void Send_CS_PartyCandidatesAdd(long targetUserNo, long targetCharNo) =>
        PacketFlow.LockAndSend(new CS_PartyCandidatesAdd { targetUserNo = targetUserNo, targetCharNo = targetCharNo });

    /// <summary>
    /// The result is not looked at here; the manager asks for the list again, which shows what was
    /// really added.
    /// </summary>
    public static void Recv_SC_PartyCandidatesAdd(SC_PartyCandidatesAdd reply)
    {
        PacketLock<CS_PartyCandidatesAdd>.Unlock();
        PartyManager.instance.OnAddSimpleParty();
    }

    public static void Send_CS_PartyCandidatesRemove(long targetCharNo) => PacketFlow.LockAndSend(new CS_PartyCandidatesRemove { targetCharNo = targetCharNo });

    public static void Recv_SC_PartyCandidatesRemove(SC_PartyCandidatesRemove reply)
    {
        PacketLock<CS_PartyCandidatesRemove>.Unlock();
        PartyManager.instance.OnRemoveSimpleParty(reply);
    }

    public static void Send_CS_PartyCandidatesRemoveAll() => PacketFlow.LockAndSend(new CS_PartyCandidatesRemoveAll());

    public static void Recv_SC_PartyCandidatesRemoveAll(SC_PartyCandidatesRemoveAll reply)
    {
        PacketLock<CS_PartyCandidatesRemoveAll>.Unlock();
        PartyManager.instance.OnRemoveSimplePartyAll();
    }
}
