/// <summary>
/// Calls back at moments of the server's clock: once at a booked time, or whenever the second, minute, hour or day changes.
/// It rests outside the play scenes; what fell due meanwhile is called when the next one is there.
/// </summary>
public sealed class TimeScheduleManager : Singleton<TimeScheduleManager>
{
    /// <summary>
    /// Shared by the bookings of all keys; the clearing keeps callbacks of one time from turning up
    /// at another.
    /// </summary>
    private static readonly ObjectPool<XAction> m_XActionPool = new(null, static action => action.Clear());

    private readonly SchedulerInfo m_DefaultScheduleInfo = new();
    private readonly Dictionary<string, SchedulerInfo> m_ExclusiveScheduleInfos = [];

    private readonly XAction m_XActionPerSecond = new();
    private readonly XAction m_XActionPerMinute = new();
    private readonly XAction m_XActionPerHour = new();
    private readonly XAction m_XActionPerDay = new();
    /// <summary>
    /// Moves only in UpdateTimeSchedule, so after a rest the next call compares with the moment of
    /// the last one that ran.
    /// </summary>
    private BDateTime m_LastCheckDateTime;

    /// <summary>A booking, to cancel it by.</summary>
    public readonly record struct Scheduler(string? Key, BDateTime DateTime, XAction.Func? Callback);

    /// <param name="schedulerKey">Bookings under one key can be cancelled together.</param>
    public Scheduler AddSchedule(BDateTime at, XAction.Func? callback, string? schedulerKey = null)
    {
        if (callback is not null)
        {
            var info = Find(schedulerKey);
            // Find gives null only for a key that is neither null nor empty, so the key can be
            // added here.
            if (info is null)
                m_ExclusiveScheduleInfos.Add(schedulerKey!, info = new());
            info.Add(at, callback);
        }
        // A null callback books nothing but still yields a Scheduler; cancelling that one returns
        // false.
        return new(schedulerKey, at, callback);
    }

    public bool RemoveSchedule(Scheduler scheduler) =>
        scheduler.Callback is not null && RemoveSchedule(scheduler.DateTime, scheduler.Callback, scheduler.Key);

    public bool RemoveSchedule(BDateTime at, XAction.Func callback, string? schedulerKey = null) =>
        Find(schedulerKey)?.Remove(at, callback) ?? false;

    /// <summary>Cancels all that is booked at that time.</summary>
    public bool RemoveSchedule(BDateTime at, string? schedulerKey = null) => Find(schedulerKey)?.Remove(at) ?? false;

    /// <summary>
    /// Leaves the key itself in place, empty, until DropEmptySchedulers runs at a change of hour.
    /// </summary>
    public void RemoveAllSchedule(string? schedulerKey = null) => Find(schedulerKey)?.Clear();

    public void AddCallbackPerSecond(XAction.Func callback) => AddOnce(m_XActionPerSecond, callback);
    public void AddCallbackPerMinute(XAction.Func callback) => AddOnce(m_XActionPerMinute, callback);
    public void AddCallbackPerHour(XAction.Func callback) => AddOnce(m_XActionPerHour, callback);
    public void AddCallbackPerDay(XAction.Func callback) => AddOnce(m_XActionPerDay, callback);

    public void RemoveCallbackPerSecond(XAction.Func callback) => m_XActionPerSecond.Remove(callback);
    public void RemoveCallbackPerMinute(XAction.Func callback) => m_XActionPerMinute.Remove(callback);
    public void RemoveCallbackPerHour(XAction.Func callback) => m_XActionPerHour.Remove(callback);
    public void RemoveCallbackPerDay(XAction.Func callback) => m_XActionPerDay.Remove(callback);

