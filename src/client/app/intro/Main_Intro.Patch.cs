/*
 * Runs the download steps in a fixed order: version file, asset tables, bundles and then, through
 * a separate call of PatchTable from CoPatch, the game's tables. CoPatchVersionInfoAndAssetBundle
 * drives the first three and checks the event args of each step before it begins the next. The
 * steps share the window in m_DownloadProcess: PatchSceneSetup has to set it before PatchTable
 * runs, which takes its TableDownloader from there, and PatchSceneClear destroys it.
 * GameApp.assetBundleCollector is given the same window, so the two references have to change
 * together.
 */
using System.Collections;
using System.Xml;
using System.Xml.Linq;
using Brask.DataTypes;
using Brask.Downloader;
using Engine;

// Brings the versions, the bundles and the tables up to date, behind the download window.
public sealed partial class Main_Intro
{
    private const string VersionFile = "version.xml";
    private const int TableRetries = 10;
    private const float SecondsBetweenRetries = 3;

    private UI_DownloadProcess? m_DownloadProcess;

    /// <summary>Says itself what went wrong, but for a download beside the prologue: its caller reads it from <paramref name="ea"/>.</summary>
    public IEnumerator CoPatchVersionInfoAndAssetBundle(
        AssetBundleDownloader.PatchEventArgs ea, UI_DownloadProcess.ViewModes viewMode, AssetBundleCollector.DownloadQueryTypes query, SceneObject canvas, SceneObject? parent)
    {
        var isSilent = query == AssetBundleCollector.DownloadQueryTypes.DownloadWithGamePlaying;
        PatchSceneSetup(viewMode, canvas, parent);
        // With SkipServerSelect no version file is fetched, and the table address below is built
        // from what GameApp.VersionInfo already holds.
        if (!SkipServerSelect)
        {
            var version = new VersionInfoEventArgs();
            yield return CoVersionInfo(version);
            if (version.Cancel)
            {
                yield return CoGiveUp(version.CancelReason, version.Message);
                yield break;
            }
        }

        var assetTable = new TablePatchInfoEventArgs();
        var address = $"{GameApp.VersionInfo.TableDownloadUrl}{GameApp.ActiveLanguage}/{Utility.GetPlatformName()}/";
        yield return PatchTable(assetTable, address, SystemDefine.DOWNLOADABLE_ASSET_TABLE_ROOT_DIRECTORY, loadPool: false);
        if (assetTable.Cancel)
        {
            yield return CoGiveUp(assetTable.CancelReason, assetTable.Message);
            yield break;
        }

        var bundles = GameApp.assetBundleCollector;
        bundles.IsDownloadWithGamePlayingMode = m_PatchOptions.PatchAssetBundleWithGamePlaying;
        yield return SkipServerSelect
            ? bundles.CoPatchAssetBundlesAfterTutorial(ea)
            : bundles.CoPatchAssetBundle(ea, query);
        if (ea.Cancel)
        {
            yield return CoGiveUp(ea.CancelReason, ea.Message);
            yield break;
        }

        OfferWallHandler.instance.SendFunnelEvent(OfferWallDefine.FUNNEL_EVENT_DL_COMP);
        if (!bundles.IsTutorialAssetBundle)
        {
            TrelkAdsHandler.instance.TrackingEvent(TrelkAdsDefine.ADJUST_DL2_COMP);
            VideoDownloadPlayer.SetMarkIntroMoviePlay();
        }
        // Reached only when the bundles have succeeded, so a download that broke off is not saved
        // as the current version.
        GameApp.VersionInfo.SaveAssetVersion();

        // The message is not copied to ea: it has been shown here, or is dropped in a silent run.
        // The window is cleared in both cases.
        IEnumerator CoGiveUp(PatchCancelReasons reason, string message)
        {
            if (!isSilent)
                yield return UI_IntroMessageBox.CoShowMessageBox(message, canvas);
            PatchSceneClear();
            (ea.Cancel, ea.CancelReason) = (true, reason);
        }
    }

    /// <summary>
    /// SetBaseURL comes last, so an address whose version file was not accepted is not taken over.
    /// </summary>
    public IEnumerator CoVersionInfo(VersionInfoEventArgs e)
    {
        var baseAddress = ChosenEnvironment?.AssetPatchURL ?? "";
        var waited = 0f;
        using var request = new IntroRequest(WebCall.Get(baseAddress + VersionFile + UtilCode.GetRandomUrlParameter(true)));
        yield return request.Run(ShowDots);
        if (request.IsTimedOut)
            e.Fail(PatchCancelReasons.NetworkError, BuiltInTextEnum.PATCH_FAILED_CONNECT_1_1);
        else if (request.Failed)
            e.Fail(PatchCancelReasons.NetworkError, BuiltInTextEnum.PATCH_FAILED_CONNECT_1_2);
        else if (!TryReadXml(request.Text, out var document, isOurs: true))
            e.Fail(PatchCancelReasons.NetworkError, BuiltInTextEnum.PATCH_FAILED_CONNECT_1_3);
        else if (!GameApp.VersionInfo.LoadVersionInfo(document))
            e.Fail(PatchCancelReasons.NetworkError, BuiltInTextEnum.PATCH_FAILED_CONNECT_1_4);
        else
            GameApp.VersionInfo.SetBaseURL(baseAddress);

        void ShowDots(float seconds)
        {
            // The number of dots is the whole part of twice the waited seconds: 0.6 gives one, 1.5
            // three and 2.0 four. Above 2 it starts again at none.
            waited += seconds;
            if (waited > 2)
                waited = 0;
            if (m_DownloadProcess.Exists())
                m_DownloadProcess.SetProcessText(new string('.', (int)(waited * 2)) + BuiltInTextEnum.PATCH_CONNECTING.Text());
        }
    }

