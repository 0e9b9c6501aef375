/*
 * Fetches the missing bundles of a run and installs them, whole or by patch. FindDeltas chooses
 * the bundles that a patch can serve and puts them into patched, which later decides the address,
 * target path and size of each download. Download lets several Fetch routines empty one queue, and
 * ApplyDeltas then builds the patched bundles beside the installed ones. TryInstall is the gate
 * for patched results, both fresh ones and those that TakeOverPatched finds from an earlier run. A
 * failed step reports through e, which ends the run before the next step.
 */
using System.Collections;
using Brask.DataTypes;
using Engine;

public partial class AssetBundleCollector
{
    // What a run fetches: whole bundles, or patches that make the new bundle out of the installed one.
    private sealed partial class PatchRun
    {
        private const int Downloads = 2, FewBundles = 9;

        /// <summary>Patches from the installed version, by file name.</summary>
        private readonly AssetBundlePatchInfo deltas = new();
        /// <summary>
        /// Bundles to be made from a patch; a missing bundle that is not in here is fetched whole.
        /// </summary>
        private readonly SortedSet<string> patched = new(StringComparer.Ordinal);
        private string deltaURL = "";
        /// <summary>
        /// Name of a bundle whose download failed. Once it is set, no worker takes another name
        /// from the queue.
        /// </summary>
        private string? failure;

        private static string DeltaOf(string name) => name + Utility.PATCH_EXTENSION;

        /// <summary>What an earlier run patched and had no time to install.</summary>
        private void TakeOverPatched()
        {
            if (!Directory.Exists(Utility.PatchDirectory))
                return;

            foreach (var file in Directory.GetFiles(Utility.PatchDirectory, "*" + Utility.PATCHED_EXTENSION))
            {
                var name = Path.GetFileNameWithoutExtension(file);
                // An installed file has been moved away, so only rejected or unneeded ones are
                // deleted. TryInstall also takes the name out of missing, which keeps it out of
                // the later size and download.
                if (!missing.Contains(name) || !TryInstall(name, file))
                    File.Delete(file);
            }
        }

        /// <summary>Puts a patched bundle into its place if it is the one that is published.</summary>
        private bool TryInstall(string name, string file)
        {
            // Checked before the move, so a spoilt result leaves the installed bundle as it was.
            if (!published.Matches(name, file))
                return false;

            File.Move(file, Utility.GetLocalAssetBundleFullPath(name), overwrite: true);
            installed.UpdateHash(name, published.GetHash(name));
            missing.Remove(name);
            hasChanged = true;
            return true;
        }

        /// <summary>A patch fits only the very bundle that it was made for.</summary>
        private IEnumerator FindDeltas()
        {
            var version = GameApp.VersionInfo.GetSavedAssetVersion();
            // Without a saved version there is no base to patch from, and a version needs no patch
            // to itself.
            if (missing.Count == 0 || version == "" || version == GameApp.VersionInfo.AssetVersion)
                yield break;

            deltaURL = $"{rootURL}{Utility.PATCH_FOLDER_PREFIX}{Uri.EscapeDataString(version)}/";
            yield return owner.Downloader.CO_LoadAssetBundlePatchInfo(deltaURL + Utility.ASSET_BUNDLE_PATCH_INFO_FILE, deltas, null);
            // With no patches listed, patched stays empty and Download fetches whole bundles.
            if (deltas.Count == 0)
                yield break;

            var bases = new AssetBundlePatchInfo();
            yield return owner.Downloader.CO_LoadAssetBundlePatchInfo(
                deltaURL + Utility.ASSET_BUNDLE_DIFF_PATCH_ORIGINAL_INFO_FILE, bases, null);
            // A patch must exist, and the installed bundle must agree in size and hash with the
            // list of originals. A bundle that fails either test is fetched whole.
            patched.UnionWith(missing.Where(name => deltas.IsFileExists(DeltaOf(name)) && IsInstalled(name, bases)));
        }

        private IEnumerator Download()
        {
            // Not every system replaces a file that is open.
            if (missing.Count > 0 && !isDownloadAfterTutorial)
                owner.CloseAll();

            // Holds whole bundles and patches alike. A patch already on disk is left out here, but
            // its name stays in patched and ApplyDeltas still uses it.
            var queue = new Queue<string>(missing.Where(name => !HasDelta(name)));
            if (queue.Count == 0)
                yield break;

            owner.progressInfo.Begin(ProgressDisplayTypes.DownloadingProgress, queue.Count);
            owner.progressInfo.m_downloadedBytes = 0;
            owner.OnDownloadingStart?.Invoke();
            hasChanged = true;

            // The array only sets the number of workers. They share the queue, so a large bundle
            // holds up one of them while the other goes on.
            var workers = System.Array.ConvertAll(new int[Downloads], _ => window.StartRoutine(Fetch(queue)));
            foreach (var worker in workers)
                yield return worker;
            // Only a successful download raises the counter, so a worker that stopped for whatever
            // reason leaves it short. With 5 queued and one failed it reaches 4 at most.
            if (owner.progressInfo.m_currBundle == owner.progressInfo.m_totalBundle)
            {
                if (owner.progressInfo.m_totalBundle > FewBundles)
                    GC.Collect();
                yield break;
            }

            var message = $"{BuiltInTextEnum.ASSETBUNDLE_FAILED_DOWNLOAD_RESOURCE.Text()}\n{failure}";
            CrashReporter.instance.Log("DownloadAssetBundleFailed : " + message);
            e.Fail(PatchCancelReasons.NetworkError, message);
        }

