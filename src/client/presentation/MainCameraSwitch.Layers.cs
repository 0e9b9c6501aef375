using Engine;

// What the main camera sees.
public sealed partial class MainCameraSwitch
{
    /// <summary>A screen covers the world, though a cut-scene may show it meanwhile.</summary>
    private bool isCovered;

    /// <summary>The layers of the scene's world.</summary>
    public int CullLayerMask { get; set; } = -1;

    /// <summary>The mask in force: 0 while the world is hidden.</summary>
    public int CurrentCullingLayerMask { get; private set; } = -1;

    internal static bool MustShowWorld =>
        MovieSceneManager.instance is var movies && movies.Exists() && movies.IsMovieSceneMode
        || UIManager.instance is var screens && screens.Exists() && screens.ScreenShotMode;

    /// <summary>Hides or shows the world. During a cut-scene and in screenshot mode it stays in view, and is hidden after a cut-scene.</summary>
    /// <returns>The mask before.</returns>
    public int SetCullingMaskOff(bool off)
    {
        var before = CurrentCullingLayerMask;
        isCovered = off;
        ShowWorld(!off);
        return before;
    }

    /// <summary>Shows the world for a cut-scene, or hides it again if a screen covers it by then.</summary>
    public void ShowWorld(bool show)
    {
        if (!show && (!isCovered || MustShowWorld))
            return;

        SetCullingMask(show ? CullLayerMask : 0);
        RestoreCullingMask();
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

    /// <summary>Takes back what was added and removed.</summary>
    public void RestoreCullingMask() => Apply(CurrentCullingLayerMask);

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
