/// <summary>The dungeons in the daily guide.</summary>
public sealed class DungeonGuide : DailyGuideContentInfo
{
    public override E_CONTENT_TYPE ContentType => E_CONTENT_TYPE.DUNGEON;

    /// <summary>
    /// The target under which DungeonIndicatorInformation reports by default, so the guide and the
    /// red dot follow one state.
    /// </summary>
    protected override IndicatorTarget? m_CheckIndicatorTarget => IndicatorTarget.Dungeon;

    protected override E_TICKET_TYPE? m_TicketType => E_TICKET_TYPE.DUNGEON;

    protected override ShopItemKey? m_ResetItemKey => ShopItemKey.BuyTicketDungeon;

    public override void GotoMenu()
    {
        // Reserved before the request, so the answer finds the page it should open.
        IndunManager.instance.Reserve_IndunInfo_OpenDungeonUIPage();
        PacketFlow_Indun.CS_IndunInfo(0);
    }
}

/// <summary>The attribute dungeons in the daily guide.</summary>
public sealed class EliteDungeonGuide : DailyGuideContentInfo
{
    public override E_CONTENT_TYPE ContentType => E_CONTENT_TYPE.ELITE_DUNGEON;

    /// <summary>
    /// Matches the target of DungeonEliteIndicatorInformation.
    /// </summary>
    protected override IndicatorTarget? m_CheckIndicatorTarget => IndicatorTarget.DungeonElite;

    protected override E_TICKET_TYPE? m_TicketType => E_TICKET_TYPE.ELITE_DUNGEON;

    protected override ShopItemKey? m_ResetItemKey => ShopItemKey.BuyTicketEliteDungeon;

    public override void GotoMenu()
    {
        // Differs from DungeonGuide in the reserved page; the info request is the same, so the
        // reservation alone decides what opens.
        IndunManager.instance.Reserve_IndunInfo_OpenAttributeDungeonUIPage();
        PacketFlow_Indun.CS_IndunInfo(0);
    }
}
