/*
 * Tests moonstones at three levels: small data classes alone, the server's replies to packets, and
 * the client's manager in a walk. MoonstoneStock supplies the item indices, the slot and the owner
 * they share. The server tests create items for Player1 with Put, send requests through Equip,
 * Complete, Upgrade and Enchant, and compare the replies with the server's own state, read by
 * Record and Power. The walk checks the manager's locks, callbacks and marks for new items around
 * the same requests.
 */
using Engine;
using Server;
using Tests.Server;
using static E_RESULT;

namespace Tests;

internal static class MoonstoneStock
{
    /// <summary>
    /// Adding to Dawn gives higher grades of the same moonstone: an upgrade turns Dawn into Dawn +
    /// 1. Mist belongs to another region and does not fit a slot for Dawn.
    /// </summary>
    public const int Dust = 650001, SealedDust = 650002, ShortLived = 650003, Dawn = 6501001, Mist = 6502001;

    /// <summary>The first page begins with two slots for Dawn.</summary>
    public const short Page = 1, DawnSlot = 1;

    /// <summary>
    /// Builds a new character at each access, so a test can vary it using with and leave the others
    /// unaffected.
    /// </summary>
    public static GivenCharacter Owner => new() { Level = 10, Gold = 10_000, Cash = 100, Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 90, Dust)] };
}

public sealed class MoonstoneTests : ServerTest
{
    [Theory]
    [InlineData("#FF000080", "#FF000080")]
    [InlineData("#F80", "#FF8800FF")]
    [InlineData("red", "#FF0000FF")]
    [InlineData("", "")]
    [InlineData("#12", "#0000FFFF")]
    [InlineData("no colour", "#0000FFFF")]
    public void A_colour_that_cannot_be_read_changes_nothing(string text, string result)
    {
        // Starting from blue shows a rejected text, as the colour then remains #0000FFFF. Short
        // forms are doubled and made opaque: #F80 becomes #FF8800FF.
        var slot = new MoonstoneSlotData { SlotBackgroundHexcolor = "blue" };
        slot.SlotBackgroundHexcolor = text;
        Assert.Equal(result, slot.SlotBackgroundHexcolor);
    }

    /// <summary>
    /// The rows are given out of order on purpose. The row with the highest start not above the
    /// completion wins: 99 falls to the row at 0 and gains 1, 100 gains 2, and -1 lies below every
    /// row and gains 0.
    /// </summary>
    [Theory]
    [InlineData(-1, 0)]
    [InlineData(0, 1)]
    [InlineData(99, 1)]
    [InlineData(100, 2)]
    [InlineData(10_000, 3)]
    public void The_range_of_a_completion_begins_at_its_row(int completion, int gain) =>
        Assert.Equal(gain, MoonstoneCompletionAddDataTable.Of([Range(100, 2), Range(500, 3), Range(0, 1)]).GetAddCompletion(completion));

    [Fact]
    public void A_moonstone_is_in_one_slot_only()
    {
        var slots = PublicCharacterMoonstoneEquipments.Create(1, [])!;
        slots.SetEquippedMoonstoneSerialAt(1, 1, 7);
        slots.SetEquippedMoonstoneSerialAt(1, 2, 8);
        // Moonstone 7 pushes 8 out of slot 2 and must also leave slot 1, which then reads 0.
        slots.SetEquippedMoonstoneSerialAt(1, 2, 7);
        Assert.Equal((0, 7), (slots.GetEquippedMoonstoneSerialAt(1, 1), slots.GetEquippedMoonstoneSerialAt(1, 2)));
        // Clearing slot 1, which is already empty, must not lose track of 7 in slot 2; the move to
        // slot 3 still has to free slot 2.
        slots.SetEquippedMoonstoneSerialAt(1, 1, 0);
        slots.SetEquippedMoonstoneSerialAt(1, 3, 7);
        Assert.False(slots.IsEquippedSlot(1, 2));
    }

