/*
 * Keeps all market listings in one world-wide dictionary and moves each from sale through purchase
 * to payout. The handlers set up in Register drive it: a sale takes a stack from the bag and opens
 * a listing, a purchase mails the item and marks the listing sold, and collecting mails the
 * sapphires and removes the listing. The server trades too: Restock renews its offers when the day
 * number changes, and a scheduled ListingSeen lets it buy cheap listings. Searches and statistics
 * read through OnSale, which restocks first.
 */
using static E_RESULT;

namespace Server;

/// <summary>Every listing that is on sale, or sold and not yet paid out.</summary>
internal sealed class MarketListings
{
    /// <summary>
    /// Expiry removes nothing from here. An expired listing keeps the state ON_SALE until its
    /// seller takes it back or the server buys it, and a sold one stays until its income is paid.
    /// </summary>
    public Dictionary<long, MarketItem> ById { get; } = [];
    /// <summary>
    /// Raised before each use and not lowered when a listing goes, because scheduled visits and
    /// untold sales refer to listings by id alone.
    /// </summary>
    public long LastId { get; set; }

    /// <summary>When the server's own offers were last renewed.</summary>
    public int StockedDay { get; set; }

    /// <summary>The items that the server has bought since.</summary>
    public HashSet<uint> Bought { get; } = [];
}

/// <summary>Somebody who is no player sees a listing.</summary>
internal sealed record ListingSeen(long Id);

internal sealed class MarketRecord
{
    /// <summary>Newest first.</summary>
    public List<MarketHistory> Entries { get; } = [];

    /// <summary>Listings whose sale the seller has not heard of yet.</summary>
    public List<long> Untold { get; } = [];
}

/// <summary>Players sell to each other for sapphires. An item is in a bag, a listing or a mail, and moves on in one transaction.</summary>
internal sealed class Market : Feature
{
    /// <summary>
    /// MostListings also counts expired and sold listings that the seller has not cleared away,
    /// since ListingsOf does not look at the state.
    /// </summary>
    private const int MostListings = 10, MostFound = 100, MostHistory = 50;

    /// <summary>The seller of the server's own offers.</summary>
    private const long Nobody = 0;

    /// <summary>What the server spends at most on a listing, so that nobody lives on selling it leather.</summary>
    private const long MostSpent = 300;

    /// <summary>
    /// TimeToBeSeen is the wait between listing an item and the server's first look at it.
    /// </summary>
    private static readonly TimeSpan SalePeriod = TimeSpan.FromDays(2), TimeToBeSeen = TimeSpan.FromMinutes(5);

    private Dictionary<long, MarketItem> Listings => World.State<MarketListings>().ById;

    protected override void Register()
    {
        On<CS_MarketSell>(Sell);
        On<CS_MarketSellCancel>((player, request) => player.Send(new SC_MarketSellCancel { marketId = request.marketId, eResult = TakeBack(player.Character, request.marketId) }));
        On<CS_MarketBuy>(Buy);
        On<CS_MarketIncomeGet>(PayOut);
        On<CS_MarketSearch>(Search);
        On<CS_MarketStatistics>(Count);
        On<CS_MarketMySellList>((player, _) => player.Send(new SC_MarketMySellList { marketItems = [.. ListingsOf(player.Character.Number)] }));
        On<CS_MarketHistoryList>((player, _) => player.Send(new SC_MarketHistoryList { eResult = SUCCESSED, historyList = [.. player.Character.State<MarketRecord>().Entries] }));
        // Catches up on sales that closed while the seller had no actor in the world.
        When<HostEntered>(entered => TellOfSales(entered.Actor.Player));
        When<ListingSeen>(seen => BuyForTheServer(seen.Id));

        // Clients show no item that they do not know, so nobody could collect what it was sold for.
        Updates<MarketListings>((_, market) =>
        {
            // The copy made by ToList is needed because PayOut removes listings from the
            // dictionary being walked.
            foreach (var listing in market.ById.Values.Where(listing => listing.state == E_MARKET_STATE.SOLD && !IsKnown(listing)).ToList())
            {
                if (World.Accounts.FindCharacter(listing.charNo) is { } seller)
                    PayOut(seller, listing);
            }
        });
    }

    /// <summary>
    /// The price of the whole stack: 15 pieces at 20 make 300. Payment, the server's spending
    /// limit, the income and the history all start from this value.
    /// </summary>
    private static long TotalOf(MarketItem listing) => listing.piecePrice * listing.invenItem.wStackCnt;

