using System.Numerics;

namespace Engine;

/// <summary>A character that the layout has put in its place.</summary>
/// <param name="Character">A Unicode code point.</param>
/// <param name="Pen">Where it begins on the baseline.</param>
public readonly record struct PlacedGlyph(int Character, FontStyle Style, float Size, Vector2 Pen, Color Color);

/// <summary>What surrounds the letters. Widths are in the canvas' units; a colour without alpha draws nothing.</summary>
public readonly record struct TextLook(
    Color Outline = default, float OutlineWidth = 0, Color Shadow = default, Vector2 ShadowOffset = default, float ShadowBlur = 0);

public sealed partial class QuadBuffer
{
    /// <summary>Shadows lie under all outlines, outlines under all letters. Colours are multiplied by <paramref name="tint"/>.</summary>
    public void AddText(ReadOnlySpan<PlacedGlyph> glyphs, in TextLook text, Color tint)
    {
        if (text.Shadow.A > 0)
        {
            foreach (ref readonly var glyph in glyphs)
                AddGlyph(glyph, text.ShadowOffset, text.Shadow.WithAlpha(text.Shadow.A * glyph.Color.A) * tint, text.OutlineWidth, text.ShadowBlur);
        }
        if (text.Outline.A > 0 && text.OutlineWidth > 0)
        {
            foreach (ref readonly var glyph in glyphs)
                AddGlyph(glyph, Vector2.Zero, text.Outline.WithAlpha(text.Outline.A * glyph.Color.A) * tint, text.OutlineWidth, 0);
        }
        foreach (ref readonly var glyph in glyphs)
            AddGlyph(glyph, Vector2.Zero, glyph.Color * tint, 0, 0);
    }

    private void AddGlyph(in PlacedGlyph glyph, Vector2 offset, Color color, float outline, float blur)
    {
        var source = Fonts.Find(glyph.Style, glyph.Character);
        var grown = new Vector2(Place.M21, Place.M22).Length();
        if (source.IsBlank || color.A <= 0 || grown <= 1e-3f || IsFarOff(glyph, outline + blur * 2))
            return;

        // Pixels for each unit; while text grows or shrinks it goes in steps, so that not every frame needs new glyphs.
        if (MathF.Abs(grown - 1) > 1e-3f)
            grown = MathF.Pow(2, MathF.Ceiling(MathF.Log2(grown) * 6) / 6);
        var density = pixels.Scale * grown;
        var size = Math.Clamp((int)MathF.Round(glyph.Size * density * 4), 8, 1600);
        density = size / (glyph.Size * 4);

        var pen = glyph.Pen + offset;
        var shift = 0;
        if (IsUpright && Sharp && Place.M11 == 1 && Place.M22 == 1)
        {
            var pixel = (pen + Place.Translation) * pixels.Scale;
            var quarters = source.IsWide || size > 160 ? MathF.Round(pixel.X) * 4 : MathF.Round(pixel.X * 4);
            shift = (int)quarters & 3;
            pen = new Vector2(MathF.Floor(quarters / 4), MathF.Round(pixel.Y)) / pixels.Scale - Place.Translation;
            // Pixel for pixel, even if the size was rounded a little.
            density = pixels.Scale;
        }

        var region = pixels.Draw(new GlyphKey(source, size, shift, (int)MathF.Round(outline * density * 4), (int)MathF.Round(blur * density * 4)));
        var top = pen + new Vector2(region.Offset.X, -region.Offset.Y) / density;
        var area = new Vector2(region.Width, region.Height) / density;
        var rect = new Rect(top.X, top.Y - area.Y, area.X, area.Y);
        var sharp = Sharp;
        Sharp = false;
        AddPart(new Source(region.Page, region.Uv), rect, new(0, 0, 1, 1), color.ToRgba32());
        Sharp = sharp;
    }

    private bool IsFarOff(in PlacedGlyph glyph, float around)
    {
        var center = Vector2.Transform(glyph.Pen, Place);
        var reach = (glyph.Size * 1.5f + around) * MathF.Max(new Vector2(Place.M11, Place.M12).Length(), new Vector2(Place.M21, Place.M22).Length());
        return !Rect.Between(center - new Vector2(reach), center + new Vector2(reach)).Overlaps(Clip);
    }
}
