/*
 * Tests how soul items are enchanted and sphere slots amplified: which table row applies, which
 * requests are refused, what they cost and what is still there after a crash. SoulStock supplies
 * the item numbers and a character with just enough means, and Play logs him in. The refusal tests
 * compare Means, his gold and two materials, with what he started with, so a change to Smith's
 * stock changes their expected numbers too.
 */
using Server;
using Tests.Server;
using static E_ITEM_SUB_TYPE;
using static E_RESULT;
using static Tests.SoulStock;
using Sphere = E_CHARACTER_SOUL_SPHERE_SLOT;

namespace Tests;

internal static class SoulStock
{
    public const int Axe = 550011, Armor = 550012, Ember = 550101, LuckyScroll = 550102, StarDust = 550103, SealedEmber = 550105, FirstSlot = 1001;

    public static GivenCharacter AtKeeper => new() { Map = 1002, Position = new(-25, 0, 0) };

    /// <summary>
    /// He carries no LuckyScroll and has awakened once. Refusals below rest on both, so giving him
    /// more would turn them into other answers.
    /// </summary>
    public static GivenCharacter Smith => new()
    {
        Level = 30,
        Awakenings = 1,
        Gold = 10_000,
        Gear = [Axe],
        Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 20, Ember), Reward.Of(E_REWARD_TYPE.ITEM, 20, StarDust)],
    };
}

public sealed class SoulTests : ServerTest
{
    [Theory]
    [InlineData(7, 2, 72)]
    [InlineData(7, 3, 0)]
    [InlineData(8, 3, 13)]
    [InlineData(1, 1, 11)]
    [InlineData(8, 4, 0)]
    public void An_items_own_steps_go_before_its_sub_types_and_end_it(int item, int level, int row)
    {
        // The rows are out of order on purpose. Item 7 has steps of its own, so level 2 gives row
        // 72 and not 12, and level 3 gives nothing although the sub type has row 13. Item 8 has
        // none and does get 13. Row 21 is of another sub type and must not answer for a weapon.
        var table = SoulItemEnchantDataTable.Of([Step(72, 7, 2), Step(21, 0, 1, SOUL_EQUIP_TOP), Step(13, 0, 3), Step(71, 7, 1), Step(11, 0, 1), Step(12, 0, 2)]);
        Assert.Equal(row, table.GetData(SOUL_EQUIP_WEAPON, item, level) is { IsNotNull: true } found ? found.Index : 0);

        static SoulItemEnchantData Step(int index, int item, int level, E_ITEM_SUB_TYPE subType = SOUL_EQUIP_WEAPON) =>
            new() { Index = index, ItemIndex = item, EnchantLevel = level, ItemSubType = subType };
    }

    [Theory]
    [InlineData(0, 0, 1, false, FAILED_CANNOT_ENTER_CONTENTS)]
    [InlineData(1, 0, 2, false, FAILED_WRONG_INPUT1)]
    [InlineData(1, 10, 11, false, FAILED_WRONG_ITEM_TYPE)]
    [InlineData(1, 2, 3, true, FAILED_NOT_ENOUGH_MATERIAL)]
    public void A_refused_attempt_costs_nothing(int awakenings, byte level, int next, bool scroll, E_RESULT refusal)
    {
        var player = Play(Smith with { Awakenings = awakenings });
        // The level is written straight into the bag, so an attempt can start at 2 or 10 without
        // paying for the steps below it.
        var axe = server.Run(world => BagOf(world).Update(BagOf(world).StackOf(Axe) with { magicEnchantLv = level }).itemSerial);
        Assert.Equal(refusal, player.Ask<SC_SoulItemEnchant>(new CS_SoulItemEnchant { itemSerial = axe, nextEnchantLevel = next, isUseScroll = scroll }).result);
        Assert.Equal((10_000, 20, 20), server.Run(Means));
    }

    [Theory]
    [InlineData(Sphere.TOP, FirstSlot, 1, FAILED_WRONG_INPUT1)]
    [InlineData(Sphere.WEAPON, FirstSlot, 2, FAILED_WRONG_INPUT1)]
    [InlineData(Sphere.WEAPON, 7, 1, FAILED_WRONG_INPUT1)]
    [InlineData(Sphere.WEAPON, FirstSlot + 2, 1, FAILED_CANNOT_ENTER_CONTENTS)]
    public void A_refused_amplification_costs_nothing(Sphere sphere, int slot, int level, E_RESULT refusal)
    {
        // Slot 1001 belongs to the weapon sphere, so TOP is refused. Level 2 skips a step, and
        // slot 1003 is still closed to him.
        Assert.Equal(refusal, Amplify(Play(Smith), sphere, slot, level));
        Assert.Equal((10_000, 20, 20), server.Run(Means));
    }

    [Fact]
    public void Levels_and_their_price_outlast_a_crash()
    {
        var player = Play(Smith);
        var axe = server.Run(world => BagOf(world).StackOf(Axe).itemSerial);
        Assert.True(player.Ask<SC_SoulItemEnchant>(new CS_SoulItemEnchant { itemSerial = axe, nextEnchantLevel = 1 }).isSuccessEnchant);
        // The calls run from left to right. The first reaches level 1, so the second asks for a
        // level he already has and must not be charged.
        Assert.Equal([SUCCESSED, FAILED_WRONG_INPUT1], [Amplify(player, Sphere.WEAPON, FirstSlot, 1), Amplify(player, Sphere.WEAPON, FirstSlot, 1)]);

        // Both successes are paid together: 650 gold, 2 embers and 3 dust. The refused third
        // request adds nothing.
        Assert.Equal((10_000 - 400 - 250, 18, 17), AfterKill(Means));
        // The serial taken before the crash must still find the same axe afterwards.
        Assert.Equal((1, 1, 1), AfterKill(world =>
            ((int)BagOf(world)[axe].magicEnchantLv, Player1(world).State<SphereLevels>().Slots[FirstSlot], world.State<SoulRecords>().Entries.Single().Level)));
    }

    [Fact]
    public void The_records_keep_each_characters_best_and_the_earlier_of_equals()
    {
        var records = new SoulRecords();
        // Character 2 keeps 5 when 4 is noted later. Character 1 rises from 3 to 5 but reached it
        // after character 2, so he stands second.
        foreach (var (character, level) in new[] { (1, 3), (2, 5), (3, 3), (2, 4), (1, 5) })
            records.Note(new(character, Axe, level));
        Assert.Equal([(2, 5), (1, 5), (3, 3)], records.Entries.Select(entry => ((int)entry.Character, entry.Level)));
    }

    /// <summary>
    /// Within the namespace Tests the bare name Server would mean Tests.Server, so the type needs
    /// global:: in front.
    /// </summary>
    private static Character Player1(global::Server.World world) => world.Accounts.FindCharacter("Player1")!;

    private static Bag BagOf(global::Server.World world) => Player1(world).State<Bag>();

    private static (long Gold, int Embers, int Dust) Means(global::Server.World world) =>
        (Player1(world).Balance(CurrencyType.Gold), BagOf(world).StackOf(Ember).wStackCnt, BagOf(world).StackOf(StarDust).wStackCnt);

    private static E_RESULT Amplify(ThinClient player, Sphere sphere, int slot, int level) =>
        player.Ask<SC_CharacterSoulSphereEnchant>(new CS_CharacterSoulSphereEnchant { soulSphereType = sphere, soulSphereSlotIndex = slot, soulSphereSlotNextLevel = level }).result;
}
