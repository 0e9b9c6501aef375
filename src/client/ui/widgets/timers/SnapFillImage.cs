using Engine;

/// <summary>An image whose filling changes in steps that can be seen.</summary>
public class SnapFillImage : Image
{
    private float m_appliedFillAmount = -1;

    public float m_snapUnit = 0.01f;

    public float SnapFillAmount
    {
        get => m_appliedFillAmount;
        set
        {
            if (value is not 0 and < 1 && MathF.Abs(value - m_appliedFillAmount) < m_snapUnit)
                return;

            Amount = m_appliedFillAmount = value;
        }
    }
}
