namespace Engine;

/// <summary>Shows which part of something long is seen, and moves it. Its value runs from 0 to 1.</summary>
public class ScrollBar : Sliding
{
    /// <summary>However long the content is, the handle can be seen and caught.</summary>
    private const float LeastLength = 0.08f;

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

    private protected override (float From, float Length) Span => (Value * (1 - Length), Length);

    private float Length => Math.Max(Size, LeastLength);

    private protected override float Fit(float wanted) => Math.Clamp(wanted, 0, 1);

    private protected override void MoveTo(float middle) => Value = Length < 1 ? (middle - Length / 2) / (1 - Length) : 0;

    /// <summary>When all is seen there is nothing to drag, nor a track.</summary>
    private protected override void ShowValue()
    {
        base.ShowValue();
        if (Handle.Exists())
            Handle.Owner.Active = Size < 1;
        if (Owner.Get<Graphic>() is var track && track.Exists())
            track.Enabled = Size < 1;
    }
}
