/*
 * Tests the rules of the hunt in map 7601 on the server: tiers, phases, tickets, the bought
 * effect, support play and broken-off runs. A player gets in by three steps that must keep their
 * order: Enqueue starts the match, nine seconds pass until the result comes, and Join sends the
 * key from it and reports that loading is done. Enter does all three, while tests that need
 * something to happen in between call the steps themselves. The state of a run is read on the
 * server through the host of Players[0].
 */
using Server;
using Tests.Server;
using static E_RESULT;
using static FIELD_STATE;

namespace Tests;

public sealed class GenocideTests : ServerTest
{
    private const int Map = 7601, Buff = 760001;

    private static GivenCharacter Hero => new() { Level = 24 };

    /// <summary>
    /// With the thresholds 0, 1000 and 3000, a score of 1000 is still tier 1 and 1001 is tier 2.
    /// The lowest threshold is the exception, since a score of 0 already earns tier 1, and below it
    /// there is no tier.
    /// </summary>
    [Theory]
    [InlineData(-1, 0)]
    [InlineData(0, 1)]
    [InlineData(1000, 1)]
    [InlineData(1001, 2)]
    [InlineData(9000, 3)]
    public void A_score_equal_to_a_threshold_counts_as_the_tier_below(int score, int tier)
    {
        GenocideDungeonRewardData[] tiers = [.. ((int[])[0, 1000, 3000]).Select(static (least, order) => new GenocideDungeonRewardData { RewardOrder = order + 1, RewardScore = least })];
        // TierOf gives null when no tier fits, which counts as 0 here.
        Assert.Equal(tier, GenocideDungeonRewardData.TierOf(tiers, score)?.RewardOrder ?? 0);
    }

    /// <summary>Two players against each other; residents complete both teams.</summary>
    [Fact]
    public void Two_teams_hunt_by_the_clock_and_each_is_paid_its_own_tier_once()
    {
        ThinClient[] players = [Play(Hero), Play(Hero)];
        Enter(players);
        // The three purchases are sent one after another as the sequence is compared. The first
        // succeeds, and the two after it are prohibited.
        Assert.Equal([SUCCESSED, FAILED_PROHIBIT, FAILED_PROHIBIT], ((int[])[Buff, Buff + 1, 149008]).Select(state => players[0].Ask<SC_GenocideDungeonBuffBuy>(new CS_GenocideDungeonBuffBuy { stateIndex = state }).result));
        // Seven seconds take the run from the entrance into the play phase. The 185 seconds
        // further down carry it past its end.
        Pass(7);
        players[0].Wait<SC_GenocideDungeonFieldState>(static reply => reply.fieldState == GENOCIDE_DUNGEON_PLAY);
        Slay(static actor => actor is Monster { Row.Type: E_MOB_TYPE.BOSS }, killer: 0);
        Slay(static actor => actor is Monster { Row.Type: not E_MOB_TYPE.BOSS }, killer: 1);
        Slay(static actor => actor is PlayerActor, killer: 0);
        Pass(185);
        foreach (var (player, score) in players.Zip((int[])[150, 200]))
        {
            // The last notice holds the final scores. The ones before it are snapshots taken
            // during the hunt.
            var last = player.TakeAll<SC_GenocideDungeonNoti>()[^1].playStat;
            var result = player.Wait<SC_IndunResult>();
            // Looks through both teams, because the test does not fix which side a player was put
            // on. The reward tells which number is his.
            var own = last.team1PlayerStats.Concat(last.team2PlayerStats).Single(stat => stat.charNo == result.resultReward.charNo);
            // Three on each side: the two players and four residents.
            Assert.Equal((3, 3, score), (last.team1PlayerStats.Length, last.team2PlayerStats.Length, own.finalPoints));
            // Confirming is answered with a result again, and the same remaining coins show that
            // it did not pay a second time.
            Assert.Equal(result.resultReward.remainCoin, player.Ask<SC_IndunResult>(new CS_GenocideDungeonResultConfirm()).resultReward.remainCoin);
            Assert.Equal(score, player.Ask<SC_GenocideDungeonInfo>(new CS_GenocideDungeonInfo()).entries.Single().maxScore);
            Assert.Equal(score, player.Ask<SC_IndunHistory>(new CS_GenocideDungeonInfo { dungeonIndex = Map }).indunHistories.Single().score);
        }
        // The hunt has cost one ticket of three.
        Assert.Equal(2, server.Run(static world => world.Get<Tickets>().CountOf(world.Players[0].Character, E_TICKET_TYPE.GENOCIDE_DUNGEON)));
    }

