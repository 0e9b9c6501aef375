/*
 * Lets the player browse, buy and renew the server's current offer of runes. A choice of shape
 * runs down one chain, from OnClickShapeFilter through SetShapeFilter, SetSymbolFilter,
 * OnUpdateDataSource and UpdateView to UpdateTime; a choice of symbol or new data enters that
 * chain further down. RuneShopManager holds the offer, its expiry and the renewal price, while the
 * page keeps the chosen filters, the list and the open purchase question. EachFrame drives the
 * countdown. UI_ShopRuneSlot draws one rune and raises two clicks, which come back to OnClickSlot
 * and OnClickViewDetail.
 */
using Engine;

/// <summary>The runes that the server offers until a time of expiry, filtered by shape and symbol. The offer can be renewed early for cash.</summary>
public sealed class UI_Shop_Rune : UI_ShopContentBase
{
    /// <summary>
    /// Serves as tag index, shape and symbol alike. SetShapeFilter casts it to E_ITEM_SUB_TYPE and
    /// finds its name under NONE, so the two values must stay equal.
    /// </summary>
    private const int All = 0;
    private const string RenewalInfoKey = "PRODUCT_INFO_RUNE_SHOP_RESET";

    private int m_selectedShapeType, m_selectedSymbolType;
    /// <summary>
    /// The rows shown last, kept so that OnClickViewDetail can look a rune up by its index.
    /// </summary>
    private ScrollViewDataSource<RuneShopDisplayItem>? m_dataSource;
    private float m_nextTickTime;

    /// <summary>The expiry of the offer has not been acted on yet.</summary>
    private bool m_isWaitUpdateTime = true;

    /// <summary>The question before a purchase, while it is open.</summary>
    private UI_BMessageBox? m_payPopup;

    public UI_ScrollViewTemplate m_uiScrollView;
    public Button m_renewButton, m_shapeFilterButton, m_symbolFilterButton;
    public Label m_refreshButtonText, m_refreshPrice, m_nextRefreshTime, m_shapeFilterText, m_symbolFilterText;
    public SceneObject m_shapeFilter;

    /// <summary>All shapes, then the three of them.</summary>
    public SceneObject[] m_shapeFilterSelectTags = [];
    public UI_RuneSymbolFilter m_symbolFilter;

    private static RuneShopManager Offer => RuneShopManager.instance;
    private static RuneShopDataTable Rules => RuneShopDataTable.instance;
    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;

    /// <summary>
    /// Selecting the tab again drops earlier filters, because the shape filter is set to All and
    /// that resets the symbol too.
    /// </summary>
    public override void Initialize(ShopDisplayTabData shopDisplayTabData)
    {
        m_symbolFilter.Initialize();
        OnClickShapeFilter(All);
    }

    /// <summary>
    /// Opening one filter closes the other, so the two lists do not lie over each other; a second
    /// press closes the one that is open.
    /// </summary>
    public void ShowShapeFilter() => (m_shapeFilter.Active, m_symbolFilter.Owner.Active) = (!m_shapeFilter.Active, false);

    public void ShowSymbolFilter() => (m_shapeFilter.Active, m_symbolFilter.Owner.Active) = (false, !m_symbolFilter.Owner.Active);

    /// <summary>
    /// The index is the place in m_shapeFilterSelectTags, with 0 for all shapes.
    /// </summary>
    public void OnClickShapeFilter(int index)
    {
        foreach (var (entry, mark) in m_shapeFilterSelectTags.Index())
            mark.Active = entry == index;
        m_shapeFilter.Active = false;
        // The symbol filter takes the index of the tag, whereas this page's own SetShapeFilter
        // takes the item sub type.
        m_symbolFilter.SetShapeFilter(index);
        // Index 1 gives RUNE_OF_ATTACK itself and index 3 the value two above it. The enum values
        // of the three shapes must therefore follow one another in the order of the tags.
        SetShapeFilter(index == All ? All : (int)E_ITEM_SUB_TYPE.RUNE_OF_ATTACK + index - 1);
    }

    public void OnClickSymbolFilter(int symbolType)
    {
        SetSymbolFilter(symbolType);
        m_symbolFilter.ShowIf(false);
    }

    /// <summary>
    /// The name is looked up before anything is stored, so an unknown shape throws and leaves the
    /// label and the selection as they were. A new shape needs its own case here.
    /// </summary>
    public void SetShapeFilter(int shape)
    {
        var name = (E_ITEM_SUB_TYPE)shape switch
        {
            E_ITEM_SUB_TYPE.NONE => TextEnum.RuneShopManager_100472,
            E_ITEM_SUB_TYPE.RUNE_OF_ATTACK => TextEnum.MESSAGE_UI_ItemSortOptionButtons_03,
            E_ITEM_SUB_TYPE.RUNE_OF_BUFF => TextEnum.RuneShopManager_100473,
            E_ITEM_SUB_TYPE.RUNE_OF_DEFENCE => TextEnum.MESSAGE_UI_ItemSortOptionButtons_05,
            _ => throw new ArgumentOutOfRangeException(nameof(shape), "Unknown Rune Shape"),
        };
        (m_shapeFilterText.Text, m_selectedShapeType) = (name.Text(), shape);
        // A symbol chosen under the previous shape is dropped. This call also reloads the list, so
        // the shape has to be stored before it.
        SetSymbolFilter(All);
    }

