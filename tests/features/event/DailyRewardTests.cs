/*
 * Plays a client against a server whose clock the tests move, and checks rewards for monthly
 * attendance, event attendance, playing time and time away. The forty-day test claims what is due
 * through helpers, compares the payment with the server's own tables, then claims again and
 * expects a refusal. The shorter tests cover the borders: long absence, early claims, a killed
 * server and a sleeping computer. The helpers work on the shared client and character fields, so a
 * test must set both before it calls Enter or AssertPaid.
 */
using Server;

namespace Tests.Server;

public sealed class DailyRewardTests : ServerTest
{
    /// <summary>
    /// Forty days go through the 28-day NEW board, twelve days into the NORMAL one, and take in
    /// four restarts.
    /// </summary>
    private const int Days = 40;
    /// <summary>
    /// The length of one day; added to a date it gives the midnight that ends it.
    /// </summary>
    private static readonly TimeSpan Midnight = TimeSpan.FromDays(1);

    private long character;
    private ThinClient client = null!;

    /// <summary>Some nights the player stays, some nights he is away, and some nights there is no server.</summary>
    [Fact]
    public void Forty_days_pay_what_the_tables_say_and_each_reward_once()
    {
        character = server.Give(new() { Serial = "Daily", HasDailyRewards = true });
        // The local disposes the client at the end of the test, while the field lets the helpers
        // reach the same one.
        using var player = client = new ThinClient();
        Enter();
        var month = client.Wait<SC_AttendanceMonth>();
        Assert.Equal((0u, 0u), (month.startDate, month.lastUpdateDate));

        var attended = new Dictionary<int, int>();
        for (var day = 1; day <= Days; day++)
        {
            TakeMonth(day);
            TakeEvents(day <= 28 ? E_ATTENDANCE_DAILY_TYPE.NEW : E_ATTENDANCE_DAILY_TYPE.NORMAL, attended);
            TakePlayingTime();
            // Every tenth night the server restarts; otherwise the player is away after odd days
            // and stays after even ones.
            PassNight(day % 10 == 0 ? 2 : day % 2);
        }
        Assert.All(attended.Values, static count => Assert.InRange(count, 1, 7));
    }

    /// <summary>
    /// The first check sets the count to 1. A gap of 14 days still continues that board at 2, since
    /// checks are counted and not days; at 15 days the RETURN board begins at 1.
    /// </summary>
    [Theory]
    [InlineData(14, E_ATTENDANCE_MONTH_TYPE.NEW, 2)]
    [InlineData(15, E_ATTENDANCE_MONTH_TYPE.RETURN, 1)]
    public void A_long_absence_begins_a_board_for_those_who_return(int days, E_ATTENDANCE_MONTH_TYPE board, int count)
    {
        client = Play(new() { HasDailyRewards = true });
        client.Send(new CS_AttendanceMonthCheck());
        client.TakeAll<SC_AttendanceMonth>();
        server.Advance(TimeSpan.FromDays(days));
        client.TakeAll<SC_AttendanceMonth>();

        var month = client.Ask<SC_AttendanceMonth>(new CS_AttendanceMonthCheck());
        Assert.Equal((board, count), (month.attendanceType, month.attendanceCount));
    }

    [Fact]
    public void A_server_that_dies_makes_no_time_away_of_what_was_played()
    {
        character = server.Give(new() { Serial = "Daily" });
        using var player = client = new ThinClient();
        Enter();
        client.LoseConnection(server);
        server.Advance(TimeSpan.FromHours(20));
        Enter();
        Assert.Equal(E_RESULT.SUCCESSED, Take());
        // Here the 20 hours pass while the player is logged in, so after the kill they must not
        // count as time away. The second round repeats this from a login that itself followed a
        // kill.
        for (var i = 0; i < 2; i++)
        {
            server.Advance(TimeSpan.FromHours(20));
            Kill();
            Enter();
            Assert.NotEqual(E_RESULT.SUCCESSED, Take());
        }

        E_RESULT Take() => client.Ask<SC_DispatchRewardReceive>(new CS_DispatchRewardReceive { dispatchRewardIndex = 710002 }).eResult;
    }

