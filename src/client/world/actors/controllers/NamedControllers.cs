using System.Reflection;

/// <summary>Marks a controller class that the monster and bot tables may name.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class NamedControllerAttribute : Attribute
{
    /// <summary>Only for scripts and servers that ask for it; no row of the game's own needs to.</summary>
    public bool IsSpare { get; init; }
}

/// <summary>The controller classes that tables may name. No other class can be reached through table text.</summary>
public static class NamedControllers
{
    private static readonly Dictionary<string, Type> Classes = typeof(BController).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(BController)) && type.GetCustomAttribute<NamedControllerAttribute>() is not null)
        .ToDictionary(static type => type.Name);

    /// <summary>Those that some row should name.</summary>
    public static IEnumerable<string> Expected => Classes.Values
        .Where(static type => !type.GetCustomAttribute<NamedControllerAttribute>()!.IsSpare).Select(static type => type.Name);

    /// <exception cref="InvalidDataException">No controller has this name.</exception>
    public static Type Find(string className) =>
        Classes.GetValueOrDefault(className) ?? throw new InvalidDataException($"there is no controller class '{className}'");
}
