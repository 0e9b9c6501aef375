[Table("EventObjectTable")]
public sealed class EventObjectData
{
    [CSVFieldInfo("EventObjectID", IsPrimaryKey = true)] public int EventObjectID { get; set; }
    [CSVFieldInfo("Name")] public string Name { get; set; } = "";
    [CSVFieldInfo("PrefabFileName")] public string PrefabFileName { get; set; } = "";
}

/// <summary>The templates of gates, barriers and portals.</summary>
public sealed class EventObjectDataTable : Singleton<EventObjectDataTable>
{
    private Dictionary<int, EventObjectData>? m_Items;

    public EventObjectData? GetItemFromPool(int index)
    {
        if (m_Items is null)
            GetAll();
        return m_Items!.GetValueOrDefault(index);
    }

    public List<EventObjectData> GetAll()
    {
        TableHelper.ReadBinary(out m_Items);
        return [.. m_Items.Values];
    }
}
