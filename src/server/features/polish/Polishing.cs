/*
 * Opens the polishing sockets of an item, raises its polish level and exchanges its options. Open
 * draws the first option of a socket, and Grow raises the level either with a fixed material or by
 * feeding items. An exchange takes two requests: Change takes the payment and stores the drawn
 * option as the character's PolishOffer, then Commit writes it into the item or drops it.
 * SendOffer shows a waiting offer again when the player enters the game. The polish of worn gear
 * is added whenever a Loadout is filled.
 */
using static E_RESULT;

namespace Server;

/// <summary>An option that was paid for and awaits the player's word, also over a login.</summary>
internal sealed class PolishOffer
{
    /// <summary>
    /// There is one at most for a character: a further Change replaces it, and Commit clears it.
    /// </summary>
    public DrawnOption? Pending { get; set; }
}

/// <summary>
/// Serial and Socket say where the option belongs. Commit accepts it only for that same place.
/// </summary>
internal sealed record DrawnOption(int Serial, byte Socket, uint Option);

/// <summary>The three polishing sockets of top equipment. An item's row names the family of options for each.</summary>
internal sealed class Polishing : GrowthFeature
{
    /// <summary>
    /// Filled at first use and then kept. The rules in Polish are a thin wrapper made anew around
    /// it on each call.
    /// </summary>
    private ItemPolishDataTable Table => field ??= new ItemPolishDataTable().Fill(
        [.. Tables.Rows<ItemPolishCostData>()], [.. Tables.Rows<ItemPolishCostAddData>()], Tables.Rows<ItemPolishLevelData>(),
        Tables.Rows<ItemPolishOptionData>(), Tables.Rows<ItemPolishOptionChangeData>(), Tables.Rows<ItemPolishMaterialData>());

    private PolishRules Polish => new(Table);

    protected override void Register()
    {
        On<CS_ItemPolishOptionOpen, SC_ItemPolishOptionOpen>(Open);
        On<CS_ItemPolishGrowLv, SC_ItemPolishGrowLv>(Grow);
        On<CS_ItemPolishOptionChange, SC_ItemPolishOptionChange>(Change);
        On<CS_ItemPolishOptionChangeCommit, SC_ItemPolishOptionChangeCommit>(Commit);
        // No material is being spent at this moment, so the stack is 0.
        WhenInGame(player => SendOffer(player, stack: 0), order: 1);
        Fills((Character character, ref Loadout loadout) =>
        {
            // An item that was never polished can have no option array at all, hence the empty
            // one.
            foreach (var item in WornGear(character, loadout))
                Table.AddStats(loadout.Status, item.polishLv, item.polishOptionIndex ?? []);
        });
    }

    private static InvenItem WithOption(InvenItem item, int socket, uint option)
    {
        // Works on a new array, so the item passed in keeps its own. A missing array starts as
        // zeros: 5, 0, 0 with option 9 for socket 1 becomes 5, 9, 0.
        uint[] options = [.. item.polishOptionIndex ?? new uint[PolishRules.Sockets]];
        options[socket] = option;
        return item with { polishOptionIndex = options };
    }

    private static void SendOffer(Player player, int stack)
    {
        if (player.Character.State<PolishOffer>().Pending is not { } offer)
            return;

        // Level and experience are not part of the offer. They are read from the item as it is
        // now.
        var item = BagOf(player)[offer.Serial];
        player.Send(new SC_ItemPolishOptionChange
        {
            eResult = SUCCESSED,
            itemSerial = offer.Serial,
            optionIndex = offer.Socket,
            polishOption = offer.Option,
            lv = item.polishLv,
            exp = item.polishExp,
            stackItemMaterial = stack,
            stackItemMaterialCount = BagOf(player)[stack].wStackCnt,
        });
    }

