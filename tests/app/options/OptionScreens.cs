/*
 * Starts an engine host over a temporary folder, loads tables, templates and services, and lets
 * the caller drive the game frame by frame. The constructor sets static state such as the folder
 * and the language before the host starts, so a second instance in the same process would
 * overwrite it. OpenOptions, StepSeconds and Press all advance the game through Step. Dispose ends
 * the host before it deletes the folder.
 */
using Brask.DataTypes;
using Engine;
using Tests.App;

namespace Tests;

/// <summary>The game's services and screens with the texts of a language, in no scene. Run it in a fresh process.</summary>
public sealed class OptionScreens : IDisposable
{
    public const double Frame = 0.1;

    private readonly string folder = Directory.CreateTempSubdirectory("options").FullName;
    /// <summary>
    /// Null for any other kind of display; Press and PressBack then throw, because they put keys
    /// into its input.
    /// </summary>
    private readonly NoDisplay? hidden;
    private readonly Host host;
    private readonly WindowLoop loop;

    /// <summary>Nobody sees them.</summary>
    public OptionScreens() : this(new NoDisplay(), Languages.Japanese) { }

    public OptionScreens(IDisplay display, Languages language)
    {
        hidden = display as NoDisplay;
        AppFolders.Persistent = folder;
        GameApp.ActiveLanguage = language;
        GameLayers.Name();
        ComponentClass.Register(typeof(UIManager).Assembly);
        BuiltContent.Open(folder, language);
        host = EngineHost.Start(display);
        loop = new WindowLoop(display, host);

        TextDataTable.instance.LoadPool();
        PkMessageDataTable.instance.LoadPool();
        Templates.Find(nameof(UIManager))!.Copy();
        new SceneObject("Services") { SurvivesSceneLoads = true }.Add<GameServices>();
        SceneManager.instance.Assume(new SceneData { Type = SceneData.SceneType.Field });
        Configuration.Init();
        Step();
    }

    /// <summary>All that the device keeps, as one text.</summary>
    public string StoredOptions => File.ReadAllText(Path.Combine(folder, "preferences.json"));

    public UI_Configuration OpenOptions()
    {
        UI_Configuration.Show();
        // Sleeps a millisecond between frames to leave time for work outside them, and gives up
        // after 10,000 tries, which is at least ten seconds.
        for (var left = 10_000; !UIManager.instance.Get<UI_Configuration>().Exists(); left--)
        {
            Assert.True(left > 0, "the options do not open");
            Thread.Sleep(1);
            Step();
        }
        Step();
        return UIManager.instance.Get<UI_Configuration>()!;
    }

    public void Step() => loop.Step(Frame);

    public void StepSeconds(double seconds)
    {
        for (var left = seconds; left > 0; left -= Frame)
            Step();
    }

    public void Press(Key key)
    {
        hidden!.NextInput.KeysPressed[key] = true;
        Step();
    }

    public void PressBack() => Press(Key.Escape);

    public void Dispose()
    {
        host.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
