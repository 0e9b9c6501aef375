/*
 * Walks through the achievement windows in one long scene: the banner, the special popup, the
 * tabbed screen and the quest book's own reward. Kills and a cleared daily quest are raised on the
 * server, and the client has to show them. The steps build on one another, as rewards taken early
 * decide which banners may still come at the end. Take collects one reward and waits for its
 * window to go.
 */
using Brask.UI;
using Engine;
using Server;

namespace Tests;

public class AchievementWalks
{
    private const int Hunter2 = 580002, Festival = 580401;

    [Fact]
    public void A_reached_goal_is_announced_and_its_reward_is_taken() => Walk.Run(Achievements);

    private static void Achievements()
    {
        using var walk = Walk.InField();
        walk.Server.Advance(TimeSpan.FromDays(2));
        walk.Server.Run(world => world.Raise(new Acted(world.Players[0].Character, CONTENTS_ACTION.KILL, 200)));
        walk.Await<UI_AchieveAlarm>();
        walk.StepSeconds(0.3);
        walk.Keep("Banner");

        // Who opens something before he could read it sees it again.
        walk.Open<UI_SpecialAchieve_Popup>(UI_PlayButtonSystem.ShortcutMenuItems.SpecialAchieve);
        walk.StepSeconds(3);
        // The banner is held back for as long as the popup is open, then has to return within two
        // seconds of its closing.
        Assert.False(UIManager.instance.uiAchieveAlarm!.IsShown);
        walk.Press(Key.Escape);
        walk.Await(static () => UIManager.instance.uiAchieveAlarm!.IsShown, "the banner", seconds: 2);
        walk.Await(() => !UIManager.instance.uiAchieveAlarm.Exists());

        walk.Open<UI_SpecialAchieve_Popup>(UI_PlayButtonSystem.ShortcutMenuItems.SpecialAchieve);
        walk.Keep("Special");
        Take(walk);
        Assert.Equal(AchieveState.Completed, AchieveManager.instance.GetAchieveData(Festival)!.State);
        walk.Press(Key.Escape);

        var screen = walk.Open<UI_Achieve>(MainMenuListType.Achievement);
        walk.Keep("Forever");
        Take(walk);
        // The 200 kills raised at the start stand in full on the next step; taking the reward
        // before it uses none of them up.
        Assert.Equal(200, AchieveManager.instance.GetAchieveData(Hunter2)!.CurrentCount);
        walk.Press("EventTab");
        walk.Keep("Event");

        // The event ends while its tab is open.
        walk.Server.Advance(TimeSpan.FromDays(3));
        // Nothing is pressed here: the screen has to leave the ended event's tab by itself.
        walk.Await(() => screen.m_TabControl.SelectedIndex == 2, seconds: 3);
        walk.Press("DayTab");
        walk.Keep("Day");
        walk.Press("m_ButtonShortCut");
        walk.StepSeconds(1);
        walk.Keep("Shortcut");

        // The quest book shows its rewards itself.
        walk.Server.Run(world => world.Raise(new Acted(world.Players[0].Character, CONTENTS_ACTION.CLEAR_DAILY_QUEST)));
        walk.Await(() => walk.Sees("m_btnReward[eReceive]"));
        walk.Press("m_btnReward[eReceive]");
        var rating = walk.Await<UI_RatingReward>();
        Assert.False(UIManager.instance.Get<UI_AchieveReward>().Exists());

        // No banner tells of what he has taken by now.
        walk.StepSeconds(1);
        walk.Click(new System.Numerics.Vector2(640, 100));
        walk.Await(() => !rating.Exists(), seconds: 2);
        // The page count is read once and each Escape is taken to close one page, so the loop ends
        // on the last page and does not press Escape there.
        for (var pages = UIManager.instance.PageController.PageCount; pages > 1; pages--)
        {
            walk.Press(Key.Escape);
            walk.StepSeconds(0.7);
        }
        walk.StepSeconds(1);
        // A missing banner means little while something holds the queue back, so the queue has to
        // be at play as well.
        Assert.True(OpeningQueue.IsAtPlay && !UIManager.instance.uiAchieveAlarm.Exists());
    }

    /// <summary>
    /// Needs a reward button in sight. The click lands beside the controls to dismiss the reward
    /// window, after a second in which it can finish appearing.
    /// </summary>
    private static void Take(Walk walk)
    {
        walk.Press("m_ButtonReceiveReward");
        var reward = walk.Await<UI_AchieveReward>();
        walk.StepSeconds(1);
        walk.Keep("Reward");
        walk.Click(new System.Numerics.Vector2(640, 100));
        walk.Await(() => !reward.Exists(), seconds: 2);
        walk.Keep("Taken");
    }
}
