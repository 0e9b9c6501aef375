using System.Numerics;

namespace Engine;

/// <summary>
/// Shows a text. Its measures and lines are right as soon as the text is set, also while the object is inactive.
/// Tags: color=#RRGGBB or #RRGGBBAA, size=n, b and i, each in angle brackets and closed like in HTML.
/// </summary>
public class Label : Graphic, ISized
{
    private const string Ellipsis = "…";
    private static readonly TextLayout Scratch = new();

    private readonly TextLayout layout = new();
    private PlacedGlyph[] placed = [];
    private TextSettings laidFor;
    private Vector2 laidIn;
    private bool isLaid;

    [Stored]
    public virtual string Text
    {
        get;
        set => SetText(ref field, value ?? "");
    } = "";

    /// <summary>Height of the letters' square, in units of the canvas.</summary>
    [Stored] public float FontSize { get; set => SetText(ref field, value); } = 24;

    /// <summary>Letters get smaller, down to this, rather than leave the box; then a line is cut short. 0 for never.</summary>
    [Stored] public float LeastSize { get; set => SetText(ref field, value); }
    [Stored] public FontFace Face { get; set => SetText(ref field, value); }
    [Stored] public bool Bold { get; set => SetText(ref field, value); }
    [Stored] public bool Italic { get; set => SetText(ref field, value); }
    [Stored] public Align Align { get; set => Set(ref field, value); } = Align.Center;

    /// <summary>Breaks lines that are longer than the box.</summary>
    [Stored] public bool Wrap { get; set => SetText(ref field, value); } = true;

    /// <summary>Leaves out the lines for which the box is not high enough.</summary>
    [Stored] public bool CutsLines { get; set => Set(ref field, value); }

    /// <summary>Reads tags; off for what other players wrote.</summary>
    [Stored] public bool Tags { get; set => SetText(ref field, value); } = true;

    /// <summary>1 is the font's own measure.</summary>
    [Stored] public float LineSpacing { get; set => SetText(ref field, value); } = 1;

    /// <summary>Seen once it has a width.</summary>
    [Stored] public Color Outline { get; set => Set(ref field, value); } = Color.Black;
    [Stored] public float OutlineWidth { get; set => Set(ref field, value); }

    /// <summary>Seen once it has a colour.</summary>
    [Stored] public Color Shadow { get; set => Set(ref field, value); }
    [Stored] public Vector2 ShadowOffset { get; set => Set(ref field, value); } = new(1, -2);
    [Stored] public float ShadowBlur { get; set => Set(ref field, value); }

    /// <summary>Width of the text without any breaks but its own.</summary>
    public float PreferredWidth => Measure(Text).X;

    /// <summary>Height of the text as it is broken now.</summary>
    public float PreferredHeight => Lay().Size.Y;

    /// <summary>Size of the text as it is drawn: broken, made smaller or cut short.</summary>
    public Vector2 ShownSize => Lay().Size;

    /// <summary>The characters that are drawn, without the tags that were understood.</summary>
    public string ShownText => string.Concat(Lay().Glyphs.ToArray().Select(static glyph => char.ConvertFromUtf32(glyph.Character)));

    public int LineCount => Lay().Lines.Length;

    private TextSettings Settings => new(Face, Bold, Italic, FontSize, LineSpacing, Tags, Wrap ? MathF.Max(Box.Width, 0.01f) : 0);

    /// <summary>Size of any text as this label would set it.</summary>
    /// <param name="width">Longer lines are broken; 0 breaks none.</param>
    public Vector2 Measure(ReadOnlySpan<char> text, float width = 0)
    {
        Scratch.Lay(text, Settings with { Width = width });
        return Scratch.Size;
    }

    /// <summary>The indices of the characters with which the lines of a text in that width begin.</summary>
    public void GetLineStarts(ReadOnlySpan<char> text, float width, List<int> starts)
    {
        Scratch.Lay(text, Settings with { Width = width });
        starts.Clear();
        foreach (ref readonly var line in Scratch.Lines)
            starts.Add(line.Start);
    }

    protected internal override void Draw(QuadBuffer quads, Rect area, Color color)
    {
        if (Text.Length == 0 || color.A <= 0)
            return;

        var count = Place(area, color);
        quads.AddText(placed.AsSpan(0, count), new TextLook(Outline, OutlineWidth, Shadow, ShadowOffset, ShadowBlur), Color.White);
    }

    /// <summary>The text as it is broken now.</summary>
    internal TextLayout Lay()
    {
        var (settings, room) = (Settings, LeastSize > 0 ? Box.Size : Vector2.Zero);
        if (isLaid && settings == laidFor && room == laidIn)
            return layout;

        layout.Lay(Text, settings);
        for (var size = FontSize - 1; LeastSize > 0 && size >= LeastSize && IsTooLarge(layout.Size, room); size--)
            layout.Lay(Text, settings with { Size = size });
        if (LeastSize > 0 && !Wrap && layout.Lines.Length == 1 && IsTooLarge(layout.Size, room))
            CutShort(settings with { Size = Math.Min(FontSize, LeastSize) }, room.X);
        (isLaid, laidFor, laidIn) = (true, settings, room);
        return layout;
    }

    private void CutShort(in TextSettings settings, float width)
    {
        Scratch.Lay(Ellipsis, settings);
        var end = layout.Glyphs.Length;
        while (end > 0 && layout.Glyphs[end - 1] is var last && last.X + last.Advance + Scratch.Size.X > width)
            end--;
        layout.Lay(string.Concat(Text.AsSpan(0, end < layout.Glyphs.Length ? layout.Glyphs[end].Index : Text.Length), Ellipsis), settings);
    }

    private bool IsTooLarge(Vector2 text, Vector2 room) => Wrap ? text.Y > room.Y : text.X > room.X;

    /// <summary>The upper left corner of a line, in the box's coordinates.</summary>
    internal Vector2 CornerOf(in TextLine line, Rect area)
    {
        var spare = (area.Size - new Vector2(line.Width, layout.Size.Y)) * Align.ToShare();
        return area.Min + spare + new Vector2(0, layout.Size.Y - line.Top);
    }

    private int Place(Rect area, Color color)
    {
        var text = Lay();
        if (placed.Length < text.Glyphs.Length)
            placed = new PlacedGlyph[Math.Max(text.Glyphs.Length, 16)];

        var count = 0;
        foreach (ref readonly var line in text.Lines)
        {
            if (CutsLines && line.Top > 0 && line.Top + line.Height > area.Height + 0.5f)
                break;

            var corner = CornerOf(line, area);
            var baseline = corner.Y - line.Size * Fonts.Ascent;
            foreach (ref readonly var glyph in text.Glyphs.Slice(line.First, line.Count))
            {
                var ink = glyph.Color is { } own ? own.WithAlpha(own.A * color.A) : color;
                placed[count++] = new(glyph.Character, glyph.Style, glyph.Size, new(corner.X + glyph.X, baseline), ink);
            }
        }
        return count;
    }

    /// <summary>For what changes the measures.</summary>
    private void SetText<T>(ref T stored, T value)
    {
        if (EqualityComparer<T>.Default.Equals(stored, value))
            return;

        stored = value;
        isLaid = false;
        WhenSet();
        LayoutGroup.WhenContentChanged(Owner);
    }
}
