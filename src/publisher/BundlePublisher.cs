/*
 * Writes the next release into its own folder, beside the current one, and closes it with a
 * verdict on whether anything changed. Update plans the bundles, writes or keeps each, then adds
 * the asset table, the manifest and the lists of files with their hashes. Patches come last, since
 * they compare finished bundles with those of the current release. The stamps in the shared state
 * tell which bundles can be kept from one run to the next.
 */
using System.Security.Cryptography;
using Engine;

namespace Publisher;

/// <summary>Makes the bundles with all that leads to them, and for players of the last version patches from its bundles.</summary>
internal sealed class BundlePublisher(string targetFolder, PublishedState state)
{
    /// <summary>Long enough that the few bytes of a copy pay, short enough to find what was moved.</summary>
    private const int DeltaBlock = 32;

    private readonly string platform = Utility.GetPlatformName();
    private readonly Release release = new(Path.Combine(targetFolder, VersionInfo.ASSET_FOLDER_NAME), state.AssetVersion);

    /// <returns>The version of the assets.</returns>
    public int Update(SourceFile[] files)
    {
        var bundles = BundlePlan.Make(files);
        release.Begin();
        foreach (var bundle in bundles)
            WriteBundle(bundle);
        WriteAssetTable(bundles);
        // The manifest bears the name of the platform. The asset table is not in the plan, so it
        // is added here, with no needs; a planned bundle of the same name would make the last
        // ToDictionary throw.
        BundleManifest.Write(InNext(platform), bundles
            .ToDictionary(static bundle => bundle.Name, static bundle => bundle.Needs)
            .Append(new(Utility.ASSET_TABLE_BUNDLE_NAME, []))
            .ToDictionary());

        // Collected before the lists are written into the same folder, so that they do not list
        // themselves. The manifest is left out as well.
        var published = Directory.GetFiles(InNext("")).Where(path => Path.GetFileName(path) != platform).ToList();
        // These are taken out by name, so whatever is not in the plan, such as the asset table,
        // stays in the tutorial list.
        var later = bundles.Where(static bundle => !bundle.IsForTutorial).Select(static bundle => bundle.Name).ToHashSet();
        var list = WriteList(published, InNext(""), Utility.ASSET_BUNDLE_PATCH_INFO_FILE);
        WriteList(published.Where(path => !later.Contains(Path.GetFileName(path))), InNext(""), Utility.ASSET_BUNDLE_PATCH_TUTORIAL_INFO_FILE);
        // The list holds the hash of each bundle, so comparing it covers them all; the manifest is
        // not in it and is compared by itself.
        var hasChanged = !IsSame(Utility.ASSET_BUNDLE_PATCH_INFO_FILE) || !IsSame(platform);
        if (hasChanged && Directory.Exists(release.Current))
            WriteDeltas(list);
        return release.End(hasChanged);
    }

    private string InNext(string file) => Path.Combine(release.Next, platform, file);

    private bool IsSame(string file) => release.IsSame(Path.Combine(platform, file));

    private void WriteBundle(PlannedBundle bundle)
    {
        var stamp = SourceFile.StampOf(bundle.Files, bundle.Needs);
        // Keep is tried only when the stamp is the same, and if it fails the bundle is written
        // after all.
        if (state.Sources.GetValueOrDefault(bundle.Name) == stamp && release.Keep(Path.Combine(platform, bundle.Name)))
            return;

        Bundle.Write(InNext(bundle.Name), bundle.Name, bundle.Needs, bundle.Files.Select(
            file => new BundleEntry(PathInBundle(file), File.ReadAllBytes(file.FullPath), bundle.IsScene)));
        // Noted only after the write: if that throws, the old stamp stays and the next run does
        // not take the bundle for finished.
        state.Sources[bundle.Name] = stamp;
    }

