/*
 * Covers the event menu and what it opens: the daily guide with its shortcuts, the return missions
 * and the hot time notice. A table of cases checks the opening hours of a menu icon by themselves.
 * The walk then runs through the menu in one scene, changing the server's state and clock and
 * watching the client follow. The guide's entries, read once near the start, are used again for
 * the arena and conflict checks, so those also prove that the entries stay up to date.
 */
using Engine;
using Server;
using Tests.Presentation;

namespace Tests.Server;

public sealed class DailyGuideTests
{
    /// <summary>
    /// A "0" sets no limit. The end hour is already closed: 12 to 13 is open at 12 and shut at 13.
    /// Days and hours must both fit, and a span from 22 to 2 counts as closed at 23.
    /// </summary>
    [Theory]
    [InlineData("0", "0", "0", "0", 3, true)]
    [InlineData("0", "0", "12:00:00", "13:00:00", 12, true)]
    [InlineData("0", "0", "12:00:00", "13:00:00", 13, false)]
    [InlineData("0", "0", "22:00:00", "02:00:00", 23, false)]
    [InlineData("2030-05-01", "2030-05-03", "10:00:00", "18:00:00", 3, true)]
    [InlineData("2030-05-01", "2030-05-02", "10:00:00", "18:00:00", 18, false)]
    public void An_icon_of_the_event_menu_keeps_its_hours(string firstDay, string lastDay, string from, string until, int hour, bool isOpen) => Assert.Equal(
        isOpen, new FieldDisplayData { BeginDay = firstDay, EndDay = lastDay, BeginTime = from, EndTime = until }.IsOpenAt(new(2030, 5, 2, hour, 0, 0)));

    [Fact]
    public void The_event_menu_leads_to_the_daily_guide_and_the_return_missions() => Walk.Run(DailyGuide);

