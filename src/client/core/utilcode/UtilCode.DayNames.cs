public static partial class UtilCode
{
    private const int SundayText = 15000226;
    private const int MondayText = 15000246;

    /// <summary>The day's name in the player's language; empty for no day of the week.</summary>
    public static string GetDayOfWeekString(DayOfWeek dayOfWeek) => dayOfWeek switch
    {
        DayOfWeek.Sunday => TextOf(SundayText),
        >= DayOfWeek.Monday and <= DayOfWeek.Saturday => TextOf(MondayText + (dayOfWeek - DayOfWeek.Monday)),
        _ => "",
    };
}
