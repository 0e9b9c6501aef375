using Engine;

/// <summary>A rule of the game that client and server share. A text that does not read as a view's type gives its zero.</summary>
[Table("TBL_COMMON_CONFIG")]
public partial class CommonConfigData
{
    private int? m_IntValue;
    private float? m_FloatValue;
    private bool? m_BoolValue;
    private int[]? m_IntArrayValue;
    private Ease? m_EaseValue;

    [CSVFieldInfo("key", IsPrimaryKey = true)] public string Key { get; set; } = "";
    [CSVFieldInfo("value")] public string RawValue { get; set; } = "";

    public string StringValue => RawValue;
    public int IntValue => m_IntValue ??= RawValue.ToInt32();
    public float FloatValue => m_FloatValue ??= RawValue.ToFloat();
    public bool BoolValue => m_BoolValue ??= RawValue.ToBool();
    public int[] IntArrayValue => m_IntArrayValue ??= RawValue.ToInt32Array(',');

    /// <summary>Fails for a name that is no easing curve.</summary>
    public Ease EaseValue => m_EaseValue ??= RawValue.ToEnum<Ease>();

    /// <summary>The value is pairs of a stat and how much it rises.</summary>
    public void AddStats(StatusCollection status)
    {
        foreach (var bonus in IntArrayValue.Chunk(2))
            status.AddRoughValues((bonus[0], bonus[1]));
    }
}

public sealed class CommonConfigDataTable : Singleton<CommonConfigDataTable>, ITable
{
    private Dictionary<string, CommonConfigData>? m_Items;

    public void LoadPool()
    {
        TableHelper.ReadBinary(out m_Items);
        DamageCalc.ReloadMapTypeRatioMap();
    }

    /// <summary>Reads the copy that ships with the client, for the prologue.</summary>
    public void LoadPoolCSV()
    {
        m_Items = TableHelper.ReadCSV<string, CommonConfigData>(SystemDefine.UI_PREPLAY_TABLE_PATH, TableHelper.GetTableName<CommonConfigData>());
        DamageCalc.ReloadMapTypeRatioMap();
    }

    public void ClearList() => m_Items = null;

    public CommonConfigData? GetItemFromPool(string key) => m_Items?.GetValueOrDefault(key);

    public int FindIntValue(string key, int defaultValue) => GetItemFromPool(key)?.IntValue ?? defaultValue;

    public float FindFloatValue(string key, float defaultValue) => GetItemFromPool(key)?.FloatValue ?? defaultValue;
}
