/// <summary>A price in cash is paid from the character's own; what that lacks the player must agree to pay in diamonds.</summary>
public static class CashPayment
{
    /// <summary>False when both together are too little: the player is offered diamonds then.</summary>
    /// <param name="productKey">Names the purchase in the question.</param>
    /// <param name="pay">Sends the request with so many diamonds and so much character cash; not called if the player declines.</param>
    public static bool TryPay(int cost, string productKey, Action<int, int> pay)
    {
        var account = UserDataStorage.AccountInfo.Value;
        if (account.GetCurrency(E_PRICE_TYPE.CASH) < cost)
        {
            ShopManager.instance.ShowBuyDiamond();
            return false;
        }
        if (account.SelectedCharacterCash >= cost)
        {
            LatePresses.TakeAsOne();
            pay(0, cost);
            return true;
        }

        var cash = (int)account.SelectedCharacterCash;
        var question = UIManager.instance.Open<UI_Purchase_Popup>();
        question.UpdateViewShopExceptionInfo(productKey, cost - cash, cash);
        question.OnClosed = answer =>
        {
            if (answer == DialogResults.Ok)
                pay(cost - cash, cash);
        };
        return true;
    }
}
