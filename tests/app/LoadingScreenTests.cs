/*
 * Draws the loading screen in a window without a server, fills in its texts and progress, and
 * saves a picture of it. Draw builds a small host from a canvas and a tween system and steps it by
 * hand. At the end it hides the screen and checks that the fader layer is active at once, with no
 * further step.
 */
using Engine;
using Tests.UI;

namespace Tests.App;

public class LoadingScreenTests
{
    [Fact]
    public void The_loading_screen_appears_in_a_real_window()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        FreshProcess.Run(Draw);
    }

    private static void Draw()
    {
        using var display = new WindowDisplay(frameCap: 0);
        var input = new RawInput();
        using var host = new Host(live: false, new CanvasSystem(display, input), new TweenSystem());
        var screen = UITest.StartUI().New<UI_LoadScene>();
        screen.LoadDefaultImage();
        Assert.False(screen.m_rectTitle.Owner.Active);
        screen.m_txtSceneTitle.Text = "残り火の丘";
        screen.m_txtSceneDesc.Text = "消えぬ炉のふもとから、タルスクの一歩が始まります。";
        screen.SetTitleTextPosition(UI_LoadScene.AnchorType.LeftTop, default);
        screen.m_txtToolTipBottom.Text = "道に迷ったら、ミニマップを押して全体マップを開きましょう。";
        screen.m_txtToolTipBottom.Owner.Parent!.Active = true;
        screen.UpdateSceneLoadProgress(1);
        screen.UpdateSceneDataLoadProgress(0.37f);
        // The scene counts 1 and its data 0.37. Their mean is 0.685, and the label is expected to
        // say 68%.
        Assert.Equal("68%", screen.m_progressText.Text);

        for (var frame = 0; frame <= 3; frame++)
        {
            display.ReadInput(input);
            display.BeginFrame(default);
            // Three passes have moved the host on by 3 × 1/12 = 0.25 seconds when the fourth asks
            // for the picture.
            if (frame == 3)
                display.SaveScreenshot(Pictures.PathOf("ScreenLoading.png"));
            host.Step(1 / 12.0);
            display.EndFrame();
        }

        // In the same frame, or the next page would flash up before it fades in.
        screen.Owner.Active = false;
        Assert.True(UIManager.instance.GetLayer(UIFrame.Layer.Fader).Owner.Active);
    }
}
