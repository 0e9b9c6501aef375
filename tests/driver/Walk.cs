using System.Diagnostics;
using System.Runtime.CompilerServices;
using BNLib;
using Engine;
using Server;

namespace Tests;

/// <summary>
/// Plays the real client in a test: steps its frames, moves its mouse and keeps pictures. Any error in the log fails the
/// test. The game keeps its state in statics, so a walk needs a process of its own: see <see cref="Run(Action)"/>.
/// </summary>
public sealed partial class Walk : IDisposable
{
    /// <summary>How much faster than real time a walk waits for a server that runs in real time.</summary>
    private const double WaitingSpeed = 6;

    /// <summary>In seconds of real time, for loads and answers from the web.</summary>
    private const double Patience = 90;

    /// <summary>How often this thread sleeps for a millisecond until it takes a message for lost. On a busy machine that lasts longer.</summary>
    private const int MessagePatience = 1000;

    private readonly GameClient client;
    private readonly LogWatch log = new();
    private readonly OpeningCheck openings = new();
    private readonly string? ownFolder;
    private readonly bool isAtTitle;
    private readonly bool seesCutscenes;
    private long lostMessages;
    private bool wasSceneLoaded;

    private Walk(string name, WalkSetup setup, string environment, bool skipsTitle)
    {
        // Each case of a theory has pictures of its own.
        var argument = FreshProcess.Argument;
        Name = (Path.IsPathRooted(argument) || name.EndsWith(argument, StringComparison.Ordinal) ? name : $"{name}-{argument}") + WalkSetup.NameSuffix;
        (seesCutscenes, isAtTitle) = (setup.SeesCutscenes, !skipsTitle);
        Folder = setup.Folder ?? (ownFolder = Directory.CreateTempSubdirectory("walk").FullName);
        Display = new ScriptedDisplay(setup.OpenScreen());
        var settings = new ClientSettings { Environment = environment, Folder = Folder, IsDeveloper = setup.IsDeveloper };
        client = skipsTitle
            ? new GameClient(Display, settings, () => OpenWithoutDownload(setup), GameApp.MAIN_SCENE_NAME)
            : new GameClient(Display, settings);
        Chance.Seed(1);
        TutorialManager.IsPlayTutorial = setup.SeesTutorials;
        if (!setup.SeesPrologue)
            Preferences.Set(SystemDefine.PLAY_PREPLAY, 1);
        if (!setup.SeesFilms)
            Preferences.Set(SystemDefine.Config.PrologueMoviePlay, 1);
    }

    /// <summary>Names its pictures.</summary>
    public string Name { get; }

    /// <summary>Where the client keeps everything.</summary>
    public string Folder { get; }
    public ScriptedDisplay Display { get; }

    /// <summary>Seconds that a frame covers; with longer frames a walk ends sooner.</summary>
    public double Frame { get; set; } = 1 / 30.0;

    /// <summary>Called after each frame, to see what is there only for a moment.</summary>
    public Action? Watch { get; set; }

    /// <summary>Runs <paramref name="body"/>, a static method, in a fresh process.</summary>
    public static void Run(Action body, [CallerFilePath] string source = "") => FreshProcess.Run(body, source);

    public static void Run(Action<string> body, string argument, [CallerFilePath] string source = "") =>
        FreshProcess.Run(body, argument, source: source);

