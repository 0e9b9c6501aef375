public partial class SiegeSkirmishSpecializeDataTable : Singleton<SiegeSkirmishSpecializeDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Callers have to expect null for an index.
    /// </summary>
    public SiegeSkirmishSpecializeData? Get(int index) => null;
}
