/// <summary>The achievements of the selected character, as the server counts them.</summary>
public partial class AchieveManager : SingletonBehaviour<AchieveManager>
{
    /// <summary>Null after all of them were made anew.</summary>
    public Action<AchieveData?>? OnAchieveUpdatedEvent;

    /// <summary>By <see cref="AchieveTurnType"/>.</summary>
    public List<IAchieveData>[] AchieveListByType { get; } = [[], [], [], [], []];

    public bool IsCompletedAchieve(int index) => false;
}

/// <summary>An entry of the achievement screen.</summary>
public interface IAchieveData
{
    AchieveData Data { get; }
}

/// <summary>One achievement of the selected character.</summary>
public partial class AchieveData : IAchieveData
{
    public AchieveData Data => this;
    public AchieveDataBlock.Handle record { get; set; }
    public AchieveState State { get; set; }

    /// <summary>The item that an achievement about the growth of equipment asks for.</summary>
    public ItemDataBlock.Handle ItemData { get; set; }
}

public partial class AchieveDataBlock
{
    public readonly record struct Handle(E_SHOW_UI_TYPE ShowUIType, int IsEventActive, bool IsNotNull);
}
