/// <summary>Something that the whole system shows in one way, such as coins.</summary>
[Table(SystemDefine.SYSTEM_RESOURCE_TABLE_FILENAME)]
public sealed class SystemResourceData
{
    [CSVFieldInfo("ID")] public int ID { get; set; }
    [CSVFieldInfo("Name", IsPrimaryKey = true, Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("PrefabFile")] public string PrefabFile { get; set; } = "";
    [CSVFieldInfo("NameText")] public string NameText { get; set; } = "";
}

public sealed class SystemResourceDataTable : Singleton<SystemResourceDataTable>
{
    /// <summary>
    /// Starts empty, so before LoadPool Get returns null, just as it does for a name without a row.
    /// </summary>
    private Dictionary<string, SystemResourceData> m_Dictionary = [];

    /// <summary>
    /// Replaces the whole dictionary; rows of an earlier load are not merged in.
    /// </summary>
    public void LoadPool() => TableHelper.ReadBinary(out m_Dictionary);

    /// <summary>
    /// The name must not be null, which the dictionary rejects with an exception.
    /// </summary>
    public SystemResourceData? Get(string name) => m_Dictionary.GetValueOrDefault(name);
}
