/*
 * Checks the rune rules on the server by sending the client's own packets and comparing the
 * replies with the state of the world. A test starts a character with Play, finds the serials of
 * its runes in the bag, sends requests through Ask, and reads bag, wallet or stats back through
 * server.Run. RuneStock supplies the item numbers and the starting character, and the tests count
 * on its exact amounts of gold, cash and stones. Two tests build a relic or a data table by hand
 * and need no player.
 */
using Server;
using Tests.Server;
using static E_ITEM_SUB_TYPE;
using static E_RESULT;
using static RuneSlotType;
using static Tests.RuneStock;
using Slot = Equipment_Rune.Slot;

namespace Tests;

internal static class RuneStock
{
    /// <summary>
    /// The last digit rises with the grade: an upgrade turns Fang, 6301001, into 6301002, and tests
    /// write Fang + 1 for it. Stone and SealedStone are counted by stack, and FirstRelic is the
    /// number of a relic, not of an item.
    /// </summary>
    public const int Fang = 6301001, Sword = 6303001, Eye = 6304001, Hide = 6307001, Stone = 630001, SealedStone = 520007, FirstRelic = 1;

    /// <summary>
    /// Built anew on each read, so a test may change its copy with a with-expression. There are two
    /// Fangs so that one can take the place of the other, and 50 stones, of which one upgrade uses
    /// 5.
    /// </summary>
    public static GivenCharacter Bearer => new()
    {
        Level = 10,
        Gold = 10_000,
        Cash = 100,
        Rewards = [.. new[] { Fang, Fang, Sword, Eye, Hide }.Select(rune => Reward.Of(E_REWARD_TYPE.ITEM, 1, rune)), Reward.Of(E_REWARD_TYPE.ITEM, 50, Stone)],
    };
}

public sealed class RuneTests : ServerTest
{
    /// <summary>
    /// At level 25 the slots with limits 1, 1, 10 and 20 are open, so an attack rune fits Slot_1 by
    /// its type and Slot_4 because that is shared. At level 50 Slot_6 and Slot_7 join in, which
    /// shows that a limit equal to the level is already met. A rune of kind NONE fits all four open
    /// slots.
    /// </summary>
    [Theory]
    [InlineData(RUNE_OF_ATTACK, 25, new[] { Slot.Slot_1, Slot.Slot_4 })]
    [InlineData(RUNE_OF_DEFENCE, 25, new[] { Slot.Slot_3, Slot.Slot_4 })]
    [InlineData(E_ITEM_SUB_TYPE.NONE, 25, new[] { Slot.Slot_1, Slot.Slot_2, Slot.Slot_3, Slot.Slot_4 })]
    [InlineData(RUNE_OF_ATTACK, 50, new[] { Slot.Slot_1, Slot.Slot_4, Slot.Slot_6, Slot.Slot_7 })]
    public void A_rune_fits_the_open_slots_of_its_kind(E_ITEM_SUB_TYPE rune, int level, Slot[] slots)
    {
        var relic = new RuneRelic
        {
            SlotType01 = ATTACK,
            SlotType02 = BUFF,
            SlotType03 = DEFENCE,
            SlotType04 = SHARED,
            SlotType05 = RuneSlotType.NONE,
            SlotType06 = ATTACK,
            SlotType07 = SHARED,
            LimitLevelSlot01 = 1,
            LimitLevelSlot02 = 1,
            LimitLevelSlot03 = 10,
            LimitLevelSlot04 = 20,
            LimitLevelSlot05 = 30,
            LimitLevelSlot06 = 40,
            LimitLevelSlot07 = 50,
        };
        Assert.Equal(slots, relic.GetEquipableSlots(rune, level));
    }

