/*
 * Lets a leader gather chosen members of his party or guild and start a match with those who
 * accept. BeginReadyCheck opens a Gathering and Ask invites the members; Answer takes each from
 * Asked and adds those who may come to Players. Decide then leads to SetOut, which launches the
 * match or queues the players against others. Players[0] is the leader throughout. Timers are not
 * cancelled, so the methods they call first test whether the check is still in gatherings or
 * anyone is still unanswered.
 */
using static E_RESULT;

namespace Server;

// A manual match: the master asks the members that he has chosen, and starts with those who accept.
internal sealed partial class Matcher
{
    /// <summary>The client gives the leader half a minute to start; one that does not cancel then is not waited for.</summary>
    private static readonly TimeSpan TimeToStart = TimeSpan.FromSeconds(40), Grace = TimeSpan.FromSeconds(2);

    private void RegisterReadyChecks()
    {
        On<CS_RequestManualMatch>(BeginReadyCheck);
        On<CS_InviteResponseManualMatch>(Answer);
        On<CS_StartManualMatch>(Decide);
        When<PartyChanged>(changed => FollowParty(changed.Party));
    }

    private void BeginReadyCheck(Player leader, CS_RequestManualMatch request)
    {
        var party = World.Get<Parties>().Of(leader.Character);
        // Without a chosen member and without company in a party there is no check, provided that
        // the content allows one player.
        if (request.listParty.Length == 0 && (party is null || party.Members.Count == 1) && contents.GetValueOrDefault(request.matchArgument.matchType) is { AllowsOne: true })
        {
            StartAlone(leader, request.matchArgument, comrades: []);
            return;
        }

        // Some contents take members of the leader's guild, whatever party they are in.
        var guild = request.listGuild.Length > 0 ? World.Get<Guilds>().Of(leader.Character) : null;
        // If a guild list is given and the leader has a guild, the party list is ignored. Without
        // guild and party there are no candidates at all.
        var (candidates, numbers) = guild is null ? (party?.Online, request.listParty) : (World.Get<Guilds>().Online(guild), request.listGuild);
        // Members who are offline or already in a gathering drop out without a message. The result
        // is null only if there is neither guild nor party, and the test of the leadership below
        // refuses that case.
        var chosen = candidates?.Where(member => member != leader && numbers.Contains(member.Character.Number) && GatheringOf(member.Character) is null).ToList();
        // Comrades fill the seats that are left: with a StartUserNum of 5 and two chosen members,
        // 5 - 1 - 2 leaves two. Without a rule the number is 0 or less, and Take gives none.
        var comrades = guild is null ? [] : World.Get<GuildLife>().FindComrades(guild, numbers).Take((RuleOf(request.matchArgument)?.StartUserNum ?? 1) - 1 - chosen!.Count).ToList();
        // Comrades need no answer, so with them alone there is nothing to wait for.
        if (chosen is [] && comrades.Count > 0)
        {
            StartAlone(leader, request.matchArgument, comrades);
            return;
        }

        // Only a party check needs the leadership; any member of a guild may begin one with his
        // guild.
        var result = guild is null && party?.IsLedBy(leader.Character) != true ? FAILED_MANUAL_MATCH_NOT_FOUND
            : chosen is [] ? FAILED_MANUAL_MATCH_EMPTY_LIST
            : CheckStart(leader, request.matchArgument);
        if (result != SUCCESSED)
        {
            leader.Refuse<SC_RequestManualMatch>(result);
            return;
        }

        // The party is kept only for a party check, so that changes in a party do not touch one
        // made from the guild.
        var check = Open(request.matchArgument, guild is null ? party : null, isReadyCheck: true);
        // The leader must be added first: TellAnswers, Decide and LeaveReadyCheck take Players[0]
        // for him.
        check.Players.Add(leader);
        check.Comrades.AddRange(comrades);
        check.Asked.AddRange(chosen!);
        // This list is never shortened. Whoever is in it but neither in Players nor in Asked is
        // shown to the leader as failed.
        check.Invitees.AddRange(chosen!.Prepend(leader).Select(player => player.Character.User.Number));
        leader.Send(new SC_RequestManualMatch { eResult = SUCCESSED, joinKey = check.Key });
        check.TellCount();
        check.TellAnswers();
        Ask(check, leader.Character);
    }

