/*
 * Checks that template rows unfold into dated rows whose numbers stay tied to their dates. The
 * "every" column gives the period in days and is dropped from the output.
 */
using Brask.DataTypes;

namespace Tests.Data;

public sealed class RepeatedRowsTests
{
    private static readonly string[] Source =
    [
        "index|every|begin|end",
        "1||always|",
        "{n*2+1}|1|{yyyyMMdd HHmm}|{+18:30 HHmm}",
        "{n*2+2}|1|{+1.00:00 yyyyMMdd}|",
        "{n}|7|{yyyy-MM-dd}|{n/52+2}",
    ];

    private static string[] On(DateTime today) => [.. RepeatedRows.Unfold(Source, today).Select(static row => row.Text)];

    [Fact]
    public void Rows_come_round_with_their_own_number_and_dates()
    {
        var rows = On(new DateTime(2030, 1, 2, 12, 0, 0));
        Assert.Equal(["index|begin|end", "1|always|"], rows[..2]);
        // For this day n is 2193, so the two daily templates give 2193 * 2 + 1 = 4387 and 4388.
        var today = System.Array.IndexOf(rows, "4387|20300102 0000|1830");
        Assert.Equal("4388|20300103|", rows[today + 1]);
        Assert.Equal("4389|20300103 0000|1830", rows[today + 2]);
        Assert.Contains("313|2029-12-31|8", rows);
    }

    [Fact]
    public void A_date_keeps_its_row_from_week_to_week()
    {
        var (now, later) = (On(new DateTime(2030, 1, 2)), On(new DateTime(2030, 1, 9)));
        Assert.Equal(now, On(new DateTime(2030, 1, 6, 23, 59, 0)));
        // A week later, seven days with two rows each and one weekly row have dropped out.
        Assert.Equal((7 * 2) + 1, now.Except(later).Count());
        Assert.Equal(now.Length, later.Length);
    }
}