    private bool IsKnown(MarketItem listing) => Tables.Find<ItemRawData>(listing.invenItem.dwItemIndex) is not null;

    /// <summary>
    /// The comparison is strict, so a listing can still be bought in the very moment it closes.
    /// </summary>
    private bool IsExpired(MarketItem listing) => listing.closeEpochTime < Clock.Epoch;

    /// <summary>An item without a row waits until it has one again.</summary>
    private IEnumerable<MarketItem> ListingsOf(long seller) =>
        Listings.Values.Where(listing => listing.charNo == seller && IsKnown(listing)).OrderBy(listing => listing.marketId);

    /// <summary>
    /// Restock runs at once, but the filter runs only when the caller enumerates, so the result
    /// should be used up before listings change.
    /// </summary>
    private IEnumerable<MarketItem> OnSale()
    {
        Restock();
        return Listings.Values.Where(listing => listing.state == E_MARKET_STATE.ON_SALE && !IsExpired(listing));
    }

    /// <summary>
    /// There is no timer for this. The first search, statistics request or server visit of a day
    /// does the work, and later calls that day return at the first check.
    /// </summary>
    private void Restock()
    {
        var market = World.State<MarketListings>();
        if (market.StockedDay == Clock.Day)
            return;

        market.StockedDay = Clock.Day;
        market.Bought.Clear();
        // Unsold offers of the day before go first, so that they do not pile up beside the new
        // ones. ToList allows removal during the walk.
        foreach (var old in Listings.Values.Where(listing => listing.charNo == Nobody).ToList())
            Listings.Remove(old.marketId);
        // The lookup is taken to succeed, so each stock row must name an item that has a row.
        foreach (var offer in Tables.Rows<MarketStockData>())
            List(Nobody, World.Get<Inventory>().Make(Tables.Find<ItemRawData>(offer.ItemIndex)!, (ushort)offer.Count), offer.PiecePrice);
    }

    /// <summary>
    /// Opens a listing for players and server alike. The caller must already have taken the item
    /// from wherever it was, or it would exist twice.
    /// </summary>
    private MarketItem List(long seller, InvenItem item, long piecePrice)
    {
        var id = ++World.State<MarketListings>().LastId;
        return Listings[id] = new()
        {
            marketId = id,
            charNo = seller,
            piecePrice = piecePrice,
            openEpochTime = Clock.Epoch,
            closeEpochTime = ServerClock.ToEpoch(Clock.Now + SalePeriod),
            state = E_MARKET_STATE.ON_SALE,
            invenItem = item,
        };
    }

    private void Sell(Player player, CS_MarketSell request)
    {
        var (character, serial) = (player.Character, request.itemSerial);
        var reply = new SC_MarketSell { itemSerial = serial, eResult = CheckSale(character, request) };
        if (reply.eResult == SUCCESSED)
        {
            // Take returns what stays in the bag, and the listing gets a copy of that with the
            // sold count. Selling 3 of 10 reports 7 as remaining and lists 3.
            var left = character.State<Bag>().Take(serial, request.sellCount);
            reply.remainStackCount = (short)left.wStackCnt;
            reply.marketItem = List(character.Number, left with { wStackCnt = (ushort)request.sellCount }, request.piecePrice);
            World.At(Clock.Now + TimeToBeSeen, new ListingSeen(reply.marketItem.marketId));
        }
        player.Send(reply);
    }

    /// <summary>
    /// The first matching arm decides. The third arm also catches a missing row, so the arms below
    /// can read the row's exchange type and price limits. With ten listings open, the eleventh is
    /// refused.
    /// </summary>
    private E_RESULT CheckSale(Character character, CS_MarketSell request) =>
        (World.Get<Inventory>().CheckSpendable(character, request.itemSerial, request.sellCount), World.Get<Inventory>().RowOf(character, request.itemSerial)) switch
        {
            (FAILED_ITEM_IS_LOCK, _) => FAILED_ITEM_IS_LOCK,
            (FAILED_WRONG_ITEM_TYPE, _) => FAILED_MARKET_SELL_EQUIP_SOULSTONE,
            (not SUCCESSED, _) or (_, null) => FAILED_MARKET_SELL_INVALID_PARAM,
            (_, { ExchangeType: not E_EXCHANGE_TYPE.ALLOW }) => FAILED_MARKET_EXCHAGE_NOT_ALLOW,
            (_, var row) when !MarketRules.IsPriceAllowed(request.piecePrice, row.ExchangeCostMin, row.ExchangeCostMax) => FAILED_MARKET_SELL_PRICE_RANGE,
            _ when ListingsOf(character.Number).Count() >= MostListings => FAILED_MARKET_SELL_COUNT_MAX_OVER,
            _ => SUCCESSED,
        };

