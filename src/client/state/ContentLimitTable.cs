[Table("TBL_CONTENT_LIMIT")]
public sealed class ContentLimitData
{
    private string[]? m_SplitParamStrings;

    [CSVFieldInfo("ContentType")] public E_CONTENT_TYPE ContentType { get; set; }
    [CSVFieldInfo("LimitType")] public E_LIMIT_TYPE LimitType { get; set; }

    /// <summary>A level, a grade or a list of quests "5,7"; a slash parts what holds for Tarsk from what holds for Hollin.</summary>
    [CSVFieldInfo("Params")] public string Params { get; set; } = "";

    /// <summary>The part of the content that a row of type <see cref="E_LIMIT_TYPE.HIDE"/> takes away.</summary>
    [CSVFieldInfo("ContentValue")] public int ContentValue { get; set; }
    [CSVFieldInfo("Description", Localize = true)] public string Description { get; set; } = "";
    [CSVFieldInfo("ContentName", Localize = true)] public string ContentName { get; set; } = "";
    [CSVFieldInfo("ContentGuideText", Localize = true)] public string ContentGuideText { get; set; } = "";

    /// <summary>What the player is told it is for when it opens; empty for what says so itself.</summary>
    [CSVFieldInfo("Purpose", Localize = true)] public string Purpose { get; set; } = "";

    public bool IsLevelType => LimitType == E_LIMIT_TYPE.LEVEL;
    public bool IsQuestType => LimitType == E_LIMIT_TYPE.QUEST_GROUP_INDEX;

    /// <summary>One part of the parameters; all of them when there is no such part.</summary>
    public string GetParamString(int index)
    {
        m_SplitParamStrings ??= Params.Split('/');
        return (uint)index < m_SplitParamStrings.Length ? m_SplitParamStrings[index] : Params;
    }
}

public sealed class ContentLimitDataTable : Singleton<ContentLimitDataTable>, ITable
{
    private Dictionary<E_CONTENT_TYPE, ContentLimitData>? m_Datas;
    private Dictionary<E_CONTENT_TYPE, List<int>> m_HideDatas = [];

    public void LoadPool()
    {
        var rows = TableHelper.ReadBinary<ContentLimitData>();
        m_Datas = new(rows.Count);
        m_HideDatas = [];
        foreach (var row in rows)
        {
            if (row.LimitType == E_LIMIT_TYPE.HIDE)
                AddHideParam(row.ContentType, row.ContentValue);
            else
                m_Datas[row.ContentType] = row;
        }
    }

    public ContentLimitData? GetData(E_CONTENT_TYPE type)
    {
        if (m_Datas is null)
            LoadPool();
        return m_Datas!.GetValueOrDefault(type);
    }

    /// <summary>What opens for a character who has grown from one level to another, in that order.</summary>
    public IEnumerable<ContentLimitData> OpenedBetween(int oldLevel, int newLevel) =>
        from row in m_Datas?.Values ?? Enumerable.Empty<ContentLimitData>()
        where row.IsLevelType
        let level = row.GetParamString(0).ToInt32()
        where level > oldLevel && level <= newLevel
        orderby level
        select row;

    /// <summary>The hidden parts of a content, in ascending order; null when it has none.</summary>
    public List<int>? GetHideParams(E_CONTENT_TYPE type)
    {
        if (m_Datas is null)
            LoadPool();
        return m_HideDatas.GetValueOrDefault(type);
    }

    private void AddHideParam(E_CONTENT_TYPE contentType, int hideParam)
    {
        var hidden = m_HideDatas.AddIfNotContained(contentType, []);
        var index = hidden.BinarySearch(hideParam);
        if (index < 0)
            hidden.Insert(~index, hideParam);
    }
}
