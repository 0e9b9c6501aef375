/*
 * Plays long sessions of the daily rewards with a client and a server side by side, from the
 * window that opens by itself to the last reward taken. A fact hands one static method to
 * Walk.Run, and that method builds a walk of its own and disposes it at the end. Within a session
 * the steps build on each other: claimed rewards, the clock and the open page carry over, so
 * moving one step changes what later ones find. TakeToday, ComeBackAfter and FillBag are helper
 * moves. walk.Server.Run changes the server's world directly, without a press in the client.
 */
using System.Numerics;
using Engine;
using Server;
using Tests.Features;

namespace Tests;

public sealed class DailyRewardWalks
{
    internal static readonly Vector3 HuntingGround = new(-9, 1.4f, -2);

    /// <summary>
    /// The first four are positions in m_uiTab.TabButtonList. A second event tab follows at
    /// FirstEvent + 1, so the loops below visit 3 and 4. Ring and Potion are item indices used by
    /// FillBag.
    /// </summary>
    private const int Board = 0, Played = 1, Away = 2, FirstEvent = 3, Ring = 187402, Potion = 3000400;

    [Fact]
    public void The_rewards_of_the_day_open_by_themselves_and_pay_once() => Walk.Run(DailyRewards);

    [Fact]
    public void Days_turn_while_the_player_is_there_and_while_he_is_away() => Walk.Run(NextDays);

    [Fact]
    public void A_newcomer_meets_his_first_quest_before_them() => Walk.Run(FirstRewards);

    [Fact]
    public void In_a_hunting_field_they_wait_for_the_camp_and_hold_nobody_up() => Walk.Run(HuntingOnSecondDay);

    private static void HuntingOnSecondDay()
    {
        using var walk = Walk.InField(
            new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 12, Position = HuntingGround, HasDailyRewards = true }, WalkSetup.Unseen);
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        // The set keeps the dead it has once seen, so four kills add up even if a monster has left
        // the manager's dictionary before the next one falls. One that lies there for several
        // looks counts once.
        var fallen = new HashSet<MonsterObject>();
        walk.Watch = () => fallen.UnionWith(MonsterManager.instance.MonstersByFieldObjectID.Values.Where(static monster => monster.IsDie()));
        walk.Await(() => fallen.Count >= 4, "one kill after the other", seconds: 60);
        // A single page means that only the field is open: four kills long the window has not laid
        // itself over the fight.
        Assert.Equal(1, UIManager.instance.PageController.PageCount);

        // He has struck on, and is not told for each blow that the dead cannot.
        var alarms = walk.Await<UI_Alarm_Message>();
        // This takes the place of the kill counter, so from here on one visible alarm line fails
        // the walk. It must be taken off again before the wait for the window.
        walk.Watch = () => Assert.DoesNotContain(alarms.m_Messages, static line => line.Owner.Active);
        walk.FallAndStandUp(unheard: 2);
        walk.Watch = null;
        walk.Await<UI_DailyReward>(seconds: 30);

