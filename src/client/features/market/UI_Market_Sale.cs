/*
 * Shows the player's market listings next to the inventory items that may be exchanged, and runs
 * selling, taking back and collecting income. A click on an inventory item opens its card;
 * OnMarketSaleRegister then opens the price popup, whose submission leads through a confirmation
 * to RequestMarketSell. Results come back as MarketManager events, and the handlers for successful
 * ones redraw the listings from OwnListings, the shared list that clicks are resolved against too.
 * Most handlers are attached from start to destruction, but the one for sold listings is attached
 * just while the tab is enabled.
 */
using Engine;
using static MarketManager;

/// <summary>The player's own listings, beside what he could list.</summary>
public sealed class UI_Market_Sale : BComponent
{
    /// <summary>
    /// Kept so that the popup can be closed after the confirmation or together with this tab. It
    /// may still point to a popup that is already closed, so CloseRegisterPopup checks first.
    /// </summary>
    private UI_Market_Register_Popup? m_MarketRegisterPopup;

    /// <summary>Its card is open, and comes back with this tab.</summary>
    private ItemClient? m_inspected;

    public UI_Market m_UIMarket;
    public UI_ScrollViewTemplate m_SellingMarketItemScrollView, m_InventoryScrollView;
    public SceneObject m_SellingMarketItemLoadingObject, m_EmptyMessageObject;

    /// <summary>
    /// Opens the price popup for the item; null is ignored.
    /// </summary>
    public void OnMarketSaleRegister(InvenItemClient? item)
    {
        if (item is null)
            return;

        m_MarketRegisterPopup = UIManager.instance.New<UI_Market_Register_Popup>();
        m_MarketRegisterPopup.SetInvenItemClient(item);
        // The price popup stays open under the confirmation and is closed in RequestMarketSell,
        // which runs when the player agrees. Until then the typed quantity and price are kept.
        m_MarketRegisterPopup.OnSubmit = (quantity, price) =>
            UI_Market_Confirm_Popup.Ask(() => RequestMarketSell(item.serial, quantity, price)).SetMarketRegisterConfirm(item, quantity, price);
    }

    protected override void WhenStarted()
    {
        // The cast relies on the inventory view being filled with items alone, as
        // OnInventoryChanged does.
        m_InventoryScrollView.SetOnClickSlot((_, item) => OnClickInventoryItem((ItemClient)item!));
        WhileAlive.Bind(UserDataStorage.ItemInventoryInfo, OnInventoryChanged);
        MarketManager.instance.OnMarketMySellList += OnMarketMySellList;
        MarketManager.instance.OnMarketSellSucceeded += OnMarketSellSucceeded;
        MarketManager.instance.OnMarketSellFailed += OnMarketSellFailed;
        MarketManager.instance.OnMarketSellCancelSucceeded += OnMarketSellCancelSucceeded;
        MarketManager.instance.OnMarketIncomeGetSucceeded += OnMarketIncomeGetSucceeded;
        MarketManager.instance.OnMarketIncomeGetFailed += OnMarketIncomeGetFailed;
        // The index is looked up at the moment of the click, so the rows must stand in the same
        // order as OwnListings. ReloadMarketItemScrollView keeps this by giving the view that very
        // list.
        m_SellingMarketItemScrollView.SetOnClickSlotSub(index => OnClickSellingMarketItem(MarketManager.instance.OwnListings[index]));
        // Stays visible until OnMarketMySellList hides it when the list has arrived.
        m_SellingMarketItemLoadingObject.Active = true;
        MarketManager.instance.RequestMySellList();

        // A reply that would have changed the list may have gone with the line.
        var connection = DisconnectHandler.instance;
        // The handler object is held in a local so that subscribing and unsubscribing act on the
        // same one.
        WhileAlive.Add(() => connection.OnReconnect += MarketManager.instance.RequestMySellList, () => connection.OnReconnect -= MarketManager.instance.RequestMySellList);
    }

