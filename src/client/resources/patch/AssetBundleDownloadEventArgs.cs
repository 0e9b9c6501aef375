using Brask.DataTypes;

/// <summary>How an attempt to patch the bundles went.</summary>
public sealed class AssetBundleDownloadEventArgs
{
    public bool Cancel { get; set; }
    public PatchCancelReasons CancelReason { get; private set; }

    /// <summary>Trying again would not help.</summary>
    public bool NoRetry { get; private set; }

    /// <summary>For the player; empty where the reason says enough.</summary>
    public string CancelReasonMessage { get; private set; } = "";

    public void Fail(PatchCancelReasons reason, string message = "", bool noRetry = false) =>
        (Cancel, CancelReason, CancelReasonMessage, NoRetry) = (true, reason, message, noRetry);
}
