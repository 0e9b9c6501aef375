/*
 * Works out whether the chosen product can be paid for, shows the result, and routes the order to
 * the right packet or popup. A derived popup sets m_Item, and m_BuyCount if it offers a choice,
 * then calls UpdateView; the shortage properties are worked out anew from these two at each read.
 * OnClickBuy first deals with the hair dye page and with party matching, and then onClickBuy
 * chooses by the product's exception type and by who pays.
 */
using Engine;

/// <summary>What the two amount popups share: title, total price, what is lacking, and the order itself.</summary>
public abstract class UI_BuyItemAmountPopupBase : UIPopup
{
    private static readonly Color Unaffordable = Extension.FromBytes(255, 0, 0, 255);
    private static readonly Color Unavailable = Extension.FromBytes(129, 129, 129, 255);

    public Label m_Title, m_ShortageMessage, m_Price;

    /// <summary>What the buy button says when the player must get more of the currency first.</summary>
    public Label m_ButtonText;
    public Button m_BuyButton;
    public UI_CurrencyIcon m_PriceCurrencyIcon;

    public string ButtonText => m_ButtonText.Text;

    /// <summary>
    /// Null until a derived UpdateView finds a product. Owned, Total and the shortage properties
    /// assume it is set, so callers test it first.
    /// </summary>
    protected ShopProductData? m_Item { get; set; }
    protected int m_BuyCount { get; set; } = 1;
    protected string m_Description { get; set; } = "";

    /// <summary>The popup opened because the player has run out of what it sells.</summary>
    protected bool m_IsShowShortage { get; set; }
    protected bool m_IsBalanceShortage => Owned < Total;
    /// <summary>
    /// ITEM_COIN comes in several kinds, so its balance needs the subtype as well; other price
    /// types are enough by themselves.
    /// </summary>
    protected long Owned => m_Item!.PriceInfo is { PriceType: E_PRICE_TYPE.ITEM_COIN } price
        ? Account.GetCurrency(CurrencyType.ItemCoin, price.PriceSubType)
        : Account.GetCurrency(m_Item.PriceInfo.PriceType);

    protected static AccountInformation Account => UserDataStorage.AccountInfo.Value;

    private bool m_IsCharacterCashShortage => m_Item!.PriceInfo.PriceType == E_PRICE_TYPE.CASH && Account.SelectedCharacterCash < Total;
    /// <summary>
    /// Widened before the multiplication, so that a high price times a large count does not
    /// overflow int.
    /// </summary>
    private long Total => (long)m_Item!.PriceInfo.Price * m_BuyCount;

