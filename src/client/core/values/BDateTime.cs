/// <summary>
/// A moment to the second whose decimal digits read year, month, day, hour, minute, second: the dates and times of the
/// tables become one by a multiplication and an addition, and comparing two is comparing two integers.
/// </summary>
public readonly struct BDateTime : IEquatable<BDateTime>, IComparable<BDateTime>
{
    private const long Date = 1_000_000;

    private readonly long m_TimeMarker;

    public BDateTime(DateTime time) : this(time.Year, time.Month, time.Day, time.Hour, time.Minute, time.Second) { }

    /// <param name="date">Year, month and day as eight digits: 20190305.</param>
    public BDateTime(int date) => m_TimeMarker = date * Date;

    /// <param name="date">Year, month and day as eight digits: 20190305.</param>
    /// <param name="time">Hour, minute and second as six digits: 140709.</param>
    public BDateTime(int date, int time) => m_TimeMarker = date * Date + time;

    public BDateTime(int year, int month, int day) : this(year, month, day, 0, 0, 0) { }

    public BDateTime(int year, int month, int day, int hour, int minute, int second) =>
        m_TimeMarker = (year * 10_000L + month * 100L + day) * Date + (hour * 10_000L + minute * 100L + second);

    /// <summary>The server's clock.</summary>
    public static BDateTime Now => NetworkManager.GetCurrentServerTime(useUnscaledTime: true, useCheatableTime: true);

    public static BDateTime RealNow => NetworkManager.GetCurrentServerTime(useUnscaledTime: true, useCheatableTime: false);

    public int Year => (int)(m_TimeMarker / (10_000 * Date));
    public int Month => (int)(m_TimeMarker / (100 * Date) % 100);
    public int Day => (int)(m_TimeMarker / Date % 100);
    public int Hour => (int)(m_TimeMarker / 10_000 % 100);
    public int Minute => (int)(m_TimeMarker / 100 % 100);
    public int Second => (int)(m_TimeMarker % 100);

    /// <summary>The digits themselves, not a count of time units.</summary>
    public long Ticks => m_TimeMarker;

    public static implicit operator BDateTime(DateTime time) => new(time);

    /// <summary>Fails for a value whose digits name no moment of the calendar; the default value is one.</summary>
    public static implicit operator DateTime(BDateTime time) =>
        new(time.Year, time.Month, time.Day, time.Hour, time.Minute, time.Second);

    public static bool operator ==(BDateTime a, BDateTime b) => a.m_TimeMarker == b.m_TimeMarker;
    public static bool operator !=(BDateTime a, BDateTime b) => a.m_TimeMarker != b.m_TimeMarker;
    public static bool operator <(BDateTime a, BDateTime b) => a.m_TimeMarker < b.m_TimeMarker;
    public static bool operator >(BDateTime a, BDateTime b) => a.m_TimeMarker > b.m_TimeMarker;
    public static bool operator <=(BDateTime a, BDateTime b) => a.m_TimeMarker <= b.m_TimeMarker;
    public static bool operator >=(BDateTime a, BDateTime b) => a.m_TimeMarker >= b.m_TimeMarker;

    public int CompareTo(BDateTime other) => m_TimeMarker.CompareTo(other.m_TimeMarker);

    public bool Equals(BDateTime other) => this == other;

    public override bool Equals(object? obj) => obj switch
    {
        BDateTime other => this == other,
        DateTime time => this == new BDateTime(time),
        _ => false,
    };

    public override int GetHashCode() => m_TimeMarker.GetHashCode();

    public override string ToString() => $"{m_TimeMarker:0000-00-00 00:00:00}";
}
