/*
 * Turns values into text that reads the same under every culture, and draws titles, ordered names
 * and default values from types by reflection. Colours take two forms: ToDisplayString cuts each
 * channel to a byte, while ToParameterString keeps it as a decimal number. Floats go through
 * ToText, arrays of whole numbers through Joined, and both title methods through Title.
 */
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Engine;

namespace Brask;

public static partial class Extension
{
    public static string ToDisplayString(this int[] array, char separator) => Joined(array, separator);
    public static string ToDisplayString(this uint[] array, char separator) => Joined(array, separator);
    public static string ToDisplayString(this float[] array, char separator) => string.Join(separator, array.Select(ToText));
    public static string ToDisplayString(this string[] array, char separator) => string.Join(separator, array);

    /// <summary>The channels as bytes, the form that <see cref="ToColor32"/> reads.</summary>
    public static string ToDisplayString(this Color color) =>
        $"{Channel(color.R)},{Channel(color.G)},{Channel(color.B)},{Channel(color.A)}";

    public static string ToDisplayString(this Color[] colors) => string.Join('/', colors.Select(ToDisplayString));

    public static string ToParameterString(this Vector3 vector) => $"{ToText(vector.X)},{ToText(vector.Y)},{ToText(vector.Z)}";
    /// <summary>
    /// Keeps the channels as numbers: a half-strength red is written 0.5 here, but 127 by
    /// ToDisplayString.
    /// </summary>
    public static string ToParameterString(this Color color) => $"{ToText(color.R)},{ToText(color.G)},{ToText(color.B)},{ToText(color.A)}";
    public static string ToParameterString(this AudioKey key) => key.Key ?? "";
    public static string ToParameterString(this TextKey key) => Invariant($"{key.Key}");

    /// <summary>The title of a parameter's column: "Radius(Single)".</summary>
    public static string ToString_FieldTitle(this ParameterInfo parameter) => Title(parameter.Name ?? "", parameter.ParameterType);
    public static string ToString_FieldTitle(this FieldInfo field) => Title(field.Name, field.FieldType);

    public static string ToString_Hex(this byte[] bytes) => Convert.ToHexString(bytes);

    /// <summary>The member names in the order that <see cref="EnumOrderAttribute"/> gives them, without those below zero.</summary>
    public static IEnumerable<string>? GetWithOrder(this Type type)
    {
        if (!type.IsEnum)
            return null;

        // The flags pass over the instance field in which an enum keeps its value. A member
        // without the attribute counts as 0, and equal orders keep the sequence of GetFields,
        // since OrderBy is stable: orders 2, none and -1 give the second name, then the first.
        return type.GetFields(BindingFlags.Static | BindingFlags.Public)
            .Select(member => (member.Name, Order: member.GetCustomAttribute<EnumOrderAttribute>()?.Order ?? 0))
            .Where(member => member.Order >= 0)
            .OrderBy(member => member.Order)
            .Select(member => member.Name);
    }

    public static IEnumerable<string>? GetWithOrder(this Enum value) => value.GetType().GetWithOrder();

    public static object? GetDefaultValue(this Type type)
    {
        // A string would otherwise give null, being a reference type; an int gives a boxed 0.
        if (type == typeof(string))
            return "";
        return type.IsValueType ? Activator.CreateInstance(type) : null;
    }

    /// <summary>
    /// Cuts the fraction off instead of rounding: 0.5 becomes 127.5 and then 127.
    /// </summary>
    internal static byte Channel(float value) => (byte)(int)(value * 255f);

    /// <summary>With the digits that are certain: five percent, stored as a share, come back as 5 and not as 4.9999995.</summary>
    private static string ToText(float value) => value.ToString("G7", CultureInfo.InvariantCulture);

    private static string Joined<T>(T[] array, char separator) where T : IFormattable =>
        string.Join(separator, array.Select(static item => item.ToString(null, CultureInfo.InvariantCulture)));

    /// <summary>
    /// Changes only the first letter and uses the runtime's type name: maxCount of type int gives
    /// "MaxCount(Int32)".
    /// </summary>
    private static string Title(string name, Type type) => $"{char.ToUpperInvariant(name[0])}{name[1..]}({type.Name})";

    /// <summary>
    /// The parameter type keeps the text from being formatted with the current culture before this
    /// method sees it.
    /// </summary>
    private static string Invariant(FormattableString text) => FormattableString.Invariant(text);
}
