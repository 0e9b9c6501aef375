/*
 * Plays siege skirmishes against a server whose clock the tests push forward themselves, from noon
 * through queueing, joining, fighting and being paid. The clock is shared state, so the order
 * matters: Choose picks a skill, Enter moves on to the opening at half past twelve and brings the
 * players into one match, and Pass then walks through its phases. Answers are read from packets
 * the thin clients received, while gold, tickets and phase are read inside the server through
 * server.Run. Gold, Tickets, Character and Phase look at Players[0], so the player under test has
 * to be the first one to log in.
 */
using Server;
using Tests.Server;
using static E_RESULT;
using static FIELD_STATE;

namespace Tests;

public sealed class SiegeSkirmishTests : ServerTest
{
    /// <summary>
    /// Rule goes out as the mapIndex of a match request. PlaySeconds is how long the fight lasts
    /// once the phase is SIEGE_SKIRMISH_PLAY.
    /// </summary>
    private const int Rule = 8701, PlaySeconds = 300;

    private static GivenCharacter Hero => new() { Level = 24 };

    /// <summary>A day may end at "2400", which is the next day's "0000".</summary>
    [Theory]
    [InlineData("2400", 3)]
    [InlineData("0000", 2)]
    public void A_skirmish_may_close_at_midnight(string time, int day) =>
        Assert.Equal(new DateTime(2030, 1, day), new SiegeSkirmishTimeTableData { CloseDate = "20300102", CloseTime = time }.TimeClose);

    /// <summary>It is noon, and the skirmish opens at half past twelve until four.</summary>
    [Theory]
    [InlineData(0, FAILED_MATCH_SIEGE_SKIRMISH_NOT_IN_SCHEDULE)]
    [InlineData(31, SUCCESSED)]
    [InlineData(239, SUCCESSED)]
    [InlineData(241, FAILED_MATCH_SIEGE_SKIRMISH_NOT_IN_SCHEDULE)]
    [InlineData(271, SUCCESSED)]
    public void It_lets_players_in_at_its_hours(int minutes, E_RESULT result)
    {
        // Minutes count from noon: 31 is 12:31 and 239 is 15:59, both inside the first opening.
        // 241 is 16:01 and refused, but 271 is 16:31, when the next opening already lets players
        // in.
        var player = Play(Hero);
        Choose(player);
        server.Advance(TimeSpan.FromMinutes(minutes));
        Assert.Equal(result, Queue(player));
    }

    [Fact]
    public void Who_still_waits_when_it_closes_gets_something_for_it()
    {
        var player = Play(Hero);
        Choose(player);
        // 239.9 minutes after noon is 15:59:54. The queue still takes him, and the 13 seconds that
        // follow carry the clock to 16:00:07, past the close, before he has entered a match.
        server.Advance(TimeSpan.FromMinutes(239.9));
        Assert.Equal(SUCCESSED, Queue(player));
        var gold = Gold();
        server.Advance(TimeSpan.FromSeconds(13));
        Assert.Equal(FAILED_MATCH_SIEGE_SKIRMISH_TIMEOUT_CANCELED_WAITING_LIST, player.Wait<SC_MatchingErrorNotify>().result);
        // Three tickets are left here and two after an entry in the next test, so waiting in vain
        // takes none.
        Assert.Equal((3000, 3), (Gold() - gold, Tickets()));
    }

