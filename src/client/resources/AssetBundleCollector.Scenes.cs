using System.Collections;
using Engine;

// Tables and scenes out of the installed bundles.
public partial class AssetBundleCollector
{
    private Bundle? m_DataTableBundle;

    /// <summary>Opens the tables that are assets, in place of those open before.</summary>
    public IEnumerator LoadDataTableAsync()
    {
        m_DataTableBundle?.Close(withObjects: true);
        m_DataTableBundle = null;
        var path = Utility.GetLocalAssetTableFullPath(Utility.ASSET_DATA_BUNDLE_NAME);
        if (!File.Exists(path))
            yield break;

        var opening = Bundle.OpenAsync(path);
        yield return opening;
        m_DataTableBundle = opening.Bundle;
    }

    public T? LoadTable<T>(string assetPath) where T : class =>
        m_DataTableBundle?.Load<T>(AssetInBundleInfo.PATCH_RESOURCE_PATH_PREFIX + assetPath.ToLowerInvariant() + ".asset");

    /// <summary>
    /// Loads a scene from its bundle and tells the loading screen how far it is. One whose bundle is broken comes from the
    /// build, should that have it; else nothing is loaded, and the next patch run mends the bundle.
    /// </summary>
    public IEnumerator Co_LoadScene(string sceneName)
    {
        var opening = OpenScene(sceneName);
        yield return opening;
        var bundle = opening?.Bundle;
        if (bundle is null)
        {
            CrashReporter.instance.LogException($"no bundle gives the scene {sceneName}", "");
            if (opening is not null)
                MarkBroken(Utility.SCENE_BUNDLE_PREFIX + sceneName.ToLowerInvariant());
            if (Scenes.IndexOf(sceneName) < 0)
                yield break;
        }

        var load = Scenes.Load(sceneName);
        while (!load.IsDone)
        {
            if (UIManager.instance is var screens && screens.Exists() && screens.uiLoading is var screen && screen.Exists())
                screen.UpdateSceneLoadProgress(load.Progress);
            yield return null;
        }
        bundle?.Close(withObjects: false);
    }

    private BundleOpening? OpenScene(string sceneName)
    {
        var scene = AssetTableRawData.TempSceneBundleInfo;
        if (!m_assetTable.Exists() || !m_assetTable.TryGetScene(sceneName.ToLowerInvariant(), scene))
            return null;

        var name = m_assetTable.GetSceneBundleName(scene);
        LoadDependencies(name);
        var file = Utility.GetLocalAssetBundleFullPath(name);
        CrashReporter.instance.Log("LoadSceneBundle : " + file);
        return Bundle.OpenAsync(file);
    }
}
