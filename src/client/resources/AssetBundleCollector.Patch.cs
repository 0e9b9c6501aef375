using System.Collections;
using Engine;

// Brings the installed bundles up to date.
public partial class AssetBundleCollector
{
    public enum DownloadQueryTypes
    {
        None = 0,
        Download = 1,

        /// <summary>While the prologue or the game is played, without a question or a message.</summary>
        DownloadWithGamePlaying = 2,
    }

    public IEnumerator CoPatchAssetBundle(string serverAddress, AssetBundleDownloader.PatchEventArgs e, DownloadQueryTypes query)
    {
        yield break;
    }

    /// <summary>Goes on with what the tutorial did not need.</summary>
    public IEnumerator CoPatchAssetBundlesAfterTutorial(AssetBundleDownloader.PatchEventArgs e)
    {
        yield break;
    }

    /// <summary>The window of the intro, with the canvas for its messages; none when the intro has closed it.</summary>
    public void SetIntroDownloaderUI(UI_DownloadProcess? window, SceneObject? canvas) { }

    /// <summary>Opens the bundle with the tables.</summary>
    public IEnumerator LoadDataTableAsync()
    {
        yield break;
    }
}
