/*
 * Lays out one chat message as pieces of text and emoticon pictures. SetMessage removes the former
 * pieces, strips tags and line breaks, and then either shows a lone emoticon at its own scale or
 * passes the text through SplitChatToken, CreateLines and ShowLines. Each piece is a copy of one
 * of two templates and is listed in m_pieces, by which the next message finds and destroys it.
 * Width and Height give the size that the last message took.
 */
using System.Numerics;
using Engine;

/// <summary>The text of a speech balloon: each run of words and each emoticon is an element of its own.</summary>
public sealed class ChatTextBox : BComponent
{
    public const float WIDTH_LIMIT = 260;

    private readonly List<SceneObject> m_pieces = [];
    private readonly List<int> m_lineStarts = [];

    public Label m_textTemplate;
    public Image m_imgTemplate;

    public float Width => rectTransform.Width;
    public float Height => rectTransform.Height;

    /// <summary>Runs of plain text and single keywords, in their order.</summary>
    public static List<string> SplitChatToken(string text)
    {
        List<string> tokens = [];
        var start = 0;
        for (var at = 0; at < text.Length; at++)
        {
            // The result is taken as the index of the keyword's last character, or as negative for
            // no match. If ":)" is a keyword, "hi:)yo" gives 3 at position 2, and the tokens are
            // "hi", ":)" and "yo".
            if (EmoticonDataTable.instance.Filter.Search(text, at) is var last && last < 0)
                continue;

            if (at > start)
                tokens.Add(text[start..at]);
            tokens.Add(text[at..(last + 1)]);
            (at, start) = (last, last + 1);
        }
        if (start < text.Length)
            tokens.Add(text[start..]);
        return tokens;
    }

    /// <summary>Shows a line and takes its size.</summary>
    public void SetMessage(ChatClass chat)
    {
        ClearTokenInstance();
        var text = UtilCode.GetStringRemoveTag(chat.textChat.text).ReplaceLineEndings(" ");
        rectTransform.Size = IsEmoticonToken(text) ? ShowLoneEmoticon(text) : ShowLines(CreateLines(SplitChatToken(text)), UtilCode.GetChatBalloonColor(chat));
    }

    /// <summary>Words are split where a line is full; an emoticon goes to the next line as a whole.</summary>
    public List<List<string>> CreateLines(List<string> tokens)
    {
        // Starts with one empty line, so that even no tokens give a box of one line's height.
        List<List<string>> lines = [[]];
        var used = 0f;
        foreach (var token in tokens)
        {
            var rest = token;
            // A width of exactly 260 already counts as full. On an empty line an emoticon or a
            // single character is placed however wide it is; otherwise the loop would open new
            // lines without end.
            while (used + WidthOf(rest) >= WIDTH_LIMIT && (used > 0 || (rest.Length > 1 && !IsEmoticonToken(rest))))
            {
                // On a line already begun nothing need fit, and the whole rest moves on. On an
                // empty line at least one character is taken, so each round makes progress.
                var fitting = IsEmoticonToken(rest) ? 0 : FittingLength(rest, WIDTH_LIMIT - used, least: used > 0 ? 0 : 1);
                if (fitting > 0)
                    lines[^1].Add(rest[..fitting]);
                lines.Add([]);
                (rest, used) = (rest[fitting..], 0);
            }
            lines[^1].Add(rest);
            used += WidthOf(rest);
        }
        return lines;
    }

    private static bool IsEmoticonToken(string token) => EmoticonDataTable.instance.Pool.ContainsKey(token);

    private float WidthOf(string token) => IsEmoticonToken(token) ? m_imgTemplate.Box.Width : m_textTemplate.Measure(token).X;

    /// <summary>Of the longest beginning that fits, short of the whole text; less where the label would break the line earlier.</summary>
    private int FittingLength(string text, float width, int least)
    {
        var length = least;
        // Stops one short of the whole text, so the part left for the next line is never empty.
        while (length < text.Length - 1 && m_textTemplate.Measure(text.AsSpan(0, length + 1)).X <= width)
            length++;
        m_textTemplate.GetLineStarts(text, width, m_lineStarts);
        if (m_lineStarts is [_, > 0 and var second, ..] && second < length)
            return second;
        // A surrogate pair is kept whole by leaving its first half for the next line too, unless
        // that would go below the least length.
        return length > least && char.IsHighSurrogate(text[length - 1]) ? length - 1 : length;
    }

    private Vector2 ShowLoneEmoticon(string key)
    {
        var picture = GetNewImgInstance(key, Vector2.Zero);
        picture.FitSprite();
        // The scaled size is both given to the picture and returned for the box.
        return picture.Box.Size *= UtilCode.OnlyEmoticonScale;
    }

    private Vector2 ShowLines(List<List<string>> lines, Color color)
    {
        var step = m_textTemplate.Measure("A").Y * 0.8f + 10;
        var size = Vector2.Zero;
        foreach (var line in lines)
        {
            var x = 0f;
            foreach (var token in line)
            {
                if (IsEmoticonToken(token))
                    GetNewImgInstance(token, new(x, -size.Y));
                else
                    GetNewTextInstance(token, new(x, -size.Y), step).Color = color;
                x += WidthOf(token);
            }
            size = new(Math.Max(size.X, x), size.Y + step);
        }
        return size;
    }

    private Label GetNewTextInstance(string text, Vector2 place, float height)
    {
        var label = NewPiece(m_textTemplate, place);
        (label.Text, label.Box.Size) = (text, new(WidthOf(text), height));
        return label;
    }

    private Image GetNewImgInstance(string key, Vector2 place)
    {
        var image = NewPiece(m_imgTemplate, place);
        image.Sprite = ChatManager.instance.GetEmoticon(key);
        return image;
    }

    private T NewPiece<T>(T template, Vector2 place) where T : Graphic
    {
        var piece = template.Owner.Copy(Owner);
        (piece.Active, Box.Of(piece).Place) = (true, place);
        m_pieces.Add(piece);
        return piece.Get<T>()!;
    }

    private void ClearTokenInstance()
    {
        foreach (var piece in m_pieces)
            piece.Destroy();
        m_pieces.Clear();
    }
}