    /// <summary>Lets errors pass that contain this text; the result tells how many there were.</summary>
    public Func<int> Expect(string errorText) => log.Expect(errorText);

    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            StepBy(Frame);
    }

    /// <summary>A frame of the client alone, for measurements.</summary>
    public void StepClient(double seconds) => client.Step(seconds);

    public void StepSeconds(double seconds) => Step((int)Math.Ceiling(seconds / Frame));

    /// <summary>Steps until a component is on the screen.</summary>
    public T Await<T>(Func<T, bool>? isReady = null, double seconds = 180) where T : Component
    {
        Await(() => Loaded.First<T>() is var found && found.Exists() && found.IsLive && (isReady is null || isReady(found)), typeof(T).Name, seconds);
        return Loaded.First<T>()!;
    }

    /// <summary>Steps until something is so: at real speed while a web request is outstanding, else as fast as it can.</summary>
    /// <param name="seconds">Of the game's time; those spent waiting for loads do not count.</param>
    public void Await(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "", double seconds = 180) =>
        Await(condition, () => what, seconds);

    public void Await(Func<bool> condition, Func<string> what, double seconds = 180)
    {
        var waited = 0.0;
        for (var last = Stopwatch.GetTimestamp(); !condition();)
        {
            if (seconds < 0 || waited > Patience)
                Fail($"Still waiting for: {what()}");

            var isLoading = WebCall.Outstanding > 0 || (runsInRealTime && (Work.Outstanding > 0 || PacketLock<CS_CharacterSelect>.IsLock));
            if (isLoading || runsInRealTime)
                Thread.Sleep(1);
            var passed = Stopwatch.GetElapsedTime(last).TotalSeconds;
            last = Stopwatch.GetTimestamp();
            // How long an answer takes depends on the machine, so a walk in the server's time stands still meanwhile.
            var step = isLoading ? Math.Min(Frame, isAtTitle ? passed : 0) : runsInRealTime ? Math.Min(Frame, passed * WaitingSpeed) : Frame;
            (seconds, waited) = isLoading ? (seconds, waited + passed) : (seconds - step, waited);
            StepBy(step);
        }
    }

    /// <summary>The first start downloads everything, if the player agrees.</summary>
    public void AgreeToDownload()
    {
        Await<UI_DownloadProcess>();
        Await<UI_IntroMessageBox>().PerformClickOk();
    }

    public void Dispose()
    {
        KeepContactSheet();
        client.Dispose();
        Display.Dispose();
        if (!isAtTitle)
            server?.Dispose();
        if (ownFolder is not null)
            Directory.Delete(ownFolder, recursive: true);

        // Not thrown from here: that would hide the failure that may have ended the walk.
        FreshProcess.LateFaults.AddRange([.. log.TakeUnexpected(), .. screenFaults]);
    }

    private void StepBy(double seconds)
    {
        // The test may have let the server send something since the last frame.
        if (!runsInRealTime)
            AwaitMessages();
        // It answers between two frames, never within one.
        using (server is null ? default : server.Hold())
            client.Step(seconds);
        if (openings.FindFault(seconds) is { } fault)
            Report(fault);
        if (!seesCutscenes)
            PassCutscenes();

        if (!runsInRealTime)
            Settle(seconds);
        else if (DisconnectHandler.instance is var line && line.Exists())
            line.OnLatencyUpdate(0); // The game's clock outruns the server's, so a short pause of the server would count as a lost line.
        Watch?.Invoke();
        if (log.TakeUnexpected() is [_, ..] errors)
            Fail(string.Join('\n', errors));
    }

    /// <summary>The walk goes on, and fails at its end.</summary>
    private void Report(string fault)
    {
        var picture = SavePicture("fault", isFault: true);
        screenFaults.Add($"{Name}: {fault}{(picture is null ? "" : $" ({picture})")}");
    }

    /// <summary>What a frame begins to load, or asks the server, the next one has: a walk takes the same course on a busy machine.</summary>
    private void Settle(double seconds)
    {
        SpinWait.SpinUntil(static () => Work.IsIdle, TimeSpan.FromSeconds(Patience));
        AwaitMessages();
        if (server is null)
            return;
        server.Advance(isLoggingIn ? TimeSpan.Zero : TimeSpan.FromSeconds(seconds));
        AwaitMessages();
    }

    /// <summary>Marks the cut-scenes that a newly loaded map starts by itself as played.</summary>
    private void PassCutscenes()
    {
        var isLoaded = SceneManager.instance is var scenes && scenes.Exists() && scenes.IsSceneDataLoaded;
        if (isLoaded && !wasSceneLoaded && MovieSceneDataTable.instance.IsLoaded())
            MovieSceneTriggerDataTable.instance.GetList().ForEach(static row => MovieSceneManager.instance.SetAsPlayedMovieScene(row.MovieSceneIndex));
        wasSceneLoaded = isLoaded;
    }

    /// <summary>A monster kills the hero, who is offered the ways back to life.</summary>
    /// <param name="unheard">Seconds until the client hears of it.</param>
    public UI_GameResult_Popup Fall(double unheard = 0)
    {
        NetworkManager.instance.Enabled = unheard == 0;
        Server.Run(static world =>
        {
            var hero = world.Players[0].Actor!;
            world.Get<Vitals>().Hurt(hero, hero.Host.Actors.OfType<Monster>().First(), hero.Health, isShown: false);
        });
        StepSeconds(unheard);
        NetworkManager.instance.Enabled = true;
        return Await<UI_GameResult_Popup>();
    }

    /// <summary>He stands up again at the nearest camp.</summary>
    /// <inheritdoc cref="Fall"/>
    public void FallAndStandUp(double unheard = 0)
    {
        Fall(unheard);
        StepSeconds(1);
        Press("ReviveNear");
        Await(() => !Player.IsDie(), "the revival");
    }

    /// <summary>What one side has sent in this frame, the other has in the next, however busy the machine is.</summary>
    public void AwaitMessages()
    {
        lostMessages = Math.Min(lostMessages, Session.EventsUnderWay);
        var wait = new SpinWait();
        while (Session.EventsUnderWay > lostMessages && wait.Count < MessagePatience)
            wait.SpinOnce();
        if (wait.Count >= MessagePatience)
            lostMessages = Session.EventsUnderWay;
    }

    private void Fail(string why)
    {
        var picture = SavePicture("failed", isFault: true);
        Assert.Fail($"{why}\n{(picture is null ? "" : $"The picture: {picture}\n")}On the screen:\n{Tree()}");
    }
}
