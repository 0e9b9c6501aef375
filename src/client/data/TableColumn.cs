using System.Reflection;

namespace Brask.DataTypes;

/// <summary>A property of a row type that is a column of its table.</summary>
public sealed record TableColumn(PropertyInfo Property, CSVFieldInfoAttribute Attribute)
{
    public string Name => Attribute.FieldName;
    public Type Type => Property.PropertyType;

    private ColumnSetter Setter => field ??= ColumnSetter.For(this);

    public object? Get(object row) => Property.GetValue(row);

    public string GetText(object row) => Get(row).ToTypeString(Type, Attribute);

    /// <summary>The value as a binary table holds it.</summary>
    public object? GetStored(object row) => Get(row) is var value && value is float number ? Attribute.SpecialDataType.Unscale(number) : value;

    public void SetStored(object row, object? value) =>
        Setter.Set(row, value is float number ? number * Attribute.SpecialDataType.Scale() : value);

    /// <summary>Sets the next value of a binary table; nothing where those leave the column's type out.</summary>
    public void Read(object row, TableReader reader) => Setter.Read(row, reader);

    /// <summary>Sets the value that a text table writes; where it writes none, a text is empty and all else stays as made.</summary>
    /// <returns>The value, or null where there is none.</returns>
    public object? SetText(object row, string text)
    {
        var value = text.Length > 0 && !text.IsNullExpression() ? text.ToTypeValue(Type, Attribute) : null;
        if (value is not null || Type == typeof(string))
            Setter.Set(row, value ?? "");
        return value;
    }

    /// <summary>Tells of a number beyond the column's limit; it is used all the same.</summary>
    public void CheckValueRange(string text, string fileName, int line)
    {
        var counts = Type == typeof(int) || Type == typeof(uint) || Type == typeof(long) || Type.IsEnum;
        if (counts && Attribute.MaxValue > 0 && text.ToInt64() is var value && value >= Attribute.MaxValue)
            Debug.LogWarning($"{fileName} - line{line} - {Property.Name}({value}) is over than max value. max value is {Attribute.MaxValue}");
    }
}
