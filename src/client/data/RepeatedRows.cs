using System.Globalization;
using System.Text.RegularExpressions;

namespace Brask.DataTypes;

/// <summary>
/// Rows that come round. In a text source with a column "every", a row stands for one each day, week … around today, so that
/// tables of dates never run out: "7" is every seven days, "6:00" every six hours. Its fields may hold {n}, which numbers the
/// repetitions, {n/24} every 24 of them, and dates: {yyyyMMdd HHmm} is the repetition's begin, {+18:30 HHmm} is 18½ hours later.
/// </summary>
public static partial class RepeatedRows
{
    private const string Column = "every";
    private const char Separator = '|';

    /// <summary>A Monday. Repetitions are numbered from it on, so what was stored of one is never taken for another's.</summary>
    private static readonly DateTime Origin = new(2024, 1, 1);

    private static readonly TimeSpan Past = TimeSpan.FromDays(7 * 8), Future = TimeSpan.FromDays(7 * 18);

    /// <summary>The same all week long: a table made anew in one week has the same rows.</summary>
    public static DateTime WeekOf(DateTime today) => Origin + (TimeSpan.FromDays(7) * Math.Floor((today - Origin) / TimeSpan.FromDays(7)));

    /// <summary>All days from which there are rows.</summary>
    public static IEnumerable<DateTime> DaysAround(DateTime today) =>
        Enumerable.Range(-Past.Days, Past.Days + Future.Days).Select(day => WeekOf(today).AddDays(day));

    /// <summary>The lines as an ordinary source has them, each with the place of its original.</summary>
    public static IEnumerable<(int Line, string Text)> Unfold(string[] lines, DateTime today)
    {
        var place = lines is [var header, ..] ? System.Array.IndexOf(header.Split(Separator), Column) : -1;
        if (place < 0)
            return lines.Select(static (text, line) => (line, text));

        var rows = lines.Select((text, line) => (Line: line, Fields: text.Split(Separator))).ToList();
        return rows.Take(1).Select(row => (row.Line, Without(place, row.Fields)))
            .Concat(Neighbours(rows.Skip(1), place).SelectMany(block => Repeat(block.Rows, block.Period, place, WeekOf(today))));
    }

    /// <summary>Rows that follow each other with the same period stay together.</summary>
    private static IEnumerable<(TimeSpan Period, List<(int Line, string[] Fields)> Rows)> Neighbours(IEnumerable<(int Line, string[] Fields)> rows, int place)
    {
        (TimeSpan Period, List<(int, string[])> Rows)? block = null;
        foreach (var row in rows)
        {
            var period = place < row.Fields.Length && TimeSpan.TryParse(row.Fields[place], CultureInfo.InvariantCulture, out var read) ? read : default;
            if (block is { } last && last.Period != period)
            {
                yield return last;
                block = null;
            }
            block ??= (period, []);
            block.Value.Rows.Add(row);
        }
        if (block is { } end)
            yield return end;
    }

    private static IEnumerable<(int Line, string Text)> Repeat(List<(int Line, string[] Fields)> rows, TimeSpan period, int place, DateTime week)
    {
        if (period <= TimeSpan.Zero)
            return rows.Select(row => (row.Line, Without(place, row.Fields)));

        var first = (int)((week - Past - Origin) / period);
        var count = (int)((Past + Future) / period);
        var patterns = rows.ConvertAll(row => (row.Line, Parts: PartsOf(Without(place, row.Fields))));
        return from number in Enumerable.Range(Math.Max(first, 1), count)
               from row in patterns
               select (row.Line, string.Concat(row.Parts.Select(part => part(number, Origin + (period * number)))));
    }

    /// <summary>The row's texts and blanks in their order: a row of every hour is filled thousands of times.</summary>
    private static List<Func<int, DateTime, string>> PartsOf(string row)
    {
        var (parts, end) = (new List<Func<int, DateTime, string>>(), 0);
        foreach (Match blank in Blank.Matches(row))
        {
            AddText(row[end..blank.Index]);
            parts.Add(FillerOf(blank));
            end = blank.Index + blank.Length;
        }
        AddText(row[end..]);
        return parts;

        void AddText(string text) => parts.Add((_, _) => text);
    }

    private static Func<int, DateTime, string> FillerOf(Match blank)
    {
        if (blank.Groups["format"] is { Success: true, Value: var format })
        {
            var after = blank.Groups["after"] is { Success: true } text ? TimeSpan.Parse(text.Value, CultureInfo.InvariantCulture) : default;
            return (_, begin) => (begin + after).ToString(format, CultureInfo.InvariantCulture);
        }

        var (by, per, plus) = (NumberIn("by", otherwise: 1), NumberIn("per", otherwise: 1), NumberIn("plus", otherwise: 0));
        return (number, _) => ((number * by / per) + plus).ToString(CultureInfo.InvariantCulture);

        int NumberIn(string group, int otherwise) => blank.Groups[group] is { Success: true } text ? text.Value.ToInt32() : otherwise;
    }

    private static string Without(int place, string[] fields) => string.Join(Separator, fields.Where((_, i) => i != place));

    [GeneratedRegex(@"\{(?:n(?:\*(?<by>\d+))?(?:/(?<per>\d+))?(?:\+(?<plus>\d+))?|(?:\+(?<after>[\d.:]+) )?(?<format>[yMdH][^{}]*))\}", RegexOptions.ExplicitCapture)]
    private static partial Regex Blank { get; }
}
