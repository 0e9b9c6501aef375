using Engine;

/// <summary>
/// The server's clock: its last word on the time and the real time since then. Schedules, cooldowns and expiries go by it, never by
/// the device's clock. It shows the server's wall clock, whatever the time zone of the device.
/// </summary>
public sealed class ServerTime
{
    private DateTime m_loginTime;
    private float m_loginTimeTick;
    private int m_loginEpochTime;

    public DateTime LoginTime => m_loginTime;

    /// <summary>When the server last told its time, in seconds of real time.</summary>
    public float LoginTick => m_loginTimeTick;
    public int LoginEpochTime => m_loginEpochTime;

    /// <param name="isReconnect">Makes no difference.</param>
    public void SetLoginTime(int serverLocalEpochTime, bool isReconnect)
    {
        m_loginEpochTime = serverLocalEpochTime;
        m_loginTime = UtilCode.EpochToDateTime(serverLocalEpochTime);
        m_loginTimeTick = (float)Clock.RealTime;
    }

    /// <param name="useUnscaledTime">The time of the frame, the same until the next one; otherwise the time of the call.</param>
    /// <param name="useCheatableTime">Makes no difference.</param>
    public DateTime GetCurrentTime(bool useUnscaledTime, bool useCheatableTime) =>
        m_loginTime.AddMilliseconds(Math.Round(1000.0 * SecondsSince(useUnscaledTime ? Clock.UnscaledTime : (float)Clock.RealTime)));

    /// <summary>Negative when the moment has passed.</summary>
    public TimeSpan CalcRemainTime(int serverLocalEpochTime) =>
        UtilCode.EpochToDateTime(serverLocalEpochTime) - GetCurrentTime(useUnscaledTime: false, useCheatableTime: false);

    public bool IsPast(int serverLocalEpochTime) => m_loginEpochTime + (long)SecondsSince((float)Clock.RealTime) > serverLocalEpochTime;

    /// <summary>Does nothing.</summary>
    public void SetShopDisplayTimeDiff(int diff)
    {
    }

    private float SecondsSince(float time) => time - m_loginTimeTick;
}