    /// <summary>The scene manager calls it in every frame of a play scene.</summary>
    public void UpdateTimeSchedule()
    {
        var now = BDateTime.Now;
        var last = m_LastCheckDateTime;
        // This test alone paces the per-second callbacks: they run once per change of the clock,
        // however many seconds were skipped.
        if (now == last)
            return;

        // Stored before any callback runs, so a nested call at the same moment returns at once.
        m_LastCheckDateTime = now;
        m_XActionPerSecond.DoEach();
        // From 10:59:58 to 11:00:01 the minute and hour callbacks run once each, and the day
        // callbacks do not.
        if (now.Minute != last.Minute)
            m_XActionPerMinute.DoEach();
        if (now.Hour != last.Hour)
        {
            m_XActionPerHour.DoEach();
            DropEmptySchedulers();
        }
        if (now.Day != last.Day)
            m_XActionPerDay.DoEach();

        // Callbacks may book under new keys.
        using var scope = new ListPoolScope<SchedulerInfo>(out var schedulers);
        // The copy is made after the periodic callbacks, so keys they add are included. A key
        // first booked during the loop below waits for the next change of the clock, even if its
        // time has passed.
        schedulers.Add(m_DefaultScheduleInfo);
        schedulers.AddRange(m_ExclusiveScheduleInfos.Values);
        foreach (var scheduler in schedulers)
            scheduler.CallDue(now);
    }

    private static void AddOnce(XAction action, XAction.Func callback)
    {
        // The same callback booked twice for one time and key is held once, so it runs once and a
        // single removal cancels both bookings.
        if (!action.Contains(callback))
            action.Add(callback);
    }

    private SchedulerInfo? Find(string? key) => string.IsNullOrEmpty(key) ? m_DefaultScheduleInfo : m_ExclusiveScheduleInfos.GetValueOrDefault(key);

    private void DropEmptySchedulers()
    {
        // Removing entries leaves a Dictionary's enumerator valid; adding one inside this loop
        // would make it throw.
        foreach (var (key, scheduler) in m_ExclusiveScheduleInfos)
        {
            if (scheduler.IsEmpty)
                m_ExclusiveScheduleInfos.Remove(key);
        }
    }

    /// <summary>The bookings of one key, by their time.</summary>
    private sealed class SchedulerInfo
    {
        /// <summary>
        /// Sorted by time, so the earliest booking is at index 0, which CallDue relies on.
        /// </summary>
        private readonly SortedList<BDateTime, XAction> m_Schedules = [];

        public bool IsEmpty => m_Schedules.Count == 0;

        public void Add(BDateTime at, XAction.Func callback)
        {
            if (!m_Schedules.TryGetValue(at, out var action))
                m_Schedules.Add(at, action = m_XActionPool.Get());
            AddOnce(action, callback);
        }

        public bool Remove(BDateTime at, XAction.Func callback)
        {
            if (!m_Schedules.TryGetValue(at, out var action) || !action.Remove(callback))
                return false;

            // A time without callbacks is not kept, so IsEmpty is true as soon as the last
            // callback is cancelled.
            if (action.IsEmpty())
                Remove(at);
            return true;
        }

        public bool Remove(BDateTime at)
        {
            // Taken out of the list before its release, so no booking points to an action that the
            // pool may hand out again.
            if (!m_Schedules.Remove(at, out var action))
                return false;

            m_XActionPool.Release(action);
            return true;
        }

        public void Clear()
        {
            foreach (var action in m_Schedules.Values)
                m_XActionPool.Release(action);
            m_Schedules.Clear();
        }

        public void CallDue(BDateTime now)
        {
            // Due actions are first taken out, then called, so callbacks can book and cancel
            // without disturbing the walk through the list. At 12:00:05, bookings for 12:00:00 and
            // 12:00:05 run in that order and one for 12:00:10 stays. Cancelling a time already
            // taken out returns false, and its callbacks still run.
            using var scope = new ListPoolScope<XAction>(out var due);
            while (m_Schedules.Count > 0 && m_Schedules.GetKeyAtIndex(0) <= now)
            {
                due.Add(m_Schedules.GetValueAtIndex(0));
                m_Schedules.RemoveAt(0);
            }

            foreach (var action in due)
            {
                action.DoEach();
                // Released only after its callbacks ran, so a booking they make cannot be given
                // this same action.
                m_XActionPool.Release(action);
            }
        }
    }
}
