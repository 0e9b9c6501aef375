public partial class SiegeLevelUpDataTable : Singleton<SiegeLevelUpDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// May be null, so a caller needs an answer for no next level.
    /// </summary>
    public SiegeLevelUpData? GetNextLevel(long accum) => null;
}
