/*
 * Exercises joining fields, towns and channels by playing thin clients against a running server
 * and comparing both the replies and the server's own state. A test puts characters in the field
 * with Play, sends a request through Join or Ask, and looks into the world with server.Run. Where
 * messages arrive unasked, CatchUp or TakeAll makes sure that the server has handled what was sent
 * before. Tests that need a small channel call LimitSecondField before their first Play, because
 * it replaces the server and so cuts off clients already connected.
 */
using Brask;

namespace Tests.Server;

/// <summary>Joins of fields, towns and channels, as conversations.</summary>
public sealed class TravelTests : ServerTest
{
    private const uint StartField = 1001, SecondField = 1003, HollinField = 2003, Border = 3001;

    /// <summary>
    /// Channel 0 makes Join leave the choice to the server, so the first three cases test the field
    /// alone and the last two a channel picked by hand. The own field is refused even when channel
    /// 1 is named.
    /// </summary>
    [Theory]
    [InlineData(HollinField, 0, E_RESULT.FAILED_CANNOT_ENTER_FIELD)]
    [InlineData(Border, 0, E_RESULT.FAILED_CANNOT_ENTER_FIELD)]
    [InlineData(StartField, 0, E_RESULT.FAILED_ALREADY_SAME_FIELD)]
    [InlineData(StartField, 1, E_RESULT.FAILED_ALREADY_SAME_FIELD)]
    [InlineData(StartField, uint.MaxValue, E_RESULT.FAILED_NOT_EXIST_FIELD)]
    public void A_refused_join_leaves_the_character_on_its_host(uint map, uint channel, E_RESULT expected)
    {
        Assert.Equal(expected, Join(Play(), map, channel).eResult);
        // Single also fails if the refused join has left a second host running.
        Assert.Equal(1, server.Run(world => world.Get<Hosts>().Running.Single().Players.Count));
    }

    [Fact]
    public void A_full_channel_counts_those_who_load_and_sends_newcomers_to_the_next()
    {
        LimitSecondField(players: 1);
        var (first, second) = (Play(), Play());
        // Join sends no CS_HostLoadingComplete, so the first player is still loading here and,
        // with a limit of 1, already fills channel 1.
        Assert.Equal(1u, Join(first, SecondField).hostDisplayIndex);
        // A full channel that was picked by hand is a refusal; without a pick the same player is
        // put into channel 2.
        Assert.Equal(E_RESULT.FAILED_CANNOT_ENTER_PLAYER_SLOT, Join(second, SecondField, 1).eResult);
        Assert.Equal(2u, Join(second, SecondField).hostDisplayIndex);
    }

    /// <summary>Who has only just left may have been on his way to another field, and still see this one.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(60, false)]
    public void Who_is_in_the_lobby_comes_to_no_field_with_a_reconnect(int seconds, bool comes)
    {
        var (player, other) = (Play(), Play());
        var pass = player.Wait<SC_ReconnectInfo>();
        player.Ask<SC_LeaveField>(new CS_DisconnectHost());
        server.Advance(TimeSpan.FromSeconds(seconds));
        // Discards the spawns seen so far, so that the count below is of the reconnect alone.
        other.TakeAll<SC_ActorSpawn>();
        // One second after leaving, the pass still leads back to the field; after 60 seconds the
        // reply names map 0 and the other player sees nobody appear.
        Assert.Equal(comes ? (int)StartField : 0, Reconnect(player, pass).mapIndex);
        player.CatchUp();
        Assert.Equal(comes ? 1 : 0, other.TakeAll<SC_ActorSpawn>().Count);

        // His client leaves again, wherever it was put.
        player.Ask<SC_LeaveField>(new CS_DisconnectHost());
        Assert.Equal(comes ? (int)StartField : 0, Reconnect(player, pass).mapIndex);
    }

    [Fact]
    public void A_server_that_dies_remembers_about_where_everybody_was()
    {
        Play(new());
        var place = server.Run(static world => world.Players[0].Actor!.Position = new(12, 0, 34));
        // Gives the server time to store the place: the copy that AfterKill makes holds just what
        // has been committed by then.
        server.Advance(TimeSpan.FromSeconds(10));
        Assert.Equal(place, AfterKill(static world => world.Accounts.CharactersIn(E_REALM.TARSK)[0].State<Whereabouts>().Position));
    }

    [Fact]
    public void A_channel_buff_follows_the_number_of_players()
    {
        LimitSecondField(players: 10);
        var seen = new List<int[]>();
        for (var players = 1; players <= 3; players++)
        {
            // The newcomers share one host, or Single below would throw. With a limit of 10, the
            // first player has two states while alone, one other with two players, and none with
            // three.
            Play(new() { Map = (int)SecondField });
            seen.Add(server.Run(world => world.Get<Hosts>().Running.Single().Players[0].States.Select(state => state.Row.Index).ToArray()));
        }
        Assert.Equal([[410001, 410002], [410003], []], seen);
    }

    [Fact]
    public void Each_realm_has_its_own_camp_where_only_the_other_one_is_harmed()
    {
        var tarsk = Play(new() { Map = (int)Border });
        var hollin = Play(new() { Map = (int)Border, Class = E_CHARACTER_INDEX.ARCHER });
        foreach (var player in (ThinClient[])[tarsk, hollin])
            player.Ask<SC_UpdateCharacterWarModeFlag>(new CS_ChangeCharacterWarModeFlag { isWarModeFlagOn = true });
        // Gives two nulls unless exactly two players are there, and the next line would then
        // throw.
        var (one, other) = server.Run(world => world.Get<Hosts>().Running.Single().Players is [var a, var b] ? (a, b) : default);
        Assert.True(one.Position.DistanceTo(other.Position) > 100);

        // The camps lie where they are, whatever a client says.
        tarsk.Send(new CS_CharacterRegion { regionType = E_REGION_TYPE.AREA, regionAction = E_REGION_ACTION.ENTER, regionIndex = Border * 10000 + 1 });
        // The claim has to be handled before the positions are tried, or it would prove nothing.
        tarsk.CatchUp();
        // The two stand 2 apart at x = -60, 0 and 60. At -60 only "one" counts the other as an
        // enemy, at 0 it is mutual, and at 60 it is the reverse of -60.
        Assert.Equal([(true, false), (true, true), (false, true)], new[] { -60, 0, 60 }.Select(x => server.Run(_ =>
        {
            (one.Position, other.Position) = (new(x, 0, 0), new(x, 0, 2));
            return (one.IsEnemyOf(other), other.IsEnemyOf(one));
        })));
    }

