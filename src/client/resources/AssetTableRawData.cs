using Engine;

/// <summary>
/// Tells in which bundle an asset or a scene lies. Its arrays stand side by side, sorted by the characters' numbers whatever
/// the language, so that a search neither builds nor allocates anything.
/// </summary>
public sealed class AssetTableRawData : DataAsset
{
    /// <summary>Where an asset lies, and in which forms.</summary>
    public sealed class BundleInfo
    {
        public int BundleIndex = -1;
        public readonly List<int> extensionIndices = new(8);

        /// <summary>The folder below which the asset was found.</summary>
        public string HeaderPath = "";
    }

    public sealed class SceneBundleInfo
    {
        /// <summary>The scene's own place in the table, not a bundle's; negative when it is not there.</summary>
        public int bundleIndex = -1;
    }

    /// <summary>Shared results: each holds until the next question.</summary>
    public static readonly BundleInfo TempBundleInfo = new();
    public static readonly SceneBundleInfo TempSceneBundleInfo = new();

    /// <summary>In lower case without extension; one that exists with several extensions stands there several times.</summary>
    public string[] AssetPath = [];
    public int[] AssetExtensionIndices = [];
    public int[] AssetBundleIndices = [];

    public string[] SceneAssetPath = [];
    public string[] SceneAssetFullPath = [];
    public int[] SceneAssetBundleIndices = [];

    /// <summary>Read once after a download, so that their first use is quick.</summary>
    public string[] AsyncLoadAssetPath = [];
    public int[] AsyncLoadBundleIndices = [];

    public string[] TutorialSceneAssetPath = [];
    public int[] TutorialSceneBundleIndices = [];

    public string[] Bundles = [];

    /// <summary>With their dots.</summary>
    public string[] Extensions = [];

    public bool TryGet(string assetName, BundleInfo bundleInfo)
    {
        bundleInfo.extensionIndices.Clear();
        bundleInfo.BundleIndex = -1;
        var index = System.Array.BinarySearch(AssetPath, assetName, StringComparer.Ordinal);
        if (index < 0)
            return false;

        while (index > 0 && AssetPath[index - 1] == assetName)
            index--;
        bundleInfo.BundleIndex = AssetBundleIndices[index];
        for (; index < AssetPath.Length && AssetPath[index] == assetName; index++)
            bundleInfo.extensionIndices.Add(AssetExtensionIndices[index]);
        return true;
    }

    public bool TryGetScene(string sceneName, SceneBundleInfo bundleInfo)
    {
        bundleInfo.bundleIndex = System.Array.BinarySearch(SceneAssetPath, sceneName, StringComparer.Ordinal);
        return bundleInfo.bundleIndex >= 0;
    }

    public string GetSceneBundleName(SceneBundleInfo bundleInfo) => Bundles[SceneAssetBundleIndices[bundleInfo.bundleIndex]];

    public string GetSceneFullPath(SceneBundleInfo bundleInfo) => SceneAssetFullPath[bundleInfo.bundleIndex];

    public string GetBundleName(BundleInfo bundleInfo) => GetBundleName(bundleInfo.BundleIndex);

    public string GetBundleName(int bundleIndex) => Bundles[bundleIndex];

    public string GetExtension(int extensionIndex) => Extensions[extensionIndex];

    public HashSet<string> GetAllSceneBundleNameTable() => NamesOf(SceneAssetBundleIndices);

    public HashSet<string> GetAllAsyncLoadBundleNameTable() => NamesOf(AsyncLoadBundleIndices);

    /// <summary>The scenes that can be played before the rest is downloaded.</summary>
    public HashSet<string> GetAllTutorialSceneNameTable() =>
        [.. NamesOf(TutorialSceneBundleIndices).Select(static name => name.Replace(Utility.SCENE_BUNDLE_PREFIX, ""))];

    private HashSet<string> NamesOf(int[] bundleIndices) => [.. bundleIndices.Select(index => Bundles[index])];
}
