namespace Brask.DataTypes;

/// <summary>The music of a scene.</summary>
[Table(SystemDefine.TableFileNames.BgmPreset)]
public sealed class BgmPresetData
{
    [CSVFieldInfo("Index", IsPrimaryKey = true)] public int Index { get; set; }

    /// <summary>Its tracks, with slashes between them.</summary>
    [CSVFieldInfo("AudioKey")] public string AudioKey { get; set; } = "";

    /// <summary>Seconds without music after a track: at least, and at most.</summary>
    [CSVFieldInfo("IntervalMin")] public float IntervalMin { get; set; }
    [CSVFieldInfo("IntervalMax")] public float IntervalMax { get; set; }

    public List<AudioKey> AudioKeyList { get; set; } = [];
}
