using Brask;
using Brask.DataTypes;
using Engine;

namespace Publisher;

/// <summary>
/// Finds faults in the text source of a table. The game reads leniently: it skips a column that it does not know, and takes
/// what is no number for 0. Whoever writes the table wants to hear of it.
/// </summary>
internal static class TableCheck
{
    public const char Separator = '|';

    /// <summary>The faults in the files of one table, each with its file and line.</summary>
    public static IEnumerable<string> FindFaults(Type rowType, IEnumerable<SourceFile> files)
    {
        var keys = new Dictionary<string, (SourceFile File, int Line)>();
        return files.SelectMany(file => FindFaults(rowType, file, keys));
    }

    private static IEnumerable<string> FindFaults(Type rowType, SourceFile file, Dictionary<string, (SourceFile File, int Line)> keys)
    {
        var lines = File.ReadAllLines(file.FullPath);
        if (lines.Length == 0)
            yield break;

        var known = TableHelper.GetColumns(rowType).ToDictionary(static column => column.Name);
        var names = RepeatedRows.Unfold(lines, DeviceClock.Now).First().Text.Split(Separator);

        // "name@Japanese" is the column "name" in another language.
        var columns = System.Array.ConvertAll(names, name => known.GetValueOrDefault(name.Split('@')[0]));
        foreach (var name in names.Where((_, i) => columns[i] is null))
            yield return At(1, $"{rowType.Name} has no column \"{name}\"");

        var key = System.Array.FindIndex(columns, static column => column is { Attribute.IsPrimaryKey: true });
        foreach (var (place, text) in RepeatedRows.Unfold(lines, DeviceClock.Now).Skip(1))
        {
            var line = place + 1;
            var fields = text.Split(Separator);
            if (System.Array.TrueForAll(fields, static field => field == ""))
                continue;

            if (fields.Length > columns.Length)
                yield return At(line, $"{fields.Length} fields for {columns.Length} columns");
            else if (key >= 0 && key < fields.Length && !keys.TryAdd(fields[key], (file, line)))
                yield return At(line, $"the key {fields[key]} is already taken in {Describe(keys[fields[key]])}");

            foreach (var (column, field) in columns.Zip(fields))
            {
                if (column is not null && !IsUnderstood(column, field))
                    yield return At(line, $"{column.Name} cannot be \"{field}\"");
            }
        }

        string At(int line, string fault) => $"{file.Place}({line}): {fault}";
        string Describe((SourceFile File, int Line) row) => row.File == file ? $"line {row.Line}" : $"{row.File.Place}({row.Line})";
    }

    private static bool IsUnderstood(TableColumn column, string field)
    {
        if (field == "" || field.IsNullExpression())
            return true;

        try
        {
            var value = field.ToTypeValue(column.Type, column.Attribute);
            return value is not Array numbers || value is string[]? IsUnderstood(value, field)
                : field.Split(column.Attribute.Separator) is var parts && parts.Length == numbers.Length &&
                    numbers.Cast<object>().Zip(parts).All(static number => IsUnderstood(number.First, number.Second));
        }
        catch (Exception exception) when (exception is FormatException or ArgumentException or OverflowException)
        {
            return false;
        }
    }

    /// <summary>False for non-empty text that parsed to the default value.</summary>
    private static bool IsUnderstood(object? value, string field) =>
        value is not ValueType || !value.Equals(Activator.CreateInstance(value.GetType())) ||
        field.Equals(value.ToString(), StringComparison.OrdinalIgnoreCase) || !field.AsSpan().ContainsAnyExcept("0.,-() ");
}
