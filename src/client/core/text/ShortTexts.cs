/*
 * Hands out one shared string for equal texts, so that a text shown again costs no new allocation.
 * Both entry points write the characters outside a string first and pass them to Keep, which looks
 * them up and makes a string only for a text it does not hold. The tables are static and have no
 * lock.
 */
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text;

/// <summary>Texts that come back again and again, as the numbers on a gauge do: each is allocated once. For the main thread.</summary>
public static class ShortTexts
{
    private const int Capacity = 4096, Longest = 128;

    private static readonly HashSet<string> known = new(StringComparer.Ordinal);
    private static readonly Dictionary<string, CompositeFormat> formats = [];

    public static string Of(ref DefaultInterpolatedStringHandler text)
    {
        // The text must be looked up before Clear, which gives up the buffer that it lies in.
        var found = Keep(text.Text);
        text.Clear();
        return found;
    }

    public static string Format(string format, float first, float second, float third = 0)
    {
        if (!formats.TryGetValue(format, out var parsed))
            formats.Add(format, parsed = CompositeFormat.Parse(format));
        Span<char> text = stackalloc char[Longest];
        // A text longer than 128 characters does not fit; it is formatted as a new string and not
        // kept.
        return text.TryWrite(CultureInfo.CurrentCulture, parsed, out var length, first, second, third)
            ? Keep(text[..length])
            : string.Format(CultureInfo.CurrentCulture, parsed, first, second, third);
    }

    private static string Keep(ReadOnlySpan<char> text)
    {
        if (known.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text, out var found))
            return found;

        // A full set is emptied as a whole; strings handed out before stay valid, but equal texts
        // are then allocated anew.
        if (known.Count == Capacity)
            known.Clear();
        known.Add(found = text.ToString());
        return found;
    }
}
