/// <summary>The player market as the client knows it. Screens ask it, and hear of the replies by its events.</summary>
public sealed class MarketManager : Singleton<MarketManager>
{
    public const int HOUR = 3600;

    /// <summary>
    /// A sold listing stays here with its new record until its income is collected. A cancelled one
    /// leaves with the reply, and a full list from the server replaces everything.
    /// </summary>
    private readonly List<MarketItemViewData> m_PlayerSellingMarketItemViewDataList = [];
    /// <summary>
    /// Keyed by item index. An entry is trusted for a limited time and dropped early when an own
    /// listing of that item comes, changes or goes.
    /// </summary>
    private readonly Dictionary<uint, MarketStatisticsViewData> m_MarketStatisticsViewDataDictionary = [];

    public event Action? OnMarketMySellList;
    public event Action<MarketItemViewData>? OnMarketSellSucceeded;
    public event Action<int, E_RESULT>? OnMarketSellFailed;
    public event Action<MarketItemViewData?>? OnMarketSellCancelSucceeded;
    public event Action<long>? OnMarketIncomeGetSucceeded;
    public event Action<long, E_RESULT>? OnMarketIncomeGetFailed;

    /// <summary>While nobody listens, an alarm tells of the sale.</summary>
    public event Action<MarketItemViewData>? OnPlayerSellingMarketItemSold;
    public event Action? OnMarketStatisticsResult;

    /// <summary>The list is empty also when the search has failed.</summary>
    public event Action<List<MarketItemViewData>>? OnMarketSearchResult;
    public event Action<long>? OnMarketBuySucceeded;
    public event Action<long, E_RESULT>? OnMarketBuyFailed;
    public event Action<List<MarketHistoryViewData>>? OnMarketHistoryList;

    public IReadOnlyList<MarketItemViewData> OwnListings => m_PlayerSellingMarketItemViewDataList;

    /// <summary>
    /// Zero while no character is selected.
    /// </summary>
    public static long Sapphires => UserDataStorage.AccountInfo.Value.SelectedCharacter?.Sapphire ?? 0;

