/*
 * Turns an item into one of a new grade, by upgrading it with stones or composing it with a second
 * item, and breaks items down into rewards. Upgrade and Compose make a fresh item from the table
 * row of the result and hand it to Replace, which stores it under the old serial. Decompose works
 * on a list of items, and either the whole list passes its checks or nothing is taken. In all
 * three, payment follows the checks and comes before any change to the bag.
 */
using static E_RESULT;

namespace Server;

/// <summary>The two ways to the next grade, and the way back to materials. An item of a new grade keeps its serial, so presets go on holding it.</summary>
internal sealed class Upgrades : GrowthFeature
{
    /// <summary>The rates of attributes are in hundredths of a percent.</summary>
    private const int Certain = 10_000;

    protected override void Register()
    {
        On<CS_ItemGrowUpgrade, SC_ItemGrowUpgrade>(Upgrade);
        On<CS_ItemGrowCompose, SC_ItemGrowCompose>(Compose);
        On<CS_ItemDecomposition, SC_ItemDecomposition>(Decompose);
    }

    private E_RESULT Upgrade(Player player, CS_ItemGrowUpgrade request)
    {
        if (Find(player, request.targetItem) is not { } main)
            return FAILED_NOT_EXIST_ITEM;
        // Pets have their own full level and price; other items share one full level and take
        // their price from the rules.
        var (fullLevel, price) = main.Type == E_ITEM_TYPE.PET ? World.Get<Pets>().GetUpgrade(main) : (ItemOptionData.EquipmentMaxLevel, Rules.UpgradeCost(main));
        // A missing price or a next grade without a table row refuses the request here, while
        // nothing has been paid.
        if (!GrowthRules.CanUpgrade(main, fullLevel) || price is not { } cost || Tables.Find<ItemRawData>(main.NextGradeIndex) is not { } next)
            return FAILED_WRONG_ITEM_TYPE;

        // Read ahead of the payment, which can use up the last stone. The reply still needs the
        // serial of that stack, and the new item needs the old record.
        var (bag, old, stones) = (BagOf(player), BagOf(player)[main.Serial], BagOf(player).StackOf(cost.RefItemIndex).itemSerial);
        if (!World.TryPay(player.Character, out var refusal, Coins(cost.Coin), new ItemCost(cost.RefItemIndex, cost.ItemCount)))
            return refusal;

        // Only what is listed here survives the upgrade. The rest, such as the level, is as Make
        // sets it, so a new property that should be kept must be added to this list.
        var upgraded = Replace(player, old, Inventory.Make(next, 1) with
        {
            pOptionIndex = Inventory.RollOptions(next, old.pOptionIndex),
            bonusOptions = old.bonusOptions,
            isLock = old.isLock,
            attributeOptionIndex = old.attributeOptionIndex,
            attributeExp = old.attributeExp,
        });
        // Here main was found before the change, so the report is about the item that went in, not
        // the one that came out.
        Report(player, CONTENTS_ACTION.UPGRADE_EQUIP_ITEM, main);
        return Reply(
            player,
            new SC_ItemGrowUpgrade { result = SUCCESSED, targetItem = main.Serial, consumedItem = stones, stackAfterConsume = bag[stones].wStackCnt, newItem = upgraded },
            main.Serial);
    }

    private E_RESULT Compose(Player player, CS_ItemGrowCompose request)
    {
        var character = player.Character;
        if (Find(player, request.itemSerialMain) is not { } main)
            return FAILED_NOT_EXIST_ITEM;
        if (!GrowthRules.CanCompose(main))
            return FAILED_WRONG_ITEM_TYPE;
        // The second item goes through the shared check as a list of one, so a missing serial or
        // the main item named twice is refused there.
        if (!TryFindMaterials(player, main, [request.itemSerialSub], GrowthRules.ComposesWith, out var materials, out var refusal))
            return refusal;

        // What is worn stays in its slot, so it must come out as the same kind.
        var drawn = World.Get<Packages>().Open(character, Reward.Of(E_REWARD_TYPE.REWARD_RANDOM, 1, main.ComposeReward));
        // The draw must be exactly one item with a table row. It is checked before the payment, so
        // a refusal here costs neither coins nor the second item. Another kind is accepted as long
        // as no preset holds the main item.
        if (drawn is not [{ type: E_REWARD_TYPE.ITEM } reward] || Tables.Find<ItemRawData>(reward.refIndex) is not { } next
            || (next.SubType != main.SubType && character.State<Outfit>().Holds(main.Serial)))
            return FAILED_WRONG_ITEM_TYPE;
        if (!World.TryPay(character, out refusal, Coins(World.Get<EventCalendar>().Price(E_EVENT_TYPE.ITEM_COMPOSE_COST, Rules.ComposeCost(main)))))
            return refusal;

        // Unlike an upgrade, this carries no options, lock or attribute over from the old record.
        // The attribute is drawn anew, from a group that depends on both items.
        var composed = Replace(player, BagOf(player)[main.Serial], Inventory.Make(next, 1) with { attributeOptionIndex = DrawAttribute(GrowthRules.AttributeRateGroup(main, materials[0])) });
        Report(player, CONTENTS_ACTION.COMPISITE_EQUIP_ITEM, main);
        // 0 stands for no attribute, which does not count for the achievement.
        if (composed.attributeOptionIndex != 0)
            World.Raise(new Acted(character, CONTENTS_ACTION.GET_ATTRIBUTE_EQUIP_ITEM, Subject: next.Index));
        return Reply(player, new SC_ItemGrowCompose
        {
            eResult = SUCCESSED,
            itemSerialMain = main.Serial,
            itemSerialSub = Consume(player, materials)[0],
            newItem = composed,
            equipPreset = character.State<Outfit>().Worn().Gear,
        }, main.Serial);
    }