    public void OnClickBuy()
    {
        if (m_Item is null)
            return;

        // The page receives the order as a callback and decides when it runs.
        if (UIManager.instance.PageController.IsHairDyePage(out var page))
            page!.OnClickCurrency(onClickBuy);
        else if (IsFirstRaidTicketWhileMatching(m_Item))
            UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.MailManager_17007068).OnOK = BuyAndLeaveMatching;
        else
            onClickBuy();
    }

    protected void UpdateView()
    {
        if (m_Item is null)
            return;

        var price = m_Item.PriceInfo;
        // The two shortages exclude each other: missing gold gives a message, while another
        // missing currency turns the price red and changes the button's text.
        var lacksGold = m_IsBalanceShortage && price.PriceType == E_PRICE_TYPE.COIN;
        var mustCharge = m_IsBalanceShortage && !lacksGold;
        m_Title.Text = TextEnum.ShopManager_100458.Text(m_Item.Name);
        m_ShortageMessage.ShowIf(lacksGold || (m_IsShowShortage && !mustCharge));
        m_ShortageMessage.Text = lacksGold ? TextEnum.MSG_FAIL_GOLD.Text()
            : ShopExceptionInfoDataTable.instance.FindBy(m_Item)?.Type == ShopExceptionInfoData.Types.ExpandInventory ? TextEnum.MailManager_100125.Text()
            : ShopManager.WithNouns(TextEnum.MESSAGE_ShopManager_07.Text(m_Item.Name));
        m_PriceCurrencyIcon.PriceInfo = price;
        (m_Price.Text, m_Price.Color) = (StringUtil.StringThousandsSeperate(Total), mustCharge ? Unaffordable : Color.White);
        // Set anew at each update, so the charge text goes away when a smaller count becomes
        // affordable. OfferCharge has to come after it.
        m_ButtonText.Text = TextEnum.MSG_COMMON_09.Text();
        if (mustCharge)
            OfferCharge(price.PriceType);
    }

    /// <summary>
    /// True for a raid ticket bought with none in hand during matching for a raid party. Without a
    /// selected realm the count is null, and the comparison is false.
    /// </summary>
    private static bool IsFirstRaidTicketWhileMatching(ShopProductData product) =>
        product is { RewardType: E_REWARD_TYPE.TICKET, RewardRefIndex: (int)E_TICKET_TYPE.RAID }
        && Account.SelectedRealm?.TicketInfos.GetCount(E_TICKET_TYPE.RAID) < 1
        && PartyMatchingManager.instance is { IsPartyMatching: true, PartyMatchType: PartyMatchingManager.PartyMatchTypes.DungeonPartyRaid };

    private void OfferCharge(E_PRICE_TYPE type)
    {
        var currency = type is E_PRICE_TYPE.CASH or E_PRICE_TYPE.USER_CASH ? TextEnum.ShopManager_10000076 : TextEnum.REWARD_GOLD;
        m_ButtonText.Text = $"{currency.Text()} {TextEnum.MSG_COMMON_09.Text()}";
        // In a raid scene the player can't go and get currency, so the offer is replaced by a
        // notice and the button is disabled.
        if (SceneManager.instance.IsRaidTypeScene())
            (m_BuyButton.Interactable, m_ButtonText.Color, m_ButtonText.Text) = (false, Unavailable, TextEnum.ShopManager_15000057.Text());
    }

    private void BuyAndLeaveMatching()
    {
        onClickBuy();
        PartyMatchingManager.instance.RequestPartyMatchCancel();
    }

    private void onClickBuy()
    {
        // Copied to locals, because the payment callbacks below may run after the popup's own
        // state has changed.
        var (product, count) = (m_Item!.ProductIndex, m_BuyCount);
        // True when the character's cash falls short but Owned covers the total: at a price of
        // 300, with 100 on the character and 500 owned, the account has to add to it.
        var needsAccountCash = m_IsCharacterCashShortage && !m_IsBalanceShortage;
        var exception = ShopExceptionInfoDataTable.instance.FindBy(m_Item);
        switch (exception?.Type)
        {
            // The guarded cases must stay above the plain case of the same type, which would
            // otherwise take them.
            case ShopExceptionInfoData.Types.ExpandInventory when needsAccountCash:
                AskForAccountCash(exception, userCash =>
                {
                    PacketFlow.Send_CS_ShopBuyCharInventorySlot(Account.SelectedCharacterNumber, product, count, userCash);
                    Close();
                });
                // Returns past the Close at the end, so this popup stays open until the payment is
                // agreed and the order is sent.
                return;
            case ShopExceptionInfoData.Types.ExpandInventory:
                PacketFlow.Send_CS_ShopBuyCharInventorySlot(Account.SelectedCharacterNumber, product, count, 0);
                break;
            case ShopExceptionInfoData.Types.ExpandPresetSlot when needsAccountCash:
                AskForAccountCash(exception, userCash => PacketFlow_Preset.Send_CS_ShopBuyCharPresetSlot(product, count, userCash));
                break;
            case ShopExceptionInfoData.Types.ExpandPresetSlot when m_IsBalanceShortage:
                UIManager.instance.Close<UI_PresetRename_Popup>();
                ShopManager.instance.ShowBuyDiamond();
                break;
            case ShopExceptionInfoData.Types.ExpandPresetSlot:
                PacketFlow_Preset.Send_CS_ShopBuyCharPresetSlot(product, count, 0);
                break;
            case var _ when needsAccountCash:
                // Nothing is sent here; that popup asks the player and sends the order with the
                // account's part.
                UIManager.instance.Open<UI_Purchase_Popup>().UpdateView(product, count, m_Description);
                break;
            default:
                PacketFlow_Shop.Send_CS_ShopBuyProduct(product, count, Account.SelectedCharacterNumber, 0);
                break;
        }
        Close();
    }

    private void AskForAccountCash(ShopExceptionInfoData exception, Action<int> order) => CashPayment.TryPay((int)Total, exception.Key, (userCash, _) => order(userCash));
}
