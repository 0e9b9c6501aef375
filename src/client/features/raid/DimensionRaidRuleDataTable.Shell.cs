public partial class DimensionRaidRuleDataTable : Singleton<DimensionRaidRuleDataTable>
{
    public DimensionRaidRuleData? Get(int index) => null;
}

public partial class DimensionRaidRuleData
{
    public string StageName => "";
}
