/*
 * Maps a place on the track to a value between two ends: a press or drag reaches MoveTo, which
 * sets Ratio, and from there the inherited Set fits, stores and shows the value.
 */
namespace Engine;

public class Slider : Sliding
{
    /// <summary>Grows with the value.</summary>
    [Optional] public Box? Bar;

    [Stored] public float Min { get; set => SetRange(ref field, value); }
    [Stored] public float Max { get; set => SetRange(ref field, value); } = 1;

    /// <summary>Leaves out what lies between whole numbers.</summary>
    [Stored] public bool WholeNumbers { get; set => SetRange(ref field, value); }

    /// <summary>The value's place between the ends, from 0 to 1.</summary>
    public float Ratio
    {
        get => Max > Min ? (Value - Min) / (Max - Min) : 0;
        set => Value = Min + (Max - Min) * value;
    }

    private protected override (float From, float Length) Span => (Ratio, 0);

    /// <summary>
    /// Rounding comes before the clamp, so a fractional end stays reachable: with Max 2.5, 2.6
    /// gives 2.5. The inner Math.Max keeps Clamp from throwing while Min lies above Max.
    /// </summary>
    private protected override float Fit(float wanted) => Math.Clamp(WholeNumbers ? MathF.Round(wanted) : wanted, Min, Math.Max(Min, Max));

    private protected override void MoveTo(float middle) => Ratio = Math.Clamp(middle, 0, 1);

    private protected override void ShowValue()
    {
        base.ShowValue();
        if (Bar.Exists())
            Stretch(Bar, 0, Ratio);
    }

    private void SetRange<T>(ref T stored, T wanted) where T : IEquatable<T>
    {
        if (stored.Equals(wanted))
            return;

        stored = wanted;
        Set(Value);
        // Set returns early when the value still fits, yet its place may have moved: 5 of 10 lies
        // at 0.5, 5 of 20 at 0.25.
        ShowValue();
    }
}
