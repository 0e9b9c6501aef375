/*
 * Receives the shop's requests and runs each sale through Sell, which checks the order, opens
 * packages, tests the room, takes the payment, records the purchase and grants the goods. The
 * handlers differ in the kind of order they build and in the reply they send. Other features join
 * in through two events: at Buying they may refuse or add rewards, at Bought they count what was
 * paid. Nothing after the payment can refuse, so a new check belongs before it.
 */
using static E_RESULT;

namespace Server;

/// <summary>Raised before an order is paid, and for a mere check of it: a listener changes nothing but this event.</summary>
internal sealed record Buying(Player Player, ShopProductData Product, int Count)
{
    /// <summary>A listener refuses the order by setting the reason.</summary>
    public E_RESULT Result { get; set; } = SUCCESSED;

    /// <summary>What the buyer gets; a listener may add to it.</summary>
    public List<Reward> Rewards { get; } = [];
}

/// <summary>The order is paid. Its goods and its reply follow.</summary>
internal sealed record Bought(Player Player, ShopProductData Product, int Count);

/// <summary>Sells the products of the tables. The client only hides what the player may not buy; here all of it is checked again.</summary>
internal sealed partial class Shop : Feature
{
    /// <summary>How far what it offers is ahead of the clock, for a test.</summary>
    private TimeSpan timeAhead;

    protected override void Register()
    {
        On<CS_ShopBuyProduct>(BuyProduct);
        On<CS_ShopBuyCharInventorySlot>(BuyBagSlots);
        On<CS_ShopBuyCharPresetSlot>(BuyPresetSlot);
        On<CS_ShopPurchaseLimitCheck>(CheckLimit);
        WhenInGame(SendLimits);
        When<Reconnected>(back => SendSlots(back.Player));
        // Limits depend on the date, so they are sent afresh to players who have selected a
        // character.
        When<DayBegan>(_ => World.Players.FindAll(player => player.Selected is not null).ForEach(SendLimits));
        Cheat(E_CHEAT_TYPE.SHOP_PURCHASE_LIMIT_RESET, ForgetPurchases);
        Cheat(E_CHEAT_TYPE.SHOPDISPLAY_DIFF_TIME, SetTime);
        Fills((Character _, ref SC_Cheat reply) => reply.shopDisplaydiffSec = (int)timeAhead.TotalSeconds);
    }

    /// <summary>
    /// Cash is split between two purses: a total of 100 with 30 of user cash takes 70 from
    /// CHAR_CASH and 30 from USER_CASH. An item cost is an int, so a larger total is capped instead
    /// of wrapping round. The other types ignore userCash, which TryPay requires to be 0 for them.
    /// </summary>
    private static Cost[] CostsOf(E_PRICE_TYPE type, int subType, long total, int userCash) => type switch
    {
        E_PRICE_TYPE.CASH => [new Money(E_PRICE_TYPE.CHAR_CASH, total - userCash), new Money(E_PRICE_TYPE.USER_CASH, userCash)],
        E_PRICE_TYPE.ITEM_COIN => [new ItemCost(subType, (int)Math.Min(total, int.MaxValue))],
        _ => [new Money(type, total)],
    };

    private void BuyProduct(Player player, CS_ShopBuyProduct request)
    {
        // The kind stays None, so Check refuses slot products that arrive by this request.
        var order = new Order(request.charNo, request.shopProductIndex, request.orderCount, request.reqUseUserCash) { PriceStep = request.priceIncrementProductPurchaseCount };
        var reply = new SC_ShopBuyProduct { shopProductIndex = order.Product };
        reply.eResult = Sell(player, order, out reply.resultReward);
        // A refused sale delivers nothing, so its count is 0 and the reason for the refusal is not
        // overwritten.
        if (reply.resultReward.rewardToMailArrCount > 0)
            reply.eResult = SUCCESSED_REWARD_TO_MAIL;
        // Read after the sale, so both values include this purchase. A refused order gets them
        // too, which brings an outdated client up to date.
        if (Tables.Find<ShopProductData>(order.Product) is { } product)
            (reply.purchaseLimit, reply.priceIncrementProductPurchaseCountResult) = (DescribeLimit(player.Character, product), PriceStepOf(player.Character, product));
        player.Send(reply);
    }

