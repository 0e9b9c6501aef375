/*
 * Lets the player set a count with a slider or buttons and keeps amounts, price and buy button in
 * step with it. UpdateView stores the product, sets the slider's range and starts at 1. The
 * buttons go through SetCount, which clamps the value and calls UpdateCount; that writes
 * m_BuyCount, from which the base class works out the total and the order.
 */
using Engine;

/// <summary>Buys as many units as the player chooses, up to what he can pay and hold.</summary>
public sealed class UI_BuyItemAmountManualPopup : UI_BuyItemAmountPopupBase
{
    public const int m_buyCountMax = 1000;

    private string m_PostFix = "";

    public UI_CurrencyIcon m_CurrencyIcon;
    public Label m_BalanceText, m_DiamondBalanceText, m_ItemCount, m_BonusCount;
    public UI_ItemSlotHolder m_ItemSlot;
    public SceneObject m_BonusPanel, m_DiamondIcon;
    public Slider m_CountSlider;

    /// <summary>What the buy button says as a rule.</summary>
    public SceneObject m_BuyObject;

    /// <summary>
    /// Starts from what the currency pays for and steps down until reward and bonus fit the room
    /// left. With 1000 coins, a price of 30, 10 per unit, no bonus, and 700 held of 1000, it goes
    /// from 33 to 30. It steps because the bonus is looked up for each amount. A price of 0, or no
    /// room for one unit, gives 0.
    /// </summary>
    public static long GetMaxBuyCount(ShopProductData product, long currency, long current, int rewardPerBuy, long limit)
    {
        var price = product.PriceInfo.Price;
        var count = price == 0 ? 0 : Math.Min(currency / price, m_buyCountMax);
        while (count > 0 && count * rewardPerBuy + BonusOf(product, count * rewardPerBuy) > limit - current)
            count--;
        return count;
    }

    /// <param name="postFix">The unit after the amount.</param>
    public void UpdateView(uint productIndex, long cur, long max, string postFix, bool isShowShortage)
    {
        if (ShopProductDataTable.instance.GetData(productIndex) is not { } product)
            return;

        (m_Item, m_PostFix, m_IsShowShortage) = (product, postFix, isShowShortage);
        m_CountSlider.Min = 1;
        // Owned reads the price from m_Item, so the product must be stored first. The floor of 1
        // keeps the range valid for the clamp in SetCount, even when nothing can be bought.
        m_CountSlider.Max = Math.Max(GetMaxBuyCount(product, Owned, cur, product.RewardAmount, max), 1);
        ShowBalance(product.PriceInfo);
        m_ItemSlot.UpdateView(RewardItem.CreateRewardItem(product.RewardInfo, CharacterManager.instance.SelectedCharacterIndex.Value));
        m_BonusPanel.Active = ShopProductAdditionalDataTable.instance.IsProductExist(productIndex);
        SetCount(1);
    }

    public void UpdateCount()
    {
        if (m_Item is null)
            return;

        m_BuyCount = (int)m_CountSlider.Value;
        var amount = (long)m_Item.RewardAmount * m_BuyCount;
        var bonus = BonusOf(m_Item, amount);
        m_ItemCount.Text = StringUtil.StringAppendFormat("{0:###,###,##0} {1}", amount, m_PostFix);
        m_BonusCount.Text = StringUtil.StringThousandsSeperate(bonus);
        m_Description = TextEnum.ShopManager_100459.Text(m_Item.Name, amount + bonus);

        var isGold = m_Item.PriceInfo.PriceType == E_PRICE_TYPE.COIN;
        // Lacking gold keeps the usual caption but disables the button. Lacking another currency
        // swaps the caption for m_ButtonText and leaves the button on, as a press can lead to
        // getting more. The base UpdateView follows because it may still disable the button in a
        // raid scene.
        m_BuyObject.Active = !m_IsBalanceShortage || isGold;
        m_ButtonText.ShowIf(!m_BuyObject.Active);
        m_BuyButton.Interactable = !m_IsBalanceShortage || !isGold;
        UpdateView();
    }

    public void OnClickPlus() => SetCount(m_CountSlider.Value + 1);

    public void OnClickMinus() => SetCount(m_CountSlider.Value - 1);

    public void OnClickMin() => SetCount(1);

    public void OnClickMax() => SetCount(m_CountSlider.Max);

    private static long BonusOf(ShopProductData product, long amount) => ShopProductAdditionalDataTable.instance.GetBonus(product.ProductIndex, amount);

    private void SetCount(float count)
    {
        m_CountSlider.Value = Math.Clamp(count, 1, m_CountSlider.Max);
        // Called directly, since the slider may already stand at this value when another product
        // is shown.
        UpdateCount();
    }

    private void ShowBalance(PriceInformation price)
    {
        // Cash is shown in two parts, the character's and the account's; other currencies have one
        // balance.
        var isCash = price.PriceType == E_PRICE_TYPE.CASH;
        m_CurrencyIcon.PriceInfo = price;
        m_BalanceText.Text = StringUtil.StringThousandsSeperate(isCash ? Account.SelectedCharacterCash : Owned);
        m_DiamondBalanceText.ShowIf(m_DiamondIcon.Active = isCash);
        m_DiamondBalanceText.Text = StringUtil.StringThousandsSeperate(Account.GetCurrency(CurrencyType.UserCash, 0));
    }
}
