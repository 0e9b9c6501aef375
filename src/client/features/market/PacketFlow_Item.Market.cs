/*
 * Sends the market's requests and takes in its replies. A CS_ method packs its arguments and
 * passes them to PacketFlow.LockAndSend; the SC_ method for the reply releases that packet type's
 * lock, updates bag or purse where needed, and gives the reply to MarketManager, whose events the
 * screens hear. Unlocking comes before the result is tested, so a failed request does not keep its
 * lock. The sold notice answers no request and releases nothing.
 */
using BNetwork;

// The market's requests. The bag and the purse change before the manager tells the screens.
public static partial class PacketFlow_Item
{
    private static MarketManager Market => MarketManager.instance;

    public static void CS_MarketSell(int itemSerial, short sellCount, long piecePrice) =>
        PacketFlow.LockAndSend(new CS_MarketSell { itemSerial = itemSerial, sellCount = sellCount, piecePrice = piecePrice });

    public static void CS_MarketSellCancel(long marketId) => PacketFlow.LockAndSend(new CS_MarketSellCancel { marketId = marketId });

    public static void CS_MarketIncomeGet(long marketId) => PacketFlow.LockAndSend(new CS_MarketIncomeGet { marketId = marketId });

    public static void CS_MarketBuy(long marketId) => PacketFlow.LockAndSend(new CS_MarketBuy { marketId = marketId });

    public static void CS_MarketStatistics(int[] itemIndices) => PacketFlow.LockAndSend(new CS_MarketStatistics { itemIndexArr = itemIndices });

    // The lists show a loading mark of their own and keep nobody waiting.
    public static void CS_MarketMySellList() => PacketFlow.LockAndSend(new CS_MarketMySellList(), useScreenLock: false);

    public static void CS_MarketHistoryList() => PacketFlow.LockAndSend(new CS_MarketHistoryList(), useScreenLock: false);

    public static void CS_MarketSearch(uint[] itemIndices, int searchCount) =>
        PacketFlow.LockAndSend(new CS_MarketSearch { itemIndexArr = itemIndices, searchCount = searchCount }, useScreenLock: false);

    public static void SC_MarketSell(SC_MarketSell reply)
    {
        PacketLock<CS_MarketSell>.Unlock();
        if (reply.eResult == E_RESULT.SUCCESSED)
        {
            // The bag is changed in place, so NotifyValueChange has to follow to tell its
            // listeners.
            UserDataStorage.ItemInventoryInfo.Value.OnSC_MarketSell(reply);
            UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
        }
        // Refusals go to the manager too, with their eResult.
        Market.OnSC_MarketSell(reply);
    }

    public static void SC_MarketSellCancel(SC_MarketSellCancel reply)
    {
        PacketLock<CS_MarketSellCancel>.Unlock();
        // Here a refusal is only logged, and the manager does not learn of it.
        if (reply.eResult == E_RESULT.SUCCESSED)
            Market.OnSC_MarketSellCancel(reply);
        else
            GameServerHandler.LogOnFail(reply, reply.eResult);
    }

    public static void SC_MarketIncomeGet(SC_MarketIncomeGet reply)
    {
        PacketLock<CS_MarketIncomeGet>.Unlock();
        // The purse is left alone even on success, since the sapphires come by mail.
        Market.OnSC_MarketIncomeGet(reply);
    }

    public static void SC_MarketMySellList(SC_MarketMySellList reply)
    {
        PacketLock<CS_MarketMySellList>.Unlock();
        Market.OnSC_MarketMySellList(reply);
    }

    public static void SC_MarketSoldNotice(SC_MarketSoldNotice notice) => Market.OnSC_MarketSoldNotice(notice);

    public static void SC_MarketBuy(SC_MarketBuy reply)
    {
        PacketLock<CS_MarketBuy>.Unlock();
        // The purse takes the server's balance instead of subtracting the price, so the two counts
        // cannot drift apart. The bag is not touched, as the item comes by mail.
        if (reply.eResult == E_RESULT.SUCCESSED)
            UserDataStorage.AccountInfo.Value.UpdateCurrency(new CurrencyUpdateInfo(CurrencyType.Sapphire, UpdateMethodTypes.Set, reply.remainSapphire));
        Market.OnSC_MarketBuy(reply);
    }

    public static void SC_MarketSearch(SC_MarketSearch reply)
    {
        // Must come before the manager is told: its event can make the purchase tab search again
        // at once, and that search is turned away while the lock is held.
        PacketLock<CS_MarketSearch>.Unlock();
        Market.OnSC_MarketSearch(reply);
    }

    public static void SC_MarketStatistics(SC_MarketStatistics reply)
    {
        PacketLock<CS_MarketStatistics>.Unlock();
        Market.OnSC_MarketStatistics(reply);
    }

    public static void SC_MarketHistoryList(SC_MarketHistoryList reply)
    {
        PacketLock<CS_MarketHistoryList>.Unlock();
        Market.OnSC_MarketHistoryList(reply);
    }
}
