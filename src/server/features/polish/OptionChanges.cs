/*
 * Draws the random options of a piece of equipment anew for tickets, and lets the player undo the
 * last draw. Change writes the new options into the item at once and remembers both sets in the
 * character's FormerOptions. RollBack passes the player's answer to Settle, which first makes sure
 * that the item is still as the draw left it. A further draw replaces the remembered one, and
 * selecting a character clears it.
 */
using static E_RESULT;

namespace Server;

/// <summary>The options that an item had before they were last drawn anew. They can be brought back, once, until the next login.</summary>
internal sealed class FormerOptions
{
    /// <summary>
    /// Null when there is nothing to take back.
    /// </summary>
    public Redraw? Last { get; set; }
}

/// <summary>
/// After serves to recognise the item, Before is what a rollback restores. Both keep the places of
/// the options, so the same options in another order do not match.
/// </summary>
internal sealed record Redraw(int Serial, uint Index, uint[] Before, uint[] After)
{
    /// <summary>The item has not become something else since.</summary>
    public bool Made(InvenItem item) => item.itemSerial == Serial && item.dwItemIndex == Index && item.pOptionIndex.AsSpan().SequenceEqual(After);
}

/// <summary>Draws the random options of equipment anew. The result counts at once.</summary>
internal sealed class OptionChanges : GrowthFeature
{
    protected override void Register()
    {
        On<CS_ChangeRandomOption, SC_ChangeRandomOption>(Change);
        On<CS_ChangeRandomOptionRollback, SC_ChangeRandomOptionRollback>(RollBack);
        When<CharacterSelected>(selected => selected.Player.Character.State<FormerOptions>().Last = null);
    }

    private E_RESULT Change(Player player, CS_ChangeRandomOption request)
    {
        if (Find(player, request.itemSerialMain) is not { } main)
            return FAILED_NOT_EXIST_ITEM;
        // Equipment can be drawn anew only if the cost table has a row for its type and subtype.
        if (main is not { Type: E_ITEM_TYPE.EQUIP, Expires: false }
            || Tables.Rows<ItemChangeRandomOptionCostData>().FirstOrDefault(row => (row.Item_type, row.Item_SubType) == (main.Type, main.SubType)) is not { } cost)
            return FAILED_WRONG_ITEM_TYPE;

        var (bag, old, locks) = (BagOf(player), BagOf(player)[main.Serial], request.lockOptionIndexArr);
        // Zeros are empty places and do not count as options.
        uint[] options = [.. old.pOptionIndex.Where(option => option != 0)];
        // At least one option must stay free, which also refuses an item without options.
        // Intersect drops repeats, so for options 11, 12, 13 the locks 11, 11 give 1 against 2 and
        // are refused, as is a lock the item does not have.
        if (locks.Length >= options.Length || locks.Intersect(options).Count() != locks.Length)
            return FAILED_WRONG_INPUT1;

        // Read before paying, since the payment can use up the stack and the reply still names it.
        var tickets = bag.StackOf(cost.CostItemIndex).itemSerial;
        // Each lock costs the same: 2 locks at 20 make 40, and none make 0. The cast to long comes
        // before the multiplication, which so cannot overflow an int.
        var lockPrice = new Money((E_PRICE_TYPE)Tables.Config(ItemGrowInfo_OptionChange.LockPriceTypeKey).IntValue,
            (long)Tables.Config(ItemGrowInfo_OptionChange.LockPriceKey).IntValue * locks.Length);
        if (!World.TryPay(player.Character, out var refusal,
            new ItemCost(cost.CostItemIndex, ItemGrowInfo_OptionChange.TicketsFor(cost, options.Length, locks.Length)), new AgreedPrice(lockPrice, request.reqLockUseUserCash)))
            return refusal;

        // Locked options keep their places: 11, 12, 13 with 12 locked is handed over as 0, 12, 0,
        // and the zeros are drawn.
        var changed = bag.Update(old with
        {
            pOptionIndex = Inventory.RollOptions(Tables.Find<ItemRawData>(main.Index)!,
            kept: [.. old.pOptionIndex.Select(option => locks.Contains(option) ? option : 0)], old.pOptionIndex)
        });
        player.Character.State<FormerOptions>().Last = new(main.Serial, old.dwItemIndex, old.pOptionIndex, changed.pOptionIndex);
        return Reply(
            player,
            new SC_ChangeRandomOption { eResult = SUCCESSED, itemMain = changed, itemSerialMain = main.Serial, itemSerialMaterial = tickets, remainMaterialStackCount = (short)bag[tickets].wStackCnt },
            main.Serial);
    }

    private E_RESULT RollBack(Player player, CS_ChangeRandomOptionRollback request) => Settle(player, request.itemSerialMain, request.isRollback) is { } item
        ? Reply(player, new SC_ChangeRandomOptionRollback { eResult = SUCCESSED, itemSerialMain = item.itemSerial, itemMain = item, isRollback = request.isRollback }, item.itemSerial)
        : FAILED_NOT_EXIST;

    /// <summary>Keeps or takes back the last draw, and returns the item. Keeping needs no draw, so it can be said twice.</summary>
    public static InvenItem? Settle(Player player, int serial, byte isRollback)
    {
        // A draw of another item, or one whose result has changed since, cannot be taken back, and
        // it stays remembered. Keeping still succeeds then if the item exists.
        var (former, item) = (player.Character.State<FormerOptions>(), BagOf(player)[serial]);
        if (former.Last is not { } last || !last.Made(item))
            return isRollback == 0 && item.itemSerial != 0 ? item : null;

        // Either answer ends the matter: what was kept once cannot be rolled back afterwards.
        former.Last = null;
        return isRollback == 0 ? item : BagOf(player).Update(item with { pOptionIndex = last.Before });
    }
}
