/*
 * Blurs the picture it is given by drawing it into a borrowed texture and back, a little wider
 * each round. CameraPostProcessingUber calls it for a captured copy, outside its row of steps,
 * because Prepare overwrites its source.
 */
using System.Numerics;
using Engine;

/// <summary>Blurs a captured picture in place.</summary>
public sealed class BlurOptComponent(BlurOptComponent.BlurOptSettingsSerializedData settings) : PostProcessBaseComponent
{
    private PassMaterial? m_blurOptMaterial;

    [Record]
    public sealed class BlurOptSettingsSerializedData
    {
        public bool enabled;
        public float blurSize = 3;
        public int blurIterations = 2;
    }

    public BlurOptSettingsSerializedData BlurOptSettings => settings;
    public override bool IsEnabled => settings.enabled;
    protected override string[] Keywords { get; } = ["BLUR_OPT"];

    private PassMaterial Material => m_blurOptMaterial ??= ImageEffectShaders.NewMaterial<BlurOptComponent>();

    public override void Prepare(RenderTexture source, PassMaterial uberMaterial)
    {
        base.Prepare(source, uberMaterial);
        // Borrowed for this call only, in the size and format of the source.
        var temporary = RenderTexture.Borrow(source.Width, source.Height, source.IsBright);
        for (var i = 0; i < settings.blurIterations; i++)
        {
            // Size 3 gives spreads of 0.75 and 1.75 in two rounds; with no rounds the picture
            // stays as it was.
            var spread = settings.blurSize * 0.25f + i;
            Material.Set("_Parameter", new Vector4(spread, -spread, 0, 0));
            Material.Draw(source, temporary, 1);
            Material.Draw(temporary, source, 2);
        }
        temporary.Return();
    }

    protected override void Apply(PassMaterial uberMaterial) => uberMaterial.Switch("BLUR_OPT", true);
}
