namespace Server;

/// <summary>One time at which a contest is open, and the row that says so.</summary>
internal sealed record Opening<T>(T Row, DateTime Begin, DateTime End);

/// <summary>Raised once for each opening, also when the server was off at that time; then it comes late.</summary>
internal sealed record Began<T>(Opening<T> Opening);

/// <inheritdoc cref="Began{T}"/>
internal sealed record Ended<T>(Opening<T> Opening);

/// <summary>The calendar: when everything opens and closes, by the rows that the client reads too.</summary>
internal sealed class Openings(World world)
{
    private readonly Dictionary<Type, Timetable> timetables = [];
    private DateTime due;

    /// <summary>For contests that open on weekdays, not on dates: the days that the rows with dates cover.</summary>
    public IEnumerable<DateTime> Days { get; } = RepeatedRows.DaysAround(world.Clock.Now);

    public IEnumerable<string> Names => timetables.Values.Select(static timetable => timetable.Name);

    /// <param name="name">What a developer types to bring the next one to now.</param>
    public void Add<T>(string name, Func<IReadOnlyList<T>, IEnumerable<Opening<T>>> find) => Add(name, () => find(world.Tables.Rows<T>()));

    /// <inheritdoc cref="Add{T}(string, Func{IReadOnlyList{T}, IEnumerable{Opening{T}}})"/>
    public void Add<T>(string name, Func<IEnumerable<Opening<T>>> find) => timetables.Add(typeof(T), new Timetable<T>(name, find));

    public IEnumerable<Opening<T>> All<T>() => ((Timetable<T>)timetables[typeof(T)]).Openings;

    /// <summary>The one that runs; null between two.</summary>
    public Opening<T>? Current<T>() => All<T>().FirstOrDefault(opening => opening.Begin <= world.Clock.Now && world.Clock.Now < opening.End);

    /// <summary>The next to begin.</summary>
    public Opening<T>? Next<T>() => All<T>().Where(opening => opening.Begin > world.Clock.Now).MinBy(static opening => opening.Begin);

    /// <summary>Moves the server's clock to the next opening of that name. False when there is none.</summary>
    public bool BringToNow(string name)
    {
        var timetable = timetables.Values.FirstOrDefault(timetable => timetable.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
        if (timetable?.Begins.Where(begin => begin > world.Clock.Now).Order().Cast<DateTime?>().FirstOrDefault() is not { } next)
            return false;

        world.Skip(next - world.Clock.Now);
        return true;
    }

    /// <summary>Tells of what has begun and ended since the last time, in order.</summary>
    public void RunDue()
    {
        var now = world.Clock.Now;
        if (now < due || timetables.Count == 0)
            return;

        foreach (var timetable in timetables.Values)
            TellOf(timetable, now);
        due = FirstTurnAfter(now);
    }

    private DateTime FirstTurnAfter(DateTime now) =>
        timetables.Values.SelectMany(static timetable => timetable.Turns).Select(static turn => turn.Time).Where(time => time > now).DefaultIfEmpty(DateTime.MaxValue).Min();

    private void TellOf(Timetable timetable, DateTime now)
    {
        // A new timetable begins with what is open now, and so does one whose clock a developer had moved ahead.
        if (!world.State<ToldOpenings>().Until.TryGetValue(timetable.Name, out var told) || told > now)
            world.TryTransact(() => Note(told = timetable.BeginOfWhatRuns(now) - TimeSpan.FromTicks(1)));

        foreach (var (time, happened) in timetable.Turns.Where(turn => told < turn.Time && turn.Time <= now).ToList())
            world.Announce(timetable.Name, happened, () => Note(time));

        void Note(DateTime time) => world.State<ToldOpenings>().Until[timetable.Name] = time;
    }

    private abstract class Timetable(string name)
    {
        public string Name { get; } = name;
        public abstract IEnumerable<DateTime> Begins { get; }

        /// <summary>Each begin and end with its event, in order. What ends makes room for what begins.</summary>
        public abstract IReadOnlyList<(DateTime Time, object Happened)> Turns { get; }

        public abstract DateTime BeginOfWhatRuns(DateTime now);
    }

    private sealed class Timetable<T>(string name, Func<IEnumerable<Opening<T>>> find) : Timetable(name)
    {
        private List<Opening<T>>? openings;
        private List<(DateTime, object)>? turns;

        public List<Opening<T>> Openings => openings ??= [.. find()];

        public override IEnumerable<DateTime> Begins => Openings.Select(static opening => opening.Begin);

        public override IReadOnlyList<(DateTime Time, object Happened)> Turns => turns ??=
        [
            .. Openings.Select(static opening => (Time: opening.End, Happened: (object)new Ended<T>(opening)))
                .Concat(Openings.Select(static opening => (Time: opening.Begin, Happened: (object)new Began<T>(opening))))
                .OrderBy(static turn => turn.Time),
        ];

        public override DateTime BeginOfWhatRuns(DateTime now) =>
            Openings.Where(opening => opening.Begin <= now && now < opening.End).Select(static opening => opening.Begin).Append(now).Min();
    }

    /// <summary>Up to when each timetable's listeners know what happened.</summary>
    private sealed class ToldOpenings
    {
        public Dictionary<string, DateTime> Until { get; } = [];
    }
}
