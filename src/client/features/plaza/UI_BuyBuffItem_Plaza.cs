/*
 * Fills the purchase popup from a feast's table row and sends the order with the typed message.
 * SetPlazaFeastIdx has to come before OnClickBuy, because without a Feast a click on buy just
 * closes the popup.
 */
using Engine;

/// <summary>Buys a feast, with a few words for the guests.</summary>
public sealed class UI_BuyBuffItem_Plaza : UIPopup
{
    public const int INPUT_BUFF_MSG_LIMMIT = PlayerText.LongestWish;

    public Label m_title;
    public Image m_itemIcon;
    public Label m_itemDesc;
    public Image m_priceTypeImg;
    public Label m_priceText;
    public Image m_userCashTypeImg;
    public Label m_userCashText;
    public TextInput m_msgInputField;

    public PlazaFeastData? Feast { get; private set; }

    public override void OnAwake() => m_msgInputField.CharacterLimit = INPUT_BUFF_MSG_LIMMIT;

    public void SetPlazaFeastIdx(int feastIdx)
    {
        // An unknown index leaves Feast and the display as they were.
        if (PlazaFeastDataTable.instance.GetItemFromPool(feastIdx) is not { } feast)
            return;

        Feast = feast;
        var (need, resources) = (GetNeedUserCash(feast), GameResourceManager.instance);
        m_userCashTypeImg.ShowIf(need > 0);
        m_userCashText.ShowIf(need > 0);
        m_userCashTypeImg.Sprite = resources.GetSpriteFromPool(UtilCode.GetIconName(CurrencyType.UserCash));
        m_userCashText.Text = $"{need:N0}";
        m_priceTypeImg.Sprite = resources.GetSpriteFromPool(UtilCode.GetIconName(feast.PriceType));
        m_priceText.Text = $"{feast.Price - need:N0}";
        (m_title.Text, m_itemDesc.Text) = (feast.Title, feast.Desc);
        PlazaFeastDataTable.ShowBuffIcon(m_itemIcon, feast);
    }

    public void OnClickBuy()
    {
        // The need is worked out again here, so the order goes by the balance at the click.
        if (Feast is not null)
            PacketFlow_Plaza.Send_CS_PlazaFeastBuy(Feast.Index, m_msgInputField.Text, GetNeedUserCash(Feast));
        Close();
    }

    public void OnClickCancel() => Close();

    private static int GetNeedUserCash(PlazaFeastData feast) => feast.GetNeedUserCash(UserDataStorage.AccountInfo.Value.GetCurrency(E_PRICE_TYPE.CHAR_CASH));
}
