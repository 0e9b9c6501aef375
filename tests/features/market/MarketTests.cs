using Server;
using static E_RESULT;

namespace Tests.Server;

public sealed class MarketTests : ServerTest
{
    private const int Ore = 180015, Potion = 3000400, Ring = 187402;

    public static GivenCharacter Trader => new()
    {
        Rewards = [Reward.Of(E_REWARD_TYPE.SAPPHIRE, 5000), Reward.Of(E_REWARD_TYPE.ITEM, 100, Ore), Reward.Of(E_REWARD_TYPE.ITEM, 1, Ring)],
    };

    [Theory]
    [InlineData(Ore, 0, 5, FAILED_MARKET_SELL_INVALID_PARAM)]
    [InlineData(Ore, -1, 5, FAILED_MARKET_SELL_INVALID_PARAM)]
    [InlineData(Ore, 101, 5, FAILED_MARKET_SELL_INVALID_PARAM)]
    [InlineData(Ore, 1, 0, FAILED_MARKET_SELL_PRICE_RANGE)]
    [InlineData(Ore, 1, -5, FAILED_MARKET_SELL_PRICE_RANGE)]
    [InlineData(Ore, 4, long.MaxValue / 2, FAILED_MARKET_SELL_PRICE_RANGE)]
    [InlineData(Potion, 1, 5, FAILED_MARKET_EXCHAGE_NOT_ALLOW)]
    public void A_bad_listing_is_refused(int item, short count, long price, E_RESULT refusal)
    {
        var seller = Play(Trader);
        Assert.Equal(refusal, Sell(seller, "Player1", item, count, price).eResult);
        Assert.Equal(100, StackOf("Player1", Ore).wStackCnt);
    }

    [Fact]
    public void One_buyer_gets_the_very_piece_and_the_seller_is_paid_once()
    {
        var (seller, first, second) = (Play(Trader), Play(new() { Rewards = [Reward.Of(E_REWARD_TYPE.SAPPHIRE, 1000)] }), Play(Trader));
        server.Run(world => Named(world, "Player1").State<Bag>().Update(Named(world, "Player1").State<Bag>().StackOf(Ring) with { nLv = 7 }));
        var id = Sell(seller, "Player1", Ring, 1, 1000).marketItem.marketId;

        Assert.Equal(FAILED_MARKET_MINE, Buy(seller, id).eResult);
        Assert.Equal(FAILED_MARKET_NOT_MINE, first.Ask<SC_MarketSellCancel>(new CS_MarketSellCancel { marketId = id }).eResult);
        Assert.Equal(FAILED_MARKET_INCOME_GET_NOT_SOLD, Collect(seller, id).eResult);
        Assert.Equal(SUCCESSED, Buy(first, id).eResult);
        Assert.Equal((FAILED_MARKET_BUY_NOT_ONSALE, 5000), Buy(second, id) is var late ? (late.eResult, late.remainSapphire) : default);
        Assert.Equal(FAILED_MARKET_NOT_MINE, Collect(first, id).eResult);
        Assert.Equal(950, Collect(seller, id).gainSapphire);
        Assert.NotEqual(SUCCESSED, Collect(seller, id).eResult);

        TakeMail(first, "Player2");
        Assert.Equal(7, StackOf("Player2", Ring).nLv);
    }

    [Fact]
    public void An_expired_listing_can_only_be_taken_back()
    {
        var (seller, buyer) = (Play(Trader), Play(Trader));
        var id = Sell(seller, "Player1", Ore, 10, 5).marketItem.marketId;
        server.Advance(TimeSpan.FromHours(49));

        Assert.Equal(FAILED_MARKET_BUY_ITEM_EXPIRED, Buy(buyer, id).eResult);
        Assert.Equal(SUCCESSED, seller.Ask<SC_MarketSellCancel>(new CS_MarketSellCancel { marketId = id }).eResult);
        Assert.Equal(E_MARKET_HISTORY_ACTION.SALE_EXPIRED, seller.Ask<SC_MarketHistoryList>(new CS_MarketHistoryList()).historyList.Single().action);
    }

    private static Character Named(global::Server.World world, string name) => world.Accounts.FindCharacter(name)!;

    private static SC_MarketBuy Buy(ThinClient buyer, long id) => buyer.Ask<SC_MarketBuy>(new CS_MarketBuy { marketId = id });

    private static SC_MarketIncomeGet Collect(ThinClient seller, long id) => seller.Ask<SC_MarketIncomeGet>(new CS_MarketIncomeGet { marketId = id });

    private InvenItem StackOf(string name, int item) => server.Run(world => Named(world, name).State<Bag>().StackOf(item));

    private SC_MarketSell Sell(ThinClient seller, string name, int item, short count, long price) =>
        seller.Ask<SC_MarketSell>(new CS_MarketSell { itemSerial = StackOf(name, item).itemSerial, sellCount = count, piecePrice = price });

    private void TakeMail(ThinClient player, string name) =>
        player.Ask<SC_MailRetrieveArr>(new CS_MailRetrieveArr { mailIds = server.Run(world => world.Get<Mails>().LettersOf(Named(world, name)).Select(letter => letter.Id).ToArray()) });
}
