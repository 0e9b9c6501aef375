using System.Collections;
using Brask.DataTypes;
using Engine;

/// <summary>
/// Fetches the films of the prologue while bundles are downloaded, and then shows the first of them, once on each device
/// unless the player's options ask for it. The realms' films are shown where characters are made.
/// </summary>
public sealed class VideoDownloadPlayer : Component
{
    public enum VideoTypes
    {
        Full = 1,
        Hollin = 2,
        Tarsk = 3,
    }

    private const string VIDEO_DOWNLOAD_PATH = "Japan/Patch/prologue_movie_0{0}.mp4", VIDEO_LOCAL_PATH = "video0{0}.mp4";

    /// <summary>Seconds at which the first film's last part begins.</summary>
    private const float LastPart = 50.13f;

    private bool m_PrologueMoviePlay;
    private bool m_ForceProloguePlay;

    /// <summary>Keeps the player from pressing anything until the film begins.</summary>
    public SceneObject m_UILock;
    public PrologueFilm m_Film;

    /// <summary>The music of the title.</summary>
    public SoundSource m_BgmAudioSource;

    /// <summary>Where the films are published; nothing is fetched without one.</summary>
    public static string ServerAddress { get; set; } = "";

    /// <summary>The films are being fetched, or the first one is shown: the game waits for its end.</summary>
    public bool IsBusy { get; private set; }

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

    /// <summary>Where a film lies when it has been fetched.</summary>
    public static string PathOf(VideoTypes film) =>
        Path.Combine(UtilCode.ApplicationSupportPath, SystemDefine.DOWNLOADABLE_ASSET_DATA_PATH, string.Format(VIDEO_LOCAL_PATH, (int)film));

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

    private void DownLoadVideoPlayer()
    {
        if (!IsBusy)
            StartRoutine(CoDownLoadVideoPlayer());
    }

    private IEnumerator CoDownLoadVideoPlayer()
    {
        while (GameAppPrePlay.IsPrePlay)
            yield return Wait.Seconds(1);

        // Each attempt to download has said so, and all of them wait for the end of the prologue.
        if (IsBusy || !IsAnyDownloadAssetBundleNow || PrologueMoviePlay && !m_ForceProloguePlay)
            yield break;

        // Over the screen of the downloads, and below messages that come later.
        Owner.MoveLast();
        IsBusy = m_UILock.Active = true;
        var failure = new Answer();
        yield return CoVideoDownload(failure);
        if (failure.Message != "")
        {
            m_UILock.Active = false;
            yield return UI_IntroMessageBox.CoShowMessageBox(failure.Message, Owner);
        }
        else if (File.Exists(PathOf(VideoTypes.Full)))
        {
            yield return CoPrologueMoviePlay();
        }
        IsBusy = m_UILock.Active = false;
    }

    /// <summary>One film after the other. Those that came before a failure stay.</summary>
    private static IEnumerator CoVideoDownload(Answer failure)
    {
        foreach (var film in Missing())
        {
            CrashReporter.instance.Log("DownloadVideo:" + AddressOf(film));

            // A film appears under its name only when it is whole.
            using var call = WebCall.ToFile(AddressOf(film), PathOf(film)).Send();
            yield return call;
            if (!call.Failed)
                continue;

            CrashReporter.instance.Log($"{call.Address}: {call.Error}");
            failure.Message = BuiltInTextDataTable.instance.GetText(BuiltInTextEnum.PATCH_FAILED_DOWNLOAD_VIDEO);
            yield break;
        }
    }

    private IEnumerator CoPrologueMoviePlay()
    {
        yield return m_Film.CoPlay(PathOf(VideoTypes.Full), LastPart, () => m_UILock.Active = m_BgmAudioSource.Owner.Active = false);
        m_BgmAudioSource.Owner.Active = true;
        PrologueMoviePlay = true;
    }

    private sealed class Answer
    {
        public string Message { get; set; } = "";
    }
}
