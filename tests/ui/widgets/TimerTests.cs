/*
 * Tests countdowns, cooldowns, faders and running numbers. Some run by themselves and are watched
 * over a Wait or frame by frame; others, such as UI_CoolTime and the manual NumberCounter, move
 * only when they are told the time. Expected values are mostly taken shortly before and after a
 * limit, so the lengths of the Waits belong to the test. Several cases check an end: that it is
 * reached exactly, told once and not undone by something still running.
 */
using Engine;

namespace Tests.UI;

public class TimerTests : WidgetTest
{
    /// <summary>
    /// A count of 5 begins with 3. The event comes when the target is reached for 0, before that
    /// number is noted, while with a target of 1 the popup goes without showing 0.
    /// </summary>
    [Theory]
    [InlineData(5, 0, "321!0")]
    [InlineData(2, 1, "21!")]
    public void A_countdown_shows_its_numbers_and_goes(int count, int target, string expected)
    {
        var seen = "";
        var popup = Manager.New<UI_CountDown>();
        popup.OnZeroEvent.Add(() => seen += "!");
        popup.Open();
        popup.StartCount(count, target);
        // Runs until the popup switches itself off; nothing else ends this loop.
        while (popup.Owner.Active)
        {
            // Notes the index of the active number. If none were active it would add -1 and spoil
            // the text.
            seen += Array.FindIndex(popup.m_numberObjects, static number => number!.Active);
            Wait(1);
        }
        Assert.Equal(expected, seen);
    }

    [Fact]
    public void A_button_cools_down_in_whole_seconds()
    {
        var cooling = Make<UI_CoolTime>("<UI_CoolTime />");
        Assert.False(cooling.IsCooling);
        cooling.TotalLength = 2;
        var seen = new List<string>();
        // What is left is rounded up: 0.9 of 2 leaves 1.1 and reads 2, while 1.9 leaves 0.1 and
        // reads 1. At 2 the cooling ends and the text keeps its last number.
        foreach (var elapsed in new[] { 0, 0.9f, 1.1f, 1.9f, 2 })
        {
            cooling.UpdateElapsedTime(elapsed);
            seen.Add($"{cooling.IsCooling} {cooling.m_uiCoolTimeSec.Text}");
        }
        Assert.Equal(["True 2", "True 2", "True 1", "True 1", "False 1"], seen);
        cooling.UpdateElapsedTime(1.5f);
        Assert.Equal("1", cooling.m_uiCoolTimeSec.Text);
    }

    /// <summary>
    /// A step of 0.005 is too small to be drawn in the middle, but the same step to 0 or 1 is
    /// taken, so that a cover can become quite empty or full.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0.505f, 0.5f)]
    [InlineData(0.995f, 1, 1)]
    [InlineData(0.005f, 0, 0)]
    public void A_cover_changes_in_steps_that_can_be_seen(float before, float value, float shown)
    {
        var image = Make<SnapFillImage>("<SnapFillImage />");
        image.SnapFillAmount = before;
        image.SnapFillAmount = value;
        // The property returns what is shown, not the value last asked for.
        Assert.Equal((shown, shown), (image.Amount, image.SnapFillAmount));
    }

    [Fact]
    public void Gathering_calls_back_once_at_its_end()
    {
        var progress = Make<UI_CoolTimeProgress>("""
            <Node Class="UI_CoolTimeProgress">
              <Image Field="m_uiCoolTimeMask" /><Label Field="m_uiCoolTimeProgressText" />
              <Image Field="m_coolTimeCompletedFader" Class="TweenUIFader" flashImage="." autoPlay="false" dontDestroy="true" />
            </Node>
            """);
        var ends = 0;
        // A length of 0 does not start anything and does not call back: the single end counted
        // below is that of the next call.
        progress.StartCoolTimeProgress(0, () => ends++);
        Assert.False(progress.IsCooling);
        progress.StartCoolTimeProgress(1, () =>
        {
            ends++;
            // A new run started from within the callback has to survive the ending of the old one,
            // which is why IsCooling is still true later.
            progress.StartCoolTimeProgress(1, null);
        });
        Wait(0.5);
        Assert.StartsWith("5", progress.m_uiCoolTimeProgressText.Text);
        Wait(0.6);
        Assert.Equal((1, true), (ends, progress.IsCooling));
        progress.EndCoolTimeProgress();
        Assert.Equal("", progress.m_uiCoolTimeProgressText.Text);
    }

    [Fact]
    public void What_is_left_counts_down_on_the_whole_second()
    {
        var left = Make<UI_RemainTime>("<UI_RemainTime />");
        // 3725.51 seconds are 62 minutes and 5.51 seconds; minutes go on past 60 and parts of a
        // second are dropped. After 0.55 seconds 3724.96 is left, so the text changes long before
        // a full second has passed.
        left.SetRemainTime(3725.51f);
        Assert.Equal("62:05", left.m_RemainTimeText.Text);
        Wait(0.55);
        Assert.Equal("62:04", left.m_RemainTimeText.Text);
        left.SetRemainTime(0.4f);
        Assert.Equal("00:00", left.m_RemainTimeText.Text);
    }

    [Fact]
    public void A_fader_clears_by_itself_after_its_time()
    {
        var fader = Make<ImageFader>("""<Image Class="ImageFader" m_Image="." />""");
        fader.SetFadeToBlack(1, 0.5f, 3);
        var seen = new List<ImageFader.FaderState>();
        // The number of frames is a limit, so that a fader that gets stuck fails the comparison
        // instead of hanging the test.
        for (var i = 0; i < 200; i++)
        {
            // Notes a state only when it differs from the last one, so the list is the order of
            // states however long each lasts.
            if (seen.Count == 0 || seen[^1] != fader.State)
                seen.Add(fader.State);
            Step();
        }
        Assert.Equal(
            [ImageFader.FaderState.FadingToBlack, ImageFader.FaderState.Black, ImageFader.FaderState.FadingToClear, ImageFader.FaderState.Clear],
            seen);
        Assert.False(fader.m_Image.Enabled);
    }

    [Fact]
    public void Darkness_that_is_taken_away_while_it_falls_does_not_come_back()
    {
        var fader = new SceneObject("Fader").Add<ScreenFader>();
        fader.SetFadeToBlack(0.5f, 1, 0);
        Wait(0.2);
        Assert.True(fader.IsEnabled());
        fader.SetToClear();
        // Waits well past the call, so that a fade still running would have time to bring the
        // darkness back.
        Wait(1);
        Assert.False(fader.IsEnabled());
    }

    [Fact]
    public void A_number_runs_by_the_time_it_is_told()
    {
        var counter = new NumberCounter { UpdateType = NumberCounter.UpdateTypes.Manual, RunningTime = 2 };
        counter.Run(10, 20);
        // With manual updates, time that passes changes nothing.
        Wait(1);
        Assert.Equal(10, counter.CurrentValue);
        // One of two seconds is half the way from 10 to 20. The update by 5 goes beyond the end
        // and stops at 20.
        counter.Update(1);
        Assert.Equal(15, counter.CurrentValue);
        counter.Update(5);
        Assert.Equal(20, counter.CurrentValue);
    }
}
