/*
 * Turns items into gold on request for a whole stack, a part of one or a list of items. Each
 * handler passes its items to TrySell, which checks, removes and pays, then sends a single reply
 * with the character's currency totals. Bag.Take tells nobody, so that reply is what informs the
 * player of the sale.
 */
namespace Server;

// Selling for gold. An item without a price cannot be sold.
internal sealed partial class Inventory
{
    private void SellItem(Player player, CS_ItemSell request)
    {
        var (character, serial) = (player.Character, request.itemSerial);
        // The count is read before the sale; a missing item gives 0 and is refused as not
        // existing.
        var result = TrySell(character, serial, character.State<Bag>()[serial].wStackCnt, out _);
        player.Send(Currencies.WithTotals(character, new SC_ItemSell { eResult = result, itemSerial = serial }));
    }

    private void SellPart(Player player, CS_ItemCountSell request)
    {
        var (character, serial) = (player.Character, request.itemSerial);
        var result = TrySell(character, serial, request.itemSellCount, out var gold);
        // The remainder is read after the sale: 3 sold of 10 leaves 7, and a stack sold out gives
        // 0 through the empty record.
        player.Send(Currencies.WithTotals(character, new SC_ItemCountSell
        {
            eResult = result,
            itemSerial = serial,
            itemSellCount = request.itemSellCount,
            itemRemainCount = character.State<Bag>()[serial].wStackCnt,
            soldCoin = int.CreateSaturating(gold),
        }));
    }

    /// <summary>Sells those that can be sold, and is refused when that is none.</summary>
    private void SellList(Player player, CS_ItemListSell request)
    {
        var (character, sold, total) = (player.Character, new List<int>(), 0L);
        // Stands as the answer when the list is empty or too long, since the loop then runs zero
        // times.
        var result = E_RESULT.FAILED_WRONG_INPUT1;
        foreach (var serial in request.itemSerialArr.Length <= (int)E_INVENTORY.MAX_ITEM_SELL_CNT ? request.itemSerialArr : [])
        {
            // A serial listed twice sells once: the first pass removes the whole stack.
            result = TrySell(character, serial, character.State<Bag>()[serial].wStackCnt, out var gold);
            total += gold;
            if (result == E_RESULT.SUCCESSED)
                sold.Add(serial);
        }

        player.Send(Currencies.WithTotals(character, new SC_ItemListSell
        {
            eResult = sold.Count > 0 ? E_RESULT.SUCCESSED : result,
            itemSerialArrCnt = request.itemSerialArrCnt,
            itemSerialArr = request.itemSerialArr,
            soldItemSerialArrCnt = (ushort)sold.Count,
            soldItemSerialArr = [.. sold],
            soldCoin = int.CreateSaturating(total),
        }));
    }

    private E_RESULT TrySell(Character character, int serial, int count, out long gold)
    {
        gold = 0;
        if (CheckSpendable(character, serial, count) is not E_RESULT.SUCCESSED and var refusal)
            return refusal;
        if (RowOf(character, serial) is not { price: > 0 } row)
            return E_RESULT.FAILED_WRONG_ITEM_TYPE;

        // Widened before multiplying: 50,000 × 60,000 is 3,000,000,000, beyond an int.
        gold = (long)row.price * count;
        character.State<Bag>().Take(serial, count);
        World.Grant(character, E_REWARD_WHY.NONE, Reward.Of(E_REWARD_TYPE.COIN, gold));
        World.Raise(new Deed(character, DeedKind.SoldItem, row.Index, count));
        return E_RESULT.SUCCESSED;
    }
}
