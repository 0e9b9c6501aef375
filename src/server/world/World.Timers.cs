using System.Text.Json;

namespace Server;

// Work for later. Each piece of it is a transaction of its own.
internal sealed partial class World
{
    /// <summary>No message has this number.</summary>
    private const CSID Timers = (CSID)ushort.MaxValue;

    private readonly PriorityQueue<Action, (DateTime Due, long Number)> timers = new();
    private long timersSet;
    private long nextDeadline;
    private int hour;

    /// <summary>A timer in memory, for what ends with the server anyway.</summary>
    public void After(TimeSpan delay, Action work) => afterCommit.Add(() => timers.Enqueue(work, (Clock.Now + delay, timersSet++)));

    /// <summary>Repeats the work, also after it has failed once.</summary>
    public void Every(TimeSpan interval, Action work)
    {
        After(interval, work);
        After(interval, () => Every(interval, work));
    }

    /// <summary>Stores a deadline: the event is raised at that time, or when the server next runs. Its listener checks that it still applies.</summary>
    public void At(DateTime time, object happening)
    {
        var (due, kind) = (ServerClock.ToEpoch(time), happening.GetType());
        database.Write("insert into deadline (due, kind, json) values (@0, @1, @2)", due, kind.Name, JsonSerializer.Serialize(happening, kind, Documents.Json));
        nextDeadline = Math.Min(nextDeadline, due);
    }

    /// <summary>Moves the clock forward. What has become due runs at the next <see cref="RunDueWork"/>.</summary>
    public void Skip(TimeSpan time)
    {
        Clock.Skip(time);
        if (time < TimeSpan.FromSeconds(1))
            return;
        foreach (var player in Players)
            player.Send(new SC_ServerTime { serverTime = Clock.Epoch });
    }

    public void RunDueWork()
    {
        var now = Clock.Now;
        DrawFor(Timers);
        while (timers.TryPeek(out _, out var next) && next.Due <= now)
            TryTransact(timers.Dequeue());
        DrawFor(default);

        if (nextDeadline <= Clock.Epoch)
            RunDeadlines();

        if (hour != Clock.Hour)
        {
            hour = Clock.Hour;
            TurnCalendar();
        }
        Openings.RunDue();
    }

    private void RunDeadlines()
    {
        var due = database.Read(
            "select number, kind, json from deadline where due <= @0 order by due, number",
            row => (Number: row.GetInt64(0), Kind: row.GetString(1), Json: row.GetString(2)), Clock.Epoch);
        foreach (var (number, kind, json) in due)
        {
            // One that fails is dropped as well, or it would fail forever.
            if (!TryTransact(RaiseAndDrop))
                TryTransact(Drop);

            void Drop() => database.Write("delete from deadline where number = @0", number);

            void RaiseAndDrop()
            {
                Raise(JsonSerializer.Deserialize(json, listeners.Keys.Single(type => type.Name == kind), Documents.Json)!);
                Drop();
            }
        }
        nextDeadline = database.Read("select coalesce(min(due), @0) from deadline", row => row.GetInt64(0), long.MaxValue).Single();
    }

    private void TurnCalendar()
    {
        if (State<Calendar>().Day < Clock.Day)
            Announce("day", new DayBegan(), () => State<Calendar>().Day = Clock.Day);
        if (State<Calendar>().Week < Clock.Week)
            Announce("week", new WeekBegan(), () => State<Calendar>().Week = Clock.Week);
        if (State<Calendar>().Hour < Clock.Hour)
            Announce("hour", new HourBegan(), () => State<Calendar>().Hour = Clock.Hour);
    }

    private sealed class Calendar : IDated
    {
        public int Day { get; set; }
        public int Week { get; set; }
        public int Hour { get; set; }

        public void KeepTo(ServerClock clock) =>
            (Day, Week, Hour) = (Math.Min(Day, clock.Day), Math.Min(Week, clock.Week), Math.Min(Hour, clock.Hour));
    }
}
