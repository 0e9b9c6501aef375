/// <summary>
/// Maps the id of an event object to the prefab it is built from. GetItemFromPool reads the binary
/// table at the first lookup and gives null for an unknown id, while GetAll reads it anew at each
/// call and replaces the dictionary.
/// </summary>
[Table("EventObjectTable")]
public sealed class EventObjectData
{
    [CSVFieldInfo("EventObjectID", IsPrimaryKey = true)] public int EventObjectID { get; set; }
    [CSVFieldInfo("Name")] public string Name { get; set; } = "";
    [CSVFieldInfo("PrefabFileName")] public string PrefabFileName { get; set; } = "";
}

/// <summary>The templates of gates, barriers and portals.</summary>
[LoadedOnDemand]
public sealed class EventObjectDataTable : Singleton<EventObjectDataTable>, ITable
{
    private Dictionary<int, EventObjectData>? m_Items;

    public void LoadPool() => TableHelper.ReadBinary(out m_Items);

    public EventObjectData? GetItemFromPool(int index)
    {
        if (m_Items is null)
            LoadPool();
        return m_Items!.GetValueOrDefault(index);
    }

    public List<EventObjectData> GetAll()
    {
        LoadPool();
        return [.. m_Items!.Values];
    }
}
