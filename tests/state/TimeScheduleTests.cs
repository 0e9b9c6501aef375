/*
 * Checks when TimeScheduleManager calls back, by moving a device clock that reads the static time
 * field and updating the manager by hand.
 */
using Engine;

namespace Tests.State;

public class TimeScheduleTests
{
    private static DateTime time = new(2024, 5, 7, 13, 59, 58, DateTimeKind.Local);

    [Fact]
    public void Callbacks_come_at_their_time_and_once() => FreshProcess.Run(CallBack);

    private static void CallBack()
    {
        DeviceClock.Set(() => time.ToUniversalTime());
        var schedule = TimeScheduleManager.instance;
        var calls = new List<string>();
        // Gives the manager its starting time, 13:59:58, before anything is registered.
        schedule.UpdateTimeSchedule();

        XAction.Func first = () => calls.Add("first"), second = () => calls.Add("second");
        schedule.AddCallbackPerSecond(() => throw new InvalidOperationException());
        schedule.AddCallbackPerMinute(() => calls.Add("minute"));
        schedule.AddCallbackPerHour(() => calls.Add("hour"));
        schedule.AddCallbackPerDay(() => calls.Add("day"));
        var at = time.AddSeconds(2);
        schedule.AddSchedule(at, first, "key");
        schedule.AddSchedule(at, second, "key");
        // The same time, callback and key a second time adds nothing: "second" comes once.
        schedule.AddSchedule(at, second, "key");
        // The inner lambda reads time when it runs, so the booking is already due then. It still
        // waits for a later update that sees the clock move, hence the empty Pass(0).
        schedule.AddSchedule(at, () => schedule.AddSchedule(time, () => calls.Add("booked by a callback"), "new key"));
        schedule.AddSchedule(at, () => calls.Add("cancelled"), "other key");
        schedule.RemoveAllSchedule("other key");
        var cancelled = schedule.AddSchedule(at, () => calls.Add("cancelled"));
        Assert.True(schedule.RemoveSchedule(cancelled));
        Assert.False(schedule.RemoveSchedule(cancelled));
        Assert.False(schedule.RemoveSchedule(at, first, "unknown"));

        Assert.Equal("", Pass(1));
        Assert.Equal("minute hour first second", Pass(1));
        Assert.Equal("", Pass(0));
        Assert.Equal("booked by a callback", Pass(1));
        // Goes from 14:00:01 to 14:01:01 on the next day. Minute and day differ but the hour is 14
        // again, so no hour callback comes: the parts of the clock are compared, not the time gone
        // by.
        Assert.Equal("minute day", Pass(24 * 60 * 60 + 60));

        string Pass(int seconds)
        {
            calls.Clear();
            time = time.AddSeconds(seconds);
            schedule.UpdateTimeSchedule();
            return string.Join(' ', calls);
        }
    }
}
