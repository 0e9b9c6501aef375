/*
 * Changes the enchant level, attribute or options of items in a player's bag, one handler per
 * request. Each handler follows the same order: find the items, check them against rules and
 * tables, take the payment, and only then roll and write to the bag. A refusal up to the payment
 * therefore leaves the items as they were, while a failed enchanting roll is not refunded. Items
 * are found as GrowthItem for the checks, but written as bag records looked up by serial.
 */
using static E_RESULT;

namespace Server;

/// <summary>Enchanting, and handing on what an item has gained: its enchant level, its attribute or its options.</summary>
internal sealed class Enchanting : GrowthFeature
{
    /// <summary>
    /// The three tables are built from the rows on first use and kept from then on.
    /// </summary>
    private MagicEnchantDataTable Enchants => field ??= new() { List = [.. Tables.Rows<MagicEnchantData>()] };
    private ItemSuccessionDataTable Successions => field ??= new() { List = [.. Tables.Rows<ItemSuccessionData>()] };
    private ItemAttributeOptionLevelDataTable AttributeLevels => field ??= new() { List = [.. Tables.Rows<ItemAttributeOptionLevelData>()] };

    protected override void Register()
    {
        On<CS_ItemMagicEnchant, SC_ItemMagicEnchant>(Enchant);
        On<CS_ItemSuccession, SC_ItemSuccession>(PassOnEnchantment);
        On<CS_ItemAttributeSuccession, SC_ItemAttributeSuccession>(PassOnAttribute);
        On<CS_ItemOptionTransfer, SC_ItemOptionTransfer>(TransferOptions);
        // A level for which the item's kind has no row leaves that item unchanged; 0 has no row of
        // its own to look for and is let through.
        Cheat(E_CHEAT_TYPE.ITEM_MAGIC_ENCHANT, Cheats.WithNumber((player, level) =>
            ChangeWorn(player, (record, item) => level == 0 || Enchants.GetData(item.SubType, (int)level) is not null ? record with { magicEnchantLv = (byte)level } : record)));
    }

    /// <summary>
    /// The record is fetched again by serial, so only the level differs from what the bag holds
    /// now. The level is stored as a byte.
    /// </summary>
    private static void SetEnchantLevel(Player player, int serial, int level) => BagOf(player).Update(BagOf(player)[serial] with { magicEnchantLv = (byte)level });

    private E_RESULT Enchant(Player player, CS_ItemMagicEnchant request)
    {
        if (Find(player, request.itemSerial) is not { } item)
            return FAILED_NOT_EXIST_ITEM;
        // The row is that of the next level, so an item at the highest level has none and is
        // refused here.
        if (!GrowthRules.CanEnchant(item) || Enchants.GetData(item.SubType, item.EnchantLevel + 1) is not { } row)
            return FAILED_WRONG_ITEM_TYPE;

        // A scroll is used only if this step offers one. Without it the scroll's serial and price
        // are both 0.
        var (bag, isProtected) = (BagOf(player), request.useScroll && row.OffersScroll);
        // The serials are noted before the payment changes the stacks; the counts for the reply
        // are read after it.
        var (dust, scrolls) = (bag.StackOf(row.magicdust_index).itemSerial, isProtected ? bag.StackOf(row.required_scroll_index).itemSerial : 0);
        if (!World.TryPay(player.Character, out var refusal,
            Coins(row.gold_cost), new ItemCost(row.magicdust_index, row.magicdust_cost), new ItemCost(row.required_scroll_index, isProtected ? row.required_scroll_cost : 0)))
            return refusal;

        // The roll lies from 0 up to, but not including, 100, so a chance of 100 always succeeds
        // and one of 0 never does.
        var succeeds = World.Random.NextDouble() * 100 < row.Chance(World.Get<EventCalendar>().IsRunning(E_EVENT_TYPE.MAGIC_ENCHANT_RATE_UP));
        // On failure the penalty is taken off, but not below 0: with a penalty of 2, level 5 falls
        // to 3 and level 1 to 0. A scroll keeps the level. The reply says SUCCESSED either way,
        // and the level in it tells how the roll went.
        var level = succeeds ? row.enchant_level : Math.Max(0, item.EnchantLevel - (isProtected ? 0 : row.enchant_penalty));
        SetEnchantLevel(player, item.Serial, level);
        Report(player, CONTENTS_ACTION.ENCHANT_EQUIP_ITEM, item);
        return Reply(player, new SC_ItemMagicEnchant
        {
            result = SUCCESSED,
            itemSerial = item.Serial,
            magicEnchantLv = level,
            magicDustSerial = dust,
            remainDust = bag[dust].wStackCnt,
            scrollSerial = scrolls,
            remainScroll = bag[scrolls].wStackCnt,
        }, item.Serial);
    }

