/*
 * Plays the team match on a server through thin clients, from the request over the rounds to the
 * record, the rewards and the end of a season. Begin brings the clients into the first fight by
 * way of Enter, and WinRounds then wins rounds for the side of the first player. The helpers that
 * look into the match start at world.Players[0], so he has to be in it while they run. The tests
 * move the time on themselves, so the order of strikes and seconds decides which phase is met.
 */
using Server;
using static E_RESULT;
using static FIELD_STATE;

namespace Tests.Server;

public sealed class ColosseumTests : ServerTest
{
    /// <summary>
    /// Both scores are kept positive here; the checks negate LoseScore, as a defeat takes the
    /// points away.
    /// </summary>
    private const int Colosseum = 4611, WinScore = 25, LoseScore = 5;

    private static readonly MatchArgument Team = new() { matchType = E_MATCH_TYPE.ARENA_COLOSSEUM_MATCH, mapIndex = Colosseum };

    private static GivenCharacter Tarsk => new() { Level = 20 };
    private static GivenCharacter Hollin => new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 20 };

    [Fact]
    public void Four_players_and_four_residents_make_two_equal_teams_and_everybody_gets_what_is_his()
    {
        ThinClient[] players = [Play(Tarsk), Play(Hollin), Play(Tarsk), Play(Hollin)];

        // A friend can be taken along into his first match, too.
        Assert.All(server.Run(static world => world.Players.Select(player => world.Get<Summaries>().LiveOf(player.Character).arenaColosseumLeagueIndex).ToList()),
            static league => Assert.Equal(1u, league));
        Begin(players);
        // Only the newest list counts, so earlier ones may have been shorter.
        Assert.Equal([4, 4], players[0].TakeAll<SC_ArenaColosseumPlayerCharList>()[^1].playerCharListArr.Select(static side => side.Length));
        // Residents fill up what the players leave open: four players make two on each side, and
        // two residents join them there.
        Assert.Equal([2, 2], server.Run(static world => Match(world).Sides.Select(side => side.Fighters.Count(fighter => !Residents.Includes(world, fighter)))));

        // A place is shown to the own side only, and nobody sees one that is none.
        var sides = server.Run(static world => world.Players.Select(static player => player.Actor!.Squad.Key).ToList());
        // The place that is no number goes first. Were it let through, the own side would count
        // two successes below instead of one.
        players[0].Send(new CS_ArenaColosseumPosActionCmd { actionCmd = ArenaPosActionCmdType.WARNING_AREA, actionPos = new(float.NaN, 0, 0) });
        players[0].Send(new CS_ArenaColosseumPosActionCmd { actionCmd = ArenaPosActionCmdType.WARNING_AREA, actionPos = new(12, -30, 0) });
        players[0].CatchUp();
        Assert.Equal(sides.Select(side => side == sides[0] ? 1 : 0), players.Select(static player => player.TakeAll<SC_ArenaColosseumPosActionCmd>().Count(static notice => notice.result == E_RESULT.SUCCESSED)));

        // A comrade who picks one does not count as aiming at him.
        foreach (var target in server.Run(static world => world.Players.Select(static player => player.Actor!.Id).ToList()))
            players[0].Send(new CS_ArenaColosseumTargetingCount { targetActorId = target });
        players[0].CatchUp();
        // The targets were sent in the order of the players, so the notices line up with the
        // sides: an empty list for himself and his comrade, one name for each of the two foes.
        Assert.Equal(sides.Select(side => side == sides[0] ? 0 : 1), players[0].TakeAll<SC_ArenaColosseumTargetingCount>().Select(static notice => notice.targetArr.Length));

        WinRounds(2);
        // The strikes fall only on foes of the first player, so his side wins both rounds. Wait
        // stands before TakeAll in the pair, so the record has come before the rewards are
        // counted, and a count of one also rules out a second payment.
        Assert.All(players.Zip(sides), pair => Assert.Equal(
            (pair.Second == sides[0] ? WinScore : -LoseScore, 1),
            (pair.First.Wait<SC_ArenaColosseumSeasonRecord>().record.rankScore, pair.First.TakeAll<SC_ArenaColosseumMatchReward>().Count)));
        var results = players[0].Ask<SC_ArenaColosseumCharPlayResultList>(new CS_ArenaColosseumCharPlayResultList()).resultArr;
        Assert.Equal((8, "Player1"), (results.Length, results[0].charData.charNick));

        // Each reads the place that the list gives him among his comrades.
        var places = results.GroupBy(static result => result.charData.realmAsTeam).SelectMany(static team => team.Index()).ToDictionary(static place => place.Item.charData.charNick, static place => place.Index + 1);
        // Grouping keeps the order of the list, and the index within a team starts at 0. Who
        // stands third among his comrades therefore has index 2 and must read rank 3.
        Assert.All(players.Index(), player => Assert.Equal((uint)places[$"Player{player.Index + 1}"], player.Item.Wait<SC_ArenaColosseumMatchResult>().matchResult.rank));
    }

    [Theory]
    [InlineData(ARENA_ENTER)]
    [InlineData(ARENA_ENTER_SCENE)]
    [InlineData(ARENA_READY)]
    [InlineData(ARENA_PLAY)]
    [InlineData(ARENA_END)]
    public void In_any_phase_one_may_leave_and_loses_while_the_others_play_to_the_end(FIELD_STATE phase)
    {
        ThinClient[] players = [Play(Tarsk), Play(Hollin)];
        Enter(players);
        // Goes on by single seconds so that no short phase is jumped over. A fight is ended by
        // strikes instead, which is how the case of ARENA_END is reached after one round.
        while (server.Run(static world => Match(world).Phase) is var now && now != phase)
        {
            if (now == ARENA_PLAY)
                WinRound();
            else
                Pass(1);
        }
        // Two players stand on opposite sides, so this aim counts. The leaver must also take it
        // back: the first player is told of one who aims at him, then of none.
        players[1].Send(new CS_ArenaColosseumTargetingCount { targetActorId = server.Run(static world => world.Players[0].Actor!.Id) });
        players[1].Ask<SC_LeaveField>(new CS_DisconnectHost());
        Assert.Equal([1, 0], players[0].TakeAll<SC_ArenaColosseumTargetingCount>().Select(static notice => notice.targetArr.Length));
        // Two is the upper limit here. Where the loop above has already won a round, WinRounds
        // stops as soon as the match is over.
        WinRounds(2);
        Assert.Equal(WinScore, players[0].Wait<SC_ArenaColosseumSeasonRecord>().record.rankScore);
        Assert.Single(players[0].TakeAll<SC_ArenaColosseumMatchReward>());
        Assert.Empty(players[1].TakeAll<SC_ArenaColosseumMatchReward>());
        // He is out of the match and gets no reward, so his loss is read from the record of his
        // character on the server.
        Assert.Equal(-LoseScore, server.Run(static world => world.Players[1].Character.State<ColosseumRecord>().Score));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_lost_connection_is_awaited_for_twenty_seconds_each_time_also_when_nobody_else_is_there(int count)
    {
        var players = Enumerable.Range(0, count).Select(_ => Play(Tarsk)).ToArray();
        // The pass has to be in hand before the line is cut, since Reconnect shows it to get back
        // in.
        var pass = players[0].Wait<SC_ReconnectInfo>();
        Begin(players);
        // The two waits of 15 seconds make 30 together and still lead back into the match, so the
        // twenty seconds start anew with each loss. The third wait of 21 is too long, and the map
        // is 0.
        foreach (var (seconds, map) in new[] { (15, Colosseum), (15, Colosseum), (21, 0) })
        {
            players[0].LoseConnection(server);
            Pass(seconds);
            // The seconds stand on both sides only so that a failure tells which wait it was.
            Assert.Equal((seconds, map), (seconds, Reconnect(players[0], pass).mapIndex));
        }
    }

    [Fact]
    public void Whose_line_is_lost_between_two_rounds_may_stand_up_in_the_next_as_often_as_others()
    {
        ThinClient[] players = [Play(Tarsk), Play(Tarsk)];
        var pass = players[1].Wait<SC_ReconnectInfo>();
        Begin(players);
        // Enters one revival at this very moment by hand, which saves a real death. It must no
        // longer count in the next round, although he is away while the rounds change.
        server.Run(static world => world.Players[1].Actor!.Revivals = (1, world.Clock.Now));
        players[1].LoseConnection(server);
        // The round and the pause after it have to fit into the time for which a lost line is
        // awaited, or there would be no match to come back to.
        WinRounds(1);
        Reconnect(players[1], pass);
        Assert.True(server.Run(static world => world.Get<Revival>().IsAllowedOnTheSpot(world.Players[1].Actor!)));
    }

    [Fact]
    public void Who_has_fallen_last_in_a_round_begins_the_next_with_the_buffs_that_follow_him()
    {
        Begin(Play(Tarsk));
        var buff = server.Run(static world =>
        {
            // The order matters: the buff is given to the living hero, and the blow of his whole
            // health then fells him with it on.
            var (hero, state) = (world.Players[0].Actor!, world.Tables.Find<StateData>(250001)!);
            world.Get<LastingBuffs>().Give(hero, state);
            world.Get<Vitals>().Hurt(hero, Enemies(world)[0], hero.Health, isShown: false);
            return state.Index;
        });
        // The strikes are dealt on the server in the hero's name, so the round can be won while he
        // lies on the ground.
        WinRounds(1);
        Assert.Contains(buff, server.Run(static world => world.Players[0].Actor!.States.Select(static state => state.Row.Index).ToList()));
    }

    [Fact]
    public void The_dead_come_back_a_tie_is_decided_by_the_next_kill_and_the_season_pays_once()
    {
        ThinClient player = Play(Tarsk);
        Begin(player);
        // Remembers the number of the fallen, not the actor, to look him up again after the seven
        // seconds.
        var victim = server.Run(static world => Strike(world, 1)[0]);
        Pass(7);
        Assert.False(server.Run(world => world.Players[0].Actor!.Host.Find(victim)!.IsDead));
        server.Run(static world =>
        {
            var (hero, enemy) = (world.Players[0].Actor!, Enemies(world)[0]);
            // With this the kills stand at one to one, which is the tie that the play time later
            // runs out on.
            world.Get<Vitals>().Hurt(hero, enemy, hero.Health, isShown: false);
        });
        var revive = new CS_CharacterResurrect { pos = ResurrectPos.NEAREST_REVIVE_POS };
        // The same request is refused right after the fall and granted six seconds later, so only
        // the time that has passed makes the difference.
        Assert.Equal(FAILED_ARENA_RESURRECT_COOLDOWN_TIME, player.Ask<SC_CharacterResurrect>(revive).result);
        Pass(6);
        Assert.Equal(SUCCESSED, player.Ask<SC_CharacterResurrect>(revive).result);
        // Nobody strikes in these three minutes, so the tie lasts and the overtime has to follow
        // instead of the end.
        Pass(180);
        Assert.Equal(ARENA_PLAY_OVERTIME, server.Run(static world => Match(world).Phase));
        server.Run(static world => Strike(world, 1));
        Assert.Equal(ARENA_END, server.Run(static world => Match(world).Phase));
        // The kill in overtime has won the first round; this second one decides the match and
        // brings the reward.
        WinRounds(1);
        player.Wait<SC_ArenaColosseumMatchReward>();
        player.Ask<SC_LeaveField>(new CS_DisconnectHost());

        // In the highest league, which pays a title too.
        var owed = EndSeason(player, score: 400, wins: 20);
        var claim = new CS_ArenaColosseumSeasonRewardReceive { rewardSnArr = [owed.rewardSn], rewardCount = 1 };
        // The same number is claimed twice. The first answer counts one reward, the second none.
        Assert.Equal([1, 0], Enumerable.Range(0, 2).Select(_ => (int)player.Ask<SC_ArenaColosseumSeasonRewardReceive>(claim).receivedRewardCount));
        Assert.Contains(790002, server.Run(static world => world.Players[0].Character.State<TitleBook>().Owned.Keys.ToList()));
    }

    /// <summary>
    /// The score of 400 is the same in both cases and as high as in the test above, so the wins
    /// alone decide. With 20 of them it was the highest league; 19 are one too few for it.
    /// </summary>
    [Theory]
    [InlineData(19, E_ARENA_LEAGUE.MINOR, 105)]
    [InlineData(9, E_ARENA_LEAGUE.ROOKIE, 103)]
    public void Too_few_wins_cost_the_league_at_the_end_of_the_season(int wins, E_ARENA_LEAGUE league, int reward)
    {
        var player = Play(Tarsk);
        // Has to be read before EndSeason sets the score, as the stats of the league come on with
        // the reload there.
        var attack = server.Run(static world => world.Players[0].Actor!.Status.statArr[0]);
        var owed = EndSeason(player, score: 400, wins);
        Assert.Equal((league, reward), (owed.league, owed.rewardDataIndex));

        // The next season begins in the lowest one, without the stats of the last.
        var fall = player.Wait<SC_ArenaColosseumLeagueIndexUpdateInHost>();
        // Both cases fall from index 6: the missing wins lower the league that is paid, not the
        // one held until the season ends.
        Assert.Equal((6u, 1u), (fall.beforeLeagueIndex, fall.currentLeagueIndex));
        Assert.Equal(attack, player.TakeAll<SC_CharacterStatus>()[^1].statusData.statArr[0]);
    }

    /// <summary>
    /// Sets the record by hand, lets a week go by and returns the reward that is owed for it. There
    /// has to be exactly one in the newest notice.
    /// </summary>
    private ArenaCharSeasonReward EndSeason(ThinClient player, int score, int wins)
    {
        server.Run(world =>
        {
            var record = world.Get<Colosseum>().RecordOf(world.Players[0].Character);
            (record.Score, record.Wins) = (score, wins);
            // The actor has to be loaded again, as the changed record alone does not reach the
            // stats he already carries.
            Equipment.ReloadActor(world.Players[0]);

            // The new week tells a guild about its members before the season is settled.
            world.Get<GuildJoining>().Found(world.Players[0].Character, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
        });
        server.Advance(TimeSpan.FromDays(7));
        // The answer to this request is not looked at; waiting for it makes sure that the notices
        // of the new week have come before they are read.
        player.Ask<SC_ArenaColosseumRangeRanker>(new CS_ArenaColosseumEnterLobby());
        return Assert.Single(player.TakeAll<SC_ArenaColosseumSeasonReward>()[^1].reward);
    }

    /// <summary>
    /// The cast fails when the first player stands on another map, so this is for use during a
    /// match only.
    /// </summary>
    private static ColosseumMatch Match(global::Server.World world) => (ColosseumMatch)world.Players[0].Actor!.Host.Rules;

    /// <summary>
    /// Living foes only, in a list of their own, so that callers can strike them down while going
    /// through it.
    /// </summary>
    private static List<CharacterActor> Enemies(global::Server.World world) =>
        [.. world.Players[0].Actor!.Host.Actors.OfType<CharacterActor>().Where(actor => !actor.IsDead && actor.IsEnemyOf(world.Players[0].Actor!))];

    /// <summary>The first player brings down some of the other side.</summary>
    private static List<uint> Strike(global::Server.World world, int count)
    {
        // Takes fewer when fewer are standing. Who reads the first number of the result needs at
        // least one living foe.
        var victims = Enemies(world).Take(count).ToList();
        foreach (var enemy in victims)
            world.Get<Vitals>().Hurt(enemy, world.Players[0].Actor!, enemy.Health, isShown: false);
        return victims.ConvertAll(static enemy => enemy.Id);
    }

    /// <summary>
    /// Wins up to count rounds from whatever phase the match is in, and ends early once it is over,
    /// also when that happens while waiting for the next fight.
    /// </summary>
    private void WinRounds(int count)
    {
        for (; count > 0 && server.Run(static world => Match(world).State) != RunState.Over; count--)
        {
            while (server.Run(static world => Match(world).Phase) != ARENA_PLAY)
            {
                if (server.Run(static world => Match(world).State) == RunState.Over)
                    return;
                Pass(1);
            }
            WinRound();
            // Leads past the pause after the round, so that the caller finds the next one under
            // way or the match settled.
            Pass(11);
        }
    }

    /// <summary>
    /// Fells a whole side of four each second until the phase changes. Once would not do, as the
    /// fallen come back while the round lasts.
    /// </summary>
    private void WinRound()
    {
        while (server.Run(static world => Match(world).Phase) == ARENA_PLAY)
        {
            server.Run(static world => Strike(world, 4));
            Pass(1);
        }
    }

    private void Enter(params ThinClient[] players)
    {
        // Everybody has to ask before the time moves on, so that the search brings them together
        // in one match.
        foreach (var player in players)
            Assert.Equal(SUCCESSED, player.Ask<SC_MatchStart>(new CS_MatchStart { matchArgument = Team }).result);
        server.Advance(TimeSpan.FromSeconds(13));
        foreach (var player in players)
        {
            // The key comes with the result of the search, so joining is possible only after the
            // thirteen seconds.
            Assert.Equal(SUCCESSED, player.Ask<SC_ArenaColosseumJoinMatch>(new CS_ArenaColosseumJoinMatch { joinKey = player.Wait<SC_MatchResult>().joinKey }).result);
            player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        }
    }

    private void Begin(params ThinClient[] players)
    {
        Enter(players);
        foreach (var player in players)
        {
            player.Wait<SC_ArenaColosseumRequestReadyEnterScene>();
            // Each client has to report that it is ready for the opening scene before the twelve
            // seconds to the fight are passed.
            player.Send(new CS_ArenaColosseumResponseReadyEnterScene());
            player.CatchUp();
        }
        Pass(12);
        Assert.All(players, player => player.Wait<SC_FieldInfo>(info => info.state == ARENA_PLAY));
    }
}