    /// <summary>A request for what is not due gets nothing, whatever the clock of the device says.</summary>
    [Fact]
    public void Nothing_is_paid_before_its_time()
    {
        client = Play(new() { HasDailyRewards = true });
        // 90 seconds cover the one-minute reward (60) but not the two-minute one (120), and being
        // paid for the first must not open the second.
        server.Advance(TimeSpan.FromSeconds(90));
        Assert.NotEqual(E_RESULT.SUCCESSED, Ask(2).eResult);
        Assert.Equal(E_RESULT.SUCCESSED, Ask(1).eResult);
        Assert.NotEqual(E_RESULT.SUCCESSED, Ask(2).eResult);
        Assert.NotEqual(E_RESULT.SUCCESSED, client.Ask<SC_DispatchRewardReceive>(new CS_DispatchRewardReceive { dispatchRewardIndex = 710001 }).eResult);
        Assert.NotEqual(E_RESULT.SUCCESSED, client.Ask<SC_AttendanceSpecialCheck>(new CS_AttendanceSpecialCheck { eventIndex = 1 }).eResult);

        // Play leaves the character field unset, so the number is read from the world, which must
        // hold exactly one player.
        SC_RewardCharacterPlayingTime Ask(int minutes) => AskForTime(server.Run(world => world.Players.Single().Character.Number), minutes);
    }

    [Fact]
    public void A_killed_server_and_a_sleeping_computer_leave_the_playing_time_as_it_is()
    {
        character = server.Give(new() { Serial = "Daily", HasDailyRewards = true });
        using var player = client = new ThinClient();
        Enter();
        server.Advance(TimeSpan.FromMinutes(15));
        Kill();
        server.Advance(TimeSpan.FromMinutes(15));
        Enter();
        // Only the 15 minutes before the kill count: 900 seconds, not 1800. Indexing the last
        // notice also fails the test if none has come.
        Assert.Equal(15 * 60, client.TakeAll<SC_CharacterPlayingTimeReward>()[^1].accumulatedTime);

        // Nor does a computer that sleeps add any.
        server.Run(static world =>
        {
            world.Skip(TimeSpan.FromHours(3));
            world.Raise(new StoodStill(TimeSpan.FromHours(3)));
        });
        Assert.Equal(15 * 60, client.TakeAll<SC_CharacterPlayingTimeReward>()[^1].accumulatedTime);
    }

    private void Enter()
    {
        client.LogIn(server, "Daily");
        client.Enter(character);
    }

    private void TakeMonth(int day)
    {
        // Day 28 is NEW with count 28, day 29 is NORMAL with count 1, and day 40 is NORMAL with
        // count 12.
        var (kind, count) = day <= 28 ? (E_ATTENDANCE_MONTH_TYPE.NEW, day) : (E_ATTENDANCE_MONTH_TYPE.NORMAL, day - 28);
        // Clears notices left from the login or the night, so that the reply read next belongs to
        // this check.
        client.TakeAll<SC_AttendanceMonth>();
        Assert.Equal(count, client.Ask<SC_AttendanceMonth>(new CS_AttendanceMonthCheck()).attendanceCount);
        AssertPaid(RowsOf<AttendanceMonthData>(row => row.AttendanceType == kind && row.AttendanceCount == count));
        Assert.NotEqual(E_RESULT.SUCCESSED, client.Ask<SC_AttendanceMonth>(new CS_AttendanceMonthCheck()).result);
        AssertPaid([]);
    }

    private void TakeEvents(E_ATTENDANCE_DAILY_TYPE kind, Dictionary<int, int> attended)
    {
        var today = (int)UtilCode.ConvertDateTimeToYYYYMMDD(server.Now);
        // An event has a row for each count, hence Distinct; both its first and last dates are
        // included.
        var running = server.Run(world => world.Tables.Rows<AttendanceSpecialData>()
            .Where(row => row.StartDate <= today && today <= row.EndDate && (row.AttendanceType == kind || row.AttendanceType == E_ATTENDANCE_DAILY_TYPE.ALL))
            .Select(row => row.Index).Distinct().ToList());
        Assert.NotEmpty(running);
        foreach (var index in running)
        {
            var count = attended.GetValueOrDefault(index) + 1;
            var reply = client.Ask<SC_AttendanceSpecialCheck>(new CS_AttendanceSpecialCheck { eventIndex = (uint)index });
            Assert.Equal(count <= 7, reply.eResult == E_RESULT.SUCCESSED);
            AssertPaid(RowsOf<AttendanceSpecialData>(row => row.Index == index && row.AttendanceCount == count));
            // An event pays seven times. Holding the tally at 7 makes every later day try count 8,
            // which must be refused.
            attended[index] = Math.Min(count, 7);
            Assert.NotEqual(E_RESULT.SUCCESSED, client.Ask<SC_AttendanceSpecialCheck>(new CS_AttendanceSpecialCheck { eventIndex = (uint)index }).eResult);
            AssertPaid([]);
        }
    }

