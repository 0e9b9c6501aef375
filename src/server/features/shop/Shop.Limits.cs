/*
 * Stores what was bought of products with a limit or a rising price, and derives the count that is
 * valid now. LimitOf is the centre: it passes the stored entry through ApplyLimit with the current
 * time, so a reset needs no timer and leaves the entry as it was. CheckLimits uses it before a
 * sale, RecordPurchase after the payment, and PriceStepOf to pick the price. SendLimits and
 * DescribeLimit tell the client.
 */
using static E_RESULT;

namespace Server;

/// <summary>What a character or an account has bought of the limited products. A reset is worked out whenever somebody asks.</summary>
internal sealed class ShopPurchases : Purchases<uint>;

internal abstract class Purchases<T> : Dictionary<T, Purchase>, IDated where T : notnull
{
    public void KeepTo(ServerClock clock)
    {
        // Overwriting the value of an existing key is allowed while a Dictionary is enumerated;
        // adding a key here would make the loop throw.
        foreach (var (product, purchase) in this)
            this[product] = purchase with { Last = clock.Past(purchase.Last) };
    }
}

/// <summary>
/// The count as of the last purchase. It may be out of date, so ask LimitOf for the one that is
/// valid now.
/// </summary>
internal sealed record Purchase(int Count, DateTime Last);

// Purchase limits, and the counts that rising prices go by.
internal sealed partial class Shop
{
    private static bool IsLimited(ShopProductData product) => product.LimitType != PurchaseLimitType.None || product.PurchaseLimitPeriod > 0;

    private static bool HasRisingPrice(ShopProductData product) => product.PriceType == E_PRICE_TYPE.PRICE_INCREMENT;

    /// <summary>
    /// Reading and recording both choose the owner here, so a product's count is found where it was
    /// written.
    /// </summary>
    private static ShopPurchases PurchasesOf(Character buyer, ShopProductData product) =>
        product.LimitAccountType == PurchaseAccountLimitType.Account ? buyer.Account.State<ShopPurchases>() : buyer.State<ShopPurchases>();

    private static Purchase? EntryOf(Character buyer, ShopProductData product) => PurchasesOf(buyer, product).GetValueOrDefault(product.ProductIndex);

    /// <summary>
    /// Without an entry the time is the earliest possible, so such a buyer never has to wait.
    /// </summary>
    private (int Count, DateTime PurchasableTime) LimitOf(Character buyer, ShopProductData product) =>
        EntryOf(buyer, product) is { } entry ? product.ApplyLimit(entry.Count, entry.Last, Clock.Now) : (0, DateTime.MinValue);

    private int PriceStepOf(Character buyer, ShopProductData product) => HasRisingPrice(product) ? LimitOf(buyer, product).Count : 0;

    private E_RESULT CheckLimits(Character buyer, ShopProductData product, Order order)
    {
        // The whole order must fit: with a limit of 5 and 3 bought, 2 more pass and 3 are refused.
        var (count, from) = LimitOf(buyer, product);
        if (Clock.Now < from || (product.HasLimitCount && count + order.Count > product.PurchaseLimitCount))
            return FAILED_SHOP_PURCHASE_LIMIT;
        // A request that does not name a step is not held to one.
        if (!HasRisingPrice(product) || order.PriceStep is not { } seen || seen == count)
            return SUCCESSED;
        // Tells a reset from a plain mismatch. With 4 stored and 0 valid after a reset, a player
        // who saw 4 is told that the reset time has passed; one who saw 2 sent a wrong count.
        return seen == EntryOf(buyer, product)?.Count ? FAILED_SHOP_INCREMENT_PASS_RESET_TIME : FAILED_SHOP_INCREMENT_WRONG_PURCHASE_COUNT_INFO;
    }

    /// <summary>
    /// Counts on from the valid count, not the stored one: with 4 stored but reset to 0, buying 1
    /// writes 1. It must run after the payment, as it moves the price step.
    /// </summary>
    private void RecordPurchase(Character buyer, ShopProductData product, int count)
    {
        if (IsLimited(product) || HasRisingPrice(product))
            PurchasesOf(buyer, product)[product.ProductIndex] = new(LimitOf(buyer, product).Count + count, Clock.Now);
    }

    /// <summary>
    /// The default has product index 0, by which SendLimits leaves it out. The count is capped to
    /// fit its field.
    /// </summary>
    private ShopPurchaseLimit DescribeLimit(Character buyer, ShopProductData product) => !IsLimited(product) || EntryOf(buyer, product) is not { } entry ? default : new()
    {
        productIndex = product.ProductIndex,
        purchaseCount = (ushort)Math.Min(LimitOf(buyer, product).Count, ushort.MaxValue),
        lastPurchaseEpochTime = ServerClock.ToEpoch(entry.Last),
    };

    private void SendLimits(Player player)
    {
        var products = Tables.Rows<ShopProductData>();
        ShopPriceIncrementInfo[] steps =
        [
            .. products.Where(HasRisingPrice).Select(product => new ShopPriceIncrementInfo { productIndex = product.ProductIndex, purchaseCount = PriceStepOf(player.Character, product) }),
        ];
        player.Send(new SC_ShopPriceIncrementInfo { result = SUCCESSED, shopPriceIncrementInfoNum = steps.Length, shopPriceIncrementInfo = steps });
        SendLimitList(player, products.Select(product => DescribeLimit(player.Character, product)).Where(limit => limit.productIndex != 0));
    }

    /// <summary>Even an empty list is sent: it makes the client look for free products.</summary>
    private static void SendLimitList(Player player, IEnumerable<ShopPurchaseLimit> limits)
    {
        // The count is sent as a byte, so 300 limits go out as 255 and 45.
        foreach (var part in limits.Chunk(byte.MaxValue).DefaultIfEmpty([]))
            player.Send(new SC_ShopPurchaseLimitList { count = (byte)part.Length, purchaseLimits = part });
    }

    private bool ForgetPurchases(Player player, string[] arguments)
    {
        foreach (var purchases in (ShopPurchases[])[player.Character.State<ShopPurchases>(), player.Account.State<ShopPurchases>()])
        {
            // The client never drops a record; one from long ago has the same effect.
            SendLimitList(player, purchases.Keys.Select(product => new ShopPurchaseLimit { productIndex = product }));
            // The keys are read only while the list is being sent, so clearing has to wait until
            // then.
            purchases.Clear();
        }
        SendLimits(player);
        return true;
    }
}
