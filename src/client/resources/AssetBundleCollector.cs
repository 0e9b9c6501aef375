using Engine;

/// <summary>
/// Knows the bundles on the device. It brings them up to date, gives assets and scenes out of them, and closes a bundle
/// when nothing from it is used any more. What ships with the client is none of its business.
/// </summary>
public sealed partial class AssetBundleCollector : Singleton<AssetBundleCollector>
{
    private LocalAssetBundlesCacheInfo m_localAssetBundleCacheInfo = new();
    private BundleManifest? m_AssetManifest;
    private AssetTableRawData? m_assetTable;

    /// <summary>Unset until a run has ended well.</summary>
    private bool? m_isTutorialAssetBundle;
    private bool m_IsDownloadWithGamePlayingMode;

    public AssetBundleCollector()
    {
        Assets.BundleFolder = AssetInBundleInfo.PATCH_RESOURCE_PATH_PREFIX;
        Assets.OpenBundleOf = OpenBundleOfTemplate;
    }

    /// <summary>The bundles are installed and open.</summary>
    public bool IsSuccessLoaded { get; private set; }

    /// <summary>Scenes come from bundles, not from the build: so since the first patch run began.</summary>
    public bool IsUnloadScene { get; private set; }

    /// <summary>Only what the tutorial needs is installed.</summary>
    public bool IsTutorialAssetBundle => m_isTutorialAssetBundle == true;

    /// <summary>The rest comes while the player plays.</summary>
    public bool IsDownloadWithGamePlayingMode
    {
        get => m_IsDownloadWithGamePlayingMode && IsTutorialAssetBundle;
        set => m_IsDownloadWithGamePlayingMode = value;
    }

    /// <summary>Opens no bundle before something in it is asked for.</summary>
    public bool IsLowMemoryMode { get; set; }

    /// <summary>Of bundles that exist for several languages this one is installed.</summary>
    public string ActiveVariant { get; private set; } = "english";

    public AssetBundleDownloader Downloader { get; } = new();

    /// <summary>The scene belongs to what was not downloaded yet.</summary>
    public bool NeedToDownloadAssetBundles(string sceneFileName) =>
        IsTutorialAssetBundle && !m_assetTable!.GetAllTutorialSceneNameTable().Contains(sceneFileName.ToLowerInvariant());

    /// <summary>The window of the intro, with the canvas for its messages; none when the intro has closed it.</summary>
    public void SetIntroDownloaderUI(UI_DownloadProcess? window, SceneObject? canvas)
    {
        if (window.Exists())
            window.m_CanvasTransform = canvas;
        Downloader.UIDownloader = window;
    }

    public void SetInGameDownloaderUI(UI_DownloadProcess window)
    {
        window.m_CanvasTransform = null;
        Downloader.UIDownloader = window;
    }

    public void ChangeDownloadUIMode(UI_DownloadProcess.ViewModes viewMode)
    {
        if (Downloader.UIDownloader is var window && window.Exists())
            window.ChangeMode(viewMode);
    }

    /// <summary>All bundles that this player needs, in the manifest's order.</summary>
    private string[] GetAllAssetBundles()
    {
        ActiveVariant = GameApp.ActiveLanguage.ToString().ToLowerInvariant();
        return [.. m_AssetManifest!.Names.Where(name => VariantOf(name) is not { } variant || variant == ActiveVariant)];
    }

    /// <summary>The manifest names the variants that the publisher saw; here the player's take their place.</summary>
    private string RemapVariant(string name) => VariantOf(name) is { } variant ? name[..^variant.Length] + ActiveVariant : name;

    private static string? VariantOf(string name) => name.Split('.') is [_, var variant] ? variant : null;
}
