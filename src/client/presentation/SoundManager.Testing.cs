using Engine;

// For developers: sounds and mixes by hand.
public partial class SoundManager
{
    private const string TemplateFolder = "Sound/Prefab/";
    private const float TestSeconds = 1;

    /// <summary>Keys start and end the mixes.</summary>
    [Optional] public bool TestMode;

    /// <summary>The mixes that were asked for, as in "Default &lt; VOX &lt; Menu".</summary>
    public string Report_AppliedPreset() =>
        string.Join(" < ", _appliedPreset.Select(static mode => mode.type).Prepend(DefaultMode.type));

    public void PlayTest(string name) => Play(TemplateFolder + name, null, OutputType.SFX);

    public void PlayTestImmediate(string name) => PlayImmediate(TemplateFolder + name, null, OutputType.SFX);

    public void PlayUISoundByKeyTest(string key) => PlayUISoundByKey(key);
}
