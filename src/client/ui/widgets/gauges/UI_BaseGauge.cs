using Engine;

/// <summary>Draws a value against its maximum. Whoever holds one need not know its kind.</summary>
[PlainTemplate(false)]
public abstract class UI_BaseGauge : UIBase
{
    public virtual float CurValue { get; set; }
    public virtual float MaxValue { get; set; }

    /// <summary>The part of the maximum that the value is; 0 when there is no maximum.</summary>
    protected float Ratio => MaxValue == 0 ? 0 : CurValue / MaxValue;

    public abstract void UpdateView();
}
