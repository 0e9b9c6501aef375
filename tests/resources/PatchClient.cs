/*
 * Sets up a stepped game host with a canvas and a download window, and drives the game's own patch
 * routines through it. Meet reads the published versions and must come before PatchBundles and
 * PatchTables, which take their download addresses from that version information. Each attempt
 * gets new event arguments, runs its routine to the end through Run, and returns the arguments for
 * the test to inspect. Folders, component classes and version information are static, so two
 * clients in one process would share them.
 */
using System.Xml.Linq;
using Brask.Downloader;
using Engine;

namespace Tests;

/// <summary>As much of a client as patches itself. It needs a process of its own.</summary>
public sealed class PatchClient : IDisposable
{
    private readonly Host host;
    private readonly string address;

    public PatchClient(string address, string folder)
    {
        this.address = address;
        AppFolders.Persistent = folder;
        ComponentClass.Register(typeof(SceneObject).Assembly);
        ComponentClass.Register(typeof(UI_DownloadProcess).Assembly);
        ShippedContent.Open(Assets.FindContentFolder());
        host = new Host(live: false, new CanvasSystem(new NoDisplay(), new RawInput()), new TweenSystem());
        Canvas = new SceneObject("Canvas");
        Canvas.Add<Canvas>();
        // The window is a copy below this canvas and Run starts its routines on it, so a scene
        // load must not take it away.
        Canvas.SurvivesSceneLoads = true;
        Window = Assets.Load<UI_DownloadProcess>(nameof(UI_DownloadProcess))!.Owner.Copy(Canvas).Get<UI_DownloadProcess>()!;
        Bundles.SetIntroDownloaderUI(Window, Canvas);
    }

    public static AssetBundleCollector Bundles => AssetBundleCollector.instance;
    public SceneObject Canvas { get; }
    public UI_DownloadProcess Window { get; }

    /// <summary>Reads which versions are published.</summary>
    public void Meet()
    {
        GameApp.VersionInfo.LoadVersionInfo(XDocument.Parse(WebCall.Get(address + "version.xml").SendAndWait().Text));
        GameApp.VersionInfo.SetBaseURL(address);
    }

    /// <summary>One attempt at the bundles.</summary>
    public AssetBundleDownloadEventArgs PatchBundles()
    {
        var e = new AssetBundleDownloadEventArgs();
        Run(Bundles.CO_DownloadAndLoadAssetBundle(e, GameApp.VersionInfo.AssetDownloadUrl, false, AssetBundleCollector.DownloadQueryTypes.None, Window, false));
        // The version is saved after a success; a cancelled attempt leaves the saved one as it
        // was.
        if (!e.Cancel)
            GameApp.VersionInfo.SaveAssetVersion();
        return e;
    }

    /// <summary>One attempt at the tables.</summary>
    public TablePatchInfoEventArgs PatchTables()
    {
        var e = new TablePatchInfoEventArgs();
        var tables = GameApp.VersionInfo.TableDownloadUrl + "Korean/";
        Run(Window.TableDownloader.CoInitPatchTableInfo(e, tables));
        if (!e.Cancel)
            Run(Window.TableDownloader.CoPatchTable(e, tables, ""));
        return e;
    }

    /// <summary>Steps until the routine has ended; a frame covers much more than the time that it takes.</summary>
    public void Run(System.Collections.IEnumerator steps, Action? eachFrame = null)
    {
        var routine = Canvas.Get<Canvas>()!.StartRoutine(steps);
        // At most 20,000 frames of 0.05, or 1,000 game seconds, before the test fails. The sleep
        // gives real sockets and threads time to work between frames.
        for (var left = 20_000; routine.IsRunning; left--)
        {
            Assert.True(left > 0, "the patch does not end");
            Thread.Sleep(1);
            host.Step(0.05);
            eachFrame?.Invoke();
        }
    }

    public void Dispose() => host.Dispose();
}
