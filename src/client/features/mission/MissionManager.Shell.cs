public partial class MissionManager : Singleton<MissionManager>
{
    /// <summary>
    /// Three lists, so that MissionType.Event, which is 2, indexes the last one.
    /// </summary>
    public List<MissionData>[] MissionListByType { get; } = [[], [], []];

    public void Build() { }
}

public enum MissionType
{
    Event = 2,
}

public partial class MissionData
{
    public bool IsDone => false;
}
