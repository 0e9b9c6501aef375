/*
 * Turns a text into a boxed value of a type that is known only at run time. TryRead tries the
 * readers in the shared table first, then enum members, numbers, lists whose items go through
 * TryRead again, and at last assets loaded by name. A reader for a game type must therefore be
 * added before the first text of that type is read. Numbers is the common parser for vectors and
 * the like, and also serves the pivot in TemplatePlace.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Reads the texts of attributes as the values of fields. The game adds readers for its own types.</summary>
public static class TemplateValues
{
    /// <summary>
    /// Found by exact type and asked before the other ways, so bool takes just "true" and "false"
    /// in small letters. Null means that the text does not fit. One number fills a whole Vector2 or
    /// Vector3; two leave Z at 0.
    /// </summary>
    private static readonly Dictionary<Type, Func<string, object?>> Readers = new()
    {
        [typeof(string)] = static text => text,
        [typeof(bool)] = static text => text switch { "true" => true, "false" => false, _ => null },
        [typeof(Vector2)] = static text => Numbers(text) switch
        {
            [var all] => new Vector2(all),
            [var x, var y] => new Vector2(x, y),
            _ => null,
        },
        [typeof(Vector3)] = static text => Numbers(text) switch
        {
            [var all] => new Vector3(all),
            [var x, var y] => new Vector3(x, y, 0),
            [var x, var y, var z] => new Vector3(x, y, z),
            _ => null,
        },
        [typeof(Vector4)] = static text => Numbers(text) is [var x, var y, var z, var w] ? new Vector4(x, y, z, w) : null,
        [typeof(Quaternion)] = static text => Numbers(text) is [var x, var y, var z] ? Angles.ToRotation(new(x, y, z)) : null,
        [typeof(Rect)] = static text => Numbers(text) is [var x, var y, var width, var height] ? new Rect(x, y, width, height) : null,
        [typeof(Color)] = static text => Looks.Current.Color(text),
        [typeof(Curve)] = static text => Curve.TryParse(text, out var curve) ? curve : null,
    };

    /// <summary>Teaches a type; null from the reader means that the text does not fit.</summary>
    public static void Add<T>(Func<string, T?> read) where T : class => Readers[typeof(T)] = read;

    /// <summary>
    /// A delegate that returns a struct does not convert to one that returns object, so a lambda
    /// boxes the result; an empty T? becomes null.
    /// </summary>
    public static void AddValue<T>(Func<string, T?> read) where T : struct => Readers[typeof(T)] = text => read(text);

    /// <summary>False with a reason when the text does not fit the type.</summary>
    public static bool TryRead(Type type, string text, out object? value, out string reason)
    {
        // A boxed int also fits an int?, so the type beneath is all that has to be read.
        type = Nullable.GetUnderlyingType(type) ?? type;
        value = null;
        // Set ahead for the ways that give no reason of their own. It may still hold this text on
        // success, so it counts only when the result is false.
        reason = $"'{text}' is no {NameOf(type)}";
        if (Readers.TryGetValue(type, out var read))
            return (value = read(text)) is not null;
        if (type.IsEnum)
            return TryReadMember(type, text, out value, out reason);
        if (type.IsPrimitive)
            return TryReadNumber(type, text, out value);
        if (ItemType(type) is { } item)
            return TryReadList(type, item, text, out value, out reason);
        // Structs without a reader and classes that are no kind of asset end here.
        if (type.IsValueType || Assets.KindOf(type) is null)
        {
            reason = $"a {type.Name} cannot be written as one text";
            return false;
        }

        reason = $"there is no {type.Name} '{text}'";
        return (value = Assets.Load(text, type)) is not null;
    }

    /// <summary>The items of an array or a list; null for other types.</summary>
    internal static Type? ItemType(Type type) =>
        type.IsSZArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0]
        : null;

    /// <summary>
    /// Expects a type for which ItemType gives an item. A null leaves an array element at its
    /// default; for a List of plain structs or numbers there must be none, as Add throws on it.
    /// </summary>
    internal static object MakeList(Type type, IReadOnlyList<object?> items)
    {
        if (!type.IsSZArray)
        {
            var list = (IList)Activator.CreateInstance(type)!;
            foreach (var item in items)
                list.Add(item);
            return list;
        }

        var array = Array.CreateInstance(type.GetElementType()!, items.Count);
        for (var i = 0; i < items.Count; i++)
        {
            if (items[i] is not null)
                array.SetValue(items[i], i);
        }
        return array;
    }

    /// <summary>
    /// Null as soon as one part is no finite number: "NaN" and "Infinity" would parse, so they are
    /// checked apart. A blank text gives an empty array, not null.
    /// </summary>
    internal static float[]? Numbers(string text)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[parts.Length];
        for (var i = 0; i < parts.Length; i++)
        {
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]) || !float.IsFinite(numbers[i]))
                return null;
        }
        return numbers;
    }

    /// <summary>
    /// Words for the messages of TryRead, so that an int is called a "whole number".
    /// </summary>
    internal static string NameOf(Type type) =>
        type == typeof(float) || type == typeof(double) ? "number"
        : type.IsPrimitive && type != typeof(bool) && type != typeof(char) ? "whole number"
        : type == typeof(bool) ? "true or false"
        : type.Name;

    /// <summary>
    /// Members may be combined as "A | B". Each is checked by itself, with case, so that the
    /// message can name the wrong one; then they are joined by commas, the form in which Enum.Parse
    /// combines them.
    /// </summary>
    private static bool TryReadMember(Type type, string text, out object? value, out string reason)
    {
        var names = text.Split('|', StringSplitOptions.TrimEntries);
        var wrong = Array.Find(names, name => !Enum.IsDefined(type, name) && !IsNumberOf(type, name));
        value = wrong is null ? Enum.Parse(type, string.Join(',', names)) : null;
        reason = wrong is null ? "" : $"{type.Name} has no '{wrong}'{Spelling.Hint(wrong, Enum.GetNames(type))}";
        return wrong is null;
    }

    /// <summary>
    /// A number counts only if a member has that value: for Ease, 1 is Linear and 99 is refused.
    /// </summary>
    private static bool IsNumberOf(Type type, string text) =>
        long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)
        && Enum.IsDefined(type, Enum.ToObject(type, number));

    /// <summary>
    /// "1.5" for an int or "300" for a byte throws within Convert; value then stays null and the
    /// reason set by TryRead stands.
    /// </summary>
    private static bool TryReadNumber(Type type, string text, out object? value)
    {
        value = null;
        try
        {
            value = Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        }
        catch (Exception exception) when (exception is FormatException or OverflowException or InvalidCastException)
        {
        }
        return value is not null;
    }

    private static bool TryReadList(Type type, Type item, string text, out object? value, out string reason)
    {
        value = null;
        reason = "";
        var items = new List<object?>();
        // Commas part the items, so an item may hold spaces: "1 2, 3 4" makes two Vector2. The
        // empty text needs its own case, since Split would return one empty item. The first item
        // that fails ends the reading with its own reason.
        foreach (var part in text.Length == 0 ? [] : text.Split(',', StringSplitOptions.TrimEntries))
        {
            if (!TryRead(item, part, out var read, out reason))
                return false;
            items.Add(read);
        }
        value = MakeList(type, items);
        return true;
    }
}
