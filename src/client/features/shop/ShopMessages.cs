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

public sealed class SC_ShopBuyProduct() : Packet(CSID.SC_ShopBuyProduct)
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
