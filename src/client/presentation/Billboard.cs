/*
 * Registers the billboard with the scene manager while it is enabled, and takes it out when
 * disabled.
 */
using Engine;

/// <summary>Turns its object to the camera.</summary>
[Addition]
public partial class Billboard : Component
{
    private bool m_reverse;

    /// <summary>Shows its back.</summary>
    [Stored, Optional]
    public bool Reverse
    {
        get => m_reverse;
        set
        {
            // A live billboard is taken out under the old value and joins again under the new one,
            // so the field must change between the two calls.
            var changesList = IsLive && value != m_reverse;
            if (changesList)
                WhenDisabled();
            m_reverse = value;
            if (changesList)
                WhenEnabled();
        }
    }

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
