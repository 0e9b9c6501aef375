namespace Engine;

/// <summary>Shows which part of something long is seen, and moves it.</summary>
public class ScrollBar : Sliding
{
    public Signal<float> OnChange = new();

    private float value;

    /// <summary>From 0 to 1.</summary>
    [Stored]
    public float Value
    {
        get => value;
        set => Set(value);
    }

    /// <summary>How much of the track the handle takes, from 0 to 1.</summary>
    [Stored]
    public float Size
    {
        get;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (field == value)
                return;

            field = value;
            ShowValue();
        }
    } = 0.2f;

    private protected override (float From, float Length) Span => (value * (1 - Size), Size);

    /// <param name="notify">Without it nobody is told.</param>
    public void Set(float wanted, bool notify = true)
    {
        wanted = Math.Clamp(wanted, 0, 1);
        if (value == wanted || float.IsNaN(wanted))
            return;

        value = wanted;
        ShowValue();
        if (notify && MayNotify)
            OnChange.Raise(value);
    }

    private protected override void MoveTo(float middle) => Value = Size < 1 ? (middle - Size / 2) / (1 - Size) : 0;
}
