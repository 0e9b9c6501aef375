/*
 * Packs sprites into one square texture, or draws a single one into a texture of its own. Pack
 * tries Place with growing squares, then with shrinking sprites, until all of them fit. Only then
 * does Draw paint each sprite into its pixel rectangle, while the caller gets the same rectangles
 * as fractions of the side. Rectangles are matched to sprites by index throughout.
 */
using SkiaSharp;

namespace Engine;

/// <summary>Puts sprites side by side into one texture.</summary>
public static class SpritePacker
{
    private const int SmallestSide = 32;

    /// <param name="places">Gets the part of the texture that each sprite lies in, in 0..1 from its top left.</param>
    /// <param name="largestSide">Sprites that find no room on it are all made smaller.</param>
    public static Texture Pack(IReadOnlyList<Sprite> sprites, Rect[] places, int largestSide)
    {
        // Sorts indexes, not sprites, so that pixels and places keep the caller's order.
        var order = Enumerable.Range(0, sprites.Count).OrderByDescending(i => sprites[i].Height).ToArray();
        var pixels = new SKRectI[sprites.Count];
        var (side, scale) = (SmallestSide, 1f);
        // A failed try may leave some rectangles written; the next one starts again from the top
        // left and overwrites them.
        while (!Place(sprites, order, pixels, side, scale))
        {
            if (side < largestSide)
                side *= 2;
            else
                scale *= 0.75f;
        }

        for (var i = 0; i < places.Length; i++)
        {
            // The conversion to SKRect makes the divisions below fractional: left 16 on a side of
            // 64 gives 0.25, where integers would give 0.
            SKRect place = pixels[i];
            places[i] = new Rect(place.Left / side, place.Top / side, place.Width / side, place.Height / side);
        }
        return new Texture(side, side, Draw(sprites, pixels, side, side));
    }

    internal static Texture Alone(Sprite sprite)
    {
        // Cuts fractions off but keeps at least one pixel, so 10.8 becomes 10 and the sprite is
        // squeezed to fill it.
        var place = SKRectI.Create(Math.Max(1, (int)sprite.Width), Math.Max(1, (int)sprite.Height));
        return new Texture(place.Width, place.Height, Draw([sprite], [place], place.Width, place.Height), repeat: true, distant: true);
    }

    /// <summary>Row below row, the tall ones first.</summary>
    private static bool Place(IReadOnlyList<Sprite> sprites, int[] order, SKRectI[] places, int side, float scale)
    {
        var (x, y, rowHeight) = (0, 0, 0);
        foreach (var i in order)
        {
            var width = Math.Max(1, (int)MathF.Ceiling(sprites[i].Width * scale));
            var height = Math.Max(1, (int)MathF.Ceiling(sprites[i].Height * scale));
            // On a side of 32, a sprite 16 wide after one of 20 would end at 36, so it opens a new
            // row below the tallest of this one.
            if (x + width > side)
                (x, y, rowHeight) = (0, y + rowHeight, 0);
            if (width > side || y + height > side)
                return false;

            places[i] = SKRectI.Create(x, y, width, height);
            (x, rowHeight) = (x + width, Math.Max(rowHeight, height));
        }
        return true;
    }

    private static byte[] Draw(IReadOnlyList<Sprite> sprites, SKRectI[] places, int width, int height)
    {
        using var bitmap = new SKBitmap(InfoOf(width, height));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            for (var i = 0; i < sprites.Count; i++)
                Draw(canvas, sprites[i], places[i]);
        }
        return bitmap.Bytes;
    }

    private static SKImageInfo InfoOf(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);

    private static void Draw(SKCanvas canvas, Sprite sprite, SKRectI place)
    {
        // Undoes the shift and scale below, which would otherwise add up from sprite to sprite.
        using var _ = new SKAutoCanvasRestore(canvas);
        if (sprite.Picture is { } picture)
        {
            canvas.Translate(place.Left, place.Top);
            canvas.Scale(place.Width / sprite.Width, place.Height / sprite.Height);
            canvas.DrawPicture(picture);
        }
        else if (sprite.Texture is { Pixels: { } pixels } texture)
        {
            using var image = SKImage.FromPixelCopy(InfoOf(texture.Width, texture.Height), pixels);
            var from = SKRect.Create(sprite.Uv.X * texture.Width, sprite.Uv.Y * texture.Height, sprite.Width, sprite.Height);
            canvas.DrawImage(image, from, place, new SKSamplingOptions(SKFilterMode.Linear));
        }
    }
}