    /// <summary>
    /// Every option of the family has the same weight, except the former one, which is left out.
    /// The result is null when no option remains, and callers must deal with that.
    /// </summary>
    private uint? Draw(int family, int former = 0) =>
        (uint?)World.Random.Draw(Table.OptionDataDictionary.Values.Where(option => option.OpType == family && option.Index != former), static _ => 1)?.Index;

    private E_RESULT Open(Player player, CS_ItemPolishOptionOpen request)
    {
        if (Find(player, request.itemSerial) is not { } main)
            return FAILED_NOT_EXIST_ITEM;

        var (row, socket) = (Tables.Find<ItemRawData>(main.Index)!, request.optionIndex);
        // The range of the socket is tested first, because the later tests use it as an index. The
        // draw stands last, so it happens only for a socket that may be opened. Opening takes no
        // payment.
        if (socket >= PolishRules.Sockets || main is not { Grade: >= PolishRules.LowestGrade, Expires: false } || !main.SubType.IsActivePolish(Tables.Config(Keys.ItemPolishActiveType).IntArrayValue)
            || !Polish.CanOpen(main, socket) || Draw(NumberedColumns.Pick(socket, row.OptionPolishIndex_1, row.OptionPolishIndex_2, row.OptionPolishIndex_3)) is not { } option)
            return FAILED_WRONG_ITEM_TYPE;

        // The level is set to the lowest one that belongs to the opened socket, while the
        // experience stays.
        var item = BagOf(player).Update(WithOption(BagOf(player)[main.Serial], socket, option) with { polishLv = Polish.LevelsOf(socket).Min });
        return Reply(player, new SC_ItemPolishOptionOpen
        {
            eResult = SUCCESSED,
            itemSerial = main.Serial,
            optionIndex = socket,
            lv = item.polishLv,
            exp = item.polishExp,
            polishOption = option
        }, main.Serial);
    }

    private E_RESULT Grow(Player player, CS_ItemPolishGrowLv request)
    {
        if (Find(player, request.itemSerialMain) is not { } main)
            return FAILED_NOT_EXIST_ITEM;
        // Whatever blocks the item from growing is answered here, before a way of paying is
        // chosen.
        if (Polish.BlockOf(main) != PolishBlock.None)
            return FAILED_WRONG_ITEM_TYPE;

        // The reply also carries the result: PassStep or Feed writes the new level and experience
        // into it, and they are copied into the item below. The copy must therefore wait until the
        // result is known to be a success.
        var reply = new SC_ItemPolishGrowLv { eResult = SUCCESSED, itemSerialMain = main.Serial };
        // Where the table asks for a fixed material at the item's present state, that is the only
        // way on. Otherwise the listed items are fed.
        var result = Table.GetUpgradeMaterialData(main) is { } step ? PassStep(player, main, step, reply) : Feed(player, main, request.itemSerialMaterialArr, reply);
        if (result != SUCCESSED)
            return result;

        // The item is read from the bag again, after the payment and the materials have been
        // taken.
        BagOf(player).Update(BagOf(player)[main.Serial] with { polishLv = reply.lv, polishExp = reply.exp });
        return Reply(player, reply, main.Serial);
    }

    /// <summary>The material is the table's, whatever the request lists.</summary>
    private E_RESULT PassStep(Player player, GrowthItem main, ItemPolishMaterialData step, SC_ItemPolishGrowLv reply)
    {
        // Looked up before paying, as the last of the material may go with the payment.
        reply.stackItemMaterial = BagOf(player).StackOf(step.RefItemIndex).itemSerial;
        // The reply is filled in even when this payment fails. Grow sees the result and leaves the
        // item alone. A step adds one level and keeps the experience: level 4 with 300 becomes
        // level 5 with 300.
        World.TryPay(player.Character, out var result, new ItemCost(step.RefItemIndex, step.ItemCount));
        (reply.lv, reply.exp, reply.remainStackItemMaterialCount) = (main.PolishLevel + 1, main.PolishExp, BagOf(player)[reply.stackItemMaterial].wStackCnt);
        return result;
    }