        // Nobody takes them from him while he reads, be it the board or what lies in it.
        walk.Frame = 0.2;
        // Longer steps keep the waiting cheap: 20 seconds are 100 frames of 0.2, where a thirtieth
        // of a second would need 600.
        walk.StepSeconds(20);
        walk.Press(walk.Await<UI_Attendance>().m_rewardIcons[1]);
        walk.StepSeconds(20);
        Assert.True(walk.Sees(nameof(UI_RewardPopup)));
    }

    private static void DailyRewards()
    {
        using var walk = Walk.InField(new() { Level = 10, HasDailyRewards = true });

        // Whoever leads his hero has the field for himself.
        for (var i = 0; i < 3; i++)
        {
            // Six seconds under the player's own hand, to and fro so that he stays near his place.
            // The window may open only after the keys are released, which the page count checks
            // before the wait begins.
            walk.Hold(Key.W, seconds: 1);
            walk.Hold(Key.S, seconds: 1);
        }
        Assert.Equal(1, UIManager.instance.PageController.PageCount);
        var window = walk.Await<UI_DailyReward>(seconds: 5);
        walk.StepSeconds(1);
        walk.Keep("Board");

        // Somebody else was faster.
        walk.Server.Run(world => world.Get<Attendance>().PassToday(world.Players.Single().Account));
        // The server has already booked the day, but the client's board still offers it. That
        // makes the coming request one which is refused.
        var today = walk.Await<UI_Attendance>().m_rewardIcons[0];
        today.OnClickDay();

        // A new connection tells the board without an answer to the request.
        PacketFlow.Recv_SC_AttendanceMonth(new() { result = E_RESULT.SUCCESSED });
        // The packet says SUCCESSED but belongs to no claim, so the day must still be marked as
        // open. The same is asked again once the refusal has been read.
        Assert.True(today.m_todayTag.Active);
        walk.Await<UI_BMessageBox>();
        walk.Keep("Refused");
        walk.Press("m_uiButtonOk");
        Assert.True(today.m_todayTag.Active);
        // Undoes PassToday. Without an empty month and empty events the server would refuse
        // TakeToday just as it refused the press before.
        walk.Server.Run(world => world.Players.Single().Account.State<AttendanceBook>().Month = new());
        walk.Server.Run(world => world.Players.Single().Account.State<AttendanceBook>().Events.Clear());
        TakeToday(walk);

        for (var tab = FirstEvent; tab <= FirstEvent + 1; tab++)
        {
            walk.Press(window.m_uiTab.TabButtonList[tab]);
            walk.StepSeconds(0.5);
            // Hidden lists are left out because Single throws on more than one; what remains is
            // the list of the tab just pressed.
            var days = window.Owner.GetAllBelow<UI_EventReward>(inactiveToo: false).Single();
            walk.Keep($"Event{tab}");
            // The first tab is pressed on the reward itself, the second on a label of the same
            // slot, so both places have to lead to the claim. The click that follows on the same
            // spot must do no harm.
            walk.Press(tab == FirstEvent ? days.m_uiItemSlots[0].m_uiReward : days.m_uiItemSlots[0].Owner.GetBelow<Label>()!);
            walk.Click(Input.Mouse);
            walk.StepSeconds(1);
            walk.Keep($"Event{tab}Taken");
        }
        walk.Press(window.m_uiTab.TabButtonList[Away]);
        walk.StepSeconds(0.5);
        walk.Keep("NothingForTimeAway");
        // Today's place on the board and both events are taken, and there was no time away. If the
        // dot still shows here, something claimable was left or the indicator was not refreshed.
        Assert.Equal(IndicatorState.No, IndicatorManager.GetIndicatorState(IndicatorTarget.Reward));

        // One press leads back to the field, where the dot lights by itself.
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        Assert.Equal(1, UIManager.instance.PageController.PageCount);
        // Play time has to pass for real, so the frames are made longer until the count is reached
        // and set back to a thirtieth afterwards, before windows are pressed again.
        walk.Frame = 0.25;
        walk.Await(static () => IndicatorManager.GetIndicatorState(IndicatorTarget.Reward).HasFlag(IndicatorState.Attention));
        // The dot has to light at the first step of the count, not later. Waiting on for 2 opens
        // the slot at index 1, which is pressed below.
        Assert.Equal(1, AccessManager.instance.CurrentTime());
        walk.Await(static () => AccessManager.instance.CurrentTime() == 2);
        walk.Frame = 1 / 30.0;

        window = walk.Open<UI_DailyReward>(MainMenuListType.Reward);
        walk.Press(window.m_uiTab.TabButtonList[Played]);
        walk.StepSeconds(0.5);
        walk.Keep("Played");
        // The bag must be full before the press, since the message about the reward is expected
        // only when the items find no room.
        FillBag(walk);
        walk.Press(walk.Await<UI_Access>().m_Slots[1].m_NowTag);
        walk.Click(Input.Mouse);
        walk.Await<UI_RewardsPopup>();
        Assert.Equal(TextEnum.MESSAGE_RewardData_02.Text(), walk.Await<UI_SystemMessage>().m_txtMessage.Text);
        walk.StepSeconds(1.5);
        walk.Keep("PlayedTaken");
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        walk.Keep("PlayedDone");
    }

    /// <summary>So that there is room for nothing, nor a stack that takes more potions.</summary>
    private static void FillBag(Walk walk) => walk.Server.Run(static world =>
    {
        // The order matters. The potions go first, as a stack begun could take more of them; the
        // free slots are counted next, so that the slots they leave are among them; then as many
        // rings as there are slots close the bag.
        var character = world.Players.Single().Character;
        character.State<Bag>().Items.RemoveAll(static item => item.dwItemIndex == Potion);
        var room = character.State<Bag>().FreeSlots(InventoryOfCharacter.Bag.item);
        world.Grant(character, E_REWARD_WHY.CHEAT, Reward.Of(E_REWARD_TYPE.ITEM, room, Ring));
    });

    private static void NextDays()
    {
        using var walk = Walk.InField(new() { Level = 10, HasDailyRewards = true });
        walk.Await<UI_DailyReward>();
        walk.StepSeconds(1);
        TakeToday(walk);
        // Another page covers the rewards while midnight passes, so coming back has to show the
        // new day on a window that was open before it.
        UIManager.instance.PageController.Open<UIPage_Mission>();
        // The rest of the day: at 10:00 this advances 14 hours and lands on midnight exactly,
        // wherever the clock stood.
        walk.Server.Advance(walk.Server.Now.Date.AddDays(1) - walk.Server.Now);
        walk.StepSeconds(1);
        UIManager.instance.PageController.BackTo();
        walk.StepSeconds(1);
        walk.Keep("AfterMidnight");
        TakeToday(walk);

        // It opens with the first login of a day, not with the second, and again after a night away.
        ComeBackAfter(walk, TimeSpan.FromMinutes(4));
        walk.Await<UI_DailyReward>();
        // Midnight was moments ago, so the return after four minutes was the first login of this
        // day, and the one after eight is the second. Only the page count after three seconds
        // shows that nothing opened.
        ComeBackAfter(walk, TimeSpan.FromMinutes(4));
        walk.StepSeconds(3);
        Assert.Equal(1, UIManager.instance.PageController.PageCount);
        ComeBackAfter(walk, TimeSpan.FromDays(1));

        // It waits for the answer whether to leave the game.
        walk.Press(Key.Escape);
        // In the field Escape brings up the question. As long as it stands, the page count must
        // stay at one; the second Escape takes it away and lets the window come.
        walk.StepSeconds(3);
        Assert.Equal(1, UIManager.instance.PageController.PageCount);
        walk.Press(Key.Escape);
        var window = walk.Await<UI_DailyReward>();
        walk.StepSeconds(1);
        walk.Keep("NextDay");
        walk.Press(window.m_uiTab.TabButtonList[Away]);
        walk.StepSeconds(0.2);
        walk.Await<UI_BMessageBox_Item>();
        walk.StepSeconds(3);
        walk.Keep("TimeAway");
        walk.Press(window.m_uiTab.TabButtonList[Board]);
        walk.Press(window.m_uiTab.TabButtonList[Away]);
        walk.StepSeconds(0.5);
        walk.Keep("TimeAwayTaken");

        // The event ends on Sunday, while its tab is open. The next one begins.
        walk.Press(window.m_uiTab.TabButtonList[FirstEvent]);
        walk.StepSeconds(0.5);
        walk.Keep("LastEvent");
        // The target is a fixed Monday at midnight, the first moment after the event. The clock
        // must not have passed it in the steps above, or the span would be negative.
        walk.Server.Advance(new DateTime(2030, 1, 7) - walk.Server.Now);
        walk.StepSeconds(1);
        walk.Keep("NextEvent");
        walk.Press(window.Owner.GetAllBelow<UI_EventReward>(inactiveToo: false).Single().m_uiItemSlots[0].m_uiReward);
        walk.StepSeconds(1);
        walk.Keep("NextEventTaken");

        // The events for newcomers end in the night after their last day.
        UserDataStorage.AccountInfo.Value.m_attandenceMonthInfo = new()
        {
            m_attendanceType = E_ATTENDANCE_MONTH_TYPE.NEW,
            m_startDate = 20291201,
            m_lastUpdateDate = 20300106,
            attendanceCount = AttendanceMonthInfo.Days,
        };
        // The client's account was just given a newcomer's board with all days counted and last
        // touched the day before. For today's date the table lookup must then yield no row of the
        // type NEW.
        Assert.DoesNotContain(AttendanceSpecialDataTable.instance.GetDataListByDate(walk.Server.Now), static row => row.AttendanceType == E_ATTENDANCE_DAILY_TYPE.NEW);
    }

    private static void FirstRewards()
    {
        using var walk = Walk.InField(new() { Story = 0, HasDailyRewards = true });
        walk.NotesScreens = false;
        walk.StepSeconds(1);
        // Before the first quest neither the dot nor the strip may show. The window itself is what
        // the story player below runs into.
        Assert.False(HasRedDot() || walk.Await<UI_EventMenu>().m_container.Owner.IsLive);
        new StoryPlayer(walk).PlayUntil(() => walk.Sees(nameof(UI_DailyReward)));
        walk.StepSeconds(1);
        walk.Keep("AfterFirstQuest");
        // Proves the order: when the window came up, at least one group of main quests was already
        // completed.
        Assert.True(QuestManager.instance.CompletedMainQuestGroupIndex.Value > 0);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        Assert.Equal(1, UIManager.instance.PageController.PageCount);

        // What he has left for later waits in the strip, whose icon goes when it is taken.
        var icon = walk.Await<UI_EventMenu>().m_promotionData[0];
        walk.Keep("Strip");
        Assert.True(icon.m_indicator.Active);
        Assert.True(HasRedDot());

        // Of the sales, one a day lies beside it.
        Assert.All(Enumerable.Range(0, 10), static day => Assert.Single(
            FieldDisplayDataTable.instance.GetList(), row => row.BeginDay != FieldDisplayData.NoLimit && row.IsOpenAt(TestDate.Start.AddDays(day))));
        walk.Press(icon);
        var window = walk.Await<UI_DailyReward>();
        walk.StepSeconds(1);
        TakeToday(walk);
        // With today and both events taken nothing is left to claim, which is the condition for
        // the strip to lose its mark.
        for (var tab = FirstEvent; tab <= FirstEvent + 1; tab++)
        {
            walk.Press(window.m_uiTab.TabButtonList[tab]);
            walk.StepSeconds(0.5);
            walk.Press(window.Owner.GetAllBelow<UI_EventReward>(inactiveToo: false).Single().m_uiItemSlots[0].m_uiReward);
            walk.StepSeconds(0.5);
        }
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        walk.Keep("StripWithout");
        // Either outcome will do: the icon is gone, or it has stayed for something else and
        // carries no mark.
        Assert.False(icon.IsLive && icon.m_indicator.Active);

        bool HasRedDot() => walk.Await<Brask.UI.UI_PlayButtonSystem>().m_ShortcutMenuButtons.Any(static button => button.ButtonStateType == UI_ButtonState.StateType.Attention);
    }

    private static void TakeToday(Walk walk)
    {
        // First throws when no day is marked, so the board must be open and today not yet passed.
        var day = walk.Await<UI_Attendance>().m_rewardIcons.First(static icon => icon.m_todayTag.Active);
        // The second press of a double click does not ask what it is.
        walk.Press(day);
        walk.Click(Input.Mouse);
        walk.Await<UI_BMessageBox_Item>();
        Assert.False(walk.Sees(nameof(UI_RewardPopup)));
        // The picture is taken while the message still covers the board. No button closes that
        // message; the three seconds after it clear the way for the next press.
        walk.StepSeconds(0.3);
        walk.Keep($"Day{day.m_attendanceCount.Text}", "covered");
        walk.StepSeconds(3);

        // Now it only tells what it was.
        walk.Press(day);
        walk.StepSeconds(0.5);
        // True means that there was a popup to go back from, so the press on the taken day did
        // open one.
        Assert.True(UIManager.instance.GoBackInPopup());
        walk.StepSeconds(0.5);
    }

    /// <summary>
    /// Leaves the field before the clock is moved, so the time counts as time away, and returns
    /// only when the hero stands in the field again. Callers can look for the window at once.
    /// </summary>
    private static void ComeBackAfter(Walk walk, TimeSpan time)
    {
        SceneManager.ReturnToCharacters();
        var characters = walk.Await<UI_CharacterCreate>(static window => window.m_characterInfo.m_btnSelect.IsUsable);
        walk.Server.Advance(time);
        walk.Press(characters.m_characterInfo.m_btnSelect);
        walk.AwaitField();
    }
}
