/*
 * Asks for a battlefield or a holy war, leaves the entry countdown unanswered for three server
 * minutes, and checks that one press on the message box takes the player back to his own field.
 */
using Engine;

namespace Tests;

public sealed class ContestEntryWalks
{
    private const int Field = 1003;

    [Theory]
    [InlineData("battlefield")]
    [InlineData("holywar")]
    public void Who_comes_too_late_is_told_so_once_and_stands_in_his_field_again(string contest) => Walk.Run(TooLate, contest);

    private static void TooLate(string contest)
    {
        using var walk = Walk.InField(new() { Level = 24, Map = Field }, WalkSetup.Unseen with { HasConflicts = contest == "holywar" });
        if (contest == "holywar")
            HolyWarWalks.Join(walk);
        else
            ContestCourse.All[contest].Ask(walk);
        walk.Await<UI_PartyEnterCountDown>();
        walk.Server.Advance(TimeSpan.FromMinutes(3));
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Press("m_uiButtonOk");
        walk.Await(static () => ClientLoading.IsLoading, "the way back");
        walk.AwaitField();
        // The box must be gone as well as the scene right, since a second notice would open after
        // the return.
        Assert.Equal((Field, false), (SceneManager.instance.CurrentScene?.SceneID, walk.Sees("UI_BMessageBox")));
    }
}
