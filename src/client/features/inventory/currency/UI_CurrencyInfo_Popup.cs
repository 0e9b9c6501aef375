using Engine;

/// <summary>How much of the player's cash was free, and how much was paid for.</summary>
public sealed class UI_CurrencyInfo_Popup : UIPopup
{
    public Label m_FreeDiaText, m_PaidDiaText;

    public override void OnAwake()
    {
        var account = UserDataStorage.AccountInfo.Value;
        m_FreeDiaText.Text = StringUtil.StringThousandsSeperate(account.GetCurrency(CurrencyType.UserCashFree, 0));
        m_PaidDiaText.Text = StringUtil.StringThousandsSeperate(account.GetCurrency(CurrencyType.UserCashPaid, 0));
    }
}