    [Fact]
    public void Moonstones_in_slots_raise_the_stats_and_are_neither_material_nor_goods()
    {
        var player = Play(MoonstoneStock.Owner);
        var (first, second, mist) = (Put(MoonstoneStock.Dawn), Put(MoonstoneStock.Dawn), Put(MoonstoneStock.Mist));
        // Measured with all slots empty, as the value to which the stats must return at the end.
        var power = Power();

        Assert.Equal((SUCCESSED, 0), Equip(player, first));
        Assert.NotEqual(power, Power());
        // The second value is the serial that was taken out: 0 for an empty slot, here the first
        // moonstone.
        Assert.Equal((SUCCESSED, first), Equip(player, second));
        // Slot 2 takes Dawn as well, so this is refused because the moonstone is already in slot
        // 1.
        Assert.Equal((FAILED_WRONG_ITEM_TYPE, 0), Equip(player, second, slot: 2));
        Assert.Equal((FAILED_WRONG_ITEM_TYPE, 0), Equip(player, mist));
        Assert.Equal((FAILED_NOT_EXIST_ITEM, 0), Equip(player, -1));
        Assert.Equal((FAILED_WRONG_INPUT1, 0), Equip(player, first, slot: 9));

        Assert.Equal(FAILED_WRONG_ITEM_TYPE, player.Ask<SC_ItemSell>(new CS_ItemSell { itemSerial = second }).eResult);
        // The moonstone being completed is free, but its material sits in a slot.
        Assert.Equal(FAILED_WRONG_ITEM_TYPE, Complete(player, first, second).result);
        // None of the refused requests may have changed the slots, so the second moonstone is
        // still the only one worn.
        Assert.Equal([second], AfterKill(world => world.Accounts.FindCharacter("Player1")!.State<WornMoonstones>().Serials.Values.ToArray()));
        Assert.Equal([second], server.Run(world => world.Get<Visits>().ProfileOf(Me(world)).moonstoneSlots.Select(slot => slot.invenItem.itemSerial)));

        // Serial 0 empties the slot and reports what was in it.
        Assert.Equal((SUCCESSED, second), Equip(player, 0));
        Assert.Equal(power, Power());
    }

    [Fact]
    public void A_slot_opens_with_its_quest()
    {
        var player = Play(MoonstoneStock.Owner with { Story = 101010304 });
        var moonstone = Put(MoonstoneStock.Dawn);
        // The same request is sent before and after the story moves on, so the quest alone decides
        // the outcome.
        Assert.Equal((FAILED_CANNOT_ENTER_CONTENTS, 0), Equip(player, moonstone));
        server.Run(world => world.Get<Quests>().SetStory(Me(world), 101010401));
        Assert.Equal((SUCCESSED, 0), Equip(player, moonstone));
    }

    [Fact]
    public void An_expired_moonstone_leaves_its_slot_and_does_not_develop()
    {
        var player = Play(MoonstoneStock.Owner);
        server.Run(world => world.Grant(Me(world), E_REWARD_WHY.NONE, Reward.Of(E_REWARD_TYPE.ITEM, 1, MoonstoneStock.ShortLived)));
        var moonstone = server.Run(world => Me(world).State<Bag>().StackOf(MoonstoneStock.ShortLived).itemSerial);
        Equip(player, moonstone);
        // The material is an ordinary Dawn, so the refusal is due to the moonstone that expires.
        Assert.Equal(FAILED_WRONG_ITEM_TYPE, Complete(player, moonstone, Put(MoonstoneStock.Dawn)).result);

        server.Advance(TimeSpan.FromDays(1));
        // Skips notices without slots and waits for the one that shows the slot emptied.
        Assert.Contains(player.Wait<SC_MoonstoneSlotList>(notice => notice.slots.Length > 0).slots, slot => slot is { slotIndex: MoonstoneStock.DawnSlot, itemSerial: 0 });
    }

    [Fact]
    public void Others_complete_a_moonstone_until_it_may_rise_in_its_slot()
    {
        var player = Play(MoonstoneStock.Owner);
        var (main, material, strange) = (Put(MoonstoneStock.Dawn), Put(MoonstoneStock.Dawn), Put(MoonstoneStock.Mist));
        Equip(player, main);
        // Nothing has been added yet, and an upgrade needs a completion of 100.
        Assert.Equal(FAILED_WRONG_ITEM_TYPE, Upgrade(player, main).result);
        Assert.Equal(FAILED_WRONG_INPUT1, Complete(player, main, material, material).result);

        // Each gives 10 for 20 coins, one of the same region 5 more and another costs 10 more.
        var reply = Complete(player, main, material, strange);
        // The Dawn gives 15 for 20 coins and the Mist 10 for 30, which makes 25 for 50.
        Assert.Equal((SUCCESSED, 25, 10_000 - 50), (reply.result, reply.targetItem.i64Exp, reply.remainCoin));
        // Looking up a used material yields a record with serial 0, which shows that both have
        // left the bag.
        Assert.Equal([0, 0], new[] { material, strange }.Select(serial => Record(serial).itemSerial));

        int[] others = [.. Enumerable.Range(0, 6).Select(_ => Put(MoonstoneStock.Dawn))];
        // Six more at 15 each would make 115, but completion stops at 100. Once it is full,
        // further material is refused.
        Assert.Equal(100, Complete(player, main, others).targetItem.i64Exp);
        Assert.Equal(FAILED_WRONG_INPUT1, Complete(player, main, Put(MoonstoneStock.Dawn)).result);

        var options = Record(main).pOptionIndex;
        var upgrade = Upgrade(player, main);
        // An upgrade can fail, and each failure takes 20 of the 100. The completion is then
        // refilled directly on the server, so the loop can go on until one succeeds.
        while (!upgrade.isUpgradeSuccess)
        {
            Assert.Equal(80, upgrade.newItem.i64Exp);
            Change(main, record => record with { i64Exp = 100 });
            upgrade = Upgrade(player, main);
        }
        // The moonstone keeps its serial while its item index rises by one and its completion
        // starts again at 0.
        Assert.Equal((main, (uint)MoonstoneStock.Dawn + 1, 0), (upgrade.newItem.itemSerial, upgrade.newItem.dwItemIndex, upgrade.newItem.i64Exp));
        Assert.Equal(options, upgrade.newItem.pOptionIndex);
    }

