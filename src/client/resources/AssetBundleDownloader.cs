using Brask.DataTypes;

/// <summary>Downloads bundles and says how far it is.</summary>
public partial class AssetBundleDownloader
{
    /// <summary>How a patch of the bundles went.</summary>
    public sealed class PatchEventArgs
    {
        public bool Cancel { get; set; }
        public PatchCancelReasons CancelReason { get; set; }
        public string Message { get; set; } = "";
    }
}
