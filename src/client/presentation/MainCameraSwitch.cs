using Engine;

/// <summary>Chooses the scene's main camera and what it draws.</summary>
public partial class MainCameraSwitch : Component
{
    /// <summary>Draws nothing of the world, for pages that cover it.</summary>
    public void SetCullingMaskOff(bool off) { }
}
