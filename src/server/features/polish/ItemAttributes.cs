/*
 * Raises the attribute of an item by feeding it stacks of others for coins, and adds the
 * attributes of worn gear to the stats. Grow checks each stack, takes the price, asks
 * AttributeRules for the new option and experience, stores them in the bag and raises the events
 * for those who count such deeds. The stacks are used up last, while the reply is built.
 * AddAttributes reads the stored option whenever a Loadout is filled.
 */
using static CONTENTS_ACTION;
using static E_RESULT;

namespace Server;

/// <summary>The attributes of weapons and accessories: their growth, and what they add to the stats.</summary>
internal sealed class ItemAttributes : GrowthFeature
{
    private AttributeRules? attributes;

    /// <summary>
    /// Built from the tables at first use and then kept.
    /// </summary>
    public AttributeRules Attributes => attributes ??= new(
        new() { List = [.. Tables.Rows<AttributeOptionData>()] }, new() { List = [.. Tables.Rows<ItemAttributeOptionLevelData>()] },
        new() { List = [.. Tables.Rows<ItemAttributeCostData>()] }, new() { List = [.. Tables.Rows<ItemAttributeCostAddData>()] },
        Tables.Config(AttributeRules.AvailableGradeKey).IntValue, Tables.Config(AttributeRules.CreatableGradeKey).IntValue);

    protected override void Register()
    {
        On<CS_ItemAttributeGrowLv, SC_ItemAttributeGrowLv>(Grow);
        Fills<Loadout>(AddAttributes);
    }

    /// <summary>An ethos weapon has each attribute of its sockets once: that of the first weapon.</summary>
    private void AddAttributes(Character character, ref Loadout loadout)
    {
        // The list is indexed by equipment slot below, so WornGear must give its items in slot
        // order.
        var (bag, gear) = (character.State<Bag>(), WornGear(character, loadout).ToList());
        var socketed = OptionsOf(bag.SocketsOf(gear[(int)E_CHARACTER_EQUIP_SLOT.WEAPON].itemSerial).socketItems.Select(serial => bag[serial]));
        // Only the sockets are thinned out by type. Two worn items with the same type both count,
        // and so does a socketed one beside them.
        foreach (var option in OptionsOf(gear).Concat(socketed.DistinctBy(option => option.OptionType)))
            option.AddStats(loadout.Status);
    }

    /// <summary>
    /// Items without an attribute are dropped before the table is asked for their row, and OfType
    /// drops those for which the rules find no active option.
    /// </summary>
    private IEnumerable<AttributeOptionData> OptionsOf(IEnumerable<InvenItem> items) =>
        items.Where(item => item.attributeOptionIndex != 0).Select(item => Attributes.ActiveOption(new(item, Tables.Find<ItemRawData>(item.dwItemIndex)!))).OfType<AttributeOptionData>();

    private E_RESULT Grow(Player player, CS_ItemAttributeGrowLv request)
    {
        if (Find(player, request.itemSerialMain) is not { } main)
            return FAILED_NOT_EXIST_ITEM;
        if (!Attributes.CanGrow(main))
            return FAILED_WRONG_ITEM_TYPE;

        var (bag, stacks) = (BagOf(player), request.itemMaterialArr);
        // A serial may appear only once, because each stack is checked on its own: two entries of
        // 6 from a stack of 10 would both pass, yet ask for 12.
        var refusal = stacks.Length is 0 or > GrowthRules.MostMaterials || stacks.DistinctBy(stack => stack.itemSerial).Count() < stacks.Length
            ? FAILED_WRONG_INPUT1
            : stacks.Select(Check).FirstOrDefault(check => check != SUCCESSED, SUCCESSED);
        // Payment comes after the other checks, so a refusal up to here costs nothing. The price
        // is summed over units: 3 at 100 and 2 at 50 make 400 coins.
        if (refusal != SUCCESSED || !World.TryPay(player.Character, out refusal, Coins(stacks.Sum(stack => ValueOf(stack).Coin * stack.stackCount))))
            return refusal;

        // Must come before the stacks are taken, since ValueOf looks each of them up by its
        // serial.
        var (option, exp) = Attributes.AfterGaining(main, stacks.Sum(stack => ValueOf(stack).Exp * stack.stackCount));
        bag.Update(bag[main.Serial] with { attributeOptionIndex = (uint)option!.OptionIndex, attributeExp = exp });
        // Each growth is reported twice, once for items in general and once for weapons or
        // accessories.
        World.Raise(new Acted(player.Character, LEVELUP_ATTRIBUTE_ITEM, Subject: main.Index));
        World.Raise(new Acted(player.Character, main.SubType.IsWeapon() ? LEVELUP_ATTRIBUTE_WEAPON_ITEM : LEVELUP_ATTRIBUTE_ACC_ITEM, Subject: main.Index));
        // Building the reply is also what spends the materials: Take runs for each stack and
        // returns what is left of it.
        return Reply(player, new SC_ItemAttributeGrowLv
        {
            eResult = SUCCESSED,
            itemSerialMain = main.Serial,
            attributeOptionIndex = option.OptionIndex,
            attributeExp = exp,
            itemMaterialArr = [.. stacks.Select(stack => new ItemSnRemainStackCount { itemSerial = stack.itemSerial, remainStackCount = bag.Take(stack.itemSerial, stack.stackCount).wStackCnt })],
        }, main.Serial);

        (long Coin, long Exp) ValueOf(ItemSnStackCount stack) => Attributes.ValueOf(main, Find(player, stack.itemSerial)!.Value);

        // CheckSpendable has to come first, because the lines after it take for granted that the
        // item is found. A material that would give no experience is refused rather than wasted.
        E_RESULT Check(ItemSnStackCount stack) => Inventory.CheckSpendable(player.Character, stack.itemSerial, stack.stackCount) is not SUCCESSED and var inUse ? inUse
            : Attributes.Feeds(main, Find(player, stack.itemSerial)!.Value) && ValueOf(stack).Exp > 0 ? SUCCESSED
            : FAILED_WRONG_ITEM_TYPE;
    }
}