    /// <summary>
    /// Expiry and remaining time are measured against the server's time, not the device's clock.
    /// </summary>
    private static DateTime Now => NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: true);

    public static bool IsMarketContentsOff() => ContentsSwitchManager.instance.IsOff(ContentsSwitchDefine.MarketStr);

    public static ItemDataCollection GetExchangeableItemDataList()
    {
        var items = new ItemDataCollection();
        ItemDataTable.instance.GetByMarketExchangeType(E_EXCHANGE_TYPE.ALLOW, items);
        return items;
    }

    public static int GetCommissionPercentage(ItemDataBlock.Handle item) => MarketRules.CommissionPercentage(item.CommissionType, item.CommissionRefIndex);

    public static long CalculateCommission(ItemDataBlock.Handle item, long piecePrice, int quantity) =>
        MarketRules.Commission(GetCommissionPercentage(item), piecePrice, quantity);

    /// <summary>
    /// The first matching arm wins. 36 hours (129,600 seconds) or more always reads as 2 days, and
    /// 22 hours up to that as 1 day. Below this whole hours are shown, rounded down: 79,199 seconds
    /// gives 21. Less than an hour, or a time already past, gives the closing text.
    /// </summary>
    public static string FormatSellingRemainTime(int seconds) => seconds switch
    {
        >= 36 * HOUR => TextEnum.Exchange_UI_Time_Day.Text(2),
        >= 22 * HOUR => TextEnum.Exchange_UI_Time_Day.Text(1),
        >= HOUR => TextEnum.Exchange_UI_Time_Hour.Text(seconds / HOUR),
        _ => TextEnum.Exchange_UI_Time_Approach.Text(),
    };

    /// <summary>
    /// Null when the item is unknown; a result can also be out of date, so check IsExpired.
    /// </summary>
    public MarketStatisticsViewData? FindMarketStatisticsViewData(int itemIndex) => m_MarketStatisticsViewDataDictionary.GetValueOrDefault((uint)itemIndex);

    public void RequestSell(int itemSerial, short sellCount, long piecePrice) => PacketFlow_Item.CS_MarketSell(itemSerial, sellCount, piecePrice);

    public void RequestSellCancel(long marketId) => PacketFlow_Item.CS_MarketSellCancel(marketId);

    public void RequestIncomeGet(long marketId) => PacketFlow_Item.CS_MarketIncomeGet(marketId);

    public void RequestMySellList() => PacketFlow_Item.CS_MarketMySellList();

    public void RequestBuy(long marketId) => PacketFlow_Item.CS_MarketBuy(marketId);

    public void RequestMarketSearch(int itemIndex, int searchCount) => PacketFlow_Item.CS_MarketSearch([(uint)itemIndex], searchCount);

    public void RequestMarketHistoryList() => PacketFlow_Item.CS_MarketHistoryList();

    /// <summary>Asks for those that are not known or too old. What stays unanswered is asked for again the next time.</summary>
    public void RequestMarketStatistics(List<ItemViewData> kinds)
    {
        // The pattern matches both a missing entry and an expired one. If nothing is wanted, the
        // event is raised before this method returns, so a caller has to subscribe first and gets
        // its answer either way.
        int[] wanted = [.. kinds.Select(static kind => kind.ItemData.Index).Where(index => FindMarketStatisticsViewData(index) is not { IsExpired: false })];
        if (wanted.Length == 0)
            OnMarketStatisticsResult.RaiseEach();
        else
            PacketFlow_Item.CS_MarketStatistics(wanted);
    }

    /// <summary>The player has seen that a listing came or went.</summary>
    public void ForgetMarketStatistics(MarketItemViewData listing) => m_MarketStatisticsViewDataDictionary.Remove((uint)listing.InvenItemClient.itemData.Index);

    public void OnSC_MarketSell(SC_MarketSell reply)
    {
        if (reply.eResult != E_RESULT.SUCCESSED)
            OnMarketSellFailed.RaiseEach(reply.itemSerial, reply.eResult);
        else if (Keep(reply.marketItem) is { } listing)
            OnMarketSellSucceeded.RaiseEach(listing);
    }

    /// <summary>
    /// The event carries null when the listing was not among the own ones.
    /// </summary>
    public void OnSC_MarketSellCancel(SC_MarketSellCancel reply) => OnMarketSellCancelSucceeded.RaiseEach(RemoveOwn(reply.marketId));

    public void OnSC_MarketIncomeGet(SC_MarketIncomeGet reply)
    {
        if (reply.eResult != E_RESULT.SUCCESSED)
        {
            // The listing is kept, so the income can be requested again.
            OnMarketIncomeGetFailed.RaiseEach(reply.marketId, reply.eResult);
            return;
        }

        // Removed before the event, so that listeners reading OwnListings no longer find it.
        RemoveOwn(reply.marketId);
        OnMarketIncomeGetSucceeded.RaiseEach(reply.gainSapphire);
    }

    /// <summary>They were another character's.</summary>
    public void ForgetOwnListings() => m_PlayerSellingMarketItemViewDataList.Clear();

    public void OnSC_MarketMySellList(SC_MarketMySellList reply)
    {
        // The reply is the complete list, so nothing known before is kept. Listeners are told only
        // after the refill.
        m_PlayerSellingMarketItemViewDataList.Clear();
        m_PlayerSellingMarketItemViewDataList.AddRange(ViewsOf(reply.marketItems));
        OnMarketMySellList.RaiseEach();
    }

    public void OnSC_MarketSoldNotice(SC_MarketSoldNotice notice)
    {
        // A notice whose item the tables do not know is dropped, without event or alarm. Otherwise
        // the sold record has replaced the old listing before anyone hears of it.
        if (Keep(notice.marketItem) is not { } listing)
            return;

        if (OnPlayerSellingMarketItemSold is null)
            UI_Market_Alarm.Show(listing);
        else
            OnPlayerSellingMarketItemSold.RaiseEach(listing);
    }

    public void OnSC_MarketBuy(SC_MarketBuy reply)
    {
        if (reply.eResult == E_RESULT.SUCCESSED)
            OnMarketBuySucceeded.RaiseEach(reply.marketId);
        else
            OnMarketBuyFailed.RaiseEach(reply.marketId, reply.eResult);
    }

    /// <summary>
    /// Results go straight to the listeners in a new list; the manager keeps none of them.
    /// </summary>
    public void OnSC_MarketSearch(SC_MarketSearch reply) => OnMarketSearchResult.RaiseEach([.. ViewsOf(reply.marketItems)]);

    public void OnSC_MarketStatistics(SC_MarketStatistics reply)
    {
        // A new object for each entry also restarts its lifetime. Items the reply does not mention
        // keep the entry they had.
        foreach (var entry in reply.statistics)
            m_MarketStatisticsViewDataDictionary[entry.itemIndex] = new(entry.marketCount);
        OnMarketStatisticsResult.RaiseEach();
    }

    /// <summary>
    /// Entries for which no item could be created are left out, so listeners get only entries with
    /// an ItemClient.
    /// </summary>
    public void OnSC_MarketHistoryList(SC_MarketHistoryList reply) =>
        OnMarketHistoryList.RaiseEach([.. reply.historyList.Select(static entry => new MarketHistoryViewData(entry)).Where(static entry => entry.ItemClient is not null)]);

    /// <summary>Without those whose item the tables do not know.</summary>
    private static IEnumerable<MarketItemViewData> ViewsOf(params MarketItem[] records) =>
        from record in records let item = InvenItemClient.Create(record.invenItem) where item is not null select new MarketItemViewData(record, item);

    /// <summary>Adds an own listing, or replaces what was known of it.</summary>
    private MarketItemViewData? Keep(MarketItem record)
    {
        // One record gives at most one view. Null means the item is unknown, and then nothing has
        // been changed.
        if (ViewsOf(record).FirstOrDefault() is not { } listing)
            return null;

        // The listing changes how many are on the market, so the stored count for this item no
        // longer holds; the next RequestMarketStatistics asks for it again.
        ForgetMarketStatistics(listing);
        // FindIndex gives -1 for an unknown id, which leads to Add. A known listing is replaced in
        // place and so keeps its position in the list.
        if (m_PlayerSellingMarketItemViewDataList.FindIndex(own => own.MarketId == record.marketId) is >= 0 and var position)
            m_PlayerSellingMarketItemViewDataList[position] = listing;
        else
            m_PlayerSellingMarketItemViewDataList.Add(listing);
        return listing;
    }

    private MarketItemViewData? RemoveOwn(long marketId)
    {
        // Returns the listing it removed so that the caller can pass it on, or null if the id was
        // unknown.
        var listing = m_PlayerSellingMarketItemViewDataList.Find(own => own.MarketId == marketId);
        if (listing is not null)
        {
            ForgetMarketStatistics(listing);
            m_PlayerSellingMarketItemViewDataList.Remove(listing);
        }
        return listing;
    }

    /// <summary>A listing.</summary>
    public sealed class MarketItemViewData(MarketItem record, InvenItemClient item)
    {
        public long MarketId => record.marketId;
        public long CharNo => record.charNo;
        public long PiecePrice => record.piecePrice;
        public int Quantity => record.invenItem.wStackCnt;
        /// <summary>
        /// The price is a long, so the product is too: 50,000,000 x 100 = 5,000,000,000 would not
        /// fit an int.
        /// </summary>
        public long TotalPrice => PiecePrice * Quantity;
        public DateTime OpenEpochTime => UtilCode.EpochToDateTime(record.openEpochTime);
        public DateTime CloseEpochTime => UtilCode.EpochToDateTime(record.closeEpochTime);
        public E_MARKET_STATE State => record.state;
        public InvenItemClient InvenItemClient => item;
        public bool IsExpired => CloseEpochTime < Now;

        /// <summary>
        /// Fractions are cut off, so 59.9 seconds gives 59. After closing time the result becomes
        /// negative, which FormatSellingRemainTime accepts.
        /// </summary>
        public int GetRemainTimeInSeconds() => (int)(CloseEpochTime - Now).TotalSeconds;
    }

    public sealed class MarketHistoryViewData(MarketHistory record)
    {
        public E_MARKET_HISTORY_ACTION MarketHistoryAction => record.action;
        /// <summary>
        /// Created once with the view, not at each access. It can be null, which
        /// OnSC_MarketHistoryList uses as its filter.
        /// </summary>
        public ItemClient? ItemClient { get; } = RewardItem.CreateRewardItem(E_REWARD_TYPE.ITEM, (int)record.itemIndex, record.stackCount, characterIndex: 0, isUnique: false);
        public long TotalPrice => record.totalPrice;
        public DateTime RegisterEpochTime => UtilCode.EpochToDateTime(record.registEpochTime);
    }

    public sealed class MarketStatisticsViewData(int volume)
    {
        private const int EXPIRE_DURATION_IN_SECONDS = 300;

        /// <summary>
        /// Fixed when the object is created: an entry made at 12:00:00 counts as expired just after
        /// 12:05:00.
        /// </summary>
        private readonly DateTime m_ExpireEpochTime = Now.AddSeconds(EXPIRE_DURATION_IN_SECONDS);

        public int ExchangeVolume => volume;
        public bool IsExpired => m_ExpireEpochTime < Now;
    }

    /// <summary>A kind of item whose listings can be looked up.</summary>
    public sealed record ItemViewData(ItemDataBlock.Handle ItemData, int SearchCount)
    {
        /// <summary>
        /// Built once from the constructor's ItemData. As a stored property of a record it also
        /// takes part in equality, and a copy made by a with expression keeps the same ItemClient.
        /// </summary>
        public InvenItemClient ItemClient { get; } = InvenItemClient.Create(ItemData)!;
    }
}
