/*
 * Runs a patch of the bundles as two routines on the download window: one has the collector
 * attempt it until it succeeds, is hopeless or has used up its retries, the other measures the
 * download rate. CoPatchAssetBundle starts both, draws the collector's progressInfo, which they
 * share, while the first one runs, and then hands the outcome to its caller. UIDownloader must be
 * set before that, since the window carries both routines. The routines for the manifest and the
 * patch list report failure through event args of the kind the retry loop reads, where Cancel and
 * NoRetry decide whether it goes on.
 */
using System.Collections;
using System.Net;
using Brask.DataTypes;
using Engine;

/// <summary>
/// Fetches the lists that a patch of the bundles begins with, tries until the bundles are there, and shows how far it is.
/// </summary>
public sealed class AssetBundleDownloader
{
    /// <summary>How finely the textures are that a set of bundles holds.</summary>
    public enum AssetDefinitionModes
    {
        /// <summary>
        /// The member's name is also the folder's name, so SD is looked for under "SD/"; HD alone
        /// adds no folder.
        /// </summary>
        SD = 0,
        HD = 1,
        ETC2 = 2,
    }

    /// <summary>How a patch of the bundles went.</summary>
    public sealed class PatchEventArgs
    {
        public bool Cancel { get; set; }
        public PatchCancelReasons CancelReason { get; set; }
        public string Message { get; set; } = "";
    }

    /// <summary>What a routine found.</summary>
    public sealed class OutResult<T> where T : EngineObject
    {
        public T? value;
    }

    /// <summary>
    /// Counts what follows the first attempt, so 50 allows 51 attempts. The larger number stands
    /// for nearly ten million waits of 3 seconds, close to a year: in practice no limit.
    /// </summary>
    private const int Retries = 50, RetriesAfterTutorial = 9_999_999;
    private const float SecondsBetweenRetries = 3, SecondsBetweenDisplays = 0.1f;

    /// <summary>
    /// Stays open after its manifest is handed out, until the next successful download closes it
    /// together with its objects. A manifest from an earlier call must not be used beyond that.
    /// </summary>
    private Bundle? m_assetBundleOfManifest;

    /// <summary>Carries the routines of a patch, which end with it.</summary>
    public UI_DownloadProcess? UIDownloader { get; set; }

    public AssetDefinitionModes AssetDefinitionMode { get; set; } = AssetDefinitionModes.HD;

    private static AssetBundleCollector Bundles => AssetBundleCollector.instance;

    /// <summary>The folder of a definition below that of the normal one.</summary>
    public static string GetAssetDefinitionRelativePath(AssetDefinitionModes mode) => mode == AssetDefinitionModes.HD ? "" : mode + "/";

    public IEnumerator CO_DownloadManifest(OutResult<BundleManifest> result, string rootURL, AssetBundleDownloadEventArgs e)
    {
        result.value = null;
        var file = Utility.GetPlatformName();
        using var call = WebCall.Get(rootURL + file + UtilCode.GetRandomUrlParameter(true)).Send();
        yield return call;
        if (call.Failed)
        {
            Fail(e, file, call.Error);
            yield break;
        }

        m_assetBundleOfManifest?.Close(withObjects: true);
        m_assetBundleOfManifest = Bundle.Open(call.Bytes);
        // A manifest without names stays in the result although e is failed, so a caller must go
        // by e.Cancel and not only look for null.
        result.value = m_assetBundleOfManifest?.Load<BundleManifest>(BundleManifest.AssetName);

        // Without names every installed bundle would pass for one that is no longer published.
        if (!result.value.Exists() || result.value.Names.Count == 0)
            Fail(e, file, "null manifest");
    }

    /// <param name="e">None for a list that may be missing.</param>
    public IEnumerator CO_LoadAssetBundlePatchInfo(string downloadURL, AssetBundlePatchInfo patchInfo, AssetBundleDownloadEventArgs? e)
    {
        var file = Path.GetFileName(downloadURL);
        using var call = WebCall.Get(downloadURL + UtilCode.GetRandomUrlParameter(true)).Send();
        yield return call;
        // Any status but 200 is a failure, and patchInfo then keeps what it held before the call.
        if (call.IsNetworkError || call.Status != (int)HttpStatusCode.OK)
        {
            Fail(e, file, call.IsNetworkError ? call.Error : $"HttpStatusCode returns {(HttpStatusCode)call.Status} at {downloadURL}");
            yield break;
        }

        try
        {
            patchInfo.Load(call.Bytes);
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException or ArgumentException or FormatException)
        {
            // Load leaves the entries that it read before the damage, and part of a list would
            // pass for the whole.
            patchInfo.Clear();
            Fail(e, file, $"{downloadURL}: {exception.Message}", noRetry: true);
        }
    }

