using System.Globalization;
using Engine;

/// <summary>The gauge of a battle at the top of the screen: its title, and the time that is left.</summary>
public abstract class UI_BattleGauge : UIBase
{
    private int m_shownSeconds = -1;

    public Label m_TitleText;
    public Label m_TimerText;

    /// <summary>{0} is minutes, {1} seconds.</summary>
    public string m_TimerTextFormat = "{0:00}:{1:00}";

    /// <summary>The server has been heard, and the gauge is complete.</summary>
    public bool IsGaugeInitialized { get; set; }

    /// <summary>Seconds of real time. Counts down by itself.</summary>
    public float RemainTime { get; set; }

    /// <summary>With less time than this the timer calls for attention; null for never.</summary>
    protected virtual float? m_EmphasisStartRemainTime => 60;

    /// <summary>Each frame.</summary>
    public virtual void OnUpdate(bool hasToEmphasis)
    {
        if (IsNewSecond(out var seconds))
            m_TimerText.Text = ShortTexts.Format(m_TimerTextFormat, seconds / 60, seconds % 60);
    }

    public virtual void Close(float delay)
    {
        if (delay <= 0)
            Close();
        else
            After(delay, Close);
    }

    public virtual void OnClickHelp() { }

    public virtual void OnClickBattleSituation() { }

    protected override void EachFrame()
    {
        RemainTime = MathF.Max(RemainTime - Clock.UnscaledDelta, 0);
        OnUpdate(RemainTime < m_EmphasisStartRemainTime);
    }

    /// <summary>True once for each whole second.</summary>
    protected bool IsNewSecond(out int seconds)
    {
        seconds = (int)RemainTime;
        var isNew = seconds != m_shownSeconds;
        m_shownSeconds = seconds;
        return isNew;
    }

    /// <summary>The time is written again in the next frame.</summary>
    protected void ForgetShownTime() => m_shownSeconds = -1;
}

/// <summary>The points of one side, with a bar that blinks when it is nearly full.</summary>
public abstract class UI_BattlePointGauge : BComponent
{
    private const float BlinkSeconds = 0.4f, BlinkFrom = 0.6f, BlinkTo = 0.2f;

    private Tween? m_GaugeAlphaTweener;

    public UI_GaugeSimple m_UIGauge;
    [Optional] public Label? m_GaugeText;
    public string m_GaugeTextFormat = "{0}";
    [Optional] public UIEffectLoader? m_MaxEffect;

    public void SetActive(bool value) => Owner.Active = value;

    /// <summary>The last points may bring more than it takes.</summary>
    public virtual void SetGaugeValue(float currentValue, float maxValue)
    {
        (m_UIGauge.CurValue, m_UIGauge.MaxValue) = (MathF.Min(currentValue, maxValue), maxValue);
        m_UIGauge.UpdateView();
        if (currentValue >= maxValue)
            PlayMaxEffect();
        else
            StopMaxEffect();
    }

    public virtual void SetGaugeText(string gaugeText) => m_GaugeText.Write(string.Format(CultureInfo.InvariantCulture, m_GaugeTextFormat, gaugeText));

    public virtual void PlayMaxEffect()
    {
        if (m_MaxEffect.Exists() && !m_MaxEffect.IsPlaying)
            m_MaxEffect.Play();
    }

    public virtual void StopMaxEffect()
    {
        if (m_MaxEffect.Exists())
            m_MaxEffect.Stop();
    }

    public void PlayAlmostMaxEffect()
    {
        m_GaugeAlphaTweener ??= Tweens.Value(BlinkFrom, BlinkTo, BlinkSeconds, SetGaugeAlpha).Eased(Ease.InOutSine).Looped(kind: LoopKind.BackAndForth);
        if (!m_GaugeAlphaTweener.IsPlaying)
            m_GaugeAlphaTweener.Restart();
    }

    public void PauseAlmostMaxEffect()
    {
        if (m_GaugeAlphaTweener is not { IsPlaying: true })
            return;
        m_GaugeAlphaTweener.Pause();
        SetGaugeAlpha(1);
    }

    public void SetGaugeAlpha(float alpha) => m_UIGauge.ImageGauge.Color = m_UIGauge.ImageGauge.Color.WithAlpha(alpha);

    protected override void WhenDestroyed()
    {
        m_GaugeAlphaTweener?.Stop();
        m_GaugeAlphaTweener = null;
    }
}
