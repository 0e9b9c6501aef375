/*
 * Shows the taking of the core as a bar that fills with time. The start sets title, colour and
 * clock and opens the popup, then EachFrame fills the bar. A full bar does not close the popup:
 * only the calls for cancel and finish do.
 */
using Engine;

/// <summary>Somebody takes the core of the castle: whose guild he is of, and how long it still takes.</summary>
[PlainTemplate(false)]
public sealed class UI_SiegeGaugeOccupation : UIPopupTweenSeq
{
    private const float SecondsFull = 0.5f;

    private float m_StartTime, m_Duration;
    private bool m_ShowGauge;

    public Label m_Title;
    public Image m_GaugeOccupation;

    public void OnSiegeCoreOccupationStart(float duration, string name, Color gaugeColor)
    {
        // A close still waiting from an earlier finish would shut the popup that opens now.
        CancelTimers();
        PrepareInstantReopen();
        m_Title.Text = TextEnum.UI_SiegeGauge_BaseGauge_17006227.Text(name);
        (m_GaugeOccupation.Color, m_GaugeOccupation.Amount) = (gaugeColor, 0);
        (m_StartTime, m_Duration, m_ShowGauge) = (Clock.UnscaledTime, duration, true);
        Open();
    }

    public void OnSiegeCoreOccupationCanceled()
    {
        m_ShowGauge = false;
        Close();
    }

    public void OnSiegeCoreOccupationFinished()
    {
        (m_GaugeOccupation.Amount, m_ShowGauge) = (1, false);
        After(SecondsFull, Close);
    }

    /// <summary>It goes by itself.</summary>
    public override bool OnDownBackButton() => true;

    protected override void EachFrame()
    {
        if (!m_ShowGauge)
            return;
        // Taken from the start time, not added up: 3 of 12 seconds fill 0.25.
        var elapsed = Clock.UnscaledTime - m_StartTime;
        m_GaugeOccupation.Amount = MathF.Min(elapsed / m_Duration, 1);
        m_ShowGauge = elapsed <= m_Duration;
    }
}
