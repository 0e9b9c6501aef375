using Engine;

public sealed partial class UIManager
{
    private const float OutOfPicture = 10000;

    /// <summary>Layers whose screens make way for a picture of the world.</summary>
    public List<UILayer> m_uiScreenShotLayers = [];

    /// <summary>They go sideways: what stands at the upper or lower edge is moved up and down whenever another one comes or goes there.</summary>
    private readonly Dictionary<SceneObject, float> m_placesBeforeScreenShot = [];
    private int m_ScreenShotTrnasChildCnt = -1;

    public List<UILayer> UIScreenShotLayers => m_uiScreenShotLayers;

    /// <summary>The player is about to take a picture.</summary>
    public bool ScreenShotMode { get; set; }

    /// <summary>Moves all screens but some out of the picture, and back. May be called in every frame while it is on.</summary>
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
            m_ScreenShotTrnasChildCnt = -1;
            return;
        }

        var count = 0;
        foreach (var layer in m_uiScreenShotLayers)
            count += layer.Owner.Children.Count;
        if (count == m_ScreenShotTrnasChildCnt)
            return;

        m_ScreenShotTrnasChildCnt = count;
        foreach (var layer in m_uiScreenShotLayers)
        {
            foreach (var screen in layer.Owner.Children)
            {
                if (!keep.Contains(screen) && m_placesBeforeScreenShot.TryAdd(screen, screen.LocalPosition.X))
                    screen.LocalPosition = screen.LocalPosition with { X = OutOfPicture };
            }
        }
    }
}
