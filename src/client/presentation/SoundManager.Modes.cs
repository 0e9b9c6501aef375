using Engine;

// Screens, speech and films each want another mix. Of all that were asked for and not ended, the one that matters most is heard.
public partial class SoundManager
{
    public enum SnapshotType
    {
        Default = 0,
        VOX = 1,
        VoiceChat = 2,
        Menu = 3,
        MovieScene = 4,
        Count = 5,
    }

    public enum ApplyType
    {
        /// <summary>Beside those that were asked for.</summary>
        Change = 0,

        /// <summary>In place of them all.</summary>
        Force = 1,
        Count = 2,
    }

    /// <summary>A mix that was asked for.</summary>
    /// <param name="duration">Seconds that the change to it takes, whenever that is.</param>
    public sealed class SnapshotInfoClass(SnapshotType type, float duration)
    {
        public readonly SnapshotType type = type;
        public readonly float duration = duration;
    }

    private static readonly SnapshotInfoClass DefaultMode = new(SnapshotType.Default, 0.5f);

    /// <summary>By <see cref="SnapshotType"/>: a friend's voice counts for more than a menu.</summary>
    private static readonly int[] PRESET_PRIORITY = [0, 1, 3, 2, 4];

    /// <summary>By <see cref="SnapshotType"/>, in decibels.</summary>
    private static readonly SoundMix[] _presetPool =
    [
        SoundMix.Plain,
        new("VOX", new() { ["Music"] = -7, ["SFX"] = -5, ["Ambient"] = -5, ["N_VOX"] = -8 }),
        new("VoiceChat", new() { ["Music"] = -12, ["SFX"] = -9, ["Ambient"] = -9, ["VOX"] = -6, ["N_VOX"] = -12 }),
        new("Menu", new() { ["Music"] = -3, ["SFX"] = -12, ["Ambient"] = -9, ["N_VOX"] = -12 }),
        new("MovieScene", new() { ["SFX"] = -12, ["Ambient"] = -12, ["N_VOX"] = -20, ["UI"] = -6 }),
    ];

    /// <summary>The least important first.</summary>
    private readonly List<SnapshotInfoClass> _appliedPreset = [];

    public int AppliedPresetCount => _appliedPreset.Count;

    public SnapshotInfoClass GetCurrentPreset() => _appliedPreset.Count > 0 ? _appliedPreset[^1] : DefaultMode;

    /// <summary>Asks for a mix until <see cref="EndMode"/>. Asking twice is asking once.</summary>
    public void StartMode(SnapshotType type, float seconds, ApplyType apply)
    {
        var before = GetCurrentPreset();
        if (apply == ApplyType.Force)
            _appliedPreset.Clear();
        else if (apply != ApplyType.Change)
            return;

        if (type != SnapshotType.Default && !_appliedPreset.Exists(mode => mode.type == type))
            Insert(new(type, seconds));
        ApplyUnless(before);
    }

    public void EndMode(SnapshotType type, ApplyType apply)
    {
        var before = GetCurrentPreset();
        if (apply == ApplyType.Force)
            _appliedPreset.Clear();
        else if (apply == ApplyType.Change)
            _appliedPreset.RemoveAll(mode => mode.type == type);
        ApplyUnless(before);
    }

    private void Insert(SnapshotInfoClass mode)
    {
        var place = _appliedPreset.FindIndex(other => PRESET_PRIORITY[(int)other.type] > PRESET_PRIORITY[(int)mode.type]);
        _appliedPreset.Insert(place < 0 ? _appliedPreset.Count : place, mode);
    }

    private void ApplyUnless(SnapshotInfoClass before)
    {
        if (GetCurrentPreset() is var now && now.type != before.type)
            SoundMixer.ChangeTo(_presetPool[(int)now.type], now.duration);
    }
}
