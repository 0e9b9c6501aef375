/*
 * Fills a popup that sells a single unit of a product. UpdateView stores the product for the base
 * class, shows its purchase limit and the two amounts, and leaves price, title and messages to the
 * base UpdateView. The order itself goes through the base OnClickBuy, with the count left at 1.
 */
using Engine;

/// <summary>Buys one unit, and shows what the player has before and after.</summary>
public sealed class UI_BuyItemAmountFixPopup : UI_BuyItemAmountPopupBase
{
    public Label m_CurrentCount, m_AfterCount, m_DescriptionText;
    public Button m_CancelButton;
    public SceneObject m_PriceArea, m_limitInfo;
    public Label m_unablePurchaseText, m_purchaseCountText;

    public void UpdateView(uint productIndex, long currentCount, bool isShowShortage)
    {
        if (ShopProductDataTable.instance.GetData(productIndex) is not { } product)
            return;

        (m_Item, m_IsShowShortage) = (product, isShowShortage);
        // Must come before the base UpdateView: this sets the buy button from the limit, and the
        // base may then switch it off in a raid scene.
        ShowLimit(product);
        m_CurrentCount.Text = StringUtil.StringThousandsSeperate(currentCount);
        m_AfterCount.Text = StringUtil.StringThousandsSeperate(currentCount + product.RewardAmount);
        m_DescriptionText.Text = m_Description = TextEnum.ShopManager_100459.Text(product.Name, product.RewardAmount);
        m_PriceArea.Active = true;
        m_ButtonText.ShowIf(false);
        UpdateView();
    }

    public void OnClickCancel() => Close();

    private void ShowLimit(ShopProductData product)
    {
        var (shop, type) = (ShopManager.instance, product.LimitType);
        var wait = ShopDisplayDataTable.instance.GetData(product.ProductIndex) is { } row ? shop.MakePurchasableTimeString(row) : "";
        // Limits of type None, Count and Channel do not make the player wait; the others do while
        // the product is not purchasable.
        var mustWait = type is not (PurchaseLimitType.None or PurchaseLimitType.Count or PurchaseLimitType.Channel) && !shop.IsPurchasableNow(product.ProductIndex);
        var isCounted = !mustWait && product.HasLimitCount && type != PurchaseLimitType.Channel && product.PurchaseLimitCount != 0;
        var left = product.PurchaseLimitCount - shop.GetPurchaseCountForLimit(product.ProductIndex);
        m_unablePurchaseText.ShowIf(mustWait);
        m_unablePurchaseText.Text = wait;
        m_limitInfo.Active = isCounted;
        m_purchaseCountText.Text = $"{left}/{product.PurchaseLimitCount}";
        // With a limit of 5 and 5 bought, the text is "0/5" and the button is off.
        m_BuyButton.Interactable = isCounted ? left > 0 : !mustWait;
    }
}
