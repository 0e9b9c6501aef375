/// <summary>Keeps the schedules of the contents that open and close, from the moment the player enters the world until he leaves it.</summary>
public class ContentScheduleManager : Singleton<ContentScheduleManager>
{
    /// <summary>
    /// Marks the bookings made through this class, so that logging out can drop them together.
    /// </summary>
    public const string SCHEDULER_KEY = "ContentScheduleManager_SchedulerKey";

    private readonly ContentSchedule[] m_Schedules;

    /// <summary>
    /// Filled in the constructor because a field initializer can't read the instance's properties,
    /// which are already set when this body runs. A new schedule needs a property and a place in
    /// this list, or it never hears of login and logout.
    /// </summary>
    public ContentScheduleManager() => m_Schedules =
    [
        ArenaPvpSchedule, ArenaColosseumSchedule, BattleFieldSchedule, GuildWarSchedule, HolyWarSchedule, SiegeSchedule, SiegeSkirmishSchedule,
    ];

    public ArenaPvpSchedule ArenaPvpSchedule { get; } = new();
    public ArenaColosseumSchedule ArenaColosseumSchedule { get; } = new();
    public BattleFieldSchedule BattleFieldSchedule { get; } = new();
    public GuildWarSchedule GuildWarSchedule { get; } = new();
    public HolyWarSchedule HolyWarSchedule { get; } = new();
    public SiegeSchedule SiegeSchedule { get; } = new();
    public SiegeSkirmishSchedule SiegeSkirmishSchedule { get; } = new();

    /// <summary>
    /// Must be paired with Clear: a second call in between would add the handlers again, and each
    /// schedule would be logged in twice.
    /// </summary>
    public void Initialize()
    {
        PlayerLoginLogoutManager.instance.OnPlayerLogin += OnPlayerLogin;
        PlayerLoginLogoutManager.instance.OnPlayerLogout += OnPlayerLogout;
    }

    public void Clear()
    {
        PlayerLoginLogoutManager.instance.OnPlayerLogin -= OnPlayerLogin;
        PlayerLoginLogoutManager.instance.OnPlayerLogout -= OnPlayerLogout;
    }

    public TimeScheduleManager.Scheduler AddSchedule(BDateTime at, XAction.Func callback) =>
        TimeScheduleManager.instance.AddSchedule(at, callback, SCHEDULER_KEY);

    public bool RemoveSchedule(BDateTime at, XAction.Func callback) => TimeScheduleManager.instance.RemoveSchedule(at, callback, SCHEDULER_KEY);

    /// <summary>
    /// Null gives false, so CancelNextCheck can call this without knowing whether a check is
    /// booked.
    /// </summary>
    public bool RemoveSchedule(TimeScheduleManager.Scheduler? scheduler) =>
        scheduler is { } booking && TimeScheduleManager.instance.RemoveSchedule(booking);

    private void OnPlayerLogin(CharacterObjectData character)
    {
        foreach (var schedule in m_Schedules)
            schedule.OnPlayerLogin();
    }

    private void OnPlayerLogout(CharacterObjectData character)
    {
        foreach (var schedule in m_Schedules)
            schedule.OnPlayerLogout();
        // Comes after the schedules' own logout, so that a check booked during it goes as well and
        // none runs once the player has left.
        TimeScheduleManager.instance.RemoveAllSchedule(SCHEDULER_KEY);
    }
}
