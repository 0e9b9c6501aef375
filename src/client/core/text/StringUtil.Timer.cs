using System.Globalization;
using Engine;

public static partial class StringUtil
{
    /// <summary>"mm:ss"; the minutes run on past 99.</summary>
    public static string ToTimeFormat(int minutes, int seconds) =>
        Emptied().Append(CultureInfo.InvariantCulture, $"{minutes:00}:{seconds:00}").ToString();

    /// <summary>Shows seconds as "mm:ss" when that is not what the label shows already.</summary>
    public static void TryUpdateTimeFormat(Label label, float remainTime, ref UpdateTimeData cache) =>
        TryUpdateTimeFormat(label, (int)(remainTime / 60), (int)(remainTime % 60), ref cache);

    public static void TryUpdateTimeFormat(Label label, int minutes, int seconds, ref UpdateTimeData cache)
    {
        if (minutes == cache.AppliedMinutes && seconds == cache.AppliedSeconds)
            return;
        cache = new UpdateTimeData(minutes, seconds);
        label.Text = ToTimeFormat(minutes, seconds);
    }

    /// <summary>What a timer label shows, so that it is written only when that changes.</summary>
    public struct UpdateTimeData(int appliedMinutes, int appliedSeconds)
    {
        public int AppliedMinutes = appliedMinutes;
        public int AppliedSeconds = appliedSeconds;

        /// <summary>Call it when the label is shown anew: the next update writes in any case.</summary>
        public void Reset() => AppliedMinutes = AppliedSeconds = -1;
    }
}
