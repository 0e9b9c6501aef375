/*
 * Plays party raids on a running server with thin clients and checks phases, results, pay, tickets
 * and revivals. A test logs its heroes in with Play, brings them into the raid with Enter, moves
 * the clock with Pass and strikes through Vitals.Hurt inside server.Run. Boss and the cast of the
 * host's rules to RaidRun look into the fight itself, so both need a player who is already in it.
 * After Enter, ten more seconds bring the raid into play, and notices and results are waited for
 * once the clock has moved.
 */
using Server;
using static E_RESULT;
using static FIELD_STATE;

namespace Tests.Server;

public sealed class RaidTests : ServerTest
{
    private const int Daily = 4701, Weekend = 4702;

    private static GivenCharacter Hero => new() { Level = 25 };

    /// <summary>
    /// Two fighters strike for percent / 200 of the boss's health each. At 80 that is 40 % twice,
    /// so he keeps a fifth and the time runs out; at 100 the two halves fell him. The rating has to
    /// equal the share of health he lost.
    /// </summary>
    [Theory]
    [InlineData(100, PartyRaidResult.CLEARED, true)]
    [InlineData(80, PartyRaidResult.FAILED_TIME_OUT, false)]
    public void The_boss_is_fought_by_the_clock_and_his_lost_health_is_paid_once(int percent, PartyRaidResult outcome, bool isCleared)
    {
        var player = Play(Hero);
        Enter(player);
        Assert.Equal(1, server.Run(world => world.Get<Tickets>().CountOf(world.Players[0].Character, E_TICKET_TYPE.RAID)));
        // Before play begins the boss is no enemy of the hero yet, so this has to be asked ahead
        // of the ten seconds.
        Assert.False(server.Run(world => Boss(world).IsEnemyOf(world.Players[0].Actor!)));
        Pass(seconds: 10);
        player.Wait<SC_PartyRaidStatusNotify>(notice => notice.fieldState == PARTY_RAID_PLAY);

        // A bot has its share in it.
        server.Run(world =>
        {
            // The pair is put into a list before the first blow, so that the loop does not read
            // Actors while the fight changes.
            foreach (var fighter in Boss(world).Host.Actors.Where(actor => actor is PlayerActor or Bot).Take(2).ToList())
                world.Get<Vitals>().Hurt(Boss(world), fighter, (uint)(Boss(world).MaxHealth * percent / 200), isShown: false);
        });
        // A fallen boss is settled within a second, while a living one has to outlast the 180
        // seconds of the fight.
        Pass(isCleared ? 1 : 180);
        var result = player.Wait<SC_IndunResult>();
        Assert.Equal((outcome, percent, isCleared), (result.partyRaidResult, result.rating, result.resultReward.fixedCoin > 0));
        // Both fighters struck equally hard, so the player's own sum is also the bot's score. The
        // third member struck nothing and stands at zero.
        Assert.Equal([result.sumOfDamages, result.sumOfDamages, 0], result.partyRaidPlayerData.Select(member => member.score));
        player.Wait<SC_PartyRaidStatusNotify>(notice => notice.fieldState == PARTY_RAID_FINISH);

        // A client that has missed it asks again.
        var cash = result.resultReward.remainCharCash;
        Assert.Equal(result.rating, player.Ask<SC_IndunResult>(new CS_PartyRaidResultRequest()).rating);
        Assert.Equal(PARTY_RAID_FINISH, player.Ask<SC_PartyRaidFieldStateResponse>(new CS_PartyRaidFieldStateRequest()).fieldState);
        // The balance still equals what the first result told, so asking for the result again has
        // paid nothing more.
        Assert.Equal(cash, server.Run(world => world.Players[0].Character.Balance(CurrencyType.CharacterCash)));
    }

