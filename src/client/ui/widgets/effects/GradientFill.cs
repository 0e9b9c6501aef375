/*
 * Blends two stored colours by the height at which ColorAt is asked; both setters call MarkChanged
 * after storing.
 */
using System.Numerics;
using Engine;

/// <summary>Colours the graphic of its object from the top down.</summary>
[Addition]
public sealed class GradientFill : Recoloring
{
    [Stored]
    public Color topColor
    {
        get;
        set
        {
            field = value;
            MarkChanged();
        }
    } = Color.White;

    [Stored]
    public Color bottomColor
    {
        get;
        set
        {
            field = value;
            MarkChanged();
        }
    } = Color.Black;

    /// <summary>
    /// Y 0 gives bottomColor and 1 topColor; the colour passed in has no effect.
    /// </summary>
    protected override Color ColorAt(Vector2 at, Color color) => Color.Mix(bottomColor, topColor, at.Y);
}
