/// <summary>A product of the town shop, with what the channel has bought of it.</summary>
public partial struct TownShopBuyProduct : ISerializer<TownShopBuyProduct>
{
    public int tabIndex;
    public int productIndex;
    public int buyCount;
    public int townLimitCount;
}

public partial struct TownTimeInfo : ISerializer<TownTimeInfo>
{
    public int mapIndex;
    public long timeSec;
}

/// <summary>The player has stayed in the town long enough for its buff.</summary>
public sealed partial class SC_TownTimeInfo() : Packet(CSID.SC_TownTimeInfo)
{
    public int mapIndex;
    public long canBuyTimeSec;
    public long curTimeSec;
}

public sealed class CS_BuyTownTimeBuff() : Packet(CSID.CS_BuyTownTimeBuff)
{
    public override void SerializeBody(Serializer se) { }
}

public sealed partial class SC_BuyTownTimeBuff() : Packet(CSID.SC_BuyTownTimeBuff)
{
    public E_RESULT result;
    public int[] stateIndexVec = [];
}

public sealed partial class CS_TownShopProductList() : Packet(CSID.CS_TownShopProductList)
{
    public int tabIndex;
    public long charNo;
}

public sealed partial class SC_TownShopProductList() : Packet(CSID.SC_TownShopProductList)
{
    public E_RESULT eResult;
    public TownShopBuyProduct[] townShopBuyProduct = [];
}

/// <summary>Not used: town products are ordered like all others.</summary>
public sealed class CS_TownShopBuyProduct() : ShopBuyRequest(CSID.CS_TownShopBuyProduct);

public sealed class SC_TownShopBuyProduct() : ShopBuyReply(CSID.SC_TownShopBuyProduct);
