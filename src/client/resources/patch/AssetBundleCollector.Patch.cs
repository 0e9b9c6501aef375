using System.Collections;
using Brask.DataTypes;
using Engine;

// Brings the installed bundles up to date.
public partial class AssetBundleCollector
{
    /// <summary>How the player is asked before a download.</summary>
    public enum DownloadQueryTypes
    {
        None = 0,
        Download = 1,

        /// <summary>While the prologue is played: whether the rest may come while the game is.</summary>
        DownloadWithGamePlaying = 2,
    }

    private bool m_IsDownloadingWithGamePlaying;

    /// <summary>A run has found something to download.</summary>
    public event Action? OnDownloadingStart;

    public IEnumerator CoPatchAssetBundle(AssetBundleDownloader.PatchEventArgs e, DownloadQueryTypes query) =>
        Downloader.CoPatchAssetBundle(e, query, isDownloadAfterTutorial: false);

    /// <summary>Goes on with what the tutorial did not need.</summary>
    public IEnumerator CoPatchAssetBundlesAfterTutorial(AssetBundleDownloader.PatchEventArgs e)
    {
        Preferences.Set(SystemDefine.FULL_ASSETBUNDLE_DOWNLOADED, 1);
        var hasWaited = m_IsDownloadingWithGamePlaying;
        while (m_IsDownloadingWithGamePlaying)
            yield return Wait.Seconds(0.1f);

        // The download in play may have failed.
        if (!hasWaited || IsTutorialAssetBundle)
            yield return Downloader.CoPatchAssetBundle(e, DownloadQueryTypes.Download, isDownloadAfterTutorial: true);
    }

    /// <summary>Downloads what is missing while the player plays, and reports to a screen.</summary>
    public void StartPatchWithGamePlaying(UI_DownloadProcess screen)
    {
        SetInGameDownloaderUI(screen);
        screen.StartRoutine(CoPatchAssetBundlesWithGamePlaying(new()));
    }

    public IEnumerator CoPatchAssetBundlesWithGamePlaying(AssetBundleDownloader.PatchEventArgs e)
    {
        m_IsDownloadingWithGamePlaying = true;
        try
        {
            yield return Downloader.CoPatchAssetBundle(e, DownloadQueryTypes.None, isDownloadAfterTutorial: true);
        }
        finally
        {
            // Also when the window, on which this runs, is gone.
            m_IsDownloadingWithGamePlaying = false;
        }

        if (e.Cancel)
        {
            CrashReporter.instance.Log("CoPatchAssetBundlesWithGamePlaying cancel : " + e.Message);
            UI_BMessageBox.Show(TextDataTable.instance.GetText(TextEnum.UI_DownloadProcess_17003376), e.Message);
            yield break;
        }

        GameApp.VersionInfo.SaveAssetVersion();
        if (IsTutorialAssetBundle)
        {
            OfferWallHandler.instance.SendFunnelEvent(OfferWallDefine.FUNNEL_EVENT_DL_COMP);
            yield break;
        }

        TrelkAdsHandler.instance.TrackingEvent(TrelkAdsDefine.ADJUST_DL2_COMP);
        VideoDownloadPlayer.SetMarkIntroMoviePlay();
        var window = Downloader.UIDownloader;
        Downloader.UIDownloader = null;
        if (window.Exists())
            window.Close();
    }

    /// <summary>
    /// One attempt to bring the bundles up to date and to open them. Whatever goes wrong ends in <paramref name="e"/>, also what
    /// nobody foresaw.
    /// </summary>
    public IEnumerator CO_DownloadAndLoadAssetBundle(
        AssetBundleDownloadEventArgs e,
        string rootURL,
        bool isDownloadAfterTutorial,
        DownloadQueryTypes query,
        UI_DownloadProcess window,
        bool isRetry)
    {
        IsUnloadScene = true;
        var wasLoaded = IsSuccessLoaded;
        if (!isDownloadAfterTutorial)
            IsSuccessLoaded = false;

        // A routine of its own: should it throw, this one goes on.
        var run = new PatchRun(this, e, rootURL, isDownloadAfterTutorial, wasLoaded, query, window, isRetry);
        yield return window.StartRoutine(run.Steps());
        if (!run.HasEnded && !e.Cancel)
            e.Fail(PatchCancelReasons.NetworkError);
        if (e.Cancel)
            yield break;

        m_isTutorialAssetBundle = run.IsTutorialSet;
        if (!run.IsTutorialSet)
            Preferences.Set(SystemDefine.FULL_ASSETBUNDLE_DOWNLOADED, 1);
        IsSuccessLoaded = true;
    }
}
