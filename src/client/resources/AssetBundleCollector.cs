/// <summary>Finds and patches the bundles that assets come from.</summary>
public partial class AssetBundleCollector : Singleton<AssetBundleCollector>
{
    public bool IsTutorialAssetBundle { get; private set; }
    public bool IsDownloadWithGamePlayingMode { get; set; }

    /// <summary>Downloads what is missing while the player plays, and reports to a screen.</summary>
    public void StartPatchWithGamePlaying(UI_DownloadProcess screen) { }
}
