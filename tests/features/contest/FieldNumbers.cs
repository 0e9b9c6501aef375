using System.Collections;
using System.Reflection;
using System.Text.RegularExpressions;
using BNLib;

namespace Tests.Features;

/// <summary>Fills what a message leaves open with numbers that all differ, and reads them off a screen again as the names of their fields.</summary>
internal sealed partial class FieldNumbers
{
    private readonly Dictionary<string, string> fields = [];
    private int last;

    /// <summary>For fields that hold no more.</summary>
    private byte lastSmall;

    /// <summary>Levels have two digits.</summary>
    private byte lastLevel;

    public FieldNumbers() => Begin();

    /// <summary>The next messages have nothing to do with the last ones. What is below 90 was told by somebody else.</summary>
    public void Begin()
    {
        fields.Clear();
        (last, lastSmall, lastLevel) = (300, 100, 89);
    }

    public T Fill<T>(T record) where T : notnull => (T)Fill(record, "");

    /// <summary>With "{field}" in place of each number that was filled in. How many hours are left is no score.</summary>
    public string Read(string line) => Number().Replace(Hours().Replace(line, "#:##:##"), number => fields.TryGetValue(number.Value, out var field) ? $"{{{field}}}" : number.Value);

    private object Fill(object record, string path)
    {
        var open = record.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance).Where(static field => field.DeclaringType != typeof(Packet)).ToList();
        foreach (var field in open)
            field.SetValue(record, Fill(field.GetValue(record), field.FieldType, path + field.Name));
        foreach (var (list, count) in open.Select(static field => (field, field.GetCustomAttribute<CountAttribute>()?.Count as string)))
        {
            if (count is not null && record.GetType().GetField(count) is { } counter)
                counter.SetValue(record, Convert.ChangeType(((IList)list.GetValue(record)!).Count, counter.FieldType, null));
        }
        return record;
    }

    private object? Fill(object? value, Type type, string path)
    {
        if (type == typeof(string))
            return value is null or "" ? path[(path.LastIndexOf('.') + 1)..] : value;
        if (type == typeof(Reward))
            return (Reward)value! with { typeDataXmlStr = "" };
        if (type.IsArray)
        {
            var list = (Array?)value ?? Array.CreateInstance(type.GetElementType()!, 0);
            for (var i = 0; i < list.Length; i++)
                list.SetValue(Fill(list.GetValue(i), type.GetElementType()!, i == 0 ? path : $"{path}[{i}]"), i);
            return list;
        }
        if (type.IsEnum || type == typeof(bool) || value is null)
            return value;
        if (!type.IsPrimitive)
            return Fill(value, path + ".");
        if (Convert.ToDouble(value, null) != 0)
            return value;

        var number = Level().IsMatch(path) ? ++lastLevel : type == typeof(byte) || type == typeof(sbyte) ? ++lastSmall : ++last;
        foreach (var text in (string[])[$"{number}", $"{number:n0}", $"{number / 60:00}:{number % 60:00}", $"{number / 60}:{number % 60:00}"])
            fields[text] = path;
        return Convert.ChangeType(number, type, null);
    }

    [GeneratedRegex(@"\d\d:\d\d:\d\d")] private static partial Regex Hours();

    [GeneratedRegex("(lv|level)$", RegexOptions.IgnoreCase)] private static partial Regex Level();

    [GeneratedRegex(@"(?<!\d|\d\.)\d[\d,]*(:\d\d)?")] private static partial Regex Number();
}
