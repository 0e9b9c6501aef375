/*
 * Adds a glow to a camera's picture, in two ways that share one life cycle. Enabling the component
 * registers it with its owner's camera and clears isInitialized; the next Apply then runs
 * Initialize, which copies the settings into the material and works out sizes, before Draw.
 * BloomLumox shrinks the picture through a chain of borrowed textures, builds it up again and
 * returns them within the same Draw. BloomLumoxOpt works between two textures that it keeps until
 * it is disabled.
 */
using Engine;

/// <summary>A bloom that a scene can put on a camera of its own: it adds its glow to the picture itself.</summary>
public abstract class StandAloneBloom : Component, ICameraEffect
{
    /// <summary>
    /// Remembered so that WhenDisabled takes the effect off the same camera that WhenEnabled put it
    /// on.
    /// </summary>
    private Camera? shownOn;
    private bool isInitialized;

    public bool IsNeeded => !Material.Shader.IsRefused;

    protected abstract PassMaterial Material { get; }

    public void Apply(RenderTexture picture, Texture depth, in PassTarget target)
    {
        if (!isInitialized)
            Initialize();
        isInitialized = true;
        Draw(picture, target);
    }

    protected abstract void Initialize();

    protected abstract void Draw(RenderTexture picture, in PassTarget target);

    /// <summary>Settings that changed meanwhile show from now on.</summary>
    protected override void WhenEnabled()
    {
        isInitialized = false;
        shownOn = Owner.Get<Camera>();
        if (shownOn.Exists())
            shownOn.Add(this);
    }

    protected override void WhenDisabled()
    {
        if (shownOn.Exists())
            shownOn.Remove(this);
    }
}

/// <summary>A wide glow, computed in small pictures whatever the size of the screen.</summary>
public sealed class BloomLumox : StandAloneBloom
{
    private const int LeastLevels = 3;

    public Settings settings = new();

    /// <summary>
    /// m_down has a slot for each level from 0 to m_iteration. m_up has m_iteration slots, and slot
    /// 0 stays empty because the last step draws straight to the target; that is why the textures
    /// are returned from slot 1 on.
    /// </summary>
    private RenderTexture[] m_down = [], m_up = [];
    private int m_iteration, m_bloomTextureWidth, m_bloomTextureHeight;
    private bool isBright;

    [Record]
    public sealed class Settings
    {
        public float threshold = 0.9f;
        public float exposure = 0.3f;
        public float radius = 2;
        public float intensity = 1;
        public bool highQuality = true;
        public bool antiFlicker;
    }

    protected override PassMaterial Material { get; } = ImageEffectShaders.NewMaterial<BloomLumox>();

    protected override void Initialize()
    {
        var screen = GameClient.Display;
        var part = settings.highQuality ? 4 : 8;
        // In high quality 1280 / 4 is 320, which becomes 512. The height keeps the screen's shape
        // at a width of 1280: a 1920 × 1080 screen gives 720, then 180, which becomes 256.
        m_bloomTextureWidth = RoundUp(1280 / part);
        m_bloomTextureHeight = RoundUp((int)((float)screen.Height / screen.Width * 1280) / part);
        isBright = BloomTextures.UseBright(Material);

        (m_iteration, var sampleScale) = BloomTextures.LevelsFor(m_bloomTextureHeight, settings.radius);
        // With fewer there would be nothing between the smallest picture and the last step.
        m_iteration = Math.Max(LeastLevels, settings.highQuality ? m_iteration : m_iteration - 1);
        (m_down, m_up) = (new RenderTexture[m_iteration + 1], new RenderTexture[m_iteration]);
        Material.Set("_Threshold", settings.threshold);
        Material.Set("_Cutoff", BloomTextures.CutoffFor(settings.threshold, settings.exposure + (settings.highQuality ? 0 : 0.1f)));
        Material.Set("_PrefilterOffs", -0.5f);
        Material.Set("_ClampCutOff", float.MaxValue);
        Material.Set("_SampleScale", sampleScale);
        Material.Set("_Intensity", settings.intensity);
        Material.Switch("ANTI_FLICKER", settings.antiFlicker);
    }

    protected override void Draw(RenderTexture picture, in PassTarget target)
    {
        var (source, width, height) = (picture, m_bloomTextureWidth, m_bloomTextureHeight);
        for (var i = 0; i <= m_iteration; i++)
        {
            m_down[i] = RenderTexture.Borrow(width, height, isBright);
            if (i > 0 && i < m_iteration)
                m_up[i] = RenderTexture.Borrow(width, height, isBright);
            // Level 0 uses pass 0, level 1 pass 1, and the smaller levels share pass 2.
            Material.Draw(source, m_down[i], Math.Min(i, 2));
            (source, width, height) = (m_down[i], width / 2, height / 2);
        }
        // Here source is the smallest picture. With m_iteration at 3, m_up[2] is drawn from
        // m_down[3] and m_down[2] with pass 3, then m_up[1] from m_up[2] and m_down[1] with pass
        // 4.
        for (var i = m_iteration - 1; i >= 1; i--)
        {
            Material.Set("_BaseTex", m_down[i]);
            Material.Draw(source, m_up[i], i > 1 ? 3 : 4);
            source = m_up[i];
        }
        Material.Set("_BaseTex", picture);
        Material.Draw(source, target, 5);

        foreach (var texture in m_down)
            texture.Return();
        foreach (var texture in m_up.AsSpan(1))
            texture.Return();
    }

    private static int RoundUp(int size) => Math.Max(2, (int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)size));
}

/// <summary>A cheap glow; the wider its radius, the smaller the picture in which it is computed.</summary>
public sealed class BloomLumoxOpt : StandAloneBloom
{
    private const float LeastRadius = 0.125f;

    public float threshold = 0.9f;
    public float radius = 2;
    public float intensity = 1;

    private RenderTexture? downsampledRT0, downsampledRT1;
    private float prevRadius;

    protected override PassMaterial Material { get; } = ImageEffectShaders.NewMaterial<BloomLumoxOpt>();

    protected override void Initialize()
    {
        var isBright = BloomTextures.UseBright(Material);
        Material.Set("_Parameter", new System.Numerics.Vector4(1, 0, threshold, intensity));
        // Threshold and intensity are set above even when the pictures can stay. The null check
        // matters at radius 0, which equals the starting prevRadius, and after WhenDisabled has
        // dropped the pictures.
        if (radius == prevRadius && downsampledRT0 is not null)
            return;

        prevRadius = radius;
        // Radius 2 divides the reference size by 16. The floor of 0.125 keeps the divisor at 1 or
        // more, so radius 0 does not divide by zero.
        var (size, part) = (BloomTextures.ReferenceResolution, MathF.Max(radius, LeastRadius) * 8);
        downsampledRT0 = new((int)(size.width / part), (int)(size.height / part), isBright, hasDepth: false);
        downsampledRT1 = new(downsampledRT0.Width, downsampledRT0.Height, isBright, hasDepth: false);
    }

    protected override void Draw(RenderTexture picture, in PassTarget target)
    {
        // The two pictures take turns, as each pass reads one and writes the other. The third pass
        // ends in downsampledRT0, so that is the one _Bloom must get.
        Material.Draw(picture, downsampledRT0!, 1);
        Material.Draw(downsampledRT0!, downsampledRT1!, 2);
        Material.Draw(downsampledRT1!, downsampledRT0!, 3);
        Material.Set("_Bloom", downsampledRT0);
        Material.Draw(picture, target);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        downsampledRT0 = downsampledRT1 = null;
    }
}