    private E_RESULT PassOnEnchantment(Player player, CS_ItemSuccession request)
    {
        if (Find(player, request.beforeItemSerial) is not { } giver || Find(player, request.afterItemSerial) is not { } heir)
            return FAILED_NOT_EXIST_ITEM;
        // The heir must stand below the giver, and a row must exist for the giver's kind at its
        // present level.
        if (!CanPassOn(giver, heir) || heir.EnchantLevel >= giver.EnchantLevel || Successions.GetData((int)giver.SubType, giver.EnchantLevel) is not { } row)
            return FAILED_WRONG_ITEM_TYPE;
        if (!World.TryPay(player.Character, out var refusal, new Money(row.priceType, row.required_price)))
            return refusal;

        // The upper bound of Next is exclusive, hence the + 1. A giver at 10 with a penalty of 1
        // to 3 leaves the heir at 7, 8 or 9, which replaces the heir's own level.
        var level = Math.Max(0, giver.EnchantLevel - World.Random.Next(row.penalty_min, row.penalty_max + 1));
        // Read after the payment, so that it is what remains.
        var balance = player.Character.Balance(UtilCode.ConvertToCurrencyType(row.priceType));
        SetEnchantLevel(player, giver.Serial, 0);
        SetEnchantLevel(player, heir.Serial, level);
        Reply(player, new SC_ItemSuccession
        {
            result = SUCCESSED,
            beforeItemSerial = giver.Serial,
            afterItemSerial = heir.Serial,
            afterItemMagicEnchantLevel = level,
            requiredPriceType = row.required_price_type,
            requiredPriceRemain = int.CreateSaturating(balance),
        }, giver.Serial, heir.Serial);

        // The reply has 32 bits for a balance that may need more.
        return Reply(player, new SC_UpdateCoinCash());
    }

    private E_RESULT PassOnAttribute(Player player, CS_ItemAttributeSuccession request)
    {
        if (Find(player, request.beforeItemSerial) is not { } giver || Find(player, request.afterItemSerial) is not { } heir)
            return FAILED_NOT_EXIST_ITEM;

        var (given, own) = (Tables.Find<AttributeOptionData>(giver.AttributeIndex), Tables.Find<AttributeOptionData>(heir.AttributeIndex));
        // Without an attribute on the giver the comparison is with null and matches no row. A row
        // found here thus also proves that the giver's attribute exists, which the steps after the
        // payment rely on.
        var row = Tables.Rows<ItemAttributeSuccessionData>().FirstOrDefault(row => row.SlotIndex == (int)giver.SubType && row.AttributeLevel == given?.AttributeLevel);
        if (row is null || !CanPassOn(giver, heir) || !GrowthRules.CanInheritAttribute(given, own, heir, AttributeLevels))
            return FAILED_WRONG_ITEM_TYPE;

        var material = BagOf(player).StackOf(row.RequiredItemIndex).itemSerial;
        if (!World.TryPay(player.Character, out var refusal,
            new AgreedPrice(new(row.PriceType, row.RequiredPrice), request.reqUseUserCash), new ItemCost(row.RequiredItemIndex, row.RequiredItemAmount)))
            return refusal;

        // The giver falls back to level 1 of its own group instead of losing the attribute.
        var emptied = SetAttributeLevel(player, giver.Serial, given!.AttributeOptionGroupID, 1);
        // Only the level passes over; the heir keeps its own group. From level 5 with a penalty of
        // 1 to 2 it gets 3 or 4, and never less than 1.
        var raised = SetAttributeLevel(player, heir.Serial, own!.AttributeOptionGroupID, Math.Max(1, given.AttributeLevel - World.Random.Next(row.PenaltyMin, row.PenaltyMax + 1)));
        return Reply(player, new SC_ItemAttributeSuccession
        {
            result = SUCCESSED,
            beforeItemSerial = giver.Serial,
            beforeItemAttributeOptionIndex = emptied.attributeOptionIndex,
            beforeItemAttributeExp = emptied.attributeExp,
            afterItemSerial = heir.Serial,
            afterItemAttributeOptionIndex = raised.attributeOptionIndex,
            afterItemAttributeExp = raised.attributeExp,
            itemMaterial = new() { itemSerial = material, stackCount = (ushort)row.RequiredItemAmount, remainStackCount = BagOf(player)[material].wStackCnt },
        }, giver.Serial, heir.Serial);
    }

