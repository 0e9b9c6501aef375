using StatusTypes = StatusData.StatusTypes;

/// <summary>An amount of each stat, in the units in which it is shown; a percentage is held as a fraction.</summary>
public sealed partial class StatusCollection
{
    private readonly float[] m_values = new float[(int)StatusTypes.Max];

    /// <summary>0 for a stat that there is not.</summary>
    public float GetValue(StatusTypes statusType) => (uint)statusType < (uint)m_values.Length ? m_values[(int)statusType] : 0;

    public void SetValue(StatusTypes statusType, float value) => m_values[(int)statusType] = value;

    /// <param name="values">In the order of the types, as they travel.</param>
    public void SetValues(ReadOnlySpan<float> values)
    {
        for (var i = 0; i < Math.Min(values.Length, m_values.Length - 1); i++)
            m_values[i + 1] = values[i];
    }

    public void SetValues(StatusCollection other) => other.m_values.CopyTo(m_values, 0);

    public void AddValues(StatusCollection other)
    {
        for (var i = 0; i < m_values.Length; i++)
            m_values[i] += other.m_values[i];
    }
}
