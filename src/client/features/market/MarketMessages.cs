using BNLib;

/// <summary>A listing. Prices are in sapphires.</summary>
public struct MarketItem : ISerializer<MarketItem>
{
    public long marketId;
    public long charNo;
    public long piecePrice;
    public int openEpochTime;
    public int closeEpochTime;
    public E_MARKET_STATE state;
    public InvenItem invenItem;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref marketId);
        se.Serialize(ref charNo);
        se.Serialize(ref piecePrice);
        se.Serialize(ref openEpochTime);
        se.Serialize(ref closeEpochTime);
        PackHelper.Serialize(se, ref state);
        invenItem.Serialize(se);
    }
}

public struct MarketHistory : ISerializer<MarketHistory>
{
    public long marketId;
    public uint itemIndex;
    public ushort stackCount;
    public long totalPrice;
    public int registEpochTime;
    public E_MARKET_HISTORY_ACTION action;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref marketId);
        se.Serialize(ref itemIndex);
        se.Serialize(ref stackCount);
        se.Serialize(ref totalPrice);
        se.Serialize(ref registEpochTime);
        PackHelper.Serialize(se, ref action);
    }
}

/// <summary>How many listings an item has.</summary>
public struct MarketStatistics : ISerializer<MarketStatistics>
{
    public uint itemIndex;
    public int marketCount;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref itemIndex);
        se.Serialize(ref marketCount);
    }
}

public sealed class CS_MarketSell() : Packet(CSID.CS_MarketSell)
{
    public int itemSerial;
    public short sellCount;
    public long piecePrice;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerial);
        se.Serialize(ref sellCount);
        se.Serialize(ref piecePrice);
    }
}

public sealed class SC_MarketSell() : Packet(CSID.SC_MarketSell)
{
    public E_RESULT eResult;
    public int itemSerial;
    public short remainStackCount;
    public MarketItem marketItem;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref itemSerial);
        se.Serialize(ref remainStackCount);
        marketItem.Serialize(se);
    }
}

public sealed class CS_MarketSellCancel() : Packet(CSID.CS_MarketSellCancel)
{
    public long marketId;

    public override void SerializeBody(Serializer se) => se.Serialize(ref marketId);
}

/// <summary>The item comes back by mail.</summary>
public sealed class SC_MarketSellCancel() : Packet(CSID.SC_MarketSellCancel)
{
    public E_RESULT eResult;
    public long marketId;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref marketId);
    }
}

public sealed class CS_MarketBuy() : Packet(CSID.CS_MarketBuy)
{
    public long marketId;

    public override void SerializeBody(Serializer se) => se.Serialize(ref marketId);
}

/// <summary>The item comes by mail.</summary>
public sealed class SC_MarketBuy() : Packet(CSID.SC_MarketBuy)
{
    public E_RESULT eResult;
    public long marketId;
    public long remainSapphire;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref marketId);
        se.Serialize(ref remainSapphire);
    }
}

public sealed class CS_MarketSearch() : Packet(CSID.CS_MarketSearch)
{
    public uint[] itemIndexArr = [];
    public int searchCount;

    public override void SerializeBody(Serializer se)
    {
        se.SerializeVector(ref itemIndexArr);
        se.Serialize(ref searchCount);
    }
}

public sealed class SC_MarketSearch() : Packet(CSID.SC_MarketSearch)
{
    public E_RESULT eResult;
    public MarketItem[] marketItems = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.SerializeVector(ref marketItems);
    }
}

public sealed class CS_MarketMySellList() : Packet(CSID.CS_MarketMySellList)
{
    public override void SerializeBody(Serializer se) { }
}

public sealed class SC_MarketMySellList() : Packet(CSID.SC_MarketMySellList)
{
    public MarketItem[] marketItems = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref marketItems);
}

public sealed class CS_MarketIncomeGet() : Packet(CSID.CS_MarketIncomeGet)
{
    public long marketId;

    public override void SerializeBody(Serializer se) => se.Serialize(ref marketId);
}

/// <summary>The sapphires come by mail.</summary>
public sealed class SC_MarketIncomeGet() : Packet(CSID.SC_MarketIncomeGet)
{
    public E_RESULT eResult;
    public long marketId;
    public long gainSapphire;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref marketId);
        se.Serialize(ref gainSapphire);
    }
}

public sealed class CS_MarketHistoryList() : Packet(CSID.CS_MarketHistoryList)
{
    public override void SerializeBody(Serializer se) { }
}

public sealed class SC_MarketHistoryList() : Packet(CSID.SC_MarketHistoryList)
{
    public E_RESULT eResult;
    public MarketHistory[] historyList = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.SerializeVector(ref historyList);
    }
}

public sealed class SC_MarketSoldNotice() : Packet(CSID.SC_MarketSoldNotice)
{
    public MarketItem marketItem;

    public override void SerializeBody(Serializer se) => marketItem.Serialize(se);
}

public sealed class CS_MarketStatistics() : Packet(CSID.CS_MarketStatistics)
{
    public int[] itemIndexArr = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref itemIndexArr);
}

public sealed class SC_MarketStatistics() : Packet(CSID.SC_MarketStatistics)
{
    public E_RESULT eResult;
    public MarketStatistics[] statistics = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.SerializeVector(ref statistics);
    }
}
