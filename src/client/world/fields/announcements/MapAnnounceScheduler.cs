/// <summary>Fires the timed announcements of the current field, day after day, by the server's clock.</summary>
public sealed class MapAnnounceScheduler : GameAppManager
{
    /// <param name="Key">Day, hours, minutes and seconds, two decimal digits each.</param>
    /// <param name="Parameter">The row to announce.</param>
    public readonly record struct Schedule(int Key, int Parameter);

    /// <summary>
    /// Each unit has two decimal digits, so keys sort in order of time: 13:05:30 on day 0 is
    /// 130530, and on day 1 it is 1130530.
    /// </summary>
    private const int DAYS_OFFSET = 1_000_000, HOURS_OFFSET = 10_000, MINUTES_OFFSET = 100;

    /// <summary>What is found later than this, in keys, is no news any more.</summary>
    private const int LatestKey = 10;

    private readonly List<Schedule> m_Schedules = [];
    private int m_NextSchedule;
    private int m_Today;
    private int m_DaySequence;
    private Action<int>? m_OnAnnounce;

    private static DateTime Now => NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: false);

    /// <summary>
    /// Leaves m_NextSchedule as it was. That is harmless while the list is empty, because OnUpdate
    /// returns early, but after new calls of Regist, Build must run before the next OnUpdate.
    /// </summary>
    public void Clear()
    {
        m_Schedules.Clear();
        m_OnAnnounce = null;
    }

    public void SetCallback(Action<int> onAnnounce) => m_OnAnnounce = onAnnounce;

    public void Regist(int hours, int minutes, int seconds, int parameter) => m_Schedules.Add(new(MakeKey(0, hours, minutes, seconds), parameter));

    public void Build() => Build(Now);

    public void Build(DateTime now)
    {
        // The search below takes the first key that is not yet past, which is the earliest only in
        // a sorted list.
        m_Schedules.Sort(static (one, other) => one.Key.CompareTo(other.Key));
        (m_Today, m_DaySequence) = (now.Day, 0);
        m_NextSchedule = m_Schedules.FindIndex(schedule => schedule.Key >= KeyOf(now));
        // Everything is past for today, or the list is empty, so the round starts again with
        // tomorrow's keys.
        if (m_NextSchedule < 0)
            MoveToNextDay();
    }

    /// <summary>Once a second.</summary>
    public void OnUpdate() => OnUpdate(Now);

    public void OnUpdate(DateTime now)
    {
        if (m_Schedules.Count == 0)
            return;

        // The day sequence grows with the date, so after midnight the current key passes the keys
        // that MoveToNextDay raised by 1,000,000.
        if (now.Day != m_Today)
            (m_Today, m_DaySequence) = (now.Day, m_DaySequence + 1);
        var next = m_Schedules[m_NextSchedule];
        var late = KeyOf(now) - next.Key;
        if (late < 0)
            return;

        // Moves on before announcing, so an entry is used up even when it is too late to be shown.
        // One call handles one entry; two entries of the same time are announced by two successive
        // calls.
        if (++m_NextSchedule == m_Schedules.Count)
            MoveToNextDay();
        if (late <= LatestKey)
            m_OnAnnounce?.Invoke(next.Parameter);
    }

    private static int MakeKey(int day, int hours, int minutes, int seconds) => day * DAYS_OFFSET + hours * HOURS_OFFSET + minutes * MINUTES_OFFSET + seconds;

    private int KeyOf(DateTime now) => MakeKey(m_DaySequence, now.Hour, now.Minute, now.Second);

    private void MoveToNextDay()
    {
        // Adding the same amount to every key keeps the list sorted, so no new sort is needed.
        m_NextSchedule = 0;
        for (var i = 0; i < m_Schedules.Count; i++)
            m_Schedules[i] = m_Schedules[i] with { Key = m_Schedules[i].Key + DAYS_OFFSET };
    }
}
