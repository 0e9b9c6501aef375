/*
 * Tests the rules of the battlefield on the server, with thin clients that send and receive
 * packets: its hours, score, rewards, and who fills the places of those who leave or do not come.
 * Queue asks for a match, Match moves the clock on until it is made, Join accepts it, and Enter
 * does the whole and reports the loading as finished. After that a test lets time pass, slays
 * something, and compares the packets received or the state read inside server.Run.
 */
using Server;
using Tests.Server;
using static E_RESULT;

namespace Tests;

public sealed class BattleFieldTests : ServerTest
{
    private const int Rule = 8001, Dragon = 800004, GoldBox = 800001;

    /// <summary>
    /// Built anew at each use, so two players of a test do not share one object.
    /// </summary>
    private static GivenCharacter Hero => new() { Level = 24 };

    /// <summary>
    /// One of three is 33.3 and is cut to 33. When neither realm has a share, the result is 0 and
    /// nothing is divided by zero.
    /// </summary>
    [Theory]
    [InlineData(3, 1, 75)]
    [InlineData(1, 2, 33)]
    [InlineData(0, 0, 0)]
    public void A_realm_s_share_of_the_dragon_is_cut_to_whole_percents(long hollin, long tarsk, int share) =>
        Assert.Equal(share, UI_BattleField_Result_Boss.ShareOfHollin(hollin, tarsk));

    /// <summary>It is noon, and the battlefield is open until a quarter to six; for the last five minutes nobody gets in.</summary>
    [Theory]
    [InlineData(0, SUCCESSED)]
    [InlineData(339, SUCCESSED)]
    [InlineData(341, FAILED_MATCH_BATTLE_FIELD_NOT_IN_SCHEDULE)]
    [InlineData(350, FAILED_MATCH_BATTLE_FIELD_NOT_IN_SCHEDULE)]
    [InlineData(360, SUCCESSED)]
    public void It_lets_players_in_at_its_hours(int minutes, E_RESULT result)
    {
        // Counted from noon, 339 minutes are 17:39 and still in time, while 341 are 17:41 and too
        // late, as the last five minutes begin at 17:40. At 360, which is 18:00, the next
        // battlefield is open.
        var player = Play(Hero);
        server.Advance(TimeSpan.FromMinutes(minutes));
        Assert.Equal(result, Queue(player));
    }

    [Fact]
    public void What_a_player_does_gives_him_score_and_time_and_is_booked_once()
    {
        var player = Play(Hero);
        Enter(player);
        Pass(95);
        Slay(static actor => actor is Monster { Row.Index: GoldBox });
        Slay(static actor => actor is Monster { Row.Index: Dragon });
        var dragon = player.Wait<SC_BattleFieldBossResult>();
        Assert.Equal((1, 14_000u, 50), (dragon.myContribRank, dragon.acquiredReward.amount, dragon.acquiredScore));

        // The dragon gave 50 of the 70 points, and the two gold boxes the other 20.
        var context = player.TakeAll<SC_CharacterContextInfo>()[^1].contextBattleField!;
        Assert.Equal((70, 70, 50, 2, 1), (context.playScore, context.playScoreAccum, context.playTimeBonusAmountSec, context.killCountGoldChest, context.killCountFieldBoss));
        // The two requests together take 60 points from what he can spend. What he has earned in
        // the whole battle stays at 70.
        player.Send(new CS_BattleFieldUseScore());
        player.Send(new CS_BattleFieldUseScore());
        Assert.Equal(8, player.Ask<SC_BattleFieldScoreBoard>(new CS_BattleFieldScoreBoard()).scoreBoard.Length);
        context = player.TakeAll<SC_CharacterContextInfo>()[^1].contextBattleField!;
        Assert.Equal((10, 70), (context.playScore, context.playScoreAccum));

        // The battle lasts 360 seconds and his bonus adds 50, of which 95 are over. Two seconds
        // before the end there must be no result yet, and two seconds after it exactly one.
        Pass(360 + 50 - 95 - 2);
        Assert.Empty(player.TakeAll<SC_BattleFieldPlayResult>());
        Pass(4);
        var result = Assert.Single(player.TakeAll<SC_BattleFieldPlayResult>());
        Assert.Equal((70, 1, 2, 1, 1), (result.playScoreAccum, result.playScoreRank, result.killCountGoldChest, result.killCountFieldBoss, result.fieldBossContribRank));

        // Who stays is taken home, unless he waits for the next match, and counts no second time.
        Pass(25);
        // Waiting for another match keeps him here. Once he cancels, he is still there after 15
        // seconds and is taken home within the next 20.
        player.Ask<SC_MatchStart>(new CS_MatchStart { matchArgument = new() { matchType = E_MATCH_TYPE.GENOCIDE_DUNGEON_MATCH, mapIndex = 7601 } });
        Pass(9);
        player.Wait<SC_MatchResult>();
        player.Ask<SC_MatchCancel>(new CS_MatchCancel());
        Pass(15);
        Assert.Empty(player.TakeAll<SC_LeaveField>());
        Pass(20);
        player.Wait<SC_LeaveField>();
        Assert.Equal(70, server.Run(static world => world.Get<Rankings>().ScoreOf(E_RANK_INDEX.WEEKLY_BATTLE_FIELD_SCORE, world.Players[0].Character.Number)));
    }

