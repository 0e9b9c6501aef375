namespace Engine;

/// <summary>Shows which part of something long is seen, and moves it. Its value runs from 0 to 1.</summary>
public class ScrollBar : Sliding
{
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

    private protected override (float From, float Length) Span => (Value * (1 - Size), Size);

    private protected override float Fit(float wanted) => Math.Clamp(wanted, 0, 1);

    private protected override void MoveTo(float middle) => Value = Size < 1 ? (middle - Size / 2) / (1 - Size) : 0;
}