    /// <summary>Downloads the tables that have changed and loads them all, unless those loaded are still good. Some come in an earlier call, which loads none.</summary>
    public IEnumerator PatchTable(TablePatchInfoEventArgs record, string baseAddress, string outputDirectory, bool loadPool)
    {
        var downloader = m_DownloadProcess!.TableDownloader;
        for (var retry = 0; ;)
        {
            yield return downloader.CoInitPatchTableInfo(record, baseAddress);
            // This loop has no limit: after each failure the player confirms a box and the list is
            // asked for again. During the prologue the method leaves with Cancel still set, which
            // tells the caller.
            while (record.Cancel)
            {
                // The title, on which the player would be told, is hidden.
                if (GameAppPrePlay.IsPrePlay)
                    yield break;

                yield return UI_IntroMessageBox.CoShowMessageBox(record.Message, Canvas.Owner);
                record.Cancel = false;
                yield return downloader.CoInitPatchTableInfo(record, baseAddress);
            }

            yield return downloader.CoPatchTable(record, baseAddress, outputDirectory);
            // Tested before Cancel, since a run that failed halfway may have brought new files
            // too. The flag outlives the call, so tables fetched with loadPool false make a later
            // call with true load them.
            if (record.DownloadedTableFile > 0)
                TableHelper.IsLoadedSuccessfully = false;
            if (!record.Cancel)
                break;
            // The comparison comes before the count: the first failure compares 0 and shows 1, the
            // tenth compares 9 and shows 10, and the eleventh compares 10 and gives up. Cancel
            // stays set on this way out.
            if (record.NoRetry || !m_DownloadProcess.Exists() || retry++ == TableRetries)
                yield break;

            m_DownloadProcess.SetProcessText(string.Format(BuiltInTextEnum.PATCH_FAILED_TABLE_RETRY_FORMAT.Text(), retry));
            yield return Wait.Seconds(SecondsBetweenRetries);
            record.Cancel = false;
        }

        if (loadPool && !TableHelper.IsLoadedSuccessfully)
            yield return CoLoadTables(record);
    }

    /// <summary>Opens the download window, or takes over the one that the game has left.</summary>
    public void PatchSceneSetup(UI_DownloadProcess.ViewModes viewMode, SceneObject canvas, SceneObject? parent)
    {
        if (!ChangeDownloadUI(canvas, viewMode))
        {
            m_DownloadProcess = IntroScreens.Make<UI_DownloadProcess>(parent.Exists() ? parent : canvas);
            m_DownloadProcess.ChangeMode(viewMode);
            GameApp.assetBundleCollector.SetIntroDownloaderUI(m_DownloadProcess, canvas);
        }
        ShowProgress();
    }

    /// <summary>False when there is no window to take over.</summary>
    public bool ChangeDownloadUI(SceneObject canvas, UI_DownloadProcess.ViewModes viewMode)
    {
        if (Loaded.First<UI_DownloadProcess>() is var window && !window.Exists())
            return false;

        // After a download beside the prologue the window still hangs on the prologue's canvas. It
        // is moved as it is and only its mode changes.
        m_DownloadProcess = window;
        window.Owner.SetParent(canvas);
        GameApp.assetBundleCollector.SetIntroDownloaderUI(window, canvas);
        GameApp.assetBundleCollector.ChangeDownloadUIMode(viewMode);
        ShowProgress();
        return true;
    }

    /// <summary>
    /// Has to bear a second call, because CoPatch clears again after CoGiveUp has done so. The
    /// collector is told as well, or it would keep a destroyed window.
    /// </summary>
    public void PatchSceneClear()
    {
        m_Controls.Propgress.Active = false;
        if (m_DownloadProcess.Exists())
            m_DownloadProcess.Owner.Destroy();
        m_DownloadProcess = null;
        GameApp.assetBundleCollector.SetIntroDownloaderUI(null, null);
    }

    private void ShowProgress()
    {
        m_Controls.Propgress.MoveLast();
        m_Controls.Propgress.Active = true;
    }

    private IEnumerator CoLoadTables(TablePatchInfoEventArgs record)
    {
        m_DownloadProcess!.SetProcessText(BuiltInTextEnum.PATCH_LOADING.Text());
        // Gives the text a frame to appear before the loading starts.
        yield return null;
        yield return GameApp.assetBundleCollector.LoadDataTableAsync();
        var (isBesideFrames, failure) = (GameApp.m_multiThreadLoading, (Exception?)null);
        // C# allows no yield return in a try block that has a catch, so the exception is kept and
        // dealt with after the block.
        try
        {
            using (new StopwatchLogger("TableHelper.LoadPool"))
                TableHelper.LoadPool(isBesideFrames, this);
        }
        catch (Exception exception)
        {
            failure = exception;
        }

        // Without multi-threaded loading the work counts as done when LoadPool returns, and the
        // loop is skipped. With it, each frame looks for success or for a failure that TableHelper
        // has noted.
        while (isBesideFrames && failure is null && !TableHelper.IsLoadedSuccessfully)
        {
            yield return null;
            failure = TableHelper.LoadFailure;
        }
        if (failure is not null)
        {
            CrashReporter.instance.LogException(failure);
            record.Fail(PatchCancelReasons.LoadTableError, BuiltInTextEnum.PATCH_FAILED_DOWNLOAD_5_3.Text());
        }
    }
}
