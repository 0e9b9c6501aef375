/*
 * Checks how table text turns into typed values and back: numbers, vectors, arrays, colours, week
 * days, dates and enum names. Unreadable text mostly falls back to zero or a default instead of
 * throwing, and the tests fix where that happens. Several of them go both ways, so that reading
 * and writing have to agree on one format.
 */
using System.Globalization;
using System.Numerics;
using Brask;
using Engine;

namespace Tests;

public class TextValueTests
{
    [Theory]
    [InlineData("1.5", 1.5f)]
    [InlineData("1,5", 15f)]
    [InlineData(" -2e3 ", -2000f)]
    [InlineData("five", 0f)]
    [InlineData("1e39", 0f)]
    [InlineData(null, 0f)]
    public void Text_reads_as_a_number_or_zero_in_every_culture(string? text, float expected)
    {
        var culture = CultureInfo.CurrentCulture;
        // German swaps the meanings of comma and point. The expected values hold only if parsing
        // ignores the current culture: "1.5" stays 1.5, and the comma in "1,5" is a group
        // separator, giving 15. The finally block restores the culture for whatever runs next on
        // this thread.
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        try
        {
            Assert.Equal(expected, text.ToFloat());
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }
    }

    [Fact]
    public void A_number_that_does_not_fit_its_type_is_zero()
    {
        // Each of the first three lies just outside its type: one above the largest int, below
        // zero, and one above the largest byte.
        Assert.Equal((0, 0u, (byte)0, 42), ("2147483648".ToInt32(), "-1".ToUInt32(), "256".ToByte(), " 42 ".ToInt32()));
    }

    /// <summary>
    /// A part that is no number becomes 0 alone, but too few parts, or a space before the bracket,
    /// turn the whole vector into zero.
    /// </summary>
    [Theory]
    [InlineData("(1.5,2,3)", 1.5f, 2, 3)]
    [InlineData("1.5, 2, x", 1.5f, 2, 0)]
    [InlineData(" (1,2,3)", 0, 0, 0)]
    [InlineData("1,2", 0, 0, 0)]
    public void A_vector_is_three_numbers_in_any_brackets(string text, float x, float y, float z) =>
        Assert.Equal(new Vector3(x, y, z), text.ToVector3());

    [Fact]
    public void Arrays_drop_empty_numbers_but_keep_empty_texts()
    {
        // The empty item vanishes, while the unreadable x remains as 0 and so keeps its place.
        Assert.Equal([1, 0, 3], "1,,x,3".ToInt32Array(','));
        // The source holds a backslash and an n as two characters; the multi-line type turns them
        // into a line break.
        Assert.Equal(["a", "", "b\nc"], "a;;b\\nc".ToStringArray(';', SpecialDataTypes.STRING_MULTI_LINE));
    }

    [Fact]
    public void A_percentage_is_written_as_it_was_read()
    {
        var column = new CSVFieldInfoAttribute("Chance") { SpecialDataType = SpecialDataTypes.FLOAT_PERCENTAGE };

        Assert.Equal("5", "5".ToTypeValue(typeof(float), column).ToTypeString(typeof(float), column));
    }

    [Fact]
    public void Colours_survive_as_bytes()
    {
        // A missing alpha means opaque, and a colour with only two parts becomes white.
        Assert.Equal([new Color(1, 0, 0), new Color(0, 0, 1, 128 / 255f), Color.White], "255,0,0/0,0,255,128/1,2".ToColor32Array());
        // Channels are held as fractions, so all 256 byte values are tried: a single one rounded
        // down on the way back would show.
        for (var channel = 0; channel <= 255; channel++)
            Assert.Equal($"{channel},0,0,255", $"{channel},0,0".ToColor32(',').ToDisplayString());
    }

    [Fact]
    public void Week_days_read_as_digits_or_as_numbers()
    {
        // The digits start with Sunday as 0, so this is Monday and Friday, or "1/5". The 9 below
        // is no week day and is dropped.
        var days = new DayOfWeeksValue("0100010");

        Assert.Equal(days, "1/5/9".ToDayOfWeeksValue(SpecialDataTypes.SLASH_DIVIDED_DAY_OF_WEEKS));
        Assert.Equal(("0100010", "1/5"), (days.ToString(), days.ToSlashDividedString()));
    }

    /// <summary>
    /// The search begins on the day after the given one and reaches that same day last, so Saturday
    /// can follow Saturday. With no open day the result is null.
    /// </summary>
    [Theory]
    [InlineData("0100000", DayOfWeek.Saturday, DayOfWeek.Monday)]
    [InlineData("0000001", DayOfWeek.Saturday, DayOfWeek.Saturday)]
    [InlineData("1100000", DayOfWeek.Sunday, DayOfWeek.Monday)]
    [InlineData("0000000", DayOfWeek.Sunday, null)]
    public void The_next_open_day_comes_within_a_week(string days, DayOfWeek from, DayOfWeek? next) =>
        Assert.Equal(next, new DayOfWeeksValue(days).NextContainingDayOfWeek(from));

    [Fact]
    public void A_date_and_a_time_of_the_tables_make_a_moment()
    {
        // The milliseconds are dropped, so converting back gives the moment in whole seconds.
        BDateTime moment = new DateTime(2019, 3, 5, 14, 7, 9, 999);

        Assert.Equal(new BDateTime(20190305, 140709), moment);
        Assert.Equal(new DateTime(2019, 3, 5, 14, 7, 9), moment);
        Assert.Equal((2019, 12, 31, 23, 59, 58), Parts(new BDateTime(2019, 12, 31, 23, 59, 58)));
        // A date without a time counts as midnight.
        Assert.True(moment > new BDateTime(20190305) && moment < new BDateTime(20190305, 140710));
        // The default value has no valid month or day; it fails only when converted.
        Assert.Throws<ArgumentOutOfRangeException>(() => (DateTime)default(BDateTime));
    }

    /// <summary>
    /// Plain has no attribute and comes before the order of 2, while the negative order leaves
    /// Hidden out.
    /// </summary>
    [Fact]
    public void Members_are_listed_in_their_display_order() => Assert.Equal(["Plain", "Late"], typeof(Listed).GetWithOrder()!);

    private static (int, int, int, int, int, int) Parts(BDateTime time) =>
        (time.Year, time.Month, time.Day, time.Hour, time.Minute, time.Second);

    private enum Listed
    {
        [EnumOrder(2)] Late,
        [EnumOrder(-1)] Hidden,
        Plain,
    }
}
