namespace Engine;

public class Slider : Sliding
{
    public Signal<float> OnChange = new();

    /// <summary>Grows with the value.</summary>
    [Optional] public Box? Bar;

    private float value;

    [Stored] public float Min { get; set => SetRange(ref field, value); }
    [Stored] public float Max { get; set => SetRange(ref field, value); } = 1;

    /// <summary>Leaves out what lies between whole numbers.</summary>
    [Stored] public bool WholeNumbers { get; set => SetRange(ref field, value); }

    [Stored]
    public float Value
    {
        get => value;
        set => Set(value);
    }

    /// <summary>The value's place between the ends, from 0 to 1.</summary>
    public float Ratio
    {
        get => Max > Min ? (value - Min) / (Max - Min) : 0;
        set => Value = Min + (Max - Min) * value;
    }

    private protected override (float From, float Length) Span => (Ratio, 0);

    /// <param name="notify">Without it nobody is told.</param>
    public void Set(float wanted, bool notify = true)
    {
        // The ends of a template that is being filled may still be those of another slider.
        if (MayNotify)
            wanted = Math.Clamp(WholeNumbers ? MathF.Round(wanted) : wanted, Min, Math.Max(Min, Max));
        if (value == wanted || float.IsNaN(wanted))
            return;

        value = wanted;
        ShowValue();
        if (notify && MayNotify)
            OnChange.Raise(value);
    }

    protected internal override void WhenEnabled()
    {
        Set(value, notify: false);
        base.WhenEnabled();
    }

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
        if (MayNotify)
            Set(value);
        ShowValue();
    }
}
