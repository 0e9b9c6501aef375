using Engine;

namespace Server;

/// <summary>The server's wall clock. It never goes back, and tests and cheats move it forward.</summary>
/// <param name="resetHour">When a day begins for daily limits.</param>
internal sealed class ServerClock(DateTime start, bool isStopped, int resetHour)
{
    private readonly TimeSpan began = Uptime.Now;
    private TimeSpan skipped;

    public DateTime Now => start + (isStopped ? TimeSpan.Zero : Uptime.Now - began) + skipped;

    /// <summary>How long the server has run.</summary>
    public TimeSpan Age => Now - start;

    /// <summary>Seconds since 1970, as all times of the protocol.</summary>
    public int Epoch => ToEpoch(Now);

    /// <summary>A document that remembers this number can tell that a daily limit is over, also for somebody who was offline.</summary>
    public int Day => DateOnly.FromDateTime(Now.AddHours(-resetHour)).DayNumber;

    /// <summary>As <see cref="Day"/>. Weeks begin on Monday.</summary>
    public int Week => Day / 7;

    /// <summary>Hours since 1970.</summary>
    public int Hour => Epoch / 3600;

    public DateTime NextDay => StartOf(Day + 1);
    public DateTime NextWeek => StartOf((Week + 1) * 7);

    public DateTime StartOf(int day) => DateOnly.FromDayNumber(day).ToDateTime(new(resetHour, 0));

    /// <summary>A moment that has passed, for <see cref="IDated"/>.</summary>
    public DateTime Past(DateTime time) => time < Now ? time : Now;

    /// <inheritdoc cref="Past(DateTime)"/>
    public int Past(int epoch) => Math.Min(epoch, Epoch);

    /// <summary>The end of something that takes so long, and may have begun while the clock was ahead.</summary>
    public DateTime Within(TimeSpan length, DateTime end) => end < Now + length ? end : Now + length;

    public static int ToEpoch(DateTime time) => (int)(time - DateTime.UnixEpoch).TotalSeconds;

    public void Skip(TimeSpan time)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(time, TimeSpan.Zero);
        skipped += time;
    }
}