    private void BuyBagSlots(Player player, CS_ShopBuyCharInventorySlot request)
    {
        var order = new Order(request.charNo, request.shopProductIndex, request.orderCount, request.reqUseUserCash, ShopExceptionInfoData.Types.ExpandInventory);
        var result = SellSlots(player, order);
        // The row is looked up only after a success, when Check has already found it. Null leaves
        // the bag's type and size at their defaults.
        TellBag(player, result, result == SUCCESSED ? BagGrownBy(Tables.Find<ShopProductData>(order.Product)!.RewardType) : null, order.Product);
    }

    private void BuyPresetSlot(Player player, CS_ShopBuyCharPresetSlot request)
    {
        var order = new Order(request.charNo, request.shopProductIndex, request.orderCount, request.reqUseUserCash, ShopExceptionInfoData.Types.ExpandPresetSlot);
        TellPresets(player, SellSlots(player, order), order.Product);
    }

    /// <summary>What he has bought while his line was lost.</summary>
    private static void SendSlots(Player player)
    {
        // Reward types that enlarge no bag give null, which OfType drops, so one message goes out
        // for each kind of bag.
        foreach (var type in Enum.GetValues<E_REWARD_TYPE>().Select(BagGrownBy).OfType<E_ITEM_TYPE>())
            TellBag(player, SUCCESSED, type);
        TellPresets(player, SUCCESSED);
    }

    /// <summary>
    /// The size is read when the reply is built, after the goods were granted, so it is the new
    /// total and not the number added.
    /// </summary>
    private static void TellBag(Player player, E_RESULT result, E_ITEM_TYPE? grown, uint product = 0) => player.Send(Currencies.WithTotals(player.Character, new SC_ShopBuyCharInventorySlot
    {
        eResult = result,
        shopProductIndex = product,
        charNo = player.Character.Number,
        invenType = (int)(grown ?? default),
        invenItemSize = grown is { } type ? player.Character.State<Bag>().SizeOf(InventoryOfCharacter.BagOf(type)) : default,
    }));

    private static void TellPresets(Player player, E_RESULT result, uint product = 0) => player.Send(Currencies.WithTotals(player.Character, new SC_ShopBuyCharPresetSlot
    {
        eResult = result,
        shopProductIndex = product,
        charNo = player.Character.Number,
        presetSize = player.Character.State<Outfit>().All().Count,
    }));

    /// <summary>
    /// Runs the checks of a purchase but drops the event and takes nothing. Price and room are not
    /// part of the answer, so a purchase can still fail after a success here. The order names no
    /// price step, so none is compared.
    /// </summary>
    private void CheckLimit(Player player, CS_ShopPurchaseLimitCheck request) => player.Send(new SC_ShopPurchaseLimitCheck
    {
        result = Check(player, new Order(request.charNo, request.shopProductIndex, request.orderCount, 0), out _),
        shopProductIndex = request.shopProductIndex,
    });

    /// <summary>The replies for slots have no room for a limit or a price step.</summary>
    private E_RESULT SellSlots(Player player, Order order)
    {
        var result = Sell(player, order, out _);
        // Only a completed sale changes the counts, so a refusal sends no lists.
        if (result == SUCCESSED)
            SendLimits(player);
        return result;
    }

    private E_RESULT Sell(Player player, Order order, out RewardToInvenResult delivered)
    {
        // Gives the early returns an empty delivery.
        delivered = default;
        var result = Check(player, order, out var buying);
        if (buying is null || result != SUCCESSED)
            return result;

        var (character, product) = (player.Character, buying.Product);
        var isRaised = World.Get<EventCalendar>().Covers(E_EVENT_TYPE.GACHA_RATE_UP, (int)product.ProductIndex, character.Realm);
        // Opened before the payment because only the contents show how much room is needed. ToList
        // makes the opening happen once; a lazy sequence would open the packages again for the
        // room check, the report and the grant.
        var rewards = buying.Rewards.SelectMany(reward => World.Get<Packages>().Open(character, reward, isRaised)).ToList();
        result = CheckRoom(character, rewards);
        // The payment is the last step that can refuse, and it is skipped when there is no room.
        if (result != SUCCESSED || !TryPay(character, product, order, out result))
            return result;

        // Has to follow the payment, which finds a rising price by the count before this purchase.
        RecordPurchase(character, product, order.Count);
        World.Raise(new Bought(player, product, order.Count));
        Report(character, product, order.Count, rewards);
        // Grants the same list that was checked for room and reported.
        delivered = World.Grant(character, E_REWARD_WHY.SHOP_BUY, rewards);
        return SUCCESSED;
    }

