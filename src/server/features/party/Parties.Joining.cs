/*
 * Keeps the open offers of a party, Invitations made by its master and JoinRequests made by
 * outsiders, and turns an accepted one into membership through Add. Invite checks the inviter,
 * then settles the cases where the other side has already made a move, and only then sends
 * invitations. AnswerInvitation and AnswerJoinRequest settle an offer when its receiver replies.
 * An invitation is also ended by a timer through Withdraw, which may end the party with it; a join
 * request has no timer and is only compared with the clock.
 */
using static E_RESULT;
using Offer = Server.PartyGroup.Offer;

namespace Server;

// The two ways into a party: the master invites, or he advertises it and accepts who asks.
internal sealed partial class Parties
{
    private const int InviteSeconds = 30, JoinRequestSeconds = 60, NoticeSeconds = 180, TitleLength = 50;

    /// <summary>The client answers for the player when the time is up; this leaves that answer time to arrive.</summary>
    private static readonly TimeSpan Grace = TimeSpan.FromSeconds(2);
    /// <summary>
    /// A refused title does not start it anew, as Advertise sets NextNotice after its checks.
    /// </summary>
    private static readonly TimeSpan NoticeInterval = TimeSpan.FromSeconds(10);

    private void RegisterJoining()
    {
        On<CS_PartyPlayReqInvite>(Invite);
        On<CS_PartyPlayRespInvite>(AnswerInvitation);
        On<CS_PartyPlayTitleChange>(Advertise);
        On<CS_PartyPlayJoinRequest>(AskToJoin);
        On<CS_PartyPlayJoinAccept>(AnswerJoinRequest);
    }

    /// <summary>
    /// Compares numbers, not objects, because a character may be replaced by a new object, as
    /// OnRenamed does with a member.
    /// </summary>
    private static Offer? OfferTo(List<Offer> offers, Character character) => offers.Find(offer => offer.Character.Number == character.Number);

    /// <summary>
    /// Looks at no expiry: an invitation counts until it is taken off the list, so an answer within
    /// the grace still finds its party.
    /// </summary>
    private PartyGroup? Inviting(Character character) => parties.Find(party => OfferTo(party.Invitations, character) is not null);

