using Engine;

public partial class MainCameraSwitch
{
    /// <summary>Another camera shows the scene now.</summary>
    public static XAction<Camera?> OnMainCameraChangedEvent { get; } = new();

    /// <summary>Whether the player hears from its cameras.</summary>
    public void EnableAudioListeners(bool enable) { }
}
