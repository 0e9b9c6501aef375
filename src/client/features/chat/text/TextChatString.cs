using System.Numerics;

/// <summary>A text with the stretches of it that are links.</summary>
public sealed class TextChatString(string? text)
{
    public string text = text?.Trim() ?? "";
    public List<ChatLink> links = [];
    public bool IsUnique;

    public bool IsEmpty() => string.IsNullOrEmpty(text);

    public void InsertBack(string more) => text += more;

    public void InsertBack(TextChatString other)
    {
        foreach (var link in other.links)
        {
            var copy = link.Clone();
            copy.pos += text.Length;
            links.Add(copy);
        }
        text += other.text;
    }
}

/// <summary>What a stretch of a text leads to: a player, an item, a reward.</summary>
public sealed class ChatLink
{
    public object? info;
    public int pos = -1;
    public int len = -1;

    public ChatLink Clone() => new() { info = info, pos = pos, len = len };
}

/// <summary>A text of the chat, laid out. Places count from its upper left corner, with y up.</summary>
public sealed class TextChatContents(string? text = null)
{
    /// <summary>Broken into lines, with blanks where the pictures go.</summary>
    public string text = text?.Trim() ?? "";
    public List<ChatEmoticon> emoticons = [];
    public List<ChatLinkRect> linkRects = [];

    /// <summary>The side of a picture, and the width of the widest line.</summary>
    public float emoticonWidth, maxWidth;
    public bool IsUnique;
}

public sealed class ChatEmoticon
{
    public string key = "";
    public int charIndex;
    public Vector2 pos;
    public float lineWidth;
}

/// <summary>The piece of a link that lies on one line.</summary>
public sealed class ChatLinkRect
{
    public object? info;

    /// <summary>Left, top, height and width.</summary>
    public Vector4 rect;
    public float lineWidth;

    public bool Contains(Vector2 point) => point.X >= rect.X && point.X <= rect.X + rect.W && point.Y <= rect.Y && point.Y >= rect.Y - rect.Z;
}
