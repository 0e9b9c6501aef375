using Engine;

/// <summary>Shows the minutes and seconds to a time of the server's clock, and writes its label only when they change.</summary>
public sealed class ChannelCountdown(TextEnum format)
{
    private int shown = -1;

    public static DateTime Now => NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: false);

    /// <returns>The whole seconds left; below 0 a second after the end.</returns>
    public int Show(Label label, DateTime end)
    {
        var left = int.CreateSaturating((end - Now).TotalSeconds);
        if (Math.Max(left, 0) is var seconds && seconds != shown)
            (shown, label.Text) = (seconds, TextDataTable.instance.GetTextFormat(format, seconds / 60, seconds % 60));
        return left;
    }
}