    protected override void WhenEnabled()
    {
        // Sales made while the tab was disabled were not heard, so a view that already has rows is
        // redrawn below. An empty view is left to the reply of the list request.
        MarketManager.instance.OnPlayerSellingMarketItemSold += OnPlayerSellingMarketItemSold;
        if (m_SellingMarketItemScrollView.ItemCount > 0)
            ReloadMarketItemScrollView();
        // Reopens the card if its item is still in the inventory. With nothing inspected, serial 0
        // is looked up, and OnClickInventoryItem ignores the null item whatever that finds.
        if (UserDataStorage.ItemInventoryInfo.Value.GetInvenItemClient(m_inspected?.invenItemClient?.serial ?? 0) is not null)
            OnClickInventoryItem(m_inspected);
    }

    /// <summary>
    /// Forgets the item so that enabling the tab again does not bring back a card that was closed.
    /// </summary>
    public void OnCardClosed() => m_inspected = null;

    protected override void WhenDisabled() => MarketManager.instance.OnPlayerSellingMarketItemSold -= OnPlayerSellingMarketItemSold;

    /// <summary>
    /// Mirrors the subscriptions made directly in WhenStarted; a handler added there needs its
    /// removal here, or the manager would go on calling a destroyed component. What was registered
    /// through WhileAlive is not repeated.
    /// </summary>
    protected override void WhenDestroyed()
    {
        CloseRegisterPopup();
        MarketManager.instance.OnMarketMySellList -= OnMarketMySellList;
        MarketManager.instance.OnMarketSellSucceeded -= OnMarketSellSucceeded;
        MarketManager.instance.OnMarketSellFailed -= OnMarketSellFailed;
        MarketManager.instance.OnMarketSellCancelSucceeded -= OnMarketSellCancelSucceeded;
        MarketManager.instance.OnMarketIncomeGetSucceeded -= OnMarketIncomeGetSucceeded;
        MarketManager.instance.OnMarketIncomeGetFailed -= OnMarketIncomeGetFailed;
    }

