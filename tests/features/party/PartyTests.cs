/*
 * Checks how the server founds, fills, runs and dissolves parties, and what a party allows its
 * members towards one another. A test lets players in with Join or FormParty, sends their requests
 * through Mate and compares the result codes, then looks at what other clients were sent or at
 * their view of the party. The order of joining matters: it gives the names Player1, Player2 and
 * so on and the index in world.Players. Steps for which no request is sent are done inside the
 * world by server.Run, and server.Advance makes things lapse.
 */
using Server;
using static E_RESULT;

namespace Tests;

public sealed class PartyTests : PartyServerTest
{
    /// <summary>
    /// Keeps the order in which the server lists the members, which the tests compare too. A null
    /// party throws here, so a test that expects none asserts that on Party.
    /// </summary>
    private static IEnumerable<string> Names(PartyPlayInfo? party) => party!.Value.members.Select(member => member.player.charNick);

    /// <summary>
    /// The second invitation meets the first, which is still open, and counts as its acceptance, so
    /// nobody calls Answer. The first to invite stands first in the list.
    /// </summary>
    [Fact]
    public void Two_who_invite_each_other_are_a_party()
    {
        Mate one = Join(), other = Join();
        Assert.Equal(SUCCESSED, one.Invite(other.Number).result);
        Assert.Equal(SUCCESSED, other.Invite(one.Number).result);
        Assert.All([one, other], static mate => Assert.Equal(["Player1", "Player2"], Names(mate.Client.TakeAll<SC_PartyPlaySync>()[^1].partyPlayInfo)));
    }

    /// <summary>
    /// Both players begin as masters of parties of one. The guest either asks with the key or
    /// invites the host, and the host either admits him or invites him back; the three cases have
    /// to end alike in the host's party.
    /// </summary>
    [Theory]
    [InlineData("asks to join")]
    [InlineData("invites")]
    [InlineData("invites and is invited")]
    public void Who_is_alone_in_his_party_comes_into_that_of_one_whom_he(string what)
    {
        Mate host = Join(), guest = Join(), third = Join();
        Assert.All([host, guest], static mate => Assert.Equal(SUCCESSED, mate.Client.Ask<SC_PartyPlayCreate>(new CS_PartyPlayCreate()).eResult));
        // Both keys are read now, because the guest's party is gone after the merger and its key
        // is tried once more at the end.
        var (key, former) = (host.Party!.Value.partyKey, guest.Party!.Value.partyKey);
        Assert.Equal(FAILED_PARTY_PLAY_ALREADY_MEMBER, guest.AskToJoin(former));
        // Left open, so that the end can show that an invitation lapses with its party.
        guest.Invite(third.Number);

        Assert.Equal(SUCCESSED, what == "asks to join" ? guest.AskToJoin(key) : guest.Invite(host.Number).result);
        // The host is told of a join request in all three cases, so an invitation from one who is
        // alone in his party is turned into a request.
        Assert.Equal(guest.User, host.Client.Wait<SC_PartyPlayJoinRequestNotify>().player.userNo);
        Assert.Equal(SUCCESSED, what == "invites and is invited" ? host.Invite(guest.Number).result : host.Admit(guest));

        // His client leaves the one before it joins the other.
        guest.Client.CatchUp();
        var syncs = guest.Client.TakeAll<SC_PartyPlaySync>();
        // The last sync but one clears the old party and the last brings the new one. In the other
        // order the client would end without a party.
        Assert.Equal((FAILED_PARTY_PLAY_NOT_FOUND, SUCCESSED), (syncs[^2].result, syncs[^1].result));
        Assert.Equal(["Player1", "Player2"], Names(syncs[^1].partyPlayInfo));
        Assert.Equal(FAILED_PARTY_PLAY_INVITE_EXPIRED, third.Answer(true));
        Assert.Equal(FAILED_PARTY_PLAY_NOT_FOUND, third.AskToJoin(former));
    }

