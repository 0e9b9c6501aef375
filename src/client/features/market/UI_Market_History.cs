/*
 * Shows the market history afresh whenever its tab is enabled. WhenEnabled subscribes to the
 * manager's event and asks for the list; the answer hides the loading mark and fills the scroll
 * view, whose rows UI_Market_History_Slot draws. WhenDisabled unsubscribes, so an answer that
 * comes after that is not shown, and the next enabling asks again.
 */
using Engine;
using static MarketManager;

/// <summary>What the player has sold, bought and taken back.</summary>
public sealed class UI_Market_History : BComponent
{
    public UI_ScrollViewTemplate m_MarketHistoryScrollView;
    public SceneObject m_MarketHistoryLoadingObject, m_EmptyMessageObject;

    protected override void WhenEnabled()
    {
        // Subscribes before it asks, so that an answer given at once is not missed.
        MarketManager.instance.OnMarketHistoryList += OnMarketHistoryList;
        m_MarketHistoryLoadingObject.Active = true;
        MarketManager.instance.RequestMarketHistoryList();
    }

    protected override void WhenDisabled() => MarketManager.instance.OnMarketHistoryList -= OnMarketHistoryList;

    private void OnMarketHistoryList(List<MarketHistoryViewData> history)
    {
        (m_MarketHistoryLoadingObject.Active, m_EmptyMessageObject.Active) = (false, history.Count == 0);
        m_MarketHistoryScrollView.SetData(history);
    }
}

public sealed class UI_Market_History_Slot : MarketRow
{
    public Label m_StateText, m_DateTimeText, m_TotalPriceText;

    public override void UpdateView(object? data, bool isSelected)
    {
        var entry = (MarketHistoryViewData)data!;
        var time = entry.RegisterEpochTime;
        ShowItem(entry.ItemClient!);
        m_DateTimeText.Text = TextEnum.MarketDate.Text(time.Year, time.Month, time.Day, time.Hour, time.Minute, time.Second);
        m_TotalPriceText.Text = MarketLooks.Amount(entry.TotalPrice);
        // An action without a case here leaves the state blank instead of throwing.
        m_StateText.Text = entry.MarketHistoryAction switch
        {
            E_MARKET_HISTORY_ACTION.SOLD => TextEnum.MarketWasSold.Text(),
            E_MARKET_HISTORY_ACTION.BUY => TextEnum.MarketWasBought.Text(),
            E_MARKET_HISTORY_ACTION.SALE_EXPIRED => TextEnum.MarketRanOut.Text(),
            E_MARKET_HISTORY_ACTION.SALE_CANCEL => TextEnum.MarketWasCanceled.Text(),
            _ => "",
        };
    }
}
