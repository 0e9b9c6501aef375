namespace Server;

/// <summary>The events and the daily hot times of the tables: tells the clients of them, and the features what they change.</summary>
internal sealed class EventCalendar : Feature
{
    protected override void Register()
    {
        World.Openings.Add<EventScheduleData>("event", static rows => rows.Select(static row => new Opening<EventScheduleData>(row, row.Begin, row.End)));
        World.Openings.Add<EventHotTimeData>("hottime", rows =>
            from day in World.Openings.Days
            from row in rows
            select new Opening<EventHotTimeData>(row, day.AddHours(row.StartHour), day.AddHours(row.EndHour)));

        // Quests and achievements are built from the events, so these go first.
        WhenInGame(Announce, order: -10);
        When<DayBegan>(_ => AnnounceToAll(), order: -10);
        When<Began<EventScheduleData>>(_ => AnnounceToAll());
        When<Ended<EventScheduleData>>(_ => AnnounceToAll());
        When<Began<EventHotTimeData>>(_ => AnnounceToAll());
        When<Ended<EventHotTimeData>>(_ => AnnounceToAll());
    }

    /// <summary>A running event of that type holds the quest, mission, achievement or product.</summary>
    public bool Covers(E_EVENT_TYPE type, int content, E_REALM realm) => Running(type).Any(row => row.IndexIn((int)realm) == content);

    /// <summary>The day on which the running event that holds the content began; null while none runs.</summary>
    public int? FirstDayOf(E_EVENT_TYPE type, int content, E_REALM realm) =>
        Running().FirstOrDefault(running => ContentsOf(running).Any(row => row.ContentsType == type && row.IndexIn((int)realm) == content)) is { } found
            ? DateOnly.FromDateTime(found.Begin).DayNumber
            : null;

    public bool IsRunning(E_EVENT_TYPE type) => Running(type).Any();

    /// <summary>The discount or added rate in ten-thousandths; 0 while no such event runs.</summary>
    public int ValueOf(E_EVENT_TYPE type) => Running(type).FirstOrDefault()?.ContentsIndex[0] ?? 0;

    public int Price(E_EVENT_TYPE type, int price) => EventInfoData.Discounted(price, ValueOf(type));

    /// <summary>What daily and repeatable quests on the map gain now.</summary>
    public IEnumerable<EventHotTimeData> HotTimes(int map) => HotTimes().Where(row => row.MapIndex == map);

    private IEnumerable<EventHotTimeData> HotTimes() => World.Settings.BonusEvents is not null
        ? []
        : Tables.Rows<EventHotTimeData>().Where(row => row.StartHour <= Clock.Now.Hour && Clock.Now.Hour < row.EndHour);

    /// <summary>In the client's order, in which the first of a type gives the value.</summary>
    private IEnumerable<EventScheduleData> Running() =>
        Scheduled().OrderByDescending(running => Tables.Find<EventInfoTimeData>(running.EventIndex)?.ShowUIOrder ?? 0);

    private IEnumerable<EventScheduleData> Scheduled()
    {
        var running = Tables.Rows<EventScheduleData>().Where(row => row.Begin <= Clock.Now && Clock.Now < row.End);
        return World.Settings.BonusEvents is { } chosen
            ? running.Where(row => !IsBonus(row)).Concat(chosen.Select(index => new EventScheduleData { EventIndex = index, Begin = Clock.StartOf(Clock.Day), End = Clock.NextDay }))
            : running;
    }

    private bool IsBonus(EventScheduleData running) => ContentsOf(running).Any(static row => row.ContentsType >= E_EVENT_TYPE.GACHA_RATE_UP);

    private IEnumerable<EventInfoData> Running(E_EVENT_TYPE type) => Running().SelectMany(ContentsOf).Where(row => row.ContentsType == type);

    private IEnumerable<EventInfoData> ContentsOf(EventScheduleData running) => Tables.Rows<EventInfoData>().Where(row => row.EventIndex == running.EventIndex);

    private void AnnounceToAll() => World.Players.FindAll(player => player.Selected is not null).ForEach(Announce);

    private void Announce(Player player)
    {
        player.Send(new SC_Event { eventVec = [.. Running().Select(Describe)] });

        // The client goes by the end of a map's first entry.
        EventHotTimeSum[] hotTimes = [.. HotTimes().OrderByDescending(row => row.EndHour).Select(Describe)];
        player.Send(new SC_EventHotTime { count = (byte)hotTimes.Length, eventDataArr = hotTimes });
    }

    private EventTime Describe(EventScheduleData running) => new()
    {
        eventNum = (uint)running.EventIndex,
        contentsType = (byte)(ContentsOf(running).FirstOrDefault()?.ContentsType ?? E_EVENT_TYPE.NONE),
        startEchoTime = ServerClock.ToEpoch(running.Begin),
        endEchoTime = ServerClock.ToEpoch(running.End),
        title = "",
    };

    private static EventHotTimeSum Describe(EventHotTimeData row) => new()
    {
        mapIndex = (uint)row.MapIndex,
        endTimeHour = (byte)row.EndHour,
        expBonusRate = row.ExpBonus,
        coinBonusRate = row.CoinBonus,
        ticketConsumeRate = row.TicketDiscount,
        isItemBonus = row.IsItemBonus,
    };
}
