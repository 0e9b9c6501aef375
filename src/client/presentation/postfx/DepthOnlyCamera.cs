/*
 * Renders the map's depth with a second camera and publishes it as global shader values, which the
 * light shafts use as a mask. Create builds object, camera and component; until Init supplies the
 * depth camera, the update methods return early. Afterwards events for a new main camera or screen
 * size, and a check late in each frame, adjust the camera and publish its numbers again through
 * UpdateCameraParams.
 */
using System.Numerics;
using Engine;

/// <summary>
/// Sees how far the map is from the main camera, in a small picture. It also sees the layer "Map_Overlay", which no other
/// camera shows: there a map has the spaces in which light may be seen.
/// </summary>
public sealed class DepthOnlyCamera : Component
{
    /// <summary>
    /// The shaft shader turns this depth into distance with a fixed 100, so MostDistance must stay
    /// equal to it.
    /// </summary>
    private const float Part = 0.125f, MostDistance = 100;

    private static readonly string[] Seen = ["Map", "Map_Object", "Map_Tree", "Map_Overlay"];

    public float m_CullingDistance = 30;

    private Camera? m_DepthCamera, m_MainCamera;

    private static int Overlay => 1 << Layers.IndexOf("Map_Overlay");

    public static DepthOnlyCamera Create(SceneObject parent, Camera? mainCamera)
    {
        var holder = new SceneObject("DepthCamera", parent);
        var camera = holder.Add<Camera>();
        (camera.Order, camera.Background, camera.Shadows, camera.SeenLayers) = (-2, new Color(1, 0, 0), false, 0);
        foreach (var layer in Seen)
            camera.SeenLayers |= 1 << Layers.IndexOf(layer);
        var depth = holder.Add<DepthOnlyCamera>();
        depth.Init(camera, mainCamera);
        return depth;
    }

    public void Init(Camera depthCamera, Camera? mainCamera)
    {
        // Comes first, because the updates called below do nothing without it.
        m_DepthCamera = depthCamera;
        OnCameraChanged(mainCamera);
        OnScreenResolutionChanged();
    }

    public void OnCameraChanged(Camera? camera)
    {
        m_MainCamera = camera;
        HideOverlay();
        // Sets Far, which UpdateCameraParams then publishes, so the order matters.
        UpdateCullingDistance();
        UpdateCameraParams();
    }

    public void OnScreenResolutionChanged()
    {
        var size = Configuration.GetResolutionForOption(Configuration.ScreenResolution);
        UpdateResolution(size.width, size.height);
    }

    public void UpdateResolution(int fullWidth, int fullHeight)
    {
        if (!m_DepthCamera.Exists())
            return;

        m_DepthCamera.Target?.Return();
        // Fractions are cut off: 1366 by 768 gives 170 by 96.
        m_DepthCamera.Target = RenderTexture.Borrow((int)(fullWidth * Part), (int)(fullHeight * Part), hasDepth: true);
        // Until this runs, the global texture may still be the target just returned.
        UpdateCameraParams();
    }

    public void UpdateCameraParams()
    {
        if (!m_DepthCamera.Exists())
            return;

        var (near, far) = (m_DepthCamera.Near, m_DepthCamera.Far);
        // With near 0.5 and far 100 this is 199: the shader's 100 / (199 * (1 - depth) + 1) gives
        // 0.5 at depth 0 and 100 at depth 1.
        var range = far / near - 1;
        ShaderValues.Global.Set("_CustomDepthTexture", m_DepthCamera.Target?.Depth);
        ShaderValues.Global.Set("_CustomProjectionParam", new Vector4(1, near, far, 1 / far));
        ShaderValues.Global.Set("_CustomDepthParam", new Vector4(range, 1, range / far, 1 / far));
    }

    public void UpdateCullingDistance()
    {
        if (!m_DepthCamera.Exists())
            return;

        m_DepthCamera.Far = MostDistance;
        // By default map layers are culled beyond 40, while the overlay reaches as far as the
        // camera.
        foreach (var layer in Seen)
            m_DepthCamera.LayerCullDistances[Layers.IndexOf(layer)] = layer == "Map_Overlay" ? MostDistance : m_CullingDistance + 10;
    }

    protected override void WhenEnabled()
    {
        MainCameraSwitch.OnMainCameraChangedEvent.Add(OnCameraChanged);
        Configuration.OnScreenResolutionChangedEvent += OnScreenResolutionChanged;
        HideOverlay();
    }

    protected override void WhenDisabled()
    {
        MainCameraSwitch.OnMainCameraChangedEvent.Remove(OnCameraChanged);
        Configuration.OnScreenResolutionChangedEvent -= OnScreenResolutionChanged;
    }

    protected override void EachLateFrame()
    {
        if (!m_DepthCamera.Exists() || !m_MainCamera.Exists())
            return;

        // Nobody reads its picture without light in masked spaces.
        m_DepthCamera.Enabled = ShaderValues.Global.Get(VolumetricLightComponent.MaskKeyword).X > 0;
        // Both views must match, since the shader reads both depths at the same screen position.
        if (m_DepthCamera.FieldOfView == m_MainCamera.FieldOfView)
            return;

        m_DepthCamera.FieldOfView = m_MainCamera.FieldOfView;
        UpdateCameraParams();
    }

    protected override void WhenDestroyed() => ShaderValues.Global.Set("_CustomDepthTexture", (Texture?)null);

    /// <summary>
    /// Clears only the overlay's bit, and allows for a main camera that is missing.
    /// </summary>
    private void HideOverlay()
    {
        if (m_MainCamera.Exists())
            m_MainCamera.SeenLayers &= ~Overlay;
    }
}
