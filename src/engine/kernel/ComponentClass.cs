using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.ExceptionServices;

namespace Engine;

/// <summary>The place of a class's frame hooks among all others: lower runs earlier, 0 is the rule.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class FrameOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}

/// <summary>What the engine knows of a component class: its name in templates, its stored members, the hooks it has.</summary>
public sealed class ComponentClass
{
    private static readonly ConcurrentDictionary<Type, ComponentClass> Classes = new();
    private static readonly Dictionary<string, Type> Names = [];
    private static readonly HashSet<Assembly> Known = [];

    private StoredMember[]? members;

    private ComponentClass(Type type)
    {
        Type = type;
        Order = type.GetCustomAttribute<FrameOrderAttribute>()?.Order ?? 0;
        HasFrame = Overrides(nameof(Component.EachFrame));
        HasLateFrame = Overrides(nameof(Component.EachLateFrame));
        HasFixedStep = Overrides(nameof(Component.EachFixedStep));
        HasStart = Overrides(nameof(Component.WhenStarted));
        IsAddition = type.IsDefined(typeof(AdditionAttribute), inherit: true);
    }

    public Type Type { get; }
    public int Order { get; }
    public StoredMember[] Members => members ??= StoredMember.Of(Type);
    internal bool HasFrame { get; }
    internal bool HasLateFrame { get; }
    internal bool HasFixedStep { get; }
    internal bool HasStart { get; }
    internal bool IsAddition { get; }

    public static ComponentClass Of(Type type) => Classes.GetOrAdd(type, static type => new ComponentClass(type));

    /// <summary>Makes the component classes of an assembly known to templates by their simple names.</summary>
    public static void Register(Assembly assembly)
    {
        lock (Names)
        {
            if (!Known.Add(assembly))
                return;

            foreach (var type in assembly.GetTypes())
            {
                if (type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !type.IsGenericTypeDefinition)
                    Names[type.Name] = type;
            }
        }
    }

    /// <summary>The class that data calls <paramref name="name"/>; null when no registered assembly has one.</summary>
    public static Type? Find(string name)
    {
        lock (Names)
            return Names.GetValueOrDefault(name);
    }

    /// <summary>All registered classes, for tools and for the test that opens every template.</summary>
    public static Type[] All()
    {
        lock (Names)
            return [.. Names.Values];
    }

    internal Component Create()
    {
        if (Type.IsAbstract)
            throw new InvalidOperationException($"{Type.Name} is abstract and cannot be added");

        try
        {
            return (Component)Activator.CreateInstance(Type, nonPublic: true)!;
        }
        catch (TargetInvocationException failed)
        {
            ExceptionDispatchInfo.Throw(failed.InnerException!);
            throw;
        }
    }

    private bool Overrides(string hook) =>
        Type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, [])!.DeclaringType != typeof(Component);
}