    public void SetSymbolFilter(int symbolType)
    {
        m_selectedSymbolType = symbolType;
        m_symbolFilter.SetSymbolFilter(symbolType);
        m_symbolFilterText.Text = symbolType == All ? TextEnum.UI_RuneSymbolFilter_100474.Text() : RuneCategoryDataTable.instance.GetData(symbolType)?.Name ?? "";
        OnUpdateDataSource();
    }

    /// <summary>
    /// Runs after a change of filter and when the manager reports new data. Without a data source
    /// the list is hidden, but the price and the countdown are still brought up to date.
    /// </summary>
    public void OnUpdateDataSource()
    {
        m_dataSource = Offer.RequestShopItems(m_selectedShapeType, m_selectedSymbolType);
        m_uiScrollView.ShowIf(m_dataSource is not null);
        if (m_dataSource is not null)
        {
            m_uiScrollView.SetDataSource(m_dataSource);
            m_uiScrollView.UpdateRect(true);
        }
        UpdateView();
    }

    public void UpdateView()
    {
        // The label is written anew before the count is added to it; otherwise each update would
        // append another count, such as 2/5 after 2/5.
        m_refreshButtonText.Text = TextEnum.RuneShopManager_100477.Text();
        if (Rules.IsRenewRepeat())
            m_refreshPrice.Text = $"{Offer.RenewPrice}";
        else
            m_refreshButtonText.Text += $" {Offer.GetRenewCount()}/{Rules.GetRenewLimitCount()}";
        UpdateTime();
    }

    /// <summary>Each expiry asks for one free renewal.</summary>
    public void UpdateTime()
    {
        // The difference turns negative after the expiry, so an offer with exactly zero time left
        // still counts as running.
        var left = Offer.ExpiredTime - NetworkManager.ServerNow;
        // The old flag is read before the next line overwrites it. The first update after the
        // expiry finds it true and goes on to renew; later ones find it false and stop. It becomes
        // true again once ExpiredTime lies ahead.
        var (isExpired, wasWaiting) = (left < TimeSpan.Zero, m_isWaitUpdateTime);
        m_isWaitUpdateTime = !isExpired;
        m_nextRefreshTime.Text = isExpired ? TextEnum.RuneShopManager_100478.Text() : TextEnum.RuneShopManager_100480.Text(left.Hours, left.Minutes, left.Seconds);
        if (!isExpired || !wasWaiting)
            return;

        // An open purchase question belongs to a rune of the offer that has just ended, so it is
        // cancelled below and the player is told why.
        Offer.FreeRenew();
        if (!m_payPopup.Exists())
            return;
        m_payPopup.OnClickCancel();
        ShopManager.ShowNotice(TextEnum.RuneShopManager_100479);
    }

    /// <summary>
    /// Nothing is paid here. The press asks the manager for the price, and renewalPrice_Updated
    /// decides what follows.
    /// </summary>
    public void OnClickRenew()
    {
        if (!IsLocked())
            Offer.UpdatePrice();
    }

    public void OnClickSlot(int dataIndex, object? data)
    {
        // The type is tested first, so the lock is checked, and its notice shown, just for a slot
        // that holds a rune.
        if (data is not RuneShopDisplayItem rune || IsLocked())
            return;

        // The price comes from the shop's rules and is the same for each rune. Honor equal to the
        // price is enough: 300 passes at a price of 300, 299 ends with the notice.
        var (price, honor) = (Rules.GetProductPrice(), Account.GetCurrency(E_PRICE_TYPE.HONOR));
        if (honor < price)
        {
            ShopManager.ShowNotice(TextEnum.RuneShopManager_100470);
            return;
        }

        var question = ShopManager.WithNouns(TextEnum.RuneShopManager_100471.Text(rune.ItemData.ItemName));
        m_payPopup = UI_BMessageBox.ShowPay(TextEnum.PVP_OK.Text(), question, price, Rules.GetPriceType(), useCancelButton: true, money: int.MaxValue);
        // The rune is captured here, so the purchase still names the rune that was asked about if
        // the list is reloaded meanwhile.
        m_payPopup.OnOK = () => Offer.BuyRune(rune.ProductIndex);
        // Clearing the field keeps UpdateTime from cancelling a question that has already been
        // answered.
        m_payPopup.WhenClosed(_ => m_payPopup = null);
    }

