using Engine;

/// <summary>Writes the time that a state has left, once a second.</summary>
public sealed class StateCountdown
{
    private const int Nothing = -1;

    private int m_shownSeconds = Nothing;

    /// <summary>On the device's clock; null for a state without an end.</summary>
    public DateTime? ExpireTime { get; set; }

    public static DateTime? ExpiryOf(StateController.StateInfo state) => state.StateData.WorkTime < 1 ? null : state.ExpireTime;

    public void Show(Label label)
    {
        var seconds = ExpireTime is { } end ? Math.Max(Nothing, (int)Math.Ceiling((end - DeviceClock.Now).TotalSeconds)) : Nothing;
        if (seconds == m_shownSeconds)
            return;

        m_shownSeconds = seconds;
        label.Text = seconds == Nothing ? "" : UtilCode.ConvertToSimpleTimeString(seconds);
    }
}
