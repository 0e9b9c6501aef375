using System.Numerics;

namespace Engine;

/// <summary>How a gauge or a cooling-down button shows its part.</summary>
public enum Fill
{
    FromLeft,
    FromRight,
    FromBottom,
    FromTop,

    /// <summary>Like the hand of a clock, from 12.</summary>
    Clockwise,
    Anticlockwise,
}

public sealed partial class QuadBuffer
{
    public void AddRect(Rect area, Color color) => AddSprite(Sprite.White, area, color);

    /// <param name="uv">The part of the texture, in 0..1 from its top left; all of it when missing.</param>
    public void AddTexture(Texture texture, Rect area, Color color, Rect? uv = null) =>
        AddPart(new Source(texture, uv ?? new Rect(0, 0, 1, 1)), area, new(0, 0, 1, 1), color.ToRgba32());

    /// <summary>The whole sprite stretched over the area.</summary>
    public void AddSprite(Sprite sprite, Rect area, Color color)
    {
        if (IsSeen(sprite, area, color))
            AddPart(Pixels(sprite, area.Size), area, new(0, 0, 1, 1), color.ToRgba32());
    }

    /// <summary>A frame: its borders keep their width, the rest is stretched.</summary>
    /// <param name="hollow">Leaves the middle out.</param>
    public void AddSliced(Sprite sprite, Rect area, Color color, bool hollow = false)
    {
        if (sprite.Borders.IsEmpty && !hollow)
        {
            AddSprite(sprite, area, color);
            return;
        }
        if (!IsSeen(sprite, area, color))
            return;

        var (source, tint) = (Pixels(sprite, new(sprite.Width, sprite.Height)), color.ToRgba32());
        var borders = sprite.Borders;
        // A frame smaller than its borders shrinks them evenly.
        var shrinkX = MathF.Min(1, area.Width / MathF.Max(borders.Left + borders.Right, 1e-3f));
        var shrinkY = MathF.Min(1, area.Height / MathF.Max(borders.Bottom + borders.Top, 1e-3f));
        ReadOnlySpan<float> x = [area.X, area.X + borders.Left * shrinkX, area.Right - borders.Right * shrinkX, area.Right];
        ReadOnlySpan<float> y = [area.Y, area.Y + borders.Bottom * shrinkY, area.Top - borders.Top * shrinkY, area.Top];
        ReadOnlySpan<float> u = [0, borders.Left / sprite.Width, 1 - borders.Right / sprite.Width, 1];
        ReadOnlySpan<float> v = [0, borders.Bottom / sprite.Height, 1 - borders.Top / sprite.Height, 1];
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                if (hollow && row == 1 && column == 1)
                    continue;
                if (x[column + 1] - x[column] > 1e-4f && y[row + 1] - y[row] > 1e-4f)
                {
                    AddPart(
                        source,
                        Rect.Between(new(x[column], y[row]), new(x[column + 1], y[row + 1])),
                        Rect.Between(new(u[column], v[row]), new(u[column + 1], v[row + 1])),
                        tint);
                }
            }
        }
    }

    /// <summary>The sprite in its natural size, again and again from the lower left.</summary>
    public void AddTiled(Sprite sprite, Rect area, Color color)
    {
        if (!IsSeen(sprite, area, color))
            return;

        var size = new Vector2(sprite.Width, sprite.Height);
        if (area.Width / size.X * (area.Height / size.Y) > 4096)
        {
            AddSprite(sprite, area, color);
            return;
        }
        var (source, tint) = (Pixels(sprite, size), color.ToRgba32());
        for (var y = area.Y; y < area.Top; y += size.Y)
        {
            for (var x = area.X; x < area.Right; x += size.X)
            {
                var tile = Vector2.Min(size, area.Max - new Vector2(x, y));
                AddPart(source, new Rect(x, y, tile.X, tile.Y), new Rect(0, 0, tile.X / size.X, tile.Y / size.Y), tint);
            }
        }
    }

    /// <summary>A part of the whole picture, which is a frame when the sprite has borders; the amount runs from 0 to 1.</summary>
    public void AddFilled(Sprite sprite, Rect area, Color color, Fill fill, float amount)
    {
        amount = Math.Clamp(amount, 0, 1);
        if (amount == 0 || !IsSeen(sprite, area, color))
            return;

        if (fill is Fill.Clockwise or Fill.Anticlockwise && amount < 1)
        {
            AddSector(Pixels(sprite, area.Size), area, color.ToRgba32(), fill == Fill.Clockwise ? amount : -amount);
            return;
        }
        var part = fill switch
        {
            Fill.FromLeft => new Rect(0, 0, amount, 1),
            Fill.FromRight => new Rect(1 - amount, 0, amount, 1),
            Fill.FromBottom => new Rect(0, 0, 1, amount),
            Fill.FromTop => new Rect(0, 1 - amount, 1, amount),
            _ => new Rect(0, 0, 1, 1),
        };
        var shown = Rect.Between(area.Min + part.Min * area.Size, area.Min + part.Max * area.Size);
        if (!IsUpright)
        {
            AddPart(Pixels(sprite, area.Size), shown, part, color.ToRgba32());
            return;
        }
        var clip = Clip;
        Clip = Clip.Intersect(OnCanvas(shown));
        AddSliced(sprite, area, color);
        Clip = clip;
    }

    /// <summary>A band of light that runs over the sprite, from the left at 0 to the right at 1.</summary>
    public void AddShine(Sprite sprite, Rect area, Color color, float factor)
    {
        if (factor is <= 0 or >= 1 || !IsSeen(sprite, area, color))
            return;

        const float width = 0.18f;
        const float slant = 0.3f;
        var (source, before) = (Pixels(sprite, area.Size), Look);
        Look = new QuadLook(Flat: 1, Additive: 1);
        var left = -width - slant + factor * (1 + width + slant);
        Span<Corner> band = stackalloc Corner[4];
        Span<Vector2> points = [new(left, 0), new(left + width, 0), new(left + width + slant, 1), new(left + slant, 1)];
        for (var i = 0; i < 4; i++)
            band[i] = CornerAt(source, area, points[i]);

        var clip = Clip;
        if (IsUpright)
        {
            Clip = Clip.Intersect(OnCanvas(area));
            AddPolygon(source.Texture, band, color.ToRgba32());
        }
        (Clip, Look) = (clip, before);
    }

    private void AddSector(in Source source, Rect area, uint color, float turns)
    {
        // Round the rim of a square from the middle of its top, corner by corner, a triangle to the centre for each step.
        ReadOnlySpan<float> stops = [0.125f, 0.375f, 0.625f, 0.875f, 1f];
        Span<Corner> triangle = stackalloc Corner[3];
        var (end, from) = (MathF.Abs(turns), 0f);
        triangle[0] = CornerAt(source, area, new(0.5f));
        foreach (var stop in stops)
        {
            var to = MathF.Min(stop, end);
            triangle[1] = CornerAt(source, area, Rim(from));
            triangle[2] = CornerAt(source, area, Rim(to));
            AddPolygon(source.Texture, triangle, color);
            if (stop >= end)
                return;
            from = to;
        }

        Vector2 Rim(float turn)
        {
            var (x, y) = MathF.SinCos(turn * MathF.Tau);
            var reach = 0.5f / MathF.Max(MathF.Abs(x), MathF.Abs(y));
            return new(0.5f + (turns < 0 ? -x : x) * reach, 0.5f + y * reach);
        }
    }

    /// <param name="part">Of the source, in 0..1 from its lower left.</param>
    private void AddPart(in Source source, Rect area, Rect part, uint color)
    {
        if (IsUpright)
        {
            var (a, b) = (Snap(Vector2.Transform(area.Min, Place)), Snap(Vector2.Transform(area.Max, Place)));
            var (uvA, uvB) = (source.At(part.Min), source.At(part.Max));
            if (a.X > b.X)
                (a.X, b.X, uvA.X, uvB.X) = (b.X, a.X, uvB.X, uvA.X);
            if (a.Y > b.Y)
                (a.Y, b.Y, uvA.Y, uvB.Y) = (b.Y, a.Y, uvB.Y, uvA.Y);
            AddUpright(source.Texture, a, b, uvA, uvB, color);
            return;
        }
        AddPolygon(
            source.Texture,
            [
                new(Vector2.Transform(area.Min, Place), source.At(part.Min)),
                new(Vector2.Transform(new(area.Right, area.Y), Place), source.At(new(part.Right, part.Y))),
                new(Vector2.Transform(area.Max, Place), source.At(part.Max)),
                new(Vector2.Transform(new(area.X, area.Top), Place), source.At(new(part.X, part.Top))),
            ],
            color);
    }

    private Corner CornerAt(in Source source, Rect area, Vector2 point) =>
        new(Vector2.Transform(area.Min + point * area.Size, Place), source.At(point));

    /// <summary>Hidden things are moved far away or shrunk to nothing: they cost no pixels in the cache.</summary>
    private bool IsSeen(Sprite sprite, Rect area, Color color)
    {
        if (sprite == Sprite.Empty || color.A <= 0 || area.IsEmpty)
            return false;

        var center = Vector2.Transform(area.Center, Place);
        var reach = (Vector2.Abs(new(Place.M11, Place.M12)) * area.Width + Vector2.Abs(new(Place.M21, Place.M22)) * area.Height) / 2;
        return reach != Vector2.Zero && Rect.Between(center - reach, center + reach).Overlaps(Clip);
    }

    private Source Pixels(Sprite sprite, Vector2 size)
    {
        if (sprite.Texture is { } texture)
            return new Source(texture, sprite.Uv);

        // A plain area of any size takes the middle of one small piece: at its edges the neighbours would show.
        if (sprite == Sprite.White)
        {
            var (page, uv) = (pixels.White.Page, pixels.White.Uv);
            return new Source(page, new(uv.X + uv.Width / 4, uv.Y + uv.Height / 4, uv.Width / 2, uv.Height / 2));
        }

        // While a picture grows, shrinks or turns it goes in steps: drawing it anew for each frame takes long.
        var (across, up) = (new Vector2(Place.M11, Place.M12).Length(), new Vector2(Place.M21, Place.M22).Length());
        if (Grows)
            across = up = MathF.Pow(2, MathF.Ceiling(MathF.Log2(MathF.Max(across, up)) * 2 - 0.01f) / 2);
        var region = pixels.Draw(sprite, (int)MathF.Round(size.X * across * pixels.Scale), (int)MathF.Round(size.Y * up * pixels.Scale));
        return new Source(region.Page, region.Uv);
    }

    private Rect OnCanvas(Rect area)
    {
        var (a, b) = (Vector2.Transform(area.Min, Place), Vector2.Transform(area.Max, Place));
        return Rect.Between(Vector2.Min(a, b), Vector2.Max(a, b));
    }

    private Vector2 Snap(Vector2 point) => Sharp
        ? new Vector2(MathF.Floor(point.X * pixels.Scale + 0.5f), MathF.Floor(point.Y * pixels.Scale + 0.5f)) / pixels.Scale
        : point;

    /// <param name="Uv">In 0..1 from the top left of the texture.</param>
    private readonly record struct Source(Texture Texture, Rect Uv)
    {
        /// <summary>From a point of the picture counted from its lower left.</summary>
        public Vector2 At(Vector2 point) => new(Uv.X + point.X * Uv.Width, Uv.Top - point.Y * Uv.Height);
    }
}
