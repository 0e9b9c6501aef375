using System.Xml.Linq;
using Engine;

/// <summary>
/// Gives assets by path, wherever they come from: the build or a downloaded bundle. It shares them, counts the copies
/// made from each, and lets go of what nobody has copied for a while.
/// </summary>
public sealed partial class GameResourceManager : SingletonObject<GameResourceManager>
{
    private const string PrePlayFolder = "PrePlay";
    private const float UNLOAD_UNUSED_ASSETS_INTERVAL = 120;

    private double m_LastUnloadUnusedAssetsTime;

    /// <summary>Let-go assets stay loaded in their bundles.</summary>
    private bool m_DisablePeriodicDestroyGameResource;

    /// <summary>Bundles of animation clips go without the clips that were loaded from them.</summary>
    private bool m_DefensiveUnloadAnimationClip;

    private static AssetBundleCollector Bundles => AssetBundleCollector.instance;

    public T? Load<T>(string assetPath) where T : class => LoadAsset<T>(assetPath);

    /// <summary>From the bundles if they have it, else from the build; the prologue has a folder of its own there and no bundles.</summary>
    public T? LoadAsset<T>(string assetPath) where T : class
    {
        if (!IsInBundles(assetPath))
            return LoadFromResources<T>(InBuild(assetPath));
        return typeof(T).IsSubclassOf(typeof(Component))
            ? ComponentOf(Bundles.Load<SceneObject>(assetPath), typeof(T)) as T
            : Bundles.Load<T>(assetPath);
    }

    /// <summary>From the bundles only.</summary>
    public object? LoadAsset(string assetPath) => Bundles.Load(assetPath);

    /// <summary>A table that is kept as an asset: from the downloaded tables, or from the build until there are any.</summary>
    public T? LoadTable<T>(string assetPath) where T : DataTableBase
    {
        var downloaded = !GameAppPrePlay.IsPrePlay && Bundles.IsSuccessLoaded ? Bundles.LoadTable<T>(assetPath) : null;
        return downloaded.Exists() ? downloaded : LoadFromResources<T>(InBuild(assetPath));
    }

    public T? LoadFromResources<T>(string assetPath) where T : class => Assets.Load<T>(assetPath);

    public object? LoadFromResources(string assetPath, Type type) => Assets.Load(assetPath, type);

    public void UnloadAsset(object asset) => Assets.Unload(asset);

    public string GetPatchResourcesPath(string resourcesPath, string extraPath) => $"{resourcesPath}/{extraPath}";

    /// <summary>Reads how long assets are kept from the environment document.</summary>
    public void ParseEnvironmentInfoDisablePeriodicDestroyGameResource(XDocument xmldoc)
    {
        if (xmldoc.Descendants("periodic_destroy_game_resource").FirstOrDefault() is not { } settings)
            return;

        if (settings.Attribute("disabled") is { } disabled)
            m_DisablePeriodicDestroyGameResource = disabled.Value.ToBool();
        if (settings.Attribute("defensive_unload_animation_clip") is { } defensive)
            m_DefensiveUnloadAnimationClip = defensive.Value.ToBool();
        if (settings.Attribute("unload_check_interval") is { } interval)
            GameResourceUnloadCheckInterval = interval.Value.ToFloat() is > 0 and var seconds ? seconds : DefaultUnloadCheckInterval;
        if (settings.Attribute("unload_after") is { } after)
            m_UnloadCheckTime = after.Value.ToFloat();
    }

    /// <summary>The device runs out of memory: unloads what nothing refers to, which is costly and so done rarely.</summary>
    public void OnLowMemory()
    {
        if (Clock.RealTime - m_LastUnloadUnusedAssetsTime < UNLOAD_UNUSED_ASSETS_INTERVAL)
            return;

        m_LastUnloadUnusedAssetsTime = Clock.RealTime;
        CrashReporter.instance.Log("OnLowMemory UnloadUnusedAssets");
        Assets.UnloadUnused();
    }

    private static bool IsInBundles(string assetPath) =>
        !GameAppPrePlay.IsPrePlay && Bundles.IsSuccessLoaded && Bundles.GetAssetBundleFileName(assetPath) is not null;

    private static string InBuild(string assetPath) => GameAppPrePlay.IsPrePlay ? $"{PrePlayFolder}/{assetPath}" : assetPath;

    private static object? ComponentOf(SceneObject? template, Type type) => template.Exists() ? template.Get(type) : null;
}