    [Fact]
    public void A_kill_pays_and_counts_for_the_party_members_nearby()
    {
        const uint Slime = 101;

        var party = FormParty(3, new() { Position = new(-9, 1.4f, -2) });
        var stranger = Join(new() { Position = new(-9, 1.4f, -2) });
        server.Run(world =>
        {
            var (killer, away) = (world.Players[0].Actor!, world.Players[2].Actor!);
            // About 63 units from the others, who stay at z -2: he is a member but too far off to
            // share.
            away.Position = new(0, 1, 60);
            world.Get<Vitals>().Hurt((Monster)killer.Host.Find(Slime)!, killer, uint.MaxValue, isShown: false);
        });

        Assert.Equal(party[0].Client.Wait<SC_KillMobReward>().nRewardExp, party[1].Client.Wait<SC_KillMobReward>().nRewardExp);
        Assert.All([party[2], stranger], other =>
        {
            // What is still under way has to arrive first, or the empty list would prove nothing.
            other.Client.CatchUp();
            Assert.Empty(other.Client.TakeAll<SC_KillMobReward>());
        });

        // Changes the killer and returns his new class from the world. The change is then read
        // from his mate's view of the party.
        var awakened = server.Run(static world =>
        {
            var character = world.Players[0].Character;
            world.Get<Levels>().SetLevel(character, 9);
            world.Get<Awakening>().SkipAhead(character, 1);
            return character.Class;
        });
        party[1].Client.CatchUp();
        // The pattern with var matches whatever it is given and just names the member inside the
        // expression, so default is not reached.
        Assert.Equal((9, awakened), party[1].Party!.Value.members[0].player is var seen ? ((int)seen.charLv, (int)seen.charIndex) : default);
    }

    [Fact]
    public void An_invitation_founds_the_party_and_its_members_form_a_squad()
    {
        var (master, guest, stranger, foe) = (Join(), Join(), Join(), Join(new() { Class = E_CHARACTER_INDEX.ARCHER }));
        // None of the three can be invited: a foe, the master himself and a number that no player
        // here has.
        Assert.Equal(FAILED_PARTY_PLAY_NOT_FOUND, master.Invite(foe.Number, master.Number, 999).result);
        // The guest is named twice but invited once.
        Assert.Equal("Player2", Assert.Single(master.Invite(guest.Number, guest.Number).inviteePlayers).charNick);
        Assert.Equal(FAILED_PARTY_PLAY_ALREADY_REQUESTING, stranger.Invite(guest.Number).result);
        Assert.Equal(FAILED_PARTY_PLAY_INVITE_EXPIRED, stranger.Answer(true));

        guest.Answer(true);
        var party = guest.Party!.Value;
        Assert.Equal(["Player1", "Player2"], Names(party));
        Assert.Equal(
            (E_SQUAD_TYPE.PARTY_SUQAD, party.partyKey, party.partyKey),
            stranger.Client.TakeAll<SC_ActorPartyKeySync>()[^1] is var seen ? (seen.squadType, seen.squadKey, seen.partyKey) : default);
        Assert.Equal(FAILED_PARTY_PLAY_ALREADY_MEMBER, stranger.Invite(guest.Number).result);
    }

    [Fact]
    public void An_invitation_holds_a_place_until_it_lapses()
    {
        var master = Join();
        var guests = Enumerable.Range(0, 8).Select(_ => Join()).ToArray();
        var reply = master.Invite([.. guests.Select(guest => guest.Number)]);
        // The master fills one place of eight and open invitations hold the other seven, so one of
        // the eight guests fails.
        Assert.Equal((7, 1), (reply.inviteePlayers.Length, reply.failedInviteePlayers.Length));

        // This outlasts the invitations. Nobody accepted, so the master is left without a party
        // and a late answer finds nothing to accept.
        server.Advance(TimeSpan.FromSeconds(33));
        Assert.Null(master.Party);
        Assert.Equal(FAILED_PARTY_PLAY_INVITE_EXPIRED, guests[0].Answer(true));
    }

