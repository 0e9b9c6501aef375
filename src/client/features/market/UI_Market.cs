/*
 * Opens the market page and runs its window. UIPage_Market loads UI_Market, which shows one tab's
 * contents at a time and lends the buying and selling tabs one item card: ShowItemInfoPopup hands
 * it out, and OnCardClosed tells the live tab when the card asks to close. When the market's
 * content switch goes off, the market page is left. MarketLooks gives the screens a common way to
 * write amounts, items and remaining times.
 */
using Engine;

[CurrencyView(CurrencyType.Sapphire, CurrencyType.Gold)]
public sealed class UIPage_Market : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.Help_Title_03;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUIAsync<UI_Market>();
    }
}

/// <summary>The market's window: a tab each for buying, selling and the history, and the item card that they share.</summary>
public sealed class UI_Market : PageScreen
{
    private UI_ItemInfo_Popup? m_ItemInfoPopup;

    public UI_TabControl_Basic m_TabControl;
    /// <summary>
    /// In the order of the tab indices, since OnTabSelected compares positions.
    /// </summary>
    public SceneObject[] m_TabContents = [];
    public SceneObject m_PopupPanelRight;
    public UI_Market_Purchase m_Purchase;
    public UI_Market_Sale m_Sale;
    public UI_ItemInfo_Popup m_ItemInfoPopupTemplate;

    public override void OnAwake() => ContentsSwitchManager.instance.AddListenerDelegate(ContentsSwitchDefine.MarketStr, OnMarketContentsSwitch);

    public void OnTabSelected(int index)
    {
        // Comes before the contents change: the purchase tab, once enabled, may bring its card
        // back, which a later call would hide again.
        HideItemInfoPopup();
        for (var tab = 0; tab < m_TabContents.Length; tab++)
            m_TabContents[tab].Active = tab == index;
    }

    /// <summary>The card, shown and ready to be filled.</summary>
    public UI_ItemInfo_Popup ShowItemInfoPopup()
    {
        if (!m_ItemInfoPopup.Exists())
            m_ItemInfoPopup = InstantiateItemInfoPopup();
        m_ItemInfoPopup.SetActiveObject(true);
        return m_ItemInfoPopup;
    }

    public void HideItemInfoPopup() => m_ItemInfoPopup.ShowIf(false);

    protected override void WhenDestroyed()
    {
        ContentsSwitchManager.instance.RemoveListenerDelegate(ContentsSwitchDefine.MarketStr, OnMarketContentsSwitch);
        // The manager may already be gone, and an unanswered question must not outlive the market.
        if (UIManager.instance.Exists())
            UIManager.instance.Delete<UI_Market_Confirm_Popup>();
        base.WhenDestroyed();
    }

    private static void OnMarketContentsSwitch(ContentsSwitch state)
    {
        if (state.isOff)
            PopMarketPageAndAbovePages();
    }

    private static void PopMarketPageAndAbovePages()
    {
        var pages = UIManager.instance.PageController;
        // If another page is on top, the first BackTo returns to the market and the last one then
        // leaves it. When no market page is found, the last step is skipped.
        if (pages.CurrentPage is UIPage_Market || pages.BackTo<UIPage_Market>())
            pages.BackTo();
    }

    private UI_ItemInfo_Popup InstantiateItemInfoPopup()
    {
        var popup = m_ItemInfoPopupTemplate.ShowCopy(m_PopupPanelRight);
        popup.OnRequestClosing.Add(_ =>
        {
            // The tab in view must forget its item, or the purchase tab would reopen a closed card
            // when next enabled.
            if (m_Sale.Owner.IsLive)
                m_Sale.OnCardClosed();
            else
                m_Purchase.OnCardClosed();
            HideItemInfoPopup();
        });
        popup.OnMarketSaleRegister.Add((_, item) => m_Sale.OnMarketSaleRegister(item?.invenItemClient));
        return popup;
    }
}

/// <summary>How all of the market's screens write items, prices and times.</summary>
internal static class MarketLooks
{
    private static readonly Color Warning = new(1, 62 / 255f, 62 / 255f, 1);

    public static string Amount(long amount) => $"{amount:n0}";

    public static Color WarnIf(bool isBad) => isBad ? Warning : Color.White;

    public static void ShowItem(UI_ItemSlotHolder slot, Label name, ItemClient item)
    {
        slot.UpdateView(item);
        (name.Text, name.Color) = (item.item_name, ItemDataTable.GetGradeColor(item));
    }

    public static void ShowRemainTime(Label label, MarketManager.MarketItemViewData listing)
    {
        // Read once, so that text and colour agree. The warning starts at exactly one HOUR left.
        var seconds = listing.GetRemainTimeInSeconds();
        (label.Text, label.Color) = (MarketManager.FormatSellingRemainTime(seconds), WarnIf(seconds <= MarketManager.HOUR));
    }
}
