public partial class WikiData
{
    public int CostumeSeriesIndex { get; set; }
}

public partial class WikiCostumeGroup
{
    public WikiData m_wikiData = new();
}
