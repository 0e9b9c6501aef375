public partial class SpecialMissionGroupDataTable : Singleton<SpecialMissionGroupDataTable>, ITable
{
    public void LoadPool() { }

    public bool CanSpecialMission() => false;
}
