/*
 * Shows the driver's gauges and counts the ride down. StartTimer shows the object and starts a
 * coroutine, which EachFrame advances; the coroutine redraws the time about once a second, starts
 * the warning and finally hides the object. Hiding it resets the tweens, so the next ride begins
 * without a leftover warning.
 */
using System.Numerics;
using Engine;

/// <summary>For the driver: his vehicle's name and health, and the time that is left of the ride.</summary>
[PlainTemplate(false)]
public sealed class UI_Timer_ControllableObject : UIBase
{
    private static readonly Color m_AlphaGaugeColor = new(1, 46 / 255f, 46 / 255f);

    public Label m_NameText;
    public Image m_HPGauge;
    public Image m_TimeGauge;
    public Label m_TimeText;

    /// <summary>The warning: the time fades and pulses.</summary>
    public TweenAlpha m_TweenAlpha;
    public TweenScale m_TweenScale;

    private readonly SimpleCoroutine m_SimpleCoroutine = new();
    private Color m_originGaugeColor;

    public override void OnAwake() => m_originGaugeColor = m_TimeGauge.Color;

    public void SetName(string name) => m_NameText.Text = name;

    public void InitHPBar() => m_HPGauge.Amount = 1;

    /// <summary>
    /// A maximum of zero gives an empty gauge instead of a division by zero; 30 of 120 gives 0.25.
    /// </summary>
    public void UpdateHP(float curHp, float maxHp) => m_HPGauge.Amount = maxHp > 0 ? curHp / maxHp : 0;

    /// <param name="tweenAlphaStartTime">With so many seconds left, it warns.</param>
    public void StartTimer(float duraionTime, float tweenAlphaStartTime)
    {
        SetActiveObject(duraionTime > 0);
        if (duraionTime <= 0)
            return;

        (m_TimeText.Color, m_TimeGauge.Color) = (Color.White, m_originGaugeColor);
        // An earlier countdown must end first, or two would write to the same gauge and hide the
        // object at the wrong time.
        m_SimpleCoroutine.StopAllCoroutine();
        m_SimpleCoroutine.StartCoroutine(CountDown(duraionTime, (int)tweenAlphaStartTime));
    }

    protected override void WhenEnabled() => InitHPBar();

    protected override void EachFrame() => m_SimpleCoroutine.Update();

    protected override void WhenDisabled()
    {
        m_TweenAlpha.Enabled = m_TweenScale.Enabled = false;
        Tweens.StopOn(m_TweenScale.Owner);
        // A pulse stopped midway would otherwise leave the text at an odd size.
        m_TweenScale.Owner.LocalScale = Vector3.One;
    }

    private IEnumerator<float> CountDown(float duration, int warningSecond)
    {
        // The end is fixed on the real clock, so late steps do not add up. A ride shorter than the
        // warning time never warns: 5 seconds with a warning at 10 leaves willWarn false.
        var (end, willWarn) = (Clock.RealTime + duration, warningSecond <= duration);
        for (var left = duration; left > 0; left = (float)(end - Clock.RealTime))
        {
            m_TimeGauge.Amount = left / duration;
            // The cast binds before the division: 125.7 becomes 125, which shows as 02:05.
            m_TimeText.Text = $"{(int)left / 60:00}:{(int)left % 60:00}";

            // A step takes a little more than a second, and so may pass over one.
            if (willWarn && (int)left <= warningSecond)
            {
                willWarn = false;
                Warn();
            }
            yield return SimpleCoroutine.WaitForSeconds(1);
        }
        SetActiveObject(false);
    }

    private void Warn()
    {
        m_TweenAlpha.Enabled = m_TweenScale.Enabled = true;
        m_TimeGauge.Color = m_AlphaGaugeColor;
    }
}
