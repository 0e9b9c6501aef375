using Engine;

/// <summary>
/// Whom or what a row of a list shows. When he goes, the next one moves up under the mouse, and the second press of a double click is not
/// meant for him. For buttons that act at once and for good.
/// </summary>
public sealed class RowOccupant
{
    private const double SecondsToNotice = 0.5;

    /// <summary>Who it is now, and who it was before the list changed.</summary>
    private long m_number, m_former;
    private int m_count;
    private double m_changed;

    /// <summary>The player can have seen who it is now.</summary>
    public bool IsNoticed => m_former == 0 || m_former == m_number || Clock.RealTime >= m_changed + SecondsToNotice;

    /// <param name="number">0 for nobody.</param>
    /// <param name="count">Of the whole list. While it stays the same, the player has scrolled to whom he sees.</param>
    public void Set(long number, int count)
    {
        if (count != m_count)
            (m_former, m_count, m_changed) = (m_number, count, Clock.RealTime);
        m_number = number;
    }
}
