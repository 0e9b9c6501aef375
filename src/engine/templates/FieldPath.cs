using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Engine;

/// <summary>
/// Where a value goes within a class: "Speed", "Info.Title" in a record, "Rows[2]", "Icons[Gold]" in an array with named
/// places, "Rows[]" at the end of a list.
/// </summary>
internal static class FieldPath
{
    /// <summary>The field's name without its index.</summary>
    public static string NameOf(string step) => step.IndexOf('[', StringComparison.Ordinal) is >= 0 and var index ? step[..index] : step;

    public static bool IsRecord(Type type) => type.IsDefined(typeof(RecordAttribute), inherit: false);

    /// <summary>Sets a field of a record; null when it went well, else what is wrong.</summary>
    public static string? Set(object record, string path, Func<Type, object?> read)
    {
        var name = NameOf(path.Split('.')[0]);
        var members = StoredMember.OfRecord(record.GetType());
        return Array.Find(members, member => member.Name == name) is { } member
            ? Set(record, member, path, read)
            : $"{record.GetType().Name} has no field '{name}'{Spelling.Hint(name, members.Select(static member => member.Name))}";
    }

    /// <param name="path">Begins with the member's name.</param>
    /// <param name="read">Makes the value; a <see cref="FormatException"/> says why not.</param>
    public static string? Set(object owner, StoredMember member, string path, Func<Type, object?> read)
    {
        try
        {
            var steps = path.Split('.');
            member.Set(owner, Change(member.Get(owner), member.Type, member.Key, steps[0][member.Name.Length..], steps[1..], read));
            return null;
        }
        catch (TargetInvocationException exception)
        {
            return exception.InnerException!.Message;
        }
        catch (FormatException exception)
        {
            return exception.Message;
        }
    }

    public static int IndexOf(Type key, string name) => Enum.TryParse(key, name, out var member) && Enum.IsDefined(key, member)
        ? Convert.ToInt32(member, CultureInfo.InvariantCulture)
        : throw new FormatException($"{key.Name} has no '{name}'{Spelling.Hint(name, Enum.GetNames(key))}");

    /// <summary>The value with something changed deep inside it.</summary>
    private static object? Change(object? value, Type type, Type? key, string index, string[] steps, Func<Type, object?> read)
    {
        if (index.Length > 0)
            return ChangeItem(value, type, key, index.Trim('[', ']'), steps, read);
        if (steps.Length == 0)
            return read(type);
        if (!IsRecord(type))
            throw new FormatException($"a {type.Name} has no fields to set");

        value ??= Activator.CreateInstance(type)!;
        return Set(value, string.Join('.', steps), read) is { } wrong ? throw new FormatException(wrong) : value;
    }

    private static object ChangeItem(object? value, Type type, Type? key, string index, string[] steps, Func<Type, object?> read)
    {
        if (TemplateValues.ItemType(type) is not { } itemType)
            throw new FormatException($"a {type.Name} has no places to choose from");

        var items = value is IList list ? list.Cast<object?>().ToList() : [];
        var at = index.Length == 0 ? items.Count
            : int.TryParse(index, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number
            : key is not null ? IndexOf(key, index)
            : throw new FormatException($"'{index}' is no place in a list");
        if (at > 999)
            throw new FormatException($"{at} is too far for a list");

        while (items.Count <= at)
            items.Add(itemType.IsValueType ? Activator.CreateInstance(itemType) : null);
        items[at] = Change(items[at], itemType, null, "", steps, read);
        return TemplateValues.MakeList(type, items);
    }
}
