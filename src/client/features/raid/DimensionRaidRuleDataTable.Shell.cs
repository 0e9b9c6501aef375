public partial class DimensionRaidRuleDataTable : Singleton<DimensionRaidRuleDataTable>, ITable
{
    public void LoadPool() { }

    public DimensionRaidRuleData? Get(int index) => null;
}

public partial class DimensionRaidRuleData
{
    public string StageName => "";
}