        /// <summary>Its patch is here already, from a run that was interrupted.</summary>
        private bool HasDelta(string name) =>
            patched.Contains(name) && deltas.Matches(DeltaOf(name), Utility.GetPatchFullPath(DeltaOf(name)));

        /// <summary>Takes one bundle after the other until there is none, or one has failed.</summary>
        private IEnumerator Fetch(Queue<string> queue)
        {
            while (failure is null && queue.TryDequeue(out var name))
            {
                CrashReporter.instance.Log("DownloadAssetBundle : " + name);
                using var call = patched.Contains(name) ? Fetch(deltaURL, DeltaOf(name), Utility.GetPatchFullPath(DeltaOf(name)), deltas)
                    : Fetch(rootURL, name, Utility.GetLocalAssetBundleFullPath(name), published);
                for (var counted = 0L; ;)
                {
                    // Received is a running total, so only the growth is added: 100 and then 250
                    // add 100 and 150. Adding comes before the test for the end, so that a call
                    // done on the first pass counts too.
                    var received = call.Received;
                    owner.progressInfo.m_downloadedBytes += received - counted;
                    counted = received;
                    if (call.IsDone)
                        break;
                    yield return null;
                }

                if (call.Failed)
                {
                    failure = name;
                    CrashReporter.instance.Log($"download asset error : {call.Address}: {call.Error}");
                    yield break;
                }
                // A patch is not yet the bundle; its hash is recorded by TryInstall once the
                // result is in place.
                if (!patched.Contains(name))
                    installed.UpdateHash(name, published.GetHash(name));
                owner.progressInfo.m_currBundle++;
            }
        }

        /// <summary>
        /// The file must be in the list, as its size and hash are taken from there.
        /// </summary>
        private static WebCall Fetch(string folder, string file, string path, AssetBundlePatchInfo list) =>
            FileDownloadHandler.Fetch(folder + Uri.EscapeDataString(file), path, list.GetFileSize(file), list.GetHash(file)!);

        private IEnumerator ApplyDeltas()
        {
            var failed = new List<string>();
            if (patched.Count > 0)
                owner.progressInfo.Begin(ProgressDisplayTypes.Patching, patched.Count);
            foreach (var name in patched)
            {
                owner.progressInfo.m_currBundle++;
                // The result gets a path of its own, because the old bundle is read while the new
                // one is written.
                var result = Utility.GetPatchFullPath(name + Utility.PATCHED_EXTENSION);
                yield return Work.Run(() => ApplyDelta(name, result));

                // The old bundle was held whole in memory.
                GC.Collect();
                // The content of the result decides, not what the work reported.
                if (TryInstall(name, result))
                    continue;

                // The next attempt fetches it whole.
                failed.Add(name);
                // If the entry stayed, the old bundle would still match the list of originals and
                // FindDeltas would choose the same patch again.
                installed.Remove(name);
                installed.Save();
            }

            // A failed download ends the run before this step, so patches already fetched remain
            // for HasDelta.
            if (Directory.Exists(Utility.PatchDirectory))
                Directory.Delete(Utility.PatchDirectory, recursive: true);
            if (failed.Count > 0)
                e.Fail(PatchCancelReasons.InvalidFileHash, InvalidFiles(failed));
        }

        /// <summary>
        /// Touches files only and no state of the run, since it is handed to Work.Run. The files
        /// are closed on return, before TryInstall moves the result.
        /// </summary>
        private static void ApplyDelta(string name, string result)
        {
            using var old = File.OpenRead(Utility.GetLocalAssetBundleFullPath(name));
            using var patch = File.OpenRead(Utility.GetPatchFullPath(DeltaOf(name)));
            using var made = File.Create(result);
            // ApplyPatch returns its exception instead of throwing it; it is wrapped here to name
            // the bundle.
            if (Patcher.ApplyPatch(old, patch, made) is { } failure)
                throw new InvalidDataException($"{name}: the patch does not apply", failure);
        }
    }
}