    /// <summary>There is nobody to ask.</summary>
    private void StartAlone(Player leader, MatchArgument argument, List<Character> comrades)
    {
        var result = CheckStart(leader, argument);
        // The leader gets his answer in either case, before anything starts.
        leader.Send(new SC_RequestManualMatch { eResult = result });
        if (result != SUCCESSED)
            return;
        // A match of several sides needs opponents, so even a single player goes through the
        // queue.
        if (contents[argument.matchType].Sides > 1)
        {
            Enqueue([leader], argument);
            return;
        }

        var alone = Open(argument, party: null);
        alone.Players.Add(leader);
        alone.Comrades.AddRange(comrades);
        Launch(alone);
    }

    private void Ask(Gathering check, Character leader)
    {
        var time = TimeSpan.FromSeconds(check.Rule.WaitPartyInvite);
        var invitation = World.Fill(leader, new SC_InviteManualMatch
        {
            joinKey = check.Key,
            requester = new() { userNo = leader.User.Number, charNo = leader.Number, charIndex = (uint)leader.Class, rootCharIndex = (uint)Tables.LineUpOf(leader)[0] },
            charNick = leader.Name,
            invitieExpiredEpochTime = ServerClock.ToEpoch(Clock.Now + time),
            matchArgument = check.Argument,
        });
        check.Asked.ForEach(member => member.Send(invitation));

        // With a WaitPartyInvite of 30 the invitation shows 30 seconds, the silent are dismissed
        // after 32, and the check is given up after 70. If nobody is left to dismiss, the leader
        // is not told again.
        World.After(time + Grace, () =>
        {
            if (DismissUnanswered(check, FAILED_MANUAL_MATCH_INVITE_EXPIRED))
                check.TellAnswers();
        });
        // A null here means that the leader is told as well.
        World.After(time + TimeToStart, () => Abandon(check, toldAlready: null));
    }

    /// <summary>
    /// A refusal is answered with a failure: a success would have the client wait for the start. Who comes too late has been told
    /// already, and reads nothing of this one.
    /// </summary>
    private void Answer(Player member, CS_InviteResponseManualMatch answer)
    {
        // Searching in Asked means that a second answer, or one from somebody who was not invited,
        // finds no check.
        var check = gatherings.Find(gathering => gathering.Key == answer.joinKey && gathering.Asked.Contains(member));
        // The member's right to enter is tested only now, at his answer, and only if there is
        // still room.
        var result = !answer.isAccept || check is null ? FAILED_MATCH_CANCELED
            : check.IsFull ? FAILED_MANUAL_MATCH_ALREADY_FULL
            : CheckEntry(member, check.Argument);
        member.Send(new SC_InviteResponseManualMatch { eResult = result, joinKey = answer.joinKey });
        if (check is null)
            return;

        // He leaves Asked whatever he has answered; if he does not join Players, the leader sees
        // him as failed.
        check.Asked.Remove(member);
        if (result == SUCCESSED)
            check.Players.Add(member);
        // The leader has already pressed start, so the last answer sets the group out without
        // waiting for the rest of the grace time.
        if (check is { IsStarting: true, Asked.Count: 0 })
            SetOut(check);
        else
            check.TellAnswers();
    }

