using System.Numerics;

namespace Engine;

/// <summary>Gives the graphic of its object a colour for each corner of what it draws: a gradient.</summary>
public abstract class Recoloring : CanvasPart
{
    /// <param name="at">Within what is drawn: 0, 0 at its lower left, 1, 1 at its upper right; 0 along a side without length.</param>
    /// <param name="color">What the corner would have.</param>
    protected internal abstract Color ColorAt(Vector2 at, Color color);

    /// <summary>Has the graphic drawn again.</summary>
    protected void MarkChanged()
    {
        if (Owner.Placement is Box box && box.Graphic.Exists())
            box.Graphic.MarkChanged();
    }

    private protected sealed override void Enter(bool enabled)
    {
        Box.Recoloring = enabled ? this : null;
        MarkChanged();
    }
}
