using Engine;

/// <summary>Changes the time scale for a while. Spans do not nest: the end of any sets it back to 1.</summary>
public sealed class SlowMotion : Component
{
    /// <summary>For all of them: one may begin while another has shortened the step.</summary>
    private static readonly float m_baseFixedDeltaTime = Clock.FixedStep;

    /// <summary>In real time; null until it is ended.</summary>
    private float? m_slowMotionDuration;
    private double m_startRealTime;

    public bool IsSlowMotion { get; private set; }

    /// <summary>Ignored while it runs.</summary>
    public void StartSlowMotion(float timeScale, float? duration = null)
    {
        if (IsSlowMotion)
            return;

        (IsSlowMotion, m_slowMotionDuration, m_startRealTime) = (true, duration, Clock.RealTime);
        Clock.Scale = timeScale;
        if (timeScale > 0)
            Clock.FixedStep = m_baseFixedDeltaTime * timeScale;
    }

    public void EndSlowMotion()
    {
        (IsSlowMotion, m_slowMotionDuration, m_startRealTime) = (false, null, 0);
        (Clock.Scale, Clock.FixedStep) = (1, m_baseFixedDeltaTime);
    }

    protected override void EachFrame()
    {
        if (IsSlowMotion && Clock.RealTime > m_startRealTime + m_slowMotionDuration)
            EndSlowMotion();
    }

    protected override void WhenDestroyed()
    {
        if (IsSlowMotion)
            EndSlowMotion();
    }
}

/// <summary>One span of slow motion, ended by its disposal.</summary>
public sealed class SlowMotionScope : IDisposable
{
    private SlowMotion? m_slowMotion;
    private Action? m_onDispose;

    public SlowMotionScope(float scale, Action? onDispose) : this(scale, null, onDispose) { }

    public SlowMotionScope(float scale, float? duration, Action? onDispose)
    {
        m_slowMotion = new SceneObject(nameof(SlowMotion)).Add<SlowMotion>();
        m_slowMotion.StartSlowMotion(scale, duration);
        m_onDispose = onDispose;
    }

    public void Dispose()
    {
        var (motion, onDispose) = (m_slowMotion, m_onDispose);
        (m_slowMotion, m_onDispose) = (null, null);
        if (motion.Exists())
        {
            motion.EndSlowMotion();
            motion.Owner.Destroy();
        }
        onDispose?.Invoke();
    }
}
