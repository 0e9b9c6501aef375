using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>Marks a property that templates fill and copies carry over. Public fields need no mark.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class StoredAttribute : Attribute;

/// <summary>A template may leave this field out; it then reads as missing.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class)]
public sealed class OptionalAttribute : Attribute;

/// <summary>An array with one place for each member of an enumeration; templates call the places by these names.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class KeyedByAttribute(Type key) : Attribute
{
    public Type Key { get; } = key;
}

/// <summary>The classes of the rows in a list. A plain template puts one of each into it.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RowsAttribute(params Type[] types) : Attribute
{
    public Type[] Types { get; } = types;
}

/// <summary>Marks a plain class whose public fields stand in a template as a nested record.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class RecordAttribute : Attribute;

/// <summary>One value of a component or nested record that templates fill and copies carry over.</summary>
public sealed class StoredMember
{
    private static readonly ConcurrentDictionary<Type, StoredMember[]> Records = new();

    private readonly FieldInfo? field;
    private readonly PropertyInfo? property;

    private StoredMember(MemberInfo member)
    {
        field = member as FieldInfo;
        property = member as PropertyInfo;
        Name = member.Name;
        Type = field?.FieldType ?? property!.PropertyType;
        IsOptional = member.IsDefined(typeof(OptionalAttribute)) || member.DeclaringType!.IsDefined(typeof(OptionalAttribute));
        Key = member.GetCustomAttribute<KeyedByAttribute>()?.Key;
        Rows = member.GetCustomAttribute<RowsAttribute>()?.Types ?? [];
        DeclaringType = member.DeclaringType!;
    }

    public string Name { get; }
    public Type Type { get; }
    public Type DeclaringType { get; }

    public bool IsOptional { get; }

    /// <summary>The enumeration whose members name the places of this array.</summary>
    public Type? Key { get; }

    /// <summary>The classes of the rows in this list.</summary>
    public Type[] Rows { get; }

    public object? Get(object owner) => field is null ? property!.GetValue(owner) : field.GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (field is null)
            property!.SetValue(owner, value);
        else
            field.SetValue(owner, value);
    }

    /// <summary>The members of a nested record's class.</summary>
    public static StoredMember[] OfRecord(Type type) => Records.GetOrAdd(type, static type => Of(type));

    /// <summary>The members of a class, base classes first, in the order of their declaration.</summary>
    public static StoredMember[] Of(Type type)
    {
        var members = new List<StoredMember>();
        for (var level = type; level is not null && level != typeof(Component) && level != typeof(object); level = level.BaseType)
        {
            var own = level.GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly)
                .Where(member => member is FieldInfo { IsInitOnly: false } || member is PropertyInfo && member.IsDefined(typeof(StoredAttribute)))
                .OrderBy(member => member.MetadataToken)
                .Select(member => new StoredMember(member));
            members.InsertRange(0, own);
        }
        return [.. members];
    }
}
