using Engine;

/// <summary>Turns its object to the camera.</summary>
[Addition]
public partial class Billboard : Component
{
    /// <summary>Shows its back.</summary>
    [Stored, Optional] public bool Reverse { get; set; }

    protected override void WhenEnabled()
    {
        if (SceneManager.instance.Exists())
            SceneManager.instance.ConnectBilboard(this);
    }

    protected override void WhenDisabled()
    {
        if (SceneManager.instance.Exists())
            SceneManager.instance.DisconnectBilboard(this);
    }
}
