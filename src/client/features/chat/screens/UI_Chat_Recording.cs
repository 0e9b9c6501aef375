/*
 * Fills a gauge and writes a clock from the real time since the screen was enabled.
 */
using Engine;

/// <summary>Shows for how long a voice message has been recorded.</summary>
[PlainTemplate(false)]
public sealed class UI_Chat_Recording : UIBase
{
    private double m_StartTime;
    private uint m_shownSeconds;

    public Label m_Time;
    public Image m_Gauge;

    protected override void WhenEnabled() => (m_StartTime, m_Gauge.Amount, m_Time.Text) = (Clock.RealTime, 0, UtilCode.GetMinSecString(m_shownSeconds = 0));

    protected override void EachFrame()
    {
        var elapsed = (float)(Clock.RealTime - m_StartTime);
        m_Gauge.Amount = elapsed / ChatManager.VOICE_LIMIT_TIME;
        // Compares whole seconds: 3.2 and 3.9 share one string, and a new one is built on reaching
        // 4.
        if ((uint)elapsed != m_shownSeconds)
            m_Time.Text = UtilCode.GetMinSecString(m_shownSeconds = (uint)elapsed);
    }
}
