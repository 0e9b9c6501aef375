using System.Collections;

public partial class AssetBundleCollector : Singleton<AssetBundleCollector>
{
    /// <summary>The bundles are installed and open.</summary>
    public bool IsSuccessLoaded { get; private set; }

    /// <summary>Loads a scene from its bundle and tells the loading screen how far it is.</summary>
    public IEnumerator Co_LoadScene(string sceneName)
    {
        yield break;
    }
}
