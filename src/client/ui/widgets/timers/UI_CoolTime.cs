/*
 * Draws a cooldown over a button as a shrinking mask and a label of seconds. The owner sets
 * TotalLength, then feeds UpdateElapsedTime, which switches the cover on at the first unfinished
 * time and off once the total is reached. m_EffectIsOn guards both switches there, so repeated
 * updates neither restart the cover nor replay the flash.
 */
using System.Globalization;
using Engine;

/// <summary>Covers a button until it can be used again, and counts the seconds. Its owner tells it each frame how many have passed.</summary>
public class UI_CoolTime : BComponent
{
    private bool m_EffectIsOn;
    private int m_AppliedTime = -1;

    public SnapFillImage m_uiCoolTimeMask;
    public Label m_uiCoolTimeSec;

    /// <summary>Flashes when the button is free.</summary>
    [Optional] public TweenUIFader? m_CoolTimeCompletedFader;

    /// <summary>Seconds in all.</summary>
    public float TotalLength { get; set; }

    public bool IsCooling => Enabled;

    public void On()
    {
        Enabled = m_EffectIsOn = true;
        m_uiCoolTimeMask.Enabled = m_uiCoolTimeSec.Enabled = true;
        m_uiCoolTimeMask.Amount = 1;
        m_uiCoolTimeSec.Text = "";
        // No count of seconds left equals -1, so the first update after this writes the label.
        m_AppliedTime = -1;
    }

    public void Off()
    {
        if (!m_EffectIsOn)
            return;

        Enabled = m_EffectIsOn = false;
        m_uiCoolTimeMask.Enabled = m_uiCoolTimeSec.Enabled = false;
        if (m_CoolTimeCompletedFader.Exists())
            m_CoolTimeCompletedFader.Play();
    }

    public void UpdateElapsedTime(float elapsedTime)
    {
        // With a total of 0 and an elapsed time of 0 or more this returns before the division
        // below.
        if (elapsedTime >= TotalLength)
        {
            Off();
            return;
        }
        if (!m_EffectIsOn)
            On();

        var left = TotalLength - elapsedTime;
        m_uiCoolTimeMask.SnapFillAmount = left / TotalLength;
        // Rounded up, so the label reads 1 until the very end. With a total of 10 and 7.4 elapsed,
        // 2.6 are left: the mask is given 0.26 and the label shows 3.
        var seconds = (int)MathF.Ceiling(left);
        if (seconds == m_AppliedTime)
            return;

        m_AppliedTime = seconds;
        m_uiCoolTimeSec.Text = seconds.ToString(CultureInfo.InvariantCulture);
    }

    protected override void WhenCreated()
    {
        Off();
        m_uiCoolTimeMask.Amount = 0;
        m_uiCoolTimeSec.Text = "";
    }
}
