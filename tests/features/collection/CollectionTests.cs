/*
 * Runs a test server and checks what collections give a character: steps that open only in order
 * and at their level, and gains that outlast the item, a restart or a changed table. Tests that
 * need a player begin with Play, then mix client requests through player.Ask with direct changes
 * to the world inside server.Run. Where something has to last, Restart sits between two readings,
 * and the second finds the character through world.Accounts instead of world.Players.
 */
using Server;

namespace Tests.Server;

public sealed class CollectionTests : ServerTest
{
    /// <summary>
    /// DawnWing and BrightFeather are item indexes. The other two each begin a run of step indexes,
    /// so adding 1 names the next step.
    /// </summary>
    private const int DawnWing = 110081, BrightFeather = 700112, FirstStep = 700001, FirstBeastWeapon = 701111;

    [Fact]
    public void A_wing_is_used_step_by_step_and_its_stats_stay_when_it_is_gone()
    {
        var player = Play(new() { Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 1, DawnWing)] });
        Assert.NotEqual(E_RESULT.SUCCESSED, Use(FirstStep));

        // The number is taken now because it is the key that finds the same character after the
        // restart.
        var (attack, number) = (Attack(), server.Run(static world => world.Players[0].Character.Number));
        server.Run(static world =>
        {
            var character = world.Players[0].Character;
            var bag = character.State<Bag>();
            var wing = bag.Items.Single(static item => item.dwItemIndex == DawnWing);
            bag.Update(wing with { nLv = 20 });
            // The event must come while the wing is still in the bag with level 20, since the next
            // line removes it for good.
            world.Raise(new Acted(character, CONTENTS_ACTION.LEVELUP_WING_ITEM));
            bag.Take(wing.itemSerial, 1);
        });
        // The pattern skips lists that still report level 1. The level reached is expected to be
        // 20 although the bag no longer holds the wing.
        Assert.Equal(20, player.Wait<SC_CharacterWingCollectionGet>(static list => list.wingCollectionInfoVec is [{ wingItemLevel: > 1 }]).wingCollectionInfoVec[0].wingItemLevel);
        // Level 20 is enough for this step, as its success two lines on shows, so the refusal
        // comes from the unused step before it.
        Assert.NotEqual(E_RESULT.SUCCESSED, Use(FirstStep + 1));
        Assert.Equal(E_RESULT.SUCCESSED, Use(FirstStep));
        Assert.Equal(E_RESULT.SUCCESSED, Use(FirstStep + 1));
        Assert.NotEqual(E_RESULT.SUCCESSED, Use(FirstStep + 2));
        // The 25 is the gain of both used steps together, measured against the attack before
        // either.
        Assert.Equal(attack + 25, Attack());

        Restart();
        Assert.Equal(attack + 25, server.Run(world => AttackOf(world, world.Accounts.FindCharacter(number)!)));

        // Each request claims level 30, yet the first and third steps are refused above, so the
        // claim alone opens nothing.
        E_RESULT Use(int step) => player.Ask<SC_CharacterWingCollectionSet>(new CS_CharacterWingCollectionSet
        {
            wingCollectionInfo = new() { wingitemIndex = DawnWing, wingItemLevel = 30, currentWingCollectionIndex = step },
        }).result;
    }

    [Fact]
    public void The_levels_of_a_wing_open_options_that_stay()
    {
        var player = Play(new() { Gold = 100_000, Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 1, DawnWing), Reward.Of(E_REWARD_TYPE.ITEM, 30, BrightFeather)] });
        var first = Array.Empty<uint>();
        for (var level = 1; level < 20;)
        {
            // Serials are read again on each pass because the feather used last time may be gone.
            // With none left, First throws and ends the loop.
            var serials = server.Run(static world => world.Players[0].Character.State<Bag>().Items.ToLookup(static item => item.dwItemIndex, static item => item.itemSerial));
            var grown = player.Ask<SC_ItemWingGrowLv>(new CS_ItemWingGrowLv { itemSerialMain = serials[DawnWing].Single(), itemSerialMaterialArr = [serials[BrightFeather].First()] });
            Assert.Equal(E_RESULT.SUCCESSED, grown.eResult);
            level = grown.lv;
            // The first option opens at level 10 and the second at 20: level 12 gives true, false,
            // false, false.
            Assert.Equal([level >= 10, level >= 20, false, false], grown.itemLvOptionArr.Select(static option => option != 0));
            // Once the first option is above zero, later growth must not roll it again. Until then
            // there is nothing to compare.
            Assert.True(first is not [> 0, ..] || first[0] == grown.itemLvOptionArr[0]);
            first = grown.itemLvOptionArr;
        }
    }

    [Fact]
    public void A_steeper_curve_takes_no_reputation_away()
    {
        Play();
        var earned = server.Run(static world =>
        {
            for (var i = 0; i < 50; i++)
                world.Get<Reputation>().Earn(world.Players[0].Character);
            return world.Players[0].Character.State<ReputationPoints>().Level;
        });
        Restart();
        var left = server.Run(static world =>
        {
            // Tripled thresholds mean the points earned so far would now be worth a lower level.
            // The single Earn after it makes the server weigh them against the new curve.
            world.Tables.TakeOver<ReputationData>().ForEach(static row => row.NextLevelTotalXP *= 3);
            var character = world.Accounts.FindCharacter("Player1")!;
            world.Get<Reputation>().Earn(character);
            return character.State<ReputationPoints>().Level;
        });
        // Without a level above 1 there would be nothing to lose, and the comparison below would
        // prove little.
        Assert.True(earned > 1);
        Assert.Equal(earned, left);
    }

    [Fact]
    public void An_attribute_step_needs_its_level()
    {
        var player = Play(new());
        Assert.NotEqual(E_RESULT.SUCCESSED, Activate(FirstBeastWeapon));
        server.Run(static world => world.Get<Achievements>().Raise(world.Players[0].Character, FirstBeastWeapon, 1));
        Assert.NotEqual(E_RESULT.SUCCESSED, Activate(FirstBeastWeapon + 1));
        // Empties the status messages received so far, so that the next TakeAll counts those of
        // the activation only.
        player.TakeAll<SC_CharacterStatus>();
        Assert.Equal(E_RESULT.SUCCESSED, Activate(FirstBeastWeapon));
        // One activation reports both presets, 0 and 1. Sorting makes their order of arrival
        // irrelevant.
        Assert.Equal([0, 1], player.TakeAll<SC_CharacterStatus>().Select(static told => (int)told.presetIdx).Order());
        Assert.NotEqual(E_RESULT.SUCCESSED, Activate(FirstBeastWeapon));

        E_RESULT Activate(int step) => player.Ask<SC_ItemAttributeCollectionActive>(new CS_ItemAttributeCollectionActive { collectionIndex = step }).result;
    }

    /// <summary>Monsters resist attributes, and strike with none.</summary>
    [Fact]
    public void No_attribute_step_gives_a_resistance_that_nothing_asks_for() => Assert.DoesNotContain(
        server.Run(static world => world.Tables.Rows<ItemAttributeCollectionData>().SelectMany(static step => step.StatusData).ToList()),
        static stat => $"{(StatusData.StatusTypes)stat.Key}".Contains("_DAM_RESIST"));

    /// <summary>
    /// The global prefix is needed because inside Tests.Server a plain Server means this namespace.
    /// </summary>
    private static float AttackOf(global::Server.World world, Character character) => world.Get<Stats>().Of(character).statArr[0];

    private float Attack() => server.Run(static world => AttackOf(world, world.Players[0].Character));
}
