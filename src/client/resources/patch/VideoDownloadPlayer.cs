using System.Collections;
using Brask.DataTypes;
using Engine;

/// <summary>
/// Fetches the films of the prologue while bundles are downloaded, and then shows the first of them, once on each device
/// unless the player's options ask for it. The engine draws no films: a still stands in for as long as the film would run,
/// and all else goes as with one.
/// </summary>
[Optional]
public sealed class VideoDownloadPlayer : Component
{
    public enum VideoTypes
    {
        Full = 1,
        Hollin = 2,
        Tarsk = 3,
    }

    private const string VIDEO_DOWNLOAD_PATH = "Japan/Patch/prologue_movie_0{0}.mp4", VIDEO_LOCAL_PATH = "video0{0}.mp4";

    /// <summary>Seconds at which the film's last part begins, to which the first skip leads, and at which it ends.</summary>
    private const float LastPart = 50.13f, FilmLength = 64;

    private bool m_PrologueMoviePlay;
    private bool m_ForceProloguePlay;
    private float time;

    /// <summary>Keeps the player from pressing anything until the film begins.</summary>
    public SceneObject m_UILock;
    public SceneObject m_VideoRenderTexture;
    public SceneObject m_VideoSkipButton;
    public SceneObject m_BgmAudioSource;

    /// <summary>Where the films are published; nothing is fetched without one.</summary>
    public static string ServerAddress { get; set; } = "";

    /// <summary>The film counts as seen.</summary>
    public bool PrologueMoviePlay
    {
        get => m_PrologueMoviePlay;
        set
        {
            m_PrologueMoviePlay = value;
            Preferences.Set(SystemDefine.Config.PrologueMoviePlay, value ? 1 : 0);
        }
    }

    public static bool IsAnyDownloadAssetBundleNow =>
        AssetBundleCollector.instance.progressInfo is var progress && progress.m_currBundle != progress.m_totalBundle;

    /// <summary>Everything is installed: the film has had its chance.</summary>
    public static void SetMarkIntroMoviePlay()
    {
        if (Loaded.First<VideoDownloadPlayer>() is var player && player.Exists())
            player.PrologueMoviePlay = true;
        else
            Preferences.Set(SystemDefine.Config.PrologueMoviePlay, 1);
    }

    /// <summary>Adds up the films that are still to be fetched.</summary>
    public static IEnumerator CoGetDownloadSize(Action<long> add)
    {
        foreach (var film in Missing())
        {
            using var call = WebCall.Head(AddressOf(film)).Send();
            yield return call;
            if (call.Failed)
                yield break;
            add(Math.Max(0, call.Length));
        }
    }

    public void OnCickSkipButton() => time = time < LastPart ? LastPart : FilmLength;

    protected override void WhenCreated()
    {
        m_UILock.Active = false;
        PrologueMoviePlay = Preferences.Get(SystemDefine.Config.PrologueMoviePlay, 0) == 1;
        m_ForceProloguePlay = Preferences.Get(SystemDefine.Config.ProloguePlaying, 0) == 1;
    }

    protected override void WhenEnabled()
    {
        AssetBundleCollector.instance.OnDownloadingStart += DownLoadVideoPlayer;
        if (IsAnyDownloadAssetBundleNow)
            DownLoadVideoPlayer();
    }

    protected override void WhenDisabled() => AssetBundleCollector.instance.OnDownloadingStart -= DownLoadVideoPlayer;

    private static IEnumerable<VideoTypes> Missing() =>
        Enum.GetValues<VideoTypes>().Where(static film => ServerAddress != "" && !File.Exists(PathOf(film)));

    private static string AddressOf(VideoTypes film) => ServerAddress + string.Format(VIDEO_DOWNLOAD_PATH, (int)film);

    private static string PathOf(VideoTypes film) =>
        Path.Combine(UtilCode.ApplicationSupportPath, SystemDefine.DOWNLOADABLE_ASSET_DATA_PATH, string.Format(VIDEO_LOCAL_PATH, (int)film));

    private void DownLoadVideoPlayer() => StartRoutine(CoDownLoadVideoPlayer());

    private IEnumerator CoDownLoadVideoPlayer()
    {
        while (GameAppPrePlay.IsPrePlay)
            yield return Wait.Seconds(1);
        if (!IsAnyDownloadAssetBundleNow || PrologueMoviePlay && !m_ForceProloguePlay)
            yield break;

        m_UILock.Active = true;
        foreach (var film in Missing())
        {
            CrashReporter.instance.Log("DownloadVideo:" + AddressOf(film));

            // A film appears under its name only when it is whole.
            using var call = WebCall.ToFile(AddressOf(film), PathOf(film)).Send();
            yield return call;
            if (!call.Failed)
                continue;

            m_UILock.Active = false;
            CrashReporter.instance.Log($"{call.Address}: {call.Error}");
            var message = BuiltInTextDataTable.instance.GetText(BuiltInTextEnum.PATCH_FAILED_DOWNLOAD_VIDEO);
            yield return UI_IntroMessageBox.CoShowMessageBox(message, Owner);
            yield break;
        }

        m_UILock.Active = false;
        if (File.Exists(PathOf(VideoTypes.Full)))
            yield return CoPrologueMoviePlay();
    }

    private IEnumerator CoPrologueMoviePlay()
    {
        Show(true);
        for (time = 0; time < FilmLength; time += Clock.Delta)
            yield return null;
        Show(false);
        PrologueMoviePlay = true;
    }

    private void Show(bool isPlaying)
    {
        m_BgmAudioSource.Active = !isPlaying;
        m_VideoRenderTexture.Active = isPlaying;
        m_VideoSkipButton.Active = isPlaying;
    }
}
