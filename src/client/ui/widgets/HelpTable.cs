/// <summary>A page of the game's help on the web.</summary>
[Table(SystemDefine.TableFileNames.Help)]
public sealed class HelpData
{
    [CSVFieldInfo("Index", IsPrimaryKey = true)] public int Index { get; set; }

    /// <summary>By what screens ask for it; one for each kind of service.</summary>
    [CSVFieldInfo("HelpKey")] public int HelpKey { get; set; }
    [CSVFieldInfo("URL")] public string URL { get; set; } = "";

    /// <summary>2 for players, all others for tests.</summary>
    [CSVFieldInfo("ServiceID")] public int ServiceID { get; set; }
}

/// <summary>The help pages of the service that the client logs in to.</summary>
public sealed class HelpDataTable : Singleton<HelpDataTable>, ITable
{
    private const int LiveService = 2;

    private readonly Dictionary<int, HelpData> m_Dictionary = [];

    public void LoadPool()
    {
        m_Dictionary.Clear();
        var isLive = PlatformZelqo.instance.ServiceID == E_LOGIN_SERVICE_ID.LIVE;
        foreach (var row in TableHelper.ReadBinary<HelpData>())
        {
            if (row.HelpKey >= 1 && row.URL.Length > 0 && row.ServiceID == LiveService == isLive)
                m_Dictionary.TryAdd(row.HelpKey, row);
        }
    }

    public HelpData? GetItemFromPool(int helpNameKey) => m_Dictionary.GetValueOrDefault(helpNameKey);
}