    /// <summary>
    /// From 35 cash the balances after four revivals are 35, 35, 25 and 5: two cost nothing, the
    /// third 10 and the fourth 20. The death notice counts the revivals used before it, hence 0 to
    /// 3.
    /// </summary>
    [Fact]
    public void The_first_two_revivals_are_free_and_the_others_cost_more_each_time()
    {
        var player = Play(Hero with { Cash = 35 });
        Enter(player);
        Pass(seconds: 10);
        // Select is lazy, so a fall and its revival run while the comparison draws that element.
        // Going through the sequence a second time would kill the hero again.
        Assert.Equal([(0, 35), (1, 35), (2, 25), (3, 5)], Enumerable.Range(0, 4).Select(time =>
        {
            server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, Boss(world), world.Players[0].Actor!.Health, isShown: false));
            // The notice is matched by actor id, since others in the raid can fall too.
            var used = player.Wait<SC_ActorDead>(notice => notice.actorId == server.Run(static world => world.Players[0].Actor!.Id)).resurrectCount;
            var cost = time < 2 ? ResurrectCostType.NONE : ResurrectCostType.CASH;
            return (used, (int)player.Ask<SC_CharacterResurrect>(new CS_CharacterResurrect { pos = ResurrectPos.CURR_POS, costType = cost }).remainCharCash);
        }));
    }

    /// <summary>
    /// The raid is lost when all are down and no player has a free revival left. With the first
    /// player's used up and the second's not, two seconds bring no result; once the second's are
    /// gone too, two more do.
    /// </summary>
    [Fact]
    public void All_see_a_ping_and_when_nobody_stands_any_more_the_raid_is_lost()
    {
        ThinClient[] players = [Play(Hero), Play(Hero)];
        Enter(players);
        Pass(seconds: 10);
        players[0].Send(new CS_PartyRaidPosActionCmd { actionCmd = PartyRaidPosActionCmdType.GOTO_OBJECTIVE_AREA, actionPos = new(12, -4, 0) });
        Assert.All(players, player => Assert.Equal(12, player.Wait<SC_PartyRaidPosActionCmd>().actionPos.fX));

        // One of them may still stand up for nothing.
        UseFreeRevivals(0);
        server.Run(world =>
        {
            foreach (var actor in Boss(world).Host.Actors.Where(actor => actor is PlayerActor or Bot).ToList())
                world.Get<Vitals>().Hurt(actor, Boss(world), actor.Health, isShown: false);
        });
        Pass(seconds: 2);
        Assert.Empty(players[0].TakeAll<SC_IndunResult>());
        UseFreeRevivals(1);
        Pass(seconds: 2);
        Assert.All(players, player => Assert.Equal(PartyRaidResult.FAILED_ALL_DIE, player.Wait<SC_IndunResult>().partyRaidResult));
    }

    /// <summary>
    /// Two is the number of free revivals, so setting it makes the next one cost something. The
    /// index follows world.Players, which the tests take to be in the order of their Play calls.
    /// </summary>
    private void UseFreeRevivals(int player) => server.Run(world => ((RaidRun)Boss(world).Host.Rules).FiguresOf(world.Players[player].Character).Revivals = 2);

    /// <summary>
    /// The second player leaves in the given phase, and the first must still reach the end with one
    /// result, whose remaining coin equals his balance.
    /// </summary>
    [Theory]
    [InlineData(PARTY_RAID_ENTER_SCENE)]
    [InlineData(PARTY_RAID_READY)]
    [InlineData(PARTY_RAID_PLAY)]
    [InlineData(PARTY_RAID_REWARD)]
    public void In_any_phase_one_may_leave_and_the_other_finishes_and_is_paid_once(FIELD_STATE phase)
    {
        ThinClient[] players = [Play(Hero), Play(Hero)];
        Enter(players);
        Until(phase);
        players[1].Ask<SC_LeaveField>(new CS_DisconnectHost());
        Until(PARTY_RAID_FINISH);
        var result = Assert.Single(players[0].TakeAll<SC_IndunResult>());
        Assert.Equal((PartyRaidResult.CLEARED, result.resultReward.remainCoin), (result.partyRaidResult, server.Run(static world => world.Players[0].Character.Balance(CurrencyType.Gold))));

        // Drives the raid on until it is in the given phase. Time alone moves it through the
        // others, but play is cut short by felling the boss. The loop has no limit, so the phase
        // must be the present one or still lie ahead; if play is what is asked for, it stops
        // before the blow.
        void Until(FIELD_STATE end)
        {
            while (server.Run(static world => ((RaidRun)world.Players[0].Actor!.Host.Rules).Phase) is var now && now != end)
            {
                if (now == PARTY_RAID_PLAY)
                    server.Run(static world => world.Get<Vitals>().Hurt(Boss(world), world.Players[0].Actor!, Boss(world).Health, isShown: false));
                else
                    Pass(seconds: 1);
            }
        }
    }

    /// <summary>Who had fought is paid by mail, and has used his ticket.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whose_line_is_lost_shortly_before_the_boss_falls_has_earned_his_share(bool hasFought)
    {
        ThinClient[] players = [Play(Hero), Play(Hero)];
        Enter(players);
        Pass(seconds: 10);
        // The character is fetched while the player is still connected, as the check at the end
        // cannot count on finding him in world.Players.
        var hero = server.Run(static world => world.Players[1].Character);
        if (hasFought)
            server.Run(static world => world.Get<Vitals>().Hurt(Boss(world), world.Players[1].Actor!, 100, isShown: false));
        players[1].LoseConnection(server);
        Pass(seconds: 30);
        server.Run(static world => world.Get<Vitals>().Hurt(Boss(world), world.Players[0].Actor!, Boss(world).Health, isShown: false));
        Pass(seconds: 1);
        // With a blow struck there is a prize letter and no fee left in RunFee.Paid; without one
        // there is no letter and one fee still stands there.
        Assert.Equal((hasFought, hasFought ? 0 : 1), server.Run(_ => (hero.State<Mailbox>().Letters.Exists(static letter => letter.Text == MailText.Of(TextEnum.Mail_Prize)), hero.State<RunFee>().Paid.Length)));
    }

    [Fact]
    public void A_raid_keeps_its_days_and_a_supporter_needs_his_own_ticket()
    {
        var player = Play(Hero);
        Assert.Equal(FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND, Match(player, Weekend).result);
        // Taking both tickets away makes Enter join as a supporter. The plain count then stays at
        // zero.
        server.Run(world => world.Get<Tickets>().Add(world.Players[0].Character, E_TICKET_TYPE.RAID, -2));
        Enter(player);
        Assert.Equal((0, 2), server.Run(world => (world.Get<Tickets>().CountOf(world.Players[0].Character, E_TICKET_TYPE.RAID), world.Get<Tickets>().CountOf(world.Players[0].Character, E_TICKET_TYPE.RAID_SUPPORT))));
        Pass(seconds: 10);
        Assert.True(player.TakeAll<SC_PartyRaidStatusNotify>()[^1].partyRaidPlayerData[0].isSupport);
    }

    /// <summary>
    /// Finds the first player whose host runs a raid and takes the monster there. Players without
    /// an actor are passed over; no raid, no monster or several of them make it throw.
    /// </summary>
    private static Monster Boss(global::Server.World world) => world.Players.First(player => player.Actor?.Host.Rules is RaidRun).Actor!.Host.Actors.OfType<Monster>().Single();

    private static SC_MatchStart Match(ThinClient player, int map) =>
        player.Ask<SC_MatchStart>(new CS_MatchStart { matchArgument = new() { matchType = E_MATCH_TYPE.RAID_MATCH, mapIndex = map } });

    /// <summary>
    /// All ask for the match before the clock moves, so that they come into the same raid. Nine
    /// seconds later the match result holds the key that the join must show, and the report of
    /// finished loading comes last.
    /// </summary>
    private void Enter(params ThinClient[] players)
    {
        Assert.All(players, player => Assert.Equal(SUCCESSED, Match(player, Daily).result));
        server.Advance(TimeSpan.FromSeconds(9));
        foreach (var player in players)
        {
            var hasTicket = server.Run(world => world.Get<Tickets>().CountOf(world.Players[0].Character, E_TICKET_TYPE.RAID) > 0);
            var request = new CS_IndunJoin
            {
                dwMapIndex = Daily,
                entryMode = E_INDUN_ENTRY_MODE.PARTY_RAID_PLAY,
                joinKey = player.Wait<SC_MatchResult>().joinKey,
                indunJoinType = hasTicket ? IndunJoinType.NORMAL : IndunJoinType.SUPPORT,
            };
            Assert.Equal(SUCCESSED, player.Ask<SC_IndunJoin>(request).eResult);
            player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        }
    }
}
