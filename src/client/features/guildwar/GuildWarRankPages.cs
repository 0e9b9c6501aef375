/// <summary>A ranking as far as its pages have come. They follow each other without gaps, wherever it began.</summary>
public sealed class GuildWarRankPages(IComparer<GuildWarSeasonBundleRankInfo> order)
{
    private const int FirstPage = 1;

    private readonly List<GuildWarSeasonBundleRankInfo> m_entries = [];
    private int m_first, m_last;

    /// <summary>Of the whole ranking.</summary>
    public int TotalCount { get; private set; }

    public IReadOnlyList<GuildWarSeasonBundleRankInfo> Entries => m_entries;

    /// <summary>The one below the last that is here; null when there is none, or when this is what a search has found.</summary>
    public int? NextPage => m_last > 0 && m_entries.Count < TotalCount - CountBefore ? m_last + 1 : null;

    /// <summary>The one above the first.</summary>
    public int? PreviousPage => m_first > FirstPage ? m_first - 1 : null;

    /// <summary>Places above the first that is here.</summary>
    private int CountBefore => m_entries is [var first, ..] ? Math.Max(first.rank - 1, 0) : 0;

    public void Clear()
    {
        m_entries.Clear();
        (m_first, m_last, TotalCount) = (0, 0, 0);
    }

    /// <summary>A page that is here already is taken anew.</summary>
    public void Add(int page, IEnumerable<GuildWarSeasonBundleRankInfo> entries, int totalCount)
    {
        if (m_first == 0 || page < m_first - 1 || page > m_last + 1)
        {
            Clear();
            (m_first, m_last) = (page, page);
        }
        (m_first, m_last, TotalCount) = (Math.Min(m_first, page), Math.Max(m_last, page), totalCount);
        foreach (var entry in entries)
        {
            m_entries.RemoveAll(old => old.guildNo == entry.guildNo);
            m_entries.Add(entry);
        }
        m_entries.Sort(order);
    }

    /// <summary>What a search has found stands alone.</summary>
    public void ShowOnly(GuildWarSeasonBundleRankInfo found)
    {
        Clear();
        m_entries.Add(found);
    }
}