    private static void DailyGuide()
    {
        using var walk = Walk.InField(new() { Level = 17 }, new() { HasConflicts = true });
        var menu = walk.Await<UI_EventMenu>();
        walk.Server.Run(world => world.Get<Missions>().GiveGroup(world.Players[0], 310001));
        walk.StepSeconds(1);
        walk.Keep("Open");

        // An icon that comes or goes meanwhile does not stop the strip halfway.
        walk.Press(menu.m_closeButton);
        // The shorter list arrives while the strip is still sliding and may change its width. The
        // strip has to end at the width it has now, not at the one it started with.
        menu.UpdateView(FieldDisplayDataTable.instance.GetList()[..4], movePosition: true);
        walk.StepSeconds(1);
        Assert.Equal(-menu.SlidingWidth(), menu.m_container.Place.X);
        walk.Keep("Closed");
        walk.Press(menu.m_NewReturnMissionButton);
        walk.Await<UI_NewReturnMission>();
        walk.Press(Key.Escape);

        walk.Press(menu.m_DailyGuideButton);
        var guide = walk.Await<UI_DailyGuidePopup>();
        walk.StepSeconds(0.5f);
        walk.Keep("Guide");
        var entries = guide.DailyGuideContentInfos;
        Assert.Equal(12, entries.Count);
        // OrderByDescending is stable, so this holds exactly when the playable entries come before
        // the others; the order within each group is left open.
        Assert.Equal(entries.OrderByDescending(entry => entry.CanPlay), entries);
        guide.m_ScrollView.Ensure(entries.Count - 1, false);
        walk.StepSeconds(0.5f);
        walk.Keep("GuideEnd");
        walk.Press(Key.Escape);

        // ToArray fixes the content types before the loop, which closes and reopens the guide on
        // each round.
        foreach (var content in entries.Where(entry => entry.ShowShortcutButton).Select(entry => entry.ContentType).ToArray())
        {
            walk.Press(menu.m_DailyGuideButton);
            guide = walk.Await<UI_DailyGuidePopup>();
            // The row is scrolled into view first, since the search below looks only through the
            // rows the list has built.
            guide.m_ScrollView.Ensure(guide.DailyGuideContentInfos.FindIndex(entry => entry.ContentType == content), false);
            walk.StepSeconds(0.5f);
            var title = DailyGuideDataTable.instance.Get(content)!.Name;
            walk.Press(guide.m_ScrollView.GetItems<UI_DailyGuidePopupItem>().OfType<UI_DailyGuidePopupItem>().First(row => row.m_Title.Text == title).m_ShortcutButton);
            walk.Await(() => UIManager.instance.PageController.PageCount > 1, $"the page of {content}", seconds: 10);
            Assert.False(guide.Exists());
            // Goes back to the first page, so that the wait for a page count above one in the next
            // round cannot be met by the page just opened.
            UIManager.instance.PageController.BackTo(1);
        }
        walk.StepSeconds(5);

        // The notice names the map the player is on, and its rate of 12.5 has to show with its
        // decimal.
        walk.Server.Run(world => world.Players[0].Send(new SC_EventHotTime
        {
            count = 1,
            eventDataArr = [new() { mapIndex = (uint)world.Players[0].Actor!.Host.Map.SceneID, endTimeHour = 23, endTimeMin = 59, expBonusRate = 12.5f }],
        }));
        walk.StepSeconds(1);
        walk.Press(menu.m_openButton);
        walk.StepSeconds(1);
        walk.Press(menu.m_promotionData[0]);
        Assert.Contains("12.5%", walk.Await<UI_HotTimeInfo_Popup>().m_hotTimeExp.Text, StringComparison.Ordinal);
        walk.Keep("HotTime");
        walk.Press(Key.Escape);

        // The return missions open by themselves where a reward waits, but not over the bag.
        walk.Server.Run(static world => world.Get<Missions>().Reach(world.Players[0].Character, 311401));
        CutsceneWalks.Travel(walk, 1002);
        BagWalks.Open(walk);
        walk.StepSeconds(3);
        // The mission has a reward waiting, yet the window must hold back for the three seconds
        // the bag is open. It then comes without a press once Escape has closed the bag.
        Assert.False(PacketFlow.TryGetScreen<UI_NewReturnMission>(out _));
        walk.Press(Key.Escape);
        walk.Await<UI_NewReturnMission>();

        // A match may cost coins instead of tickets.
        UserDataStorage.ArenaColosseumInfo.Season.GetRule(ArenaPlayType.RANKED_MATCH)!.FeeType = ArenaFeeType.ARENA_COIN;
        foreach (var coins in (long[])[1, 0])
        {
            UserDataStorage.AccountInfo.Value.SetCurrencies((CurrencyType.ArenaCoin, coins));
            // With one coin the match can be played and the indicator calls for attention; with
            // none, neither holds. Both are compared as one pair, so entry and indicator cannot
            // drift apart.
            Assert.Equal(
                (coins > 0, coins > 0 ? IndicatorState.Attention : IndicatorState.No),
                (entries.OfType<ColosseumGuide>().Single().CanPlay, IndicatorManager.ColosseumIndicatorInformation.IndicatorState));
        }

        // Tomorrow's first conflict is today's from midnight on.
        var conflicts = entries.OfType<ConflictGuide>().Single();
        // Advance takes a span, so the current time is subtracted to land five seconds before
        // midnight. The first wait of four seconds ends before the day does and must find no
        // conflict left; the second reaches past midnight, where the new day's conflict has to
        // appear.
        walk.Server.Advance(new DateTime(2030, 1, 2, 23, 59, 55) - walk.Server.Now);
        walk.Await(() => conflicts.TodayNextConflictData is null, seconds: 4);
        walk.Await(() => conflicts.TodayNextConflictData is not null, seconds: 10);

        // The next character may be too young for the guide.
        PlayerLoginLogoutManager.instance.OnOutToSelectCharacterPage();
        Assert.False(DailyGuideManager.instance.NeedToShowDailyGuideButton);
    }
}
