/*
 * Keeps the open and shown flags of event groups and event dungeons current for the logged-in
 * character. Initialize builds both indexes and hooks login and logout. Login runs the group and
 * display checks, and each books its own next run at the earliest coming change. Changes of
 * quests, achievements and entry info run the other checks. The flags live on the shared display
 * and rule objects, and the events tell screens to read them again.
 */
using Engine;

/// <summary>Follows which event groups and dungeons are open for the character. Every check announces itself, whether or not anything changed.</summary>
public sealed class EventDungeonManager : Singleton<EventDungeonManager>
{
    private const string ScheduleKey = "EVENT_DUNGEON_SCHEDULER_KEY";
    private const string ResetKey = "ENTER_COUNT_LIMIT_CHECK_SCHEDULER_KEY";

    private readonly Subscriptions m_whileLoggedIn = new();
    /// <summary>
    /// Still holds a group that is over after the table has dropped it, so a selected group that
    /// closed is found with IsOpened false.
    /// </summary>
    private Dictionary<int, EventDungeonDataCollection> m_collections = [];
    private Dictionary<int, EventDungeonRuleData> m_rules = [];

    public XAction OnEventGroupOpenStateChagned { get; } = new();

    public XAction OnEventDungeonDisplayStateChagned { get; } = new();

    public XAction OnEventDungeonOpenStateChagned { get; } = new();

    public XAction OnEventDungeonEnterCountLimitStateChagned { get; } = new();

    /// <summary>The last check of the schedules found something that had opened or closed. At midnight it often finds nothing.</summary>
    public bool HasChanged { get; private set; }

    public int SelectedEventGroupIndex { get; set; }

    public EventDungeonDisplayData? SelectedEventDungeonDisplayData => GetEventDungeonDisplayData(SelectedEventGroupIndex);

    public EventDungeonDataCollection? SelectedEventDungeonRuleDataCollection => GetEventDungeonRuleDataCollection(SelectedEventGroupIndex);

    /// <summary>
    /// Builds a new list on each read. The checks change the flags in place, so the earlier values
    /// have to be copied to be compared.
    /// </summary>
    private List<bool> States => [.. m_collections.Values.Select(static group => group.DisplayData.IsOpened), .. m_rules.Values.Select(static rule => rule.IsDisplaying)];

    private static DateTime Now => BDateTime.Now;

    private static TimeScheduleManager Scheduler => TimeScheduleManager.instance;

    /// <summary>Needs the groups and the dungeon rules, so it waits until all tables are loaded.</summary>
    public void Initialize(IReadOnlyList<EventDungeonRuleData> rules)
    {
        m_collections = EventDungeonDisplayDataTable.instance.Groups.ToDictionary(
            static group => group.EventGroupIndex,
            group => new EventDungeonDataCollection(group, rules.Where(rule => rule.EventGroupIndex == group.EventGroupIndex)));
        // Leaves out rules of an unknown group, which lets IsRunning use the group's display data
        // without a null check. Two rules with the same dungeon index would throw.
        m_rules = rules.Where(rule => m_collections.ContainsKey(rule.EventGroupIndex)).ToDictionary(static rule => rule.EventDungeonIndex);
        var sessions = PlayerLoginLogoutManager.instance;
        sessions.OnPlayerLogin -= OnPlayerLogin;
        sessions.OnPlayerLogin += OnPlayerLogin;
        sessions.OnPlayerLogout -= OnPlayerLogout;
        sessions.OnPlayerLogout += OnPlayerLogout;
    }

    public EventDungeonDisplayData? GetEventDungeonDisplayData(int eventGroupIndex) => GetEventDungeonRuleDataCollection(eventGroupIndex)?.DisplayData;

    public EventDungeonRuleData? GetEventDungeonRuleData(int eventDungeonIndex) => m_rules.GetValueOrDefault(eventDungeonIndex);

    public EventDungeonDataCollection? GetEventDungeonRuleDataCollection(int eventGroupIndex) => m_collections.GetValueOrDefault(eventGroupIndex);

