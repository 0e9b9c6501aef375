using Engine;

// What the main camera sees.
public sealed partial class MainCameraSwitch
{
    /// <summary>The layers of the scene's world.</summary>
    public int CullLayerMask { get; set; } = -1;

    /// <summary>The mask in force: 0 while the world is hidden.</summary>
    public int CurrentCullingLayerMask { get; private set; } = -1;

    internal static bool MustShowWorld =>
        MovieSceneManager.instance is var movies && movies.Exists() && movies.IsMovieSceneMode
        || UIManager.instance is var screens && screens.Exists() && screens.ScreenShotMode;

    /// <summary>Hides or shows the world. During a cut-scene and in screenshot mode it cannot be hidden.</summary>
    /// <returns>The mask before.</returns>
    public int SetCullingMaskOff(bool off)
    {
        if (off && MustShowWorld)
            return CurrentCullingLayerMask;

        var before = SetCullingMask(off ? 0 : CullLayerMask);
        Apply(CurrentCullingLayerMask);
        return before;
    }

    /// <summary>Only stores the mask; the camera keeps its own.</summary>
    /// <returns>The mask before.</returns>
    public int SetCullingMask(int mask)
    {
        var before = CurrentCullingLayerMask;
        CurrentCullingLayerMask = mask;
        return before;
    }

    /// <summary>Adds or removes one layer on the camera.</summary>
    public void SetCullingMask(bool on, string layerName)
    {
        if (Current.Exists() && Layers.IndexOf(layerName) is >= 0 and var layer)
            Apply(on ? Current.SeenLayers | 1 << layer : Current.SeenLayers & ~(1 << layer));
    }

    public void RestoreCullingMask() => Apply(CullLayerMask);

    /// <summary>The interface is never part of the world.</summary>
    /// <param name="mask">Has no effect.</param>
    public void CullingMaskUpdate(int mask)
    {
        foreach (var pair in m_cameraPairs)
            pair.Camera.SeenLayers &= ~(1 << Layers.IndexOf("UI"));
    }

    private void Apply(int mask)
    {
        if (Current.Exists())
            Current.SeenLayers = mask;
    }
}