    private static bool CanPassOn(GrowthItem giver, GrowthItem heir) => GrowthRules.TakesPartInSuccession(giver) && GrowthRules.CanSucceed(giver, heir);

    /// <summary>
    /// Sets the experience to what the level before has accumulated, so that the item stands at the
    /// very start of its level: level 4 takes the figure of level 3. Where no earlier level is
    /// found it is 0. The group must have a row for the level, or First throws.
    /// </summary>
    private InvenItem SetAttributeLevel(Player player, int serial, int group, int level) => BagOf(player).Update(BagOf(player)[serial] with
    {
        attributeOptionIndex = (uint)Tables.Rows<AttributeOptionData>().First(row => row.AttributeOptionGroupID == group && row.AttributeLevel == level).OptionIndex,
        attributeExp = AttributeLevels.GetLevelData(group, level - 1)?.AccumAttributeExp ?? 0,
    });

    private E_RESULT TransferOptions(Player player, CS_ItemOptionTransfer request)
    {
        if (Find(player, request.itemSerialMain) is not { } target)
            return FAILED_NOT_EXIST_ITEM;
        if (!GrowthRules.TakesPartInTransfer(target))
            return FAILED_WRONG_ITEM_TYPE;
        // The material is checked before the price is taken, and whichever of the two fails
        // supplies the refusal.
        if (!TryFindMaterials(player, target, [request.itemSerialMaterial], GivesOptions, out _, out var refusal)
            || !World.TryPay(player.Character, out refusal, new AgreedPrice(new(E_PRICE_TYPE.CASH, Tables.Config(ItemGrowInfo_OptionTransfer.PriceKey).IntValue), request.reqUseUserCash)))
            return refusal;

        // The source is held from before both updates, so its options are still at hand for the
        // target. They replace those of the target as a whole. The material stays in the bag with
        // an array of zeros of the same length; it is a new array because the target's record
        // refers to the old one.
        var (bag, source) = (BagOf(player), BagOf(player)[request.itemSerialMaterial]);
        return Reply(player, new SC_ItemOptionTransfer
        {
            eResult = SUCCESSED,
            itemSerialMain = target.Serial,
            itemSerialMaterial = source.itemSerial,
            itemMain = bag.Update(bag[target.Serial] with { pOptionIndex = source.pOptionIndex }),
            itemMaterial = bag.Update(source with { pOptionIndex = new uint[source.pOptionIndex.Length] }),
        }, target.Serial);

        // The material must have random options to give and be of the same kind as the target.
        static bool GivesOptions(GrowthItem target, GrowthItem source) => GrowthRules.TakesPartInTransfer(source) && source.HasRandomOption && source.SubType == target.SubType;
    }
}
