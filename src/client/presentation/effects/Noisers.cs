using System.Numerics;
using Engine;

namespace Brask;

/// <summary>Wobbles in random steps for a while after it is enabled; the last step leads back to the start.</summary>
public abstract class Noiser : Component
{
    /// <summary>The full width of the offset on each axis.</summary>
    public Vector3 m_amount;
    public float m_time;

    /// <summary>Seconds of one step.</summary>
    public float m_frequency;
    public Ease m_easeType = Ease.Linear;

    private Vector3 start, from, to;

    /// <summary>Seconds from the beginning of the current step to the end of the wobble.</summary>
    private float remaining;
    private float inStep;

    protected abstract Vector3 Value { get; set; }

    protected override void WhenEnabled()
    {
        start = to = Value;
        (remaining, inStep) = (m_time, 0);
        ChooseTarget();
    }

    protected override void EachFrame()
    {
        if (remaining <= 0 || m_frequency <= 0)
            return;

        inStep += Clock.Delta;
        var length = MathF.Min(m_frequency, remaining);
        if (inStep < length)
        {
            Value = Vector3.Lerp(from, to, m_easeType.At(inStep / length));
            return;
        }

        Value = to;
        (remaining, inStep) = (remaining - length, inStep - length);
        ChooseTarget();
    }

    private static float Offset() => Chance.Source.NextSingle() - 0.5f;

    private void ChooseTarget() =>
        (from, to) = (to, remaining <= m_frequency ? start : start + m_amount * new Vector3(Offset(), Offset(), Offset()));
}

[Addition]
public sealed class NoiserPosition : Noiser
{
    protected override Vector3 Value { get => Owner.LocalPosition; set => Owner.LocalPosition = value; }
}

[Addition]
public sealed class NoiserRotation : Noiser
{
    protected override Vector3 Value { get => Owner.LocalAngles; set => Owner.LocalAngles = value; }
}
