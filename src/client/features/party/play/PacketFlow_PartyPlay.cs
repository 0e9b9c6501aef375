/*
 * Joins the network to PartyPlayManager for parties that are formed for one content. The CS_
 * methods send a request to the game server or pass it to PacketFlow_Party where the ordinary
 * party has the same one, and the SC_ methods hand an arriving message to the manager. Nothing is
 * stored or decided here, so the meaning of a result has to be looked up in the manager.
 */
using BNLib;

/// <summary>
/// Requests and replies of a party play. It shares its messages with the ordinary party, and those that both know are dispatched
/// to <see cref="PacketFlow_Party"/>.
/// </summary>
public static class PacketFlow_PartyPlay
{
    /// <summary>
    /// Looked up at each use and not kept, so that this class holds no manager of its own.
    /// </summary>
    private static PartyPlayManager Play => PartyPlayManager.instance;

    /// <summary>
    /// Takes a finished packet, so the caller has to fill in the invitees beforehand.
    /// </summary>
    public static void CS_PartyPlayReqInvite(CS_PartyPlayReqInvite request) => Send(request);

    /// <summary>
    /// Passed on, so that the answer to an invitation is built in one place for both kinds of
    /// party. Leaving and kicking go the same way.
    /// </summary>
    public static void CS_PartyPlayRespInvite(bool isAccept) => PacketFlow_Party.CS_PartyPlayRespInvite(isAccept);

    public static void CS_PartyPlayLeave() => PacketFlow_Party.CS_PartyPlayLeave();

    public static void CS_PartyPlayKickMember(long userNumber, long characterNumber) => PacketFlow_Party.CS_PartyPlayKickMember(userNumber, characterNumber);

    public static void CS_PartyPlayMatchingStart() => Send(new CS_PartyPlayMatchingStart());

    /// <summary>
    /// With no party whose content the server could know, the request itself has to say which rule
    /// and which content to match for.
    /// </summary>
    public static void CS_SoloPlayMatchingStart(PartyRule partyRule, long partyContentVar) =>
        Send(new CS_SoloPlayMatchingStart { partyContentsType = partyRule, partyContentsVar = partyContentVar });

    public static void SC_PartyPlayReqInvite(SC_PartyPlayReqInvite reply) => Play.PartyPlayReqInvite(reply);

    public static void SC_PartyPlayRespInvite(SC_PartyPlayRespInvite reply) => Play.PartyPlayRespInvite(reply);

    public static void SC_PartyPlayInviteResult(SC_PartyPlayInviteResult notice) => Play.PartyPlayInviteResult(notice);

    /// <summary>
    /// The notice has no fields, so the manager is called without it.
    /// </summary>
    public static void SC_PartyPlayInviteExpired(SC_PartyPlayInviteExpired notice) => Play.PartyPlayInviteExpired();

    public static void SC_PartyPlayInviteExpiredPlayers(SC_PartyPlayInviteExpiredPlayers notice) => Play.PartyPlayInviteExpiredPlayers(notice);

    public static void SC_PartyPlayLeave(SC_PartyPlayLeave reply) => Play.PartyPlayLeave(reply);

    public static void SC_PartyPlayLeaveMember(SC_PartyPlayLeaveMember notice) => Play.PartyPlayLeaveMember(notice);

    public static void SC_PartyPlayKickMember(SC_PartyPlayKickMember reply) => Play.RecvKickMember(reply);

    public static void SC_PartyPlayReady(SC_PartyPlayReady notice) => Play.PartyPlayReady(notice);

    /// <summary>
    /// Both outcomes arrive here: the party's new state, or a failure without a party. The manager
    /// has to look at the result before the info.
    /// </summary>
    public static void SC_PartyPlaySync(SC_PartyPlaySync sync) => Play.SC_PartyPlaySync(sync);

    public static void SC_PartyPlayMatchingStartFailed(SC_PartyPlayMatchingStartFailed reply) => Play.SC_PartyPlayMatchingStartFailed(reply);

    public static void SC_PartyPlayMatchingCancelFailed(SC_PartyPlayMatchingCancelFailed reply) => Play.SC_PartyPlayMatchingCancelFailed(reply);

    public static void SC_SoloPlayMatchingStartFailed(SC_SoloPlayMatchingStartFailed reply) => Play.SC_SoloPlayMatchingStartFailed(reply);

    public static void SC_BattleFieldMatchingStart(SC_BattleFieldMatchingStart notice) => Play.SC_BattleFieldMatchingStart(notice);

    public static void SC_BattleFieldMatchingResult(SC_BattleFieldMatchingResult notice) => Play.SC_BattleFieldMatchingResult(notice);

    public static void SC_BattleFieldInvite(SC_BattleFieldInvite invitation) => Play.SC_BattleFieldInvite(invitation);

    /// <summary>
    /// The one way out for requests built in this class; they go to the game server.
    /// </summary>
    private static void Send(Packet request) => NetworkManager.instance.SendToGameServer(request);
}
