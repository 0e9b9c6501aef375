public partial class SpecialMissionGroupDataTable : Singleton<SpecialMissionGroupDataTable>, ITable
{
    public void LoadPool() { }

    public bool CanSpecialMission() => false;

    public bool CanOpenNewReturnMissionUI() => false;

    /// <summary>
    /// The layer is fixed at OBJECT and does not depend on the two checks above.
    /// </summary>
    public UIFrame.Layer GetNewReturnMissionRewardOpenLayer() => UIFrame.Layer.OBJECT;
}
