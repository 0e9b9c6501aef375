// Purchase limits and rising prices, as the server has reported them.
public sealed partial class ShopManager
{
    private readonly Dictionary<uint, PurchaseLimit> m_purchaseLimits = [];
    private readonly Dictionary<uint, int> m_PurchaseCountForIncrement = [];

    public void SetPurchaseLimitInfo(ShopPurchaseLimit info)
    {
        if (info.productIndex == 0)
            return;

        var limit = new PurchaseLimit { index = info.productIndex, count = info.purchaseCount, time = UtilCode.EpochToDateTime(info.lastPurchaseEpochTime) };
        CalculatePurchasableTime(m_purchaseLimits[limit.index] = limit);
        OnPurchaseInfoChanged.DoEach();
    }

    public void ClearPurchaseLimitInfo() => m_purchaseLimits.Clear();

    public bool HasPurchaseLimit(uint productIndex) => m_purchaseLimits.ContainsKey(productIndex);

    /// <summary>As of now: the server does not tell of a reset.</summary>
    public int GetPurchaseCountForLimit(uint productIndex)
    {
        if (!m_purchaseLimits.TryGetValue(productIndex, out var limit))
            return 0;
        CalculatePurchasableTime(limit);
        return limit.count;
    }

    public bool IsPurchaseLimitCountOver(ShopProductData product) => GetPurchaseCountForLimit(product.ProductIndex) >= product.PurchaseLimitCount;

    public void CalculatePurchasableTime(PurchaseLimit limit)
    {
        if (ShopProductDataTable.instance.GetData(limit.index) is { } product)
            (limit.count, limit.purchasableTime) = product.ApplyLimit(limit.count, limit.time, Now);
    }

    /// <summary>Without a wait there is nothing to compare: the server's clock may be a moment ahead of the purchase.</summary>
    public bool IsPurchasableTime(DateTime now, uint productIndex) =>
        !m_purchaseLimits.TryGetValue(productIndex, out var limit) || limit.purchasableTime <= limit.time || now > limit.purchasableTime;

    public bool IsPurchasableNow(uint productIndex) => IsPurchasableTime(Now, productIndex);

    /// <summary>In seconds.</summary>
    public float GetPurchasableRemainTime(uint productIndex) =>
        m_purchaseLimits.TryGetValue(productIndex, out var limit) ? (float)Math.Max((limit.purchasableTime - Now).TotalSeconds, 0) : 0;

    /// <param name="percent">The fraction of the wait that is still ahead; 0 for nothing to wait for.</param>
    public DateTime GetPurchasableTime(uint productIndex, out float percent)
    {
        percent = 0;
        var now = Now;
        if (!m_purchaseLimits.TryGetValue(productIndex, out var limit))
            return now;

        var time = limit.purchasableTime;
        if (time > now && time > limit.time)
            percent = (float)((time - now) / (time - limit.time));
        return time;
    }

    public void UpdatePriceInformations(int count, ShopPriceIncrementInfo[] infos)
    {
        m_PurchaseCountForIncrement.Clear();
        foreach (var info in infos.Take(count))
            UpdatePurchaseCountForIncrement(info.productIndex, info.purchaseCount);
    }

    public void UpdatePurchaseCountForIncrement(uint productIndex, int purchaseCount)
    {
        m_PurchaseCountForIncrement[productIndex] = purchaseCount;
        OnPurchaseInfoChanged.DoEach();
    }

    public int GetPurchaseCountForIncrement(uint productIndex) => m_PurchaseCountForIncrement.GetValueOrDefault(productIndex);

    public ShopPriceIncrementData? GetPriceStep(ShopProductData product) =>
        ShopPriceIncrementDataTable.instance.GetData(product.ProductIndex, GetPurchaseCountForIncrement(product.ProductIndex));

    public void GetPriceForIncrement(ShopProductData product, ref PriceInformation price)
    {
        var step = GetPriceStep(product);
        (price.Price, price.PriceType, price.PriceSubType) = (step?.Price ?? 0, step?.PriceType ?? E_PRICE_TYPE.NONE, 0);
    }

    /// <summary>How often a product has been bought, when last, and from when it may be bought again.</summary>
    public sealed class PurchaseLimit
    {
        public uint index;
        public int count;
        public DateTime time, purchasableTime;
    }
}
