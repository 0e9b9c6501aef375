using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>How a text is set.</summary>
/// <param name="Width">Longer lines are broken; 0 breaks none.</param>
internal readonly record struct TextSettings(FontFace Face, bool Bold, bool Italic, float Size, float LineSpacing, bool Tags, float Width);

/// <param name="Start">Index of its first character in the text, tags counted.</param>
/// <param name="First">Of its glyphs.</param>
/// <param name="Width">Without the blanks at which it was broken.</param>
/// <param name="Top">Below the top of the text.</param>
internal readonly record struct TextLine(int Start, int End, int First, int Count, float Width, float Top, float Height, float Size);

/// <param name="Index">Of its character in the text.</param>
internal record struct TextGlyph(int Index, int Character, FontStyle Style, float Size, float X, float Advance, Color? Color);

/// <summary>
/// Breaks a text into lines and puts its characters side by side. Lines break at blanks (not at the punctuation blank
/// U+2008), beside Japanese and Chinese characters, and within a word only when it is longer than a line.
/// Japanese is written without blanks: where it costs no further line, its lines end where a phrase does.
/// </summary>
internal sealed class TextLayout
{
    private const float Tolerance = 0.01f;
    private const string NeverFirst = "、。，．・：；？！）］｝」』】〉》〕”’ーヽヾ々…‥,.:;?!)]}%ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ";
    private const string NeverLast = "（［｛「『【〈《〔“‘([{";

    private readonly List<TextGlyph> glyphs = [];
    private readonly List<TextLine> lines = [];
    private readonly TextTags tags = new();

    public ReadOnlySpan<TextGlyph> Glyphs => CollectionsMarshal.AsSpan(glyphs);
    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(lines);

    /// <summary>Width of the widest line, height of all together.</summary>
    public Vector2 Size { get; private set; }

    public void Lay(ReadOnlySpan<char> text, in TextSettings settings)
    {
        Break(text, settings, byPhrases: false);
        var fewest = lines.Count;
        if (fewest == 1 || settings.Width <= 0 || !text.ContainsAnyInRange('ぁ', 'ヺ'))
            return;

        Break(text, settings, byPhrases: true);
        if (lines.Count > fewest)
            Break(text, settings, byPhrases: false);
    }

    private void Break(ReadOnlySpan<char> text, in TextSettings settings, bool byPhrases)
    {
        glyphs.Clear();
        lines.Clear();
        Size = Vector2.Zero;
        tags.Start(new(settings.Size, settings.Bold, settings.Italic, null));
        var (start, first, mayBreak, phrase, x) = (0, 0, 0, 0, 0f);
        for (var i = 0; i < text.Length;)
        {
            if (settings.Tags && text[i] == '<' && tags.TryRead(text[i..], out var length))
            {
                i += length;
                continue;
            }
            if (text[i] is '\n' or '\r')
            {
                i += text[i..].StartsWith("\r\n") ? 2 : 1;
                EndLine(start, i, first, glyphs.Count, settings);
                (start, first, mayBreak, phrase, x) = (i, glyphs.Count, glyphs.Count, glyphs.Count, 0);
                continue;
            }

            Rune.DecodeFromUtf16(text[i..], out var rune, out var used);
            var state = tags.State;
            var style = new FontStyle(settings.Face, state.Bold, state.Italic);
            var advance = Fonts.Advance(style, rune.Value, state.Size);
            if (glyphs.Count > first && MayBreak(glyphs[^1].Character, rune.Value))
            {
                mayBreak = glyphs.Count;
                if (byPhrases && x > settings.Width / 2 && EndsPhrase(glyphs[^1].Character, rune.Value))
                    phrase = glyphs.Count;
            }
            if (settings.Width > 0 && x + advance > settings.Width + Tolerance && glyphs.Count > first && !IsBlank(rune.Value))
            {
                var at = phrase > first ? phrase : mayBreak > first ? mayBreak : glyphs.Count;
                var next = at < glyphs.Count ? glyphs[at].Index : i;
                EndLine(start, next, first, at, settings, isBroken: true);
                x = MoveToLineStart(at);
                (start, first, mayBreak, phrase) = (next, at, Math.Max(mayBreak, at), at);
            }
            glyphs.Add(new(i, rune.Value, style, state.Size, x, advance, state.Color));
            x += advance;
            i += used;
        }
        EndLine(start, text.Length, first, glyphs.Count, settings);
    }

    private void EndLine(int start, int end, int first, int last, in TextSettings settings, bool isBroken = false)
    {
        var line = Glyphs[first..last];
        while (isBroken && line.Length > 0 && IsBlank(line[^1].Character))
            line = line[..^1];

        var size = line.Length == 0 ? tags.State.Size : 0;
        foreach (ref readonly var glyph in line)
            size = MathF.Max(size, glyph.Size);
        var width = line.Length == 0 ? 0 : line[^1].X + line[^1].Advance;
        var height = size * Fonts.LineHeight * settings.LineSpacing;
        lines.Add(new(start, end, first, last - first, width, Size.Y, height, size));
        Size = new(MathF.Max(Size.X, width), Size.Y + height);
    }

    /// <summary>Returns where the pen is then.</summary>
    private float MoveToLineStart(int first)
    {
        var moved = CollectionsMarshal.AsSpan(glyphs)[first..];
        if (moved.Length == 0)
            return 0;

        var by = moved[0].X;
        foreach (ref var glyph in moved)
            glyph.X -= by;
        return moved[^1].X + moved[^1].Advance;
    }

    private static bool MayBreak(int before, int after)
    {
        if (IsBlank(after))
            return false;
        if (IsBlank(before))
            return true;
        return (IsIdeographic(before) || IsIdeographic(after)) && !Holds(NeverFirst, after) && !Holds(NeverLast, before);
    }

    /// <summary>A phrase begins with a Chinese character, katakana or a number, and ends in hiragana or at a mark. A word in katakana stays whole.</summary>
    private static bool EndsPhrase(int before, int after) =>
        IsBlank(before) || (IsKatakana(after) && !IsKatakana(before)) || before is 'を' or '、' or '。' or '，' or '．' or '！' or '？'
            || (IsHiragana(before) && before is not ('お' or 'ご') && !IsHiragana(after));

    private static bool IsHiragana(int character) => character is >= 'ぁ' and <= 'ゖ';

    private static bool IsKatakana(int character) => character is >= 'ァ' and <= 'ヺ' or 'ー';

    private static bool Holds(string set, int character) => character <= char.MaxValue && set.Contains((char)character);

    private static bool IsBlank(int character) => character is ' ' or '\t' or 0x3000;

    /// <summary>Kana, Chinese characters and their full-width company. Korean is written in words.</summary>
    private static bool IsIdeographic(int character) =>
        character is >= 0x2E80 and <= 0x312F or >= 0x3190 and <= 0x9FFF or >= 0xF900 and <= 0xFAFF or >= 0xFE30 and <= 0xFE4F
            or >= 0xFF00 and <= 0xFFEF or >= 0x20000 and <= 0x3FFFF;
}
