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
