/// <summary>The party raids in the daily guide.</summary>
public sealed class PartyRaidDungeonGuide : DailyGuideContentInfo
{
    public override E_CONTENT_TYPE ContentType => E_CONTENT_TYPE.PARTY_RAID_DUNGEON;

    protected override IndicatorTarget? m_CheckIndicatorTarget => IndicatorTarget.DungeonPartyRaid;

    protected override E_TICKET_TYPE? m_TicketType => E_TICKET_TYPE.RAID;

    /// <summary>
    /// The item is tied to this content's ticket, so change both together.
    /// </summary>
    protected override ShopItemKey? m_ResetItemKey => ShopItemKey.BuyTicketDungeonPartyRaid;

    public override void GotoMenu()
    {
        // Reserved before the request goes out, so that the reservation is already in place when
        // the answer comes.
        IndunManager.instance.Reserve_IndunInfo_OpenPartyRaidDungeonUIPage();
        PacketFlow_Indun.CS_IndunInfo(0);
    }
}
