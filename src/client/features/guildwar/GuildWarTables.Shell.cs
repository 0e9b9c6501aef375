public partial class GuildWarTimeTableData
{
    public DateTime OpenDate { get; set; }
    public DateTime CloseDate { get; set; }
}

public partial class GuildWarTimeTableDataTable : Singleton<GuildWarTimeTableDataTable>, ITable
{
    public void LoadPool() { }

    public GuildWarTimeTableData? GetCurrentData() => null;

    public GuildWarTimeTableData? GetNextData() => null;
}
