/*
 * Tests where a label breaks its lines and how large it says it is. The labels are inactive and no
 * frame is stepped, so the results must come from the calls themselves and not from a layout pass.
 */
using Engine;

namespace Tests;

public class TextTests : CanvasTest
{
    private Label Label(float width = 200, string text = "")
    {
        var label = Make<Label>(width: width);
        label.Owner.Active = false;
        label.Text = text;
        return label;
    }

    /// <summary>
    /// Each case gives a text, a piece of it whose measured width becomes the line width, and the
    /// text with "|" where lines should start. For example, 私は行 would fit, but 。 may not begin a
    /// line, so 行 moves down with it.
    /// </summary>
    [Theory]
    [InlineData("one two three", "three", "one |two |three")]
    [InlineData("one two three", "one two", "one two |three")]
    [InlineData("one\ntwo", "one two", "one\n|two")]
    [InlineData("abcdefgh", "abcd", "abcd|efgh")]
    [InlineData("aa\u2008bb\u2008ii", "aa\u2008b", "aa\u2008b|b\u2008ii")]
    [InlineData("<b>one</b> two", "<b>one</b>", "<b>one</b> |two")]
    [InlineData("1 <2> 3", "1 <2> 3", "1 <2> 3")]
    [InlineData("私は行く。そう", "私は行", "私は|行く。|そう")]
    [InlineData("私は行。そう", "私は行", "私は|行。|そう")]
    [InlineData("次の目標へ移動中です。", "次の目標へ移動中", "次の目標へ|移動中です。")]
    [InlineData("ひらがなだけのことば", "ひらがなだ", "ひらがなだ|けのことば")]
    [InlineData("報酬：500ゴールド", "報酬：500ゴール", "報酬：500|ゴールド")]
    [InlineData("나는 간다", "나는 간", "나는 |간다")]
    [InlineData("", "a", "")]
    public void Lines_break_where_a_reader_expects_it(string text, string fits, string lines)
    {
        var label = Label();
        var starts = new List<int>();
        label.GetLineStarts(text, label.Measure(fits).X, starts);
        var broken = text;
        // Goes from the last start to the first, because an inserted bar shifts what follows it.
        // Start 0 is the text's own and gets none: starts 0, 4, 8 give "one |two |three".
        for (var i = starts.Count - 1; i > 0; i--)
            broken = broken.Insert(starts[i], "|");
        Assert.Equal(lines, broken);
    }

    [Fact]
    public void Measures_are_right_as_soon_as_the_text_is_set()
    {
        var label = Label(text: "Twin");
        var (width, height) = (label.PreferredWidth, label.PreferredHeight);
        Assert.True(width > 0 && height > label.FontSize);

        label.Text = "Twin Realms Twin Realms Twin Realms";
        // The preferred width is that of the unbroken text, though the label is only 200 wide.
        Assert.True(label.PreferredWidth > 4 * width);
        Assert.Equal(label.LineCount * height, label.PreferredHeight, 0.01f);
        label.Wrap = false;
        Assert.Equal(height, label.PreferredHeight, 0.01f);

        label.Text = "<size=48>T</size>win<color=#FF0000>!</color>";
        Assert.Equal(2 * height, label.PreferredHeight, 0.01f);
        // At size 48 the T is twice as wide as usual, hence one more T; the colour tag adds no
        // width.
        Assert.Equal(label.Measure("Twin!").X + label.Measure("T").X, label.PreferredWidth, 0.01f);
        label.Tags = false;
        // With tags off the markup counts as ordinary text, and the width grows accordingly.
        Assert.True(label.PreferredWidth > 400);
        Assert.True(label.Measure(" ").X > 0);
    }
}
