/*
 * Limits what the town merchants sell on each channel. List shows the stock, Check refuses a
 * purchase that is made outside a town or exceeds the limit, and TakeFromStock records it once
 * made. They all count through Sold, which reads the shared TownSales by a key of map, channel and
 * product.
 */
namespace Server;

/// <summary>The merchants of the towns. Those on one channel share a stock, which is renewed at the hours of its tab.</summary>
internal sealed class TownShops : Feature
{
    protected override void Register()
    {
        On<CS_TownShopProductList>(List);
        When<Buying>(Check);
        When<Bought>(TakeFromStock);
    }

    /// <summary>Null for a player who is in no town.</summary>
    private static string? ChannelOf(Player player) =>
        player.Actor?.Host is { Rules: FieldRules rules } host && host.Map.IsTown() ? $"{host.Map.SceneID}/{rules.Channel}" : null;

    /// <summary>
    /// Null for a category that is no town shop tab; Check and TakeFromStock then leave the product
    /// alone.
    /// </summary>
    private ShopDisplayTabData? TownTab(int category) =>
        Tables.Rows<ShopDisplayTabData>().FirstOrDefault(tab => tab.RefTabIndex == category && tab.TabPositionType == ShopDisplayTabType.TownShop);

    /// <summary>
    /// Needs a display row for the product, since that row names its tab.
    /// </summary>
    private ShopDisplayTabData? TownTabOf(ShopProductData product) => TownTab(Tables.Find<ShopDisplayData>(product.ProductIndex)!.RefTabIndex);

    /// <summary>
    /// No timer resets the stock. A count is ignored once the first renewal after its last sale has
    /// come: with 5 sold at 10:00 and a renewal at 12:00, it reads 5 at 11:59 and 0 at 12:00.
    /// </summary>
    private int Sold(string channel, ShopDisplayTabData tab, uint product) =>
        World.State<TownSales>().GetValueOrDefault($"{channel}/{product}") is { } sales && !(tab.NextRenewal(sales.Last) <= Clock.Now) ? sales.Count : 0;

    private void List(Player player, CS_TownShopProductList request)
    {
        if (request.charNo != player.Character.Number || TownTab(request.tabIndex) is not { } tab || ChannelOf(player) is not { } channel)
        {
            player.Refuse<SC_TownShopProductList>(E_RESULT.FAILED_NOT_EXIST);
            return;
        }

        var stock = Tables.Rows<ShopDisplayData>().Where(row => row.RefTabIndex == tab.RefTabIndex).Select(row => new TownShopBuyProduct
        {
            tabIndex = tab.RefTabIndex,
            productIndex = (int)row.ProductIndex,
            buyCount = Sold(channel, tab, row.ProductIndex),
            townLimitCount = Tables.Find<ShopProductData>(row.ProductIndex)!.TownLimitCount,
        });
        player.Send(new SC_TownShopProductList { eResult = E_RESULT.SUCCESSED, townShopBuyProduct = [.. stock] });
    }

    private void Check(Buying buying)
    {
        var product = buying.Product;
        if (TownTabOf(product) is not { } tab)
            return;

        // Being in a town is required even for products without a limit. With a limit of 10 and 8
        // sold, buying 2 passes, while buying 3 makes 11 and is refused.
        if (ChannelOf(buying.Player) is not { } channel)
            buying.Result = E_RESULT.FAILED_INVALID_USER_HOST_STATE;
        else if (product.HasTownLimit && Sold(channel, tab, product.ProductIndex) + buying.Count > product.TownLimitCount)
            buying.Result = E_RESULT.FAILED_SHOP_PURCHASE_LIMIT;
    }

    private void TakeFromStock(Bought bought)
    {
        var product = bought.Product.ProductIndex;
        // Adds to what Sold returns, not to the stored count, so sales from before a renewal drop
        // out: 8 old ones and 2 new ones are stored as 2.
        if (bought.Product.HasTownLimit && TownTabOf(bought.Product) is { } tab && ChannelOf(bought.Player) is { } channel)
            World.State<TownSales>()[$"{channel}/{product}"] = new(Sold(channel, tab, product) + bought.Count, Clock.Now);
    }

    /// <summary>By map, channel and product.</summary>
    private sealed class TownSales : Purchases<string>;
}