    [Fact]
    public void A_timed_monster_comes_at_its_hour()
    {
        Play(new() { Map = (int)Border });
        // The clock starts at noon, so the two looks fall at 12:29 and 12:31. The monster is on
        // the host from the start and counts as dead until its time; if Find gave null, this would
        // throw.
        bool IsThere() => server.Run(world => !world.Get<Hosts>().Running.Single().Find(1601)!.IsDead);
        server.Advance(TimeSpan.FromMinutes(29));
        Assert.False(IsThere());
        server.Advance(TimeSpan.FromMinutes(2));
        Assert.True(IsThere());
    }

    [Fact]
    public void An_event_runs_once_for_all_and_latecomers_hear_of_it()
    {
        server.Run(static world => world.Tables.TakeOver<MapEventData>(world.Tables.Find<SceneData>(StartField)!)
            .AddRange([new() { ID = 7 }, new() { ID = 8, ConditionDetail = 1 }]));
        var first = Play();
        foreach (var id in (int[])[7, 7, 8, 50, 999])
            first.Send(new CS_MapEventInvoked { mapEventId = id });
        first.CatchUp();

        // Five requests bring one notice: the second 7 is a repeat, 8 carries a ConditionDetail,
        // and 50 and 999 are not among the events added above.
        Assert.Equal(7, Assert.Single(first.TakeAll<SC_MapEventInvoked>()).mapEventId);
        Assert.Equal([7], Play().Ask<SC_ShowMeAllInvokedMapEvents>(new CS_ShowMeAllInvokedMapEvents { mapIndex = StartField }).mapEvents);
    }

    [Fact]
    public void A_threshold_of_field_points_pays_once_and_the_next_day_starts_anew()
    {
        var player = Play(new() { Map = (int)SecondField });
        var hero = server.Run(world => world.Players.Single().Actor!);
        // Raises the death without hurting the monster, so the same one can serve 51 times, at one
        // point each.
        for (var kills = 0; kills < 51; kills++)
            server.Run(world => world.Raise(new Died(hero.Host.Find(101)!, hero)));
        player.CatchUp();

        // A notice with obtainPoint 0 tells of the threshold and not of a kill; it comes once, at
        // 50.
        Assert.Equal(50, Assert.Single(player.TakeAll<SC_FieldPoint>(), notice => notice.obtainPoint == 0).fieldPoint);
        // The 51st kill adds a point but no second payment.
        Assert.Equal(500, server.Run(_ => hero.Character.Balance(CurrencyType.Gold)));
        Assert.Equal(51, player.Ask<SC_FieldPoint>(new CS_FieldPoint()).fieldPoint);
        server.Advance(TimeSpan.FromDays(1));
        Assert.Equal(0, player.Ask<SC_FieldPoint>(new CS_FieldPoint()).fieldPoint);
    }

    [Fact]
    public void Who_passes_a_threshold_of_field_points_with_a_boss_is_told_the_whole_score_last()
    {
        var player = Play(new() { Map = (int)Border });
        // A boss counts 20 points, so the third death goes from 40 to 60 and jumps over the
        // threshold of 50.
        for (var kills = 0; kills < 3; kills++)
        {
            server.Run(static world =>
            {
                var hero = world.Players.Single().Actor!;
                world.Raise(new Died(hero.Host.Actors.OfType<Monster>().First(static monster => monster.Row.Type == E_MOB_TYPE.FIELD_BOSS), hero));
            });
        }
        player.CatchUp();

        // After 60 for the kill comes 50 for the threshold; the closing 60 keeps the client from
        // ending on the lower score.
        Assert.Equal([20, 40, 60, 50, 60], player.TakeAll<SC_FieldPoint>().Select(static notice => notice.fieldPoint));
    }

    private static SC_JoinField Join(ThinClient client, uint map, uint channel = 0) =>
        client.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = map, hostDisplayIndex = channel, isSelectChannel = channel != 0 });

    /// <summary>Starts the server with tables of its own, in which a channel of that field takes so many of Tarsk.</summary>
    private void LimitSecondField(int players)
    {
        var (given, own) = (server.Ports.Tables, Path.Combine(folder, "table"));
        // File.Copy throws where a copy exists already, so a test can call this method once.
        foreach (var file in Directory.EnumerateFiles(given, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(own, Path.GetRelativePath(given, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }

        var maps = Path.Combine(own, "maps", "TBL_MAP.txt");
        var rows = File.ReadAllLines(maps).Select(static line => line.Split('|')).ToList();
        // The first row names the columns. Single throws unless the field has exactly one row, and
        // a missing column gives index -1, which throws too, so a table of another shape cannot
        // leave the limit silently unset.
        rows.Single(static row => row[0] == $"{SecondField}")[Array.IndexOf(rows[0], "max_tarsk_player_count")] = $"{players}";
        File.WriteAllLines(maps, rows.Select(static row => string.Join('|', row)));
        Restart(settings => settings with { Tables = own });
    }
}
