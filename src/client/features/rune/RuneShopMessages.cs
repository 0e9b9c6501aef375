/// <summary>A rune of the current offer.</summary>
public partial struct RuneShopDisplayProduct : ISerializer<RuneShopDisplayProduct>
{
    public ushort productIndex;
    public bool isPurchased;
    public uint itemIndex;
    /// <summary>
    /// RuneShopManager keeps all six indexes but turns only the first four into stats.
    /// </summary>
    [Count(6)] public uint[] optionIndexArr;
}

public sealed partial class CS_RuneShopRenew() : Packet(CSID.CS_RuneShopRenew)
{
    public bool isPaid;
    /// <summary>
    /// The step being bought, not the count so far: after 2 paid renewals with a limit of 5, the
    /// manager passes min(2 + 1, 5) = 3.
    /// </summary>
    public uint reqPaidRenewCount;
    public int reqUseUserCash;
}

public sealed partial class SC_RuneShopRenew() : Packet(CSID.SC_RuneShopRenew)
{
    public E_RESULT result;
    public uint invenIndex;
    public int startEpochTime;
    public int expiredEpochTime;
    public uint paidRenewCount;
    public int paidLastRenewEpochTime;
    public byte productCount;
    /// <summary>
    /// When empty, the manager keeps the products it already lists.
    /// </summary>
    [Count(nameof(productCount))] public RuneShopDisplayProduct[] shopProductArr = [];
    /// <summary>
    /// The balances below are taken over only when this is true.
    /// </summary>
    public bool isPaid;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
}

public sealed class CS_RuneShopRenewPriceCheck() : Packet(CSID.CS_RuneShopRenewPriceCheck);

public sealed partial class SC_RuneShopRenewPriceCheck() : Packet(CSID.SC_RuneShopRenewPriceCheck)
{
    public E_RESULT result;
    public int paidRenewCount;
    public E_PRICE_TYPE priceType;
    /// <summary>
    /// The manager compares this with the price it holds, and takes over the count and price only
    /// if they differ.
    /// </summary>
    public int price;
}

public sealed partial class CS_RuneShopBuyProduct() : Packet(CSID.CS_RuneShopBuyProduct)
{
    /// <summary>
    /// Comes from the latest SC_RuneShopRenew.
    /// </summary>
    public uint invenIndex;
    public ushort productIndex;
}

public sealed partial class SC_RuneShopBuyProduct() : Packet(CSID.SC_RuneShopBuyProduct)
{
    public E_RESULT result;
    public uint invenIndex;
    public ushort productIndex;
    public long charNo;
    public InvenItem invenItem;
    public long remainHonor;
}
