/*
 * Plays holy wars on a test server through thin clients, from the call through the battle to the
 * prizes and the right to enter a dungeon. GoTo moves the clock to a moment around the next war,
 * Enter queues the players and takes them in, and Strike, PassUntilLastSeconds and Pass bring the
 * battle to the state that a case needs. The clients' messages and the server's world are then
 * checked. Each Pass adds to where GoTo left the clock, so the seconds in a test depend on each
 * other.
 */
using Server;
using Tests.Server;
using static E_CONFLICT_EVENT_STATE;
using static E_RESULT;

namespace Tests;

public sealed class HolyWarTests : ServerTest
{
    private const int Map = 8301, Dungeon = 8311;

    private static readonly MatchArgument Argument = new() { matchType = E_MATCH_TYPE.HOLYWAR_MATCH, mapIndex = Map };

    /// <summary>
    /// xUnit builds a new instance for each test case, so each starts on a server of its own with
    /// conflicts switched on.
    /// </summary>
    public HolyWarTests() => Restart(static settings => settings with { HasConflicts = true });

    /// <summary>
    /// The class settles the realm: a mage stands for Tarsk and an archer for Hollin, and the
    /// expected owners and targets rely on it.
    /// </summary>
    private static GivenCharacter Tarsk => new() { Class = E_CHARACTER_INDEX.MAGE, Level = 24 };
    private static GivenCharacter Hollin => new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 24 };

    [Fact]
    public void The_realms_fight_and_the_winners_hold_the_dungeon()
    {
        // The first two fight, the others look on.
        ThinClient[] players = [Play(Tarsk), Play(Hollin), Play(Tarsk), Play(Hollin)];
        server.Advance(TimeSpan.FromMinutes(30));
        Assert.NotEqual(SUCCESSED, Ask(players[0]));
        GoTo(-301);
        Assert.Equal(PRE_EVENT, players[0].Wait<SC_ConflictFieldNoti>().eventState);
        // Who comes into a field after the call has it, too.
        Play(Tarsk).Wait<SC_ConflictFieldNoti>(static call => call is { eventState: PRE_EVENT, conflictIndex: > 830000 });
        // GoTo(-301) ends with one passed second, so no more than 300 may remain here.
        Assert.Contains(players[0].Ask<SC_ConflictFieldList>(new CS_ConflictFieldList()).nodes, static node => node is { eventState: PRE_EVENT, remainedSeconds: <= 300, conflictIndex: > 830000 });
        Enter(players);

        Pass(62);
        // The cast throws if other rules govern the host, but it would let null through, which the
        // last assertion of the test catches.
        var battle = server.Run(static world => (HolyWarRun)world.Players[0].Actor!.Host.Rules);
        // Four players have entered, so the server must have filled the other six places.
        Assert.Equal(10, server.Run(static world => world.Players[0].Actor!.Host.Actors.OfType<CharacterActor>().Count()));

        // An altar, a relic, and a fall with a feather.
        server.Run(static world => world.Players[0].Actor!.Position = new(0, 0, 32));
        Pass(12);
        Assert.Equal(E_REALM.TARSK, players[0].TakeAll<SC_ConflictFieldNoti>()[^1].baseConquestStats[0].ownRealm);
        // TakeAll has just emptied the notices and Points reads the last of a new batch, so a
        // second must pass to bring one.
        Pass(1);
        var before = Points(players[0]);
        Slay(static actor => actor is Monster, killer: 0);
        Assert.Equal(ConflictPlayEvent.KILL_MOB, players[1].Wait<SC_ConflictPlayEvent>().playEventType);
        Slay(static actor => actor is StandIn, killer: 1);
        Slay(static actor => actor is PlayerActor { Realm: E_REALM.HOLLIN }, killer: 0);
        Assert.Equal(SUCCESSED, players[1].Ask<SC_CharacterResurrect>(new CS_CharacterResurrect { costType = ResurrectCostType.STATE, pos = ResurrectPos.CURR_POS }).result);
        Pass(1);
        // A lower bound, as the other fighters of Tarsk may add points in the same time.
        Assert.True(Points(players[0]) >= before + 43);

        Pass(400);
        var results = players.Select(static player => player.Wait<SC_ConflictFieldResult>()).ToList();
        Assert.Equal(E_REALM.TARSK, results[0].winningRealm);

        // The first of the winners, the others, the first of the losers, the others.
        var paid = ((int[])[0, 2, 1, 3]).Select(player => results[player].rewards.rewardInvenWithoutItemArr.Single(static reward => reward.type == E_REWARD_TYPE.COIN).amount).ToList();
        // Distinct drops equal amounts, so two players paid alike make the lists differ in length:
        // 90, 70, 70, 50 would fail, 90, 70, 60, 50 passes.
        Assert.Equal(paid.Distinct().OrderDescending(), paid);

        // Who comes home hears of it, and may enter what his realm has won.
        players[0].TakeAll<SC_HolyDungeonOpenInfo>();
        players[0].Ask<SC_LeaveField>(new CS_DisconnectHost());
        players[0].Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = 1001, fieldJoinType = E_FIELD_JOIN_TYPE.REALM });
        players[0].Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        // Older infos were taken out before he left, so this one came later. The filter skips
        // answers to a client's own request.
        var open = players[0].Wait<SC_HolyDungeonOpenInfo>(static info => !info.byClientRequest).openList.Single(static open => open.dungeonIndex == Dungeon);
        Assert.Equal((E_REALM.TARSK, 1, 0), (open.ownRealm, open.tarskWinningRatio, open.hollinWinningRatio));
        // The first two are one of Tarsk and one of Hollin, so the same check must let the winner
        // in and turn the loser away.
        Assert.Equal([SUCCESSED, FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND], server.Run(static world =>
            world.Players.Take(2).Select(player => world.Get<Dungeons>().Check(player.Character, Dungeon)).ToArray()));
        Assert.NotNull(battle);
    }

    /// <summary>One has left, and another has taken his place.</summary>
    [Fact]
    public void The_sixth_of_a_realm_is_paid_too()
    {
        ThinClient[] players = [Play(Tarsk), Play(Tarsk)];
        GoTo(-301);
        Enter(players);
        Pass(62);
        // Puts a kill to the name of the second player before he leaves.
        Strike(arePlayers: true);
        players[1].Ask<SC_LeaveField>(new CS_DisconnectHost());
        Strike(arePlayers: false);
        Pass(420);
        var result = players[0].Wait<SC_ConflictFieldResult>();
        // Five stand for a realm at a time, and the one who left still counts beside his
        // substitute: 5 + 1 = 6.
        Assert.Equal(6, result.stats.orderNoTotal);
        Assert.True(result.rewards.remainCoin > 0);
    }

    /// <summary>By mail. Who had left gets nothing, and the realm that led holds the dungeon.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whose_line_or_server_is_lost_shortly_before_the_end_is_paid_too(bool isServer)
    {
        ThinClient[] players = [Play(Tarsk), Play(Tarsk)];
        GoTo(-301);
        Enter(players);
        Pass(62);
        Strike(arePlayers: true);
        // Must come before the first player leaves, as it reads the battle from his actor.
        PassUntilLastSeconds();
        players[0].Ask<SC_LeaveField>(new CS_DisconnectHost());
        if (isServer)
            Kill();
        else
            players[1].LoseConnection(server);
        Pass(50);
        Assert.Equal([0, 1], new[] { "Player1", "Player2" }.Select(LettersOf));
        Assert.Equal(E_REALM.TARSK, server.Run(static world => world.State<HolyDominion>().Holders[1].Realm));
    }

    /// <summary>A battle begins with the first who comes, and is over as much later. A fault at the first player costs the second nothing, and him no more than the result.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_comes_late_is_paid_once_and_each_by_himself(bool isKilled)
    {
        ThinClient[] players = [Play(Tarsk), Play(Tarsk)];
        GoTo(-301);
        // Enter ends 58 seconds before the begin by default, so with 100 more they come in about
        // 42 seconds after it.
        Enter(players, secondsLate: 100);
        Pass(5);
        Strike(arePlayers: true);
        PassUntilLastSeconds();
        if (isKilled)
            Kill();
        // The assertion serves as the fault: it throws when the win of Player1 is announced. It is
        // added after Kill, to the world that sees the battle's end.
        server.Run(static world => world.AddListener<Acted>(static acted => Assert.NotEqual(("Player1", CONTENTS_ACTION.HOLY_WAR_WIN), (acted.Character.Name, acted.Action)), order: 1));
        Pass(60);
        // Player1 has his prize by letter in both cases. Player2 gets his with the result while he
        // is connected, and by letter if the server was killed.
        Assert.Equal([1, isKilled ? 1 : 0], new[] { "Player1", "Player2" }.Select(LettersOf));
        if (isKilled)
            return;
        Assert.Empty(players[0].TakeAll<SC_ConflictFieldResult>());
        Assert.True(Assert.Single(players[1].TakeAll<SC_ConflictFieldResult>()).rewards.remainCoin > 0);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Without_players_the_residents_decide(bool isAwaited)
    {
        var player = Play(Tarsk);
        GoTo(-90);
        if (isAwaited)
            Assert.Equal(SUCCESSED, Ask(player));
        player.TakeAll<SC_HolyDungeonOpenInfo>();
        // Leads from 89 seconds before the begin to 371 after it. He does not enter, whether he
        // has asked for a place or not.
        Pass(460);
        Assert.All(player.Wait<SC_HolyDungeonOpenInfo>(static info => !info.byClientRequest).openList, static open =>
            Assert.Equal(1, open.tarskWinningRatio + open.hollinWinningRatio, 0.001f));
    }

    /// <summary>The same gear, new and fed.</summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(30, 2)]
    public void Who_is_strong_enough_fights_the_war_of_the_elite(int levelOfGear, int grade)
    {
        Restart(static settings => settings with { AllowsCheats = true });
        var player = Play(Tarsk with { Level = 30, Awakenings = 3, Gear = [183600, 183601, 183602, 183603, 183604, 183607, 187601, 187602] });
        // Grows what he wears before he asks for a place: at level 1 he is sent to a war of grade
        // 1, at level 30 to one of grade 2.
        player.Ask<SC_Cheat>(new CS_Cheat { cheatType = E_CHEAT_TYPE.ALL_EQUIP_ITEM_GROW, cmd = $"{levelOfGear}" });
        GoTo(-90);
        Assert.Equal(SUCCESSED, Ask(player));
        Pass(31);
        var war = player.Ask<SC_HolyWarJoin>(new CS_HolyWarJoin { joinKey = player.Wait<SC_MatchResult>().joinKey }).conflictIndex;
        Assert.Equal(grade, server.Run(world => world.Tables.Find<ConflictData>(war)!.Grade));
    }

    /// <summary>Each comrade of the first player brings down an enemy.</summary>
    private void Strike(bool arePlayers) => server.Run(world =>
    {
        var hero = world.Players[0].Actor!;
        // Asks the hero about each living fighter: true holds his enemies, false his comrades
        // without himself.
        var fighters = hero.Host.Actors.OfType<CharacterActor>().Where(fighter => fighter != hero && !fighter.IsDead).ToLookup(hero.IsEnemyOf);
        // The condition reads as (comrade is PlayerActor) == arePlayers. Zip gives each comrade an
        // enemy of his own and stops at the shorter list, so four comrades and three enemies make
        // three kills.
        foreach (var (comrade, enemy) in fighters[false].Where(comrade => comrade is PlayerActor == arePlayers).Zip(fighters[true]).ToList())
            world.Get<Vitals>().Hurt(enemy, comrade, enemy.Health, isShown: false);
    });

    /// <summary>
    /// The cast cuts off the fraction before 5 is subtracted: with 257.8 seconds left, 252 pass and
    /// 5.8 remain.
    /// </summary>
    private void PassUntilLastSeconds() => Pass((int)server.Run(static world => ((HolyWarRun)world.Players[0].Actor!.Host.Rules).Remaining).TotalSeconds - 5);

    /// <summary>Those with a prize.</summary>
    private int LettersOf(string name) => server.Run(world =>
        world.Accounts.FindCharacter(name)!.State<Mailbox>().Letters.Count(static letter => letter.Text == MailText.Of(TextEnum.Mail_Prize)));

    /// <summary>
    /// Needs a notice since the last TakeAll, as the index from the end throws on an empty list.
    /// </summary>
    private static int Points(ThinClient player) => player.TakeAll<SC_ConflictFieldNoti>()[^1].pointOfTarsk;

    private static E_RESULT Ask(ThinClient player) => player.Ask<SC_MatchStart>(new CS_MatchStart { matchArgument = Argument }).result;

    /// <param name="secondsLate">From one minute before the war on.</param>
    private void Enter(ThinClient[] players, int secondsLate = 0)
    {
        // The first asks as a master does who has nobody with him yet.
        Assert.Equal(SUCCESSED, players[0].Ask<SC_RequestManualMatch>(new CS_RequestManualMatch { matchArgument = Argument }).eResult);
        Assert.All(players[1..], static player => Assert.Equal(SUCCESSED, Ask(player)));
        Assert.Empty(players[0].TakeAll<SC_MatchResult>());
        // From 300 seconds before the begin, 242 lead to 58 before it, when the places have been
        // given out.
        Pass(242 + secondsLate);
        foreach (var player in players)
        {
            var key = player.Wait<SC_MatchResult>().joinKey;
            Assert.Equal(SUCCESSED, player.Ask<SC_HolyWarJoin>(new CS_HolyWarJoin { joinKey = key }).result);
            player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        }
    }

    /// <summary>So many seconds after the next war's begin.</summary>
    private void GoTo(int seconds)
    {
        server.Advance(server.Run(world => world.Openings.Next<HolyWar>()!.Row.Begins.AddSeconds(seconds) - world.Clock.Now));
        // Lets the server act on the new time, so GoTo(-301) ends 300 seconds before the begin.
        Pass(1);
    }
}
