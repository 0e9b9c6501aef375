using Engine;

/// <summary>
/// How far a base has turned, in seconds: from -<see cref="Duration"/>, where it is the one side's, to +<see cref="Duration"/>. It runs on
/// between the server's messages; what they correct glides in.
/// </summary>
public sealed class ConquestTime
{
    private const float LeastDuration = 0.01f, LeastCorrection = 0.1f, CorrectionSeconds = 0.9f;

    private Tween? m_GaugeAdjustTweener;
    private float m_GaugeAdjustTime;
    private float m_GaugeAdjustRatio;

    public float Duration
    {
        get;
        set => field = MathF.Max(value, LeastDuration);
    } = 5;

    public float Value { get; private set; }

    /// <summary>What the bars show, as a part of the way to either end.</summary>
    public float Ratio => Shown / Duration;

    private float Shown => Value - m_GaugeAdjustTime * m_GaugeAdjustRatio;

    public void Advance(float seconds) => Value = Math.Clamp(Value + seconds, -Duration, Duration);

    public void AdvanceTo(float target, float seconds) => Value = Value < target ? MathF.Min(Value + seconds, target) : MathF.Max(Value - seconds, target);

    /// <summary>As it is, with no way there.</summary>
    public void Set(float time)
    {
        Stop();
        (Value, m_GaugeAdjustRatio) = (time, 0);
    }

    public void Correct(float time)
    {
        Stop();
        (m_GaugeAdjustTime, Value) = (time - Shown, time);
        m_GaugeAdjustRatio = MathF.Abs(m_GaugeAdjustTime) >= LeastCorrection ? 1 : 0;
        if (m_GaugeAdjustRatio > 0)
            m_GaugeAdjustTweener = Tweens.Value(1, 0, CorrectionSeconds, value => m_GaugeAdjustRatio = value).Eased(Ease.InOutSine).Timed(TweenClock.Unscaled);
    }

    public void Stop() => m_GaugeAdjustTweener?.Stop();
}