    [Fact]
    public void What_a_player_brings_down_counts_for_his_realm_and_the_winners_are_paid_once()
    {
        var player = Play(Hero);
        Choose(player);
        Enter(player);
        Assert.Equal(2, Tickets());
        // The fight has not begun, so this must neither change the phase nor count. The Hollin
        // tower is still found below, and the score starts from nothing.
        Slay(static _ => true);
        Assert.Equal(SIEGE_SKIRMISH_READY, Phase());
        Pass(25);
        Assert.Equal(SIEGE_SKIRMISH_PLAY, Phase());

        // His client decides what a tower does that shoots at a comrade of his.
        server.Run(static world =>
        {
            var hero = world.Players[0].Actor!;
            var tower = hero.Host.Actors.OfType<Monster>().Single(static tower => tower.Realm == E_REALM.HOLLIN);
            var comrade = hero.Host.Actors.OfType<StandIn>().First(standIn => standIn.Realm == hero.Realm);
            tower.Zone.HandOver(tower, comrade.Controller);
            // The tower takes all the health the comrade has. The Hollin score stays 0 in the
            // check below, so a death by a tower brings that realm nothing.
            world.Get<Vitals>().Hurt(comrade, tower, comrade.Health, isShown: false);
        });
        Slay(static actor => actor is Monster { Realm: E_REALM.HOLLIN });
        Slay(static actor => actor is Monster { Place.ID: 301 });
        // The tower and the mineral at place 301 make up the 55 points together. The result
        // further down lists them as one tower, one mineral and no player.
        Assert.Equal((55, 0), Scores(player));

        var gold = Gold();
        Pass(PlaySeconds);
        // Assert.Single also fails on a second result, which would mean that the contest had ended
        // twice.
        var result = Assert.Single(player.TakeAll<SC_SiegeSkirmishPlayResult>());
        var own = result.playerContextList.Single(entry => entry.charNo == (ulong)Character());
        Assert.Equal((E_REALM.TARSK, 8, 55, 1, 1, 0), (result.winRealm, result.playerContextList.Length, own.playScore, own.killCountSiegeTower, own.killCountMineral, own.killCountPlayer));
        Assert.Equal(9000, Gold() - gold);

        // Who stays is taken home, and paid no second time.
        Pass(70);
        player.Wait<SC_LeaveField>();
        Assert.Equal(9000, Gold() - gold);
    }

    /// <summary>Both realms meet. A tower of one's own is no enemy, and equal scores are a draw for both. Nobody stays hurt.</summary>
    [Fact]
    public void Players_of_both_realms_may_part_in_a_draw()
    {
        ThinClient[] players = [Play(Hero), Play(Hero with { Class = E_CHARACTER_INDEX.BLADER })];
        foreach (var player in players)
            Choose(player);
        Enter(players);
        Pass(26);
        Assert.False(server.Run(static world => world.Players[0].Actor!.Host.Actors.OfType<Monster>().Single(static tower => tower.Place.ID == 101).IsEnemyOf(world.Players[0].Actor!)));
        Assert.True(server.Run(static world => world.Players[0].Actor!.IsEnemyOf(world.Players[1].Actor!)));
        // The play time is split into 290 and 10 seconds so that the hero can be hurt shortly
        // before the end. A wound made earlier might have healed by itself and would prove
        // nothing.
        Pass(PlaySeconds - 10);
        server.Run(static world => world.Players[0].Actor!.Health = 1);
        Pass(10);
        foreach (var player in players)
            Assert.Equal(E_REALM.NONE, player.Wait<SC_SiegeSkirmishPlayResult>().winRealm);
        Assert.True(server.Run(static world => world.Players[0].Actor is { } hero && hero.Health == hero.MaxHealth));
    }

    /// <summary>One resident took his place when his time to come back was over; his next login sends no second one.</summary>
    [Fact]
    public void Who_has_left_is_replaced_once()
    {
        ThinClient[] players = [Play(Hero), Play(Hero)];
        // Nobody has called Choose here, and the server lets both into the queue all the same.
        Enter(players);
        Pass(26);
        // The number is read while he is still connected, because his later login needs it to
        // enter with the same character.
        var (fighters, number) = (CountFighters(), server.Run(static world => world.Players[1].Character.Number));
        players[1].LoseConnection(server);
        Pass(21);
        // One fighter went and one came, so the count is unchanged. It must be unchanged again
        // after his login, or he would stand beside the resident who replaced him.
        Assert.Equal(fighters, CountFighters());
        players[1].LogIn(server, "Player2");
        players[1].Enter(number);
        Assert.Equal(fighters, CountFighters());

        int CountFighters() => server.Run(static world => world.Players[0].Actor!.Host.Actors.OfType<CharacterActor>().Count());
    }