    private void Invite(Player player, CS_PartyPlayReqInvite request)
    {
        var (inviter, party) = (player.Character, Of(player.Character));
        // Without a party he must only be out of the queues, which is all that CheckFree can still
        // refuse; with one he must lead it.
        var refusal = party is null ? CheckFree(inviter) : party.IsLedBy(inviter) ? SUCCESSED : FAILED_PARTY_PLAY_NOT_AUTH;
        if (refusal != SUCCESSED)
        {
            player.Refuse<SC_PartyPlayReqInvite>(refusal);
            return;
        }

        // Whom he invites has invited him meanwhile.
        if (party is null && Inviting(inviter) is { } crossing && request.inviteePlayers.Any(named => named.charNo == crossing.Master.Number))
        {
            // Names nobody as invited, since no invitation goes out. The one he already has is
            // accepted through AnswerInvitation, with its usual checks.
            player.Send(new SC_PartyPlayReqInvite { result = SUCCESSED, inviteePlayers = [], failedInviteePlayers = [] });
            AnswerInvitation(player, new() { isAccept = true });
            return;
        }

        // Whom he invites has asked to join him meanwhile.
        if (party?.JoinRequests.Find(offer => offer.Expiry >= Clock.Epoch && request.inviteePlayers is [var wanted] && offer.Character.Number == wanted.charNo) is { } applicant)
        {
            player.Send(new SC_PartyPlayReqInvite { result = SUCCESSED, inviteePlayers = [], failedInviteePlayers = [] });
            AnswerJoinRequest(player, new() { acceptUserNo = applicant.Character.User.Number, isAccept = true });
            return;
        }

        // Two who have each made a party come together in that of the invited, if he agrees.
        if (party is null or { Members.Count: 1 } && request.inviteePlayers is [var named]
            && parties.Find(other => other != party && other.Members is [var alone] && alone.Number == named.charNo && alone.Realm == inviter.Realm) is { } host)
        {
            // The inviter becomes an applicant here, and the other master has to accept. His own
            // party of one may stay meanwhile: CheckApplicant lets it pass, and Add takes him out
            // of it.
            player.Send(new SC_PartyPlayReqInvite { result = RequestToJoin(player, host), inviteePlayers = [PartyGroup.Describe(host.Master)], failedInviteePlayers = [] });
            return;
        }

        List<PartyPlayer> invited = [], failed = [];
        // Stands if every number is passed over below. Otherwise the reason of the last refused
        // invitee replaces it, and it is sent only if nobody could be invited.
        refusal = FAILED_PARTY_PLAY_NOT_FOUND;
        // Distinct comes first, so that a number named twice does not use up two of the places
        // that Take leaves.
        foreach (var number in request.inviteePlayers.Select(named => named.charNo).Distinct().Take(PartyManager.PARTY_MEMBER_MAX_COUNT))
        {
            // An unknown character, one of the other realm and the inviter himself appear in
            // neither list.
            if (World.Accounts.FindCharacter(number) is not { } invitee || invitee.Realm != inviter.Realm || invitee.Number == inviter.Number)
                continue;

            var result = CheckInvitee(invitee, party);
            (result == SUCCESSED ? invited : failed).Add(PartyGroup.Describe(invitee));
            // The party is founded with the first invitation that goes out, so a wholly failed
            // attempt leaves no party of one behind. Later invitees are checked against that
            // party.
            if (result == SUCCESSED)
                SendInvitation(party ??= Found(inviter), invitee);
            else
                refusal = result;
        }

        player.Send(new SC_PartyPlayReqInvite { result = invited.Count > 0 ? SUCCESSED : refusal, inviteePlayers = [.. invited], failedInviteePlayers = [.. failed] });
        if (invited.Count > 0)
            Sync(party!);
    }

    private E_RESULT CheckInvitee(Character invitee, PartyGroup? party)
    {
        // SendInvitation relies on this test when it takes the player for granted.
        if (World.PlayerOf(invitee) is null)
            return Residents.Includes(World, invitee) ? FAILED_PARTY_PLAY_INVITE_REFUSE : FAILED_PARTY_PLAY_NOT_FOUND;
        if (Inviting(invitee) is not null)
            return FAILED_PARTY_PLAY_ALREADY_REQUESTING;
        // A null party has room, for it is yet to be founded with the inviter alone.
        return party is { IsFull: true } ? FAILED_PARTY_PLAY_MEMBER_FULL : CheckFree(invitee);
    }

    private void SendInvitation(PartyGroup party, Character invitee)
    {
        var offer = new Offer(invitee, Clock.Epoch + InviteSeconds);
        party.Invitations.Add(offer);
        Ask(World.PlayerOf(invitee)!, party, offer);
        // Due after 30 + 2 = 32 seconds. An answer does not cancel it; Withdraw then finds the
        // offer gone and does nothing.
        World.After(TimeSpan.FromSeconds(InviteSeconds) + Grace, () => Withdraw(party, offer));
    }

    /// <summary>The question went with the last map.</summary>
    private void InviteAgain(Player player)
    {
        // With an expiry of 1030 he is asked again at 1029 but not at 1030, though the invitation
        // stays listed for the grace.
        if (Inviting(player.Character) is { } party && OfferTo(party.Invitations, player.Character) is { } offer && offer.Expiry > Clock.Epoch)
            Ask(player, party, offer);
    }

    /// <summary>
    /// The expiry is that of the offer, so being asked again after a change of map gains him no
    /// time.
    /// </summary>
    private static void Ask(Player player, PartyGroup party, Offer offer) =>
        player.Send(new SC_PartyPlayInvite { requester = PartyGroup.Describe(party.Master), invitieExpiredEpochTime = offer.Expiry });

