/*
 * Writes lengths of time in the player's language, with the words and their order taken from the
 * text table. Each method splits a TimeSpan into days, hours, minutes and seconds and chooses the
 * texts by the largest unit that is not zero. The methods differ in what they take, which is
 * minutes, seconds or a moment of expiry, and in how many units they show.
 */
using Brask.DataTypes;

public static partial class UtilCode
{
    /// <summary>
    /// Ids of the text table. Those named Text are fetched with their numbers as arguments;
    /// SecondsUnit is fetched alone and set behind the number.
    /// </summary>
    private const int SecondsText = 15000218;
    private const int SecondsUnit = 15000229;
    private const int HoursMinutesText = 15000230;
    private const int DaysHoursText = 15000231;
    private const int MinutesText = 15000232;

    private const int ExpiryDaysUnit = 12000134;
    private const int ExpiryHoursUnit = 12000135;
    private const int ExpiryMinutesUnit = 12000136;
    private const int ExpirySecondsUnit = 12000138;

    /// <summary>Korean is written in words.</summary>
    private static string UnitGap => GameApp.ActiveLanguage == Languages.Korean ? " " : "";

    /// <summary>A number of minutes in its two largest units.</summary>
    public static string ConvertIntToTimeString(double value)
    {
        // Rounding to whole milliseconds keeps a tiny error of the double from losing a minute:
        // 59.9999999999 becomes one hour and not 59 minutes. Smaller units are dropped: 1.5 shows
        // 1 minute, and 1501 shows 1 day and 1 hour.
        var time = TimeSpan.FromMilliseconds((long)Math.Round(value * 60_000, MidpointRounding.AwayFromZero));
        if (time.Days != 0)
            return TextOf(DaysHoursText, time.Days, time.Hours);
        return time.Hours != 0 ? TextOf(HoursMinutesText, time.Hours, time.Minutes) : TextOf(MinutesText, time.Minutes);
    }

    /// <summary>A number of seconds in all its units.</summary>
    public static string ConvertIntToTimeSecString(int value)
    {
        var time = TimeSpan.FromSeconds(value);
        // Carries its own gap in front, so that it can follow any of the texts below. 90061
        // seconds are 1 day, 1 hour, 1 minute and 1 second.
        var seconds = UnitGap + StringUtil.StringAppend(time.Seconds, TextOf(SecondsUnit));
        if (time.Days != 0)
            return TextOf(DaysHoursText, time.Days, time.Hours) + UnitGap + TextOf(MinutesText, time.Minutes) + seconds;
        // Zeros below the largest unit are still written: 3600 gives 1 hour, 0 minutes and 0
        // seconds.
        if (time.Hours != 0)
            return TextOf(HoursMinutesText, time.Hours, time.Minutes) + seconds;
        return time.Minutes != 0 ? TextOf(MinutesText, time.Minutes) + seconds : TextOf(SecondsText, time.Seconds);
    }

    /// <summary>What is left of an item's time; empty once it is over.</summary>
    public static string GetItemExpireRemainTimeText(DateTime expireTime)
    {
        // The time of expiry must be on the server's clock, not the device's.
        var left = expireTime - ServerNow;
        if (left <= TimeSpan.Zero)
            return "";
        // Up to and including 60 seconds are shown as seconds. Beyond that at least one minute is
        // left, so the join below cannot come out empty.
        if (left.TotalSeconds <= 60)
            return Piece((int)left.TotalSeconds, ExpirySecondsUnit);
        // Units of zero vanish together with their blank: 1 day and 5 minutes give two pieces. The
        // pieces are finished strings before the join empties the builder that they share.
        return StringUtil.StringJoinExcludeEmptiness(
            " ", Unless0(left.Days, ExpiryDaysUnit), Unless0(left.Hours, ExpiryHoursUnit), Unless0(left.Minutes, ExpiryMinutesUnit));

        static string Unless0(int number, int unit) => number == 0 ? "" : Piece(number, unit);
        static string Piece(int number, int unit) => StringUtil.StringAppend(number, TextOf(unit));
    }

    private static string TextOf(int id) => TextDataTable.instance.GetText(id);

    private static string TextOf<T>(int id, T value) => TextDataTable.instance.GetTextFormat((TextEnum)id, value);

    private static string TextOf<T1, T2>(int id, T1 first, T2 second) => TextDataTable.instance.GetTextFormat((TextEnum)id, first, second);
}