    /// <summary>A sold listing pays out; any other is taken back.</summary>
    private static void OnClickSellingMarketItem(MarketItemViewData listing)
    {
        // An expired listing is taken back at once, while one still on sale asks first. Collecting
        // income goes through a preview.
        if (listing.State == E_MARKET_STATE.SOLD)
            UI_Market_Confirm_Popup.Ask(() => MarketManager.instance.RequestIncomeGet(listing.MarketId)).SetMarketSellIncomePreview(listing);
        else if (listing.IsExpired)
            MarketManager.instance.RequestSellCancel(listing.MarketId);
        else
            UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE.Text(), TextEnum.Exchange_UI_Message_ProductRecovery.Text()).OnOK = () => MarketManager.instance.RequestSellCancel(listing.MarketId);
    }

    /// <summary>
    /// Two causes have a message of their own; any other result falls back to the general
    /// registration error.
    /// </summary>
    private static void OnMarketSellFailed(int itemSerial, E_RESULT result) => UI_BMessageBox.Show(result switch
    {
        E_RESULT.FAILED_MARKET_SELL_COUNT_MAX_OVER => TextEnum.Exchange_UI_Message_ERROR_OVERREGISTER,
        E_RESULT.FAILED_ITEM_IS_LOCK => TextEnum.Exchange_UI_Message_ERROR_ITEMLOCK,
        _ => TextEnum.Exchange_UI_Message_ERROR_REGISTER,
    });

    private static void OnMarketIncomeGetFailed(long marketId, E_RESULT result) => UI_BMessageBox.Show(
        result == E_RESULT.FAILED_MARKET_INCOME_GET_NOT_SOLD ? TextEnum.Exchange_UI_Message_ERROR_NOSELL : TextEnum.Exchange_UI_Message_ERROR_FAILCALCULATE);

    /// <summary>Locked and worn items are listed too; their card refuses them.</summary>
    private void OnInventoryChanged(InvenItemInformation store, ParameterType parameter) => m_InventoryScrollView.SetData(
        store.GetPlayerInventory().AllItems.Where(static item => item.itemData.ExchangeType == E_EXCHANGE_TYPE.ALLOW).OrderBy(static item => item.grade));

    /// <summary>
    /// Accepts null because WhenEnabled passes m_inspected, which may be empty.
    /// </summary>
    private void OnClickInventoryItem(ItemClient? item)
    {
        if (item is null)
            return;

        // Remembered so that WhenEnabled can show the card again.
        m_inspected = item;
        m_UIMarket.ShowItemInfoPopup().UpdateViewMarketSale(item);
    }

    /// <summary>
    /// Runs after the player's confirmation. The popup, the remembered item and the card are
    /// cleared before the request, so a card for an item on its way to the market does not return
    /// with the tab. The cast to short keeps the value because the popup limits the quantity to
    /// 32,767.
    /// </summary>
    private void RequestMarketSell(int itemSerial, int quantity, long piecePrice)
    {
        CloseRegisterPopup();
        OnCardClosed();
        m_UIMarket.HideItemInfoPopup();
        MarketManager.instance.RequestSell(itemSerial, (short)quantity, piecePrice);
    }

    private void CloseRegisterPopup()
    {
        if (m_MarketRegisterPopup.Exists())
            m_MarketRegisterPopup.Close();
    }

    /// <summary>
    /// Gives the view the current list and shows the empty message exactly when that list has no
    /// entries. Callers rely on OwnListings being up to date when the event arrives.
    /// </summary>
    private void ReloadMarketItemScrollView()
    {
        m_SellingMarketItemScrollView.SetData(MarketManager.instance.OwnListings);
        m_EmptyMessageObject.Active = MarketManager.instance.OwnListings.Count == 0;
    }

    private void OnMarketMySellList()
    {
        m_SellingMarketItemLoadingObject.Active = false;
        ReloadMarketItemScrollView();
    }

    private void OnPlayerSellingMarketItemSold(MarketItemViewData listing) => ReloadMarketItemScrollView();

    private void OnMarketSellSucceeded(MarketItemViewData listing)
    {
        ReloadMarketItemScrollView();
        UI_BMessageBox.Show(TextEnum.Exchange_UI_Message_SuccessRegister);
    }

    /// <summary>
    /// Without a listing the rows are still redrawn, but no returned item is shown.
    /// </summary>
    private void OnMarketSellCancelSucceeded(MarketItemViewData? listing)
    {
        ReloadMarketItemScrollView();
        if (listing is not null)
            UI_BMessageBox_ItemReward.Show(listing.InvenItemClient, TextEnum.Exchange_UI_Message_GiveCancel.Text());
    }

    /// <summary>
    /// The reward takes an int, so a larger gain is shown as the highest int: 3,000,000,000 appears
    /// as 2,147,483,647. If no reward item can be created, the message is left out.
    /// </summary>
    private void OnMarketIncomeGetSucceeded(long gainSapphire)
    {
        ReloadMarketItemScrollView();
        if (RewardItem.CreateRewardItem(E_REWARD_TYPE.SAPPHIRE, 1, int.CreateSaturating(gainSapphire), isUnique: false) is { } income)
            UI_BMessageBox_ItemReward.Show(income, TextEnum.Exchange_UI_Message_GiveGem.Text());
    }
}

/// <summary>
/// Draws one own listing and picks its buttons and time display from the listing's state. The click
/// itself is handled by UI_Market_Sale through the row index.
/// </summary>
public sealed class UI_Market_Sale_MarketItemSlot : MarketRow
{
    public Label m_TotalPriceText, m_RemainTimeText;
    public SceneObject m_ExpirationText, m_BalanceButton, m_CancelButton;

    public override void UpdateView(object? data, bool isSelected)
    {
        var listing = (MarketItemViewData)data!;
        ShowItem(listing.InvenItemClient);
        m_TotalPriceText.Text = MarketLooks.Amount(listing.TotalPrice);
        MarketLooks.ShowRemainTime(m_RemainTimeText, listing);

        // A sold listing shows the balance button alone. One on sale shows the cancel button with
        // either the remaining time or the expired mark, never both. In any other state all four
        // are hidden.
        var isOnSale = listing.State == E_MARKET_STATE.ON_SALE;
        (m_BalanceButton.Active, m_CancelButton.Active) = (listing.State == E_MARKET_STATE.SOLD, isOnSale);
        (m_ExpirationText.Active, m_RemainTimeText.Owner.Active) = (isOnSale && listing.IsExpired, isOnSale && !listing.IsExpired);
    }
}
