/// <summary>Links to the two legal notices of the shop.</summary>
public sealed class UI_ShopPaymentAct_Popup : UIPopup
{
    public void OnClickShopLaw() => OpenNotice(TextEnum.UI_ShopTierInfo_Popup_17004626, ClientConfigData.Keys.JapanShopLawUrl);

    public void OnClickCashLaw() => OpenNotice(TextEnum.UI_ShopTierInfo_Popup_17004627, ClientConfigData.Keys.JapanCashLawUrl);

    private static void OpenNotice(TextEnum title, string key)
    {
        // The address comes from the client config under the given key. If the row is missing or
        // its text is null or empty, the click does nothing and no page opens.
        if (ClientConfigDataTable.instance.Get(key)?.StringValue is { Length: > 0 } address)
            WebViewUtil.OpenWebUrl(title.Text(), address);
    }
}
