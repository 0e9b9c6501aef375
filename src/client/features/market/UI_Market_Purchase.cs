/*
 * Runs the buying tab. Picking a type shows its names, a name shows its kinds of item, and a kind
 * starts a search whose listings take the place of the kinds. Requests go through MarketManager,
 * which answers by events; they are subscribed from WhenStarted to WhenDestroyed, so answers are
 * heard while the tab is disabled too. The view data records build the tree from the search table,
 * and the slot classes draw its rows. A purchase passes through the confirm popup before it is
 * sent.
 */
using System.Collections;
using Engine;
using static MarketManager;

/// <summary>From a type to a name, to a kind of item, to its listings; one of them can be bought.</summary>
public sealed class UI_Market_Purchase : BComponent
{
    private const int MARKET_SEARCH_REFRESH_BUTTON_COOLDOWN_TIME = 10;

    /// <summary>
    /// Stays highest grade first. An ascending display reverses only what the scroll view gets, so
    /// row indices must then be mapped back.
    /// </summary>
    private List<ItemViewData> m_Kinds = [];
    /// <summary>
    /// Must match the rows of the scroll view, because the click handlers look listings up by row
    /// index. Both are therefore set in the same statement.
    /// </summary>
    private List<MarketItemViewData> m_MarketItemViewDataList = [];
    /// <summary>
    /// The kind whose listings the player wants to see. It is set before the first search and may
    /// be ahead of m_awaitedKind.
    /// </summary>
    private ItemViewData? m_SearchedKind;

    /// <summary>What the answer under way is about. The player may have gone on to another kind meanwhile.</summary>
    private ItemViewData? m_awaitedKind;
    /// <summary>
    /// The last listing a purchase was sent for. The answer events bring only an id, so the item to
    /// show comes from here.
    /// </summary>
    private MarketItemViewData? m_Buying;

    /// <summary>Its card is open, and comes back with this tab.</summary>
    private ItemClient? m_inspected;
    private bool m_ItemOrderByGradeAscending;
    private Routine? m_MarketItemBoardRefreshButtonCooldownRoutine;

    public UI_Market m_UIMarket;
    public UI_ScrollViewTemplate m_TypeScrollView, m_NameScrollView, m_ItemScrollView, m_MarketItemScrollView;
    public SceneObject m_NameBoardObject, m_ItemBoardObject, m_MarketItemBoardObject, m_MarketItemLoadingObject;
    public SceneObject m_ItemBoardHeader_GradeASC, m_ItemBoardHeader_GradeDESC;
    public Label m_EmptyMessageText, m_MarketItemBoardRefreshButtonText, m_MarketItemBoardRefreshButtonCooldownText;

    public void OnClick_NameBack() => (m_TypeScrollView.Owner.Active, m_NameBoardObject.Active) = (true, false);

    public void OnClick_GradeHeader()
    {
        LatePresses.TakeAsOne();
        SetItemOrderByGradeAscending(!m_ItemOrderByGradeAscending);
    }

    /// <summary>
    /// Serves the back button and OnClick_NameSlot alike: whatever was open, the kinds are shown
    /// again and their listing counts are asked for anew.
    /// </summary>
    public void OnClick_MarketItemBoardBack()
    {
        HideItem();
        (m_ItemBoardObject.Active, m_MarketItemBoardObject.Active, m_MarketItemLoadingObject.Active) = (true, false, false);
        ShowEmptyMessage(null);
        MarketManager.instance.RequestMarketStatistics(m_Kinds);
    }

    public void OnClick_Refresh()
    {
        // The refresh label is hidden during the count-down, so its visibility tells whether a new
        // search is allowed.
        if (m_MarketItemBoardRefreshButtonText.Owner.Active)
            RequestMarketSearch();
    }

    protected override void WhenStarted()
    {
        MarketManager.instance.OnMarketStatisticsResult += OnMarketStatisticsResult;
        MarketManager.instance.OnMarketSearchResult += OnMarketSearchResult;
        MarketManager.instance.OnMarketBuySucceeded += OnMarketBuySucceeded;
        MarketManager.instance.OnMarketBuyFailed += OnMarketBuyFailed;

        m_TypeScrollView.SetOnClickSlot((_, type) => OnClick_TypeSlot((TypeViewData)type!));
        m_NameScrollView.SetOnClickSlot((index, name) => OnClick_NameSlot(index, (NameViewData)name!));
        m_ItemScrollView.SetOnClickSlot((_, kind) => ShowItem(((ItemViewData)kind!).ItemClient));
        // The sub click gives only the row index. In ascending order the rows run backwards: with
        // five kinds, row 0 becomes ^1, the element at 4, and row 4 becomes ^5, the element at 0.
        m_ItemScrollView.SetOnClickSlotSub(index => OnClick_ItemSlotList(m_Kinds[m_ItemOrderByGradeAscending ? ^(index + 1) : index]));
        m_MarketItemScrollView.SetOnClickSlot((index, _) => ShowItem(m_MarketItemViewDataList[index].InvenItemClient));
        m_MarketItemScrollView.SetOnClickSlotSub(index => OnClick_MarketItemSlotBuy(m_MarketItemViewDataList[index]));

        m_TypeScrollView.SetData(TypeViewData.OfFirstCategory(MarketSearchDataTable.instance.GetAll()));
        SetItemOrderByGradeAscending(false);
        ShowEmptyMessage(TextEnum.Exchange_UI_Message_SelectItem);
    }

