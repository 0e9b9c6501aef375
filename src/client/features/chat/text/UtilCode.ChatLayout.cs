using System.Text;

// Lays a chat text out: blanks make room for the pictures, and each link gets a rectangle on each of its lines.
public static partial class UtilCode
{
    /// <summary>A blank that keeps its width at the end of a line.</summary>
    private const char PunctuationSpace = '\u2008';

    /// <summary>Lines beyond the limit are dropped. The text that is passed in stays as it is.</summary>
    public static TextChatContents GetTextChatContents(TextChatString textChatString, TextChat textChat, int limitLine, float limitWidth, bool useOnlyEmoticon)
    {
        var contents = new TextChatContents(textChatString.text);
        if (limitLine < 1 || limitWidth <= 0 || textChatString.IsEmpty() || (useOnlyEmoticon && GetTextChatContentsOnlyEmoticon(contents, textChatString, textChat)))
            return contents;

        var lineStep = textChat.Measure("A").Y;
        var placeholder = Blanks(textChat, PunctuationSpace, lineStep);
        var links = textChatString.links.ConvertAll(static link => link.Clone());
        List<ChatEmoticon> emoticons = [];
        var text = GetTextChatContentsEmoticon(textChatString.text.Replace(' ', PunctuationSpace), emoticons, links, placeholder);

        var layout = new ChatLayout(textChat, text, emoticons, links, lineStep, (textChat.Measure(placeholder).X - lineStep) / 2);
        var laid = new StringBuilder(text.Length + 5);
        for (int line = 0, start = 0; line < limitLine && start < text.Length; line++)
        {
            // A line does not end within a picture: it takes the picture's last blanks along.
            var end = EndOfLine(textChat, text, start, limitWidth);
            if (emoticons.Find(picture => picture.charIndex < end && picture.charIndex + placeholder.Length > end) is { } split)
                end = split.charIndex + placeholder.Length;
            GetTextChatContentsLine(layout, contents, start, end, -line * lineStep);
            laid.Append(line > 0 ? "\n" : "").Append(text.AsSpan(start..end).TrimEnd("\r\n"));
            start = end;
        }
        (contents.text, contents.emoticonWidth) = (laid.ToString(), lineStep);
        return contents;
    }

    /// <summary>Where the next line begins. The label takes the blanks for letters, so words are kept whole here.</summary>
    private static int EndOfLine(TextChat label, string text, int start, float width)
    {
        using var scope = new ListPoolScope<int>(out var starts);
        label.GetLineStarts(text.AsSpan(start), width, starts);
        if (starts.Count < 2)
            return text.Length;

        var end = start + Math.Max(1, starts[1]);
        var blank = IsInWord(text[end - 1]) && IsInWord(text[end]) ? text.LastIndexOf(PunctuationSpace, end - 1, end - start) : -1;
        if (blank >= 0)
            return blank + 1;

        // Between Japanese letters it broke before all the words that follow, though some may fit.
        for (var next = text.IndexOf(PunctuationSpace, end); next >= 0 && Fits(text[start..next]); next = text.IndexOf(PunctuationSpace, next + 1))
            end = next + 1;
        return end;

        bool Fits(string line) => !line.Contains('\n') && label.Measure(GetStringRemoveTag(line)).X <= width;
    }

    /// <summary>Korean and Latin are written in words, Japanese is not.</summary>
    private static bool IsInWord(char letter) => !char.IsWhiteSpace(letter) && letter is < '\u2E80' or (>= '\uAC00' and < '\uF900');

    /// <summary>How many times its own size an emoticon is shown when it is the whole message.</summary>
    public static float OnlyEmoticonScale => ClientConfigDataTable.instance.FindFloatValue(ClientConfigData.Keys.OnlyEmoticonMultiflier, 3);

    private static bool GetTextChatContentsOnlyEmoticon(TextChatContents contents, TextChatString textChatString, TextChat textChat)
    {
        if (!EmoticonDataTable.instance.Pool.TryGetValue(textChatString.text, out var row) || GameResourceManager.instance.GetSpriteFromPool(row.Sprite) is not { } sprite)
            return false;

        var size = OnlyEmoticonScale * sprite.Width;
        contents.emoticons.Add(new() { key = row.Keyword, lineWidth = size });
        contents.text = string.Join('\n', Enumerable.Repeat(Blanks(textChat, ' ', size), (int)(size / textChat.Measure("A").Y) + 1));
        contents.emoticonWidth = contents.maxWidth = size;
        return true;
    }

    /// <summary>Puts the placeholder where keywords stand, and moves the links behind them along.</summary>
    private static string GetTextChatContentsEmoticon(string text, List<ChatEmoticon> emoticons, List<ChatLink> links, string spaceEmoticon)
    {
        for (var index = 0; index < text.Length; index++)
        {
            if (EmoticonKeyAt(text.AsSpan(index)) is not { } key)
                continue;

            text = string.Concat(text.AsSpan(0, index), spaceEmoticon, text.AsSpan(index + key.Length));
            emoticons.Add(new() { key = key, charIndex = index });
            foreach (var link in links)
                link.pos += link.pos >= index ? spaceEmoticon.Length - key.Length : 0;
        }
        return text;
    }

    private static string? EmoticonKeyAt(ReadOnlySpan<char> text)
    {
        if (!EmoticonDataTable.instance.InitialPool.Contains(text[0]))
            return null;

        foreach (var key in EmoticonDataTable.instance.Pool.Keys)
        {
            if (text.StartsWith(key, StringComparison.Ordinal))
                return key;
        }
        return null;
    }

    private static void GetTextChatContentsLine(ChatLayout layout, TextChatContents contents, int start, int end, float posY)
    {
        var width = layout.WidthOf(start, end);
        contents.maxWidth = Math.Max(contents.maxWidth, width);
        foreach (var emoticon in layout.Emoticons.Where(emoticon => emoticon.charIndex >= start && emoticon.charIndex < end))
        {
            (emoticon.pos, emoticon.lineWidth) = (new(layout.WidthOf(start, emoticon.charIndex) + layout.EmoticonInset, posY), width);
            contents.emoticons.Add(emoticon);
        }
        foreach (var link in layout.Links)
        {
            var (from, to) = (Math.Max(link.pos, start), Math.Min(link.pos + link.len, end));
            if (from < to)
                contents.linkRects.Add(new() { info = link.info, rect = new(layout.WidthOf(start, from), posY, layout.LineStep, layout.WidthOf(from, to)), lineWidth = width });
        }
    }

    private static string Blanks(TextChat label, char blank, float width) => new(blank, (int)(width / Math.Max(label.Measure([blank]).X, 1)) + 1);

    /// <param name="EmoticonInset">Centres a picture over its placeholder.</param>
    private sealed record ChatLayout(TextChat Label, string Text, List<ChatEmoticon> Emoticons, List<ChatLink> Links, float LineStep, float EmoticonInset)
    {
        public float WidthOf(int from, int to) => Label.Measure(GetStringRemoveTag(Text[from..to])).X;
    }
}