    /// <summary>The dead wait. Then they stand up in their camp.</summary>
    [Fact]
    public void The_dead_come_back_after_a_while()
    {
        var player = Play(Hero);
        Choose(player);
        Enter(player);
        Pass(26);
        server.Run(static world =>
        {
            var hero = world.Players[0].Actor!;
            world.Get<Vitals>().Hurt(hero, hero.Host.Actors.OfType<StandIn>().First(hero.IsEnemyOf), hero.Health, isShown: false);
        });
        // The wait is told in milliseconds: 10_000 is the ten seconds passed below. Asking before
        // they are over is refused.
        Assert.Equal(10_000, player.Wait<SC_CharacterResurrectCooltimeChanged>().revivalCooltime);
        Assert.NotEqual(SUCCESSED, Revive());
        Pass(10);
        Assert.Equal(SUCCESSED, Revive());

        E_RESULT Revive() => player.Ask<SC_CharacterResurrect>(new CS_CharacterResurrect { pos = ResurrectPos.DEATH_MATCH_POS }).result;
    }

    /// <summary>A skill that there is not changes nothing.</summary>
    private static void Choose(ThinClient player)
    {
        Assert.Equal(FAILED_WRONG_INPUT1, player.Ask<SC_SiegeSkirmishSpecialize>(new CS_SiegeSkirmishSpecialize { specializeIndex = 99 }).result);
        Assert.Equal(SUCCESSED, player.Ask<SC_SiegeSkirmishSpecialize>(new CS_SiegeSkirmishSpecialize { specializeIndex = 1 }).result);
    }

    private static E_RESULT Queue(ThinClient player) =>
        player.Ask<SC_MatchStart>(new CS_MatchStart { matchArgument = new() { matchType = E_MATCH_TYPE.SIEGE_SKIRMISH_MATCH, mapIndex = Rule } }).result;

    /// <summary>
    /// Boards pile up during a fight, and the last one holds the current score. At least one must
    /// have arrived before this is called.
    /// </summary>
    private static (int Tarsk, int Hollin) Scores(ThinClient player) =>
        player.TakeAll<SC_SiegeSkirmishScoreBoard>()[^1] is var board ? (board._tarskScore, board._hollinScore) : default;

    private void Enter(params ThinClient[] players)
    {
        // Exactly thirty minutes lead from noon to the opening, so this belongs once into a test,
        // with the clock still at noon.
        server.Advance(TimeSpan.FromMinutes(30));
        // All of them queue before the clock moves again, so that one round of matching takes them
        // together.
        foreach (var player in players)
            Assert.Equal(SUCCESSED, Queue(player));
        server.Advance(TimeSpan.FromSeconds(13));
        foreach (var player in players)
        {
            var match = player.Wait<SC_MatchResult>();
            // The key comes from the player's own match result. Only after joining does he report
            // that his loading is done.
            Assert.Equal(SUCCESSED, player.Ask<SC_SiegeSkirmishJoin>(new CS_SiegeSkirmishJoin { joinKey = match.joinKey, matchArgument = match.matchArgument }).result);
            player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        }
    }

    private long Gold() => server.Run(static world => world.Players[0].Character.Balance(CurrencyType.Gold));

    private int Tickets() => server.Run(static world => world.Get<Tickets>().CountOf(world.Players[0].Character, E_TICKET_TYPE.SIEGE_SKIRMISH));

    private long Character() => server.Run(static world => world.Players[0].Character.Number);

    /// <summary>
    /// The cast fails unless the first player stands in a contest, so this is for use after Enter.
    /// </summary>
    private FIELD_STATE Phase() => server.Run(static world => ((Contest)world.Players[0].Actor!.Host.Rules).Phase);
}
