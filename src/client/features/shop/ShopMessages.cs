/// <summary>How often a limited product has been bought, and when last; product 0 for none.</summary>
public struct ShopPurchaseLimit : ISerializer<ShopPurchaseLimit>
{
    public uint productIndex;
    public ushort purchaseCount;
    public int lastPurchaseEpochTime;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref productIndex);
        se.Serialize(ref purchaseCount);
        se.Serialize(ref lastPurchaseEpochTime);
    }
}

/// <summary>The purchases that select the step of a rising price.</summary>
public struct ShopPriceIncrementInfo : ISerializer<ShopPriceIncrementInfo>
{
    public uint productIndex;
    public int purchaseCount;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref productIndex);
        se.Serialize(ref purchaseCount);
    }
}

public struct ShopDisplayProduct : ISerializer<ShopDisplayProduct>
{
    public uint shopProductIndex;
    public uint tabIndex;
    public byte tabInOrder;
    public uint startDate;
    public uint endDate;
    public byte startTimeHour;
    public byte startTimeMin;
    public byte endTimeHour;
    public byte endTimeMin;
    public byte dayofWeek;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref shopProductIndex);
        se.Serialize(ref tabIndex);
        se.Serialize(ref tabInOrder);
        se.Serialize(ref startDate);
        se.Serialize(ref endDate);
        se.Serialize(ref startTimeHour);
        se.Serialize(ref startTimeMin);
        se.Serialize(ref endTimeHour);
        se.Serialize(ref endTimeMin);
        se.Serialize(ref dayofWeek);
    }
}

/// <summary>An order. It names the price step that the player has seen, and the part of a cash price that the account pays.</summary>
public abstract class ShopBuyRequest(CSID id) : Packet(id)
{
    public uint shopProductIndex;
    public ushort orderCount;
    public long charNo;
    public int reqUseUserCash;
    public int priceIncrementProductPurchaseCount;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref shopProductIndex);
        se.Serialize(ref orderCount);
        se.Serialize(ref charNo);
        se.Serialize(ref reqUseUserCash);
        se.Serialize(ref priceIncrementProductPurchaseCount);
    }
}

/// <summary>What an order came to.</summary>
public abstract class ShopBuyReply(CSID id) : Packet(id)
{
    public E_RESULT eResult;
    public uint shopProductIndex;
    public ShopPurchaseLimit purchaseLimit;
    public int priceIncrementProductPurchaseCountResult;
    public RewardToInvenResult resultReward;
    public int stackItemSerial;
    public ushort stackAfterNum;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref shopProductIndex);
        purchaseLimit.Serialize(se);
        se.Serialize(ref priceIncrementProductPurchaseCountResult);
        resultReward.Serialize(se);
        se.Serialize(ref stackItemSerial);
        se.Serialize(ref stackAfterNum);
    }
}

public sealed class CS_ShopBuyProduct() : ShopBuyRequest(CSID.CS_ShopBuyProduct);

public sealed class SC_ShopBuyProduct() : ShopBuyReply(CSID.SC_ShopBuyProduct);

public sealed class CS_ShopBuyCharInventorySlot() : Packet(CSID.CS_ShopBuyCharInventorySlot)
{
    public uint shopProductIndex;
    public ushort orderCount;
    public long charNo;
    public int reqUseUserCash;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref shopProductIndex);
        se.Serialize(ref orderCount);
        se.Serialize(ref charNo);
        se.Serialize(ref reqUseUserCash);
    }
}

public sealed class SC_ShopBuyCharInventorySlot() : Packet(CSID.SC_ShopBuyCharInventorySlot)
{
    public E_RESULT eResult;
    public uint shopProductIndex;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
    public long charNo;
    public int invenItemSize;
    public int invenType;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref shopProductIndex);
        se.Serialize(ref remainCharCash);
        se.Serialize(ref remainUserCash);
        se.Serialize(ref remainUserCashBonus);
        se.Serialize(ref charNo);
        se.Serialize(ref invenItemSize);
        se.Serialize(ref invenType);
    }
}

public sealed class SC_ShopPurchaseLimitList() : Packet(CSID.SC_ShopPurchaseLimitList)
{
    public byte count;
    public ShopPurchaseLimit[] purchaseLimits = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref count);
        se.SerializeRecords(ref purchaseLimits, count);
    }
}

public sealed class CS_ShopPurchaseLimitCheck() : Packet(CSID.CS_ShopPurchaseLimitCheck)
{
    public uint shopProductIndex;
    public ushort orderCount;
    public long charNo;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref shopProductIndex);
        se.Serialize(ref orderCount);
        se.Serialize(ref charNo);
    }
}

public sealed class SC_ShopPurchaseLimitCheck() : Packet(CSID.SC_ShopPurchaseLimitCheck)
{
    public E_RESULT result;
    public uint shopProductIndex;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref shopProductIndex);
    }
}

public sealed class SC_ShopPriceIncrementInfo() : Packet(CSID.SC_ShopPriceIncrementInfo)
{
    public E_RESULT result;
    public int shopPriceIncrementInfoNum;
    public ShopPriceIncrementInfo[] shopPriceIncrementInfo = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref shopPriceIncrementInfoNum);
        se.SerializeRecords(ref shopPriceIncrementInfo, shopPriceIncrementInfoNum);
    }
}

public sealed class CS_UseCoupon() : Packet(CSID.CS_UseCoupon)
{
    public string couponNum = "";
    public string zelqoToken = "";

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref couponNum);
        se.Serialize(ref zelqoToken);
    }
}

public sealed class SC_UseCoupon() : Packet(CSID.SC_UseCoupon)
{
    public E_RESULT result;
    public D_COUPON resultCode;
    public string resultMessage = "";
    public string couponNum = "";

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        PackHelper.Serialize(se, ref resultCode);
        se.Serialize(ref resultMessage);
        se.Serialize(ref couponNum);
    }
}
