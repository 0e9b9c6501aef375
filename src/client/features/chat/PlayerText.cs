using System.Globalization;
using System.Text;

/// <summary>Makes what a player typed safe to show to others. The server passes all such text through it.</summary>
public static class PlayerText
{
    /// <summary>The most letters of a line of chat, a notice, and the wish with a feast.</summary>
    public const int LongestLine = 70, LongestNotice = 150, LongestWish = 20;

    /// <summary>Accents that may pile up on one letter before they would reach into the lines around it.</summary>
    private const int MostMarks = 2;

    /// <summary>
    /// The text as plain words: angle brackets become look-alikes that open no tag or link; control, invisible and
    /// broken characters are dropped; it is trimmed, and cut without splitting a character.
    /// </summary>
    /// <param name="maxLength">In UTF-16 units.</param>
    /// <param name="keepLineBreaks">Otherwise each becomes a blank.</param>
    public static string Sanitize(string? text, int maxLength, bool keepLineBreaks = false)
    {
        var plain = new StringBuilder();
        var marks = 0;
        foreach (var letter in text.AsSpan().Trim().EnumerateRunes())
        {
            if (Replacement(letter, keepLineBreaks) is not { } shown)
                continue;

            marks = Rune.GetUnicodeCategory(shown) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark ? marks + 1 : 0;
            if (plain.Length + shown.Utf16SequenceLength > maxLength)
                break;
            if (marks <= MostMarks)
                plain.Append(shown.ToString());
        }
        return plain.ToString().Trim();
    }

    private static Rune? Replacement(Rune letter, bool keepLineBreaks) => letter.Value switch
    {
        '<' => new('\u3008'),
        '>' => new('\u3009'),
        '\n' or '\u2028' or '\u2029' => new(keepLineBreaks ? '\n' : ' '),
        '\t' => new(' '),
        '\uFFFD' => null,
        _ => Rune.GetUnicodeCategory(letter) is UnicodeCategory.Control or UnicodeCategory.Format ? null : letter,
    };
}
