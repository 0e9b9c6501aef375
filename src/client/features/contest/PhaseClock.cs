using Engine;

/// <summary>The time of a contest's phase. Slow motion does not slow it.</summary>
public sealed class PhaseClock
{
    private float m_Length;

    public float Remaining { get; private set; }
    public float Elapsed => m_Length - Remaining;

    /// <summary>As players see it count down.</summary>
    public int WholeSeconds => (int)Remaining;

    public void Start(float length, float remaining) => (m_Length, Remaining) = (length, remaining);

    /// <summary>To be called each frame.</summary>
    /// <returns>Whether another whole second has begun.</returns>
    public bool Advance()
    {
        var before = WholeSeconds;
        Remaining = MathF.Max(Remaining - Clock.UnscaledDelta, 0);
        return WholeSeconds != before;
    }
}
