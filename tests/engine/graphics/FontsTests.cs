/*
 * Checks the widths that Fonts gives for wide letters, for other sizes and weights, and for
 * characters without a glyph.
 */
using Engine;

namespace Tests;

[Collection("Host")] // its warning would reach tests that watch the log
public class FontsTests
{
    /// <summary>
    /// At size 20 each Chinese character is 20 wide, 2 × 20 = 40, and each Korean one 18.4.
    /// </summary>
    [Theory]
    [InlineData("王国", 40f)]
    [InlineData("왕국", 36.8f)]
    [InlineData("", 0f)]
    public void Wide_letters_are_measured_without_a_window(string text, float expected) =>
        Assert.Equal(expected, Fonts.Measure(default, text, 20), 0.5f);

    [Fact]
    public void Width_grows_with_size_and_weight()
    {
        var plain = Fonts.Measure(default, "Level 47", 10);
        Assert.Equal(plain * 3, Fonts.Measure(default, "Level 47", 30), 0.01f);
        Assert.True(Fonts.Measure(new(Bold: true), "Level 47", 10) > plain);
    }

    /// <summary>
    /// Whatever stands in for such a character may be at most as wide as the size.
    /// </summary>
    [Theory]
    [InlineData(0x10FFFD)] // nobody's character
    [InlineData(0xD800)] // half of a pair
    [InlineData('\n')]
    [InlineData(-1)]
    public void A_character_that_no_font_has_does_no_harm(int character) => Assert.InRange(Fonts.Advance(default, character, 20), 0, 20);
}
