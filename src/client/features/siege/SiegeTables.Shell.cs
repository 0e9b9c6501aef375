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

public partial class SiegeControllableObjectActivateData
{
    public SiegePlayParty SiegeRealm { get; set; }
}

public partial class SiegeControllableObjectActivateDataTable : Singleton<SiegeControllableObjectActivateDataTable>, ITable
{
    public void LoadPool() { }

    public SiegeControllableObjectActivateData? Get(int fieldId) => null;
}
