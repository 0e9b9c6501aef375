/*
 * Keeps what each account has taken in its AttendanceBook, and pays a reward for the next day on a
 * monthly board or in a special event. Register ties the client's requests, entry into the game,
 * the change of day and the cheats to the methods below. A claim runs through TakeMonth or
 * TakeEvent: check the book against the table rows, store the new count and day, then grant and
 * answer. MonthOf and EventsFor work out from the stored month and the clock what holds today,
 * while Tell sends what is stored.
 */
using static E_RESULT;

namespace Server;

/// <summary>The boards of an account. All its characters share them.</summary>
internal sealed class AttendanceBook : IDated
{
    public AttendanceMonthInfo Month { get; set; } = new();

    /// <summary>The special events that it has begun.</summary>
    public Dictionary<int, AttendedDays> Events { get; } = [];

    /// <summary>
    /// Pulls stored days that lie ahead of the clock back to today. TakeEvent refuses while Last is
    /// not before today, so with today 20240131 a Last of 20240205 would block the event for days;
    /// cut to 20240131, it lets the account claim again on the next day.
    /// </summary>
    public void KeepTo(ServerClock clock)
    {
        var today = UtilCode.ConvertDateTimeToYYYYMMDD(clock.Now);
        Month = Month with { m_startDate = Math.Min(Month.m_startDate, today), m_lastUpdateDate = Math.Min(Month.m_lastUpdateDate, today) };
        // Only the values of existing keys are replaced, which the dictionary allows while it is
        // enumerated; adding a key here would throw.
        foreach (var (index, days) in Events)
            Events[index] = days with { Last = Math.Min(days.Last, today) };
    }
}

/// <param name="Last">The day on which the last one was taken, as 20240131.</param>
internal readonly record struct AttendedDays(int Count, uint Last);

/// <summary>Pays once for each day on which an account comes, on its monthly board and in the special events.</summary>
internal sealed class Attendance : Feature
{
    /// <summary>
    /// Year, month and day as one number, so that a plain comparison of two such numbers puts the
    /// days in order.
    /// </summary>
    private uint Today => UtilCode.ConvertDateTimeToYYYYMMDD(Clock.Now);

    protected override void Register()
    {
        On<CS_AttendanceMonthCheck>((player, _) => TakeMonth(player));
        On<CS_AttendanceSpecialCheck>(TakeEvent);
        WhenInGame(Tell);
        When<DayBegan>(_ => World.Players.FindAll(player => player.Selected is not null).ForEach(TellNewDay));
        Cheat(E_CHEAT_TYPE.EVENT_ATTENDANCE_MONTH_COUNT, WithDay(1, static (book, values, day) => book.Month = book.Month with { attendanceCount = values[0], m_lastUpdateDate = day }));
        Cheat(E_CHEAT_TYPE.EVENT_ATTENDANCE_MONTH_TYPE, WithDay(1, static (book, values, day) => book.Month = new() { m_attendanceType = (E_ATTENDANCE_MONTH_TYPE)values[0], m_startDate = day }));
        Cheat(E_CHEAT_TYPE.EVENT_ATTENDANCE_SPECIAL, WithDay(2, static (book, values, day) => book.Events[values[0]] = new(values[1], day)));
    }

    /// <summary>As if the account had come today and taken everything.</summary>
    public void PassToday(Account account)
    {
        var book = account.State<AttendanceBook>();
        // The month goes up only under the flag that TakeMonth demands as well.
        if (MonthOf(account) is { m_isFirstViewAttandence: true } month)
            book.Month = Attended(month);
        foreach (var row in EventsFor(account))
            book.Events[row.Index] = new(1, Today);
    }

    /// <summary>A command of some small numbers and a day.</summary>
    private CheatCommand WithDay(int count, Action<AttendanceBook, byte[], uint> change) => (player, words) =>
    {
        var values = new byte[count];
        // Takes exactly the numbers followed by the day: with a count of 2, "7 3 20240131" gives
        // the values 7 and 3. The test itself fills the array, and a word that does not fit a byte
        // (0 to 255) ends it before the book is touched.
        if (words.Length != count + 1 || !uint.TryParse(words[count], out var day) || !values.Index().All(value => byte.TryParse(words[value.Index], out values[value.Index])))
            return false;

        change(player.Account.State<AttendanceBook>(), values, day);
        Tell(player);
        return true;
    };

    /// <summary>What the client shows for the same account today.</summary>
    private AttendanceMonthInfo MonthOf(Account account) =>
        account.State<AttendanceBook>().Month.At(Clock.Now, Tables.Config(Keys.AttendanceReturnCharacterThresholdDay).IntValue);

