using Engine;

// For developers: sounds and mixes by hand.
public partial class SoundManager
{
    private const string TemplateFolder = "Sound/Prefab/";
    private const float TestSeconds = 1;

    /// <summary>A key that starts a mix, and one that ends it.</summary>
    private static readonly (SnapshotType Type, Key Start, Key End)[] TestKeys =
    [
        (SnapshotType.VOX, Key.U, Key.J),
        (SnapshotType.Menu, Key.I, Key.K),
        (SnapshotType.VoiceChat, Key.O, Key.L),
    ];

    /// <summary>Listens to <see cref="TestKeys"/>.</summary>
    [Optional] public bool TestMode;

    /// <summary>The mixes that were asked for, as in "Default &lt; VOX &lt; Menu".</summary>
    public string Report_AppliedPreset() =>
        string.Join(" < ", _appliedPreset.Select(static mode => mode.type).Prepend(DefaultMode.type));

    public void PlayTest(string name) => Play(TemplateFolder + name, null, OutputType.SFX);

    public void PlayTestImmediate(string name) => PlayImmediate(TemplateFolder + name, null, OutputType.SFX);

    public void PlayUISoundByKeyTest(string key) => PlayUISoundByKey(key);

    public void GetTestInput()
    {
        if (!TestMode)
            return;

        foreach (var (type, start, end) in TestKeys)
        {
            if (Input.Pressed(start))
                StartMode(type, TestSeconds, ApplyType.Change);
            if (Input.Pressed(end))
                EndMode(type, ApplyType.Change);
            if (Input.Pressed(start) || Input.Pressed(end))
                Debug.Log(Report_AppliedPreset());
        }
    }
}