    private void Decide(Player leader, CS_StartManualMatch request)
    {
        // Only the leader finds the check here; a request from another player ends with a null.
        var check = gatherings.Find(gathering => gathering.IsReadyCheck && gathering.Key == request.joinKey && gathering.Players[0] == leader);

        // A second press, after the first has started the match.
        if (request.isAccept && (check is { IsStarting: true } || check is null && results.ContainsKey(leader.Character.Number)))
            return;

        // The leader's own right to enter is tested again, as it may have changed since the check
        // began.
        var result = !request.isAccept ? FAILED_MATCH_CANCELED : check is null ? FAILED_MANUAL_MATCH_NOT_FOUND : CheckEntry(leader, check.Argument);
        leader.Send(new SC_StartManualMatch { eResult = result, joinKey = request.joinKey });
        if (check is null)
            return;

        // A refusal and a failed test both end the check for everybody. The leader has just had
        // his answer and is left out of the notice.
        if (result != SUCCESSED)
        {
            Abandon(check, toldAlready: leader);
            return;
        }

        // Who accepts at this moment comes along: his answer is on its way.
        check.IsStarting = true;
        // With no answer outstanding there is nothing to wait for; otherwise the start is put off
        // by the two seconds of Grace.
        if (check.Asked.Count == 0)
            SetOut(check);
        else
            World.After(Grace, () => SetOut(check));
    }

    private void SetOut(Gathering check)
    {
        // The last answer and the timer of Decide can both lead here, and the leader may have left
        // in between. Whichever comes after the check has ended does nothing.
        if (!gatherings.Contains(check))
            return;

        DismissUnanswered(check, FAILED_MANUAL_MATCH_INVITE_EXPIRED);
        if (contents[check.Argument.matchType].Sides == 1)
        {
            Launch(check);
            return;
        }

        // Against others it waits for them, as single players do.
        gatherings.Remove(check);
        // The check has left gatherings by now, so the late timer from Ask cannot abandon players
        // who are waiting in the queue.
        Enqueue(check.Players, check.Argument);
    }

    private void LeaveReadyCheck(Gathering check, Player player)
    {
        // Without its leader a check cannot go on, so his leaving ends it for all.
        if (check.Players[0] == player)
        {
            Abandon(check, toldAlready: player);
            return;
        }

        // A member is in one of the two lists, and Remove does nothing for the other.
        check.Players.Remove(player);
        check.Asked.Remove(player);
        // The user number tells the leader who has left; the check itself goes on.
        check.Players[0].Send(new SC_MatchingErrorNotify { result = FAILED_MATCH_CANCELED, joinKey = check.Key, userNo = player.Character.User.Number });
        check.TellAnswers();
    }

    /// <summary>Who has left the party is out of its ready check, and a master who has handed the party on no longer leads one.</summary>
    private void FollowParty(PartyGroup party)
    {
        if (gatherings.Find(gathering => gathering.Party == party) is not { } check)
            return;
        // Tested before the members, because a new master ends the whole check and leaves nobody
        // to sort out.
        if (!party.IsLedBy(check.Players[0].Character))
        {
            Abandon(check, toldAlready: null);
            return;
        }

        // ToList is needed, as LeaveReadyCheck removes from the very lists that are searched here.
        foreach (var former in check.Players.Concat(check.Asked).Where(player => !party.Has(player.Character)).ToList())
        {
            LeaveReadyCheck(check, former);
            TellEnd(former);
        }
    }

    private static bool DismissUnanswered(Gathering check, E_RESULT reason)
    {
        // Must be read before the list is cleared; it tells the caller whether the leader needs a
        // new list of answers.
        var hadAny = check.Asked.Count > 0;
        check.Asked.ForEach(member => check.Dismiss(member, reason));
        check.Asked.Clear();
        return hadAny;
    }

    private void Abandon(Gathering check, Player? toldAlready)
    {
        // Ends a check only once: a later call, such as the timer from Ask, finds it gone and
        // sends nothing.
        if (!gatherings.Remove(check))
            return;

        // The unanswered are in Asked and not in Players, so both lists must be told.
        DismissUnanswered(check, FAILED_MANUAL_MATCH_CANCELED);
        foreach (var player in check.Players.Where(player => player != toldAlready))
            check.Dismiss(player, FAILED_MANUAL_MATCH_CANCELED);
    }
}
