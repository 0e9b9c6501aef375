/*
 * Checks how the server fills battles with its own characters: sides of like strength, nobody in
 * two battles, smaller sides when few are free, and the same residents after a restart.
 * DivideByRealm picks the sides and Invite binds them, so each division has to be followed by its
 * invitation before the next one is made.
 */
using BNLib;
using Server;

namespace Tests.Server;

/// <summary>The server's characters as opponents and comrades.</summary>
public sealed class ResidentTests : ServerTest
{
    private const int Size = 5;

    [Theory]
    [InlineData(20, 0)]
    [InlineData(21, 21)]
    [InlineData(30, 33)]
    public void Sides_are_about_as_strong_and_nobody_is_in_two_battles(int level, int gear) => server.Run(world =>
    {
        var (contests, stats) = (world.Get<Contests>(), world.Get<Stats>());
        var players = Enumerable.Range(0, 3).Select(i => new GivenCharacter { Serial = $"Hero{i}", Name = $"Hero{i}", Level = level }.CreateIn(world)).ToList();
        players.ForEach(player => world.Get<Equipment>().GiveGearOfLevel(player, gear));

        // Each player's battle is divided and filled before the next player's turn, so later
        // divisions find the earlier fighters taken.
        var fighters = players.SelectMany(player =>
        {
            var sides = contests.DivideByRealm([player], Size)!;
            var (own, others) = (sides[0].Fighters.Sum(stats.StrengthOf), sides[1].Fighters.Sum(stats.StrengthOf));
            // The two sums of strength may differ by about a tenth.
            Assert.InRange(own / others, 0.9, 1.1);
            contests.Invite(world.Tables.Rows<SceneData>()[0], new BattleFieldRun(world.Tables.Rows<BattleFieldRuleData>()[0], default, sides), [player]);
            return sides.SelectMany(static side => side.Fighters);
        }).ToList();
        // Three battles with two sides of five make 30 fighters, and a fighter picked twice would
        // lower the count.
        Assert.Equal(3 * 2 * Size, fighters.DistinctBy(static fighter => fighter.Number).Count());
    });

    /// <summary>There are 24 of each realm.</summary>
    [Fact]
    public void While_many_fight_elsewhere_both_sides_are_smaller_until_nobody_is_free() => server.Run(static world =>
    {
        var contests = world.Get<Contests>();
        var player = new GivenCharacter { Serial = "Hero", Name = "Hero", Level = 20 }.CreateIn(world);
        List<int> sizes = [];
        while (contests.DivideByRealm([player], Size) is { } sides)
        {
            sizes.AddRange(sides.Select(static side => side.Fighters.Count));
            contests.Invite(world.Tables.Rows<SceneData>()[0], new BattleFieldRun(world.Tables.Rows<BattleFieldRuleData>()[0], default, sides), [player]);
        }
        // Four battles take 20 of the 24 opponents, so the fifth is fought 4 against 4. After it
        // nobody is left, DivideByRealm gives null and the loop ends.
        Assert.Equal([5, 5, 5, 5, 5, 5, 5, 5, 4, 4], sizes);
    });

    [Fact]
    public void Those_of_an_older_server_stay_who_they_are_and_get_new_gear()
    {
        var (number, strength) = server.Run(static world =>
        {
            var all = world.Get<Residents>().All;
            // Makes the state of an older server: one resident is left, with no gear and another
            // name. His strength is measured after that, as the value to beat.
            all[1..].ForEach(world.Accounts.Delete);
            all[0].State<Outfit>().Worn().Gear.snArr.AsSpan().Clear();
            world.Accounts.Rename(all[0], "Torben");
            return (all[0].Number, world.Get<Stats>().StrengthOf(all[0]));
        });
        Restart();
        server.Run(world =>
        {
            var all = world.Get<Residents>().All;
            Assert.Equal((number, "Brannoc"), (all[0].Number, all[0].Name));
            // New gear must more than double the strength that he had without any.
            Assert.True(world.Get<Stats>().StrengthOf(all[0]) > 2 * strength);
            Assert.Equal(all.Count, all.DistinctBy(static resident => resident.Name).Count());
            // Asking again must give the same residents in the same order.
            Assert.Equal(all.Select(static resident => resident.Number), world.Get<Residents>().All.Select(static resident => resident.Number));
        });
    }
}