    /// <summary>The old item's soul stones come free.</summary>
    private InvenItem Replace(Player player, InvenItem old, InvenItem next)
    {
        // Keeping the serial and the owner makes this an update in place; everything else comes
        // from the new record.
        var stored = BagOf(player).Update(next with { itemSerial = old.itemSerial, ownerCharNo = old.ownerCharNo });
        World.Raise(new Deed(player.Character, DeedKind.GotItem, (int)next.dwItemIndex));
        return stored;
    }

    /// <summary>
    /// Walks through the rows of the group, taking each rate off the lot until it falls below 0.
    /// With rates of 3000 and 2000, a lot of 3500 drops to 500, then to -1500, and gets the second
    /// row; from 5000 up none is hit and the result is 0. The group is compared first, so other
    /// rows leave the lot alone.
    /// </summary>
    private uint DrawAttribute(int? group)
    {
        var lot = World.Random.Next(Certain);
        return (uint)(Tables.Rows<ItemAttributeRateGroupData>().FirstOrDefault(row => row.RateGroupID == group && (lot -= row.Rate) < 0)?.AttributeOptionIndex ?? 0);
    }

    private E_RESULT Decompose(Player player, CS_ItemDecomposition request)
    {
        var (character, bag) = (player.Character, BagOf(player));
        // A count of 0 means one. Row can be null here in spite of the mark; Check refuses such a
        // part before anything reads the row.
        var parts = request.itemSerialVec.Select(part => (Serial: part.itemSerial, Count: part.itemCount == 0 ? 1 : part.itemCount,
            Row: Tables.Find<ItemDecompositionData>(bag[part.itemSerial].dwItemIndex)!)).ToList();
        // Each part is checked alone against its stack, so the same serial twice could pass with
        // more than the stack holds. Hence duplicates are refused first.
        var refusal = parts.Count == 0 || parts.DistinctBy(part => part.Serial).Count() < parts.Count
            ? FAILED_WRONG_INPUT1
            : parts.Select(part => Check(part.Serial, part.Count, part.Row)).FirstOrDefault(check => check != SUCCESSED, SUCCESSED);
        // The price is summed only after all parts have passed, as it reads their rows. The cast
        // to long comes before the multiplication, so a big count does not overflow.
        if (refusal != SUCCESSED || !World.TryPay(character, out refusal, Coins(parts.Sum(part => (long)part.Row.DecompositionPrice * part.Count))))
            return refusal;

        foreach (var part in parts)
        {
            // Looked up before Take, which may remove the item that the report needs.
            if (Find(player, part.Serial) is { SubType: E_ITEM_SUB_TYPE.EQUIP_SUBWEAPON or E_ITEM_SUB_TYPE.PET } item)
                World.Raise(new Acted(character, item.Type == E_ITEM_TYPE.PET ? CONTENTS_ACTION.RELEASE_PET : CONTENTS_ACTION.DECOMPOSITION_SUBWEAPON_ITEM, Subject: item.Index));
            bag.Take(part.Serial, part.Count);
        }
        // The parts are already out of the bag, so the counts are what remains, and the rewards
        // are granted after the removal.
        return Reply(player, new SC_ItemDecomposition
        {
            result = SUCCESSED,
            itemSerialVec = [.. parts.Select(part => new DecompositionItemResult { itemSerial = part.Serial, remainItemCount = bag[part.Serial].wStackCnt })],
            rewards = World.Grant(character, E_REWARD_WHY.ITEM_DECOMPOSITION, parts.Select(part => Reward.Of(part.Row.RewardType, (long)part.Row.RewardAmount * part.Count, part.Row.RewardRefIndex))),
        });

        // The item is looked up only once CheckSpendable has succeeded, which is what the
        // null-forgiving mark relies on.
        E_RESULT Check(int serial, int count, ItemDecompositionData? row) => Inventory.CheckSpendable(character, serial, count) is not SUCCESSED and var inUse ? inUse
            : row is not null && GrowthRules.CanDecompose(Find(player, serial)!.Value, row) ? SUCCESSED
            : FAILED_WRONG_ITEM_TYPE;
    }
}
