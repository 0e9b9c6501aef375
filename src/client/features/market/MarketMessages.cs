/*
 * Defines what the market's client and server say to each other: requests that begin with CS_,
 * replies that begin with SC_, and the records for listings, history entries and counts that the
 * replies carry. Each packet hands its CSID to the Packet base. PacketFlow_Item fills and sends
 * the requests, and releases a request type's lock when the matching reply arrives.
 * SC_MarketSoldNotice has no request and comes unasked.
 */
using BNLib;

/// <summary>A listing. Prices are in sapphires.</summary>
public partial struct MarketItem : ISerializer<MarketItem>
{
    public long marketId;
    public long charNo;
    public long piecePrice;
    public int openEpochTime;
    public int closeEpochTime;
    public E_MARKET_STATE state;
    public InvenItem invenItem;
}

public partial struct MarketHistory : ISerializer<MarketHistory>
{
    public long marketId;
    public uint itemIndex;
    public ushort stackCount;
    public long totalPrice;
    public int registEpochTime;
    public E_MARKET_HISTORY_ACTION action;
}

/// <summary>How many listings an item has.</summary>
public partial struct MarketStatistics : ISerializer<MarketStatistics>
{
    public uint itemIndex;
    public int marketCount;
}

public sealed partial class CS_MarketSell() : Packet(CSID.CS_MarketSell)
{
    public int itemSerial;
    public short sellCount;
    public long piecePrice;
}

public sealed partial class SC_MarketSell() : Packet(CSID.SC_MarketSell)
{
    public E_RESULT eResult;
    public int itemSerial;
    public short remainStackCount;
    public MarketItem marketItem;
}

public sealed partial class CS_MarketSellCancel() : Packet(CSID.CS_MarketSellCancel)
{
    public long marketId;
}

/// <summary>The item comes back by mail.</summary>
public sealed partial class SC_MarketSellCancel() : Packet(CSID.SC_MarketSellCancel)
{
    public E_RESULT eResult;
    public long marketId;
}

public sealed partial class CS_MarketBuy() : Packet(CSID.CS_MarketBuy)
{
    public long marketId;
}

/// <summary>The item comes by mail.</summary>
public sealed partial class SC_MarketBuy() : Packet(CSID.SC_MarketBuy)
{
    public E_RESULT eResult;
    public long marketId;
    /// <summary>
    /// The balance after the purchase, not the amount spent: on SUCCESSED the client sets its purse
    /// to it. From 500 sapphires, a purchase for 120 brings 380.
    /// </summary>
    public long remainSapphire;
}

public sealed partial class CS_MarketSearch() : Packet(CSID.CS_MarketSearch)
{
    /// <summary>
    /// Unsigned here, while CS_MarketStatistics carries its item indices as int.
    /// </summary>
    public uint[] itemIndexArr = [];
    public int searchCount;
}

public sealed partial class SC_MarketSearch() : Packet(CSID.SC_MarketSearch)
{
    public E_RESULT eResult;
    /// <summary>
    /// The reply does not name the item that was searched for, and an empty array gives no hint of
    /// it. UI_Market_Purchase therefore remembers what it asked about.
    /// </summary>
    public MarketItem[] marketItems = [];
}

public sealed class CS_MarketMySellList() : Packet(CSID.CS_MarketMySellList)
{
    /// <summary>
    /// The request has no fields, so there is nothing to write or read.
    /// </summary>
    public override void SerializeBody(Serializer se) { }
}

public sealed partial class SC_MarketMySellList() : Packet(CSID.SC_MarketMySellList)
{
    /// <summary>
    /// No result code comes with this list, unlike the search and the history.
    /// </summary>
    public MarketItem[] marketItems = [];
}

public sealed partial class CS_MarketIncomeGet() : Packet(CSID.CS_MarketIncomeGet)
{
    public long marketId;
}

/// <summary>The sapphires come by mail.</summary>
public sealed partial class SC_MarketIncomeGet() : Packet(CSID.SC_MarketIncomeGet)
{
    public E_RESULT eResult;
    public long marketId;
    public long gainSapphire;
}

public sealed class CS_MarketHistoryList() : Packet(CSID.CS_MarketHistoryList)
{
    public override void SerializeBody(Serializer se) { }
}

public sealed partial class SC_MarketHistoryList() : Packet(CSID.SC_MarketHistoryList)
{
    public E_RESULT eResult;
    public MarketHistory[] historyList = [];
}

public sealed partial class SC_MarketSoldNotice() : Packet(CSID.SC_MarketSoldNotice)
{
    public MarketItem marketItem;
}

public sealed partial class CS_MarketStatistics() : Packet(CSID.CS_MarketStatistics)
{
    public int[] itemIndexArr = [];
}

public sealed partial class SC_MarketStatistics() : Packet(CSID.SC_MarketStatistics)
{
    public E_RESULT eResult;
    public MarketStatistics[] statistics = [];
}
