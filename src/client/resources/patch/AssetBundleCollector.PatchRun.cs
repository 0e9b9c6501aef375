/*
 * Carries one update attempt from the manifest to the opened bundles. Steps runs the routines in a
 * fixed order and waits for each; they pass their findings on through fields such as published,
 * installed and missing. A step stops the run by failing e, which is looked at after each step,
 * and HasEnded tells the caller that the last one was reached. When something new was installed or
 * the bundles were not loaded before, OpenBundles reads the asset table through the collector and
 * then opens the bundles that the table does not keep back.
 */
using System.Collections;
using Brask.DataTypes;
using Engine;

public partial class AssetBundleCollector
{
    /// <summary>
    /// One attempt, step by step: what is published, what is installed, what that leaves to fetch; the player's consent; the
    /// downloads, the patches, and at last the bundles open. What a step installs stays, so the next attempt goes on there.
    /// </summary>
    private sealed partial class PatchRun(
        AssetBundleCollector owner,
        AssetBundleDownloadEventArgs e,
        string rootURL,
        bool isDownloadAfterTutorial,
        bool wasLoaded,
        DownloadQueryTypes query,
        UI_DownloadProcess window,
        bool isRetry)
    {
        /// <summary>
        /// Filled by FetchList, with the tutorial's list or the full one.
        /// </summary>
        private readonly AssetBundlePatchInfo published = new();
        private LocalAssetBundlesCacheInfo installed = new();

        /// <summary>The player's bundles, and those of them still to be fetched, whole or as a patch.</summary>
        private string[] names = [];
        /// <summary>
        /// TryInstall takes a name out, whereas a whole download leaves its name in; after Download
        /// this is no longer a list of what is absent.
        /// </summary>
        private List<string> missing = [];

        /// <summary>Something new was installed.</summary>
        private bool hasChanged;

        /// <summary>
        /// Stays false when a step throws. The caller then fails the attempt if e does not hold a
        /// reason yet.
        /// </summary>
        public bool HasEnded { get; private set; }
        public bool IsTutorialSet { get; private set; }

        public IEnumerator Steps()
        {
            // The order matters: FindMissing needs both the loaded hashes and the published list,
            // and FindDeltas must come before AskPlayer so that the size counts patches instead of
            // whole bundles.
            Func<IEnumerator>[] steps =
                [FetchManifest, TakeStock, FetchList, FindMissing, FindDeltas, AskPlayer, Download, ApplyDeltas, OpenBundles];
            foreach (var step in steps)
            {
                yield return step();
                if (e.Cancel)
                    yield break;
            }
            HasEnded = true;
        }

        private IEnumerator FetchManifest()
        {
            // The rest of the bundles can use the manifest that is already held.
            if (isDownloadAfterTutorial && owner.m_AssetManifest.Exists())
                yield break;

            var manifest = new AssetBundleDownloader.OutResult<BundleManifest>();
            yield return owner.Downloader.CO_DownloadManifest(manifest, rootURL, e);
            owner.m_AssetManifest = manifest.value;
        }

        private IEnumerator TakeStock()
        {
            // The collector gets the same object, so hashes that later steps record are seen there
            // too.
            owner.m_localAssetBundleCacheInfo = installed;
            if (installed.PrepareDirectory())
            {
                // The hash list must exist before it is loaded.
                yield return installed.GenerateLocalHashInfoIfNotExist();
                installed.Load();
                yield break;
            }

            CrashReporter.instance.Log("CollectAssetBundle : create directory failed");
            yield return GiveUp(BuiltInTextEnum.ASSETBUNDLE_FAILED_FAILED_CREATE_FOLDER.Text());
        }

        /// <summary>The disk takes nothing, and trying again would not help.</summary>
        private IEnumerator GiveUp(string message)
        {
            // Elsewhere the caller says it.
            if (query == DownloadQueryTypes.DownloadWithGamePlaying)
                yield return window.CoShowMessageBox(message);
            e.Fail(PatchCancelReasons.NotEnoughDiskCapacity, message, noRetry: true);
        }

        private IEnumerator FetchList()
        {
            // Comparing with false matters: without a server list the result is null, the test
            // fails and the full list is used.
            IsTutorialSet = !isDownloadAfterTutorial && Preferences.Get(SystemDefine.FULL_ASSETBUNDLE_DOWNLOADED, 0) != 1 &&
                Main_Intro.ServerList?.IsTutorialQuestComplete(Preferences.Get(SystemDefine.RECENT_SERVER_NAME, "")) == false;
            OfferWallHandler.instance.SendFunnelEvent(OfferWallDefine.FUNNEL_EVENT_DL_STA);
            var file = IsTutorialSet ? Utility.ASSET_BUNDLE_PATCH_TUTORIAL_INFO_FILE : Utility.ASSET_BUNDLE_PATCH_INFO_FILE;
            // Not an iterator, so the lines above run as soon as Steps calls the method; only the
            // loading is waited for.
            return owner.Downloader.CO_LoadAssetBundlePatchInfo(rootURL + file, published, e);
        }

        private IEnumerator FindMissing()
        {
            var all = owner.GetAllAssetBundles();
            installed.RemoveUnused(all);
            // A bundle outside the published list is neither fetched nor opened. If 12 of 40
            // bundles are in the tutorial's list, the run deals with those 12.
            names = [.. all.Where(published.IsFileExists)];
            missing = [.. names.Where(name => !IsInstalled(name, published))];
            // Needs missing to be complete, since it installs only what is in there.
            TakeOverPatched();
            yield break;
        }

        /// <summary>
        /// A name that the list does not hold has no hash and counts as not installed. The list may
        /// be the published one, the patches' originals or the full one.
        /// </summary>
        private bool IsInstalled(string name, AssetBundlePatchInfo list) => list.GetHash(name) is { } hash &&
            installed.GetLocalAssetBundleSize(name) == list.GetFileSize(name) && installed.IsCached(name, hash);

        /// <summary>
        /// A bundle in patched counts with the size of its patch: one of 50 MB and another with a
        /// patch of 3 MB make 53 MB. The sum is taken in 64 bits, as many bundles together can pass
        /// 2 GB.
        /// </summary>
        private long SizeOf(IEnumerable<string> bundles, AssetBundlePatchInfo list) =>
            bundles.Sum(name => (long)(patched.Contains(name) ? deltas.GetFileSize(DeltaOf(name)) : list.GetFileSize(name)));

        private IEnumerator AskPlayer()
        {
            if (missing.Count == 0)
                yield break;

            var size = SizeOf(missing, published);
            var films = 0L;
            yield return VideoDownloadPlayer.CoGetDownloadSize(bytes => films = bytes);
            // Made before size is raised below, so the player reads what this run fetches while
            // the disk is checked for more. With 200 MB now and 900 MB in all, the text is based
            // on 200 and the check on 900, each plus the films.
            var sizeText = Utility.HumanReadableByteCount(size + films);

            // The rest is fetched during play, when nobody can make room any more.
            var inPlay = query == DownloadQueryTypes.DownloadWithGamePlaying;
            if (inPlay && !isRetry)
            {
                var all = new AssetBundlePatchInfo();
                yield return owner.Downloader.CO_LoadAssetBundlePatchInfo(rootURL + Utility.ASSET_BUNDLE_PATCH_INFO_FILE, all, e);
                if (e.Cancel)
                    yield break;
                size = Math.Max(size, SizeOf(owner.GetAllAssetBundles().Where(name => all.IsFileExists(name) && !IsInstalled(name, all)), all));
            }
            // Checked on a retry as well, and also when no question is asked. Space that is
            // exactly enough passes.
            if (PlatformConfigurationInstance.GetFreeSpace() < size + films)
            {
                yield return GiveUp(string.Format(BuiltInTextEnum.ASSETBUNDLE_FAILED_NOT_ENOUGH_DISK.Text(), sizeText));
                yield break;
            }
            // A retry does not ask a second time.
            if (isRetry || query == DownloadQueryTypes.None)
                yield break;

            var question = inPlay ? BuiltInTextEnum.UI_BackGroundDownload_01 : BuiltInTextEnum.ASSETBUNDLE_DOWNLOAD_CONFIRM_FORMAT;
            var answer = new UI_IntroMessageBox.ClosingEventArgs();
            var message = string.Format(question.Text(), sizeText);
            yield return window.CoShowMessageBox(answer, message, UI_IntroMessageBox.MessageBoxButtons.OKCancel);
            var isAgreed = answer.Result == UI_IntroMessageBox.DialogResults.Ok;
            // Both answers are kept, but only for the question about downloading in play.
            if (inPlay)
                Preferences.Set(SystemDefine.DOWNLOAD_WITH_GAMEPLAYING, isAgreed ? 1 : 0);
            if (!isAgreed)
                e.Fail(PatchCancelReasons.UserCancel, inPlay ? "" : BuiltInTextEnum.ASSETBUNDLE_DOWNLOAD_NOTICE.Text(), noRetry: true);
        }

        private IEnumerator OpenBundles()
        {
            // The bundles are open already and none was replaced. The caller took wasLoaded before
            // it reset IsSuccessLoaded.
            if (wasLoaded && !hasChanged)
                yield break;

            owner.progressInfo.Begin(ProgressDisplayTypes.Loading, names.Length);
            // After the tutorial, bundles in use stay open and OpenInAdvance only adds to them.
            if (!isDownloadAfterTutorial)
                owner.CloseAll();
            yield return owner.ReadAssetTable();

            var failed = new List<string>();
            // This may be the table of an earlier load, if the new one could not be read. Only
            // with no table at all does its bundle count as failed.
            if (owner.m_assetTable.Exists())
                yield return OpenInAdvance(owner.m_assetTable, failed);
            else
                failed.Add(Utility.ASSET_TABLE_BUNDLE_NAME);
            if (failed.Count == 0)
                yield break;

            foreach (var name in failed)
                owner.MarkBroken(name);
            var message = InvalidFiles(failed);
            CrashReporter.instance.Log("Fail to load assetbundles : " + message);
            yield return window.CoShowMessageBox(message);
            e.Fail(PatchCancelReasons.InvalidFileHash, message);
        }

        /// <summary>
        /// All but scenes, which open one at a time. Some are only read once after a download, so that their first use is
        /// quick.
        /// </summary>
        private IEnumerator OpenInAdvance(AssetTableRawData table, List<string> failed)
        {
            // Nothing is opened in advance, so failed stays empty and the step succeeds.
            if (owner.IsLowMemoryMode)
                yield break;

            var scenes = table.GetAllSceneBundleNameTable();
            var onlyRead = table.GetAllAsyncLoadBundleNameTable();
            var openings = new List<(string Name, BundleOpening Opening)>();
            foreach (var name in names)
            {
                // ReadAssetTable has dealt with the table's own bundle, and one that is open must
                // not be opened twice. The bundles that are only read are skipped unless something
                // new was installed.
                if (name != Utility.ASSET_TABLE_BUNDLE_NAME && !scenes.Contains(name) && !owner.m_allBundleDic.ContainsKey(name) &&
                    (hasChanged || !onlyRead.Contains(name)))
                {
                    openings.Add((name, Bundle.OpenAsync(Utility.GetLocalAssetBundleFullPath(name))));
                }
            }

            // Replaces the count of all names given to Begin, which the bar would not reach when
            // some are skipped.
            owner.progressInfo.m_totalBundle = openings.Count;
            foreach (var (name, opening) in openings)
            {
                yield return opening;
                owner.progressInfo.m_currBundle++;
                // A failure does not end the loop, so the message can name each broken bundle. A
                // bundle is closed again if it was only to be read, or if its name has been added
                // to the dictionary in the meantime.
                if (opening.Bundle is not { } bundle)
                    failed.Add(name);
                else if (onlyRead.Contains(name) || !owner.m_allBundleDic.TryAdd(name, bundle))
                    bundle.Close(withObjects: true);
            }
        }

        private static string InvalidFiles(List<string> names) =>
            string.Join(", ", names.Prepend(BuiltInTextEnum.ASSETBUNDLE_FAILED_INVALID_FILE.Text()));
    }

    private void CloseAll()
    {
        // Objects loaded from the bundles go with them, so the records of both are cleared below
        // and no closed bundle is found there.
        foreach (var bundle in m_allBundleDic.Values)
            bundle?.Close(withObjects: true);
        m_allBundleDic.Clear();
        m_AssetBundleLoadAssetInfos.Clear();
    }

    /// <summary>A table that cannot be read leaves the last one in force.</summary>
    private IEnumerator ReadAssetTable()
    {
        var opening = Bundle.OpenAsync(Utility.GetLocalAssetBundleFullPath(Utility.ASSET_TABLE_BUNDLE_NAME));
        yield return opening;
        if (opening.Bundle is not { } bundle)
            yield break;

        var loading = bundle.LoadAsync(Utility.ASSET_TABLE_FULL_PATH, typeof(AssetTableRawData));
        yield return loading;
        // Closes the bundle but keeps the loaded table, which is used from here on.
        bundle.Close(withObjects: false);
        if (loading.Result is AssetTableRawData table)
            (m_assetTable, m_TemplateBundles) = (table, null);
    }
}
