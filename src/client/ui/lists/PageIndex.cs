/// <summary>Which items of a list stand on the current page.</summary>
public sealed class PageIndex
{
    private int m_totalItemCount;
    private int m_viewCountPerPage = 1;
    private int m_pageIndex;

    public int Get => m_pageIndex;
    public bool isEmpty => m_totalItemCount == 0;
    public int startListIndex => isEmpty ? 0 : m_viewCountPerPage * m_pageIndex;
    public int endListIndex => isEmpty ? 0 : Math.Min(startListIndex + m_viewCountPerPage, m_totalItemCount) - 1;

    /// <summary>-1 when there are no items.</summary>
    public int maxPageIndex => (m_totalItemCount + m_viewCountPerPage - 1) / m_viewCountPerPage - 1;
    public bool isLastPage => m_pageIndex >= maxPageIndex;

    public void Init(int totalCount, int viewCount)
    {
        m_viewCountPerPage = Math.Max(1, viewCount);
        m_pageIndex = 0;
        Resize(totalCount);
    }

    /// <summary>Keeps the page, if there still is one.</summary>
    public void Resize(int totalCount)
    {
        m_totalItemCount = totalCount;
        GoTo(m_pageIndex);
    }

    /// <summary>False when there is none before.</summary>
    public bool Prev() => GoTo(m_pageIndex - 1);

    /// <summary>False when there is none behind.</summary>
    public bool Next() => GoTo(m_pageIndex + 1);

    private bool GoTo(int page)
    {
        m_pageIndex = Math.Clamp(page, 0, Math.Max(0, maxPageIndex));
        return m_pageIndex == page;
    }
}