    /// <summary>The dungeon is shown and its group is open; true for one without an event rule.</summary>
    public bool IsRunning(int mapIndex) =>
        GetEventDungeonRuleData(mapIndex) is not { } rule || (rule.IsDisplaying && GetEventDungeonDisplayData(rule.EventGroupIndex)!.IsOpened);

    private void OnPlayerLogin(CharacterObjectData character)
    {
        m_whileLoggedIn.Clear();
        if (QuestManager.instance is var quests && quests.Exists())
            m_whileLoggedIn.Listen(quests.CompletedMainQuestGroupIndex, (_, _) => CheckEventDungeonOpenConditions());
        if (AchieveManager.instance is var goals && goals.Exists())
            m_whileLoggedIn.Listen(goals, OnAchieveUpdated);
        m_whileLoggedIn.Bind(UserDataStorage.IndunInfo, (_, _) =>
        {
            CheckEventDungeonOpenConditions();
            CheckEventDungeonEnterCountLimitConditions();
        });
        // Drops the bookings of an earlier login before the checks make new ones; otherwise each
        // login would start another chain.
        Scheduler.RemoveAllSchedule(ScheduleKey);
        CheckEventGroupOpenConditions();
        CheckEventDungeonDisplayConditions();
    }

    private void OnPlayerLogout(CharacterObjectData character)
    {
        // Ends the listeners before the entry info is emptied, so that emptying it cannot run the
        // checks through them.
        m_whileLoggedIn.Clear();
        Scheduler.RemoveAllSchedule(ResetKey);
        UserDataStorage.IndunInfo.Value.Clear();
    }

    private void OnAchieveUpdated(AchieveData? goal) => CheckEventDungeonOpenConditions();

    private void CheckEventGroupOpenConditions()
    {
        var before = States;
        // Min visits every group, which refreshes all flags, and skips nulls. If one group closes
        // at 18:00 and another opens at 20:00, it books 18:00, and that run books 20:00. Clearing
        // ScheduleKey here would also drop the display check's booking.
        Book(m_collections.Values.Min(static group => group.DisplayData.CheckOpenCondition(Now)), CheckEventGroupOpenConditions, ScheduleKey);
        // Relies on IsPassed as just set above, and comes before the event so that listeners find
        // the shortened list.
        EventDungeonDisplayDataTable.instance.RemovePassedEventDungeonDisplayData();
        HasChanged = !States.SequenceEqual(before);
        OnEventGroupOpenStateChagned.DoEach();
    }

    private void CheckEventDungeonDisplayConditions()
    {
        var before = States;
        Book(m_rules.Values.Min(static rule => rule.CheckDisplayCondition(Now)), CheckEventDungeonDisplayConditions, ScheduleKey);
        HasChanged = !States.SequenceEqual(before);
        OnEventDungeonDisplayStateChagned.DoEach();
    }

    private void CheckEventDungeonOpenConditions()
    {
        foreach (var rule in m_rules.Values)
            rule.CheckOpenCondition();
        OnEventDungeonOpenStateChagned.DoEach();
    }

    private void CheckEventDungeonEnterCountLimitConditions()
    {
        // Entry info can change many times before a reset, and each change would otherwise add a
        // booking.
        Scheduler.RemoveAllSchedule(ResetKey);
        // The booked call only requests entry info; a change of UserDataStorage.IndunInfo then
        // leads back to this check.
        Book(m_rules.Values.Min(static rule => rule.CheckEnterCountLimitCondition(Now)), UpdateIndunEntryInfos, ResetKey);
        OnEventDungeonEnterCountLimitStateChagned.DoEach();
    }

    private static void UpdateIndunEntryInfos()
    {
        if (!IndunManager.instance.IsWaitingForIndunInfo)
            PacketFlow_Indun.CS_IndunInfo(0);
    }

    private static void Book(DateTime? moment, XAction.Func check, string key)
    {
        // A null moment books nothing, which ends the chain.
        if (moment is { } at)
            Scheduler.AddSchedule(at, check, key);
    }
}
