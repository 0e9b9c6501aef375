using Engine;

/// <summary>
/// Whom a row of a list shows. When he goes, the next one moves up under the mouse, and the second press of a double click is not meant
/// for him. For buttons that act at once and for good.
/// </summary>
public sealed class RowOccupant
{
    private const double SecondsToNotice = 0.5;

    private long m_number;
    private double m_since = double.NegativeInfinity;

    /// <summary>The player can have seen who it is now.</summary>
    public bool IsNoticed => Clock.RealTime >= m_since + SecondsToNotice;

    /// <param name="number">0 for nobody.</param>
    public void Set(long number)
    {
        if (number != m_number)
            (m_since, m_number) = (m_number == 0 ? double.NegativeInfinity : Clock.RealTime, number);
    }
}
