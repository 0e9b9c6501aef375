/*
 * Opens message boxes that show what something costs, in one of two styles. ShowPay, ShowTwoPay
 * and their kin fill price rows in the body through ShowPrice and keep the OK button.
 * ShowButtonPrice hides OK and writes up to two prices on a button of its own. The larger variants
 * build on the smaller ones and then change rows or buttons, so a change to ShowPay or
 * ShowTwoPayCancel reaches those as well.
 */
using Engine;

// Boxes that name a price.
public partial class UI_BMessageBox
{
    /// <summary>
    /// Red, with an alpha of 240 / 255, about 0.94.
    /// </summary>
    private static readonly Color TooExpensive = new(219 / 255f, 0, 0, 240 / 255f);
    private static readonly Color Affordable = new(240 / 255f, 240 / 255f, 240 / 255f);

    /// <summary>
    /// The rows do not follow the numbers: first, second and third price use m_price, m_price2 and
    /// m_price4, while m_price3 is the row for events.
    /// </summary>
    public SceneObject m_price;
    public SceneObject m_price2;
    public SceneObject m_price4;
    public Label m_priceText;
    public Label m_price2Text;
    public Label m_price4Text;
    public UI_CurrencyIcon m_CurrencyIcon;
    public UI_CurrencyIcon m_Currency2Icon;
    public UI_CurrencyIcon m_Currency4Icon;

    /// <summary>The row of a price that an event has lowered.</summary>
    public SceneObject m_price3;
    /// <summary>
    /// The price before the discount; the label after it takes the lowered one.
    /// </summary>
    public Label m_txtEventPrice;
    public Label m_txtEventDiscountPrice;
    public Label m_txtEvent;

    /// <summary>A button that says what it costs, in place of OK.</summary>
    public Button m_uiButtonPrice;
    public Label m_textPriceButton;
    public Label m_uiButtonPriceMainText;
    public Label m_uiButtonPriceExtraText;
    public UI_CurrencyIcon m_uiButtonPriceMainIcon;
    public UI_CurrencyIcon m_uiButtonPriceExtraIcon;

    /// <param name="money">What the player has; a price above it is red.</param>
    public static UI_BMessageBox ShowPay(
        string title, string message, int price, E_PRICE_TYPE priceType, bool useCancelButton, int money) =>
        ShowPay(title, message, price, UtilCode.ConvertToCurrencyType(priceType), useCancelButton, money);

    /// <inheritdoc cref="ShowPay(string, string, int, E_PRICE_TYPE, bool, int)"/>
    public static UI_BMessageBox ShowPay(string title, string message, int price, CurrencyType currency, bool useCancelButton, int money)
    {
        var box = CreateLogged("ShowMessageBox_ShowPay", title, message);
        box.m_uiButtonCancel.Active = useCancelButton;
        ShowPrice(box.m_price, box.m_priceText, box.m_CurrencyIcon, price, currency);
        // Having just enough counts as affordable: 100 against a price of 100 is light, 99 is red.
        // Only the colour changes; OK is not disabled here.
        box.m_priceText.Color = money < price ? TooExpensive : Affordable;
        return box;
    }

    /// <summary>As <see cref="ShowPay(string, string, int, CurrencyType, bool, int)"/>, with the discount of a running event.</summary>
    public static UI_BMessageBox ShowPayEvent(
        string title, string message, int price, CurrencyType currency, bool useCancelButton, int money)
    {
        var box = ShowPay(title, message, price, currency, useCancelButton, money);
        // ShowPay has just switched its row on; the event row takes its place.
        box.m_price.Active = box.m_price2.Active = false;
        box.m_price3.Active = true;
        var events = UserDataStorage.InGameEventInfo.Value;
        // The kind of event is fixed, whatever the price is for, so this box suits only costs that
        // this event lowers.
        var discount = events.GetDiscount(E_EVENT_TYPE.MISSION_COMPLETE_COST);
        box.m_txtEventPrice.Text = price.ToString();
        box.m_txtEventDiscountPrice.Text = events.GetDiscountValue(E_EVENT_TYPE.MISSION_COMPLETE_COST, price).ToString();
        box.m_txtEvent.Text = TextDataTable.instance.GetTextFormat(TextEnum.MESSAGE_UI_EVENT_DISCOUNT2, discount);
        return box;
    }

