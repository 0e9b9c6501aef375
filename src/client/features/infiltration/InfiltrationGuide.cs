/// <summary>The infiltration's entry in the daily guide.</summary>
public sealed class InfiltrationGuide : DailyGuideContentInfo
{
    public override E_CONTENT_TYPE ContentType => E_CONTENT_TYPE.INFILTRATION;

    protected override IndicatorTarget? m_CheckIndicatorTarget => IndicatorTarget.Infiltration;
    /// <summary>
    /// The same kind of ticket that InfiltrationIndicatorInformation watches; change both together.
    /// </summary>
    protected override E_TICKET_TYPE? m_TicketType => E_TICKET_TYPE.INFILTRATION;
    protected override ShopItemKey? m_ResetItemKey => ShopItemKey.BuyTicketInfiltration;

    /// <summary>
    /// Opens the page without looking at tickets or quests here.
    /// </summary>
    public override void GotoMenu() => UIManager.instance.PageController.Open<UIPage_Infiltration>();
}
