/*
 * Writes a remaining time as minutes and seconds and refreshes it by a timer. Setting a time or
 * enabling the widget writes the text at once and starts the timer, which stops when nothing is
 * left or the widget is disabled. Each refresh converts m_RemainTime to seconds again, so no
 * separate count is kept.
 */
using Engine;

/// <summary>Shows the minutes and seconds that are left.</summary>
[PlainTemplate(false)]
public class UI_RemainTime : UIBase
{
    private RemainTime m_RemainTime = RemainTime.Zero;

    public Label m_RemainTimeText;

    public void SetRemainTime(RemainTime remainTime)
    {
        m_RemainTime = remainTime;
        StartUpdateRemainTime();
    }

    public void StartUpdateRemainTime()
    {
        UpdateRemainTime();
        float left = m_RemainTime;
        // Nothing to start: the update above has already cancelled the timers.
        if (left == 0)
            return;

        // So that the text changes on the whole second.
        CancelTimers();
        Every(left - MathF.Truncate(left), 1, UpdateRemainTime);
    }

    public void UpdateRemainTime()
    {
        float left = m_RemainTime;
        // The cast comes before the division, so fractions are dropped: 125.7 seconds give 2
        // minutes and 5 seconds.
        m_RemainTimeText.Text = StringUtil.ToTimeFormat((int)left / 60, (int)left % 60);
        if (left == 0)
            CancelTimers();
    }

    protected override void WhenEnabled() => StartUpdateRemainTime();

    protected override void WhenDisabled() => CancelTimers();
}
