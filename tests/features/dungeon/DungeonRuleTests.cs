/*
 * Checks two calendar rules of the dungeons on rule objects filled by hand, without a server.
 */
using System.Globalization;

namespace Tests;

public sealed class DungeonRuleTests
{
    /// <summary>
    /// The first number picks the rhythm: 0 daily, 1 a weekday with Sunday as 0, 2 the first of the
    /// month, 3 a day of the month. Day 31 becomes 28 in February, and a weekday rule without its
    /// day gives null.
    /// </summary>
    [Theory]
    [InlineData("2027-02-28 23:59", new[] { 0 }, "2027-03-01")]
    [InlineData("2027-03-01 00:00", new[] { 1, 1 }, "2027-03-08")]
    [InlineData("2027-03-06 12:00", new[] { 1, 0 }, "2027-03-07")]
    [InlineData("2027-12-01 12:00", new[] { 2 }, "2028-01-01")]
    [InlineData("2027-01-31 12:00", new[] { 3, 31 }, "2027-02-28")]
    [InlineData("2027-01-14 12:00", new[] { 3, 15 }, "2027-01-15")]
    [InlineData("2027-01-14 12:00", new[] { 1 }, null)]
    public void The_entries_of_an_event_dungeon_come_back_at_a_midnight_that_lies_ahead(string now, int[] reset, string? expected) => Assert.Equal(
        expected is null ? null : DateTime.Parse(expected, CultureInfo.InvariantCulture),
        new EventDungeonRuleData { ClearLimitCountResetInfo = reset }.GetNextReset(DateTime.Parse(now, CultureInfo.InvariantCulture)));

    /// <summary>
    /// Read as seven digits from the left: 100100 is 0100100, thus Monday and Thursday, tabs 0 and
    /// 3.
    /// </summary>
    [Theory]
    [InlineData(1001001, new[] { 2, 5, 6 })]
    [InlineData(100100, new[] { 0, 3 })]
    public void The_digits_of_a_weekday_rule_count_from_Sunday_and_the_tabs_from_Monday(int digits, int[] tabs) =>
        Assert.Equal(tabs, Enumerable.Range(0, Weekdays.Count).Where(new WeekDayDungeonRuleData { Open_day = digits }.IsOpenOn));
}
