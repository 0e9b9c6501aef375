/// <summary>Shows one announcement after the other.</summary>
public partial class DirectionManager : Singleton<DirectionManager>
{
    public void Clear() { }

    /// <param name="finish">Called when something more urgent ends it.</param>
    public void Add(OnStart start, DirectionParameter? param, Action? finish) => start(static () => { }, param);
}

/// <summary>What an announcement is about; two of one type never wait together.</summary>
public enum DirectionType
{
    None = 0,
    MainMenu = 1,
    QuestStart = 5,
}

/// <param name="delay">Seconds before it starts.</param>
public partial class DirectionParameter(DirectionType type, float delay)
{
    public DirectionType type { get; } = type;
    public float delay { get; } = delay;
}

/// <summary>Begins an announcement, which calls <paramref name="finish"/> when it is over.</summary>
public delegate void OnStart(Action finish, DirectionParameter? param);
