/*
 * Tests the window that shows a download, once without a display and once drawn. Make loads the
 * window's asset and puts a copy of it below a new canvas, so both tests begin with a fresh
 * window. The first goes through the view modes and answers a message box. The second needs a
 * display; it runs Draw in a process of its own, which saves three pictures.
 */
using Engine;

namespace Tests;

public sealed class DownloadWindowTests : HostTest
{
    public DownloadWindowTests() : base(new CanvasSystem(new NoDisplay(), new RawInput()), new TweenSystem())
    {
        ComponentClass.Register(typeof(SceneObject).Assembly);
        ComponentClass.Register(typeof(UI_DownloadProcess).Assembly);
        ShippedContent.Open(Assets.FindContentFolder());
    }

    private static UI_DownloadProcess Make(out SceneObject canvas)
    {
        canvas = new SceneObject("Canvas");
        canvas.Add<Canvas>();
        // The copy is what the tests change; the loaded asset serves as its pattern.
        return Assets.Load<UI_DownloadProcess>(nameof(UI_DownloadProcess))!.Owner.Copy(canvas).Get<UI_DownloadProcess>()!;
    }

    [Fact]
    public void It_shows_the_download_in_its_mode_and_asks_the_player()
    {
        var window = Make(out var canvas);
        window.m_CanvasTransform = canvas;
        foreach (var mode in Enum.GetValues<UI_DownloadProcess.ViewModes>())
        {
            window.ChangeMode(mode);
            window.SetProcessRatio(0.5f);
            window.SetProcessText(mode.ToString());
        }
        // Each set of controls kept the text given in its own mode, so SetProcessText writes to
        // those of the current mode. The last mode of the loop shows neither.
        Assert.Equal(("Full", "Simple"), (window.m_FullModeControls.TextProgress.Text, window.m_SimpleModeControls.TextProgress.Text));
        Assert.False(window.m_FullModeControls.Parent.Active || window.m_SimpleModeControls.Parent.Active);
        Assert.False(window.OnDownBackButton());

        var answer = new UI_IntroMessageBox.ClosingEventArgs();
        // The routine needs a frame to put up the box and runs until the box is closed, leaving
        // the result in answer.
        var asking = window.StartRoutine(window.CoShowMessageBox(answer, "?", UI_IntroMessageBox.MessageBoxButtons.OKCancel));
        Step();
        var box = canvas.GetBelow<UI_IntroMessageBox>()!;
        box.PerformClickCancel();
        // This click comes too late: the first one decides, and the result stays Cancel.
        box.PerformClickOk();
        Step(10);
        Assert.Equal((false, UI_IntroMessageBox.DialogResults.Cancel), (asking.IsRunning, answer.Result));
    }

    /// <summary>To be looked at: build/pictures/Download*.png.</summary>
    [Fact]
    public void It_appears_in_a_real_window()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        FreshProcess.Run(Draw);
    }

    private static void Draw()
    {
        using var display = new WindowDisplay(frameCap: 0);
        var input = new RawInput();
        using var host = new Host(live: false, new CanvasSystem(display, input), new TweenSystem());
        ComponentClass.Register(typeof(SceneObject).Assembly);
        ComponentClass.Register(typeof(UI_DownloadProcess).Assembly);
        ShippedContent.Open(Assets.FindContentFolder());
        var window = Make(out _);
        window.SetProcessRatio(0.62f);
        // 31 of 50 is 62 percent, which agrees with the ratio 0.62 above.
        window.SetProcessText(string.Format(BuiltInTextDataTable.instance.GetText(BuiltInTextEnum.PATCH_PROGRESS_FORMAT), 31, 50, 62, "4.20 MB"));
        Keep("Full");
        window.btnNext_Click();
        Keep("Next");
        window.ChangeMode(UI_DownloadProcess.ViewModes.Simple);
        window.SetProcessText("4.20 MB");
        Keep("Simple");

        void Keep(string name)
        {
            // Frames 0 to 23 give animations 24 / 12 = 2 seconds before the picture is taken in
            // frame 24.
            for (var frame = 0; frame <= 24; frame++)
            {
                display.ReadInput(input);
                display.BeginFrame(new Color(0.34f, 0.45f, 0.4f));
                if (frame == 24)
                    display.SaveScreenshot(Pictures.PathOf($"Download{name}.png"));
                host.Step(1 / 12.0);
                display.EndFrame();
            }
        }
    }
}
