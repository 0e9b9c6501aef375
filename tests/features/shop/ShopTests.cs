/*
 * Tests the shop over the wire: a thin client sends an order to a local server, and the test
 * compares the result code and what the character then holds. Most orders go through Order, which
 * turns a character's name into its number, while slots, coupons and the town buff have packets of
 * their own. Holdings reads the balances and items of Player1 from the server, so a test can show
 * that a refusal cost nothing. Limits that depend on time are tried by moving the server's clock,
 * and lasting state by killing or restarting the server. PackageTests shares Order and Named.
 */
using Server;
using static E_RESULT;

namespace Tests.Server;

public sealed class ShopTests : ServerTest
{
    /// <summary>
    /// These are constants because attribute arguments such as those of InlineData must be.
    /// </summary>
    public const uint FreeBox = 280101, OneBox = 280111, TierBox = 280112, TenBoxes = 280113, LordsBox = 280121, RubyExchange = 280201, FirstRubies = 280202;
    public const uint Gold = 280301, WeekendGold = 280304, Wings = 280403, DailyGift = 280501, Potions = 280502, BagSlots = 280520, PresetSlot = 280521;
    public const uint WeekdayTicket = 280535, NewcomersSet = 280509, ReturnersSet = 280510, Banner = 280001, TownOre = 280902, TownScroll = 280906, StepBox = 280701, ThreeADay = 280505, GuildFeast = 660301, GuildHorn = 720001;
    private const uint RuneSlots = 630001, PetSlots = 640013, MoonstoneSlots = 650013;
    public const int Track = 280001, Ring = 187402, RaisedChances = 740004;

    /// <summary>
    /// The 250 rubies are too few for TenBoxes at 300, but 50 of the 60 diamonds can fill the gap.
    /// Several expected refusals and balances rest on these amounts.
    /// </summary>
    private static GivenCharacter Buyer => new() { Gold = 100_000, Rewards = [Reward.Of(E_REWARD_TYPE.CHAR_CASH, 250), Reward.Of(E_REWARD_TYPE.USER_CASH, 60)] };

    /// <summary>
    /// The rows go from malformed counts and amounts of diamonds to missing money, level, sale
    /// time, place and guild. TenBoxes fails with 0 diamonds because 250 rubies are too few, and
    /// with 61 because the buyer has 60. BagSlots is refused here since slots are sold through
    /// another packet.
    /// </summary>
    [Theory]
    [InlineData(Potions, 0, 0, FAILED_WRONG_INPUT1)]
    [InlineData(Potions, ushort.MaxValue, 0, FAILED_WRONG_INPUT1)]
    [InlineData(Potions, 1, 20, FAILED_WRONG_INPUT1)]
    [InlineData(FreeBox, 2, 0, FAILED_WRONG_INPUT1)]
    [InlineData(OneBox, 1, -1, FAILED_WRONG_INPUT1)]
    [InlineData(OneBox, 1, int.MinValue, FAILED_WRONG_INPUT1)]
    [InlineData(OneBox, 1, 31, FAILED_WRONG_INPUT1)]
    [InlineData(BagSlots, 1, 0, FAILED_WRONG_INPUT1)]
    [InlineData(Gold, 1000, 0, FAILED_NOT_ENOUGH_CASH)]
    [InlineData(TenBoxes, 1, 0, FAILED_NOT_ENOUGH_CASH)]
    [InlineData(TenBoxes, 1, 61, FAILED_NOT_ENOUGH_CASH)]
    [InlineData(LordsBox, 1, 0, FAILED_CHARACTER_LEVEL_LIMIT)]
    [InlineData(WeekendGold, 1, 0, FAILED_NOT_EXIST)]
    [InlineData(TierBox, 1, 0, FAILED_NOT_EXIST)]
    [InlineData(WeekdayTicket, 1, 0, FAILED_STACK_FULL)]
    [InlineData(TownOre, 1, 0, FAILED_INVALID_USER_HOST_STATE)]
    [InlineData(Banner, 1, 0, FAILED_NOT_ENOUGH_MATERIAL)]
    [InlineData(GuildFeast, 1, 0, FAILED_NOT_EXIST_GUILD)]
    [InlineData(GuildHorn, 1, 0, FAILED_GUILD_WRONG_MASTER)]
    [InlineData(7u, 1, 0, FAILED_NOT_EXIST)]
    public void A_refused_order_changes_nothing(uint product, ushort count, int userCash, E_RESULT refusal)
    {
        var player = Play(Buyer);
        // Taken after Play, so that the starting gifts are already counted.
        var before = Holdings();
        var reply = Order(player, server, "Player1", product, count, userCash);
        Assert.Equal((refusal, 0), (reply.eResult, reply.resultReward.charNo));
        Assert.Equal(before, Holdings());
    }

