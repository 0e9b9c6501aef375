/*
 * Lets thin clients queue for matches, alone or as a party through a ready check, and compares the
 * notices they get with the runs the matcher reserves. The constructor offers the matcher a
 * content whose callbacks read barred and add to reserved, so a test steers admission through the
 * one and reads the outcome from the other. Waiting times pass through server.Advance. The helpers
 * at the end send the requests, and Interrupt turns the words of a theory into what befalls a
 * player. xUnit makes a new instance for each case, so both collections start empty.
 */
using Server;
using static E_RESULT;

namespace Tests;

/// <summary>The matcher, with a content of its own that admits everybody but the barred, and notes what is reserved.</summary>
public sealed class MatcherTests : PartyServerTest
{
    /// <summary>
    /// Its match type is the key of the constructor's offer. A run has three places: a third player
    /// completes the queue, and two bots join one who is alone.
    /// </summary>
    private static readonly MatchArgument Content = new() { matchType = E_MATCH_TYPE.MAX, mapIndex = 4301 };

    /// <summary>Two teams of four.</summary>
    private static readonly MatchArgument Against = new() { matchType = E_MATCH_TYPE.ARENA_COLOSSEUM_MATCH, mapIndex = 4611 };

    /// <summary>
    /// One entry for each run reserved, in order. The length of the list doubles as the join key,
    /// so the first run has key 1.
    /// </summary>
    private readonly List<(long[] Characters, int[] Bots)> reserved = [];
    /// <summary>
    /// Character numbers, looked up at the moment the matcher asks, so a test can bar somebody who
    /// is already in the queue.
    /// </summary>
    private readonly HashSet<long> barred = [];

    public MatcherTests() => server.Run(world => world.Get<Matcher>().Offer(Content.matchType, new(
        (character, _) => barred.Contains(character.Number) ? FAILED_NOT_ENOUGH_TICKET : SUCCESSED,
        (_, characters, bots) =>
        {
            reserved.Add(([.. characters.Select(character => character.Number)], [.. bots]));
            return reserved.Count;
        })));

    [Fact]
    public void A_full_queue_starts_at_once_and_bots_fill_one_that_has_waited()
    {
        var (mates, foe) = (new[] { Join(), Join(), Join() }, Join(new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 20, GearLevel = 20 }));
        Assert.All(mates.Prepend(foe), mate => Assert.Equal(SUCCESSED, Enqueue(mate)));
        // The foe queued first, yet the first mate's count starts at 1 and not 2: the foe waits in
        // a queue apart, and the third mate fills theirs.
        Assert.Equal([1, 2, 3], mates[0].Client.TakeAll<SC_MatchingNotify>().Select(notice => (int)notice.currentMemberCount));
        Assert.All(mates, mate => Assert.Equal(1, mate.Client.Wait<SC_MatchResult>().joinKey));

