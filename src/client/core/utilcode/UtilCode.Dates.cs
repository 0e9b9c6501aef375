using Engine;

public static partial class UtilCode
{
    /// <summary>
    /// The server counts the seconds of its own wall clock from here. Such times are marked UTC and never converted to
    /// a time zone.
    /// </summary>
    public static readonly DateTime UTC_BASE_TIME = DateTime.UnixEpoch;

    public static DateTime EpochToDateTime(int epochTime) => UTC_BASE_TIME.AddSeconds(epochTime);

    /// <summary>Milliseconds, where <see cref="EpochToDateTime"/> takes seconds.</summary>
    public static long DateTimeToEpoch(DateTime dateTime) => (long)(dateTime - UTC_BASE_TIME).TotalMilliseconds;

    /// <summary>How far ahead of the server's clock a time of the server lies.</summary>
    public static TimeSpan TimeDiffBetweenNowAndTimestamp(int timestamp) => EpochToDateTime(timestamp) - ServerNow;

    /// <summary>Monday is 0 and Sunday 6; −1 for no day of the week.</summary>
    public static int ConvertToMondayBaseDayIndex(DayOfWeek dayOfWeek) => dayOfWeek switch
    {
        DayOfWeek.Sunday => 6,
        >= DayOfWeek.Monday and <= DayOfWeek.Saturday => (int)dayOfWeek - 1,
        _ => -1,
    };

    /// <summary>Reads 13000 as an hour and a half.</summary>
    public static TimeSpan ConvertHHMMSSToTimeSpan(int hhmmss) => new(hhmmss / 10000, hhmmss % 10000 / 100, hhmmss % 100);

    public static DateTime ConvertYYYYMMDDToDateTime(int yyyymmdd) => new(yyyymmdd / 10000, yyyymmdd % 10000 / 100, yyyymmdd % 100);

    public static uint ConvertDateTimeToYYYYMMDD(DateTime day) => (uint)((day.Year * 10000) + (day.Month * 100) + day.Day);

    public static DateTime ConvertYYYYMMDDHHMMToDateTime(int yyyymmdd, int hhmm) =>
        new(yyyymmdd / 10000, yyyymmdd % 10000 / 100, yyyymmdd % 100, hhmm / 100, hhmm % 100, 0);

    /// <summary>Reads "0930".</summary>
    public static bool TryParseTime(string s, out int hour, out int minute)
    {
        (hour, minute) = s.Length == 4 ? (TwoDigits(s, 0), TwoDigits(s, 2)) : (0, 0);
        return s.Length == 4;
    }

    /// <summary>Reads "093015".</summary>
    public static bool TryParseTime(string s, out int hour, out int minute, out int second)
    {
        (hour, minute, second) = s.Length == 6 ? (TwoDigits(s, 0), TwoDigits(s, 2), TwoDigits(s, 4)) : (0, 0, 0);
        return s.Length == 6;
    }

    private static DateTime ServerNow => NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: true);

    private static int TwoDigits(string s, int index) => 10 * (s[index] - '0') + (s[index + 1] - '0');
}
