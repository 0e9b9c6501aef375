/*
 * Grows items by feeding them materials, for their level, their wings or their over-level, and
 * sets levels outright for a cheat and for gear that GrowWorn dresses up. A request runs in a
 * fixed order: find the item, check it and its materials, pay, store the changed record, report,
 * then take the materials out while the reply is built. A refusal comes before the payment
 * succeeds, so it leaves the items as they were. GrowWorn and the cheat skip materials and cost,
 * and both go through AtLevel.
 */
using BNLib;
using static E_RESULT;

namespace Server;

/// <summary>The levels of items: feeding them, and raising the highest one.</summary>
internal sealed class ItemLevels : GrowthFeature
{
    /// <summary>
    /// GrowWorn gives one enchantment for this many levels, rounded down: level 24 gives 4.
    /// </summary>
    private const int LevelsPerEnchantment = 5;

    protected override void Register()
    {
        On<CS_ItemGrowLv, SC_ItemGrowLv>((player, request) => LevelUp(player, request.itemSerialMain, request.itemSerialMaterialArr, static (main, used) => new SC_ItemGrowLv
        {
            eResult = SUCCESSED,
            itemSerialMain = main.itemSerial,
            lv = main.nLv,
            exp = main.i64Exp,
            itemMaterialCount = (byte)used.Length,
            itemSerialMaterialArr = used,
        }));
        // Wings take the same path as other items, but their reply also lists the level options. A
        // record without any gets an array of zeros of the full length.
        On<CS_ItemWingGrowLv, SC_ItemWingGrowLv>((player, request) => LevelUp(player, request.itemSerialMain, request.itemSerialMaterialArr, static (main, used) => new SC_ItemWingGrowLv
        {
            eResult = SUCCESSED,
            itemSerialMain = main.itemSerial,
            lv = main.nLv,
            exp = main.i64Exp,
            itemMaterialCount = (byte)used.Length,
            itemSerialMaterialArr = used,
            itemLvOptionArr = main.lvOptionIndex ?? new uint[InvenItem.LevelOptionCount],
        }));
        On<CS_ItemGrowOverLv, SC_ItemGrowOverLv>(OverLevel);
        Cheat(E_CHEAT_TYPE.ALL_EQUIP_ITEM_GROW, Cheats.WithNumber((player, level) => ChangeWorn(player, (record, item) => AtLevel(record, item, level))));
    }

    /// <summary>Feeds and enchants the gear that a character wears as players of that level do, each piece a little differently. Nobody is told.</summary>
    public void GrowWorn(Character character, int level)
    {
        var bag = character.State<Bag>();
        foreach (var serial in character.State<Outfit>().Worn().Gear.snArr.Where(static serial => serial != InvenItemClient.Invalid_Serial))
        {
            var item = new GrowthItem(bag[serial], Inventory.RowOf(character, serial)!);
            // Next excludes its upper bound, so the factor is 80 to 120. At character level 30
            // this asks for 900 * 80 / 3000 = 24 up to 900 * 120 / 3000 = 36, and AtLevel then
            // cuts it to what the item allows.
            var grown = AtLevel(bag[serial], item, level * level * World.Random.Next(80, 121) / 3000);
            // AtLevel only returns a changed record, so this is the one write to the bag. The
            // enchantment follows the level after the cut, not the one asked for.
            bag.Update(grown with { magicEnchantLv = (byte)(GrowthRules.CanEnchant(item) ? grown.nLv / LevelsPerEnchantment : 0) });
        }
    }

