public partial class PartyRaidDungeonGuide : DailyGuideContentInfo
{
    public override E_CONTENT_TYPE ContentType => E_CONTENT_TYPE.PARTY_RAID_DUNGEON;

    /// <summary>
    /// Returns at once: no page opens, no request goes out.
    /// </summary>
    public override void GotoMenu() { }
}