    private E_RESULT TakeBack(Character character, long id)
    {
        if (!Listings.TryGetValue(id, out var listing))
            return FAILED_MARKET_SELL_CANCEL_NO_ITEM;
        if (listing.charNo != character.Number)
            return FAILED_MARKET_NOT_MINE;
        // An expired listing passes here, as its state is still ON_SALE. Only one that is already
        // sold is refused.
        if (listing.state != E_MARKET_STATE.ON_SALE)
            return FAILED_MARKET_NOT_READY_STATE;

        // Once removed, the id is unknown to a second cancel, so the item is mailed back once.
        Listings.Remove(id);
        World.Get<Mails>().SendOwn(character, MailText.Of(TextEnum.MarketMailReturned), listing.invenItem, isReturn: true);
        Record(character, listing, IsExpired(listing) ? E_MARKET_HISTORY_ACTION.SALE_EXPIRED : E_MARKET_HISTORY_ACTION.SALE_CANCEL);
        return SUCCESSED;
    }

    private void Buy(Player player, CS_MarketBuy request)
    {
        var result = TryBuy(player.Character, request.marketId);
        player.Send(Currencies.WithTotals(player.Character, new SC_MarketBuy { marketId = request.marketId, eResult = result }));
    }

    private E_RESULT TryBuy(Character buyer, long id)
    {
        if (!Listings.TryGetValue(id, out var listing) || listing.state != E_MARKET_STATE.ON_SALE)
            return FAILED_MARKET_BUY_NOT_ONSALE;
        if (listing.charNo == buyer.Number)
            return FAILED_MARKET_MINE;
        if (IsExpired(listing))
            return FAILED_MARKET_BUY_ITEM_EXPIRED;
        // Payment is the last check, because it takes the money: a purchase refused above costs
        // nothing, and nothing below can refuse.
        if (!World.TryPay(buyer, out var result, new Money(E_PRICE_TYPE.SAPPHIRE, TotalOf(listing))))
            return result;

        World.Get<Mails>().SendOwn(buyer, MailText.Of(TextEnum.MarketMailBought), listing.invenItem);
        Record(buyer, listing, E_MARKET_HISTORY_ACTION.BUY);
        Close(listing);
        return SUCCESSED;
    }

    /// <summary>So a player who is alone sells too: of each item one listing a day, if it costs no more than the server's own offers.</summary>
    private void BuyForTheServer(long id)
    {
        // Has to come before Bought is read, or yesterday's purchases would still block today's.
        Restock();

        // One that has expired was on sale at the hour of this visit, and the server off.
        if (!Listings.TryGetValue(id, out var listing) || listing.state != E_MARKET_STATE.ON_SALE || TotalOf(listing) > MostSpent
            || !Tables.Rows<MarketStockData>().Any(offer => offer.ItemIndex == listing.invenItem.dwItemIndex && offer.PiecePrice >= listing.piecePrice))
            return;

        // Add fails if the server has already bought this item today, and then it looks again a
        // day later if the listing lasts beyond that. With visits on time, the first comes after 5
        // minutes with 47:55 hours left, the second with 23:55 left, and no third follows.
        if (World.State<MarketListings>().Bought.Add(listing.invenItem.dwItemIndex))
            Close(listing);
        else if (listing.closeEpochTime > ServerClock.ToEpoch(Clock.Now + TimeSpan.FromDays(1)))
            World.At(Clock.Now + TimeSpan.FromDays(1), new ListingSeen(id));
    }

    /// <summary>What is sold waits for its seller to collect the income.</summary>
    private void Close(MarketItem listing)
    {
        // Without a character to pay there is no income to wait for, so the listing ends here.
        if (World.Accounts.FindCharacter(listing.charNo) is not { } seller)
        {
            Listings.Remove(listing.marketId);
            return;
        }

        // This stores a changed copy. The caller's variable still says ON_SALE, so the state must
        // be read from the dictionary afterwards.
        Listings[listing.marketId] = listing with { state = E_MARKET_STATE.SOLD };
        Record(seller, listing, E_MARKET_HISTORY_ACTION.SOLD);
        seller.State<MarketRecord>().Untold.Add(listing.marketId);
        // A seller without an actor keeps the id in Untold until HostEntered.
        if (World.PlayerOf(seller) is { Actor: not null } player)
            TellOfSales(player);
    }

