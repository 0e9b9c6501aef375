using Engine;

namespace Tests;

/// <summary>Opens what lies below content/, as the game will.</summary>
public class ContentTemplateTests : ContentTest
{
    private static readonly string Picture = Pictures.PathOf("Gallery.png");

    [Fact]
    public void Every_template_is_sound_and_so_are_the_plain_ones()
    {
        var client = typeof(CrashReporter).Assembly;
        ComponentClass.Register(client);
        GameLayers.Name();
        Assets.Open(Assets.FindContentFolder());
        var files = Assets.Content.Files.Where(file => Templates.IsTemplate(file) && IsNoTable(file.Path));
        var plain = client.GetTypes().Where(type => PlainTemplate.IsAllowed(type) && Assets.Content.FindTemplate(type.Name) is null);
        var problems = Templates.CheckContent(IsNoTable)
            .Concat(plain.Select(PlainTemplate.FileFor).SelectMany(Templates.Check).Where(problem => !problem.IsMissing));
        var report = string.Join('\n', problems.Distinct());
        Assert.True(report.Length == 0, report);
        Assert.Equal("", string.Join('\n', Logged));

        // A template is found by its file's name alone.
        var namesakes = files.GroupBy(file => file.Name, StringComparer.OrdinalIgnoreCase).Where(group => group.Count() > 1);
        Assert.Empty(namesakes.Select(group => string.Join(", ", group)));
    }

    private static bool IsNoTable(string path) => !path.StartsWith("table/", StringComparison.Ordinal);

    [Fact]
    public void Gallery_shows_every_widget()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        FreshProcess.Run(DrawGallery);
    }

    private static void DrawGallery()
    {
        ComponentClass.Register(typeof(SceneObject).Assembly);
        Assets.Open(Assets.FindContentFolder());
        using var display = new WindowDisplay(frameCap: 0);
        var input = new RawInput();
        using var host = new Host(live: false, new CanvasSystem(display, input));
        var screen = new SceneObject("Screen");
        screen.Add<Canvas>();
        Templates.Find("Gallery")!.Copy(screen);
        for (var frame = 0; frame < 20; frame++)
        {
            display.ReadInput(input);
            display.BeginFrame(new Color(0.2f, 0.25f, 0.3f));
            if (frame == 19)
                display.SaveScreenshot(Picture);
            host.Step(1 / 60.0);
            display.EndFrame();
        }

        Assert.True(System.IO.File.Exists(Picture));
    }
}
