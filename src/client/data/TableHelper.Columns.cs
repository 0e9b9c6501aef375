/*
 * Turns the attributes on a type's members into column descriptions for the code that reads and
 * writes tables. Row types describe columns by properties, which go through GetPropertyList into
 * the cached GetColumns; column stores describe them by fields, which go through GetArrayColumns
 * and are looked up anew on each call. The order these two give is the order of the columns in
 * written files, so a change to the sorting changes the file layout.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Brask.DataTypes;

/// <summary>Reads and writes the tables of the game. A row type's attributes are the only description of its table.</summary>
public static partial class TableHelper
{
    /// <summary>
    /// Filled on first use and kept for the life of the program, since a type's attributes do not
    /// change. GetColumns hands out a new list each time, so callers may alter theirs without
    /// touching the cached array.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, TableColumn[]> Columns = new();

    /// <summary>The columns in the order of their declaration, the base class's first: the order in which files hold them.</summary>
    public static List<TableColumn> GetColumns(Type type) => [.. Columns.GetOrAdd(type, static type =>
        [.. from property in GetPropertyList(type)
            let attribute = property.GetCustomAttribute<CSVFieldInfoAttribute>()
            where attribute is not null
            select new TableColumn(property, attribute)])];

    /// <summary>
    /// Leaves out the columns marked EditorOnly, which GetColumns still returns.
    /// </summary>
    public static List<string> GetColumnNames(Type type) =>
        [.. GetColumns(type).Where(column => !column.Attribute.EditorOnly).Select(column => column.Name)];

    public static Dictionary<string, PropertyInfo> GetPropertyMap(Type type) =>
        GetColumns(type).ToDictionary(column => column.Name, column => column.Property);

    /// <summary>
    /// Looks at fields as well as properties, so it serves row types and column stores alike. Two
    /// members with one column name make ToDictionary throw.
    /// </summary>
    public static Dictionary<string, CSVFieldInfoAttribute> GetAttributeMap(Type type) =>
        ColumnAttributes(type).ToDictionary(attribute => attribute.FieldName);

    /// <summary>The columns of a column store.</summary>
    public static Dictionary<string, FieldInfo> GetFieldMap(Type type) =>
        GetArrayColumns(type).ToDictionary(field => field.GetCustomAttribute<CSVFieldInfoAttribute>()!.FieldName);

    /// <summary>
    /// Reflection promises no order, so it is set here: by depth of the declaring class, then by
    /// metadata token, which follows the declaration within a class. Depth comes first because
    /// tokens from different assemblies cannot be compared.
    /// </summary>
    public static List<PropertyInfo> GetPropertyList(Type type) =>
        [.. type.GetProperties().OrderBy(property => Depth(property.DeclaringType)).ThenBy(property => property.MetadataToken)];

    public static List<CSVFieldInfoAttribute> GetAttributeList(Type type) => [.. GetColumns(type).Select(column => column.Attribute)];

    public static void GetPropertyAndAttribute(Type type, out List<PropertyInfo> propertyList, out List<CSVFieldInfoAttribute> attributeList)
    {
        var columns = GetColumns(type);
        propertyList = [.. columns.Select(column => column.Property)];
        attributeList = [.. columns.Select(column => column.Attribute)];
    }

    public static bool HasLocalizeAttribute(Type type) => ColumnAttributes(type).Any(attribute => attribute.Localize);

    /// <summary>True when the property is the named column, in any letter case.</summary>
    public static bool FieldInfoAttribute(PropertyInfo property, string column) =>
        string.Equals(property.GetCustomAttribute<CSVFieldInfoAttribute>()?.FieldName, column, StringComparison.OrdinalIgnoreCase);

    /// <summary>The text of a row's property, by the property's own name.</summary>
    public static string GetTextValue(object data, string fieldName) => data.GetType().GetProperty(fieldName)?.GetValue(data)?.ToString() ?? "";

    /// <summary>
    /// Empty for a type without a TableAttribute, so callers get no error here.
    /// </summary>
    public static string GetTableName(Type type) => type.GetCustomAttribute<TableAttribute>()?.TableName ?? "";

    public static string GetTableName<T>() => GetTableName(typeof(T));

    public static TableAttribute? GetType<T>() => typeof(T).GetCustomAttribute<TableAttribute>();

    /// <summary>
    /// Does not return: it throws, and the caller's work on the table ends here.
    /// </summary>
    public static void TableLogError(string message) => throw new InvalidDataException(message);

    /// <summary>
    /// Sorted by token alone, without the depth of the class that GetPropertyList puts first.
    /// </summary>
    private static IEnumerable<FieldInfo> GetArrayColumns(Type type) =>
        type.GetFields().Where(field => field.IsDefined(typeof(CSVFieldInfoAttribute))).OrderBy(field => field.MetadataToken);

    private static IEnumerable<CSVFieldInfoAttribute> ColumnAttributes(Type type) =>
        type.GetMembers().Select(member => member.GetCustomAttribute<CSVFieldInfoAttribute>()).OfType<CSVFieldInfoAttribute>();

    /// <summary>
    /// Counts the classes up to object: object gives 1, a class directly below it 2, its subclass
    /// 3. Base classes therefore sort first.
    /// </summary>
    private static int Depth(Type? type) => type is null ? 0 : 1 + Depth(type.BaseType);
}