    [Fact]
    public void An_order_is_for_the_own_character_and_needs_room()
    {
        // The second player is there to own a character whose number the first one can send.
        var (player, _) = (Play(Buyer), Play(Buyer));
        Assert.Equal(FAILED_WRONG_INPUT1, Order(player, server, "Player2", Potions).eResult);
        Assert.Equal(SUCCESSED, Order(player, server, "Player1", TenBoxes, userCash: 50).eResult);
        // The rings are counted from the slots still free after the first purchase and leave ten
        // of them. The rubies are filled up to 300 so that the next refusal is about room and not
        // about money.
        server.Run(world => world.Grant(Named(world, "Player1"), E_REWARD_WHY.CHEAT,
            Reward.Of(E_REWARD_TYPE.CHAR_CASH, 300), Reward.Of(E_REWARD_TYPE.ITEM, Named(world, "Player1").State<Bag>().FreeSlots(InventoryOfCharacter.Bag.item) - 10, Ring)));
        var before = Holdings();
        Assert.Equal((300, 10), (before.CharacterCash, before.UserCash));
        Assert.Equal(FAILED_NOT_ENOUGH_ITEM_INVEN_SLOT, Order(player, server, "Player1", TenBoxes).eResult);
        Assert.Equal(before, Holdings());
    }

    [Fact]
    public void A_rising_price_is_paid_as_it_was_seen_and_starts_again_each_day()
    {
        var player = Play(Buyer);
        Assert.Equal(1, Order(player, server, "Player1", RubyExchange).priceIncrementProductPurchaseCountResult);
        // The client sends the number of purchases it has seen. Step 0 is out of date after the
        // first purchase, so the order is refused and the reply carries the true count, 1, with
        // which the next one succeeds.
        Assert.Equal((FAILED_SHOP_INCREMENT_WRONG_PURCHASE_COUNT_INFO, 1), Exchange(step: 0));
        Assert.Equal((SUCCESSED, 2), Exchange(step: 1));
        // Two purchases are paid, 22,000 and 30,000. The refused one in between cost nothing.
        Assert.Equal(100_000 - 22_000 - 30_000, Holdings().Gold);
        // The number is looked up while the buyer is online, because NumberOf searches the players
        // in the world and the check after the kill goes through the accounts.
        var buyer = NumberOf(server, "Player1");
        Assert.Equal(2, AfterKill(world => world.Accounts.FindCharacter(buyer)!.State<ShopPurchases>()[RubyExchange].Count));
        // Thirteen hours cross the daily reset. An order with the old count 2 is refused, and the
        // count starts again at 0.
        server.Advance(TimeSpan.FromHours(13));
        Assert.Equal((FAILED_SHOP_INCREMENT_PASS_RESET_TIME, 0), Exchange(step: 2));

        (E_RESULT, int) Exchange(int step) =>
            Order(player, server, "Player1", RubyExchange, step: step) is var reply ? (reply.eResult, reply.priceIncrementProductPurchaseCountResult) : default;
    }

    /// <summary>
    /// The second advance adds to the first: FreeBox is still refused after 7 hours and sold after
    /// 9, DailyGift after 11 and 13.
    /// </summary>
    [Theory]
    [InlineData(FreeBox, 7, 2)]
    [InlineData(DailyGift, 11, 2)]
    public void A_free_product_comes_back_by_the_clock(uint product, int tooFewHours, int moreHours)
    {
        var player = Play();
        Assert.Equal(SUCCESSED, Order(player, server, "Player1", product).eResult);
        server.Advance(TimeSpan.FromHours(tooFewHours));
        // The check that the client can ask for beforehand must give the same answer as the order
        // itself.
        Assert.Equal(FAILED_SHOP_PURCHASE_LIMIT, player.Ask<SC_ShopPurchaseLimitCheck>(
            new CS_ShopPurchaseLimitCheck { shopProductIndex = product, orderCount = 1, charNo = NumberOf(server, "Player1") }).result);
        Assert.Equal(FAILED_SHOP_PURCHASE_LIMIT, Order(player, server, "Player1", product).eResult);
        server.Advance(TimeSpan.FromHours(moreHours));
        Assert.Equal(SUCCESSED, Order(player, server, "Player1", product).eResult);
    }

    [Fact]
    public void An_accounts_limit_holds_for_its_other_characters()
    {
        Assert.Equal(SUCCESSED, Order(Play(Buyer with { Level = 10 }), server, "Player1", FirstRubies).eResult);
        using var second = new ThinClient();
        // The same Serial puts the second character on the first one's account. It has bought
        // nothing itself, so the refusal can come only from the shared limit.
        second.Play(server, Buyer with { Serial = "Player1", Name = "Second", Level = 10 });
        Assert.Equal(FAILED_SHOP_PURCHASE_LIMIT, Order(second, server, "Second", FirstRubies).eResult);
    }

