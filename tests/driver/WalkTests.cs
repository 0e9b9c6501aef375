/*
 * Puts the walk driver's own checks to the test, each in a fresh process through Walk.Run, since
 * the game keeps its state in statics. One walk shows small screens, sound and broken, and
 * compares what ScreenCheck finds with the fault expected of each. The other adds a component that
 * throws, and the error has to reach the calling test as a failure.
 */
using Engine;

namespace Tests;

/// <summary>The driver notices what it is there to notice.</summary>
public class WalkTests
{
    [Fact]
    public void A_broken_screen_is_told_from_a_sound_one() => Walk.Run(CheckScreens);

    /// <summary>
    /// The step finds the error in the log and fails the walk in its own process. Walk.Run must
    /// throw again here, with the component's text somewhere in the message.
    /// </summary>
    [Fact]
    public void A_component_that_throws_fails_the_walk() =>
        Assert.Contains("out of order", Assert.ThrowsAny<Exception>(() => Walk.Run(Throw)).Message);

    private static void Throw()
    {
        using var walk = Walk.Offline(WalkSetup.Unseen);
        new SceneObject("Broken").Add<Thrower>();
        walk.Step(2);
    }

    private static void CheckScreens()
    {
        (string Widgets, string? Fault)[] screens =
        [
            ("""<Label Text="&lt;b>A&lt;/b>" Size="90 30"/><Button Text="B" At="top"/>""", null),
            ("""<Label Text="@999999999" Size="900 30"/>""", "a text is missing"),
            ("""<Label Text="Level {0}" Size="200 30"/>""", "a placeholder is not filled"),
            ("""<Label Text="A&lt;/color>" Size="200 30"/>""", "a tag is shown raw"),
            ("""<Label Text="far too long" Wrap="false" Size="40 30"/>""", "overflows its box"),
            ("""<Label Text="one" Size="90 30"/><Label Text="two" Size="90 30"/>""", "lies on"),
            ("""<Node Tag="Floating"><Label Text="one" Size="90 30"/><Label Text="two" Size="90 30"/></Node>""", null),
            ("""<Button At="right -40 0"/>""", "off the screen"),
            ("""<Button At="center 5000 0"/>""", null),
            ("""<Button/><Image Size="400 200" TakesHits="true"/>""", "is covered by"),
            ("""<Button/><Image At="fill" TakesHits="true"/>""", null),
        ];
        using var walk = Walk.Offline(WalkSetup.Unseen);
        UIManager.instance.ShowLoadingImage(false);
        // The screens join the content as files in memory, named by their place in the list, and
        // Templates.Find gets them by that name below.
        Assets.Open(Assets.Content.With(screens.Select(static (screen, index) => new ContentFile(
            $"Screen{index}.xml", "", () => new MemoryStream(System.Text.Encoding.UTF8.GetBytes($"""<Node At="fill">{screen.Widgets}</Node>"""))))));
        foreach (var (index, (widgets, expected)) in screens.Index())
        {
            var screen = Templates.Find($"Screen{index}")!.Copy(UIManager.instance.GetLayer(UIFrame.Layer.SYSTEM).Owner);
            walk.Step(2);
            var faults = string.Join('\n', ScreenCheck.FindFaults(VisibleWidgets.Now()));
            // With null no fault at all may be found; otherwise one that contains the text is
            // enough.
            Assert.True(expected is null ? faults == "" : faults.Contains(expected), $"{widgets}: {faults}");
            // Gone at once, or its widgets would be judged together with the next screen's.
            screen.DestroyNow();
        }

        UI_ScreenLock.Lock("forgotten");
        walk.Step();
        Assert.Contains("the screen lock is on", ScreenCheck.FindFaults(VisibleWidgets.Now()));
    }

    private sealed class Thrower : Component
    {
        protected override void EachFrame() => throw new InvalidOperationException("out of order");
    }
}
