/*
 * Trades on the server's market through thin clients and checks that pieces and sapphires are
 * neither lost nor doubled. A listing is made by Sell and ends by a purchase, a cancellation or a
 * sale to the server. What was bought or taken back reaches its owner by mail, and the seller has
 * to collect his income himself. Buy, Sell and Collect return the server's replies, while StackOf
 * and MailsOf look directly into its world. The last test mixes all of these at random and kills
 * the server again and again.
 */
using Server;
using static E_RESULT;

namespace Tests.Server;

public sealed class MarketTests : ServerTest
{
    private const int Ore = 180015, Potion = 3000400, Ring = 187402;

    /// <summary>
    /// The tests count on these amounts: 101 ores are one too many, and a buyer who isn't charged
    /// still has 5000 sapphires.
    /// </summary>
    public static GivenCharacter Trader => new()
    {
        Rewards = [Reward.Of(E_REWARD_TYPE.SAPPHIRE, 5000), Reward.Of(E_REWARD_TYPE.ITEM, 100, Ore), Reward.Of(E_REWARD_TYPE.ITEM, 1, Ring)],
    };

    /// <summary>
    /// The count must lie between one and what the stack holds. The huge price is there for its
    /// product: four times long.MaxValue / 2 doesn't fit into a long and would wrap round to -4, so
    /// it must be refused by its range.
    /// </summary>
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
        // A refused listing must leave the stack whole.
        Assert.Equal(100, StackOf("Player1", Ore).wStackCnt);
    }

    [Fact]
    public void One_buyer_gets_the_very_piece_and_the_seller_is_paid_once()
    {
        // The first buyer owns exactly the price. The second could pay as well, so only the
        // earlier sale can be the reason for his refusal.
        var (seller, first, second) = (Play(Trader), Play(new() { Rewards = [Reward.Of(E_REWARD_TYPE.SAPPHIRE, 1000)] }), Play(Trader));
        // The level marks this ring before it is listed. At the end it shows that the buyer got
        // this piece and not a new one of the same kind.
        server.Run(world => Named(world, "Player1").State<Bag>().Update(Named(world, "Player1").State<Bag>().StackOf(Ring) with { nLv = 7 }));
        var id = Sell(seller, "Player1", Ring, 1, 1000).marketItem.marketId;

        Assert.Equal(FAILED_MARKET_MINE, Buy(seller, id).eResult);
        Assert.Equal(FAILED_MARKET_NOT_MINE, first.Ask<SC_MarketSellCancel>(new CS_MarketSellCancel { marketId = id }).eResult);
        Assert.Equal(FAILED_MARKET_INCOME_GET_NOT_SOLD, Collect(seller, id).eResult);
        Assert.Equal(SUCCESSED, Buy(first, id).eResult);
        // The pattern is always true and only gives the reply a name, so that both its result and
        // the untouched balance can be compared.
        Assert.Equal((FAILED_MARKET_BUY_NOT_ONSALE, 5000), Buy(second, id) is var late ? (late.eResult, late.remainSapphire) : default);
        Assert.Equal(FAILED_MARKET_NOT_MINE, Collect(first, id).eResult);
        // Five in a hundred are kept as commission, so 1000 bring 950. A second collection must
        // not succeed.
        Assert.Equal(950, Collect(seller, id).gainSapphire);
        Assert.NotEqual(SUCCESSED, Collect(seller, id).eResult);

        // A bought piece is mailed, so it has to be taken from the mailbox before it can be found
        // in the bag.
        first.Ask<SC_MailRetrieveArr>(new CS_MailRetrieveArr { mailIds = MailsOf("Player2", static _ => true) });
        Assert.Equal(7, StackOf("Player2", Ring).nLv);
    }

    [Fact]
    public void Who_was_away_hears_of_a_sale_once()
    {
        var (seller, buyer) = (Play(Trader), Play(Trader));
        var id = Sell(seller, "Player1", Ore, 10, 5).marketItem.marketId;
        seller.LoseConnection(server);
        // The sale happens while the seller is away, so the notice can't reach him at once and has
        // to wait for his next login.
        server.Advance(TimeSpan.FromMinutes(1));
        Assert.Equal(SUCCESSED, Buy(buyer, id).eResult);

        Assert.Equal([id], SalesHeard());
        Assert.Empty(SalesHeard());

        // Each call is a login of its own, ended when the client is disposed. The first hears of
        // the sale, and the second must hear nothing.
        List<long> SalesHeard()
        {
            using var again = new ThinClient();
            again.LogIn(server, "Player1");
            again.Enter(server.Run(static world => Named(world, "Player1").Number));
            return again.TakeAll<SC_MarketSoldNotice>().ConvertAll(static notice => notice.marketItem.marketId);
        }
    }

    [Fact]
    public void Who_is_alone_sells_one_listing_of_each_item_a_day_to_the_server()
    {
        // The first two listings differ only in price: at 3 the server buys, at 4 it doesn't. The
        // third is cheap enough but the second ore listing that day, so it has to wait. The ring
        // is another item and is sold beside the ore.
        var seller = Play(Trader);
        (int Item, short Count, long Price)[] sales = [(Ore, 30, 4), (Ore, 30, 3), (Ore, 10, 3), (Ring, 1, 80)];
        var ids = Array.ConvertAll(sales, sale => Sell(seller, "Player1", sale.Item, sale.Count, sale.Price).marketItem.marketId);
        server.Advance(TimeSpan.FromMinutes(6));

        Assert.Equal([FAILED_MARKET_INCOME_GET_NOT_SOLD, SUCCESSED, FAILED_MARKET_INCOME_GET_NOT_SOLD, SUCCESSED], Array.ConvertAll(ids, id => Collect(seller, id).eResult));
        server.Advance(TimeSpan.FromDays(1));
        // A day later the third listing is sold too, while the first is still too dear.
        Assert.Equal([FAILED_MARKET_INCOME_GET_NOT_SOLD, SUCCESSED], new[] { ids[0], ids[2] }.Select(id => Collect(seller, id).eResult));

        // Whoever ends his game, and the server with it, finds it sold when he comes back after some days.
        var last = Sell(seller, "Player1", Ore, 10, 3).marketItem.marketId;
        server.Advance(TimeSpan.FromDays(3));
        Assert.Equal(SUCCESSED, Collect(seller, last).eResult);
    }

    [Fact]
    public void An_expired_listing_can_only_be_taken_back()
    {
        var (seller, buyer) = (Play(Trader), Play(Trader));
        var id = Sell(seller, "Player1", Ore, 10, 5).marketItem.marketId;
        // After 49 hours the time of the listing is over, though it is still stored. Nobody can
        // buy it, but the seller can take it back, and his history names it as expired, not as
        // cancelled.
        server.Advance(TimeSpan.FromHours(49));

        Assert.Equal(FAILED_MARKET_BUY_ITEM_EXPIRED, Buy(buyer, id).eResult);
        Assert.Equal(SUCCESSED, seller.Ask<SC_MarketSellCancel>(new CS_MarketSellCancel { marketId = id }).eResult);
        Assert.Equal(E_MARKET_HISTORY_ACTION.SALE_EXPIRED, seller.Ask<SC_MarketHistoryList>(new CS_MarketHistoryList()).historyList.Single().action);
    }

    [Fact]
    public void Of_a_stack_that_comes_back_as_much_can_be_taken_as_has_room()
    {
        var seller = Play(Trader);
        var most = server.Run(static world => world.Tables.Find<ItemRawData>(Ore)!.MaxStack);
        // Fills the stack to its limit, so that a full one can be listed. Half a stack gained
        // afterwards leaves room for only part of what comes back.
        Gain(most - 100);
        var id = Sell(seller, "Player1", Ore, (short)most, 5).marketItem.marketId;
        Gain(most / 2);
        Assert.Equal(SUCCESSED, seller.Ask<SC_MarketSellCancel>(new CS_MarketSellCancel { marketId = id }).eResult);
        Assert.Equal(SUCCESSED, seller.Ask<SC_MailRetrieveArr>(new CS_MailRetrieveArr { mailIds = MailsOf("Player1", static _ => true) }).result);
        // With a limit of 1000, the bag holds 500 when the full stack returns. If a mail could
        // only be taken whole, it would stay at 500, so at least 900 shows that it was taken in
        // part.
        Assert.InRange(StackOf("Player1", Ore).wStackCnt, most * 0.9, most);

        void Gain(int count) => server.Run(world => world.Grant(Named(world, "Player1"), E_REWARD_WHY.CHEAT, Reward.Of(E_REWARD_TYPE.ITEM, count, Ore)));
    }

    [Fact]
    public void A_server_killed_in_random_trading_keeps_every_item_and_sapphire()
    {
        string[] names = ["Player1", "Player2", "Player3"];
        // The fixed seed makes the same random choices in each run.
        var (players, random) = (Array.ConvertAll(names, _ => Play(Trader)), new System.Random(3));
        var before = server.Run(Wealth);
        for (var kill = 0; kill < 8; kill++)
        {
            for (var step = 0; step < 40; step++)
            {
                var who = random.Next(names.Length);
                // Picks one of the five latest ids. It may belong to anybody, be sold already or
                // not exist at all, so refusals are part of the mixture.
                var id = server.Run(world => world.State<MarketListings>().LastId) - random.Next(5);
                // Nothing waits for the replies, so a kill can strike while requests are under
                // way. Selling has two chances in six, to keep the market supplied.
                players[who].Send(random.Next(6) switch
                {
                    0 or 1 => new CS_MarketSell { itemSerial = StackOf(names[who], Ore).itemSerial, sellCount = (short)random.Next(1, 9), piecePrice = 20 },
                    2 => new CS_MarketBuy { marketId = id },
                    3 => new CS_MarketSellCancel { marketId = id },
                    4 => new CS_MarketIncomeGet { marketId = id },
                    _ => new CS_MailRetrieveArr { mailIds = MailsOf(names[who], static letter => letter.Reward is { refIndex: Ore } or { type: E_REWARD_TYPE.SAPPHIRE }) },
                });
                if (step % 8 == 0)
                    players[who].CatchUp();
            }
            Assert.Equal(before, AfterKill(Wealth));
        }
        // Without this, the totals would also agree if no trade had ever gone through.
        Assert.Contains(players.SelectMany(static player => player.TakeAll<SC_MarketIncomeGet>()), static reply => reply.gainSapphire > 0);

        // At 20 sapphires a piece, the commission is one for each piece sold.
        (long Ore, long Sapphires) Wealth(global::Server.World world)
        {
            var characters = names.Select(name => Named(world, name)).ToList();
            // A lookup gives an empty group for a state that no listing has, so its sum is zero.
            var listings = world.State<MarketListings>().ById.Values.ToLookup(listing => listing.state, listing => (long)listing.invenItem.wStackCnt);
            var mail = characters.SelectMany(world.Get<Mails>().LettersOf).Select(letter => letter.Reward).ToList();
            var sold = characters.SelectMany(character => character.State<MarketRecord>().Entries).Where(entry => entry.action == E_MARKET_HISTORY_ACTION.SOLD);
            // Ore counts in bags, in open listings and in mails. For sapphires, a sale of five
            // pieces takes 100 from the buyer, leaves 95 to be collected and enters five pieces as
            // sold, so the sum stays the same. Once collected, the 95 count as the seller's own. A
            // sold listing's ore isn't counted, because the buyer has it by then.
            return (
                characters.Sum(character => character.State<Bag>().StackOf(Ore).wStackCnt) + listings[E_MARKET_STATE.ON_SALE].Sum() + mail.Where(reward => reward.refIndex == Ore).Sum(reward => reward.amount),
                characters.Sum(character => Currencies.WithTotals(character, new SC_MarketBuy()).remainSapphire) + listings[E_MARKET_STATE.SOLD].Sum() * 19
                    + mail.Where(reward => reward.type == E_REWARD_TYPE.SAPPHIRE).Sum(reward => reward.amount) + sold.Sum(entry => entry.stackCount));
        }
    }

    private static Character Named(global::Server.World world, string name) => world.Accounts.FindCharacter(name)!;

    private static SC_MarketBuy Buy(ThinClient buyer, long id) => buyer.Ask<SC_MarketBuy>(new CS_MarketBuy { marketId = id });

    private static SC_MarketIncomeGet Collect(ThinClient seller, long id) => seller.Ask<SC_MarketIncomeGet>(new CS_MarketIncomeGet { marketId = id });

    /// <summary>
    /// Reads the server's own bag, not what a client was told. It is therefore also right while
    /// replies are still unread.
    /// </summary>
    private InvenItem StackOf(string name, int item) => server.Run(world => Named(world, name).State<Bag>().StackOf(item));

    /// <summary>
    /// The name must be that of the seller's character, because the serial is looked up in that bag
    /// just before the request.
    /// </summary>
    private SC_MarketSell Sell(ThinClient seller, string name, int item, short count, long price) =>
        seller.Ask<SC_MarketSell>(new CS_MarketSell { itemSerial = StackOf(name, item).itemSerial, sellCount = count, piecePrice = price });

    /// <summary>
    /// The array is built inside the call, so the letters are gone through on the server and not
    /// later, when they may have changed.
    /// </summary>
    private long[] MailsOf(string name, Func<Letter, bool> which) =>
        server.Run(world => world.Get<Mails>().LettersOf(Named(world, name)).Where(which).Select(letter => letter.Id).ToArray());
}
