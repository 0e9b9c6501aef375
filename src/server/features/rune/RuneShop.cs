/*
 * Keeps one rune offer per character and answers requests to renew it, to tell the price of a
 * renewal and to buy from it. Renew either takes an agreed price or waits for the expiry, then
 * lets Draw replace the products and raise the offer's number. Buy accepts only a request that
 * quotes this number, so an order made against a replaced offer is refused. A fresh RuneOffer has
 * no products and has already expired, so a renewal has to come before the first purchase.
 */
using static E_RESULT;

namespace Server;

/// <summary>The runes that are on offer to a character.</summary>
internal sealed class RuneOffer : IDated
{
    /// <summary>
    /// Goes up by one with each draw, which ties a purchase to the offer that the player has seen.
    /// </summary>
    public uint Number { get; set; }
    public int Start { get; set; }
    /// <summary>
    /// Epoch seconds, like Start. The offer is over in this very second: Renew draws again and Buy
    /// refuses as soon as the clock equals it.
    /// </summary>
    public int End { get; set; }

    /// <summary>Since the last free renewal.</summary>
    public int PaidRenewals { get; set; }
    /// <summary>
    /// Epoch seconds. A free renewal resets the count above but leaves this time alone.
    /// </summary>
    public int LastPaidRenewal { get; set; }
    public List<RuneShopDisplayProduct> Products { get; set; } = [];

    /// <summary>
    /// The right side is worked out in full before anything is assigned, so End - Start still uses
    /// the old Start and the length is kept. If Past turns a Start of 1000 into 900, an End of
    /// 22600 becomes 22500.
    /// </summary>
    public void KeepTo(ServerClock clock) =>
        (Start, End, LastPaidRenewal) = (clock.Past(Start), End - Start + clock.Past(Start), clock.Past(LastPaidRenewal));
}

/// <summary>Sells runes for honour. A character's offer is drawn anew when it has expired, or earlier for cash.</summary>
internal sealed class RuneShop : Feature
{
    private const int Places = 6;
    private static readonly TimeSpan Duration = TimeSpan.FromHours(6);

    /// <summary>
    /// The settings are the first row, so the table must have one.
    /// </summary>
    private RuneShopData Rules => Tables.Rows<RuneShopData>()[0];

    protected override void Register()
    {
        On<CS_RuneShopRenew>(Renew);
        On<CS_RuneShopRenewPriceCheck>(TellPrice);
        On<CS_RuneShopBuyProduct>(Buy);
    }

    /// <summary>Null when there are no more.</summary>
    private RuneShopRenewCostData? NextCost(RuneOffer offer) =>
        Tables.Find<RuneShopRenewCostData>(RuneShopDataTable.NextStep(offer.PaidRenewals, Rules.RenewLimitCount, Rules.IsRenewRepeat));

    /// <summary>
    /// A free request before the expiry changes nothing and is answered with the offer as it
    /// stands.
    /// </summary>
    private void Renew(Player player, CS_RuneShopRenew request)
    {
        var (character, offer) = (player.Character, player.Character.State<RuneOffer>());
        if (request.isPaid)
        {
            // The count that is sent stops at the limit.
            if (NextCost(offer) is not { } cost || request.reqPaidRenewCount != cost.RenewCount)
            {
                player.Refuse<SC_RuneShopRenew>(FAILED_WRONG_INPUT1);
                return;
            }
            // Payment comes after the other checks and before any change, so a refusal leaves the
            // offer, its count and its times untouched.
            if (!World.TryPay(character, out var refusal, new AgreedPrice(new Money(cost.PriceType, cost.Price), request.reqUseUserCash)))
            {
                player.Refuse<SC_RuneShopRenew>(refusal);
                return;
            }
            (offer.PaidRenewals, offer.LastPaidRenewal) = (offer.PaidRenewals + 1, Clock.Epoch);
            // A paid draw also starts a new full duration from now; what was left of the old one
            // is not added.
            Draw(offer);
        }
        else if (Clock.Epoch >= offer.End)
        {
            // The paid steps begin again with a free renewal, so the next paid one is priced from
            // a count of 0.
            offer.PaidRenewals = 0;
            Draw(offer);
        }

        player.Send(Currencies.WithTotals(character, new SC_RuneShopRenew
        {
            result = SUCCESSED,
            invenIndex = offer.Number,
            startEpochTime = offer.Start,
            expiredEpochTime = offer.End,
            paidRenewCount = (uint)offer.PaidRenewals,
            paidLastRenewEpochTime = offer.LastPaidRenewal,
            productCount = (byte)offer.Products.Count,
            shopProductArr = [.. offer.Products],
            isPaid = request.isPaid,
        }));
    }

