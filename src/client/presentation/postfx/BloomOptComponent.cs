/*
 * Draws the source into a quarter-size texture, blurs it back and forth between two such textures
 * and gives the result to the final pass as _BloomTex. Apply borrows the pair and keeps it while
 * radius and size are unchanged; Prepare does the drawing for each picture. OnDisable returns both
 * textures, after which Prepare draws nothing until Apply has borrowed new ones.
 */
using System.Numerics;
using Engine;

/// <summary>A cheap glow around what is bright: blurred at a quarter of the resolution.</summary>
public sealed class BloomOptComponent(BloomOptComponent.BloomOptSettingsSerializedData settings) : PostProcessBaseComponent
{
    private PassMaterial? m_bloomOptMaterial;
    private RenderTexture? m_downsampledRT0, m_downsampledRT1;
    private float m_prevRadius;

    [Record]
    public sealed class BloomOptSettingsSerializedData
    {
        public bool enabled;

        /// <summary>What is brighter glows.</summary>
        public float threshold = 0.9f;
        public float radius = 2;
        public float intensity = 1;
        public int blurIterations = 3;
    }

    public BloomOptSettingsSerializedData BloomOptSettings => settings;
    public override bool IsEnabled => settings.enabled;
    protected override string[] Keywords { get; } = ["BLOOM_OPT"];

    private PassMaterial Material => m_bloomOptMaterial ??= ImageEffectShaders.NewMaterial<BloomOptComponent>();

    public override void Prepare(RenderTexture source, PassMaterial uberMaterial)
    {
        base.Prepare(source, uberMaterial);
        if (m_downsampledRT0 is not { } first || m_downsampledRT1 is not { } second)
            return;

        CustomGraphicsBlit(source, first, Material, 0);
        Blur(settings.radius);
        // These rounds come on top of the one above: radius 2 and 3 iterations blur with spreads
        // 2, 2, 3 and 4, and 0 iterations still leave one blur.
        for (var i = 0; i < settings.blurIterations; i++)
            Blur(settings.radius + i);
        uberMaterial.Set("_BloomTex", first);

        // Each round goes to the second texture and back, so the result always ends in the first,
        // which is the one handed on.
        void Blur(float spread)
        {
            // The vector is replaced as a whole, so threshold and intensity have to be given again
            // with each spread.
            Material.Set("_Parameter", new Vector4(spread, 0, settings.threshold, settings.intensity));
            Material.Draw(first, second, 1);
            Material.Draw(second, first, 2);
        }
    }

    public override void OnDisable()
    {
        base.OnDisable();
        ReturnTextures();
    }

    protected override void Apply(PassMaterial uberMaterial)
    {
        uberMaterial.Switch("BLOOM_OPT", true);
        var isBright = BloomTextures.UseBright(Material, uberMaterial);
        Material.Set("_Parameter", new Vector4(1, 0, settings.threshold, settings.intensity));
        var size = BloomTextures.ReferenceResolution;
        // The fraction is cut off: 1280 by 720 becomes 320 by 180.
        var (width, height) = ((int)(size.width * 0.25f), (int)(size.height * 0.25f));
        // After ReturnTextures the first texture is null, so this fails and a new pair is borrowed
        // even if radius and size are the same.
        if (settings.radius == m_prevRadius && m_downsampledRT0 is { } kept && (kept.Width, kept.Height) == (width, height))
            return;

        m_prevRadius = settings.radius;
        Material.Switch("USE_HIGHQUALITY", true);
        // The old pair goes back first, because the fields that hold it are overwritten next.
        ReturnTextures();
        m_downsampledRT0 = RenderTexture.Borrow(width, height, isBright);
        m_downsampledRT1 = RenderTexture.Borrow(width, height, isBright);
    }

    private void ReturnTextures()
    {
        m_downsampledRT0?.Return();
        m_downsampledRT1?.Return();
        // Cleared so that a second call returns nothing twice and Prepare can tell that there are
        // no textures.
        m_downsampledRT0 = m_downsampledRT1 = null;
    }
}
