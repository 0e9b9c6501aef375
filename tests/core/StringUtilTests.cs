/*
 * Checks the text helpers for numbers, timers, templates and joins, mostly with tables of input
 * and expected output. The rows concentrate on input that is empty, incomplete or unusually long,
 * where a helper has to return something readable and not throw.
 */
namespace Tests.Core;

public class StringUtilTests
{
    /// <summary>
    /// The sign is not counted as a digit, so "-999" gets no separator, and digits after the point
    /// stay ungrouped. A lone sign counts as no number and gives an empty text.
    /// </summary>
    [Theory]
    [InlineData("1234567", "1,234,567")]
    [InlineData("-1234567", "-1,234,567")]
    [InlineData("999", "999")]
    [InlineData("-999", "-999")]
    [InlineData("1000.125", "1,000.125")]
    [InlineData(".5", ".5")]
    [InlineData("-", "")]
    [InlineData("", "")]
    [InlineData(null, "")]
    public void Digits_are_grouped_by_three_before_the_point(string? text, string expected) =>
        Assert.Equal(expected, StringUtil.RealNumberStringThousandsSeparate(text));

    /// <summary>
    /// A period of 0 or an integer length beyond the text leaves it as it was. A period of 4 counts
    /// from the right: "1,2345".
    /// </summary>
    [Theory]
    [InlineData("+12", 1, 3, "+12")]
    [InlineData("12345", 5, 0, "12345")]
    [InlineData("12345", 10, 3, "12345")]
    [InlineData("12345", 5, 4, "1,2345")]
    public void Odd_lengths_and_periods_leave_the_text_readable(string text, int integerLength, int period, string expected) =>
        Assert.Equal(expected, StringUtil.NumericStringWithPeriodicSeparator(text, integerLength, ',', period));

    /// <summary>
    /// A double this large or small prints with an exponent by default, so the digits have to be
    /// written out before grouping. 1e300 keeps its exponent.
    /// </summary>
    [Theory]
    [InlineData(12.5, "12.5")]
    [InlineData(1e7, "10,000,000")]
    [InlineData(1e16, "10,000,000,000,000,000")]
    [InlineData(1e-5, "0.00001")]
    [InlineData(1e300, "1E+300")]
    [InlineData(double.NaN, "NaN")]
    public void Numbers_in_exponent_form_are_written_out(double number, string expected) =>
        Assert.Equal(expected, StringUtil.StringTousandsSeparate(number));

    /// <summary>
    /// Two digits are the least, not the most, so 125 minutes stay whole and do not turn into
    /// hours.
    /// </summary>
    [Theory]
    [InlineData(5, 7, "05:07")]
    [InlineData(12, 34, "12:34")]
    [InlineData(125, 7, "125:07")]
    public void Timers_show_minutes_and_seconds(int minutes, int seconds, string expected) =>
        Assert.Equal(expected, StringUtil.ToTimeFormat(minutes, seconds));

    /// <summary>
    /// Parameters are divided by slashes. If the first is empty the text comes back with its
    /// placeholders, and a null text becomes empty.
    /// </summary>
    [Theory]
    [InlineData("{0} of {1}", "3/5", "3 of 5")]
    [InlineData("{0}", "/5", "{0}")]
    [InlineData("{0}", "", "{0}")]
    [InlineData(null, "3", "")]
    public void Parameters_fill_a_text(string? text, string parameters, string expected) =>
        Assert.Equal(expected, StringUtil.StringFormat(text, parameters));

    [Fact]
    public void Joins_differ_in_what_they_do_with_empty_items()
    {
        // An empty item keeps its separators here, whereas the other join leaves out both empty
        // and null items.
        Assert.Equal("a--b", StringUtil.StringJoin(["a", "", "b"], "-"));
        Assert.Equal("a, b", StringUtil.StringJoinExcludeEmptiness(", ", "", "a", null, "b"));
    }

    /// <summary>
    /// The é shows that being outside ASCII is not enough.
    /// </summary>
    [Theory]
    [InlineData("abc é", false)]
    [InlineData("abc 가", true)]
    [InlineData("abc の", true)]
    public void Korean_and_Japanese_are_recognised(string text, bool expected) =>
        Assert.Equal(expected, StringUtil.IsContainKoreanOrJapanese(text));
}
