using Engine;

public sealed partial class UIManager
{
    private const float OutOfPicture = 10000;

    /// <summary>Layers whose screens make way for a picture of the world.</summary>
    public List<UILayer> m_uiScreenShotLayers = [];

    /// <summary>They go sideways: what stands at the upper or lower edge is moved up and down whenever another one comes or goes there.</summary>
    private readonly Dictionary<SceneObject, float> m_placesBeforeScreenShot = [];

    public List<UILayer> UIScreenShotLayers => m_uiScreenShotLayers;

    /// <summary>The player is about to take a picture.</summary>
    public bool ScreenShotMode { get; set; }

    /// <summary>Moves all screens but some out of the picture, and back. To be called late in every frame while it is on.</summary>
    public void UpdateScreenShotMode(IReadOnlyList<SceneObject> keep, bool on)
    {
        if (!on)
        {
            foreach (var (screen, place) in m_placesBeforeScreenShot)
            {
                if (screen.Exists())
                    screen.LocalPosition = screen.LocalPosition with { X = place };
            }
            m_placesBeforeScreenShot.Clear();
            return;
        }

        foreach (var layer in m_uiScreenShotLayers)
        {
            foreach (var screen in layer.Owner.Children)
            {
                if (screen.LocalPosition.X > OutOfPicture / 2 || keep.Contains(screen))
                    continue;

                // It is new, or has taken its place again, as every note of what a kill has brought.
                m_placesBeforeScreenShot[screen] = screen.LocalPosition.X;
                screen.LocalPosition = screen.LocalPosition with { X = OutOfPicture };
            }
        }
    }
}
