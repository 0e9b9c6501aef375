/*
 * Checks conversions between packed numbers, epochs and dates, the opening times of schedules, and
 * the labels that show remaining time. The first tests call pure functions with fixed dates. The
 * label test runs through FreshProcess with a host of its own, because it needs the text table and
 * a scene object to write to.
 */
using System.Globalization;
using Engine;

namespace Tests.Core;

public class TimeTextTests
{
    [Fact]
    public void Server_seconds_and_milliseconds()
    {
        // One direction takes seconds and the other returns milliseconds, so 1 comes back as 1000.
        Assert.Equal(1000, UtilCode.DateTimeToEpoch(UtilCode.EpochToDateTime(1)));
        // A fraction is cut towards zero: -1.6 gives -1, not -2.
        Assert.Equal(-1, UtilCode.DateTimeToEpoch(UtilCode.UTC_BASE_TIME.AddMilliseconds(-1.6)));
    }

    [Fact]
    public void Packed_numbers_read_as_dates_and_times()
    {
        // As a number the time loses its leading zero, so 730 has to read as 07:30.
        Assert.Equal(new DateTime(2019, 3, 5, 7, 30, 0), UtilCode.ConvertYYYYMMDDHHMMToDateTime(20190305, 730));
        Assert.Equal(201903050730, UtilCode.ToDateTimeValue(new DateTime(2019, 3, 5, 7, 30, 59)));
        Assert.Equal(new TimeSpan(12, 34, 56), UtilCode.ConvertHHMMSSToTimeSpan(123456));
        // 990 splits into 9 minutes and 90 seconds; the 90 is accepted and carried over, 540 + 90
        // = 630.
        Assert.Equal(TimeSpan.FromSeconds(630), UtilCode.ConvertHHMMSSToTimeSpan(990));
        Assert.True(UtilCode.TryParseTime("0930", out var hour, out var minute));
        Assert.Equal((9, 30), (hour, minute));
        Assert.False(UtilCode.TryParseTime("093", out _, out _));
    }

    /// <summary>
    /// The schedule is open from 12:00 to 18:00 throughout March 2020. A closing time exists only
    /// while it is open, and the opening is then that of the same day. At 18:00 sharp it is already
    /// closed. With days "13", Monday and Wednesday, Tuesday the 10th at 13:00 is closed and the
    /// next opening is on the 11th. After the last day nothing follows, hence null.
    /// </summary>
    [Theory]
    [InlineData("2020-03-10 12:00", "", "2020-03-10 18:00", "2020-03-10 12:00")]
    [InlineData("2020-03-10 11:59", "", null, "2020-03-10 12:00")]
    [InlineData("2020-03-10 18:00", "", null, "2020-03-11 12:00")]
    [InlineData("2020-03-31 19:00", "", null, null)]
    [InlineData("2020-02-20 19:00", "", null, "2020-03-01 12:00")]
    [InlineData("2020-03-09 09:00", "13", null, "2020-03-09 12:00")]
    [InlineData("2020-03-09 19:00", "13", null, "2020-03-11 12:00")]
    [InlineData("2020-03-10 13:00", "13", null, "2020-03-11 12:00")]
    [InlineData("2020-03-09 19:00", "1", null, "2020-03-16 12:00")]
    public void A_schedule_says_when_it_closes_or_opens(string now, string days, string? closes, string? opens)
    {
        // Digits become day numbers, so "13" gives 1 and 3; an empty text means no limit to
        // certain week days.
        DayOfWeeksValue? week = days == "" ? null : new DayOfWeeksValue(days.Select(day => day - '0').ToArray());
        Assert.Equal(Date(closes), UtilCode.GetNextScheduleCloseDateTime(Date(now)!.Value, 20200301, 20200331, 1200, 1800, week));
        Assert.Equal(Date(opens), UtilCode.GetNextScheduleOpenDateTime(Date(now)!.Value, 20200301, 20200331, 1200, 1800, week));
    }

    private static DateTime? Date(string? text) =>
        text is null ? null : DateTime.ParseExact(text, "yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);

    [Fact]
    public void Labels_show_running_times() => FreshProcess.Run(ShowTimes);

    private static void ShowTimes()
    {
        using var host = new Host();
        UtilCode.Init();
        var label = new SceneObject("label").Add<Label>();
        var shown = new TimeDisplayData();

        foreach (var (seconds, number, unit) in new[]
        {
            (59.97f, "59.9", 15000229), (60f, "60.0", 15000229), (60.5f, "1", 15000228), (7300f, "2", 15000227),
            (864000f, "10", 15000226), (-3f, "0.0", 15000229),
        })
        {
            UtilCode.ConvertToBuffRemainTimeString(seconds, shown, label);
            Assert.Equal(number + TextDataTable.instance.GetText(unit), label.Text);
        }
        // Just beyond ten days the text stays at 9 with a plus sign.
        UtilCode.ConvertToBuffRemainTimeString(864000.5f, shown, label);
        Assert.Equal($"9{TextDataTable.instance.GetText(15000226)}+", label.Text);
        Assert.Equal(label.Text, UtilCode.ConvertToSimpleTimeString(864000.5f));

        UtilCode.ConvertToBuffRemainTimeString(12.34f, shown, label);
        // Both times show as 12.3. Changing the label by hand in between reveals whether it is
        // written again; shown remembers the last display and prevents that.
        label.Text = "untouched";
        UtilCode.ConvertToBuffRemainTimeString(12.38f, shown, label);
        Assert.Equal("untouched", label.Text);

        UtilCode.SetValue(label, 1205);
        Assert.Equal("1205", label.Text);

        // No real time equals -1, so the first call has to write. 125.9 seconds are 2 minutes and
        // 5 whole seconds.
        var timer = new StringUtil.UpdateTimeData(-1, -1);
        StringUtil.TryUpdateTimeFormat(label, 125.9f, ref timer);
        Assert.Equal("02:05", label.Text);
    }
}
