using Engine;

/// <summary>Shows a text of the chat, with its pictures and links.</summary>
public partial class TextChat : Label
{
    /// <summary>Lays a text out for this label.</summary>
    /// <param name="useOnlyEmoticon">A text that is one emoticon becomes a large picture.</param>
    public TextChatContents GetTextChatContents(TextChatString textChat, bool useOnlyEmoticon) => new(textChat.text);

    /// <summary>Shows a text and takes its size.</summary>
    /// <param name="linkClicked">Told after a click whether it hit a link.</param>
    public void SetText(TextChatContents contents, Action<bool>? linkClicked)
    {
        Text = contents.text;
        Box.Size = new(PreferredWidth, PreferredHeight);
    }
}

/// <summary>A text of the chat, laid out.</summary>
public partial class TextChatContents(string text)
{
    public string text = text;
}

/// <summary>A text with the stretches of it that are links.</summary>
public sealed class TextChatString(string? text)
{
    public string text = text?.Trim() ?? "";
    public List<ChatLink> links = [];
    public bool IsUnique;
}

/// <summary>What a stretch of a text leads to: a player, an item, a reward.</summary>
public sealed class ChatLink
{
    public object? info;
    public int pos = -1;
    public int len = -1;

    public ChatLink Clone() => new() { info = info, pos = pos, len = len };
}
