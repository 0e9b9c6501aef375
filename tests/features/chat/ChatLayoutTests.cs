using Engine;

namespace Tests;

public class ChatLayoutTests : CanvasTest
{
    [Theory]
    [InlineData("마을에서 쉬어 기운이", "마을에서 쉬", "마을에서 |쉬어 기운이")]
    [InlineData("one two three", "one tw", "one |two |three")]
    [InlineData("abcdefgh", "abcd", "abcd|efgh")]
    [InlineData("私は行く", "私は行", "私は|行く")]
    public void Words_of_the_chat_stay_whole(string text, string fits, string lines)
    {
        var label = Make<TextChat>();
        label.m_LimitWidth = label.Measure(fits.Replace(' ', '\u2008')).X;
        Assert.Equal(lines, label.GetTextChatContents(new(text), useOnlyEmoticon: false).text.Replace('\u2008', ' ').Replace('\n', '|'));
    }
}
