/*
 * Holds the running parties in one list and changes them on client requests and on events such as
 * leaving, reconnecting and renaming. Create, Leave, Kick and ChangeMaster answer the client
 * before they touch the party; Found, Add and Remove then do the change. Sync sends the whole
 * party to the members who are online and raises PartyChanged, and a removal goes through
 * SyncOrEnd, which also ends a party that has nothing left to wait for. ShowKey brings the squad
 * and the players nearby up to date, and must run after the member list has changed because it
 * reads the key from there.
 */
using static E_RESULT;

namespace Server;

/// <summary>Parties: who is in one, who leads it, and the squad that its members form in a field. Every change is told by a sync of the whole party.</summary>
internal sealed partial class Parties : Feature
{
    /// <summary>How long a member who has lost his connection keeps his place.</summary>
    private static readonly TimeSpan Absence = TimeSpan.FromMinutes(3);

    private readonly List<PartyGroup> parties = [];
    /// <summary>
    /// NewKey counts on from it. At epoch 1000 the first key is 1000000, a second one in that
    /// second is 1000001, and the next second starts at 1001000.
    /// </summary>
    private long lastKey;

    protected override void Register()
    {
        On<CS_PartyPlayCreate>(Create);
        On<CS_PartyPlayLeave>(Leave);
        On<CS_PartyPlayKickMember>(Kick);
        On<CS_PartyPlayMasterChange>(ChangeMaster);
        On<CS_PartyPlayMemberLiveInquiry>(TellLiveInfo);
        On<CS_InquiryTicketInfo>(TellTickets);
        Fills((Character character, ref ChatGroups groups) => (groups.Party, groups.PartyKey) = (Of(character)?.Online, KeyOf(character)));
        RegisterJoining();

        When<CharacterLeaving>(leaving => OnLeaving(leaving.Player));
        When<CharacterSelected>(selected => OnSelected(selected.Player));
        When<CharacterRenamed>(renamed => OnRenamed(renamed.Character));
        When<LevelChanged>(changed => ShowProgress(changed.Character));
        When<ClassChanged>(changed => ShowProgress(changed.Character));
        When<Reconnected>(reconnected => TellState(reconnected.Player));
        When<HostEntered>(entered =>
        {
            Regroup(entered.Actor);
            ShowPlace(entered.Actor.Player);
            InviteAgain(entered.Actor.Player);
        });

        Fills((Character character, ref ActorInfo info) => info.partyKey = KeyOf(character));
        Fills((Character character, ref UserInfoSummaryLive live) => live.partyKey = KeyOf(character));
    }

    public PartyGroup? Of(Character character) => parties.Find(party => party.Has(character));

    /// <summary>Who is in one party stands together; the largest party comes first.</summary>
    public List<List<Character>> GroupsOf(IEnumerable<Character> characters) =>
        [.. characters.GroupBy(character => Of(character) is { } party ? (object)party : character).Select(static group => group.ToList()).OrderByDescending(static group => group.Count)];

    public long KeyOf(Character character) => Of(character)?.Key ?? 0;

    /// <summary>For a party, a match or a squad. It is above the keys that clients may remember from before a restart.</summary>
    public long NewKey() => lastKey = Math.Max(lastKey + 1, Clock.Epoch * 1000L);

    /// <summary>In a field the members are a squad, except for those whom something else has put into one.</summary>
    public void Regroup(PlayerActor actor)
    {
        // Without a party the wanted squad is the default pair, so the same call takes a former
        // member out of the party's squad.
        var key = KeyOf(actor.Character);
        var squad = key == 0 ? default : (E_SQUAD_TYPE.PARTY_SUQAD, key);
        if (actor is { Host.Rules: FieldRules, Squad.Type: E_SQUAD_TYPE.NONE or E_SQUAD_TYPE.PARTY_SUQAD } && actor.Squad != squad)
            actor.JoinSquad(squad.Item1, key);
    }

    private static void TellNoParty(Player? player) => player?.Refuse<SC_PartyPlaySync>(FAILED_PARTY_PLAY_NOT_FOUND);

    private void Create(Player player, CS_PartyPlayCreate request)
    {
        var result = CheckFree(player.Character);
        player.Send(new SC_PartyPlayCreate { eResult = result });
        // A plain Sync, because SyncOrEnd would end a party of one that has neither invitations
        // nor a title.
        if (result == SUCCESSED)
            Sync(Found(player.Character));
    }

