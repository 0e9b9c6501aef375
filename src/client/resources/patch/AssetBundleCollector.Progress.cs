// How far a patch run is, for whoever shows it.
public partial class AssetBundleCollector
{
    public enum ProgressDisplayTypes
    {
        None = 0,

        /// <summary>Takes stock of the installed bundles.</summary>
        AssetBundleHashGenerate = 1,
        DownloadingProgress = 2,
        Patching = 3,
        Loading = 4,
    }

    public struct ProgressInfo
    {
        public int m_currBundle;
        public int m_totalBundle;
        public ProgressDisplayTypes m_progressDisplayType;
        public long m_downloadedBytes;
        public long m_downloadedBytesPerSecond;

        public void Begin(ProgressDisplayTypes phase, int count) => (m_progressDisplayType, m_currBundle, m_totalBundle) = (phase, 0, count);
    }

    public ProgressInfo progressInfo;
}
