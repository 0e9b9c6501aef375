/// <summary>A number that glides to its new value. A change on the way begins at the value that the last one was to reach.</summary>
public sealed class DynamicNumber(int value)
{
    private readonly TickTimer m_tickTimer = new();
    private float m_actual = value;
    private float m_start = value;
    private float m_dest = value;

    /// <summary>It shows its value and no longer moves.</summary>
    public bool isStable
    {
        get
        {
            m_tickTimer.Tick();
            return !m_tickTimer.isLive;
        }
    }

    public void SetValue(float value) => m_actual = m_start = m_dest = value;

    public void SetValue(float value, float timeInSec)
    {
        (m_start, m_dest, m_actual) = (m_actual, value, value);
        m_tickTimer.SetTimer(timeInSec);
    }

    public void MoveValue(float delta) => SetValue(m_actual + delta);

    public void MoveValue(float delta, float timeInSec) => SetValue(m_actual + delta, timeInSec);

    public int GetValue_Actual() => (int)MathF.Round(m_actual);

    public int GetValue_ForView()
    {
        if (isStable)
            return GetValue_Actual();

        var part = Math.Clamp(MathF.Sin(m_tickTimer.RatioToTick() * MathF.PI / 2), 0, 1);
        return (int)MathF.Round(m_start + (m_dest - m_start) * part);
    }
}