    /// <summary>
    /// Gives a changed copy and stores nothing. Callers pass the month from MonthOf, not the stored
    /// one, and put the result into the book themselves.
    /// </summary>
    private AttendanceMonthInfo Attended(AttendanceMonthInfo month) => month with { attendanceCount = month.attendanceCount + 1, m_lastUpdateDate = Today };

    /// <summary>The first day of each event that runs for the account.</summary>
    private List<AttendanceSpecialData> EventsFor(Account account)
    {
        // The type of the account's monthly board is one of the conditions for a special event to
        // be open.
        var board = MonthOf(account).m_attendanceType;
        // An event has a row for each day of attendance; its row for day 1 stands for the whole
        // event here.
        return [.. Tables.Rows<AttendanceSpecialData>().Where(row => row.AttendanceCount == 1 && row.IsOpen(Clock.Now, board, ServerNames.Domain))];
    }

    private void TakeMonth(Player player)
    {
        var month = MonthOf(player.Account);
        // After 4 days taken this looks for the row of day 5. Past the last day of the board there
        // is none, and the claim is refused.
        var row = AttendanceMonthDataTable.FindBoard(Tables.Rows<AttendanceMonthData>(), month.m_startDate, month.m_attendanceType).Find(day => day.AttendanceCount == month.attendanceCount + 1);
        if (!month.m_isFirstViewAttandence || row is null)
        {
            player.Refuse<SC_AttendanceMonth>(FAILED_INVALID_USER_HOST_STATE);
            return;
        }

        // Stored before TellMonth, which reads the month from the book.
        player.Account.State<AttendanceBook>().Month = Attended(month);
        World.GrantAndTell(player, E_REWARD_WHY.NONE, Reward.Of(row.RewardInfo));
        TellMonth(player);
    }

    private void TakeEvent(Player player, CS_AttendanceSpecialCheck request)
    {
        var events = player.Account.State<AttendanceBook>().Events;
        var index = (int)request.eventIndex;
        // An event not yet begun gives the default, with Count 0 and Last 0, so day 1 is sought
        // and the check of the day passes.
        var days = events.GetValueOrDefault(index);
        var row = Tables.Rows<AttendanceSpecialData>().FirstOrDefault(row => row.Index == index && row.AttendanceCount == days.Count + 1);
        // Refuses when the event has no further day, when today's is already taken, or when the
        // event is not open to this account. The client's index is thus never used unchecked.
        if (row is null || days.Last >= Today || !EventsFor(player.Account).Exists(running => running.Index == index))
        {
            player.Refuse<SC_AttendanceSpecialCheck>(FAILED_INVALID_USER_HOST_STATE);
            return;
        }

        events[index] = new(days.Count + 1, Today);
        World.GrantAndTell(player, E_REWARD_WHY.NONE, Reward.Of(row.RewardInfo));
        player.Send(new SC_AttendanceSpecialCheck { eResult = SUCCESSED, attendance = Describe(index, events[index]) });
    }

    /// <summary>The client finds out by its own clock what is open today, so that must not be late.</summary>
    private void TellNewDay(Player player)
    {
        player.Send(new SC_ServerTime { serverTime = Clock.Epoch });
        Tell(player);
    }

    private void Tell(Player player)
    {
        TellMonth(player);

        // Those that are over never come again.
        var events = player.Account.State<AttendanceBook>().Events;
        // An event is dropped only when no table row has its index any more; one that has merely
        // closed stays in the book and is still sent.
        var known = Tables.Rows<AttendanceSpecialData>().Select(row => row.Index).ToHashSet();
        foreach (var index in events.Keys.Where(index => !known.Contains(index)).ToList())
            events.Remove(index);
        player.Send(new SC_AttendanceSpecial { count = (byte)events.Count, attendanceArr = [.. events.Select(days => Describe(days.Key, days.Value))] });
    }

    private void TellMonth(Player player)
    {
        // This is the month as stored, not as MonthOf sees it today.
        var month = player.Account.State<AttendanceBook>().Month;
        player.Send(new SC_AttendanceMonth
        {
            result = SUCCESSED,
            attendanceType = month.m_attendanceType,
            startDate = month.m_startDate,
            attendanceCount = (byte)month.attendanceCount,
            lastUpdateDate = month.m_lastUpdateDate,
        });
    }

    private static AttendanceSpecial Describe(int index, AttendedDays days) =>
        new() { eventIndex = (uint)index, attendanceCount = (byte)days.Count, lastUpdateDate = days.Last };
}