    private void AnswerInvitation(Player player, CS_PartyPlayRespInvite answer)
    {
        var party = Inviting(player.Character);
        // Checked anew, as he may have entered a queue since he was invited.
        var result = party is null ? FAILED_PARTY_PLAY_INVITE_EXPIRED : CheckFree(player.Character);
        player.Send(new SC_PartyPlayRespInvite { result = result });
        if (answer.isAccept && result == SUCCESSED)
        {
            Add(party!, player.Character);
            return;
        }

        // The client shows nothing of the reply itself.
        if (answer.isAccept)
            player.Send(new SC_PartyPlayErrorNotify { result = result });
        // Reached by a refusal and by an acceptance that failed. Both use up the invitation, and a
        // master who waited for this one alone may lose his party in SyncOrEnd.
        if (party is not null && party.Invitations.Remove(OfferTo(party.Invitations, player.Character)!))
            SyncOrEnd(party);
    }

    private void Withdraw(PartyGroup party, Offer invitation)
    {
        // The timer, a kick and WithdrawOffers can all come here for one invitation. The first
        // removes it, and the others must not tell of a lapse again.
        if (!party.Invitations.Remove(invitation))
            return;

        TellOfLapse(invitation.Character);
        SyncOrEnd(party);
    }

    /// <summary>The failing sync makes the client forget the inviter, should a change of scene have taken its box away.</summary>
    private void TellOfLapse(Character invitee)
    {
        var player = World.PlayerOf(invitee);
        player?.Send(new SC_PartyPlayInviteExpired());
        TellNoParty(player);
    }

    private void WithdrawOffers(Character character)
    {
        // The masters are not told; one who answers such a request later gets the expired result.
        parties.ForEach(party => party.JoinRequests.RemoveAll(offer => offer.Character.Number == character.Number));
        // Stands outside the ForEach, because Withdraw may take a party off the list, and
        // List.ForEach throws when its list changes.
        if (Inviting(character) is { } inviting)
            Withdraw(inviting, OfferTo(inviting.Invitations, character)!);
    }

    private void Advertise(Player player, CS_PartyPlayTitleChange request)
    {
        var title = PlayerText.Sanitize(request.title, TitleLength);
        var party = LedBy(player, out var result);
        if (party is not null)
            result = CheckTitle(party, title);
        player.Send(new SC_PartyPlayTitleChange { result = result, title = title });
        if (party is null || result != SUCCESSED)
            return;

        (party.Title, party.NextNotice) = (title, Clock.Now + NoticeInterval);
        // The title does more than show: SyncOrEnd ends a party of one only while its title is
        // empty.
        Sync(party);
        var master = World.Get<Summaries>().Of(player.Character);
        var notice = new SC_PartyPlayRecruitNotice
        {
            partyKey = party.Key,
            expiredEpochTime = Clock.Epoch + NoticeSeconds,
            title = title,
            userNo = master.userNo,
            charNo = master.charNo,
            charNick = master.charNick,
            charLv = master.charLv,
            charAtk = master.charAtk,
            charDef = master.charDef,
            realm = master.realm,
            arenaColosseumLeagueIndex = master.arenaColosseumLeagueIndex,
        };
        foreach (var reader in World.Players.Where(reader => reader.Selected?.Realm == master.realm))
            reader.Send(notice);
    }

    private E_RESULT CheckTitle(PartyGroup party, string title)
    {
        if (string.IsNullOrWhiteSpace(title))
            return FAILED_INVALID_STRING;
        if (World.Get<Chats>().HasForbiddenWord(title))
            return FAILED_FORBIDDEN_KEYWORD;
        // After a title at 1000 the next is refused at 1009 and taken at 1010. This comes last, so
        // a bad title gets its own reason even within the interval.
        return Clock.Now < party.NextNotice ? FAILED_PARTY_PLAY_ALREADY_REQUESTING : SUCCESSED;
    }

