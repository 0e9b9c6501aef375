public static partial class PacketFlow_Shop
{
    public static XAction<SC_ShopBuyProduct> OnItemPurchaseCompleted { get; } = new();

    public static void CS_TownShopProductList(int tabIndex, bool showLocked) { }

    public static void CS_BuyTownTimeBuff(int sceneID) { }

    /// <summary>
    /// Sends nothing; the body is empty.
    /// </summary>
    public static void Send_CS_ShopBuyProduct(uint productIndex, int count, long characterNumber, int selectedIndex) { }

    public static void Recv_SC_ShopBuyProduct(SC_ShopBuyProduct reply)
    {
        // Only SUCCESSED reaches the inventory. Other results, SUCCESSED_REWARD_TO_MAIL among
        // them, leave it as it was.
        if (reply.eResult == E_RESULT.SUCCESSED)
            UserDataStorage.ItemInventoryInfo.Value.OnSA_ShopBuy(reply);
    }
}
