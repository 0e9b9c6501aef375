/*
 * Keeps the style in force while TextLayout.Break walks a text: Start sets the base, TryRead takes
 * one tag at a time, and State is read for each character. An opening tag stacks the state it
 * replaces, and closing it restores that.
 */
using System.Globalization;

namespace Engine;

/// <summary>What tags set for the characters within them.</summary>
internal record struct TextState(float Size, bool Bold, bool Italic, Color? Color);

/// <summary>Reads color, size, b and i in angle brackets. What is no tag of these, or closes nothing, is plain text.</summary>
internal sealed class TextTags
{
    private readonly Stack<(char Tag, TextState Before)> open = [];

    public TextState State { get; private set; }

    /// <summary>
    /// Break may go over one text three times, so tags left open by one pass must not reach the
    /// next.
    /// </summary>
    public void Start(TextState state)
    {
        open.Clear();
        State = state;
    }

    /// <summary>Takes the tag at the beginning of the text.</summary>
    public bool TryRead(ReadOnlySpan<char> text, out int length)
    {
        // Without a '>' this is 0, and empty brackets give 2; both are refused, so tag[0] exists
        // below.
        length = text.IndexOf('>') + 1;
        if (length is < 3 or > 32)
            return false;

        var tag = text[1..(length - 1)];
        if (tag[0] == '/')
        {
            // Only the innermost tag closes: with b, then i open, /b stays plain text.
            if (open.Count == 0 || !tag[1..].SequenceEqual(NameOf(open.Peek().Tag)))
                return false;

            State = open.Pop().Before;
            return true;
        }

        var before = State;
        if (tag is "b")
            State = before with { Bold = true };
        else if (tag is "i")
            State = before with { Italic = true };
        else if (tag.StartsWith("color=") && TryReadColor(tag[6..].Trim('"'), out var color))
            State = before with { Color = color };
        else if (tag.StartsWith("size=") && TryReadSize(tag[5..], out var size))
            State = before with { Size = size };
        else
            return false;

        open.Push((tag[0], before));
        return true;
    }

    private static bool TryReadColor(ReadOnlySpan<char> text, out Color color) => Color.TryParse(text is "red" ? "#FF5048" : text, out color);

    /// <summary>
    /// The range also refuses NaN and infinity, which parsing accepts.
    /// </summary>
    private static bool TryReadSize(ReadOnlySpan<char> text, out float size) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out size) && size is > 0 and < 1000;

    private static string NameOf(char tag) => tag switch
    {
        'c' => "color",
        's' => "size",
        'b' => "b",
        _ => "i",
    };
}
