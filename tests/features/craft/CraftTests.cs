/*
 * Checks crafting on the server by sending requests from a thin client and reading the bag in the
 * server's world. Time is moved by hand with server.Advance, so a craft falls due without waiting.
 * The tests start from the amounts in Crafter, and the expected numbers are worked out from them.
 * CraftWalks uses the same character and constants.
 */
using Server;
using static E_RESULT;

namespace Tests.Server;

public sealed class CraftTests : ServerTest
{
    /// <summary>
    /// These are recipe numbers, while the next line holds item numbers. Start takes a recipe first
    /// and the serial of an item last.
    /// </summary>
    public const int Potions = 540101, Feather = 540103, WeaponUp = 540201;
    public const int Potion = 3000400, Herb = 180014, Crystal = 180013, Design = 540001, Axe = 181400, BetterAxe = 181500;

    public static GivenCharacter Crafter => new()
    {
        Level = 20,
        Gold = 1_000_000,
        Cash = 100,
        Rewards = [Item(Herb, 5000), Item(Crystal, 2000), Item(180016, 10), Item(Design, 2), Item(Axe, 1)],
    };

    /// <summary>
    /// Looked up at each use, so that after a restart it reads the new world and not a bag of the
    /// old one.
    /// </summary>
    private Bag Bag => server.Run(world => world.Accounts.FindCharacter("Player1")!.State<Bag>());

    /// <summary>
    /// The bad requests are counts of zero, below zero and too high, a recipe whose design has not
    /// been used, a target of the wrong kind, two pieces where only one axe is held, and an unknown
    /// recipe.
    /// </summary>
    [Theory]
    [InlineData(Potions, 0, 0)]
    [InlineData(Potions, -3, 0)]
    [InlineData(Potions, 1000, 0)]
    [InlineData(Feather, 1, 0)]
    [InlineData(WeaponUp, 1, Herb)]
    [InlineData(WeaponUp, 2, Axe)]
    [InlineData(7, 1, 0)]
    public void A_bad_request_takes_nothing(int recipe, int count, int target)
    {
        var player = Play(Crafter);
        Assert.NotEqual(SUCCESSED, Start(player, recipe, count, Bag.StackOf(target).itemSerial));
        Assert.Equal((5000, 2000, 1), (Bag.StackOf(Herb).wStackCnt, Bag.StackOf(Crystal).wStackCnt, Bag.StackOf(Axe).wStackCnt));
    }

    [Fact]
    public void A_craft_that_fell_due_during_a_restart_is_finished_at_the_next_join()
    {
        var player = Play(Crafter);
        var before = Bag.StackOf(Potion).wStackCnt;
        // The second request comes while the first craft is running, and is refused for that
        // reason.
        Assert.Equal((SUCCESSED, FAILED_ALREADY_EXIST), (Start(player, Potions, 2), Start(player, Potions, 1)));
        Restart();
        server.Advance(TimeSpan.FromMinutes(2));

        using var again = new ThinClient();
        again.LogIn(server, "Player1");
        again.Enter(server.Run(world => world.Accounts.FindCharacter("Player1")!.Number));
        Assert.Equal([true, true], again.Wait<SC_CompleteToCraftItem>().results.Select(static result => result.isSuccess));
        // Two crafts bring 10 potions, 5 from each.
        Assert.Equal(before + 10, Bag.StackOf(Potion).wStackCnt);
    }

    [Fact]
    public void A_craft_ends_in_the_lobby_too()
    {
        var player = Play(Crafter);
        Assert.Equal(SUCCESSED, Start(player, Potions, 1));
        // Leaving the field must not stop the craft: its result still reaches the player there.
        player.Ask<SC_LeaveField>(new CS_DisconnectHost());
        server.Advance(TimeSpan.FromMinutes(2));
        Assert.True(player.Wait<SC_CompleteToCraftItem>().results.Single().isSuccess);
    }

    [Fact]
    public void The_shown_chance_comes_true_and_a_failure_returns_what_it_promises()
    {
        var player = Play(Crafter);
        // Using the design teaches the feather recipe, without which the start below would be
        // refused.
        player.Ask<SC_FieldUseItem>(new CS_FieldUseItem { itemSerial = Bag.StackOf(Design).itemSerial, useCount = 1 });
        var before = Bag.StackOf(3000700).wStackCnt;
        Assert.Equal(SUCCESSED, Start(player, Feather, 900));
        server.Advance(TimeSpan.FromMinutes(6));

        var successes = Bag.StackOf(3000700).wStackCnt - before;
        // Between 44 and 56 in a hundred of the 900 tries may succeed.
        Assert.InRange(successes, 400, 500);
        // Each try costs 5 herbs, which are lost either way: 5000 less 4500 leaves 500. The 2
        // crystals are lost only on success, so 450 successes would leave 1100 of 2000.
        Assert.Equal((2000 - 2 * successes, 500), (Bag.StackOf(Crystal).wStackCnt, Bag.StackOf(Herb).wStackCnt));
    }

    /// <summary>The client counts only stacks.</summary>
    [Fact]
    public void All_materials_stack() => server.Run(static world => Assert.DoesNotContain(
        world.Tables.Rows<CraftData>().SelectMany(static recipe => recipe.FurtherMaterials),
        material => material.Info.Type == E_REWARD_TYPE.ITEM && world.Tables.Find<ItemRawData>(material.Info.RefIndex)!.MaxStack < 2));

    [Fact]
    public void Conversions_make_every_part_of_the_ancient_gear()
    {
        Play(Crafter);
        server.Run(static world =>
        {
            var hero = world.Accounts.FindCharacter("Player1")!;
            // Each conversion's reward is opened once for the character, and Single fails the test
            // if it yields anything but one item.
            var products = world.Tables.Rows<CraftData>().Where(static recipe => recipe.CraftType == CraftTabType.Convert)
                .Select(recipe => (int)world.Get<Packages>().Open(hero, Reward.Of(recipe.CompletionType, 1, recipe.CompletionRefIndex)).Single().refIndex);
            Assert.Equal(PartsOf(world.Tables.Rows<ItemRawData>()), PartsOf(products.Select(index => world.Tables.Find<ItemRawData>(index)!)));
        });

        // Only equipment of grade 7 counts, on both sides. A kind of gear that no conversion makes
        // is therefore missing from the second list.
        static IEnumerable<E_ITEM_SUB_TYPE> PartsOf(IEnumerable<ItemRawData> items) =>
            items.Where(static item => item is { Type: E_ITEM_TYPE.EQUIP, grade: 7 }).Select(static item => item.SubType).Distinct().Order();
    }

    private static Reward Item(int index, int count) => Reward.Of(E_REWARD_TYPE.ITEM, count, index);

    /// <summary>
    /// Waits for the server's answer, so the bag can be checked right after the call. Recipes
    /// without a target leave the serial at 0.
    /// </summary>
    private static E_RESULT Start(ThinClient player, int recipe, int count, int target = 0) =>
        player.Ask<SC_CraftItem>(new CS_CraftItem { craftDesignIndex = recipe, count = count, targetItemSerial = target }).result;
}
