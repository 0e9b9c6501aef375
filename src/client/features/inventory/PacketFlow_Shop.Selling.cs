/*
 * Sells one item, a list of items or a number of pieces of one item. Each send method takes a lock
 * for its packet type, which the matching receive method releases before it looks at the result. A
 * successful sale goes through BookSale, and its event is raised afterwards, so listeners find
 * gold and bag up to date.
 */
using BNetwork;

// Selling what is in the bag.
public static partial class PacketFlow_Shop
{
    public static XAction OnItemSelled { get; } = new();
    public static XAction On_SC_ItemCountSell { get; } = new();

    /// <summary>A list was sold or refused; with the gold that it brought.</summary>
    public static XAction<E_RESULT, int> OnItemsSelled { get; } = new();

    public static void Send_CS_ItemSell(InvenItemClient? item)
    {
        if (item is not null)
            PacketFlow.LockAndSend(new CS_ItemSell { itemSerial = item.serial });
    }

    public static void Recv_SC_ItemSell(SC_ItemSell reply)
    {
        PacketLock<CS_ItemSell>.Unlock();
        switch (reply.eResult)
        {
            case E_RESULT.SUCCESSED:
                BookSale(reply.remainCoin, store => store.OnSA_ItemSell(reply));
                OnItemSelled.DoEach();
                break;
            case E_RESULT.FAILED_WRONG_ITEM_TYPE:
                UI_BMessageBox.Show(TextEnum.MSG_COMMON_08, TextEnum.ShopManager_100531);
                break;
            default:
                GameServerHandler.LogOnFail(reply, reply.eResult);
                break;
        }
    }

    public static void Send_CS_ItemListSell(int[]? itemSerials, int count)
    {
        // The array may be longer than count: 10 slots with count 3 pass, 2 slots do not. A list
        // sale under way also stops here, before the reconnect setting is touched.
        if (itemSerials is null || itemSerials.Length < count || PacketLock<CS_ItemListSell>.IsLock)
            return;

        DisconnectHandler.instance.IsReconnectActive = false;
        // Reconnecting stays off until the reply comes or the lock runs out; this is set first, so
        // it is in place when the lock is taken.
        PacketLock<CS_ItemListSell>.OnTimeOver = static () => DisconnectHandler.instance.IsReconnectActive = true;
        PacketFlow.LockAndSend(new CS_ItemListSell { itemSerialArrCnt = (ushort)count, itemSerialArr = itemSerials });
    }

    public static void Recv_SC_ItemListSell(SC_ItemListSell reply)
    {
        PacketLock<CS_ItemListSell>.Unlock();
        DisconnectHandler.instance.IsReconnectActive = true;
        if (reply.eResult == E_RESULT.SUCCESSED)
            BookSale(reply.remainCoin, store => store.OnSA_ItemListSell(reply));
        // A refusal is reported too, with 0 gold.
        OnItemsSelled.DoEach(reply.eResult, reply.eResult == E_RESULT.SUCCESSED ? reply.soldCoin : 0);
    }

    public static void Send_CS_ItemCountSell(int itemSerial, ushort itemSellCount) =>
        PacketFlow.LockAndSend(new CS_ItemCountSell { itemSerial = itemSerial, itemSellCount = itemSellCount });

    public static void Recv_SC_ItemCountSell(SC_ItemCountSell reply)
    {
        PacketLock<CS_ItemCountSell>.Unlock();
        if (reply.eResult != E_RESULT.SUCCESSED)
            return;

        BookSale(reply.remainCoin, store => store.OnSA_ItemCountSell(reply));
        On_SC_ItemCountSell.DoEach();
    }

    private static void BookSale(long remainCoin, Action<InvenItemInformation> removeItems)
    {
        UserDataStorage.AccountInfo.Value.SetCurrencies((CurrencyType.Gold, remainCoin));
        removeItems(UserDataStorage.ItemInventoryInfo.Value);
        // The store's listeners are told last, once the gold is set and the items are removed.
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
    }
}