    private bool TryPay(Character buyer, ShopProductData product, Order order, out E_RESULT result)
    {
        var (type, price) = (product.PriceType, product.Price);
        if (type == E_PRICE_TYPE.PRICE_INCREMENT)
        {
            // The price goes by the server's own count; the step named in the request was only
            // compared in CheckLimits. A product without rows throws here, before any money is
            // taken.
            var step = ShopPriceIncrementDataTable.Find(Tables.Rows<ShopPriceIncrementData>(), product.ProductIndex, PriceStepOf(buyer, product))
                ?? throw new InvalidDataException($"TBL_SHOP_PRICE_INCREMENT has no rows of {product.ProductIndex}.");
            (type, price) = (step.PriceType, step.Price);
        }

        // Set beforehand as the reason for a bad share of user cash, since World.TryPay is then
        // not called. The share must be 0 or, for a cash price, positive.
        result = FAILED_WRONG_INPUT1;
        // The price is widened to long before it is multiplied by the count, so the total does not
        // overflow an int.
        return (order.UserCash == 0 || (order.UserCash > 0 && type == E_PRICE_TYPE.CASH))
            && World.TryPay(buyer, out result, CostsOf(type, product.PriceSubType, (long)price * order.Count, order.UserCash));
    }

    /// <summary>
    /// Reports the order once with its count, then three actions for each equipment entry among the
    /// opened rewards. An entry is reported once, whatever its amount.
    /// </summary>
    private void Report(Character buyer, ShopProductData product, int count, List<Reward> rewards)
    {
        World.Raise(new Acted(buyer, CONTENTS_ACTION.SHOP_BUY_ITEM, count, (int)product.ProductIndex));
        foreach (var row in rewards.Where(reward => reward.type == E_REWARD_TYPE.ITEM).Select(item => Tables.Find<ItemRawData>(item.refIndex)!).Where(row => row.Type == E_ITEM_TYPE.EQUIP))
        {
            World.Raise(new Acted(buyer, CONTENTS_ACTION.SHOP_BUY_EQUIP_ITEM, Subject: row.Index));
            World.Raise(new Acted(buyer, CONTENTS_ACTION.SHOP_BUY_GRADE_ITEM, Subject: row.grade));
            World.Raise(new Acted(buyer, ActionOf(row.SubType), Subject: row.grade));
        }

        // Wings and subweapons are matched before the general tests, so they keep their own
        // actions whatever those tests say. What is neither weapon nor accessory counts as armour.
        static CONTENTS_ACTION ActionOf(E_ITEM_SUB_TYPE part) => part switch
        {
            E_ITEM_SUB_TYPE.EQUIP_WING => CONTENTS_ACTION.SHOP_BUY_BACK_ITEM,
            E_ITEM_SUB_TYPE.EQUIP_SUBWEAPON => CONTENTS_ACTION.SHOP_BUY_SUBWEAPON_ITEM,
            _ when part.IsWeapon() => CONTENTS_ACTION.SHOP_BUY_WEAPON_ITEM,
            _ when part.IsAccessory() => CONTENTS_ACTION.SHOP_BUY_ACC_ITEM,
            _ => CONTENTS_ACTION.SHOP_BUY_ARMOR_ITEM,
        };
    }

    /// <param name="Kind">Slots have requests of their own, as only their replies tell the new size.</param>
    private sealed record Order(long Buyer, uint Product, int Count, int UserCash, ShopExceptionInfoData.Types Kind = ShopExceptionInfoData.Types.None)
    {
        /// <summary>The step of a rising price that the player has seen; null where the request does not say.</summary>
        public int? PriceStep { get; init; }
    }
}
