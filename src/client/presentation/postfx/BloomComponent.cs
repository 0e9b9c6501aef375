/*
 * Makes a glow picture from the bright parts of the source and hands it to the final pass as
 * _BloomTex. Apply sets the materials' values and borrows a chain of textures, each half the size
 * of the one before; Prepare then fills that chain downwards and adds it up again on the way back.
 * The textures belong to this component from Apply until the next Apply or OnDisable, which return
 * them.
 */
using Engine;

/// <summary>A wide, even glow around what is bright: the picture is halved a few times and added up again on the way back.</summary>
public sealed class BloomComponent(BloomComponent.BloomSettingsSerializedData settings) : PostProcessBaseComponent
{
    private PassMaterial? m_bloomMaterial;
    private RenderTexture?[] m_RT1 = [], m_RT2 = [];
    private int m_Iteration;

    [Record]
    public sealed class BloomSettingsSerializedData
    {
        public bool enabled;

        /// <summary>What is brighter glows.</summary>
        public float threshold = 0.9f;

        /// <summary>The higher, the sharper the threshold; 0..1.</summary>
        public float exposure = 0.3f;
        public float radius = 2;
        public float intensity = 0.3f;

        /// <summary>Nothing glows as if it were brighter than this.</summary>
        public float clampcutoff = 2;
    }

    public BloomSettingsSerializedData BloomSettings => settings;
    public override bool IsEnabled => settings.enabled;
    protected override string[] Keywords { get; } = ["BLOOM"];

    private PassMaterial Material => m_bloomMaterial ??= ImageEffectShaders.NewMaterial<BloomComponent>();

    public override void Prepare(RenderTexture source, PassMaterial uberMaterial)
    {
        base.Prepare(source, uberMaterial);
        var (down, up, last) = (m_RT1, m_RT2, m_Iteration);
        // Without borrowed textures, as after OnDisable, there is nothing to draw into.
        if (down.Length == 0)
            return;

        Material.Draw(source, down[0]!);
        // The first halving has a shader pass of its own; the later ones share another.
        for (var i = 1; i <= last; i++)
            Material.Draw(down[i - 1]!, down[i]!, i == 1 ? 1 : 2);
        var smaller = down[last]!;
        // With last = 3, down[3] is added to down[2] in up[2], and that to down[1] in up[1], which
        // becomes the result. Level 0 only feeds level 1. LevelsFor gives at least 2, so this runs
        // at least once.
        for (var i = last - 1; i >= 1; i--)
        {
            Material.Set("_BaseTex", down[i]);
            Material.Draw(smaller, up[i]!, 3);
            smaller = up[i]!;
        }
        uberMaterial.Set("_BloomTex", smaller);
    }

    public override void OnDisable()
    {
        base.OnDisable();
        ReturnTextures();
    }

    protected override void Apply(PassMaterial uberMaterial)
    {
        uberMaterial.Switch("BLOOM", true);
        var isBright = BloomTextures.UseBright(Material, uberMaterial);
        var size = BloomTextures.ReferenceResolution;
        var (width, height) = (size.width / 2, size.height / 2);
        // Must come before the arrays are made, since it sets m_Iteration, which gives their
        // length.
        MaterialValueRefresh(uberMaterial, height);
        Material.Switch("LINEAR_COLOR", !CameraPostProcessingUber.isGammaColorSpace);
        Material.Switch("GAMMA_COLOR", CameraPostProcessingUber.isGammaColorSpace);

        // The old arrays are walked by their own length, so a changed number of levels leaves no
        // texture behind.
        ReturnTextures();
        (m_RT1, m_RT2) = (new RenderTexture[m_Iteration + 1], new RenderTexture[m_Iteration + 1]);
        for (var i = 0; i <= m_Iteration; i++)
        {
            // For 1280 by 720, level 0 is 640 by 360, then come 320 by 180, 160 by 90, 80 by 45
            // and 40 by 22, as halves are rounded down.
            m_RT1[i] = RenderTexture.Borrow(width, height, isBright);
            // The way back starts from down[last] and ends at level 1, so the first and last
            // places stay empty.
            m_RT2[i] = i > 0 && i < m_Iteration ? RenderTexture.Borrow(width, height, isBright) : null;
            (width, height) = (width / 2, height / 2);
        }
    }

    /// <summary>
    /// The height is that of level 0, already halved. A height of 360 with radius 2 gives log2(360)
    /// + 2 - 6, about 4.49: 4 levels and a sample scale of about 0.99.
    /// </summary>
    private void MaterialValueRefresh(PassMaterial uberMaterial, int height)
    {
        (m_Iteration, var sampleScale) = BloomTextures.LevelsFor(height, settings.radius);
        Material.Set("_Threshold", settings.threshold);
        // Threshold 0.9 and exposure 0.3 give about 6.03; exposure 1 brings the cutoff down almost
        // to the threshold, and 0 puts it 20 above.
        Material.Set("_Cutoff", BloomTextures.CutoffFor(settings.threshold, settings.exposure));
        Material.Set("_PrefilterOffs", -0.5f);
        Material.Set("_SampleScale", sampleScale);
        Material.Set("_ClampCutOff", settings.clampcutoff);
        uberMaterial.Set("_BloomSampleScale", sampleScale);
        uberMaterial.Set("_BloomIntensity", settings.intensity);
    }

    private void ReturnTextures()
    {
        foreach (var texture in m_RT1)
            texture?.Return();
        foreach (var texture in m_RT2)
            texture?.Return();
        (m_RT1, m_RT2) = ([], []);
    }
}
