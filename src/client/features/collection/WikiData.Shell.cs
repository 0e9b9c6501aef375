public partial class WikiCostumeGroup
{
    /// <summary>
    /// Starts as an empty record, so reading it needs no null check.
    /// </summary>
    public WikiData m_wikiData = new();
}
