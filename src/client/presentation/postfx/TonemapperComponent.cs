/*
 * Switches on one of two tone curves in the uber material and passes it the exposure, when Reset
 * finds the step enabled and calls Apply.
 */
using Engine;

/// <summary>Chooses the tone curve: how bright light is shown without being cut off.</summary>
public sealed class TonemapperComponent(TonemapperComponent.TonemapperSettingsSerializedData settings) : PostProcessBaseComponent
{
    public enum Tonemapper
    {
        Photographic = 0,
        ACES = 1,
    }

    [Record]
    public sealed class TonemapperSettingsSerializedData
    {
        public bool enabled;
        public Tonemapper tonemapper;
        public float exposure = 1;

        /// <summary>Kept for authors; the picture does not use it.</summary>
        public Curve curve = new((0, 0), (1, 1));
    }

    public TonemapperSettingsSerializedData TonemapperSettings => settings;
    public override bool IsEnabled => settings.enabled;
    /// <summary>
    /// Both curves must be listed, because Init switches off just these names when the step is
    /// turned off.
    /// </summary>
    protected override string[] Keywords { get; } = ["TONEMAPPING_PHOTOGRAPHIC", "TONEMAPPING_ACES"];

    protected override void Apply(PassMaterial uberMaterial)
    {
        // Both switches are set, so choosing one curve turns the other off. A value outside the
        // enum leaves them as they were, and only the exposure changes.
        if (settings.tonemapper is Tonemapper.Photographic or Tonemapper.ACES)
        {
            uberMaterial.Switch("TONEMAPPING_PHOTOGRAPHIC", settings.tonemapper == Tonemapper.Photographic);
            uberMaterial.Switch("TONEMAPPING_ACES", settings.tonemapper == Tonemapper.ACES);
        }
        uberMaterial.Set("_Exposure", settings.exposure);
    }
}
