public partial class BossConfigDataTable : Singleton<BossConfigDataTable>
{
    /// <summary>
    /// Makes a new all-zero row at each call, never null.
    /// </summary>
    public BossConfigData GetOrDefault(int index) => new();

    public BossConfigData? Get(int index) => null;
}
