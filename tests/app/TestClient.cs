using System.Diagnostics;
using Engine;

namespace Tests.App;

/// <summary>A client that a test plays. Run it in a fresh process: the game keeps its state in statics.</summary>
public sealed class TestClient : IDisposable
{
    /// <summary>How much faster than real time a test waits; the game's own time-outs must leave a server time to answer.</summary>
    private const double WaitingSpeed = 6;

    private readonly string? ownFolder;
    private readonly GameClient client;

    /// <param name="folder">Where the client keeps everything, to be found again by the next one; none for a folder of its own.</param>
    public TestClient(string environment, IDisplay? display = null, string? folder = null)
    {
        folder ??= ownFolder = Directory.CreateTempSubdirectory("client").FullName;
        client = new GameClient(display ?? new NoDisplay(), new ClientSettings { Environment = environment, Folder = folder });
    }

    /// <summary>Seconds that a frame covers; longer ones come sooner to the end.</summary>
    public double Frame { get; set; } = 1 / 30.0;

    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            client.Step(Frame);
    }

    public void StepSeconds(double seconds) => Step((int)Math.Ceiling(seconds / Frame));

    /// <summary>The first start downloads everything, if the player agrees.</summary>
    public void AgreeToDownload()
    {
        Await<UI_DownloadProcess>();
        Await<UI_IntroMessageBox>().PerformClickOk();
    }

    /// <summary>Steps at real speed, for what comes over the network, until a component is on the screen.</summary>
    public T Await<T>(Func<T, bool>? isReady = null) where T : Component
    {
        Await(() => Loaded.First<T>() is var found && found.Exists() && found.IsLive && (isReady is null || isReady(found)), typeof(T).Name);
        return Loaded.First<T>()!;
    }

    public void Await(Func<bool> condition, string what) => Await(condition, () => what);

    public void Await(Func<bool> condition, Func<string> what)
    {
        var began = Stopwatch.GetTimestamp();
        for (var last = began; !condition();)
        {
            Assert.True(Stopwatch.GetElapsedTime(began).TotalSeconds < 30, $"still waiting for: {what()}");
            Thread.Sleep(1);
            var passed = Stopwatch.GetElapsedTime(last).TotalSeconds;
            last = Stopwatch.GetTimestamp();
            client.Step(Math.Min(Frame, WebCall.Outstanding > 0 ? passed : passed * WaitingSpeed));
        }
    }

    public void Dispose()
    {
        client.Dispose();
        if (ownFolder is not null)
            Directory.Delete(ownFolder, recursive: true);
    }
}
