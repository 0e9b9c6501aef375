/*
 * Answers a message box when a span of real time has passed. SetAutoCountDown notes the start and
 * the length, then has UpdateCountDown run ten times a second; that shows the seconds left or,
 * once they are used up, presses OK or Cancel in code.
 */
using Engine;

// A box that answers by itself when its time is over.
public partial class UI_BMessageBox
{
    /// <summary>The button that is pressed in the end.</summary>
    public enum AutoCountDownType
    {
        OK = 0,
        Cancel = 1,
    }

    /// <summary>Where the seconds are shown.</summary>
    public enum CountDownDisplayType
    {
        InContents = 0,
        InButton = 1,
    }

    private const float CountDownPeriod = 0.1f;

    private AutoCountDownType m_CountDownType;
    private CountDownDisplayType m_CountDownDisplayType;
    private double m_CountDownStartTime;
    private float m_CountDownTime;
    private Func<int, string>? m_buttonTextMaker;

    public Label m_CountDownText;

    /// <param name="time">Seconds of real time.</param>
    /// <param name="buttonTextMaker">Words the seconds for the button.</param>
    public void SetAutoCountDown(
        AutoCountDownType type, float time, CountDownDisplayType displayType, Func<int, string>? buttonTextMaker = null)
    {
        // Without this label no countdown starts, not even one shown in the button.
        if (!m_CountDownText.Exists())
            return;

        (m_CountDownType, m_CountDownDisplayType, m_buttonTextMaker) = (type, displayType, buttonTextMaker);
        m_CountDownText.Owner.Active = displayType == CountDownDisplayType.InContents;
        (m_CountDownStartTime, m_CountDownTime) = (Clock.RealTime, time);
        // A second call starts over; the timer of the first must not go on beside the new one.
        CancelTimers();
        // Shows the first number now and not only after the first period.
        UpdateCountDown();
        Every(CountDownPeriod, CountDownPeriod, UpdateCountDown);
    }

    private void UpdateCountDown()
    {
        // Worked out from the clock each time, so late or missed ticks do not lengthen the
        // countdown.
        var left = m_CountDownStartTime + m_CountDownTime - Clock.RealTime;
        if (left < 0)
        {
            if (m_CountDownType == AutoCountDownType.Cancel)
                OnClickCancel();
            else
                OnClickOK();
            return;
        }

        // Rounded up and at least 1: 2.3 seconds left show as 3, and exactly 0 still shows 1,
        // since the answer comes only below 0.
        var seconds = Math.Max(1, (int)Math.Ceiling(left));
        if (m_CountDownDisplayType == CountDownDisplayType.InButton)
            SetOkText(m_buttonTextMaker?.Invoke(seconds) ?? seconds.ToString());
        else
            m_CountDownText.Text = seconds.ToString();
    }
}
