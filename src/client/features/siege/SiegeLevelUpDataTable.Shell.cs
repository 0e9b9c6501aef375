public partial class SiegeLevelUpDataTable : Singleton<SiegeLevelUpDataTable>
{
    public SiegeLevelUpData? GetNextLevel(long accum) => null;
}