    [Fact]
    public void Enchanting_brings_bonuses_and_takes_them_and_the_way_back_is_certain()
    {
        var player = Play(MoonstoneStock.Owner);
        // The lowest grade cannot be enchanted, so the rest of the test uses the next one.
        Assert.Equal(FAILED_WRONG_ITEM_TYPE, Enchant(player, Put(MoonstoneStock.Dawn)).result);

        var moonstone = Put(MoonstoneStock.Dawn + 1);
        var (level, best, misses) = (0, 0, 0);
        for (var attempt = 0; attempt < 30; attempt++)
        {
            var reply = Enchant(player, moonstone);
            // Ends the series at the first refusal instead of failing; the check after the loop
            // makes sure that enough was tried.
            if (reply.result != SUCCESSED)
                break;

            // A miss is allowed only at the best level reached so far. After a fall from 4 to 3,
            // for example, the next attempt has to succeed.
            Assert.True(reply.isBonusEnchantSuccess || level >= best);
            misses += reply.isBonusEnchantSuccess ? 0 : 1;
            // A success must add exactly one level. After a miss the server's level is taken over,
            // since the test does not fix how far it falls.
            level = reply.isBonusEnchantSuccess ? level + 1 : reply.targetItem.nLv;
            best = Math.Max(best, level);
            // The best level is kept in magicEnchantLv and does not fall with a miss, while the
            // bonuses always add up to the present level.
            Assert.Equal((level, best, level), (reply.targetItem.nLv, reply.targetItem.magicEnchantLv, reply.targetItem.bonusOptions.Sum(bonus => bonus)));
            Assert.Equal(reply.stackAfterConsume, server.Run(world => Me(world).State<Bag>().StackOf(MoonstoneStock.Dust).wStackCnt));
        }
        // A run without a miss, or one that stays low, would not have tested the way down and
        // back.
        Assert.True(misses > 0 && best > 3);

        // Leaves exactly 100 paid cash, so the price of 30 is visible: agreeing to 29 is refused,
        // and agreeing to 30 leaves 70.
        server.Run(world => Wallet.Of(Me(world), CurrencyType.CharacterCash).Balances.Clear());
        server.Run(world => Wallet.Of(Me(world), CurrencyType.UserCashPaid).Balances[CurrencyType.UserCashPaid] = 100);
        Assert.Equal(FAILED_NOT_ENOUGH_CASH, Reset(29).result);
        var reset = Reset(30);
        Assert.Equal((SUCCESSED, 0, 0, 70), (reset.result, reset.targetItem.nLv, reset.targetItem.bonusOptions.Sum(bonus => bonus), reset.remainUserCash));

        SC_MoonstoneBonusEnchantReset Reset(int agreed) =>
            player.Ask<SC_MoonstoneBonusEnchantReset>(new CS_MoonstoneBonusEnchantReset { targetItem = moonstone, useUserCash = agreed });
    }

    [Fact]
    public void The_client_follows_its_moonstones_and_goes_on_after_a_refusal() => Walk.Run(Moonstones);

