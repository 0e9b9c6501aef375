/// <summary>The asset table as it is collected: <see cref="AssetTableRawData"/> is the form that ships and is searched.</summary>
public sealed class AssetTable
{
    public readonly record struct SceneBundleInfo(int bundleIndex, string fullPath);

    public sealed record BundleInfo(int bundleIndex)
    {
        public List<int> extensionIndices { get; } = [];
    }

    /// <summary>
    /// Its order is fixed before the first Add, since the tables store positions in it rather than
    /// names.
    /// </summary>
    public string[] Bundles { get; init; } = [];
    public List<string> m_Extensions { get; } = [];
    /// <summary>
    /// Keyed by lower-case path without the outer folder and the extension, so files that differ
    /// only in extension share an entry.
    /// </summary>
    public Dictionary<string, BundleInfo> Table { get; } = [];
    public Dictionary<string, SceneBundleInfo> SceneTable { get; } = [];
    public Dictionary<string, int> AsyncLoadTable { get; } = [];
    public Dictionary<string, int> TutorialSceneTable { get; } = [];

    /// <summary>Adds an asset, or one more form of it.</summary>
    public void Add(AssetInBundleInfo asset)
    {
        var bundle = System.Array.IndexOf(Bundles, asset.m_bundleName);
        foreach (var path in asset.m_assetPathInBundleList)
        {
            var extension = Path.GetExtension(path);
            // The outer folder is cut off by length, not compared, so every path has to begin with
            // it.
            var name = Path.ChangeExtension(path, null)[Utility.ASSET_LOWER_PATH.Length..].ToLowerInvariant();
            if (!Table.TryGetValue(name, out var info))
                Table.Add(name, info = new(bundle));
            // All forms must share a bundle, because the search in the raw table reads the bundle
            // from the first row of a name alone.
            if (info.bundleIndex != bundle)
                throw new InvalidDataException($"{path}: its other forms lie in {Bundles[info.bundleIndex]}, not in {asset.m_bundleName}");
            info.extensionIndices.Add(IndexOf(extension));
        }
    }

    /// <summary>
    /// The key is the scene's file name without its folder, so a second scene of the same name
    /// throws, even from another folder.
    /// </summary>
    public void Add(SceneAssetInBundleInfo scene, string fullPath) =>
        SceneTable.Add(scene.m_serchPath, new(System.Array.IndexOf(Bundles, scene.m_bundleName), fullPath));

    public AssetTableRawData ToRawData()
    {
        // Sorted ordinally because the raw table is searched with an ordinal binary search. Each
        // extension becomes a row: a name with extensions 0 and 2 gives two neighbouring rows, in
        // the order they were added, which is also the order in which they are tried.
        var assets = Table
            .OrderBy(static asset => asset.Key, StringComparer.Ordinal)
            .SelectMany(
                static asset => asset.Value.extensionIndices,
                static (asset, extension) => (Path: asset.Key, Bundle: asset.Value.bundleIndex, extension))
            .ToArray();
        var scenes = SceneTable.OrderBy(static scene => scene.Key, StringComparer.Ordinal).ToArray();
        // Arrays of one group are drawn from the same sequence, so equal positions describe the
        // same entry.
        return new()
        {
            Bundles = Bundles,
            Extensions = [.. m_Extensions],
            AssetPath = [.. assets.Select(static asset => asset.Path)],
            AssetBundleIndices = [.. assets.Select(static asset => asset.Bundle)],
            AssetExtensionIndices = [.. assets.Select(static asset => asset.extension)],
            SceneAssetPath = [.. scenes.Select(static scene => scene.Key)],
            SceneAssetFullPath = [.. scenes.Select(static scene => scene.Value.fullPath)],
            SceneAssetBundleIndices = [.. scenes.Select(static scene => scene.Value.bundleIndex)],
            AsyncLoadAssetPath = [.. AsyncLoadTable.Keys],
            AsyncLoadBundleIndices = [.. AsyncLoadTable.Values],
            TutorialSceneAssetPath = [.. TutorialSceneTable.Keys],
            TutorialSceneBundleIndices = [.. TutorialSceneTable.Values],
        };
    }

    /// <summary>
    /// Gives the extension's position, appending it if new: the first gets 0, the next different
    /// one 1. Case counts, and entries must not move, as stored indices point at them.
    /// </summary>
    private int IndexOf(string extension)
    {
        if (m_Extensions.IndexOf(extension) is >= 0 and var known)
            return known;

        m_Extensions.Add(extension);
        return m_Extensions.Count - 1;
    }
}