    /// <param name="replyWith">Gets the grown item and the serials of what it was fed.</param>
    private E_RESULT LevelUp<T>(Player player, int serial, int[] fed, Func<InvenItem, int[], T> replyWith) where T : Packet
    {
        if (Find(player, serial) is not { } main)
            return FAILED_NOT_EXIST_ITEM;
        // Pet equipment is let in by its type, beside what HasLevels accepts. An item that expires
        // or is at its highest level is refused before its materials are looked at.
        if (!(GrowthRules.HasLevels(main) || main.Type == E_ITEM_TYPE.PET_EQUIP) || main.Expires || main.Level >= main.MaxLevel)
            return FAILED_WRONG_ITEM_TYPE;
        if (!TryFindMaterials(player, main, fed, Feeds, out var materials, out var refusal))
            return refusal;

        // Kept as a list because both the coins and the experience are summed from it. The checked
        // cast throws on a sum beyond int, before anything is paid, instead of wrapping to a wrong
        // price.
        var values = materials.Select(material => Rules.ValueOf(main, material)).ToList();
        var price = World.Get<EventCalendar>().Price(GrowthRules.DiscountOf(ItemGrowTypes.ItemLevelup, main), checked((int)values.Sum(value => value.Coin)));
        if (!World.TryPay(player.Character, out refusal, Coins(price)))
            return refusal;

        var (level, exp) = Rules.AfterGaining(main, values.Sum(value => value.Exp));
        // The new level is set before OpenOptions gets the record, so that it works from the level
        // reached and not the old one.
        var grown = BagOf(player).Update(Inventory.OpenOptions(BagOf(player)[main.Serial] with { nLv = level, i64Exp = exp }));
        Report(player, CONTENTS_ACTION.LEVELUP_EQUIP_ITEM, main);
        // Consume runs as an argument, so the materials have left the bag before the reply is
        // built and sent.
        return Reply(player, replyWith(grown, Consume(player, materials)), main.Serial);
    }

    /// <summary>
    /// A material must come from the same bag as the item and be worth some experience to it, so
    /// nothing is used up for no gain.
    /// </summary>
    private bool Feeds(GrowthItem main, GrowthItem material) =>
        GrowthRules.FeedsLevel(main, material) && InventoryOfCharacter.BagOf(material.Type) == InventoryOfCharacter.BagOf(main.Type) && Rules.ValueOf(main, material).Exp > 0;

    private E_RESULT OverLevel(Player player, CS_ItemGrowOverLv request)
    {
        if (Find(player, request.itemSerialMain) is not { } main)
            return FAILED_NOT_EXIST_ITEM;
        if (!GrowthRules.CanOverLevel(main) || Rules.OverLevelCost(main) is not { } cost)
            return FAILED_WRONG_ITEM_TYPE;
        if (!TryFindMaterials(player, main, request.itemSerialMaterialArr, FeedsOverLevel, out var materials, out var refusal))
            return refusal;
        // The count must match exactly: too many materials are refused like too few. How many of
        // them may be essences is a separate limit.
        if (materials.Length != Rules.OverLevelMaterialCount(main) || !GrowthRules.AllowsEssences(main, materials.Count(material => material.IsOverLevelEssence)))
            return FAILED_NOT_ENOUGH_MATERIAL;
        if (!World.TryPay(player.Character, out refusal, Coins(cost.Coin)))
            return refusal;

        // One request raises the over-level by one, whatever the materials are.
        var grown = BagOf(player).Update(BagOf(player)[main.Serial] with { byOverLv = (byte)(main.OverLevel + 1) });
        Report(player, CONTENTS_ACTION.OVERLEVEL_EQUIP_ITEM, main);
        return Reply(player, new SC_ItemGrowOverLv
        {
            eResult = SUCCESSED,
            itemSerialMain = main.Serial,
            itemOverLv = grown.byOverLv,
            itemMaterialCount = (byte)materials.Length,
            itemSerialMaterialArr = Consume(player, materials),
        }, main.Serial);
    }

    /// <summary>
    /// Beyond the general rule, both items must have the same over-level index in their table rows.
    /// </summary>
    private bool FeedsOverLevel(GrowthItem main, GrowthItem material) =>
        GrowthRules.FeedsOverLevel(main, material) && Tables.Find<ItemRawData>(material.Index)!.ItemOverLevelIndex == Tables.Find<ItemRawData>(main.Index)!.ItemOverLevelIndex;

    /// <summary>
    /// Returns the record without storing it; callers update the bag. The wanted level is clamped
    /// while still a long, so a huge number from the cheat cannot wrap in the cast. Experience is
    /// set to match the level, as the two must agree. MaxLevel must be at least 1, or Clamp throws.
    /// </summary>
    private InvenItem AtLevel(InvenItem record, GrowthItem item, long wanted)
    {
        var level = (int)Math.Clamp(wanted, 1, item.MaxLevel);
        return Inventory.OpenOptions(record with { nLv = level, i64Exp = Rules.ExpToReach(item, level) });
    }
}