    [Fact]
    public void A_set_is_complete_once_when_enough_of_its_runes_are_on_a_page()
    {
        // Set 5 appears three times and is still returned once, set 7 appears once and misses its
        // count of 2, and 9 is not in the table. A rune is full one level above the highest row of
        // its grade, so 9 is not full and 10 is. The higher row stands first, so taking the last
        // row as the limit would wrongly call level 9 full.
        var table = RuneDataTable.Of([new() { Index = 5, SetCount = 2 }, new() { Index = 7, SetCount = 2 }], [], [], [new() { Grade = 3, Level = 9 }, new() { Grade = 3, Level = 1 }], []);
        Assert.Equal([5], table.GetRuneSets([5, 0, 7, 5, 5, 9, 9]).Select(set => set.Index));
        Assert.Equal([false, true], new[] { 9, 10 }.Select(level => table.IsFull(3, level)));
    }

    [Fact]
    public void Runes_raise_the_stats_and_are_destroyed_or_paid_for_when_others_take_their_place()
    {
        var player = Play(Bearer);
        var (first, second, sword) = (SerialOf(Fang), SerialOf(Fang, 1), SerialOf(Sword));
        // Measured before anything is worn, so that the last line can demand exactly this value
        // again.
        var attack = Attack();

        Assert.Equal((SUCCESSED, 0, false), Equip(player, first, Slot.Slot_1));
        Assert.True(Attack() > attack);
        // A plain equip onto an occupied slot destroys the rune there: the reply names the serial
        // of the old rune and sets the flag.
        Assert.Equal((SUCCESSED, first, true), Equip(player, second, Slot.Slot_1));
        // This request names the rune to take out as well as the new one. The old rune then
        // survives, for 50 gold.
        var swapped = player.Ask<SC_RuneEquip>(new CS_RuneEquipChange
        {
            charNo = Player1.Number,
            unequipSlot = At(Slot.Slot_1, second),
            equipSlot = At(Slot.Slot_1, sword),
        });
        Assert.Equal((SUCCESSED, second, false, 10_000 - 50), (swapped.result, swapped.deletedItemSerial, swapped.isRuneDeleted, swapped.remainedCoin));
        // The destroyed Fang has no stack left, the one that was paid for is back with a stack of
        // 1, and the sword is worn in exactly one place.
        Assert.Equal(
            (0, 1, 1), AfterKill(world => (BagOf(world)[first].wStackCnt, BagOf(world)[second].wStackCnt, world.Accounts.FindCharacter("Player1")!.State<WornRunes>().Serials.Count(serial => serial == sword))));

        // Taking a rune off costs another 50 gold, 100 in all. The three kinds of cash still add
        // up to the starting 100, so the price came from gold alone.
        var removed = player.Ask<SC_RuneUnequip>(new CS_RuneUnequip { charNo = Player1.Number, from = At(Slot.Slot_1, sword) });
        Assert.Equal((SUCCESSED, 10_000 - 100, 100), (removed.result, removed.remainCoin, removed.remainUserCash + removed.remainUserCashBonus + removed.remainCharCash));
        Assert.Equal(attack, Attack());
    }

    /// <summary>
    /// A refusal reports serial 0 and no destroyed rune. Negative items are sent as the serial
    /// itself instead of being looked up, because SerialOf would throw for an item that is not in
    /// the bag.
    /// </summary>
    [Theory]
    [InlineData(Fang, FirstRelic, Slot.Slot_2, FAILED_WRONG_ITEM_TYPE)]
    [InlineData(Fang, FirstRelic, Slot.Slot_7, FAILED_WRONG_ITEM_TYPE)]
    [InlineData(Fang, FirstRelic, (Slot)8, FAILED_WRONG_ITEM_TYPE)]
    [InlineData(Fang, 2, Slot.Slot_2, FAILED_CHARACTER_LEVEL_LIMIT)]
    [InlineData(Fang, 0, Slot.Slot_1, FAILED_WRONG_INPUT1)]
    [InlineData(Stone, FirstRelic, Slot.Slot_1, FAILED_WRONG_ITEM_TYPE)]
    [InlineData(-1, FirstRelic, Slot.Slot_1, FAILED_NOT_EXIST_ITEM)]
    public void A_rune_goes_only_where_it_fits(int item, int relic, Slot slot, E_RESULT refusal) =>
        Assert.Equal((refusal, 0, false), Equip(Play(Bearer), item < 0 ? item : SerialOf(item), slot, relic));

