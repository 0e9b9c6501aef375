/*
 * Holds one character as a glyph index of a typeface, together with its width and the made-up bold
 * or slant it needs. The constructor settles all of this once; measuring, drawing and outlining
 * then build a short-lived font through MakeFont, so that they share the same style. Nothing and
 * Blank have no typeface and an empty glyph list, and serve only as widths.
 */
using System.Runtime.InteropServices;
using System.Text;
using SkiaSharp;

namespace Engine;

/// <summary>A character in the typeface that was found for it. Bold and italic are made up where the typeface has none.</summary>
internal sealed class GlyphSource
{
    public static readonly GlyphSource Nothing = new();

    private readonly SKTypeface? typeface;
    private readonly ushort[] glyph = [];
    private readonly bool embolden;
    private readonly float skew;

    public GlyphSource(SKTypeface typeface, int character, FontStyle style)
    {
        this.typeface = typeface;
        IsBlank = Rune.IsWhiteSpace(new Rune(character));
        // A typeface of weight 400 is thickened when bold is asked for; one of 600 or more is left
        // as it is.
        embolden = style.Bold && typeface.FontWeight < (int)SKFontStyleWeight.SemiBold;
        // Negative because y grows downwards: a point 10 above the baseline moves 2 to the right.
        skew = style.Italic && typeface.FontSlant == SKFontStyleSlant.Upright ? -0.2f : 0f;
        // Narrow letters are set to a quarter of a pixel; wide ones look best on whole pixels.
        IsWide = character >= 0x2E80;
        using var font = MakeFont(1000);
        font.Hinting = SKFontHinting.None;
        var found = font.GetGlyph(character);
        // Only the digits 0 to 9 are exchanged, and before measuring, so that Advance belongs to
        // the glyph that is drawn.
        glyph = [character is >= '0' and <= '9' ? LiningFigures.Find(typeface, found) : found];
        // In ems: 550 measured at size 1000 gives 0.55, which Fonts.Advance multiplies by the
        // size.
        Advance = font.MeasureText(glyph) / 1000f;
    }

    private GlyphSource() { }

    public float Advance { get; private init; }
    public bool IsWide { get; private init; }
    public bool IsBlank { get; private init; } = true;

    public static GlyphSource Blank(int character) => new() { Advance = character >= 0x2E80 ? 1f : 0.5f };

    public SKRect Measure(float size, SKPaint paint)
    {
        using var font = MakeFont(size);
        font.MeasureText(glyph, out var bounds, paint);
        return bounds;
    }

    public void Draw(SKCanvas canvas, float x, float y, float size, SKPaint paint)
    {
        using var font = MakeFont(size);
        // Passes glyph indexes instead of text, since a lookup by character would lose the
        // exchanged figures.
        using var blob = SKTextBlob.Create(MemoryMarshal.AsBytes<ushort>(glyph), SKTextEncoding.GlyphId, font);
        canvas.DrawText(blob, x, y, paint);
    }

    public void AddOutline(SKPathBuilder target, float x, float y, float size)
    {
        using var font = MakeFont(size);
        using var outline = glyph is [var index] ? font.GetGlyphPath(index) : null;
        if (outline is not null)
            target.AddPath(outline, x, y);
    }

    private SKFont MakeFont(float size) => new(typeface, size, 1f, skew)
    {
        Edging = SKFontEdging.Antialias,
        Hinting = SKFontHinting.Slight,
        Subpixel = true,
        LinearMetrics = true,
        Embolden = embolden,
    };
}
