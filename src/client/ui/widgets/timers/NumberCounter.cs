/*
 * Works out a number on its way between two values, at the moment CurrentValue is read. Run sets
 * both ends and restarts the time. In Auto mode the elapsed time comes from the clock at each
 * read; in Manual mode it is the sum of what Update was given.
 */
using Engine;

/// <summary>A number that runs from one value to another.</summary>
public sealed class NumberCounter
{
    public enum UpdateTypes
    {
        Auto = 0,

        /// <summary>Its time passes by <see cref="Update"/> alone.</summary>
        Manual = 1,
    }

    private float m_currentTime;
    private float m_initialTime;

    public UpdateTypes UpdateType { get; set; }
    public Ease EaseTypes { get; set; } = Ease.Linear;

    /// <summary>Seconds from one value to the other.</summary>
    public float RunningTime { get; set; } = 3;
    public float SourceValue { get; set; }
    public float DestinationValue { get; set; }

    public float CurrentValue
    {
        get
        {
            if (UpdateType == UpdateTypes.Auto)
                m_currentTime = Clock.Time - m_initialTime;
            // Past the running time the destination is returned exactly, without easing. From 0 to
            // 100 in 3 seconds, a linear run gives 50 after 1.5 seconds.
            return m_currentTime > RunningTime
                ? DestinationValue
                : float.Lerp(SourceValue, DestinationValue, EaseTypes.At(m_currentTime / RunningTime));
        }
    }

    public void Run(float sourceValue, float destinationValue)
    {
        (SourceValue, DestinationValue) = (sourceValue, destinationValue);
        (m_currentTime, m_initialTime) = (0, Clock.Time);
    }

    public void Update(float deltaTime)
    {
        // In Auto mode the delta is ignored, as the next read takes the time from the clock
        // anyway.
        if (UpdateType == UpdateTypes.Manual)
            m_currentTime += deltaTime;
    }
}
