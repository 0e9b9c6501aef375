/*
 * Feeds made-up states and health values to the HUD's status elements and checks what they show.
 * State wraps a StateData into the timed form that both the row of icons and the crowd-control
 * indicator take. StateRow and CrowdControl mostly call the elements' change handlers directly,
 * without a server notice, and HealthWarning needs no field at all. Within each test the steps
 * share one element, so their order matters.
 */
using Engine;

namespace Tests;

public class PlayerStatusTests
{
    [Fact]
    public void The_row_shows_the_strongest_state_of_a_category_and_counts_what_has_no_place() => Walk.Run(StateRow);

    [Fact]
    public void Crowd_control_is_announced_newest_first_and_again_after_a_cleansing() => Walk.Run(CrowdControl);

    [Fact]
    public void The_warning_begins_with_low_health_and_outlasts_a_heavy_blow() => Walk.Run(HealthWarning);

    private static StateController.StateInfo State(Walk walk, StateData data, uint seconds = 10) => new(1, data, seconds * 1000, 1, walk.Player);

    private static void StateRow()
    {
        using var walk = Walk.InField(setup: WalkSetup.Unseen);
        var states = walk.Await<UI_BattleStatus>().Owner.GetBelow<UI_PlayerState>()!;
        // Hands over the whole set of states at once, so each call replaces the one before and an
        // empty call means no states.
        void Show(params StateData[] rows) => states.viewInfo.OnStateChanged(null, new(rows.Select(row => State(walk, row))));
        // A level of 0 gives the duplicate type 0, which leaves the state outside the contest; a
        // level of 3 gives 1, and the state competes with the others of its category.
        static StateData Row(int index, int exclusiveLevel = 0, string icon = "State_Guard") =>
            new() { Index = index, IconName = icon, WorkCategoryLevel = exclusiveLevel, WorkCategoryDuplicateType = Math.Sign(exclusiveLevel) };

        // States 1, 3, 4 and 5 compete with levels 1, 3, 3 and 2: the highest wins, and of the
        // equal 3 and 4 the first stays. State 2 does not compete, and state 6 has no icon to
        // show.
        Show(Row(1, 1), Row(2), Row(3, 3), Row(4, 3), Row(5, 2), Row(6, icon: ""));
        Assert.Equal([2, 3], states.viewInfo.VisibleStateInfoList.Select(static state => state.StateData.Index));

        var row = states.playerStateList;
        row.MAX_BUFFCOUNT = 8;
        // With eight places, nine states leave seven icons, and the counter takes the last place
        // with "+2" for the other two. Eight states fit exactly and need no counter.
        foreach (var (count, icons, rest) in ((int, int, string?)[])[(9, 7, "+2"), (8, 8, null), (1, 1, null)])
        {
            Show([.. Enumerable.Range(1, count).Select(static index => Row(index))]);
            Assert.Equal((icons, rest), (row.Owner.GetAllBelow<UI_PlayerBuffListItem>().Length, row.remains.Owner.Active ? row.remains.Text : null));
        }

        states.Extend();
        Show();
        Assert.False(states.playerStateListExt.Owner.Active);

        // Takes a state index from the channel buff table itself, so that the row is recognised as
        // a channel buff.
        var channelBuff = Row(ChannelBuffDataTable.instance.GetAll()[0].StateIndexs[0]);
        Show(Row(1), channelBuff);
        // The list opened for channel buffs must stay while such a buff is held and close when it
        // is gone, even though another state remains.
        states.m_ChannelBuff!.Toggle();
        Show(channelBuff);
        Assert.True(states.playerStateListExt.Owner.Active);
        Show(Row(1));
        Assert.False(states.playerStateListExt.Owner.Active);

        // The channel's buffs, looked at from the unfolded list, leave the row of icons behind.
        Show(Row(1), channelBuff);
        states.Extend();
        states.m_ChannelBuff!.Toggle();
        Assert.True(states.playerStateListExt.ChannelBuff && states.playerStateListExt.Owner.Active);
        states.m_ChannelBuff.Toggle();
        Assert.Equal((true, false), (row.Owner.Active, states.playerStateListExt.Owner.Active));
    }

    private static void CrowdControl()
    {
        using var walk = Walk.InField(setup: WalkSetup.Unseen);
        walk.Await(() => UIManager.instance.Get<UI_SystemCC_Indicator>().Exists());
        // Ties the device clock to the game clock: start is the present less the game time so far,
        // so the time continues without a jump and StepSeconds makes the states run out.
        var (indicator, start) = (UIManager.instance.Get<UI_SystemCC_Indicator>()!, DeviceClock.UtcNow.AddSeconds(-Clock.Time));
        DeviceClock.Set(() => start.AddSeconds(Clock.Time));
        void Add(E_STATE_WORK work, uint seconds) => indicator.OnStateChanged(State(walk, new() { WorkType = work }, seconds), null);
        void AssertShown(E_STATE_WORK work) => Assert.Equal((true, UI_SystemCC_Indicator.GetStateName(work)), (indicator.Owner.Active, indicator.CCNameText.Text));

        Add(E_STATE_WORK.DOT_DAMAGE, 5);
        Assert.False(indicator.Owner.Active);
        // The second UNCONTROL_ALL lasts one second and neither moves to the front nor cuts the
        // first one short: after two seconds, with UNCONTROL_SKILL over, the three-second one
        // still shows.
        Add(E_STATE_WORK.UNCONTROL_ALL, 3);
        Add(E_STATE_WORK.UNCONTROL_SKILL, 1);
        Add(E_STATE_WORK.UNCONTROL_ALL, 1);
        AssertShown(E_STATE_WORK.UNCONTROL_SKILL);
        walk.StepSeconds(2);
        AssertShown(E_STATE_WORK.UNCONTROL_ALL);

        // About one second of UNCONTROL_ALL is left here, so only the cleansing can hide the
        // indicator.
        Add(E_STATE_WORK.INSTANT_DELSTATE, 0);
        Assert.False(indicator.Owner.Active);
        Add(E_STATE_WORK.UNCONTROL_MOVE, 1);
        AssertShown(E_STATE_WORK.UNCONTROL_MOVE);
        walk.StepSeconds(1.2);
        Assert.False(indicator.Owner.Active);

        // This time the state goes through the player's own controller, which shows that the
        // indicator listens to it. Removal must hide it long before the 5000 ms are over.
        var states = walk.Player.Controllers.StateController;
        states.AddState(1, stateIndex: 149001, 5000, 1);
        AssertShown(E_STATE_WORK.UNCONTROL_ALL);
        states.RemoveState(1);
        walk.StepSeconds(1);
        Assert.False(indicator.Owner.Active);
    }

    private static void HealthWarning()
    {
        using var walk = Walk.Offline(WalkSetup.Unseen);
        // The rows run in order, because the warning carries over: 40 to 25 raises it, the fall
        // from 90 to 50 leaves it on, and the rise from 25 to 50 ends it. A maximum of 0 must not
        // raise it.
        foreach (var (from, to, max, warns) in ((float, float, float, bool)[])[(100, 40, 100, false), (40, 25, 100, true), (90, 50, 100, true), (25, 50, 100, false), (0, 0, 0, false)])
        {
            UI_PlayerStatus.HeathWarning(from, to, max);
            Assert.Equal(warns, UIManager.instance.ScreenWarning.HasLockFlag(ScreenWarningTypes.LowHeath));
        }
    }
}
