using Engine;

/// <summary>
/// Animates one property of an element when it appears or when code asks: back to the start value at once, then on its
/// way to the end value.
/// </summary>
[Addition]
public abstract class UITween : BComponent
{
    /// <summary>0 plays once, -1 without end.</summary>
    public int m_loopCount;
    public LoopKind m_loopType;
    public Ease m_easeType = Ease.Linear;
    public float m_durationTime = 1;
    public float m_delayime;

    /// <summary>A pause after each pass, for the tweens that know one.</summary>
    public float m_loopDelayime;

    /// <summary>Gives a tween the ease, delay and loops that are set here.</summary>
    protected Tween Run(Tween tween)
    {
        tween.Eased(m_easeType).Delayed(m_delayime);
        return m_loopCount == 0 ? tween : tween.Looped(m_loopCount, m_loopType);
    }

    /// <summary>As <see cref="Run"/>, with the pause after each pass in place of the delay.</summary>
    protected Tween RunWithPauses(Tween tween) =>
        Tweens.Sequence().Append(tween.Eased(m_easeType)).AppendPause(m_loopDelayime).Looped(m_loopCount, m_loopType).On(tween.Target);
}