    private static void Moonstones()
    {
        // The new rewards replace those of Owner, so the walk starts with one Mist and no dust.
        using var walk = Walk.InField(MoonstoneStock.Owner with { Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 1, MoonstoneStock.Mist)] });
        var (player, manager, dot) = (new GrowthWalker(walk), MoonstoneManager.instance, IndicatorManager.MoonstoneIndicatorInformation);
        Assert.True(dot is { HasAnyNewMoonstone: false } && dot.IndicatorState.HasFlag(IndicatorState.Attention));
        var (main, material) = (GrowthWalker.Item(player.Give(MoonstoneStock.Dawn)), GrowthWalker.Item(player.Give(MoonstoneStock.Dawn)));
        Assert.True(dot.IsNewMoonstone(main));

        manager.RequestEquip(MoonstoneSlotDataTable.instance.FindByPageAndSlotIndex(MoonstoneStock.Page, MoonstoneStock.DawnSlot), main);
        walk.Await(() => manager.IsEquippedMoonstone(main), "the moonstone in its slot");
        player.AssertInStep();

        // Counts both callbacks below: 1 after the completion has been told, 2 after the effect of
        // the refused request.
        var told = 0;
        manager.OnMoonstoneDevelopCompletion.Add(_ => told++);
        manager.RequestDevelopCompletion(main, [material.serial]);
        Assert.True(manager is { IsLockedInDevelopment: true, IsBusyInPlayingDevelopment: true });
        walk.Await(() => told == 1, "the completed moonstone");
        Assert.Equal((15, 15f), (main.exp, MoonstoneManager.GetCompletionInPercentage(main, 0)));
        // The lock ends with the server's reply, but the manager stays busy until the end of the
        // effect is reported. The walk has to report it, as it plays no effect here.
        Assert.True(manager is { IsLockedInDevelopment: false, IsBusyInPlayingDevelopment: true });
        player.AssertInStep();
        manager.ReportPlayingDevelopmentFinish();

        // What waits for the effect of a refused request runs at once.
        manager.RequestDevelopUpgrade(main);
        // The main moonstone has only 15 of 100, so the server refuses the upgrade and there is no
        // effect to wait for.
        manager.SetCallbackAfterPlayingDevelopment("test", () => told++);
        walk.Await(() => told == 2, "the end of the refused request");
        Assert.True(manager is { IsLockedInDevelopment: false, IsBusyInPlayingDevelopment: false });
        walk.Await<UI_BMessageBox>().Close();

        // Dust is new when it comes, not when some of it goes.
        player.Give(MoonstoneStock.Dust, 5);
        Assert.True(dot.HasAnyNewMoonstoneMaterialItem);
        // Clears the mark so that the enchantment, which uses some of the dust, would be caught if
        // it set the mark again.
        dot.ClearAllNewMoonstoneMaterialItemMarks();
        var better = GrowthWalker.Item(player.Give(MoonstoneStock.Dawn + 1));
        manager.RequestDevelopBonusEnchant(better);
        walk.Await(() => better.level == 1, "the enchanted moonstone");
        Assert.False(dot.HasAnyNewMoonstoneMaterialItem);

        // A common moonstone of the highest grade is worth a question, too.
        Assert.False(MoonstoneManager.ShouldConfirmToSell(better));
        Assert.True(MoonstoneManager.ShouldConfirmToSell(GrowthWalker.Item(player.Give(MoonstoneStock.Dawn + 3))));
    }

    private static MoonstoneCompletionAddData Range(int from, int gain) => new() { Completion = from, AddCompletion = gain };

    /// <summary>
    /// Finds the character by name, so a test must have called Play before any helper that uses
    /// this.
    /// </summary>
    private static Character Me(global::Server.World world) => world.Accounts.FindCharacter("Player1")!;

    /// <summary>
    /// Creates the item directly on the server, without a reward, and returns its serial for later
    /// requests.
    /// </summary>
    private int Put(int item) => server.Run(world => world.Get<Inventory>().Create(Me(world), world.Tables.Find<ItemRawData>(item)!).itemSerial);

    private InvenItem Record(int serial) => server.Run(world => Me(world).State<Bag>()[serial]);

    /// <summary>
    /// The given function returns a changed record, and Update stores it in place of the old one.
    /// This sets up states that would take many requests to reach.
    /// </summary>
    private void Change(int serial, Func<InvenItem, InvenItem> change) => server.Run(world => Me(world).State<Bag>().Update(change(Me(world).State<Bag>()[serial])));

    private float Power() => server.Run(world => world.Get<Stats>().Of(Me(world))).statArr.Sum();

    /// <summary>
    /// Returns the result with the serial taken out of the slot, or 0 if there was none. Passing
    /// serial 0 empties the slot.
    /// </summary>
    private static (E_RESULT, int) Equip(ThinClient player, int serial, short slot = MoonstoneStock.DawnSlot)
    {
        var reply = player.Ask<SC_MoonstoneEquip>(new CS_MoonstoneEquip { equipSlot = new MoonstoneSlot { page = MoonstoneStock.Page, slotIndex = slot, itemSerial = serial } });
        return (reply.result, reply.unequipItemNo);
    }

    private static SC_MoonstoneGrowCompletion Complete(ThinClient player, int moonstone, params int[] materials) =>
        player.Ask<SC_MoonstoneGrowCompletion>(new CS_MoonstoneGrowCompletion { mainItemNo = moonstone, materialItemNoList = materials });

    private static SC_MoonstoneGrowUpgrade Upgrade(ThinClient player, int moonstone) => player.Ask<SC_MoonstoneGrowUpgrade>(new CS_MoonstoneGrowUpgrade { targetItem = moonstone });

    private static SC_MoonstoneBonusEnchant Enchant(ThinClient player, int moonstone) => player.Ask<SC_MoonstoneBonusEnchant>(new CS_MoonstoneBonusEnchant { targetItemNo = moonstone });
}
