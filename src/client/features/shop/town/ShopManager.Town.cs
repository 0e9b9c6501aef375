using BNetwork;

// The stock of the town shop's tab that was last asked for.
public sealed partial class ShopManager
{
    private readonly Dictionary<uint, TownShopBuyProduct> m_TownProductList = [];

    /// <summary>0 while no town shop is open or asked for.</summary>
    public int m_TownShopCategoryIndex { get; set; }

    public void Rev_SC_TownShopProductList(SC_TownShopProductList reply)
    {
        if (reply.eResult != E_RESULT.SUCCESSED)
        {
            GameServerHandler.LogOnFail(reply, reply.eResult);
            return;
        }

        // The answer to a refresh may come after the player has left the shop.
        if (m_TownShopCategoryIndex == 0)
            return;

        ClearTownProductData(tabinit: false);
        SetTownProductData(reply.townShopBuyProduct);
        if (PacketFlow.TryGetScreen<UI_Town_Shop>(out _))
            OnPurchaseInfoChanged.DoEach();
        else
            UIManager.instance.PageController.TryOpen<UIPage_TownShop>(out _);
    }

    public void ClearTownProductData(bool tabinit)
    {
        m_TownProductList.Clear();
        if (tabinit)
            m_TownShopCategoryIndex = 0;
    }

    public void SetTownProductData(TownShopBuyProduct[] products)
    {
        foreach (var product in products)
            m_TownProductList.TryAdd((uint)product.productIndex, product);
    }

    public bool IsCurTownProductData(uint productIndex) => m_TownProductList.ContainsKey(productIndex);

    public bool IsHaveTownProductData() => m_TownProductList.Count > 0;

    public int GetChennelPurchaseBuyCountForLimit(uint productIndex) => m_TownProductList.GetValueOrDefault(productIndex).buyCount;

    /// <summary>A product that the server has not listed counts as sold out.</summary>
    public bool IsTownPurchaseLimitCountOver(ShopProductData product) =>
        !m_TownProductList.TryGetValue(product.ProductIndex, out var stock) || (product.TownLimitCount != 0 && stock.buyCount >= product.TownLimitCount);
}
