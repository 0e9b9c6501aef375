/// <summary>An entry of the forum popup.</summary>
[Table("TBL_FORUM")]
public sealed class ForumData
{
    [CSVFieldInfo("ForumIndex", IsPrimaryKey = true)] public int ForumIndex { get; set; }

    /// <summary>2 for players, 1 for the staging service, 0 for all others.</summary>
    [CSVFieldInfo("ServiceID")] public int ServiceID { get; set; }
    [CSVFieldInfo("ForumType")] public ForumType ForumType { get; set; }

    /// <summary>Higher ones are listed first; below 1 it is disabled.</summary>
    [CSVFieldInfo("ForumShow")] public int ForumShow { get; set; }
    [CSVFieldInfo("ForumName", Localize = true)] public string ForumName { get; set; } = "";
    [CSVFieldInfo("ForumIcon", IsSprite = true)] public string ForumIcon { get; set; } = "";

    /// <summary>Without a query. One that begins with a slash lies on the game's own web server.</summary>
    [CSVFieldInfo("URL")] public string URL { get; set; } = "";
}

public sealed class ForumDataTable : Singleton<ForumDataTable>, ITable
{
    private Dictionary<int, ForumData> m_Dictionary = [];
    private List<ForumData> m_ListCurrServer = [];

    public void LoadPool()
    {
        TableHelper.ReadBinary(out m_Dictionary);
        var service = PlatformZelqo.instance.ServiceID switch
        {
            E_LOGIN_SERVICE_ID.LIVE => 2,
            E_LOGIN_SERVICE_ID.STAGE => 1,
            _ => 0,
        };
        m_ListCurrServer = [.. m_Dictionary.Values.Where(row => row.ServiceID == service).OrderByDescending(static row => row.ForumShow)];
    }

    /// <summary>The entries of the service that the client logs in to, in the order shown.</summary>
    public IReadOnlyList<ForumData> GetListCurrServerForumData() => m_ListCurrServer;

    public ForumData? GetData(int forumIndex) => m_Dictionary.GetValueOrDefault(forumIndex);
}
