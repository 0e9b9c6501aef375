using System.Reflection;
using System.Runtime.CompilerServices;

namespace Tests;

/// <summary>Counts what the game holds on to: all objects that its static fields lead to.</summary>
public static class Reachable
{
    private static readonly Dictionary<Type, FieldInfo[]> Fields = [];

    /// <summary>The classes of which there are more objects than before, with the number that came on top.</summary>
    public static string MoreThan(Dictionary<Type, int> before) => string.Join(", ", Count()
        .Select(pair => (Class: pair.Key, More: pair.Value - before.GetValueOrDefault(pair.Key)))
        .Where(pair => pair.More > 0)
        .Select(pair => $"{pair.More} {pair.Class}"));

    /// <summary>The classes of which there were more objects each time: not what is made once, however late.</summary>
    public static string Growing(List<Dictionary<Type, int>> counts) => string.Join(", ", counts[0].Keys
        .Where(type => counts.Zip(counts.Skip(1)).All(pair => pair.First.GetValueOrDefault(type) < pair.Second.GetValueOrDefault(type)))
        .Select(type => $"{counts[^1][type] - counts[0][type]} {type}"));

    public static Dictionary<Type, int> Count()
    {
        var counts = new Dictionary<Type, int>();
        var seen = new HashSet<object>(ReferenceEqualityComparer.Instance);
        var left = new Stack<object>();
        foreach (var type in (Type[])[typeof(Engine.Host), typeof(UIManager)])
        {
            foreach (var field in type.Assembly.GetTypes().Where(static type => !type.ContainsGenericParameters).SelectMany(StaticFields))
                Visit(field.GetValue(null));
        }
        while (left.TryPop(out var next))
        {
            counts[next.GetType()] = counts.GetValueOrDefault(next.GetType()) + 1;
            Follow(next);
        }
        return counts;

        void Visit(object? value)
        {
            if (value is null or string or MemberInfo or Assembly or Pointer or Thread or HttpClient || value.GetType().IsPrimitive || value.GetType().IsEnum)
                return;
            if (value is ValueType)
                Follow(value);
            else if (seen.Add(value))
                left.Push(value);
        }

        void Follow(object value)
        {
            if (value is System.Array items)
            {
                if (HoldsObjects(items.GetType().GetElementType()!))
                {
                    foreach (var item in items)
                        Visit(item);
                }
                return;
            }
            foreach (var field in FieldsOf(value.GetType()))
                Visit(field.GetValue(value));
        }
    }

    private static IEnumerable<FieldInfo> StaticFields(Type type) => type
        .GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        .Where(static field => !field.IsLiteral && HoldsObjects(field.FieldType));

    private static FieldInfo[] FieldsOf(Type type)
    {
        if (Fields.TryGetValue(type, out var fields))
            return fields;

        var all = new List<FieldInfo>();
        for (var level = type; level is not null; level = level.BaseType)
            all.AddRange(level.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly));
        return Fields[type] = [.. all.Where(static field => HoldsObjects(field.FieldType))];
    }

    private static bool HoldsObjects(Type type) => !type.IsPointer && !type.IsFunctionPointer && !type.IsByRefLike &&
        (!type.IsValueType || (bool)typeof(RuntimeHelpers).GetMethod(nameof(RuntimeHelpers.IsReferenceOrContainsReferences))!.MakeGenericMethod(type).Invoke(null, null)!);
}
