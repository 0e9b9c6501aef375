namespace Server;

/// <summary>The weekly events and the daily hot times of the tables: tells the clients of them, and the features what they change.</summary>
internal sealed class EventCalendar : Feature
{
    private const int DaysInWeek = 7;

    protected override void Register()
    {
        // Quests and achievements are built from the events, so these go first.
        When<CharacterSelected>(selected => Announce(selected.Player), order: -10);
        When<Reconnected>(again => Announce(again.Player), order: -10);
        When<DayBegan>(_ => AnnounceToAll(), order: -10);
        When<HourBegan>(_ => AnnounceToAll());
    }

    /// <summary>A running event of that type holds the quest, mission, achievement or product.</summary>
    public bool Covers(E_EVENT_TYPE type, int content, E_REALM realm) => Running(type).Any(row => row.IndexIn((int)realm) == content);

    /// <summary>The day on which the running event that holds the content began; null while none runs.</summary>
    public int? FirstDayOf(E_EVENT_TYPE type, int content, E_REALM realm) =>
        Running().FirstOrDefault(running => ContentsOf(running).Any(row => row.ContentsType == type && row.IndexIn((int)realm) == content)) is { } found
            ? Clock.Day - DaysRun(found)
            : null;

    public bool IsRunning(E_EVENT_TYPE type) => Running(type).Any();

    /// <summary>The discount or added rate in ten-thousandths; 0 while no such event runs.</summary>
    public int ValueOf(E_EVENT_TYPE type) => Running(type).FirstOrDefault()?.ContentsIndex[0] ?? 0;

    public int Price(E_EVENT_TYPE type, int price) => EventInfoData.Discounted(price, ValueOf(type));

    /// <summary>What daily and repeatable quests on the map gain now.</summary>
    public IEnumerable<EventHotTimeData> HotTimes(int map) => HotTimes().Where(row => row.MapIndex == map);

    private IEnumerable<EventHotTimeData> HotTimes() => Tables.Rows<EventHotTimeData>().Where(row => row.StartHour <= Clock.Now.Hour && Clock.Now.Hour < row.EndHour);

    private int DaysRun(EventInfoTimeData row) => (Clock.Day - row.FirstDay) % DaysInWeek;

    private IEnumerable<EventInfoTimeData> Running() => Tables.Rows<EventInfoTimeData>().Where(row => DaysRun(row) < row.Days).OrderByDescending(row => row.ShowUIOrder);

    private IEnumerable<EventInfoData> Running(E_EVENT_TYPE type) => Running().SelectMany(ContentsOf).Where(row => row.ContentsType == type);

    private IEnumerable<EventInfoData> ContentsOf(EventInfoTimeData running) => Tables.Rows<EventInfoData>().Where(row => row.EventIndex == running.EventIndex);

    private void AnnounceToAll() => World.Players.FindAll(player => player.Selected is not null).ForEach(Announce);

    private void Announce(Player player)
    {
        player.Send(new SC_Event { eventVec = [.. Running().Select(Describe)] });

        // The client goes by the end of a map's first entry.
        EventHotTimeSum[] hotTimes = [.. HotTimes().OrderByDescending(row => row.EndHour).Select(Describe)];
        player.Send(new SC_EventHotTime { count = (byte)hotTimes.Length, eventDataArr = hotTimes });
    }

    private EventTime Describe(EventInfoTimeData row) => new()
    {
        eventNum = (uint)row.EventIndex,
        contentsType = (byte)(ContentsOf(row).FirstOrDefault()?.ContentsType ?? E_EVENT_TYPE.NONE),
        startEchoTime = ServerClock.ToEpoch(Clock.StartOf(Clock.Day - DaysRun(row))),
        endEchoTime = ServerClock.ToEpoch(Clock.StartOf(Clock.Day - DaysRun(row) + row.Days)),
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