    private void TakePlayingTime()
    {
        // After a night away this hour is all the day's playing time, so a table row above 60
        // minutes would fail here.
        server.Advance(TimeSpan.FromHours(1));
        var rows = server.Run(world => world.Tables.Rows<PlayingTimeRewardItemData>().ToLookup(row => row.rewardTime));
        foreach (var time in rows.Select(row => row.Key).Order())
        {
            Assert.Equal(E_RESULT.SUCCESSED, AskForTime(character, time).eResult);
            AssertPaid(rows[time].Select(row => Reward.Of(row.RewardInfo)));
            Assert.NotEqual(E_RESULT.SUCCESSED, AskForTime(character, time).eResult);
            AssertPaid([]);
        }
    }

    /// <summary>
    /// Takes minutes, as the table does, and sends seconds.
    /// </summary>
    private SC_RewardCharacterPlayingTime AskForTime(long character, int minutes) =>
        client.Ask<SC_RewardCharacterPlayingTime>(new CS_RewardCharacterPlayingTime { charNo = character, idx = 710001, rewardTime = minutes * 60 });

    private void PassNight(int kind)
    {
        // Runs to noon of the next day: from 13:00 that is 23 hours, or 1380 minutes, the figure
        // the time-away reply must report.
        var untilNoon = server.Now.Date + Midnight + TimeSpan.FromHours(12) - server.Now;
        if (kind == 0)
        {
            server.Advance(untilNoon);
            return;
        }

        client.LoseConnection(server);
        if (kind == 1)
            server.Advance(untilNoon);
        else
            Restart(settings => settings with { StartTime = settings.StartTime + untilNoon });
        Enter();
        // Drops rewards announced at login, which AssertPaid would otherwise add to the time-away
        // payment.
        client.TakeAll<SC_RewardToInvenResult>();

        var reply = client.Ask<SC_DispatchRewardReceive>(new CS_DispatchRewardReceive { dispatchRewardIndex = 710002 });
        Assert.Equal((E_RESULT.SUCCESSED, (int)untilNoon.TotalMinutes), (reply.eResult, reply.dispatchRewardMinute));
        AssertPaid(RowsOf<DispatchRewardData>(row => row.Index == 710002));
        Assert.NotEqual(E_RESULT.SUCCESSED, client.Ask<SC_DispatchRewardReceive>(new CS_DispatchRewardReceive { dispatchRewardIndex = 710002 }).eResult);
        AssertPaid([]);
    }

    /// <summary>
    /// The list is built inside Run, so the tables are not read later from outside it.
    /// </summary>
    private IEnumerable<Reward> RowsOf<T>(Func<T, bool> which) where T : RewardRow =>
        server.Run(world => world.Tables.Rows<T>().Where(which).Select(row => Reward.Of(row.RewardInfo)).ToList());

    /// <summary>
    /// Opens the expected rewards into their contents and compares them with all reward notices
    /// received since the last take, including what went to mail. An empty list therefore asserts
    /// that nothing was paid.
    /// </summary>
    private void AssertPaid(IEnumerable<Reward> rewards)
    {
        var expected = server.Run(world => rewards.SelectMany(reward => world.Get<Packages>().Open(world.Accounts.FindCharacter(character)!, reward)).ToList());
        var paid = client.TakeAll<SC_RewardToInvenResult>().SelectMany(notice =>
            notice.invenResult.rewardInvenItemUnmergeArr.Concat(notice.invenResult.rewardInvenWithoutItemArr).Concat(notice.invenResult.rewardToMailArr));
        Assert.Equal(Sum(expected), Sum(paid));

        // What does not stack comes one by one.
        static IEnumerable<(E_REWARD_TYPE, uint, long)> Sum(IEnumerable<Reward> rewards) =>
            rewards.GroupBy(reward => (reward.type, reward.refIndex)).Select(same => (same.Key.type, same.Key.refIndex, same.Sum(reward => reward.amount))).Order();
    }
}