    [Fact]
    public void A_worn_or_locked_rune_is_neither_material_nor_goods()
    {
        var player = Play(Bearer);
        var (worn, locked, main) = (SerialOf(Fang), SerialOf(Eye), SerialOf(Hide));
        Equip(player, worn, Slot.Slot_1);
        player.Ask<SC_ItemLock>(new CS_ItemLock { itemSerial = locked, isLock = true });

        // A worn rune is refused as the wrong type and a locked one as locked, so the two reasons
        // must stay distinct.
        Assert.Equal(FAILED_WRONG_ITEM_TYPE, Reinforce(player, main, worn).result);
        Assert.Equal(FAILED_ITEM_IS_LOCK, Reinforce(player, main, locked).result);
        Assert.Equal(FAILED_WRONG_ITEM_TYPE, player.Ask<SC_ItemSell>(new CS_ItemSell { itemSerial = worn }).eResult);
        // Neither the refused attempts nor the refused sale moved any gold.
        Assert.Equal(10_000, Player1.Balance(CurrencyType.Gold));
    }

    [Fact]
    public void A_full_rune_rises_in_its_slot_by_stones_or_by_others_of_its_kind()
    {
        // With the one from Bearer this makes 31 Hides: the first is main, the other 30 are spare.
        var player = Play(Bearer with { Rewards = [.. Bearer.Rewards, Reward.Of(E_REWARD_TYPE.ITEM, 30, Hide)] });
        var (worn, main) = (SerialOf(Fang), SerialOf(Hide));
        Equip(player, worn, Slot.Slot_1);
        Assert.Equal(FAILED_WRONG_ITEM_TYPE, player.Ask<SC_RuneUpgrade>(new CS_RuneUpgrade { charNo = Player1.Number, itemSerial = worn }).result);

        // Position 0 among the Hides is main, so the spares begin at 1. The number never changes:
        // SerialOf looks up position 1 anew for each attempt, which relies on main staying the
        // first Hide in the bag.
        var fodder = 1;
        foreach (var rune in new[] { worn, main })
        {
            // An attempt may fail by chance, so the loop runs until level 4 is reached. Both runes
            // together need six successes, and three spares must be left for composing; SerialOf
            // throws if they run out.
            while (server.Run(world => BagOf(world)[rune].nLv) <= 3)
            {
                // The tuple is evaluated from left to right, so level is the one before the
                // attempt.
                var (level, attempt) = (server.Run(world => BagOf(world)[rune].nLv), Reinforce(player, rune, SerialOf(Hide, fodder)));
                Assert.Equal(attempt.result == SUCCESSED ? level + 1 : level, attempt.runeItem.nLv);
                Assert.Contains(attempt.result, new[] { SUCCESSED, FAILED_RUNE_REINFORCE_HIT_FAIL });
            }
        }
        // Level 4 is full for this rune, and a further attempt is refused.
        Assert.Equal(FAILED_WRONG_INPUT1, Reinforce(player, worn, SerialOf(Hide, fodder)).result);

        var options = server.Run(world => BagOf(world)[worn].pOptionIndex);
        var upgrade = player.Ask<SC_RuneUpgrade>(new CS_RuneUpgrade { charNo = Player1.Number, itemSerial = worn });
        // The upgraded rune starts again at level 1, and 5 of the 50 stones are gone.
        Assert.Equal((SUCCESSED, (uint)Fang + 1, 1, 45), (upgrade.result, upgrade.runeItem.dwItemIndex, upgrade.runeItem.nLv, upgrade.consumedItemRemains));
        // The first option is carried over and the second place is now filled.
        Assert.Equal((options[0], true), (upgrade.runeItem.pOptionIndex[0], upgrade.runeItem.pOptionIndex[1] != 0));
        // The slot must hold the serial from the reply, so that an upgrade never leaves the slot
        // pointing at a rune that is gone.
        Assert.Equal(upgrade.runeItem.itemSerial, Player1.State<WornRunes>().Serials[Equipment_Rune.ToArrayIndex(Equipment_Rune.RelicPage.Page_1, Slot.Slot_1)]);

        int[] materials = [.. Enumerable.Range(fodder, 3).Select(position => SerialOf(Hide, position))];
        var composed = player.Ask<SC_RuneCompose>(new CS_RuneCompose { charNo = Player1.Number, itemSerial = main, numOfMaterials = 3, materialSerials = materials });
        // Only the last digit is checked, 1 having become 2, because the kind of the composed rune
        // is left open. Main is used up together with its three materials.
        Assert.Equal((SUCCESSED, 2), (composed.result, (int)composed.runeItem.dwItemIndex % 10));
        Assert.All(materials.Append(main), serial => Assert.Equal(0, server.Run(world => BagOf(world)[serial].itemSerial)));
    }