    private void Leave(Player player, CS_PartyPlayLeave request)
    {
        var party = Of(player.Character);
        player.Send(new SC_PartyPlayLeave { result = party is null ? FAILED_PARTY_PLAY_NOT_FOUND : SUCCESSED });
        if (party is not null)
            Remove(party, player.Character);
    }

    private void Kick(Player player, CS_PartyPlayKickMember request)
    {
        var party = LedBy(player, out var result);
        // The first member is skipped and cannot be kicked. A number that is only invited is
        // looked for below, so a kick can also take back an invitation.
        var member = party?.Members.Skip(1).FirstOrDefault(member => member.Number == request.charNo);
        var invitation = party?.Invitations.Find(offer => offer.Character.Number == request.charNo);
        if (party is not null && member is null && invitation is null)
            result = FAILED_PARTY_PLAY_NOT_FOUND;

        player.Send(new SC_PartyPlayKickMember { result = result, userNo = request.userNo, charNo = request.charNo });
        // Comes before the return for a missing member, because one who is only invited is not in
        // Members.
        if (invitation is not null)
            Withdraw(party!, invitation);
        if (member is null)
            return;

        // Sent before Remove, whose failing sync tells him only that he has no party, not why.
        World.PlayerOf(member)?.Send(new SC_PartyPlayErrorNotify { result = FAILED_PARTY_PLAY_REASON_KICK, partyKey = party!.Key });
        Remove(party!, member);
    }

    private void ChangeMaster(Player player, CS_PartyPlayMasterChange request)
    {
        var party = LedBy(player, out var result);
        // Searches those online only; PassMastershipIfAbsent would take the lead from an absent
        // master again.
        var heir = party?.Online.FirstOrDefault(member => member.Character.User.Number == request.masterUserNo);
        player.Send(new SC_PartyPlayMasterChange { result = party is not null && heir is null ? FAILED_PARTY_PLAY_NOT_FOUND : result, masterUserNo = request.masterUserNo });
        if (heir is null)
            return;

        party!.MakeMaster(heir.Character);
        Sync(party);
    }

    /// <summary>Has a record for every user, also one who is offline: the client asks again until it has them all.</summary>
    private void TellLiveInfo(Player player, CS_PartyPlayMemberLiveInquiry request)
    {
        // Key and realm are enough here; the asker need not be a member.
        if (Find(request.partyKey, player) is not { } party)
        {
            player.Send(new SC_PartyPlayMemberLiveInquiry { result = FAILED_PARTY_PLAY_NOT_FOUND, partyPlayInfo = new() { title = "", invitees = [], members = [] } });
            return;
        }

        player.Send(DescribeLive(party));
    }

    private SC_PartyPlayMemberLiveInquiry DescribeLive(PartyGroup party) => new()
    {
        result = SUCCESSED,
        partyKey = party.Key,
        partyPlayInfo = party.Describe(),
        userInfoLiveArr = [.. party.Members.Concat(party.Invitations.Select(offer => offer.Character)).Select(World.Get<Summaries>().LiveOf)],
    };

    /// <summary>A master who chooses whom to take along sees at once that a member has left his dungeon.</summary>
    private void ShowPlace(Player traveller)
    {
        if (Of(traveller.Character) is not { } party)
            return;

        var live = DescribeLive(party);
        foreach (var other in party.Online.Where(other => other != traveller))
            other.Send(live);
    }

    /// <summary>Only fellow members, of the party or of the guild, learn a character's tickets.</summary>
    private void TellTickets(Player player, CS_InquiryTicketInfo request)
    {
        var members = Of(player.Character)?.Members ?? [player.Character];
        // Builds a new list on purpose: members may be the party's own list, and adding to it in
        // place would put guild mates into the party.
        if (World.Get<Guilds>().Of(player.Character) is { } guild)
            members = [.. members, .. World.Get<Guilds>().Online(guild).Select(static member => member.Character), .. World.Get<GuildLife>().Awake(guild)];
        // For a type that is not in the table no member is looked up, so each number gets the
        // failing answer with a count of 0.
        var isTicket = Tables.Find<TicketData>((int)request.ticketType) is not null;
        // One answer goes out for each number, so the request is cut to the larger of the two
        // counts.
        foreach (var number in request.charNoList.Distinct().Take(Math.Max(members.Count, PartyManager.PARTY_MEMBER_MAX_COUNT)))
        {
            var member = isTicket ? members.Find(member => member.Number == number) : null;
            // The answer may name another type than was asked for, and its count belongs to the
            // type it names.
            var ticket = member is null ? request.ticketType : TicketToComeWith(member, request.ticketType);
            player.Send(new SC_InquiryTicketInfo
            {
                result = member is null ? FAILED_NOT_EXIST_CHARACTER : SUCCESSED,
                charNo = number,
                ticketType = ticket,
                ticketCount = member is null ? 0 : World.Get<Tickets>().CountOf(member, ticket),
            });
        }
    }

