using Engine;

/// <summary>How many wait in front of the player for a place on the server.</summary>
[PlainTemplate(false)]
public partial class UI_ServerWait_Popup : UIBase
{
    public void Init(uint queueCount) { }

    /// <summary>A queue that clears at once is never seen.</summary>
    public void OpenWithDelay() { }

    public void DecreaseWaitQueue(uint popCount) { }
}