    [Fact]
    public void A_reset_takes_no_more_of_the_accounts_cash_than_agreed()
    {
        var player = Play(Bearer);
        var rune = server.Run(world => BagOf(world).Update(BagOf(world)[SerialIn(world, Fang)] with { nLv = 3, bonusOptions = [2, 0, 0, 0, 0, 0] }).itemSerial);
        var price = server.Run(world => world.Tables.Config(CommonConfigData.Keys.RuneReinforceInitialization).IntValue);
        // With the character's own cash gone, the price can come only from the 100 of the account.
        server.Run(world => Wallet.Of(world.Accounts.FindCharacter("Player1")!, CurrencyType.CharacterCash).Balances.Clear());
        server.Run(world => Wallet.Of(world.Accounts.FindCharacter("Player1")!, CurrencyType.UserCashPaid).Balances[CurrencyType.UserCashPaid] = 100);

        // The later success shows that 100 covers the price, so here it is the agreed limit, one
        // too low, that refuses.
        Assert.Equal(FAILED_NOT_ENOUGH_CASH, player.Ask<SC_RuneReinforceInit>(new CS_RuneReinforceInit { itemSerial = rune, reqUseUserCash = price - 1 }).result);
        var reset = player.Ask<SC_RuneReinforceInit>(new CS_RuneReinforceInit { itemSerial = rune, reqUseUserCash = price });
        Assert.Equal((SUCCESSED, 1, 0, 100 - price), (reset.result, reset.runeItem.nLv, reset.runeItem.bonusOptions.Sum(bonus => bonus), reset.remainUserCash));
    }