    /// <summary>
    /// Without this, WhenEnabled would show the card again after the player had closed it.
    /// </summary>
    public void OnCardClosed() => m_inspected = null;

    protected override void WhenEnabled()
    {
        if (m_inspected is not null)
            ShowItem(m_inspected);
        MarketManager.instance.RequestMarketStatistics(m_Kinds);
    }

    // Leaving the tab ends the count-down.
    protected override void WhenDisabled() => ShowCooldown(0);

    protected override void WhenDestroyed()
    {
        MarketManager.instance.OnMarketStatisticsResult -= OnMarketStatisticsResult;
        MarketManager.instance.OnMarketSearchResult -= OnMarketSearchResult;
        MarketManager.instance.OnMarketBuySucceeded -= OnMarketBuySucceeded;
        MarketManager.instance.OnMarketBuyFailed -= OnMarketBuyFailed;
    }

    private void OnClick_TypeSlot(TypeViewData type)
    {
        (m_TypeScrollView.Owner.Active, m_NameBoardObject.Active) = (false, true);
        m_NameScrollView.SetData(type.NameViewDataList);
        m_NameScrollView.InitializeSelectedDataIndex();
        m_NameScrollView.ScrollToTop();
    }

    private void OnClick_NameSlot(int index, NameViewData name)
    {
        m_NameScrollView.SetSelectedDataIndex(index);
        // Has to be set before the next two calls: the first asks for the statistics of these
        // kinds, the second puts them in the scroll view in the order chosen earlier.
        m_Kinds = name.ItemViewDataList;
        OnClick_MarketItemBoardBack();
        SetItemOrderByGradeAscending(m_ItemOrderByGradeAscending);
        m_ItemScrollView.ScrollToTop();
    }

    private void OnClick_ItemSlotList(ItemViewData kind)
    {
        HideItem();
        (m_ItemBoardObject.Active, m_MarketItemBoardObject.Active, m_SearchedKind) = (false, true, kind);
        RequestMarketSearch();
    }

    /// <summary>
    /// Nothing is sent yet. RequestMarketBuy runs only when the popup is submitted.
    /// </summary>
    private void OnClick_MarketItemSlotBuy(MarketItemViewData listing) =>
        UI_Market_Confirm_Popup.Ask(() => RequestMarketBuy(listing)).SetMarketPurchaseConfirm(listing);

    private void ShowItem(ItemClient item)
    {
        m_inspected = item;
        m_UIMarket.ShowItemInfoPopup().UpdateView(item, false, false, false);
    }

    private void HideItem()
    {
        OnCardClosed();
        m_UIMarket.HideItemInfoPopup();
    }

    /// <summary>
    /// Null hides the message and clears its text.
    /// </summary>
    private void ShowEmptyMessage(TextEnum? message) => (m_EmptyMessageText.Owner.Active, m_EmptyMessageText.Text) = (message is not null, message?.Text() ?? "");

    private void SetItemOrderByGradeAscending(bool ascending)
    {
        m_ItemOrderByGradeAscending = m_ItemBoardHeader_GradeASC.Active = ascending;
        m_ItemBoardHeader_GradeDESC.Active = !ascending;
        // Enumerable.Reverse is called by name, since the list's own Reverse would turn m_Kinds
        // itself round and break the index mapping.
        m_ItemScrollView.SetData(ascending ? Enumerable.Reverse(m_Kinds) : m_Kinds);
    }

    private void RequestMarketSearch()
    {
        // Opening another kind can start a search while the last count-down still runs. Two
        // routines would then write to the same label in turns.
        StopRoutine(m_MarketItemBoardRefreshButtonCooldownRoutine);
        m_MarketItemBoardRefreshButtonCooldownRoutine = StartRoutine(CO_Cooldown());
        // The old rows go at once, so that a listing of the previous kind cannot be clicked while
        // the new search runs.
        m_MarketItemScrollView.SetData(m_MarketItemViewDataList = []);
        m_MarketItemScrollView.ScrollToTop();
        ShowEmptyMessage(null);
        m_MarketItemLoadingObject.Active = true;
        Search(m_SearchedKind!);
    }

