/*
 * Carries out four client requests on a moonstone: completion, upgrade, enchantment and reset.
 * Each handler finds the stone with FindMoonstone, checks the rules and tables, pays through
 * World.TryPay, then writes the new record with Change and replies. Payment is the last step that
 * can refuse, so a refused request leaves the stone as it was. Two cheats change the worn stones
 * through the same Change, without paying, and a listener turns newly got moonstones into Acted
 * events.
 */
using static CONTENTS_ACTION;
using static E_RESULT;

namespace Server;

/// <summary>The three ways to develop a moonstone, and the reset of its enchantment. It keeps its serial, and so its slot.</summary>
internal sealed class MoonstoneGrowth : GrowthFeature
{
    private Moonstones Moonstones => World.Get<Moonstones>();
    /// <summary>
    /// Built on first use and then kept, as is Enchants; HighestLevel asks the config each time.
    /// </summary>
    private MoonstoneGrowCostDataTable Upgrades => field ??= MoonstoneGrowCostDataTable.Of(Tables.Rows<MoonstoneGrowCostData>());
    private MoonstoneBonusEnchantDataTable Enchants => field ??= MoonstoneBonusEnchantDataTable.Of(Tables.Rows<MoonstoneBonusEnchantData>());
    private int HighestLevel => Tables.Config(Keys.Moonstone.MaxBonusEnchant).IntValue;

    protected override void Register()
    {
        On<CS_MoonstoneGrowCompletion, SC_MoonstoneGrowCompletion>(Complete);
        On<CS_MoonstoneGrowUpgrade, SC_MoonstoneGrowUpgrade>(Upgrade);
        On<CS_MoonstoneBonusEnchant, SC_MoonstoneBonusEnchant>(Enchant);
        On<CS_MoonstoneBonusEnchantReset, SC_MoonstoneBonusEnchantReset>(Reset);
        Cheat(E_CHEAT_TYPE.ALL_EQUIP_MOONSTONE_COMPLETION_MAX, (player, _) => ChangeWorn(player, item => Complete(player, item)));
        Cheat(E_CHEAT_TYPE.ALL_EQUIP_MOONSTONE_BONUS_ENCHANT_MAX, (player, _) => ChangeWorn(player, Enchant));
        // Upgrade raises such a Deed itself when it hits, so the stone of the next grade counts as
        // an arrival too.
        When<Deed>(CountArrival);
    }

    /// <summary>What lies beyond the highest completion is lost.</summary>
    private E_RESULT Complete(Player player, CS_MoonstoneGrowCompletion request)
    {
        if (FindMoonstone(player, request.mainItemNo, out var refusal) is not { } main)
            return refusal;
        var rules = Moonstones.Development;
        // The number of materials is bounded before any of them is looked up.
        if (request.materialItemNoList.Length > MoonstoneRules.MostMaterials || !rules.CanComplete(main))
            return FAILED_WRONG_INPUT1;
        if (!TryFindMaterials(player, main, request.materialItemNoList, Feeds, out var materials, out refusal))
            return refusal;

        var (coin, completion) = (0L, 0L);
        foreach (var material in materials)
        {
            // The result can go unread: Feeds puts the same question to a material before it is
            // accepted.
            rules.TryValue(material, main, out var cost, out var gain);
            (coin, completion) = (coin + cost, completion + gain);
        }
        if (!World.TryPay(player.Character, out refusal, Coins(coin)))
            return refusal;

        var consumed = Consume(player, materials);
        // Read after paying and consuming, so that the record written back starts from the bag as
        // it is by then.
        var record = BagOf(player)[main.Serial];
        // With 900 of 1000 and a gain of 300 the stone ends at 1000.
        var moonstone = Change(player, record with { i64Exp = Math.Min(record.i64Exp + completion, rules.CompletionOf(main)!.MaxCompletion) });
        World.Raise(new Acted(player.Character, MOONSTONE_GROW_COMPLETION_COUNT, Subject: main.Index));
        return Reply(player, new SC_MoonstoneGrowCompletion { result = SUCCESSED, targetItem = moonstone, materialItemNoList = consumed });

        bool Feeds(GrowthItem main, GrowthItem material) => material is { Type: E_ITEM_TYPE.MOONSTONE, IsTemporary: false } && rules.TryValue(material, main, out _, out _);
    }

