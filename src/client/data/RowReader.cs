using System.Linq.Expressions;

namespace Brask.DataTypes;

/// <summary>
/// Makes the code that reads one row: a new object and an assignment for each column, without reflection or boxing.
/// It is made once for a row type and an order of columns.
/// </summary>
internal static class RowReader<T> where T : new()
{
    private static volatile Compiled? last;

    /// <summary>For files without column names.</summary>
    public static Func<TableReader, T> InOrderOfDeclaration => field ??= Compile([.. TableHelper.GetColumns(typeof(T)).Select(column => column.Name)]);

    private sealed record Compiled(IReadOnlyList<string> Columns, Func<TableReader, T> Read);

    /// <param name="names">The columns as the file has them: each must be one of the row type's, since a value does not tell its own width.</param>
    public static Func<TableReader, T> For(IReadOnlyList<string> names)
    {
        var made = last;
        if (made is null || !made.Columns.SequenceEqual(names))
            last = made = new Compiled([.. names], Compile(names));
        return made.Read;
    }

    private static Func<TableReader, T> Compile(IReadOnlyList<string> names)
    {
        var columns = TableHelper.GetColumns(typeof(T)).ToDictionary(column => column.Name);
        var reader = Expression.Parameter(typeof(TableReader));
        var row = Expression.Variable(typeof(T));

        var steps = new List<Expression> { Expression.Assign(row, Expression.New(typeof(T))) };
        foreach (var name in names)
        {
            if (!columns.TryGetValue(name, out var column))
                throw new InvalidDataException($"{typeof(T).Name} has no column \"{name}\".");
            if (Value(reader, column) is { } value)
                steps.Add(Expression.Assign(Expression.Property(row, column.Property), value));
        }
        steps.Add(row);
        return Expression.Lambda<Func<TableReader, T>>(Expression.Block([row], steps), reader).Compile();
    }

    private static Expression? Value(Expression reader, TableColumn column)
    {
        if (TableReader.MethodFor(column.Type) is not { } method)
            return null;

        var value = Expression.Call(reader, method);
        if (column.Type.IsEnum)
            return Expression.Convert(value, column.Type);
        var scale = column.Attribute.SpecialDataType.Scale();
        return scale == 1f || column.Type != typeof(float) ? value : Expression.Multiply(value, Expression.Constant(scale));
    }
}