    private void WriteAssetTable(PlannedBundle[] bundles)
    {
        // The names stand in the order of the plan, because the tables below point to a bundle by
        // its index in that order.
        var table = new AssetTable { Bundles = [.. bundles.Select(static bundle => bundle.Name)] };
        var paths = new AssetBundlesAssetPathInfo();
        foreach (var (index, bundle) in bundles.Index())
        {
            foreach (var file in bundle.Files)
            {
                var path = PathInBundle(file);
                if (bundle.IsScene)
                {
                    var scene = SceneAssetInBundleInfo.Create(bundle.Name, file.Name);
                    table.Add(scene, path);
                    if (bundle.IsForTutorial)
                        table.TutorialSceneTable.Add(scene.m_serchPath, index);
                    paths.Add(AssetBundlesAssetPathInfo.AssetType.Scene, bundle.Name, path);
                }
                else
                {
                    table.Add(AssetInBundleInfo.Create(bundle.Name, path));
                    if (bundle.IsMap)
                        table.AsyncLoadTable.Add(path, index);
                    paths.Add(AssetBundlesAssetPathInfo.AssetType.General, bundle.Name, path);
                }
            }
        }

        using var content = new MemoryStream();
        table.ToRawData().Write(content);
        const string Name = Utility.ASSET_TABLE_BUNDLE_NAME;
        Bundle.Write(InNext(Name), Name, [], [new(Utility.ASSET_TABLE_FULL_PATH, content.ToArray())]);
        // This one lies above the platform's folder, so the lists of published files do not hold
        // it.
        paths.Save(Path.Combine(release.Next, Utility.ASSET_BUNDLE_ASSET_PATH_INFO_FILE));
    }

    private static string PathInBundle(SourceFile file) => AssetInBundleInfo.PATCH_RESOURCE_PATH_PREFIX + file.Path;

    private static AssetBundlePatchInfo WriteList(IEnumerable<string> files, string folder, string name)
    {
        var list = new AssetBundlePatchInfo();
        // Sorted, so that the same files give the same list whatever order the folder returns them
        // in.
        foreach (var file in files.Order(StringComparer.Ordinal))
            list.Add(new FileInfo(file), MD5.HashData(File.ReadAllBytes(file)));
        list.Save(Path.Combine(folder, name));
        return list;
    }

    /// <summary>Only patches that spare the player more than half of a bundle are worth their while.</summary>
    private void WriteDeltas(AssetBundlePatchInfo list)
    {
        // Named after the version that the patches start from, not the one they lead to.
        var folder = InNext(Utility.PATCH_FOLDER_PREFIX + state.AssetVersion);
        Directory.CreateDirectory(folder);
        var bases = new List<string>();
        foreach (var name in list.GetFileNameEnumerator())
        {
            var old = Path.Combine(release.Current, platform, name);
            // A bundle that is new has nothing to be patched from, and one that is the same needs
            // no patch.
            if (!File.Exists(old) || IsSame(name))
                continue;

            var delta = Path.Combine(folder, name + Utility.PATCH_EXTENSION);
            // The block closes the patch before its length is read below.
            using (var before = File.OpenRead(old))
            using (var after = File.OpenRead(InNext(name)))
            using (var patch = File.Create(delta))
                new DiffPatchGenerator(DeltaBlock, useDeepSearch: false).CreateDiffPatch(before, true, after, true, patch);

            // For a bundle of 1000 bytes a patch of 499 is kept, while one of 500 is deleted. The
            // old bundle is noted only with a patch that is kept.
            if (new FileInfo(delta).Length * 2 < list.GetFileSize(name))
                bases.Add(old);
            else
                File.Delete(delta);
        }
        // The folder is read before this list is saved, and the list of old bundles follows after,
        // so neither is taken for a patch.
        WriteList(Directory.GetFiles(folder), folder, Utility.ASSET_BUNDLE_PATCH_INFO_FILE);
        WriteList(bases, folder, Utility.ASSET_BUNDLE_DIFF_PATCH_ORIGINAL_INFO_FILE);
    }
}