        server.Advance(TimeSpan.FromMinutes(1));
        Assert.Equal([(3, 0), (1, 2)], reserved.Select(run => (run.Characters.Length, run.Bots.Length)));
        Assert.All(reserved[1].Bots, index => Assert.Equal(((int)E_REALM.HOLLIN, 20), server.Run(world => world.Tables.Find<BotData>(index) is { } bot ? (bot.Realm, bot.Level) : default)));
    }

    [Fact]
    public void The_queue_refuses_who_cannot_enter()
    {
        var (member, poor, queued) = (FormParty(2)[1], Join(), Join());
        barred.Add(poor.Number);
        // The calls run from left to right and their order matters: queued is turned away for map
        // 1001, then admitted, and is a duplicate on his third try.
        Assert.Equal(
            [FAILED_MATCH_START_HAS_PARTY_FAST_MATCH, FAILED_NOT_ENOUGH_TICKET, FAILED_MATCH_START_NOT_SUPPORT_FAST_MATCH, SUCCESSED, FAILED_MATCH_START_DUPLICATE_REQUEST],
            [Enqueue(member), Enqueue(poor), Enqueue(queued, Content with { mapIndex = 1001 }), Enqueue(queued), Enqueue(queued)]);
        Assert.Equal(FAILED_MATCH_ALEADY_MATCHING, poor.Invite(queued.Number).result);

        // Barred after he was admitted: the matcher asks again before it starts, has nobody left
        // to take in and reserves nothing.
        barred.Add(queued.Number);
        server.Advance(TimeSpan.FromMinutes(1));
        AssertEnded(queued);
        Assert.Empty(reserved);
    }

    [Theory]
    [InlineData("cancels")]
    [InlineData("travels")]
    [InlineData("loses the connection")]
    public void A_queue_goes_on_without_one_who(string what)
    {
        var (leaver, other) = (Join(), Join());
        Assert.All([leaver, other], mate => Enqueue(mate));
        Interrupt(leaver, what);

        AssertEnded(leaver);
        Assert.Equal(1, other.Client.TakeAll<SC_MatchingNotify>()[^1].currentMemberCount);
        server.Advance(TimeSpan.FromMinutes(1));
        Assert.Equal([other.Number], Assert.Single(reserved).Characters);
    }

    [Fact]
    public void A_ready_check_starts_with_those_who_accept()
    {
        var mates = FormParty(6);
        Assert.NotEqual(SUCCESSED, Ask(mates[1], mates[2]).eResult);
        var key = Ask(mates[0], mates[1..]).joinKey;
        // The leader takes one of the three places, so mates 2 and 3 fill the others and the
        // acceptance of mate 4 comes too late.
        Assert.Equal(
            [FAILED_MATCH_CANCELED, SUCCESSED, SUCCESSED, FAILED_MANUAL_MATCH_ALREADY_FULL],
            [Answer(mates[1], key, false), Answer(mates[2], key), Answer(mates[3], key), Answer(mates[4], key)]);
        Assert.Equal(FAILED_MANUAL_MATCH_NOT_FOUND, Start(mates[2], key));

        // By now the check has run out for mate 5, who gave no answer. The failed list names the
        // one who declined, the one who found no room and the silent one, in the order of the
        // party.
        server.Advance(TimeSpan.FromSeconds(33));
        AssertEnded(mates[5]);
        Assert.Equal([mates[1].User, mates[4].User, mates[5].User], mates[0].Client.TakeAll<SC_ResultManualMatch>()[^1].failedInviteePlayers);
        Assert.Equal(SUCCESSED, Start(mates[0], key));
        Assert.Equal([mates[0].Number, mates[2].Number, mates[3].Number], Assert.Single(reserved).Characters);
    }

    [Theory]
    [InlineData("cancels")]
    [InlineData("leaves the party")]
    [InlineData("loses the connection")]
    public void The_others_start_without_a_member_who(string what)
    {
        var (mates, key) = ReadyCheck();
        Interrupt(mates[1], what);

        AssertEnded(mates[1]);
        Assert.Equal([mates[1].User], mates[0].Client.TakeAll<SC_ResultManualMatch>()[^1].failedInviteePlayers);
        // The array's order puts the answer before the start. With nobody left to wait for, the
        // start reserves two characters and one bot at once.
        Assert.Equal([SUCCESSED, SUCCESSED], [Answer(mates[2], key), Start(mates[0], key)]);
        Assert.Equal((2, 1), (reserved[0].Characters.Length, reserved[0].Bots.Length));
    }

    [Theory]
    [InlineData("cancels")]
    [InlineData("leaves the party")]
    [InlineData("loses the connection")]
    [InlineData("never decides")]
    public void Nobody_is_left_waiting_for_a_master_who(string what)
    {
        var (mates, _) = ReadyCheck();
        Interrupt(mates[0], what);
        Assert.All(mates, AssertEnded);

        // Leaving hands the mastership on, so the leader is looked up rather than taken to be
        // mates[0]. Mate 1 stays in the party in each case and so has a sync to read. That a new
        // check opens shows that the old one no longer holds the members.
        var master = mates[1].Party!.Value.partyMasterUserNo;
        var leader = mates.Single(mate => mate.User == master);
        Assert.Equal(SUCCESSED, Ask(leader, mates[2]).eResult);
    }

    [Fact]
    public void One_who_is_back_soon_after_the_result_gets_it_again()
    {
        var (mates, key) = ReadyCheck();
        Start(mates[0], key);
        Answer(mates[2], key);
        var joinKey = mates[0].Client.Wait<SC_MatchResult>().joinKey;
        Interrupt(mates[0], "loses the connection");
        Assert.Equal(joinKey, mates[0].Client.Wait<SC_MatchResult>().joinKey);

        // A minute later the result is not repeated: the returning mate gets a failing notice, and
        // the matcher expects no player any more.
        server.Advance(TimeSpan.FromMinutes(1));
        Interrupt(mates[1], "loses the connection");
        AssertEnded(mates[1]);
        Assert.DoesNotContain(true, server.Run(static world => world.Players.Select(player => world.Get<Matcher>().IsExpected(player.Character)).ToList()));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_accepts_as_the_leader_starts_comes_along(bool isInTime)
    {
        var (mates, key) = ReadyCheck();
        Assert.Equal(SUCCESSED, Start(mates[0], key));
        Assert.Empty(reserved);
        // The start waits a little for whoever has not answered. Within that time mate 2 makes it
        // a run of three; after three seconds the run is reserved with two and his answer is
        // refused.
        if (!isInTime)
            server.Advance(TimeSpan.FromSeconds(3));
        Assert.Equal(isInTime ? SUCCESSED : FAILED_MATCH_CANCELED, Answer(mates[2], key));
        Assert.Equal(isInTime ? 3 : 2, Assert.Single(reserved).Characters.Length);
    }

    [Fact]
    public void Parties_that_wait_for_opponents_meet_each_other()
    {
        var (first, second) = (Wait(2), Wait(3));
        server.Advance(TimeSpan.FromSeconds(15));
        var keys = first.Concat(second).Select(static mate => mate.Client.Wait<SC_MatchResult>().joinKey).Distinct();
        var sides = server.Run(world => world.Get<Contests>().Find(world.Players[0].Character, keys.Single())!.Sides);
        // The larger party makes the first side although it queued second. Fighters who are none
        // of the five are left out of the comparison.
        Assert.Equal([second, first], sides.Select(side => first.Concat(second).Where(mate => side.Fighters.Any(fighter => fighter.Number == mate.Number)).ToArray()));
    }

    [Fact]
    public void A_party_leaves_the_queue_together()
    {
        var (first, second) = (Wait(2), Wait(2));
        Interrupt(first[1], "travels");
        Assert.All(first, AssertEnded);
        // The one who stayed is told twice: first who caused it, by user number, then that the
        // match is off, with user number 0.
        Assert.Equal(
            [(FAILED_MATCH_CANCELED, first[1].User), (FAILED_MANUAL_MATCH_CANCELED, 0)],
            first[0].Client.TakeAll<SC_MatchingErrorNotify>().Select(static notice => (notice.result, notice.userNo)));
        Assert.Equal(2, second[0].Client.TakeAll<SC_MatchingNotify>()[^1].currentMemberCount);
    }

    /// <summary>Where each realm is a side, there is no room for two full parties of one.</summary>
    [Fact]
    public void Parties_of_one_realm_fight_on_battlefields_of_their_own()
    {
        var battlefield = new MatchArgument { matchType = E_MATCH_TYPE.BATTLE_FIELD_MATCH, mapIndex = 8001 };
        var parties = new[] { Wait(3, battlefield), Wait(3, battlefield) };
        server.Advance(TimeSpan.FromSeconds(15));
        Assert.Equal(2, parties.SelectMany(static party => party.Select(static mate => mate.Client.Wait<SC_MatchResult>().joinKey)).Distinct().Count());
    }

    /// <summary>
    /// Puts a whole party into the queue and returns while it waits. The members accept before the
    /// leader starts, so the start has no answer to wait for.
    /// </summary>
    private Mate[] Wait(int size, MatchArgument? argument = null)
    {
        var mates = FormParty(size, new() { Level = 22 });
        var key = Ask(mates[0], argument ?? Against, mates[1..]).joinKey;
        Assert.All(mates[1..], mate => Assert.Equal(SUCCESSED, Answer(mate, key)));
        Assert.Equal(SUCCESSED, Start(mates[0], key));
        return mates;
    }

    private static E_RESULT Enqueue(Mate mate, MatchArgument? argument = null) => mate.Client.Ask<SC_MatchStart>(new CS_MatchStart { matchArgument = argument ?? Content }).result;

    private static SC_RequestManualMatch Ask(Mate leader, params Mate[] chosen) => Ask(leader, Content, chosen);

    private static SC_RequestManualMatch Ask(Mate leader, MatchArgument argument, params Mate[] chosen) =>
        leader.Client.Ask<SC_RequestManualMatch>(new CS_RequestManualMatch { matchArgument = argument, listParty = [.. chosen.Select(mate => mate.Number)] });

    private static E_RESULT Answer(Mate mate, long key, bool isAccept = true) =>
        mate.Client.Ask<SC_InviteResponseManualMatch>(new CS_InviteResponseManualMatch { joinKey = key, isAccept = isAccept }).eResult;

    private static E_RESULT Start(Mate leader, long key) => leader.Client.Ask<SC_StartManualMatch>(new CS_StartManualMatch { joinKey = key, isAccept = true }).eResult;

    /// <summary>Only a failing notice takes the waiting screens away.</summary>
    private static void AssertEnded(Mate mate) => Assert.NotEqual(SUCCESSED, mate.Client.TakeAll<SC_MatchingNotify>()[^1].result);

    /// <summary>Of three, the second has accepted and the third has not answered.</summary>
    private (Mate[] Mates, long Key) ReadyCheck()
    {
        var mates = FormParty(3);
        var key = Ask(mates[0], mates[1..]).joinKey;
        Answer(mates[1], key);
        return (mates, key);
    }

    /// <summary>
    /// Does to the mate what the theory's words say. Words without a case of their own, such as
    /// those for a master who does not decide, let two minutes pass instead.
    /// </summary>
    private void Interrupt(Mate mate, string how)
    {
        switch (how)
        {
            case "cancels":
                mate.Client.Ask<SC_MatchCancel>(new CS_MatchCancel());
                break;
            case "travels":
                mate.Client.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = 1001, isSelectChannel = true, hostDisplayIndex = 2 });
                break;
            case "leaves the party":
                mate.Client.Ask<SC_PartyPlayLeave>(new CS_PartyPlayLeave());
                break;
            case "loses the connection":
                // He is back at once, so what a test reads afterwards includes what the server
                // sends on his return.
                mate.LoseConnection(server);
                ComeBack(mate);
                break;
            default:
                server.Advance(TimeSpan.FromMinutes(2));
                break;
        }
    }
}