    [Fact]
    public void A_new_name_reaches_the_party_and_is_kept()
    {
        const int RenameTicket = 180002;
        var mates = FormParty(2, new() { Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 1, RenameTicket)] });
        var number = mates[0].Number;
        var ticket = server.Run(world => world.Accounts.FindCharacter(number)!.State<Bag>().StackOf(RenameTicket).itemSerial);
        E_RESULT Rename(string name) => mates[0].Client.Ask<SC_CharacterNickChange>(new CS_CharacterNickChange { charNo = number, charNick = name, itemSerialMaterial = ticket }).eResult;

        // The three tries run in this order with the same single ticket, so the two refusals must
        // not use it up.
        Assert.Equal([FAILED_INVALID_STRING, FAILED_PROHIBIT, SUCCESSED], [Rename("<b>"), Rename("GM"), Rename("Torgan")]);
        mates[1].Client.Wait<SC_CharacterNickChange>();
        Assert.Equal("Torgan", Assert.Single(mates[0].Client.TakeAll<SC_CharacterSlotStatusNoti>()[^1].slotInfo).charNick);
        Assert.Equal(["Torgan", "Player2"], Names(mates[1].Party));
        // After the restart the character is looked up anew by number, so the name has to come
        // from what was stored.
        Restart();
        Assert.Equal("Torgan", server.Run(world => world.Accounts.FindCharacter(number)!.Name));
    }

    [Fact]
    public void Only_the_master_decides()
    {
        var (mates, stranger) = (FormParty(3), Join());
        var (master, second, third) = (mates[0], mates[1], mates[2]);
        // With his request open, the refusal of second.Admit below comes from the missing right
        // and not from a missing request.
        stranger.AskToJoin(master.Party!.Value.partyKey);
        Assert.All(
            [second.Invite(stranger.Number).result, second.Kick(third), second.Entrust(second.User), second.Advertise("Come"), second.Admit(stranger)],
            result => Assert.Equal(FAILED_PARTY_PLAY_NOT_AUTH, result));
        Assert.All([master.Kick(master), master.Kick(stranger), master.Entrust(stranger.User)], result => Assert.Equal(FAILED_PARTY_PLAY_NOT_FOUND, result));

        master.Entrust(second.User);
        Assert.Equal(SUCCESSED, second.Kick(master));
        Assert.Equal(FAILED_PARTY_PLAY_REASON_KICK, master.Client.Wait<SC_PartyPlayErrorNotify>().result);
        Assert.Null(master.Party);
        Assert.Equal(["Player2", "Player3"], Names(third.Party));

        // Going back to the realm takes the master out of the party, and the one member left does
        // not keep a party of his own.
        second.Client.Ask<SC_ReturnToRealmScene>(new CS_ReturnToRealmScene());
        Assert.Null(second.Party);
        Assert.Null(third.Party);
    }

    [Fact]
    public void An_advertised_party_takes_those_who_have_asked()
    {
        var (master, applicant, shy, foe) = (Join(), Join(), Join(), Join(new() { Class = E_CHARACTER_INDEX.ARCHER }));
        master.Client.Ask<SC_PartyPlayCreate>(new CS_PartyPlayCreate());
        // The two rejected texts do not start an advertisement, or the third would be refused like
        // the fourth, which comes while the third still runs.
        Assert.Equal(
            [FAILED_INVALID_STRING, FAILED_FORBIDDEN_KEYWORD, SUCCESSED, FAILED_PARTY_PLAY_ALREADY_REQUESTING],
            [master.Advertise(" "), master.Advertise("馬鹿"), master.Advertise("Come"), master.Advertise("Again")]);
        var key = applicant.Client.Wait<SC_PartyPlayRecruitNotice>().partyKey;
        Assert.Empty(foe.Client.TakeAll<SC_PartyPlayRecruitNotice>());
        // Knowing the key does not help a foe, who is told that there is no such party. The
        // applicant's second request meets his first, which is still open.
        Assert.Equal([FAILED_PARTY_PLAY_NOT_FOUND, SUCCESSED, FAILED_PARTY_PLAY_ALREADY_REQUESTING], [foe.AskToJoin(key), applicant.AskToJoin(key), applicant.AskToJoin(key)]);

        Assert.Equal([FAILED_PARTY_PLAY_JOIN_REQUEST_EXPIRED, SUCCESSED], [master.Admit(shy), master.Admit(applicant)]);
        Assert.Equal(["Player1", "Player2"], Names(applicant.Party));

        shy.AskToJoin(key);
        master.Admit(shy, isAccept: false);
        Assert.Equal(FAILED_PARTY_PLAY_JOIN_REQUEST_REFUSE, shy.Client.Wait<SC_PartyPlayErrorNotify>().result);
    }

    [Fact]
    public void A_master_who_loses_the_connection_hands_over_and_keeps_his_place_for_a_while()
    {
        var mates = FormParty(3);
        mates[0].LoseConnection(server);
        var party = mates[2].Party!.Value;
        // The next member takes over and trades places with him, so the order is Player2, Player1,
        // Player3.
        Assert.Equal((mates[1].User, PartyMemberState.OFFLINE), (party.partyMasterUserNo, party.members[1].memberState));
        var live = mates[2].Client.Ask<SC_PartyPlayMemberLiveInquiry>(new CS_PartyPlayMemberLiveInquiry { partyKey = party.partyKey });
        Assert.Equal([true, false, true], live.userInfoLiveArr.Select(member => member.mapIndex != 0));

        server.Advance(TimeSpan.FromMinutes(2));
        ComeBack(mates[0]);
        Assert.All(mates[0].Party!.Value.members, member => Assert.Equal(PartyMemberState.ONLINE, member.memberState));

        // The absence is counted afresh: two minutes into it he still has his place, after four it
        // is gone. The minutes of the first absence do not add to it.
        mates[0].LoseConnection(server);
        server.Advance(TimeSpan.FromMinutes(2));
        Assert.Equal(3, Names(mates[2].Party).Count());
        server.Advance(TimeSpan.FromMinutes(2));
        Assert.Equal(["Player2", "Player3"], Names(mates[2].Party));
        ComeBack(mates[0]);
        Assert.Null(mates[0].Party);
    }

    [Fact]
    public void Tickets_are_told_to_fellow_members_only()
    {
        var (mates, stranger) = (FormParty(2), Join());
        // Player2 loses two raid tickets, and the second reply then names RAID_SUPPORT instead of
        // RAID.
        server.Run(static world => world.Get<Tickets>().Add(world.Players[1].Character, E_TICKET_TYPE.RAID, -2));
        // Send is used because one request brings several replies, which match the numbers in the
        // order given. The stranger's comes with a failure and no count.
        mates[0].Client.Send(new CS_InquiryTicketInfo { ticketType = E_TICKET_TYPE.RAID, charNoList = [mates[0].Number, mates[1].Number, stranger.Number] });
        Assert.Equal(
            [(SUCCESSED, E_TICKET_TYPE.RAID, true), (SUCCESSED, E_TICKET_TYPE.RAID_SUPPORT, true), (FAILED_NOT_EXIST_CHARACTER, E_TICKET_TYPE.RAID, false)],
            mates[0].Client.TakeAll<SC_InquiryTicketInfo>().Select(reply => (reply.result, reply.ticketType, reply.ticketCount > 0)));
    }

    [Fact]
    public void A_summon_needs_the_tie_that_it_names_and_an_answer_needs_a_summon()
    {
        var (mates, stranger) = (FormParty(2), Join());
        E_RESULT Summon(Mate called, E_FIELD_JOIN_TYPE type) =>
            mates[0].Client.Ask<SC_SummonFriend>(new CS_SummonFriend { charNo = called.Number, fieldJoinType = type }).eResult;
        Assert.Equal(
            [FAILED_NOT_EXIST_USER, FAILED_NOT_EXIST_USER, SUCCESSED],
            [Summon(stranger, E_FIELD_JOIN_TYPE.FRIEND), Summon(stranger, E_FIELD_JOIN_TYPE.GUILD_MEMBER), Summon(mates[1], E_FIELD_JOIN_TYPE.PARTY_PLAY_MEMBER)]);

        // The stranger was not called, and Player2 answers twice. One of the three answers may
        // reach the caller, because the first valid one uses up the summon.
        foreach (var mate in new[] { stranger, mates[1], mates[1] })
        {
            mate.Client.Send(new CS_ResponseSummonFriend { reqCharNo = mates[0].Number });
            mate.Client.CatchUp();
        }
        Assert.Equal("Player2", Assert.Single(mates[0].Client.TakeAll<SC_ResponseSummonFriend>()).respCharNick);

        // Who can't come is not asked.
        server.Run(static world => world.Get<Hosts>().Expel(world.Players[1]));
        // Drops the request from the first summon, so that the empty list below speaks of the
        // second alone.
        mates[1].Client.TakeAll<SC_RequestSummonFriend>();
        // The request itself still succeeds; the caller then gets a refusal as the answer, though
        // Player2 has sent none.
        Assert.Equal(SUCCESSED, Summon(mates[1], E_FIELD_JOIN_TYPE.PARTY_PLAY_MEMBER));
        Assert.Equal(SummonFriendResponseType.NO_BY_OPTION, mates[0].Client.Wait<SC_ResponseSummonFriend>().response);
        mates[1].Client.CatchUp();
        Assert.Empty(mates[1].Client.TakeAll<SC_RequestSummonFriend>());

        Assert.NotEqual(SUCCESSED, mates[0].Client.Ask<SC_RequestHelpToComeHere>(new CS_RequestHelpToComeHere()).eResult);
        Assert.NotEqual(SUCCESSED, stranger.Client.Ask<SC_ResponseHelpToComeHere>(new CS_ResponseHelpToComeHere { requestCharNo = mates[0].Number }).eResult);
    }

    [Fact]
    public void Who_follows_another_player_has_the_tie_that_he_names_or_has_heard_him()
    {
        var (mates, stranger, foe) = (FormParty(2), Join(), Join(new() { Class = E_CHARACTER_INDEX.ARCHER }));
        // The two codes tell whether the tie was accepted: NOT_EXIST_USER comes from the check of
        // the tie, ALREADY_SAME_FIELD from a later one.
        static E_RESULT Follow(Mate follower, Mate followed, E_FIELD_JOIN_TYPE type) =>
            follower.Client.Ask<SC_JoinField>(new CS_JoinFieldFollow { destCharNo = followed.Number, fieldJoinType = type }).eResult;

        // Who may go there is there already.
        Assert.Equal(FAILED_ALREADY_SAME_FIELD, Follow(mates[1], mates[0], E_FIELD_JOIN_TYPE.PARTY_PLAY_MEMBER));
        Assert.All(
            [E_FIELD_JOIN_TYPE.REALM, E_FIELD_JOIN_TYPE.FRIEND, E_FIELD_JOIN_TYPE.GUILD_MEMBER, E_FIELD_JOIN_TYPE.PARTY_PLAY_MEMBER, E_FIELD_JOIN_TYPE.CHAT_FOLLOW_USER],
            type => Assert.Equal(FAILED_NOT_EXIST_USER, Follow(stranger, mates[0], type)));

        mates[0].Client.Ask<SC_ChatRequest>(new CS_ChatRequest { type = ChatRequestType.FIELD, message = "It is nice here." });
        Assert.Equal(
            [FAILED_ALREADY_SAME_FIELD, FAILED_NOT_EXIST_USER],
            [Follow(stranger, mates[0], E_FIELD_JOIN_TYPE.CHAT_FOLLOW_USER), Follow(foe, mates[0], E_FIELD_JOIN_TYPE.CHAT_FOLLOW_USER)]);

        // The right belongs to the one who was heard: Player2 has said nothing, and must first
        // call the stranger.
        Assert.Equal(FAILED_NOT_EXIST_USER, Follow(stranger, mates[1], E_FIELD_JOIN_TYPE.CHAT_FOLLOW_USER));
        mates[1].Client.Ask<SC_SummonFriend>(new CS_SummonFriend { charNo = stranger.Number, fieldJoinType = E_FIELD_JOIN_TYPE.CHAT_FOLLOW_USER });

        // The call lapses while he is still asked whether he wants to come.
        stranger.Client.Send(new CS_ResponseSummonFriend { reqCharNo = mates[1].Number, response = SummonFriendResponseType.NO });
        // The refusal ends the call, but the tie that it made remains.
        Assert.Equal(FAILED_ALREADY_SAME_FIELD, Follow(stranger, mates[1], E_FIELD_JOIN_TYPE.CHAT_FOLLOW_USER));
    }

    [Fact]
    public void Candidates_are_kept_across_a_restart()
    {
        var (owner, other) = (Join(), Join());
        E_RESULT Add(Mate candidate) => owner.Client.Ask<SC_PartyCandidatesAdd>(new CS_PartyCandidatesAdd { targetCharNo = candidate.Number }).result;
        Assert.Equal([SUCCESSED, FAILED_PARTY_CANDIDATE_ADD_ALREADY_EXIST, FAILED_PARTY_CANDIDATE_ADD_INVALID_TARGET], [Add(other), Add(other), Add(owner)]);

        Restart();
        // The owner alone logs in again. The stored list still names the other, while the list of
        // those present is empty.
        ComeBack(owner);
        Assert.Equal(other.Number, Assert.Single(owner.Client.Ask<SC_PartyCandidatesList>(new CS_PartyCandidatesList()).candidates).charNo);
        Assert.Empty(owner.Client.Wait<SC_PartyCandidatesListLive>().summaries);
    }
}