    [Fact]
    public void An_offer_stays_until_it_expires_or_is_renewed_for_cash()
    {
        var player = Play(Bearer);
        server.Run(world => world.Grant(world.Accounts.FindCharacter("Player1")!, E_REWARD_WHY.NONE, Reward.Of(E_REWARD_TYPE.HONOR, 200), Reward.Of(E_REWARD_TYPE.CHAR_CASH, 1000)));
        // Unpaid requests return the standing offer with its six different runes and do not create
        // another.
        var (first, again) = (Renew(player), Renew(player));
        Assert.Equal((first.invenIndex, 6), (again.invenIndex, again.shopProductArr.DistinctBy(product => product.itemIndex).Count()));

        // The parts run in order: the purchase takes 150 of the 200 honour, then the same product
        // can't be bought twice.
        Assert.Equal((SUCCESSED, 50, FAILED_NOT_EXIST), (Buy(first).result, Player1.Balance(CurrencyType.HonorPoint), Buy(first).result));
        Assert.True(Renew(player).shopProductArr[0].isPurchased);
        Assert.Equal(FAILED_NOT_ENOUGH_HONOR, player.Ask<SC_RuneShopBuyProduct>(new CS_RuneShopBuyProduct { invenIndex = first.invenIndex, productIndex = 2 }).result);

        // The price climbs from 10 to 20. A request must name the number that the renewal will
        // have, so count + 1 is refused before count is accepted. Select is lazy, so the packets
        // go out while Assert.Equal reads the sequence.
        Assert.Equal([10, 20], new[] { 1u, 2u }.Select(count =>
        {
            var price = player.Ask<SC_RuneShopRenewPriceCheck>(new CS_RuneShopRenewPriceCheck()).price;
            Assert.Equal(FAILED_WRONG_INPUT1, Renew(player, count + 1).result);
            Assert.Equal(count, Renew(player, count).paidRenewCount);
            return price;
        }));
        Assert.Equal(FAILED_NOT_EXIST, player.Ask<SC_RuneShopBuyProduct>(new CS_RuneShopBuyProduct { invenIndex = first.invenIndex, productIndex = 2 }).result);

        // After six hours an unpaid request brings a new offer and the paid count starts over. The
        // index is 3 higher: two paid renewals and this one.
        server.Advance(TimeSpan.FromHours(6));
        var next = Renew(player);
        Assert.Equal((0u, first.invenIndex + 3), (next.paidRenewCount, next.invenIndex));

        SC_RuneShopBuyProduct Buy(SC_RuneShopRenew offer) =>
            player.Ask<SC_RuneShopBuyProduct>(new CS_RuneShopBuyProduct { invenIndex = offer.invenIndex, productIndex = offer.shopProductArr[0].productIndex });
    }

    /// <summary>
    /// Without a number this asks for the current offer; from 1 upwards it pays for that renewal.
    /// </summary>
    private static SC_RuneShopRenew Renew(ThinClient player, uint paid = 0) => player.Ask<SC_RuneShopRenew>(new CS_RuneShopRenew { isPaid = paid > 0, reqPaidRenewCount = paid });

    private static RuneSlot At(Slot slot, int serial) => new() { relic = FirstRelic, posInRelic = (short)slot, itemSerial = serial };

    private Character Player1 => server.Run(world => world.Accounts.FindCharacter("Player1")!);

    private static Bag BagOf(global::Server.World world) => world.Accounts.FindCharacter("Player1")!.State<Bag>();

    /// <summary>
    /// Position counts from 0 among the runes of this item only, in the order of the bag.
    /// </summary>
    private static int SerialIn(global::Server.World world, int item, int position = 0) => BagOf(world).Items.Where(held => held.dwItemIndex == item).ElementAt(position).itemSerial;

    private int SerialOf(int item, int position = 0) => server.Run(world => SerialIn(world, item, position));

    private float Attack() => server.Run(world => world.Get<Stats>().Of(world.Accounts.FindCharacter("Player1")!)).statArr[0];

    /// <summary>
    /// Returns the three parts of the reply as one tuple, so that a test can compare result,
    /// removed serial and destruction at once.
    /// </summary>
    private (E_RESULT, int, bool) Equip(ThinClient player, int rune, Slot slot, int relic = FirstRelic)
    {
        var reply = player.Ask<SC_RuneEquip>(new CS_RuneEquip { charNo = Player1.Number, itemSerial = rune, relic = relic, posInRelic = (int)slot });
        return (reply.result, reply.deletedItemSerial, reply.isRuneDeleted);
    }

    private SC_RuneReinforce Reinforce(ThinClient player, int rune, int material) =>
        player.Ask<SC_RuneReinforce>(new CS_RuneReinforce { charNo = Player1.Number, itemSerial = rune, numOfMaterials = 1, materialSerials = [material] });
}
