/*
 * Checks the real content folder: its templates must be free of problems, and so must the
 * generated ones for classes that have no file. While the templates are checked, NoteOptions
 * collects which optional fields are filled anywhere, and the ones that stay empty must be listed
 * in EmptyOptions.txt. A second test draws the Gallery template in a process of its own and leaves
 * a screenshot.
 */
using System.Runtime.CompilerServices;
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
        var options = new Dictionary<string, bool>();
        // Part of this query runs only when the report is joined below, and the check fills
        // options through its callback, so options may be read only after that. For the generated
        // templates, fields that are merely missing are let pass.
        var problems = Templates.CheckContent(IsNoTable, root => NoteOptions(root, options))
            .Concat(plain.Select(PlainTemplate.FileFor).SelectMany(Templates.Check).Where(problem => !problem.IsMissing));
        var report = string.Join('\n', problems.Distinct());
        Assert.True(report.Length == 0, report);
        Assert.Equal("", string.Join('\n', Logged));

        // What a screen could show, and none does: fill it, or put it into the list with the reason.
        Assert.Empty(options.Where(static option => !option.Value).Select(static option => option.Key).Except(System.IO.File.ReadLines(PathOfList())).Order());

        // A template is found by its file's name alone.
        var namesakes = files.GroupBy(file => file.Name, StringComparer.OrdinalIgnoreCase).Where(group => group.Count() > 1);
        Assert.Empty(namesakes.Select(group => string.Join(", ", group)));
    }

    /// <summary>Notes for each optional field whether a template fills it.</summary>
    private static void NoteOptions(SceneObject root, Dictionary<string, bool> options)
    {
        foreach (var component in root.GetAllBelow<Component>(inactiveToo: true))
        {
            // Value types are left out because they are never null and so cannot show whether they
            // were filled.
            foreach (var member in StoredMember.Of(component.GetType()).Where(static member => member.IsOptional && !member.Type.IsValueType))
            {
                var name = $"{member.DeclaringType.Name}.{member.Name}";
                // One template that fills the field is enough: once true, the entry stays true,
                // while a first empty sighting enters it as false.
                options[name] = options.GetValueOrDefault(name) || member.Get(component) is not (null or "" or System.Array { Length: 0 });
            }
        }
    }

    /// <summary>
    /// The compiler puts in the path of this source file as long as the caller passes no argument,
    /// so the list is found beside the source and not beside the built tests.
    /// </summary>
    private static string PathOfList([CallerFilePath] string source = "") => Path.Combine(Path.GetDirectoryName(source)!, "EmptyOptions.txt");

    private static bool IsNoTable(string path) => !path.StartsWith("table/", StringComparison.Ordinal);

    [Fact]
    public void Gallery_shows_every_widget()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        // A new process shares no state with this one, so DrawGallery registers the classes and
        // opens the content itself.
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

        // Only the existence of the picture is checked, not what it shows.
        Assert.True(System.IO.File.Exists(Picture));
    }
}
