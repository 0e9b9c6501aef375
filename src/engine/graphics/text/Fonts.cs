using System.Collections.Concurrent;
using System.Text;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Widths of characters, the same with and without a window and at every scale. Sizes are those of the em square, in
/// the canvas' units.
/// </summary>
public static class Fonts
{
    /// <summary>Above and below the baseline, in ems. Fixed, so that a layout does not hang on which fonts are installed.</summary>
    public const float Ascent = 0.92f;
    public const float Descent = 0.28f;
    public const float LineHeight = Ascent + Descent;

    private static readonly ConcurrentDictionary<(FontStyle, int), GlyphSource> Sources = new();
    private static readonly ConcurrentDictionary<FontStyle, (SKTypeface Typeface, SKFont Font)[]> Faces = new();
    private static readonly Lazy<ILookup<FontFace, string>> Families = new(ReadFamilies);
    private static int hasWarned;

    /// <summary>How far the pen moves for a character (a Unicode code point).</summary>
    public static float Advance(FontStyle style, int character, float size) => Find(style, character).Advance * size;

    /// <summary>Width of a line without any markup.</summary>
    public static float Measure(FontStyle style, ReadOnlySpan<char> text, float size)
    {
        var width = 0f;
        foreach (var rune in text.EnumerateRunes())
            width += Advance(style, rune.Value, size);
        return width;
    }

    internal static GlyphSource Find(FontStyle style, int character) =>
        Sources.TryGetValue((style, character), out var found)
            ? found
            : Sources.GetOrAdd((style, character), static key => Look(key.Item1, key.Item2));

    private static GlyphSource Look(FontStyle style, int character)
    {
        if (!Rune.IsValid(character) || Rune.IsControl(new Rune(character)))
            return GlyphSource.Nothing;

        foreach (var face in Faces.GetOrAdd(style, static key => Installed(key)))
        {
            if (face.Font.ContainsGlyph(character))
                return new GlyphSource(face.Typeface, character, style);
        }

        var other = SKFontManager.Default.MatchCharacter(character);
        if (other is null && Interlocked.Exchange(ref hasWarned, 1) == 0)
            Log.Warning($"no installed font has '{new Rune(character)}' (U+{character:X4}); the packages in fonts.txt bring all that the game needs");
        return other is null ? GlyphSource.Blank(character) : new GlyphSource(other, character, style);
    }

    private static (SKTypeface, SKFont)[] Installed(FontStyle style)
    {
        var weight = style.Bold ? SKFontStyleWeight.Bold : style.Face == FontFace.Title ? SKFontStyleWeight.Medium : SKFontStyleWeight.Normal;
        var slant = style.Italic ? SKFontStyleSlant.Italic : SKFontStyleSlant.Upright;
        using var wanted = new SKFontStyle(weight, SKFontStyleWidth.Normal, slant);
        var faces = new List<(SKTypeface, SKFont)>();
        foreach (var family in Families.Value[style.Face])
        {
            var face = SKFontManager.Default.MatchFamily(family, wanted);
            // Some systems answer with another family when they lack the one that was asked for.
            if (face is not null && face.FamilyName.StartsWith(family, StringComparison.OrdinalIgnoreCase))
                faces.Add((face, face.ToFont()));
        }
        return [.. faces];
    }

    private static ILookup<FontFace, string> ReadFamilies()
    {
        using var list = new StreamReader(typeof(Fonts).Assembly.GetManifestResourceStream("fonts.txt")!);
        return list.ReadToEnd()
            .Split('\n', StringSplitOptions.TrimEntries)
            .Select(line => line.Split(' ', 2))
            .Where(line => line is ["text" or "title", _])
            .ToLookup(line => line[0] == "title" ? FontFace.Title : FontFace.Text, line => line[1]);
    }
}
