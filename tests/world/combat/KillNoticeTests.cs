/*
 * Checks that three kills shown in turn each bring up exactly one visible notice with their own
 * experience.
 */
using Engine;
using Tests.UI;

namespace Tests;

public sealed class KillNoticeTests : UITest
{
    [Fact]
    public void Every_kill_shows_what_it_brought_not_only_the_first()
    {
        var kills = KillReceiveManager.instance;
        kills.Clear();
        for (var exp = 1; exp <= 3; exp++)
        {
            kills.Show(exp, 10);
            Wait(0.5);
            var notice = Assert.Single(Manager.Owner.GetAllBelow<UI_Kill_Receive>(), IsSeen);
            Assert.StartsWith($"+<i>{exp}<", notice.m_EXPText.Text);
            Wait(2);
        }
        kills.Clear();
    }

    /// <summary>
    /// A notice counts as seen only if its contents carry a Group with Alpha above zero.
    /// </summary>
    private static bool IsSeen(UI_Kill_Receive notice) =>
        notice.contents.Owner.Get<Group>() is var group && group.Exists() && group.Alpha > 0;
}
