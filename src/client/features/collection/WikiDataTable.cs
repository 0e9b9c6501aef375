/// <summary>A group of the encyclopedia: a weapon, a set of armour or a costume.</summary>
[Table("TBL_WIKI")]
public sealed partial class WikiData
{
    [CSVFieldInfo("unique_index", IsPrimaryKey = true)] public int Unique_index { get; set; }

    /// <summary>Shared by the colour variants of one costume.</summary>
    [CSVFieldInfo("wiki_index")] public int GropIndex { get; set; }
    [CSVFieldInfo("wiki_name", Localize = true)] public string name { get; set; } = "";

    /// <summary>The item that stands for the group; its members name it too.</summary>
    [CSVFieldInfo("ref_item_wiki_group_index")] public int Index { get; set; }
    [CSVFieldInfo("series_index")] public int CostumeSeriesIndex { get; set; }
    [CSVFieldInfo("sub_type")] public E_ITEM_SUB_TYPE SubType { get; set; }
    [CSVFieldInfo("is_active")] public bool IsActive { get; set; } = true;
}

public sealed partial class WikiDataTable : Singleton<WikiDataTable>, ITable
{
    private readonly Dictionary<int, int> m_CostumeSeriesIndexDic = [];

    public void LoadPool()
    {
        m_CostumeSeriesIndexDic.Clear();
        foreach (var row in TableHelper.ReadBinary<WikiData>().Where(static row => row is { IsActive: true, CostumeSeriesIndex: > 0 }))
            m_CostumeSeriesIndexDic.TryAdd(row.Index, row.CostumeSeriesIndex);
    }

    /// <summary>0 for a group of no series.</summary>
    public int GetCostueSeriesIndexByWikiIndex(int wikiIndex) => m_CostumeSeriesIndexDic.GetValueOrDefault(wikiIndex);
}
