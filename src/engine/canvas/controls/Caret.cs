/*
 * Draws the caret and the selection of a text input as a graphic on a child of its label. The
 * input calls for Refresh to show, hide or relight it, and EachFrame turns the blinking into
 * redraws. PlaceOf and IndexAt are the two directions between characters and points, both going by
 * the lines and glyphs that the label lays out.
 */
using System.Numerics;

namespace Engine;

/// <summary>The blinking line and the selection of a <see cref="TextInput"/>, over its label.</summary>
internal sealed class Caret : Graphic
{
    private const float BlinkSeconds = 0.5f;
    private const float Thickness = 2;

    private TextInput? input;
    private float shownSince;
    private bool isLit;

    public static Caret On(Label label, TextInput input)
    {
        var made = new SceneObject("Caret", label.Owner);
        made.Add<Box>().Cover();
        var caret = made.Add<Caret>();
        caret.input = input;
        // It covers the whole label and would otherwise stop pointers meant for what lies beneath.
        caret.TakesHits = false;
        return caret;
    }

    /// <summary>The upper end of the caret before a character, in the label's coordinates, and its height.</summary>
    public static (Vector2 Top, float Height) PlaceOf(Label label, int index)
    {
        var text = label.Lay();
        var line = text.Lines[0];
        foreach (var next in text.Lines)
        {
            // The last line that starts at or before the index wins, so an index where two lines
            // meet belongs to the lower one.
            if (next.Start <= index)
                line = next;
        }
        return (label.CornerOf(line, label.Box.Rect) + new Vector2(Reach(text, line, index), 0), line.Height);
    }

    /// <summary>The character before which a point lies.</summary>
    public static int IndexAt(Label label, Vector2 point)
    {
        var text = label.Lay();
        var line = text.Lines[0];
        foreach (var next in text.Lines)
        {
            // Y grows upwards: the lowest line whose top is above the point wins, and a point over
            // all lines gets the first.
            if (label.CornerOf(next, label.Box.Rect).Y > point.Y)
                line = next;
        }

        var x = point.X - label.CornerOf(line, label.Box.Rect).X;
        foreach (ref readonly var glyph in text.Glyphs.Slice(line.First, line.Count))
        {
            // The middle of a glyph divides: with X 10 and an advance of 8, 13 lies before it and
            // 14 goes on to the next.
            if (x < glyph.X + glyph.Advance / 2)
                return glyph.Index;
        }
        // The end of an upper line may be the start of the next, where PlaceOf would put the
        // caret. One less keeps it on the line clicked: an upper line "ab" with its line break
        // ends at 3 and gives 2.
        var isLast = line.End == label.Text.Length && !label.Text.EndsWith('\n') || line == text.Lines[^1];
        return isLast ? line.End : line.End - 1;
    }

    public void Refresh()
    {
        (shownSince, isLit) = (Clock.UnscaledTime, true);
        Owner.Active = input.Exists() && input.IsEditing;
        MarkChanged();
    }

    protected internal override void EachFrame()
    {
        // Lit in even half seconds since Refresh: after 0.7 seconds the quotient is 1 and the line
        // is off. Only a flip causes a redraw.
        var isOn = (int)((Clock.UnscaledTime - shownSince) / BlinkSeconds) % 2 == 0;
        if (isOn == isLit)
            return;

        isLit = isOn;
        MarkChanged();
    }

    protected internal override void Draw(QuadBuffer quads, Rect area, Color color)
    {
        if (!input.Exists() || !input.IsEditing || !input.Label.Exists())
            return;

        var label = input.Label;
        var (start, end) = input.Selection;
        // The input counts in its whole text, the label from ShownFrom on: caret 12 with ShownFrom
        // 5 is the label's 7.
        if (start < end)
            DrawSelection(quads, label, start - input.ShownFrom, end - input.ShownFrom);
        if (!isLit)
            return;

        var (top, height) = PlaceOf(label, input.CaretIndex - input.ShownFrom);
        quads.AddRect(new Rect(top.X, top.Y - height, Thickness, height), label.Color);
    }

    private static void DrawSelection(QuadBuffer quads, Label label, int start, int end)
    {
        var text = label.Lay();
        foreach (ref readonly var line in text.Lines)
        {
            if (line.End < start || line.Start > end)
                continue;

            var corner = label.CornerOf(line, label.Box.Rect);
            // Reach keeps both ends within the line: for a selection from 3 to 12, a line from 5
            // to 9 is covered from its first glyph to its last. A line merely touched gets no
            // width.
            var (from, to) = (Reach(text, line, start), Reach(text, line, end));
            quads.AddRect(new Rect(corner.X + from, corner.Y - line.Height, to - from, line.Height), label.Color.WithAlpha(0.3f));
        }
    }

    /// <summary>From the start of a line to a character, or to the end of the line.</summary>
    private static float Reach(TextLayout text, in TextLine line, int index)
    {
        var reach = 0f;
        foreach (ref readonly var glyph in text.Glyphs.Slice(line.First, line.Count))
        {
            if (glyph.Index >= index)
                return glyph.X;
            reach = glyph.X + glyph.Advance;
        }
        // No glyph at or after the index: the end of the last one, or 0 on an empty line.
        return reach;
    }
}