    private void Search(ItemViewData kind)
    {
        // With a search under way nothing is sent and m_awaitedKind keeps the older kind.
        // OnMarketSearchResult notices the difference and searches again.
        if (PacketLock<CS_MarketSearch>.IsLock)
            return;

        m_awaitedKind = kind;
        MarketManager.instance.RequestMarketSearch(kind.ItemData.Index, kind.SearchCount);
    }

    private IEnumerator CO_Cooldown()
    {
        // Shows 10 down to 1, a second each; the closing 0 brings the refresh label back.
        for (var left = MARKET_SEARCH_REFRESH_BUTTON_COOLDOWN_TIME; left > 0; left--)
        {
            ShowCooldown(left);
            yield return Wait.Seconds(1);
        }
        ShowCooldown(0);
    }

    /// <summary>A search that has no answer by the end will get none.</summary>
    private void ShowCooldown(int seconds)
    {
        m_MarketItemBoardRefreshButtonText.Owner.Active = seconds == 0;
        // Minutes and seconds in two digits each: 10 gives 00:10, and 75 would give 01:15.
        m_MarketItemBoardRefreshButtonCooldownText.Text = seconds == 0 ? "" : $"{seconds / 60:00}:{seconds % 60:00}";
        // Can only turn the mark off. RequestMarketSearch turns it on, and it lasts until the
        // answer or the end of the count-down, whichever is first.
        m_MarketItemLoadingObject.Active &= seconds > 0;
    }

    private void RequestMarketBuy(MarketItemViewData listing)
    {
        // Tested on submit, because the listing may have run out or the purse shrunk while the
        // popup was open. If both hold, the message speaks of the expiry.
        if (listing.IsExpired || Sapphires < listing.TotalPrice)
        {
            UI_BMessageBox.Show(listing.IsExpired ? TextEnum.Exchange_UI_Message_ERROR_TIMEOVER : TextEnum.Exchange_UI_Message_ERROR_NOMONEY);
            return;
        }

        m_Buying = listing;
        MarketManager.instance.RequestBuy(listing.MarketId);
    }

    /// <summary>
    /// The event carries no counts: each item slot looks its own up in the manager when it is
    /// drawn.
    /// </summary>
    private void OnMarketStatisticsResult() => m_ItemScrollView.UpdateRect(true);

    private void OnMarketSearchResult(List<MarketItemViewData> listings)
    {
        // The player has gone back to the kinds, so the answer is dropped.
        if (!m_MarketItemBoardObject.Active)
            return;

        // If A was asked for and the player opened B before the answer, A's listings are dropped
        // here and B is searched for. The loading mark is left as it is meanwhile.
        if (m_awaitedKind != m_SearchedKind)
        {
            Search(m_SearchedKind!);
            return;
        }

        m_MarketItemLoadingObject.Active = false;
        ShowListings(listings);
    }

    private void ShowListings(List<MarketItemViewData> listings)
    {
        m_MarketItemScrollView.SetData(m_MarketItemViewDataList = listings);
        ShowEmptyMessage(listings.Count == 0 ? TextEnum.Exchange_UI_Message_NoItem : null);
    }

    private void OnMarketBuySucceeded(long marketId)
    {
        // A null m_Buying ends here too, since null differs from any id; below this line it is
        // set.
        if (m_Buying?.MarketId != marketId)
            return;

        var item = m_Buying.InvenItemClient;
        var text = TextEnum.Exchange_UI_Message_GiveItem.Text(ItemDataTable.GetGradeColorHexString(item.grade), item.item_name);
        UI_BMessageBox_ItemReward.Show(item, NounSubstitutionUtil.instance.Do(text).text);
        Drop(marketId);
    }

    private void OnMarketBuyFailed(long marketId, E_RESULT result)
    {
        UI_BMessageBox.Show(TextEnum.Exchange_UI_Message_ERROR_BUY);
        // These two results mean that the listing can no longer be bought, so its row goes. After
        // other failures the row stays and can be tried again.
        if (result is E_RESULT.FAILED_MARKET_BUY_NOT_ONSALE or E_RESULT.FAILED_MARKET_BUY_ITEM_EXPIRED)
            Drop(marketId);
    }