    private void AskToJoin(Player player, CS_PartyPlayJoinRequest request) =>
        player.Send(new SC_PartyPlayJoinRequest { result = RequestToJoin(player, Find(request.partyKey, player)), partyKey = request.partyKey });

    private E_RESULT RequestToJoin(Player player, PartyGroup? party)
    {
        var master = party is null ? null : World.PlayerOf(party.Master);
        // Requests that ran out are dropped here, before the test for a duplicate. One made at
        // 1000 expires at 1060: it still blocks another at 1060 and is gone at 1061.
        party?.JoinRequests.RemoveAll(offer => offer.Expiry < Clock.Epoch);
        var result = party is null || master is null ? FAILED_PARTY_PLAY_NOT_FOUND
            : OfferTo(party.JoinRequests, player.Character) is not null ? FAILED_PARTY_PLAY_ALREADY_REQUESTING
            : CheckApplicant(party, player.Character);
        if (result != SUCCESSED)
            return result;

        var (offer, applicant) = (new Offer(player.Character, Clock.Epoch + JoinRequestSeconds), World.Get<Summaries>().Of(player.Character));
        party!.JoinRequests.Add(offer);
        master!.Send(new SC_PartyPlayJoinRequestNotify
        {
            player = PartyGroup.Describe(player.Character),
            playerAtk = applicant.charAtk,
            playerDef = applicant.charDef,
            joinRequestExpiredEpochTime = offer.Expiry,
            realm = applicant.realm,
            arenaColosseumLeagueIndex = applicant.arenaColosseumLeagueIndex,
        });
        return SUCCESSED;
    }

    /// <summary>A party in which he is alone does not keep him: it ends when he is admitted.</summary>
    private E_RESULT CheckApplicant(PartyGroup party, Character applicant) =>
        party.IsFull && OfferTo(party.Invitations, applicant) is null ? FAILED_PARTY_PLAY_MEMBER_FULL
        : Of(applicant) is { Members.Count: 1 } own && own != party ? CheckNotQueued(applicant)
        : CheckFree(applicant);

    private void AnswerJoinRequest(Player player, CS_PartyPlayJoinAccept answer)
    {
        var party = LedBy(player, out var result);
        // Requests that ran out may still be listed, so the expiry is tested here too.
        var offer = party?.JoinRequests.Find(offer => offer.Character.User.Number == answer.acceptUserNo && offer.Expiry >= Clock.Epoch);
        // An applicant may have joined another party or a queue since he asked, so an acceptance
        // checks him again; a refusal needs no check. If the check fails, the request stays and
        // can be answered again until it expires.
        if (party is not null)
            result = offer is null ? FAILED_PARTY_PLAY_JOIN_REQUEST_EXPIRED : answer.isAccept ? CheckApplicant(party, offer.Character) : SUCCESSED;
        player.Send(new SC_PartyPlayJoinAccept { result = result, acceptUserNo = answer.acceptUserNo, isAccept = answer.isAccept });
        if (result != SUCCESSED)
            return;

        party!.JoinRequests.Remove(offer!);
        if (!answer.isAccept)
        {
            World.PlayerOf(offer!.Character)?.Send(new SC_PartyPlayErrorNotify { result = FAILED_PARTY_PLAY_JOIN_REQUEST_REFUSE, partyKey = party.Key });
            return;
        }

        // In the party chat the members read only of invited players that they have joined.
        if (OfferTo(party.Invitations, offer!.Character) is null)
        {
            // He passes through the invitations only so that the sync shows him as invited; Add
            // takes the offer off again and syncs a second time.
            party.Invitations.Add(offer);
            Sync(party);
        }
        Add(party, offer.Character);
    }
}
