public partial class AchieveManager : SingletonBehaviour<AchieveManager>
{
    /// <summary>
    /// AchieveIndicatorInformation ignores the argument and recounts all lists.
    /// </summary>
    public Action<AchieveData?>? OnAchieveUpdatedEvent;
    public Action<AchieveData?>? OnAchieveDoneEvent;

    /// <summary>
    /// Five separate lists, empty at first. AchieveIndicatorInformation takes the position as the
    /// AchieveTurnType, so their order matters.
    /// </summary>
    public List<IAchieveData>[] AchieveListByType { get; } = [[], [], [], [], []];

    public bool IsCompletedAchieve(int index) => false;

    public void RebuildIfPropertyChanged() { }

    /// <summary>
    /// Null for any index, which the pattern in AchieveNotification_CO reads as not completed.
    /// </summary>
    public AchieveData? GetAchieveData(int index) => null;

    public bool IsOverLevelBookItem(int itemIndex) => false;
}

public interface IAchieveData
{
    AchieveData Data { get; }
}

public partial class AchieveData : IAchieveData
{
    /// <summary>
    /// Returns itself, so that a single achievement can be read like any other IAchieveData.
    /// </summary>
    public AchieveData Data => this;
    public AchieveDataBlock.Handle record { get; set; }
    public AchieveState State { get; set; }

    public ItemDataBlock.Handle ItemData { get; set; }

    public long GoalCount { get; set; }
    public long CurrentCount { get; set; }
}

public partial class AchieveDataBlock
{
    public readonly record struct Handle(E_SHOW_UI_TYPE ShowUIType, int IsEventActive, bool IsNotNull);
}
