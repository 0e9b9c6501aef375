/// <summary>How the time until the end of a turn or an event is written: whole days, and a clock on the last one.</summary>
public static class RemainingTime
{
    public static string Until(DateTime end) => Of(end - InGameEventInformation.Now);

    public static string Of(TimeSpan left) => left.Days > 0 ? TextEnum.RANKING_REMAIN_DAY_FORMAT.Text(left.Days, "")
        : TextEnum.RANKING_REMAIN_TIME_FORMAT.Text(Math.Max(left.Hours, 0), Math.Max(left.Minutes, 0), Math.Max(left.Seconds, 0));
}
