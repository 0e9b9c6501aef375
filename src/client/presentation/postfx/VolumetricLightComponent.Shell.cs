/*
 * Holds settings for light shafts but draws none: IsEnabled is false whatever they say, so Reset
 * goes to Init, which switches both keywords off, and Apply has nothing to do.
 */
using Engine;

public sealed class VolumetricLightComponent(VolumetricLightComponent.BloomOptSettingsSerializedData settings) : PostProcessBaseComponent
{
    [Record]
    public sealed class BloomOptSettingsSerializedData
    {
        public bool enabled;
        public float ScatteringPow = 1;
        public float ScatteringBrigheness = 1;
        public bool EnableMaskVolume;
    }

    public BloomOptSettingsSerializedData BloomOptSettings => settings;
    public override bool IsEnabled => false;
    protected override string[] Keywords { get; } = ["VOLUME", "VOLUME_ENABLE_MASK"];

    protected override void Apply(PassMaterial uberMaterial) { }
}
