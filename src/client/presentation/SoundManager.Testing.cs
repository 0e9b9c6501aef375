/*
 * Lets a developer start and end mixes with keys, and play templates by name. EachFrame calls
 * GetTestInput, which does nothing unless TestMode is on; a key then goes through TestMix to
 * StartMode or EndMode, and LogModes writes the outcome. The state strings are copies, renewed
 * only by the report methods, so they can lag behind mixes that other code asks for.
 */
using Engine;

// For developers: sounds and mixes by hand.
public partial class SoundManager
{
    private const string TemplateFolder = "Sound/Prefab/";
    /// <summary>
    /// How long the change to a mix takes when a key starts it. Ending the last one goes back in
    /// the 0.5 seconds of DefaultMode, since the mix that takes over sets the time.
    /// </summary>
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

    public string ModeRequestState { get; private set; } = "";
    public string AppliedModeState { get; private set; } = "";

    /// <summary>The mixes that were asked for, as in "Default &lt; VOX &lt; Menu".</summary>
    public string _appliedPresetState { get; private set; } = "";

    public void ReportModeRequest(string operation, SnapshotType type) => ModeRequestState = $"{operation} {type}";

    public void ReportAppliedMode(SnapshotInfoClass mode) => AppliedModeState = mode.type.ToString();

    /// <summary>
    /// StartMode does not put Default in the list, so it is added in front here; with no mix asked
    /// for, the text is just "Default".
    /// </summary>
    public void Report_AppliedPreset() =>
        _appliedPresetState = string.Join(" < ", _appliedPreset.Select(static mode => mode.type).Prepend(DefaultMode.type));

    public void TEST_FieldBoss() => OnFieldBossBattleStateChanged(true);

    public void TEST_FieldBossEnd() => OnFieldBossBattleStateChanged(false);

    public void PlayTest(string name) => Play(TemplateFolder + name, null, OutputType.SFX);

    public void PlayTestImmediate(string name) => PlayImmediate(TemplateFolder + name, null, OutputType.SFX);

    public void PlayUISoundByKeyTest(string key) => PlayUISoundByKey(key);

    public void GetTestInput()
    {
        if (!TestMode)
            return;

        if (Input.Pressed(Key.Y))
            LogModes();
        if (Input.Pressed(Key.H))
            TestMix(SnapshotType.Default, starts: false);
        foreach (var (type, start, end) in TestKeys)
        {
            if (Input.Pressed(start))
                TestMix(type, starts: true);
            if (Input.Pressed(end))
                TestMix(type, starts: false);
        }
    }

    private void TestMix(SnapshotType type, bool starts)
    {
        if (starts)
            StartMode(type, TestSeconds, ApplyType.Change);
        else
            EndMode(type, ApplyType.Change);
        ReportModeRequest(starts ? nameof(StartMode) : nameof(EndMode), type);
        LogModes();
    }

    private void LogModes()
    {
        Report_AppliedPreset();
        ReportAppliedMode(GetCurrentPreset());
        Debug.Log($"{ModeRequestState}: {AppliedModeState} is heard ({_appliedPresetState})");
    }
}
