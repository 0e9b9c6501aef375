public static partial class UtilCode
{
    /// <summary>The digits of year, month, day, hour and minute in one number.</summary>
    public static long ToDateTimeValue(DateTime dateTime) => DateNumber(dateTime) * 10000L + TimeNumber(dateTime);

    /// <summary>When what is open now closes today; null while it is closed.</summary>
    public static DateTime? GetNextScheduleCloseDateTime(
        DateTime checkDateTime, int openDate, int closeDate, int openTime, int closeTime, DayOfWeeksValue? openDayOfWeeks)
    {
        var time = TimeNumber(checkDateTime);
        var date = DateNumber(checkDateTime);
        if (time < openTime || time >= closeTime || date < openDate || date > closeDate)
            return null;
        if (openDayOfWeeks?.ContainsDayOfWeek(checkDateTime.DayOfWeek) == false)
            return null;
        return At(checkDateTime, closeTime);
    }

    /// <summary>When it opens next, or has opened today; null when the schedule is over. Ask for the closing time first.</summary>
    public static DateTime? GetNextScheduleOpenDateTime(
        DateTime checkDateTime, int openDate, int closeDate, int openTime, int closeTime, DayOfWeeksValue? openDayOfWeeks)
    {
        var day = checkDateTime.Date;
        if (DateNumber(checkDateTime) < openDate)
            day = ConvertYYYYMMDDToDateTime(openDate);
        else if (TimeNumber(checkDateTime) >= closeTime)
            day = day.AddDays(1);

        if (openDayOfWeeks is { } days && !days.ContainsDayOfWeek(day.DayOfWeek) && days.NextContainingDayOfWeek(day.DayOfWeek) is { } next)
            day = day.AddDays((next - day.DayOfWeek + 7) % 7);
        return DateNumber(day) > closeDate ? null : At(day, openTime);
    }

    private static int DateNumber(DateTime date) => date.Year * 10000 + date.Month * 100 + date.Day;

    private static int TimeNumber(DateTime time) => time.Hour * 100 + time.Minute;

    private static DateTime At(DateTime day, int hhmm) =>
        DateTime.SpecifyKind(day.Date, DateTimeKind.Unspecified).AddMinutes(hhmm / 100 * 60 + hhmm % 100);
}
