public partial class SiegeSkirmishSpecializeDataTable : Singleton<SiegeSkirmishSpecializeDataTable>
{
    public SiegeSkirmishSpecializeData? Get(int index) => null;
}
