/// <summary>A number that stays between its limits.</summary>
public sealed class ClampNumber
{
    private float m_min;
    private float m_value;
    private float m_max;

    public static implicit operator float(ClampNumber number) => number.m_value;

    /// <summary>Starts at the upper limit.</summary>
    public void Initialize(float minIn, float maxIn) => Initialize(minIn, maxIn, maxIn);

    public void Initialize(float minIn, float maxIn, float initValue) => (m_min, m_max, m_value) = (minIn, maxIn, initValue);

    /// <summary>
    /// The upper limit is applied first and the lower one last, so the lower wins if the two are
    /// crossed.
    /// </summary>
    public void SetValue(float setValue) => m_value = MathF.Max(m_min, MathF.Min(setValue, m_max));

    /// <summary>
    /// What overshoots a limit is lost: with limits 0 and 10, moving 9 by +5 and then −5 ends at 5.
    /// </summary>
    public void MoveValue(float moveAmount) => SetValue(m_value + moveAmount);
}