    /// <summary>A full moonstone begins the next grade empty, with its options. A miss costs some of its completion.</summary>
    private E_RESULT Upgrade(Player player, CS_MoonstoneGrowUpgrade request)
    {
        if (FindMoonstone(player, request.targetItem, out var refusal) is not { } item)
            return refusal;
        // Both the step and the item of the next grade must exist before anything is paid; a gap
        // in the tables costs the player nothing.
        if (!Moonstones.Development.CanUpgrade(item) || Upgrades.FindByRarityAndGrade(item.Rarity, (short)item.Grade) is not { } step
            || Tables.Find<ItemRawData>(item.NextGradeIndex) is not { } next)
            return FAILED_WRONG_ITEM_TYPE;
        if (!World.TryPay(player.Character, out refusal, Coins(step.Coin)))
            return refusal;

        // The roll runs from 0 to Certain - 1, so a rate of Certain always hits and a rate of 0
        // never does.
        var (record, isHit) = (BagOf(player)[item.Serial], World.Random.Next(MoonstoneRules.Certain) < step.Rate);
        // A hit swaps the item index within the same record, which keeps level, options and
        // bonuses. A miss stops at zero: 50 less 80 leaves 0.
        var moonstone = Change(
            player, isHit ? record with { dwItemIndex = (uint)next.Index, i64Exp = 0 } : record with { i64Exp = Math.Max(0, record.i64Exp - step.DecCompleteness) });
        // These events name the index from before the upgrade; only the Deed below names the new
        // one.
        World.Raise(new Acted(player.Character, MOONSTONE_GROW_UPGRADE_COUNT, Subject: item.Index));
        World.Raise(new Acted(player.Character, isHit ? MOONSTONE_GROW_UPGRADE_SUCCESS_COUNT : MOONSTONE_GROW_UPGRADE_FAIL_COUNT, Subject: item.Index));
        if (isHit)
            World.Raise(new Deed(player.Character, DeedKind.GotItem, next.Index));
        return Reply(player, new SC_MoonstoneGrowUpgrade { result = SUCCESSED, newItem = moonstone, isUpgradeSuccess = isHit });
    }

    /// <summary>The way back to a level that the moonstone has had before is certain.</summary>
    private E_RESULT Enchant(Player player, CS_MoonstoneBonusEnchant request)
    {
        if (FindMoonstone(player, request.targetItemNo, out var refusal) is not { } item)
            return refusal;
        // The row is that of the level to be reached: a stone of level 3 needs the row of level 4.
        if (!MoonstoneRules.CanEnchant(item, Tables.Config(Keys.Moonstone.BonusEnchantOpenGrade).IntValue, HighestLevel)
            || Enchants.FindByRarityAndEnchantLevel(item.Rarity, (short)(item.Level + 1)) is not { } step)
            return FAILED_WRONG_ITEM_TYPE;

        // The serial of the stack is noted before the payment takes from it, because the reply
        // names that stack and what is left of it.
        var (bag, material) = (BagOf(player), BagOf(player).StackOf(step.MaterialIndex).itemSerial);
        if (!World.TryPay(player.Character, out refusal, Coins(step.Gold), new ItemCost(step.MaterialIndex, step.MaterialCount)))
            return refusal;

        // A stone at level 3 that has been at 5 reaches 4 without a roll.
        var isHit = item.EnchantLevel >= step.EnchantLevel || World.Random.Next(MoonstoneRules.Certain) < step.EnchantRate;
        var moonstone = Change(player, isHit ? Raise(bag[item.Serial]) : Lower(bag[item.Serial], step.EnchantPenalty));
        World.Raise(new Acted(player.Character, MOONSTONE_BONUS_ENCHANT_COUNT, Subject: item.Index));
        World.Raise(new Acted(player.Character, isHit ? MOONSTONE_BONUS_ENCHANT_SUCCESS_COUNT : MOONSTONE_BONUS_ENCHANT_FAIL_COUNT, Subject: item.Index));
        return Reply(player, new SC_MoonstoneBonusEnchant
        {
            result = SUCCESSED,
            targetItem = moonstone,
            consumedItem = material,
            stackAfterConsume = bag[material].wStackCnt,
            isBonusEnchantSuccess = isHit,
        });
    }

    /// <summary>
    /// Takes all levels at once for cash. Lower leaves magicEnchantLv alone, so the highest level
    /// reached outlasts the reset.
    /// </summary>
    private E_RESULT Reset(Player player, CS_MoonstoneBonusEnchantReset request)
    {
        if (FindMoonstone(player, request.targetItem, out var refusal) is not { } item)
            return refusal;
        if (item.Level == 0)
            return FAILED_WRONG_INPUT1;
        var price = new Money(E_PRICE_TYPE.CASH, Tables.Config(Keys.Moonstone.ResetBonusEnchantCost).IntValue);
        if (!World.TryPay(player.Character, out refusal, new AgreedPrice(price, request.useUserCash)))
            return refusal;

        var moonstone = Change(player, Lower(BagOf(player)[item.Serial], item.Level));
        return Reply(player, new SC_MoonstoneBonusEnchantReset { result = SUCCESSED, targetItem = moonstone });
    }

    /// <summary>A level brings a bonus to one of the options.</summary>
    private InvenItem Raise(InvenItem moonstone)
    {
        var (level, bonuses) = (moonstone.nLv + 1, BonusesOf(moonstone));
        // The draw covers the first places only, so filled options must stand before empty ones:
        // 7, 9, 0 gives place 0 or 1. Without options the level still rises, but no bonus comes.
        if (moonstone.pOptionIndex.Count(static option => option != 0) is > 0 and var options)
            bonuses[World.Random.Next(options)]++;
        // The highest level only grows: going from 3 to 4 after an earlier 5 keeps 5.
        return moonstone with { nLv = level, magicEnchantLv = (byte)Math.Max(moonstone.magicEnchantLv, level), bonusOptions = bonuses };
    }

