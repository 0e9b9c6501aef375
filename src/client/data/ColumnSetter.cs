using System.Globalization;
using System.Reflection;

namespace Brask.DataTypes;

/// <summary>
/// Sets one column's property in the rows of a table. It does so by delegates: calls by reflection, or code made at run time,
/// would be compiled for each of thousands of columns while the game starts.
/// </summary>
internal abstract class ColumnSetter
{
    public static ColumnSetter For(TableColumn column)
    {
        var type = column.Type.IsEnum ? Enum.GetUnderlyingType(column.Type) : column.Type;
        var setter = (ColumnSetter)Activator.CreateInstance(typeof(ColumnSetter<,>).MakeGenericType(column.Property.DeclaringType!, type))!;
        setter.Bind(column);
        return setter;
    }

    public abstract void Set(object row, object? value);

    /// <summary>Sets the next value of a binary table.</summary>
    public abstract void Read(object row, TableReader reader);

    protected abstract void Bind(TableColumn column);
}

/// <typeparam name="TValue">The column's type; of an enumeration the type below it.</typeparam>
internal sealed class ColumnSetter<TRow, TValue> : ColumnSetter where TRow : class
{
    private Action<TRow, TValue> set = null!;
    private Func<TableReader, TValue>? read;

    public override void Set(object row, object? value) => set((TRow)row, (TValue)value!);

    public override void Read(object row, TableReader reader)
    {
        if (read is not null)
            set((TRow)row, read(reader));
    }

    protected override void Bind(TableColumn column)
    {
        set = column.Property.GetSetMethod(nonPublic: true)!.CreateDelegate<Action<TRow, TValue>>();
        var scale = column.Attribute.SpecialDataType.Scale();
        if (typeof(TValue) == typeof(float) && scale != 1f)
            read = (Func<TableReader, TValue>)(object)new Func<TableReader, float>(reader => reader.ReadSingle() * scale);
        else if (column.Type.IsEnum && typeof(TValue) != typeof(int))
            read = reader => (TValue)Convert.ChangeType(reader.ReadInt32(), typeof(TValue), CultureInfo.InvariantCulture);
        else
            read = TableReader.MethodFor(typeof(TValue))?.CreateDelegate<Func<TableReader, TValue>>();
    }
}
