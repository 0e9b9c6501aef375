public partial class SiegeTimeTableData
{
    public DateTime SiegeTimeOpen { get; set; }
}

public partial class SiegeTimeTableDataTable : Singleton<SiegeTimeTableDataTable>, ITable
{
    public void LoadPool() { }

    public IReadOnlyList<SiegeTimeTableData> GetAllDatas() => [];
}

public partial class SiegeSkirmishTimeTableData
{
    public DateTime TimeOpen { get; set; }
}
