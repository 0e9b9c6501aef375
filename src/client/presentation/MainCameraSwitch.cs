using Engine;

/// <summary>Chooses the scene's main camera and what it draws.</summary>
public partial class MainCameraSwitch : Component
{
    /// <summary>Another camera shows the scene now.</summary>
    public static XAction<Camera?> OnMainCameraChangedEvent { get; } = new();

    /// <summary>Draws nothing of the world, for pages that cover it.</summary>
    public void SetCullingMaskOff(bool off) { }

    /// <summary>Whether the player hears from its cameras.</summary>
    public void EnableAudioListeners(bool enable) { }
}