    private void Drop(long marketId)
    {
        // With the listing gone, the count known for its item no longer holds.
        if (m_Buying is not null)
            MarketManager.instance.ForgetMarketStatistics(m_Buying);
        // FindAll makes a new list, and when that is empty ShowListings brings up the message for
        // no items.
        ShowListings(m_MarketItemViewDataList.FindAll(listing => listing.MarketId != marketId));
    }

    /// <summary>Types and names stand in the order of their first rows.</summary>
    public sealed record TypeViewData(string TypeText, List<NameViewData> NameViewDataList)
    {
        /// <summary>
        /// Only rows that share the first row's category are used. The query is lazy, so rows[0] is
        /// read only once there is a row to test, and an empty table gives no types instead of
        /// failing.
        /// </summary>
        public static IEnumerable<TypeViewData> OfFirstCategory(List<MarketSearchData> rows) =>
            from row in rows
            where row.Category == rows[0].Category
            group row by row.TypeNumber into type
            select new TypeViewData(
                TextDataTable.instance.GetText(type.First().TypeTextIndex),
                [.. type.GroupBy(static row => row.NameNumber).Select(static name => new NameViewData([.. name]))]);
    }

    /// <summary>
    /// The rows that share a name number within a type. Several of them may lead to the same item;
    /// the first one wins, with its SearchCount: if rows asking for 50 and then 20 both find an
    /// item, its search asks for 50.
    /// </summary>
    public sealed record NameViewData(List<MarketSearchData> MarketSearchDataList)
    {
        /// <summary>
        /// The rows come from a group, which has at least one element, so index 0 exists.
        /// </summary>
        public string NameText => TextDataTable.instance.GetText(MarketSearchDataList[0].NameTextIndex);

        /// <summary>Highest grade first. Looked up when the name is first opened.</summary>
        public List<ItemViewData> ItemViewDataList => field ??=
        [
            .. MarketSearchDataList.SelectMany(static row => row.FindItems(), static (row, item) => new ItemViewData(item, row.SearchCount))
                .DistinctBy(static kind => kind.ItemData.Index).OrderByDescending(static kind => kind.ItemData.grade),
        ];
    }
}

/// <summary>A type or a name of the market's tree.</summary>
public sealed class UI_Market_Purchase_TreeSlot : ScrollViewSlot
{
    public Label m_NormalText;
    public SceneObject m_SelectedObject;

    public override void UpdateView(object? data, bool isSelected)
    {
        // One slot class draws both trees: data that is not a type is taken to be a name.
        m_NormalText.Text = data is UI_Market_Purchase.TypeViewData type ? type.TypeText : ((UI_Market_Purchase.NameViewData)data!).NameText;
        m_SelectedObject.Active = isSelected && data is UI_Market_Purchase.NameViewData;
    }
}

public sealed class UI_Market_Purchase_ItemSlot : MarketRow
{
    public Label m_ExchangeVolumeText;

    public override void UpdateView(object? data, bool isSelected)
    {
        var kind = (ItemViewData)data!;
        ShowItem(kind.ItemClient);
        // A dash means that the count is not known, which is different from a known count of 0.
        m_ExchangeVolumeText.Text = MarketManager.instance.FindMarketStatisticsViewData(kind.ItemData.Index) is { } known
            ? TextEnum.Exchange_UI_ExchangeCount.Text(MarketLooks.Amount(known.ExchangeVolume))
            : "-";
    }
}

public sealed class UI_Market_Purchase_MarketItemSlot : MarketRow
{
    public Label m_PiecePriceText, m_TotalPriceText, m_RemainTimeText;
    public Button m_BuyButton;

    public override void UpdateView(object? data, bool isSelected)
    {
        var listing = (MarketItemViewData)data!;
        ShowItem(listing.InvenItemClient);
        // Turns the button off for the selected character's own listings. The test is by
        // character, not by account.
        m_BuyButton.Interactable = listing.CharNo != UserDataStorage.AccountInfo.Value.SelectedCharacterNumber;
        MarketLooks.ShowRemainTime(m_RemainTimeText, listing);
        (m_PiecePriceText.Text, m_TotalPriceText.Text) = (MarketLooks.Amount(listing.PiecePrice), MarketLooks.Amount(listing.TotalPrice));
    }
}

/// <summary>A row of the market's lists that begins with an item.</summary>
public abstract class MarketRow : ScrollViewSlot
{
    public UI_ItemSlotHolder m_ItemSlotHolder;
    public Label m_NameText;

    protected void ShowItem(ItemClient item)
    {
        // Clicks on the item's icon are passed on as clicks on the row, so both open the same
        // card.
        m_ItemSlotHolder.SetOnClick(_ => RaiseClick());
        MarketLooks.ShowItem(m_ItemSlotHolder, m_NameText, item);
    }
}