    [Fact]
    public void A_channel_shares_its_stock_until_it_is_renewed()
    {
        // ToList makes the players once and in order. A lazy query would start new ones each time
        // it is read.
        var players = Enumerable.Range(0, 3).Select(_ => Play(Buyer with { Map = 1002 })).ToList();
        // The channel has two scrolls, so the third buyer is refused although he has bought none.
        Assert.Equal([SUCCESSED, SUCCESSED, FAILED_SHOP_PURCHASE_LIMIT], players.Select((player, index) => Order(player, server, $"Player{index + 1}", TownScroll).eResult));
        Assert.Equal(FAILED_NOT_EXIST, players[0].Ask<SC_BuyTownTimeBuff>(new CS_BuyTownTimeBuff()).result);
        server.Advance(TimeSpan.FromHours(5));
        // The stock is back after five hours, but the first buyer's own limit still holds. The
        // third, who got nothing before, can buy now.
        Assert.Equal(FAILED_SHOP_PURCHASE_LIMIT, Order(players[0], server, "Player1", TownScroll).eResult);
        Assert.Equal(SUCCESSED, Order(players[2], server, "Player3", TownScroll).eResult);

        // The buff that he has stayed for waits while his line is down, or the server.
        var pass = players[0].Wait<SC_ReconnectInfo>();
        players[0].LoseConnection(server);
        Kill();
        Reconnect(players[0], pass);
        Assert.Equal(SUCCESSED, players[0].Ask<SC_BuyTownTimeBuff>(new CS_BuyTownTimeBuff()).result);
        Assert.Equal(FAILED_NOT_EXIST, players[0].Ask<SC_BuyTownTimeBuff>(new CS_BuyTownTimeBuff()).result);
    }

    [Fact]
    public void Boxes_hold_better_gear_while_an_event_raises_their_chances()
    {
        var usual = AverageGrade();
        // The second server gets an accounts file of its own, so its buyer starts afresh and the
        // event is the difference between the two averages.
        Restart(settings => settings with { Accounts = Path.Combine(folder, "second.db"), BonusEvents = [RaisedChances] });
        // The draws are random, so the gain is checked against a range and not an exact number.
        Assert.InRange(AverageGrade() - usual, 0.05, 0.35);

        double AverageGrade()
        {
            const int orders = 50;
            var player = Play(new() { Rewards = [Reward.Of(E_REWARD_TYPE.CHAR_CASH, orders * 300)] });
            // The name is read from the world because the player of the second run need not have
            // the same one as the first.
            var name = server.Run(static world => world.Players[0].Character.Name);
            return Enumerable.Range(0, orders).SelectMany(_ => Open(player, name)).Average();
        }

        // The bag is emptied for the next ones.
        List<int> Open(ThinClient player, string name)
        {
            // The grades come from the items as they were drawn, listed in the reply. Clearing the
            // bag after each order keeps fifty orders from running out of room.
            var drawn = Order(player, server, name, TenBoxes).resultReward.rewardInvenItemUnmergeArr;
            return server.Run(world =>
            {
                Named(world, name).State<Bag>().Items.Clear();
                return drawn.Select(item => world.Tables.Find<ItemRawData>(item.refIndex)!.grade).ToList();
            });
        }
    }

    [Fact]
    public void Slots_end_at_their_cap()
    {
        var player = Play(new() { Level = 10, Rewards = [Reward.Of(E_REWARD_TYPE.CHAR_CASH, 5000)] });
        var buyer = NumberOf(server, "Player1");
        // An order that passes the cap by one is refused as a whole and not cut down. With 140 the
        // bag reaches 800 exactly, and 5000 - 3600 = 1400 rubies makes 10 a slot. Had the refused
        // order been charged, 3600 would not be left.
        Assert.Equal(FAILED_SHOP_INVEN_SIZE_MAX, Expand(BagSlots, 141).eResult);
        Assert.Equal(FAILED_WRONG_INPUT1, Expand(Potions, 1).eResult);
        Assert.Equal((800, 3600), Expand(BagSlots, 140) is var reply ? (reply.invenItemSize, reply.remainCharCash) : default);
        Assert.Equal([SUCCESSED, SUCCESSED, SUCCESSED, FAILED_SHOP_INVEN_SIZE_MAX], Enumerable.Range(0, 4).Select(_ =>
            player.Ask<SC_ShopBuyCharPresetSlot>(new CS_ShopBuyCharPresetSlot { shopProductIndex = PresetSlot, orderCount = 1, charNo = buyer }).eResult));
        // Each product must enlarge the inventory of its own item type, which the reply names.
        Assert.Equal(
            [E_ITEM_TYPE.RUNE, E_ITEM_TYPE.PET_MATERIAL, E_ITEM_TYPE.MOONSTONE],
            ((uint[])[RuneSlots, PetSlots, MoonstoneSlots]).Select(product => (E_ITEM_TYPE)Expand(product, 1).invenType));

        SC_ShopBuyCharInventorySlot Expand(uint product, ushort count) =>
            player.Ask<SC_ShopBuyCharInventorySlot>(new CS_ShopBuyCharInventorySlot { shopProductIndex = product, orderCount = count, charNo = buyer });
    }

