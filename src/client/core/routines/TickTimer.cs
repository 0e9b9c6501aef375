using Engine;

/// <summary>A one-shot timer on game time that its owner asks once a frame.</summary>
public sealed class TickTimer
{
    private bool m_isLive;
    private float m_tickTime = 1;
    private float m_startTick;

    public bool isLive => m_isLive;

    public static float GetTime() => Clock.Time;

    public void SetTimer(float _time)
    {
        m_isLive = true;
        m_tickTime = Math.Max(0, _time);
        m_startTick = GetTime();
    }

    public void DisableTimer() => m_isLive = false;

    /// <summary>True once, when the time has passed.</summary>
    public bool Tick()
    {
        if (!m_isLive || GetTime() <= m_startTick + m_tickTime)
            return false;
        m_isLive = false;
        return true;
    }

    /// <summary>0 at the start, 1 when the time has passed, and on from there.</summary>
    public float RatioToTick() => RealToTick() / m_tickTime;

    public float RealToTick() => GetTime() - m_startTick;

    public float RemainTimeSecond() => m_tickTime - RealToTick();
}
