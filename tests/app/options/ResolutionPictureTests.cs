using Brask.DataTypes;
using Engine;

namespace Tests;

/// <summary>Keeps a picture of the world at each resolution: build/pictures/Resolution*.png.</summary>
public class ResolutionPictureTests
{
    [Fact]
    public void The_world_is_drawn_at_every_resolution()
    {
        var hasScreen = !OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 };
        Assert.SkipUnless(hasScreen, "needs a display; ./test brings one");
        FreshProcess.Run(Draw);
    }

    private static void Draw()
    {
        using var window = new WindowDisplay(frameCap: 0);
        using var screens = new OptionScreens(window, Languages.Korean);
        for (var load = Scenes.Load("Field_Tarsk_01"); !load.IsDone; screens.Step())
            Thread.Sleep(1);
        UIManager.instance.Owner.Active = false;
        Templates.Find(nameof(GameApp))!.Copy();
        foreach (var level in (Configuration.BasicOption[])[Configuration.BasicOption.HIGH, Configuration.BasicOption.LOW])
        {
            Configuration.ScreenResolution = level;
            screens.Step();
            window.SaveScreenshot(Pictures.PathOf($"Resolution{level}.png"));
            screens.Step();
        }

        // The world keeps its shape in a window of another one.
        GameClient.Display.Resize(900, 900);
        screens.StepSeconds(0.5);
        var drawn = Camera.Main!.Target!;
        Assert.Equal(1, (float)drawn.Width / drawn.Height, 0.01f);
    }
}
