// From a click on a product to the request, and what the player is told when he cannot buy.
public sealed partial class ShopManager
{
    private (uint Product, Action? WhenBought) m_awaited;

    /// <summary>The purchase decision of every product list. A row that must be waited for, or whose mileage is full, gives way to its replacement.</summary>
    /// <param name="mayBuy">A condition of the list's own; a product that fails it is ignored.</param>
    public void Buy(ShopDisplayData clicked, Predicate<ShopProductData>? mayBuy = null)
    {
        if ((IsPurchasableNow(clicked.ProductIndex) ? clicked : ShopDisplayDataTable.instance.GetData(clicked.ToggleProduct)) is not { } row)
            return;

        row = ChangeMileageItem(row) ?? row;
        if (row.ProductData is not { } product || mayBuy?.Invoke(product) != false)
            BuyAsShown(row);
    }

    /// <summary>The decision for a row that is not to be replaced.</summary>
    public void BuyAsShown(ShopDisplayData row)
    {
        if (row.ProductData is not { } product)
            ShowNotice(TextEnum.MESSAGE_UI_Shop_List_01);
        else if (IsExceed(product, out _, out _))
            ShowExceedPopup(product);
        else
            LeaveMatchingFor(row, () => Confirm(product));
    }

    /// <summary>Buys at once, unless the player waits for a party and would miss its call over the opening of a box: then he is asked.</summary>
    public void LeaveMatchingFor(ShopDisplayData? row, Action buy)
    {
        if (row is { HasOpenAnimation: true } && PartyMatchingManager.instance.IsPartyMatching)
            UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK, TextEnum.MESSAGE_SceneManager_14).OnOK = () => PartyMatchingManager.instance.EndMatchFor(buy);
        else
            buy();
    }

    /// <summary>Buys one without a popup, if the server finds it within its limits.</summary>
    public void Purchase(uint productIndex) => PacketFlow_Shop.CS_ShopPurchaseLimitCheck(productIndex);

    public void ShowBuyPopup(ShopProductData? product, bool isShowShortage)
    {
        if (product is null)
            return;

        if (IsExceed(product, out var current, out var max))
            ShowExceedPopup(product);
        else if (product.PopupType == ShopPopupTypes.ServerMovement)
            UIManager.instance.GetOrNew<UI_ServerMovementConfirm_Popup>().SetServerShowType(UI_ServerMovementConfirm_Popup.PopupShowType.Shop, 0, product.ProductIndex);
        else if (max == 0 && ShopItemKeyDataTable.instance.FindBy(product) is { } shortcut)
            ShowBuyPopup(shortcut.Key, isShowShortage); // Only its key knows how much gold or how many slots the player has.
        else
            ShowAmountPopup(product, current, max, TextEnum.SHOPMANAGER_COUNT.Text(), isShowShortage);
    }

    /// <param name="whenBought">What has lacked the product. It waits until the next offer.</param>
    public void ShowBuyPopup(ShopItemKey key, bool isShowShortage, Action? whenBought = null)
    {
        if (ShopItemKeyDataTable.instance.GetData(key) is not { } shortcut || ShopProductDataTable.instance.GetData(shortcut.ProductIndex) is not { } product)
            return;

        m_awaited = (product.ProductIndex, whenBought);
        var (current, max) = Holding(key, product.RewardRefIndex);
        if (max < current + product.RewardAmount)
            ShowExceedPopup(product);
        else
            ShowAmountPopup(product, current, max, shortcut.PostFix, isShowShortage);
    }

    /// <summary>For what has waited for this product, and for no other.</summary>
    public void GoOnWith(uint product)
    {
        if (m_awaited is not { WhenBought: { } goOn } || m_awaited.Product != product)
            return;
        m_awaited = default;
        goOn();
    }

    public void ShowExceedPopup(ShopProductData product)
    {
        var name = product.RewardType is E_REWARD_TYPE.ITEM or E_REWARD_TYPE.TICKET
            ? RewardItem.CreateRewardItem(product.RewardInfo, CharacterManager.instance.SelectedCharacterIndex.Value)?.item_name
            : null;
        if (string.IsNullOrEmpty(name))
            ShowNotice(product.RewardType == E_REWARD_TYPE.PET_INVEN_SLOT ? TextEnum.UI_PET_Info_31 : TextEnum.MESSAGE_ShopManager_05);
        else
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE.Text(), WithNouns(TextEnum.MESSAGE_ShopManager_06.Text(name, product.RewardAmount)));
    }

    public void ShowInsufficientCashPopup(uint productIndex)
    {
        switch (ShopProductDataTable.instance.GetData(productIndex)?.PriceInfo.PriceType)
        {
            case E_PRICE_TYPE.CASH or E_PRICE_TYPE.USER_CASH:
                ShowBuyDiamond();
                break;
            case E_PRICE_TYPE.CHAR_CASH:
                ShowNotice(TextEnum.PACKETFLOW_ARTIFACT_ERROR);
                break;
        }
    }

    public void ShowBuyDiamond()
    {
        var box = UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.MESSAGE_ShopManager_08);
        box.SetOKCancelText(TextEnum.MESSAGE_ShopManager_09.Text(), TextEnum.MSG_COMMON_03.Text());
        box.OnOK = GotoBuyDiamond;
    }

    public void ShowBuyCoin() => ShowNotice(TextEnum.MSG_FAIL_GOLD);

    public static void ShowNotice(TextEnum text) => UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, text);

    public static string WithNouns(string text) => NounSubstitutionUtil.instance.Do(text).text;

    private static void ShowAmountPopup(ShopProductData product, long current, long max, string postFix, bool isShowShortage)
    {
        if (product.PopupType == ShopPopupTypes.ChosenAmount)
            UIManager.instance.GetOrNew<UI_BuyItemAmountManualPopup>().UpdateView(product.ProductIndex, current, max, postFix, isShowShortage);
        else if (product.PopupType is ShopPopupTypes.FixedAmount or ShopPopupTypes.FixedAmountLimited)
            UIManager.instance.GetOrNew<UI_BuyItemAmountFixPopup>().UpdateView(product.ProductIndex, current, isShowShortage);
    }

    private void Confirm(ShopProductData product)
    {
        if (product.PopupType != ShopPopupTypes.Plain)
            ShowBuyPopup(product, isShowShortage: false);
        else if (product.PriceInfo.Price != 0)
            UIManager.instance.Open<UI_Purchase_Popup>().UpdateView(product.ProductIndex, 1, OwnsCostume(product) ? TextEnum.ShopCostumeOwnedQuestion.Text() : null);
        else
            PacketFlow_Shop.Send_CS_ShopBuyProduct(product.ProductIndex, 1, Account.SelectedCharacterNumber, 0);
    }
}