    [Theory]
    [InlineData(GENOCIDE_DUNGEON_ENTER_SCENE)]
    [InlineData(GENOCIDE_DUNGEON_READY)]
    [InlineData(GENOCIDE_DUNGEON_PLAY)]
    [InlineData(GENOCIDE_DUNGEON_REWARD)]
    public void In_any_phase_one_may_leave_and_the_other_finishes(FIELD_STATE phase)
    {
        ThinClient[] players = [Play(Hero), Play(Hero)];
        Enter(players);
        // Goes second by second, so that a short phase is not jumped over. The phase must lie
        // ahead, or the loop would not end.
        while (PhaseOf() != phase)
            Pass(1);
        players[1].Ask<SC_LeaveField>(new CS_DisconnectHost());
        while (PhaseOf() != GENOCIDE_DUNGEON_FINISH)
            Pass(1);
        Assert.Single(players[0].TakeAll<SC_IndunResult>());

        // Reads the run through Players[0], which is why it is the second player who leaves: the
        // host must stay reachable until the finish.
        FIELD_STATE PhaseOf() => server.Run(static world => ((GenocideRun)world.Players[0].Actor!.Host.Rules).Phase);
    }

    [Fact]
    public void The_chosen_effect_outlasts_a_fall_and_a_lost_connection()
    {
        var player = Play(Hero);
        var pass = player.Wait<SC_ReconnectInfo>();
        Enter(player);
        player.Ask<SC_GenocideDungeonBuffBuy>(new CS_GenocideDungeonBuffBuy { stateIndex = Buff });
        // He is hurt by himself with the largest possible amount, which is sure to be deadly
        // whatever his health is.
        server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, world.Players[0].Actor!, int.MaxValue, isShown: false));
        // The effect is gone while he lies there, so finding it after the resurrection shows that
        // it was given again.
        Assert.False(IsStronger());
        Assert.Equal(SUCCESSED, player.Ask<SC_CharacterResurrect>(new CS_CharacterResurrect { pos = ResurrectPos.CAMP }).result);
        Assert.True(IsStronger());
        Assert.Equal(Map, Reconnect(player, pass).mapIndex);
        Assert.True(IsStronger());

        bool IsStronger() => server.Run(static world => world.Players[0].Actor!.States.Exists(static state => state.Row.Index == Buff));
    }

    /// <summary>A hunt that was left to itself is over. One that nobody has seen yet begins with the other.</summary>
    [Theory]
    [InlineData(true, FAILED_MATCH_JOIN_INVALID_JOIN_KEY, 0)]
    [InlineData(false, SUCCESSED, 1)]
    public void The_first_may_be_gone_before_the_other_comes(bool hasLoaded, E_RESULT result, int hunts)
    {
        ThinClient[] players = [Play(Hero), Play(Hero)];
        Enqueue(IndunJoinType.NORMAL, players);
        server.Advance(TimeSpan.FromSeconds(9));
        Assert.Equal(SUCCESSED, AskIn(players[0]));
        // The one difference between the two cases. If the first player has finished loading, his
        // leaving ends the hunt and the second one's key is refused. If not, the hunt still waits
        // and runs its full course for the second.
        if (hasLoaded)
            players[0].Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        players[0].Ask<SC_LeaveField>(new CS_DisconnectHost());
        Assert.Equal(result, AskIn(players[1]));
        players[1].Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        // Long enough for the way in and the whole hunt, so that a count of 0 means that no hunt
        // took place, not that it is still going on.
        Pass(195);
        Assert.Equal(hunts, players[1].TakeAll<SC_IndunResult>().Count);
    }

    /// <summary>Its monsters carry nothing, and a hunt that is broken off pays nothing.</summary>
    [Fact]
    public void A_hunt_that_breaks_off_after_a_kill_gives_its_ticket_back()
    {
        var player = Play(Hero);
        Enter(player);
        Pass(7);
        Slay(static actor => actor is Monster, killer: 0);
        Kill();
        // Comes back by a fresh login and not with a reconnect pass, then enters with the same
        // character, whose tickets are counted.
        player.LogIn(server, "Player1");
        player.Enter(server.Run(static world => world.Accounts.FindCharacter("Player1")!.Number));
        // All three tickets are there again, although entering had cost one.
        Assert.Equal(3, server.Run(static world => world.Get<Tickets>().CountOf(world.Players[0].Character, E_TICKET_TYPE.GENOCIDE_DUNGEON)));
    }

    /// <summary>Who has no ticket left helps for another kind of ticket, and gets a prize of its own.</summary>
    [Fact]
    public void A_supporter_hunts_along()
    {
        var player = Play(Hero);
        // Takes away all three tickets, so that he can take part by support alone.
        server.Run(static world => world.Get<Tickets>().Add(world.Players[0].Character, E_TICKET_TYPE.GENOCIDE_DUNGEON, -3));
        Enter(IndunJoinType.SUPPORT, player);
        Pass(195);
        var last = player.TakeAll<SC_GenocideDungeonNoti>()[^1].playStat;
        Assert.Single(last.team1PlayerStats, static stat => stat.isSupportPlay);
        // The ordinary count stays at 0 and does not drop below it, while two support tickets
        // remain.
        Assert.Equal((0, 2), server.Run(static world => (Count(world, E_TICKET_TYPE.GENOCIDE_DUNGEON), Count(world, E_TICKET_TYPE.GENOCIDE_DUNGEON_SUPPORT))));
        Assert.Single(player.TakeAll<SC_IndunResult>());

        static int Count(global::Server.World world, E_TICKET_TYPE type) => world.Get<Tickets>().CountOf(world.Players[0].Character, type);
    }

    /// <summary>He would come too late for the usual wait, and be put into the other team.</summary>
    [Fact]
    public void Who_follows_a_call_for_support_hunts_with_the_caller()
    {
        var (caller, helper) = (Play(Hero), Play(Hero));
        Enqueue(IndunJoinType.NORMAL, caller);
        // The message of the call is the number of the map.
        var call = new CS_ChatRequest { type = ChatRequestType.OPEN, typeEx = ChatRequestTypeEx.GENOCIDE_DUNGEON_SUPPORT, message = $"{Map}" };
        Assert.Equal(SUCCESSED, caller.Ask<SC_ChatRequest>(call).result);
        // By the time the helper joins the queue the caller has waited 20 seconds, far more than
        // the nine that suffice elsewhere. Both get in after 31 seconds in all.
        server.Advance(TimeSpan.FromSeconds(20));
        Enqueue(IndunJoinType.SUPPORT, helper);
        server.Advance(TimeSpan.FromSeconds(11));
        Join(IndunJoinType.NORMAL, caller);
        Join(IndunJoinType.SUPPORT, helper);
        // One distinct side for both players means that they are on the same team.
        Assert.Single(server.Run(static world => world.Players.ConvertAll(static player => player.Actor!.Host.Rules.SideOf(player.Actor))).Distinct());
    }

    private void Enter(params ThinClient[] players) => Enter(IndunJoinType.NORMAL, players);

    private void Enter(IndunJoinType joinType, params ThinClient[] players)
    {
        Enqueue(joinType, players);
        server.Advance(TimeSpan.FromSeconds(9));
        Join(joinType, players);
    }

    private static void Enqueue(IndunJoinType joinType, params ThinClient[] players)
    {
        var request = new CS_MatchStart { matchArgument = new() { matchType = E_MATCH_TYPE.GENOCIDE_DUNGEON_MATCH, mapIndex = Map, indunJoinType = joinType } };
        Assert.All(players, player => Assert.Equal(SUCCESSED, player.Ask<SC_MatchStart>(request).result));
    }

    private static void Join(IndunJoinType joinType, params ThinClient[] players)
    {
        foreach (var player in players)
        {
            Assert.Equal(SUCCESSED, AskIn(player, joinType));
            player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        }
    }

    /// <summary>
    /// Waits for the match result to get the key, so it must come after the queue has done its
    /// work. The result is returned and not checked here, because one test expects a refusal.
    /// </summary>
    private static E_RESULT AskIn(ThinClient player, IndunJoinType joinType = IndunJoinType.NORMAL) => player.Ask<SC_IndunJoin>(new CS_IndunJoin
    {
        dwMapIndex = Map,
        entryMode = E_INDUN_ENTRY_MODE.GENOCIDE_DUNGEON,
        joinKey = player.Wait<SC_MatchResult>().joinKey,
        indunJoinType = joinType,
    }).eResult;
}
