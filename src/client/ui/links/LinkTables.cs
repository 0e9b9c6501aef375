/// <summary>A way to get an item, or to use it.</summary>
[Table(SystemDefine.TableFileNames.LinkToContents)]
public sealed class LinkToContentsData
{
    [CSVFieldInfo("ItemIndex")] public uint ItemIndex { get; set; }

    /// <summary>For those who write the table.</summary>
    [CSVFieldInfo("ItemName")] public string ItemName { get; set; } = "";

    /// <summary>1 for a way to get it; any other number for a way to use it.</summary>
    [CSVFieldInfo("InfoType")] public int InfoType { get; set; }
    [CSVFieldInfo("Title", Localize = true)] public string Title { get; set; } = "";
    [CSVFieldInfo("ContentLink")] public int ContentLink { get; set; }

    /// <summary>What a few kinds of links need besides: a message, an item, something to craft.</summary>
    [CSVFieldInfo("SubLink", Localize = true)] public string SubLink { get; set; } = "";
    [CSVFieldInfo("IsActive")] public bool IsActive { get; set; }
    [CSVFieldInfo("UniqueIndex", IsPrimaryKey = true)] public long UniqueIndex { get; set; }
}

public sealed class LinkToContentsDataTable : Singleton<LinkToContentsDataTable>, ITable
{
    private List<LinkToContentsData> m_Data = [];
    private HashSet<uint> m_ItemIndices = [];

    public void LoadPool()
    {
        m_Data = TableHelper.ReadBinary<LinkToContentsData>();
        m_ItemIndices = [.. m_Data.Select(static row => row.ItemIndex)];
    }

    /// <summary>Also when none of its rows is active.</summary>
    public bool HaveItemIndex(uint itemIndex) => m_ItemIndices.Contains(itemIndex);

    public List<LinkToContentsData> GetList() => m_Data;

    /// <summary>The active rows of an item.</summary>
    public List<LinkToContentsData> GetList(uint itemIndex) => m_Data.FindAll(row => row.IsActive && row.ItemIndex == itemIndex);

    /// <inheritdoc cref="GetList(uint)"/>
    public LinkToContentsData? GetData(uint itemIndex, int contentLink) =>
        m_Data.Find(row => row.IsActive && row.ItemIndex == itemIndex && row.ContentLink == contentLink);
}

/// <summary>What players call the place that a link leads to.</summary>
[Table("TBL_CONTENTS_LINK_TYPE")]
public sealed class ContentsLinkData
{
    [CSVFieldInfo("Index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("Name", Localize = true)] public string Name { get; set; } = "";
}

public sealed class ContentsLinkDataTable : Singleton<ContentsLinkDataTable>, ITable
{
    private Dictionary<int, ContentsLinkData> m_DataDictionary = [];

    public IReadOnlyDictionary<int, ContentsLinkData> DataDictionary => m_DataDictionary;

    public void LoadPool() => TableHelper.ReadBinary(out m_DataDictionary);
}
