// The ways to the dungeons' lists.
public partial class LinkToContentsInfomation
{
    [ContentsLink(ContentsLinks.DUNGEON)]
    private void Dungeon()
    {
        if (IsContentLocked(E_CONTENT_TYPE.DUNGEON))
            return;
        // Replaces the 1 or 2 that an elite link may have left, so this link asks for no
        // particular elite page.
        EliteDungeonPage = -1;
        // Reserved before the request goes out, so the reply finds the action.
        IndunManager.instance.Reserve_IndunInfo_OpenDungeonUIPage(CloseWindows);
        PacketFlow_Indun.CS_IndunInfo(0);
    }

    [ContentsLink(ContentsLinks.ELITEDUNGEONNORMAL)] private void EliteDungeonNormal() => EliteDungeon(page: 1);

    [ContentsLink(ContentsLinks.ELITEDUNGEONHARD)] private void EliteDungeonHard() => EliteDungeon(page: 2);

    [ContentsLink(ContentsLinks.WEEKLYDUNGEON)]
    private void WeeklyDungeon()
    {
        if (!IsContentLocked(E_CONTENT_TYPE.WEEKDAY_DUNGEON))
            PacketFlow_SpecialDungeon.Send_CS_WeekDayDungeonInfo();
    }

    [ContentsLink(ContentsLinks.RAID)]
    private void Raid()
    {
        if (IsContentLocked(E_CONTENT_TYPE.PARTY_RAID_DUNGEON) || IsMatching())
            return;
        IndunManager.instance.Reserve_IndunInfo_OpenPartyRaidDungeonUIPage();
        // The reserved action ignores its packet, so null will do and the page opens without
        // asking for counters.
        IndunManager.instance.RunReserved_IndunInfo(null);
    }

    private void EliteDungeon(int page)
    {
        // Stored before the click, so the number is in place when the reply opens the page.
        EliteDungeonPage = page;
        IndunManager.instance.OnClick_MenuEliteDungeon(CloseWindows);
    }
}
