/*
 * Checks two rules of the chat's layout: text wraps between words where it can, and a row draws a
 * line again only if another row has held that line since.
 */
using Engine;

namespace Tests;

public class ChatLayoutTests : CanvasTest
{
    [Theory]
    [InlineData("마을에서 쉬어 기운이", "마을에서 쉬", "마을에서 |쉬어 기운이")]
    [InlineData("one two three", "one tw", "one |two |three")]
    [InlineData("abcdefgh", "abcd", "abcd|efgh")]
    [InlineData("私は行く", "私は行", "私は|行く")]
    [InlineData("[山田] one two", "[山田] one t", "[山田] one |two")]
    [InlineData("山田\none two", "one two", "山田|one two")]
    public void Words_of_the_chat_stay_whole(string text, string fits, string lines)
    {
        var label = Make<TextChat>();
        // The limit is the measured width of a piece of the text, so no case depends on pixel
        // sizes. The label writes its spaces as U+2008, hence the swap on the way in and back.
        label.m_LimitWidth = label.Measure(fits.Replace(' ', '\u2008')).X;
        Assert.Equal(lines, label.GetTextChatContents(new(text), useOnlyEmoticon: false).text.Replace('\u2008', ' ').Replace('\n', '|'));
    }

    [Fact]
    public void A_line_that_comes_back_to_a_row_is_shown_anew_only_if_another_row_had_it()
    {
        var (line, row, other) = (new ChatClass(default, ChatTabType.NORMAL), Make<CountingRow>(), Make<CountingRow>());
        // The first, third and fourth calls draw the line, twice in row and once in other; the
        // second and fifth find it still where it was.
        foreach (var next in new[] { row, row, other, row, row })
            next.UpdateView(line, justCalcHeight: false);
        Assert.Equal((2, 1), (row.Shown, other.Shown));
    }

    private sealed class CountingRow : ChatLineView
    {
        public int Shown { get; private set; }

        protected override float CacheChat(ChatClass chat, ChatCache cache) => 20;

        protected override void Show(ChatClass chat, ChatCache cache) => Shown++;
    }
}