    /// <summary>Each level takes a bonus with it.</summary>
    private InvenItem Lower(InvenItem moonstone, int levels)
    {
        var bonuses = BonusesOf(moonstone);
        // A penalty of 3 at level 1 takes one level, so the level can't fall below 0.
        var lost = Math.Clamp(levels, 0, moonstone.nLv);
        // There may be fewer bonuses than levels, as a level gained without options brought none.
        // The loop then ends early instead of drawing from an empty array.
        for (var left = lost; left > 0 && bonuses.Any(static count => count > 0); left--)
        {
            // Gathered anew each round, since a place may just have run out. Counts of 2, 0, 1
            // leave places 0 and 2, with equal odds.
            int[] raised = [.. bonuses.Index().Where(static bonus => bonus.Item > 0).Select(static bonus => bonus.Index)];
            bonuses[raised[World.Random.Next(raised.Length)]]--;
        }
        return moonstone with { nLv = moonstone.nLv - lost, bonusOptions = bonuses };
    }

    /// <summary>
    /// Always a new array. A record's "with" copies only the reference, so counting in the old
    /// array would also alter the record it came from. Null becomes all zeros.
    /// </summary>
    private static byte[] BonusesOf(InvenItem moonstone) => [.. moonstone.bonusOptions ?? new byte[ItemDataBlock.Handle.OptionCount]];

    /// <summary>
    /// Every change to a stone here goes through this method. The bag is updated first, so that
    /// MoonstoneChanged, which gets only the serial, can find the new record.
    /// </summary>
    private InvenItem Change(Player player, InvenItem changed)
    {
        BagOf(player).Update(changed);
        Moonstones.MoonstoneChanged(player, changed.itemSerial);
        return changed;
    }

    /// <summary>A moonstone that may develop: the sender's own, which never expires.</summary>
    private GrowthItem? FindMoonstone(Player player, int serial, out E_RESULT refusal)
    {
        var item = Find(player, serial);
        // The first reason that applies wins, and the lock comes before any look at the item. The
        // result is null exactly when refusal isn't SUCCESSED, which lets callers return it as it
        // stands.
        refusal = Moonstones.IsLocked(player.Character) ? FAILED_CANNOT_ENTER_CONTENTS
            : item is null ? FAILED_NOT_EXIST_ITEM
            : item is not { Type: E_ITEM_TYPE.MOONSTONE, IsTemporary: false } ? FAILED_WRONG_ITEM_TYPE
            : SUCCESSED;
        return refusal == SUCCESSED ? item : null;
    }

    private void CountArrival(Deed deed)
    {
        if (deed.Kind != DeedKind.GotItem || Tables.Find<ItemRawData>(deed.Subject) is not { Type: E_ITEM_TYPE.MOONSTONE } row)
            return;

        // The same count goes out three times, and the kind decides what the subject means: item
        // index, grade or rarity.
        World.Raise(new Acted(deed.Character, MOONSTONE_GET, deed.Count, row.Index));
        World.Raise(new Acted(deed.Character, MOONSTONE_GET_GRADE, deed.Count, row.grade));
        World.Raise(new Acted(deed.Character, MOONSTONE_GET_RARITY, deed.Count, row.Rarity));
    }

    /// <summary>
    /// For the cheat: fills the stone to its limit, or sets 0 where CompletionOf knows none. The
    /// serial must be in the player's bag, or this throws.
    /// </summary>
    private InvenItem Complete(Player player, InvenItem moonstone) =>
        moonstone with { i64Exp = Moonstones.Development.CompletionOf(Find(player, moonstone.itemSerial)!.Value)?.MaxCompletion ?? 0 };

    /// <summary>
    /// Climbs level by level instead of setting nLv, because each Raise also draws a bonus. From 3
    /// to 10 that makes seven draws; a stone already at the highest level stays unchanged.
    /// </summary>
    private InvenItem Enchant(InvenItem moonstone)
    {
        while (moonstone.nLv < HighestLevel)
            moonstone = Raise(moonstone);
        return moonstone;
    }

    /// <summary>For cheats.</summary>
    private bool ChangeWorn(Player player, Func<InvenItem, InvenItem> change)
    {
        // The array is filled at once, so all changes are in the bag before the single packet
        // reports them.
        InvenItem[] changed = [.. player.Character.State<WornMoonstones>().Serials.Values.Select(serial => Change(player, change(BagOf(player)[serial])))];
        player.Send(new SC_ItemUpdateSlot { charNo = player.Character.Number, invenItemArrCnt = changed.Length, invenItemArr = changed });
        return true;
    }
}