    private E_RESULT Feed(Player player, GrowthItem main, int[] serials, SC_ItemPolishGrowLv reply)
    {
        // Materials that would give no experience are refused along with those that do not fit.
        if (!TryFindMaterials(player, main, serials, (_, material) => Polish.Feeds(main, material) && Polish.ValueOf(main, material).Exp > 0, out var materials, out var refusal))
            return refusal;

        // The list fixes coins and experience while the materials still exist. Consume takes them
        // only after the payment.
        var values = materials.Select(material => Polish.ValueOf(main, material)).ToList();
        // A sum beyond the range of an int throws here, before anything is taken, instead of
        // wrapping round to a wrong price.
        var price = World.Get<EventCalendar>().Price(GrowthRules.DiscountOf(ItemGrowTypes.itemPolishing, main), checked((int)values.Sum(value => value.Coin)));
        if (!World.TryPay(player.Character, out refusal, Coins(price)))
            return refusal;

        (reply.lv, reply.exp) = Polish.AfterGaining(main, values.Sum(value => value.Exp));
        (reply.itemMaterialCount, reply.itemSerialMaterialArr) = ((byte)materials.Length, Consume(player, materials));
        return SUCCESSED;
    }

    private E_RESULT Change(Player player, CS_ItemPolishOptionChange request)
    {
        if (Find(player, request.itemSerialMain) is not { } main)
            return FAILED_NOT_EXIST_ITEM;
        // The socket must already hold an option that the table knows, since its family decides
        // what can be drawn.
        if (!Table.OptionDataDictionary.TryGetValue((int)main.PolishOption(request.optionIndex), out var own) || Table.GetOptionChangeMaterialData(main) is not { } cost)
            return FAILED_WRONG_ITEM_TYPE;

        // Needed for the answer, and read before the payment can empty the stack.
        var stack = BagOf(player).StackOf(cost.RefItemIndex).itemSerial;
        if (!World.TryPay(player.Character, out var refusal, new ItemCost(cost.RefItemIndex, cost.ItemCount)))
            return refusal;

        // The own option is excluded from the draw. If the family has no other, the same one is
        // offered again. The item does not change yet.
        player.Character.State<PolishOffer>().Pending = new(main.Serial, request.optionIndex, Draw(own.OpType, own.Index) ?? (uint)own.Index);
        // The offer is the answer to a success, in the same form as on entering the game.
        SendOffer(player, stack);
        return SUCCESSED;
    }

    /// <summary>Dropping needs no offer, so a player whose answer went unanswered can always leave.</summary>
    private E_RESULT Commit(Player player, CS_ItemPolishOptionChangeCommit request)
    {
        if (Find(player, request.itemSerialMain) is not { } main || main.PolishOption(request.optionIndex) == 0)
            return FAILED_NOT_EXIST_ITEM;

        var (offer, socket) = (player.Character.State<PolishOffer>(), request.optionIndex);
        // Stays 0 unless the waiting offer is for this very item and socket.
        var drawn = offer.Pending is { } pending && (pending.Serial, pending.Socket) == (main.Serial, socket) ? pending.Option : 0;
        // Dropping picks the option that the item already has, and accepting picks the drawn one.
        // With 31 in the socket and 47 on offer, isCommit 0 gives 31 and any other value 47.
        // Accepting without a matching offer gives 0 and is refused.
        if ((request.isCommit == 0 ? main.PolishOption(socket) : drawn) is not (> 0 and var option))
            return FAILED_NOT_EXIST;

        // Cleared on either answer, so a draw paid for once cannot be accepted twice.
        offer.Pending = null;
        BagOf(player).Update(WithOption(BagOf(player)[main.Serial], socket, option));
        return Reply(player, new SC_ItemPolishOptionChangeCommit { eResult = SUCCESSED, itemSerial = main.Serial, optionIndex = socket, polishOption = option }, main.Serial);
    }
}