    /// <summary>Who has none left may still come to help, for a ticket of another kind.</summary>
    private E_TICKET_TYPE TicketToComeWith(Character character, E_TICKET_TYPE type)
    {
        var support = type switch
        {
            E_TICKET_TYPE.RAID => E_TICKET_TYPE.RAID_SUPPORT,
            E_TICKET_TYPE.EVENT_RAID => E_TICKET_TYPE.EVENT_RAID_SUPPORT,
            E_TICKET_TYPE.GENOCIDE_DUNGEON => E_TICKET_TYPE.GENOCIDE_DUNGEON_SUPPORT,
            _ => type,
        };
        var tickets = World.Get<Tickets>();
        // With 0 RAID and 2 RAID_SUPPORT the result is RAID_SUPPORT; with 0 of both it stays RAID.
        // A type without a support kind was mapped to itself and comes back unchanged.
        return tickets.CountOf(character, type) == 0 && tickets.CountOf(character, support) > 0 ? support : type;
    }

    private void OnLeaving(Player player)
    {
        var character = player.Character;
        // Done in both cases: even where his place in a party is kept, an open invitation or join
        // request is not.
        WithdrawOffers(character);
        if (Of(character) is not { } party)
            return;
        if (!player.IsLoggingOut)
        {
            Remove(party, character);
            return;
        }

        // The connection is lost. The others must be able to go on, so somebody who is there leads them.
        PassMastershipIfAbsent(party);
        Sync(party);
        var leftAt = Clock.Epoch;
        World.After(Absence, () =>
        {
            // The time test leaves a later absence to its own timer. If he leaves at 1000 and
            // again at 1150, the first timer at 1180 finds a LastSeen of 1150 and does nothing;
            // the second, due at 1330, decides.
            if (party.Has(character) && World.PlayerOf(character) is null && character.State<LastSeen>().Time <= leftAt)
                Remove(party, character);
        });
    }

    /// <summary>An account that comes back with another character gives up the place that was kept for the first.</summary>
    private void OnSelected(Player player)
    {
        foreach (var other in World.Accounts.CharactersOf(player.Account).Where(other => other.Number != player.Character.Number))
        {
            if (Of(other) is { } party)
                Remove(party, other);
        }
        // Tested here because TellState would otherwise send a failing sync to one who has no
        // party.
        if (Of(player.Character) is not null)
            TellState(player);
    }

    private void TellState(Player player)
    {
        if (Of(player.Character) is not { } party)
        {
            TellNoParty(player);
            return;
        }

        // Needed when all were away: no heir could be found then, so the first to come back takes
        // the lead here.
        PassMastershipIfAbsent(party);
        Sync(party);
    }

    /// <summary>A party of the player's own realm.</summary>
    private PartyGroup? Find(long key, Player player) => parties.Find(party => party.Key == key && party.Master.Realm == player.Character.Realm);

    /// <summary>
    /// Returns the party only with SUCCESSED. On null, result holds the reason, and callers pass it
    /// on to the client.
    /// </summary>
    private PartyGroup? LedBy(Player player, out E_RESULT result)
    {
        var party = Of(player.Character);
        result = party is null ? FAILED_PARTY_PLAY_NOT_FOUND : party.IsLedBy(player.Character) ? SUCCESSED : FAILED_PARTY_PLAY_NOT_AUTH;
        return result == SUCCESSED ? party : null;
    }

    private E_RESULT CheckFree(Character character) => Of(character) is not null ? FAILED_PARTY_PLAY_ALREADY_MEMBER : CheckNotQueued(character);

