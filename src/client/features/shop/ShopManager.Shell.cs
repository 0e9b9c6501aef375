public partial class ShopManager : Singleton<ShopManager>
{
    public void ShowBuyCoin() { }

    public void Clear() { }

    public void ShowBuyPopup(ShopProductData product, bool isShowShortage) { }

    /// <summary>
    /// Both arguments are ignored and the result of TryOpen is dropped, so the caller learns
    /// neither which tab is shown nor whether the page opened.
    /// </summary>
    public void GotoBuy(ShopCategoryTypes category, int subCategory) => UIManager.instance.PageController.TryOpen<UIPage_Shop>(out _);

    public void StopQuestAndAutoBattle() { }

    public void RestoreQuest() { }

    /// <summary>
    /// True for any time and product, so a caller that asks here meets no wait.
    /// </summary>
    public bool IsPurchasableTime(DateTime now, uint productIndex) => true;

    public void Purchase(uint productIndex) { }

    /// <summary>
    /// Null for either value of the flag; a caller needs a branch for no product.
    /// </summary>
    public ShopProductData? HasPurchasableOmakeItem(bool forceShowTimeCheck) => null;

    public void ShowBuyPopup(ShopItemKey key, bool isShowShortage) { }

    public void GotoBuyDiamond() { }

    public void SetPurchaseLimitInfo(ShopPurchaseLimit limit) { }

    public void UpdatePurchaseCountForIncrement(uint productIndex, int purchaseCount) { }

    public void ShowBuyDiamond() => ContentLimitManager.ShowNotReady();

    public void GotoBuyEquip() { }
}
