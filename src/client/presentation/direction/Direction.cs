public enum DirectionType
{
    MovieScene = 0,
    MainMenu = 1,
    InventoryMenu = 2,
    QuestMenu = 3,
    RewardMenu = 4,
    QuestStart = 5,
    QuestReward = 6,
    DungeonComplete = 7,
    DungeonResult = 8,
    QuestClear = 9,
    LevelUp = 10,
    Equipment = 11,
    None = 12,
}

/// <summary>What a new direction does about the current ones.</summary>
public enum DirectionAddType
{
    /// <summary>Drops them.</summary>
    Force = 0,

    /// <summary>Sends them back to the front of the queue.</summary>
    HoldAndPlay = 1,

    /// <summary>Plays beside them.</summary>
    Play = 2,
    KeepFirst = 3,

    /// <summary>Waits at the end of the queue.</summary>
    None = 4,
}

/// <summary>Starts a presentation, which calls <paramref name="finish"/> once when it is over.</summary>
public delegate void OnStart(Action finish, DirectionParameter? param);

/// <summary>Ends a presentation early.</summary>
public delegate void OnFinish();

public sealed class DirectionTypeComparer : IEqualityComparer<DirectionType>
{
    public static readonly DirectionTypeComparer Comparer = new();

    public bool Equals(DirectionType x, DirectionType y) => x == y;

    public int GetHashCode(DirectionType obj) => (int)obj;
}

/// <summary>How a direction is queued. Subclasses add what it shows.</summary>
/// <param name="delay">Seconds of game time before it starts.</param>
/// <param name="conditions">The types that it must not play together with.</param>
public class DirectionParameter(DirectionType type, DirectionAddType addType, float delay, DirectionType[]? conditions = null)
{
    public DirectionParameter(DirectionType type, float delay) : this(type, DirectionAddType.None, delay) { }

    public DirectionAddType addType { get; } = addType;
    public DirectionType type { get; } = type;
    public DirectionType[] conditions { get; } = conditions ?? [];
    public float delay { get; } = delay;

    public T? Param<T>() where T : DirectionParameter => this as T;
}

public sealed class LevelUpParameter(
    CharacterObject? character, int newLevel, List<string> rewardTexts, bool checkQuestEvent,
    DirectionType type, DirectionAddType addType, float delay, DirectionType[]? conditions = null)
    : DirectionParameter(type, addType, delay, conditions)
{
    public LevelUpParameter() : this(null, 0, [], false, default, default, 0) { }

    public CharacterObject? character { get; } = character;
    public int newLevel { get; } = newLevel;
    public List<string> rewardTexts { get; } = rewardTexts;
    public bool checkQuestEvent { get; } = checkQuestEvent;
}

/// <summary>One waiting or playing presentation.</summary>
public sealed class Direction(OnStart? onStart, DirectionParameter? param, OnFinish? onFinish)
{
    private readonly DirectionManager parent = DirectionManager.instance;

    public bool isPlay { get; private set; }
    public DirectionType type => param?.type ?? DirectionType.None;
    public DirectionAddType addType => param?.addType ?? DirectionAddType.None;
    public float delay => param?.delay ?? 0;
    public DirectionType[] conditions => param?.conditions ?? [];
    public bool validOnFinish => onFinish is not null;

    /// <summary>A direction without conditions never waits for a conflict.</summary>
    public bool canPlay => conditions.Length == 0 || !parent.Current.Any(ConflictsWith);

    public void Play()
    {
        if (onStart is null)
            return;

        isPlay = true;
        onStart(Finish, param);
    }

    public void Finish()
    {
        isPlay = false;
        parent.Remove(this);
    }

    public void Stop()
    {
        if (onFinish is null)
            return;

        isPlay = false;
        onFinish();
    }

    private bool ConflictsWith(Direction other) => other.type == type || other.conditions.Contains(type) || conditions.Contains(other.type);
}