    [Fact]
    public void Who_is_new_or_came_back_has_an_offer_for_a_week()
    {
        var player = Play(Buyer);
        var buyer = NumberOf(server, "Player1");
        Assert.Equal((FAILED_NOT_EXIST, SUCCESSED), (Buy(ReturnersSet), Buy(NewcomersSet)));

        // A server that dies after days of play makes no absence of them.
        server.Advance(TimeSpan.FromDays(15));
        // The player was online for these fifteen days and the kill gives him no regular logout.
        // The time must still count as played, so he is no returner.
        Kill();
        player.LogIn(server, "Player1");
        player.Enter(buyer);
        Assert.Equal(FAILED_NOT_EXIST, Buy(ReturnersSet));

        player.LoseConnection(server);
        // This time the line is lost first, so the same fifteen days are an absence.
        server.Advance(TimeSpan.FromDays(15));
        player.LogIn(server, "Player1");
        player.Enter(buyer);
        // The last status received is the one of this login. Its end must lie ahead of the
        // server's clock.
        Assert.InRange(player.TakeAll<SC_CharacterUsageStatus>()[^1].returnedTill, ServerClock.ToEpoch(server.Run(world => world.Clock.Now)), int.MaxValue);
        // By now thirty days have passed since the start, so the offer for newcomers is over.
        Assert.Equal((SUCCESSED, FAILED_NOT_EXIST), (Buy(ReturnersSet), Buy(NewcomersSet)));

        server.Advance(TimeSpan.FromDays(8));
        Assert.Equal(FAILED_NOT_EXIST, Buy(ReturnersSet));

        E_RESULT Buy(uint product) => Order(player, server, "Player1", product).eResult;
    }

    [Fact]
    public void A_coupon_needs_the_accounts_token_and_pays_once()
    {
        var player = Play();
        // The token is checked before the coupon is used up: the same code still pays below.
        Assert.Equal(D_COUPON.WRONG_ZELQO_TOKEN, Redeem("WELCOME", "stolen"));
        // Case makes no difference. The code pays in small letters, and in capitals it then counts
        // as used.
        Assert.Equal(
            [D_COUPON.WRONG_COUPON_NUMBER, D_COUPON.END_OF_USAGE, D_COUPON.USE_DONE, D_COUPON.USED_COUPON],
            ((string[])["NOTHING", "FIRSTLIGHT", "welcome", "WELCOME"]).Select(code => Redeem(code, "token")));

        D_COUPON Redeem(string code, string token) => player.Ask<SC_UseCoupon>(new CS_UseCoupon { couponNum = code, zelqoToken = token }).resultCode;
    }

    /// <summary>
    /// The character is named apart from the client that sends, so a test can order for somebody
    /// else's. He must be in the world, or the lookup of his number throws.
    /// </summary>
    internal static SC_ShopBuyProduct Order(ThinClient player, LocalServer server, string name, uint product, ushort count = 1, int userCash = 0, int step = 0) =>
        player.Ask<SC_ShopBuyProduct>(new CS_ShopBuyProduct
        {
            shopProductIndex = product,
            orderCount = count,
            charNo = NumberOf(server, name),
            reqUseUserCash = userCash,
            priceIncrementProductPurchaseCount = step,
        });

    /// <summary>
    /// Inside Tests.Server the plain name Server means this namespace, hence global::. Single
    /// throws if no player or more than one has the name.
    /// </summary>
    internal static Character Named(global::Server.World world, string name) => world.Players.Select(player => player.Character).Single(character => character.Name == name);

    private static long NumberOf(LocalServer server, string name) => server.Run(world => Named(world, name).Number);

    /// <summary>
    /// All four values are read in one run on the server, so they belong to the same moment. Items
    /// adds up stack sizes, so a stack that grows shows as well as a new item. The pattern with var
    /// matches whatever it is given and serves to name the buyer.
    /// </summary>
    private (long Gold, long CharacterCash, long UserCash, int Items) Holdings() => server.Run(world => Named(world, "Player1") is var buyer
        ? (buyer.Balance(CurrencyType.Gold), buyer.Balance(CurrencyType.CharacterCash), buyer.Balance(CurrencyType.UserCashPaid), buyer.State<Bag>().Items.Sum(item => item.wStackCnt))
        : default);
}