    /// <summary>
    /// Reads the rune from the current data source by its index, and does nothing if there is no
    /// such rune or no item can be made from it.
    /// </summary>
    public void OnClickViewDetail(int dataIndex)
    {
        if (m_dataSource?.GetData(dataIndex) is not RuneShopDisplayItem rune || InvenItemClient.Create(rune.ItemData) is not { } item)
            return;

        // The options must be in the item before the popup shows it. CopyTo needs item.options to
        // be at least as long as OptionIndexes.
        rune.OptionIndexes.CopyTo(item.options, 0);
        UI_RewardPopup.Show(item, enableLinkToContents: true, null);
    }

    protected override void WhenStarted()
    {
        m_uiScrollView.SetOnClickSlot(OnClickSlot);
        m_uiScrollView.SetOnClickSlotSub(OnClickViewDetail);
    }

    protected override void WhenEnabled()
    {
        WhileShown.Add(Offer.onUpdateDataSource, OnUpdateDataSource);
        WhileShown.Add(Offer.RenewalPriceUpdated, renewalPrice_Updated);
        WhileShown.Add(m_symbolFilter.onClickFilter, OnClickSymbolFilter);
    }

    protected override void EachFrame()
    {
        // Limits the countdown to about one update a second. m_nextTickTime starts at zero, so the
        // first frame updates at once.
        if (Clock.UnscaledTime < m_nextTickTime)
            return;
        m_nextTickTime = Clock.UnscaledTime + 1;
        UpdateTime();
    }

    /// <summary>Who has no use for runes yet is told from which level on he has.</summary>
    private static bool IsLocked() => UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(E_CONTENT_TYPE.RUNE);

    /// <summary>A price that has changed is only shown; the player presses again.</summary>
    private static void renewalPrice_Updated(bool changed)
    {
        // The order of the cases matters: a changed price is shown before the balance is looked
        // at, and payment starts just for an unchanged price that the cash covers.
        var price = Offer.RenewPrice;
        if (changed)
            UI_BMessageBox.ShowPay(TextEnum.RuneShopManager_100475.Text(), TextEnum.RuneShopManager_100476.Text(), price, E_PRICE_TYPE.CASH, useCancelButton: true, money: int.MaxValue);
        else if (Account.GetCurrency(E_PRICE_TYPE.CASH) < price)
            ShopManager.ShowNotice(TextEnum.RuneShopManager_100469);
        else
            PayRenewal(price);
    }

    /// <summary>The next offer comes by itself when this one ends, also while the player is asked. It is not paid away unseen.</summary>
    private static void PayRenewal(int price)
    {
        // Kept from before the question, because EachFrame may renew the offer while it is open.
        // Read later, ExpiredTime could be that of the next offer, and the check below would let
        // the player pay to replace it.
        var end = Offer.ExpiredTime;
        CashPayment.TryPay(price, RenewalInfoKey, (userCash, _) =>
        {
            if (NetworkManager.ServerNow < end)
            {
                Offer.SendRenew(userCash);
                return;
            }

            // Should it not have come, it comes now.
            ShopManager.ShowNotice(TextEnum.RuneShopManager_100479);
            Offer.FreeRenew();
        });
    }
}

/// <summary>A rune on offer, with its options and price.</summary>
public sealed class UI_ShopRuneSlot : ScrollViewSlot
{
    public Label m_title, m_runeGrade, m_price;
    public ItemOption[] m_itemOptions = [];
    public Image m_runeShape, m_runeSymbol;
    public UI_CurrencyIcon m_CurrencyIcon;

    /// <summary>
    /// Data of another type, null included, hides the slot.
    /// </summary>
    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is RuneShopDisplayItem rune)
            UpdateView(rune);
        else
            Owner.Active = false;
    }

    public void UpdateView(RuneShopDisplayItem rune)
    {
        var item = rune.ItemData;
        (m_title.Text, m_runeGrade.Text) = (item.ItemName, ItemDataTable.GetGradeText(item.grade));
        m_title.Color = m_runeGrade.Color = m_runeShape.Color = ItemDataBlock.Handle.GetRuneSymbolColor(item.grade);
        m_price.Text = StringUtil.StringThousandsSeperate(RuneShopDataTable.instance.GetProductPrice());
        m_CurrencyIcon.IconType = UtilCode.ConvertToCurrencyType(RuneShopDataTable.instance.GetPriceType());
        // Zip stops at the shorter of the two, so a line is rewritten just when Options has an
        // entry for it. A null entry still overwrites both labels.
        foreach (var (line, option) in m_itemOptions.Zip(rune.Options))
            (line.Name.Text, line.Value.Text) = (option?.Name ?? "", option?.GetDisplayString() ?? "");
        ItemLooks.SetSprite(m_runeShape, item.GetRuneStoneSpriteName());
        ItemLooks.SetSprite(m_runeSymbol, item.IconName);
    }

    /// <summary>
    /// Ends in UI_Shop_Rune.OnClickSlot, which WhenStarted registers for this click; the one below
    /// ends in OnClickViewDetail.
    /// </summary>
    public void OnClickBuy() => RaiseClick();

    public void OnClickViewInfo() => RaiseClickSub();

    [Record]
    public sealed class ItemOption
    {
        public Label Name, Value;
    }
}
