public partial class SiegeSpecializeLevelDataTable : Singleton<SiegeSpecializeLevelDataTable>
{
    public SiegeSpecializeLevelData? Get(int specializeIndex, int level) => null;
}
