/// <summary>A content that the daily guide lists.</summary>
[Table("TBL_GUIDE")]
public sealed class DailyGuideData
{
    /// <summary>Its place in the list.</summary>
    [CSVFieldInfo("guide_index")] public int Index { get; set; }
    [CSVFieldInfo("content_type", IsPrimaryKey = true)] public E_CONTENT_TYPE ContentType { get; set; }
    [CSVFieldInfo("guide_name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("guide_icon", IsSprite = true)] public string Icon { get; set; } = "";
}

public sealed class DailyGuideDataTable : Singleton<DailyGuideDataTable>, ITable
{
    /// <summary>
    /// Keyed by content type. It is empty until LoadPool replaces it, and Get finds nothing before
    /// that.
    /// </summary>
    private Dictionary<E_CONTENT_TYPE, DailyGuideData> m_DataDictionary = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_DataDictionary);

    /// <summary>
    /// Null means that the guide does not list the content: DailyGuideManager then leaves the entry
    /// out at login, and ContentOrder falls back to 0.
    /// </summary>
    public DailyGuideData? Get(E_CONTENT_TYPE contentType) => m_DataDictionary.GetValueOrDefault(contentType);
}
