/// <summary>A rune of the current offer.</summary>
public struct RuneShopDisplayProduct : ISerializer<RuneShopDisplayProduct>
{
    public ushort productIndex;
    public bool isPurchased;
    public uint itemIndex;
    public uint[] optionIndexArr;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref productIndex);
        se.Serialize(ref isPurchased);
        se.Serialize(ref itemIndex);
        se.Serialize(ref optionIndexArr, 6);
    }
}

public sealed class CS_RuneShopRenew() : Packet(CSID.CS_RuneShopRenew)
{
    public bool isPaid;
    public uint reqPaidRenewCount;
    public int reqUseUserCash;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref isPaid);
        se.Serialize(ref reqPaidRenewCount);
        se.Serialize(ref reqUseUserCash);
    }
}

public sealed class SC_RuneShopRenew() : Packet(CSID.SC_RuneShopRenew)
{
    public E_RESULT result;
    public uint invenIndex;
    public int startEpochTime;
    public int expiredEpochTime;
    public uint paidRenewCount;
    public int paidLastRenewEpochTime;
    public byte productCount;
    public RuneShopDisplayProduct[] shopProductArr = [];
    public bool isPaid;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref invenIndex);
        se.Serialize(ref startEpochTime);
        se.Serialize(ref expiredEpochTime);
        se.Serialize(ref paidRenewCount);
        se.Serialize(ref paidLastRenewEpochTime);
        se.Serialize(ref productCount);
        se.SerializeRecords(ref shopProductArr, productCount);
        se.Serialize(ref isPaid);
        se.Serialize(ref remainCharCash);
        se.Serialize(ref remainUserCash);
        se.Serialize(ref remainUserCashBonus);
    }
}

public sealed class CS_RuneShopRenewPriceCheck() : Packet(CSID.CS_RuneShopRenewPriceCheck)
{
    public override void SerializeBody(Serializer se) { }
}

public sealed class SC_RuneShopRenewPriceCheck() : Packet(CSID.SC_RuneShopRenewPriceCheck)
{
    public E_RESULT result;
    public int paidRenewCount;
    public E_PRICE_TYPE priceType;
    public int price;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref paidRenewCount);
        PackHelper.Serialize(se, ref priceType);
        se.Serialize(ref price);
    }
}

public sealed class CS_RuneShopBuyProduct() : Packet(CSID.CS_RuneShopBuyProduct)
{
    public uint invenIndex;
    public ushort productIndex;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref invenIndex);
        se.Serialize(ref productIndex);
    }
}

public sealed class SC_RuneShopBuyProduct() : Packet(CSID.SC_RuneShopBuyProduct)
{
    public E_RESULT result;
    public uint invenIndex;
    public ushort productIndex;
    public long charNo;
    public InvenItem invenItem;
    public long remainHonor;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref invenIndex);
        se.Serialize(ref productIndex);
        se.Serialize(ref charNo);
        invenItem.Serialize(se);
        se.Serialize(ref remainHonor);
    }
}
