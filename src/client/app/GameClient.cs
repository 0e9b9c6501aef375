using Engine;

/// <summary>
/// One running client: the engine with the game's content, from the first scene on. The player's window drives it with
/// <see cref="Run"/>; a test makes one on a display that nobody sees and steps it by hand.
/// </summary>
public sealed class GameClient : IDisposable
{
    /// <summary>The first scene of every start, and the one that every way back to the title leads to.</summary>
    public const string FirstScene = "Intro";

    private const string FullScreenKey = "FullScreen", WindowKey = "Window";

    private readonly WindowLoop loop;

    /// <param name="live">Real time runs on by itself between the steps, as it does for a player.</param>
    public GameClient(IDisplay display, ClientSettings settings, bool live = false)
        : this(display, settings, static () => ShippedContent.Open(Assets.FindContentFolder()), FirstScene, live)
    {
    }

    /// <summary>A start without the title, for tests and tools: they bring the content that the title would download.</summary>
    public GameClient(IDisplay display, ClientSettings settings, Action openContent, string firstScene, bool live = false)
    {
        Display = display;
        ClientSettings.Current = settings;
        AppFolders.Persistent = settings.ProfileFolder;
        AppFolders.Temporary = Path.Combine(settings.ProfileFolder, "temporary");

        ComponentClass.Register(typeof(GameClient).Assembly);
        GameLayers.Name();
        openContent();

        Host = EngineHost.Start(display, live);
        loop = new WindowLoop(display, Host) { MayClose = static () => !UIManager.instance.Exists() || UIManager.instance.MayClose() };
        CrashReporter.Start();
        Scenes.Load(firstScene);
    }

    /// <summary>Where the running client is seen.</summary>
    public static IDisplay Display { get; private set; } = new NoDisplay();

    public Host Host { get; }

    /// <summary>One frame that covers <paramref name="seconds"/>.</summary>
    public void Step(double seconds) => loop.Step(seconds);

    /// <summary>Until the player leaves. The window is where he left it the last time, or fills the screen if it did.</summary>
    public void Run()
    {
        if (!Display.FullScreen)
            Display.Placement = Preferences.Get(WindowKey, Display.Placement);
        Display.FullScreen |= Preferences.Get(FullScreenKey, 0) == 1;
        loop.Run();
        Preferences.Set(FullScreenKey, Display.FullScreen ? 1 : 0);
        if (Display.Placement is { Length: > 0 } placement)
            Preferences.Set(WindowKey, placement);
    }

    public void Dispose() => Host.Dispose();
}
