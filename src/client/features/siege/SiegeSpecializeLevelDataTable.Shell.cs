public partial class SiegeSpecializeLevelDataTable : Singleton<SiegeSpecializeLevelDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Null is possible, so check before reading SkillLvIndex.
    /// </summary>
    public SiegeSpecializeLevelData? Get(int specializeIndex, int level) => null;
}
