/*
 * Cuts a tagged text to a wanted length in a form that can be shown at once. The constructor pairs
 * opening with closing tags, and Beginning uses the pairs to lengthen a cut that falls inside a
 * tag and to close what is still open. Tags without a partner are not recorded and count as plain
 * letters.
 */
using System.Text;
using System.Text.RegularExpressions;

/// <summary>A text with tags that is shown letter by letter. No beginning of it holds half a tag or leaves one open.</summary>
public sealed partial class TypedText
{
    private readonly List<Tag> m_tags = [];

    public TypedText(string text)
    {
        Text = text;
        RefreshTagBuffer();
    }

    public string Text { get; }

    private readonly record struct Tag(Match TagOpen, Match TagClose);

    [GeneratedRegex(@"[\w+]")] private static partial Regex regexTagName { get; }
    [GeneratedRegex(@"<[\w=#]+>")] private static partial Regex regexTagOpen { get; }
    [GeneratedRegex(@"(<[\w=#]+>)|(</\w+>)")] private static partial Regex regexTag { get; }

    /// <param name="length">The characters wanted; grows by those of the tags that it would cut.</param>
    public string Beginning(ref int length)
    {
        foreach (var (open, close) in m_tags)
        {
            // With an opening tag at 0 to 2, a length of 1 becomes 4, so the tag brings the
            // character after it. Its closing tag lies behind, which keeps this within the text.
            if (open.Index < length && length <= End(open))
                length = End(open) + 1;
            if (close.Index < length && length < End(close))
                length = End(close);
        }

        // A length beyond the end of Text makes Append throw.
        var shown = new StringBuilder().Append(Text, 0, length);
        // Runs backwards so that the tag opened last closes first; the added closings do not count
        // in length.
        for (var i = m_tags.Count - 1; i >= 0; i--)
        {
            if (m_tags[i].TagOpen.Index < length && length <= m_tags[i].TagClose.Index)
                shown.Append(m_tags[i].TagClose.Value);
        }
        return shown.ToString();
    }

    private static int End(Match tag) => tag.Index + tag.Length;

    private void RefreshTagBuffer()
    {
        var opened = new Stack<Match>();
        foreach (Match match in regexTag.Matches(Text))
        {
            if (regexTagOpen.IsMatch(match.Value))
                opened.Push(match);
            else if (opened.TryPeek(out var open) && NameOf(open) == NameOf(match))
                m_tags.Add(new(opened.Pop(), match));
        }
        // Pairs are found inner first, but both loops of Beginning rely on the order of opening.
        m_tags.Sort(static (one, other) => one.TagOpen.Index - other.TagOpen.Index);
    }

    private static string NameOf(Match tag) => regexTagName.Match(tag.Value).Value;
}