    /// <summary>Once for each sale.</summary>
    private void TellOfSales(Player seller)
    {
        var untold = seller.Character.State<MarketRecord>().Untold;
        foreach (var id in untold)
        {
            // A listing that was paid out in the meantime is gone, and its notice is skipped.
            if (Listings.TryGetValue(id, out var listing))
                seller.Send(new SC_MarketSoldNotice { marketItem = listing });
        }
        untold.Clear();
    }

    private void PayOut(Player player, CS_MarketIncomeGet request)
    {
        var listing = Listings.GetValueOrDefault(request.marketId);
        var reply = new SC_MarketIncomeGet
        {
            marketId = request.marketId,
            eResult = listing.charNo != player.Character.Number ? FAILED_MARKET_NOT_MINE : listing.state != E_MARKET_STATE.SOLD ? FAILED_MARKET_INCOME_GET_NOT_SOLD : SUCCESSED,
        };
        if (reply.eResult == SUCCESSED)
            reply.gainSapphire = PayOut(player.Character, listing);
        player.Send(reply);
    }

    /// <summary>
    /// Serves both the seller's request and the automatic payout of unknown items. The caller must
    /// have checked owner and state.
    /// </summary>
    private long PayOut(Character seller, MarketItem listing)
    {
        // An item without a row pays no commission, so its seller gets the full price.
        var percentage = Tables.Find<ItemRawData>(listing.invenItem.dwItemIndex) is { } row ? MarketRules.CommissionPercentage(row.CommissionType, row.CommissionRefIndex) : 0;
        var income = TotalOf(listing) - MarketRules.Commission(percentage, listing.piecePrice, listing.invenItem.wStackCnt);
        Listings.Remove(listing.marketId);
        World.Get<Mails>().SendOwn(seller, MailText.Of(TextEnum.MarketMailIncome), Reward.Of(E_REWARD_TYPE.SAPPHIRE, income));
        return income;
    }

    /// <summary>The cheapest first.</summary>
    private void Search(Player player, CS_MarketSearch request)
    {
        var wanted = request.itemIndexArr.ToHashSet();
        // Sorted by the price of a piece, not of the stack. A request for 500 gets at most 100,
        // and one below 1 gets an empty result, reported as a wrong count and not as nothing
        // found.
        MarketItem[] found = [.. OnSale().Where(listing => wanted.Contains(listing.invenItem.dwItemIndex)).OrderBy(listing => listing.piecePrice).Take(Math.Min(request.searchCount, MostFound))];
        player.Send(new SC_MarketSearch
        {
            eResult = request.searchCount < 1 ? FAILED_MARKET_SEARCH_COUNT_IS_ZERO : found.Length == 0 ? FAILED_MARKET_SEARCH_ITEM_LIST_EMPTY : SUCCESSED,
            marketItems = found,
        });
    }

    private void Count(Player player, CS_MarketStatistics request)
    {
        // Counts listings, not pieces: two stacks of 50 count as 2. Items with none on sale are
        // reported as 0, and items without a row are left out.
        var counts = OnSale().CountBy(listing => listing.invenItem.dwItemIndex).ToDictionary();
        player.Send(new SC_MarketStatistics
        {
            eResult = SUCCESSED,
            statistics = [.. request.itemIndexArr.Distinct().Where(index => Tables.Find<ItemRawData>(index) is not null)
                .Select(index => new MarketStatistics { itemIndex = (uint)index, marketCount = counts.GetValueOrDefault((uint)index) })],
        });
    }

    /// <summary>
    /// The time stored is that of the action, not of the listing's opening.
    /// </summary>
    private void Record(Character character, MarketItem listing, E_MARKET_HISTORY_ACTION action)
    {
        var entries = character.State<MarketRecord>().Entries;
        entries.Insert(0, new()
        {
            marketId = listing.marketId,
            itemIndex = listing.invenItem.dwItemIndex,
            stackCount = listing.invenItem.wStackCnt,
            totalPrice = TotalOf(listing),
            registEpochTime = Clock.Epoch,
            action = action,
        });
        // Each call adds one entry, so dropping the one at index 50, the oldest, is enough to keep
        // the limit.
        if (entries.Count > MostHistory)
            entries.RemoveAt(MostHistory);
    }
}
