using System.Collections;
using Engine;

/// <summary>A bundle file that is being opened.</summary>
public readonly record struct RequestedAssetBundle(string m_Name, Operation m_AssetBundleCreateRequest, bool m_AsyncLoadAssetBundle);

// Assets and scenes from the installed bundles.
public partial class AssetBundleCollector
{
    /// <summary>The bundles are installed and open.</summary>
    public bool IsSuccessLoaded { get; private set; }

    /// <summary>Scenes come from bundles, not from the build.</summary>
    public bool IsUnloadScene { get; private set; }

    public object? Load(string assetPath) => null;

    public T? Load<T>(string assetPath) where T : class => null;

    public T? LoadTable<T>(string assetPath) where T : class => null;

    /// <summary>None while the asset's bundle is closed: <see cref="LoadAsyncAssetBundleFile"/> opens it.</summary>
    public AssetRequest? LoadAsync(string assetPath, Type type) => null;

    public void LoadAsyncAssetBundleFile(string assetPath, Stack<RequestedAssetBundle> requests, ref bool success) => success = false;

    public bool IsDoneRequestedAssetBundle(Stack<RequestedAssetBundle> requests, ref bool success) => true;

    public string? GetAssetBundleFileName(string assetPath) => null;

    /// <summary>Notes that an asset is used; its bundle stays open until the last one is no longer.</summary>
    public void AddLoadAssetInfo(string assetBundleName, string assetPath) { }

    public void RemoveLoadAssetInfo(string assetPath, bool unloadAll) { }

    /// <summary>The scene belongs to what was not downloaded yet.</summary>
    public bool NeedToDownloadAssetBundles(string sceneFileName) => false;

    /// <summary>Loads a scene from its bundle and tells the loading screen how far it is.</summary>
    public IEnumerator Co_LoadScene(string sceneName)
    {
        yield break;
    }
}
