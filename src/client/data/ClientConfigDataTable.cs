using Engine;

/// <summary>A number, switch or text that tunes the client. Each view reads the text as its type; one that does not fit fails.</summary>
[Table("TBL_CLIENT_CONFIG")]
public partial class ClientConfigData
{
    /// <summary>The key of the event page's address.</summary>
    public static string EventInfoURL = Keys.EventInfoURL_Work;

    private GenericValue<string, int>? m_intValue;
    private GenericValue<string, float>? m_floatValue;
    private GenericValue<string, bool>? m_boolValue;
    private GenericValue<string, string>? m_stringValue;
    private GenericValue<string, Ease>? m_easeValue;

    [CSVFieldInfo("key", IsPrimaryKey = true)] public string Key { get; set; } = "";
    [CSVFieldInfo("value")] public string RawValue { get; set; } = "";

    public int IntValue => (m_intValue ??= new(RawValue)).Value;
    public float FloatValue => (m_floatValue ??= new(RawValue)).Value;
    public bool BoolValue => (m_boolValue ??= new(RawValue)).Value;
    public string StringValue => (m_stringValue ??= new(RawValue)).Value;
    public Ease EaseValue => (m_easeValue ??= new(RawValue)).Value;
}

public sealed class ClientConfigDataTable : Singleton<ClientConfigDataTable>, ITable
{
    private Dictionary<string, ClientConfigData>? m_Items;

    public void LoadPool() => TableHelper.ReadBinary(out m_Items);

    /// <summary>Reads the copy that ships with the client, for the prologue.</summary>
    public void LoadPoolCSV() => m_Items = TableHelper.ReadCSV<string, ClientConfigData>(
        SystemDefine.UI_PREPLAY_TABLE_PATH, TableHelper.GetTableName<ClientConfigData>());

    public void ClearList() => m_Items = null;

    public ClientConfigData? Get(string key) => m_Items!.GetValueOrDefault(key);

    public int FindIntValue(string key, int defaultValue) => Get(key)?.IntValue ?? defaultValue;

    public float FindFloatValue(string key, float defaultValue) => Get(key)?.FloatValue ?? defaultValue;
}
