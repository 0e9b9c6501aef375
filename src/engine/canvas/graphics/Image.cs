using System.Numerics;

namespace Engine;

public enum ImageMode
{
    /// <summary>The sprite's borders keep their width; one without borders is stretched as a whole.</summary>
    Sliced,

    /// <summary>Stretched as a whole, borders too.</summary>
    Simple,

    /// <summary>Repeated in its natural size.</summary>
    Tiled,

    /// <summary>Shows the part that <see cref="Image.Amount"/> says.</summary>
    Filled,
}

/// <summary>Shows a sprite; without one, a plain surface of its colour.</summary>
public class Image : Graphic
{
    [Stored] public Sprite? Sprite { get; set => Set(ref field, value); }

    /// <summary>Shown in place of the sprite as long as a control says so.</summary>
    public Sprite? StateSprite { get; set => Set(ref field, value); }

    [Stored] public ImageMode Mode { get; set => Set(ref field, value); }

    /// <summary>Where a filled image begins.</summary>
    [Stored] public Fill Fill { get; set => Set(ref field, value); }

    /// <summary>How much of a filled image is seen, from 0 to 1.</summary>
    [Stored] public float Amount { get; set => Set(ref field, Math.Clamp(value, 0, 1)); } = 1;

    /// <summary>Leaves room on two sides rather than distort the sprite.</summary>
    [Stored] public bool KeepsShape { get; set => Set(ref field, value); }

    /// <summary>Runs over two sides rather than distort the sprite: for pictures that fill the screen.</summary>
    [Stored] public bool RunsOver { get; set => Set(ref field, value); }

    /// <summary>Gives the box the natural size of the sprite.</summary>
    public void FitSprite()
    {
        if (Sprite is not null)
            Box.Size = new(Sprite.Width, Sprite.Height);
    }

    protected internal override void Draw(QuadBuffer quads, Rect area, Color color)
    {
        var sprite = StateSprite ?? Sprite ?? Sprite.White;
        if (KeepsShape && sprite != Sprite.White)
            area = Inside(area, sprite.Width / sprite.Height);
        else if (RunsOver)
            area = Around(area, sprite.Width / sprite.Height);
        switch (Mode)
        {
            case ImageMode.Simple:
                quads.AddSprite(sprite, area, color);
                break;
            case ImageMode.Tiled:
                quads.AddTiled(sprite, area, color);
                break;
            case ImageMode.Filled:
                quads.AddFilled(sprite, area, color, Fill, Amount);
                break;
            default:
                quads.AddSliced(sprite, area, color);
                break;
        }
        if (Factor > 0)
            quads.AddShine(sprite, area, Color.White.WithAlpha(color.A), Factor);
    }

    /// <summary>The largest rectangle of a shape in the middle of an area.</summary>
    internal static Rect Inside(Rect area, float widthByHeight)
    {
        var size = new Vector2(MathF.Min(area.Width, area.Height * widthByHeight), MathF.Min(area.Height, area.Width / widthByHeight));
        return Centered(area, size);
    }

    /// <summary>The smallest rectangle of a shape that covers an area.</summary>
    private static Rect Around(Rect area, float widthByHeight) =>
        Centered(area, new(MathF.Max(area.Width, area.Height * widthByHeight), MathF.Max(area.Height, area.Width / widthByHeight)));

    private static Rect Centered(Rect area, Vector2 size)
    {
        var corner = area.Center - size / 2;
        return new Rect(corner.X, corner.Y, size.X, size.Y);
    }
}