    private void Draw(RuneOffer offer)
    {
        // ToArray makes an array of its own, so the shuffle does not reorder the table's rows.
        // Each product row must name an existing item.
        var runes = Tables.Rows<RuneShopProductData>().Select(product => Tables.Find<ItemRawData>(product.ItemIndex)!).ToArray();
        // Taking the first places of a shuffled array never picks the same product row twice; a
        // table of four rows gives an offer of four.
        World.Random.Shuffle(runes);
        (offer.Number, offer.Start, offer.End) = (offer.Number + 1, Clock.Epoch, Clock.Epoch + (int)Duration.TotalSeconds);
        // Product indexes run from 1 in the order of the draw. The options are rolled here and not
        // at the purchase, so the player sees what he will get.
        offer.Products =
        [
            .. runes.Take(Places).Select((rune, place) => new RuneShopDisplayProduct
            {
                productIndex = (ushort)(place + 1),
                itemIndex = (uint)rune.Index,
                optionIndexArr = World.Get<RuneGrowth>().RollOptions(rune, kept: null),
            }),
        ];
    }

    /// <summary>
    /// Changes nothing. The count sent here is the offer's own, while Renew compares its request
    /// with the RenewCount of the cost row.
    /// </summary>
    private void TellPrice(Player player, CS_RuneShopRenewPriceCheck request)
    {
        var offer = player.Character.State<RuneOffer>();
        if (NextCost(offer) is { } cost)
            player.Send(new SC_RuneShopRenewPriceCheck { result = SUCCESSED, paidRenewCount = offer.PaidRenewals, priceType = cost.PriceType, price = cost.Price });
        else
            player.Refuse<SC_RuneShopRenewPriceCheck>(FAILED_WRONG_INPUT1);
    }

    private void Buy(Player player, CS_RuneShopBuyProduct request)
    {
        var (character, offer, inventory) = (player.Character, player.Character.State<RuneOffer>(), World.Get<Inventory>());
        // A product that is already bought is not found, so it is refused just like an unknown
        // index.
        var place = offer.Products.FindIndex(product => product.productIndex == request.productIndex && !product.isPurchased);
        if (request.invenIndex != offer.Number || Clock.Epoch >= offer.End || place < 0)
        {
            player.Refuse<SC_RuneShopBuyProduct>(FAILED_NOT_EXIST);
            return;
        }

        var product = offer.Products[place];
        // Room is checked before the payment because the rune is created after it. If there is no
        // room, TryPay does not run, and refusal holds the reason of whichever check failed.
        var refusal = inventory.CheckRoom(character, Reward.Of(E_REWARD_TYPE.ITEM, 1, (int)product.itemIndex));
        if (refusal != SUCCESSED || !World.TryPay(character, out refusal, new Money(Rules.ProductPriceType, Rules.ProductPrice)))
        {
            player.Refuse<SC_RuneShopBuyProduct>(refusal);
            return;
        }

        // The changed copy has to be put back into the list; without that the same product could
        // be bought again.
        offer.Products[place] = product with { isPurchased = true };
        var rune = inventory.Create(character, Tables.Find<ItemRawData>(product.itemIndex)!);
        // The options from the draw replace whatever Create gave the rune, and the reply carries
        // the updated rune.
        rune = character.State<Bag>().Update(rune with { pOptionIndex = product.optionIndexArr });
        World.Raise(new Deed(character, DeedKind.GotItem, (int)product.itemIndex));
        player.Send(Currencies.WithTotals(character, new SC_RuneShopBuyProduct
        {
            result = SUCCESSED,
            invenIndex = offer.Number,
            productIndex = request.productIndex,
            charNo = character.Number,
            invenItem = rune,
        }));
    }
}