    public static UI_BMessageBox ShowTwoPay(
        string title, string message, int price1, CurrencyType currency1, int price2, CurrencyType currency2)
    {
        var box = ShowTwoPayCancel(title, message, price1, currency1, price2, currency2);
        // Undoes what ShowTwoPayCancel has switched on, which is the only difference between the
        // two.
        box.m_uiButtonCancel.Active = false;
        return box;
    }

    /// <summary>
    /// Takes no balance, so unlike ShowPay it leaves the colours of the amounts alone.
    /// </summary>
    public static UI_BMessageBox ShowTwoPayCancel(
        string title, string message, long price1, CurrencyType currency1, long price2, CurrencyType currency2)
    {
        var box = CreateLogged("ShowMessageBox_ShowTwoPay", title, message);
        box.m_uiButtonCancel.Active = true;
        ShowPrice(box.m_price, box.m_priceText, box.m_CurrencyIcon, price1, currency1);
        ShowPrice(box.m_price2, box.m_price2Text, box.m_Currency2Icon, price2, currency2);
        return box;
    }

    public static UI_BMessageBox ShowThreePay(
        string title, string message, long price1, CurrencyType currency1, long price2, CurrencyType currency2,
        long price3, CurrencyType currency3)
    {
        // Cancel comes from here and stays visible.
        var box = ShowTwoPayCancel(title, message, price1, currency1, price2, currency2);
        ShowPrice(box.m_price4, box.m_price4Text, box.m_Currency4Icon, price3, currency3);
        return box;
    }

    /// <param name="extraCurrency">None for a price in one currency.</param>
    public static UI_BMessageBox ShowButtonPrice(
        string title, string message, CurrencyType mainCurrency, int mainPrice, CurrencyType extraCurrency, int extraPrice,
        string? buttonText)
    {
        // Goes straight to Create, so opening this box writes no line to the crash log.
        var box = Create(title, message);
        if (!box.Exists())
            return box;

        box.m_uiButtonOk.Owner.Active = false;
        box.m_uiButtonCancel.Active = true;
        box.m_uiButtonPrice.Owner.Active = true;
        box.m_textPriceButton.Text = buttonText ?? "";
        ShowButtonPrice(box.m_uiButtonPriceMainText, box.m_uiButtonPriceMainIcon, mainCurrency, mainPrice);
        // With None as the currency this hides the second amount and its icon, leaving one price
        // on the button.
        ShowButtonPrice(box.m_uiButtonPriceExtraText, box.m_uiButtonPriceExtraIcon, extraCurrency, extraPrice);
        return box;
    }

    /// <summary>
    /// Switches the row on as well as filling it, and groups the digits in thousands.
    /// </summary>
    private static void ShowPrice(SceneObject row, Label amount, UI_CurrencyIcon icon, long price, CurrencyType currency)
    {
        row.Active = true;
        amount.Text = StringUtil.StringThousandsSeperate(price);
        icon.IconType = currency;
    }

    private static void ShowButtonPrice(Label amount, UI_CurrencyIcon icon, CurrencyType currency, int price)
    {
        // None means that this place on the button is empty; label and icon are then hidden and
        // the price is ignored.
        var isUsed = currency != CurrencyType.None;
        amount.Owner.Active = icon.Owner.Active = isUsed;
        if (!isUsed)
            return;

        icon.IconType = currency;
        amount.Text = price.ToString();
        // The balance is read from the account here and not handed in as in ShowPay. It is
        // compared once, when the box opens, so a later change in the player's money does not
        // recolour the price.
        amount.Color = UserDataStorage.AccountInfo.Value.GetCurrency(currency, 0) < price ? TooExpensive : Affordable;
    }
}
