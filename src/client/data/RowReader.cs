namespace Brask.DataTypes;

/// <summary>Reads the rows of a binary table, whose columns are found once for a row type and an order of columns.</summary>
internal static class RowReader<T> where T : new()
{
    private static volatile Known? last;

    /// <summary>For files without column names.</summary>
    public static Func<TableReader, T> InOrderOfDeclaration => field ??= Make([.. TableHelper.GetColumns(typeof(T)).Select(column => column.Name)]);

    private sealed record Known(IReadOnlyList<string> Columns, Func<TableReader, T> Read);

    /// <param name="names">The columns as the file has them: each must be one of the row type's, since a value does not tell its own width.</param>
    public static Func<TableReader, T> For(IReadOnlyList<string> names)
    {
        var made = last;
        if (made is null || !made.Columns.SequenceEqual(names))
            last = made = new Known([.. names], Make(names));
        return made.Read;
    }

    private static Func<TableReader, T> Make(IReadOnlyList<string> names)
    {
        var all = TableHelper.GetColumns(typeof(T)).ToDictionary(column => column.Name);
        var columns = names.Select(name => all.GetValueOrDefault(name)
            ?? throw new InvalidDataException($"{typeof(T).Name} has no column \"{name}\".")).ToArray();
        return reader =>
        {
            var row = new T();
            foreach (var column in columns)
                column.Read(row!, reader);
            return row;
        };
    }
}
