public partial class SpecializeInformation
{
    public void ApplyPreset() { }

    public void OnCharacterAwaken() { }

    public void OnChangeCharacterAwaken() { }

    /// <summary>
    /// Keeps no reference to the preset, so ApplyPreset does not depend on this call.
    /// </summary>
    public void SetPresetInfo(SpecializePresetData preset) { }
}
