/*
 * Ties packets from the game server about parties, matches and summons to the static methods that
 * handle them. Each Row call pairs a packet type with a handler that takes that type, and the
 * handler carries the name of the packet, in places with Recv_ in front. The rows are split over
 * three methods marked [PacketRows], roughly by the class that handles them. The methods hold no
 * state and only register; the work is done in the PacketFlow classes.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    /// <summary>
    /// To add a packet, write a row whose type argument is the parameter type of the handler; a
    /// handler for another type does not compile.
    /// </summary>
    [PacketRows]
    private void PartyRows()
    {
        // Invitations, membership, title and join requests go to PacketFlow_Party. Similar names
        // with other endings are handled elsewhere: SC_PartyPlayLeave is here, but
        // SC_PartyPlayLeaveMember is in PartyPlayRows.
        Row<SC_PartyPlayCreate>(PacketFlow_Party.SC_PartyPlayCreate);
        Row<SC_PartyPlayReqInvite>(PacketFlow_Party.SC_PartyPlayReqInvite);
        Row<SC_PartyPlayRespInvite>(PacketFlow_Party.SC_PartyPlayRespInvite);
        Row<SC_PartyPlayLeave>(PacketFlow_Party.SC_PartyPlayLeave);
        Row<SC_PartyPlayInvite>(PacketFlow_Party.SC_PartyPlayInvite);
        Row<SC_PartyPlayInviteExpired>(PacketFlow_Party.SC_PartyPlayInviteExpired);
        Row<SC_PartyPlayMemberLiveInquiry>(PacketFlow_Party.SC_PartyPlayMemberLiveInquiry);
        Row<SC_PartyPlaySync>(PacketFlow_Party.SC_PartyPlaySync);
        Row<SC_PartyPlayErrorNotify>(PacketFlow_Party.SC_PartyPlayErrorNotify);
        Row<SC_PartyPlayMasterChange>(PacketFlow_Party.SC_PartyPlayMasterChange);
        Row<SC_PartyPlayTitleChange>(PacketFlow_Party.SC_PartyPlayTitleChange);
        Row<SC_PartyPlayRecruitNotice>(PacketFlow_Party.SC_PartyPlayRecruitNotice);
        Row<SC_PartyPlayJoinRequest>(PacketFlow_Party.SC_PartyPlayJoinRequest);
        Row<SC_PartyPlayJoinRequestNotify>(PacketFlow_Party.SC_PartyPlayJoinRequestNotify);
        Row<SC_PartyPlayJoinAccept>(PacketFlow_Party.SC_PartyPlayJoinAccept);
        // Here the handler has the Recv_ prefix, unlike its neighbours, so a search for the bare
        // packet name as a method finds nothing.
        Row<SC_InquiryTicketInfo>(PacketFlow_Party.Recv_SC_InquiryTicketInfo);

        // Raid packets share the handler class with the ordinary party packets above.
        Row<SC_PartyRaidStatusNotify>(PacketFlow_Party.SC_PartyRaidStatusNotify);
        Row<SC_PartyRaidJoinMatchNotify>(PacketFlow_Party.SC_PartyRaidJoinMatchNotify);
        Row<SC_PartyRaidFieldStateResponse>(PacketFlow_Party.SC_PartyRaidFieldStateResponse);
        Row<SC_PartyRaidPosActionCmd>(PacketFlow_Party.SC_PartyRaidPosActionCmd);
        Row<SC_PartyRaidResultResponse>(PacketFlow_Party.SC_PartyRaidResultResponse);

        // Candidate lists have a handler class of their own: three rows bring lists in different
        // forms, and three add one, remove one or remove all.
        Row<SC_PartyCandidatesList>(PacketFlow_SimpleParty.Recv_SC_PartyCandidatesList);
        Row<SC_PartyCandidatesListSummary>(PacketFlow_SimpleParty.Recv_SC_PartyCandidatesListSummary);
        Row<SC_PartyCandidatesListLive>(PacketFlow_SimpleParty.Recv_SC_PartyCandidatesListLive);
        Row<SC_PartyCandidatesAdd>(PacketFlow_SimpleParty.Recv_SC_PartyCandidatesAdd);
        Row<SC_PartyCandidatesRemove>(PacketFlow_SimpleParty.Recv_SC_PartyCandidatesRemove);
        Row<SC_PartyCandidatesRemoveAll>(PacketFlow_SimpleParty.Recv_SC_PartyCandidatesRemoveAll);

        // Summons and calls for help are handled by the general PacketFlow class, not by a party
        // class. Of these seven handlers only the one for SC_ResponseSummonFriend has the Recv_
        // prefix.
        Row<SC_SummonFriend>(PacketFlow.SC_SummonFriend);
        Row<SC_RequestSummonFriend>(PacketFlow.SC_RequestSummonFriend);
        Row<SC_ResponseSummonFriend>(PacketFlow.Recv_SC_ResponseSummonFriend);
        Row<SC_RequestHelpToComeHere>(PacketFlow.SC_RequestHelpToComeHere);
        Row<SC_RequestHelpToComeHereBroadCast>(PacketFlow.SC_RequestHelpToComeHereBroadCast);
        Row<SC_ResponseHelpToComeHere>(PacketFlow.SC_ResponseHelpToComeHere);
        Row<SC_RequestHelpToComeHereCoolTime>(PacketFlow.SC_RequestHelpToComeHereCoolTime);
    }

    /// <summary>
    /// Two sets that are easy to mix up: the first five rows lead to PacketFlow_Match, the five for
    /// manual matches to PacketFlow_ManualMatch.
    /// </summary>
    [PacketRows]
    private void MatchRows()
    {
        Row<SC_MatchStart>(PacketFlow_Match.SC_MatchStart);
        Row<SC_MatchResult>(PacketFlow_Match.SC_MatchResult);
        Row<SC_MatchingNotify>(PacketFlow_Match.SC_MatchingNotify);
        Row<SC_MatchingErrorNotify>(PacketFlow_Match.SC_MatchingErrorNotify);
        Row<SC_MatchCancel>(PacketFlow_Match.SC_MatchCancel);

        Row<SC_RequestManualMatch>(PacketFlow_ManualMatch.SC_RequestManualMatch);
        Row<SC_ResultManualMatch>(PacketFlow_ManualMatch.SC_ResultManualMatch);
        Row<SC_InviteManualMatch>(PacketFlow_ManualMatch.SC_InviteManualMatch);
        Row<SC_InviteResponseManualMatch>(PacketFlow_ManualMatch.SC_InviteResponseManualMatch);
        Row<SC_StartManualMatch>(PacketFlow_ManualMatch.SC_StartManualMatch);
    }

    /// <summary>
    /// These go to PacketFlow_PartyPlay, although many share the SC_PartyPlay prefix with rows in
    /// PartyRows. Check the class as well as the name before moving a row.
    /// </summary>
    [PacketRows]
    private void PartyPlayRows()
    {
        Row<SC_PartyPlayLeaveMember>(PacketFlow_PartyPlay.SC_PartyPlayLeaveMember);
        Row<SC_PartyPlayInviteResult>(PacketFlow_PartyPlay.SC_PartyPlayInviteResult);
        Row<SC_PartyPlayInviteExpiredPlayers>(PacketFlow_PartyPlay.SC_PartyPlayInviteExpiredPlayers);
        Row<SC_PartyPlayKickMember>(PacketFlow_PartyPlay.SC_PartyPlayKickMember);
        Row<SC_PartyPlayReady>(PacketFlow_PartyPlay.SC_PartyPlayReady);
        // Failures to start or cancel matching come as packets of their own, with one for solo
        // play beside the two for parties.
        Row<SC_PartyPlayMatchingStartFailed>(PacketFlow_PartyPlay.SC_PartyPlayMatchingStartFailed);
        Row<SC_PartyPlayMatchingCancelFailed>(PacketFlow_PartyPlay.SC_PartyPlayMatchingCancelFailed);
        Row<SC_SoloPlayMatchingStartFailed>(PacketFlow_PartyPlay.SC_SoloPlayMatchingStartFailed);
        Row<SC_BattleFieldMatchingStart>(PacketFlow_PartyPlay.SC_BattleFieldMatchingStart);
        Row<SC_BattleFieldMatchingResult>(PacketFlow_PartyPlay.SC_BattleFieldMatchingResult);
        Row<SC_BattleFieldInvite>(PacketFlow_PartyPlay.SC_BattleFieldInvite);
    }
}
