using System.Numerics;
using Engine;

/// <summary>
/// A level surface of water. Just before a camera draws it, it draws what the water mirrors, and in the refractive mode what
/// lies below it; waves run over it all the time.
/// </summary>
public sealed class WaterLumox : Component
{
    public enum WaterMode
    {
        Simple = 0,
        Reflective = 1,
        Refractive = 2,
    }

    public WaterMode waterMode = WaterMode.Reflective;

    /// <summary>The views of the water have no shadows.</summary>
    public bool disablePixelLights = true;

    /// <summary>Width and height of its views.</summary>
    public int textureSize = 256;

    /// <summary>The views are cut off this far above the water, or gaps would show at the shore.</summary>
    public float clipPlaneOffset = 0.07f;

    /// <summary>A bit for each layer that is mirrored, and that is seen below the surface.</summary>
    public int reflectLayers = -1, refractLayers = -1;

    private readonly Dictionary<Camera, View> m_ReflectionCameras = [], m_RefractionCameras = [];
    private RenderTexture? m_ReflectionTexture, m_RefractionTexture;
    private WaterMode m_prevWaterMode;
    private Visual? surface;
    private double began;

    /// <summary>Where the last camera stood that was about to draw water.</summary>
    public static Vector3 CameraPosition { get; private set; }

    /// <summary>Draws its views anew; else it keeps the last ones.</summary>
    public bool UseCameraEffect { get; set; } = true;

    /// <summary>Each view draws the world once more: only for those who want the best picture.</summary>
    private static bool AreViewsWanted => Configuration.EffectLevel >= Configuration.BasicOption.HIGH;

    private Material? Material => surface.Exists() && surface.Materials.Count > 0 ? surface.Materials[0] : null;

    protected override void WhenCreated()
    {
        (m_prevWaterMode, began) = (waterMode, Clock.PreciseTime);
        surface = Owner.Get<Visual>();
    }

    protected override void WhenEnabled() => Camera.WillDraw.Add(OnWillDraw);

    protected override void WhenDisabled()
    {
        Camera.WillDraw.Remove(OnWillDraw);
        DropViews();
    }

    protected override void EachFrame()
    {
        if (Material is not { } material)
            return;

        var scale = material.GetFloat(Waves.Scale);
        Waves.Move(surface!, material.Get(Waves.Speed), new(scale, scale, scale * 0.4f, scale * 0.45f), Clock.PreciseTime - began);
    }

    private void OnWillDraw(Camera camera)
    {
        if (Material is not { } material || !surface!.Enabled || !surface.IsSeenBy(camera))
            return;

        CheckChangeWaterModeShader(material);
        CameraPosition = camera.Owner.Position;
        var mode = (WaterMode)Math.Min((int)FindHardwareWaterSupport(material), (int)waterMode);
        if (!AreViewsWanted)
            DropViews();
        else if (UseCameraEffect && mode >= WaterMode.Reflective)
            DrawViews(camera, mode);

        if (mode == WaterMode.Reflective)
            return;

        ShaderValues.Global.Set("WATER_SIMPLE", mode == WaterMode.Simple ? 1 : 0);
        ShaderValues.Global.Set("WATER_REFLECTIVE", 0);
        ShaderValues.Global.Set("WATER_REFRACTIVE", mode == WaterMode.Refractive ? 1 : 0);
    }

    private void CheckChangeWaterModeShader(Material material)
    {
        if (waterMode == m_prevWaterMode)
            return;

        material.Shading = waterMode == WaterMode.Reflective ? Shading.MirrorWater : Shading.Water;
        m_prevWaterMode = waterMode;
    }

    /// <summary>The most that the material can show.</summary>
    private static WaterMode FindHardwareWaterSupport(Material material) => material.Shading switch
    {
        Shading.Water => WaterMode.Refractive,
        Shading.MirrorWater => WaterMode.Reflective,
        _ => WaterMode.Simple,
    };

    private void DrawViews(Camera camera, WaterMode mode)
    {
        var normal = Owner.Up;
        var height = Vector3.Dot(normal, Owner.Position) + clipPlaneOffset;
        Draw(m_ReflectionCameras, ref m_ReflectionTexture, "_ReflectionTex", new(normal, -height), isMirror: true, reflectLayers);
        if (mode == WaterMode.Refractive)
            Draw(m_RefractionCameras, ref m_RefractionTexture, "_RefractionTex", new(-normal, height), isMirror: false, refractLayers);

        void Draw(Dictionary<Camera, View> views, ref RenderTexture? texture, string name, Plane plane, bool isMirror, int layers)
        {
            if (texture?.Width != textureSize)
                texture = new(textureSize, textureSize);
            if (!views.TryGetValue(camera, out var view))
                views.Add(camera, view = new());
            (view.Target, view.Background, view.Shadows) = (texture, camera.Background ?? Color.Black, camera.Shadows && !disablePixelLights);
            view.Layers = (uint)(layers & ~(1 << Owner.Layer));
            view.Follow(camera.View, plane, isMirror);
            WorldSystem.Running?.Draw(view);
            surface!.Values!.Set(name, texture);
        }
    }

    private void DropViews()
    {
        if (m_ReflectionTexture is null && m_RefractionTexture is null)
            return;

        m_ReflectionCameras.Clear();
        m_RefractionCameras.Clear();
        m_ReflectionTexture = m_RefractionTexture = null;
        if (!surface.Exists() || surface.Values is not { } values)
            return;

        values.Set("_ReflectionTex", (Texture?)null);
        values.Set("_RefractionTex", (Texture?)null);
    }
}