    /// <summary>
    /// IsQueued leaves out ready checks, so one who is in a ready check passes.
    /// </summary>
    private E_RESULT CheckNotQueued(Character character) => World.Get<Matcher>().IsQueued(character) ? FAILED_MATCH_ALEADY_MATCHING : SUCCESSED;

    /// <summary>
    /// Neither checks the founder nor syncs: Create and Invite check him before and sync
    /// afterwards. An invitation to him lapses, because CheckFree would refuse its acceptance from
    /// now on.
    /// </summary>
    private PartyGroup Found(Character founder)
    {
        WithdrawOffers(founder);
        var party = new PartyGroup(World, NewKey(), founder);
        parties.Add(party);
        // Comes after the party is listed, because KeyOf searches that list.
        ShowKey(founder);
        return party;
    }

    private void Add(PartyGroup party, Character newcomer)
    {
        // Must come before he is added, while Of can only find the former party. If he was alone
        // there, that party ends.
        if (Of(newcomer) is { } former)
            Remove(former, newcomer);
        // Taken off directly and not by Withdraw, which would tell him of a lapse and might end
        // this party before he is in it.
        party.Invitations.RemoveAll(offer => offer.Character.Number == newcomer.Number);
        WithdrawOffers(newcomer);
        party.Members.Add(newcomer);
        // Also overrides the failing sync that he got if he has just left a former party.
        Sync(party);
        ShowKey(newcomer);
    }

    private void OnRenamed(Character character)
    {
        if (Of(character) is not { } party)
            return;

        // Keeps his index, because the order of members counts: Kick skips the first.
        party.Members[party.Members.FindIndex(member => member.Number == character.Number)] = character;
        Sync(party);
    }

    private void ShowProgress(Character character)
    {
        if (Of(character) is { } party)
            Sync(party);
    }

    private void Remove(PartyGroup party, Character member)
    {
        // The order matters: the lead must pass to one who remains, and the sync that follows must
        // already show the new master.
        Release(party, member);
        PassMastershipIfAbsent(party);
        SyncOrEnd(party);
    }

    private void Release(PartyGroup party, Character member)
    {
        // Comes first, so that ShowKey finds the key 0. The others are told nothing here; that is
        // left to Remove and SyncOrEnd.
        party.Members.RemoveAll(other => other.Number == member.Number);
        TellNoParty(World.PlayerOf(member));
        ShowKey(member);
    }

    private void PassMastershipIfAbsent(PartyGroup party)
    {
        // The count is tested before Master is read, as Remove may have emptied the party. With
        // nobody online the lead stays where it is.
        if (party.Members.Count > 0 && World.PlayerOf(party.Master) is null && party.Online.FirstOrDefault() is { } heir)
            party.MakeMaster(heir.Character);
    }

    /// <summary>A master who is left alone and waits for nobody has no party any more. He first hears who was the last to go.</summary>
    private void SyncOrEnd(PartyGroup party)
    {
        Sync(party);
        // All three must hold: a party of one goes on while an invitation is open or a title is
        // set.
        if (party is { Members: [var last], Invitations: [], Title: "" })
            Release(party, last);
        if (party.Members.Count > 0)
            return;

        parties.Remove(party);
        party.Invitations.ForEach(offer => TellOfLapse(offer.Character));
        // The timers of these invitations still run; with the list empty, Withdraw finds nothing
        // and tells of no lapse twice.
        party.Invitations.Clear();
        // Raised here because Sync does nothing for an empty party; listeners get this one without
        // members.
        World.Raise(new PartyChanged(party));
    }

    private void Sync(PartyGroup party)
    {
        if (party.Members.Count == 0)
            return;

        var sync = new SC_PartyPlaySync { result = SUCCESSED, partyPlayInfo = party.Describe() };
        foreach (var member in party.Online)
            member.Send(sync);
        World.Raise(new PartyChanged(party));
    }

    /// <summary>Those around a character see whether it has a party.</summary>
    private void ShowKey(Character character)
    {
        // One without an actor has nobody around him to tell; his squad is set by Regroup when he
        // enters a host.
        if (World.PlayerOf(character)?.Actor is not { } actor)
            return;

        // Must precede the broadcast, which carries the squad that goes with the new key.
        Regroup(actor);
        actor.Host.Broadcast(new SC_ActorPartyKeySync { actorId = actor.Id, partyKey = KeyOf(character), squadType = actor.Squad.Type, squadKey = actor.Squad.Key });
    }
}
