using Engine;

namespace Tests;

/// <summary>Keeps a picture of the world at each resolution: build/pictures/Resolution*.png.</summary>
public class ResolutionPictureTests
{
    [Fact]
    public void The_world_is_drawn_at_every_resolution()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        FreshProcess.Run(Draw);
    }

    private static void Draw()
    {
        using var walk = Walk.InField(name: "Resolution");
        foreach (var level in (Configuration.BasicOption[])[Configuration.BasicOption.HIGH, Configuration.BasicOption.LOW])
        {
            Configuration.ScreenResolution = level;
            walk.Step();
            walk.Keep($"{level}");
        }

        // The world keeps its shape in a window of another one, and does not get coarser in a large one.
        GameClient.Display.Resize(2560, 1280);
        walk.StepSeconds(0.5);
        var drawn = Camera.Main!.Target!;
        Assert.Equal((1080, 540), (drawn.Width, drawn.Height));
    }
}
