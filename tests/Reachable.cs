using System.Reflection;
using System.Runtime.CompilerServices;

namespace Tests;

/// <summary>Counts what the game holds on to: all objects that its static fields lead to.</summary>
public static class Reachable
{
    private static readonly Dictionary<Type, FieldInfo[]> Fields = [];

    /// <summary>The classes of which there were more objects each time: not what is made once, however late.</summary>
    public static string Growing(List<Dictionary<Type, int>> counts) => string.Join(", ", counts[0].Keys
        .Where(type => counts.Zip(counts.Skip(1)).All(pair => pair.First.GetValueOrDefault(type) < pair.Second.GetValueOrDefault(type)))
        .Select(type => $"{counts[^1][type] - counts[0][type]} {type} (most in {MainHolders(type)})"));

    /// <param name="except">What only objects of these classes lead to is left out.</param>
    public static Dictionary<Type, int> Count(params Type[] except) => FindHolders(except).Keys.CountBy(static item => item.GetType()).ToDictionary();

    /// <summary>The shortest chain of fields from a static one to the object, other than through the cache of assets.</summary>
    public static string PathTo(object? item)
    {
        var (holders, path) = (FindHolders(typeof(Engine.ContentFile)), new Stack<string>());
        for (; item is not null && holders.TryGetValue(item, out var holder); item = holder.Owner)
            path.Push($"{holder.Field.DeclaringType!.Name}.{holder.Field.Name}");
        return string.Join(" > ", path);
    }

    private static string MainHolders(Type type) => string.Join(", ", FindHolders()
        .Where(pair => pair.Key.GetType() == type)
        .CountBy(static pair => pair.Key is Delegate { Method: var method } ? $"{method.DeclaringType}.{method.Name}" : $"{pair.Value.Field.DeclaringType}.{pair.Value.Field.Name}")
        .OrderByDescending(static pair => pair.Value)
        .Take(5)
        .Select(static pair => $"{pair.Key}: {pair.Value}"));

    /// <summary>What is noted about a class, or a name in XML, when it is first met. When that is depends on the loads, and it cannot grow without end.</summary>
    private static bool DescribesClasses(Type type) => type.Name == "ComponentClass" || type == typeof(System.Xml.Linq.XName)
        || (type.GenericTypeArguments is [var key, { Name: "ComponentClass" or "StoredMember[]" }] && key == typeof(Type));

    /// <summary>Each object with the first field found to hold it.</summary>
    private static Dictionary<object, (object? Owner, FieldInfo Field)> FindHolders(params Type[] except)
    {
        var holders = new Dictionary<object, (object? Owner, FieldInfo Field)>(ReferenceEqualityComparer.Instance);
        var left = new Queue<object>();
        foreach (var type in (Type[])[typeof(Engine.Host), typeof(UIManager)])
        {
            foreach (var field in type.Assembly.GetTypes().Where(static type => !type.ContainsGenericParameters).SelectMany(WithGenericBase).SelectMany(StaticFields))
                Visit(field.GetValue(null), null, field);
        }
        while (left.TryDequeue(out var next))
            Follow(next, next, holders[next].Field);
        return holders;

        void Visit(object? value, object? owner, FieldInfo field)
        {
            if (value is null or string or MemberInfo or Assembly or Pointer or Thread or HttpClient || value.GetType().IsPrimitive || value.GetType().IsEnum)
                return;
            if (except.Contains(value.GetType()) || DescribesClasses(value.GetType()))
                return;
            if (value is ValueType)
                Follow(value, owner, field);
            else if (holders.TryAdd(value, (owner, field)))
                left.Enqueue(value);
        }

        void Follow(object value, object? owner, FieldInfo holder)
        {
            if (value is not System.Array items)
            {
                foreach (var field in FieldsOf(value.GetType()))
                    Visit(field.GetValue(value), owner, field);
            }
            else if (HoldsObjects(items.GetType().GetElementType()!))
            {
                foreach (var item in items)
                    Visit(item, owner, holder);
            }
        }
    }

    /// <summary>A singleton lies in a static field of its generic base class.</summary>
    private static Type[] WithGenericBase(Type type) => type.BaseType is { IsConstructedGenericType: true } generic ? [type, generic] : [type];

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