    /// <summary>Patches the bundles behind the window, and says in <paramref name="e"/> how it went.</summary>
    public IEnumerator CoPatchAssetBundle(PatchEventArgs e, AssetBundleCollector.DownloadQueryTypes query, bool isDownloadAfterTutorial)
    {
        var window = UIDownloader!;
        var attempt = new AssetBundleDownloadEventArgs();
        // The patch reports here and not into e, which is written only on failure. After a success
        // e is as it came, so the caller should pass a fresh one.
        var patching = window.StartRoutine(CoPatchAssetBundleInner(attempt, window, query, isDownloadAfterTutorial));
        var measuring = window.StartRoutine(CoCalculateBytePerSecond());
        while (patching.IsRunning)
        {
            yield return Wait.Seconds(SecondsBetweenDisplays);
            DownloadProgressUI(window);
        }
        // This routine has no end of its own and would go on writing the rate.
        measuring.Stop();

        // It has taken the patch along.
        if (!window.Exists())
            attempt.Fail(PatchCancelReasons.NetworkError);
        if (attempt.Cancel)
        {
            (e.Cancel, e.CancelReason) = (true, attempt.CancelReason);
            e.Message = attempt.CancelReasonMessage != "" ? attempt.CancelReasonMessage : BuiltInTextEnum.PATCH_FAILED_DOWNLOAD_TRYAGAIN.Text();
        }
        yield return null;
    }

    private IEnumerator CoPatchAssetBundleInner(
        AssetBundleDownloadEventArgs e, UI_DownloadProcess window, AssetBundleCollector.DownloadQueryTypes query, bool isDownloadAfterTutorial)
    {
        var rootURL = GameApp.VersionInfo.AssetDownloadUrl + GetAssetDefinitionRelativePath(AssetDefinitionMode);
        var retries = isDownloadAfterTutorial ? RetriesAfterTutorial : Retries;
        for (var retry = 0; ;)
        {
            yield return Bundles.CO_DownloadAndLoadAssetBundle(e, rootURL, isDownloadAfterTutorial, query, window, isRetry: retry > 0);
            // Leaving here keeps Cancel as it is, which is how CoPatchAssetBundle learns the
            // outcome. The count rises only after a failure that may be tried again: the first
            // makes it 1, the number shown to the player, and the 51st attempt finds it at 50 and
            // is the last.
            if (!e.Cancel || e.NoRetry || retry++ == retries)
                yield break;

            // Stands there until an attempt gets somewhere.
            Bundles.progressInfo.m_progressDisplayType = AssetBundleCollector.ProgressDisplayTypes.None;
            window.SetProcessText(string.Format(BuiltInTextEnum.PATCH_FAILED_DOWNLOAD_ASSETBUNDLE_RETRY_FORMAT.Text(), retry));

            yield return Wait.Seconds(SecondsBetweenRetries);
            // Reason and message of the last failure stay, but CoPatchAssetBundle reads them only
            // when Cancel is true.
            e.Cancel = false;
        }
    }

    private static IEnumerator CoCalculateBytePerSecond()
    {
        for (var before = 0L; ;)
        {
            yield return Wait.Seconds(1);
            // Read once a second, so the difference is the rate: 7,000,000 and then 9,000,000
            // bytes give 2,000,000. If a new attempt has only reached 400,000, the difference
            // would be negative, and 400,000 is taken instead.
            var now = Bundles.progressInfo.m_downloadedBytes;

            // A new attempt counts from nothing.
            Bundles.progressInfo.m_downloadedBytesPerSecond = now >= before ? now - before : now;
            before = now;
        }
    }

    private static void DownloadProgressUI(UI_DownloadProcess window)
    {
        var progress = Bundles.progressInfo;
        // A total of 0 would make the ratio 0 / 0, which is NaN. With 3 of 8 bundles the ratio is
        // 0.375 and the percentage, cut off and not rounded, 37.
        var total = Math.Max(1, progress.m_totalBundle);
        var ratio = (float)progress.m_currBundle / total;
        var percent = (int)(ratio * 100);
        // From none to four dots, one more each time the clock moves on by a half: at 1.6 there
        // are three, at 2.5 it begins again with none.
        var dots = new string('.', (int)(Clock.RealTime * 2) % 5);
        // None has no case, so bar and text stay untouched and the notice of a retry is not
        // overwritten at the next display.
        switch (progress.m_progressDisplayType)
        {
            case AssetBundleCollector.ProgressDisplayTypes.AssetBundleHashGenerate:
                Show(ratio, string.Format(BuiltInTextEnum.PATCH_READY_FORMAT.Text(), progress.m_currBundle, total, percent));
                break;
            case AssetBundleCollector.ProgressDisplayTypes.DownloadingProgress:
                var speed = Utility.HumanReadableByteCount(progress.m_downloadedBytesPerSecond);
                Show(ratio, string.Format(BuiltInTextEnum.PATCH_PROGRESS_FORMAT.Text(), progress.m_currBundle, total, percent, speed));
                break;
            case AssetBundleCollector.ProgressDisplayTypes.Patching:
                Show(ratio, BuiltInTextEnum.PATCH_PATCHING.Text() + dots);
                break;
            case AssetBundleCollector.ProgressDisplayTypes.Loading:
                Show(1, BuiltInTextEnum.PATCH_LOADING.Text() + dots);
                break;
        }

        void Show(float bar, string text)
        {
            window.SetProcessRatio(bar);
            window.SetProcessText(text);
        }
    }

    /// <summary>
    /// The details go to the log, while the player gets the general text with the file's name on a
    /// second line. Without e the failure leaves no trace at all.
    /// </summary>
    private static void Fail(AssetBundleDownloadEventArgs? e, string file, string what, bool noRetry = false)
    {
        if (e is null)
            return;

        CrashReporter.instance.Log("CollectAssetBundle : " + what);
        e.Fail(PatchCancelReasons.NetworkError, $"{BuiltInTextEnum.PATCH_FAILED_DOWNLOAD_TRYAGAIN.Text()}\n{file}", noRetry);
    }
}
