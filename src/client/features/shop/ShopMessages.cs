/// <summary>How often a limited product has been bought, and when last; product 0 for none.</summary>
public partial struct ShopPurchaseLimit : ISerializer<ShopPurchaseLimit>
{
    /// <summary>
    /// SetPurchaseLimitInfo returns early on 0, so a reply without a limit leaves the stored limits
    /// as they are.
    /// </summary>
    public uint productIndex;
    /// <summary>
    /// The count as of lastPurchaseEpochTime. ShopManager runs it through ApplyLimit with the
    /// current time, because a reset may have come due since.
    /// </summary>
    public ushort purchaseCount;
    public int lastPurchaseEpochTime;
}

/// <summary>The purchases that select the step of a rising price.</summary>
public partial struct ShopPriceIncrementInfo : ISerializer<ShopPriceIncrementInfo>
{
    public uint productIndex;
    /// <summary>
    /// Together with productIndex it selects a row of ShopPriceIncrementDataTable; a product that
    /// was not reported counts as 0 purchases.
    /// </summary>
    public int purchaseCount;
}

public partial struct ShopDisplayProduct : ISerializer<ShopDisplayProduct>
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
}

/// <summary>An order. It names the price step that the player has seen, and the part of a cash price that the account pays.</summary>
public abstract class ShopBuyRequest(CSID id) : Packet(id)
{
    public uint shopProductIndex;
    public ushort orderCount;
    public long charNo;
    public int reqUseUserCash;
    public int priceIncrementProductPurchaseCount;

    /// <summary>
    /// The order of these calls is the order on the wire, so inserting or swapping one shifts what
    /// the other side reads for the fields after it. Passing by ref lets the serializer fill the
    /// fields as well as read them.
    /// </summary>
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

    /// <summary>
    /// There is no early exit on a failed eResult: the remaining fields are serialized whatever the
    /// order came to.
    /// </summary>
    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref shopProductIndex);
        // The fields of the struct are placed here, in the middle of the body, even if there is no
        // limit to report.
        purchaseLimit.Serialize(se);
        se.Serialize(ref priceIncrementProductPurchaseCountResult);
        resultReward.Serialize(se);
        se.Serialize(ref stackItemSerial);
        se.Serialize(ref stackAfterNum);
    }
}

/// <summary>
/// Adds only its id; the fields and their order come from ShopBuyRequest.
/// </summary>
public sealed class CS_ShopBuyProduct() : ShopBuyRequest(CSID.CS_ShopBuyProduct);

public sealed class SC_ShopBuyProduct() : ShopBuyReply(CSID.SC_ShopBuyProduct);

public sealed partial class CS_ShopBuyCharInventorySlot() : Packet(CSID.CS_ShopBuyCharInventorySlot)
{
    /// <summary>
    /// Starts with the same four fields as ShopBuyRequest but derives from Packet directly, so it
    /// carries no price step.
    /// </summary>
    public uint shopProductIndex;
    public ushort orderCount;
    public long charNo;
    public int reqUseUserCash;
}

public sealed partial class SC_ShopBuyCharInventorySlot() : Packet(CSID.SC_ShopBuyCharInventorySlot)
{
    public E_RESULT eResult;
    public uint shopProductIndex;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
    public long charNo;
    public int invenItemSize;
    public int invenType;
}

public sealed partial class SC_ShopPurchaseLimitList() : Packet(CSID.SC_ShopPurchaseLimitList)
{
    /// <summary>
    /// Gives the length of purchaseLimits and must agree with it; as a byte it allows at most 255
    /// entries.
    /// </summary>
    public byte count;
    [Count(nameof(count))] public ShopPurchaseLimit[] purchaseLimits = [];
}

public sealed partial class CS_ShopPurchaseLimitCheck() : Packet(CSID.CS_ShopPurchaseLimitCheck)
{
    public uint shopProductIndex;
    public ushort orderCount;
    public long charNo;
}

public sealed partial class SC_ShopPurchaseLimitCheck() : Packet(CSID.SC_ShopPurchaseLimitCheck)
{
    public E_RESULT result;
    public uint shopProductIndex;
}

public sealed partial class SC_ShopPriceIncrementInfo() : Packet(CSID.SC_ShopPriceIncrementInfo)
{
    public E_RESULT result;
    /// <summary>
    /// UpdatePriceInformations takes such a count with the array and reads at most that many
    /// entries; with 0 it only clears the stored counts.
    /// </summary>
    public int shopPriceIncrementInfoNum;
    [Count(nameof(shopPriceIncrementInfoNum))] public ShopPriceIncrementInfo[] shopPriceIncrementInfo = [];
}

public sealed partial class CS_UseCoupon() : Packet(CSID.CS_UseCoupon)
{
    public string couponNum = "";
    public string zelqoToken = "";
}

public sealed partial class SC_UseCoupon() : Packet(CSID.SC_UseCoupon)
{
    public E_RESULT result;
    public D_COUPON resultCode;
    public string resultMessage = "";
    public string couponNum = "";
}