    [Fact]
    public void Standing_up_where_one_fell_costs_one_feather_each_time()
    {
        var player = Play(Hero);
        Enter(player);
        for (var feathers = 3; feathers > 0; feathers--)
        {
            server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, world.Players[0].Actor!, int.MaxValue, isShown: false));
            Assert.Equal(SUCCESSED, player.Ask<SC_CharacterResurrect>(new CS_CharacterResurrect { pos = ResurrectPos.CURR_POS, costType = ResurrectCostType.ITEM }).result);
        }
    }

    /// <summary>Whose realm is the other is an enemy, and who leaves keeps his score while the other fights on, against a resident in his place.</summary>
    [Fact]
    public void Players_of_both_realms_meet_and_one_may_leave()
    {
        ThinClient[] players = [Play(Hero), Play(Hero with { Class = E_CHARACTER_INDEX.BLADER })];
        Enter(players);
        Pass(1);
        Slay(static actor => actor is PlayerActor);
        Assert.Equal(10, players[0].TakeAll<SC_CharacterContextInfo>()[^1].contextBattleField!.playScoreAccum);
        players[0].Ask<SC_LeaveField>(new CS_DisconnectHost());
        Pass(2);
        Assert.Equal([4, 4], CountFighters(player: 1));
        Assert.Equal(10, server.Run(static world => world.Get<Rankings>().ScoreOf(E_RANK_INDEX.WEEKLY_BATTLE_FIELD_SCORE, world.Players[0].Character.Number)));
        Pass(490);
        Assert.Single(players[1].TakeAll<SC_BattleFieldPlayResult>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whose_line_or_server_is_lost_keeps_his_score(bool isServer)
    {
        var player = Play(Hero);
        // He enters at 17:39. With 9 seconds of waiting, then 90 and 250, it is 17:44:49 when the
        // line or the server is lost, and the last 30 seconds lead past the closing at 17:45.
        server.Advance(TimeSpan.FromMinutes(339));
        Enter(player);
        Pass(90);
        Slay(static actor => actor is Monster { Row.Index: GoldBox });
        // Kept from before the loss, because he may no longer be among the players when his score
        // is looked up.
        var character = server.Run(static world => world.Players[0].Character);
        Pass(250);
        if (isServer)
            Kill();
        else
            player.LoseConnection(server);
        Pass(30);
        Assert.Equal(20, server.Run(world => world.Get<Rankings>().ScoreOf(E_RANK_INDEX.WEEKLY_BATTLE_FIELD_SCORE, character.Number)));
    }

    /// <summary>Also when a fault keeps the one before him from his.</summary>
    [Fact]
    public void Who_is_back_after_a_lost_line_has_his_share_of_the_dragon()
    {
        ThinClient[] players = [Play(Hero), Play(Hero)];
        var pass = players[1].Wait<SC_ReconnectInfo>();
        Enter(players);
        Pass(95);
        // Gives the second player a part in the dragon before his line is lost, so that he has a
        // claim to keep.
        server.Run(static world => world.Get<Vitals>().Hurt(world.Players[1].Actor!.Host.Actors.OfType<Monster>().Single(static monster => monster.Row.Index == Dragon), world.Players[1].Actor!, 100, isShown: false));
        Reconnect(players[1], pass);

        // His client would go on moving those whom another one moves since.
        Assert.Superset(
            server.Run(static world => world.Players[0].Actor!.Host.Actors.OfType<StandIn>().Select(static resident => resident.Id).ToHashSet()),
            players[1].TakeAll<SC_ActorRemove>().Select(static notice => notice.actorId).ToHashSet());
        // This listener is the fault: it throws when the 14,000 of Player1 are booked. The second
        // player must get his nevertheless.
        server.Run(static world => world.AddListener<Deed>(static deed => Assert.NotEqual(("Player1", DeedKind.Earned, 14_000), (deed.Character.Name, deed.Kind, deed.Count)), order: 0));
        Slay(static actor => actor is Monster { Row.Index: Dragon });
        // The var pattern matches whatever comes and serves to name the result, so the default is
        // not reached.
        Assert.Equal((2, 14_000u), players[1].Wait<SC_BattleFieldBossResult>() is var result ? (result.myContribRank, result.acquiredReward.amount) : default);
    }

    [Fact]
    public void Who_is_still_loading_when_the_other_leaves_finds_a_battle()
    {
        ThinClient[] players = [Play(Hero), Play(Hero with { Class = E_CHARACTER_INDEX.BLADER })];
        Match(players);
        Join(players[0]);
        players[0].Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        Join(players[1]);
        // The order is the point: the first leaves when the second has joined but not loaded, so
        // for a moment nobody who has loaded is in the battle. It must not end there.
        players[0].Ask<SC_LeaveField>(new CS_DisconnectHost());
        players[1].Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        Assert.Equal([4, 4], CountFighters(player: 1));
        Pass(500);
        Assert.Single(players[1].TakeAll<SC_BattleFieldPlayResult>());
    }

    [Fact]
    public void A_resident_takes_the_place_of_a_player_who_does_not_come()
    {
        ThinClient[] players = [Play(Hero), Play(Hero with { Class = E_CHARACTER_INDEX.BLADER })];
        // He queues and is matched, but never joins. His side stays one short at first, and within
        // 120 seconds a resident fills it.
        Queue(players[1]);
        Enter(players[0]);
        Assert.Equal([4, 3], CountFighters(player: 0));
        Pass(120);
        Assert.Equal([4, 4], CountFighters(player: 0));
    }

    /// <summary>There are no areas with squads of their own.</summary>
    [Fact]
    public void Nobody_leaves_his_side()
    {
        var player = Play(Hero);
        Enter(player);
        player.Send(new CS_LocalPartyEnter { squadType = E_SQUAD_TYPE.BATTLE_FIELD_SUQAD, joinKey = 1 });
        player.CatchUp();
        Pass(95);
        Assert.Equal([3, 4], server.Run(static world =>
        {
            var (actor, run) = (world.Players[0].Actor!, (BattleFieldRun)world.Players[0].Actor!.Host.Rules);
            // True sorts before false here, so his own side comes first. There the others who are
            // not his enemies are counted, 3 without himself, and on the other side those who are,
            // 4.
            return run.Sides.OrderByDescending(side => side.Has(actor.Character)).Select(side => run.FightersOf(side).Count(other => other != actor && other.IsEnemyOf(actor) == !side.Has(actor.Character))).ToList();
        }));
    }

    /// <summary>On both sides of the player's battlefield.</summary>
    private IEnumerable<int> CountFighters(int player) => server.Run(world =>
    {
        // ToList counts while the server's world may be read, and not later in the test.
        var run = (BattleFieldRun)world.Players[player].Actor!.Host.Rules;
        return run.Sides.Select(side => run.FightersOf(side).Count()).ToList();
    });

    private static E_RESULT Queue(ThinClient player) =>
        player.Ask<SC_MatchStart>(new CS_MatchStart { matchArgument = new() { matchType = E_MATCH_TYPE.BATTLE_FIELD_MATCH, mapIndex = Rule } }).result;

    private void Enter(params ThinClient[] players)
    {
        Match(players);
        foreach (var player in players)
        {
            Join(player);
            player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        }
    }

    /// <summary>
    /// Everybody is queued before the clock moves, so that the same match can take them in.
    /// </summary>
    private void Match(params ThinClient[] players)
    {
        foreach (var player in players)
            Assert.Equal(SUCCESSED, Queue(player));
        server.Advance(TimeSpan.FromSeconds(9));
    }

    private static void Join(ThinClient player)
    {
        // The key and the argument go back as they came, so a match must have been made before.
        var match = player.Wait<SC_MatchResult>();
        Assert.Equal(SUCCESSED, player.Ask<SC_BattleFieldJoin>(new CS_BattleFieldJoin { joinKey = match.joinKey, matchArgument = match.matchArgument }).result);
    }
}
